/*
 * Works out one month of movement between the player's country and the nations visible to it, and
 * hands it back as figures and events for the caller to apply. For each nation
 * processMonthlyMigration takes the flows that listFlows finds, sizes them with
 * calculateMigrationFlow, and adds them up before the border is considered. All arrivals are then
 * cut by one common factor to fit the room left, and last the player's own exiles are subtracted.
 * The net change by stratum has the shape that applyStratumPopulationDeltas takes, and
 * formatMigrationLogs turns the events into lines of text.
 */
import type { PerResource, PerStratum, StratumId } from '../../content/records';
import { getStratumName } from '../../content/strata';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { hasForeignWar } from '../../war/ai/foreign-war-records';
import type { Nation } from '../records';
import { isNationVisible } from '../visibility';
import { isDiplomacyUnlocked } from './config';

// Once a month people move between the countries. Nothing here draws dice or changes a record.

type MigrationType = 'economic_migration' | 'war_refugees' | 'political_exile';

interface MigrationDefinition {
  name: string;
  description: string;
  /** As in the table of unlocks, which decides. */
  minEra: number;
  trigger: string;
  /** Share of the nation's population a month. */
  baseMonthlyRate: number;
  /** Whoever the shares leave over belongs to the first stratum. */
  stratumWeights: Readonly<PerStratum>;
  /** Below it a stratum of the player's goes into exile. */
  approvalThreshold?: number;
}

/**
 * `as const satisfies` checks the rows against the interface yet keeps their literal types, so the
 * threshold of political_exile can be used below without a test for undefined. The order of the
 * weights matters: the stratum written first receives what rounding leaves over.
 */
export const MIGRATION_TYPES = {
  economic_migration: {
    name: '经济移民',
    description: '人口从低收入国家流向高收入国家',
    minEra: 3,
    trigger: 'income_gap',
    baseMonthlyRate: 0.002,
    stratumWeights: { worker: 0.35, peasant: 0.25, artisan: 0.2, merchant: 0.1, engineer: 0.05, official: 0.05 },
  },
  war_refugees: {
    name: '战争难民',
    description: '战争期间人口逃往和平国家',
    minEra: 2,
    trigger: 'war',
    baseMonthlyRate: 0.01,
    stratumWeights: { peasant: 0.4, worker: 0.3, artisan: 0.15, merchant: 0.1, capitalist: 0.05 },
  },
  political_exile: {
    name: '政治流亡',
    description: '政治迫害导致精英阶层出逃',
    minEra: 4,
    trigger: 'low_approval',
    baseMonthlyRate: 0.003,
    stratumWeights: { official: 0.25, merchant: 0.2, capitalist: 0.2, engineer: 0.15, artisan: 0.1, scribe: 0.1 },
    approvalThreshold: 25,
  },
} as const satisfies Record<MigrationType, MigrationDefinition>;

const TYPES = Object.keys(MIGRATION_TYPES) as readonly MigrationType[];

/**
 * Looks at own keys, so a string such as 'toString' finds nothing instead of something inherited
 * from Object.prototype.
 */
function findType(type: string): MigrationDefinition | undefined {
  return Object.hasOwn(MIGRATION_TYPES, type) ? MIGRATION_TYPES[type as MigrationType] : undefined;
}

function isUnlocked(type: MigrationType, epoch: number): boolean {
  return isDiplomacyUnlocked('migration', type, epoch);
}

interface PlayerCountry {
  population?: number;
}

/** How much better off the player's people are than a nation's: 1 is twice as rich, below 0 poorer. */
export function calculateIncomeGap(nation: Nation, { population }: PlayerCountry, resources: PerResource): number {
  // Because of `||` a zero counts like a missing figure: both become 1000.
  const perHead = (silver: number | undefined, people: number | undefined): number =>
    (silver || 1000) / Math.max(1, people || 1000);
  const own = perHead(nation.wealth, nation.population);
  // With 5 silver a head there and 20 here the gap is (20 - 5) / 5 = 3. Below 1 silver a head the
  // divisor stays 1, so a very poor nation doesn't produce a huge gap: 0.5 against 2 gives 1.5,
  // not 3.
  return (perHead(resources.silver, population) - own) / Math.max(own, 1);
}

export function canEconomicMigrate(nation: Nation, gap: number, epoch: number): boolean {
  return isUnlocked('economic_migration', epoch) && !nation.isAtWar && nation.vassalOf !== 'player' && gap > 0.5;
}

export type PoliticalExileCheck =
  | { canExile: false }
  | { canExile: true; exileFrom: 'foreign' }
  | { canExile: true; exileFrom: 'domestic'; stratum: StratumId };

