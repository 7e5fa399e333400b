/*
 * Holds the look of the realm as tables: colours by season, houses and landmark by epoch, and
 * sprite, colour and standing place by building. Seasons and epochs are read through
 * getSeasonPalette and getEpochSceneStyle, which answer unknown seasons and epochs past either end
 * with a neighbouring or default entry. Buildings are looked up directly in SCENE_BUILDING_STYLES,
 * where a missing id means that the building isn't drawn. The tables hold no state and are built
 * once on loading.
 */
import type { BuildingId } from '../../content/records';

// What the picture of the realm is drawn with. Its space is 200 wide and 150 high; the horizon lies at 85.

type Gradient = readonly [top: string, bottom: string];

/**
 * The colours of one season. Each field but flower is required, so a new season that leaves one
 * out doesn't compile.
 */
export interface SeasonPalette {
  ground: Gradient;
  grass: string;
  bush: string;
  trunk: string;
  /** Autumn has leaves of several colours. */
  leaves: readonly string[];
  /**
   * Set for spring alone; code that draws flowers must cope with its absence.
   */
  flower?: string;
  farRidge: Gradient;
  nearRidge: Gradient;
}

/**
 * Kept apart from the table because it serves twice: as the entry for spring and as the answer for
 * a season that the table doesn't know.
 */
const SPRING: SeasonPalette = {
  ground: ['#8bc34a', '#c5e1a5'],
  grass: '#8bc34a',
  bush: '#7cb342',
  trunk: '#795548',
  leaves: ['#66bb6a'],
  flower: '#f48fb1',
  farRidge: ['#6b8e7f', '#4a6b5c'],
  nearRidge: ['#7fa89b', '#5d7f72'],
};

/**
 * Also the key of the winter palette below, so that a comparison with this constant and the lookup
 * can't drift apart.
 */
export const WINTER = '冬';

/**
 * The keys are the season strings themselves and must match what is passed to getSeasonPalette
 * character for character; a mismatch raises no error but shows spring.
 */
const SEASON_PALETTES: Readonly<Record<string, SeasonPalette>> = {
  春: SPRING,
  夏: {
    ground: ['#558b2f', '#8bc34a'],
    grass: '#558b2f',
    bush: '#33691e',
    trunk: '#5d4037',
    leaves: ['#2e7d32'],
    farRidge: ['#546e7a', '#37474f'],
    nearRidge: ['#607d8b', '#455a64'],
  },
  秋: {
    ground: ['#d7ccc8', '#efebe9'],
    grass: '#d7ccc8',
    bush: '#ffb74d',
    trunk: '#4e342e',
    leaves: ['#ff7043', '#ffca28', '#d84315'],
    farRidge: ['#8d6e63', '#5d4037'],
    nearRidge: ['#a1887f', '#6d4c41'],
  },
  [WINTER]: {
    ground: ['#eceff1', '#ffffff'],
    grass: '#cfd8dc',
    bush: '#b0bec5',
    trunk: '#3e2723',
    leaves: ['#ffffff'],
    farRidge: ['#b0bec5', '#78909c'],
    nearRidge: ['#cfd8dc', '#90a4ae'],
  },
};

/**
 * hasOwn keeps names that every object inherits, such as "toString", from being taken for a
 * palette. The second fallback satisfies the type, which counts a looked-up entry as possibly
 * undefined.
 */
export const getSeasonPalette = (season: string): SeasonPalette =>
  Object.hasOwn(SEASON_PALETTES, season) ? (SEASON_PALETTES[season] ?? SPRING) : SPRING;

type HouseKind = 'tent' | 'block' | 'brick' | 'modern';
/**
 * Each of these belongs to exactly one entry of the epoch table, so the landmark alone tells the
 * eight looks apart, while house kinds repeat.
 */
export type Landmark = 'cave' | 'obelisk' | 'temple' | 'tower' | 'lighthouse' | 'dome' | 'factory' | 'antenna';

export interface EpochSceneStyle {
  house: HouseKind;
  wall: string;
  roof: string;
  /** Laid over the whole picture. */
  tint: string;
  landmark: Landmark;
  /** How far to the right the landmark stands. */
  x: number;
}

/**
 * The position in the list is the epoch number, counted from 0. An entry put in the middle would
 * give all later epochs another look.
 */
const EPOCH_SCENE_STYLES: readonly EpochSceneStyle[] = [
  { house: 'tent', wall: '#a1887f', roof: '#8d6e63', tint: 'rgba(139,69,19,0.1)', landmark: 'cave', x: 170 },
  {
    house: 'block',
    wall: '#d7ccc8',
    roof: '#a1887f',
    tint: 'rgba(205,127,50,0.08)',
    landmark: 'obelisk',
    x: 175,
  },
  { house: 'block', wall: '#f5f5dc', roof: '#cd853f', tint: 'rgba(255,215,0,0.06)', landmark: 'temple', x: 170 },
  { house: 'block', wall: '#8b7355', roof: '#3e2723', tint: 'rgba(70,130,180,0.08)', landmark: 'tower', x: 175 },
  {
    house: 'block',
    wall: '#deb887',
    roof: '#654321',
    tint: 'rgba(0,128,128,0.06)',
    landmark: 'lighthouse',
    x: 180,
  },
  { house: 'brick', wall: '#f4a460', roof: '#2f4f4f', tint: 'rgba(138,43,226,0.05)', landmark: 'dome', x: 170 },
  {
    house: 'brick',
    wall: '#b71c1c',
    roof: '#263238',
    tint: 'rgba(105,105,105,0.12)',
    landmark: 'factory',
    x: 165,
  },
  {
    house: 'modern',
    wall: '#cfd8dc',
    roof: '#607d8b',
    tint: 'rgba(0,255,127,0.05)',
    landmark: 'antenna',
    x: 175,
  },
];

