/*
 * Checks when a computer nation at war with the player asks for peace, demands surrender or offers
 * mercy. Each group builds a nation and fixes the dice, then reads the answer from the return
 * value, the nation's flags or the log. A positive warScore means that the nation is losing, a
 * negative one that it is ahead. The current tick is 500 throughout, so the stored days of earlier
 * offers are to be read against that.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import type { Nation } from '../../world/records';
import { createWarFront } from '../fronts';
import type { WarFront } from '../records';
import { checkAIMercyPeace, checkAIPeaceRequest, checkAISurrenderDemand } from './negotiations';

afterEach(() => vi.restoreAllMocks());

/** A front where the nation attacks, each side with as many men. */
function front(linePosition: number): WarFront {
  const made = createWarFront('rome', 'player', 2);
  // Equal numbers on both sides leave the line position as the only difference between the fronts.
  // Low positions put the nation under pressure, high ones the player.
  made.sideState.attacker.deployedUnits = 100;
  made.sideState.defender.deployedUnits = 100;
  return { ...made, linePosition };
}

const rome = (fields: Partial<Nation>): Nation =>
  nation({ id: 'rome', name: '罗马', isAtWar: true, wealth: 100_000, ...fields });

describe('a request for peace', () => {
  const ask = (
    fields: Partial<Nation>,
    dice: number,
    activeFronts: WarFront[] = [],
    lastGlobalPeaceRequest?: number,
  ) => {
    fixDice(dice);
    const asking = rome(fields);
    const logs: string[] = [];
    const asked = checkAIPeaceRequest({ nation: asking, tick: 500, logs, activeFronts, lastGlobalPeaceRequest });
    // Checked inside the helper, so every call also proves that the flag on the nation agrees with
    // the returned answer.
    expect(asking.isPeaceRequesting === true).toBe(asked);
    return { asked, asking, line: logs[0] };
  };
  const beaten = { warScore: 300, warDuration: 40, enemyLosses: 100 };

  // The calls in this table run while the tests are being collected, before any hook, so each has
  // to fix its own dice. The pair 0.529 and 0.531 encloses the chance of a beaten nation. Requests
  // 44 days after its own last one or 29 days after anybody's are too early, but a threatened
  // capital overrides both waits and the dice.
  it.each([
    ['a beaten nation asks', ask(beaten, 0.529), true],
    ['but not always', ask(beaten, 0.531), false],
    ['nor twice within weeks', ask({ ...beaten, lastPeaceRequestDay: 456 }, 0), false],
    ['nor right after another', ask(beaten, 0, [], 471), false],
    ['nor while it presses the player', ask(beaten, 0, [front(65)]), false],
    ['one whose capital is near does at once', ask({ lastPeaceRequestDay: 499 }, 0.99, [front(15)], 499), true],
    ['one ahead tires in the end', ask({ warScore: -20, warDuration: 300 }, 0.1), true],
    ['a nation that is gone never does', ask({ ...beaten, isAnnexed: true }, 0), false],
  ])('%s', (_, { asked }, expected) => expect(asked).toBe(expected));

  it('names the sum that the dialog offers', () => {
    const { asking, line } = ask({ warScore: -20, warDuration: 300 }, 0);
    expect(line).toBe(`🤝 罗马 请求和平，愿意支付 ${asking.peaceTribute} 银币作为赔款。`);
    // The pattern is anchored at both ends, so the sentence about the capital has to be part of
    // the same log line.
    expect(ask({}, 0, [front(5)]).line).toMatch(
      /^🤝 罗马 请求和平，愿意支付 \d+ 银币作为赔款。首都已岌岌可危，被迫求和。$/,
    );
  });
});

describe('a demand for surrender', () => {
  const demand = (fields: Partial<Nation>, dice: number, activeFronts: WarFront[] = []) => {
    fixDice(dice);
    const logs: string[] = [];
    const demanding = rome({ warDuration: 60, ...fields });
    checkAISurrenderDemand({ nation: demanding, tick: 500, population: 2000, playerWealth: 9000, logs, activeFronts });
    const [line] = logs;
    // Without a log line the helper returns undefined, which is how the tests recognise that no
    // demand was made.
    return line && JSON.parse(line.replace(/^AI_DEMAND_SURRENDER:/, ''));
  };

  // Several rows stop right at a limit: a lead of 200 is too small while 201 suffices below, and a
  // roll of 0.031 fails where 0.03 passes.
  it.each([
    ['at a lead of 200, not even at the capital', demand({ warScore: -200 }, 0, [front(90)])],
    ['by bad luck', demand({ warScore: -201 }, 0.031)],
    ['in the first month', demand({ warScore: -900, warDuration: 30 }, 0)],
    ['under pressure', demand({ warScore: -900 }, 0, [front(40)])],
    ['soon after the last one', demand({ warScore: -900, lastSurrenderDemandDay: 456 }, 0)],
  ])('does not come %s', (_, payload) => expect(payload).toBeUndefined());

  it('asks for more the further the nation is ahead', () => {
    expect(demand({ warScore: -201 }, 0.03)).toMatchObject({ nationId: 'rome', demandType: 'tribute' });
    expect(demand({ warScore: -500 }, 0)).toMatchObject({ demandType: 'open_market', demandAmount: 730 });
    expect(demand({ warScore: -801 }, 0)).toMatchObject({ demandType: 'territory', demandAmount: 50 });
  });
});

// The first row meets every condition, and each later row breaks just one: 20 people instead of
// 19, 29 days of war instead of 30, no lead, an offer made 29 days ago, or a request for peace
// already open.
it.each([
  { population: 19, fields: {}, offered: true },
  { population: 20, fields: {}, offered: false },
  { population: 19, fields: { warDuration: 29 }, offered: false },
  { population: 19, fields: { warScore: 0 }, offered: false },
  { population: 19, fields: { lastMercyPeaceOfferDay: 471 }, offered: false },
  { population: 19, fields: { isPeaceRequesting: true }, offered: false },
])('mercy is for the exhausted: $population people, $fields', ({ population, fields, offered }) => {
  fixDice(0.09);
  const logs: string[] = [];
  const merciful = rome({ warScore: -5, warDuration: 30, ...fields });
  const resources = { silver: 500 };
  checkAIMercyPeace({ nation: merciful, tick: 500, population, playerWealth: 100, resources, logs });
  expect(merciful.isMercyPeaceOffering === true).toBe(offered);
  // Ten UTF-16 units identify each line; the emoji takes three of them. The readable sentence must
  // come before the marker.
  expect(logs.map((line) => line.slice(0, 10))).toEqual(offered ? ['🕊️ 罗马 见你已', 'AI_MERCY_P'] : []);
});