/** Whether a nation's elites flee to the player, or else one of the player's own strata leaves the country. */
export function checkPoliticalExile(
  nation: Pick<Nation, 'socialStructure' | 'isAtWar'>,
  classApproval: Readonly<PerStratum> | undefined,
  epoch: number,
): PoliticalExileCheck {
  if (!isUnlocked('political_exile', epoch)) return { canExile: false };
  // Tested before the player's strata, so a discontented foreign elite wins when both would apply.
  // Missing satisfaction is read as 50 and causes no exile.
  if (!nation.isAtWar && toFiniteNumber(nation.socialStructure?.elites?.satisfaction, 50) < 40) {
    return { canExile: true, exileFrom: 'foreign' };
  }
  // With classApproval undefined the loop runs zero times, which lets listFlows ask about the
  // foreign side alone. The first stratum below the threshold in key order is taken, not the
  // angriest: 24 listed before 3 is the one that leaves.
  for (const key in classApproval) {
    const stratum = key as StratumId;
    if (toFiniteNumber(classApproval[stratum], 50) < MIGRATION_TYPES.political_exile.approvalThreshold) {
      return { canExile: true, exileFrom: 'domestic', stratum };
    }
  }
  return { canExile: false };
}

export interface MigrationFlow {
  totalMigrants: number;
  byStratum: PerStratum;
}

export function calculateMigrationFlow(
  type: string,
  nation: Pick<Nation, 'population'>,
  multiplier = 1,
): MigrationFlow {
  const definition = findType(type);
  if (!definition) return { totalMigrants: 0, byStratum: {} };
  // 10,000 people, war_refugees and a multiplier of 0.5 give 50 migrants. Rounded down, the shares
  // are 20 peasants, 15 workers, 7 artisans, 5 merchants and 2 capitalists, together 49; the one
  // left over makes it 21 peasants.
  const totalMigrants = Math.floor((nation.population || 1000) * definition.baseMonthlyRate * multiplier);
  const byStratum: PerStratum = {};
  const strata = Object.keys(definition.stratumWeights) as StratumId[];
  let left = totalMigrants;
  for (const stratum of strata) {
    const people = Math.floor(totalMigrants * (definition.stratumWeights[stratum] ?? 0));
    if (people <= 0) continue;
    byStratum[stratum] = people;
    left -= people;
  }
  const first = strata[0];
  // Keeps the strata adding up to totalMigrants. A lone migrant, whose every share rounds to 0,
  // would otherwise belong to no stratum.
  if (first && left > 0) byStratum[first] = (byStratum[first] ?? 0) + left;
  return { totalMigrants, byStratum };
}

export type MigrationEvent =
  | { type: MigrationType; sourceNation: string; amount: number; day: number }
  | { type: 'political_exile'; direction: 'out'; stratum: StratumId; amount: number; day: number }
  | { type: 'info'; message: string };

type Inflow = Extract<MigrationEvent, { sourceNation: string }>;

export interface MigrationMonth {
  nations: readonly Nation[];
  epoch: number;
  playerPopulation: number;
  playerResources: PerResource;
  classApproval?: Readonly<PerStratum>;
  daysElapsed: number;
  /** Without it there is room for everybody. */
  maxPop?: number;
}

/**
 * The values of byStratum add up to immigrantsIn minus emigrantsOut; a change to one has to be
 * made in the other too.
 */
export interface MigrationResult {
  immigrantsIn: number;
  emigrantsOut: number;
  /** Net change of the player's strata. */
  byStratum: PerStratum;
  events: MigrationEvent[];
}

/**
 * One object shared by the results of all months, so whoever receives the events must not write to
 * it.
 */
const BORDER_CLOSED: MigrationEvent = { type: 'info', message: '🚧 人口已达上限，边境暂时关闭' };

