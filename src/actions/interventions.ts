/*
 * Lets the player meddle in another nation for silver or by force. Refusing and carrying out both
 * run the same plan against the current silver and army, so a result that fails in either step
 * changes nothing. On success the silver is paid, the nation gets the planned updates, and the
 * action is marked under the key that the cooldown check reads.
 */
import { changeNation } from '../runtime/payload';
import { getMilitarySize } from '../runtime/training-orders';
import type { GameState } from '../state/game-state';
import {
  applyIntervention,
  INTERVENTION_OPTIONS,
  type InterventionFailure,
  type InterventionId,
} from '../world/interventions';
import type { Nation } from '../world/records';
import { getRemainingCooldown } from './cooldowns';
import { getSilver, markAction, towardNation } from './diplomatic-verb';

export interface InterventionPayload {
  interventionType?: InterventionId;
}

const COOLDOWN_DAYS = 30;

/**
 * Partial, since not every failure has a text here; one without is shown by its bare reason.
 */
const FAILURES: Readonly<Partial<Record<InterventionFailure, string>>> = {
  insufficient_silver: '银币不足',
  insufficient_military: '军力不足',
};

const DEEDS: Readonly<Record<InterventionId, string>> = {
  support_government: '🏛️ 你决定支持 {nation} 的现政权，提供了援助。关系提升。',
  support_rebels: '🏴 你秘密资助 {nation} 的反对派势力，推动其国内动荡。',
  destabilize: '🕵️ 你派遣间谍前往 {nation} 进行颠覆活动。',
  military_intervention: '⚔️ 你直接派兵干预 {nation} 的内战！',
  humanitarian_aid: '❤️ 你向 {nation} 的受难平民提供人道主义援助。',
};

/**
 * The training queue is emptied for the count, so units that are still being trained cannot add to
 * the military.
 */
const plan = (game: GameState, nation: Nation, type: InterventionId) =>
  applyIntervention(nation, type, {
    silver: getSilver(game),
    military: getMilitarySize({ ...game, militaryQueue: [] }),
  });

/** Meddling in the inner affairs of a nation. */
export const foreignIntervention = towardNation<InterventionPayload>({
  refuse(game, nation, { interventionType: type }) {
    if (!type) return '请选择干预类型。';
    // The type is checked at run time too, before it is used to look up an option.
    if (!Object.hasOwn(INTERVENTION_OPTIONS, type)) return '无效的干预类型。';
    const days = getRemainingCooldown(game, nation, 'intervention', COOLDOWN_DAYS);
    if (days > 0) return `最近已对 ${nation.name} 进行过干预，请等待 ${days} 天。`;
    const result = plan(game, nation, type);
    if (result.success) return undefined;
    if (result.reason === 'no_civil_war') return `${nation.name} 当前没有内战，无法进行军事干预。`;
    return `干预失败：${FAILURES[result.reason] ?? result.reason}`;
  },
  carryOut(edit, nation, { interventionType: type }) {
    if (!type) return;
    const result = plan(edit.game, nation, type);
    if (!result.success) return;
    const meta = { nationId: nation.id, interventionType: type };
    edit.changeStock('silver', -result.cost.silver, 'foreign_intervention_cost', meta);
    changeNation(edit, nation.id, () => result.nationUpdates);
    markAction(edit, nation.id, 'intervention');
    // The name is given through a function, because in a plain replacement string signs such as
    // "$&" would be read as patterns.
    edit.log(DEEDS[type].replace('{nation}', () => nation.name));
  },
});
