/*
 * Raises an event in which an influential stratum outside the ruling coalition asks to join it.
 * maybeCreateCoalitionDemand finds the candidate, checks how long ago that stratum last asked,
 * notes the day and builds the event. The event only describes its options and their effects;
 * nothing in the country changes here. The one thing altered is the map of last days that the
 * caller hands in, which has to be kept between calls for the waiting time to work.
 */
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
  /**
   * When left out, the option to pay stays open whatever it costs.
   */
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

/** What each says at the door. It has to fit every era in which the stratum lives. */
const PETITIONS: Readonly<Record<StratumId, string>> = {
  peasant: '下雨、下种、收割，哪一样不是我们先知道？定收成的日子，也该问问我们。',
  lumberjack: '你们坐的凳子是我们砍的。再多砍一张，我们自己坐。',
  serf: '地是别人的，力气是我们的。商量力气的时候，请让我们在场。',
  worker: '天不亮我们就上工。等你们散了会再告诉我们结果，已经晚了。',
  artisan: '这张议事桌是我们做的，四条腿一般长。我们只是想坐下来试试。',
  miner: '我们在地底下敲了一辈子，上面没人听见。这一回，我们上来说。',
  merchant: '账本上每一笔都有我们的名字，国策上一个也没有。这不合算。',
  navigator: '风往哪边转，船上的人先知道。请别等到搁浅了才来问。',
  scribe: '每一道命令都由我们抄写，错在哪里，我们抄的时候就看见了。',
  soldier: '要流血的时候，你们都认得我们。现在不流血，也请认得。',
  cleric: '人们把不敢对你们说的话，都对我们说了。您不想听听吗？',
  official: '您的话由我们传下去，百姓的话却没人传上来。让我们来传。',
  landowner: '您脚下的这块地，往外走三天还是我们的。我们以为，这值一把椅子。',
  capitalist: '我们把钱放在这个国家。放钱的人，总要看一眼它往哪里去。',
  engineer: '桥会不会塌，不由举手决定。可建不建桥，我们也想举一次手。',
  technician: '机器一停，您就派人来找我们。请在它停下之前来一次。',
  scientist: '我们不要掌声，只要有人在做决定之前，把报告读完。',
  unemployed: '我们有的是时间。给我们一个地方坐下，听听也好。',
};

/** The weightiest stratum that has no say yet. */
export function findCoalitionCandidateStratum(
  { rulingCoalition = [], classInfluence, totalInfluence, popStructure }: Omit<CoalitionDemandContext, 'daysElapsed'>,
  minShare = DEMANDING_SHARE,
): CoalitionCandidate | null {
  // Written as a negation so that NaN is turned away too, not just 0 and negative totals.
  if (!(totalInfluence > 0)) return null;
  let best: CoalitionCandidate | null = null;
  for (const id in classInfluence) {
    const key = id as StratumId;
    const stratum = getStratum(key);
    // Passes over unknown strata, the unemployed, those who rule already and those without people.
    // Influence alone isn't enough to ask.
    if (!stratum || key === 'unemployed' || rulingCoalition.includes(key) || !((popStructure[key] ?? 0) > 0)) continue;
    const influence = sanitizeAmount(classInfluence[key]);
    const share = influence / totalInfluence;
    // The strict comparison lets the first of two equal strata keep its place, and it shuts out a
    // share of 0 even when minShare is 0.
    if (share >= minShare && share > (best?.share ?? 0)) best = { key, influence, share, name: stratum.name };
  }
  return best;
}

/**
 * Builds the event for any stratum it is given; whether that stratum may ask at all is settled
 * before, in findCoalitionCandidateStratum.
 */
export function createCoalitionDemandEvent(
  stratum: StratumId,
  state: Pick<
    CoalitionDemandContext,
    'classInfluence' | 'totalInfluence' | 'popStructure' | 'classExpense' | 'resources'
  >,
): GameEvent {
  const name = getStratumName(stratum);
  // A percentage for the text alone: 30 of 140 reads as 21.4%. The fallback of 1 avoids dividing
  // by 0.
  const share = (sanitizeAmount(state.classInfluence[stratum]) / (state.totalInfluence || 1)) * 100;
  const people = sanitizeAmount(state.popStructure[stratum]);
  // A month of what the stratum spends.
  const compensationAmount = people > 0 ? Math.ceil(sanitizeAmount(state.classExpense?.[stratum]) * 30) : 0;
  // Silver the treasury hasn't got would be made out of nothing.
  const isTooMuch = state.resources !== undefined && compensationAmount > sanitizeAmount(state.resources.silver);
  // Three answers with rising cost to stability and approval: letting them in raises both, paying
  // lowers both a little, a flat refusal lowers them most. Paying moves silver, as the treasury
  // loses exactly what the stratum's wealth gains. The clock in the id tells apart demands that
  // one stratum makes at different times.
  return {
    id: `coalition_demand_${stratum}_${now()}`,
    name: `${name}的政治诉求`,
    icon: 'Users',
    image: null,
    isDynamic: true,
    targetStratum: stratum,
    compensationAmount,
    description: `${name}阶层的政治影响力已达到${share.toFixed(1)}%，他们要求在国事上有发言权。\n「${PETITIONS[stratum]}」`,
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
  // A stratum that hasn't asked yet counts as having asked on day 0, so with 60 days nobody asks
  // before day 60. Only the weightiest candidate is considered: while it waits, a lighter one
  // doesn't step in.
  if (daysElapsed - (coalitionDemandLastDay.get(candidate.key) ?? 0) < cooldownDays) return null;
  // Noted as soon as the demand is raised, whatever the player answers. With the default map this
  // is forgotten after the call.
  coalitionDemandLastDay.set(candidate.key, daysElapsed);
  return createCoalitionDemandEvent(candidate.key, state);
}
