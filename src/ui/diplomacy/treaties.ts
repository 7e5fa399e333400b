import { toFiniteNumber } from '../../platform/numbers';
import { getTreatyBreachPenalty } from '../../world/diplomacy/config';
import { getActiveTreaties } from '../../world/diplomacy/treaty-effects';
import type { Nation, Treaty } from '../../world/records';

const TREATY_DISPLAY_NAMES: Readonly<Record<string, string>> = {
  non_aggression: '互不侵犯条约',
  trade_agreement: '贸易协定',
  military_access: '军事通行条约',
  defensive_pact: '防御协定',
  alliance: '军事同盟',
  military_alliance: '军事同盟',
  peace_treaty: '和平条约',
  open_market: '开放市场',
  investment_pact: '投资协议',
  free_trade: '自由贸易协定',
  academic_exchange: '学术交流',
  economic_bloc: '经济共同体',
};

export const getTreatyDisplayName = (type: string): string =>
  (Object.hasOwn(TREATY_DISPLAY_NAMES, type) && TREATY_DISPLAY_NAMES[type]) || type.replace('_', ' ');

/** First day on which a treaty no longer holds; undefined: it has no end. */
export function getTreatyEndDay({ endDay, startDay, signedDay, duration }: Treaty): number | undefined {
  if (Number.isFinite(endDay)) return endDay as number;
  const start = [startDay, signedDay].find(Number.isFinite);
  return start !== undefined && Number.isFinite(duration) ? start + (duration as number) : undefined;
}

/** The treaties in force that can be broken one by one; memberships end by leaving the organization. */
export function listTreaties(nation: Nation, day: number): { type: Treaty['type']; daysLeft: number | undefined }[] {
  return getActiveTreaties(nation, day)
    .filter(({ type }) => type !== 'military_alliance' && type !== 'economic_bloc')
    .map((treaty) => ({ type: treaty.type, endDay: getTreatyEndDay(treaty) }))
    .filter(({ endDay }) => endDay === undefined || endDay > day)
    .map(({ type, endDay }) => ({ type, daysLeft: endDay === undefined ? undefined : endDay - day }));
}

/** Days until the player may break another treaty with the nation. */
export function getBreachWait({ lastTreatyBreachDay }: Nation, epoch: number, day: number): number {
  const last = toFiniteNumber(lastTreatyBreachDay);
  return last > 0 ? Math.max(0, last + getTreatyBreachPenalty(epoch).cooldownDays - day) : 0;
}
