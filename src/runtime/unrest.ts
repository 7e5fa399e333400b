/*
 * Works through one day of the strata's discontent. The new organization states are computed from
 * those the day began with, then handed as a value from step to step: ideology may hold them down,
 * threshold crossings raise warnings or uprisings, and rebel nations without support dissolve.
 * They are written to the game just before the promises are settled, because a broken promise
 * reads them back from `edit.game` and changes one stratum in them. The states from the start of
 * the day stay at hand as `before`, the yardstick for crossings and for the penalties of broken
 * promises.
 */
import type { StratumId } from '../content/records';
import { getStratumName } from '../content/strata';
import * as uprisingDialogs from '../government/rebellion/uprising-events';
import type { OrganizationCrossing, PromiseTask } from '../government/records';
import {
  detectOrganizationThresholdCrossings,
  hasMilitaryForSuppression,
  isMilitaryInRebellion,
  MIN_REBELLION_INFLUENCE_SHARE,
  updateAllOrganizations,
  withOrganization,
} from '../government/strata/organization';
import { updatePromiseTasks } from '../government/strata/promises';
import { holdOrganization } from '../ideology/mechanics';
import type { MechanicEffects } from '../ideology/records';
import * as analytics from '../platform/analytics';
import { toFiniteNumber } from '../platform/numbers';
import type { Nation } from '../world/records';
import type { DayApplication } from './application';
import { editDay, type GameEdit } from './game-edit';
import { removeRebelNation, welcomeBack } from './rebellion-answers';
import { foundRebelGovernment, type RebellionStates, rise } from './uprisings';

/** So long before its deadline the player hears of a promise that he hasn't kept yet. */
const REMINDER_DAYS = 30;
/** A stratum with less of the influence grumbles unheard. */
const AUDIBLE_SHARE = 0.01;
/**
 * The first three are limits that must be met together; `organizationLoss` is what the stratum
 * loses afterwards. On war day 60, with organization 29 and a war score of -20, rebels collapse;
 * with organization 30 they hold on.
 */
const COLLAPSE = { warDays: 60, organization: 30, warScore: -20, organizationLoss: 30 } as const;

/** Strata organise, rise, fall apart, and remember what they were promised. */
export function runUnrest(application: DayApplication): void {
  const edit = editDay(application);
  const before = edit.game.rebellionStates;
  // Taken before the crossings are answered. `collapseRebels` gets the same list, so a rebel
  // nation founded today isn't examined for collapse today.
  const { nations } = edit.game;
  // Ideology has its say before crossings are looked for: a stratum held below a threshold here
  // doesn't count as having crossed it.
  let states = calmStrata(organizeStrata(application, before), application.result.mechanicEffects);
  const crossings = detectOrganizationThresholdCrossings(before, states);
  for (const { type, stratumKey, organization } of crossings) {
    analytics.trackRebellionPhase(type, stratumKey, organization);
  }
  // Each crossing starts from the states that the one before it left, so an uprising sees partners
  // whom an earlier one has set back to 50. The list of crossings itself was fixed before the
  // loop.
  for (const crossing of crossings) states = answerCrossing(application, edit, crossing, states, nations);
  states = collapseRebels(edit, states, nations);
  // Has to come before `keepPromises`: written later, these states would overwrite the
  // organization that a broken promise has just raised.
  edit.set({ rebellionStates: states });
  keepPromises(application, edit, before);
}

/**
 * An influence of 30 out of 200 gives 0.15. A total of zero is replaced by 1, so the result is a
 * number and not NaN.
 */
const getShare = ({ result }: DayApplication, stratum: StratumId): number =>
  (result.classInfluence[stratum] ?? 0) / (result.totalInfluence || 1);

function organizeStrata({ result, next, game, day }: DayApplication, before: RebellionStates): RebellionStates {
  return updateAllOrganizations(
    before,
    result.classApproval,
    result.classInfluence,
    result.totalInfluence,
    result.stability,
    day,
    game.promiseTasks,
    result.needsShortages,
    {
      classIncome: result.classIncome,
      classExpense: result.classExpense,
      popStructure: next.popStructure,
      taxPolicies: game.taxPolicies,
      market: next.market,
      classLivingStandard: result.classLivingStandard,
      livingStandardStreaks: result.livingStandardStreaks,
      epoch: game.epoch,
      rulingCoalition: game.rulingCoalition,
      difficultyLevel: game.difficulty,
      organizationGrowthMod: toFiniteNumber(result.modifiers.officialEffects?.organizationGrowthMod),
      effectiveTaxModifier: result.effectiveTaxModifier,
    },
  );
}

