import { toFiniteNumber } from '../platform/numbers';
import { createId } from '../war/ids';
import { OPEN_MARKET_TREATY_TYPES, PEACE_TREATY_TYPES } from '../world/diplomacy/config';
import { createAlliancePact } from '../world/diplomacy/player-alliance';
import { getTreatyDebt } from '../world/diplomacy/treaty-debts';
import { getActiveTreaties } from '../world/diplomacy/treaty-effects';
import type { Nation, Treaty, TreatyType } from '../world/records';
import type { GameEdit } from './game-edit';
import { repayNation } from './nation-payments';
import { changeNation, findNation } from './payload';

/** An alliance is a treaty without an end, and the nation knows of it. */
export function becomeAllies(edit: GameEdit, nationId: string): void {
  changeNation(edit, nationId, ({ treaties = [] }) => ({
    alliedWithPlayer: true,
    treaties: treaties.some(({ type }) => type === 'defensive_pact')
      ? treaties
      : [...treaties, createAlliancePact(nationId, edit.day)],
  }));
}

interface AgreedTreaty {
  type: TreatyType;
  days: number;
  /** Silver a day. */
  maintenance: number;
  /** Who proposed it. */
  direction: 'player_to_ai' | 'ai_to_player';
  /** What the nation gives for it, in silver. */
  received?: number;
}

/** A market that the player opens himself opens only once: the new treaty takes the place of these. */
export function listReplacedTreaties(nation: Nation, type: TreatyType, day: number): Treaty[] {
  if (!OPEN_MARKET_TREATY_TYPES.includes(type)) return [];
  return getActiveTreaties(nation, day).filter((treaty) => OPEN_MARKET_TREATY_TYPES.includes(treaty.type));
}

/** Enters a treaty with the player. He pays back the rest of what he got for those that it replaces. */
export function signTreaty(
  edit: GameEdit,
  nationId: string,
  { type, days, maintenance, direction, received }: AgreedTreaty,
): void {
  const { day } = edit;
  const nation = findNation(edit, nationId);
  if (!nation) return;
  const endDay = day + days;
  const opensMarket = OPEN_MARKET_TREATY_TYPES.includes(type);
  const isOwn = direction === 'player_to_ai';
  const replaced = isOwn ? listReplacedTreaties(nation, type, day) : [];
  repayNation(edit, nationId, getTreatyDebt(replaced, day));
  const signed: Treaty = {
    id: createId(`treaty_${nationId}`),
    type,
    startDay: day,
    endDay,
    maintenancePerDay: maintenance,
    direction,
    ...(received && { received }),
  };
  changeNation(edit, nationId, ({ treaties = [], openMarketUntil, peaceTreatyUntil }) => ({
    treaties: [...treaties.map((treaty) => (replaced.includes(treaty) ? { ...treaty, endDay: day } : treaty)), signed],
    ...(opensMarket && { openMarketUntil: isOwn ? endDay : Math.max(toFiniteNumber(openMarketUntil), endDay) }),
    ...(PEACE_TREATY_TYPES.includes(type) && {
      peaceTreatyUntil: Math.max(toFiniteNumber(peaceTreatyUntil), endDay),
    }),
    ...(type === 'defensive_pact' && { alliedWithPlayer: true }),
  }));
}
