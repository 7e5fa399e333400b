/*
 * Checks what computer nations do toward the player by calling the functions on hand-made nations
 * and then reading log lines and changed fields. The rolls are fixed, so each result turns on
 * thresholds of days, relation or strain. Several cases call a function repeatedly on the same
 * nations, because the stamps left by one call decide the next.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import { organization } from '../../testing/organization';
import {
  checkAIOrganizationInvitesToPlayer,
  checkAllianceWithdrawal,
  checkAllyColdEvents,
  processAIPlayerDiplomacy,
} from './ai-diplomacy';
import { createAlliancePact, isAlliedWithPlayer } from './player-alliance';

afterEach(() => vi.restoreAllMocks());

it('lets a cooled ally ask for attention, and then wait', () => {
  fixDice(0);
  const logs: string[] = [];
  const ally = nation({ id: 'a', name: '甲', relation: 69.4, alliedWithPlayer: true });
  for (const day of [50, 99, 100]) checkAllyColdEvents([ally, nation({ relation: 10 })], day, logs);
  // Two lines come from three days: a success stamps the ally, and one of the later days falls
  // inside the cooldown. The relation 69.4 is just below 70 and is logged rounded.
  expect(logs).toEqual(Array(2).fill('ALLY_COLD_EVENT:{"nationId":"a","nationName":"甲","relation":69}'));
});

it('tears up a peace treaty for good', () => {
  // The foe's chance is 0.005 + 0.02 × 0.35 + 15 / 500 = 0.042, just above this roll.
  fixDice(0.041);
  const foe = nation({
    relation: 0,
    aggression: 0.9,
    peaceTreatyUntil: 500,
    treaties: [{ type: 'peace_treaty' }, { type: 'open_market' }],
    budget: 1000,
  });
  // The copy shares its treaties array with the foe, but a breach replaces that array instead of
  // editing it. A relation of exactly 15 already rules a breach out.
  const calmer = { ...foe, relation: 15 };
  const logs: string[] = [];
  processAIPlayerDiplomacy([foe, calmer], 100, 6, logs);
  expect(foe).toMatchObject({ relation: 0, peaceTreatyUntil: null, treaties: [{ type: 'open_market' }] });
  expect(calmer.peaceTreatyUntil).toBe(500);
  expect(logs).toHaveLength(2);
  expect(logs[0]).toMatch(/^AI_TREATY_BREACH:.*"relationPenalty":50/);
});

it('gives the player one gift at a time', () => {
  fixDice(0);
  const friends = ['a', 'b'].map((id) =>
    nation({ id, relation: 80, aggression: 0.1, wealth: 5000, gdp: 5000, budget: 1000, alliedWithPlayer: true }),
  );
  const state = { organizations: [], lastGlobalGiftToPlayerDay: 0 };
  const logs: string[] = [];
  // Day 2519 is one short of a nation's own wait. On 2520 the first friend gives and thereby
  // blocks the second, who gives on 2880; on 3240 both are still inside their own 2520 days.
  for (const day of [2519, 2520, 2880, 3240]) processAIPlayerDiplomacy(friends, day, 0, logs, friends, state);
  expect(logs.map((line) => JSON.parse(line.slice('AI_GIFT_EVENT:'.length)).nationId)).toEqual(['a', 'b']);
  expect(friends[0]?.wealth).toBe(4900);
  expect(state.lastGlobalGiftToPlayerDay).toBe(2880);
});

it('invites the player only where there is room', () => {
  fixDice(0);
  const logs: string[] = [];
  const host = nation({ id: 'a', relation: 60 });
  const invite = (members: string[]) =>
    checkAIOrganizationInvitesToPlayer([host], 360, logs, { organizations: [organization({ members })] }, 3);
  invite(['a', 'b', 'c', 'd']);
  expect(logs).toHaveLength(0);
  // The full organization left no stamp on the host, so the same day can be tried again.
  invite(['a', 'b', 'c']);
  expect(logs[0]).toContain('"orgId":"org_1"');
});

it('ends every alliance with the player when an ally has had enough', () => {
  const ally = nation({ id: 'a', relation: 45, allianceStrain: 2, treaties: [createAlliancePact('a', 10)] });
  const state = { organizations: [organization({ members: ['a', 'player'] }), organization({ members: ['a', 'b'] })] };
  const logs: string[] = [];
  expect(isAlliedWithPlayer(ally, [], 20)).toBe(true);
  expect(checkAllianceWithdrawal(ally, logs, state, 20)).toBeNull();
  ally.allianceStrain = 3;
  expect(checkAllianceWithdrawal(ally, logs, state, 20)?.memberLeaveRequests).toEqual([
    { orgId: 'org_1', nationId: 'a', orgName: '北方同盟' },
  ]);
  expect(isAlliedWithPlayer(ally, [], 20)).toBe(false);
  expect(ally.allianceStrain).toBe(0);
  expect(logs).toHaveLength(2);
});
