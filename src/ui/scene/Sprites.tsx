/*
 * Draws the figures of the settlement and the small animations that other layers share.
 * `Settlement` goes through a list already sorted from back to front and picks a drawing by kind,
 * so the list order alone decides what covers what. Look shapes the houses, palette and winter the
 * plants, and the day phase lights windows. Where a figure both stands somewhere and moves, the
 * transforms are split between nested groups or added up, because an animated transform otherwise
 * replaces the one on its element.
 */
import { memo } from 'react';
import type { SceneBuilding, SceneElement, SceneHouse, ScenePlant, SceneWalker } from './scene-layout';
import type { EpochSceneStyle, SeasonPalette } from './scene-styles';
import { isNight } from './sky';
import { useDayPhase } from './use-day-phase';

// A shape of one colour fades by its fill: each that has an `opacity` is drawn apart from the others, and here stand hundreds.

/** Smoke that rises, grows and fades. */
export const Smoke = ({ x, y, delay = 0 }: { x: number; y: number; delay?: number }) => (
  <circle cx={x} cy={y} r="1.2" fill="#cfd8dc" fillOpacity="0">
    <animate attributeName="cy" values={`${y};${y - 14}`} dur="2.5s" begin={`${delay}s`} repeatCount="indefinite" />
    <animate attributeName="r" values="1.2;3.2" dur="2.5s" begin={`${delay}s`} repeatCount="indefinite" />
    <animate attributeName="fill-opacity" values="0.6;0" dur="2.5s" begin={`${delay}s`} repeatCount="indefinite" />
  </circle>
);

/** A light or a fire that breathes. */
export const Shimmer = () => (
  <animate attributeName="fill-opacity" values="0.4;0.8;0.4" dur="2s" repeatCount="indefinite" />
);

/** What stands in the wind leans to and fro about its foot. */
export const Sway = ({ degrees, seconds }: { degrees: number; seconds: number }) => (
  <animateTransform
    attributeName="transform"
    type="rotate"
    values={`${-degrees};${degrees};${-degrees}`}
    dur={`${seconds}s`}
    repeatCount="indefinite"
  />
);

/** Stands with its foot at 0, 0. */
function BuildingSprite({ sprite, color }: Pick<SceneBuilding, 'sprite' | 'color'>) {
  // The sprite chooses the shape and `color` tints its most telling part, such as furrows, roof or
  // awning. Sizes are in scene units, as buildings aren't scaled like houses and plants.
  switch (sprite) {
    case 'farm':
      return (
        <>
          <path d="M-7 0 L-5 -5 H7 L9 0Z" fill="#6d4c41" />
          <path d="M-5 -1 H7 M-4.4 -2.5 H7 M-4 -4 H6.6" stroke={color} strokeWidth="0.9" />
        </>
      );
    // The smaller dark ellipse comes second and leaves a rim of the building's colour around the
    // pit.
    case 'quarry':
      return (
        <>
          <ellipse cx="0" cy="-2" rx="8" ry="3.4" fill={color} />
          <ellipse cx="0" cy="-1.6" rx="5.4" ry="2" fill="#37474f" />
        </>
      );
    case 'mine':
      return (
        <>
          <path d="M-8 0 Q-5 -9 1 -8 Q7 -7 8 0Z" fill={color} />
          <path d="M-2.4 0 V-4 H2.4 V0Z" fill="#1b1b1b" />
          <path d="M-3 -4.2 H3" stroke="#a1887f" strokeWidth="1" />
        </>
      );
    // Forge and furnace share one drawing and differ in the wall colour; `color` isn't used for
    // them. The smoke starts at x 3.2, the middle of a chimney that is 2.4 wide and begins at 2.
    case 'forge':
    case 'furnace':
      return (
        <>
          <rect x="-5" y="-7" width="10" height="7" fill={sprite === 'forge' ? '#37474f' : '#546e7a'} />
          <rect x="2" y="-12" width="2.4" height="5" fill="#455a64" />
          <rect x="-2" y="-3.6" width="4" height="3.6" fill="#ff7043">
            <Shimmer />
          </rect>
          <Smoke x={3.2} y={-13} />
        </>
      );
    case 'granary':
      return (
        <>
          <path d="M-4 0 V-7 Q0 -11 4 -7 V0Z" fill={color} />
          <path d="M-4 -2.5 H4 M-4 -5 H4" stroke="#8d6e00" strokeWidth="0.5" />
        </>
      );
    case 'market':
      return (
        <>
          <path d="M-5 0 V-5 M5 0 V-5" stroke="#5d4037" strokeWidth="0.8" />
          <path d="M-6.4 -4.6 L-4.6 -8 H4.6 L6.4 -4.6Z" fill={color} />
          <rect x="-3.4" y="-2.6" width="2.8" height="2.6" fill="#a1887f" />
          <rect x="0.6" y="-2" width="2.4" height="2" fill="#8d6e63" />
        </>
      );
    case 'temple':
      return (
        <>
          <rect x="-6" y="-6" width="12" height="6" fill="#f5f5f5" />
          <path d="M-3 0 V-6 M3 0 V-6" stroke="#bdbdbd" strokeWidth="1.4" />
          <path d="M-7 -6 L0 -10.5 L7 -6Z" fill={color} />
        </>
      );
    case 'theater':
      return (
        <>
          <ellipse cx="0" cy="-1" rx="8" ry="2.4" fill="#4a148c" />
          <path d="M-7 -1.4 Q0 -11 7 -1.4Z" fill={color} />
        </>
      );
    // University and barracks share walls and roof; windows mark the one, a flag beside the wall
    // the other.
    case 'university':
    case 'barracks':
      return (
        <>
          <rect x="-6" y="-7" width="12" height="7" fill={color} />
          <path d="M-7 -7 L0 -11 L7 -7Z" fill="#263238" />
          {sprite === 'university' ? (
            <path d="M-3.6 -4.6 h2 v2 h-2Z M1.6 -4.6 h2 v2 h-2Z" fill="#fff9c4" />
          ) : (
            <path d="M7.6 0 V-11 L11 -9.8 L7.6 -8.6" fill="#ef5350" stroke="#3e2723" strokeWidth="0.5" />
          )}
        </>
      );
    // A sprite without a case is shown as a plain hut in its own colour.
    default:
      return (
        <>
          <rect x="-4" y="-5" width="8" height="5" fill={color} />
          <path d="M-5 -5 L0 -8.6 L5 -5Z" fill="#5d4037" />
          <rect x="-1" y="-3" width="2" height="3" fill="#3e2723" />
        </>
      );
  }
}

