import type { PerStratum, StratumId } from '../content/records';
import { getStratumName } from '../content/strata';
import * as uprisings from '../government/rebellion/uprising-events';
import type { OrganizationAction } from '../government/records';
import { getOrganizationStage, getRebellionPhaseForStage, withOrganization } from '../government/strata/organization';
import { resolveOrganizationAction } from '../government/strata/organization-actions';
import * as analytics from '../platform/analytics';
import { toFiniteNumber } from '../platform/numbers';
import type { GameStore } from '../state/game-store';
import { buryTroopsAtHome, getTroopsAtHome } from '../war/player-army';
import { calculateArmyPower } from '../war/power';
import { sumUnitCounts } from '../war/units';
import type { Nation } from '../world/records';
import { mergeReplenishQueues, subtractUnits } from './corps-losses';
import { triggerDiplomaticEvent } from './event-queue';
import { editGame, type GameEdit } from './game-edit';
import { cleanupWarRuntimeState } from './war-runtime';

/** The dialog that led to the end of a rebellion closes first. */
const END_EVENT_DELAY_MS = 200;

/** Every kind of unit loses its share, rounded up. Corps remember whom they miss, as after a battle. */
function loseSoldiers(edit: GameEdit, losses: number): void {
  if (!(losses > 0)) return;
  const { game } = edit;
  const troops = getTroopsAtHome(game);
  const share = Math.min(1, losses / Math.max(1, sumUnitCounts(troops)));
  const fallen = Object.fromEntries(Object.entries(troops).map(([id, count]) => [id, Math.ceil(count * share)]));
  const { army, militaryCorps } = buryTroopsAtHome(game, fallen);
  const corps = new Map(militaryCorps.map((one) => [one.id, one]));
  const gaps = Object.fromEntries(
    game.militaryCorps.map(({ id, units }) => [id, subtractUnits(units, corps.get(id)?.units ?? {})]),
  );
  edit.set({ army, militaryCorps, corpsReplenishQueue: mergeReplenishQueues(game.corpsReplenishQueue, gaps, corps) });
}

/** A rebel government that is gone leaves no battle behind it. */
export function removeRebelNation(edit: GameEdit, nationId: string, reason: string): void {
  cleanupWarRuntimeState(edit, nationId, reason);
  edit.set({ nations: edit.game.nations.filter(({ id }) => id !== nationId) });
}

/** The player's answer to an organised stratum. */
export function handleRebellionAction(
  store: GameStore,
  action: OrganizationAction,
  stratum: StratumId,
  extra: Partial<Nation> = {},
): void {
  if (!stratum) return;
  analytics.trackRebellionAction(action, stratum);
  const edit = editGame(store);
  const { epoch, modifiers, rebellionStates, classApproval, classInfluence, totalInfluence } = edit.game;
  const troops = getTroopsAtHome(edit.game);
  const { sources, ideologyRuleMods } = modifiers;
  const power = calculateArmyPower(troops, epoch, toFiniteNumber(sources?.militaryBonus), 50, ideologyRuleMods);
  const before = rebellionStates[stratum];
  const influenceShare = toFiniteNumber(classInfluence[stratum]) / (totalInfluence || 1);
  const outcome = resolveOrganizationAction(action, stratum, { ...before, influenceShare }, troops, power / 100);
  const { success, playerLosses, rebelLosses, updatedOrganization, pauseDays, approvalChange, message } = outcome;

  if (updatedOrganization !== undefined || pauseDays > 0) {
    const organization = updatedOrganization ?? before?.organization ?? 0;
    const state = withOrganization(before, organization);
    const phase = outcome.newPhase ?? getRebellionPhaseForStage(getOrganizationStage(organization));
    edit.set({
      rebellionStates: { ...rebellionStates, [stratum]: { ...state, phase, organizationPaused: pauseDays } },
    });
  }
  switch (action) {
    case 'investigate':
      edit.ask(uprisings.createInvestigationResultEvent(stratum, success, success ? '骚动还只有苗头。' : null));
      return;
    case 'arrest':
      if (!success) loseSoldiers(edit, playerLosses);
      edit.ask(uprisings.createArrestResultEvent(stratum, success));
      return;
    case 'suppress':
      loseSoldiers(edit, playerLosses);
      if (success && extra.id) removeRebelNation(edit, extra.id, 'rebellion_suppressed');
      edit.ask(uprisings.createSuppressionResultEvent(stratum, success, playerLosses, rebelLosses));
      return;
    case 'accept_war':
      edit.log(`⚔️ 你接受了与${getStratumName(stratum)}叛军的战争。`);
      return;
    default:
      if (approvalChange > 0) {
        const approval = Math.min(100, toFiniteNumber(classApproval[stratum], 50) + approvalChange);
        edit.set({ classApproval: { ...classApproval, [stratum]: approval } });
      }
      if (message) edit.log(message);
  }
}

