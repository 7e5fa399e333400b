/*
 * Starts a war between the player and a nation and draws in the allies of both. The declaration
 * first settles debts from treaties, then picks the sides and looks for a broken peace, and only
 * then rewrites all nations in one pass. Reputation, log lines and war fronts follow from those
 * results. The sides must be chosen before the nations change, since nations already at war are
 * passed over.
 */
import { ideologyEventBus } from '../ideology/event-bus';
import { toFiniteNumber } from '../platform/numbers';
import { startForeignWars } from '../runtime/alliance-calls';
import type { GameEdit } from '../runtime/game-edit';
import { findRepaymentObstacle, repayNation } from '../runtime/nation-payments';
import { ensureWarFront } from '../runtime/war-runtime';
import type { GameState } from '../state/game-state';
import { getMilitaryAllies, isInMilitaryAlliance } from '../war/alliances';
import { getTreatyBreachPenalty, PEACE_TREATY_TYPES } from '../world/diplomacy/config';
import { isAlliedWithPlayer } from '../world/diplomacy/player-alliance';
import { capRelationAtWar } from '../world/diplomacy/relations';
import { getTreatyDebt } from '../world/diplomacy/treaty-debts';
import type { Nation, Organization, Treaty } from '../world/records';
import { changeReputation, towardNation } from './diplomatic-verb';
import { freezeInvestments } from './overseas-investments';

/** The military alliance that keeps the player and a nation from fighting each other. */
export function findSharedAlliance(
  { diplomacyOrganizations }: Pick<GameState, 'diplomacyOrganizations'>,
  nationId: string,
): Organization | undefined {
  // Testing one organization at a time finds the very one that binds both, so that the refusal can
  // name it.
  return diplomacyOrganizations.organizations.find((one) => isInMilitaryAlliance('player', nationId, [one]));
}

/**
 * Decides both which treaties are paid off and which are struck from the target, so the two stay
 * in step.
 */
const isTornByWar = ({ type }: Treaty): boolean => type === 'defensive_pact' || PEACE_TREATY_TYPES.includes(type);

/** What the player owes for the days of peace that he won't keep. */
export const getPeaceDebt = ({ treaties = [] }: Nation, day: number): number =>
  getTreatyDebt(treaties.filter(isTornByWar), day);

export const declareWar = towardNation({
  refuse(game, nation) {
    const { id, name, isAtWar, vassalOf } = nation;
    const alliance = findSharedAlliance(game, id);
    if (alliance) return `无法宣战：${name} 与你同属军事组织 ${alliance.name}。必须先退出组织才能宣战！`;
    if (vassalOf === 'player') return '无法宣战：该国为你的附庸。';
    if (isAtWar) return `${name} 与你正处于战争状态，无法进行此外交行动。`;
    // Comes last, so that money matters only when nothing else forbids the war.
    return findRepaymentObstacle(game, getPeaceDebt(nation, game.daysElapsed));
  },
  carryOut(edit, target) {
    const { id, name } = target;
    // Uses the target as it was before the war; enterWar drops the treaties that this debt is
    // counted from.
    repayNation(edit, id, getPeaceDebt(target, edit.day));
    const sides = chooseSides(edit.game, target);
    const breach = getBreach(edit, target);
    edit.set({ nations: edit.game.nations.map((nation) => enterWar(nation, target, sides, breach, edit.day)) });
    if (breach) {
      freezeInvestments(edit, id, 'war_breach', breach.blockadeDays);
      edit.log(`⚠️ 你撕毁与 ${name} 的和平条约！`);
      edit.log(`  📉 关系恶化 -${breach.relationPenalty}，国际声誉下降 -${breach.worldPenalty}`);
      edit.log(`  🚫 贸易中断 ${breach.blockadeDays} 天，海外投资冻结`);
      changeReputation(edit, 'breakPeaceTreaty', false);
    }
    edit.log(`⚔️ 你向 ${name} 宣战了！`);
    ideologyEventBus.emit('on_declare_war', { targetId: id, targetName: name }, edit.day);
    // A broken peace has its own, heavier cost above; the two are never charged together.
    if (!breach) changeReputation(edit, 'declareWar', false);

    const { enemies, helpers, neutrals } = sides;
    const listNames = (nations: readonly Nation[]): string => nations.map((nation) => nation.name).join('、');
    if (enemies.length > 0) edit.log(`⚔️ ${name} 的盟友 ${listNames(enemies)} 履行同盟义务，加入了战争！`);
    if (helpers.length > 0) edit.log(`⚔️ 你的盟友 ${listNames(helpers)} 加入了战争。`);
    for (const ally of neutrals) edit.log(`⚖️ ${ally.name} 同时是你和 ${name} 的盟友，选择保持中立。`);
    // Only nations that fight the player get a front with him. The helpers' wars live in
    // foreignWars.
    for (const enemy of [target, ...enemies]) ensureWarFront(edit, 'player', enemy.id, enemy);
    edit.set({ isPaused: true });
  },
});

/**
 * A nation stands in one list at most; those in none keep out without a log line.
 */
interface Sides {
  /** Nations that join the target. */
  enemies: Nation[];
  /** Nations that join the player. */
  helpers: Nation[];
  /** Allies of both, who stay out. */
  neutrals: Nation[];
}

