import { LOG_LINES } from '../content/log-lines';
import type { PerBuilding } from '../content/records';
import { toFiniteNumber } from '../platform/numbers';
import { changeRecord } from '../platform/records';
import { advanceFrontDay } from '../war/front-day';
import { calculateFrontPenalties } from '../war/front-effects';
import {
  FRONT_ZONES,
  getRelativeLinePosition,
  getSideNationId,
  getZoneAt,
  getZoneOccupationScore,
} from '../war/front-line';
import { regrowResourceNodes } from '../war/front-zones';
import type { FrontSide, WarFront } from '../war/records';
import { reducePopulation } from '../war/war-losses';
import { keepBattleReports, scoreFront } from './battle-day';
import type { GameEdit } from './game-edit';
import { changeNation, findNation } from './payload';
import { losePeople } from './people';
import { applyWarDamage, reduceWealth } from './war-damage';
import { getFrontSides, listFrontCorps, type WarDay } from './war-day';

// What a day of war does along the fronts, after the fights. A country's own end of the line is 0, the enemy's 100.

const USUAL_POPULATION = 1000;
/** Civilians who die with every soldier of a nation. */
const CIVILIAN_SHARE = 0.8;
/** Of the people, each day that the line is at their rear. */
const CORE_LOSS_RATE = 0.005;

export function changeFronts(war: WarDay, change: (war: WarDay, front: WarFront) => WarFront): void {
  for (const [id, front] of war.fronts) war.fronts.set(id, change(war, front));
}

export function keepFront({ today }: WarDay, front: WarFront): WarFront {
  const grown = regrowResourceNodes(front);
  if (front.recentBattleReports.length === 0) return grown;
  return { ...grown, recentBattleReports: keepBattleReports(front.recentBattleReports, today) };
}

/** Share of the people who die a day when the line is in their country's core. */
const getCivilianLossRate = (line: number): number => (line < 15 ? (CORE_LOSS_RATE * (15 - line)) / 15 : 0);

const losePeopleOf = (edit: GameEdit, nationId: string, count: (population: number) => number): void =>
  changeNation(edit, nationId, ({ population }) => {
    const people = toFiniteNumber(population, USUAL_POPULATION);
    return { population: reducePopulation(people, count(people)) };
  });

export function mournCivilians({ edit, fronts, casualties }: WarDay): void {
  // The player's country has one core, however many armies stand in it: the deepest counts.
  let ownRate = 0;
  for (const front of fronts.values()) {
    const { own, enemy, enemyId } = getFrontSides(front);
    ownRate = Math.max(ownRate, getCivilianLossRate(getRelativeLinePosition(front.linePosition, own)));
    const enemyRate = getCivilianLossRate(getRelativeLinePosition(front.linePosition, enemy));
    if (enemyRate > 0) losePeopleOf(edit, enemyId, (people) => Math.max(1, Math.floor(people * enemyRate)));
  }
  if (ownRate > 0) {
    const dead = Math.max(1, Math.floor(edit.game.population * ownRate));
    losePeople(edit, dead);
    edit.log(LOG_LINES.deadInCore.write({ people: dead }));
  }
  for (const [nationId, soldiers] of casualties) {
    losePeopleOf(edit, nationId, () => Math.max(1, Math.floor(soldiers * CIVILIAN_SHARE)));
    changeNation(edit, nationId, ({ enemyLosses }) => ({ enemyLosses: toFiniteNumber(enemyLosses) + soldiers }));
  }
}

/** War wears down the enemy's country, the more the deeper the player stands in it. */
export function pressHomelands({ edit, fronts }: WarDay): void {
  for (const front of fronts.values()) {
    const { enemy, enemyId } = getFrontSides(front);
    const line = getRelativeLinePosition(front.linePosition, enemy);
    const pressure = Math.max(0, (50 - line) / 45);
    changeNation(edit, enemyId, (nation) => {
      const { wealth, gdp, population } = nation;
      const decay =
        0.003 +
        0.008 * pressure ** 1.3 +
        (line <= 12 ? 0.003 : 0) +
        0.02 * calculateFrontPenalties(front, enemyId).production;
      const idle = Math.max(1, Math.round((gdp || wealth) * 0.001));
      const people = toFiniteNumber(population, USUAL_POPULATION);
      const leaving = Math.floor(people * 0.0005 * pressure ** 1.5);
      return {
        wealth: reduceWealth(nation, wealth * Math.min(0.05, decay) + idle),
        ...(leaving > 0 && { population: reducePopulation(people, leaving) }),
      };
    });
  }
}

