/*
 * Works out, for one nation on one front, the shares of production and taxes it loses, the silver
 * that costs, its supplies and its running plunder. The front is first turned to the nation's own
 * view, in which 0 is its rear. Penalties for the land apply when that view is below 50, while
 * plundered nodes and ruined infrastructure count by owner wherever the line stands.
 * `calculateFrontSupplyEffects` adds pressure and supply state to the full economic effects, and
 * `calculateFrontPenalties` takes a shorter way to the two shares alone.
 */
import { WAR_DAMAGE_CONFIG } from '../content/balance';
import type { PerResource, ResourceId } from '../content/records';
import { sanitizeAmount } from '../platform/numbers';
import { calculateWealthPlunder } from './damage';
import {
  getNationFrontSide,
  getOppositeSide,
  getRelativeLinePosition,
  getSideNationId,
  getZoneOccupationScore,
  isLineInOwnTerritory,
} from './front-line';
import { getDestroyedBuildings } from './front-zones';
import { createFrontSideState } from './fronts';
import type { FrontEconomicDamage, FrontSide, SupplyNeed, WarFront } from './records';

// What a front costs the country behind it, day after day. Penalties are fractions.

interface ZonePenalties {
  /**
   * 0 to 0.58, the sum of the four steps of depth.
   */
  zoneProductionPenalty: number;
  raidProductionPenalty: number;
  civilianProductionPenalty: number;
  /**
   * The same four steps for taxes, 0 to 0.84.
   */
  zoneTaxPenalty: number;
  supplyLineTaxPenalty: number;
  civilianTaxPenalty: number;
  totalTaxEfficiencyPenalty: number;
  /** Silver a day. */
  incomePenaltyFromTax: number;
  /**
   * An amount added to the lost silver as it is, not a fraction.
   */
  infrastructureIncomePenalty: number;
}

export interface FrontEconomicEffects {
  productionPenalty: number;
  /** Silver a day. */
  incomePenalty: number;
  taxEfficiencyPenalty: number;
  supplyBonus: number;
  defenseBonus: number;
  /** Shares of a usual country's wealth a day. */
  plunder: { playerDailyPlunderGain: number; playerDailyPlunderLoss: number; netPlunderFlow: number };
  breakdown: Omit<ZonePenalties, 'totalTaxEfficiencyPenalty' | 'incomePenaltyFromTax'> & {
    nodeProductionPenalty: number;
    destroyedInfraIncomePenalty: number;
  };
  territory: {
    side: FrontSide | null;
    /** The line as the nation sees it. */
    relativePosition: number;
    /** The enemy stands in the nation's land. */
    territorialPressure: boolean;
    /**
     * 0 to 100, unlike `frontlinePressure`, which runs from 0 to 1.
     */
    homelandPressure: number;
  };
  logistics: FrontLogistics;
  cumulative: { lootGained: number; lootLost: number; buildingsDestroyed: number; buildingsLost: number };
}

/** Goods a day. */
export interface FrontLogistics {
  supplyRatio: number;
  dailySupplyNeed: number;
  dailySupplyAvailable: number;
  dailyFoodUpkeep: number;
  dailySilverUpkeep: number;
  dailyMaterielUpkeep: number;
  materielResource: ResourceId;
  resourceBreakdown: PerResource;
  /** What the same troops use in barracks. */
  baseResourceBreakdown: PerResource;
  modifierBreakdown: Partial<NonNullable<SupplyNeed['modifierBreakdown']>>;
  logisticsMultiplier: number;
}

export interface FrontSupplyEffects extends Omit<FrontEconomicEffects, 'plunder'> {
  /** Absent: the nation doesn't fight here. */
  plunder?: FrontEconomicEffects['plunder'];
  /** 0 to 1. */
  frontlinePressure: number;
  logisticsMultiplier: number;
  supplyRatio: number;
  supplyCrisis: boolean;
}

/** The deeper the enemy stands in a country, the more of it lies idle and pays nothing. */
export function calculateZonePenalties(
  relativePosition = 50,
  damage: Partial<FrontEconomicDamage> = {},
  silverIncome = 100,
): ZonePenalties {
  // The steps add up: at 30 the first two apply, giving 0.2 of production and 0.28 of taxes. At
  // exactly 50 none does.
  let zoneProductionPenalty = 0;
  let zoneTaxPenalty = 0;
  const addIf = (isReached: boolean, production: number, tax: number): void => {
    if (!isReached) return;
    zoneProductionPenalty += production;
    zoneTaxPenalty += tax;
  };
  addIf(relativePosition < 50, 0.08, 0.1);
  addIf(relativePosition < 35, 0.12, 0.18);
  addIf(relativePosition < 15, 0.16, 0.24);
  // This step includes its border. The daily advance lets the line come within 5 of a rear, so it
  // can be reached.
  addIf(relativePosition <= 8, 0.22, 0.32);

  const civilianPressure = sanitizeAmount(damage.civilianPressure);
  const supplyLineTaxPenalty = Math.min(0.18, sanitizeAmount(damage.supplyLineDamage) / 120);
  const civilianTaxPenalty = Math.min(0.35, civilianPressure / 90);
  // The cap is needed because the parts can exceed the whole: 0.84, 0.18 and 0.35 make 1.37.
  // Production gets no total here, as `sumProductionPenalties` still adds the nodes before it
  // caps.
  const totalTaxEfficiencyPenalty = Math.min(0.85, zoneTaxPenalty + supplyLineTaxPenalty + civilianTaxPenalty);
  return {
    zoneProductionPenalty,
    raidProductionPenalty: Math.min(0.25, sanitizeAmount(damage.productionLoss) / 80),
    civilianProductionPenalty: Math.min(0.2, civilianPressure / 180),
    zoneTaxPenalty,
    supplyLineTaxPenalty,
    civilianTaxPenalty,
    totalTaxEfficiencyPenalty,
    incomePenaltyFromTax: silverIncome * totalTaxEfficiencyPenalty,
    infrastructureIncomePenalty: sanitizeAmount(damage.infrastructureLoss),
  };
}

