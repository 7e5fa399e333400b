/*
 * Turns one government move against an organised stratum into a result record with level, phase,
 * losses, pause and message. The record starts out as a failure that changes nothing, and the
 * branch for the action fills it in through two closures, one that rolls for success and one that
 * moves the level. Investigating, arresting and suppressing depend on the roll; appeasing,
 * negotiating and bribing succeed outright. The given state is read and left unaltered, so
 * applying the result is up to the caller.
 */
import type { StratumId } from '../../content/records';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type { Army } from '../../war/records';
import type { OrganizationAction, OrganizationActionResult, OrganizationState } from '../records';
import { getOrganizationStage, getRebellionPhaseForStage } from './organization';

export const REBELLION_ACTION_CONFIG = {
  INVESTIGATE_SUCCESS_BASE: 0.6,
  ARREST_SUCCESS_BASE: 0.4,
  SUPPRESS_SUCCESS_BASE: 0.5,
  /** Silver: a rebel government with less than 1000 gives up at once. */
  REBEL_NATION_BASE_WEALTH: 3000,
  REBEL_NATION_BASE_AGGRESSION: 0.7,
} as const;

/** What comes of one move against an organised stratum. Strength is the army's power by the hundred. */
export function resolveOrganizationAction(
  action: OrganizationAction | (string & {}),
  _stratum: StratumId,
  state: Partial<OrganizationState> = {},
  army: Army = {},
  militaryStrength = 0,
): OrganizationActionResult {
  const level = clampFinite(state.organization, 0, 100);
  // A stage given in the state wins over the one worked out from the level, and it decides the
  // size of some steps below.
  const stage = state.stage ?? getOrganizationStage(level);
  // Strength 1 adds 0.1, 3 or more adds the full 0.3, and a negative strength counts as 0. Even an
  // investigation thus stops at about 0.9 and can fail.
  const bonus = Math.min(0.3, 0.1 * Math.max(0, toFiniteNumber(militaryStrength)));
  // An action without a case below returns this as it stands, with no updatedOrganization in it.
  const result: OrganizationActionResult = {
    success: false,
    newPhase: getRebellionPhaseForStage(stage),
    playerLosses: 0,
    rebelLosses: 0,
    message: '',
    pauseDays: 0,
    approvalChange: 0,
  };
  const changeLevel = (organization: number): void => {
    // Clamped before the phase is looked up, so both fit the same level: 12 − 20 gives 0 and
    // 'none'.
    const next = clampFinite(organization, 0, 100);
    result.updatedOrganization = next;
    result.newPhase = getRebellionPhaseForStage(getOrganizationStage(next));
  };
  const succeeds = (base: number): boolean => {
    result.success = Math.random() < base + bonus;
    return result.success;
  };

  switch (action) {
    case 'investigate':
      if (succeeds(REBELLION_ACTION_CONFIG.INVESTIGATE_SUCCESS_BASE)) {
        changeLevel(level - 20);
        result.pauseDays = 5;
        result.message = '调查成功，组织度被压制。';
      } else {
        result.message = '调查无果，未获得有用情报。';
      }
      break;
    case 'arrest':
      if (succeeds(REBELLION_ACTION_CONFIG.ARREST_SUCCESS_BASE)) {
        changeLevel(level - 35);
        result.pauseDays = 7;
        result.message = '成功逮捕核心成员。';
      } else {
        result.playerLosses = 1 + Math.floor(Math.random() * 5);
        result.message = '逮捕失败，士气受损但形势未恶化。';
      }
      break;
    case 'suppress': {
      const units = Object.values(army).reduce((sum, count) => sum + count, 0);
      // The rebels are measured by influence, not by heads: a share of 0.2 stands for 20.
      const rebels = toFiniteNumber(state.influenceShare) * 100;
      if (succeeds(REBELLION_ACTION_CONFIG.SUPPRESS_SUCCESS_BASE)) {
        result.playerLosses = Math.floor(units * 0.1 * Math.random());
        result.rebelLosses = Math.floor(rebels * (0.5 + Math.random() * 0.5));
        // An uprising falls to 30 from wherever it stood, which leaves it at 'brewing'. Below that
        // stage 60 points go, so 75 ends at 15.
        changeLevel(stage === 'uprising' ? 30 : level - 60);
        result.message = '镇压成功，组织被打散。';
      } else {
        result.playerLosses = Math.floor(units * 0.2 * Math.random());
        result.rebelLosses = Math.floor(rebels * 0.3 * Math.random());
        changeLevel(level + 10);
        result.message = '镇压失败，叛乱更加猖獗。';
      }
      break;
    }
    case 'appease': {
      const relief = stage === 'grumbling' ? 15 : 8;
      result.success = true;
      changeLevel(level - relief);
      result.approvalChange = 10;
      result.message = `安抚奏效，紧张局势有所缓和。（满意度+10，组织度-${relief}%）`;
      break;
    }
    case 'negotiate': {
      const relief = stage === 'radicalizing' ? 10 : 15;
      result.success = true;
      changeLevel(level - relief);
      result.approvalChange = 15;
      result.message = `谈判取得进展。（满意度+15，组织度-${relief}%）`;
      break;
    }
    case 'bribe':
      result.success = true;
      changeLevel(level - 12);
      result.pauseDays = 10;
      result.message = '贿赂奏效，内部出现分裂。（组织度-12%，增长暂停10天）';
      break;
  }
  return result;
}
