import { now } from '../../platform/clock';
import { toFiniteNumber } from '../../platform/numbers';
import { isPlainObject } from '../../platform/records';
import { readStoredJson, writeStored } from '../../platform/storage';
import type { GameState } from '../../state/game-state';

const SUMMARY_KEY = 'qel_session_summary';
/** Before that there is nothing to come back to. */
const FIRST_DAY = 10;
const ABSENCE_MS = 30 * 60 * 1000;

/** What the greeting of the next visit will say. */
export function writeSessionSummary(game: GameState): void {
  if (game.daysElapsed < FIRST_DAY) return;
  const summary = {
    population: game.population,
    epoch: game.epoch,
    silver: Math.floor(game.resources.silver ?? 0),
    techCount: game.techsUnlocked.length,
    empireName: game.empireName || '我的帝国',
    timestamp: now(),
  };
  writeStored(SUMMARY_KEY, JSON.stringify(summary));
}

/** A greeting for a player who was away for half an hour or more. */
export function readGreeting(): string | null {
  const summary = readStoredJson(SUMMARY_KEY);
  if (!isPlainObject(summary)) return null;
  const { empireName, population, techCount, timestamp } = summary;
  if (now() - toFiniteNumber(timestamp) < ABSENCE_MS) return null;
  return `欢迎回来！${empireName || '我的帝国'} 在等你 — 人口 ${toFiniteNumber(population)}，已研发 ${toFiniteNumber(techCount)} 项科技`;
}
