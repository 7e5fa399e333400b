// Steam railways.
import { card } from '../stage/card';
import { type Color, mix } from '../stage/color';
import { face, opening } from '../stage/faces';
import { at, type Frame } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, gable, plain, round } from '../stage/solids';
import { type Part, px, type Stage, type Stop } from '../stage/stage';
import { wheel } from './goods';
import { trunk } from './timber';

/**
 * Shared by both views of an engine. `s` scales the whole drawing, and `flip` -1 mirrors the side
 * view; the front view does not read it.
 */
interface EngineLook {
  s?: number;
  flip?: 1 | -1;
  color?: Color;
  trim?: Color;
}

/** Fill of something that lies like a barrel, from its top to its foot in metres, y down: bright above its middle. */
export const boilerFill = (stage: Stage, color: Color, top: number, foot: number, z: number): string =>
  stage.gradient(
    [
      [0, stage.shade(color, [-0.2, 0.8, -0.4], z, 1.1)],
      [0.25, mix(stage.shade(color, [-0.6, 0.7, -0.5], z, 1.2), stage.hue.sun, 0.35)],
      [0.5, stage.shade(color, [0, 0, -1], z)],
      [1, stage.shade(color, [0.3, -0.6, -0.6], z, 0.6)],
    ],
    0,
    top,
    0,
    foot,
  );

/**
 * Moving the wheel up by its own radius sets it on the rail at y 0. Four lines through the hub
 * give eight spokes, and the rim, 0.18 r wide about 0.9 r, ends at 0.99 r, just inside the given
 * radius.
 */
const rodWheel = (x: number, r: number, rim: string, hub: string): string => {
  const spokes = [0, 45, 90, 135].map((turn) => `<path transform="rotate(${turn})" d="M-${r} 0H${r}"/>`);
  return (
    `<g transform="translate(${x} ${-r})"><circle r="${r * 0.9}" fill="#241c20"/><g stroke="${rim}" stroke-width="${r * 0.12}">${spokes.join('')}</g>` +
    `<circle r="${r * 0.9}" fill="none" stroke="${rim}" stroke-width="${r * 0.18}"/><circle r="${r * 0.24}" fill="${hub}"/></g>`
  );
};

