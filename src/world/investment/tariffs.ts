import type { ResourceId } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import { ORGANIZATION_EFFECTS, TRADE_POLICY_DEFINITIONS } from '../diplomacy/config';
import { findSharedOrganization } from '../diplomacy/organizations';
import type { TradeTaxPolicies } from '../diplomacy/player-trade';
import { aggregateTreatyEffects } from '../diplomacy/treaty-effects';
import type { Nation, Organization } from '../records';
import { getVassalConfig, isPlayerVassal } from './partners';

/** The share of its tariffs that the player's country forgoes with a nation. */
export function getTariffDiscountWithNation(
  nation: Partial<Nation> | null | undefined,
  organizations: readonly Organization[] | null | undefined,
): number {
  if (!nation) return 0;
  const shared = findSharedOrganization(nation.id, organizations);
  const discounts = [shared ? ORGANIZATION_EFFECTS[shared.type]?.tariffDiscount : 0];
  if (isPlayerVassal(nation)) {
    const policy = nation.vassalPolicy?.tradePolicy;
    if (policy && policy !== 'monopoly' && Object.hasOwn(TRADE_POLICY_DEFINITIONS, policy)) {
      discounts.push(TRADE_POLICY_DEFINITIONS[policy].tariffDiscount);
    }
    discounts.push(getVassalConfig(nation)?.tariffDiscount);
  }
  return Math.max(...discounts.map((discount) => discount ?? 0));
}

/** The player's tariff on a good that crosses the border with a partner, as a fraction; below 0 a subsidy. */
export function getEffectiveTariffRate(
  id: ResourceId,
  direction: 'import' | 'export',
  partner: Partial<Nation> | null | undefined,
  policies: TradeTaxPolicies = {},
  organizations: readonly Organization[] = [],
  day = 0,
): number {
  const own = direction === 'import' ? policies.importTariffMultipliers : policies.exportTariffMultipliers;
  const rate = toFiniteNumber(own?.[id] ?? policies.resourceTariffMultipliers?.[id]);
  return rate === 0 || !partner ? rate : rate * getTariffShareWithNation(partner, organizations, day);
}

/** What organizations, vassalage and treaties leave of the player's tariffs with a nation: 1 is all of them. */
export function getTariffShareWithNation(
  nation: Partial<Nation>,
  organizations: readonly Organization[] | null | undefined,
  day: number,
): number {
  return (
    (1 - getTariffDiscountWithNation(nation, organizations)) * aggregateTreatyEffects(nation, day).tariffMultiplier
  );
}
