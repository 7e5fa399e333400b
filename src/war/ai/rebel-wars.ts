/*
 * Runs a rebel nation's war day by day: it may raid the player, may state its terms when far
 * ahead, and asks for peace when it is spent or beaten. Raids reuse the steps of the ordinary ones
 * with fixed numbers and no difficulty scaling. Demands and surrenders are logged as lines, and
 * the days noted on the nation keep them apart. Surrender is a separate call that the daily action
 * doesn't make.
 */
import { toFiniteNumber } from '../../platform/numbers';
import type { Nation } from '../../world/records';
import type { RebelDemandPayload } from '../records';
import { fightRaiders, mourn, plunder, type RaidDay, type RaidToll, raiseRaiders, reportRaid } from './raids';

// The small war of a nation born of an uprising, while no front carries it.

const DAYS_BETWEEN_DEMANDS = 30;
const DAYS_BETWEEN_SURRENDERS = 30;

/** One day of war: perhaps a raid, perhaps an ultimatum. */
export function processRebelMilitaryAction(day: RaidDay & { population: number }): RaidToll {
  const { nation } = day;
  if (!nation.isAtWar) return { raidPopulationLoss: 0 };
  // Counts calls, so the function must run once per day of war.
  nation.warDuration = toFiniteNumber(nation.warDuration) + 1;
  const aggression = toFiniteNumber(nation.aggression, 0.7);
  // Aggression 0.7 gives 0.32 a day; the cap of 0.35 is reached at 1.
  const isRaiding = Math.random() < Math.min(0.35, 0.25 + aggression * 0.1);
  const raidPopulationLoss = isRaiding ? raid(day, 0.08 + aggression * 0.05) : 0;
  // Comes after the raid, so that the demand is reckoned from the new war score and the silver
  // that is left.
  checkRebelUltimatum(day);
  return { raidPopulationLoss };
}

function raid(day: RaidDay, lossRate: number): number {
  const { nation, epoch, army, logs } = day;
  const size = Math.floor((3 + Math.random() * 5) * toFiniteNumber(nation.militaryStrength, 1));
  const battle = fightRaiders(raiseRaiders(epoch, 'light', size), 0.1, army);
  mourn(battle, army, logs);
  const toll = { foodLoss: 0, silverLoss: 0, popLoss: 0 };
  if (!battle.victory) {
    toll.foodLoss = plunder(day, 'food', (food) => Math.floor(food * lossRate), 'rebel_raid_loss');
    toll.silverLoss = plunder(day, 'silver', (silver) => Math.floor((silver * lossRate) / 2), 'rebel_raid_loss');
    // The default aggression of 0.7 gives a loss rate of 0.115, and 0.115 * 25 = 2.875 means 2
    // people.
    toll.popLoss = Math.min(5, Math.max(1, Math.floor(lossRate * 25)));
  }
  nation.warScore = toFiniteNumber(nation.warScore) + (battle.victory ? 6 : -8);
  // An undefended country has no battle report; the empty list keeps the field in the logged JSON.
  const report = { ...battle, battleReport: battle.battleReport ?? [] };
  reportRaid(logs, nation, report, toll, { actionType: 'raid', actionName: '叛军突袭' });
  return toll.popLoss;
}

/** Rebels who are far ahead tell the player on which terms they would stop. */
export function checkRebelUltimatum({
  nation,
  tick,
  resources,
  population,
  logs,
}: Pick<RaidDay, 'nation' | 'tick' | 'resources' | 'logs'> & { population: number }): void {
  const warScore = toFiniteNumber(nation.warScore);
  const warAdvantage = -warScore;
  if (warAdvantage <= 50 || toFiniteNumber(nation.warDuration) <= 20) return;
  // The waiting time is checked first, so the 5% draw is made just on days when a demand is due.
  if (tick - toFiniteNumber(nation.lastSurrenderDemandDay) < DAYS_BETWEEN_DEMANDS || Math.random() >= 0.05) return;
  nation.lastSurrenderDemandDay = tick;
  const { id: nationId, name: nationName, rebellionStratum, coalitionStrata } = nation;
  // A tenth of the silver, at least 100. With 5000 silver it is 500, the subsidy 1500 in total
  // and, rounded up, 5 a day.
  const reformAmount = Math.max(100, Math.floor(toFiniteNumber(resources.silver) * 0.1));
  const subsidyTotalAmount = reformAmount * 3;
  // The lead picks the demand: above 200 a massacre, above 100 a concession, otherwise reform.
  // With 50 people and a lead of 128 the massacre is the largest of 2, 32 and 10, limited to 50 -
  // 10 = 40, so 32. Nothing is taken here; the terms are merely announced.
  const demand: RebelDemandPayload = {
    nationId,
    nationName,
    rebellionStratum,
    coalitionStrata: coalitionStrata ?? (rebellionStratum ? [rebellionStratum] : []),
    warScore,
    warAdvantage,
    primaryDemandType: warAdvantage > 200 ? 'massacre' : warAdvantage > 100 ? 'concession' : 'reform',
    massacreAmount: Math.min(
      Math.max(Math.floor(population * 0.05), Math.floor(warAdvantage / 4), 10),
      Math.max(0, (population || 100) - 10),
    ),
    reformAmount,
    subsidyTotalAmount,
    subsidyDailyAmount: Math.ceil(subsidyTotalAmount / 365),
  };
  logs.push(`REBEL_DEMAND_SURRENDER:${JSON.stringify(demand)}`);
}

interface RebelDay {
  nation: Nation;
  tick: number;
  logs: string[];
}

/** Rebels give up without people or money, and when they are beaten. */
export function checkRebelSurrender({ nation, tick, logs }: RebelDay): void {
  // Without this a nation already asking would log its plea again on each call.
  if (nation.isPeaceRequesting) return;
  const reason = findSurrenderReason(nation, tick);
  if (!reason) return;
  nation.isPeaceRequesting = true;
  nation.peaceTribute = 0;
  nation.lastPeaceRequestDay = tick;
  logs.push(`🏳️ ${nation.name} ${reason}`);
}

function findSurrenderReason(nation: Nation, tick: number): string | null {
  const wealth = toFiniteNumber(nation.wealth);
  // Lack of people or money is checked before the waiting time, so it forces a surrender even soon
  // after an earlier request.
  if (toFiniteNumber(nation.population) < 10) return '人口已不足 10 人，无力为继，被迫投降！';
  if (wealth < 1000) return `财富已耗尽（剩余 ${Math.floor(wealth)} 银币），无法维持战争，被迫投降！`;
  // A nation that never asked counts as having waited forever.
  const lastRequest = toFiniteNumber(nation.lastPeaceRequestDay, Number.NEGATIVE_INFINITY);
  if (tick - lastRequest < DAYS_BETWEEN_SURRENDERS) return null;
  const warScore = toFiniteNumber(nation.warScore);
  const warDuration = toFiniteNumber(nation.warDuration);
  // A score of 70 after 160 days gives 0.5 + 0.2 = 0.7, so a chance of 0.35 per call. Past a score
  // of 60 and 90 days a failed draw no longer helps: the rebels give up anyway.
  const pressure = Math.max(0, warScore - 20) / 100 + Math.max(0, warDuration - 60) / 500;
  if (warScore > 30 && Math.random() < Math.min(0.4, pressure * 0.5)) return '已陷入绝境，请求投降！';
  return warScore > 60 && warDuration > 90 ? '已经崩溃，恳求投降！' : null;
}