/** An alliance binds, except against one's other allies; a nation under an overlord doesn't decide for itself. */
export function chooseSides(
  {
    nations,
    diplomacyOrganizations,
    daysElapsed,
  }: Pick<GameState, 'nations' | 'diplomacyOrganizations' | 'daysElapsed'>,
  target: Nation,
): Sides {
  const { organizations } = diplomacyOrganizations;
  const theirs = new Set(getMilitaryAllies(target.id, organizations));
  const ours = new Set(getMilitaryAllies('player', organizations));
  // Shared allies are left out of both lists. Otherwise a nation allied with both sides would
  // count as a tie for its other partners and keep them out of the war as well.
  const onlyTheirs = [...theirs].filter((id) => !ours.has(id));
  const onlyOurs = [...ours].filter((id) => !theirs.has(id));
  // Looks through all organizations, so a third pact that has nothing to do with this war can hold
  // a nation back.
  const isTiedTo = (id: string, others: readonly string[]): boolean =>
    others.some((other) => other !== id && isInMilitaryAlliance(id, other, organizations));

  const sides: Sides = { enemies: [], helpers: [], neutrals: [] };
  for (const nation of nations) {
    const { id, vassalOf } = nation;
    if (id === target.id || nation.isAnnexed || nation.isAtWar) continue;
    // Must come first, or an ally of both could be counted as an enemy below. The player's own
    // vassals aren't taken as helpers; callToArms brings them in for silver.
    if (theirs.has(id) && isAlliedWithPlayer(nation, organizations, daysElapsed)) sides.neutrals.push(nation);
    else if (theirs.has(id) && !vassalOf && !isTiedTo(id, onlyOurs)) sides.enemies.push(nation);
    else if (ours.has(id) && !theirs.has(id) && vassalOf !== 'player' && !isTiedTo(id, onlyTheirs)) {
      sides.helpers.push(nation);
    }
  }
  return sides;
}

/**
 * Penalties are positive numbers and are subtracted where they apply.
 */
interface Breach {
  relationPenalty: number;
  /** What all other nations hold against the player. */
  worldPenalty: number;
  blockadeDays: number;
}

/** Who attacks while a peace holds breaks his word. */
function getBreach({ game, day }: GameEdit, { peaceTreatyUntil }: Nation): Breach | undefined {
  // The last day of peace is the one before peaceTreatyUntil: with 100, an attack on day 100
  // breaks nothing, but one on day 99 does. The negated form also lets a value that can't be
  // compared count as no peace.
  if (!(day < toFiniteNumber(peaceTreatyUntil))) return undefined;
  const { relationPenalty } = getTreatyBreachPenalty(game.epoch);
  // A penalty of 35 costs 10 with everyone else, and epoch 5 gives a blockade of 240 days.
  return { relationPenalty, worldPenalty: Math.floor(relationPenalty * 0.3), blockadeDays: 90 + game.epoch * 30 };
}

/**
 * Gives the record of one nation after the outbreak: the target, an ally of the target, a helper
 * or a bystander. Without a breach a bystander is returned as the same object.
 */
function enterWar(nation: Nation, target: Nation, sides: Sides, breach: Breach | undefined, day: number): Nation {
  const { id, wealth, treaties = [] } = nation;
  // For all but the target, which bears the full relationPenalty instead. It may be below zero
  // here, so the branches limit it.
  const relation = toFiniteNumber(nation.relation, 50) - (breach?.worldPenalty ?? 0);
  // Starts the count afresh, and the undefined days wipe those of an earlier war. A wealth of 1000
  // gives a reserve of 1500; missing or zero wealth counts as 500 and gives 750.
  const outbreak = {
    isAtWar: true,
    warScore: 0,
    warStartDay: day,
    warDuration: 0,
    enemyLosses: 0,
    lootReserve: (wealth || 500) * 1.5,
    lastMilitaryActionDay: undefined,
    lastRaidDay: undefined,
  };
  const helpers = sides.helpers.map((helper) => helper.id);
  if (id === target.id) {
    return {
      ...nation,
      ...outbreak,
      relation: Math.max(0, toFiniteNumber(nation.relation) - (breach?.relationPenalty ?? 0)),
      peaceTreatyUntil: undefined,
      treaties: treaties.filter((treaty) => !isTornByWar(treaty)),
      alliedWithPlayer: false,
      foreignWars: startForeignWars(nation, helpers, { warStartDay: day }),
      ...(breach && {
        lastTreatyBreachDay: day,
        tradeBlockadeUntil: day + breach.blockadeDays,
        breachHistory: [
          ...(nation.breachHistory ?? []),
          { targetNationId: id, targetNationName: nation.name, breachDay: day, breachType: 'peace_treaty' },
        ],
      }),
    };
  }
  if (sides.enemies.some((enemy) => enemy.id === id)) {
    return {
      ...nation,
      ...outbreak,
      relation: capRelationAtWar(relation - 40),
      foreignWars: startForeignWars(nation, helpers, { warStartDay: day }),
    };
  }
  const known = breach ? { ...nation, relation: Math.max(0, relation) } : nation;
  if (!helpers.includes(id)) return known;
  // Helpers fight the whole enemy side but don't get isAtWar, which marks a war with the player.
  const enemies = [target, ...sides.enemies].map((enemy) => enemy.id);
  const following = { warStartDay: day, followingAlliance: true, allianceTarget: 'player' };
  return {
    ...known,
    foreignWars: startForeignWars(nation, enemies, following),
    lastMilitaryActionDay: undefined,
    lastRaidDay: undefined,
  };
}
