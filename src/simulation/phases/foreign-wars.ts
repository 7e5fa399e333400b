/*
 * Runs the wars among other nations on two rhythms: decisions when the scheduler grants
 * 'aiDecision', fighting on every seventh tick. When both fall on one day, preparations and
 * declarations come before the fighting, and both parts share one list of diplomats.
 */
import { processAIAIWarProgression } from '../../war/ai/foreign-war-progress';
import { checkOpportunisticWars, processAIAIWarDeclarations, updateWarPreparations } from '../../war/ai/foreign-wars';
import { type Day, sliceForTick } from '../day';
import { transferAnnexedInvestments } from '../rules/investment-lists';
import { getStepPeriod, shouldRunThisTick } from '../tick-scheduler';
import { listDiplomats } from './diplomacy';

const PROGRESS_PERIOD = 7;
/** Nations that weigh war and peace on one day of decision. */
const COUNCILS = 2;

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
    // The tick is divided by the step's period so that the slices advance by decision days and not
    // by ticks. With seven diplomats a slice asks for ceil(7 / 2) = 4.
    const deciders = sliceForTick(
      tick / getStepPeriod('aiDecision'),
      diplomats,
      Math.ceil(diplomats.length / COUNCILS),
    );
    processAIAIWarDeclarations(deciders, day.nations, tick, logs, { organizations, diplomats }, vassalRequests);
  }
  if (!isWeekly) return;
  const { militaryCorps = [], generals = [] } = params;
  processAIAIWarProgression(diplomats, day.nations, tick, logs, vassalRequests, epoch, militaryCorps, generals);
  const { overseasInvestments, foreignInvestments, nations } = day;
  // The nations and both investment lists are read after the fighting, and what the transfer
  // returns replaces the same fields on the day.
  Object.assign(day, transferAnnexedInvestments({ nations, overseasInvestments, foreignInvestments, tick, logs }));
}
