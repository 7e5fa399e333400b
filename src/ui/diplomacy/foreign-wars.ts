import { toFiniteNumber } from '../../platform/numbers';
import { turnWar } from '../../war/ai/foreign-war-progress';
import { getCorpsUnitCount } from '../../war/corps';
import type { Corps, ForeignWarRecord } from '../../war/records';
import type { Nation } from '../../world/records';
import { isNationVisible } from '../../world/visibility';
import type { Tone } from '../kit/styles';
import type { LineZone } from '../military/ZoneBar';

/** One of a foreign nation's wars, as that nation sees it. */
export interface ForeignWar {
  enemy: Nation;
  record: ForeignWarRecord;
}

/** The nation's wars with others that the player knows. Old saves keep some wars on the enemy's side only. */
export function listForeignWars(nation: Nation, nations: readonly Nation[], epoch: number): ForeignWar[] {
  const { foreignWars = {} } = nation;
  const wars: ForeignWar[] = [];
  for (const enemy of nations) {
    if (enemy.id === nation.id || !isNationVisible(enemy, epoch)) continue;
    const own = Object.hasOwn(foreignWars, enemy.id) ? foreignWars[enemy.id] : undefined;
    const theirs = enemy.foreignWars?.[nation.id];
    if (own?.isAtWar) wars.push({ enemy, record: own });
    else if (theirs?.isAtWar) wars.push({ enemy, record: { ...theirs, ...turnWar(theirs) } });
  }
  return wars;
}

/** Days since the war began; a start on day 0 counts as unknown. */
export const countWarDays = (startDay: number | null | undefined, day: number): number =>
  startDay ? Math.max(0, day - startDay) : 0;

export const getWarDays = ({ warDuration, warStartDay }: ForeignWarRecord, day: number): number =>
  warDuration || countWarDays(warStartDay, day);

export const FOREIGN_WAR_ZONES: readonly LineZone[] = [
  { id: 'our_core', name: '核心区', start: 0, end: 15, owner: 'player' },
  { id: 'our_economic', name: '经济区', start: 15, end: 35, owner: 'player' },
  { id: 'our_frontier', name: '前沿', start: 35, end: 50, owner: 'player' },
  { id: 'enemy_frontier', name: '前沿', start: 50, end: 65, owner: 'enemy' },
  { id: 'enemy_economic', name: '经济区', start: 65, end: 85, owner: 'enemy' },
  { id: 'enemy_core', name: '核心区', start: 85, end: 100, owner: 'enemy' },
];

interface SupplyEstimate {
  /** 0 to 1. */
  supplyRate: number;
  label: string;
  tone: Extract<Tone, 'gain' | 'warn' | 'loss'>;
  /** Silver. */
  dailyCost: number;
}

const SUPPLY_WORDS = [
  { from: 0.8, label: '充裕', tone: 'gain' },
  { from: 0.5, label: '吃紧', tone: 'warn' },
  { from: 0.2, label: '困难', tone: 'loss' },
] as const;
const COLLAPSE = { label: '崩溃', tone: 'loss' } as const;

/** How well a nation feeds its war: 400 days of stock are plenty. */
export function estimateSupply({ population, wealth, military }: Nation, warIntensity = 1): SupplyEstimate {
  const ofPeople = Math.max(1, (population || 100) * 0.005 * warIntensity);
  const ofWealth = Math.max(1, (wealth || 500) * 0.0003 * warIntensity);
  const dailyCost = Math.round(ofPeople + ofWealth);
  const stock = Object.values(military?.stockpile ?? {}).reduce((sum, amount) => sum + toFiniteNumber(amount), 0);
  const throughput = military?.logistics?.throughput || 1;
  const supplyRate = Math.min(1, Math.min(1, stock / dailyCost / 400) * throughput);
  const { label, tone } = SUPPLY_WORDS.find(({ from }) => supplyRate >= from) ?? COLLAPSE;
  return { supplyRate, label, tone, dailyCost };
}

/** A nation's corps in one war; while none is assigned to it, all that it has. */
export function listWarCorps(corps: readonly Corps[], nationId: string, assignedIds: readonly string[] = []): Corps[] {
  return corps.filter(
    (one) =>
      one.isAI &&
      one.nationId === nationId &&
      getCorpsUnitCount(one) > 0 &&
      (assignedIds.length === 0 || assignedIds.includes(one.id)),
  );
}
