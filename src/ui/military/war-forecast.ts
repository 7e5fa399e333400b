import type { ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { WARTIME_UPKEEP_FACTOR } from '../../war/units';
import { type ArmyGame, getArmyExpense, listUpkeep } from './army-figures';

/** What lasts longer can still be built up. */
const WARNING_DAYS = 120;

interface Shortage {
  resource: ResourceId;
  days: number;
}

/** The goods that an army eating `factor` times as much as today will soon have used up, the scarcest first. */
export function listShortages(game: ArmyGame, factor = 1): Shortage[] {
  const { rates, resources } = game;
  const shortages = listUpkeep(game).flatMap(({ resource, amount }) => {
    // Today's upkeep is a part of the day's change already.
    const loss = amount * (factor - 1) - (rates[resource] ?? 0);
    const days = loss > 0 ? Math.floor((resources[resource] ?? 0) / loss) : Number.POSITIVE_INFINITY;
    return resource !== 'silver' && days < WARNING_DAYS ? [{ resource, days }] : [];
  });
  return shortages.sort((one, other) => one.days - other.days);
}

/** Which goods run out and what follows from it; nothing while all last. */
export function describeShortages(shortages: readonly Shortage[]): string | undefined {
  if (shortages.length === 0) return;
  const goods = shortages.map(
    ({ resource, days }) => `${RESOURCES[resource].name}（${days > 0 ? `${days} 天` : '已断货'}）`,
  );
  return `照此消耗，库存即将用尽：${goods.join('、')}。断货后价格飞涨，军费也随之上涨。`;
}

export interface WarForecast {
  /** Silver a day by today's prices. */
  dailyExpense: number;
  shortages: readonly Shortage[];
}

/** What the army as it stands will cost in a war that begins today; another war has raised it already. */
export function forecastWar(game: ArmyGame, isAtWar: boolean): WarForecast {
  const factor = isAtWar ? 1 : WARTIME_UPKEEP_FACTOR;
  return { dailyExpense: getArmyExpense(game).dailyExpense * factor, shortages: listShortages(game, factor) };
}
