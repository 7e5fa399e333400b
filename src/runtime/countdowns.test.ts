/*
 * Runs countDown on a made-up day 100 and checks what has run out, been paid or fallen due.
 * passDay builds a store from the given fields, hands countDown a hand-made application around it
 * and returns the edited next state with the logs and dialogues. Each test therefore reads one
 * day's effect from next, not from the store.
 */
import { expect, it } from 'vitest';
import type { SimulationResult } from '../simulation/contract';
import type { GameState } from '../state/game-state';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import type { DayApplication } from './application';
import { countDown } from './countdowns';

/** What runs out in one day of a country without anything else. */
function passDay(fields: Partial<Omit<GameState, 'treasuryChangeLog'>>, result: Partial<SimulationResult> = {}) {
  const store = game({ nations: [nation({ id: 'rome', name: '罗马', relation: 60 })], ...fields });
  const state = store.getState();
  // The resources get a copy of their own, which next.resources and application.resources share,
  // so a payment shows up in both and leaves the store's record alone.
  const next = { ...state, resources: { ...state.resources } };
  const logs: string[] = [];
  const dialogs: { id: string }[] = [];
  const application = {
    day: 100,
    store,
    game: state,
    next,
    resources: next.resources,
    result,
    ledger: [],
    logs,
    dialogs,
  };
  countDown(application as unknown as DayApplication);
  return { next, logs, dialogs };
}

it('lets cooldowns run out and moods fade', () => {
  // Cooldown a goes from 2.5 to 1.5, while b has just one day left and is dropped. The miners'
  // 0.11 fades to 0.099, which is under the limit of 0.1, so the key goes too.
  const { next } = passDay({ actionCooldowns: { a: 2.5, b: 1 }, classInfluenceShift: { peasant: 10, miner: 0.11 } });
  expect(next.actionCooldowns).toEqual({ a: 1.5 });
  expect(next.classInfluenceShift).toEqual({ peasant: 9 });
});

it.each([
  ['goes on', 500, 2, { paidAmount: 200, remainingDays: 1 }, 400, ''],
  ['ends with the last day', 500, 1, null, 400, '[分期支付完成]'],
  ['ends in war on the first day that cannot be paid, whoever else fights the debtor', 50, 2, null, 50, '[违约复战]'],
])('a debt to a former enemy %s', (_, silver, remainingDays, left, rest, line) => {
  // Three others are at war with the player already, yet the breach must open one front only, the
  // one against the creditor.
  const enemies = ['gaul', 'troy', 'tyre'].map((id) => nation({ id, isAtWar: true }));
  const { next, logs, dialogs } = passDay({
    nations: [nation({ id: 'rome', relation: 60 }), ...enemies],
    resources: { silver },
    playerInstallmentPayment: { nationId: 'rome', amount: 100, remainingDays, totalAmount: 300, paidAmount: 100 },
  });
  const isBroken = line === '[违约复战]';
  if (left) expect(next.playerInstallmentPayment).toMatchObject(left);
  else expect(next.playerInstallmentPayment).toBeNull();
  expect(next.resources.silver).toBe(rest);
  expect(logs.join()).toContain(line);
  // The breach costs 50 points of relation, hence 60 becomes 10.
  expect(next.nations[0]).toMatchObject(isBroken ? { isAtWar: true, relation: 10 } : { relation: 60 });
  expect([next.activeFronts.length, dialogs.length]).toEqual(isBroken ? [1, 1] : [0, 0]);
});

it.each([{ isAnnexed: true }, { vassalOf: 'player' }])('owes nothing to whom the war has swallowed: %j', (fate) => {
  const { next, logs } = passDay({
    nations: [nation({ id: 'rome', ...fate })],
    resources: { silver: 50 },
    playerInstallmentPayment: { nationId: 'rome', amount: 100, remainingDays: 9, totalAmount: 900, paidAmount: 0 },
  });
  // The 50 silver would not cover the 100 due. That neither silver nor peace is touched shows that
  // the creditor's fate is looked at before the player's purse.
  expect([next.playerInstallmentPayment, next.resources.silver, next.nations[0]?.isAtWar]).toEqual([
    null,
    50,
    undefined,
  ]);
  expect(logs[0]).toContain('[分期支付终止]');
});

it('queues what vassals ask for, once, and forgets what nobody has answered', () => {
  const peace = { vassalId: 'rome', targetId: 'troy', actionType: 'propose_peace' } as const;
  const waiting = { isAtWar: true, pendingPeaceApproval: true };
  const first = passDay({}, { vassalDiplomacyRequests: [peace] as never }).next.vassalDiplomacyQueue;
  // Day 100 plus the 60 days of waiting gives 160.
  expect(first).toMatchObject([{ ...peace, status: 'pending', expiresAt: 160 }]);
  // The same request on the next pass has the signature of one that is still pending, so the queue
  // stays as it was.
  const again = passDay({ vassalDiplomacyQueue: first }, { vassalDiplomacyRequests: [peace] as never });
  expect(again.next.vassalDiplomacyQueue).toEqual(first);

  // Both sides carry the flag, and the request now ends on day 100 itself: the last day already
  // counts as over.
  const { next } = passDay({
    nations: [
      nation({ id: 'rome', foreignWars: { troy: waiting } }),
      nation({ id: 'troy', foreignWars: { rome: waiting } }),
    ],
    vassalDiplomacyQueue: first.map((request) => ({ ...request, expiresAt: 100 })),
  });
  expect(next.vassalDiplomacyQueue).toEqual([]);
  expect(next.vassalDiplomacyHistory).toMatchObject([{ ...peace, status: 'expired', resolvedDay: 100 }]);
  expect(next.nations.flatMap(({ foreignWars }) => Object.values(foreignWars ?? {}))).toEqual([
    { isAtWar: true, pendingPeaceApproval: false },
    { isAtWar: true, pendingPeaceApproval: false },
  ]);
});
