/*
 * Checks the figures behind the army screens against states built in memory, without drawing
 * anything. Most tests take a plain state from `country`, change a few fields and compare what the
 * recruiting, summary and power functions return with numbers worked out by hand. Two tests use
 * the game's own rules as the yardstick instead: an offer must ask the price that quoteRecruits
 * names, and the upkeep forecast must equal what playDay then books.
 */
import { expect, it } from 'vitest';
import { getLoopMemory } from '../../runtime/current-memory';
import { showFirstView } from '../../runtime/day-input';
import { playDay } from '../../runtime/play-day';
import { quoteRecruits } from '../../runtime/training-orders';
import type { GameState } from '../../state/game-state';
import { game } from '../../testing/game';
import { nation } from '../../testing/nation';
import { createCorps } from '../../war/corps';
import type { MilitaryQueueEntry } from '../../war/records';
import { UNIT_TYPES } from '../../war/units';
import { getArmyExpense, listUpkeep, summarizeArmy, summarizeQueue } from './army-figures';
import { estimateCorpsPower } from './corps-figures';
import { listUnits, offerRecruits } from './recruits';

const RICH = { food: 1e6, wood: 1e6, silver: 1e6, copper: 1e6 };
/**
 * Fields given by a test replace the default barracks and riches whole: `resources: {}` means no
 * goods at all, not the rich stock with nothing changed. isAtWar is laid on top of the store's
 * state.
 */
const country = ({ treasuryChangeLog, ...fields }: Partial<GameState> = {}) => ({
  ...game({ buildings: { barracks: 1 }, resources: RICH, ...fields }).getState(),
  isAtWar: false,
});

// Several rows break more than one condition, which fixes the order of the answers: epoch, then
// obsolescence, goods, silver and last the capacity. The row without goods also has 0 silver, for
// instance, but must name the wood.
it.each<[string, number, Partial<GameState>, string]>([
  ['', 1, {}, ''],
  ['too early', 1, { resources: {} }, '需要升级到 青铜时代'],
  ['out of date', 1, { epoch: 3, resources: {} }, '该兵种已淘汰，无法继续招募'],
  ['without goods', 10, { resources: { ...RICH, wood: 599, silver: 0 } }, '资源不足：缺少 木材'],
  ['without silver', 1, { resources: { ...RICH, silver: 10 }, buildings: {} }, '银币不足：需要 '],
  ['without barracks', 1, { buildings: {} }, '军事容量不足（0+1/0），需要建造更多兵营'],
])('says why a unit can not be recruited: %s', (when, count, fields, reason) => {
  const unit = when === 'too early' ? UNIT_TYPES.spearman : UNIT_TYPES.militia;
  const { obstacle } = offerRecruits(unit, count, country(fields));
  // Any string contains the empty one, so toContain would pass whatever the obstacle was; the good
  // case needs an exact comparison.
  if (reason === '') expect(obstacle).toBe('');
  else expect(obstacle).toContain(reason);
});

it('offers recruits at the price that the recruiting takes', () => {
  const state = country();
  // Infantry at 40% off. The rest of the rules is copied, so the two offers below differ by this
  // modifier and the stock of wood, and only the former can move the price.
  const ideologyRuleMods = { ...state.modifiers.ideologyRuleMods, recruitCostMod: { infantry: -0.4 } };
  const cheap = {
    ...state,
    modifiers: { ...state.modifiers, ideologyRuleMods } as GameState['modifiers'],
    resources: { ...RICH, wood: 36 },
  };
  const { silver, obstacle } = offerRecruits(UNIT_TYPES.militia, 1, cheap);
  expect(obstacle).toBe('');
  expect(silver).toBe(quoteRecruits('militia', 1, cheap).price?.silver);
  expect(silver).toBeLessThan(offerRecruits(UNIT_TYPES.militia, 1, state).silver);
});

it('keeps a unit that is out of date in sight as long as there are any', () => {
  // At epoch 3 militia is out of date, so it is listed only while the army holds some. The
  // spearman is still current and needs no such reason.
  const idsOf = (militia: number) => listUnits(3, { militia }).map(({ id }) => id);
  expect(idsOf(0)).not.toContain('militia');
  expect(idsOf(1)).toContain('militia');
  expect(idsOf(0)).toContain('spearman');
});

