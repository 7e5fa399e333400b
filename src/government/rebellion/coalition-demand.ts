import type { PerResource, PerStratum, StratumId } from '../../content/records';
import { getStratum, getStratumName } from '../../content/strata';
import type { GameEvent } from '../../events/records';
import { now } from '../../platform/clock';
import { sanitizeAmount } from '../../platform/numbers';

export interface CoalitionDemandContext {
  rulingCoalition?: readonly StratumId[];
  classInfluence: PerStratum;
  totalInfluence: number;
  popStructure: PerStratum;
  /** Silver a day. */
  classExpense?: PerStratum;
  resources?: PerResource;
  daysElapsed: number;
}

interface CoalitionCandidate {
  key: StratumId;
  influence: number;
  /** 0 to 1. */
  share: number;
  name: string;
}

/** Of all influence: whoever holds as much wants to rule too. */
const DEMANDING_SHARE = 0.2;

/** The weightiest stratum that has no say yet. */
export function findCoalitionCandidateStratum(
  { rulingCoalition = [], classInfluence, totalInfluence, popStructure }: Omit<CoalitionDemandContext, 'daysElapsed'>,
  minShare = DEMANDING_SHARE,
): CoalitionCandidate | null {
  if (!(totalInfluence > 0)) return null;
  let best: CoalitionCandidate | null = null;
  for (const id in classInfluence) {
    const key = id as StratumId;
    const stratum = getStratum(key);
    if (!stratum || key === 'unemployed' || rulingCoalition.includes(key) || !((popStructure[key] ?? 0) > 0)) continue;
    const influence = sanitizeAmount(classInfluence[key]);
    const share = influence / totalInfluence;
    if (share >= minShare && share > (best?.share ?? 0)) best = { key, influence, share, name: stratum.name };
  }
  return best;
}

export function createCoalitionDemandEvent(
  stratum: StratumId,
  state: Pick<
    CoalitionDemandContext,
    'classInfluence' | 'totalInfluence' | 'popStructure' | 'classExpense' | 'resources'
  >,
): GameEvent {
  const name = getStratumName(stratum);
  const share = (sanitizeAmount(state.classInfluence[stratum]) / (state.totalInfluence || 1)) * 100;
  const people = sanitizeAmount(state.popStructure[stratum]);
  // A month of what the stratum spends.
  const compensationAmount = people > 0 ? Math.ceil(sanitizeAmount(state.classExpense?.[stratum]) * 30) : 0;
  // Silver the treasury hasn't got would be made out of nothing.
  const isTooMuch = state.resources !== undefined && compensationAmount > sanitizeAmount(state.resources.silver);
  return {
    id: `coalition_demand_${stratum}_${now()}`,
    name: `${name}的政治诉求`,
    icon: 'Users',
    image: null,
    isDynamic: true,
    targetStratum: stratum,
    compensationAmount,
    description:
      `${name}阶层的政治影响力已达到${share.toFixed(1)}%，他们要求在国事上有发言权。\n` +
      '「我们纳税、出力、流血，却只能在门外听候裁决。请为我们在议事桌旁留一把椅子。」',
    options: [
      {
        id: 'accept_join',
        text: '同意他们加入执政联盟',
        description: '多一个盟友，也多一份要兑现的期待。',
        effects: { stability: 5, approval: { [stratum]: 15 }, modifyCoalition: { addToCoalition: stratum } },
      },
      {
        id: 'refuse_politely',
        text: `花费 ${compensationAmount} 银币安抚他们`,
        description: `用银子换时间，他们未必会忘记。${isTooMuch ? '（国库不足）' : ''}`,
        disabled: isTooMuch,
        effects: {
          stability: -3,
          approval: { [stratum]: -5 },
          resources: { silver: -compensationAmount },
          classWealth: { [stratum]: compensationAmount },
        },
      },
      {
        id: 'refuse_firmly',
        text: '断然拒绝',
        description: '门关上了，声音会传到街上去。',
        effects: { stability: -8, approval: { [stratum]: -25 } },
      },
    ],
  };
}

/**
 * A stratum's demand to rule too, when one is due; asking counts as raising it.
 * `coalitionDemandLastDay` holds the day of each stratum's last demand in this country.
 */
export function maybeCreateCoalitionDemand(
  state: CoalitionDemandContext,
  cooldownDays = 60,
  coalitionDemandLastDay = new Map<StratumId, number>(),
): GameEvent | null {
  const candidate = findCoalitionCandidateStratum(state);
  if (!candidate) return null;
  const { daysElapsed } = state;
  if (daysElapsed - (coalitionDemandLastDay.get(candidate.key) ?? 0) < cooldownDays) return null;
  coalitionDemandLastDay.set(candidate.key, daysElapsed);
  return createCoalitionDemandEvent(candidate.key, state);
}
