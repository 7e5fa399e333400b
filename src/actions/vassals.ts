/*
 * Carries out what the player does with vassals: taking one, releasing it, setting its policy,
 * borrowing its troops and calling it to war. An action built with towardNation pairs a refuse
 * step, where undefined lets it go ahead, with a carryOut step that writes through the edit. Where
 * the outcome depends on an answer from the vassal, both steps work out that answer from the
 * state, so nothing is handed from one to the other.
 */
import { tellPlayer } from '../platform/dialogs';
import { toFiniteNumber } from '../platform/numbers';
import { startForeignWars } from '../runtime/alliance-calls';
import { changeNation } from '../runtime/payload';
import { establishVassal } from '../runtime/vassalage';
import type { GameState } from '../state/game-state';
import { getUnitType } from '../war/units';
import { VASSAL_TYPE_LABELS } from '../world/diplomacy/config';
import type { Nation, VassalPolicy, VassalType } from '../world/records';
import {
  adjustVassalPolicy,
  releaseVassal,
  requestExpeditionaryForce,
  requestWarParticipation,
} from '../world/vassals/policies';
import { changeReputation, getSilver, type Refusal, towardNation } from './diplomatic-verb';

const refuseStranger = (_game: GameState, { name, vassalOf }: Nation): string | undefined =>
  vassalOf === 'player' ? undefined : `${name} 不是你的附庸国。`;

/**
 * A missing type is turned down in refuse, so the default in carryOut doesn't decide anything for
 * a request that got through.
 */
export const makeVassal = towardNation<{ vassalType?: VassalType }>({
  refuse: (_game, _nation, { vassalType }) => (vassalType ? undefined : '无法建立附庸关系：缺少附庸类型。'),
  carryOut(edit, { id, name }, { vassalType = 'vassal' }) {
    // What comes back is the reason why it failed, or nothing on success; either way exactly one
    // line is logged.
    const obstacle = establishVassal(edit, id, vassalType);
    edit.log(obstacle ?? `📜 ${name} 已成为你的${VASSAL_TYPE_LABELS[vassalType]}！`);
  },
});

export const freeVassal = towardNation({
  refuse: refuseStranger,
  carryOut(edit, { id, name }) {
    changeNation(edit, id, (nation) => releaseVassal(nation, 'released'));
    changeReputation(edit, 'peacefulIndependence', true);
    // The 15 is fixed text, while the real amount hangs on the key given to changeReputation, so
    // the two must be changed together.
    edit.log('  ✨ 和平释放附庸国，外交声誉 +15');
    edit.log(`📜 你释放了 ${name}，对方关系提升。`);
  },
});

export const changeVassalPolicy = towardNation<{ policy?: VassalPolicy & { tributeRate?: number } }>({
  refuse: refuseStranger,
  carryOut(edit, { id, name }, { policy = {} }) {
    changeNation(edit, id, (nation) => adjustVassalPolicy(nation, policy));
    edit.log(`📜 已调整对 ${name} 的附庸政策。`);
  },
});

const VOLUNTEER_UNIT = 'infantry_line';
const MEN_PER_UNIT = 100;

/** Volunteers for the army; they cost nothing. */
export const requestForce = towardNation({
  refuse(_game, nation) {
    const answer = requestExpeditionaryForce(nation);
    return answer.success ? undefined : answer.message;
  },
  carryOut(edit, nation) {
    const answer = requestExpeditionaryForce(nation);
    if (!answer.success) return;
    // Only full hundreds become units: 250 men give 2, and 99 give none.
    const count = Math.floor(answer.manpower / MEN_PER_UNIT);
    const unit = getUnitType(VOLUNTEER_UNIT);
    // Without a full unit, a known unit type or the epoch it needs, nothing is queued.
    if (count > 0 && unit && unit.epoch <= edit.game.epoch) {
      const batch = { unitId: VOLUNTEER_UNIT, count, remainingTime: 1, totalTime: 1, isFree: true };
      edit.set({ militaryQueue: [...edit.game.militaryQueue, { ...batch, status: 'waiting' }] });
    }
    // The floor of zero holds even if the vassal has fewer men than the answer names.
    changeNation(edit, nation.id, ({ manpower }) => ({
      manpower: Math.max(0, toFiniteNumber(manpower) - answer.manpower),
    }));
    edit.log(answer.message);
  },
});

/** The player's enemies that the vassal doesn't fight yet. */
function planCall(game: GameState, vassal: Nation): { refusal: Refusal } | { cost: number; enemies: Nation[] } {
  const { id, name, foreignWars } = vassal;
  // The cost comes from this answer alone and doesn't grow with the number of enemies found below.
  const answer = requestWarParticipation(vassal, null, getSilver(game));
  if (!answer.success) return { refusal: { line: answer.message, notice: `征召失败：${answer.message}` } };
  const enemies = game.nations.filter(
    (nation) => nation.isAtWar && !nation.isRebelNation && nation.vassalOf !== 'player' && nation.id !== id,
  );
  if (enemies.length === 0) {
    const notice = `当前没有与你交战的敌国，无需征召 ${name} 参战。`;
    return { refusal: { line: `⚠️ ${notice}`, notice } };
  }
  // A vassal with no foreignWars at all counts as fighting nobody, so every enemy is kept.
  const added = enemies.filter((enemy) => !foreignWars?.[enemy.id]?.isAtWar);
  if (added.length > 0) return { cost: answer.cost, enemies: added };
  const line = `⚠️ ${name} 已经在与你的所有敌人交战中。`;
  return { refusal: { line, notice: `${name} 已经在与你的所有敌人交战中，无需重复征召！` } };
}

/** A vassal joins the player's wars, for silver. */
export const callToArms = towardNation({
  refuse(game, nation) {
    // planCall runs only for the player's own vassal, since a stranger already yields a string
    // here. The next line tells the three outcomes apart: a string, a plan with a refusal, or a
    // plan that can go ahead.
    const plan = refuseStranger(game, nation) ?? planCall(game, nation);
    return typeof plan === 'string' ? plan : 'refusal' in plan ? plan.refusal : undefined;
  },
  carryOut(edit, vassal) {
    const plan = planCall(edit.game, vassal);
    if ('refusal' in plan) return;
    const { cost, enemies } = plan;
    const warStartDay = edit.day;
    edit.changeStock('silver', -cost, 'call_to_arms', { nationId: vassal.id });
    const enemyIds = enemies.map(({ id }) => id);
    // These marks go only into the vassal's record; the enemies' records get the bare start day.
    const following = { warStartDay, followingSuzerain: true, suzerainTarget: 'player' };
    edit.set({
      nations: edit.game.nations.map((nation) => {
        // Both directions of each war are written in one pass, so that vassal and enemy list each
        // other.
        if (nation.id === vassal.id) return { ...nation, foreignWars: startForeignWars(nation, enemyIds, following) };
        if (!enemyIds.includes(nation.id)) return nation;
        return { ...nation, foreignWars: startForeignWars(nation, [vassal.id], { warStartDay }) };
      }),
    });
    const names = enemies.map(({ name }) => name).join('、');
    void tellPlayer(`征召成功！${vassal.name} 将与 ${names} 交战，花费 ${cost} 银币。`);
    edit.log(`⚔️ ${vassal.name} 同意参战，将与 ${names} 交战！花费 ${cost} 银币。`);
  },
});
