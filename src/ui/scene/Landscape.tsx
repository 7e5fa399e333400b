/*
 * Paints the scenery behind the settlement from back to front: two ridges with trees, the ground,
 * roads, small plants and stones, and last the landmark. Palette gives the seasonal colours, look
 * the landmark and its place, while epoch and population decide which extras appear. Everything is
 * placed in the 200 by 150 units of the surrounding SVG, where y grows downwards. Sprites are
 * drawn around their own foot and moved into place by a group.
 */
import { Shimmer, Smoke, Sway } from './Sprites';
import type { EpochSceneStyle, SeasonPalette } from './scene-styles';

interface LandscapeProps {
  /** Keeps the gradients of two pictures apart. */
  id: string;
  palette: SeasonPalette;
  look: EpochSceneStyle;
  epoch: number;
  /**
   * Compared only with 5 and 20, for the roads; the scene hands in a figure capped at 75.
   */
  population: number;
}

/**
 * The gradient runs over the height of the shape it fills, so the same two colours fit a high
 * ridge and the flat ground.
 */
const Fade = ({ id, colors: [top, bottom] }: { id: string; colors: readonly [string, string] }) => (
  <linearGradient id={id} x1="0" y1="0" x2="0" y2="1">
    <stop offset="0" stopColor={top} />
    <stop offset="1" stopColor={bottom} />
  </linearGradient>
);

/** On the lines of the two ridges. */
const FAR_TREES = [
  [25, 54],
  [55, 65],
  [95, 50],
  [135, 63],
  [175, 47],
] as const;
/**
 * Each pair is the left foot of a crown 5.2 wide and 8 high; the trunk hangs 2 below it. The x
 * values are keys and must differ within the list.
 */
const NEAR_TREES = [
  [15, 70],
  [50, 72],
  [85, 79],
  [115, 67],
  [155, 72],
  [185, 80],
] as const;

/** Just in front of the horizon, so that tall and low landmarks all stand on the ground. */
const LANDMARK_FOOT = 88;

