/*
 * Pins exact results of army generation and peacetime recovery, so a change to the budget, cap or
 * standing share shows up here as a changed unit count.
 */
import { expect, it } from 'vitest';
import { nation } from '../testing/nation';
import { generateNationArmy, recoverPostWarMilitary } from './nation-army';

it('restores an army in peace only', () => {
  const strengths = [{}, { isAtWar: true }].map((fields) => {
    const host = nation({ militaryStrength: 0.5, ...fields });
    recoverPostWarMilitary(host);
    return host.militaryStrength;
  });
  expect(strengths).toEqual([0.505, 0.5]);
});

// At war the cap is about 10,000 × 0.019 × 0.9 = 171 and 0.3 of it must stand, so 50 militia join
// the one slinger bought. In peace 0.12 of 99 gives 11.
it.each([
  ['at peace', { population: 10_000, wealth: 5000 }, 1, { militia: 11 }],
  ['at war', { population: 10_000, wealth: 5000, isAtWar: true }, 1, { militia: 50, slinger: 1 }],
  // They field no more than others do.
  [
    'of rebels',
    { population: 10_000, wealth: 5000, isAtWar: true, isRebelNation: true },
    1,
    { militia: 50, slinger: 1 },
  ],
  [
    'of a rich country, a small part of it',
    { population: 100_000, wealth: 200_000 },
    0.15,
    { hoplite: 1, composite_archer: 1, light_cavalry: 1, militia: 16 },
  ],
])('raises the army %s', (_, fields, deploymentScale, army) => {
  const host = nation({ aggression: 0.5, militaryQuality: 1, ...fields });
  expect(generateNationArmy(host, 2, deploymentScale)).toEqual(army);
});