/**
 * Each house type is drawn about 10 wide with its foot at y 0, so one shadow, one scale and one
 * position fit them. The type comes from the look of the epoch, which is why the whole settlement
 * changes style at once.
 */
function House({ house, look, isLit }: { house: SceneHouse; look: EpochSceneStyle; isLit: boolean }) {
  const { wall, roof, landmark } = look;
  // Used by brick houses alone: tents and blocks have no windows, and modern ones keep a fixed
  // pale yellow by day and night.
  const glass = isLit ? '#ffeb3b' : '#cfd8dc';
  // Block and brick houses also smoke while the landmark of the age is a factory.
  return (
    <g transform={`translate(${house.x} ${house.y}) scale(${house.scale})`}>
      <ellipse cx="5" cy="0.4" rx="7" ry="1.4" fill="#000" fillOpacity="0.2" />
      {look.house === 'tent' && (
        <>
          <path d="M0 0 L5 -9 L10 0Z" fill={wall} />
          <path d="M5 -10 V0" stroke={roof} strokeWidth="0.7" />
        </>
      )}
      {(look.house === 'block' || look.house === 'brick') && (
        <>
          <rect x="0" y="-6" width="10" height="6" fill={wall} />
          <path d="M-1 -6 L5 -10 L11 -6Z" fill={roof} />
          <rect x="4" y="-3.4" width="2" height="3.4" fill={roof} />
          {look.house === 'brick' && (
            <>
              <path d="M1 -4.6 h2 v2 h-2Z M7 -4.6 h2 v2 h-2Z" fill={glass} />
              <path d="M2 -4.6 v2 M1 -3.6 h2 M8 -4.6 v2 M7 -3.6 h2" stroke={roof} strokeWidth="0.25" />
            </>
          )}
          {landmark === 'factory' && <Smoke x={8} y={-10} />}
        </>
      )}
      {look.house === 'modern' && (
        <>
          <rect x="0.5" y="-13" width="9" height="13" fill={wall} />
          <rect x="0" y="-14" width="10" height="1.4" fill={roof} />
          <path
            d="M2 -11.8 h2 v1.8 h-2Z M6 -11.8 h2 v1.8 h-2Z M2 -9 h2 v1.8 h-2Z M6 -9 h2 v1.8 h-2Z M2 -6.2 h2 v1.8 h-2Z M6 -6.2 h2 v1.8 h-2Z"
            fill="#fff9c4"
          />
          <rect x="4" y="-3" width="2" height="3" fill={roof} />
        </>
      )}
    </g>
  );
}

interface PlantProps {
  plant: ScenePlant;
  palette: SeasonPalette;
  isWinter: boolean;
}

/** In winter snow lies along them. */
const BARE_BRANCHES = 'M0 -6 L-4 -10 M0 -7 L4 -11 M0 -7 L-2 -13 M0 -7 L2 -13.6';

/**
 * Degrees of lean and seconds for one full sway. The keys must cover the plant kinds, as `Plant`
 * looks them up directly.
 */
const SWAY = { grass: [5, 1.5], bush: [3, 3], tree: [3, 4] } as const;