/** Under some ideologies nobody goes as far as to rise. */
function calmStrata(states: RebellionStates, mechanics: MechanicEffects): RebellionStates {
  // Entries are replaced in the very object passed in, which is also returned. It must not be the
  // same object as `before`, or the comparison that finds the crossings would lose its starting
  // point.
  for (const key in states) {
    const id = key as StratumId;
    const state = states[id];
    if (!state) continue;
    const organization = holdOrganization(mechanics, state.organization);
    if (organization !== state.organization) states[id] = withOrganization(state, organization);
  }
  return states;
}

function answerCrossing(
  application: DayApplication,
  edit: GameEdit,
  { type, stratumKey: stratum }: OrganizationCrossing,
  states: RebellionStates,
  nations: readonly Nation[],
): RebellionStates {
  // The share decides differently by type. An uprising skips the test for audible warnings and
  // goes to `rise`, which has a minimum of its own and turns a weak uprising into emigration.
  const share = getShare(application, stratum);
  const { classInfluence, totalInfluence } = application.result;
  // Whoever has risen with others a moment ago rises once more, with those who had stayed at home.
  if (type === 'uprising') return rise(edit, stratum, states, { classInfluence, totalInfluence, share }, nations);
  // Warnings don't queue up behind an open question: they would be stale when their turn comes.
  if (application.game.currentEvent || share < AUDIBLE_SHARE) return states;
  // Read from `edit.game` and not from the day's result: people who left in an uprising answered a
  // moment ago are already missing from the number shown.
  const { popStructure, market, resources } = edit.game;
  const people = popStructure[stratum] ?? 0;
  const state = { influenceShare: share };
  if (type === 'brewing') {
    edit.ask(uprisingDialogs.createRebellionBrewingEvent(stratum, state, people, market.prices, resources.silver ?? 0));
    edit.log(`[民怨] ${getStratumName(stratum)}阶层的组织度达到30%，不满情绪开始显现。`);
  } else {
    edit.ask(
      uprisingDialogs.createRebellionPlottingEvent(
        stratum,
        state,
        hasMilitaryForSuppression(edit.game.army, popStructure, stratum),
        isMilitaryInRebellion(states),
        people,
        market.prices,
        resources.silver ?? 0,
      ),
    );
    edit.log(`[密谋] ${getStratumName(stratum)}阶层的组织度达到70%，正在密谋叛乱！`);
  }
  return states;
}

/** Rebels whose cause has lost its people at home fall apart after a while. */
function collapseRebels(edit: GameEdit, states: RebellionStates, nations: readonly Nation[]): RebellionStates {
  const next = { ...states };
  for (const rebels of nations) {
    const stratum = rebels.rebellionStratum;
    if (!rebels.isRebelNation || !rebels.isAtWar || !stratum) continue;
    // A stratum without a recorded state counts as 50, which is above the limit of 30, so missing
    // data doesn't bring its rebels down.
    const organization = toFiniteNumber(next[stratum]?.organization, 50);
    // The score is the player's view, so a low one means that the rebels are ahead. Anything from
    // -20 up passes, an even war at 0 included; at -35 the rebels hold together.
    const isLosing = toFiniteNumber(rebels.warScore) >= COLLAPSE.warScore;
    if (toFiniteNumber(rebels.warDuration) < COLLAPSE.warDays || organization >= COLLAPSE.organization || !isLosing) {
      continue;
    }
    edit.log(`🏳️ ${rebels.name}内部分裂，组织度降至${Math.round(organization)}%，叛乱崩溃！`);
    welcomeBack(edit, rebels, (number, name) => `[复员回归] ${number} 名${name} 从叛军中回归。`);
    edit.ask(uprisingDialogs.createRebellionEndEvent(rebels, true, edit.game.resources.silver));
    removeRebelNation(edit, rebels.id, 'rebellion_collapsed');
    // Stored in `next` at once, so a second rebel nation of the same stratum is judged by the
    // lowered value. Whoever gets here had less than 30, and with a loss of 30 ends at 0.
    next[stratum] = withOrganization(next[stratum], Math.max(0, organization - COLLAPSE.organizationLoss));
  }
  return next;
}

