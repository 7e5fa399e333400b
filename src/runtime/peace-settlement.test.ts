import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { createDiplomacyActions } from '../actions/diplomacy';
import type { GameStore } from '../state/game-store';
import { fixDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { handleEventOption } from './event-options';
import { editGame } from './game-edit';
import { answerPeaceSentences, WAR_MARKERS } from './war-markers';

beforeEach(() => {
  vi.useFakeTimers();
  fixDice(0);
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const ENEMY = nation({ id: 'enemy', name: '敌国', isAtWar: true, population: 10_000, wealth: 1_000_000, gdp: 1e6 });
const REBELS = { ...ENEMY, isRebelNation: true, rebellionStratum: 'peasant' } as const;

const propose = (store: GameStore) => createDiplomacyActions(store).handleDiplomaticAction('enemy', 'peace');

/** How the terms of a peace come before the player. */
const DIALOGS = {
  'the player proposes': propose,
  'rebels are offered': propose,
  'a beaten nation offers': (store: GameStore) =>
    answerPeaceSentences(editGame(store), '🤝 敌国 请求和平，愿意支付 70000 银币作为赔款。'),
  'a nation pities the player with': (store: GameStore) =>
    WAR_MARKERS.AI_MERCY_PEACE_OFFER?.(editGame(store), { nationId: 'enemy' }),
  'a winning nation dictates': (store: GameStore, warScore: number) =>
    WAR_MARKERS.AI_DEMAND_SURRENDER?.(editGame(store), { nationId: 'enemy', warScore }),
};

function look(store: GameStore) {
  const { resources, population, maxPopBonus, playerInstallmentPayment, nations } = store.getState();
  const { wealth, population: theirPeople, installmentPayment, openMarketUntil, tributeRate } = nations[0] ?? ENEMY;
  return {
    silver: resources.silver ?? 0,
    people: population,
    homes: maxPopBonus,
    dailyDebt: playerInstallmentPayment?.amount ?? 0,
    theirSilver: wealth,
    theirPeople,
    theirDailyDebt: installmentPayment?.amount ?? 0,
    openMarketUntil: openMarketUntil ?? 0,
    tribute: tributeRate ?? 0,
  };
}

type Changes = Partial<ReturnType<typeof look>>;

/** All that the dialog offers and that ends the war, each with what it moves. */
function tryAll(dialog: keyof typeof DIALOGS, warScore: number): Record<string, Changes> {
  const isRebellion = dialog === 'rebels are offered';
  const store = game({
    epoch: 5,
    population: 4000,
    popStructure: { peasant: 4000 },
    maxPopBonus: 5000,
    resources: { silver: 1_000_000 },
    nations: [{ ...(isRebellion ? REBELS : ENEMY), warScore, isPeaceRequesting: true }],
  });
  DIALOGS[dialog](store, warScore);
  const { resources, treasuryChangeLog: _, ...state } = store.getState();
  const before = look(store);
  const outcomes: Record<string, Changes> = {};
  for (const option of state.currentEvent?.options ?? []) {
    store.set(state);
    store.setResources(resources, { audit: false });
    handleEventOption(store, state.currentEvent?.id ?? '', option);
    if (store.getState().nations[0]?.isAtWar) continue;
    const changes = Object.entries(look(store)).map(([key, now]) => [key, now - before[key as keyof Changes]] as const);
    outcomes[option.id] = Object.fromEntries(changes.filter(([, change]) => change !== 0));
  }
  return outcomes;
}

it.each<[keyof typeof DIALOGS, number, Record<string, Changes>]>([
  [
    'the player proposes',
    600,
    {
      demand_annex: { people: 10_000, homes: 10_000, theirSilver: -1_000_000, theirPeople: -10_000 },
      demand_high: { silver: 252_000, theirSilver: -252_000 },
      demand_population: { people: 2500, homes: 2500, theirPeople: -2500 },
      demand_open_market: { openMarketUntil: 1095 },
      demand_vassal: { tribute: 0.1 },
      peace_only: {},
    },
  ],
  [
    'the player proposes',
    100,
    {
      demand_standard: { silver: 120_000, theirSilver: -120_000 },
      demand_installment: { theirDailyDebt: 384 },
      demand_population: { people: 800, homes: 800, theirPeople: -800 },
    },
  ],
  [
    'the player proposes',
    10,
    {
      pay_moderate: { silver: -60_000, theirSilver: 60_000 },
      pay_installment_moderate: { dailyDebt: 192 },
      peace_only: {},
    },
  ],
  [
    'the player proposes',
    -100,
    {
      pay_standard: { silver: -120_000, theirSilver: 120_000 },
      pay_installment: { dailyDebt: 384 },
      offer_population: { people: -400, homes: -400, theirPeople: 400 },
    },
  ],
  [
    'the player proposes',
    -300,
    {
      pay_high: { silver: -180_000, theirSilver: 180_000 },
      pay_installment: { dailyDebt: 576 },
      offer_population: { people: -600, homes: -600, theirPeople: 600 },
    },
  ],
  [
    'a beaten nation offers',
    600,
    {
      annex: { people: 10_000, homes: 10_000, theirSilver: -1_000_000, theirPeople: -10_000 },
      demand_vassal: { tribute: 0.1 },
      demand_more: { silver: 180_000, theirSilver: -180_000 },
      demand_population: { people: 2000, homes: 2000, theirPeople: -2000 },
      demand_installment: { theirDailyDebt: 576 },
      accept_standard: { silver: 70_000, theirSilver: -70_000 },
    },
  ],
  [
    'a beaten nation offers',
    200,
    {
      demand_vassal: { tribute: 0.1 },
      demand_more: { silver: 180_000, theirSilver: -180_000 },
      demand_installment: { theirDailyDebt: 576 },
      demand_population: { people: 1200, homes: 1200, theirPeople: -1200 },
      demand_open_market: { openMarketUntil: 1095 },
      accept_standard: { silver: 70_000, theirSilver: -70_000 },
    },
  ],
  ['a beaten nation offers', 10, { accept: { silver: 70_000, theirSilver: -70_000 } }],
  ['a nation pities the player with', -100, { accept: {} }],
  // What the player hands over here is gone: the victor's accounts know nothing of it.
  [
    'a winning nation dictates',
    -300,
    {
      pay_high: { silver: -180_000 },
      pay_installment: { dailyDebt: 576 },
      offer_population: { people: -600, homes: -600 },
    },
  ],
  [
    'a winning nation dictates',
    -100,
    {
      pay_standard: { silver: -120_000 },
      pay_installment: { dailyDebt: 384 },
      offer_population: { people: -400, homes: -400 },
    },
  ],
  ['a winning nation dictates', -10, { pay_moderate: { silver: -60_000 }, pay_installment: { dailyDebt: 192 } }],
  // Beaten rebels give nothing, but half of them come back.
  [
    'rebels are offered',
    600,
    {
      demand_annex: { people: 5000 },
      demand_high: { people: 5000 },
      demand_population: { people: 5000 },
      demand_open_market: { people: 5000 },
      demand_vassal: { people: 5000 },
      peace_only: {},
    },
  ],
  [
    'rebels are offered',
    100,
    { demand_standard: { people: 5000 }, demand_installment: { people: 5000 }, demand_population: { people: 5000 } },
  ],
  [
    'rebels are offered',
    10,
    { pay_moderate: { silver: -60_000 }, pay_installment_moderate: { dailyDebt: 192 }, peace_only: {} },
  ],
  [
    'rebels are offered',
    -100,
    { pay_standard: { silver: -120_000 }, pay_installment: { dailyDebt: 384 }, offer_population: {} },
  ],
  [
    'rebels are offered',
    -300,
    { pay_high: { silver: -180_000 }, pay_installment: { dailyDebt: 576 }, offer_population: {} },
  ],
])('%s, at a war score of %i, these terms', (dialog, warScore, terms) => {
  expect(tryAll(dialog, warScore)).toEqual(terms);
});
