/*
 * Sorts strata, resources and buildings into the headed groups of the tax panel. Each kind is
 * narrowed to what can be taxed now, by era, people, work, technologies or standing buildings, and
 * dealt out to its groups. Groups left with nothing are dropped, so callers can't count on a fixed
 * number or place of groups.
 */
import { BUILDINGS, paysBusinessTax } from '../../content/buildings';
import type { BuildingDefinition, PerBuilding, PerStratum, ResourceId, StratumId } from '../../content/records';
import { RESOURCE_IDS, RESOURCES } from '../../content/resources';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { isResourceUnlocked } from '../../content/unlocks';
import { STRATUM_CLASS_GROUPS } from './stratum-groups';

// What the tax panel lists, under which headings.

export interface TaxGroup<Item> {
  name: string;
  items: readonly Item[];
}

const withItems = <Item>(groups: readonly TaxGroup<Item>[]): TaxGroup<Item>[] =>
  groups.filter(({ items }) => items.length > 0);

/** Strata with people or work in this era, and those who have none. */
export function listTaxedStrata(epoch: number, jobsAvailable: PerStratum, popStructure: PerStratum): StratumId[] {
  // The result follows the order of STRATUM_IDS. The era decides first: people of a stratum that
  // isn't unlocked yet don't bring it in. After that the unemployed need neither work nor people.
  return STRATUM_IDS.filter(
    (id) =>
      (STRATA[id].unlockEpoch ?? 0) <= epoch &&
      (id === 'unemployed' || (jobsAvailable[id] ?? 0) > 0 || (popStructure[id] ?? 0) > 0),
  );
}

export const groupTaxedStrata = (taxed: readonly StratumId[]): TaxGroup<StratumId>[] =>
  withItems(
    STRATUM_CLASS_GROUPS.map(({ id, name, strata }) => ({
      name: id === 'lower' ? '底层阶级' : name,
      items: taxed.filter((stratum) => strata.includes(stratum)),
    })),
  );

const TAX_RESOURCE_GROUPS: readonly TaxGroup<ResourceId>[] = [
  { name: '基础资源', items: ['food', 'wood', 'stone', 'cloth'] },
  { name: '工业原料', items: ['brick', 'plank', 'copper', 'tools', 'dye', 'iron', 'coal', 'steel'] },
  { name: '消费品', items: ['papyrus', 'delicacies', 'furniture', 'ale', 'fine_clothes', 'spice', 'coffee'] },
];
const GROUPED = new Set(TAX_RESOURCE_GROUPS.flatMap(({ items }) => items));

/** Everything that is traded and that the country knows of. */
export function groupTaxedResources(epoch: number, techs: readonly string[]): TaxGroup<ResourceId>[] {
  const isTaxed = (id: ResourceId): boolean => RESOURCES[id].type === undefined && isResourceUnlocked(id, epoch, techs);
  // Takes whatever the fixed groups don't name, so a resource added to the content gets a heading
  // without a change here.
  const others = { name: '其他资源', items: RESOURCE_IDS.filter((id) => !GROUPED.has(id)) };
  return withItems([...TAX_RESOURCE_GROUPS, others].map(({ name, items }) => ({ name, items: items.filter(isTaxed) })));
}

/**
 * A building whose cat is none of these three keys is listed nowhere, even when it pays the tax.
 */
const BUILDING_GROUPS = { gather: '采集建筑', industry: '工业建筑', civic: '市政建筑' } as const;

/** Buildings that pay a business tax; the most frequent ones first. */
export function groupTaxedBuildings(buildings: PerBuilding): TaxGroup<BuildingDefinition>[] {
  const count = ({ id }: BuildingDefinition): number => buildings[id] ?? 0;
  const taxed = BUILDINGS.filter((building) => count(building) > 0 && paysBusinessTax(building));
  // Sorts the array that filter has just made, so BUILDINGS keeps its order.
  taxed.sort((one, other) => count(other) - count(one));
  return withItems(
    Object.entries(BUILDING_GROUPS).map(([category, name]) => ({
      name,
      items: taxed.filter(({ cat }) => cat === category),
    })),
  );
}
