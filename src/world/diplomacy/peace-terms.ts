import { SURRENDER_WAR_SCORE, VASSAL_DEMAND_WAR_SCORE } from './peace-price';

// The terms that can end a war with the player. What each settlement moves stands in `runtime/peace-settlement.ts`.

interface CommonFields {
  /** What the player reads when it is turned down. */
  readonly name: string;
  /** Below it the war can't carry the demand, even if the nation agrees. */
  readonly leastWarScore?: number;
}

/** The nation gives something up: the player has won. */
interface Demand extends CommonFields {
  readonly kind: 'demand';
  readonly settlement: 'takeSilver' | 'takeInstallments' | 'takePeople' | 'openMarket' | 'makeVassal' | 'annex';
}

/** The player gives something up. */
interface Payment extends CommonFields {
  readonly kind: 'payment';
  readonly settlement: 'paySilver' | 'payInstallments' | 'cedePeople';
}

interface PlainPeace extends CommonFields {
  readonly kind: 'plain';
  readonly settlement: 'layDownArms';
}

export type PeaceTerm = Demand | Payment | PlainPeace;

const PEACE_TERMS = {
  demand_annex: { name: '吞并要求', kind: 'demand', settlement: 'annex', leastWarScore: SURRENDER_WAR_SCORE },
  demand_vassal: { name: '附庸要求', kind: 'demand', settlement: 'makeVassal', leastWarScore: VASSAL_DEMAND_WAR_SCORE },
  demand_high: { name: '巨额赔款', kind: 'demand', settlement: 'takeSilver' },
  demand_standard: { name: '赔款要求', kind: 'demand', settlement: 'takeSilver' },
  demand_installment: { name: '分期赔款要求', kind: 'demand', settlement: 'takeInstallments' },
  demand_population: { name: '人口割让要求', kind: 'demand', settlement: 'takePeople' },
  demand_open_market: { name: '开放市场要求', kind: 'demand', settlement: 'openMarket' },
  pay_high: { name: '巨额赔款方案', kind: 'payment', settlement: 'paySilver' },
  pay_standard: { name: '赔款方案', kind: 'payment', settlement: 'paySilver' },
  pay_moderate: { name: '象征性赔款方案', kind: 'payment', settlement: 'paySilver' },
  pay_installment: { name: '分期赔款方案', kind: 'payment', settlement: 'payInstallments' },
  pay_installment_moderate: { name: '分期赔款方案', kind: 'payment', settlement: 'payInstallments' },
  offer_population: { name: '割地求和方案', kind: 'payment', settlement: 'cedePeople' },
  peace_only: { name: '无条件停战方案', kind: 'plain', settlement: 'layDownArms' },
} as const satisfies Readonly<Record<string, PeaceTerm>>;

export type PeaceTermId = keyof typeof PEACE_TERMS;

export const findPeaceTerm = (id: string): PeaceTerm | undefined =>
  Object.hasOwn(PEACE_TERMS, id) ? PEACE_TERMS[id as PeaceTermId] : undefined;

/** A nation that asks for peace has words of its own for what it gives. */
const NATION_OFFERS = {
  annex: 'demand_annex',
  vassal: 'demand_vassal',
  demand_more: 'demand_high',
  standard: 'demand_standard',
  installment: 'demand_installment',
  population: 'demand_population',
  open_market: 'demand_open_market',
  peace_only: 'peace_only',
} as const satisfies Readonly<Record<string, PeaceTermId>>;

export type NationOffer = keyof typeof NATION_OFFERS;

/** Any other word stands for silver. */
export const getOfferedTerm = (offer: string): PeaceTerm =>
  PEACE_TERMS[Object.hasOwn(NATION_OFFERS, offer) ? NATION_OFFERS[offer as NationOffer] : 'demand_standard'];
