/*
 * Checks how investment records are grouped: which ones join, what a joined record holds, where
 * records that aren't operating end up, and that ids differ. Records come from the real create
 * functions, so the defaults those fill in take part in the grouping.
 */
import { describe, expect, it } from 'vitest';
import type { ForeignInvestment, OverseasInvestment } from '../records';
import {
  consolidateForeignInvestments,
  createForeignInvestment,
  createOverseasInvestment,
  mergeOverseasInvestments,
} from './holdings';

function venture(fields: Partial<OverseasInvestment> = {}): OverseasInvestment {
  const created = createOverseasInvestment({ buildingId: 'farm', targetNationId: 'dawn_tribe', investmentAmount: 100 });
  return { ...(created as OverseasInvestment), ...fields };
}

describe('groups', () => {
  it('join what is alike and keep apart what earns differently or no longer works', () => {
    const upgraded = venture({ upgradeLevel: 1 });
    const suspended = venture({ status: 'suspended' });
    let list = [suspended, upgraded];
    // No plain operating group exists at first, so the first pass appends one at index 2. The next
    // two join it: 1 + 1 + 1 buildings, 3 × 100 paid, and the earliest of days 9, 8 and 7.
    for (let i = 0; i < 3; i += 1) list = mergeOverseasInvestments(list, venture({ createdDay: 9 - i }));
    expect(list).toHaveLength(3);
    expect(list[2]).toMatchObject({ count: 3, investmentAmount: 300, createdDay: 7 });
  });

  it('put nationalised buildings last, untouched', () => {
    const own = { ...createForeignInvestment({ buildingId: 'farm', ownerNationId: 'a' }) } as ForeignInvestment;
    const taken: ForeignInvestment = { ...own, status: 'nationalized' };
    const list = consolidateForeignInvestments([taken, own, own]);
    expect(list.map(({ status, count }) => [status, count])).toEqual([
      ['operating', 2],
      ['nationalized', 1],
    ]);
    // Identity, not mere equality: a record that isn't operating passes through without being
    // copied.
    expect(list[1]).toBe(taken);
  });

  it('get ids of their own even when the clock stands still', () => {
    expect(venture().id).not.toBe(venture().id);
  });
});
