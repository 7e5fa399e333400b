/*
 * Compares the bonuses of a day that has one special source, such as an official, a decree or a
 * treaty, with those of a plain day, and expects the gain in a single figure. Differences are used
 * because even a plain day may carry bonuses from its epoch or technologies. The remaining cases
 * look at the form of government and at the shape of temporary decrees.
 */
import { expect, it } from 'vitest';
import type { BonusRecord } from '../../content/effects';
import type { StratumId } from '../../content/records';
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
/**
 * The effects travel inside the cabinet's status, not through the day's own temporary decrees, so
 * this exercises the cabinet's path. An unknown id would give a decree without effects.
 */
const decreed = (id: string): Partial<SimulationParams> => ({
  cabinetStatus: getCabinetStatus([], {
    [id]: { startDay: 0, endDay: 60, effects: getTemporaryDecrees()[id]?.effects ?? {} },
  }),
});
const befriended: Partial<SimulationParams> = { nations: [nation({ treaties: [{ type: 'academic_exchange' }] })] };
const allied: Partial<SimulationParams> = {
  nations: [nation({ alliedWithPlayer: true, treaties: [{ type: 'defensive_pact' }] })],
};

it.each([
  ['an official’s stability as a share, not as points', servedBy({ stability: 0.1 }), 'stabilityBonus', 0.1],
  ['quarrels among officials against it', servedBy({ factionConflict: 0.1 }), 'stabilityBonus', -0.1],
  ['a decree’s stability likewise', decreed('taxHoliday'), 'stabilityBonus', 0.15],
  ['the births that a decree pays for', decreed('migrationIncentive'), 'populationGrowthBonus', 0.15],
  ['what scholars learn abroad', befriended, 'scienceBonus', 0.05],
  ['no foreign troops as its own', allied, 'militaryBonus', 0],
] as const)('counts %s', (_, fields, key, gain) => {
  // Where the case brings an official, the plain day gets one without special effects, so that
  // merely having somebody in office cancels out.
  const usual = sumUp({ officials: fields.officials ? [official()] : [], cabinetStatus: getCabinetStatus([]) });
  const bonuses = sumUp({ officials: [], cabinetStatus: getCabinetStatus([]), ...fields });
  expect(bonuses[key] - usual[key]).toBeCloseTo(gain);
  // Stability given as a share must not also turn up among the flat points.
  expect(bonuses.stabilityFlat).toBe(usual.stabilityFlat);
});

it('counts a form of government only where somebody governs', () => {
  const sum = (rulingCoalition: StratumId[]) => {
    const day = startDay({ rulingCoalition });
    applyBonuses(day);
    return day;
  };
  const adrift = sum([]);
  // With an empty coalition the phase returns before it stores any effects, so the day keeps its
  // empty record.
  expect(adrift.polityEffects).toEqual({});
  expect(adrift.bonuses).toMatchObject({ productionBonus: 0, taxBonus: 0, stabilityBonus: 0 });
  expect(sum(['peasant']).polityEffects).not.toEqual({});
});

it('takes the effects of a temporary decree also from its `modifiers`', () => {
  const activeDecrees = { rationing: { modifiers: { needsReduction: 0.2 } } };
  expect(sumUp({ activeDecrees }).needsReduction - sumUp({}).needsReduction).toBeCloseTo(0.2);
});
