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
  [5.2, 650],
  [6.6, 1900],
  [8.1, 4000],
  [9.3, 9200],
  [10.6, 16_000],
  [11.7, 27_000],
  [12.7, 34_000],
  [14.3, 57_000],
  [100, 6_500_000],
];
const NORMAL: Pace = [
  [0, 10],
  [3.6, 170],
  [6.7, 750],
  [8.6, 2300],
  [10.7, 4100],
  [12.3, 9000],
  [13.9, 15_000],
  [15.9, 31_000],
  [17.1, 37_000],
  [17.6, 59_000],
  [100, 6_500_000],
];
const HARD: Pace = [
  [0, 10],
  [5.1, 200],
  [10, 860],
  [13.9, 3300],
  [18.5, 7000],
  [21.9, 13_000],
  [25.1, 23_000],
  [30.1, 57_000],
  [32.5, 64_000],
  [34.1, 91_000],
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