/** Hills, ground, roads and the landmark of the age. */
export function Landscape({ id, palette, look, epoch, population }: LandscapeProps) {
  const { ground, nearRidge, farRidge, leaves, bush, flower } = palette;
  // A palette with a single leaf colour tints the distant trees too. With several colours none
  // stands for the whole wood, so a fixed muted green is used.
  const far = leaves.length === 1 ? leaves[0] : '#4a6b5c';
  const near = leaves.length === 1 ? leaves[0] : '#5d7f72';
  // The order hides the seams. The far ridge ends at y 85 and the near one at 87, and the ground,
  // starting at 85, covers both feet. The white copy of the far outline pales that ridge before
  // the near one is drawn. Tufts sway in 2, 2.3, 2.6, 2.9 and 3.2 seconds, so they drift out of
  // step; their place is set on an outer group because the sway takes over the transform of the
  // path itself.
  return (
    <>
      <defs>
        <Fade id={`${id}-far`} colors={farRidge} />
        <Fade id={`${id}-near`} colors={nearRidge} />
        <Fade id={`${id}-ground`} colors={ground} />
      </defs>
      <path d="M0 85 V62 Q20 44 42 58 T88 52 T130 56 T172 48 T200 58 V85Z" fill={`url(#${id}-far)`} opacity="0.7" />
      {FAR_TREES.map(([x, y]) => (
        <path key={x} d={`M${x} ${y} l2 -6 l2 6Z`} fill={far} opacity="0.7" />
      ))}
      <path d="M0 85 V62 Q20 44 42 58 T88 52 T130 56 T172 48 T200 58 V85Z" fill="#fff" opacity="0.1" />
      <path d="M0 87 V74 Q26 60 54 72 T108 68 T158 72 T200 66 V87Z" fill={`url(#${id}-near)`} opacity="0.9" />
      {NEAR_TREES.map(([x, y]) => (
        <path key={x} d={`M${x} ${y} l2.6 -8 l2.6 8Z M${x + 2} ${y} h1.2 v2 h-1.2Z`} fill={near} />
      ))}
      {epoch >= 1 &&
        [
          [70, 72],
          [140, 68],
        ].map(([x, y]) => (
          <g key={x} transform={`translate(${x} ${y})`}>
            <rect width="6" height="4" fill={look.wall} />
            <path d="M-1 0 L3 -3 L7 0Z" fill={look.roof} />
          </g>
        ))}
      <rect x="0" y="85" width="200" height="65" fill={`url(#${id}-ground)`} />
      <rect x="0" y="140" width="200" height="10" fill="#000" opacity="0.12" />
      <Roads epoch={epoch} population={population} />
      {epoch >= 1 && (
        <path
          d="M6 112 V104 M14 112 V104 M22 112 V104 M30 112 V104 M4 106 H32 M4 109 H32"
          stroke="#6d4c41"
          strokeWidth="0.9"
        />
      )}
      {[25, 75, 130, 175].map((x, at) => (
        <g key={x}>
          <ellipse cx={x} cy={128 + 3 * (at % 2)} rx="7" ry="4" fill={bush} />
          {flower && (
            <path
              d={`M${x - 4} 126 h1.4 v1.4 h-1.4Z M${x} 125 h1.4 v1.4 h-1.4Z M${x + 3} 127 h1.4 v1.4 h-1.4Z`}
              fill={flower}
            />
          )}
        </g>
      ))}
      <g fill="#90a4ae">
        <ellipse cx="48" cy="118" rx="3.2" ry="1.8" />
        <ellipse cx="52" cy="119.4" rx="2" ry="1.2" fill="#78909c" />
        <ellipse cx="152" cy="132" rx="3" ry="1.7" />
      </g>
      {[15, 62, 95, 118, 185].map((x, at) => (
        <g key={x} transform={`translate(${x} ${138 - 4 * (at % 3)})`}>
          <path
            d="M-1.5 0 Q-2 -3 -2.8 -4.4 M0 0 V-5.4 M1.5 0 Q2 -3 2.8 -4.4"
            stroke={palette.grass}
            strokeWidth="0.9"
            fill="none"
          >
            <Sway degrees={5} seconds={2 + 0.3 * at} />
          </path>
        </g>
      ))}
      {epoch >= 2 && (
        <g transform="translate(100 115)">
          <ellipse cx="0" cy="0" rx="4" ry="1.8" fill="#78909c" />
          <path d="M-3.6 0 V-6 M3.6 0 V-6 M-5 -6 L0 -9 L5 -6Z" stroke="#5d4037" fill="#8d6e63" strokeWidth="0.7" />
        </g>
      )}
      <g transform={`translate(${look.x} ${LANDMARK_FOOT})`}>
        <LandmarkSprite kind={look.landmark} />
      </g>
    </>
  );
}

function Roads({ epoch, population }: Pick<LandscapeProps, 'epoch' | 'population'>) {
  // Up to 5 people there is no road at all, whatever the epoch.
  if (population <= 5) return null;
  // From epoch 3 the road lies a little higher. The other strokes are measured from this line and
  // move with it.
  const y = epoch < 3 ? 95.5 : 93;
  // Tested from the latest age down: epoch 7 gets dark grey, epoch 4 brown and epoch 2 the light
  // earth colour.
  const color = epoch >= 6 ? '#4a4a4a' : epoch >= 3 ? '#8b7355' : '#a0896c';
  // The cross strokes of epochs 2 to 5 reach 1.6 to either side of the line. Above 20 people two
  // side paths leave the road, each 1.2 wide at the top and 14 at the lower edge, which makes them
  // seem to come towards the viewer.
  return (
    <g fill="none">
      <path d={`M0 ${y} Q60 ${y - 2} 110 ${y} T200 ${y}`} stroke={color} strokeWidth={epoch >= 4 ? 4 : 3} />
      {epoch >= 4 && (
        <path d={`M0 ${y} Q60 ${y - 2} 110 ${y} T200 ${y}`} stroke="#fff" strokeWidth="0.4" opacity="0.4" />
      )}
      {epoch >= 2 && epoch <= 5 && (
        <path
          d={[20, 45, 70, 95, 120, 145, 170].map((x) => `M${x} ${y - 1.6} v3.2`).join(' ')}
          stroke="#5d4037"
          strokeWidth="0.7"
          opacity="0.5"
        />
      )}
      {population > 20 && (
        <path
          d={`M59.4 ${y} Q55 120 32 150 H46 Q58 120 60.6 ${y} Z M139.4 ${y} Q144 118 154 150 H168 Q147 118 140.6 ${y} Z`}
          fill={epoch >= 6 ? '#555' : '#9a8a72'}
        />
      )}
    </g>
  );
}

