/*
 * Brings single fields of a stored save into the shape the game uses now. The functions do not
 * call one another: each takes a raw value, or the whole save where several fields must be
 * compared, and returns a usable one, with defaults where nothing fits. Values already in the
 * current shape pass through largely unchanged, so the functions can run on saves of different
 * ages. Shapes are told apart by the data itself; only the head taxes carry a version number.
 */
import type { StratumId } from '../content/records';
import { getStratum } from '../content/strata';
import type { MinisterExpansionDays, QuotaTargets } from '../government/records';
import { toFiniteNumber } from '../platform/numbers';
import { isPlainObject } from '../platform/records';
import type { MerchantState, TaxPolicies } from '../simulation/contract';
import type { MilitaryQueueEntry } from '../war/records';
import { consolidateForeignInvestments, consolidateOverseasInvestments } from '../world/investment/holdings';
import type { DiplomacyOrganizationsState, ForeignInvestment, OverseasInvestment } from '../world/records';
import {
  createDiplomacyOrganizations,
  createHeadTaxRates,
  createMerchantState,
  createMinisterExpansionDays,
  createResourceTaxRates,
} from './defaults';
import type { SavePayload } from './save-format';

// Fields that older versions stored in another shape, or that may no longer agree with each other.

const listRecords = (value: unknown): Record<string, unknown>[] =>
  Array.isArray(value) ? value.filter(isPlainObject) : [];

/** The strata are counted one by one; where the total says something else, they hold. */
export function reconcilePopulation(save: SavePayload): number {
  // A difference of up to half a person is tolerated: strata summing to 9.6 leave a population of
  // 10 alone, while a sum of 9 replaces it. With no strata counted the stored total stands, or 5
  // if that is no number.
  const population = toFiniteNumber(save.population, 5);
  const counted = Object.values(save.popStructure ?? {}).reduce((sum, count) => sum + toFiniteNumber(count), 0);
  return counted > 0 && Math.abs(population - counted) > 0.5 ? counted : population;
}

/** Once one day stood for all ministers. */
export function migrateMinisterExpansionDays(value: unknown): MinisterExpansionDays {
  // The defaults supply the list of posts: a single number is spread over all of them, while a
  // record overrides only the posts it names.
  const days = createMinisterExpansionDays();
  if (typeof value === 'number' && Number.isFinite(value)) {
    return Object.fromEntries(Object.keys(days).map((post) => [post, value])) as unknown as MinisterExpansionDays;
  }
  return isPlainObject(value) ? { ...days, ...value } : days;
}

/**
 * The presence of a targets field marks the current shape, which is returned as it is. A bare
 * record becomes the targets of a new, enabled one; other values give empty targets.
 */
export function migrateQuotaTargets(value: unknown): QuotaTargets {
  if (isPlainObject(value) && Object.hasOwn(value, 'targets')) return value as unknown as QuotaTargets;
  return { enabled: true, targets: isPlainObject(value) ? (value as QuotaTargets['targets']) : {} } as QuotaTargets;
}

/** Head taxes were a multiple of a base tax, then a share of a tenth of the wage; now they are a share of the wage. */
export function migrateTaxPolicies(save: SavePayload): TaxPolicies {
  // Entries that are neither a record nor a number are dropped, so that the defaults below take
  // their place.
  const isWhole = ([, value]: [string, unknown]): boolean => isPlainObject(value) || typeof value === 'number';
  const stored: Partial<TaxPolicies> = Object.fromEntries(Object.entries(save.taxPolicies ?? {}).filter(isWhole));
  let version: number | undefined = stored._headTaxVersion;
  let rates = stored.headTaxRates;
  const mapRates = (change: (rate: number, stratum: StratumId) => number): void => {
    rates = Object.fromEntries(
      Object.entries(rates ?? {}).map(([id, rate]) => [
        id,
        id.startsWith('_') ? rate : change(toFiniteNumber(rate), id as StratumId),
      ]),
    );
  };
  // The two steps build on each other, so an unversioned save goes through both. A rate of 2 on a
  // base tax of 10 is a tax of 20; at a wage of 100 the first step gives 20 / 100 / 0.1 = 2, and
  // the second 2 * 0.05 = 0.1.
  if (!version && rates) {
    mapRates((rate, id) => {
      const tax = Math.abs(rate) * toFiniteNumber(getStratum(id)?.headTaxBase, 0.05);
      // A negative rate turns into a negative amount of money, not a share of the wage, which is
      // why the second step leaves it alone.
      if (rate <= 0) return rate === 0 ? 0 : -tax;
      const wage = toFiniteNumber(save.market?.wages?.[id]);
      // The cap of 5 ends as 0.25 after the second step. With no known wage the old multiple
      // itself is used, up to 1.
      return wage > 0 ? Math.min(tax / wage / 0.1, 5) : Math.min(rate, 1);
    });
    version = 2;
  }
  if (version === 2 && rates) {
    mapRates((rate) => (rate >= 0 ? rate * 0.05 : rate));
    version = 3;
  }
  // A save with a single tariff table uses it for exports and imports alike, unless it has a table
  // of its own for either.
  const tariffs = stored.resourceTariffMultipliers ?? {};
  return {
    resourceTaxRates: createResourceTaxRates(),
    businessTaxRates: {},
    ...stored,
    headTaxRates: rates ?? createHeadTaxRates(),
    exportTariffMultipliers: stored.exportTariffMultipliers ?? tariffs,
    importTariffMultipliers: stored.importTariffMultipliers ?? tariffs,
    resourceTariffMultipliers: tariffs,
    _headTaxVersion: version ?? 3,
  };
}

