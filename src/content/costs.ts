import { TAX_LIMITS, TAX_RATIOS } from './balance';
import {
  BUILDING_UPGRADES,
  getBuildingEffectiveConfig,
  getCostGrowth,
  getMaxUpgradeLevel,
  highestKey,
} from './building-upgrades';
import { BUILDINGS, getBuilding } from './buildings';
import type { LevelCounts, PerBuilding, PerResource, ResourceId, TaxBreakdown } from './records';
import { getResource } from './resources';

export function isResourceUnlocked(id: string, epoch: number, techs: readonly string[] = []): boolean {
  const resource = getResource(id);
  if (!resource) return false;
  if (resource.unlockTech !== undefined && !techs.includes(resource.unlockTech)) return false;
  return (resource.unlockEpoch ?? 0) <= epoch;
}

export function filterUnlockedResources<T>(
  map: PerResource<T> | undefined,
  epoch: number,
  techs: readonly string[] = [],
): PerResource<T> {
  return Object.fromEntries(
    Object.entries(map ?? {}).filter(([id]) => isResourceUnlocked(id, epoch, techs)),
  ) as PerResource<T>;
}

/** What the buildings of the country make at their base level. */
export function getProducedResources(buildings: PerBuilding = {}): Set<ResourceId> {
  const produced = new Set<ResourceId>();
  for (const { id, output } of BUILDINGS) {
    if (!((buildings[id] ?? 0) > 0)) continue;
    for (const resource in output) if ((output[resource as ResourceId] ?? 0) > 0) produced.add(resource as ResourceId);
  }
  return produced;
}

/** The price of the next building when so many stand already. */
export function calculateBuildingCost(
  baseCost: PerResource,
  owned: number,
  growthFactor = 1.15,
  baseMultiplier = 1,
): PerResource {
  const factor = baseMultiplier * getCostGrowth(owned, growthFactor);
  return Object.fromEntries(Object.entries(baseCost).map(([id, amount]) => [id, Math.ceil(amount * factor)]));
}

/**
 * Changes a price by a fraction (-0.2: a fifth cheaper). A discount takes off half of the growth above the base
 * at most; without a base it takes off four fifths at most.
 */
export function applyCostModifier(cost: PerResource = {}, modifier = 0, baseCost?: PerResource): PerResource {
  if (!modifier) return { ...cost };
  const modified: PerResource = {};
  for (const [key, amount] of Object.entries(cost)) {
    const id = key as ResourceId;
    const base = baseCost?.[id];
    if (base === undefined) {
      modified[id] = amount * Math.max(0.2, 1 + modifier);
    } else if (modifier <= -1) {
      modified[id] = base;
    } else {
      const growth = Math.max(0, amount - base);
      modified[id] = base + Math.max(growth * 0.5, growth * (1 + modifier));
    }
  }
  return modified;
}

export interface UpgradeUnlock {
  unlocked: boolean;
  /** Inputs of the level that the country doesn't know yet. */
  missingResources: ResourceId[];
}

export function checkUpgradeLevelUnlocked(
  buildingId: string,
  level: number,
  epoch: number,
  techs: readonly string[] = [],
): UpgradeUnlock {
  const building = getBuilding(buildingId);
  const input = building ? getBuildingEffectiveConfig(building, level).input : {};
  const missingResources = (Object.keys(input) as ResourceId[]).filter((id) => !isResourceUnlocked(id, epoch, techs));
  return { unlocked: missingResources.length === 0, missingResources };
}

export function countBuildingsAtOrAboveLevel(level: number, _total: number, levels: LevelCounts = {}): number {
  let count = 0;
  for (const [key, standing] of Object.entries(levels)) {
    const at = Number(key);
    if (Number.isInteger(at) && at >= level && standing > 0) count += standing;
  }
  return count;
}

export function hasBuildingUpgrades(id: string): boolean {
  return Object.hasOwn(BUILDING_UPGRADES, id) && getMaxUpgradeLevel(id) > 0;
}

/** Whether a stored map still lists single buildings. */
export function isLegacyBuildingUpgradeFormat(stored: unknown, _buildings?: PerBuilding): boolean {
  if (typeof stored !== 'object' || stored === null) return false;
  return Object.entries(stored).some(
    ([id, value]) => typeof value === 'object' && value !== null && (highestKey(value) ?? 0) > getMaxUpgradeLevel(id),
  );
}

export function createFiscalBreakdown(): TaxBreakdown {
  return {
    headTax: 0,
    industryTax: 0,
    businessTax: 0,
    tariff: 0,
    tariffSubsidy: 0,
    subsidy: 0,
    policyIncome: 0,
    policyExpense: 0,
    priceControlIncome: 0,
    priceControlExpense: 0,
  };
}

const DEFAULT_HEAD_TAX_RATE = 0.05;

/** A share of the daily income; below 0 it is a subsidy. */
export function getHeadTaxRate(stratum: string, rates: Readonly<Record<string, number | undefined>> = {}): number {
  return rates[stratum] ?? DEFAULT_HEAD_TAX_RATE;
}

/** A share of the output's value; below 0 a daily subsidy in silver for each building. */
export function getBusinessTaxRate(building: string, rates: Readonly<Record<string, number | undefined>> = {}): number {
  return Math.min(TAX_LIMITS.MAX_BUSINESS_TAX, rates[building] ?? TAX_RATIOS.BUSINESS_TAX_REVENUE_RATIO);
}
