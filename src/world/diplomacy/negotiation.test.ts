/*
 * Checks how a nation scores a treaty, how that score becomes a chance of acceptance, and what it
 * proposes instead. The cases start from `talk`, which sets two equal sides at a middling
 * relation, and override what they are about. Where chance plays a part the dice are fixed first,
 * so the expected figures follow from the formulas.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import { organization } from '../../testing/organization';
import type { TreatyType } from '../records';
import {
  calculateAcceptChance,
  generateCounterProposal,
  type Negotiation,
  scoreTreatyDeal,
  type TreatyProposal,
} from './negotiation';

// Dice fixed in one test must not carry over to the next.
afterEach(() => vi.restoreAllMocks());

const equals = { playerPower: 100, targetPower: 100, playerWealth: 50_000, targetWealth: 50_000 };
/**
 * `fields` is spread last, so a case can replace any of the defaults, the nation and the proposal
 * included.
 */
const talk = (type: TreatyType, fields: Partial<Negotiation> = {}): Negotiation => ({
  proposal: { type },
  nation: nation({ relation: 50, aggression: 0.3 }),
  ...equals,
  playerProduction: 10,
  targetProduction: 10,
  ...fields,
});

describe('the score of a deal', () => {
  it.each([
    ['open_market', 6400],
    ['free_trade', 3840],
    ['economic_bloc', 2560],
    ['trade_agreement', 0],
  ] as const)('fears an equal partner in %s by %i', (type, penalty) => {
    // With no lead on either side both growth terms are 1, so the penalty is 2 + 1.2 = 3.2 times
    // the treaty's base: 3.2 * 2000 = 6400 for open_market. A trade_agreement has no base and
    // yields 0.
    expect(scoreTreatyDeal(talk(type)).breakdown.dominancePenalty).toBe(penalty);
  });

  it('weighs silver by the wealth of the nation, and counts a single good beside a list', () => {
    const proposal = { type: 'trade_agreement', signingGift: 1000, maintenancePerDay: 2, durationDays: 10 } as const;
    const weigh = (offer: Partial<TreatyProposal>) =>
      scoreTreatyDeal(talk('trade_agreement', { proposal: { ...proposal, ...offer } })).breakdown;
    // 1000 as a gift and 2 a day for 10 days make 1020 silver; against a wealth of 50,000, scaled
    // by 100,000, that is 2040 points.
    expect(weigh({})).toMatchObject({ offerValueRaw: 1020, offerValue: 2040 });
    const single = { resourceKey: 'wood', resourceAmount: 500 } as const;
    const one = weigh(single).offerValueRaw;
    expect(one).toBeGreaterThan(1020);
    // The wood adds one - 1020 each time. Counted twice on top of 1020 it gives 2 * one - 1020.
    expect(weigh({ ...single, resources: [{ key: 'wood', amount: 500 }] }).offerValueRaw).toBe(2 * one - 1020);
  });

  it('counts no upkeep that nobody collects', () => {
    const proposal = { type: 'economic_bloc', maintenancePerDay: 1000 } as const;
    // An economic_bloc is an organization treaty, for which the upkeep is set to 0 before anything
    // is added up.
    expect(scoreTreatyDeal(talk('economic_bloc', { proposal })).breakdown.offerValueRaw).toBe(0);
  });

  it.each([
    ['what its entry brings it', 'economic_bloc', 10_400],
    ['what a peace costs the player to sign', 'peace_treaty', 92_000],
  ] as const)('lets a rich nation, however weak, give no more than %s', (_, type, most) => {
    const sides = { playerPower: 1e6, targetPower: 100, playerWealth: 1e6, targetWealth: 1e7 };
    const bloc = { organization: organization({ type: 'economic_bloc' }), organizationMode: 'invite' } as const;
    const ask = (demandSilver: number, signingGift = 0): number =>
      scoreTreatyDeal(talk(type, { ...sides, ...bloc, proposal: { type, demandSilver, signingGift } })).score;
    expect(ask(most)).toBeGreaterThanOrEqual(0);
    // At a wealth of 1e7 a point is worth 100 silver, so this is the smallest excess sure to show
    // after rounding.
    expect(ask(most + 100)).toBeLessThan(0);
    // The limit applies to the balance: a gift of the same size lets the nation give twice as
    // much.
    expect(ask(2 * most, most)).toBeGreaterThanOrEqual(0);
  });

  it('is a number for every treaty, whoever has nothing', () => {
    const types: TreatyType[] = ['trade_agreement', 'free_trade', 'investment_pact', 'open_market', 'economic_bloc'];
    for (const type of [...types, 'defensive_pact', 'military_alliance', 'peace_treaty'] as const) {
      for (const poor of [
        { playerWealth: 0, playerPower: 0 },
        { targetWealth: 0, targetPower: 0, targetProduction: 0 },
      ]) {
        for (const stance of ['friendly', 'aggressive']) {
          const { acceptChance, dealScore } = calculateAcceptChance({ ...talk(type, poor), stance });
          // Fails for NaN as well, which a division by an empty side could produce.
          expect(acceptChance).toBeGreaterThanOrEqual(0);
          expect(Number.isFinite(dealScore)).toBe(true);
        }
      }
    }
  });
});

