import { VASSAL_TYPE_CONFIGS } from '../diplomacy/config';
import { getOrganizationMembers } from '../diplomacy/organizations';
import { isTreatyActiveOnDay } from '../diplomacy/treaty-effects';
import type { Nation, Organization, Treaty, TreatyType } from '../records';
import { isPlayerVassal } from '../vassals/player-vassal';

// What a nation is to the player as an investor or a host, and what the host takes of the profits.

type MaybeNation = Partial<Nation> | null | undefined;
type Organizations = readonly Organization[] | null | undefined;

const ENDED_TREATY = new Set(['expired', 'terminated', 'cancelled']);

function isTreatyActive(treaty: Treaty | undefined, day: number): boolean {
  if (!treaty || treaty.withPlayer === false) return false;
  return isTreatyActiveOnDay(treaty, day) && !ENDED_TREATY.has(String(treaty.status ?? '').toLowerCase());
}

/** Old records keep their treaties by type in place of a list. */
export function hasActiveTreaty(nation: MaybeNation, type: TreatyType, day = 0): boolean {
  const treaties: unknown = nation?.treaties;
  if (Array.isArray(treaties)) {
    return treaties.some((treaty: Treaty | undefined) => treaty?.type === type && isTreatyActive(treaty, day));
  }
  if (typeof treaties !== 'object' || treaties === null || !Object.hasOwn(treaties, type)) return false;
  return isTreatyActive((treaties as Record<string, Treaty>)[type], day);
}

const isPlayer = (id: unknown): boolean => String(id) === 'player' || String(id) === '0';

/** Whether the nation and the player belong to one economic bloc. */
export function isInSameBloc(nation: MaybeNation, organizations: Organizations): boolean {
  if (!nation || !organizations) return false;
  return organizations.some((organization) => {
    if (organization?.type !== 'economic_bloc' || organization.isActive === false) return false;
    const members = getOrganizationMembers(organization);
    const hasPlayer = members.some(isPlayer) || isPlayer(organization.founderId) || isPlayer(organization.leaderId);
    return hasPlayer && members.some((id) => String(id) === String(nation.id));
  });
}

export function getVassalConfig({ vassalType }: Partial<Nation>) {
  return vassalType && Object.hasOwn(VASSAL_TYPE_CONFIGS, vassalType) ? VASSAL_TYPE_CONFIGS[vassalType] : undefined;
}

/** The tax on profits that leave the host, by what the two countries are to each other. */
export const PROFIT_TAX_RATES = { VASSAL: 0.25, ECONOMIC_BLOC: 0.1, TREATY: 0.25, DEFAULT: 0.6 } as const;

type ProfitTaxSource = keyof typeof PROFIT_TAX_RATES;

export interface ProfitTax {
  rate: number;
  source: ProfitTaxSource;
  isVassal: boolean;
  inBloc: boolean;
  hasTreaty: boolean;
  /** Everything that applies; the lowest counts. */
  allRates: { source: ProfitTaxSource; rate: number }[];
}

interface ProfitTaxQuestion {
  nation: MaybeNation;
  organizations?: Organizations;
  daysElapsed?: number;
  /** Outbound: the player's capital in the nation; inbound: the nation's in the player's country. */
  direction?: 'outbound' | 'inbound';
}

export function getForeignInvestmentTaxRate(question: ProfitTaxQuestion): ProfitTax {
  const { nation, organizations, daysElapsed = 0, direction = 'outbound' } = question;
  const allRates: ProfitTax['allRates'] = [];
  const isVassal = direction === 'outbound' ? isPlayerVassal(nation) : Boolean(nation?.vassals?.includes('player'));
  const inBloc = isInSameBloc(nation, organizations);
  const hasTreaty = hasActiveTreaty(nation, 'investment_pact', daysElapsed);
  if (nation && isVassal) {
    const exemption = getVassalConfig(nation)?.economicPrivileges?.profitTaxExemption ?? 0;
    allRates.push({ source: 'VASSAL', rate: PROFIT_TAX_RATES.VASSAL * (1 - exemption) });
  }
  if (inBloc) allRates.push({ source: 'ECONOMIC_BLOC', rate: PROFIT_TAX_RATES.ECONOMIC_BLOC });
  if (hasTreaty) allRates.push({ source: 'TREATY', rate: PROFIT_TAX_RATES.TREATY });
  let best: ProfitTax['allRates'][number] = { source: 'DEFAULT', rate: PROFIT_TAX_RATES.DEFAULT };
  for (const entry of allRates) if (entry.rate < best.rate) best = entry;
  return { source: best.source, rate: best.rate, isVassal, inBloc, hasTreaty, allRates };
}
