/*
 * Takes the result of a computed day through a fixed list of steps and then writes it to the store
 * at once. The steps share one DayApplication: they work on `next`, which starts as a copy of the
 * store, and gather bookings, log lines and dialogs beside it. After the last step, write merges
 * the stocks with what the player did meanwhile, hands everything over and opens the dialogs. An
 * error in a step ends the run before the write.
 */
import type { PerResource } from '../content/records';
import { toFiniteNumber } from '../platform/numbers';
import { copyLookup } from '../platform/records';
import type { SimulationResult } from '../simulation/contract';
import { runDayStep } from '../simulation/day-step';
import type { GameStore } from '../state/game-store';
import type { DayApplication } from './application';
import { countDown } from './countdowns';
import type { PreparedDay } from './day-input';
import { keepIndicators, keepSeries } from './day-series';
import { triggerDiplomaticEvent } from './event-queue';
import { writeGameLog } from './game-log';
import { flushIdeologyBus, runIdeologySteps } from './ideology-steps';
import { runInvestmentCycles } from './investment-cycles';
import type { LoopMemory } from './loop-memory';
import { answerMarkers } from './marked-events';
import { runOfficialsSteps } from './officials-steps';
import { measureSections } from './perf-stats';
import { rebaseAmounts } from './player-changes';
import { musterArmy, runRecruitmentStep } from './recruitment';
import { takeOverResult } from './result-fields';
import { settleTreasury } from './treasury';
import { runUnrest } from './unrest';
import { fightWars } from './war-step';

/**
 * What a result sets in motion, in order, with the names under which developers see what it costs.
 * Each step reads what those before it left in `application.next`.
 */
const STEPS: readonly (readonly [section: string, run: (application: DayApplication) => void])[] = [
  ['setState_batch_basic', takeOverResult],
  ['fiscal', musterArmy],
  ['fiscal', settleTreasury],
  ['indicators+resources', keepIndicators],
  ['ideology+investment_dispatch', runIdeologySteps],
  ['ideology+investment_dispatch', runInvestmentCycles],
  ['officials+coup+vassal_merge', runOfficialsSteps],
  ['batchedUpdates+military', fightWars],
  ['rebellion+diplomacy+vassal', runUnrest],
  ['rebellion+diplomacy+vassal', countDown],
  ['logs+events', answerMarkers],
  ['recruit+queue', runRecruitmentStep],
  ['history+ideology_events', keepSeries],
  ['history+ideology_events', flushIdeologyBus],
  ['logs+events', writeGameLog],
];

/** Takes a computed day over into the game. Nothing is written when a step fails. */
export function applySimulationResult(
  store: GameStore,
  memory: LoopMemory,
  prepared: PreparedDay,
  result: SimulationResult,
): void {
  // The state at the moment of applying, which may already differ from the one the day was
  // prepared from.
  const game = store.getState();
  // The steps and `next` share this one copy. Stocks have to be changed in place: write starts
  // from this object, so a step that put another one into `next.resources` would lose its amounts.
  const resources = copyLookup(result.resources);
  const application: DayApplication = {
    day: prepared.day,
    store,
    prepared,
    result,
    memory,
    game,
    next: Object.assign(store.copy(), { resources }),
    resources,
    ledger: [],
    logs: [],
    dialogs: [],
  };
  const measure = measureSections();
  for (const [section, run] of STEPS) {
    // An error is reported with the day and this section. Several steps share a section, so the
    // name narrows the place down without always giving the function.
    runDayStep(prepared.day, section, () => run(application));
    measure?.(section);
  }
  runDayStep(prepared.day, 'write', () => write(application));
  measure?.('write');
  // Reached only when the steps and the write have gone through, so a failed day isn't counted.
  memory.appliedDays += 1;
}

function write({ store, next, prepared, result, resources, ledger, game, day, dialogs }: DayApplication): void {
  const sentStocks = prepared.sent.resources;
  // The day reckoned with the stocks that were sent to it. Comparing these with the stocks of now
  // keeps what the player has spent or gained since from being overwritten.
  next.resources = rebaseAmounts<PerResource>(resources, sentStocks, game.resources);
  const booking = {
    reason: 'tick_update',
    meta: { day, source: 'game_loop' },
    auditEntries: ledger,
    auditStartingSilver: toFiniteNumber(result._auditStartingSilver, sentStocks.silver ?? 0),
    _diag: { snapshotSilver: resources.silver, mergedSilver: sentStocks.silver },
  };
  // Counts on from the state as it was when applying began, not from a value that a step may have
  // left in `next`.
  next.daysElapsed = toFiniteNumber(Number(game.daysElapsed)) + 1;
  store.writeDay(next, booking);
  // Dialogs go straight to the store, so they wait until the day is written. A day that fails
  // leaves none behind.
  for (const event of dialogs) triggerDiplomaticEvent(store, event);
}
