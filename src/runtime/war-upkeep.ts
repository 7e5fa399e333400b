/*
 * Settles one day of war for a computer nation by changing the nation record it is given. A nation
 * with active fronts has its needs summed over them, buys what its stockpile lacks, consumes from
 * that stockpile and gets new war books. The purchase has to come before the consumption, so that
 * goods bought today can feed the army today. Without an active front the army regains a point of
 * organization a day and the books become those of peace.
 */
import type { PerResource, ResourceId } from '../content/records';
import { toFiniteNumber } from '../platform/numbers';
import { calculateSupplyRatio } from '../war/front-analysis';
import type { WarFront } from '../war/records';
import { buyMilitarySupplies } from '../world/economy/procurement';
import { roundTo } from '../world/economy/rounding';
import type { Nation, NationWarEconomy } from '../world/records';

// The armies of computer nations live on stockpiles, which their countries fill up while there is war.

/** An army in good order, and the order below which it never falls. */
const FULL_ORGANIZATION = 100;
const LEAST_ORGANIZATION = 15;
const USUAL_ORGANIZATION = 50;
/** Stocks at home worth so many days of need let nobody feel the war. */
const COMFORTABLE_DAYS = 3;

/**
 * Nations at peace share this one object, so their books have to be replaced whole and not changed
 * in place.
 */
const PEACE: NationWarEconomy = {
  frontCount: 0,
  resourceUpkeep: {},
  frontlinePressure: 0,
  productionPressure: 0,
  foodUpkeep: 0,
  silverUpkeep: 0,
  materielUpkeep: 0,
  supplyCoverage: 1,
  consumedResources: {},
  unmetDemand: {},
  domesticPressure: 0,
};

/** A day's supplies for a nation's army, written into the nation. Nations that nobody has met have no army. */
export function settleAIWarUpkeep(
  nation: Nation,
  fronts: readonly WarFront[],
  marketPrices: PerResource,
  day: number,
): void {
  const { id, military, warEconomy } = nation;
  if (!military || id === 'player') return;
  const own = fronts.filter(
    ({ status, attackerId, defenderId }) => status === 'active' && (attackerId === id || defenderId === id),
  );
  if (own.length > 0) {
    supplyArmy(nation, own, marketPrices, day);
    return;
  }
  const organization = toFiniteNumber(military.organization, USUAL_ORGANIZATION);
  // A frontCount of 0 shows that the books of peace are in place already. After a war even an army
  // in full order goes on from here, so that its old books are replaced.
  if (organization >= FULL_ORGANIZATION && warEconomy?.frontCount === 0) return;
  nation.military = { ...military, organization: Math.min(FULL_ORGANIZATION, organization + 1) };
  nation.warEconomy = PEACE;
}

function supplyArmy(nation: Nation, fronts: readonly WarFront[], marketPrices: PerResource, day: number): void {
  const upkeep: PerResource = {};
  let frontlinePressure = 0;
  let productionPressure = 0;
  for (const { attackerId, sideState, lineVelocity, economicDamageBreakdown: damage } of fronts) {
    const needs = sideState[attackerId === nation.id ? 'attacker' : 'defender'].supplyNeed.resources;
    for (const key in needs) {
      const id = key as ResourceId;
      // Needs of 0 or less get no key, and the fallback from ammunition to gunpowder to wood in
      // the books relies on that.
      if ((needs[id] ?? 0) > 0) upkeep[id] = (upkeep[id] ?? 0) + (needs[id] ?? 0);
    }
    frontlinePressure += Math.abs(lineVelocity) + Math.max(0, damage.civilianPressure);
    productionPressure += damage.productionLoss + damage.infrastructureLoss;
  }

  const targetBuffer: PerResource = {};
  for (const key in upkeep) {
    const id = key as ResourceId;
    // The stockpile is filled to 15 percent above the need: with a need of 10 and 4 in stock, 11.5
    // - 4 = 7.5 are missing.
    const missing = (upkeep[id] ?? 0) * 1.15 - (nation.military?.stockpile?.[id] ?? 0);
    if (missing > 0.01) targetBuffer[id] = roundTo(missing, 2);
  }
  buyMilitarySupplies({
    nation,
    resourceDemand: targetBuffer,
    marketPrices,
    reserveWealth: Math.max(80, toFiniteNumber(nation.wealth) * 0.05),
    day,
  });

  // Read after the purchase, whose effects can reach this function through the nation alone.
  const { military, nationInventories } = nation;
  const available = military?.stockpile ?? {};
  const stockpile = { ...available };
  const consumedResources: PerResource = {};
  const unmetDemand: PerResource = {};
  let domesticPressure = 0;
  for (const key in upkeep) {
    const id = key as ResourceId;
    const need = upkeep[id] ?? 0;
    const used = Math.min(need, available[id] ?? 0);
    stockpile[id] = roundTo((available[id] ?? 0) - used, 2);
    consumedResources[id] = roundTo(used, 2);
    unmetDemand[id] = roundTo(need - used, 2);
    if (id === 'silver') continue;
    const stock = nationInventories?.[id] ?? 0;
    // The worst single resource counts, not the sum. A need of 10 makes 30 comfortable, so 15 at
    // home give 1 - 15 / 30 = 0.5, and more than 30 give a negative value that Math.max drops. The
    // inner 1 keeps a tiny need from making a tiny divisor.
    domesticPressure = Math.max(domesticPressure, 1 - stock / Math.max(1, need * COMFORTABLE_DAYS));
  }
  // Still measured on the stock before consumption, because the deductions went into a copy.
  const supplyCoverage = calculateSupplyRatio(upkeep, available);
  const organization = toFiniteNumber(military?.organization, USUAL_ORGANIZATION);
  nation.military = {
    ...military,
    stockpile,
    organization: Math.max(LEAST_ORGANIZATION, organization - (supplyCoverage < 0.75 ? 1 : 0)),
  };
  nation.warEconomy = {
    frontCount: fronts.length,
    resourceUpkeep: upkeep,
    frontlinePressure,
    productionPressure,
    foodUpkeep: upkeep.food ?? 0,
    silverUpkeep: upkeep.silver ?? 0,
    materielUpkeep: upkeep.ammunition ?? upkeep.gunpowder ?? upkeep.wood ?? 0,
    supplyCoverage: roundTo(supplyCoverage, 2),
    consumedResources,
    unmetDemand,
    domesticPressure: roundTo(domesticPressure, 2),
    procurement: military?.procurement,
  };
}
