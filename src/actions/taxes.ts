import type { BuildingId, ResourceId, StratumId } from '../content/records';
import type { TaxPolicies } from '../simulation/contract';
import type { GameStore } from '../state/game-store';

/** The kinds of tax, and what each is levied on. */
export interface TaxedIds {
  head: StratumId;
  trade: ResourceId;
  importTariff: ResourceId;
  exportTariff: ResourceId;
  business: BuildingId;
}
export type TaxKind = keyof TaxedIds;

export const TAX_FIELDS = {
  head: 'headTaxRates',
  trade: 'resourceTaxRates',
  importTariff: 'importTariffMultipliers',
  exportTariff: 'exportTariffMultipliers',
  business: 'businessTaxRates',
} as const satisfies Readonly<Record<TaxKind, keyof TaxPolicies>>;

export function createTaxActions(store: GameStore) {
  /** Rates are fractions; below 0 the state pays. What isn't named keeps its own. */
  function setTaxRates<Kind extends TaxKind>(kind: Kind, rates: { readonly [Id in TaxedIds[Kind]]?: number }): void {
    const field = TAX_FIELDS[kind];
    store.setTaxPolicies((policies) => ({ ...policies, [field]: { ...policies[field], ...rates } }));
  }

  return { setTaxRates };
}