const batch = (fields: Partial<MilitaryQueueEntry> = {}): MilitaryQueueEntry => ({
  unitId: 'militia',
  count: 2,
  status: 'waiting',
  totalTime: 2,
  remainingTime: 2,
  ...fields,
});

// 3 in the army and 5 in the player's corps make 8 units; the equal corps marked isAI adds
// nothing. The queue holds 2 waiting and 1 in training, so 8 + 3 = 11 places are used.
it('counts everybody who needs a place: the army, the corps and the queue', () => {
  const corps = { ...createCorps(), units: { militia: 5 } };
  const state = country({
    army: { militia: 3 },
    militaryCorps: [corps, { ...corps, isAI: true }],
    militaryQueue: [batch(), batch({ status: 'training', count: 1 })],
  });
  expect(summarizeArmy(state)).toMatchObject({
    units: 8,
    inCorps: 5,
    placesUsed: 11,
    queued: 3,
    training: 1,
    activePeople: 8,
  });
});

// Farms don't matter, and without barracks 5 a day remain. Growth flattens out: 8 barracks give
// 12, but 1000 only 29.
it.each([
  [{}, 5],
  [{ barracks: 1, farm: 9 }, 5],
  [{ barracks: 8 }, 12],
  [{ barracks: 1000 }, 29],
  [{ barracks: 1e7 }, 50],
])('with %o so many recruits a day can be trained: %i', (buildings, capacity) => {
  expect(summarizeArmy(country({ buildings })).trainingCapacity).toBe(capacity);
});

it('rates a corps without a general lower in attack', () => {
  // Only what the estimate reads is filled in, hence the cast.
  const state = {
    epoch: 0,
    modifiers: { sources: { militaryBonus: 0.5 }, ideologyRuleMods: { unitAttackMod: { _global: 0.1 } } },
  } as unknown as GameState;
  const { attack, defense } = UNIT_TYPES.militia;
  const powers = [true, false].map((isLed) => estimateCorpsPower({ militia: 1000 }, isLed, state));
  // 1500 is 1000 militia raised by the military bonus of 0.5. The attack modifier of 0.1 gives the
  // factor 1.1, and a missing general takes 0.15 off it; defense is the same in both.
  expect(powers).toEqual([1.1, 0.95].map((factor) => Math.round(1500 * (factor * attack + defense))));
});

it('names the upkeep that a day takes, in war and right after loading, too', () => {
  const enemy = nation({ isAtWar: true });
  // Nobody here has heard of iron or gunpowder.
  const resources = { ...RICH, iron: 1e6, gunpowder: 1e6 };
  const store = game({ army: { militia: 10, arquebus: 5 }, resources, difficulty: 'hard', nations: [enemy] });
  // A changed food price shows whether the forecast goes by the market of the moment.
  const prices = { ...store.getState().market.prices, food: 9 };
  store.set({ market: { ...store.getState().market, prices } });
  showFirstView(store, getLoopMemory(store));
  // The forecast is made from the state as it stands before playDay, which moves the store on.
  // Taken afterwards, it would describe the following day and not the one that was charged.
  const loaded = { ...store.getState(), isAtWar: true };
  const rows = listUpkeep(loaded);
  playDay(store);
  const { dailyMilitaryExpense } = store.getState();
  expect(getArmyExpense(loaded).dailyExpense).toBeCloseTo(dailyMilitaryExpense?.dailyExpense ?? 0);
  expect(rows.reduce((sum, { value }) => sum + value, 0)).toBeCloseTo(dailyMilitaryExpense?.resourceCost ?? 0);
  // The day's record of consumption lists goods alone, so the silver row has to be left out before
  // comparing.
  const goods = rows.filter(({ resource }) => resource !== 'silver');
  expect(Object.fromEntries(goods.map(({ resource, amount }) => [resource, amount]))).toEqual(
    dailyMilitaryExpense?.resourceConsumption,
  );
});

it('sums up a queue of more than twenty batches behind its first five', () => {
  const queue = Array.from({ length: 20 }, () => batch());
  expect(summarizeQueue(queue).shown).toHaveLength(20);
  // Of 21 batches 5 are shown and 16 summed up: 15 of militia with 2 each make 30, and the 7
  // archers bring it to 37.
  const { shown, laterUnits, later } = summarizeQueue([...queue, batch({ unitId: 'archer', count: 7 })]);
  expect([shown.length, laterUnits, later]).toEqual([5, 37, { militia: 30, archer: 7 }]);
});
