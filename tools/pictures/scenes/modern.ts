// The electric, atomic and information ages.
import {
  at,
  BEAR,
  beam,
  box,
  crate,
  ELECTRIC,
  type Face,
  type FigureLook,
  figure,
  many,
  mist,
  onGround,
  opening,
  patch,
  person,
  plain,
  pylon,
  robotArm,
  round,
  skyline,
  smoke,
  van,
  wafer,
  windows,
  workshop,
} from '../kit';
import type { BuildingScenes } from './table';

/**
 * The light of the racks, on the wall and on the ground before it alike.
 */
const TEAL = '#4fe0d0';
/** Where the hall of the data centre stands. */
const HALL = { x: 3.4, z: 8, turn: 16 };
/**
 * Used by the racks and by their light on the forecourt. The light has the width of a bay written
 * out as 3.044, which is 27.4 / 9, so that number must change along with this one.
 */
const BAYS = 9;

/** Cupboards full of blinking machines behind glass. */
function racks(wall: Face): void {
  const { stage } = wall;
  // Lets the rest of the function count in the units of the wall, while patch wants shares of it:
  // on a wall 29 wide, 14.5 becomes 0.5.
  const part = (x0: number, y0: number, x1: number, y1: number): string =>
    patch(wall, x0 / wall.width, y0 / wall.height, x1 / wall.width, y1 / wall.height);
  const fill = (d: string, color: string): void => stage.put(`<path d="${d}" fill="${color}"/>`);
  fill(part(0.8, 0.5, 28.2, 6.4), '#0c1a2c');
  const bay = 27.4 / BAYS;
  // Made once and shared by all the gaps. It runs straight down the picture, from 130 to 320 in
  // picture coordinates, and doesn't move with the hall.
  const light = stage.gradient(
    [
      [0, '#c8fff4'],
      [1, TEAL],
    ],
    0,
    130,
    0,
    320,
  );
  for (let rack = 0; rack < BAYS; rack++) {
    const left = 0.8 + rack * bay;
    // A cupboard takes the bay up to 0.7 of its width, the lit gap the part from 0.72 to the end.
    // The middle of the gap, 0.86, is where coldLight starts its strips.
    const gap = part(left + bay * 0.72, 0.5, left + bay, 6.4);
    fill(gap, light);
    stage.glow(gap, TEAL, 0.75);
    fill(part(left + 0.12, 0.5, left + bay * 0.7, 5.9), '#141e34');
    fill(part(left + 0.12, 5.9, left + bay * 0.7, 6.05), '#6a86a8');
    // Outlines are collected as path data and painted after the rows, so that a cupboard needs one
    // path per colour instead of one for each of its 55 lamps.
    let [on, busy, shelves] = ['', '', ''];
    for (let row = 0; row < 11; row++) {
      // Eleven shelves, the last from 5.42 to 5.68, which stays below the cupboard's upper edge at
      // 5.9.
      const y = 0.72 + row * 0.47;
      shelves += part(left + 0.24, y, left + bay * 0.66, y + 0.26);
      for (let lamp = 0; lamp < 5; lamp++) {
        // One roll serves both tests. If the dice are even between 0 and 1, 55 percent of the
        // lamps are teal, 17 percent amber, and the rest stay dark.
        const luck = stage.dice();
        const spot = part(left + 0.34 + lamp * 0.32, y + 0.04, left + 0.52 + lamp * 0.32, y + 0.22);
        if (luck < 0.55) on += spot;
        else if (luck < 0.72) busy += spot;
      }
    }
    fill(shelves, '#26385a');
    fill(on, '#7dffe8');
    fill(busy, '#ffc050');
    stage.glow(on, TEAL, 0.9);
    stage.glow(busy, '#ffb040', 0.9);
  }
  const strip = part(0.8, 6.5, 28.2, 6.75);
  fill(strip, '#d8fff8');
  stage.glow(strip, TEAL, 1);
}

