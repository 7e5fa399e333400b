/*
 * Plays treaties and alliances through the same action handler that serves the other diplomatic
 * verbs, against one nation and with fixed dice. The tests follow a treaty from proposal or talks
 * through signing and replacement to its breach, and check what each step does to silver,
 * relation, market access and the nation's own purse. Blocked talks must change nothing but the
 * log. Two helpers build the scene: partner sets up the store, and talk adds one round of
 * negotiation with its outcome.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { GameState } from '../state/game-state';
import { fixDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { organization } from '../testing/organization';
import { isAlliedWithPlayer } from '../world/diplomacy/player-alliance';
import type { Nation, Organization, TreatyType } from '../world/records';
import { createDiplomacyActions } from './diplomacy';
import type { NegotiationPayload, NegotiationResult } from './negotiation';
import { getProposalChance } from './treaties';

/**
 * Epoch 5 and day 200 are the base for the end days expected below. The state is spread last, so a
 * test can replace any of these defaults, the list of nations included.
 */
function partner(fields: Partial<Nation> = {}, state: Partial<Omit<GameState, 'treasuryChangeLog'>> = {}) {
  const store = game({ epoch: 5, daysElapsed: 200, nations: [nation({ relation: 90, ...fields })], ...state });
  const { handleDiplomaticAction: act } = createDiplomacyActions(store);
  // read and find ask the store at each call; a nation kept from before an action would show old
  // values.
  return { store, act, read: store.getState, find: () => store.getState().nations[0] as Nation };
}

// With the dice fixed, actions that depend on chance end the same way on every run.
beforeEach(() => fixDice(0));
afterEach(() => vi.restoreAllMocks());

it('makes allies who are still allies tomorrow, until one of them ends it', () => {
  const { act, find, read } = partner({ relation: 70 });
  act('dawn_tribe', 'propose_alliance');
  expect(read().currentEvent?.id).toContain('alliance_accepted');
  // Day 201 is the day after the store's own, so the alliance has to outlast the day it was made.
  expect(isAlliedWithPlayer(find(), [], 201)).toBe(true);
  act('dawn_tribe', 'break_alliance');
  expect(isAlliedWithPlayer(find(), [], 201)).toBe(false);
  // From 70 at the start, alliance and breach together leave 55.
  expect(find().relation).toBe(55);
});

it('keeps allies while an organization binds them', () => {
  const pact: Organization = {
    id: 'org_1',
    type: 'military_alliance',
    name: '盟约',
    founderId: 'player',
    members: ['player', 'dawn_tribe'],
    createdDay: 1,
    isActive: true,
  };
  const diplomacyOrganizations = { organizations: [pact], lastGlobalGiftToPlayerDay: 0 };
  // The nation is bound twice, by its own flag and by the shared organization. The breach is
  // refused because of the second, so the flag and the relation of 90 both stay.
  const { act, find, read } = partner({ alliedWithPlayer: true }, { diplomacyOrganizations });
  act('dawn_tribe', 'break_alliance');
  expect(find()).toMatchObject({ alliedWithPlayer: true, relation: 90 });
  expect(read().logs[0]).toContain('同属军事组织 盟约');
});

// The last two columns are the upkeep per day and the expected chance.
it.each<[string, TreatyType, Partial<Nation>, number, number]>([
  ['as it is', 'non_aggression', {}, 0, 0.22],
  ['that costs the player much', 'non_aggression', { wealth: 100_000 }, 600, 0.01],
  ['that opens the market of a cool nation', 'open_market', { relation: 54, aggression: 0 }, 0, (0.18 + 0.016) * 0.25],
  ['with somebody who dislikes the player', 'peace_treaty', { relation: 39 }, 0, 0.15],
])('knows the chance of a treaty %s', (_, type, fields, maintenance, chance) => {
  // The fields come last, so a case can override the neutral values; the second lowers the wealth
  // to 100,000 to make the upkeep of 600 weigh.
  const { read, find } = partner({ relation: 50, aggression: 0, wealth: 1e6, ...fields });
  // Compared to within 0.005, since the chances are sums and products of fractions. The open
  // market case expects 0.196 * 0.25 = 0.049.
  expect(getProposalChance(read(), find(), type, maintenance)).toBeCloseTo(chance);
});

