/*
 * Checks the transfer on the day before an annexation and on the day itself. The cases go through
 * one helper, which passes fresh nations and foreign holdings but shares a single log array, so
 * messages pile up over the calls and their count holds only right after the first real transfer.
 */
import { expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import { createForeignInvestment, createOverseasInvestment } from '../../world/investment/holdings';
import type { ForeignInvestment, OverseasInvestment } from '../../world/records';
import { transferAnnexedInvestments } from './investment-lists';

const fallen = nation({ id: 'troy', name: '特洛伊', isAnnexed: true, annexedBy: 'rome', annexedAt: 7 });

it('hands a fallen nation’s investments to its annexer, each under an id of its own', () => {
  const found = (targetNationId: string, ownerStratum: OverseasInvestment['ownerStratum']) => ({
    ...(createOverseasInvestment({ buildingId: 'farm', targetNationId, ownerStratum }) as OverseasInvestment),
    createdDay: 3,
    investmentAmount: 100,
  });
  const ventures = [found('rome', 'merchant'), found('troy', 'merchant'), found('troy', 'capitalist')];
  const business = {
    ...(createForeignInvestment({ buildingId: 'farm', ownerNationId: 'troy' }) as ForeignInvestment),
    createdDay: 3,
  };
  const logs: string[] = [];
  const transfer = (tick: number, list = ventures) =>
    transferAnnexedInvestments({
      nations: [fallen, nation({ id: 'rome', name: '罗马' })],
      overseasInvestments: list,
      foreignInvestments: [business, { ...business, id: 'other', investorStratum: 'merchant' }],
      tick,
      logs,
    });
  // The annexation is dated day 7, so on day 6 the very same array comes back, not a copy.
  expect(transfer(6).overseasInvestments).toBe(ventures);

  const { overseasInvestments, foreignInvestments } = transfer(7);
  // The merchants of Rome had a farm there already: theirs become one record.
  expect(overseasInvestments).toMatchObject([
    { targetNationId: 'rome', ownerStratum: 'merchant', count: 2, investmentAmount: 200 },
    { targetNationId: 'rome', ownerStratum: 'capitalist', count: 1 },
  ]);
  expect(foreignInvestments.map(({ ownerNationId }) => ownerNationId)).toEqual(['rome', 'rome']);
  // Two overseas ventures and two foreign businesses moved, with one line for each. Overseas
  // holdings are handled first, so the first line is about one of them.
  expect(logs).toHaveLength(4);
  expect(logs[0]).toBe('💼 特洛伊 被吞并后，你在该国的 农田 投资已转移至 罗马。');

  // Both ventures share building and day, so both start from the id oi_rome_farm_3 and one needs a
  // number added.
  const apart = transfer(7, [found('troy', 'merchant'), found('troy', 'capitalist')]);
  const ids = [...apart.overseasInvestments, ...apart.foreignInvestments].map(({ id }) => id);
  expect(new Set(ids).size).toBe(4);
});