const dataHall = at(HALL.x, HALL.z, { turn: HALL.turn }, (f) => {
  const { front, right } = box(f, { w: 29, d: 15, h: 7.6 }, '#a8b4c8', { texture: 'panel', top: '#8a94ac' });
  // The box may come back without a front, and racks reads the width and height of the wall at
  // once.
  if (front) racks(front);
  windows(right, { columns: 4, w: 2, h: 1.1, y: 5, lit: 0, frame: 0.1, glass: '#2a3456', bars: false });
  opening(right, { x: 3, w: 1.6, h: 2.8, lit: 1, frame: 0.15, bars: false });
  for (let cooler = 0; cooler < 6; cooler++) {
    // Six coolers from -11.6 to 11.65, within the roof's half width of 14.5. They stand at 7.6,
    // the height of the hall, and their fans at 7.6 + 1.9 = 9.5.
    const place = { x: -11.6 + cooler * 4.65, z: -2 };
    box(f, { ...place, y: 7.6, w: 3.5, d: 5, h: 1.9 }, '#b8c2d4', { texture: 'wave', shadow: false });
    round(f, { ...place, y: 9.5, r: 1.3, h: 0.5 }, '#8a94ac', plain);
  }
});

/** The light of the racks on the forecourt. */
const coldLight = onGround((stage) => {
  const angle = (HALL.turn * Math.PI) / 180;
  // Turns a place in the hall's frame, a along the front and c in depth, into one on the ground.
  // The middle of the front, (0, -7.5), comes out at about (1.3, 0.8). Position and angle come
  // from HALL, so the light follows when the hall is moved.
  const spot = (a: number, c: number) =>
    [HALL.x + a * Math.cos(angle) + c * Math.sin(angle), HALL.z - a * Math.sin(angle) + c * Math.cos(angle)] as const;
  stage.ground(
    [
      [-14, 4.6],
      [18, -3],
      [16, -16],
      [-22, -10],
    ],
    TEAL,
    0.22,
    'filter="url(#soft12)"',
  );
  for (let rack = 0; rack < BAYS; rack++) {
    // The racks begin 0.8 from the edge of a wall 29 wide, at -14.5 + 0.8 = -13.7. The first strip
    // is thus centred on -11.08, before the first gap.
    const x = -13.7 + (rack + 0.86) * 3.044;
    const corners = [spot(x - 0.5, -7.6), spot(x + 0.5, -7.6), spot(x + 0.5, -15), spot(x - 0.5, -15)];
    // Picture heights of the strip's two ends, "near" being the one at the wall. They differ from
    // rack to rack because the hall is turned, so each strip needs a gradient of its own.
    const [near, far] = [corners[0]!, corners[3]!].map(([a, c]) => stage.see([a, 0, c])[1]) as [number, number];
    const fade = stage.gradient(
      [
        [0, '#a8fff0', 0.6],
        [1, TEAL, 0],
      ],
      0,
      near,
      0,
      far,
    );
    stage.ground(corners, fade, 1, 'filter="url(#soft)"');
  }
});

/**
 * Two figures spread it after their pose and size, so a pose or size added here would replace
 * theirs.
 */
const SUIT: FigureLook = {
  cloth: '#f4f8fc',
  legs: '#e4ecf4',
  hat: 'suit',
  hatColor: '#f8fcff',
  belt: '#8ab0d0',
  skin: '#d8ecf8',
  hair: '#f4f8fc',
};
/**
 * Both squares are centred on the origin, so the hand that holds the chip is at its middle.
 */
const CHIP = '<path d="M-.14 -.14H.14V.14H-.14Z" fill="#1c6a5a"/><path d="M-.07 -.07H.07V.07H-.07Z" fill="#ffd35a"/>';

/** Machines along the back wall, and the yellow light under which chips are exposed. */
const cleanRoomWall = at(1.2, 4.15, {}, (f, stage) => {
  const bay = f.outline([
    [1, 0.1, 0],
    [4.9, 0.1, 0],
    [4.9, 2.7, 0],
    [1, 2.7, 0],
  ]);
  stage.put(`<path d="${bay}" fill="#ffd24a"/>`);
  stage.glow(bay, '#ffc030', 0.5);
  for (let desk = 0; desk < 4; desk++) {
    // The desks span 1.23 to 4.73, inside the yellow bay from 1 to 4.9, and stand just before it,
    // so they show against the light.
    box(f, { x: 1.6 + desk * 0.92, w: 0.74, d: 0.1, h: 1.9, y: 0.05, z: -0.1 }, '#f0f4f8', plain);
  }
  for (let machine = 0; machine < 5; machine++) {
    const { front } = box(f, { x: -4.5 + machine * 1.05, w: 0.92, d: 0.2, h: 2.3, z: -0.1 }, '#f4f8fc', plain);
    // Without a front there is nowhere to put the screen; the machine itself is already drawn.
    if (!front) continue;
    stage.put(`<path d="${patch(front, 0.15, 0.55, 0.85, 0.85)}" fill="#1c4468"/>`);
    stage.put(`<path d="${patch(front, 0.22, 0.62, 0.6, 0.66)}" fill="#6affd8"/>`);
  }
});

