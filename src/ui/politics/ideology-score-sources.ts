/*
 * Writes the player's list of ways to earn ideology score. The amounts are read from the score
 * rules, so the text follows when those change.
 */
import { EPOCHS } from '../../content/epochs';
import { formatNumberShortCN } from '../../content/format-number';
import { buildingMilestoneAt, IDEOLOGY_SCORE_GAINS, populationMilestoneAt } from '../../ideology/score';

const LAST_EPOCH = EPOCHS.length - 1;

/**
 * The factor is the second step over the first, rounded: steps of 10, 20 and 40 read 10→20→40→…×2.
 * The first step must not be zero.
 */
const listMilestones = (milestoneAt: (index: number) => number): string =>
  `${[0, 1, 2].map(milestoneAt).join('→')}→…×${Math.round(milestoneAt(1) / milestoneAt(0))}`;

/** Where ideology score comes from, for the player. */
export function listScoreSources(): string[] {
  const gains = IDEOLOGY_SCORE_GAINS;
  const { base: perTech, epochScale: techScale } = gains.research_tech;
  // Nobody advances into era 0, so this range starts one step above the base, while that of
  // technologies starts at the base itself.
  const { base: perEpoch, epochScale } = gains.epoch_advance;
  const { base: perTrade, milestones } = gains.trade_milestone;
  const [first, second] = milestones;
  const last = formatNumberShortCN(milestones.at(-1) ?? 0, { decimals: 0 });
  return [
    `⚗ 研发知识 +${perTech}~+${perTech + techScale * LAST_EPOCH}/项`,
    `🏛 进入新时代 +${perEpoch + epochScale}~+${perEpoch + epochScale * LAST_EPOCH}`,
    `🏗 建筑里程碑 +${gains.building_milestone.base}（${listMilestones(buildingMilestoneAt)}）`,
    `👥 人口里程碑 +${gains.pop_milestone.base}（${listMilestones(populationMilestoneAt)}）`,
    `🚢 贸易里程碑 +${perTrade}（${first}→${second}→…→${last}）`,
    `⚔ 战争结果 胜利+${gains.war_result.baseWin} / 失利+${gains.war_result.baseLose}`,
    `🏭 完成产业链 +${gains.chain_complete.base}/条`,
    '⚡ 部分理念触发事件奖励',
  ];
}
