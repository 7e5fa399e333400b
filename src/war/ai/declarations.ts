/*
 * Decides for one computer nation on one day whether it attacks the player, and draws others in if
 * it does. Vetoes come first, then the count of wars that already run, then up to two rolls, one
 * for hostility and one for greed. A declaration changes the nation in place and writes to the
 * logs, then calls the player's vassals and after them his allies. If the same nations are checked
 * one after another, the first to declare therefore holds back the rest of that day.
 */
import { getAIMinWarEpoch, isInNewGameGracePeriod, scaleWarDeclarationChance } from '../../content/difficulty';
import type { PerResource, ResourceId } from '../../content/records';
import { trackAIWar } from '../../platform/analytics';
import { toFiniteNumber } from '../../platform/numbers';
import { isAlliedWithPlayer } from '../../world/diplomacy/player-alliance';
import { getNationEconomicScale, getNationTreasury } from '../../world/economy/metrics';
import { isAlive } from '../../world/existence';
import type { Nation, Organization } from '../../world/records';
import { getVassalPolicy } from '../../world/vassals/policies';
import { getMilitaryAllies, isInMilitaryAlliance } from '../alliances';
import type { WarDeclarationPayload } from '../records';
import { getForeignWar, isFighting, startForeignWar } from './foreign-war-records';

/** More computer nations than this don't fight the player at once. */
export const MAX_CONCURRENT_PLAYER_WARS = 3;
/**
 * A war begun on day 100 keeps other nations from declaring theirs through day 129; on day 130
 * they may again.
 */
export const WAR_DECLARATION_GRACE_DAYS = 30;

/** Weapons in store that make a neighbour think twice. */
export const DETERRENT_WEAPON_RESOURCES = [
  'swords',
  'plate_armor',
  'gunpowder',
  'muskets',
  'rifles',
  'ammunition',
  'ordnance',
] as const satisfies readonly ResourceId[];

interface DeclarationDay {
  /** Changed when it declares war, as are those who join. */
  nation: Nation;
  nations: readonly Nation[];
  tick: number;
  /** The player's, as are the stocks and the stability. */
  epoch: number;
  resources: PerResource;
  stabilityValue: number;
  logs: string[];
  difficultyLevel?: string;
  diplomacyOrganizations?: { organizations: readonly Organization[] };
}

/** A computer nation may attack the player out of hostility, or for his wealth. */
export function checkAIWarDeclaration(day: DeclarationDay): void {
  const { nation, difficultyLevel } = day;
  // Without a recorded relation the nation counts as 50, which is already enough to keep it from
  // attacking.
  const relation = toFiniteNumber(nation.relation, 50);
  if (nation.isAtWar || relation >= 50 || !mayAttackPlayer(day)) return;
  const wars = countWars(day);
  if (wars === null) return;
  if (relation < 25) {
    // Each war that already runs leaves three tenths of the chance: with two of them 0.09 of it
    // remains. The factor comes after the difficulty, so it lowers the scaled value.
    const chance = scaleWarDeclarationChance(getHostility(day, relation), difficultyLevel) * 0.3 ** wars;
    if (Math.random() < chance * getDeterrence(day) * getReadiness(nation)) {
      declareWar(day, `⚠️ ${nation.name} 对你发动了战争！`);
      return;
    }
  }
  // A hostile nation whose first roll failed comes here too and gets a second chance on the same
  // day. Neither running wars below the limit nor the player's weapons nor corps at the front
  // lower this one.
  if (Math.random() < scaleWarDeclarationChance(getGreed(day), difficultyLevel)) {
    declareWar(day, `⚠️ ${nation.name} 觊觎你的财富，发动了战争！`, 'wealth');
  }
}

function mayAttackPlayer({ nation, tick, epoch, difficultyLevel, diplomacyOrganizations }: DeclarationDay): boolean {
  if (nation.vassalOf === 'player' || !isAlive(nation)) return false;
  if (isInNewGameGracePeriod(tick, difficultyLevel) || epoch < getAIMinWarEpoch(difficultyLevel)) return false;
  // The last day is not included: with a peace until 5001 the nation is bound on day 5000 and free
  // on day 5001.
  if (tick < toFiniteNumber(nation.peaceTreatyUntil)) return false;
  return !isAlliedWithPlayer(nation, diplomacyOrganizations?.organizations ?? [], tick);
}

/** How many other nations fight the player; null: too many, or one of them has only just begun. */
function countWars({ nation, nations, tick }: DeclarationDay): number | null {
  let wars = 0;
  for (const other of nations) {
    if (other.id === nation.id) continue;
    // The start day alone decides, so a fresh rebellion also holds the others back, though rebels
    // are left out of the count below.
    if (other.warStartDay && tick - other.warStartDay < WAR_DECLARATION_GRACE_DAYS) return null;
    if (other.isAtWar && !other.isRebelNation) wars += 1;
  }
  return wars < MAX_CONCURRENT_PLAYER_WARS ? wars : null;
}

