/*
 * Turns the nations of a save, of whatever version, into complete records of the present shape.
 * restoreNations first settles which nations exist, then takes each through the same steps:
 * template, economy, balance for older saves, clocks, discovery. The order counts, since later
 * steps read eras and figures that earlier ones fill in. A last pass looks at the whole list,
 * because only there does it show that a save has forgotten whom the player knows. The steps
 * return new records or the one they were given and leave their input unchanged; some figures are
 * drawn at random, so two loads of an old save can differ.
 */
import { sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import { isPlainObject } from '../platform/records';
import { DEFAULT_VASSAL_STATUS } from '../world/diplomacy/config';
import { getAIBudgetRatio, migrateLegacyNationEconomy } from '../world/economy/legacy';
import { existsIn } from '../world/existence';
import type { Nation, Treaty } from '../world/records';
import { reconcilePopulation } from './migrations';
import {
  collectReferencedNationIds,
  NATION_TEMPLATES_BY_ID,
  normalizeNationId,
  rebuildNationRoster,
} from './nation-roster';
import { AI_BALANCE_VERSION, DISCOVERY_VERSION, type SavePayload } from './save-format';

/** The player's size and time, which nations of older saves are measured against. */
interface Player {
  population: number;
  silver: number;
  epoch: number;
  day: number;
}

/** The foreign nations of a save, complete and in their present shape. */
export function restoreNations(save: SavePayload): Nation[] {
  const population = reconcilePopulation(save);
  const { classWealth, resources, cleanedNationIds } = save;
  // Silver that is missing or 0 counts as 1000. With 0 the divisor in isOutOfBalance would be 1,
  // and any nation with more than 10 wealth would be made anew.
  const player: Player = {
    population,
    silver: toFiniteNumber(resources?.silver) || 1000,
    epoch: toFiniteNumber(save.epoch),
    day: sanitizeAmount(save.daysElapsed),
  };
  const balanceVersion = toFiniteNumber(save.aiBalanceVersion);
  // Number also reads a version kept as text. A missing one becomes NaN and then 0, which isKnown
  // takes for a save from before discovery.
  const discoveryVersion = toFiniteNumber(Number(save.discoveryVersion));
  // Used twice: the roster brings back missing nations that the save refers to, and
  // revealLostNations counts how many of them the player can see.
  const referenced = collectReferencedNationIds(save);
  // Both versions must be up to date for the save to count as current. In such a save a missing
  // nation was conquered and must not return from its template.
  const roster = rebuildNationRoster({
    rawNations: save.nations,
    referencedNationIds: referenced,
    playerState: { population, classWealth, resources, epoch: player.epoch },
    cleanedNationIds,
    isCurrent: balanceVersion >= AI_BALANCE_VERSION && discoveryVersion >= DISCOVERY_VERSION,
  });
  if (roster.rebuilt) {
    const loaded = Array.isArray(save.nations) ? save.nations.length : 0;
    const missing = roster.missingReferencedNationIds.join(', ') || 'none';
    console.warn(
      `[Save Migration] Rebuilt nation roster from templates. loaded=${loaded}, missingReferenced=${missing}`,
    );
  }
  const nations = roster.nations.map((saved) => {
    // The template comes first, because the later steps need the eras and traits that it supplies.
    let nation = migrateEconomy(fillNationFromTemplate(saved));
    if (balanceVersion < AI_BALANCE_VERSION) nation = rebalanceLegacyAINation(nation, player);
    return migrateNationDiscovery(
      { ...nation, economyTraits: restoreClocks(nation.economyTraits, player.day) },
      { epoch: player.epoch, balanceVersion, discoveryVersion },
    );
  });
  return revealLostNations(nations, player.epoch, referenced);
}

/**
 * No clock is set further back than this, so the first step after a load covers at most this many
 * days.
 */
const LONGEST_STEP_DAYS = 20;

/** Without its clocks a nation would take the whole game until now for one step. Those that run go on. */
function restoreClocks(traits: Nation['economyTraits'], day: number): Nation['economyTraits'] {
  const earliest = Math.max(0, day - LONGEST_STEP_DAYS);
  // A tick that is missing, too old or later than today becomes the earliest one allowed. One
  // within the range, both ends included, is kept.
  const restore = (tick: number | undefined): number => {
    const last = toFiniteNumber(tick, earliest);
    return last >= earliest && last <= day ? last : earliest;
  };
  return {
    ...traits,
    lastGrowthTick: restore(traits?.lastGrowthTick),
    lastDevelopmentTick: restore(traits?.lastDevelopmentTick),
  };
}

/** The nation over its template: what it lacks comes from there, and so do the eras in which it exists. */
export function fillNationFromTemplate(nation: Nation): Nation {
  // The player and rebels are returned as they are, without a look at the templates.
  if (nation.id === 'player' || nation.isRebelNation) return nation;
  const id = normalizeNationId(nation.id) ?? nation.id;
  const template = NATION_TEMPLATES_BY_ID.get(id);
  // Without a template only the id is brought up to date, so economyTraits may still be missing
  // and later steps must allow for that.
  if (!template) return { ...nation, id };
  const { economyTraits, culturalTraits, specialAbilities } = nation;
  // Later entries win: saved fields beat the template, but the id and the eras after them beat the
  // save. The traits are merged one by one, since a saved traits object would otherwise replace
  // the template's whole and lose the keys it lacks. A saved field that is undefined also hides
  // the template's, which is why relation has its own fallback.
  return {
    ...template,
    ...nation,
    id,
    appearEpoch: template.appearEpoch,
    expireEpoch: template.expireEpoch,
    relation: toFiniteNumber(nation.relation, 50),
    culturalTraits: { ...template.culturalTraits, ...culturalTraits },
    economyTraits: {
      ...template.economyTraits,
      ...economyTraits,
      resourceBias: { ...template.economyTraits.resourceBias, ...economyTraits?.resourceBias },
    },
    specialAbilities: Array.isArray(specialAbilities) ? specialAbilities : (template.specialAbilities ?? []),
  };
}

/**
 * A land without people or master must not come back to life. A nation in its present shape keeps its figures:
 * the rough bounds for old ones would take from a nation at war part of its treasury with every load.
 */
function migrateEconomy(nation: Nation): Nation {
  const { isAnnexed, population, wealth, budget, gdp, aiEconomyMetrics, _economyMigrated } = nation;
  if (isAnnexed || population === 0) return nation;
  // The flag alone is not enough: one figure that is null, NaN or missing sends the nation through
  // the old migration.
  const isPresent =
    _economyMigrated && isPlainObject(aiEconomyMetrics) && [population, wealth, budget, gdp].every(Number.isFinite);
  return isPresent ? nation : migrateLegacyNationEconomy(nation);
}

/** By the era in which the nation appears. */
const POPULATION_FLOORS = [900, 1400, 2200, 3400, 5200, 7800, 11000];
/**
 * Index 0 to 6, as in the population floors; resizeNation limits the era to 6 before it reads
 * either table.
 */
const WEALTH_FLOORS = [1200, 2200, 4200, 7600, 13000, 22000, 36000];

/**
 * At least 0.8 and below 1.2.
 */
const rollDevelopmentRate = (): number => 0.8 + 0.4 * Math.random();

/** Nations of older saves can be giants or dwarfs beside the player: those are made anew, fit for the player's size. */
export function rebalanceLegacyAINation(nation: Nation, player: Player): Nation {
  // Without this a land with 0 people would fall under the bound of 100 and be given a new
  // population.
  if (nation.isAnnexed || nation.population === 0) return nation;
  const { day } = player;
  // A missing day counts as infinitely late, so it becomes today, like a day that lies in the
  // future. On day 300 a gift of day 250 stays, while one of day 400 or none becomes 300.
  const lastGift = toFiniteNumber(nation.lastGiftToPlayerDay, Number.POSITIVE_INFINITY);
  const balanced = isOutOfBalance(nation, player) ? resizeNation(nation, player) : completeTraits(nation);
  return lastGift > day ? { ...balanced, lastGiftToPlayerDay: day } : balanced;
}

/**
 * Wealth allowed per head, by the nation's own epoch: 2000 in epoch 0, doubled with each epoch up
 * to 32,000 from epoch 4 on.
 */
const getWealthCap = ({ epoch }: Nation): number => Math.min(50_000, 2000 * 2 ** Math.min(epoch ?? 0, 4));

/**
 * One broken bound is enough. The divisors are at least 1, so an empty player gives no division by
 * zero. The lower share is tested only beside a player of more than 100 people: next to 5000, a
 * nation of 200 has a share of 0.04 and is too small, though it passes the bound of 100.
 */
function isOutOfBalance(nation: Nation, player: Player): boolean {
  const people = toFiniteNumber(nation.population);
  const wealth = toFiniteNumber(nation.wealth);
  const share = people / Math.max(1, player.population);
  return (
    share > 10 ||
    wealth / Math.max(1, player.silver) > 10 ||
    wealth / Math.max(1, people) > getWealthCap(nation) ||
    people < 100 ||
    (player.population > 100 && share < 0.05) ||
    people > 1e9 ||
    wealth > 1e12
  );
}

function resizeNation(nation: Nation, player: Player): Nation {
  const appeared = toFiniteNumber(nation.appearEpoch);
  // A nation grows with the era in which it appears, but no further than the player has come.
  // Appeared in era 3 beside a player in epoch 5, it gets 1.6; with 10,000 people on the player's
  // side the draw then lies between 4800 and 12,800.
  const growth = 1 + 0.2 * Math.min(appeared, player.epoch);
  const era = Math.min(appeared, 6);
  const drawnPeople = Math.floor(player.population * (0.3 + 0.5 * Math.random()) * growth);
  const population = Math.max(100, drawnPeople, POPULATION_FLOORS[era] ?? 0);
  const drawnWealth = Math.max(500, Math.floor(player.silver * (0.2 + 0.4 * Math.random()) * growth));
  // The draw is held to three quarters of what the nation may own per head. The floor of the era
  // is applied last and therefore wins over both.
  const wealth = Math.max(WEALTH_FLOORS[era] ?? 0, Math.min(drawnWealth, population * getWealthCap(nation) * 0.75));
  const { aggression = 0.3, epoch = 0 } = nation;
  // Base figures and budget are set from the new size as well. Left at their old values they would
  // still describe the giant or dwarf that was just replaced.
  return {
    ...nation,
    population,
    wealth,
    wealthTemplate: wealth,
    budget: Math.floor(wealth * getAIBudgetRatio({ wealth, population, epoch, aggression })),
    economyTraits: {
      ...nation.economyTraits,
      ownBasePopulation: Math.max(100, Math.floor(0.7 * population)),
      ownBaseWealth: wealth,
      basePopulation: population,
      baseWealth: wealth,
      developmentRate: rollDevelopmentRate(),
    },
  };
}

function completeTraits(nation: Nation): Nation {
  const traits = nation.economyTraits ?? {};
  const population = nation.population || 16;
  const wealth = nation.wealth || 1000;
  // The fallback is a function so that it runs only when needed: a development rate of 0.1 or more
  // is kept and nothing is drawn.
  const atLeast = (value: number | undefined, least: number, otherwise: () => number): number =>
    toFiniteNumber(value) >= least ? toFiniteNumber(value) : otherwise();
  return {
    ...nation,
    economyTraits: {
      ...traits,
      ownBasePopulation: atLeast(traits.ownBasePopulation, 1, () => Math.max(5, population)),
      ownBaseWealth: atLeast(traits.ownBaseWealth, 100, () => Math.max(500, wealth)),
      developmentRate: atLeast(traits.developmentRate, 0.1, rollDevelopmentRate),
      basePopulation: toFiniteNumber(traits.basePopulation) || population,
      baseWealth: toFiniteNumber(traits.baseWealth) || wealth,
    },
  };
}

/**
 * How old the save is, as far as that decides what its discovered flags are worth. Versions that
 * the save lacks arrive here as 0.
 */
interface SaveAge {
  /** The player's. */
  epoch: number;
  balanceVersion: number;
  discoveryVersion: number;
}

/** Decides whether the player knows the nation, and completes what the two have with each other. */
export function migrateNationDiscovery(nation: Nation, age: SaveAge): Nation {
  const { treaties, openMarketUntil, peaceTreatyUntil, tributeRate, independencePressure } = nation;
  const { organizationMemberships, overseasAssets } = nation;
  // The vassal defaults stand below the nation and fill only the keys it lacks. The entries after
  // it replace saved values, so lists are real lists and the rates are finite numbers from here
  // on.
  return {
    ...DEFAULT_VASSAL_STATUS,
    ...nation,
    discovered: isKnown(nation, age),
    treaties: listTreaties(treaties),
    openMarketUntil: openMarketUntil ?? null,
    peaceTreatyUntil: peaceTreatyUntil ?? null,
    tributeRate: toFiniteNumber(tributeRate),
    independencePressure: toFiniteNumber(independencePressure),
    organizationMemberships: Array.isArray(organizationMemberships) ? organizationMemberships : [],
    overseasAssets: Array.isArray(overseasAssets) ? overseasAssets : [],
  };
}

/** Old saves keep one treaty of each type, under the name of the type. */
function listTreaties(treaties: unknown): Treaty[] {
  if (Array.isArray(treaties)) return treaties.filter(isPlainObject) as unknown as Treaty[];
  if (!isPlainObject(treaties)) return [];
  // The key gives the type, but a type within the treaty itself comes later and wins. Entries that
  // are no objects, such as null, are dropped.
  return Object.entries(treaties).flatMap(([type, treaty]) =>
    isPlainObject(treaty) ? [{ type, ...treaty } as unknown as Treaty] : [],
  );
}

function isKnown(nation: Nation, { epoch, balanceVersion, discoveryVersion }: SaveAge): boolean {
  const { discovered, _recoveredFromTemplate, appearEpoch = 0 } = nation;
  // A nation just rebuilt from its template has a flag set in this load, so neither the save's age
  // nor its eras are asked.
  if (_recoveredFromTemplate) return discovered === true;
  if (discoveryVersion < 1) return existsIn(nation, epoch);
  // Unlike existsIn, this asks only whether the nation has appeared, not whether its time is over.
  const hasCome = appearEpoch <= epoch;
  // "in" also finds keys whose value is undefined. A nation filled from its template has all three
  // keys, so its "false" is taken at its word.
  if (discovered !== undefined) {
    // Before nations could be discovered, "false" was only what a new record said.
    const isLegacyDefault =
      !discovered &&
      balanceVersion < AI_BALANCE_VERSION &&
      !('relation' in nation || 'appearEpoch' in nation || 'expireEpoch' in nation);
    return isLegacyDefault ? hasCome : discovered === true;
  }
  const { relation, treaties, isAtWar, vassalOf, lastGiftToPlayerDay } = nation;
  // Without a flag, any trace of dealings speaks for the player knowing the nation, provided that
  // its era has come.
  const hadContact =
    relation !== undefined ||
    Array.isArray(treaties) ||
    isAtWar === true ||
    vassalOf === 'player' ||
    lastGiftToPlayerDay !== undefined;
  return hasCome && hadContact;
}

/** A player who sees nobody, or next to nobody of those he deals with, holds a save that forgot whom he knows. */
function revealLostNations(nations: Nation[], epoch: number, referenced: ReadonlySet<string>): Nation[] {
  // Holds the records themselves, not their ids, since the last line asks for the same objects
  // again. Rebels and annexed lands are neither counted nor revealed.
  const appeared = new Set(
    nations.filter((nation) => !nation.isRebelNation && !nation.isAnnexed && existsIn(nation, epoch)),
  );
  let visible = 0;
  let known = 0;
  let visibleKnown = 0;
  for (const { id, vassalOf, discovered } of appeared) {
    // A vassal of the player counts as visible even when its flag says otherwise.
    const isVisible = vassalOf === 'player' || discovered === true;
    if (isVisible) visible += 1;
    if (referenced.has(id)) known += 1;
    if (isVisible && referenced.has(id)) visibleKnown += 1;
  }
  // One visible nation among few is an ordinary early game. It is doubted only when at least 8
  // have appeared and the save refers to at least 5 of them.
  const isPoisoned = appeared.size >= 8 && known >= 5 && visible <= 1 && visibleKnown <= 1;
  // If no nation has appeared, nobody can be revealed, and visible would be 0 without meaning
  // anything. Otherwise a count of 0 is reason enough, whatever the thresholds above say.
  if (appeared.size === 0 || (visible > 0 && !isPoisoned)) return nations;
  const reason = visible === 0 ? 'no_visible_nations' : 'poisoned_discovery_state';
  console.warn(
    `[Save Migration] Restoring discovered state for appeared nations. reason=${reason}, appeared=${appeared.size}, visible=${visible}, referencedAppeared=${known}, visibleReferenced=${visibleKnown}`,
  );
  return nations.map((nation) => (appeared.has(nation) ? { ...nation, discovered: true } : nation));
}
