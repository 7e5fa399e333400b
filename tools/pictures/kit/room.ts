// A house with its front wall taken away: cool evening outside, lamp light within.
import { type Color, mix } from '../stage/color';
import { type Face, face, opening, type Texture, windows } from '../stage/faces';
import { Frame, group } from '../stage/frame';
import type { Point } from '../stage/geometry';
import type { Hour } from '../stage/hours';
import type { Scene } from '../stage/scene';
import { beam, box, gable, plain } from '../stage/solids';
import { type Lamp, type Part, px, type Stage } from '../stage/stage';
import { awning, skyline, town } from './houses';
import { mist } from './weather';

export const CANDLE: Lamp = {
  ambient: [0.54, 0.44, 0.42],
  lit: [1.14, 0.88, 0.58],
  fog: '#c8884a',
  dark: '#1e0f0c',
  sun: '#ffdf9a',
};
/** Laboratories and halls with electric light. */
export const ELECTRIC: Lamp = {
  ambient: [0.66, 0.68, 0.74],
  lit: [0.8, 0.84, 0.86],
  fog: '#d4ecf4',
  dark: '#1c3048',
  sun: '#ffffff',
};

/** Draws parts by another light than the sun's. */
export const underLamp =
  (lamp: Lamp, ...parts: readonly Part[]): Part =>
  (stage) =>
    stage.underLamp(lamp, () => group(...parts)(stage));

export interface House {
  /** Size of the open room. */
  w?: number;
  d?: number;
  h?: number;
  /** Width of the front wall beside the opening, and its height above it. */
  side?: number;
  lintel?: number;
  /** Grey or umber inside, or things of wood and copper vanish before it. */
  inner?: Color;
  innerTexture?: Texture | undefined;
  floor?: Color;
  outer?: Color;
  outerTexture?: Texture | undefined;
  roofColor?: Color;
  roofTexture?: Texture;
  /** What is above the front: a roof, a storey with windows, or nothing. */
  above?: 'roof' | 'storey' | 'flat';
  rise?: number;
  /** Height of a round top of the opening. */
  arch?: number;
  awning?: Color;
  frame?: Color;
  beams?: number;
  /** Where lanterns hang, from the middle. */
  lamps?: readonly number[];
  light?: Lamp;
  /** Colour of the light on the street. */
  shine?: Color;
  /** In the back wall: middle, sill, width, height. */
  windows?: readonly (readonly [number, number, number, number])[];
}

/** An open house with its middle at x. What `inside` puts at z 0 to `d` stands in its light; behind that is the wall. */
const room =
  (x: number, house: House, inside: readonly Part[]): Part =>
  (stage) => {
    const { d = 4.4, light = CANDLE } = house;
    const f = new Frame(stage, x, 0);
    stage.indoors(
      { from: [-0.45, 0.55, -0.7], ...light },
      d,
      () => drawWalls(f, house),
      () => group(...inside)(stage),
    );
    for (const lamp of house.lamps ?? [-2.4, 2.2]) hangLamp(stage, x + lamp, house);
    stage.place(-0.02, () => drawFront(f, house));
    stage.onGround(() => {
      const { w = 9.2, shine = '#ff9a3c' } = house;
      const foot = f.see([0, 0, 0])[1];
      const fade = stage.gradient(
        [
          [0, shine, 0.85],
          [1, shine, 0],
        ],
        0,
        foot,
        0,
        foot + 60,
      );
      const [half, spread] = [w / 2, w / 2 + 1.2];
      const beamOfLight = f.outline([
        [-half, 0, 0],
        [half, 0, 0],
        [spread, 0, -3.6],
        [-spread, 0, -3.6],
      ]);
      stage.put(`<path d="${beamOfLight}" fill="${fade}" filter="url(#soft)"/>`);
    });
  };

function drawWalls(f: Frame, house: House): void {
  const { stage } = f;
  const { w = 9.2, d = 4.4, h = 3.1, inner = '#b88a60', floor = '#a87a50', beams = 5, frame = '#7a5030' } = house;
  const { light = CANDLE, shine = '#ff9a3c' } = house;
  const texture = 'innerTexture' in house ? house.innerTexture : 'plank';
  const [left, right] = [-w / 2, w / 2];
  const side = (
    corners: Point[],
    color: Color,
    style: { texture?: Texture | undefined; bright?: number; dirt?: number },
  ) => face(stage, corners.map(f.at), color, { always: true, edge: 0, ...style });
  side(
    [
      [left, 0, 0],
      [right, 0, 0],
      [right, 0, d],
      [left, 0, d],
    ],
    floor,
    {
      texture: texture === 'panel' ? 'panel' : 'plank',
      dirt: 0,
    },
  );
  const back = side(
    [
      [left, 0, d],
      [right, 0, d],
      [right, h, d],
      [left, h, d],
    ],
    inner,
    { texture, dirt: 0.25 },
  ) as Face;
  side(
    [
      [left, 0, 0],
      [left, 0, d],
      [left, h, d],
      [left, h, 0],
    ],
    inner,
    { texture, bright: 0.8 },
  );
  side(
    [
      [right, 0, d],
      [right, 0, 0],
      [right, h, 0],
      [right, h, d],
    ],
    inner,
    { texture, bright: 0.95 },
  );
  const ceiling = mix(inner, '#20100c', light === ELECTRIC ? 0 : 0.55);
  side(
    [
      [left, h, d],
      [right, h, d],
      [right, h, 0],
      [left, h, 0],
    ],
    ceiling,
    { dirt: 0 },
  );
  for (let at = 0; at < beams; at++) {
    const across = left + (w * (at + 0.5)) / beams;
    beam(f, [across, h - 0.08, 0.1], [across, h - 0.08, d], 0.15, '#4a3024', { shadow: false, cap: 'butt' });
  }
  const scale = stage.scaleAt(d);
  stage.pool(f.see([0, h * 0.62, d]), w * 0.55 * scale, h * 0.75 * scale, mix(shine, '#fff2c0', 0.45), 0.55);
  for (const [middle, y, width, height] of house.windows ?? []) {
    opening(back, { x: middle + w / 2, y, w: width, h: height, glass: '#5a86c0', frame: 0.1, color: frame });
  }
}

