/*
 * Runs resolveOrganizationAction with a pinned die and checks the success, level, phase, losses
 * and pause that come out. The states are built by the real withOrganization, so stage and phase
 * fit the level. Math.random is mocked per case and restored after each test.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { OrganizationActionResult, OrganizationState } from '../records';
import { withOrganization } from './organization';
import { resolveOrganizationAction } from './organization-actions';

afterEach(() => vi.restoreAllMocks());

const at = (organization: number, fields: Partial<OrganizationState> = {}): OrganizationState => ({
  ...withOrganization(undefined, organization),
  ...fields,
});

describe('answers to an organised stratum', () => {
  it.each<[string, OrganizationState, number, Partial<OrganizationActionResult>]>([
    ['investigate', at(12), 0, { success: true, updatedOrganization: 0, pauseDays: 5 }],
    ['investigate', at(60), 0.95, { success: false, pauseDays: 0, playerLosses: 0 }],
    ['arrest', at(80), 0.95, { success: false, playerLosses: 5 }],
    ['suppress', at(95), 0, { success: true, updatedOrganization: 30, newPhase: 'brewing' }],
    ['suppress', at(75), 0.5, { success: true, updatedOrganization: 15, playerLosses: 5, rebelLosses: 15 }],
    ['suppress', at(95), 0.95, { success: false, updatedOrganization: 100, newPhase: 'active', playerLosses: 19 }],
    ['appease', at(40), 0, { updatedOrganization: 25, newPhase: 'none', approvalChange: 10 }],
    ['appease', at(55), 0, { updatedOrganization: 47, newPhase: 'brewing' }],
    ['negotiate', at(75), 0, { updatedOrganization: 65, approvalChange: 15 }],
    ['bribe', at(50), 0, { updatedOrganization: 38, pauseDays: 10 }],
    ['accept_war', at(95), 0, { success: false, message: '', newPhase: 'active' }],
  ])('%s', (action, state, dice, expected) => {
    // One die serves all draws of a call, the success check as well as the losses. At 0.5 a
    // suppression succeeds (0.5 < 0.5 + 0.1), costs floor(100 × 0.1 × 0.5) = 5 units and floor(20
    // × 0.75) = 15 rebels.
    vi.spyOn(Math, 'random').mockReturnValue(dice);
    const rebels = { ...state, influenceShare: 0.2 };
    const result = resolveOrganizationAction(action, 'peasant', rebels, { infantry: 60, archer: 40 }, 1);
    expect(result).toMatchObject(expected);
    // toMatchObject skips keys that a row leaves out, so this line makes sure that a failed
    // arrest, or an action without a branch, leaves the level undefined.
    expect(result.updatedOrganization).toBe(expected.updatedOrganization);
  });

  it('gains three tenths from a strong army and no more', () => {
    vi.spyOn(Math, 'random').mockReturnValue(0.69);
    expect(resolveOrganizationAction('arrest', 'peasant', at(60), {}, 50).success).toBe(true);
    vi.spyOn(Math, 'random').mockReturnValue(0.71);
    expect(resolveOrganizationAction('arrest', 'peasant', at(60), {}, 50).success).toBe(false);
  });
});
