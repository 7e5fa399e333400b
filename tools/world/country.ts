import type { DifficultyId } from '../../src/content/records';
import { endWarWithNation } from '../../src/runtime/ending-wars';
import { editGame } from '../../src/runtime/game-edit';
import type { GameStore } from '../../src/state/game-store';

/** By era: the year in which the player enters it, and how many people he has then. The last row ends a century. */
type Pace = readonly (readonly [year: number, people: number])[];

// What the steady player of `npm run play` reached, on average over the seeds.
const EASY: Pace = [
  [0, 10],
  [3, 180],
  [5, 690],
  [6.3, 1900],
  [7.9, 3900],
  [8.9, 7900],
  [9.9, 14_000],
  [11, 25_000],
  [11.9, 31_000],
  [12.4, 56_000],
  [100, 6_500_000],
];
const NORMAL: Pace = [
  [0, 10],
  [3.6, 130],
  [6.5, 640],
  [8.5, 2200],
  [10.7, 4400],
  [12.2, 8800],
  [13.8, 15_000],
  [15.5, 30_000],
  [16.4, 36_000],
  [17.2, 67_000],
  [100, 6_500_000],
];
const HARD: Pace = [
  [0, 10],
  [5.1, 190],
  [9.8, 900],
  [13.6, 3500],
  [18, 7100],
  [21.6, 14_000],
  [24.7, 23_000],
  [29.5, 58_000],
  [31.3, 63_000],
  [32.7, 97_000],
  [100, 6_500_000],
];
const PACE: Readonly<Record<DifficultyId, Pace>> = {
  very_easy: EASY,
  easy: EASY,
  normal: NORMAL,
  hard: HARD,
  very_hard: HARD,
  extreme: HARD,
};

export const getFirstYear = (difficulty: DifficultyId, epoch: number): number => PACE[difficulty][epoch]?.[0] ?? 0;

/**
 * Gives the player the country that he would have in a year of an ordinary game. The world measures itself by him, but
 * here it is the world that is watched: its days are computed without those of a large country.
 */
export function holdCountry(store: GameStore, year: number): void {
  const { difficulty, popStructure, classWealth } = store.getState();
  const pace = PACE[difficulty];
  const later = pace.findIndex(([start]) => start > year);
  const next = later < 0 ? pace.length - 1 : later;
  const [start, before] = pace[next - 1] ?? [0, 10];
  const [end, after] = pace[next] ?? [start + 1, before];
  const epoch = next - 1;
  const people = Math.round(before * (after / before) ** ((year - start) / (end - start)));
  const workers = Math.floor(people * 0.4);
  const nobody = Object.fromEntries(Object.keys(popStructure).map((id) => [id, 0])) as typeof popStructure;
  store.set({
    epoch,
    population: people,
    popStructure: { ...nobody, worker: workers, peasant: people - workers },
    classWealth: { ...classWealth, worker: people * (20 + 10 * epoch), peasant: people * (20 + 10 * epoch) },
  });
  const silver = 2000 + people * (10 + 5 * epoch);
  store.setResources((stocks) => ({ ...stocks, food: 50 * people, cloth: 20 * people, silver }), { audit: false });
}

const LONGEST_WAR_DAYS = 180;

/** Nobody sits here to answer an enemy's terms, and a war without an answer never ends. */
export function endOldWars(store: GameStore): void {
  for (const { id, isAtWar, warDuration = 0 } of store.getState().nations) {
    if (isAtWar && warDuration > LONGEST_WAR_DAYS) endWarWithNation(editGame(store), id);
  }
}
