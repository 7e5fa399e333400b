import { endWarWithNation } from '../../src/runtime/ending-wars';
import { editGame } from '../../src/runtime/game-edit';
import type { GameStore } from '../../src/state/game-store';

/** Years in which the player enters each era, and how many people he has then. The last row ends the last era. */
const PACE: readonly (readonly [year: number, people: number])[] = [
  [0, 10],
  [5, 60],
  [14, 300],
  [24, 900],
  [35, 2500],
  [46, 6000],
  [58, 12_000],
  [70, 22_000],
  [83, 36_000],
  [96, 52_000],
  [110, 70_000],
];

export const getFirstYear = (epoch: number): number => PACE[epoch]?.[0] ?? 0;

/**
 * Gives the player the country that he would have in a year of an ordinary game. The world measures itself by him, but
 * here it is the world that is watched: its days are computed without those of a large country.
 */
export function holdCountry(store: GameStore, year: number): void {
  const next = Math.max(
    1,
    PACE.findIndex(([start]) => start > year),
  );
  const [start, before] = PACE[next - 1] ?? [0, 10];
  const [end, after] = PACE[next] ?? [start + 1, before];
  const epoch = next - 1;
  const people = Math.round(before + ((year - start) / (end - start)) * (after - before));
  const workers = Math.floor(people * 0.4);
  const { popStructure, classWealth } = store.getState();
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
