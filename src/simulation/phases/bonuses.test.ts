import { expect, it } from 'vitest';
import type { BonusRecord } from '../../content/effects';
import { getCabinetStatus } from '../../government/cabinet';
import type { Official } from '../../government/records';
import { getTemporaryDecrees } from '../../government/reform-decrees';
import { startDay } from '../../testing/day';
import { nation } from '../../testing/nation';
import { official } from '../../testing/official';
import type { SimulationParams } from '../contract';
import { applyBonuses } from './bonuses';

const sumUp = (fields: Partial<SimulationParams>): BonusRecord => {
  const day = startDay(fields);
  applyBonuses(day);
  return day.bonuses;
};

const servedBy = (effects: Official['effects']): Partial<SimulationParams> => ({ officials: [official({ effects })] });
const decreed = (id: string): Partial<SimulationParams> => ({
  cabinetStatus: getCabinetStatus([], {
    [id]: { startDay: 0, endDay: 60, effects: getTemporaryDecrees()[id]?.effects ?? {} },
  }),
});
const befriended: Partial<SimulationParams> = { nations: [nation({ treaties: [{ type: 'academic_exchange' }] })] };

it.each([
  ['an official’s stability as a share, not as points', servedBy({ stability: 0.1 }), 'stabilityBonus', 0.1],
  ['quarrels among officials against it', servedBy({ factionConflict: 0.1 }), 'stabilityBonus', -0.1],
  ['a decree’s stability likewise', decreed('taxHoliday'), 'stabilityBonus', 0.15],
  ['the births that a decree pays for', decreed('migrationIncentive'), 'populationGrowthBonus', 0.15],
  ['what scholars learn abroad', befriended, 'scienceBonus', 0.05],
] as const)('counts %s', (_, fields, key, gain) => {
  const usual = sumUp({ officials: fields.officials ? [official()] : [], cabinetStatus: getCabinetStatus([]) });
  const bonuses = sumUp({ officials: [], cabinetStatus: getCabinetStatus([]), ...fields });
  expect(bonuses[key] - usual[key]).toBeCloseTo(gain);
  expect(bonuses.stabilityFlat).toBe(usual.stabilityFlat);
});

it('makes a country that nobody governs pay for it', () => {
  const governed = sumUp({ rulingCoalition: ['peasant'] });
  const adrift = sumUp({ rulingCoalition: [] });
  for (const key of ['productionBonus', 'taxBonus', 'stabilityBonus'] as const) {
    expect(adrift[key]).toBeLessThan(governed[key]);
  }
});