it('signs what is proposed; a second open market replaces the first', () => {
  const { act, read, find } = partner({ wealth: 1000 }, { resources: { silver: 100_000 } });
  act('dawn_tribe', 'propose_treaty', { type: 'open_market', durationDays: 100 });
  // The price rests on both purses: 60,000 + 400 = 60,400, and a fifth of that is 12,080, which
  // leaves 87,920.
  expect(read().resources.silver).toBe(100_000 - Math.floor((0.6 * 100_000 + 0.4 * 1000) * 0.2));
  expect(read().currentEvent?.id).toContain('treaty_accepted');
  // Refused because the last proposal was too recent, so the second treaty is signed by way of
  // talks instead.
  act('dawn_tribe', 'propose_treaty', { type: 'trade_agreement' });
  expect(read().logs[0]).toContain('还需 120 天');
  act('dawn_tribe', 'negotiate_treaty', {
    proposal: { type: 'trade_agreement', durationDays: 50 },
    forceAccept: true,
  });
  // The first market would have run to day 300. Its end is moved to the present day 200 while the
  // entry stays in the list, and the new one runs 50 days to 250.
  expect(find().treaties?.map(({ type, endDay }) => [type, endDay])).toEqual([
    ['open_market', 200],
    ['trade_agreement', 250],
  ]);
  // The market follows the new treaty, though the old one would have kept it open for longer.
  expect(find().openMarketUntil).toBe(250);
});

it('breaks all treaties of a kind at one price', () => {
  const treaties = [{ type: 'free_trade' }, { type: 'free_trade' }, { type: 'open_market' }] as const;
  // Starting from a relation of 0 also shows that the breach doesn't push it below.
  const { act, find, read } = partner({ relation: 0, treaties: [...treaties] });
  act('dawn_tribe', 'break_treaty', { treatyType: 'free_trade' });
  // Both free trade treaties go with one call, and the treaty of another kind stays.
  expect(find()).toMatchObject({ relation: 0, treaties: [{ type: 'open_market' }], lastTreatyBreachDay: 200 });
  expect(read().diplomaticReputation).toBe(35);
});

describe('a treaty that the nation has paid for', () => {
  function sign() {
    // The nation can pay what is asked: 4000 silver comes off its wealth of 20,000 and its budget
    // of 5000 alike, and all of its 100 food is demanded.
    const sides = partner({ wealth: 20_000, budget: 5000, inventory: { food: 100 } }, { resources: { silver: 1e6 } });
    sides.act('dawn_tribe', 'negotiate_treaty', {
      proposal: {
        type: 'trade_agreement',
        durationDays: 100,
        demandSilver: 4000,
        demandResources: [{ key: 'food', amount: 100 }],
      },
      forceAccept: true,
    });
    expect(sides.find()).toMatchObject({ wealth: 16_000, budget: 1000 });
    const received = sides.find().treaties?.[0]?.received ?? 0;
    // More than the 4000 silver, so the value of the food is counted in as well.
    expect(received).toBeGreaterThan(4000);
    const silver = (): number => sides.read().resources.silver ?? 0;
    const tearUp = () => sides.act('dawn_tribe', 'break_treaty', { treatyType: 'trade_agreement' });
    return { ...sides, received, silver, tearUp };
  }

  // The treaty runs from day 200 to 300. After 75 days a quarter of the term is left, so a quarter
  // of what was received has to be paid back.
  it.each([
    ['all of it on the same day', 0, 1],
    ['the days that are left', 75, 0.25],
    ['nothing after its end', 100, 0],
  ])('costs who tears it up %s', (_, days, share) => {
    const { store, find, received, silver, tearUp } = sign();
    // Moves only the calendar, with no days simulated, so nothing else can change the purses.
    store.set({ daysElapsed: 200 + days });
    // Read after signing, so the cost of the treaty itself isn't mistaken for part of the debt.
    const before = silver();
    tearUp();
    // Rounded up, so a fraction of a silver coin is paid as a whole one.
    const debt = Math.ceil(received * share);
    expect(before - silver()).toBe(debt);
    // The repayment goes to the nation's wealth and budget alike, just as the demand was taken
    // from both.
    expect(find()).toMatchObject({ wealth: 16_000 + debt, budget: 1000 + debt, treaties: [] });
  });

  it('stays in force while he can neither tear it up nor replace it', () => {
    const { store, act, read, find, received, silver, tearUp } = sign();
    // The talks that signed the first treaty were on the same day, so the cooldown has to be set
    // aside for a second round.
    const replace = () =>
      act('dawn_tribe', 'negotiate_treaty', {
        proposal: { type: 'free_trade' },
        forceAccept: true,
        round: 2,
        ignoreCooldown: true,
      });
    // One silver short of the full repayment that is due on the day of signing.
    store.setResources({ ...read().resources, silver: received - 1 }, { audit: false });
    tearUp();
    expect(read().logs[0]).toContain('银币不足');
    // A treaty in this era costs at least 8000. This sum covers the fee or the repayment alone,
    // but is one short of both together.
    store.setResources({ ...read().resources, silver: 8000 + received - 1 }, { audit: false });
    replace();
    // The old treaty keeps its end on day 300, so a replacement that can't be paid for must not
    // cut it short first.
    expect(find().treaties).toMatchObject([{ type: 'trade_agreement', endDay: 300 }]);
    store.setResources({ ...read().resources, silver: 1e6 }, { audit: false });
    const wealth = find().wealth;
    replace();
    // Replaced on the day of signing, the old treaty is paid back in full and ends at once, on day
    // 200.
    expect(find()).toMatchObject({ wealth: wealth + received, treaties: [{ endDay: 200 }, { type: 'free_trade' }] });
    // The new treaty's own cost is paid on top of the repayment.
    expect(silver()).toBeLessThan(1e6 - received);
  });

  it.each(['break_alliance', 'declare_war'] as const)('costs the same by %s', (verb) => {
    // The pact begins on the store's present day, so none of its term is used up and all 1000 is
    // owed.
    const pact = { type: 'defensive_pact', startDay: 200, endDay: 300, received: 1000 } as const;
    const ally = { alliedWithPlayer: true, treaties: [pact] };
    // 999 is one short of the debt, so the first attempt has to fail and leave alliance and pact
    // untouched.
    const { store, act, read, find } = partner(ally, { resources: { silver: 999 } });
    act('dawn_tribe', verb);
    expect(read().logs[0]).toContain('银币不足');
    expect(find()).toMatchObject({ alliedWithPlayer: true, treaties: [pact] });
    store.setResources({ ...read().resources, silver: 1500 }, { audit: false });
    act('dawn_tribe', verb);
    expect(find()).toMatchObject({ alliedWithPlayer: false, treaties: [] });
    // 1500 less the debt of 1000; neither verb takes any silver beyond that.
    expect(read().resources.silver).toBe(500);
  });

  it('closes the market with it, but not the peace', () => {
    const { store, find, tearUp } = sign();
    // Set by hand, so that there is a peace for the breach to leave alone.
    store.setNations((nations) => nations.map((one) => ({ ...one, peaceTreatyUntil: 900 })));
    expect(find().openMarketUntil).toBe(300);
    tearUp();
    // The market closes at once, and a blockade runs for 180 days from day 200.
    expect(find()).toMatchObject({ openMarketUntil: null, peaceTreatyUntil: 900, tradeBlockadeUntil: 380 });
  });
});

