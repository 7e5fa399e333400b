/*
 * Keeps a computer nation's buildings as count maps on the nation itself: the current plan, the
 * part of it that foreign investors own, and a baseline against which losses are measured.
 * `planVirtualBuildings` makes or keeps a plan, while `updateVirtualBuildings` only tends one that
 * exists. Both take foreign buildings off before they compare the plan with a target from
 * population and era. New buildings are chosen in two steps, by weighing categories and then the
 * kinds within each. Changes to the plan go through `markEconomyDirty`, and
 * `getProductionIntegrity` only reads plan and baseline.
 */
import { EPOCHS } from '../../content/epochs';
import type { BuildingId, ResourceId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { copyLookup, createLookup } from '../../platform/records';
import { spansMultipleOf } from '../day-span';
import type {
  AIDevelopmentSnapshot,
  BuildingCounts,
  EconomyDirtyFlags,
  Nation,
  OverseasInvestment,
  ResourceAmounts,
} from '../records';
import { BUILDING_CATEGORIES, BUILDING_ECONOMIC_PROFILES, type BuildingProfile } from './building-profiles';
import { ofEra } from './economy-state';

// The buildings that a computer nation is modelled to own: planned for its size and era, lost in wars, repaired after.
// These functions change the nation they are given.

const PROFILES: readonly BuildingProfile[] = [...BUILDING_ECONOMIC_PROFILES.values()];

/** By era: as many people as have the hands for one building's places. Later buildings employ more. */
const POPULATION_PER_BUILDING_BY_EPOCH = [5, 6, 8, 11, 14, 16, 21, 21, 22, 25];
/** A handful of people too farm, fell trees and teach: two of each kind that the era knows. */
const MIN_BUILDINGS_BY_EPOCH = EPOCHS.map((_, era) => 2 * PROFILES.filter(({ epoch }) => epoch <= era).length);

/** How many buildings of its own a nation aims at in an era. */
export function getBuildingTarget(nation: Nation, epoch: number): number {
  const perBuilding = ofEra(POPULATION_PER_BUILDING_BY_EPOCH, epoch);
  // In era 0, 1000 people give 1000 / 5 = 200 buildings. For a small nation the minimum of the era
  // decides instead.
  return Math.max(ofEra(MIN_BUILDINGS_BY_EPOCH, epoch), Math.ceil(toFiniteNumber(nation.population) / perBuilding));
}

/**
 * Says that a nation's labour and production records no longer fit it. Flags that others have set stay set unless
 * `overrides` clears them.
 */
export function markEconomyDirty(nation: Nation | null | undefined, overrides: Partial<EconomyDirtyFlags> = {}): void {
  if (!nation) return;
  // The order of the spreads matters: defaults give way to stored flags, these to the three that
  // are set here, and `overrides` beats them all.
  nation.economyDirtyFlags = {
    warDirty: false,
    investmentDirty: false,
    ...nation.economyDirtyFlags,
    buildingsDirty: true,
    laborDirty: true,
    resourcesDirty: true,
    ...overrides,
  };
}

// --- Count maps ---

function addCounts(a: BuildingCounts, b: BuildingCounts, sign: 1 | -1): BuildingCounts {
  const sum = createLookup<BuildingCounts>();
  for (const id of new Set([...Object.keys(a), ...Object.keys(b)]) as Set<BuildingId>) {
    const count = toFiniteNumber(a[id]) + sign * toFiniteNumber(b[id]);
    // Kinds that come to zero or less are left out, so a difference lists just what remains: 5
    // farms minus 5 farms and 3 mines is an empty map.
    if (count > 0) sum[id] = count;
  }
  return sum;
}

function getLocalBuildings(nation: Nation): BuildingCounts {
  return addCounts(nation.virtualBuildings ?? {}, nation.virtualBuildingsForeign ?? {}, -1);
}

function sumCounts(counts: BuildingCounts): number {
  let sum = 0;
  // Goes through the known profiles rather than the map's keys, so an id without a profile adds
  // nothing to the size of a plan.
  for (const { id } of PROFILES) sum += toFiniteNumber(counts[id]);
  return sum;
}

function haveSameCounts(a: BuildingCounts, b: BuildingCounts): boolean {
  const ids = Object.keys({ ...a, ...b }) as BuildingId[];
  return ids.every((id) => toFiniteNumber(a[id]) === toFiniteNumber(b[id]));
}

/** Scales counts to a total: every kind keeps at least one building as long as the total allows it. */
export function allocateBuildingCounts(counts: BuildingCounts, total: number): BuildingCounts {
  const entries = (Object.entries(counts) as [BuildingId, number][]).filter(([, count]) => count > 0);
  const target = Math.max(0, Math.round(total));
  if (entries.length === 0 || target === 0) return {};
  // With no more places than kinds, the largest kinds get one building each and the rest drop out.
  // Equal counts keep their order, as the sort is stable.
  if (target <= entries.length) {
    const largest = entries.sort(([, a], [, b]) => b - a).slice(0, target);
    return Object.fromEntries(largest.map(([id]) => [id, 1]));
  }

  const sum = entries.reduce((all, [, count]) => all + count, 0);
  const shares = entries.map(([id, count]) => {
    const exact = (count * target) / sum;
    // A kind whose exact share is below 1 is raised to 1. Its remainder is then negative, which
    // the corrections below use for their order.
    const given = Math.max(1, Math.floor(exact));
    return { id, given, remainder: exact - given };
  });
  let missing = target - shares.reduce((all, { given }) => all + given, 0);
  if (missing > 0) {
    // Rounding down left places over, and the largest remainders get them first. Three equal kinds
    // scaled to 10 have 3.33 each, so they start with 3 and the first listed gets the tenth.
    shares.sort((a, b) => b.remainder - a.remainder);
    for (let at = 0; missing > 0; at++, missing--) shares[at % shares.length]!.given++;
  } else {
    // Kinds raised to 1 can push the sum too high. Counts of 100, 1 and 1 scaled to 5 start as 4,
    // 1 and 1; the single ones are passed over and the large kind drops to 3.
    shares.sort((a, b) => a.remainder - b.remainder);
    for (let at = 0; missing < 0 && at < 4 * shares.length; at++) {
      const share = shares[at % shares.length]!;
      if (share.given <= 1) continue;
      share.given--;
      missing++;
    }
  }
  // The shares were sorted for the corrections, so the result is put together again in the order
  // of the given counts.
  const byId = new Map(shares.map(({ id, given }) => [id, given]));
  return Object.fromEntries(entries.map(([id]) => [id, byId.get(id)]));
}

// --- What to build ---

interface BuildingMixQuestion {
  nation: Nation;
  epoch?: number;
  totalBuildings?: number;
  availableBuildings?: readonly BuildingProfile[];
  /** Kinds that the nation has many of are less wanted. */
  currentProfile?: BuildingCounts;
  development?: Partial<AIDevelopmentSnapshot>;
}

/** Which buildings would suit a nation best, `totalBuildings` of them (or one more, from rounding). */
function planBuildingMix(question: BuildingMixQuestion): BuildingCounts {
  const { nation, epoch = 0, totalBuildings = 0, availableBuildings = PROFILES, currentProfile = {} } = question;
  const development = question.development ?? {};
  const weights = weighCategories(nation, development);
  const sum = BUILDING_CATEGORIES.reduce((all, category) => all + weights[category], 0) || 1;
  let left = totalBuildings;
  const mix: BuildingCounts = {};
  for (const category of BUILDING_CATEGORIES) {
    const share = Math.max(0, Math.round((totalBuildings * weights[category]) / sum));
    // Military takes what the rounded shares of the others leave, so it has to stay last in
    // `BUILDING_CATEGORIES`. With no development figures, aggression 0.2 and peace, 12 buildings
    // split into 4, 4, 3 and 1. If the others round up past the total, `left` is negative and
    // military gets none.
    const count = category === 'military' ? Math.max(0, left) : share;
    left -= count;
    if (count <= 0) continue;
    const candidates = availableBuildings
      .filter((profile) => profile.category === category && profile.epoch <= epoch)
      .map((profile) => ({ profile, weight: weighBuilding(profile, nation, currentProfile, development) }))
      .sort((a, b) => b.weight - a.weight);
    handOut(candidates, count, mix);
  }
  return mix;
}

function handOut(
  candidates: readonly { profile: BuildingProfile; weight: number }[],
  count: number,
  mix: BuildingCounts,
): void {
  const sum = candidates.reduce((all, { weight }) => all + weight, 0);
  let left = count;
  // Expects the heaviest candidate first. Each takes at least one while any are left, so when
  // there are fewer buildings than kinds the lightest go without. The last candidate takes the
  // remainder: 4 buildings on weights 3, 2 and 1 become 2, 1 and 1.
  candidates.forEach(({ profile, weight }, index) => {
    if (left <= 0) return;
    const share = Math.max(1, Math.round((count * weight) / sum));
    const given = index === candidates.length - 1 ? left : Math.min(left, share);
    mix[profile.id] = given;
    left -= given;
  });
}

function weighCategories(nation: Nation, development: Partial<AIDevelopmentSnapshot>) {
  const { capacityByCategory = {}, resourceBalance } = development;
  const { foodSecurity = 1, unemploymentRate = 0.2, populationPressure = 0 } = development;
  const civicGap = toFiniteNumber(capacityByCategory.gather) - toFiniteNumber(capacityByCategory.civic);
  const lacksMaterials = toFiniteNumber(resourceBalance?.rawMaterialPressure) > 0.15;
  const lacksWorkshops = toFiniteNumber(resourceBalance?.processingPressure) > 0.15;
  // Base weights rise with need: food security of 0.5 adds 0.8 to gathering, and a civic capacity
  // 90 below that of gathering adds 0.5 to civic. War lifts military from 0.56 to 1.36 at
  // aggression 0.2.
  return {
    gather: 1.1 + Math.max(0, 1 - foodSecurity) * 1.6 + (lacksMaterials ? 0.45 : 0),
    industry: 1 + Math.max(0, unemploymentRate - 0.12) * 1.2 + (lacksWorkshops ? 0.45 : 0),
    civic: 0.9 + Math.max(0, civicGap) / 180 + (populationPressure > 0.95 ? 0.35 : 0),
    military: 0.45 + toFiniteNumber(nation.aggression, 0.2) * 0.55 + (nation.isAtWar ? 0.8 : 0),
  };
}

function weighBuilding(
  profile: BuildingProfile,
  nation: Nation,
  current: BuildingCounts,
  { resourceBalance, populationPressure = 0 }: Partial<AIDevelopmentSnapshot>,
): number {
  const { mainOutput, outputValue, category } = profile;
  let need = 1;
  if (mainOutput) {
    const isShort = toFiniteNumber(resourceBalance?.netByResource[mainOutput]) < 0;
    const bias = toFiniteNumber(nation.economyTraits?.resourceBias?.[mainOutput], 1);
    const stock = toFiniteNumber(nation.inventory?.[mainOutput]);
    // A good in short supply with a bias of 1.2 and a stock of 240 gives 1 + 0.35 + 0.11 - 0.2 =
    // 1.26. Stocks above 480 lower the need no further.
    need = Math.max(0.25, 1 + (isShort ? 0.35 : 0) + (bias - 1) * 0.55 - clampFinite(stock / 1200, 0, 0.4));
  }
  // Ten standing buildings of a kind cut its weight to 1 / 2.8, about 0.36, which spreads new ones
  // over other kinds.
  const saturation = 1 / (1 + 0.18 * toFiniteNumber(current[profile.id]));
  const purpose = {
    gather: 1,
    industry: 1,
    civic: 1 + Math.max(0, populationPressure - 0.8) * 0.8,
    military: 1 + 0.4 * toFiniteNumber(nation.aggression, 0.2) + (nation.isAtWar ? 0.5 : 0),
  };
  const price = mainOutput ? getResourceBasePrice(mainOutput) : 1;
  // Dividing by the price of the main good makes the amount count rather than how dear the good
  // is: 4 units at a price of 10 give 0.8 + 40 / 20 = 2.8. The floor of 0.1 keeps each weight
  // positive, so `handOut` can divide by their sum.
  return Math.max(0.1, (0.8 + outputValue / Math.max(1, 2 * price)) * need * saturation * purpose[category]);
}

// --- The plan ---

/** Makes a nation's buildings, or keeps them when their number fits. Returns them. */
export function planVirtualBuildings(
  nation: Nation | null | undefined,
  epoch = nation?.epoch ?? 0,
  { overseasInvestments = [] }: { overseasInvestments?: readonly OverseasInvestment[] } = {},
): BuildingCounts {
  if (!nation) return {};
  const target = getBuildingTarget(nation, epoch);
  const foreign: BuildingCounts = {};
  // The foreign part is counted afresh from this list on each call. A caller that leaves the list
  // out therefore takes foreign buildings off the plan.
  for (const { targetNationId, status, buildingId, count = 1 } of overseasInvestments) {
    if (targetNationId === nation.id && status === 'operating')
      foreign[buildingId] = (foreign[buildingId] ?? 0) + count;
  }

  const current = nation.virtualBuildings;
  const local = getLocalBuildings(nation);
  const total = sumCounts(local);
  // The band is wide so that small changes in population don't replace the plan. Foreign buildings
  // don't count towards it.
  if (current && total >= Math.floor(0.75 * target) && total <= Math.ceil(1.5 * target)) {
    const known = nation.virtualBuildingsForeign ?? {};
    if (haveSameCounts(known, foreign)) {
      // An existing baseline stays as it is, because it may hold the losses of a war that are
      // still to be repaired.
      nation.virtualBuildingsBaseline ??= copyLookup(current);
      markEconomyDirty(nation, {
        buildingsDirty: false,
        laborDirty: false,
        resourcesDirty: false,
        investmentDirty: sumCounts(known) > 0,
      });
      return current;
    }
    nation.virtualBuildingsForeign = foreign;
    nation.virtualBuildings = addCounts(local, foreign, 1);
    nation.virtualBuildingsBaseline ??= copyLookup(nation.virtualBuildings);
    markEconomyDirty(nation, { investmentDirty: true });
    return nation.virtualBuildings;
  }

  const mix = planBuildingMix({
    nation,
    epoch,
    totalBuildings: target,
    currentProfile: local,
    development: nation.aiDevelopment,
  });
  nation.virtualBuildingsForeign = foreign;
  nation.virtualBuildings = addCounts(mix, foreign, 1);
  // A new plan starts undamaged: plan and baseline are equal, and earlier losses are forgotten.
  nation.virtualBuildingsBaseline = copyLookup(nation.virtualBuildings);
  markEconomyDirty(nation, { investmentDirty: sumCounts(foreign) > 0 });
  return nation.virtualBuildings;
}

/**
 * Keeps the plan near its target: trims it on any turn, repairs it once a month and lets it grow every other month,
 * both in peacetime only. The turn stands for all days since `previousSliceDay`.
 */
export function updateVirtualBuildings(nation: Nation, epoch: number, tick: number, previousSliceDay = tick - 1): void {
  const plan = nation.virtualBuildings;
  const standing = sumCounts(plan ?? {});
  if (!plan || standing === 0) return;
  nation.virtualBuildingsBaseline ??= copyLookup(plan);
  const target = getBuildingTarget(nation, epoch);
  let total = standing - sumCounts(nation.virtualBuildingsForeign ?? {});
  // For targets below about 17 the fixed margin of 10 decides, for larger ones the factor: a
  // target of 10 allows 20 buildings, one of 200 allows 320.
  if (total > Math.max(target + 10, 1.6 * target)) {
    trimBuildings(nation, target);
    total = target;
  }
  if (total >= target || !spansMultipleOf(30, previousSliceDay, tick) || isFighting(nation)) return;
  const canGrow = spansMultipleOf(60, previousSliceDay, tick);
  // Growth takes the place of that turn's repair. If no building could be chosen, the repair below
  // still gets its chance.
  if (canGrow && growBuildings(nation, epoch, target, total)) return;
  if (total < 0.8 * target) repairBuildings(nation, epoch, Math.max(1, Math.ceil((target - total) * 0.1)));
}

function isFighting(nation: Nation): boolean {
  return Boolean(nation.isAtWar) || Object.values(nation.foreignWars ?? {}).some((war) => war.isAtWar);
}

function trimBuildings(nation: Nation, target: number): void {
  const foreign = nation.virtualBuildingsForeign ?? {};
  const baseline = addCounts(nation.virtualBuildingsBaseline ?? {}, foreign, -1);
  nation.virtualBuildings = addCounts(allocateBuildingCounts(getLocalBuildings(nation), target), foreign, 1);
  // The baseline shrinks along with the plan. Otherwise `getProductionIntegrity` would take the
  // trimmed buildings for war damage.
  nation.virtualBuildingsBaseline = addCounts(allocateBuildingCounts(baseline, target), foreign, 1);
  markEconomyDirty(nation);
}

function growBuildings(nation: Nation, epoch: number, target: number, total: number): boolean {
  // A step is about 6% of the target and no more than what is missing: at 160 of 200 buildings it
  // is the smaller of 40 and 12.
  const mix = planBuildingMix({
    nation,
    epoch,
    totalBuildings: Math.max(1, Math.min(target - total, Math.ceil(Math.max(3, target) * 0.06))),
    currentProfile: getLocalBuildings(nation),
    development: nation.aiDevelopment,
  });
  if (sumCounts(mix) === 0) return false;
  setRepairedPlan(nation, addCounts(nation.virtualBuildings ?? {}, mix, 1));
  return true;
}

function repairBuildings(nation: Nation, epoch: number, budget: number): void {
  const plan = copyLookup(nation.virtualBuildings);
  // Holds just the kinds that have fewer buildings than in the baseline, since `addCounts` drops
  // the others.
  const lost = addCounts(nation.virtualBuildingsBaseline ?? {}, plan, -1);
  let left = budget;
  // All three stages below draw on the same budget through this helper, so together they can't
  // exceed it, even if a mix is rounded up.
  const build = (id: BuildingId, wanted: number) => {
    const count = Math.min(left, wanted);
    if (count <= 0) return;
    plan[id] = (plan[id] ?? 0) + count;
    left -= count;
  };

  // The greatest loss comes first: a budget of 5 with 4 mines and 3 farms lost brings back 4 mines
  // and 1 farm.
  const deficits = (Object.entries(lost) as [BuildingId, number][]).sort(([, a], [, b]) => b - a);
  for (const [id, deficit] of deficits) build(id, deficit);
  if (left > 0) {
    const mix = planBuildingMix({
      nation,
      epoch,
      totalBuildings: left,
      availableBuildings: PROFILES.filter(({ category }) => category !== 'military'),
      currentProfile: addCounts(plan, nation.virtualBuildingsForeign ?? {}, -1),
      development: nation.aiDevelopment,
    });
    for (const [id, count] of Object.entries(mix) as [BuildingId, number][]) build(id, count);
  }
  const fallback = PROFILES.find((profile) => profile.epoch <= epoch);
  // The mix above still sets a share aside for military but has no such kinds to give it to. What
  // is left of the budget goes to the first listed building of the era.
  if (fallback) build(fallback.id, left);
  setRepairedPlan(nation, plan);
}

function setRepairedPlan(nation: Nation, plan: BuildingCounts): void {
  nation.virtualBuildings = plan;
  // The plan as it stands now is the new measure, so no damage is found until buildings are lost
  // again.
  nation.virtualBuildingsBaseline = copyLookup(plan);
  markEconomyDirty(nation, { warDirty: false });
}

/** How far war damage lowers the production of each good, 0.3 to 1; nothing for a nation without damage. */
export function getProductionIntegrity(nation: Nation): ResourceAmounts | undefined {
  const { virtualBuildings: current, virtualBuildingsBaseline: baseline } = nation;
  if (!current || !baseline || !isDamaged(current, baseline)) return undefined;
  const before = new Map<ResourceId, number>();
  const now = new Map<ResourceId, number>();
  for (const [id, count] of Object.entries(baseline) as [BuildingId, number][]) {
    const good = BUILDING_ECONOMIC_PROFILES.get(id)?.damagedOutput;
    if (!good || !(count > 0)) continue;
    before.set(good, (before.get(good) ?? 0) + count);
    // Kinds that make the same good are pooled. If one falls from 10 to 5 and another stays at 10,
    // 15 of 20 remain and the factor is 0.825.
    now.set(good, (now.get(good) ?? 0) + toFiniteNumber(current[id]));
  }
  const factors: ResourceAmounts = {};
  for (const [good, count] of before) factors[good] = 0.3 + 0.7 * Math.min(1, (now.get(good) ?? 0) / count);
  return factors;
}

function isDamaged(current: BuildingCounts, baseline: BuildingCounts): boolean {
  // One kind below its baseline is enough, even if other kinds have grown meanwhile.
  for (const { id } of PROFILES) if (toFiniteNumber(current[id]) < toFiniteNumber(baseline[id])) return true;
  return false;
}
