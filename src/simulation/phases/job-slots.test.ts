/*
 * Runs the whole job phase on small hand-made countries and reads the results off the same `Day`
 * object. The cases cover places for owners, layoffs, changes in population and soldiers. Each
 * expectation holds after hiring too, since `prepareJobs` goes through all its steps before the
 * day is returned.
 */
import { expect, it } from 'vitest';
import { startDay } from '../../testing/day';
import { official } from '../../testing/official';
import type { SimulationParams } from '../contract';
import { prepareJobs } from './job-slots';

function prepare(fields: Partial<SimulationParams>) {
  const day = startDay({ buildings: {}, officials: [], ...fields });
  prepareJobs(day);
  return day;
}

// Of 10 estates, official `a` owns 4 and the state has 2 through `b`, which leaves 4 to the
// stratum. So 4/10 of the landowners' places remain, while the serfs' places don't depend on who
// owns the estate.
it('offers no place to owners where officials own or run the buildings', () => {
  const summary = { byBuildingLevel: {}, totalCount: 4 };
  const day = prepare({
    buildings: { large_estate: 10 },
    officials: [
      official({ id: 'a', _propertySummary: { ...summary, byBuilding: { large_estate: 4 } } }),
      official({
        id: 'b',
        propertyPolicy: 'state_managed',
        _managedSummary: { byBuilding: { large_estate: 2 }, totalCount: 2 },
      }),
    ],
  });
  const alone = prepare({ buildings: { large_estate: 10 } });
  expect(day.enterprises[0]?.ownership).toMatchObject({ stratumCount: 4, officialCount: 4, stateCount: 2 });
  expect(day.jobsAvailable.landowner).toBeCloseTo(0.4 * (alone.jobsAvailable.landowner ?? 0));
  expect(day.jobsAvailable.serf).toBe(alone.jobsAvailable.serf);
});

it('lays off whole people where officials hold some buildings of several levels', () => {
  const summary = { byBuildingLevel: {}, totalCount: 2, byBuilding: { dye_works: 2 } };
  const day = prepare({
    buildings: { dye_works: 7 },
    buildingUpgrades: { dye_works: { 1: 3 } },
    officials: [official({ id: 'a', _propertySummary: summary })],
    population: 100,
    popStructure: { artisan: 100 },
  });
  // Taking away the owners' places of 2 works out of 7 leaves a broken number. This line makes
  // sure the case really has one, or the next would prove nothing.
  expect(day.jobsAvailable.artisan).not.toBe(Math.floor(day.jobsAvailable.artisan ?? 0));
  expect(day.popStructure.artisan).toBe(Math.floor(day.jobsAvailable.artisan ?? 0));
});

it.each([
  { name: 'newcomers look for work', population: 318, people: { peasant: 198, worker: 100, unemployed: 20 } },
  // Those who feed the country go last, and then as many as are still to go.
  { name: 'losses spread', population: 198, people: { peasant: 131, worker: 67, unemployed: 0 } },
])('$name', ({ population, people }) => {
  // These buildings offer enough places for all 198 peasants and 100 workers, so layoffs don't
  // blur the counts. In the second case 100 must go: workers lose floor(100 / 298 * 100) = 33, and
  // peasants the other 67.
  const buildings = { farm: 66, high_rise_apartment: 50 };
  const day = prepare({ population, popStructure: { peasant: 198, worker: 100 }, buildings });
  expect(day.popStructure).toMatchObject(people);
});

it('sends soldiers without units home, with their share of the purse', () => {
  const day = prepare({
    army: { militia: 30 },
    militaryCorps: [
      { id: 'c', units: { militia: 10 } },
      { id: 'd', isAI: true, units: { militia: 99 } },
    ] as never,
    population: 55,
    popStructure: { soldier: 55 },
    classWealth: { soldier: 550, unemployed: 0 },
  });
  // The army's 30 and the 10 of corps `c` make 40 places, and the corps marked `isAI` adds none.
  // The 15 sent home take 550 / 55 * 15 = 150 with them.
  expect(day.popStructure).toMatchObject({ soldier: 40, unemployed: 15 });
  expect(day.wealth).toMatchObject({ soldier: 400, unemployed: 150 });
});
