import { getDifficultyConfig } from '../../content/difficulty';
import type { DifficultyId } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import type { WarFront } from '../../war/records';
import type { TreasuryRecorder } from '../../world/diplomacy/installments';
import { estimatePlayerWealth, type PlayerMeasure } from '../../world/foreign-power';
import type { Day } from '../day';
import { getNationTurns, type NationTurns, wasStepDueSince } from '../tick-scheduler';

/** What the day is like for all nations. */
export interface WorldDay {
  readonly day: Day;
  readonly player: PlayerMeasure;
  readonly difficulty: DifficultyId;
  readonly turns: NationTurns;
  /** What has come due since the last turn of the nations that have theirs today. */
  readonly isDecisionDue: boolean;
  readonly isDiplomacyDue: boolean;
  /** Lost ones among them. */
  readonly fronts: readonly WarFront[];
  /** Silver that each war costs the player's army today. */
  readonly expensePerWar: number;
  readonly recordTreasury: TreasuryRecorder;
  /** Day on which any nation last asked the player for peace. */
  lastPeaceRequest: number;
}

export function createWorldDay(day: Day): WorldDay {
  const { params, nations } = day;
  let wars = 0;
  let lastPeaceRequest = Number.NEGATIVE_INFINITY;
  for (const nation of nations) {
    if (nation.isAtWar) wars += 1;
    lastPeaceRequest = Math.max(lastPeaceRequest, nation.lastPeaceRequestDay ?? lastPeaceRequest);
  }
  const turns = getNationTurns(day.tick, nations.length);
  return {
    day,
    player: {
      population: Math.max(5, toFiniteNumber(params.population)),
      wealth: estimatePlayerWealth(day.resources, params.classWealth),
      epoch: day.epoch,
    },
    difficulty: getDifficultyConfig(params.difficulty).id,
    turns,
    isDecisionDue: wasStepDueSince(turns.previousDay, day.tick, 'aiDecision'),
    isDiplomacyDue: wasStepDueSince(turns.previousDay, day.tick, 'diplomacyUpdate'),
    fronts: params.activeFronts ?? [],
    expensePerWar: toFiniteNumber(day.dailyMilitaryExpense.dailyExpense) / Math.max(1, wars),
    recordTreasury: (amount, reason) => day.audit.record(amount, reason),
    lastPeaceRequest,
  };
}

/** Whether a nation fights on a front now. */
export function isFightingOn({ status, attackerId, defenderId }: WarFront, nationId: string): boolean {
  return status === 'active' && (attackerId === nationId || defenderId === nationId);
}