describe('talks', () => {
  // Plays one round of talks and returns the state before it along with the first outcome
  // reported. The payload is spread after onResult, and the given state after the default stocks,
  // so a test can replace either.
  function talk(
    payload: NegotiationPayload,
    fields: Partial<Nation> = {},
    state: Partial<Omit<GameState, 'treasuryChangeLog'>> = {},
  ) {
    const sides = partner(fields, { resources: { silver: 50_000, wood: 100 }, ...state });
    const before = sides.read();
    const outcomes: NegotiationResult[] = [];
    sides.act('dawn_tribe', 'negotiate_treaty', { onResult: (outcome) => outcomes.push(outcome), ...payload });
    return { ...sides, before, outcome: outcomes[0] };
  }

  it('exchange what was agreed, once', () => {
    // Wood is offered both in the list, 60, and in the single pair, 40. Only the list may be
    // handed over; adding the pair would empty the stock of 100.
    const proposal = {
      type: 'trade_agreement',
      signingGift: 1000,
      resources: [{ key: 'wood', amount: 60 }],
      resourceKey: 'wood',
      resourceAmount: 40,
      demandResources: [{ key: 'food', amount: 30 }],
    } as const;
    const { outcome, read, find, before } = talk(
      {
        proposal: { ...proposal, resources: [...proposal.resources], demandResources: [...proposal.demandResources] },
        forceAccept: true,
      },
      { inventory: { food: 50 }, wealth: 2000 },
    );
    expect(outcome?.status).toBe('accepted');
    // 100 wood less the 60 of the list leaves 40, and the 30 food demanded arrives once.
    expect(read().resources).toMatchObject({ wood: 40, food: (before.resources.food ?? 0) + 30 });
    // The least that a treaty costs in this era.
    expect(read().resources.silver).toBe(50_000 - 1000 - 8000);
    // The gift of 1000 raises the wealth from 2000 to 3000, and 30 of its 50 food leave 20. The
    // treaty's fee of 8000 doesn't reach the nation.
    expect(find()).toMatchObject({ wealth: 3000, inventory: { food: 20, wood: 60 }, relation: 96 });
    expect(find().treaties).toHaveLength(1);
  });

  // Several cases sit just past a limit: two lots of 60 wood fit singly but not together into 100,
  // a gift of 49,999 leaves 1 silver for the treaty's cost, and a budget of 599 can't meet 600
  // despite a wealth of 9000. Some also set forceAccept, which must not get past these checks.
  it.each<[string, NegotiationPayload, Partial<Nation>]>([
    ['type', {}, {}],
    ['treaty_locked', { proposal: { type: 'constructor' as TreatyType } }, {}],
    ['war', { proposal: { type: 'trade_agreement' } }, { isAtWar: true }],
    ['peace_active', { proposal: { type: 'non_aggression' } }, { peaceTreatyUntil: 201 }],
    ['investment_active', { proposal: { type: 'investment_pact' } }, { treaties: [{ type: 'investment_pact' }] }],
    ['silver', { proposal: { type: 'trade_agreement', signingGift: 50_001 } }, {}],
    ['silver', { proposal: { type: 'non_aggression', signingGift: 49_999 }, forceAccept: true }, {}],
    [
      'resource',
      {
        proposal: {
          type: 'trade_agreement',
          resources: [
            { key: 'wood', amount: 60 },
            { key: 'wood', amount: 60 },
          ],
        },
      },
      {},
    ],
    ['invalid_maintenance', { proposal: { type: 'trade_agreement', maintenancePerDay: -5 } }, {}],
    [
      'demand_silver',
      { proposal: { type: 'trade_agreement', demandSilver: 600 }, forceAccept: true },
      { wealth: 9000, budget: 599 },
    ],
    ['demand_resource', { proposal: { type: 'trade_agreement', demandResources: [{ key: 'food', amount: 9 }] } }, {}],
    ['relation_gate', { proposal: { type: 'free_trade' } }, { relation: 59 }],
    ['organization', { proposal: { type: 'military_alliance' } }, {}],
  ])('are blocked (%s) and change nothing', (reason, payload, fields) => {
    const { outcome, read, before } = talk(payload, fields);
    expect(outcome).toMatchObject({ status: 'blocked', reason });
    // The whole state is compared, with the old logs put back because the refusal may be logged.
    expect({ ...read(), logs: before.logs }).toEqual(before);
  });

  it('bring a nation into an alliance that the player leads and that has room', () => {
    const proposal = { type: 'military_alliance', targetOrganizationId: 'org_1', organizationMode: 'invite' } as const;
    // Builds a fresh game for each organization, so the accepted invitation doesn't affect the
    // refused ones.
    const invite = (fields: Partial<Organization>) =>
      talk(
        { proposal, forceAccept: true },
        {},
        {
          diplomacyOrganizations: { organizations: [organization(fields)], lastGlobalGiftToPlayerDay: 0 },
        },
      );
    const { outcome, read, find } = invite({});
    expect(outcome?.status).toBe('accepted');
    expect(read().diplomacyOrganizations.organizations[0]?.members).toEqual(['player', 'dawn_tribe']);
    expect(find()).toMatchObject({ organizationMemberships: ['org_1'] });
    // The alliance is recorded as a membership on both sides, not as a treaty.
    expect(find().treaties ?? []).toEqual([]);
    expect(invite({ leaderId: 'other' }).outcome).toMatchObject({ reason: 'organization' });
    // Spreading the string gives seven members of one letter each; with the player that makes
    // eight, and there is no room for another.
    expect(invite({ members: ['player', ...'abcdefg'] }).outcome).toMatchObject({ reason: 'organization' });
  });

  it.each([
    ['an answer of its own before the last round', 1, 'counter', 85],
    ['a refusal in the last one', 3, 'rejected', 81],
  ])('that fall short bring %s', (_, round, status, relation) => {
    const proposal = { type: 'open_market', demandSilver: 300 } as const;
    // The nation gives the same answer to the same offer in both cases; only the round decides
    // whether it comes back with terms or ends the talks.
    const { outcome, find, read } = talk({ proposal, round, stance: 'aggressive' });
    expect(outcome?.status).toBe(status);
    // From 90, a counter-offer costs 5 points and a refusal 9.
    expect(find().relation).toBe(relation);
    // Only a refusal starts the cooldown, noted with the present day 200; after a counter-offer
    // the talks can go on.
    expect(find().lastDiplomaticActionDay).toEqual(status === 'rejected' ? { negotiate_treaty: 200 } : undefined);
    expect(read().resources.silver).toBe(50_000);
  });
});
