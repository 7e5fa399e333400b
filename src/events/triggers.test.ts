/*
 * Checks when an event may come up, by running checkEventTriggerConditions on one sample country.
 * Each row holds the conditions, the expected answer and, where needed, members that replace those
 * of the country. Most limits are tried exactly at the country's figure or one step beyond it,
 * because both ends of a range are meant to pass.
 */
import { expect, it } from 'vitest';
import { nation } from '../testing/nation';
import type { EventContext, EventTriggerConditions } from './records';
import { checkEventTriggerConditions } from './triggers';

/**
 * Influence sums to 40 and wealth to 400, so peasants hold 30/40 = 0.75 of the one and 100/400 =
 * 0.25 of the other. Both totals are left out on purpose, which makes the check sum them itself;
 * soldiers and silver are absent to try the defaults.
 */
const COUNTRY: EventContext = {
  population: 100,
  epoch: 2,
  stability: 40,
  resources: { science: 50, food: 100 },
  buildings: { farm: 2 },
  popStructure: { peasant: 60, merchant: 5 },
  classApproval: { peasant: 40 },
  classInfluence: { peasant: 30, merchant: 10 },
  classWealth: { peasant: 100, merchant: 300 },
  classWealthDelta: { merchant: -5 },
  classIncome: { merchant: 12 },
};

// A given totalInfluence of 100 lowers the peasants' share to 30/100 = 0.3, below the 0.4 asked
// for, while a total of 0 is ignored and the share is 0.75 again.
it.each<[conditions: EventTriggerConditions | undefined, comesUp: boolean, country?: Partial<EventContext>]>([
  [undefined, true],
  [{ minPopulation: 100, minEpoch: 2, maxEpoch: 2, minScience: 50 }, true],
  [{ minPopulation: 101 }, false],
  [{ minPopulation: 0, minScience: 0 }, true, { population: 0, resources: {} }],
  [{ maxEpoch: 0 }, false],
  [{ maxEpoch: 0, minEpoch: 0 }, true, { epoch: 0 }],
  [{ minStability: 40, maxStability: 40 }, true],
  [{ maxStability: 39 }, false],
  // A famine doesn't strike full granaries.
  [{ resourcePercent: { food: { max: 99 } } }, false],
  [{ resourcePercent: { food: { max: 100 }, silver: { max: 0 } } }, true],
  [{ buildingConditions: { farm: { min: 2 } } }, true],
  [{ buildingConditions: { market: { min: 1 } } }, false],
  [{ hasVassal: true }, false, { nations: [nation(), nation({ vassalOf: 'player', isAnnexed: true })] }],
  [{ hasVassal: true }, true, { nations: [nation(), nation({ vassalOf: 'player' })] }],
  [
    { classConditions: { peasant: { minPop: 60, maxApproval: 40, minInfluenceShare: 0.75, maxWealthShare: 0.25 } } },
    true,
  ],
  [{ classConditions: { peasant: { minInfluenceShare: 0.4 } } }, false, { totalInfluence: 100 }],
  [{ classConditions: { peasant: { minInfluenceShare: 0.75 } } }, true, { totalInfluence: 0 }],
  [{ classConditions: { merchant: { maxWealthDelta: -5, minIncome: 12, minWealth: 300 } } }, true],
  [{ classConditions: { merchant: { maxWealthDelta: -6 } } }, false],
  // Nobody has asked them yet.
  [{ classConditions: { soldier: { minApproval: 50, maxApproval: 50, maxPop: 0 } } }, true],
  [{ classConditions: { peasant: { minPop: 1 }, soldier: { minInfluenceShare: 0.01 } } }, false],
])('%j: %s', (triggerConditions, comesUp, country) => {
  const event = { id: 'e', name: '事件', icon: '', description: '', options: [], triggerConditions };
  // The spread is shallow: an override such as an empty resources object replaces the whole stock
  // instead of merging with it.
  expect(checkEventTriggerConditions(event, { ...COUNTRY, ...country })).toBe(comesUp);
});
