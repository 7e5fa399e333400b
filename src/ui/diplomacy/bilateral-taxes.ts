/*
 * Works out how much of the tariffs between the player and a nation is waived and names the
 * reason, and averages tariff rates for display. The better of the bloc and vassal discounts comes
 * first, and treaties then reduce what is left to pay.
 */
import type { PerResource } from '../../content/records';
import { aggregateTreatyEffects } from '../../world/diplomacy/treaty-effects';
import { getBlocTariffDiscount, getVassalTariffDiscount } from '../../world/investment/tariffs';
import type { Nation, Organization } from '../../world/records';
import { formatRate } from '../kit/format';

const TAX_SOURCE_LABELS = {
  VASSAL: '附庸特权',
  VASSAL_EXCLUSIVE: '垄断贸易',
  VASSAL_PREFERENTIAL: '优惠准入',
  ECONOMIC_BLOC: '经济共同体',
  TREATY: '投资协定',
  TRADE_TREATY: '条约优惠',
  DEFAULT: '无协议',
} as const;

type TaxSource = keyof typeof TAX_SOURCE_LABELS;
export const labelTaxSource = (source: TaxSource): string => TAX_SOURCE_LABELS[source];

/**
 * The source belongs to the discount and is a key for labelTaxSource, not text to show.
 */
interface TariffDiscount {
  discount: number;
  source: TaxSource;
}

/** What merchants are spared of the tariffs between the player and a nation, as a fraction. */
export function getTariffDiscount(nation: Nation, organizations: readonly Organization[], day = 0): TariffDiscount {
  const standing = getStandingDiscount(nation, organizations);
  const { tariffMultiplier } = aggregateTreatyEffects(nation, day);
  // A multiplier of 1 means that treaties change nothing, so the standing reason remains.
  if (tariffMultiplier === 1) return standing;
  // The multiplier acts on the share still paid, not on the discount. A standing discount of 0.2
  // and a multiplier of 0.5 give 1 - 0.8 × 0.5 = 0.6. The treaty is named only if there was no
  // standing discount.
  return {
    discount: 1 - (1 - standing.discount) * tariffMultiplier,
    source: standing.discount > 0 ? standing.source : 'TRADE_TREATY',
  };
}

/** Without treaties; the better of two reasons counts. */
function getStandingDiscount(nation: Nation, organizations: readonly Organization[]): TariffDiscount {
  const bloc = getBlocTariffDiscount(nation, organizations);
  const vassal = getVassalTariffDiscount(nation);
  // On a tie the bloc is named, or no agreement at all if both are 0.
  if (vassal > bloc) {
    const policy = nation.vassalPolicy?.tradePolicy;
    const isExclusive = policy === 'exclusive' || policy === 'looting' || policy === 'dumping';
    return { discount: vassal, source: isExclusive ? 'VASSAL_EXCLUSIVE' : 'VASSAL_PREFERENTIAL' };
  }
  return { discount: bloc, source: bloc > 0 ? 'ECONOMIC_BLOC' : 'DEFAULT' };
}

/** The mean over all goods that have a rate, also one of 0. */
export function describeTariffs(tariffs: PerResource = {}): string {
  const rates = Object.values(tariffs);
  const sum = rates.reduce((total, rate) => total + rate, 0);
  // An empty table also sums to 0 and returns here, which avoids dividing by 0. Rates of 0.1 and 0
  // average 0.05.
  return sum === 0 ? '0' : formatRate(sum / rates.length);
}