/** A steam engine with its tender, 13 m long, running to the right. Put `smoke` at x + 3.4 s, y 4.6 s. */
export const locomotive =
  (x: number, z: number, look: EngineLook = {}): Part =>
  (stage) => {
    const { s = 1, flip = 1, color = '#3a5a48', trim = '#c8402c' } = look;
    const iron = '#4a4650';
    const tone = (own: Color, bright = 1): string => stage.shade(own, [-0.4, 0.2, -0.9], z, bright);
    const brass = tone('#f0b040', 1.2);
    // The numbers are metres in the drawing, where y runs down and the rail is 0, so the shine
    // spans the barrel from -3.1 to -1.3. The smokebox below uses the same span, which lets the
    // light run on from one to the other.
    const boiler = boilerFill(stage, color, -3.1, -1.3, z);
    const [red, dark] = [tone(trim), tone(iron)];
    // One fill for tender and cab, so that both darken at the same height although their tops
    // differ.
    const side = stage.gradient(
      [
        [0, tone(color, 1.2)],
        [1, tone(color, 0.75)],
      ],
      0,
      -3.6,
      0,
      -1.2,
    );
    // Later shapes cover earlier ones. The coal comes before the tender's wall, which hides its
    // lower edge, and the wheels come after the red frame. The large wheels stand 1.9 apart with a
    // radius of 0.92, which leaves 0.06 between them, so a larger radius would make them overlap.
    const svg = [
      // Tender with its coal.
      `<path d="M-8.2 -2.6Q-7 -3.5 -5.8 -3.1T-4.5 -2.6Z" fill="#1c1820"/><path d="M-8.5 -2.8H-4.4V-1.1H-8.5Z" fill="${side}"/>` +
        `<path d="M-8.5 -2.7H-4.4M-8.5 -1.3H-4.4" stroke="${brass}" stroke-width=".08"/>`,
      `<path d="M-8.9 -1.2H4.9V-.9H-8.9Z" fill="${red}"/>`,
      // Smokebox, boiler, chimney, domes.
      `<path d="M3 -3.1H4.5V-1.25H3Z" fill="${boilerFill(stage, iron, -3.1, -1.3, z)}"/><path d="M-2.3 -3.1H3V-1.25H-2.3Z" fill="${boiler}"/>`,
      `<path d="M-1.2 -3.1V-1.25M.4 -3.1V-1.25M2 -3.1V-1.25M3 -3.12V-1.25" stroke="${brass}" stroke-width=".1"/>`,
      `<path d="M3.15 -3.05L3 -4.3L2.85 -4.65H4.05L3.9 -4.3L3.75 -3.05Z" fill="${stage.litFill(iron, z, 1, 1)}"/>`,
      `<path d="M.7 -3.05V-3.5Q.7 -3.95 1.15 -3.95T1.6 -3.5V-3.05Z" fill="${brass}"/><path d="M-.8 -3.05V-3.4Q-.8 -3.7 -.5 -3.7T-.2 -3.4V-3.05Z" fill="${boiler}"/>`,
      // Cab.
      `<path d="M-4.2 -3.9H-2V-1.1H-4.2Z" fill="${side}"/><path d="M-3.8 -3.6H-2.4V-2.6H-3.8Z" fill="#ffd070"/><path d="M-4.6 -4.1Q-3.1 -4.45 -1.6 -4.1V-3.88H-4.6Z" fill="${dark}"/>`,
      // Lamp and cowcatcher.
      `<path d="M4.5 -3.3H4.9V-2.8H4.5Z" fill="#fff2c0"/><path d="M4.7 -1.2L6 -.1H4.5Z" fill="${red}"/><path d="M4.85 -1L5 -.1M5.2 -.75L5.5 -.1" stroke="#2a1418" stroke-width=".08"/>`,
      // Wheels and their rod.
      ...[-7.7, -6.5, -5.3].map((at) => rodWheel(at, 0.5, red, dark)),
      ...[-2.9, -1, 0.9].map((at) => rodWheel(at, 0.92, red, brass)),
      ...[2.7, 3.9].map((at) => rodWheel(at, 0.48, red, dark)),
      `<path d="M2.5 -1.35H3.9V-.7H2.5Z" fill="${dark}"/><path d="M-2.9 -.6H.9M.9 -.6L2.6 -1" stroke="${tone('#d8d4d0', 1.1)}" stroke-width=".16" stroke-linecap="round"/>`,
    ].join('');
    // Colours and fills are made beforehand; shadow, card and glow are drawn together at this
    // depth, in that order.
    stage.place(z, () => {
      const [from, to] = [x - 8.5 * s, x + 5 * s];
      // The points at z + 2.4 s give the shadow the breadth of a real engine, which the flat card
      // lacks. That is why the card itself is told to cast none.
      stage.cast([
        [from, 0, z],
        [to, 0, z],
        [from, 2.8 * s, z],
        [to, 3 * s, z],
        [from, 0, z + 2.4 * s],
        [to, 3 * s, z + 2.4 * s],
      ]);
      card(stage, x, z, svg, { s, flip, shadow: false });
      // The glow is placed on the stage and not in the drawing, so it must follow `flip` by
      // itself: with x 10, s 1 and `flip` -1 the lamp shines at 5.2 and not at 14.8.
      stage.halo(stage.see([x + 4.8 * s * flip, 3 * s, z]), 60, '#ffd070', 0.9);
    });
  };

