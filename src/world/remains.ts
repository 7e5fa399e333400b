import type { Nation } from './records';

/** What the list keeps of a vanished nation until it is tidied up. */
export function createRemains(nation: Nation): Nation {
  const { id, name, isAnnexed, annexedBy, annexedAt, appearEpoch, expireEpoch } = nation;
  return {
    id,
    name,
    isDefeated: true,
    isAnnexed,
    annexedBy,
    annexedAt,
    discovered: nation.discovered ?? false,
    population: 0,
    wealth: 0,
    relation: nation.relation ?? 0,
    vassalOf: nation.vassalOf ?? null,
    isRebelNation: nation.isRebelNation ?? false,
    appearEpoch,
    expireEpoch,
    isAtWar: false,
    foreignWars: {},
    installmentPayment: null,
  };
}
