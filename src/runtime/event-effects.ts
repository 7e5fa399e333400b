/*
 * Carries out the effects of an event's option on a `GameEdit`. `applyEventEffects` first drops
 * what the country hasn't unlocked, then books goods, wealth, people and homes, queues the fading
 * effects for the daily decay, and turns to foreign nations and the coalition last. The steps
 * share the edit and read `edit.game` anew, so a later step builds on what an earlier one wrote.
 * Nations are chosen by id or by a word such as `hostile`, and vassals and allies are left out
 * unless the word means them.
 */
import type { PerResource, PerStratum, StratumId } from '../content/records';
import { filterEffectsByUnlocks } from '../events/availability';
import type { ActiveEventEffectEntry, EventEffects, NationEffects, NationSelector } from '../events/records';
import * as analytics from '../platform/analytics';
import { pickOne } from '../platform/dice';
import { clampFinite, toFiniteNumber } from '../platform/numbers';
import { changeRecord } from '../platform/records';
import { isInMilitaryAlliance } from '../war/alliances';
import type { Nation, Organization } from '../world/records';
import { isPlayerVassal } from '../world/vassals/player-vassal';
import { isNationVisible } from '../world/visibility';
import { endWarWithNation } from './ending-wars';
import type { GameEdit } from './game-edit';
import { applyPopulationDelta } from './people';
import { startWarAgainstPlayer } from './war-runtime';

/** A nation that thinks worse of the country is its enemy. */
const HOSTILE_BELOW = 30;

/** Vassals and allies stand outside what befalls foreign nations. */
export function isPlayerProtectedNation(
  nation: Nation | undefined,
  organizations: readonly Organization[] = [],
): boolean {
  // An unknown nation counts as protected, so nothing is done to it.
  if (!nation || nation.id === 'player' || nation.vassalOf === 'player' || nation.alliedWithPlayer) return true;
  return isInMilitaryAlliance(
    nation.id,
    'player',
    organizations.filter(({ isActive }) => isActive !== false),
  );
}

/**
 * Gives a list of one, or an empty one when there are no nations. Sign 1 puts the poorest first,
 * -1 the richest; on a tie the earlier nation wins, as the sort is stable.
 */
const findByWealth = (nations: readonly Nation[], sign: 1 | -1): Nation[] =>
  nations.toSorted((one, other) => sign * (toFiniteNumber(one.wealth) - toFiniteNumber(other.wealth))).slice(0, 1);

/** Nations that a word may stand for; an id stands for itself. `everybody` has the protected ones too. */
export function listSelected(
  selector: NationSelector,
  nations: readonly Nation[],
  everybody = nations,
): readonly Nation[] {
  switch (selector) {
    case 'random':
      // The whole list is returned; the drawing is left to `selectEventTargetNation`.
      return nations;
    case 'strongest':
      return findByWealth(nations, -1);
    case 'weakest':
      return findByWealth(nations, 1);
    case 'poorestVassal':
      // Targets leave vassals out, so this word has to search the full list.
      return findByWealth(everybody.filter(isPlayerVassal), 1);
    case 'hostile':
      return nations.filter(({ relation }) => toFiniteNumber(relation) < HOSTILE_BELOW);
    case 'friendly':
      // Relations from 30 up to just below 60 are neither hostile nor friendly.
      return nations.filter(({ relation }) => toFiniteNumber(relation) >= 60);
    default:
      return nations.filter(({ id }) => id === selector);
  }
}

export function selectEventTargetNation(
  selector: NationSelector | undefined,
  nations: readonly Nation[],
  everybody = nations,
): Nation | undefined {
  // Without a selector, or when it fits nobody, the result is undefined and callers do nothing.
  const candidates = selector ? listSelected(selector, nations, everybody) : [];
  return candidates.length > 0 ? pickOne(candidates) : undefined;
}

const isNumber = (value: unknown): value is number => typeof value === 'number' && Number.isFinite(value);

/**
 * Drops entries that aren't finite numbers, among them the `exclude` list that stands between the
 * amounts for nations.
 */
const listNumbers = <T extends object>(map: T | undefined): [string & keyof T, number][] =>
  Object.entries(map ?? {}).filter(([, value]) => isNumber(value)) as [string & keyof T, number][];

