/*
 * Prices a building abroad and prepares its founding for a stratum of the player's country.
 * `establishOverseasInvestment` asks for permission first, then compares the discounted cost with
 * the stratum's wealth, and only then creates the record. Each refusal comes back as a message to
 * show, and no wealth is taken here.
 */
import { getBuilding } from '../../content/buildings';
import type { BuildingDefinition, PerStratum, StratumId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { getStratumName } from '../../content/strata';
import { sumValues } from '../../platform/numbers';
import type { InvestmentStrategy, Nation, Organization, OverseasInvestment } from '../records';
import { isPlayerVassal } from '../vassals/player-vassal';
import { createOverseasInvestment } from './holdings';
import { getVassalConfig } from './partners';
import { canEstablishOverseasInvestment } from './permissions';

/** Buildings abroad cost more than at home. */
const FOREIGN_BUILDING_COST_FACTOR = 1.5;

/** What a building costs its owners in another country: its goods at their base prices, or it would pay for itself in days. */
export function getInvestmentCost(building: BuildingDefinition | undefined): number {
  // Goods worth 40 at base prices cost 60 abroad.
  return sumValues(building?.baseCost, getResourceBasePrice) * FOREIGN_BUILDING_COST_FACTOR;
}

interface EstablishmentPlan {
  targetNation: Nation;
  buildingId: string;
  ownerStratum: StratumId;
  strategy?: InvestmentStrategy;
  existingInvestments?: readonly OverseasInvestment[];
  classWealth?: PerStratum;
  organizations?: readonly Organization[];
  daysElapsed?: number;
}

type Establishment =
  | { success: true; investment: OverseasInvestment; cost: number; message: string }
  | { success: false; message: string };

/** The player founds an investment; the caller takes the cost from the owners. */
export function establishOverseasInvestment(plan: EstablishmentPlan): Establishment {
  const {
    targetNation,
    buildingId,
    ownerStratum,
    strategy,
    existingInvestments,
    organizations,
    daysElapsed = 0,
  } = plan;
  const permission = canEstablishOverseasInvestment(
    targetNation,
    buildingId,
    ownerStratum,
    existingInvestments,
    organizations,
    daysElapsed,
  );
  // The reason goes to the player as it is, before any price is worked out.
  if (!permission.canInvest) return { success: false, message: permission.reason };
  // Only vassals of the player give a discount: at 0.2, a cost of 60 falls to 48.
  const privileges = isPlayerVassal(targetNation) ? getVassalConfig(targetNation)?.economicPrivileges : undefined;
  const building = getBuilding(buildingId);
  const cost = getInvestmentCost(building) * (1 - (privileges?.investmentCostDiscount ?? 0));
  // A stratum with no known wealth counts as having 0; wealth equal to the cost is enough.
  if ((plan.classWealth?.[ownerStratum] ?? 0) < cost) {
    return { success: false, message: `${getStratumName(ownerStratum)}阶层资金不足` };
  }
  const investment = createOverseasInvestment({
    buildingId,
    targetNationId: targetNation.id,
    ownerStratum,
    investmentAmount: cost,
    strategy,
  });
  if (!investment) return { success: false, message: '无效的建筑类型' };
  const message = `成功在 ${targetNation.name} 建立 ${building?.name}`;
  // The founding day is added on a copy of the new record.
  return { success: true, investment: { ...investment, createdDay: daysElapsed }, cost, message };
}
