/*
 * Turns officials from a save into records of the current shape. normalizeOfficials walks the list
 * and normalizeOfficial mends one record: it condenses old building lists into counts, fills gaps
 * and builds an investment profile where none exists. The input isn't changed; a mended record is
 * a new object. The empty summaries made here also serve the switch of property policies.
 */
import type { BuildingId, StratumId } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import { isPlainObject } from '../../platform/records';
import type { ManagedSummary, Official, PropertyPolicy, PropertySummary } from '../records';
import { createInvestmentProfile } from './finances';
import { OFFICIAL_LOYALTY_CONFIG } from './loyalty';

interface OldProperty {
  buildingId?: BuildingId;
  level?: number;
}

/** An official as old saves hold him. */
interface StoredOfficial extends Partial<Omit<Official, 'politicalStance'>> {
  politicalStance?: string | { stanceId?: string } | null;
  stratum?: StratumId;
  ownedProperties?: unknown;
  managedBuildings?: unknown;
}

/**
 * A function and not a shared constant, because the counting below writes into the nested maps.
 */
export const createPropertySummary = (): PropertySummary => ({ byBuilding: {}, byBuildingLevel: {}, totalCount: 0 });
export const createManagedSummary = (): ManagedSummary => ({ byBuilding: {}, totalCount: 0 });

const asProperties = (list: unknown): readonly (OldProperty | null)[] => (Array.isArray(list) ? list : []);

export function summarizeOfficialProperties(list: unknown): PropertySummary {
  const properties = asProperties(list);
  // The total takes in every entry, even one without a building id. Two entries for one building
  // at levels 1 and 2 plus a null give 2 under byBuilding, one under each level, and a total of 3.
  const summary = { ...createPropertySummary(), totalCount: properties.length };
  for (const property of properties) {
    const id = property?.buildingId;
    if (!id) continue;
    summary.byBuilding[id] = (summary.byBuilding[id] ?? 0) + 1;
    const level = toFiniteNumber(property.level);
    const levels = summary.byBuildingLevel[id] ?? {};
    levels[level] = (levels[level] ?? 0) + 1;
    summary.byBuildingLevel[id] = levels;
  }
  return summary;
}

export function summarizeManagedBuildings(list: unknown): ManagedSummary {
  const { byBuilding, totalCount } = summarizeOfficialProperties(list);
  return { byBuilding, totalCount };
}

/** Brings a record up to date. The very same record comes back when there is nothing to mend. */
export function normalizeOfficial(record: Official, day = 0): Official {
  // What isn't an object passes through untouched, so a list keeps its length and order.
  if (!isPlainObject(record)) return record;
  const stored = record as StoredOfficial;
  const { investmentProfile, _propertySummary, _managedSummary, salary, baseSalary, propertyPolicy } = stored;
  const isOld = !investmentProfile || !_propertySummary;
  const hasLoyalty = Number.isFinite(stored.loyalty);
  const hasSalary = Number.isFinite(salary);
  // Only the object form needs mending; a string or a missing stance passes.
  const hasStance = !isPlainObject(stored.politicalStance);
  if (!isOld && hasLoyalty && hasSalary && typeof propertyPolicy === 'string' && hasStance) return record;

  // The old building lists end here: they are left out of the result and live on only as the
  // summaries counted from them.
  const { ownedProperties, managedBuildings, ...kept } = stored;
  // Old versions could leave an official at 0 for good. In a running game that is how coups begin.
  const isStuck = isOld && stored.loyalty === 0 && toFiniteNumber(stored.lowLoyaltyDays) > 100;
  // Spread after the kept fields, so it overrides them. A sound loyalty stays as stored and just
  // the day count is tidied; otherwise both start afresh.
  const loyalty =
    hasLoyalty && !isStuck
      ? { lowLoyaltyDays: toFiniteNumber(stored.lowLoyaltyDays) }
      : { loyalty: OFFICIAL_LOYALTY_CONFIG.INITIAL_MIN, lowLoyaltyDays: 0 };
  const politicalStance = isPlainObject(stored.politicalStance)
    ? stored.politicalStance.stanceId
    : stored.politicalStance;
  // Used only to build a missing investment profile; it isn't written back to the record.
  const sourceStratum = stored.sourceStratum ?? stored.stratum ?? 'peasant';
  return {
    ...kept,
    ...loyalty,
    politicalStance: politicalStance ?? '',
    financialSatisfaction: stored.financialSatisfaction ?? 'satisfied',
    salary: toFiniteNumber(salary, toFiniteNumber(baseSalary)),
    baseSalary: toFiniteNumber(baseSalary, toFiniteNumber(salary)),
    investmentProfile: investmentProfile ?? createInvestmentProfile(sourceStratum, politicalStance ?? '', day),
    _propertySummary: _propertySummary ?? summarizeOfficialProperties(ownedProperties),
    _managedSummary: _managedSummary ?? summarizeManagedBuildings(managedBuildings),
    lastDayPropertyIncome: toFiniteNumber(stored.lastDayPropertyIncome),
    lastDayManagementFee: toFiniteNumber(stored.lastDayManagementFee),
    propertyPolicy: propertyPolicy ?? 'private',
    lastPolicyChangeDay: toFiniteNumber(stored.lastPolicyChangeDay, -999),
  } as Official;
}

/** The same for a saved list. Once one policy held for all officials: those without one of their own take it over. */
export function normalizeOfficials(
  records: readonly unknown[] | null | undefined = [],
  day = 0,
  defaultPolicy?: PropertyPolicy,
): Official[] {
  if (!Array.isArray(records)) return [];
  return (records as Official[]).map((record) => {
    const official = normalizeOfficial(record, day);
    // Asks the raw record, not the normalized one, where a missing policy has already become
    // 'private' and the default would never apply.
    return defaultPolicy && isPlainObject(record) && !record.propertyPolicy
      ? { ...official, propertyPolicy: defaultPolicy }
      : official;
  });
}
