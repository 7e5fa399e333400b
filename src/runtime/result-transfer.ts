import type { SimulationResult } from '../simulation/contract';
import type { Nation } from '../world/records';
import { createRemains } from '../world/remains';
import type { ResultDelta } from './worker-messages';

/** How often a day brings the costly breakdowns along. */
export const FULL_DAY_PERIOD = 10;

// What leaves the worker: the costly parts only now and then, and of the rest only what changed.

/** They belong to one day: the page must never go on with yesterday's. */
const ALWAYS_SENT_RESULT_FIELDS: ReadonlySet<string> = new Set([
  '_perf',
  '_isFullTick',
  '_isDelta',
  '_auditLog',
  '_auditStartingSilver',
  '_auditEndingSilver',
  'logs',
  'vassalDiplomacyRequests',
  '_cleanedNationIds',
]);

function reduceNation(nation: Nation): Nation {
  const isAlive = !nation.isDefeated && nation.population > 0;
  return isAlive || nation.id === 'player' || nation.isPlayer ? nation : createRemains(nation);
}

/** A result as screens need it; light days do without the breakdowns. */
export function stripPayloadForTransfer(result: SimulationResult, isFull: boolean): SimulationResult {
  const reduced: SimulationResult = {
    ...result,
    nations: result.nations.map(reduceNation),
    _isFullTick: isFull,
  };
  if (isFull) return reduced;
  const { prices, wages } = result.market;
  return {
    ...reduced,
    classFinancialData: null,
    buildingFinancialData: null,
    approvalBreakdown: null,
    foreignInvestmentStats: null,
    tradeOpportunities: null,
    market: {
      prices,
      wages,
      demand: result.market.demand,
      supply: result.market.supply,
      needsShortages: null,
      stratumConsumption: null,
      supplyBreakdown: null,
      demandBreakdown: null,
      resourceLossBreakdown: null,
    },
  };
}

/** The fields that are new since the last result; null when hardly any stayed the same. */
export function computeResultDelta(current: SimulationResult, previous: SimulationResult | null): ResultDelta | null {
  if (!previous) return null;
  const before = previous as unknown as Record<string, unknown>;
  const fields = Object.entries(current);
  const changed = fields.filter(
    ([name, value]) => ALWAYS_SENT_RESULT_FIELDS.has(name) || !Object.is(value, before[name]),
  );
  return changed.length < fields.length * 0.8 ? Object.fromEntries(changed) : null;
}
