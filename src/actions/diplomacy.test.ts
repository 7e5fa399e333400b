/*
 * Plays diplomatic moves on a small game of two nations and then reads the store, so that log
 * lines, relations and the books of both sides are checked together. `country` sets up the game
 * and hands out the action with ways to read the result. The day is 100 throughout, and the
 * expected cooldowns and dates follow from that. The dice are fixed before each test, and tests
 * about chance fix them again before they act.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { setAnalyticsService } from '../platform/analytics';
import type { GameState } from '../state/game-state';
import { fixDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import type { Nation } from '../world/records';
import { createDiplomacyActions, type DiplomaticAction, getDiplomaticRefusal } from './diplomacy';

const neighbour = (fields: Partial<Nation> = {}) => nation({ id: 'sea_kingdom', name: '海国', ...fields });

/**
 * The neighbour has to come first, because `read` takes the nation at index 0. `fields` are spread
 * last and so can replace the day or the nations.
 */
function country(target: Partial<Nation> = {}, fields: Partial<Omit<GameState, 'treasuryChangeLog'>> = {}) {
  const store = game({ daysElapsed: 100, nations: [neighbour(target), nation()], ...fields });
  const { handleDiplomaticAction: act } = createDiplomacyActions(store);
  // Fetches the nation anew at each call; one kept from before the move wouldn't show what the
  // move did.
  const read = () => store.getState().nations[0] as Nation;
  // The newest line of the log is at index 0, while the treasury log read further down has its
  // newest entry at the end.
  return { store, act, read, state: store.getState, lastLine: () => store.getState().logs[0] };
}

// With a fixed roll the outcome doesn't change from run to run.
beforeEach(() => fixDice(0.99));
afterEach(() => vi.restoreAllMocks());

describe('before every move', () => {
  // A gift on day 90 is 10 days old on day 100; with 20 days still to wait, the whole pause is 30
  // days. Talks on day 1 are 99 days old with 21 to go, which makes 120.
  it.each<[string, Partial<Nation>, DiplomaticAction, string]>([
    [
      'a gift too soon',
      { lastDiplomaticActionDay: { gift: 90 } },
      'gift',
      '⏳ 对 海国 的送礼行动尚在冷却中，还需 20 天。',
    ],
    ['talks too soon', { lastDiplomaticActionDay: { negotiate_treaty: 1 } }, 'negotiate_treaty', '还需 21 天'],
    ['trade with an enemy', { isAtWar: true }, 'import', '海国 与你正处于战争状态，无法进行此外交行动。'],
  ])('refuses %s', (_, target, action, line) => {
    const { act, state, lastLine } = country(target);
    const before = state();
    act('sea_kingdom', action);
    expect(lastLine()).toContain(line);
    // The move must log the very text that the button gets for the state before it.
    expect(lastLine()).toBe(getDiplomaticRefusal(before, 'sea_kingdom', action));
    // The old log is put back before comparing, so this shows that a refused move changes nothing
    // else: no silver, no relation and no new cooldown.
    expect({ ...state(), logs: before.logs }).toEqual(before);
  });

  it('knows days of rest, and what officials and ideologies do to them', () => {
    const target = { lastDiplomaticActionDay: { gift: 60, insult: 0 } };
    const modifiers = { officialEffects: { diplomaticCooldown: 0.5 } };
    const refuse = (action: DiplomaticAction, fields = {}) =>
      getDiplomaticRefusal(country(target, fields).state(), 'sea_kingdom', action);
    // The gift of day 60 is 40 days old, more than the pause of 30.
    expect(refuse('gift')).toBeUndefined();
    expect(refuse('insult')).toBeUndefined();
    // A modifier of 0.5 makes the pause half as long again: 30 days become 45, and after 40 of
    // them 5 are left.
    expect(refuse('gift', { modifiers })).toContain('还需 5 天');
  });

  it('counts moves, unless it is told not to, and ignores strangers', () => {
    const design = vi.fn();
    setAnalyticsService({ design, resourceSink() {}, progression() {}, error() {} });
    const { act, state } = country();
    const before = state();
    act('nobody', 'insult');
    // "constructor" is inherited by plain objects, so a careless lookup in the table of moves
    // would find a function there.
    act('sea_kingdom', 'constructor' as DiplomaticAction, { trackAnalytics: false });
    // `toBe` compares identity: the state must be the same object, not just an equal one.
    expect(state()).toBe(before);
    expect(design).not.toHaveBeenCalled();
    act('sea_kingdom', 'insult');
    expect(design).toHaveBeenCalledOnce();
    // The service is shared by the whole module, so it is taken out again before other tests make
    // moves.
    setAnalyticsService(undefined);
  });
});

