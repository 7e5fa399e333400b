import { scaleWarDeclarationChance } from '../../content/difficulty';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { isAlive } from '../existence';
import type { PlayerMeasure } from '../foreign-power';
import type { Nation } from '../records';
import { isHostileWorld, NEUTRAL } from './relations';

// Why the player has enemies: riches that nobody guards, and conquests.

/** More aggressive nations than this look for trouble. */
const WARLIKE = 0.4;
/** Of a quarrel with the player within a month, and what it costs; the level multiplies both. */
const QUARREL_CHANCE = 0.0015;
const QUARREL_POINTS = 10;
/** Nations less fond of the player than this forget over a quarrel what good words have won. */
const CLOSE_FRIENDSHIP = 80;
/** A country with so many soldiers among its people is left alone for the most part. */
const GUARDED_SHARE = 0.01;
const RESPECT = 0.7;
/** However much richer the player is. */
const MAX_ENVY = 4;
/** Others remember for so long whom the player has attacked and beaten, and each victim makes them more wary. */
const MEMORY_DAYS = 1800;
const ALARM = 0.5;
const MAX_ALARM = 2;

/** The player as the others see him. */
export interface PlayerStanding extends Pick<PlayerMeasure, 'population' | 'wealth'> {
  soldiers: number;
}

/**
 * Now and then a warlike nation quarrels with the player. On the easy levels that leaves it open to greed for a while,
 * on the hard ones, or where the player tempts or frightens it, it makes an enemy, whom gifts and diplomats can win
 * back. Called once a month; changes the records.
 */
export function pickQuarrels(
  nations: readonly Nation[],
  player: PlayerStanding,
  day: number,
  logs: string[],
  difficulty?: string,
): void {
  const isWorldHostile = isHostileWorld(difficulty);
  const hostility = scaleWarDeclarationChance(1, difficulty);
  const guard = 1 - RESPECT * Math.min(1, player.soldiers / Math.max(1, player.population * GUARDED_SHARE));
  const alarm = Math.min(MAX_ALARM, ALARM * countVictims(nations, day));
  for (const nation of nations) {
    if (!mayQuarrel(nation) || Math.random() >= QUARREL_CHANCE * hostility) continue;
    const envy = getEnvy(nation, player);
    const before = toFiniteNumber(nation.relation, NEUTRAL);
    const forgetsWords = !isWorldHostile && before < CLOSE_FRIENDSHIP;
    const warmth = forgetsWords ? Math.min(before, NEUTRAL) : before;
    const relation = Math.max(0, Math.round(warmth - QUARREL_POINTS * hostility * (envy * guard + alarm)));
    const loss = Math.round(before - relation);
    if (loss <= 0) continue;
    nation.relation = relation;
    nation.quarrelDay = day;
    logs.push(`⚠️ ${nation.name} ${describeCause(envy * guard, alarm)}，关系 -${loss}。`);
  }
}

function mayQuarrel(nation: Nation): boolean {
  const { discovered, isAtWar, isRebelNation, alliedWithPlayer, vassalOf, aggression } = nation;
  if (!discovered || isAtWar || isRebelNation || alliedWithPlayer || vassalOf === 'player') return false;
  return isAlive(nation) && toFiniteNumber(aggression) > WARLIKE;
}

/** How many times richer, head for head, the player's country is; 1 when it isn't. */
function getEnvy({ wealth, population }: Nation, player: PlayerStanding): number {
  const own = toFiniteNumber(wealth) / Math.max(1, population);
  return clampFinite(player.wealth / Math.max(1, player.population) / Math.max(1, own), 1, MAX_ENVY, 1);
}

const countVictims = (nations: readonly Nation[], day: number): number =>
  nations.reduce((count, { conquestDay }) => (conquestDay && day - conquestDay < MEMORY_DAYS ? count + 1 : count), 0);

function describeCause(temptation: number, alarm: number): string {
  if (alarm > temptation) return '忌惮我国四处征伐，在边境增兵';
  return temptation > 1 ? '眼红我国富庶而疏于防备，挑起边境摩擦' : '与我国发生边境摩擦';
}
