import { processAIAIWarProgression } from '../../war/ai/foreign-war-progress';
import { checkOpportunisticWars, processAIAIWarDeclarations, updateWarPreparations } from '../../war/ai/foreign-wars';
import type { Day } from '../day';
import { transferAnnexedInvestments } from '../rules/investment-lists';
import { shouldRunThisTick } from '../tick-scheduler';
import { listDiplomats } from './diplomacy';

const PROGRESS_PERIOD = 7;

/** Nations prepare wars against each other, declare them, and fight them week by week. */
export function wageForeignWars(day: Day): void {
  const { tick, epoch, logs, params, organizations, vassalRequests } = day;
  const isWeekly = tick % PROGRESS_PERIOD === 0;
  const mayDecide = shouldRunThisTick(tick, 'aiDecision');
  if (!isWeekly && !mayDecide) return;
  const diplomats = listDiplomats(day);
  if (mayDecide) {
    checkOpportunisticWars(diplomats, tick, logs, { organizations });
    updateWarPreparations(diplomats, tick, logs, day.nations);
    processAIAIWarDeclarations(diplomats, day.nations, tick, logs, { organizations }, vassalRequests);
  }
  if (!isWeekly) return;
  const { militaryCorps = [], generals = [] } = params;
  processAIAIWarProgression(diplomats, day.nations, tick, logs, vassalRequests, epoch, militaryCorps, generals);
  const { overseasInvestments, foreignInvestments, nations } = day;
  Object.assign(day, transferAnnexedInvestments({ nations, overseasInvestments, foreignInvestments, tick, logs }));
}
