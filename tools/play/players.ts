import { getCoalitionChangeCost } from '../../src/actions/coalition';
import type { GameActions } from '../../src/actions/game-actions';
import { quoteTech } from '../../src/actions/research';
import type { StratumId } from '../../src/content/records';
import { TECHS } from '../../src/content/techs';
import { getEligibleCoalitionStrata } from '../../src/government/legitimacy';
import { pickOne } from '../../src/platform/dice';
import type { GameStore } from '../../src/state/game-store';
import { buildWhatIsShort, closeIdleWork, getNextEra, type Savings } from './building';
import { raiseArmy, seekPeace, trade, wageWars } from './warfare';

/** Somebody who plays with the player's own actions and nothing else. */
export type Player = (store: GameStore, actions: GameActions) => void;

/** A person looks around about once a month: half a minute at the usual speed. */
const DAYS_BETWEEN_ROUNDS = 30;
const LONGEST_WAIT_DAYS = 45;
const ANSWERS_A_DAY = 5;
const PATIENCE_IN_WAR_DAYS = 60;
/** Who rules needs this share of the influence. */
const RULING_SHARE = 0.65;

/** Learns what it can pay and enters the next era when it may. Returns what is to be saved for it. */
function research(store: GameStore, actions: GameActions): Savings {
  const game = store.getState();
  const { techsUnlocked, taxes } = game;
  const [next] = TECHS.filter(
    ({ id, epoch, prerequisites = [] }) =>
      epoch <= game.epoch &&
      !techsUnlocked.includes(id) &&
      prerequisites.every((other) => techsUnlocked.includes(other)),
  ).sort((one, other) => (one.cost.science ?? 0) - (other.cost.science ?? 0));
  const { goal, isNear } = getNextEra(game);
  // The last technologies of an age wait until the next one is paid.
  if (isNear) {
    if (actions.canUpgradeEpoch() && (game.resources.food ?? 0) > (goal.food ?? 0) * 0.98) actions.upgradeEpoch();
    else return goal;
  }
  const answer = next && quoteTech(next.id, game);
  if (next && answer?.ok) actions.researchTech(next.id);
  // Growth pays for learning: only a price that is nearly there is worth waiting for.
  const isClose = answer && !answer.ok && answer.quote?.missing === 'silver';
  return isClose && answer.quote && answer.quote.silver < taxes.total * LONGEST_WAIT_DAYS
    ? { silver: answer.quote.silver }
    : {};
}

/** A government of the strata that weigh most, once the old one has lost the country. */
function formGovernment(store: GameStore, actions: GameActions): void {
  const { legitimacy, popStructure, classInfluence, classApproval, totalInfluence, resources } = store.getState();
  const price = getCoalitionChangeCost(resources.silver ?? 0);
  if (legitimacy >= 40 || (resources.silver ?? 0) < price * 1.3) return;
  const weigh = (id: StratumId): number => (classInfluence[id] ?? 0) * ((classApproval[id] ?? 50) < 40 ? 0.3 : 1);
  const members: StratumId[] = [];
  let share = 0;
  for (const id of getEligibleCoalitionStrata(popStructure).sort((one, other) => weigh(other) - weigh(one))) {
    if (share >= RULING_SHARE) break;
    members.push(id);
    share += (classInfluence[id] ?? 0) / Math.max(1, totalInfluence);
  }
  actions.changeRulingCoalition(members, price);
}

function answerDialogs(store: GameStore, actions: GameActions): void {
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
    actions.handleEventOption(event.id, pickOne(open));
  }
}

/** A handful of people without wood can't build what they need to get it. */
function lendAHand(store: GameStore, actions: GameActions): void {
  const { population, resources } = store.getState();
  if (population < 30 && (resources.wood ?? 0) < 60) actions.manualGather({ clientX: 0, clientY: 0 });
}

const govern: Player = (store, actions) => {
  answerDialogs(store, actions);
  lendAHand(store, actions);
  const { daysElapsed } = store.getState();
  if (daysElapsed % DAYS_BETWEEN_ROUNDS !== 0) return;
  const savings = research(store, actions);
  formGovernment(store, actions);
  closeIdleWork(store, actions);
  buildWhatIsShort(store, actions, savings);
};

/** Builds and learns in peace. */
const steady: Player = (store, actions) => {
  if (store.getState().daysElapsed % DAYS_BETWEEN_ROUNDS === 0) seekPeace(store, actions, PATIENCE_IN_WAR_DAYS);
  govern(store, actions);
};

/** Arms, fights and trades besides. */
const bold: Player = (store, actions) => {
  if (store.getState().daysElapsed % 10 === 0) {
    raiseArmy(store, actions);
    wageWars(store, actions);
    trade(store, actions);
  }
  govern(store, actions);
};

export const PLAYERS: Readonly<Record<string, Player>> = { idle: () => {}, steady, bold };
