/*
 * Carries out what a player's answer to an organised stratum leads to, and what follows when a war
 * against a rebel nation ends. An answer is resolved from the reserve army and the stratum's
 * rebellion state; the outcome goes into that state first, then by action into army, approval, log
 * or a follow-up dialog. A successful suppression and a won war both send half of the rebels home
 * and remove their nation. Changes go through a GameEdit, and the helpers read edit.game again, so
 * that each builds on what earlier steps have set.
 */
import type { PerStratum, StratumId } from '../content/records';
import { getStratumName } from '../content/strata';
import * as uprisings from '../government/rebellion/uprising-events';
import type { OrganizationAction } from '../government/records';
import { getOrganizationStage, getRebellionPhaseForStage, withOrganization } from '../government/strata/organization';
import { resolveOrganizationAction } from '../government/strata/organization-actions';
import * as analytics from '../platform/analytics';
import { toFiniteNumber } from '../platform/numbers';
import type { GameStore } from '../state/game-store';
import { calculateArmyPower } from '../war/power';
import { sumUnitCounts } from '../war/units';
import type { Nation } from '../world/records';
import { triggerDiplomaticEvent } from './event-queue';
import { editGame, type GameEdit } from './game-edit';
import { findNation } from './payload';
import { cleanupWarRuntimeState } from './war-runtime';

/** The dialog that led to the end of a rebellion closes first. */
const END_EVENT_DELAY_MS = 200;

/** Every kind of unit loses its share, rounded up. */
function loseSoldiers(edit: GameEdit, losses: number): void {
  // The negated comparison also stops NaN, which a plain losses <= 0 would let through.
  if (!(losses > 0)) return;
  const army = { ...edit.game.army };
  // The cap of 1 keeps losses above the army's size from taking more than everyone, and the 1
  // below the line avoids a division by zero for an empty army. With 95 and 5 units and 10 losses
  // the share is 0.1: 10 and 1 are lost, so rounding up can cost more than was reported.
  const share = Math.min(1, losses / Math.max(1, sumUnitCounts(army)));
  for (const id in army) army[id] = Math.max(0, (army[id] ?? 0) - Math.ceil((army[id] ?? 0) * share));
  edit.set({ army });
}

/** A rebel government that is gone leaves no battle behind it. */
export function removeRebelNation(edit: GameEdit, nationId: string, reason: string): void {
  cleanupWarRuntimeState(edit, nationId, reason);
  edit.set({ nations: edit.game.nations.filter(({ id }) => id !== nationId) });
}

/** The player's answer to an organised stratum. The reserve alone is sent: corps have their front. */
export function handleRebellionAction(
  store: GameStore,
  action: OrganizationAction,
  stratum: StratumId,
  extra: Partial<Nation> = {},
): void {
  if (!stratum) return;
  analytics.trackRebellionAction(action, stratum);
  const edit = editGame(store);
  const { army, epoch, modifiers, rebellionStates, classApproval, classInfluence, totalInfluence } = edit.game;
  const { sources, ideologyRuleMods } = modifiers;
  const power = calculateArmyPower(army, epoch, toFiniteNumber(sources?.militaryBonus), 50, ideologyRuleMods);
  const before = rebellionStates[stratum];
  // Without any total influence the divisor is 1, which keeps the share finite.
  const influenceShare = toFiniteNumber(classInfluence[stratum]) / (totalInfluence || 1);
  const outcome = resolveOrganizationAction(action, stratum, { ...before, influenceShare }, army, power / 100);
  const { success, playerLosses, rebelLosses, updatedOrganization, pauseDays, approvalChange, message } = outcome;

  // A pause alone also rewrites the state, with the organization it had, or 0 without a record.
  // The pause is replaced, not added to: an outcome that changes the organization with pauseDays 0
  // ends a running one.
  if (updatedOrganization !== undefined || pauseDays > 0) {
    const organization = updatedOrganization ?? before?.organization ?? 0;
    const state = withOrganization(before, organization);
    // A phase named by the outcome takes precedence over the one derived from the stage.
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
      // An arrest costs soldiers only when it fails, a suppression in either case.
      if (!success) loseSoldiers(edit, playerLosses);
      edit.ask(uprisings.createArrestResultEvent(stratum, success));
      return;
    case 'suppress':
      loseSoldiers(edit, playerLosses);
      if (success) disbandRebels(edit, extra.id);
      edit.ask(uprisings.createSuppressionResultEvent(stratum, success, playerLosses, rebelLosses));
      return;
    case 'accept_war':
      edit.log(`⚔️ 你接受了与${getStratumName(stratum)}叛军的战争。`);
      return;
    default:
      if (approvalChange > 0) {
        // Only gains get here, so an upper limit is enough: 95 and a gain of 10 give 100. A
        // stratum without a usable approval starts from 50.
        const approval = Math.min(100, toFiniteNumber(classApproval[stratum], 50) + approvalChange);
        edit.set({ classApproval: { ...classApproval, [stratum]: approval } });
      }
      if (message) edit.log(message);
  }
}

