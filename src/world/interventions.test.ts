/*
 * Checks `applyIntervention` in its refusals, in the updates it plans for a nation at peace, and
 * in joining a war begun by `startCivilWar`.
 */
import { expect, it } from 'vitest';
import { nation } from '../testing/nation';
import { startCivilWar } from './civil-war';
import { applyIntervention } from './interventions';

const purse = { silver: 2000, military: 500 };

// `constructor` is a name that plain objects inherit, so it is refused only if the lookup asks for
// own keys. The empty purse shows that the missing civil war is reported before the missing
// silver.
it.each([
  ['constructor', purse, 'invalid_intervention'],
  ['military_intervention', {}, 'no_civil_war'],
  ['support_government', { silver: 999 }, 'insufficient_silver'],
])('refuses %s with %o', (id, holdings, reason) => {
  expect(applyIntervention(nation(), id, holdings)).toEqual({ success: false, reason });
});

// 95 + 20 would be 115, so the relation stops at 100.
it('strengthens a government that thanks the player for it', () => {
  expect(applyIntervention(nation({ relation: 95 }), 'support_government', purse)).toMatchObject({
    success: true,
    cost: { silver: 1000 },
    nationUpdates: { relation: 100, foreignSupport: 15 },
    message: '成功对 曙光部落 执行支持政府',
  });
});

it('takes soldiers to join a civil war', () => {
  const host = nation();
  const torn = { ...host, ...startCivilWar(host, 5) };
  // The purse holds exactly the 2000 silver needed, which leaves the soldiers to decide.
  const intervene = (military: number) => applyIntervention(torn, 'military_intervention', { ...purse, military });
  expect(intervene(499)).toEqual({ success: false, reason: 'insufficient_military' });
  expect(intervene(500)).toMatchObject({ nationUpdates: { civilWarData: { governmentSupport: ['player'] } } });
  // The plan must work on a copy: the nation that was passed in still has no supporters.
  expect(torn.civilWarData?.governmentSupport).toEqual([]);
});