/** A flat wagon with trunks on it. */
export const logWagon = (x: number, z: number, { s = 1, r = 0.55 } = {}): Part =>
  at(x, z, {}, (f) => {
    // `l` already holds `s`, so lengths along the wagon are shares of `l`, while heights and
    // depths are multiplied by `s` on their own.
    const l = 6 * s;
    for (const side of [-0.32, 0.32]) wheel(f, [side * l, 0.42 * s, -1.1 * s], 0.46 * s, '#8a7a78');
    box(f, { y: 0.75 * s, w: l, d: 2 * s, h: 0.3 * s }, '#5a4a4a');
    // Each pair is a place across the wagon, in trunk diameters, and a layer: three below, two in
    // the hollows between them, one on top. The list goes from bottom to top and in each layer
    // from far to near, so that nearer trunks cover the others.
    for (const [depth, up] of [
      [0.8, 0],
      [0, 0],
      [-0.7, 0],
      [0.35, 1],
      [-0.35, 1],
      [0, 2],
    ] as const) {
      // 1.05 is the top of the deck (0.75 + 0.3), and one radius more gives the middle of the
      // lowest trunks. A layer adds 1.72 r, close to the root of 3 at which round trunks rest in
      // the hollows. With r 0.55 and s 1 the middles lie at about 1.6, 2.55 and 3.49.
      const y = (1.05 + r + up * r * 1.72) * s;
      trunk(f, [-l * 0.47, y, depth * s * r * 2], [l * 0.5, y, depth * s * r * 2], r * s);
    }
    // The stakes stand on the near side and are drawn last, so they seem to hold the load.
    for (const side of [-0.3, 0.3])
      beam(f, [side * l, 0.9 * s, -1.1 * s], [side * l, 2.7 * s, -1 * s], 0.13 * s, '#3a3034');
  });

/** An engine that comes towards us; its rails run to the viewer. */
export const engineFront = (
  x: number,
  z: number,
  { s = 1, color = '#3a3640', trim = '#c8402c' }: EngineLook = {},
): Part =>
  at(x, z, {}, (f, stage) => {
    const tone = (own: Color, bright = 1): string => stage.shade(own, [-0.3, 0.2, -0.9], z, bright);
    const brass = tone('#f0b040', 1.2);
    // The body lies from 1 s to 7 s behind the front and is drawn first, so the round face and the
    // buffer beam cover its near end.
    box(f, { z: 4 * s, y: 1.2 * s, w: 2.7 * s, d: 6 * s, h: 2.6 * s }, color);
    const smokebox = stage.acrossShape([
      [0, tone(mix(color, '#ffd8a0', 0.45), 1.3)],
      [0.5, tone(color, 1.1)],
      [1, tone(color, 0.6)],
    ]);
    // The chimney comes before the round face, because its foot at 3.5 lies below the top of the
    // circle (2.45 + 1.22 = 3.67) and has to vanish behind it.
    f.draw(
      [0, 0, -0.2],
      `<path d="M-.42 -3.5L-.5 -4.7H.5L.42 -3.5Z" fill="${stage.litFill(color, z)}"/><path d="M-.62 -4.85H.62V-4.6H-.62Z" fill="${brass}"/>` +
        `<circle cy="-2.45" r="1.22" fill="${smokebox}"/><circle cy="-2.45" r="1.22" fill="none" stroke="${brass}" stroke-width=".09"/>` +
        `<circle cy="-2.45" r=".72" fill="none" stroke="#141014" stroke-width=".06"/>` +
        `<path d="M0 -2.45L.5 -2.1" stroke="${brass}" stroke-width=".08"/><circle cy="-3.45" r=".3" fill="#fff6d0"/>` +
        `<circle cx="-1.02" cy="-1.2" r=".2" fill="#ffe6a0"/><circle cx="1.02" cy="-1.2" r=".2" fill="#ffe6a0"/>` +
        `<path d="M-1.5 -1.35H1.5V-.95H-1.5Z" fill="${tone(trim, 1.1)}"/><path d="M-1.2 -.95H1.2L1.5 -.1H-1.5Z" fill="${tone(trim, 0.8)}"/>` +
        `<path d="M-.8 -.95L-1 -.1M-.4 -.95L-.5 -.1M0 -.95V-.1M.4 -.95L.5 -.1M.8 -.95L1 -.1" stroke="#1c1014" stroke-width=".09"/>`,
      { s },
    );
    // The glows repeat the places of the three lamps in the drawing above, so a lamp that is moved
    // there must be moved here too. Their size follows `f.scale`, which lets the light grow with
    // the engine as it comes nearer.
    f.halo([0, 3.45 * s, -0.3], 5 * f.scale * s, '#ffd890', 1);
    for (const side of [-1.02, 1.02]) f.halo([side * s, 1.2 * s, -0.3], 1.4 * f.scale * s, '#ffd070', 0.8);
  });

