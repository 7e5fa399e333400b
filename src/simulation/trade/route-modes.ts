import { clampFinite } from '../../platform/numbers';
import { aggregateTreatyEffects } from '../../world/diplomacy/treaty-effects';
import type { Nation } from '../../world/records';
import type { MerchantState, RouteMode } from '../contract';

// Merchants whom the player lets press a nation: they sell what it doesn't need, and buy what it would rather keep.

export const PEACEFUL: RouteMode = { dumping: false, forceBuy: false };

/** Old saves hold a word in place of the two switches. */
const OLD_MODES: Readonly<Record<string, RouteMode>> = {
  force_sell: { dumping: true, forceBuy: false },
  force_buy: { dumping: false, forceBuy: true },
};

/** How the player's merchants deal with a nation. */
export function getNationRouteMode(
  preferences: Pick<MerchantState['merchantTradePreferences'], 'coercionByNation'> | null | undefined,
  nationId: string,
): RouteMode {
  const modes = preferences?.coercionByNation;
  const mode = modes && Object.hasOwn(modes, nationId) ? modes[nationId] : undefined;
  if (typeof mode === 'string') return (Object.hasOwn(OLD_MODES, mode) && OLD_MODES[mode]) || PEACEFUL;
  return mode ? { dumping: mode.dumping === true, forceBuy: mode.forceBuy === true } : PEACEFUL;
}

/** Of the nation's own price: it takes unwanted goods at a discount only, and parts with its reserves for a premium. */
export const PRESSED_PRICE = { export: 0.6, import: 1.3 } as const;

/** Nobody asks how much the nation wants: a merchant moves several loads at once. */
export const PRESSED_LOADS = 3;

/** Points of relation that a day with such deals costs. */
const OFFENCE = 0.2;

/** An open market knows no limit to the merchants, and nobody there minds how they deal. */
export const hasOpenMarket = (nation: Nation, tick: number): boolean =>
  (nation.openMarketUntil ?? 0) > tick || aggregateTreatyEffects(nation, tick).bypassRelationCap;

export function offendPartner(partner: Nation, tick: number): void {
  if (!hasOpenMarket(partner, tick)) partner.relation = clampFinite(partner.relation - OFFENCE, 0, 100, 50);
}
