import type { PerResource } from '../../content/records';
import { ORGANIZATION_EFFECTS, TRADE_POLICY_DEFINITIONS } from '../../world/diplomacy/config';
import { getVassalConfig, isInSameBloc, isPlayerVassal } from '../../world/investment/partners';
import type { Nation, Organization } from '../../world/records';

const TAX_SOURCE_LABELS = {
  VASSAL: '附庸特权',
  VASSAL_EXCLUSIVE: '垄断贸易',
  VASSAL_PREFERENTIAL: '优惠准入',
  ECONOMIC_BLOC: '经济共同体',
  TREATY: '投资协定',
  DEFAULT: '无协议',
} as const;

export type TaxSource = keyof typeof TAX_SOURCE_LABELS;
export const labelTaxSource = (source: TaxSource): string => TAX_SOURCE_LABELS[source];

/** What the player's merchants are spared of the nation's tariffs, as a fraction; the better of two reasons counts. */
export function getTariffDiscount(
  nation: Nation,
  organizations: readonly Organization[],
): { discount: number; source: TaxSource } {
  const bloc = isInSameBloc(nation, organizations) ? (ORGANIZATION_EFFECTS.economic_bloc.tariffDiscount ?? 0) : 0;
  const policy = nation.vassalPolicy?.tradePolicy ?? 'preferential';
  // The policy "monopoly" of old saves has no row.
  const ofPolicy = policy === 'monopoly' ? 0 : TRADE_POLICY_DEFINITIONS[policy].tariffDiscount;
  const vassal = isPlayerVassal(nation) ? Math.max(ofPolicy, getVassalConfig(nation)?.tariffDiscount ?? 0) : 0;
  if (vassal > bloc) {
    const isExclusive = policy === 'exclusive' || policy === 'looting' || policy === 'dumping';
    return { discount: vassal, source: isExclusive ? 'VASSAL_EXCLUSIVE' : 'VASSAL_PREFERENTIAL' };
  }
  return { discount: bloc, source: bloc > 0 ? 'ECONOMIC_BLOC' : 'DEFAULT' };
}

export function getAverageTariff(tariffs: PerResource = {}): number {
  const rates = Object.values(tariffs);
  return rates.length > 0 ? rates.reduce((sum, rate) => sum + rate, 0) / rates.length : 0;
}