export function calculateFrontEconomicEffects(
  front: WarFront,
  nationId: string,
  { silverIncome = 0 }: { silverIncome?: number } = {},
): FrontEconomicEffects {
  const land = lookAtLand(front, nationId);
  const { side, relativePosition, isInvaded } = land;
  const { totalTaxEfficiencyPenalty, incomePenaltyFromTax, ...penalties } = penalizeLand(front, land, silverIncome);
  // This sum and the next go by ownership and don't ask whether the nation is invaded.
  const nodeProductionPenalty = calculateNodePenalty(front, nationId);
  const { supplyBonus, defenseBonus, destroyedInfraIncomePenalty } = sumInfrastructure(front, nationId);
  return {
    productionPenalty: sumProductionPenalties(penalties, nodeProductionPenalty),
    incomePenalty: destroyedInfraIncomePenalty + penalties.infrastructureIncomePenalty + incomePenaltyFromTax,
    taxEfficiencyPenalty: totalTaxEfficiencyPenalty,
    supplyBonus,
    defenseBonus,
    plunder: estimatePlunder(front.linePosition, side ?? 'attacker'),
    breakdown: { ...penalties, nodeProductionPenalty, destroyedInfraIncomePenalty },
    territory: {
      side,
      relativePosition,
      territorialPressure: isInvaded,
      homelandPressure: Math.max(0, getZoneOccupationScore(relativePosition)),
    },
    logistics: describeLogistics(front, side),
    cumulative: sumLosses(front, side),
  };
}

/** The shares of a nation's production and of its taxes that it loses because of the front. */
export function calculateFrontPenalties(front: WarFront, nationId: string): { production: number; taxes: number } {
  // An income of 0 is enough, since it scales the lost silver and not the shares.
  const penalties = penalizeLand(front, lookAtLand(front, nationId), 0);
  return {
    production: sumProductionPenalties(penalties, calculateNodePenalty(front, nationId)),
    taxes: penalties.totalTaxEfficiencyPenalty,
  };
}

interface Land {
  side: FrontSide | null;
  relativePosition: number;
  isInvaded: boolean;
}

/**
 * A nation outside the front gets the neutral 50 and counts as not invaded, so the steps of depth
 * cost it nothing.
 */
function lookAtLand(front: WarFront, nationId: string): Land {
  const side = getNationFrontSide(front, nationId);
  return {
    side,
    relativePosition: side ? getRelativeLinePosition(front.linePosition, side) : 50,
    isInvaded: side !== null && isLineInOwnTerritory(front.linePosition, side),
  };
}

/**
 * The front's damage record isn't split by side, so it is charged to the invaded nation alone.
 * With the line at 30 that is the attacker; the defender sees 70 and is given an empty record.
 */
function penalizeLand(front: WarFront, { relativePosition, isInvaded }: Land, silverIncome: number): ZonePenalties {
  const income = sanitizeAmount(silverIncome);
  return isInvaded
    ? calculateZonePenalties(relativePosition, front.economicDamageBreakdown, income)
    : calculateZonePenalties(50, {}, income);
}

function sumProductionPenalties(
  {
    zoneProductionPenalty,
    raidProductionPenalty,
    civilianProductionPenalty,
  }: Pick<ZonePenalties, 'zoneProductionPenalty' | 'raidProductionPenalty' | 'civilianProductionPenalty'>,
  nodePenalty: number,
): number {
  // At the worst 0.15, 0.58, 0.25 and 0.2 make 1.18, hence the cap.
  return Math.min(0.8, nodePenalty + zoneProductionPenalty + raidProductionPenalty + civilianProductionPenalty);
}

function calculateNodePenalty({ resourceNodes }: WarFront, nationId: string): number {
  let owned = 0;
  let emptied = 0;
  for (const { owner, plundered } of resourceNodes) {
    if (owner !== nationId) continue;
    owned += 1;
    if (plundered) emptied += 1;
  }
  // The check avoids a division by 0 for a nation without nodes. One emptied of three costs 0.05.
  return owned > 0 ? (0.15 * emptied) / owned : 0;
}

