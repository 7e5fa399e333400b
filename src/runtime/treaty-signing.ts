import { toFiniteNumber } from '../platform/numbers';
import { createId } from '../war/ids';
import { OPEN_MARKET_TREATY_TYPES, PEACE_TREATY_TYPES } from '../world/diplomacy/config';
import { createAlliancePact } from '../world/diplomacy/player-alliance';
import { getActiveTreaties } from '../world/diplomacy/treaty-effects';
import type { Treaty, TreatyType } from '../world/records';
import type { GameEdit } from './game-edit';
import { changeNation } from './payload';

/** An alliance is a treaty without an end, and the nation knows of it. */
export function becomeAllies(edit: GameEdit, nationId: string): void {
  changeNation(edit, nationId, ({ treaties = [] }) => ({
    alliedWithPlayer: true,
    treaties: treaties.some(({ type }) => type === 'defensive_pact')
      ? treaties
      : [...treaties, createAlliancePact(nationId, edit.day)],
  }));
}

export interface AgreedTreaty {
  type: TreatyType;
  days: number;
  /** Silver a day. */
  maintenance: number;
  /** Who proposed it. */
  direction: 'player_to_ai' | 'ai_to_player';
}

/** Enters a treaty with the player. A market that he opens himself opens only once: the new treaty ends the older one. */
export function signTreaty(
  edit: GameEdit,
  nationId: string,
  { type, days, maintenance, direction }: AgreedTreaty,
): void {
  const { day } = edit;
  const endDay = day + days;
  const opensMarket = OPEN_MARKET_TREATY_TYPES.includes(type);
  const replaces = opensMarket && direction === 'player_to_ai';
  const signed: Treaty = {
    id: createId(`treaty_${nationId}`),
    type,
    startDay: day,
    endDay,
    maintenancePerDay: maintenance,
    direction,
  };
  changeNation(edit, nationId, (nation) => {
    const running = new Set(getActiveTreaties(nation, day));
    const treaties = (nation.treaties ?? []).map((treaty) =>
      replaces && running.has(treaty) && OPEN_MARKET_TREATY_TYPES.includes(treaty.type)
        ? { ...treaty, endDay: day }
        : treaty,
    );
    const { openMarketUntil, peaceTreatyUntil } = nation;
    return {
      treaties: [...treaties, signed],
      ...(opensMarket && { openMarketUntil: replaces ? endDay : Math.max(toFiniteNumber(openMarketUntil), endDay) }),
      ...(PEACE_TREATY_TYPES.includes(type) && {
        peaceTreatyUntil: Math.max(toFiniteNumber(peaceTreatyUntil), endDay),
      }),
      ...(type === 'defensive_pact' && { alliedWithPlayer: true }),
    };
  });
}
