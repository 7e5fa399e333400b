/*
 * Weighs a general, his corps and their front, and answers whether he asks for a battle and of
 * which kind. Hard conditions come first and end in silence; the rest goes into one score, which
 * decides whether he speaks, how urgently and with what confidence. Nothing is stored here: the
 * waiting times rest on the days that the general and the front carry.
 */
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { roundTo } from '../../world/economy/rounding';
import { getCorpsMorale, getCorpsUnitCount } from '../corps';
import { getAdvanceDepth, getOppositeSide, getPlayerFrontSide } from '../front-line';
import type { BattleProposal, Corps, EngagementTypeId, General, GeneralTraitId, WarFront } from '../records';

const DAYS_BETWEEN_BATTLES = 60;
/** How keen a general must be to ask at all, and to urge. */
const KEEN = 0.3;
const EAGER = 0.6;

/**
 * Added up over the general's traits; a trait without a row counts nothing.
 */
const KEENNESS: Partial<Record<GeneralTraitId, number>> = {
  aggressive: 0.3,
  cunning: 0.15,
  swift: 0.1,
  veteran: 0.05,
  defensive: -0.2,
};

const BATTLE_NAMES: Readonly<Record<EngagementTypeId, { urged: string; considered: string }>> = {
  siege: { urged: '攻坚战', considered: '围城' },
  assault: { urged: '主力决战', considered: '进攻' },
  probe: { urged: '试探进攻', considered: '试探' },
};

interface BattleProposalQuestion {
  general?: General | null;
  corps?: Corps | null;
  front?: WarFront | null;
  currentDay: number;
  allCorps?: readonly Corps[];
  generals?: readonly General[];
  epoch?: number;
}

/** Whether one of the player's generals asks for leave to open a battle. */
export function evaluateBattleProposal({ general, corps, front, currentDay }: BattleProposalQuestion): BattleProposal {
  const silence: BattleProposal = {
    shouldPropose: false,
    engagementType: 'probe',
    confidence: 0,
    reason: '',
    riskLevel: 'low',
  };
  if (!general || !corps || !front || isTooSoon(general, front, currentDay)) return silence;
  const side = getPlayerFrontSide(front) ?? 'defender';
  const units = getCorpsUnitCount(corps);
  const morale = getCorpsMorale(corps);
  // A front that doesn't record its supply counts as fully supplied, so that the gap alone
  // silences nobody.
  const supplyRatio = toFiniteNumber(front.sideState?.[side]?.supplyRatio, 1);
  if (units <= 0 || morale < 40 || supplyRatio < 0.65 || front.activeBattleId) return silence;

  const enemies = toFiniteNumber(front.sideState?.[getOppositeSide(side)]?.deployedUnits);
  // At least one enemy is assumed, which avoids a division by zero: 40 men against none make 40:1.
  const forceRatio = units / Math.max(1, enemies);
  const advance = getAdvanceDepth(front.linePosition, side);
  // An aggressive general with 150 against 100, full supply, morale 80 and no advance gets 0.3 +
  // 0.2 + 0.1 + 0.1 = 0.7 and urges. Without the trait 0.4 is left, and he only suggests a probe.
  const score =
    general.traits.reduce((sum, trait) => sum + (KEENNESS[trait] ?? 0), 0) +
    (forceRatio - 1) * 0.4 +
    (supplyRatio - 0.8) * 0.5 +
    (morale - 60) / 200 +
    advance * 0.15;
  if (score < KEEN) return silence;

  const isBold = general.traits.includes('aggressive') || forceRatio > 1.5 || score > EAGER;
  const isSiege = general.traits.includes('siege_master') && advance > 0.3;
  // The siege is asked about first, so a siege master far enough forward prefers it even when he
  // is bold.
  const engagementType = isSiege ? 'siege' : isBold ? 'assault' : 'probe';
  const { urged, considered } = BATTLE_NAMES[engagementType];
  return {
    shouldPropose: true,
    engagementType,
    confidence: clampFinite(score, 0, 1),
    reason:
      score > EAGER
        ? `${general.name}将军强烈建议发起${urged}，兵力比${forceRatio.toFixed(1)}:1，补给率${Math.round(supplyRatio * 100)}%。`
        : `${general.name}将军认为可以尝试${considered}，但局面仍有不确定性。`,
    riskLevel: rateRisk(forceRatio, supplyRatio, morale),
    generalId: general.id,
    corpsId: corps.id,
    frontId: front.id,
    forceRatio: roundTo(forceRatio, 2),
    supplyRatio: roundTo(supplyRatio, 2),
  };
}

function isTooSoon(general: General, front: WarFront, day: number): boolean {
  const { traits, lastBattleProposalDay, proposalCooldownDays } = general;
  // Aggressive is tested first and wins over defensive. Having asked on day 100 without an extra
  // cooldown, such a general may ask again on day 154, if the last battle here ended by day 94.
  const patience = traits.includes('aggressive') ? 54 : traits.includes('defensive') ? 120 : 75;
  return (
    day - toFiniteNumber(lastBattleProposalDay) < patience + toFiniteNumber(proposalCooldownDays) ||
    day - toFiniteNumber(front.lastBattleEndDay) < DAYS_BETWEEN_BATTLES
  );
}

function rateRisk(forceRatio: number, supplyRatio: number, morale: number): BattleProposal['riskLevel'] {
  // Numbers come before supply and morale: at 0.9:1 the risk is high, however well fed the corps
  // is.
  if (forceRatio < 0.8) return 'extreme';
  if (forceRatio < 1) return 'high';
  return supplyRatio < 0.8 || morale < 60 ? 'medium' : 'low';
}