export function processMonthlyMigration(month: MigrationMonth): MigrationResult {
  const { nations, epoch, playerPopulation, classApproval, daysElapsed: day } = month;
  const result: MigrationResult = { immigrantsIn: 0, emigrantsOut: 0, byStratum: {}, events: [] };
  if (!TYPES.some((type) => isUnlocked(type, epoch))) return result;

  const inflows: Inflow[] = [];
  const potential: PerStratum = {};
  let sum = 0;
  for (const nation of nations) {
    if (!nation || nation.id === 'player' || !isNationVisible(nation, epoch)) continue;
    for (const [type, multiplier] of listFlows(nation, month)) {
      const { totalMigrants, byStratum } = calculateMigrationFlow(type, nation, multiplier);
      if (totalMigrants <= 0) continue;
      sum += totalMigrants;
      for (const key in byStratum) {
        const stratum = key as StratumId;
        potential[stratum] = (potential[stratum] ?? 0) + (byStratum[stratum] ?? 0);
      }
      inflows.push({ type, sourceNation: nation.name, amount: totalMigrants, day });
    }
  }

  // Counted from the population before this month's exiles, whose places are therefore not filled
  // until a later call. Without maxPop the room is infinite and the factor below stays 1.
  const room = Math.max(0, (month.maxPop ?? Number.POSITIVE_INFINITY) - playerPopulation);
  // With room for 30 of 50 the factor is 0.6, and 21 peasants become 12. Rounding each stratum
  // down keeps the sum within the room. When nobody comes, 0 > room is false and nothing is
  // divided by zero.
  const admitted = sum > room ? room / sum : 1;
  for (const key in potential) {
    const stratum = key as StratumId;
    const people = Math.floor((potential[stratum] ?? 0) * admitted);
    if (people <= 0) continue;
    result.byStratum[stratum] = people;
    result.immigrantsIn += people;
  }
  for (const inflow of inflows) {
    // Rounded per flow and not per stratum, so the amounts in the events may differ by a few
    // people from immigrantsIn.
    const amount = Math.floor(inflow.amount * admitted);
    if (amount > 0) result.events.push({ ...inflow, amount });
  }
  if (sum > 0 && room === 0) result.events.push(BORDER_CLOSED);

  // The empty nation has neither war nor elites, so the foreign branch can't answer and the
  // player's strata are examined. It stands outside the loop so that the loss doesn't grow with
  // the number of nations.
  const exile = checkPoliticalExile({}, classApproval, epoch);
  if (exile.canExile && exile.exileFrom === 'domestic') {
    const { stratum } = exile;
    const { approvalThreshold } = MIGRATION_TYPES.political_exile;
    // Grows from 0 at the threshold to 1 at an approval of 0. At 10 it is 15 / 25 = 0.6, and of
    // 50,000 people 30 leave.
    const severity = (approvalThreshold - toFiniteNumber(classApproval?.[stratum])) / approvalThreshold;
    const amount = Math.floor(playerPopulation * 0.001 * severity);
    if (amount > 0) {
      result.emigrantsOut += amount;
      result.byStratum[stratum] = (result.byStratum[stratum] ?? 0) - amount;
      result.events.push({ type: 'political_exile', direction: 'out', stratum, amount, day });
    }
  }
  return result;
}

/** Who leaves a nation for the player's country this month, and how strongly. */
function listFlows(nation: Nation, month: MigrationMonth): [MigrationType, number][] {
  const { epoch, playerPopulation, playerResources } = month;
  const flows: [MigrationType, number][] = [];
  const gap = calculateIncomeGap(nation, { population: playerPopulation }, playerResources);
  // The gap itself is the multiplier, capped at 2: however rich the player, at most 0.4 percent of
  // a nation comes this way in a month. The flows aren't exclusive; one nation can send several
  // kinds.
  if (canEconomicMigrate(nation, gap, epoch)) flows.push(['economic_migration', clampFinite(gap, 0.5, 2)]);
  if (isUnlocked('war_refugees', epoch) && hasForeignWar(nation)) flows.push(['war_refugees', 0.5]);
  const exile = checkPoliticalExile(nation, undefined, epoch);
  if (exile.canExile && exile.exileFrom === 'foreign') flows.push(['political_exile', 0.3]);
  return flows;
}

/** One line for each country and way of coming. */
export function formatMigrationLogs(events: readonly MigrationEvent[] | null | undefined): string[] {
  return (events ?? []).map((event) => {
    // Has to come first, since 'info' has no entry in MIGRATION_TYPES to take a name from.
    if (event.type === 'info') return event.message;
    const { name } = MIGRATION_TYPES[event.type];
    // Exile runs both ways under the same type, so the presence of `direction` tells leaving from
    // arriving.
    return 'direction' in event
      ? `📤 ${name}：${event.amount}名${getStratumName(event.stratum)}人口移居海外`
      : `📥 ${name}：${event.amount}人从${event.sourceNation}移入`;
  });
}

/** The player's people after some have come and others gone. */
export function applyStratumPopulationDeltas<T extends PerStratum>(popStructure: T, deltas?: PerStratum | null): T {
  if (!popStructure || !deltas) return popStructure;
  const next: T = { ...popStructure };
  for (const key in deltas) {
    const id = key as StratumId;
    const change = toFiniteNumber(deltas[id]);
    // A loss greater than the stratum ends at 0: 5 people with a change of -8 become 0, not -3.
    // Strata without a change keep their value unrounded.
    if (change !== 0) next[id] = Math.max(0, Math.floor(toFiniteNumber(next[id]) + change)) as T[StratumId];
  }
  return next;
}