/** Rails under the ceiling with their orange pods. */
const podRail = at(1.2, 2.4, {}, (f) => {
  const steel = '#6a84a0';
  beam(f, [-5.1, 2.95, 0], [5.1, 2.95, 0], 0.1, steel, plain);
  for (const pod of [-3.6, -0.4, 3.9]) {
    // The hanger ends at 2.7, just inside the pod, whose top is at 2.3 + 0.42 = 2.72.
    beam(f, [pod, 2.9, 0], [pod, 2.7, 0], 0.06, steel, plain);
    box(f, { x: pod, y: 2.3, w: 0.55, d: 0.4, h: 0.42 }, '#ff9a3c', plain);
  }
});

/**
 * The steam of the data centre is placed by hand over the coolers: steps of 4.5 in x and -1.3 in z
 * are their spacing of 4.65 turned by 16 degrees, and y = 10 is the top of the fans. Turning or
 * moving the hall means working these out again.
 */
export const BUILDINGS: BuildingScenes = {
  data_center: {
    hour: 'night',
    metres: 48,
    base: 312,
    horizon: 190,
    sun: [190, 84],
    land: 'night',
    sky: { hills: 0.5 },
    parts: [
      skyline(110, { n: 26 }),
      mist(80, 0.4, 16),
      pylon(27, 14),
      dataHall,
      many(6, (cooler) =>
        smoke(-9 + cooler * 4.5, 8 - cooler * 1.3, {
          y: 10,
          size: 6,
          length: 52,
          color: '#8fb8c8',
          opacity: 0.4,
          lean: 0.6,
        }),
      ),
      coldLight,
      van(-16.5, -3, '#d8a04a'),
      person(-8.6, -5, { pose: 'hold', cloth: '#d8743a', s: 1.25, bright: 1.5, bear: BEAR.tablet }),
      person(-6.2, -5.3, { cloth: '#c8d4e4', s: 1.25, bright: 1.5, flip: -1 }),
      person(11, -6.4, { pose: 'walk', cloth: '#c8d4e4', s: 1.25, bright: 1.4 }),
    ],
  },
  semiconductor_fab: workshop({
    hour: 'night',
    modern: true,
    house: {
      w: 9.8,
      h: 3.2,
      outer: '#c8d4e4',
      outerTexture: 'panel',
      inner: '#e8f0f6',
      innerTexture: 'panel',
      floor: '#b8ccd8',
      roofColor: '#dce6f0',
      beams: 0,
      lamps: [],
      light: ELECTRIC,
      shine: '#7fe0ff',
      frame: '#8aa4c0',
      above: 'flat',
    },
    inside: [
      cleanRoomWall,
      podRail,
      at(1.2, 1.9, {}, (f) => robotArm(f)),
      wafer(0.75, 1.6),
      figure(-2.2, 1.2, { pose: 'hold', s: 1.06, ...SUIT, far: CHIP }),
      figure(3.9, 1.3, {
        pose: 'point',
        flip: -1,
        s: 1.06,
        ...SUIT,
        hands: [
          [0.55, -1.5],
          [-0.14, -0.9],
        ],
        nod: 0,
      }),
      figure(5.2, 2.6, { pose: 'bench', flip: -1, ...SUIT }),
    ],
    outside: [
      crate(-5.9, 0.4, { s: 1.1, color: '#8aa0b8' }),
      figure(-4.7, -0.8, {
        pose: 'hold',
        cloth: '#3f6a9a',
        legs: '#2a3448',
        dress: 'shirt',
        bright: 1.6,
        far: '<path d="M-.1 -.2H.26V.1H-.1Z" fill="#bffff2"/>',
      }),
    ],
  }),
};
