/*
 * Lets vassals in need write requests to the log and notes the day of each on the vassal itself,
 * which spaces out the next one.
 */
import { toFiniteNumber } from '../../platform/numbers';
import type { Nation } from '../records';

/** Vassals in need turn to their overlord. They only ask: nothing else follows. */
export function checkVassalRequests(vassals: readonly Nation[], day: number, logs: string[]): void {
  for (const vassal of vassals) {
    const unrest = toFiniteNumber(vassal.unrest);
    const sinceTribute = day - toFiniteNumber(vassal.lastTributeRequestDay);
    // The dice come last, so only a vassal that meets the other conditions rolls them. At 2% a day
    // a request takes 50 days on average once the wait is over.
    if (unrest > 40 && toFiniteNumber(vassal.tributeRate) > 0.1 && sinceTribute > 180 && Math.random() < 0.02) {
      vassal.lastTributeRequestDay = day;
      logs.push(`📜 ${vassal.name} 因国内动荡严重（${Math.floor(unrest)}%），正式请求宗主国降低朝贡率。`);
    }
    const wealth = toFiniteNumber(vassal.wealth);
    const sinceAid = day - toFiniteNumber(vassal.lastAidRequestDay);
    if (wealth < 200 && sinceAid > 120 && Math.random() < 0.03) {
      vassal.lastAidRequestDay = day;
      logs.push(`🆘 ${vassal.name} 财政濒临破产（仅剩 ${Math.floor(wealth)} 银币），请求宗主国紧急援助。`);
    }
  }
}
