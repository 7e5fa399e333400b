/*
 * Groups buildings into production chains and answers two questions about them: which chain a
 * building belongs to, and which chains a country has completed. The table is the single source
 * for both. The reverse index is derived from it once, when the module loads, while completion is
 * worked out from the table on each call, using the building counts passed in. A building added to
 * a list therefore reaches both answers, and it also makes that chain harder to complete. Neither
 * answer reads the name, icon or primary output.
 */
import type { BuildingId, ProductionChain, ProductionChainId } from './records';

/** Buildings that serve one end, from the earliest to the latest. Each belongs to one chain at most. */
export const PRODUCTION_CHAINS: Readonly<Record<ProductionChainId, ProductionChain>> = {
  food_production: {
    name: '食物生产',
    icon: 'Wheat',
    primaryOutput: 'food',
    buildings: ['farm', 'large_estate', 'mechanized_farm'],
  },
  wood_gathering: {
    name: '木材采集',
    icon: 'Trees',
    primaryOutput: 'wood',
    buildings: ['lumber_camp', 'hardwood_camp', 'logging_company'],
  },
  stone_gathering: {
    name: '石材采集',
    icon: 'Pickaxe',
    primaryOutput: 'stone',
    buildings: ['quarry', 'stone_workshop'],
  },
  copper_mining: { name: '铜矿开采', icon: 'Gem', primaryOutput: 'copper', buildings: ['copper_mine', 'shaft_mine'] },
  iron_mining: { name: '铁矿开采', icon: 'Mountain', primaryOutput: 'iron', buildings: ['mine', 'industrial_mine'] },
  tools_production: {
    name: '工具制造',
    icon: 'Hammer',
    primaryOutput: 'tools',
    buildings: ['stone_tool_workshop', 'bronze_foundry', 'iron_tool_workshop', 'metallurgy_workshop', 'factory'],
  },
  plank_production: { name: '木板加工', icon: 'Axe', primaryOutput: 'plank', buildings: ['sawmill', 'lumber_mill'] },
  brick_production: {
    name: '砖块生产',
    icon: 'Building2',
    primaryOutput: 'brick',
    buildings: ['brickworks', 'building_materials_plant', 'prefab_factory'],
  },
  steel_production: {
    name: '钢铁冶炼',
    icon: 'Cog',
    primaryOutput: 'steel',
    buildings: ['steel_foundry', 'steel_works'],
  },
  cloth_production: {
    name: '布料纺织',
    icon: 'Shirt',
    primaryOutput: 'cloth',
    buildings: ['loom_house', 'wool_workshop', 'textile_mill'],
  },
  fine_clothes_production: {
    name: '华服制作',
    icon: 'Package',
    primaryOutput: 'fine_clothes',
    buildings: ['tailor_workshop', 'garment_factory'],
  },
  dye_production: {
    name: '染料生产',
    icon: 'Paintbrush',
    primaryOutput: 'dye',
    buildings: ['dye_works', 'dye_workshop'],
  },
  ale_production: {
    name: '酿酒',
    icon: 'Wine',
    primaryOutput: 'ale',
    buildings: ['brewery', 'monastery_cellar', 'distillery'],
  },
  delicacies_production: {
    name: '珍馐制作',
    icon: 'UtensilsCrossed',
    primaryOutput: 'delicacies',
    buildings: ['culinary_kitchen', 'cannery'],
  },
  furniture_production: {
    name: '家具制造',
    icon: 'Armchair',
    primaryOutput: 'furniture',
    buildings: ['furniture_workshop', 'furniture_factory'],
  },
  papyrus_production: {
    name: '造纸',
    icon: 'ScrollText',
    primaryOutput: 'papyrus',
    buildings: ['reed_works', 'paper_mill'],
  },
  science_production: {
    name: '科研机构',
    icon: 'Landmark',
    primaryOutput: 'science',
    buildings: ['library', 'printing_house', 'university', 'publishing_house'],
  },
  culture_production: {
    name: '文化建筑',
    icon: 'Music2',
    primaryOutput: 'culture',
    buildings: ['amphitheater', 'church', 'opera_house'],
  },
  trade_chain: {
    name: '商业贸易',
    icon: 'Handshake',
    primaryOutput: 'silver',
    buildings: ['trading_post', 'market', 'trade_port'],
  },
  navigation_chain: {
    name: '航海事业',
    icon: 'Anchor',
    primaryOutput: 'spice',
    buildings: ['dockyard', 'navigator_school'],
  },
  swords_production: { name: '刀剑锻造', icon: 'Sword', primaryOutput: 'swords', buildings: ['swordsmith'] },
  armor_production: { name: '铠甲锻造', icon: 'ShieldCheck', primaryOutput: 'plate_armor', buildings: ['armorsmith'] },
  gunpowder_production: { name: '火药制造', icon: 'Flame', primaryOutput: 'gunpowder', buildings: ['powder_mill'] },
  firearms_production: {
    name: '火器制造',
    icon: 'Crosshair',
    primaryOutput: 'muskets',
    buildings: ['gun_workshop', 'rifle_works'],
  },
  ammunition_production: {
    name: '弹药生产',
    icon: 'Zap',
    primaryOutput: 'ammunition',
    buildings: ['ammo_factory', 'arms_factory'],
  },
  military_capacity: {
    name: '军事设施',
    icon: 'Shield',
    primaryOutput: 'militaryCapacity',
    buildings: ['barracks', 'training_ground', 'fortress'],
  },
  housing_chain: {
    name: '住房建筑',
    icon: 'Home',
    primaryOutput: 'maxPop',
    buildings: ['hut', 'granary', 'house', 'manor_house', 'townhouse', 'civic_apartment', 'apartment_block'],
  },
  administration_chain: {
    name: '行政机构',
    icon: 'Scale',
    primaryOutput: null,
    buildings: ['magistrate_office', 'town_hall'],
  },
};

/**
 * Turns the table inside out: each chain yields one pair per member, such as farm with
 * food_production, and the pairs become one object. A building listed under two chains would
 * silently keep the later one, which is why membership must stay unique. A building in no chain
 * has no entry, so a lookup gives undefined and callers have to allow for that.
 */
export const BUILDING_TO_CHAIN: Readonly<Partial<Record<BuildingId, ProductionChainId>>> = Object.fromEntries(
  (Object.entries(PRODUCTION_CHAINS) as [ProductionChainId, ProductionChain][]).flatMap(([id, { buildings }]) =>
    buildings.map((building) => [building, id]),
  ),
);

/** The chains of which the country has every member, in table order. */
export function getCompletedProductionChains(
  buildings: Readonly<Partial<Record<BuildingId, number>>>,
): ProductionChainId[] {
  // Object.entries follows insertion order for these keys, since none looks like an integer, and
  // filter and map preserve it. Reordering the table therefore reorders the result. The cast
  // restores the key type, which Object.entries widens to string.
  const chains = Object.entries(PRODUCTION_CHAINS) as [ProductionChainId, ProductionChain][];
  // One standing building of each kind is enough, and larger counts change nothing. A missing
  // count is taken as 0 and fails the chain: { quarry: 2 } completes nothing, while { quarry: 2,
  // stone_workshop: 1 } gives stone_gathering. A chain with a single member, such as
  // swords_production, is complete with its first swordsmith. A chain with an empty list would
  // pass for every country, because every holds on an empty array.
  return chains.filter(([, chain]) => chain.buildings.every((id) => (buildings[id] ?? 0) > 0)).map(([id]) => id);
}
