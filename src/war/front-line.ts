import type { BuildingCategory } from '../content/records';
import { clampFinite } from '../platform/numbers';
import type { FrontPhase, FrontSide, FrontZone, PerSide, WarFront, ZoneCategory } from './records';

// Every front is one line from 0, the attacker's rear, to 100, the defender's. Three zones belong to each side.

/** Which buildings stand where. */
export const ZONE_BUILDINGS: Readonly<Record<ZoneCategory, readonly BuildingCategory[]>> = {
  capital: ['gather', 'industry', 'civic', 'military'],
  economic: ['industry', 'civic'],
  frontier: ['military', 'gather'],
};

function zone(
  id: number,
  name: string,
  [start, end]: [number, number],
  ownerSide: FrontSide,
  category: ZoneCategory,
): FrontZone {
  return { id, name, start, end, ownerSide, category, buildingCats: ZONE_BUILDINGS[category] };
}

const DEFENDER_CORE = zone(5, '守方核心区', [85, 100], 'defender', 'capital');

export const FRONT_ZONES: readonly FrontZone[] = [
  zone(0, '攻方核心区', [0, 15], 'attacker', 'capital'),
  zone(1, '攻方经济区', [15, 35], 'attacker', 'economic'),
  zone(2, '攻方前沿', [35, 50], 'attacker', 'frontier'),
  zone(3, '守方前沿', [50, 65], 'defender', 'frontier'),
  zone(4, '守方经济区', [65, 85], 'defender', 'economic'),
  DEFENDER_CORE,
];

/** The borders between the zones. */
export const FRONT_CHECKPOINTS = [15, 35, 50, 65, 85] as const;
export type FrontCheckpoint = (typeof FRONT_CHECKPOINTS)[number];

export interface CheckpointCrossing {
  checkpoint: FrontCheckpoint;
  /** Forward: toward the defender's rear. */
  direction: 'forward' | 'backward';
}

export function getZoneAt(linePosition: number): FrontZone {
  const line = clampFinite(linePosition, 0, 100, 50);
  return FRONT_ZONES.find(({ end }) => line < end) ?? DEFENDER_CORE;
}

export function getCheckpointCrossings(from: number, to: number): CheckpointCrossing[] {
  const direction = to > from ? 'forward' : 'backward';
  const low = Math.min(from, to);
  const high = Math.max(from, to);
  return FRONT_CHECKPOINTS.filter((checkpoint) => checkpoint > low && checkpoint <= high).map((checkpoint) => ({
    checkpoint,
    direction,
  }));
}

export function getPhaseFromLine(linePosition = 50): FrontPhase {
  const distance = Math.abs(linePosition - 50);
  if (distance >= 40) return 'collapse';
  if (distance >= 25) return 'breakthrough';
  return distance >= 10 ? 'pressure' : 'contact';
}

/** The line as a side sees it: 0 is its own rear. */
export function getRelativeLinePosition(linePosition: number | undefined, side: FrontSide): number {
  const line = clampFinite(linePosition, 0, 100, 50);
  return side === 'attacker' ? line : 100 - line;
}

export function isLineInOwnTerritory(linePosition: number | undefined, side: FrontSide): boolean {
  return getRelativeLinePosition(linePosition, side) < 50;
}

/** How far a side stands in enemy land, 0 to 1. */
export function getAdvanceDepth(linePosition: number | undefined, side: FrontSide): number {
  return Math.max(0, (getRelativeLinePosition(linePosition, side) - 50) / 50);
}

/**
 * How deep the enemy stands in a side's land, given the line as that side sees it: up to 100 for its core;
 * below 0 the side itself stands in enemy land.
 */
export function getZoneOccupationScore(relativePosition?: number): number {
  const line = clampFinite(relativePosition, 0, 100, 50);
  if (line <= 8) return 100;
  if (line <= 15) return 78;
  if (line < 35) return 52;
  if (line < 50) return 24;
  if (line === 50) return 0;
  if (line <= 65) return -24;
  if (line < 85) return -52;
  return line < 92 ? -78 : -100;
}

type FrontParties = Pick<WarFront, 'attackerId' | 'defenderId'>;

/** Null: the nation doesn't fight here. */
export function getNationFrontSide(front: FrontParties | null | undefined, nationId: string): FrontSide | null {
  if (front?.attackerId === nationId) return 'attacker';
  return front?.defenderId === nationId ? 'defender' : null;
}

export const getPlayerFrontSide = (front: FrontParties | null | undefined): FrontSide | null =>
  getNationFrontSide(front, 'player');

export function getOppositeSide(side: FrontSide): FrontSide {
  return side === 'attacker' ? 'defender' : 'attacker';
}

export function forBothSides<T>(make: (side: FrontSide) => T): PerSide<T> {
  return { attacker: make('attacker'), defender: make('defender') };
}

export function getSideNationId(front: FrontParties, side: FrontSide): string {
  return side === 'attacker' ? front.attackerId : front.defenderId;
}
