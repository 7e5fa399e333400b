import type { ResourceId } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import { ORGANIZATION_EFFECTS, TRADE_POLICY_DEFINITIONS } from '../diplomacy/config';
import { findSharedOrganization } from '../diplomacy/organizations';
import type { TradeTaxPolicies } from '../diplomacy/player-trade';
import { aggregateTreatyEffects } from '../diplomacy/treaty-effects';
import type { Nation, Organization } from '../records';
import { isPlayerVassal } from '../vassals/player-vassal';
import { getVassalConfig } from './partners';

type Organizations = readonly Organization[] | null | undefined;

/** Members of one bloc keep its discount, whatever alliances they share besides. */
export function getBlocTariffDiscount({ id }: Partial<Nation>, organizations: Organizations): number {
  const bloc = findSharedOrganization(id, organizations, 'economic_bloc');
  return bloc ? (ORGANIZATION_EFFECTS.economic_bloc.tariffDiscount ?? 0) : 0;
}

export function getVassalTariffDiscount(nation: Partial<Nation>): number {
  if (!isPlayerVassal(nation)) return 0;
  const policy = nation.vassalPolicy?.tradePolicy;
  // The policy "monopoly" of old saves has no row.
  const isKnown = policy && policy !== 'monopoly' && Object.hasOwn(TRADE_POLICY_DEFINITIONS, policy);
  const ofPolicy = isKnown ? TRADE_POLICY_DEFINITIONS[policy].tariffDiscount : 0;
  return Math.max(ofPolicy, getVassalConfig(nation)?.tariffDiscount ?? 0);
}

/** The share of its tariffs that the player's country forgoes with a nation; the better of two reasons counts. */
export function getTariffDiscountWithNation(
  nation: Partial<Nation> | null | undefined,
  organizations: Organizations,
): number {
  return nation ? Math.max(getBlocTariffDiscount(nation, organizations), getVassalTariffDiscount(nation)) : 0;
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
export function getTariffShareWithNation(nation: Partial<Nation>, organizations: Organizations, day: number): number {
  return (
    (1 - getTariffDiscountWithNation(nation, organizations)) * aggregateTreatyEffects(nation, day).tariffMultiplier
  );
}