function hangLamp(stage: Stage, x: number, { h = 3.1, light = CANDLE }: House): void {
  stage.place(0.6, () => {
    const f = new Frame(stage, x, 0.6);
    beam(f, [0, h, 0], [0, h - 0.42, 0], 0.03, '#2a1a14', plain);
    const [left, top] = f.see([0, h - 0.55, 0]);
    if (light !== ELECTRIC) {
      stage.put(
        `<g transform="translate(${px(left)} ${px(top)})"><path d="M-9 -6L0 -15L9 -6Z" fill="#5a3a24"/><path d="M-7 -6H7L5 9H-5Z" fill="#ffe8a8"/></g>`,
      );
    }
    stage.halo([left, top], 150, '#ffb050', 0.6);
  });
}

/** The front wall with its hole, then what is above it. */
function drawFront(f: Frame, house: House): void {
  const { stage } = f;
  const { w = 9.2, d = 4.4, h = 3.1, side = 0.45, lintel = 0.4, arch = 0, rise = 1.7, above = 'roof' } = house;
  const { outer = '#b89070', roofColor = '#8a4a3a', roofTexture = 'tile', frame = '#7a5030' } = house;
  const texture = 'outerTexture' in house ? house.outerTexture : 'stone';
  const [half, edge, top] = [w / 2, w / 2 + side, h + lintel];
  const z = -0.02;
  const rim: Point[] = arch
    ? Array.from({ length: 19 }, (_, step): Point => {
        const angle = (step / 18) * Math.PI;
        return [half * Math.cos(angle), h - arch + arch * Math.sin(angle) ** 0.7, z];
      })
    : [
        [half, h, z],
        [-half, h, z],
      ];
  const hole = f.outline([[-half, 0, z], [half, 0, z], ...rim]);
  const wall = (left: number, low: number, right: number, high: number): Point[] => [
    [left, low, z],
    [right, low, z],
    [right, high, z],
    [left, high, z],
  ];
  const clip = stage.name();
  stage.definitions.push(
    `<clipPath id="${clip}"><path clip-rule="evenodd" d="${f.outline(wall(-edge - 0.1, -0.2, edge + 0.1, top + 0.2))}${hole}"/></clipPath>`,
  );
  stage.put(`<g clip-path="url(#${clip})">`);
  face(stage, wall(-edge, 0, edge, top).map(f.at), outer, { texture, always: true, edge: 0 });
  const timber = stage.shade(frame, [-0.3, 0.3, -0.9]);
  stage.put(
    `</g><path d="${hole}" fill="none" stroke="${timber}" stroke-width="11"/>` +
      `<path d="${hole}" fill="none" stroke="${mix(frame, '#20100c', 0.6)}" stroke-width="2.5" opacity=".7"/>`,
  );
  if (above === 'storey') {
    const upper = box(f, { w: 2 * edge, d, z: d / 2, y: top, h: 3.4 }, outer, { texture, shadow: false });
    windows(upper.front, { columns: 6, w: 0.85, h: 1.5, y: 0.45, lit: 0.6, color: roofColor });
    box(f, { w: 2 * edge + 0.3, d: 0.3, y: top - 0.08, h: 0.2 }, roofColor, plain);
  } else if (above === 'flat') {
    box(f, { w: 2 * edge + 0.3, d: 0.4, y: top, h: 0.35 }, roofColor, plain);
  } else {
    const style = { texture: roofTexture, wall: outer };
    gable(f, { y: top, z: d / 2, w: 2 * edge, d, rise, over: 0.35 }, roofColor, style);
  }
  if (house.awning) {
    const [low, high] = [
      [h - 0.08, -0.8],
      [top + 0.1, -0.03],
    ] as const;
    awning(f, { x: [-edge, edge], low, high, color: house.awning, stripes: 17 });
  }
  const corners: Point[] = [
    [-edge, top, 0],
    [edge, top, 0],
    [edge, top + rise, d / 2],
    [-edge, top + rise, d / 2],
    [-edge, 0, 0],
    [edge, 0, 0],
    [edge, 0, d],
  ];
  stage.cast(corners.map(f.at));
}

interface Workshop {
  hour: Hour;
  house: House;
  /** Towers behind it in place of an old town. */
  modern?: boolean;
  /** One machine some 2 m high, the goods before it; x from -3.2 to 5.6, z from 0 to 4.2. */
  inside: readonly Part[];
  /** A customer and some goods on the street: x from -6 to -4.4, z around -1. */
  outside: readonly Part[];
}

/** A workshop seen through its open front, with a street in the evening on the left. */
export const workshop = ({ hour, house, modern = false, inside, outside }: Workshop): Scene => ({
  hour,
  metres: 13.2,
  base: 342,
  horizon: 202,
  sun: [104, 88],
  land: 'town',
  sky: { hills: 0.5, clouds: 0.9 },
  parts: [
    modern ? skyline(90, { h: [6, 15] }) : town(70, { n: 15 }),
    mist(44, 0.5, 12),
    room(1.2, house, inside),
    ...outside,
  ],
});
