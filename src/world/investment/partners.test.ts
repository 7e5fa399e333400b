/*
 * Checks by small tables when a treaty counts, which profit tax a host takes, and how bloc, treaty
 * and vassalage lower a tariff. Rows override fields of a default nation, while the shared pact
 * and bloc supply the ties. Rates that come from a product are compared with toBeCloseTo, since
 * floating point may miss the exact decimal.
 */
import { expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import { organization } from '../../testing/organization';
import type { Nation, Organization, Treaty } from '../records';
import { getForeignInvestmentTaxRate, hasActiveTreaty } from './partners';
import { getEffectiveTariffRate } from './tariffs';

const pact: Treaty = { type: 'investment_pact' };
const bloc = organization({ type: 'economic_bloc', members: ['player', 'dawn_tribe'] });

// All rows are read on day 10, so an endDay of 10 has already ended and 11 has not. The capital in
// 'Cancelled' checks that the status is compared without regard to case.
it.each<[string, Partial<Treaty>, boolean]>([
  ['without an end', {}, true],
  ['on its last day', { endDay: 11 }, true],
  ['on the day it ends', { endDay: 10 }, false],
  ['cancelled', { status: 'Cancelled' }, false],
  ['between two other nations', { withPlayer: false }, false],
])('reads a treaty %s, in a list as well as by type', (_name, fields, isActive) => {
  const treaty = { ...pact, ...fields };
  expect(hasActiveTreaty({ treaties: [treaty] }, 'investment_pact', 10)).toBe(isActive);
  const byType = { investment_pact: treaty } as unknown as Treaty[];
  expect(hasActiveTreaty({ treaties: byType }, 'investment_pact', 10)).toBe(isActive);
});

// The lowest rate that applies wins. The vassal's 0.25 less a tenth is 0.225, which beats the
// pact's 0.25 but loses to the bloc's 0.1.
it.each<[string, Partial<Nation>, Organization[], number, string]>([
  ['a stranger', {}, [], 0.6, 'DEFAULT'],
  ['a partner', { treaties: [pact] }, [], 0.25, 'TREATY'],
  ['a vassal with a pact', { vassalOf: 'player', vassalType: 'vassal', treaties: [pact] }, [], 0.225, 'VASSAL'],
  ['a vassal in the bloc', { vassalOf: 'player', vassalType: 'vassal' }, [bloc], 0.1, 'ECONOMIC_BLOC'],
])('taxes the profits made in %s', (_name, fields, organizations, rate, source) => {
  const tax = getForeignInvestmentTaxRate({ nation: nation(fields), organizations });
  expect(tax).toMatchObject({ source });
  expect(tax.rate).toBeCloseTo(rate);
});

it('lowers a tariff among members and by treaty, and leaves one of 0 alone', () => {
  const policies = { importTariffMultipliers: { food: 0 }, resourceTariffMultipliers: { food: 0.5, wood: 0.5 } };
  const rate = (id: 'food' | 'wood', fields: Partial<Nation>, organizations: Organization[] = []) =>
    getEffectiveTariffRate(id, 'import', nation(fields), policies, organizations);
  expect(rate('food', {})).toBe(0);
  expect(rate('wood', {})).toBe(0.5);
  // The bloc takes three tenths off: 0.5 × 0.7 = 0.35. The alliance listed first in the next case
  // must not end the search for a bloc.
  expect(rate('wood', {}, [bloc])).toBeCloseTo(0.35);
  expect(rate('wood', {}, [{ ...bloc, type: 'military_alliance' }, bloc])).toBeCloseTo(0.35);
  expect(rate('wood', { treaties: [pact] })).toBeCloseTo(0.45);
});

// The export tariff starts at 1, so each share is the rate itself. With a pact, the half left to a
// vassal falls by a tenth: 0.5 × 0.9 = 0.45.
it.each<[string, Partial<Nation>, Organization[], number]>([
  ['half', {}, [], 0.5],
  ['half, and not three tenths more, in the bloc', {}, [bloc], 0.5],
  ['all where it trades with nobody else', { vassalPolicy: { tradePolicy: 'exclusive' } }, [], 0],
  ['a tenth of the rest by treaty', { treaties: [pact] }, [], 0.45],
])('forgoes of a vassal’s tariffs %s', (_name, fields, organizations, share) => {
  const vassal = nation({ vassalOf: 'player', vassalType: 'vassal', ...fields });
  const policies = { exportTariffMultipliers: { wood: 1 } };
  expect(getEffectiveTariffRate('wood', 'export', vassal, policies, organizations)).toBeCloseTo(share);
});
