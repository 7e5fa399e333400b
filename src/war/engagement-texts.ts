/*
 * Puts the balance of troop types and the outcome of a phase into Chinese sentences. The matchup
 * is described first, and its sentence is then set into the phase summary. Both functions depend
 * on their arguments alone and use the first case that fits, so the order of the cases is part of
 * the wording.
 */
import type { ArmyProfile, EngagementTypeId, FrontSide, PerSide, SideCombatState } from './records';

// What the player reads of a battle. "我方" is always the player, whichever side he fights on.

const UNIT_CATEGORY_SHORT_LABELS = { infantry: '步兵', cavalry: '骑兵', ranged: '远程', siege: '攻城' } as const;

/** "步兵", "骑兵", "远程" or "攻城"; undefined: no troops. */
function getDominantLabel({ totals }: ArmyProfile): string | undefined {
  const categories = Object.keys(UNIT_CATEGORY_SHORT_LABELS) as (keyof typeof UNIT_CATEGORY_SHORT_LABELS)[];
  // On a tie the earlier label wins, infantry first. Gunpowder troops need no label, because
  // buildArmyProfile also counts them as ranged.
  const dominant = categories.reduce((most, one) => (totals[one] > totals[most] ? one : most), 'infantry');
  return totals[dominant] > 0 ? UNIT_CATEGORY_SHORT_LABELS[dominant] : undefined;
}

export function describeCounterMatchup(
  engagementType: EngagementTypeId,
  { attacker, defender }: PerSide<Pick<SideCombatState, 'profile' | 'counterData'>>,
  playerSide: FrontSide = 'attacker',
): string {
  // Only the names change with the player's side; the figures remain those of attacker and
  // defender.
  const [attackers, defenders] = playerSide === 'attacker' ? ['我方', '敌方'] : ['敌方', '我方'];
  const attackerLabel = getDominantLabel(attacker.profile);
  const defenderLabel = getDominantLabel(defender.profile);
  const attackerEdge = attacker.counterData.counterCount;
  const defenderEdge = defender.counterData.counterCount;
  // The attacker is tested first, so when neither side has siege troops the sentence is about him.
  if (engagementType === 'siege' && attacker.profile.totals.siege === 0) {
    return `${attackers}缺少攻城兵种，这场攻坚主要靠消耗，突破效率会很低。`;
  }
  if (engagementType === 'siege' && defender.profile.totals.siege === 0) {
    return `${defenders}缺乏攻城兵种，更难在围城里完成有效突破。`;
  }
  if (!attackerLabel && !defenderLabel) return '双方暂未形成明显兵种压制。';
  if (attackerEdge === 0 && defenderEdge === 0) return `双方都以${attackerLabel ?? '主力'}为主，暂时没有明显克制链。`;
  if (attackerEdge > defenderEdge) {
    return `${attackers}${attackerLabel ?? '主力'}更能压制${defenders}${defenderLabel ?? '编组'}。`;
  }
  if (defenderEdge > attackerEdge) {
    return `${defenders}${defenderLabel ?? '主力'}对${attackers}${attackerLabel ?? '编组'}更有针对性。`;
  }
  return '双方兵种克制大体相互抵消，更多取决于补给和将领。';
}

export function describePhaseOutcome({
  engagementName,
  phase,
  zoneName,
  counterSummary,
  playerLineShift,
}: {
  engagementName: string;
  phase: string;
  zoneName: string;
  counterSummary: string;
  /** Positive: the player gains ground. */
  playerLineShift: number;
}): string {
  // A shift of exactly 0.2 either way still reads as attrition. Since shifts are rounded to
  // tenths, 0.3 is the smallest that counts as movement.
  const remark =
    playerLineShift > 0.2
      ? '这会把战线继续往敌方方向推。'
      : playerLineShift < -0.2
        ? '这会让敌军继续把战线压回我方。'
        : '这阶段更多是在消耗，战线位移不会太大。';
  return `${engagementName}进入${phase}，战场位于${zoneName}。${counterSummary}${remark}`;
}
