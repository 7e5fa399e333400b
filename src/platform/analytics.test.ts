/*
 * Checks the ids and values that reach a service. The service is shared by the whole module, so
 * each test gets a fresh recorder and disconnects it afterwards. Only design events and dimensions
 * are recorded.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { setAnalyticsDimensions, setAnalyticsService, trackDiplomaticAction, trackTopAINations } from './analytics';

let sent: (string | number | undefined)[][] = [];
beforeEach(() => {
  sent = [];
  setAnalyticsService({
    design: (id, value) => void sent.push([id, value]),
    resourceSink() {},
    progression() {},
    error() {},
    dimensions: (values) => void sent.push(Object.values(values)),
  });
});
afterEach(() => setAnalyticsService(undefined));

// Every object inherits `constructor`, so that row proves that only the map's own entries count as
// known actions.
it.each([
  ['DECLARE-WAR', 'Diplomacy:DeclareWar:sea_kingdom'],
  ['finalize_peace', 'Diplomacy:Peace:sea_kingdom'],
  ['insult', 'Diplomacy:Action:insult:sea_kingdom'],
  ['constructor', 'Diplomacy:Action:constructor:sea_kingdom'],
])('names the diplomatic action %s', (action, id) => {
  trackDiplomaticAction(action, 'Sea Kingdom');
  expect(sent).toEqual([[id, undefined]]);
});

it('samples the five largest nations, rebels left out', () => {
  // The largest, 9, is the rebel one; 3 is sixth among the rest.
  const nations = [3, 9, 4, 8, 5, 7, 6].map((population) => ({
    id: `n${population}`,
    population,
    isRebelNation: population === 9,
  }));
  trackTopAINations(nations);
  expect(sent).toEqual([8, 7, 6, 5, 4].map((population) => [`AINation:Pop:n${population}`, population]));
});

it('leaves dimensions that it is not told as they are', () => {
  // Holds nothing but empty values, so the service must not be called.
  setAnalyticsDimensions({ difficulty: '', epoch: undefined });
  setAnalyticsDimensions({ epoch: 'feudal' });
  expect(sent).toEqual([['feudal']]);
});