describe('gifts and trade', () => {
  // A missing or negative amount falls back to 100. Taken literally, -5000 would bring silver in
  // instead of paying it out.
  it.each([
    ['as named', 250, 250],
    ['as usual without an amount', undefined, 100],
    ['as usual in place of a theft', -5000, 100],
  ])('gives %s', (_, amount, paid) => {
    const { act, state, read } = country({ relation: 0 }, { resources: { silver: 1000 } });
    act('sea_kingdom', 'gift', { amount });
    expect(state().resources.silver).toBe(1000 - paid);
    // The neighbour starts with a wealth of 1000, so a gift of 250 leaves the player 750 and gives
    // the neighbour 1250. The relation rises by 10 whatever the amount.
    expect(read()).toMatchObject({ relation: 10, wealth: 1000 + paid, lastDiplomaticActionDay: { gift: 100 } });
    expect(state().treasuryChangeLog.at(-1)).toMatchObject({
      amount: -paid,
      reason: 'diplomatic_gift',
      meta: { nationId: 'sea_kingdom', source: 'action', day: 100 },
    });
  });

  it('sells no more than the nation lacks, to both sides books', () => {
    const { act, state, read } = country(
      { inventory: { wood: 0 }, budget: 1e6 },
      { resources: { wood: 5000, silver: 0 } },
    );
    act('sea_kingdom', 'trade', { resource: 'wood', amount: 5000 });
    // What was sold is worked out from the player's stock and then compared with the neighbour's,
    // so goods can neither vanish nor appear on the way. The player began without silver, so his
    // whole balance is the price.
    const sold = 5000 - (state().resources.wood ?? 0);
    const silver = state().resources.silver ?? 0;
    // The bounds show only that the order was cut down to the gap; the exact size of the gap isn't
    // fixed here.
    expect(sold).toBeGreaterThan(100);
    expect(sold).toBeLessThan(5000);
    expect(read().inventory?.wood).toBe(sold);
    expect(read().budget).toBeCloseTo(1e6 - silver);
    expect(state().logs[0]).toContain(`缺口只有 ${sold} 单位，已调整出口数量（原计划 5000）`);
    // The sale has just filled the gap and no more, so the nation has nothing to spare.
    act('sea_kingdom', 'import', { resource: 'wood' });
    expect(state().logs[0]).toBe('海国 对 木材 没有盈余，无法进口。');
  });

  it('buys what the nation can spare', () => {
    const { act, state, read } = country({ inventory: { wood: 9000 } }, { resources: { wood: 0, silver: 5000 } });
    // Only whole units are traded: 5.9 becomes 5, and 9000 falls to 8995.
    act('sea_kingdom', 'import', { resource: 'wood', amount: 5.9 });
    expect(state().resources.wood).toBe(5);
    expect(read().inventory?.wood).toBe(8995);
    // The silver that the player lost must be all that the neighbour's budget holds.
    expect(5000 - (state().resources.silver ?? 0)).toBeCloseTo(read().budget ?? 0);
    // Silver is what goods are paid with, so it can't be traded itself.
    act('sea_kingdom', 'trade', { resource: 'silver' });
    expect(state().logs[0]).toBe('该资源无法进行套利贸易。');
  });
});

describe('pressure', () => {
  // The same demand ends in three ways depending on the roll. Giving in costs the nation 150 of
  // its 1000 and lowers the relation from 60 to 30; both other outcomes lower it to 20 and leave
  // the wealth alone, and only the middle roll starts a war.
  it.each<[string, number, Partial<Nation>]>([
    ['a nation that gives in', 0.19, { wealth: 850, relation: 30, isAtWar: false }],
    ['a nation that goes to war', 0.3, { wealth: 1000, relation: 20, isAtWar: true, warStartDay: 100 }],
    ['a nation that only refuses', 0.9, { wealth: 1000, relation: 20, isAtWar: false }],
  ])('demands from %s', (_, dice, after) => {
    // Replaces the roll of 0.99 set before the test, and must do so before the move is made.
    fixDice(dice);
    const { act, read } = country({ relation: 60, isAtWar: false }, { army: {} });
    act('sea_kingdom', 'demand');
    expect(read()).toMatchObject(after);
  });

  it('sets two nations against each other, 0 being 0', () => {
    fixDice(0);
    const { act, state } = country({ foreignRelations: { dawn_tribe: 0 } }, { resources: { silver: 1000 } });
    act('sea_kingdom', 'provoke');
    // A stored relation of 0 is a real value and stays 0. The other nation has no entry for the
    // neighbour, so it starts from a default and ends at 35; a 0 mistaken for a missing value
    // would start from the default too.
    expect(state().nations.map(({ foreignRelations }) => foreignRelations)).toEqual([
      { dawn_tribe: 0 },
      { sea_kingdom: 35 },
    ]);
    expect(state().resources.silver).toBe(850);
  });

  it('pays for meddling, and not twice a month', () => {
    const { act, state, read, lastLine } = country({}, { resources: { silver: 1000 } });
    act('sea_kingdom', 'foreign_intervention', { interventionType: 'destabilize' });
    // The first intervention costs 300 of the 1000 silver. The second, on the same day, is refused
    // with all 30 days still to wait, and the silver stays at 700.
    expect(state().resources.silver).toBe(700);
    expect(read()).toMatchObject({ relation: 35, foreignDestabilization: 8 });
    act('sea_kingdom', 'foreign_intervention', { interventionType: 'destabilize' });
    expect(lastLine()).toBe('最近已对 海国 进行过干预，请等待 30 天。');
    expect(state().resources.silver).toBe(700);
  });
});