/** What an event's option does to the country. Entries of goods and strata that it doesn't know yet do nothing. */
export function applyEventEffects(edit: GameEdit, raw: EventEffects | undefined): void {
  if (typeof raw !== 'object' || raw === null) return;
  const { epoch, techsUnlocked } = edit.game;
  const effects = filterEffectsByUnlocks(raw, epoch, techsUnlocked);
  for (const [id, amount] of listNumbers<PerResource>(effects.resources)) {
    edit.changeStock(id, amount, 'event_effects_resource');
  }
  const wealth = listNumbers<PerStratum>(effects.classWealth);
  if (wealth.length > 0) {
    const classWealth = { ...edit.game.classWealth };
    // Wealth stops at 0: 30 with a loss of 50 leaves 0, not -20.
    for (const [id, amount] of wealth) classWealth[id] = Math.max(0, (classWealth[id] ?? 0) + amount);
    edit.set({ classWealth });
  }
  // Shares come after the fixed amounts and are taken of the stock as it is by then. Rounding down
  // makes losses larger: 95 wood at -0.1 gives -9.5, booked as -10.
  for (const [id, share] of listNumbers<PerResource>(effects.resourcePercent)) {
    edit.changeStock(id, Math.floor((edit.game.resources[id] ?? 0) * share), 'event_effects_resource_percent');
  }
  if (isNumber(effects.population)) applyPopulationDelta(edit, effects.population);
  if (isNumber(effects.populationPercent)) {
    applyPopulationDelta(edit, Math.floor(edit.game.population * effects.populationPercent));
  }
  // The homes stop at 0 while the bonus takes the full amount: 10 homes, no bonus and a loss of 20
  // end as 0 homes and a bonus of -20.
  if (isNumber(effects.maxPop)) {
    const { maxPop, maxPopBonus } = edit.game;
    // Homes are counted anew every day: a loss lasts only as a bonus below 0.
    edit.set({ maxPop: Math.max(0, maxPop + effects.maxPop), maxPopBonus: maxPopBonus + effects.maxPop });
  }
  if (effects.forgiveTaxes) edit.set({ taxShock: { ...edit.game.taxShock, [effects.forgiveTaxes]: 0 } });
  addFadingEffects(edit, effects);
  applyNationEffects(edit, effects);
  if (effects.modifyCoalition) changeCoalition(edit, effects.modifyCoalition);
}

/**
 * Appends entries with nothing but a value and, where there is one, a target; `decayEventEffects`
 * supplies duration and rate when it first ages them. `approval` and `classApproval` feed the same
 * list, so a stratum named in both gets two entries that are summed there.
 */
function addFadingEffects(edit: GameEdit, effects: EventEffects): void {
  const before = edit.game.activeEventEffects;
  const toTargets = (map: object | undefined): ActiveEventEffectEntry[] =>
    listNumbers(map).map(([target, currentValue]) => ({ target, currentValue }));
  const added = {
    approval: [effects.approval, effects.classApproval].flatMap((map) =>
      listNumbers<PerStratum>(map).map(([stratum, currentValue]) => ({ stratum, currentValue })),
    ),
    stability: isNumber(effects.stability) ? [{ currentValue: effects.stability }] : [],
    resourceDemand: toTargets(effects.resourceDemandMod),
    stratumDemand: toTargets(effects.stratumDemandMod),
    buildingProduction: toTargets(effects.buildingProductionMod),
  };
  const kinds = (Object.keys(added) as (keyof typeof added)[]).filter((kind) => added[kind].length > 0);
  // Leaving without a write keeps the same `activeEventEffects` object, by which `keepNewEffects`
  // sees that nothing was added.
  if (kinds.length === 0) return;
  const after = { ...before };
  for (const kind of kinds) after[kind] = [...(before[kind] ?? []), ...added[kind]];
  edit.set({ activeEventEffects: after });
}

/**
 * Event key, field of the nation and upper limit; the lower limit is 0 throughout.
 */
const NATION_FIELDS = [
  ['nationRelation', 'relation', 100],
  ['nationAggression', 'aggression', 1],
  ['nationWealth', 'wealth', Number.MAX_VALUE],
  ['nationMarketVolatility', 'marketVolatility', 1],
] as const;

/**
 * Changes the fields first, then looks for targets of war and peace. `listTargets` is a function
 * so that it sees those changes: a nation that falls from 35 to 25 here can be picked as `hostile`
 * for the war.
 */