/** A rising that is put down ends like a war that is won. */
function disbandRebels(edit: GameEdit, rebelNationId: string | undefined): void {
  const rebels = findNation(edit, rebelNationId);
  if (!rebels) return;
  // This works from the record found above and not from the list of nations, so
  // handleRebellionWarEnd can do it after the removal.
  welcomeBack(edit, rebels);
  removeRebelNation(edit, rebels.id, 'rebellion_suppressed');
}

/**
 * Stability is read at the moment of the call, because the answer to the end dialog comes long
 * after the dialog was made. The result stays within 0 and 100: 10 less 20 gives 0.
 */
const addStability = (edit: GameEdit, points: number): void =>
  edit.set({ stability: Math.min(100, Math.max(0, toFiniteNumber(edit.game.stability, 50) + points)) });

/** A war against a rebel government is over. After a victory half of its people come back. */
export function handleRebellionWarEnd(store: GameStore, rebelNationId: string, victory: boolean): void {
  const edit = editGame(store);
  const rebels = findNation(edit, rebelNationId);
  if (!rebels?.isRebelNation) return;
  // The event is made while the rebels are still in the game and with the silver of this moment;
  // the callback runs once the player answers. Any answer other than the two named costs 20
  // stability.
  const event = uprisings.createRebellionEndEvent(rebels, victory, edit.game.resources.silver, (answer) => {
    if (answer === 'end_celebrate') {
      addStability(edit, 15);
      edit.changeStock('culture', 50, 'rebellion_end_celebrate');
    } else {
      addStability(edit, answer === 'end_rebuild' ? 5 : -20);
    }
  });
  removeRebelNation(edit, rebelNationId, victory ? 'rebellion_defeated' : 'rebellion_lost');
  // A lost war leaves the leading stratum more organised, at 40 instead of 15.
  calmRebels(edit, rebels, victory ? 15 : 40);
  if (victory) welcomeBack(edit, rebels);
  // If another loadCount stands in the store after the delay, the dialog is dropped; it belongs to
  // the game in which the war ended.
  const { loadCount } = store;
  setTimeout(() => {
    if (store.loadCount === loadCount) triggerDiplomaticEvent(store, event);
  }, END_EVENT_DELAY_MS);
}

/** The stratum that led the rising begins anew; who merely joined it keeps his grudge. */
export function calmRebels(edit: GameEdit, { rebellionStratum: id }: Nation, organization: number): void {
  if (!id) return;
  const { rebellionStates } = edit.game;
  // The two zeros come after the spread so that they win over the values of the old state.
  const state = {
    ...withOrganization(rebellionStates[id], organization),
    dissatisfactionDays: 0,
    organizationPaused: 0,
  };
  edit.set({ rebellionStates: { ...rebellionStates, [id]: state } });
}

/** Who rose, alone or together. */
function listRebelStrata({ coalitionStrata, rebellionStratum }: Nation): readonly StratumId[] {
  // A coalition list counts alone; the leading stratum is the fallback when it is missing or
  // empty.
  if (coalitionStrata && coalitionStrata.length > 0) return coalitionStrata;
  return rebellionStratum ? [rebellionStratum] : [];
}

/** Splits people or silver among strata by their people; evenly when they have none. */
export function shareByPeople(
  amount: number,
  strata: readonly StratumId[],
  people: PerStratum,
): (readonly [StratumId, number])[] {
  // Shares are rounded down, so a rest may go to nobody: 50 among strata of 300 and 100 people
  // gives 37 and 12. An empty list gives an empty answer, without a division by its length.
  const total = strata.reduce((sum, id) => sum + (people[id] ?? 0), 0);
  return strata.map((id) => [
    id,
    Math.floor(total > 0 ? (amount * (people[id] ?? 0)) / total : amount / strata.length),
  ]);
}

/** Half of the rebels return to the strata they came from. */
export function welcomeBack(
  edit: GameEdit,
  rebels: Nation,
  describe = (number: number, name: string): string => `${number}名${name}回归了你的统治。`,
): void {
  const { popStructure, population } = edit.game;
  const people = { ...popStructure };
  let total = 0;
  const half = Math.floor(toFiniteNumber(rebels.population) * 0.5);
  // The weights are the people now living in each stratum, not how many of them rose.
  for (const [id, returned] of shareByPeople(half, listRebelStrata(rebels), popStructure)) {
    if (!(returned > 0)) continue;
    people[id] = (people[id] ?? 0) + returned;
    total += returned;
    edit.log(describe(returned, getStratumName(id)));
  }
  // The population grows by the rounded shares actually handed out, not by the half, so that it
  // stays in step with popStructure.
  if (total > 0) edit.set({ popStructure: people, population: population + total });
}
