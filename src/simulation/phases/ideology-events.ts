/*
 * Compares the parameters a day started from with its outcome and reports the differences as
 * events on the ideology bus. Calendar events, trades and taxes come first, then milestones,
 * starvation, the strata, and finally politics and foreign relations. Most thresholds fire on
 * crossing, so a value that stays beyond one does not repeat its event. The code keeps no state of
 * its own: calling it twice for the same day emits the same events twice.
 */
import { DAYS_PER_MONTH, DAYS_PER_YEAR } from '../../content/calendar';
import { LIVING_LEVELS } from '../../content/living-levels';
import type { StratumId } from '../../content/records';
import { ideologyEventBus } from '../../ideology/event-bus';
import type { IdeologyEventName } from '../../ideology/event-names';
import { scaleIdeologyMilestone } from '../../ideology/scaling';
import { sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { indexById } from '../../platform/records';
import type { SimulationParams, SimulationResult } from '../contract';
import { getIdeologyScaling } from '../rules/ideology-context';

const DAYS_PER_SEASON = DAYS_PER_YEAR / 4;

/**
 * Names just the fields that are read here, so a caller needs no complete simulation result.
 */
type Outcome = Pick<
  SimulationResult,
  | 'resources'
  | 'population'
  | 'taxes'
  | 'starvationDeaths'
  | 'classLivingStandard'
  | 'classApproval'
  | 'stability'
  | 'legitimacy'
  | 'nations'
  | 'merchantState'
>;

/**
 * Tells the equipped ideologies what a day brought. The thread that holds their handlers calls it:
 * the day itself may be computed where none are registered.
 */
export function emitIdeologyEvents(params: SimulationParams, outcome: Outcome, day: number): void {
  const emit = (event: IdeologyEventName, payload: Readonly<Record<string, unknown>>): void =>
    ideologyEventBus.emit(event, payload, day);
  // Day 0 is excluded because 0 is divisible by any period and would count as the end of a year.
  if (day > 0 && day % DAYS_PER_YEAR === 0) emit('on_year_end', { year: Math.floor(day / DAYS_PER_YEAR) });
  if (day > 0 && day % DAYS_PER_SEASON === 0) {
    // Seasons count from 0: the day that starts a year gives 0, the one half a year later gives 2.
    emit('on_season_change', { season: Math.floor((day % DAYS_PER_YEAR) / DAYS_PER_SEASON) });
  }
  const trades = outcome.merchantState.completedTrades ?? [];
  if (trades.length > 0) {
    const totalProfit = trades.reduce((sum, { profit }) => sum + toFiniteNumber(profit), 0);
    emit('on_trade_complete', { tradeCount: trades.length, totalProfit });
  }
  const { taxes } = outcome;
  // The amounts are those of this one day's outcome, not a sum over the month. Income of zero or
  // less stays silent, while a subsidy is reported on its own, so both events can occur together.
  if (day > 0 && day % DAYS_PER_MONTH === 0) {
    const totalTax = toFiniteNumber(taxes.breakdown.totalFiscalIncome);
    const totalSubsidy = sanitizeAmount(taxes.breakdown.subsidy);
    if (totalTax > 0) emit('on_tax_collect', { totalTax, taxes });
    if (totalSubsidy > 0) emit('on_subsidy_paid', { totalSubsidy });
  }
  emitMilestones(params, outcome, emit);
  if (outcome.starvationDeaths > 0) {
    const deaths = outcome.starvationDeaths;
    // Severe means at least 2% of the people left after the day, and no fewer than ten deaths.
    // With 300 people the limit is max(10, 6) = 10, with 1000 it is 20.
    const severity = deaths >= Math.max(10, Math.floor(outcome.population * 0.02)) ? 'severe' : 'minor';
    emit('on_starvation', { deaths, severity });
  }
  emitPeople(params, outcome, emit);
  emitPolitics(params, outcome, emit);
}

type Emit = (event: IdeologyEventName, payload: Readonly<Record<string, unknown>>) => void;

function emitMilestones(params: SimulationParams, { resources, population }: Outcome, emit: Emit): void {
  // An outcome without people falls back on the population from before the day for the scaling.
  const context = getIdeologyScaling(params, population || params.population);
  const treasury = toFiniteNumber(resources.silver);
  const silverStep = scaleIdeologyMilestone({ threshold: 5000, type: 'treasury', context });
  // Both days are measured with today's step. If it is 5000, going from 9800 to 10200 moves from
  // step 1 to step 2 and reports 10000. A jump over several steps gives one event with the
  // highest, and a treasury that falls and recovers reports the same milestone again.
  if (
    treasury > 0 &&
    Math.floor(treasury / silverStep) > Math.floor(toFiniteNumber(params.resources.silver) / silverStep)
  ) {
    emit('on_treasury_milestone', { treasury, milestone: Math.floor(treasury / silverStep) * silverStep });
  }
  const peopleStep = scaleIdeologyMilestone({ threshold: 100, type: 'population', context });
  if (
    population > 0 &&
    Math.floor(population / peopleStep) > Math.floor(toFiniteNumber(params.population) / peopleStep)
  ) {
    emit('on_pop_milestone', { population, milestone: Math.floor(population / peopleStep) * peopleStep });
  }
}

function emitPeople(params: SimulationParams, outcome: Outcome, emit: Emit): void {
  for (const key in outcome.classLivingStandard) {
    const stratumKey = key as StratumId;
    const fromLevel = params.classLivingStandard?.[stratumKey]?.level;
    const toLevel = outcome.classLivingStandard[stratumKey]?.level;
    // A stratum without a level on either side has nothing to compare, so its first appearance is
    // not a change.
    if (!fromLevel || !toLevel || fromLevel === toLevel) continue;
    const direction = LIVING_LEVELS.indexOf(toLevel) >= LIVING_LEVELS.indexOf(fromLevel) ? 'up' : 'down';
    emit('on_living_standard_change', { stratumKey, fromLevel, toLevel, direction });
  }
  for (const key in outcome.classApproval) {
    const stratumKey = key as StratumId;
    const approval = outcome.classApproval[stratumKey] ?? 100;
    const previousApproval = params.classApproval?.[stratumKey] ?? 100;
    // A missing approval counts as 100. A stratum unknown before that now stands at 30 is
    // therefore reported, while one that falls from 39 to 30 is not.
    if (previousApproval >= 40 && approval < 40) {
      emit('on_class_approval_low', { stratumKey, approval, previousApproval });
    }
  }
}

function emitPolitics(params: SimulationParams, outcome: Outcome, emit: Emit): void {
  const { stability, legitimacy } = outcome;
  // Without an earlier value the middle is assumed, so a first day that ends at 20 already counts
  // as a fall into crisis.
  const before = params.currentStability ?? 50;
  if (stability <= 25 && before > 25) emit('on_stability_crisis', { stability });
  if (stability >= 75 && before < 75) emit('on_stability_high', { stability });
  // Falling back on today's value makes the difference 0, which keeps the first day silent.
  const previousLegitimacy = params.previousLegitimacy ?? legitimacy;
  const delta = legitimacy - previousLegitimacy;
  if (Math.abs(delta) >= 5) emit('on_legitimacy_change', { legitimacy, previousLegitimacy, delta });

  const known = indexById(params.nations ?? []);
  for (const { id: nationId, relation, vassalOf } of outcome.nations) {
    if (nationId === 'player') continue;
    const old = known.get(nationId);
    // A nation not known before has no relation to compare, but it can still be reported below as
    // a new vassal.
    if (old) {
      const change = toFiniteNumber(relation) - toFiniteNumber(old.relation);
      if (change >= 10) emit('on_relation_improve', { nationId, relation, delta: change });
      else if (change <= -10) emit('on_relation_hostile', { nationId, relation, delta: change });
    }
    if (vassalOf === 'player' && old?.vassalOf !== 'player') emit('on_vassal_gain', { nationId, relation });
  }
}
