/*
 * Decides which buildings can be owned abroad and whether a given one may be founded in a given
 * nation. The lists by relation serve both the catalogue of choices and the final check. That
 * check runs from the legal tie through the building to the capital limit and relations, and the
 * first obstacle supplies the reason.
 */
import { BUILDINGS, getBuilding } from '../../content/buildings';
import type { BuildingCategory, BuildingDefinition, StratumId } from '../../content/records';
import type { Nation, Organization, OverseasInvestment } from '../records';
import { isPlayerVassal } from '../vassals/player-vassal';
import { hasActiveTreaty, isInSameBloc } from './partners';
import { OVERSEAS_INVESTMENT_CONFIGS } from './settings';

// What may be invested in abroad.

export type InvestmentRelation = 'colony' | 'vassal' | 'treaty';

export const OVERSEAS_BUILDING_CATEGORIES: Readonly<Record<InvestmentRelation, readonly BuildingCategory[]>> = {
  colony: ['gather'],
  vassal: ['gather', 'industry'],
  treaty: ['gather', 'industry'],
};

/** Whether a building gives work to others than its owners. */
export function hiresWorkers({ jobs, owner }: BuildingDefinition): boolean {
  // The owner's own jobs don't count, and neither does a role with 0 places.
  for (const role in jobs) if (role !== owner && (jobs[role as StratumId] ?? 0) > 0) return true;
  return false;
}

export function getInvestableBuildings(
  relation: InvestmentRelation = 'treaty',
  ownerStratum: StratumId | null = null,
  epoch = 0,
  techs: readonly string[] | null = null,
): BuildingDefinition[] {
  const categories = OVERSEAS_BUILDING_CATEGORIES[relation];
  return BUILDINGS.filter((building) => {
    const { cat, owner, requiresTech } = building;
    if (!categories.includes(cat) || building.epoch > epoch || !owner) return false;
    // Without a list of techs this check is skipped, whereas an empty list rules out every
    // building that requires one.
    if (techs && requiresTech && !techs.includes(requiresTech)) return false;
    return hiresWorkers(building) && (!ownerStratum || owner === ownerStratum);
  });
}

export function getInvestmentsInNation(
  investments: readonly OverseasInvestment[] = [],
  nationId: string,
): OverseasInvestment[] {
  // Suspended ventures are left out, so their capital does not count towards the limit below.
  return investments.filter(({ targetNationId, status }) => targetNationId === nationId && status === 'operating');
}

type InvestmentPermission = { canInvest: true; reason?: undefined } | { canInvest: false; reason: string };

/** Whether the player may found an investment, with the reason that stands against it. */
export function canEstablishOverseasInvestment(
  nation: Partial<Nation>,
  buildingId: string,
  _ownerStratum: string,
  investments: readonly OverseasInvestment[] = [],
  organizations: readonly Organization[] | null = [],
  day = 0,
): InvestmentPermission {
  const refuse = (reason: string): InvestmentPermission => ({ canInvest: false, reason });
  const isVassal = isPlayerVassal(nation);
  // One of the three ties is enough: a vassal or a bloc partner needs no pact.
  if (!isVassal && !hasActiveTreaty(nation, 'investment_pact', day) && !isInSameBloc(nation, organizations)) {
    return refuse('未签署投资协议，不允许建立任何海外资产');
  }
  const building = getBuilding(buildingId);
  if (!building) return refuse('无效的建筑类型');
  if (!OVERSEAS_BUILDING_CATEGORIES[isVassal ? 'vassal' : 'treaty'].includes(building.cat)) {
    return refuse(`此建筑类型(${building.cat})不允许在海外投资`);
  }
  const { maxInvestmentRatio, minRelationForInvestment } = OVERSEAS_INVESTMENT_CONFIGS.limits;
  const { gdp, wealth, relation = 50 } = nation;
  // A gdp of 0 is kept as a real size, while a missing or non-finite one gives way to wealth, and
  // a wealth of 0 or none to 1000.
  const size = gdp !== undefined && Number.isFinite(gdp) ? gdp : wealth || 1000;
  const invested = getInvestmentsInNation(investments, nation.id ?? '').reduce(
    (sum, { investmentAmount }) => sum + (investmentAmount ?? 0),
    0,
  );
  // Reaching the limit already refuses, so a nation of size 0 takes nothing even with no capital
  // in it: 0 >= 0.
  if (invested >= size * maxInvestmentRatio) return refuse('已达到该国最大投资额度');
  if (relation < minRelationForInvestment) return refuse('与目标国家关系过差');
  return { canInvest: true };
}
