/*
 * Plays twelve days of a small country and compares the bonus breakdown with the multiplier that
 * the day itself has booked for each fully staffed building. A bonus that is left out or counted
 * twice makes the two differ.
 */
import { expect, it } from 'vitest';
import { BUILDINGS } from '../../content/buildings';
import { playDay } from '../../runtime/play-day';
import { seedDice } from '../../testing/dice';
import { game } from '../../testing/game';
import { getProductionBonusBreakdown } from './production-bonus';

it('lists every bonus that the day has used, and none twice', () => {
  seedDice();
  const store = game({
    epoch: 2,
    buildings: { hut: 40, farm: 4, quarry: 2, brickworks: 2 },
    population: 60,
    popStructure: { peasant: 20, worker: 20, miner: 10, artisan: 10 },
  });
  for (let day = 0; day < 12; day += 1) playDay(store);
  const state = store.getState();
  const used = BUILDINGS.filter(({ id }) => state.buildings[id] && state.buildingFinancialData[id]);
  // Filled places must equal the places of one building times the number that stand. A kind
  // without jobs passes as 0 of 0.
  const fullyStaffed = used.filter(({ id, jobs = {} }) => {
    const filled = Object.values(state.buildingFinancialData[id]?.filledByRole ?? {}).reduce((a, b) => a + b, 0);
    const places = Object.values(jobs).reduce((a, b) => a + b, 0) * (state.buildings[id] ?? 0);
    return filled === places;
  });
  // Makes sure that the loop below has something to check, a gathering building among it.
  expect(fullyStaffed.some(({ cat }) => cat === 'gather')).toBe(true);
  for (const building of fullyStaffed) {
    const { totalMultiplier } = getProductionBonusBreakdown(building, state);
    // The breakdown is rounded to four decimals, so three are compared.
    expect(totalMultiplier, building.name).toBeCloseTo(
      state.buildingFinancialData[building.id]?.baseMultiplier ?? 0,
      3,
    );
  }
});
