/*
 * Checks which stratum gives people up, which one takes them, and how many move in one call. The
 * helper builds a small market from role metrics, where every head owns 10, so the wealth that
 * moves can be read off the head counts.
 */
import { expect, it } from 'vitest';
import type { PerStratum, StratumId } from '../../content/records';
import { type MigrationMarket, migrateJobs, type RoleMetric } from './job-migration';

const role = (id: StratumId, pop: number, potentialIncome: number, vacancy = 0): RoleMetric => ({
  role: id,
  pop,
  potentialIncome,
  vacancy,
  perCap: 10,
  perCapDelta: 0,
  subsidyPerCapita: 0,
});

/**
 * Vacancies come straight from the metrics, and a reservation grants whatever is asked. Food and
 * cloth are balanced unless a case overrides them.
 */
function migrate(roleMetrics: RoleMetric[], fields: Partial<MigrationMarket> = {}) {
  const popStructure: PerStratum = {};
  const wealth: PerStratum = {};
  for (const metric of roleMetrics) {
    popStructure[metric.role] = metric.pop;
    wealth[metric.role] = 10 * metric.pop;
  }
  return migrateJobs({
    popStructure,
    wealth,
    roleMetrics,
    hasBuildingVacancyForRole: (id) => roleMetrics.some((metric) => metric.role === id && metric.vacancy > 0),
    reserveBuildingVacancyForRole: (_, count) => ({ count }),
    supplyDemandRatio: { food: 1, cloth: 1 },
    daysInStore: {},
    ...fields,
  });
}

// The counts reveal the shares: 12 of 1000 is the usual one, 300 of 1000 applies when the open
// places at least equal the people already there, and 2 of 10 is the rate for small strata.
it.each([
  { name: 'a few to a filled trade', roles: [role('lumberjack', 1000, 1), role('artisan', 900, 9, 500)], moved: 12 },
  { name: 'many to an empty trade', roles: [role('lumberjack', 1000, 1), role('artisan', 100, 9, 400)], moved: 300 },
  { name: 'a fifth of a hamlet', roles: [role('lumberjack', 10, 1), role('artisan', 100, 9, 50)], moved: 2 },
  { name: 'nobody for the same pay', roles: [role('lumberjack', 1000, 9), role('artisan', 900, 9, 500)], moved: 0 },
])('moves $name', ({ roles, moved }) => {
  const { popStructure, wealth, migrationCooldowns } = migrate(roles);
  expect(popStructure.artisan).toBe((roles[1]?.pop ?? 0) + moved);
  expect(wealth.artisan).toBeCloseTo(10 * (popStructure.artisan ?? 0));
  // Both sides rest after a move; without one, no cooldown is set.
  expect(migrationCooldowns).toEqual(moved > 0 ? { lumberjack: 5, artisan: 5 } : {});
});

// Three rules at once: the shortage ignores the workers' cooldown, picks the largest stratum as
// the source, and prefers the fields although artisans earn 90.
it('sends people to the fields when food runs short, whatever they earn', () => {
  const roles = [role('peasant', 100, 1, 900), role('worker', 1000, 20), role('artisan', 10, 90, 500)];
  const hungry = { supplyDemandRatio: { food: 0.6, cloth: 1 }, migrationCooldowns: { worker: 3 } };
  expect(migrate(roles, hungry).popStructure).toMatchObject({ peasant: 400, worker: 700 });
});

it.each([
  { food: 1.2, days: 60, lumberjacks: 0 },
  { food: 3, days: 0, lumberjacks: 2 },
  { food: 0.9, days: 400, lumberjacks: 2 },
])('lets farmers leave empty fields only where food is plentiful ($food, $days)', ({ food, days, lumberjacks }) => {
  // With ten fields empty the farmers are only half staffed, so plenty is what lets them go.
  // Either a high supply ratio or long-lasting stores will do.
  const roles = [role('peasant', 10, 1, 10), role('lumberjack', 0, 9, 6)];
  const market = { supplyDemandRatio: { food, cloth: 1 }, daysInStore: { food: days } };
  expect(migrate(roles, market).popStructure.lumberjack).toBe(lumberjacks);
});

it('moves more people under a cabinet that helps them up', () => {
  const roles = [role('lumberjack', 1000, 1), role('artisan', 100, 9, 900)];
  // The share of 0.3 grows by a fifth to 0.36, which is 360 of 1000 lumberjacks.
  expect(migrate(roles, { socialMobility: 0.2 }).popStructure.artisan).toBe(100 + 360);
});
