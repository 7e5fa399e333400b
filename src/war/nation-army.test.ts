import { expect, it } from 'vitest';
import { nation } from '../testing/nation';
import { recoverPostWarMilitary } from './nation-army';

it('restores an army in peace only', () => {
  const strengths = [{}, { isAtWar: true }].map((fields) => {
    const host = nation({ militaryStrength: 0.5, ...fields });
    recoverPostWarMilitary(host);
    return host.militaryStrength;
  });
  expect(strengths).toEqual([0.505, 0.5]);
});
