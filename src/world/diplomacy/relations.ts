import { getRelationChangeMultipliers, getRelationDailyDriftRate } from '../../content/difficulty';
import { EPOCHS } from '../../content/epochs';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { copyLookup } from '../../platform/records';
import { copyNation } from '../nation-copy';
import type { Nation } from '../records';
import { findDiplomacyUnlock, TREATY_TYPE_LABELS } from './config';
import { aggregateTreatyEffects } from './treaty-effects';

/** The highest relation that a nation keeps while at war. */
export const WAR_RELATION_CAP = 15;

export const NEUTRAL = 50;
/** A month's step back toward neutral. */
const MONTHLY_STEP = 0.5;
const MONTHLY_STEP_OF_ALLIES = 0.1;

/** A text that holds a number, as some payloads do, counts as that number. */
export function clampRelation(value: unknown): number {
  return clampFinite(typeof value === 'string' && value.trim() !== '' ? Number(value) : value, 0, 100);
}

export function capRelationAtWar(value: unknown, isAtWar = true, cap = WAR_RELATION_CAP): number {
  const relation = clampRelation(value);
  return isAtWar ? Math.min(relation, Math.max(0, cap)) : relation;
}

/** The relation with the player as the screens show and judge it. */
export function getEffectiveRelation(
  value: unknown,
  nation?: Pick<Nation, 'isAtWar'> | null,
  cap = WAR_RELATION_CAP,
): number {
  return capRelationAtWar(value, Boolean(nation?.isAtWar), cap);
}

/** What a computer nation thinks of another one. */
export function getForeignRelation(nation: Pick<Nation, 'foreignRelations'>, otherId: string): number {
  return toFiniteNumber(nation.foreignRelations?.[otherId], NEUTRAL);
}

/** Changes what both think of each other. */
export function changeMutualRelation(a: Nation, b: Nation, change: number): void {
  changeForeignRelation(a, b.id, change);
  changeForeignRelation(b, a.id, change);
}

// The maps are replaced, not written into: on most days most of them pass from one day to the next as they are.
function changeForeignRelation(nation: Nation, otherId: string, change: number): void {
  const relation = clampRelation(getForeignRelation(nation, otherId) + change);
  nation.foreignRelations = { ...nation.foreignRelations, [otherId]: relation };
}

/** Whether either of two computer nations holds that they are at war. */
export function areAtWar(a: Pick<Nation, 'id' | 'foreignWars'>, b: Pick<Nation, 'id' | 'foreignWars'>): boolean {
  return a.foreignWars?.[b.id]?.isAtWar === true || b.foreignWars?.[a.id]?.isAtWar === true;
}

const RELATION_LABELS = [
  [80, '亲密'],
  [50, '友好'],
  [10, '中立'],
  [-10, '冷淡'],
  [-50, '敌对'],
] as const;

export function getRelationLabel(value: number): string {
  return RELATION_LABELS.find(([from]) => value >= from)?.[1] ?? '仇恨';
}

/** Which nations of a list are looked at today, and how many days their turn stands for. */
interface RelationTurn {
  isTurn: (at: number) => boolean;
  days: number;
}

/** Gives a nation a relation to everybody it knows and, now and then, a small jolt. Changes the records. */
export function initForeignRelations(nations: Nation[], turn?: RelationTurn): void {
  for (let at = 0; at < nations.length; at++) {
    if (turn && !turn.isTurn(at)) continue;
    const nation = nations[at] as Nation;
    const relations = copyLookup(nation.foreignRelations);
    for (const other of nations) {
      if (nation === other || nation.id === other.id || !areAcquainted(nation, other)) continue;
      const before = relations[other.id];
      let relation = before ?? rollFirstRelation(nation, other);
      for (let day = turn?.days ?? 1; day > 0; day--) {
        if (Math.random() < 0.05) relation = clampRelation(toFiniteNumber(relation, NEUTRAL) + Math.random() * 6 - 3);
      }
      if (relation !== before) relations[other.id] = relation;
    }
    nation.foreignRelations = relations;
  }
}

function areAcquainted(a: Nation, b: Nation): boolean {
  if (a.id === 'player') return b.discovered === true;
  if (b.id === 'player') return a.discovered === true;
  return a._discoveredBy?.[b.id] === true || b._discoveredBy?.[a.id] === true;
}

/** Warlike nations start out colder toward each other. */
function rollFirstRelation(a: Nation, b: Nation): number {
  const aggression = ((a.aggression || 0.3) + (b.aggression || 0.3)) / 2;
  return Math.floor(NEUTRAL - aggression * 30 + (Math.random() - 0.5) * 20);
}

/** Relations fade back to neutral; an enemy's drops to the cap of wartime at once. */
export function driftRelations(nation: Nation, difficulty = 'normal'): void {
  const rate = getRelationDailyDriftRate(difficulty);
  const { good, bad } = getRelationChangeMultipliers(difficulty);
  const drift = (value: unknown, isAtWar: boolean): number => {
    const relation = toFiniteNumber(value, NEUTRAL);
    if (isAtWar) return capRelationAtWar(relation);
    if (relation === NEUTRAL) return relation;
    return clampFinite(relation > NEUTRAL ? relation - rate * bad : relation + rate * good, 0, 100);
  };
  nation.relation = drift(nation.relation, nation.isAtWar === true);
  const relations = copyLookup(nation.foreignRelations);
  nation.foreignRelations = relations;
  for (const id in relations) {
    relations[id] = drift(relations[id], nation.foreignWars?.[id]?.isAtWar === true);
  }
}

/** Every thirtieth day the relation with the player moves toward neutral; allies and treaties keep a friendship alive. */
export function applyMonthlyRelationDecay(nations: Nation[], day: number): Nation[] {
  if (!Array.isArray(nations)) return [];
  if (day % 30 !== 0) return nations;
  return nations.map((nation) => {
    if (nation.isRebelNation) return nation;
    const relation = toFiniteNumber(nation.relation, NEUTRAL);
    const step = nation.alliedWithPlayer ? MONTHLY_STEP_OF_ALLIES : MONTHLY_STEP;
    const fading = step * (1 - aggregateTreatyEffects(nation, day).relationDecayReduction);
    const moved = relation > NEUTRAL ? Math.max(NEUTRAL, relation - fading) : Math.min(NEUTRAL, relation + step);
    const faded = copyNation(nation);
    faded.relation = moved;
    return faded;
  });
}

export function getTreatyTypeLabel(type: string): string {
  return Object.hasOwn(TREATY_TYPE_LABELS, type) ? TREATY_TYPE_LABELS[type as keyof typeof TREATY_TYPE_LABELS] : type;
}

/** The era from which a treaty or an organization exists. */
export function getUnlockEraLabel(key: string): string {
  const entry = findDiplomacyUnlock('treaties', key) ?? findDiplomacyUnlock('organizations', key);
  return EPOCHS[entry?.minEra ?? -1]?.name ?? '未知时代';
}
