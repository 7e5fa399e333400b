/*
 * Checks what one treaty does to a reputation of 50 in a day: non-aggression adds a thirtieth of
 * 0.1, while peace treaties and defensive pacts add nothing.
 */
import { expect, it } from 'vitest';
import { startDay } from '../../testing/day';
import { nation } from '../../testing/nation';
import type { TreatyType } from '../../world/records';
import { driftReputation } from './foreign-standing';

it.each<[TreatyType, number]>([
  ['non_aggression', 0.1 / 30],
  ['peace_treaty', 0],
  ['defensive_pact', 0],
])('counts a treaty for the name of a peaceful country: %s', (type, change) => {
  const day = startDay({ nations: [nation({ treaties: [{ type }] })] });
  driftReputation(day);
  expect(day.diplomaticReputation - 50).toBeCloseTo(change, 6);
});
