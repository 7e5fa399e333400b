/*
 * Turns a foreign army's power into a label that gets vaguer as relations get worse. The power
 * comes from the first figure that is above zero, is shifted by an error that depends on the
 * nation and the 30-day period, and is then written as one number or a range; below a relation of
 * 40 no number is given at all.
 */
import { getAIMilitaryStrengthMultiplier } from '../../content/difficulty';
import { formatNumberShortCN } from '../../content/format-number';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type { GameState } from '../../state/game-state';
import { estimateNationMilitaryPower } from '../../war/nation-army';
import type { Nation } from '../../world/records';
import type { Tone } from '../kit/styles';

interface MilitaryEstimate {
  label: string;
  tone: Tone;
}

/** -0.5 to 0.5: the same for 30 days, so that asking often tells the player no more. */
function getReportError(nationId: string, day: number): number {
  let hash = 0;
  for (const unit of `${nationId}-${Math.floor(day / 30)}`.split('')) {
    // `Math.imul` and `| 0` keep the hash a 32-bit integer, so that no digits are lost to rounding
    // however long the id is.
    hash = (Math.imul(hash, 31) + unit.charCodeAt(0)) | 0;
  }
  // The remainder is 0 to 999, so the result runs from -0.5 to 0.499.
  return (Math.abs(hash) % 1000) / 1000 - 0.5;
}

function getTruePower(nation: Nation, epoch: number, multiplier: number): number {
  const { military, militaryQuality, militaryStrength } = nation;
  const fielded = toFiniteNumber(military?.fieldedPower);
  if (fielded > 0) return fielded;
  const quality = clampFinite(militaryQuality ?? militaryStrength, 0.7, 1.8, 1);
  const units = toFiniteNumber(military?.forcePool?.readyUnits);
  // 100 ready units of quality 1 in epoch 2 make 100 * 1.25 * 1.16 = 145.
  const ready = Math.round(units * (0.7 + 0.55 * quality) * (1 + 0.08 * epoch));
  return ready > 0 ? ready : estimateNationMilitaryPower(nation, epoch, 1, multiplier);
}

/** What the player's envoys know of an army: friends show more of theirs. */
export function estimateFoggedMilitary(
  nation: Nation | null | undefined,
  epoch: number,
  day: number,
  multiplier = 1,
): MilitaryEstimate {
  const relation = toFiniteNumber(nation?.relation);
  if (!nation || relation < 20) return { label: '未知', tone: 'muted' };
  if (relation < 40) return { label: '情报不足', tone: 'muted' };
  // At relation 50 the fog is 0.5, so the error shifts the figure by at most 0.5 * 0.5 * 0.5 =
  // 12.5%; at 100 it is gone.
  const fog = 1 - Math.max(0.1, relation / 100);
  const estimate = Math.floor(
    getTruePower(nation, epoch, multiplier) * (1 + getReportError(nation.id, day) * fog * 0.5),
  );
  if (relation >= 60) return { label: `约 ${formatNumberShortCN(estimate)}`, tone: 'gain' };
  // From relation 40 on the error is at most 15%, so apart from rounding the true power lies
  // within this range.
  const [least, most] = [0.8, 1.2].map((share) => formatNumberShortCN(Math.floor(estimate * share)));
  return { label: `${least} - ${most}`, tone: 'warn' };
}

/** The same with the figures of the running game. */
export function estimateArmy(
  nation: Nation,
  { epoch, daysElapsed, difficulty }: Pick<GameState, 'epoch' | 'daysElapsed' | 'difficulty'>,
): MilitaryEstimate {
  return estimateFoggedMilitary(nation, epoch, daysElapsed, getAIMilitaryStrengthMultiplier(difficulty));
}