/** Once each recruit was an entry of its own. */
export function migrateMilitaryQueue(value: unknown): MilitaryQueueEntry[] {
  const entries = listRecords(value) as unknown as MilitaryQueueEntry[];
  // Written as a negation so that entries without a count stay: undefined <= 0 is false. They are
  // the old shape, recognised in the next step.
  const queue = entries.filter(({ count }) => !(count <= 0));
  // The first entry decides for the whole queue; if it has a count, nothing is grouped.
  if (queue.length === 0 || queue[0]?.count !== undefined) return queue;
  const groups = new Map<string, MilitaryQueueEntry>();
  for (const entry of queue) {
    if (!entry.unitId) continue;
    const { unitId, status, remainingTime, totalTime, isAutoReplenish = false } = entry;
    // Only recruits that agree in all five values are joined. Three with the same remaining time
    // become one entry with a count of 3, while a fourth with another time stays separate. A
    // missing isAutoReplenish equals false.
    const key = [unitId, status, remainingTime, totalTime, isAutoReplenish].join('|');
    const group = groups.get(key);
    groups.set(key, { ...(group ?? entry), count: (group?.count ?? 0) + 1 });
  }
  return [...groups.values()];
}

export function restoreMerchantState(value: unknown): MerchantState {
  const stored = isPlainObject(value) ? value : {};
  // The first of the two names that holds a record wins; a damaged merchantAssignments therefore
  // gives way to assignments.
  const assignments = [stored.merchantAssignments, stored.assignments].find(isPlainObject) ?? {};
  return { ...createMerchantState(), ...stored, merchantAssignments: assignments } as MerchantState;
}

/** Once several holdings of the same kind stood side by side, and each said where it bought and sold. */
export function mergeDuplicateOverseasInvestments(value: unknown): OverseasInvestment[] {
  const list = listRecords(value).map((entry) => {
    const { outputDest, inputSource, count } = entry;
    // Used only where no strategy is stored. The destination is looked at first, so a holding that
    // both buys and sells at home becomes RESOURCE_EXTRACTION.
    const fallback =
      outputDest === 'home' ? 'RESOURCE_EXTRACTION' : inputSource === 'home' ? 'MARKET_DUMPING' : 'PROFIT_MAX';
    return { ...entry, strategy: entry.strategy || fallback, count: toFiniteNumber(count, 1) };
  });
  return consolidateOverseasInvestments(list as unknown as OverseasInvestment[]);
}

/**
 * Foreign holdings get one fixed strategy where none is stored, and a missing count means a single
 * holding. Both are filled in before consolidation, so that it receives complete entries.
 */
export function mergeDuplicateForeignInvestments(value: unknown): ForeignInvestment[] {
  const list = listRecords(value).map((entry) => ({
    ...entry,
    strategy: entry.strategy || 'PROFIT_MAX',
    count: toFiniteNumber(entry.count, 1),
  }));
  return consolidateForeignInvestments(list as unknown as ForeignInvestment[]);
}

export function repairDiplomacyOrganizations(value: unknown): DiplomacyOrganizationsState {
  if (!isPlainObject(value)) return createDiplomacyOrganizations();
  return {
    ...value,
    organizations: listRecords(value.organizations).flatMap((organization) => {
      const members = Array.isArray(organization.members) ? organization.members : [];
      // The first member stands in for a missing founder. An organization with neither founder nor
      // members is dropped, since flatMap adds nothing for an empty list.
      const founderId = organization.founderId ?? members[0];
      return founderId ? [{ ...organization, members, founderId }] : [];
    }),
    lastGlobalGiftToPlayerDay: toFiniteNumber(value.lastGlobalGiftToPlayerDay),
  } as DiplomacyOrganizationsState;
}