function getSideBuildings(edit: GameEdit, front: WarFront, side: FrontSide): PerBuilding {
  const id = getSideNationId(front, side);
  return id === 'player' ? edit.game.buildings : (findNation(edit, id)?.virtualBuildings ?? {});
}

/** Whether another enemy has come as far into the player's country: its people fled or fell before him. */
function isOverrun({ fronts }: WarDay, front: WarFront): boolean {
  const getZone = (one: WarFront): number =>
    getZoneAt(getRelativeLinePosition(one.linePosition, getFrontSides(one).own)).id;
  const zone = getZone(front);
  return [...fronts.values()].some((other) => other.id !== front.id && getZone(other) <= zone);
}

/** The line moves, the war score follows it, and the land under it suffers. */
export function settleFrontAdvance(war: WarDay, front: WarFront): WarFront {
  const { edit, today, corps, linePush } = war;
  const { own } = getFrontSides(front);
  const attackers = listFrontCorps(corps, front, 'attacker');
  const defenders = listFrontCorps(corps, front, 'defender');
  const moved = advanceFrontDay(
    front,
    attackers,
    defenders,
    today,
    linePush.get(front.id),
    getSideBuildings(edit, front, 'attacker'),
    getSideBuildings(edit, front, 'defender'),
  );
  const damage = moved.warEconomyDamage;
  if (damage) {
    const isSpared = damage.victimId === 'player' && isOverrun(war, moved);
    applyWarDamage(edit, isSpared ? { ...damage, populationLossRate: 0 } : damage);
  }
  reportNewGround(edit, front, moved);
  const line = getRelativeLinePosition(moved.linePosition, own);
  const lastDay = Math.max(moved.lastOccupationScoreDay, moved.startDay);
  const isManned = attackers.length + defenders.length > 0;
  const point = isManned ? getOccupationPoint(line, today - lastDay) : 0;
  const occupation = getZoneOccupationScore(line);
  const { warScoreBreakdown, economicDamageBreakdown } = moved;
  const score = scoreFront(
    changeRecord(warScoreBreakdown, {
      advance: Math.round(fadeAdvance(warScoreBreakdown.advance + point, line)),
      homeland: 0 - occupation,
    }),
  );
  return Object.assign(moved, score, {
    economicDamageBreakdown: changeRecord(economicDamageBreakdown, { civilianPressure: Math.abs(occupation) }),
    lastOccupationScoreDay: point === 0 ? lastDay : today,
  });
}

/**
 * Who doesn't watch the front hears of it when the line first reaches a zone, in time to make peace. At his own core
 * time stops.
 */
function reportNewGround(edit: GameEdit, before: WarFront, after: WarFront): void {
  if (after.zones === before.zones) return;
  const reached = FRONT_ZONES.filter(({ id }) => after.zones[id]?.reached && !before.zones[id]?.reached);
  if (reached.length === 0) return;
  const { own, enemyId } = getFrontSides(after);
  const crossing = after.controlLog.findLast(({ isCheckpoint }) => isCheckpoint);
  if (crossing) edit.log(`${crossing.text}（${findNation(edit, enemyId)?.name ?? ''}战线）`);
  if (reached.some(({ category, ownerSide }) => category === 'capital' && ownerSide === own)) {
    edit.set({ isPaused: true });
  }
}

/** Every few days whoever stands in the other's land gains a point, deep inside sooner. */
function getOccupationPoint(line: number, days: number): number {
  const depth = line >= 50 ? line : 100 - line;
  const interval = depth >= 85 ? 4 : depth >= 65 ? 6 : 10;
  if (days < interval) return 0;
  return line >= 50 ? 1 : -1;
}

/** Points for ground that was lost again fade quickly, all others slowly. */
export function fadeAdvance(points: number, line: number): number {
  const isGain = points > 0;
  const size = Math.abs(points);
  const depth = isGain ? 100 - line : line;
  const isOutdated = isGain ? line < 50 : points < 0 && line >= 50;
  let left = size;
  if (isOutdated) left = Math.max(0, size - Math.max(1, size * (depth >= 65 ? 0.04 : 0.02)));
  else if (size > 5) left = size - Math.max(0.5, size * 0.005);
  return isGain ? left : 0 - left;
}
