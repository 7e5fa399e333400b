/*
 * Turns counts of buildings and people into lists of elements with an id, a kind and a position,
 * and derives weather and prosperity from the country's numbers. Buildings, houses and plants get
 * their places by fixed arithmetic on counters and indexes, while walkers throw dice on each call.
 * The lists come out sorted by y, and sortByDepth merges several of them into one painting order.
 * GREEN and GRASS are computed once, when the module loads.
 */
import type { BuildingId, PerBuilding } from '../../content/records';
import { SCENE_BUILDING_STYLES, type SceneBuildingStyle, type SceneZone } from './scene-styles';

// Where everything stands in the picture. The same country always gives the same picture; only people walk about.

interface Place {
  id: string;
  x: number;
  y: number;
}

export type SceneBuilding = Place & Pick<SceneBuildingStyle, 'sprite' | 'color'> & { kind: 'building' };
export type SceneHouse = Place & { kind: 'house'; scale: number };
export type ScenePlant = Place & {
  kind: 'tree' | 'bush' | 'grass';
  scale: number;
  isMirrored: boolean;
  /** 0 to 1: no two sway alike. */
  variant: number;
};
export type SceneWalker = Place & { kind: 'walker'; scale: number; seconds: number; delay: number; color: string };
export type SceneElement = SceneBuilding | SceneHouse | ScenePlant | SceneWalker;

const COPIES_SHOWN = 3;
/** What stands higher is farther away and is painted first. */
const byDepth = (one: Place, other: Place): number => one.y - other.y;

export function placeBuildings(counts: PerBuilding): SceneBuilding[] {
  const places: Record<SceneZone, number> = { back: 0, mid: 0, front: 0 };
  const placed: SceneBuilding[] = [];
  // The order of the keys matters: each copy takes the next place of its zone, whatever its id.
  // One more quarry therefore moves the later buildings of the back zone along, but none in the
  // other zones.
  for (const key in counts) {
    const id = key as BuildingId;
    const style = Object.hasOwn(SCENE_BUILDING_STYLES, id) ? SCENE_BUILDING_STYLES[id] : undefined;
    if (!style) continue;
    const copies = Math.min(counts[id] ?? 0, COPIES_SHOWN);
    for (let copy = 0; copy < copies; copy += 1) {
      const place = places[style.zone];
      places[style.zone] += 1;
      placed.push({
        kind: 'building',
        id: `${id}-${copy}`,
        sprite: style.sprite,
        color: style.color,
        x: 5 + ((18 * place + 7 * copy) % 190),
        y: style.base + 4 * Math.sin(3.7 * place + 2.1 * copy),
      });
    }
  }
  return placed.sort(byDepth);
}

/** One for each five people, in three rows. */
export function placeHouses(population: number): SceneHouse[] {
  return Array.from({ length: Math.min(Math.floor(population / 5), 15) }, (_, at) => {
    // Five houses to a row. Row 0 stands nearest, at y 95 and full size; row 2 stands at y 87 and
    // scale 0.7. The order of the list is turned round by the sort below.
    const row = Math.floor(at / 5);
    return {
      kind: 'house' as const,
      id: `home-${at}`,
      x: 20 + ((35 * at) % 160) + 10 * Math.sin(132.1 * at),
      y: 87 + 4 * (2 - row),
      scale: 1 - 0.15 * row,
    };
  }).sort(byDepth);
}

const fraction = (value: number): number => value - Math.floor(value);
const scatter = (value: number): number => fraction(10_000 * Math.sin(value + 123.45));

const PLANTS: readonly ScenePlant[] = Array.from({ length: 60 }, (_, at) => {
  const depth = scatter(1.1 * at);
  const sort = scatter(2.2 * at);
  const variant = scatter(3.3 * at);
  const kind = sort > 0.8 ? ('tree' as const) : sort > 0.5 ? ('bush' as const) : ('grass' as const);
  // One depth sets both height and size, so nearer plants are larger: depth 0 gives y 87 and scale
  // 0.5, depth 1 would give y 122 and 1.3. Grass is 0.6 of that.
  return {
    kind,
    id: `plant-${at}`,
    x: -20 + 240 * scatter(99 * at),
    y: 87 + 35 * depth,
    scale: (0.5 + 0.8 * depth) * (kind === 'grass' ? 0.6 : 1),
    isMirrored: variant <= 0.5,
    variant,
  };
}).sort(byDepth);

/** What stands among the houses, and the grass that grows in front of everything. */
export const GREEN = PLANTS.filter(({ kind }) => kind !== 'grass');
export const GRASS = PLANTS.filter(({ kind }) => kind === 'grass');

const COATS = ['#5d4037', '#3e2723', '#4e342e'];

/**
 * Three people make one walker, up to eight. Each takes six throws in the order of the fields
 * below, so a replacement for dice must return 0 to 1 and a new field shifts the later throws.
 */
export function drawWalkers(population: number, dice = Math.random): SceneWalker[] {
  return Array.from({ length: Math.min(Math.floor(population / 3), 8) }, (_, at) => ({
    kind: 'walker' as const,
    id: `walker-${at}`,
    x: 10 + 180 * dice(),
    y: 87 + 10 * dice(),
    seconds: 15 + 10 * dice(),
    delay: -20 * dice(),
    scale: 0.5 + 0.3 * dice(),
    color: COATS[Math.floor(dice() * COATS.length)] ?? '#5d4037',
  })).sort(byDepth);
}

/**
 * flat makes a new array, so sorting leaves the given lists, such as the shared GREEN, as they
 * were. At equal y the earlier argument is painted first.
 */
export function sortByDepth(...lists: readonly (readonly SceneElement[])[]): SceneElement[] {
  return lists.flat().sort(byDepth);
}

interface Mood {
  stability: number;
  /** 0 to 1, thrown anew every few seconds. */
  weatherRoll: number;
  isWinter: boolean;
}

/** Unrest brings bad weather. */
export function getWeather({ stability, weatherRoll, isWinter }: Mood) {
  // Runs from 0 at full stability to 0.8 at none; a stability of 50 gives 0.4, so a roll of 0.39
  // rains and 0.4 doesn't.
  const rainChance = ((100 - stability) / 100) * 0.8;
  return {
    isRaining: !isWinter && weatherRoll < rainChance,
    isSnowing: isWinter && weatherRoll < 0.6,
    isCloudy: stability < 80 || weatherRoll < 0.7,
    isStorm: stability < 30 && weatherRoll < rainChance,
  };
}

/**
 * Capped at 100 but not held above 0. Wealth 400, stability 60 and 40 people give 20 + 30 + 20 =
 * 70.
 */
export const getProsperity = (wealth: number, stability: number, population: number): number =>
  Math.min(100, wealth / 20 + stability / 2 + population / 2);