/** Stands with its foot at 0, 0. */
function LandmarkSprite({ kind }: { kind: EpochSceneStyle['landmark'] }) {
  // Upwards is negative, so a new landmark must keep its base at y 0 to stand on the ground. The
  // group around it moves it to its place.
  switch (kind) {
    case 'cave':
      return (
        <>
          <path d="M-14 0 Q-10 -16 2 -15 Q13 -14 15 0Z" fill="#795548" />
          <path d="M-5 0 Q-1 -9 5 0Z" fill="#1b1b1b" />
        </>
      );
    case 'obelisk':
      return <path d="M-5 0 H5 V-3 H2.4 L1.4 -22 L0 -25 L-1.4 -22 L-2.4 -3 H-5Z" fill="#d7b98e" />;
    case 'temple':
      return (
        <>
          <path d="M-12 0 H12 V-2 H-12Z M-13 -12 L0 -18 L13 -12Z" fill="#fafafa" />
          <path d="M-9 -2 V-12 M-3 -2 V-12 M3 -2 V-12 M9 -2 V-12" stroke="#eeeeee" strokeWidth="2" />
        </>
      );
    case 'tower':
      return (
        <>
          <rect x="-6" y="-22" width="12" height="22" fill="#9e9e9e" />
          <path d="M-7 -22 L0 -33 L7 -22Z" fill="#455a64" />
          <path d="M-3 -17 h2 v3 h-2Z M1.4 -17 h2 v3 h-2Z M-1.6 0 v-5 h3.2 v5Z" fill="#37474f" />
        </>
      );
    // The lamp's centre lies 2 above the tower top at −22; with a radius of 2.6 it still overlaps
    // the tower and doesn't float.
    case 'lighthouse':
      return (
        <>
          <path d="M-4 0 L-2.6 -22 H2.6 L4 0Z" fill="#fafafa" />
          <path d="M-3.7 -5 H3.7 M-3.2 -13 H3.2" stroke="#e53935" strokeWidth="2.6" />
          <circle cx="0" cy="-24" r="2.6" fill="#ffeb3b">
            <Shimmer />
          </circle>
        </>
      );
    // The half ellipse starts at −9, the top of the walls, and is 9 high, so the small spike has
    // to begin at −18.
    case 'dome':
      return (
        <>
          <rect x="-12" y="-9" width="24" height="9" fill="#d7a15c" />
          <path d="M-8 -9 A8 9 0 0 1 8 -9Z M-0.5 -18 V-22 H0.5 V-18Z" fill="#ffd54f" />
        </>
      );
    // Smoke rises from the middle of each chimney: (−9 − 5.6) / 2 = −7.3 and (2 + 5.4) / 2 = 3.7.
    // The delay of one second keeps the two plumes apart.
    case 'factory':
      return (
        <>
          <rect x="-12" y="-12" width="26" height="12" fill="#b71c1c" />
          <path d="M-9 -12 V-24 H-5.6 V-12Z M2 -12 V-22 H5.4 V-12Z" fill="#6d4c41" />
          <path d="M-9 -8 h3 v3 h-3Z M-3 -8 h3 v3 h-3Z M3 -8 h3 v3 h-3Z M9 -8 h3 v3 h-3Z" fill="#ffe082" />
          <Smoke x={-7.3} y={-25} />
          <Smoke x={3.7} y={-23} delay={1} />
        </>
      );
    // A kind without a case of its own lands here and shows the block with the mast.
    default:
      return (
        <>
          <rect x="-8" y="-9" width="16" height="9" fill="#42a5f5" />
          <path d="M0 -9 V-40 M-4 -18 H4 M-3 -26 H3 M-2 -33 H2" stroke="#cfd8dc" strokeWidth="1" />
          <circle cx="0" cy="-41" r="1.4" fill="#f44336">
            <Shimmer />
          </circle>
        </>
      );
  }
}