function applyNationEffects(edit: GameEdit, effects: EventEffects): void {
  const { organizations } = edit.game.diplomacyOrganizations;
  const isProtected = (nation: Nation): boolean => isPlayerProtectedNation(nation, organizations);
  const listTargets = (): Nation[] =>
    edit.game.nations.filter((nation) => isNationVisible(nation, edit.game.epoch) && !isProtected(nation));

  if (NATION_FIELDS.some(([key]) => effects[key])) {
    // The exclusions stand under `nationRelation` but hold for the other fields as well.
    const spared = listExcluded(effects.nationRelation, listTargets());
    // Each field sums its amounts by itself, so `random` under relation and under wealth may hit
    // two different nations.
    const changes = NATION_FIELDS.map(([key, field, max]) => ({
      field,
      max,
      amounts: sumAmounts(effects[key], edit.game.nations, listTargets(), isProtected),
    }));
    edit.set({
      nations: edit.game.nations.map((nation) => {
        if (spared.has(nation.id)) return nation;
        const changed: Partial<Nation> = {};
        for (const { field, max, amounts } of changes) {
          const amount = amounts.get(nation.id);
          // A relation of 95 with +10 ends at 100.
          if (amount !== undefined) changed[field] = clampFinite(toFiniteNumber(nation[field]) + amount, 0, max);
        }
        return Object.keys(changed).length > 0 ? changeRecord(nation, changed) : nation;
      }),
    });
  }
  const enemy = selectEventTargetNation(effects.triggerWar, listTargets());
  if (enemy) {
    startWarAgainstPlayer(edit, enemy.id, { reason: 'event', logMessage: `⚔️ ${enemy.name} 对你宣战！` });
  }
  const friend = selectEventTargetNation(effects.triggerPeace, listTargets());
  if (friend) {
    endWarWithNation(edit, friend.id, { peaceTreatyUntil: edit.day + 365 }, { cleanupReason: 'event_peace' });
  }
}

/**
 * Here a word stands for everyone it fits, without a draw: `hostile` spares each hostile target.
 * The selector itself joins the set too, so an id also spares a nation that isn't among the
 * targets.
 */
function listExcluded(effects: NationEffects | undefined, nations: readonly Nation[]): Set<string> {
  const selectors = Array.isArray(effects?.exclude) ? effects.exclude : [];
  return new Set(selectors.flatMap((selector) => [selector, ...listSelected(selector, nations).map(({ id }) => id)]));
}

/** Each word draws its nation once; an id names even one that nobody has met. What falls to the same nation adds up. */
function sumAmounts(
  effects: NationEffects | undefined,
  everybody: readonly Nation[],
  targets: readonly Nation[],
  isProtected: (nation: Nation) => boolean,
): Map<string, number> {
  const sums = new Map<string, number>();
  for (const [selector, amount] of listNumbers(effects)) {
    // A protected nation's id finds nobody here, nor among the targets below, so its amount is
    // lost. `all` reaches each unprotected nation, met or not.
    const named = everybody.filter((nation) => (selector === 'all' || nation.id === selector) && !isProtected(nation));
    // What is neither `all` nor a usable id is taken as a word and draws one nation.
    const chosen = named.length > 0 ? named : [selectEventTargetNation(selector, targets, everybody)];
    for (const nation of chosen) if (nation) sums.set(nation.id, (sums.get(nation.id) ?? 0) + amount);
  }
  return sums;
}

/**
 * Adds before it removes and reads the coalition again in between, so both changes hold. Each real
 * change is reported on its own; adding a member or removing a stranger does nothing.
 */
function changeCoalition(
  edit: GameEdit,
  { addToCoalition, removeFromCoalition }: { addToCoalition?: StratumId; removeFromCoalition?: StratumId },
): void {
  const setCoalition = (rulingCoalition: StratumId[]): void => {
    edit.set({ rulingCoalition });
    analytics.trackCoalitionChange(rulingCoalition.length);
  };
  const before = edit.game.rulingCoalition;
  if (addToCoalition && !before.includes(addToCoalition)) setCoalition([...before, addToCoalition]);
  const members = edit.game.rulingCoalition;
  if (removeFromCoalition && members.includes(removeFromCoalition)) {
    setCoalition(members.filter((id) => id !== removeFromCoalition));
  }
}
