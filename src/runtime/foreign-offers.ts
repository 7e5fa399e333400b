/*
 * Judges and carries out a nation's offer to pay for a building in the player's country.
 * `findOfferObstacle` names the first reason against it without changing anything.
 * `acceptForeignInvestment` asks it again on the current edit, then takes the materials, adds the
 * building and the holding, and settles the investor's wealth, unrest and relation.
 */
import { getBuilding } from '../content/buildings';
import type { BuildingId, PerResource, ResourceId, StratumId } from '../content/records';
import { getResourceName } from '../content/resources';
import { sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import type { GameState } from '../state/game-state';
import { createForeignInvestment, mergeForeignInvestments } from '../world/investment/holdings';
import type { Nation, VassalInvestmentPolicy } from '../world/records';
import { getPurchaseCost } from './building-prices';
import type { GameEdit } from './game-edit';
import { INVESTOR_REACTIONS } from './investment-cycles';
import { changeNation, changeRelation } from './payload';

/** A nation offers to build in the player's country: it brings the silver, the country the materials. */
export interface InvestmentOffer {
  buildingId?: BuildingId;
  ownerStratum?: StratumId;
  /**
   * Becomes `local` when it is missing.
   */
  operatingMode?: string;
  /** Silver. */
  investmentAmount?: number;
  investmentPolicy?: VassalInvestmentPolicy;
}

const findBuilding = ({ buildingId = '' as BuildingId }: InvestmentOffer) => getBuilding(buildingId);

/**
 * Silver is left out because the investor's budget covers it.
 */
const listMaterials = (cost: PerResource): [ResourceId, number][] =>
  (Object.entries(cost) as [ResourceId, number][]).filter(([id, amount]) => id !== 'silver' && amount > 0);

/** Why the offer can't be accepted now. */
export function findOfferObstacle(game: GameState, { name }: Nation, offer: InvestmentOffer): string | undefined {
  const building = findBuilding(offer);
  if (!building) return '接受投资失败：参数不完整';
  // Written as a negated comparison so that a count that isn't a number is refused too.
  if (!((game.buildings[building.id] ?? 0) > 0)) {
    return `${name} 想投资 ${building.name}，但你还没有建造这种建筑。`;
  }
  const cost = getPurchaseCost(building, 1, game);
  const lacking = listMaterials(cost).filter(([id, amount]) => (game.resources[id] ?? 0) < amount);
  if (lacking.length > 0) return `外资建设失败：资源不足（${lacking.map(([id]) => getResourceName(id)).join('、')}）。`;
  // A budget equal to the silver price is enough; a missing one is measured like any other amount.
  return sanitizeAmount(offer.investmentAmount) < (cost.silver ?? 0) ? '外资建设失败：投资预算不足。' : undefined;
}

/**
 * The offer may have been shown some time ago, so it is checked against the stocks and buildings
 * of this moment. A refusal is logged and changes nothing else.
 */
export function acceptForeignInvestment(edit: GameEdit, nation: Nation, offer: InvestmentOffer): void {
  const building = findBuilding(offer);
  const obstacle = findOfferObstacle(edit.game, nation, offer);
  if (obstacle || !building) {
    if (obstacle) edit.log(obstacle);
    return;
  }
  const { id: nationId, name } = nation;
  const { id: buildingId } = building;
  const investment = createForeignInvestment({
    buildingId,
    ownerNationId: nationId,
    investorStratum: offer.ownerStratum,
  });
  // Stands before the first booking, so without an investment no materials are taken.
  if (!investment) return;
  const budget = sanitizeAmount(offer.investmentAmount);
  // Priced before the new building is counted, on the same state that the check used. The budget
  // therefore covers the silver: 500 against a price of 350 leaves 150 for the `worker` stratum,
  // and the rest can't be negative.
  const cost = getPurchaseCost(building, 1, edit.game);
  for (const [id, amount] of listMaterials(cost)) {
    edit.changeStock(id, -amount, 'foreign_investment_construction', { nationId, buildingId });
  }
  // What the building doesn't cost, the builders earn.
  const profit = budget - (cost.silver ?? 0);
  const { buildings, classWealth, foreignInvestments } = edit.game;
  edit.set({
    buildings: { ...buildings, [buildingId]: (buildings[buildingId] ?? 0) + 1 },
    classWealth: { ...classWealth, worker: (classWealth.worker ?? 0) + profit },
    foreignInvestments: mergeForeignInvestments(foreignInvestments, {
      ...investment,
      operatingMode: offer.operatingMode || 'local',
      investmentAmount: budget,
      createdDay: edit.day,
    }),
  });
  const { investmentPolicy = 'autonomous' } = offer;
  // A policy without an entry of its own gets the reaction of `autonomous`.
  const reaction = INVESTOR_REACTIONS[investmentPolicy] ?? INVESTOR_REACTIONS.autonomous;
  changeNation(edit, nationId, ({ wealth, unrest }) => ({
    wealth: Math.max(0, toFiniteNumber(wealth) - budget),
    unrest: toFiniteNumber(unrest) + reaction.unrest,
  }));
  changeRelation(edit, nationId, reaction.relation);
  // A policy that causes no unrest passes without this warning.
  if (reaction.unrest > 0) {
    const word = investmentPolicy === 'forced' ? '强制' : '引导';
    edit.log(`⚠️ 由于${word}投资政策，${name} 国内出现不满。`);
  }
  edit.log(`🏭 ${name} 投资 ${Math.round(budget)} 银币，在本地建设了 ${building.name}。消耗了相应的建材。`);
}