const addStability = (edit: GameEdit, points: number): void =>
  edit.set({ stability: Math.min(100, Math.max(0, toFiniteNumber(edit.game.stability, 50) + points)) });

/** A war against a rebel government is over. After a victory half of its people come back. */
export function handleRebellionWarEnd(store: GameStore, rebelNationId: string, victory: boolean): void {
  const edit = editGame(store);
  const rebels = edit.game.nations.find(({ id }) => id === rebelNationId);
  if (!rebels?.isRebelNation) return;
  const event = uprisings.createRebellionEndEvent(rebels, victory, edit.game.resources.silver, (answer) => {
    if (answer === 'end_celebrate') {
      addStability(edit, 15);
      edit.changeStock('culture', 50, 'rebellion_end_celebrate');
    } else {
      addStability(edit, answer === 'end_rebuild' ? 5 : -20);
    }
  });
  removeRebelNation(edit, rebelNationId, victory ? 'rebellion_defeated' : 'rebellion_lost');
  calmRebels(edit, rebels, victory ? 15 : 40);
  if (victory) welcomeBack(edit, rebels, (number, name) => `${number}名${name}回归了你的统治。`);
  const { loadCount } = store;
  setTimeout(() => {
    if (store.loadCount === loadCount) triggerDiplomaticEvent(store, event);
  }, END_EVENT_DELAY_MS);
}

/** Who rose: those who rose together also make their peace together. */
function listRebelStrata({ coalitionStrata, rebellionStratum }: Nation): readonly StratumId[] {
  if (coalitionStrata && coalitionStrata.length > 0) return coalitionStrata;
  return rebellionStratum ? [rebellionStratum] : [];
}

export function calmRebels(edit: GameEdit, rebels: Nation, organization: number): void {
  const states = { ...edit.game.rebellionStates };
  for (const id of listRebelStrata(rebels)) {
    states[id] = { ...withOrganization(states[id], organization), dissatisfactionDays: 0, organizationPaused: 0 };
  }
  edit.set({ rebellionStates: states });
}

/** Splits people or silver among strata by their people; evenly when they have none. */
export function shareByPeople(
  amount: number,
  strata: readonly StratumId[],
  people: PerStratum,
): (readonly [StratumId, number])[] {
  const total = strata.reduce((sum, id) => sum + (people[id] ?? 0), 0);
  return strata.map((id) => [
    id,
    Math.floor(total > 0 ? (amount * (people[id] ?? 0)) / total : amount / strata.length),
  ]);
}

/** Half of the rebels return to the strata they came from. */
export function welcomeBack(edit: GameEdit, rebels: Nation, describe: (number: number, name: string) => string): void {
  const { popStructure, population } = edit.game;
  const people = { ...popStructure };
  let total = 0;
  const half = Math.floor(toFiniteNumber(rebels.population) * 0.5);
  for (const [id, returned] of shareByPeople(half, listRebelStrata(rebels), popStructure)) {
    if (!(returned > 0)) continue;
    people[id] = (people[id] ?? 0) + returned;
    total += returned;
    edit.log(describe(returned, getStratumName(id)));
  }
  if (total > 0) edit.set({ popStructure: people, population: population + total });
}
