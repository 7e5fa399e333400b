import { expect, it } from 'vitest';
import { game } from '../testing/game';
import type { Nation } from '../world/records';
import { buildMinimalSavePayload, compactSavePayload, SAVE_HISTORY_LIMITS } from './compaction';
import { restoreGame } from './restore-game';
import { buildSavePayload } from './save-format';

it('keeps the newest entries, at whichever end of its list they stand', () => {
  const days = Array.from({ length: 200 }, (_, day) => day);
  const newestFirst = days.toReversed();
  const payload = {
    eventHistory: days.map(String),
    vassalDiplomacyHistory: newestFirst,
    logs: newestFirst.map(String),
  };
  const before = structuredClone(payload);
  const compact = compactSavePayload(payload as never);
  expect(compact.eventHistory?.at(-1)).toBe('199');
  expect(compact.vassalDiplomacyHistory).toEqual(newestFirst.slice(0, SAVE_HISTORY_LIMITS.eventHistory));
  expect(compact.logs?.[0]).toBe('199');
  expect(payload).toEqual(before);
});

it('remembers wars, vassals and conquests in the smallest save', () => {
  const fates: Partial<Nation>[] = [
    { isAtWar: true, warScore: -12, warStartDay: 80, relation: 5 },
    { vassalOf: 'player', vassalType: 'colony', relation: 0 },
    { isAnnexed: true, annexedBy: 'player', annexedAt: 70, population: 0 },
    { isRebelNation: true, rebellionStratum: 'peasant', isCoalitionRebellion: true, coalitionStrata: ['peasant'] },
  ];
  const played = game({ daysElapsed: 90 }).getState();
  const nations = played.nations.slice(0, 6).map((nation, at) => ({ ...nation, ...fates[at] }) as Nation);
  const payload = buildMinimalSavePayload(buildSavePayload({ ...played, nations }));
  const restored = restoreGame(JSON.parse(JSON.stringify(payload)));
  expect(restored.nations).toMatchObject([...fates, {}, {}]);
  expect(restored.activeFronts?.map(({ status }) => status)).toEqual(['active']);
});