describe('capital across borders', () => {
  // The basis of an investment record; the test about nationalization adds the foreign owner to
  // it.
  const abroad = {
    id: 'oi_1',
    buildingId: 'farm',
    targetNationId: 'sea_kingdom',
    ownerStratum: 'landowner',
    strategy: 'PROFIT_MAX',
    investmentAmount: 1000,
    count: 1,
    createdDay: 1,
    status: 'operating',
    operatingData: { outputValue: 0, inputCost: 0, wageCost: 0, profit: 0 },
  } as const;

  it('founds, redirects and gives up a venture', () => {
    const treaties = [{ type: 'investment_pact' } as const];
    const { act, state } = country({ treaties, wealth: 1e6 }, { classWealth: { capitalist: 5000 } });
    act('sea_kingdom', 'establish_overseas_investment', { buildingId: 'lumber_camp' });
    // Keeps the venture as it was founded, as the measure for the later steps.
    const [venture] = state().overseasInvestments;
    expect(venture).toMatchObject({ targetNationId: 'sea_kingdom', ownerStratum: 'capitalist', createdDay: 100 });
    expect(state().classWealth.capitalist).toBe(5000 - (venture?.investmentAmount ?? 0));

    // The amount is smuggled in on purpose: a change of mode may alter the strategy, but the
    // venture must keep the sum that was really paid.
    const updates = { strategy: 'MARKET_DUMPING', investmentAmount: 1e9 } as const;
    act('sea_kingdom', 'change_investment_mode', { investmentId: venture?.id, updates });
    expect(state().overseasInvestments).toEqual([{ ...venture, strategy: 'MARKET_DUMPING' }]);
    act('sea_kingdom', 'withdraw_overseas_investment', { investmentId: venture?.id });
    expect(state().overseasInvestments).toEqual([]);
    // Giving up returns four fifths. A venture of 1000 would take the capitalists from 5000 to
    // 4000 and then back to 4800, which is 5000 less 200.
    expect(state().classWealth.capitalist).toBe(5000 - (venture?.investmentAmount ?? 0) * 0.2);
  });

  it('lets a nation build, who pays the silver and leaves the rest to the builders', () => {
    const fields = { buildings: { farm: 1 }, resources: { wood: 1000 }, classWealth: { worker: 10 } };
    const { act, state, read, lastLine } = country({ wealth: 5000 }, fields);
    const offer = { buildingId: 'farm', investmentPolicy: 'forced' } as const;
    const before = state();
    act('sea_kingdom', 'accept_foreign_investment', { ...offer, buildingId: 'mine' });
    expect(lastLine()).toContain('但你还没有建造这种建筑');
    // Both logs are emptied, so apart from the line about the missing building the state must be
    // as before.
    expect({ ...state(), logs: [] }).toEqual({ ...before, logs: [] });
    act('sea_kingdom', 'accept_foreign_investment', { ...offer, investmentAmount: 3000 });
    expect(state().buildings.farm).toBe(2);
    expect(state().foreignInvestments).toMatchObject([{ ownerNationId: 'sea_kingdom', investmentAmount: 3000 }]);
    // The nation pays the 3000 out of its 5000 and keeps 2000.
    expect(read()).toMatchObject({ wealth: 2000, relation: 51, unrest: 5 });
    expect(state().classWealth.worker).toBeGreaterThan(10);
    expect(state().resources.wood).toBeLessThan(1000);
    // The player's silver isn't touched, though the wood comes from his stock and the workers grow
    // richer.
    expect(state().resources.silver).toBe(before.resources.silver);
  });

  it('takes foreign property once', () => {
    const owned = {
      ...abroad,
      ownerNationId: 'sea_kingdom',
      investorStratum: 'capitalist',
      dailyProfit: 0,
      jobsProvided: 0,
    } as const;
    const { act, read, state, lastLine } = country({ relation: 10 }, { foreignInvestments: [owned] });
    // The target is the player's own side; the nation whose relation suffers is found through the
    // owner of the investment.
    act('player', 'nationalize_foreign_investment', { investmentId: 'oi_1' });
    expect(read().relation).toBe(0);
    expect(state().foreignInvestments[0]?.status).toBe('nationalized');
    // The record stays in the list with its new status, which is how the second attempt is
    // recognized.
    act('player', 'nationalize_foreign_investment', { investmentId: 'oi_1' });
    expect(lastLine()).toBe('⚠️ 该投资已被国有化');
  });

  it('taxes each nation as it likes', () => {
    const { act, state } = country();
    act('player', 'set_foreign_investment_policy_override', { nationId: 'sea_kingdom', policy: 'heavy_tax' });
    expect(state().logs[0]).toBe('📋 海国 的外资税率已单独设为：重税');
    // Following the global policy removes the nation's entry instead of storing that word in it.
    act('player', 'set_foreign_investment_policy_override', { nationId: 'sea_kingdom', policy: 'follow_global' });
    expect(state().foreignInvestmentPolicyOverrides).toEqual({});
  });
});
