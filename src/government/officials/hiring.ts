/*
 * Brings officials into office and out of it: how many there is room for, when a selection may be
 * held, who stands for it, and what changes when one is hired or fired. Candidates are already
 * full officials; hiring adds what only someone in office has, such as wealth, loyalty and an
 * investment profile. The lists passed in are left as they are and new ones are returned, so the
 * caller has to store the results.
 */
import type { PerResource, PerStratum, TechId } from '../../content/records';
import { drawBetween } from '../../platform/dice';
import { toFiniteNumber } from '../../platform/numbers';
import type { Official, PolityOfficialPreferences } from '../records';
import { generateOfficialCandidate } from './candidates';
import { createInvestmentProfile } from './finances';
import { OFFICIAL_LOYALTY_CONFIG } from './loyalty';
import { createPropertySummary } from './official';

export const OFFICIAL_SELECTION_COOLDOWN_DAYS = 180;
const CANDIDATE_COUNT = 5;
/** Draws among which new names are looked for. */
const MAX_DRAWS = 20;
const STARTING_WEALTH = 400;

const BASE_CAPACITY = 2;
const CAPACITY_PER_EPOCH = 3;
/**
 * Each technique adds its own posts, and the bonuses add up.
 */
const OFFICIAL_CAPACITY_TECH_BONUS: Readonly<Partial<Record<TechId, number>>> = {
  early_administration: 2,
  bureaucracy: 3,
  civil_service: 3,
  administrative_reform: 4,
  centralization: 2,
};

/** How many officials the country can have. */
export function getOfficialCapacity(
  epoch = 0,
  polityEffects: { officialCapacity?: unknown } | null = {},
  techsUnlocked: readonly string[] = [],
  extra = 0,
): number {
  // Techniques without an entry add nothing. An id that is listed twice is counted twice, so the
  // list should hold each one once.
  const fromTechs = techsUnlocked.reduce(
    (sum, id) =>
      sum + (Object.hasOwn(OFFICIAL_CAPACITY_TECH_BONUS, id) ? (OFFICIAL_CAPACITY_TECH_BONUS[id as TechId] ?? 0) : 0),
    0,
  );
  const fromPolity = toFiniteNumber(polityEffects?.officialCapacity);
  // Only extra is rounded, and downwards, so -0.5 takes away a whole post. However large the
  // deductions are, one post remains.
  return Math.max(1, BASE_CAPACITY + CAPACITY_PER_EPOCH * epoch + fromPolity + fromTechs + Math.floor(extra));
}

export function canHoldOfficialSelection(lastSelectionDay: number, currentDay: number): boolean {
  // The last day of the pause counts: after a selection on day 100 the next can be held on day
  // 280.
  return currentDay - lastSelectionDay >= OFFICIAL_SELECTION_COOLDOWN_DAYS;
}

/** The candidates of one selection; as far as luck allows, nobody bears the name of an official in office. */
export function generateOfficialCandidates(
  epoch: number,
  popStructure: PerStratum,
  classInfluence: PerStratum,
  market: { prices?: PerResource } | null | undefined,
  rates: PerResource | null | undefined,
  officials: readonly Official[] = [],
  preferences: PolityOfficialPreferences | null = null,
): Official[] {
  // Names chosen in this selection are added below, so the candidates also differ from each other
  // while the draws allow it.
  const taken = new Set(officials.map(({ name }) => name));
  const candidates: Official[] = [];
  for (let draws = 1; candidates.length < CANDIDATE_COUNT; draws += 1) {
    // A candidate who is turned down leaves the index unchanged, and the next draw takes the same
    // place.
    const index = candidates.length;
    const candidate = generateOfficialCandidate(epoch, popStructure, classInfluence, market, rates, index, preferences);
    // After 20 draws any name is accepted. Without that limit a small stock of names could keep
    // the loop running for good; so it ends after 25 draws at the latest.
    if (taken.has(candidate.name) && draws <= MAX_DRAWS) continue;
    taken.add(candidate.name);
    candidates.push(candidate);
  }
  return candidates;
}

export type HireResult =
  { success: true; newOfficials: Official[]; newCandidates: Official[] } | { success: false; error: string };

export function hireOfficial(
  candidateId: string,
  candidates: readonly Official[],
  officials: readonly Official[],
  capacity: number,
  currentDay: number,
): HireResult {
  // The first failed check decides the message, so a full cabinet is reported even when the
  // candidate doesn't exist.
  if (officials.length >= capacity) return { success: false, error: '官员名额已满' };
  const candidate = candidates.find(({ id }) => id === candidateId);
  if (!candidate) return { success: false, error: '未找到该候选人' };
  if (officials.some(({ id }) => id === candidateId)) return { success: false, error: '该官员已在任' };
  return {
    success: true,
    newOfficials: [...officials, takeOffice(candidate, currentDay)],
    newCandidates: candidates.filter(({ id }) => id !== candidateId),
  };
}

function takeOffice(candidate: Official, day: number): Official {
  const { INITIAL_MIN, INITIAL_MAX, MAX } = OFFICIAL_LOYALTY_CONFIG;
  // A fifth of the salary as extra loyalty, up to 10: a salary of 30 brings 6, and from 50 on it
  // is the full 10.
  const gratitude = Math.min(10, candidate.salary / 5);
  // The candidate is spread first, so that the values of a new term replace whatever he carried
  // before.
  return {
    ...candidate,
    hireDate: day,
    wealth: STARTING_WEALTH,
    lastDayExpense: 0,
    lastDayPropertyIncome: 0,
    financialSatisfaction: 'satisfied',
    // What was offered is what he expects from now on.
    baseSalary: candidate.salary,
    investmentProfile: createInvestmentProfile(candidate.sourceStratum, candidate.politicalStance, day),
    _propertySummary: createPropertySummary(),
    loyalty: Math.min(MAX, Math.round(drawBetween(INITIAL_MIN, INITIAL_MAX) + gratitude)),
    lowLoyaltyDays: 0,
  };
}

/**
 * An empty id is logged and removes nobody. The filter also leaves out entries that have no id
 * themselves.
 */
export function fireOfficial(officialId: string, officials: readonly Official[]): Official[] {
  if (!officialId) {
    console.error('[FIRE BUG] Attempting to fire official with no ID');
    return [...officials];
  }
  return officials.filter(({ id }) => id && id !== officialId);
}
