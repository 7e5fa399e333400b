import { EPOCHS } from '../../content/epochs';
import {
  calculateCabinetSynergy,
  calculateFactionDominance,
  DOMINANCE_MIN_CAPACITY_RATIO,
  DOMINANCE_MIN_EPOCH,
} from '../../government/cabinet';
import type { FactionPanel, Official, Spectrum } from '../../government/records';
import { FACTIONS } from './factions';

/** The strongest faction of the cabinet and the policy that it opens, or would open. */
interface FactionStanding {
  faction: Spectrum;
  title: string;
  /** Of the officials, in percent. */
  percentage: number;
  /** What it brings; while it doesn't dominate, what is missing. */
  text: string;
  /** The policy that the player can use now: only a faction that dominates the cabinet opens one. */
  panel: FactionPanel | null;
}

/** From this share on the player is told what the faction could open. */
const PREVIEW_SHARE = 0.4;

export function getFactionStanding(
  officials: readonly Official[],
  capacity: number,
  epoch: number,
): FactionStanding | null {
  const dominance = calculateFactionDominance(officials, capacity, epoch);
  if (dominance) {
    const { faction, name: title, percentage, description: text, panelType: panel } = dominance;
    return { faction, title, percentage, text, panel };
  }
  const { distribution } = calculateCabinetSynergy(officials);
  const faction = (Object.keys(distribution) as Spectrum[]).reduce((best, one) =>
    distribution[one] > distribution[best] ? one : best,
  );
  const share = distribution[faction] / Math.max(1, officials.length);
  if (share < PREVIEW_SHARE) return null;

  const reasons: string[] = [];
  if (epoch < DOMINANCE_MIN_EPOCH) reasons.push(`需达到${EPOCHS[DOMINANCE_MIN_EPOCH]?.name}后解锁主导效应`);
  const missing = Math.ceil(capacity * DOMINANCE_MIN_CAPACITY_RATIO - officials.length);
  if (missing > 0) reasons.push(`还需 ${missing} 名官员`);
  return {
    faction,
    title: `${FACTIONS[faction].policy} (未激活)`,
    percentage: Math.round(share * 100),
    text: reasons.join('，') || '内阁协同度或占比不足',
    panel: null,
  };
}
