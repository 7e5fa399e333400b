/*
 * Pins down which vassals ask, when and in which words, with the dice at 0 so that both chances
 * succeed.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import { checkVassalRequests } from './requests';

afterEach(() => vi.restoreAllMocks());

it('lets vassals ask for relief, and then not again for months', () => {
  fixDice(0);
  const vassals = [nation({ unrest: 45.7, tributeRate: 0.2, wealth: 150.9 }), nation({ unrest: 90, tributeRate: 0.1 })];
  const logs: string[] = [];
  // Aid is asked for on day 180, but lower tribute on 181, as 180 days aren't more than 180. On
  // day 300 both still wait, after 120 and 119 days.
  for (const day of [180, 181, 300]) checkVassalRequests(vassals, day, logs);
  expect(logs).toEqual([
    '🆘 曙光部落 财政濒临破产（仅剩 150 银币），请求宗主国紧急援助。',
    '📜 曙光部落 因国内动荡严重（45%），正式请求宗主国降低朝贡率。',
  ]);
});
