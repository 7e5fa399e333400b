/*
 * Checks which reason for refusal comes back first, or none where the investment is allowed. Rows
 * other than the one under test must pass the earlier checks, which is why most carry a pact, a
 * bloc or vassalage.
 */
import { expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import { organization } from '../../testing/organization';
import type { Nation, Organization, Treaty } from '../records';
import { canEstablishOverseasInvestment } from './permissions';

const pact: Treaty = { type: 'investment_pact' };
const bloc = organization({ type: 'economic_bloc', members: ['player', 'dawn_tribe'] });

// The question is asked on day 5, so a pact with endDay 5 no longer counts. 'constructor' exists
// on every plain object and must not pass for a building.
it.each<[string, Partial<Nation>, string, Organization[], string | undefined]>([
  ['without a pact', {}, 'farm', [], '未签署投资协议，不允许建立任何海外资产'],
  ['after its end', { treaties: [{ ...pact, endDay: 5 }] }, 'farm', [], '未签署投资协议，不允许建立任何海外资产'],
  ['in a common bloc', {}, 'farm', [bloc], undefined],
  ['of an inherited name', { treaties: [pact] }, 'constructor', [], '无效的建筑类型'],
  ['of a civic kind', { vassalOf: 'player' }, 'library', [], '此建筑类型(civic)不允许在海外投资'],
  ['in a land without output', { treaties: [pact], gdp: 0 }, 'farm', [], '已达到该国最大投资额度'],
  ['among enemies', { treaties: [pact], relation: 0 }, 'farm', [], '与目标国家关系过差'],
])('answers the wish for a building %s', (_name, fields, buildingId, organizations, reason) => {
  const answer = canEstablishOverseasInvestment(nation(fields), buildingId, 'capitalist', [], organizations, 5);
  expect(answer.reason).toBe(reason);
});