function sumInfrastructure(
  { infrastructure }: WarFront,
  nationId: string,
): { supplyBonus: number; defenseBonus: number; destroyedInfraIncomePenalty: number } {
  const sum = { supplyBonus: 0, defenseBonus: 0, destroyedInfraIncomePenalty: 0 };
  for (const { owner, destroyed, effect, durability, maxDurability } of infrastructure) {
    if (owner !== nationId) continue;
    // Ruins cost their income and give no bonus, whatever durability they still show.
    if (destroyed) {
      sum.destroyedInfraIncomePenalty += effect.income ?? 0;
      continue;
    }
    // A damaged work helps in proportion: 50 of 200 leaves a quarter of its bonus. With a maximum
    // of 0 it gives nothing.
    const soundness = maxDurability > 0 ? durability / maxDurability : 0;
    sum.supplyBonus += (effect.supply ?? 0) * soundness;
    sum.defenseBonus += (effect.defense ?? 0) * soundness;
  }
  return sum;
}

/** What a country of usual wealth would take and lose. */
function estimatePlunder(linePosition: number, side: FrontSide): FrontEconomicEffects['plunder'] {
  // Plunder is worked out for a wealth of 1000 and turned into a quarter of its share: 40 gives
  // 0.01.
  const rate = (amount: number): number => (0.25 * amount) / 1000;
  // The gain is plunder from the other side, read from `wealthGained`; the loss is the nation's
  // own, read from `wealthPlundered` and at the reverse efficiency.
  const taken = calculateWealthPlunder({ targetWealth: 1000, linePosition, side: getOppositeSide(side) });
  const lost = calculateWealthPlunder({
    targetWealth: 1000,
    linePosition,
    side,
    efficiencyOverride: WAR_DAMAGE_CONFIG.REVERSE_PLUNDER_EFFICIENCY,
  });
  const playerDailyPlunderGain = rate(taken.wealthGained);
  const playerDailyPlunderLoss = rate(lost.wealthPlundered);
  return {
    playerDailyPlunderGain,
    playerDailyPlunderLoss,
    netPlunderFlow: playerDailyPlunderGain - playerDailyPlunderLoss,
  };
}

function describeLogistics(front: WarFront, side: FrontSide | null): FrontLogistics {
  // A nation that doesn't fight here gets a newly created side state, so the fields are filled in
  // either way.
  const { supplyNeed, supplyAvailable, supplyRatio } = side ? front.sideState[side] : createFrontSideState(front.epoch);
  return {
    supplyRatio,
    dailySupplyNeed: sumValues(supplyNeed.resources),
    dailySupplyAvailable: sumValues(supplyAvailable.resources),
    dailyFoodUpkeep: supplyNeed.food,
    dailySilverUpkeep: supplyNeed.silver,
    dailyMaterielUpkeep: supplyNeed.materiel,
    materielResource: supplyNeed.materielResource,
    resourceBreakdown: supplyNeed.resources,
    baseResourceBreakdown: supplyNeed.baseResources ?? {},
    modifierBreakdown: supplyNeed.modifierBreakdown ?? {},
    logisticsMultiplier: supplyNeed.logisticsMultiplier,
  };
}

function sumLosses(front: WarFront, side: FrontSide | null): FrontEconomicEffects['cumulative'] {
  if (!side) return { lootGained: 0, lootLost: 0, buildingsDestroyed: 0, buildingsLost: 0 };
  // What the enemy side plundered is this nation's lost loot, while destroyed buildings are looked
  // up by the nation that suffered the loss.
  const enemySide = getOppositeSide(side);
  return {
    lootGained: sumValues(front.totalPlundered[side]),
    lootLost: sumValues(front.totalPlundered[enemySide]),
    buildingsDestroyed: sumValues(getDestroyedBuildings(front, getSideNationId(front, enemySide))),
    buildingsLost: sumValues(getDestroyedBuildings(front, getSideNationId(front, side))),
  };
}

function sumValues(map: Readonly<Record<string, number>>): number {
  // Different goods are added as plain numbers, so 10 food and 5 silver make 15; an empty map
  // gives 0.
  let sum = 0;
  for (const key in map) sum += map[key] ?? 0;
  return sum;
}

/** The effects with the supplies of the nation's troops, as the last war step found them. */
export function calculateFrontSupplyEffects(front: WarFront, nationId: string, silverIncome = 100): FrontSupplyEffects {
  // `plunder` is taken out because its estimate falls back to the attacker's side for a nation
  // that isn't there. The default income is 100 here, against 0 in the function called.
  const { plunder, ...effects } = calculateFrontEconomicEffects(front, nationId, { silverIncome });
  const { territory, logistics } = effects;
  if (!territory.side) {
    return { ...effects, frontlinePressure: 0, logisticsMultiplier: 1, supplyRatio: 1, supplyCrisis: false };
  }
  // At a relative position of 20 the pressure below is 0.6; from 50 on it stays 0.
  const { supplyRatio, logisticsMultiplier } = logistics;
  return {
    ...effects,
    plunder,
    frontlinePressure: Math.max(0, (50 - territory.relativePosition) / 50),
    logisticsMultiplier,
    supplyRatio,
    supplyCrisis: supplyRatio < 0.65,
  };
}