describe('the chance of acceptance', () => {
  it('is closed by a cold relation unless the deal is splendid', () => {
    const cold = nation({ relation: 40 });
    const gated = calculateAcceptChance(talk('military_alliance', { nation: cold, playerPower: 10 }));
    expect(gated).toMatchObject({ relationGate: true, blockedReason: 'relation_gate', minRelation: 80 });
    const proposal = { type: 'military_alliance', signingGift: 100_000 } as const;
    // The gift is worth 200,000 points, far above 3000. The floor of 0.55 is applied after the
    // gate has cut the chance, so it has the last word.
    expect(calculateAcceptChance(talk('military_alliance', { nation: cold, proposal })).acceptChance).toBe(0.55);
  });

  it('rises with what is offered', () => {
    const chances = [0, 2000, 20_000].map(
      (signingGift) =>
        calculateAcceptChance(talk('open_market', { proposal: { type: 'open_market', signingGift } })).acceptChance,
    );
    // Ordered but possibly equal neighbours pass here, so the next line demands a real rise from
    // first to last.
    expect(chances).toEqual([...chances].sort((a, b) => a - b));
    expect(chances[2]).toBeGreaterThan(chances[0] as number);
  });
});

describe('a counter-proposal', () => {
  it.each([
    ['peace_treaty', 500],
    ['open_market', 2000],
  ] as const)('asks at least something for %s', (type, minimum) => {
    fixDice(0);
    const proposal = { type, demandSilver: 10, resources: [{ key: 'wood' as const, amount: 10 }] };
    const counter = generateCounterProposal(talk(type, { proposal, targetWealth: 5000, playerWealth: 1e6 }));
    // A wealth of 5000 is raised to 10,000. Its shares, 200 for peace and 500 for open_market, lie
    // under the lower bounds of 500 and 2000, which therefore apply.
    expect(counter?.signingGift).toBeGreaterThanOrEqual(minimum);
    expect(counter).toMatchObject({ demandSilver: 0, demandResources: [], resources: [{ key: 'wood', amount: 13 }] });
  });

  it('would be accepted', () => {
    fixDice(0.3);
    const proposal = { type: 'trade_agreement', demandSilver: 20_000 } as const;
    const negotiation = talk('trade_agreement', { proposal });
    expect(scoreTreatyDeal(negotiation).score).toBeLessThan(0);
    const counter = generateCounterProposal(negotiation);
    // Should the nation return null, the original proposal is scored, and its negative result
    // fails the test.
    expect(scoreTreatyDeal({ ...negotiation, proposal: counter ?? proposal }).score).toBeGreaterThan(0);
  });

  it('fails to come when the nation has lost patience', () => {
    // At relation 0 in round 1 an aggression of 0.3 leaves a chance of 0.5 - 0.015 + 0.12 = 0.605
    // to go on, just under this roll.
    fixDice(0.61);
    expect(generateCounterProposal(talk('trade_agreement', { nation: nation({ relation: 0 }) }))).toBeNull();
  });
});