/** The latest ages look like the last one that has a look of its own. */
export function getEpochSceneStyle(epoch: number): EpochSceneStyle {
  const last = EPOCH_SCENE_STYLES.length - 1;
  // Held between the first and last index: -1 gives entry 0, and 12 gives entry 7 of the eight.
  // The cast relies on a whole number, since 2.5 would pass the limits and find no entry.
  return EPOCH_SCENE_STYLES[Math.max(0, Math.min(last, epoch))] as EpochSceneStyle;
}

/**
 * Shapes, not buildings: several ids may share one and differ by colour, as copper_mine, mine and
 * coal_mine do with "mine".
 */
export type BuildingSprite =
  | 'farm'
  | 'quarry'
  | 'mine'
  | 'workshop'
  | 'forge'
  | 'furnace'
  | 'granary'
  | 'market'
  | 'temple'
  | 'theater'
  | 'university'
  | 'barracks'
  | 'house';

/**
 * Buildings of one zone share a running count in placeBuildings, which spreads them sideways. The
 * zone doesn't fix the painting order; that comes from y, and neighbouring zones can overlap
 * there.
 */
export type SceneZone = 'back' | 'mid' | 'front';

/**
 * What placeBuildings needs for one kind of building. It lets y swing by up to 4 around base, so a
 * base of 88 gives 84 to 92; a larger base brings the building nearer to the viewer.
 */
export interface SceneBuildingStyle {
  zone: SceneZone;
  sprite: BuildingSprite;
  color: string;
  /** How far down the picture it stands. */
  base: number;
}

/**
 * Keeps each table entry on one line. By their bases the zones run from 88 to 93 at the back, 96
 * to 101 in the middle and 105 to 118 in front.
 */
const style = (zone: SceneZone, sprite: BuildingSprite, color: string, base: number): SceneBuildingStyle => ({
  zone,
  sprite,
  color,
  base,
});

/** The buildings that appear in the picture. */
export const SCENE_BUILDING_STYLES: Readonly<Partial<Record<BuildingId, SceneBuildingStyle>>> = {
  quarry: style('back', 'quarry', '#78909c', 88),
  copper_mine: style('back', 'mine', '#cd7f32', 90),
  mine: style('back', 'mine', '#5d4037', 91),
  coal_mine: style('back', 'mine', '#37474f', 89),
  fortress: style('back', 'barracks', '#7f0000', 92),
  church: style('back', 'temple', '#9c27b0', 90),
  town_hall: style('back', 'temple', '#5d4037', 91),
  steel_foundry: style('back', 'forge', '#424242', 93),
  lumber_camp: style('mid', 'workshop', '#6d4c41', 96),
  sawmill: style('mid', 'workshop', '#8d6e63', 97),
  brickworks: style('mid', 'furnace', '#d84315', 98),
  bronze_foundry: style('mid', 'forge', '#cd7f32', 97),
  iron_tool_workshop: style('mid', 'workshop', '#5d4037', 99),
  factory: style('mid', 'furnace', '#616161', 96),
  steel_works: style('mid', 'furnace', '#37474f', 98),
  granary: style('mid', 'granary', '#ffc107', 97),
  library: style('mid', 'university', '#1976d2', 98),
  amphitheater: style('mid', 'theater', '#7b1fa2', 99),
  barracks: style('mid', 'barracks', '#b71c1c', 98),
  training_ground: style('mid', 'barracks', '#c62828', 100),
  printing_house: style('mid', 'university', '#455a64', 99),
  navigator_school: style('mid', 'university', '#0288d1', 100),
  rail_depot: style('mid', 'furnace', '#5d4037', 101),
  farm: style('front', 'farm', '#8bc34a', 108),
  large_estate: style('front', 'farm', '#7cb342', 106),
  coffee_plantation: style('front', 'farm', '#4e342e', 112),
  trading_post: style('front', 'market', '#8d6e63', 107),
  market: style('front', 'market', '#ff9800', 105),
  lumber_mill: style('front', 'furnace', '#795548', 106),
  stone_tool_workshop: style('front', 'workshop', '#9e9e9e', 108),
  brewery: style('front', 'workshop', '#6d4c41', 107),
  loom_house: style('front', 'house', '#9575cd', 110),
  textile_mill: style('front', 'furnace', '#7986cb', 109),
  tailor_workshop: style('front', 'workshop', '#ab47bc', 111),
  dye_works: style('front', 'workshop', '#7b1fa2', 108),
  furniture_workshop: style('front', 'workshop', '#8d6e63', 110),
  hut: style('front', 'house', '#a1887f', 115),
  house: style('front', 'house', '#d7ccc8', 112),
  coffee_house: style('front', 'workshop', '#4e342e', 106),
  dockyard: style('front', 'workshop', '#455a64', 118),
  trade_port: style('front', 'market', '#0277bd', 116),
};