function Plant({ plant: { kind, x, y, scale, isMirrored, variant }, palette, isWinter }: PlantProps) {
  const { grass, bush, trunk, leaves, flower } = palette;
  const [degrees, seconds] = SWAY[kind];
  // The variant picks a leaf colour: 0.6 with three colours gives floor(1.8) = 1, the second. An
  // index past the end, as from a variant of 1 or an empty list, falls back to the grass colour.
  const leaf = leaves[Math.floor(variant * leaves.length)] ?? grass;
  // The outer group places, scales and mirrors; the inner one sways. On a single group the
  // rotation would replace the placement and throw the plant to the corner of the picture. Adding
  // the variant to the seconds sets neighbours out of step: a tree with 0.6 takes 4.6 seconds. The
  // same number decides on blossom, which needs a variant above 0.6 and a palette with a flower
  // colour.
  return (
    <g transform={`translate(${x} ${y}) scale(${isMirrored ? -scale : scale} ${scale})`}>
      <g>
        <Sway degrees={degrees} seconds={seconds + variant} />
        {kind === 'grass' && (
          <path d="M-1.5 0 Q-2 -3 -2.6 -4 M0 0 V-5 M1.5 0 Q2 -3 2.6 -4" stroke={grass} strokeWidth="0.8" fill="none" />
        )}
        {kind === 'bush' && <path d="M-5 0 A3 3 0 0 1 -3 -4 A3.4 3.4 0 0 1 3 -4 A3 3 0 0 1 5 0Z" fill={bush} />}
        {kind === 'tree' && (
          <>
            <rect x="-0.8" y="-7" width="1.6" height="7" fill={trunk} />
            {isWinter ? (
              <>
                <path d={BARE_BRANCHES} stroke={trunk} strokeWidth="0.9" />
                <path d={BARE_BRANCHES} stroke="#fff" strokeWidth="0.4" transform="translate(0 -0.5)" />
              </>
            ) : (
              <path d="M-5 -7 A3.6 3.6 0 0 1 -3 -12 A4 4 0 0 1 3.4 -12 A3.6 3.6 0 0 1 5 -7Z" fill={leaf} />
            )}
            {flower && variant > 0.6 && (
              <path d="M-2 -10 h1 v1 h-1Z M2 -9 h1 v1 h-1Z M0 -12 h1 v1 h-1Z" fill={flower} />
            )}
          </>
        )}
      </g>
    </g>
  );
}

function Walker({ walker: { x, y, scale, seconds, delay, color } }: { walker: SceneWalker }) {
  // The walk is as long as the figure's scale allows: at 0.8 it is 32 units, so small, distant
  // people cover less ground.
  const far = x + 40 * scale;
  const way = { dur: `${seconds}s`, begin: `${delay}s`, repeatCount: 'indefinite' };
  // The outer group walks out, waits, comes back and waits: of 20 seconds each way takes 9 and
  // each halt 1. The inner group bobs twice a second, and `additive="sum"` keeps its scale, which
  // the animation would otherwise replace.
  return (
    <g>
      <animateTransform
        attributeName="transform"
        type="translate"
        values={`${x} ${y};${far} ${y};${far} ${y};${x} ${y};${x} ${y}`}
        keyTimes="0;0.45;0.5;0.95;1"
        {...way}
      />
      <g transform={`scale(${scale})`} fill={color} stroke={color}>
        <animateTransform
          attributeName="transform"
          type="translate"
          additive="sum"
          values="0 0;0 -0.8;0 0"
          dur="0.5s"
          repeatCount="indefinite"
        />
        <circle cx="0" cy="-6" r="1" />
        <path d="M0 -5 V-2 L-1 0 M0 -2 L1 0 M-1.4 -3.4 L0 -4.4 L1.4 -3.4" strokeWidth="0.7" fill="none" />
      </g>
    </g>
  );
}

interface SettlementProps {
  /**
   * Must arrive in drawing order; nothing is sorted here.
   */
  elements: readonly SceneElement[];
  look: EpochSceneStyle;
  palette: SeasonPalette;
  isWinter: boolean;
  started: number | undefined;
}

/** The houses, the workshops, the green and the people, from the back to the front. */
export const Settlement = memo(({ elements, look, palette, isWinter, started }: SettlementProps) => {
  // The phase is reduced to yes or no, as windows are either lit or dark.
  const isLit = useDayPhase(started, isNight);
  // Buildings, houses, people and plants share one list of keys, so their ids have to be unique
  // across the kinds.
  return elements.map((element) => {
    switch (element.kind) {
      case 'building':
        return (
          <g key={element.id} transform={`translate(${element.x} ${element.y})`}>
            <ellipse cx="1" cy="0.6" rx="8" ry="1.6" fill="#000" fillOpacity="0.25" />
            <BuildingSprite sprite={element.sprite} color={element.color} />
          </g>
        );
      case 'house':
        return <House key={element.id} house={element} look={look} isLit={isLit} />;
      case 'walker':
        return <Walker key={element.id} walker={element} />;
      // Grass, bushes and trees end up here; a new kind of element without a case would be treated
      // as a plant.
      default:
        return <Plant key={element.id} plant={element} palette={palette} isWinter={isWinter} />;
    }
  });
});
