/*
 * Holds the tones in which the player can negotiate and what each one changes. In
 * calculateAcceptChance the bonus is added to the chance, while generateCounterProposal multiplies
 * the silver it asks for by the modifier. Ids are resolved by findNegotiationStance, which
 * checkStanceAffordability also uses before it compares the cost with the player's stock.
 */
import type { PerResource, ResourceId } from '../../content/records';

export type NegotiationStanceId = 'friendly' | 'normal' | 'aggressive';

interface StanceSituation {
  relation: number;
  /** The player's figures as multiples of the nation's. */
  powerRatio: number;
  wealthRatio: number;
}

export interface NegotiationStance {
  id: NegotiationStanceId;
  name: string;
  description: string;
  upfrontCost: Readonly<PerResource>;
  /** Points that come whatever the nation answers. */
  guaranteedEffects?: { readonly relationChange: number; readonly reputationChange: number };
  /** Added to the chance of acceptance. */
  acceptChanceBonus: (situation: StanceSituation) => number;
  /** Factor on what the nation asks for in a counter-proposal. */
  counterProposalModifier: number;
}

export const NEGOTIATION_STANCES: Readonly<Record<NegotiationStanceId, NegotiationStance>> = {
  friendly: {
    id: 'friendly',
    name: '友善',
    description: '展现善意，需要良好关系才能提升成功率，但对方会提高要价',
    upfrontCost: { silver: 0 },
    guaranteedEffects: { relationChange: 2, reputationChange: 1 },
    acceptChanceBonus: ({ relation }) => (relation >= 60 ? 0.15 : relation >= 40 ? 0.05 : 0),
    counterProposalModifier: 1.3,
  },
  normal: {
    id: 'normal',
    name: '中立',
    description: '标准谈判，无额外效果',
    upfrontCost: { silver: 0 },
    acceptChanceBonus: () => 0,
    counterProposalModifier: 1,
  },
  aggressive: {
    id: 'aggressive',
    name: '施压',
    description: '利用实力或财力优势施压，提高成功率但降低关系和声誉',
    upfrontCost: { silver: 0 },
    guaranteedEffects: { relationChange: -5, reputationChange: -2 },
    // One lead is enough: power 1.1 at equal wealth gives 0.1. Between equals both tests fail and
    // the pressure backfires with -0.1.
    acceptChanceBonus: ({ powerRatio, wealthRatio }) => {
      if (powerRatio > 1.2 || wealthRatio > 1.5) return 0.2;
      return powerRatio > 1 || wealthRatio > 1.2 ? 0.1 : -0.1;
    },
    counterProposalModifier: 0.8,
  },
};

/** The id may come from a payload. */
export function findNegotiationStance(id: string): NegotiationStance | undefined {
  // Own keys only, or an id such as 'constructor' would return an inherited function as a stance.
  return Object.hasOwn(NEGOTIATION_STANCES, id) ? NEGOTIATION_STANCES[id as NegotiationStanceId] : undefined;
}

interface StanceAffordability {
  canAfford: boolean;
  /** What lacks of each good. */
  missing: PerResource;
  cost: Readonly<PerResource>;
}

export function checkStanceAffordability(stanceId: string, resources: Readonly<PerResource>): StanceAffordability {
  // An unknown id costs nothing and so comes out as affordable; canAfford doesn't prove that the
  // stance exists.
  const cost = findNegotiationStance(stanceId)?.upfrontCost ?? {};
  const missing: PerResource = {};
  for (const [id, amount] of Object.entries(cost) as [ResourceId, number][]) {
    // A good absent from the stock counts as 0. A cost of 500 with 200 in hand leaves 300 missing.
    const shortfall = amount - (resources[id] ?? 0);
    if (amount > 0 && shortfall > 0) missing[id] = shortfall;
  }
  return { canAfford: Object.keys(missing).length === 0, missing, cost };
}
