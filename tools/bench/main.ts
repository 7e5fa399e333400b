// What a day costs: `npm run bench`. A fixed loop runs beside it, so that figures of different machines compare.
import { BUILDINGS } from '../../src/content/buildings';
import { TECHS } from '../../src/content/techs';
import { applyResult } from '../../src/runtime/apply-result';
import { prepareDay } from '../../src/runtime/day-input';
import { editGame } from '../../src/runtime/game-edit';
import { getLoopMemory } from '../../src/runtime/play-day';
import { startWarAgainstPlayer } from '../../src/runtime/war-runtime';
import { simulateTick } from '../../src/simulation/simulate-tick';
import type { GameStore } from '../../src/state/game-store';
import { createForeignInvestment, createOverseasInvestment } from '../../src/world/investment/records-rules';
import { startCountry } from '../play/game';

const DAYS = Number(process.env.BENCH_DAYS ?? 1500);
const WARM_UP = 200;
const EXTRAS = 100;

const create = <T>(make: (index: number) => T | null): T[] =>
  Array.from({ length: EXTRAS }, (_, index) => make(index)).filter((entry) => entry !== null);

/** Every kind of building in every size, a hundred investments each way, and eight wars. */
function startLateGame(): GameStore {
  const store = startCountry({ difficulty: 'easy' });
  const buildings = Object.fromEntries(BUILDINGS.map(({ id }, index) => [id, 40 + (index % 20)]));
  const upgrades = Object.fromEntries(BUILDINGS.map(({ id }) => [id, { 1: 10, 2: 5 }]));
  const partners = store.getState().nations.filter(({ id }) => id !== 'player');
  const pick = (index: number): string => partners[index % partners.length]?.id ?? '';
  store.set({
    epoch: 9,
    techsUnlocked: TECHS.map(({ id }) => id),
    buildings,
    buildingUpgrades: upgrades,
    population: 60_000,
    maxPop: 80_000,
    popStructure: { peasant: 10_000, worker: 30_000, engineer: 5000, merchant: 5000, soldier: 5000, unemployed: 5000 },
    nations: store.getState().nations.map((nation) => ({ ...nation, discovered: true, epoch: 9 })),
    overseasInvestments: create((index) =>
      createOverseasInvestment({ buildingId: 'farm', targetNationId: pick(index), ownerStratum: 'capitalist' }),
    ),
    foreignInvestments: create((index) =>
      createForeignInvestment({ buildingId: 'factory', ownerNationId: pick(index), investorStratum: 'capitalist' }),
    ),
  });
  store.setResources((stocks) =>
    Object.fromEntries(Object.entries({ ...stocks, silver: 1e7 }).map(([id, amount]) => [id, Math.max(amount, 1e5)])),
  );
  for (const { id } of partners.slice(0, 8)) startWarAgainstPlayer(editGame(store), id, { showEvent: false });
  return store;
}

const at = (sorted: readonly number[], share: number): number => sorted[Math.floor(sorted.length * share)] ?? 0;
const ms = (time: number): string => `${time.toFixed(2)} ms`;

function measure(name: string, store: GameStore): void {
  const totals: number[] = [];
  const shares = new Map<string, number>();
  for (let day = 0; day < DAYS + WARM_UP; day += 1) {
    const memory = getLoopMemory(store);
    const started = performance.now();
    const prepared = prepareDay(store, memory);
    const result = simulateTick({ ...prepared.params, _isFullTick: day % 10 === 0 });
    const computed = performance.now();
    applyResult(store, memory, prepared, result);
    const ended = performance.now();
    store.set({ currentEvent: null, pendingIdeologyEmergence: null, festivalModal: null, isPaused: false });
    if (day < WARM_UP) continue;
    totals.push(ended - started);
    const sections = { ...result._perf.sections, 'taking over': ended - computed };
    for (const [label, time] of Object.entries(sections)) shares.set(label, (shares.get(label) ?? 0) + time);
  }
  totals.sort((one, other) => one - other);
  const sum = totals.reduce((all, time) => all + time, 0);
  console.log(`\n${name}: median ${ms(at(totals, 0.5))}, 99th percentile ${ms(at(totals, 0.99))}`);
  for (const [label, time] of [...shares].sort(([, one], [, other]) => other - one).slice(0, 14)) {
    console.log(`${((time / sum) * 100).toFixed(1).padStart(6)} %  ${ms(time / DAYS)}  ${label}`);
  }
}

function calibrate(): number {
  const started = performance.now();
  let sum = 0;
  for (let i = 0; i < 2e7; i += 1) sum += Math.sqrt(i) % 7;
  return sum > 0 ? performance.now() - started : 0;
}

console.log(`calibration loop: ${ms(calibrate())}`);
measure('new game', startCountry({ difficulty: 'easy' }));
measure('late game', startLateGame());
