/*
 * Checks the scoring rules by calling the functions directly with small hand-made states. The
 * milestone cases feed the returned `updatedMilestones` into a second call, since paying only once
 * depends on the caller keeping that list. The emergence cases cover the price, the draw of
 * candidates and the conditions that change weights, mostly at the exact values where an answer
 * flips.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { seedDice } from '../testing/dice';
import { IDEOLOGIES } from './catalogue';
import {
  canTriggerEmergence,
  checkIdeologyMilestones,
  drawEmergenceCandidates,
  type EmergenceState,
  matchesWeightCondition,
  RARITY_RANK,
} from './score';

afterEach(() => vi.restoreAllMocks());

describe('milestones', () => {
  const war = { id: 'rome', warScore: -10, eventId: 'rome_40' };

  it('pay everything reached at once, and each once', () => {
    const current = { buildings: { farm: 160 }, population: 1700, tradeVolume: 500 };
    // 160 buildings pass 50 and 150, 1700 people pass 100, 400 and 1600, and a trade volume of 500
    // just meets its first step: 80 + 135 + 25 = 240.
    const first = checkIdeologyMilestones(current, {});
    expect(first.scoreGained).toBe(2 * 40 + 3 * 45 + 25);
    const again = checkIdeologyMilestones({ ...current, ideologyMilestones: first.updatedMilestones }, {});
    expect(again.scoreGained).toBe(0);
  });

  it('pay for the end of a war and for chains above the highest count', () => {
    const { scoreGained, updatedMilestones } = checkIdeologyMilestones(
      { completedChains: 5 },
      { completedChains: 3, warNations: [war] },
    );
    // A score of -10 makes the war a lost one, worth 30, and chains rising from 3 to 5 pay twice.
    expect(scoreGained).toBe(30 + 2 * 45);
    const later = { completedChains: 4, ideologyMilestones: updatedMilestones };
    expect(checkIdeologyMilestones(later, { completedChains: 5, warNations: [war] }).scoreGained).toBe(0);
    // The war is on both lists, so it is still being fought and pays nothing yet.
    expect(checkIdeologyMilestones({ warNations: [war] }, { warNations: [war] }).scoreGained).toBe(0);
  });
});

describe('an emergence', () => {
  const state: EmergenceState = { epoch: 9, stability: 50 };

  it('comes when the unspent score covers what the collection costs', () => {
    // With five ideologies owned the cost is 35 + 20 * 5 = 135, so 134 unspent points fall short
    // and 135 are enough.
    expect([canTriggerEmergence(234, 100, 5), canTriggerEmergence(235, 100, 5)]).toEqual([false, true]);
  });

  it('offers five different ideologies of eras reached, none that is complete, and a rare one after two skips', () => {
    seedDice(3);
    const complete = IDEOLOGIES.filter(({ rarity }) => rarity === 'common').map(({ id }) => ({ id, level: 3 }));
    // One lucky draw would prove little, so the rules are checked on fifty offers in a row.
    for (let draw = 0; draw < 50; draw += 1) {
      const offer = drawEmergenceCandidates({ ...state, epoch: 5 }, complete, 2);
      expect(new Set(offer.map(({ id }) => id)).size).toBe(5);
      expect(offer.every(({ unlockEpoch, rarity }) => unlockEpoch <= 5 && rarity !== 'common')).toBe(true);
      // The guaranteed pick is drawn before the others, which is why the first place is the one to
      // look at.
      expect(RARITY_RANK[offer[0]?.rarity ?? 'common']).toBeGreaterThanOrEqual(RARITY_RANK.rare);
    }
  });

  it('offers a small rest whole, with the level it would bring', () => {
    // Two open ideologies are fewer than the five places, so no dice are thrown and they come in
    // the order of the catalogue.
    const rest = ['humanism', 'deism'];
    const owned = IDEOLOGIES.map(({ id }) => ({ id, level: rest.includes(id) ? 2 : 3 }));
    const offer = drawEmergenceCandidates(state, owned);
    expect(offer.map(({ id, currentLevel, nextLevel, isUpgrade }) => [id, currentLevel, nextLevel, isUpgrade])).toEqual(
      [
        ['humanism', 2, 3, true],
        ['deism', 2, 3, true],
      ],
    );
  });

  it('takes a country without any order for an unstable one', () => {
    const unstable = { stabilityBelow: 30 };
    // A stability of 0 is a real value and matches; a missing one is judged as 50 and does not.
    const matches = [0, 29, 30, undefined].map((stability) =>
      matchesWeightCondition(unstable, { epoch: 3, stability }),
    );
    expect(matches).toEqual([true, true, false, false]);
  });

  it.each([
    ['during the two years after a war', { recentWar: true }, 720, true],
    ['no longer after them', { recentWar: true }, 721, false],
    ['without ten years of peace', { noPeacefulYears: 10 }, 3600, true],
    ['with ten years of peace', { noPeacefulYears: 10 }, 3601, false],
  ])('remembers wars: %s', (_, condition, daysSince, matches) => {
    const after = { ...state, daysElapsed: 5000, lastWarDay: 5000 - daysSince };
    expect(matchesWeightCondition(condition, after)).toBe(matches);
    // A country that has never been at war matches neither kind of condition, not even the one
    // about missing years of peace.
    expect(matchesWeightCondition(condition, { ...after, lastWarDay: null })).toBe(false);
  });
});
