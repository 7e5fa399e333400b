import { quoteBuildings } from '../../src/actions/building-costs';
import { getCoalitionChangeCost } from '../../src/actions/coalition';
import type { GameActions } from '../../src/actions/game-actions';
import type { StratumId } from '../../src/content/records';
import { STRATUM_IDS } from '../../src/content/strata';
import type { EventOption } from '../../src/events/records';
import { getEligibleCoalitionStrata } from '../../src/government/legitimacy';
import { pickOne } from '../../src/platform/dice';
import { getMilitaryCapacity, getMilitarySize, quoteRecruits } from '../../src/runtime/training-orders';
import type { GameState } from '../../src/state/game-state';
import type { GameStore } from '../../src/state/game-store';
import { getAvailableUnits } from '../../src/war/units';
import { buildWhatIsShort, closeIdleWork, closeWhatNobodyBuys } from './building';
import { calmStrata, chooseCalm } from './calming';
import { befriend } from './diplomacy';
import { research } from './learning';
import {
  adjustTaxes,
  guardStocks,
  isPressed,
  isRestless,
  relieveTaxes,
  subsidizeGoal,
  taxSales,
  VILLAGE,
} from './taxing';
import { upgradeWhatPays } from './upgrading';
import {
  choosePeace,
  defend,
  dismissUnpayable,
  getWarChest,
  isThreatened,
  raiseArmy,
  seekPeace,
  trade,
  wageWars,
} from './warfare';
import { isTreasuryFull } from './works';

/** Somebody who plays with the player's own actions and nothing else. */
export type Player = (store: GameStore, actions: GameActions) => void;

/** A person looks around every ten seconds at the usual speed. */
const DAYS_BETWEEN_ROUNDS = 10;
const DAYS_BETWEEN_TAX_CHANGES = 90;
/** What closes needs time to send its people elsewhere. */
const DAYS_BETWEEN_CLOSURES = 30;
const ANSWERS_A_DAY = 5;
/** Of the treasury and of the people: what an answer may cost while there is a milder one. */
const BEARABLE_COST = 0.5;
const BEARABLE_LOSS = 0.04;
const PATIENCE_IN_WAR_DAYS = 20;
/** Nobody waits long to ask an enemy again who stands in the country. */
const DAYS_BETWEEN_OFFERS = 3;
const YEAR_DAYS = 360;
/** Who rules needs this share of the influence. */
const RULING_SHARE = 0.65;
/** And with this he may do without those who would be unhappy in the government. */
const LAWFUL_SHARE = 0.42;

/**
 * A government of the strata that weigh most, once the old one has lost the country or one of its own: who rules
 * expects to live better, and may be content as soon as he doesn't.
 */
function formGovernment(store: GameStore, actions: GameActions): void {
  const game = store.getState();
  const {
    legitimacy,
    popStructure,
    classInfluence,
    classApproval,
    totalInfluence,
    resources,
    rulingCoalition,
    daysElapsed,
  } = game;
  const price = getCoalitionChangeCost(resources.silver ?? 0);
  const isDue =
    legitimacy < 40 || (daysElapsed % YEAR_DAYS === 0 && rulingCoalition.some((id) => isRestless(game, id)));
  if (!isDue || (resources.silver ?? 0) < price * 1.3) return;
  const weigh = (id: StratumId): number =>
    (classInfluence[id] ?? 0) * (isRestless(game, id) ? 0.1 : (classApproval[id] ?? 50) < 40 ? 0.3 : 1);
  const members: StratumId[] = [];
  let share = 0;
  for (const id of getEligibleCoalitionStrata(popStructure).sort((one, other) => weigh(other) - weigh(one))) {
    if (share >= (isRestless(game, id) ? LAWFUL_SHARE : RULING_SHARE)) break;
    members.push(id);
    share += (classInfluence[id] ?? 0) / Math.max(1, totalInfluence);
  }
  actions.changeRulingCoalition(members, price);
}

/** An answer after which every nation likes the country so much less, or is more warlike, brings wars for decades. */
const WORLDWIDE_ANGER = -10;

const angersTheWorld = ({ nationRelation, nationAggression }: EventOption['effects']): boolean =>
  Number(nationRelation?.all ?? 0) < WORLDWIDE_ANGER || Number(nationAggression?.all ?? 0) > 0;

/** Whether the country can take the worst that may come of an answer. */
function isBearable({ resources: { silver = 0 }, population }: GameState, option: EventOption): boolean {
  return [option, ...(option.randomEffects ?? [])].every(({ effects }) => {
    const paid = -(effects.resources?.silver ?? 0) - silver * (effects.resourcePercent?.silver ?? 0);
    const lost = -(effects.population ?? 0) - population * (effects.populationPercent ?? 0);
    return paid <= silver * BEARABLE_COST && lost <= population * BEARABLE_LOSS && !angersTheWorld(effects);
  });
}