/**
 * The whole shed is n times w wide, and its arches stand side by side about x.
 */
interface ShedLook {
  /** Width and height of one arch, and how many. */
  w?: number;
  h?: number;
  n?: number;
  wall?: Color;
}

/** The arches of a great station: glass in iron, bright within. */
export const trainShed = (x: number, z: number, look: ShedLook = {}): Part =>
  at(x, z, {}, (f) => {
    const { w = 13, h = 9, n = 3, wall = '#a8604a' } = look;
    // The bays are centred: with three of 13 m their middles are at -13, 0 and 13, with two at
    // -6.5 and 6.5.
    for (let bay = 0; bay < n; bay++) drawVault(f, (bay - (n - 1) / 2) * w, w, h);
    const trim = mix(wall, '#ffe0b0', 0.5);
    // There is one pier more than there are bays, since piers stand on the borders: -19.5, -6.5,
    // 6.5 and 19.5 for three bays. They come after all vaults and so cover the seams between them.
    for (let pier = 0; pier <= n; pier++) {
      const foot = { x: (pier - n / 2) * w, z: -0.3 };
      const { front } = box(f, { ...foot, w: 1.5, d: 1.4, h: h * 0.72 }, wall, { texture: 'brick' });
      opening(front, { x: 0.75, y: h * 0.42, w: 0.5, h: h * 0.16, lit: 1, frame: 0, bars: false });
      box(f, { ...foot, y: h * 0.72, w: 1.9, d: 1.8, h: 0.4 }, trim, plain);
    }
  });

/** One vault with its middle at x: the roof behind, then the light in it, then the iron fan of its window. */
function drawVault(f: Frame, x: number, w: number, h: number): void {
  const { stage } = f;
  // Below this height the sides are straight, above it they curve. With h 9 the curve begins at
  // 4.05 and rises 4.95 to its crown.
  const spring = h * 0.45;
  /** A point of the arch: share of its half circle, share of its radius, depth. */
  const arch = (share: number, out: number, z = 0): Point => [
    x - Math.cos(share * Math.PI) * (w / 2) * out,
    spring + Math.sin(share * Math.PI) * (h - spring) * out,
    z,
  ];
  const strips = 14;
  const curve = (out: number): Point[] => Array.from({ length: strips + 1 }, (_, step) => arch(step / strips, out));
  // Each strip of roof runs from the front edge at depth 0 to depth 7, and two greys alternate so
  // that the curve can be read.
  for (let strip = strips - 1; strip >= 0; strip--) {
    const [from, to] = [strip / strips, (strip + 1) / strips];
    const corners = [arch(from, 1), arch(to, 1), arch(to, 1, 7), arch(from, 1, 7)].map(f.at);
    face(stage, corners, strip % 2 ? '#4a5058' : '#5a626c', { always: true, edge: 0.2 });
  }
  // The window is a little smaller than the vault. With w 13 it leaves about 0.39 m on each side
  // where the edge of the roof shows as a frame.
  const rim = 0.94;
  const [left, right] = [x - (w / 2) * rim, x + (w / 2) * rim];
  // The curve ends at the springing line, so the two floor points add the straight sides and close
  // the shape at the ground.
  const hall = f.outline([[left, 0, 0], ...curve(rim), [right, 0, 0]]);
  const light: Stop[] = [
    [0, '#ffe0a0'],
    [0.5, '#f0a048'],
    [1, '#6a3420'],
  ];
  // The gradient is measured on the picture, so crown and floor are first turned into picture
  // heights: brightest under the crown, dark at the floor.
  const fill = stage.gradient(light, 0, f.see([x, h, 0])[1], 0, f.see([x, 0, 0])[1]);
  stage.put(`<path d="${hall}" fill="${fill}"/>`);
  stage.glow(hall, '#ffb050', 0.35);
  // Nine rays at shares 0.1 to 0.9. Shares 0 and 1 are left out because they would lie on the
  // sill, and starting at 0.3 keeps the lines from crowding together in the middle.
  const rays = Array.from({ length: 9 }, (_, ray) => f.line([arch((ray + 1) / 10, 0.3), arch((ray + 1) / 10, rim)]));
  const sill: Point[] = [
    [left, spring, 0],
    [right, spring, 0],
  ];
  const ribs = [f.line(curve(rim)), f.line(curve(0.66)), f.line(sill), ...rays].join('');
  // The iron thins with distance but never below 1.4, a limit that takes hold once `f.scale` is
  // under 8.75.
  stage.put(`<path d="${ribs}" stroke="#3a2a30" stroke-width="${px(Math.max(1.4, f.scale * 0.16))}" fill="none"/>`);
}