function keepPromises(application: DayApplication, edit: GameEdit, before: RebellionStates): void {
  const { result, game, day } = application;
  if (game.promiseTasks.length === 0) return;
  // Promises are judged for day + 1, the same number that the reminder below uses. Market,
  // nations, wealth and population come from `edit.game` and so include today's uprisings.
  const { completed, updated, failed, remaining } = updatePromiseTasks(game.promiseTasks, {
    currentDay: day + 1,
    classApproval: result.classApproval,
    market: edit.game.market,
    nations: edit.game.nations,
    taxPolicies: game.taxPolicies,
    classWealth: edit.game.classWealth,
    needsReport: result.needsReport,
    classIncome: result.classIncome,
    popStructure: edit.game.popStructure,
    merchantState: edit.game.merchantState,
  });
  for (const { stratumName, description } of completed) {
    edit.log(`[承诺兑现] 你对${stratumName}的承诺已经兑现：${description || '目标达成'}。`);
  }
  for (const { stratumName, maintainDuration } of updated) {
    edit.log(`[承诺达成] ${stratumName} 的承诺目标已达成，需继续维持 ${maintainDuration} 天。`);
  }
  for (const { phase, achieveDeadline, stratumName, description } of remaining) {
    // Equality makes the reminder appear on a single day: a deadline of 130 is mentioned when
    // `day` is 99, as 130 - 100 is 30. With "at most 30" it would be repeated daily.
    if (phase !== 'achieving' || achieveDeadline - (day + 1) !== REMINDER_DAYS) continue;
    edit.log(`[承诺提醒] 你对${stratumName}的承诺还有 ${REMINDER_DAYS} 天到期，目标尚未达成：${description}。`);
  }
  for (const task of failed) breakPromise(application, edit, task, before);
  edit.set({ promiseTasks: remaining });
}

function breakPromise(application: DayApplication, edit: GameEdit, task: PromiseTask, before: RebellionStates): void {
  const { stratumKey: stratum, stratumName, failReason, failurePenalty = { organization: 50 } } = task;
  const reason = failReason === 'maintain_broken' ? '未能保持承诺' : '未能按时完成';
  edit.log(`[承诺违背] 你违背了对${stratumName}的承诺（${reason}），该阶层的组织度急剧上升！`);
  // The penalty is added to the organization from the start of the day. An old value of 60 with
  // the usual penalty of 50 makes 110, capped at 100; `forcedUprising` goes straight to 100.
  const old = toFiniteNumber(before[stratum]?.organization);
  let organization = failurePenalty.forcedUprising
    ? 100
    : Math.min(100, Math.max(0, old + toFiniteNumber(failurePenalty.organization)));
  const share = getShare(application, stratum);
  const isTooEarly = stratum === 'unemployed' && edit.game.epoch === 0;
  const rises = organization >= 100 && share >= MIN_REBELLION_INFLUENCE_SHARE && !isTooEarly;
  if (organization >= 100 && !rises) {
    // Held one short of full organization, since no uprising goes with it. The log gives the
    // reason: the epoch for the unemployed in epoch 0, otherwise the share of influence.
    organization = 99;
    const why = isTooEarly ? '当前时代该阶层尚不具备叛乱组织能力' : `社会影响力不足（${Math.round(share * 100)}%）`;
    edit.log(`[承诺违背] ${getStratumName(stratum)} 组织度达到100%，但${why}，无法发动叛乱。`);
  }
  // Read afresh for each broken promise: with several on one day, spreading an older copy would
  // undo the change made for the previous stratum.
  const { rebellionStates } = edit.game;
  const state = rebellionStates[stratum];
  edit.set({ rebellionStates: { ...rebellionStates, [stratum]: withOrganization(state, organization) } });
  if (!rises) return;
  // Called directly and not through `rise`, so no coalition is sought and no existing rebels are
  // joined. Whether the military is in rebellion is judged by the states in `before`.
  foundRebelGovernment(edit, stratum, share, before);
  edit.log(`[叛乱爆发] 违背的承诺使${getStratumName(stratum)}的组织度达到100%，叛乱爆发！`);
}
