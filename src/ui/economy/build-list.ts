import { BUILDINGS } from '../../content/buildings';
import { BUILDING_TO_CHAIN } from '../../content/production-chains';
import type { BuildingCategory, BuildingDefinition, BuildingId, ProductionChainId } from '../../content/records';
import { isBuildingAvailable } from '../../content/unlocks';
import { getIconComponent, type IconProps } from '../kit/Icon';

interface BuildCategory {
  key: BuildingCategory;
  title: string;
  icon: IconProps['name'];
  color: string;
}

/** In the order in which the player sees them. */
export const BUILD_PANEL_CATEGORIES: readonly BuildCategory[] = [
  { key: 'gather', title: '采集与农业', icon: 'Wheat', color: 'text-yellow-400' },
  { key: 'industry', title: '工业生产', icon: 'Factory', color: 'text-blue-400' },
  { key: 'civic', title: '市政建筑', icon: 'Home', color: 'text-green-400' },
  { key: 'military', title: '军事建筑', icon: 'Swords', color: 'text-red-400' },
];

export const BUILD_FILTER_TABS = [
  { id: 'all', label: '全部' },
  { id: 'pinned', label: '⭐ 收藏' },
  { id: 'gather', label: '采集' },
  { id: 'industry', label: '工业' },
  { id: 'civic', label: '市政' },
  { id: 'military', label: '军事' },
] as const;

export type BuildFilter = (typeof BUILD_FILTER_TABS)[number]['id'];

/** Its own, or its category's where the kit has no such glyph. */
export const getBuildingIcon = ({ cat, visual }: BuildingDefinition): IconProps['name'] =>
  getIconComponent(visual.icon) ? visual.icon : BUILD_PANEL_CATEGORIES.find(({ key }) => key === cat)?.icon;

/** What the country may put up. */
export function listUnlockedBuildings(epoch: number, techs: readonly string[]): BuildingDefinition[] {
  return BUILDINGS.filter((building) => isBuildingAvailable(building, epoch, techs));
}

/** One place in the grid. */
export interface BuildGridItem {
  building: BuildingDefinition;
  /** On the newest building of a chain, which stands for the older ones. */
  chain?: { id: ProductionChainId; others: readonly BuildingDefinition[] };
}

/** Each production chain takes one place, where its first building stood; the open one shows the others behind it. */
export function listGridItems(
  buildings: readonly BuildingDefinition[],
  openChain: ProductionChainId | null,
): BuildGridItem[] {
  const chains = new Map<ProductionChainId, BuildingDefinition[]>();
  for (const building of buildings) {
    const chain = BUILDING_TO_CHAIN[building.id];
    if (chain) chains.set(chain, [...(chains.get(chain) ?? []), building]);
  }
  return buildings.flatMap((building): BuildGridItem[] => {
    const id = BUILDING_TO_CHAIN[building.id];
    const members = id && chains.get(id);
    if (!members) return [{ building }];
    if (members[0] !== building) return [];
    const others = members.toSorted((one, other) => one.epoch - other.epoch);
    const newest = others.pop() ?? building;
    const top = { building: newest, chain: { id, others } };
    return id === openChain ? [top, ...others.map((other) => ({ building: other }))] : [top];
  });
}

export const keepPinned = (items: readonly BuildGridItem[], pinned: ReadonlySet<BuildingId>): BuildGridItem[] =>
  items.filter(({ building }) => pinned.has(building.id));

const COLUMNS = [
  [1536, 11],
  [1280, 9],
  [1024, 7],
  [768, 6],
  [640, 5],
] as const;

export const getColumnCount = (viewportWidth: number): number =>
  COLUMNS.find(([width]) => viewportWidth >= width)?.[1] ?? 4;