/** A square tower with a clock on its front. */
export const clockTower = (
  x: number,
  z: number,
  { h = 16, w = 4, wall = '#a8604a', roofColor = '#5a6a74', turn = 20 } = {},
): Part =>
  at(x, z, { turn }, (f) => {
    const { front } = box(f, { w, d: w, h }, wall, { texture: 'brick' });
    // With h 16 and w 4 this ledge ends at 11.7, and the clock, 1.58 in radius about 13.8, starts
    // at 12.2, so it fits between ledge and roof.
    box(f, { y: h - w * 1.15, w: w * 1.1, d: w * 1.1, h: 0.3 }, mix(wall, '#ffe0b0', 0.5), plain);
    opening(front, { x: w / 2, y: h * 0.3, w: w * 0.24, h: h * 0.2, lit: 1, arch: 1 });
    f.draw(
      [0, h - w * 0.55, -w / 2],
      '<circle r=".44" fill="#3a2a30"/><circle r=".37" fill="#fff2cc"/><path d="M0 0V-.28M0 0L.17 .1" stroke="#2a1a1c" stroke-width=".05" stroke-linecap="round"/>',
      { s: w * 0.9 },
    );
    // The same point as the clock's middle, so both must be moved together.
    f.halo([0, h - w * 0.55, -w / 2], w * f.scale * 0.9, '#ffe0a0', 0.6);
    gable(f, { y: h, w: w * 1.06, d: w * 1.06, rise: w * 0.55, ridge: 'z', over: 0.2 }, roofColor, { wall });
    // The rod starts at 0.5 w above the wall while the roof rises 0.55 w, so its foot is sunk in
    // the ridge and does not float.
    round(f, { y: h + w * 0.5, r: 0.12, h: 1.6 }, '#f0c45c', plain);
  });

/** A post whose red arm says stop or go. */
export const semaphore = (x: number, z: number, { h = 7, up = false } = {}): Part =>
  at(x, z, {}, (f) => {
    beam(f, [0, 0, 0], [0, h, 0], 0.22, '#e8e0d4');
    // The origin of this drawing is the pivot on the post, so turning it swings the arm about the
    // dark disc there.
    f.draw(
      [0, h - 0.5, -0.2],
      '<path d="M-.1 -.22H2.3V.22H-.1Z" fill="#e0402c"/><path d="M1.7 -.22H2V.22H1.7Z" fill="#fff4e0"/><circle r=".24" fill="#2a2024"/>',
      { turn: up ? -40 : 0 },
    );
    // The lamp hangs 0.8 m below the pivot and takes its colour from the same `up` as the arm, so
    // the two cannot disagree.
    f.draw([0, h - 1.3, -0.2], `<circle r=".2" fill="${up ? '#7aff9a' : '#ff5a4a'}"/>`);
    f.halo([0, h - 1.3, -0.2], 26, up ? '#5aff8a' : '#ff4a3a', 0.9);
  });
