/*
 * Starts an ordinary country and then overwrites its state with that of a very large one, for
 * measuring a heavy game. The nations are read from the fresh state first, since investments and
 * wars are handed out to them by id; stocks and wars come after the new state is set.
 */
import { BUILDINGS } from '../../src/content/buildings';
import { TECHS } from '../../src/content/techs';
import { editGame } from '../../src/runtime/game-edit';
import { startWarAgainstPlayer } from '../../src/runtime/war-runtime';
import type { GameStore } from '../../src/state/game-store';
import { createForeignInvestment, createOverseasInvestment } from '../../src/world/investment/holdings';
import { startCountry } from '../play/game';

const EXTRAS = 100;

/**
 * A maker may return null; such entries are dropped, so the list can be shorter than EXTRAS.
 */
const create = <T>(make: (index: number) => T | null): T[] =>
  Array.from({ length: EXTRAS }, (_, index) => make(index)).filter((entry) => entry !== null);

/** Every kind of building in every size, a hundred investments each way, and some wars. */
export function startLateGame(wars = 8): GameStore {
  const store = startCountry({ difficulty: 'easy' });
  const buildings = Object.fromEntries(BUILDINGS.map(({ id }, index) => [id, 40 + (index % 20)]));
  const upgrades = Object.fromEntries(BUILDINGS.map(({ id }) => [id, { 1: 10, 2: 5 }]));
  const partners = store.getState().nations.filter(({ id }) => id !== 'player');
  // Goes round the partners: with 30 of them, index 31 gives the second.
  const pick = (index: number): string => partners[index % partners.length]?.id ?? '';
  // The strata add up to the population: 10,000 + 30,000 + 4 × 5000 = 60,000.
  store.set({
    epoch: 9,
    // No new idea interrupts the days.
    ideologyScoreSpent: 1e12,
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
  // A floor, not a fixed amount: a stock of 20 becomes 100,000, one above that stays, and silver
  // is 10,000,000.
  store.setResources((stocks) =>
    Object.fromEntries(Object.entries({ ...stocks, silver: 1e7 }).map(([id, amount]) => [id, Math.max(amount, 1e5)])),
  );
  for (const { id } of partners.slice(0, wars)) startWarAgainstPlayer(editGame(store), id, { showEvent: false });
  return store;
}