function getHostility({ nation, stabilityValue }: DeclarationDay, relation: number): number {
  const aggression = toFiniteNumber(nation.aggression, 0.2);
  // Aggression 0.8, relation 10 and stability 50 give 0.032 + 0.0143 + 0 + 0.024, about 0.07. With
  // stability below 35 it would be 0.09, and the limit makes it 0.08.
  return Math.min(
    0.08,
    aggression * 0.04 +
      ((50 - relation) / 70) * 0.025 +
      (stabilityValue < 35 ? 0.02 : 0) +
      (aggression > 0.5 ? aggression * 0.03 : 0),
  );
}

function getDeterrence({ epoch, resources }: DeclarationDay): number {
  if (epoch < 2) return 1;
  let kinds = 0;
  // Kinds count, not amounts: 11 swords weigh as much as 5000. Five kinds leave 0.6 of the chance,
  // and all seven leave 0.44.
  for (const id of DETERRENT_WEAPON_RESOURCES) if ((resources[id] ?? 0) > 10) kinds += 1;
  return 1 - Math.min(0.6, 0.08 * kinds);
}

/** A nation whose corps are all at the front has nobody to send. */
function getReadiness({ military }: Nation): number {
  // A nation without a force pool counts as having one free corps, which gives 0.3. More active
  // corps than planned count as none free.
  const { targetCorps = 1, activeCorps = 0 } = military?.forcePool ?? {};
  const free = Math.max(0, targetCorps - activeCorps);
  if (free === 0) return 0.05;
  return free === 1 ? 0.3 : 1;
}

/** Chance that the player's stores tempt the nation. */
function getGreed({ nation, resources }: DeclarationDay): number {
  const aggression = toFiniteNumber(nation.aggression, 0.2);
  if (aggression <= 0.4 || toFiniteNumber(nation.militaryStrength, 1) <= 0.8) return 0;
  const { food = 0, silver = 0, wood = 0 } = resources;
  const prize = food + silver + wood;
  const scale = getNationEconomicScale(nation, 500);
  // The stores must be worth more than 1.6 times the nation's own scale, and it needs a treasury
  // above 180 to go to war for them.
  if (prize <= scale * 1.6 || getNationTreasury(nation, 200) <= 180) return 0;
  // With aggression 0.8, a scale of 500 and stores of 5500 this is 0.001 * 0.8 * 10 = 0.008. There
  // is no upper limit here, so it grows with the stores.
  return 0.001 * aggression * (prize / Math.max(1, scale) - 1);
}

function declareWar(day: DeclarationDay, line: string, reason?: WarDeclarationPayload['reason']): void {
  const { nation, tick, logs } = day;
  nation.isAtWar = true;
  nation.warStartDay = tick;
  nation.warDuration = 0;
  nation.warDeclarationPending = true;
  trackAIWar(nation.id);
  // JSON leaves out an undefined reason, so a declaration out of hostility carries no such key.
  const declaration: WarDeclarationPayload = { nationId: nation.id, nationName: nation.name, reason };
  logs.push(line, `WAR_DECLARATION_EVENT:${JSON.stringify(declaration)}`);
  // Vassals come first: one who is also an ally is then already fighting and is passed over below.
  // The other way round he would be reported as staying out and then join.
  callVassals(day);
  callPlayerAllies(day);
}

function callVassals({ nation, nations, tick, logs }: DeclarationDay): void {
  for (const vassal of nations) {
    if (vassal.vassalOf !== 'player' || !isAlive(vassal) || getVassalPolicy(vassal).military !== 'auto_join') continue;
    if (isFighting(nation, vassal.id)) continue;
    startForeignWar(vassal, nation, tick, { followingSuzerain: true, suzerainTarget: 'player' });
    logs.push(`⚔️ ${vassal.name} 根据军事政策自动对 ${nation.name} 宣战！`);
  }
}

function callPlayerAllies({ nation, nations, tick, logs, diplomacyOrganizations }: DeclarationDay): void {
  const organizations = diplomacyOrganizations?.organizations ?? [];
  for (const allyId of getMilitaryAllies('player', organizations)) {
    const ally = nations.find(({ id }) => id === allyId);
    if (!ally || !isAlive(ally) || isFighting(ally, nation.id)) continue;
    // The ally's own peace with the attacker goes before his duty to the alliance, and he stays
    // out without a line in the logs.
    if (tick < toFiniteNumber(getForeignWar(ally, nation.id)?.peaceTreatyUntil)) continue;
    // Asked before the vassal test, so a vassal allied with both sides is reported as neutral.
    if (isInMilitaryAlliance(allyId, nation.id, organizations)) {
      logs.push(`⚖️ ${ally.name} 同时是你和 ${nation.name} 的盟友，选择保持中立。`);
    } else if (ally.vassalOf === 'player') {
      logs.push(`⚖️ ${ally.name} 作为你的附庸国，不会因同盟义务对你作战。`);
    } else {
      startForeignWar(ally, nation, tick, { followingAlliance: true, allianceTarget: 'player' });
      logs.push(`⚔️ ${ally.name} 响应军事同盟义务，对 ${nation.name} 宣战！`);
    }
  }
}