/** `isGenerous`: he hears whoever grumbles, and pays him. */
function answerDialogs(store: GameStore, actions: GameActions, isGenerous: boolean): void {
  const { festivalModal, pendingIdeologyEmergence } = store.getState();
  if (festivalModal) actions.closeAnnualReport();
  const [idea] = pendingIdeologyEmergence?.candidates ?? [];
  if (idea) {
    actions.acceptIdeologyOffer(idea.id);
    actions.equipIdeology(idea.id);
  }
  for (let answered = 0; answered < ANSWERS_A_DAY; answered += 1) {
    const event = store.getState().currentEvent;
    const open = event?.options.filter(({ id, disabled }) => !disabled && id !== 'cancel') ?? [];
    if (!event || open.length === 0) return;
    const bearable = open.filter((option) => isBearable(store.getState(), option));
    const wise = choosePeace(event, open) ?? (isGenerous ? chooseCalm(event, bearable) : undefined) ?? bearable;
    actions.handleEventOption(event.id, pickOne(wise.length > 0 ? wise : open));
  }
}

/** A handful of people without silver can't build what they live on. */
function lendAHand(store: GameStore, actions: GameActions): void {
  const { population, resources } = store.getState();
  if (population < 30 && (resources.silver ?? 0) < 60) actions.gatherSilver({ clientX: 0, clientY: 0 });
}

function govern(store: GameStore, actions: GameActions, isGenerous = true): void {
  answerDialogs(store, actions, isGenerous);
  lendAHand(store, actions);
  const { daysElapsed } = store.getState();
  if (daysElapsed % DAYS_BETWEEN_ROUNDS !== 0) return;
  const warChest = getWarChest(store.getState());
  const isShort = (store.getState().resources.silver ?? 0) < warChest;
  const savings = isShort ? {} : research(store, actions, DAYS_BETWEEN_ROUNDS);
  savings.silver = (savings.silver ?? 0) + warChest;
  if (daysElapsed % DAYS_BETWEEN_TAX_CHANGES === 0) {
    adjustTaxes(store, actions);
    if (isPressed(store.getState()) || isTreasuryFull(store.getState())) taxSales(store, actions);
    closeWhatNobodyBuys(store, actions);
  }
  formGovernment(store, actions);
  if (daysElapsed % DAYS_BETWEEN_CLOSURES === 0) {
    closeIdleWork(store, actions);
    guardStocks(store, actions);
    subsidizeGoal(store, actions);
  }
  buildWhatIsShort(store, actions, savings);
  upgradeWhatPays(store, actions, savings);
}

/** The guard of a peaceful country. */
const GUARD = { shareUnderArms: 0.04, shareForPay: 0.12 };
/** Builds and learns in peace, behind a guard once somebody wishes the country ill. */
const steady: Player = (store, actions) => {
  const { daysElapsed } = store.getState();
  if (daysElapsed % DAYS_BETWEEN_ROUNDS === 0) {
    dismissUnpayable(store, actions, GUARD);
    if (isThreatened(store.getState())) raiseArmy(store, actions, GUARD);
    defend(store, actions);
    calmStrata(store, actions);
    relieveTaxes(store, actions);
  }
  if (daysElapsed % DAYS_BETWEEN_OFFERS === 0) seekPeace(store, actions, PATIENCE_IN_WAR_DAYS);
  govern(store, actions);
};

const ARMY = { shareUnderArms: 0.04, shareForPay: 0.3 };

/** Arms, fights and trades besides. */
const bold: Player = (store, actions) => {
  if (store.getState().daysElapsed % 10 === 0) {
    dismissUnpayable(store, actions, ARMY);
    raiseArmy(store, actions, ARMY);
    wageWars(store, actions);
    trade(store, actions);
    calmStrata(store, actions);
    relieveTaxes(store, actions);
  }
  govern(store, actions);
};

/** A guard that stands before anybody is an enemy. */
const STANDING_GUARD = { shareUnderArms: 0.03, shareForPay: 0.15 };

/** Makes friends of the neighbours while they can be won, is armed in time, and taxes what people buy. */
const careful: Player = (store, actions) => {
  const { daysElapsed } = store.getState();
  if (daysElapsed % DAYS_BETWEEN_ROUNDS === 0) {
    befriend(store, actions);
    if (store.getState().population > VILLAGE) raiseArmy(store, actions, STANDING_GUARD);
  }
  if (daysElapsed % DAYS_BETWEEN_TAX_CHANGES === 0) taxSales(store, actions);
  steady(store, actions);
};

/** Builds like the others, but keeps three soldiers, takes 45 % of what everybody earns, and gives none of it back. */
const greedy: Player = (store, actions) => {
  const game = store.getState();
  if (game.daysElapsed % DAYS_BETWEEN_ROUNDS === 0) {
    if (game.population > 80 && getMilitarySize(game) < 3) {
      if (getMilitaryCapacity(game.buildings) < 3) {
        if (!quoteBuildings('barracks', 1, game)?.missing) actions.buyBuilding('barracks', 1);
      } else {
        const unit = getAvailableUnits(game.epoch).find((id) => quoteRecruits(id, 1, game).ok);
        if (unit) actions.recruitUnit(unit, { count: 1, silent: true });
      }
    }
    seekPeace(store, actions, PATIENCE_IN_WAR_DAYS);
  }
  govern(store, actions, false);
  actions.setTaxRates('head', Object.fromEntries(STRATUM_IDS.map((id) => [id, 0.45])));
};

export const PLAYERS: Readonly<Record<string, Player>> = { idle: () => {}, steady, careful, bold, greedy };
