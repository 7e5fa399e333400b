/*
 * Checks the investment rules against fixed expectations: when a treaty counts as active, which
 * profit tax or tariff applies, how records are grouped, and why a new building is refused. The
 * tables name the situation in their first column and pass partial nations to the `nation` helper,
 * so a row states only what matters to it. Shared fixtures are a pact without an end and an
 * economic bloc of the player and `dawn_tribe`. Rates are compared with `toBeCloseTo`, because
 * their products are not exact in floating point.
 */
import { describe, expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import type { ForeignInvestment, Nation, Organization, OverseasInvestment, Treaty } from '../records';
import {
  canEstablishOverseasInvestment,
  consolidateForeignInvestments,
  createForeignInvestment,
  createOverseasInvestment,
  getForeignInvestmentTaxRate,
  hasActiveTreaty,
  mergeOverseasInvestments,
} from './records-rules';
import { getEffectiveTariffRate } from './tariffs';

/**
 * It has no end day, status or `withPlayer`, so it counts as active on every day unless a case
 * adds one of them.
 */
const pact: Treaty = { type: 'investment_pact' };
const bloc: Organization = {
  id: 'bloc',
  type: 'economic_bloc',
  name: '',
  founderId: 'player',
  members: ['player', 'dawn_tribe'],
  createdDay: 0,
  isActive: true,
};

/**
 * The cast relies on `farm` being a known building. For an unknown id the creator returns null,
 * and the spread would leave a record with nothing but `fields`.
 */
function venture(fields: Partial<OverseasInvestment> = {}): OverseasInvestment {
  const created = createOverseasInvestment({ buildingId: 'farm', targetNationId: 'dawn_tribe', investmentAmount: 100 });
  return { ...(created as OverseasInvestment), ...fields };
}

it.each<[string, Partial<Treaty>, boolean]>([
  ['without an end', {}, true],
  ['on its last day', { endDay: 11 }, true],
  ['on the day it ends', { endDay: 10 }, false],
  ['cancelled', { status: 'Cancelled' }, false],
  ['between two other nations', { withPlayer: false }, false],
])('reads a treaty %s, in a list as well as by type', (_name, fields, isActive) => {
  const treaty = { ...pact, ...fields };
  expect(hasActiveTreaty({ treaties: [treaty] }, 'investment_pact', 10)).toBe(isActive);
  // The same treaty is given a second time as an object keyed by type, a shape that `Treaty[]`
  // does not describe, hence the double cast.
  const byType = { investment_pact: treaty } as unknown as Treaty[];
  expect(hasActiveTreaty({ treaties: byType }, 'investment_pact', 10)).toBe(isActive);
});

// The third row expects 0.225, which is 0.25 × (1 − 0.1): the vassal's exemption takes it below
// the pact's 0.25. In the fourth the bloc's 0.1 beats the vassal rate.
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
  // The expected 0.35 and 0.45 are 70% and 90% of wood's 0.5.
  const policies = { importTariffMultipliers: { food: 0 }, resourceTariffMultipliers: { food: 0.5, wood: 0.5 } };
  const rate = (id: 'food' | 'wood', fields: Partial<Nation>, organizations: Organization[] = []) =>
    getEffectiveTariffRate(id, 'import', nation(fields), policies, organizations);
  expect(rate('food', {})).toBe(0);
  expect(rate('wood', {})).toBe(0.5);
  expect(rate('wood', {}, [bloc])).toBeCloseTo(0.35);
  expect(rate('wood', { treaties: [pact] })).toBeCloseTo(0.45);
});

describe('groups', () => {
  it('join what is alike and keep apart what earns differently or no longer works', () => {
    const upgraded = venture({ upgradeLevel: 1 });
    const suspended = venture({ status: 'suspended' });
    let list = [suspended, upgraded];
    // The first plain venture matches neither the suspended nor the upgraded record and lands at
    // index 2. The next two join it, which gives 3 × 100 invested and the earliest of the days 9,
    // 8 and 7.
    for (let i = 0; i < 3; i += 1) list = mergeOverseasInvestments(list, venture({ createdDay: 9 - i }));
    expect(list).toHaveLength(3);
    expect(list[2]).toMatchObject({ count: 3, investmentAmount: 300, createdDay: 7 });
  });

  it('put nationalised buildings last, untouched', () => {
    const own = { ...createForeignInvestment({ buildingId: 'farm', ownerNationId: 'a' }) } as ForeignInvestment;
    const taken: ForeignInvestment = { ...own, status: 'nationalized' };
    // The nationalised record is passed first, so its place at the end can only come from the
    // grouping.
    const list = consolidateForeignInvestments([taken, own, own]);
    expect(list.map(({ status, count }) => [status, count])).toEqual([
      ['operating', 2],
      ['nationalized', 1],
    ]);
    expect(list[1]).toBe(taken);
  });

  it('get ids of their own even when the clock stands still', () => {
    expect(venture().id).not.toBe(venture().id);
  });
});

// Each case is asked on day 5, so a pact with `endDay` 5 is already over. The rows follow the
// order of the checks, since an earlier refusal would hide a later one.
it.each<[string, Partial<Nation>, string, Organization[], string | undefined]>([
  ['without a pact', {}, 'farm', [], '未签署投资协议，不允许建立任何海外资产'],
  ['after its end', { treaties: [{ ...pact, endDay: 5 }] }, 'farm', [], '未签署投资协议，不允许建立任何海外资产'],
  ['in a common bloc', {}, 'farm', [bloc], undefined],
  ['of an inherited name', { treaties: [pact] }, 'constructor', [], '无效的建筑类型'],
  ['of a civic kind', { vassalOf: 'player' }, 'library', [], '此建筑类型(civic)不允许在海外投资'],
  ['in a land without output', { treaties: [pact], gdp: 0 }, 'farm', [], '已达到该国最大投资额度'],
  ['among enemies', { treaties: [pact], relation: 0 }, 'farm', [], '与目标国家关系过差'],
])('answers the wish for a building %s', (_name, fields, buildingId, organizations, reason) => {
  const answer = canEstablishOverseasInvestment(nation(fields), buildingId, 'capitalist', [], organizations, 5);
  expect(answer.reason).toBe(reason);
});
