// Squares of the old world, and what stands in them.
import { type Color, mix } from '../stage/color';
import { at, group } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, gable, plain, round } from '../stage/solids';
import { cm, type Part, px } from '../stage/stage';
import { prop } from './figure';
import { bush } from './plantation';

interface Colonnade {
  /** From left to right. */
  x: readonly [number, number];
  h?: number;
  /** Metres from column to column. */
  step?: number;
  color?: Color;
  /** Colour of the wall behind the columns. */
  wall?: Color;
  roofColor?: Color;
}

/** A long open hall on two steps: the side of every square. */
export const colonnade = (z: number, look: Colonnade): Part =>
  at((look.x[0] + look.x[1]) / 2, z, {}, (f) => {
    const { x, h = 4, step = 1.9, color = '#ecd8b4', wall = '#a8523c', roofColor = '#b8603c' } = look;
    const w = x[1] - x[0];
    box(f, { w: w + 1, d: 3.4, h: 0.2 }, color);
    box(f, { w, d: 3, y: 0.2, h: 0.2 }, color, plain);
    box(f, { w, d: 0.3, z: 1.3, y: 0.4, h }, wall, { shadow: false, eaves: 1.2 });
    const n = Math.round(w / step);
    for (let column = 0; column <= n; column++) {
      const place = { x: -w / 2 + 0.3 + ((w - 0.6) * column) / n, z: -1.2 };
      round(f, { ...place, y: 0.4, r: 0.24, r2: 0.2, h: h - 0.2 }, mix(color, '#ffffff', 0.4), plain);
      box(f, { ...place, y: h + 0.2, w: 0.62, d: 0.6, h: 0.2 }, color, plain);
    }
    box(f, { w, d: 3, y: h + 0.4, h: 0.5 }, color, plain);
    gable(f, { w, d: 3, y: h + 0.9, rise: 0.9, over: 0.25 }, roofColor);
  });

interface ArenaLook {
  r?: number;
  tiers?: number;
  /** Height of one. */
  step?: number;
  color?: Color;
}

/** The outer wall of an arena: arch beside arch, tier on tier, around a circle. */
export const arena = (
  x: number,
  z: number,
  { r = 13, tiers = 3, step = 3.4, color = '#e0bc90' }: ArenaLook = {},
): Part =>
  at(x, z, {}, (f, stage) => {
    const bays = 30;
    const spot = (turn: number, y: number): Point => {
      const angle = (turn / bays) * Math.PI * 1.1 - Math.PI * 0.05;
      return [-Math.cos(angle) * r, y, -Math.sin(angle) * r];
    };
    stage.cast([f.at([-r, 0, 0]), f.at([r, 0, 0]), f.at([-r, tiers * step, 0]), f.at([r, tiers * step, 0])]);
    for (let bay = 0; bay < bays; bay++) {
      const [nx, , nz] = spot(bay + 0.5, 0);
      const depth = z + nz;
      const stone = stage.shade(color, [nx / r, 0.1, nz / r], depth);
      const hole = mix(stage.shade('#5a3428', [nx / r, 0, nz / r], depth), stone, 0.12);
      const corners = [spot(bay, 0), spot(bay + 1, 0), spot(bay + 1, tiers * step), spot(bay, tiers * step)];
      stage.put(`<path d="${f.outline(corners)}" fill="${stone}" stroke="${stone}" stroke-width=".8"/>`);
      for (let tier = 0; tier < tiers; tier++) {
        const arch = Array.from({ length: 7 }, (_, at): Point => {
          const angle = (at / 6) * Math.PI;
          return spot(bay + 0.5 + Math.cos(angle) * 0.28, (tier + 0.56 + Math.sin(angle) * 0.2) * step);
        });
        const opening = f.outline([
          spot(bay + 0.22, tier * step + 0.25),
          spot(bay + 0.78, tier * step + 0.25),
          ...arch,
        ]);
        stage.put(`<path d="${opening}" fill="${hole}"/>`);
      }
    }
    for (let tier = 1; tier <= tiers; tier++) {
      const ledge = Array.from({ length: bays + 1 }, (_, bay) => spot(bay, tier * step));
      const light = stage.shade(mix(color, '#fff4d8', 0.5), [-0.4, 0.6, -0.6], z);
      stage.put(`<path d="${f.line(ledge)}" stroke="${light}" stroke-width="${px(f.scale * 0.28)}" fill="none"/>`);
    }
  });

/** Law: three drops of water, and what goes away. In strokes, its middle at 0 0, a metre high. */
const LAW =
  'M-.38 -.4L-.26 -.3M-.46 -.1L-.33 0M-.46 .42L-.27 .12M-.1 -.22H.34M.12 -.44V.04M-.2 .04H.44M.1 .06L-.1 .38L.32 .33M.22 .18L.38 .44';

/** A slab of polished black stone, twice as high as a man, with the laws in it. `done`: how much has been carved. */
export const lawStone = (x: number, z: number, { w = 2.1, h = 4, done = 0.7, turn = 10 } = {}): Part =>
  at(x, z, { turn }, (f, stage) => {
    const half = w / 2;
    box(f, { w: w * 1.35, d: 1.1, h: 0.3 }, '#c8b498', { texture: 'stone' });
    const rim = (z1: number): Point[] => [
      [-half, 0.3, z1],
      [half, 0.3, z1],
      ...Array.from({ length: 13 }, (_, step): Point => {
        const angle = (step / 12) * Math.PI;
        return [Math.cos(angle) * half, h - half + Math.sin(angle) * half * 0.85, z1];
      }),
    ];
    stage.cast([f.at([-half, 0, 0]), f.at([half, 0, 0]), f.at([0, h, 0])]);
    const side = stage.shade('#5a5a6c', [-0.9, 0.2, -0.2], z, 1.1);
    stage.put(`<path d="${f.outline(rim(0.25))}" fill="${side}"/>`);
    const [, top] = f.see([0, h, -0.2]);
    const [, foot] = f.see([0, 0, -0.2]);
    const polish = stage.gradient(
      [
        [0, stage.shade('#6a6c84', [-0.4, 0.4, -0.8], z)],
        [0.5, stage.shade('#34344a', [-0.3, 0.1, -0.9], z)],
        [1, stage.shade('#24222e', [0, 0, -1], z)],
      ],
      0,
      top,
      0,
      foot,
    );
    stage.put(`<path d="${f.outline(rim(-0.2))}" fill="${polish}" stroke="${side}" stroke-width="1.4"/>`);
    const gold = stage.shade('#ffd070', [-0.5, 0.2, -0.8], z, 1.25);
    f.draw(
      [0, h * 0.72, -0.22],
      `<path d="${LAW}" stroke="${gold}" stroke-width=".11" fill="none" stroke-linecap="round"/>`,
      {
        s: w * 0.62,
      },
    );
    const lines = Array.from({ length: 7 }, (_, column) => {
      const left = half * 0.8 - column * half * 0.27;
      const long = column < done * 7 ? 1 : 0.25;
      return Array.from(
        { length: Math.round(9 * long) },
        (__, row) => `M${px(left)} ${-(h * 0.46 - row * h * 0.042)}h.07`,
      );
    }).flat();
    f.draw([0, 0, -0.22], `<path d="${lines.join('')}" stroke="${gold}" stroke-width=".085" opacity=".9"/>`);
  });

/** A count of days in chalk, five strokes to a sign: its middle at 0 0, `n` signs in rows of four. */
export const tally = (n: number, color: Color = '#fff8e8'): string => {
  const signs = Array.from({ length: n }, (_, at) => {
    const [x, y] = [cm(((at % 4) - 1.5) * 0.44), cm(Math.floor(at / 4) * 0.46 - 0.23)];
    return `M${x - 0.15} ${y - 0.15}h.3M${x} ${y - 0.15}v.3M${x} ${y}h.14M${x - 0.09} ${y - 0.02}v.17M${x - 0.18} ${y + 0.15}h.36`;
  });
  return `<path d="${signs.join('')}" stroke="${color}" stroke-width=".04" fill="none" stroke-linecap="round"/>`;
};

/** Vines over a frame of beams, heavy with grapes. */
export const arbour = (x: number, z: number, { w = 6, d = 2.6, h = 3, fruit = '#8a4ab0' } = {}): Part => {
  const wood = '#6f4c38';
  const n = Math.round(w / 0.95);
  return group(
    at(x, z + d / 2, {}, (f) => {
      for (const side of [-w / 2, w / 2]) beam(f, [side, 0, 0], [side, h, 0], 0.11, wood);
      beam(f, [-w / 2 - 0.4, h, 0], [w / 2 + 0.4, h, 0], 0.15, wood, plain);
    }),
    ...Array.from({ length: n }, (_, at) =>
      bush(x - w / 2 + (w * (at + 0.5)) / n, z - d * 0.1 + (at % 2) * 0.3, {
        y: h - 0.28,
        h: 0.95,
        wide: 1.7,
        fruit,
        n: 22,
        size: 0.075,
        color: '#5a8a44',
      }),
    ),
    at(x, z - d / 2, {}, (f) => {
      for (const side of [-w / 2, w / 2]) beam(f, [side, 0, 0], [side, h, 0], 0.13, wood);
      beam(f, [-w / 2 - 0.4, h, 0], [w / 2 + 0.4, h, 0], 0.12, wood, plain);
    }),
  );
};

/** A mound of gold that fills a chest 1.7 m wide. Plain colours: gold in the shade turns brown. */
const COINS = (() => {
  const coins = Array.from({ length: 34 }, (_, at) => {
    const [across, up] = [((at * 0.618) % 1) * 2 - 1, (at * 0.381) % 1];
    const top = 0.56 * (1 - across * across);
    return `<ellipse cx="${cm(across * 0.76)}" cy="${cm(-up * top)}" rx=".1" ry=".055" fill="${['#ffe88a', '#ffd050', '#e8a030'][at % 3]}"/>`;
  });
  return `<path d="M-.84 .02Q-.5 -.3 -.2 -.5Q0 -.64 .24 -.48Q.6 -.3 .84 .02Z" fill="#f0b038"/>${coins.join('')}`;
})();

/** An open chest full of gold on two poles; the hands of its bearers are at x ± 1.5, 0.8 m high. */
export const treasureChest = (x: number, z: number, { y = 0.75, s = 1 } = {}): Part =>
  group(
    at(x, z + 0.02, { y }, (f) => {
      const gold = '#f0b848';
      const p = (a: number, b: number, c: number): Point => [a * s, b * s, c * s];
      for (const side of [0.42, -0.42]) beam(f, [-2, 0.08, side * s], [2, 0.08, side * s], 0.09, '#7a5030');
      box(f, { w: 1.7 * s, d: 0.9 * s, h: 0.95 * s, y: 0.04 }, '#a83a30', { texture: 'plank' });
      box(f, { w: 1.78 * s, d: 0.12, y: 1.02 * s, z: 0.5 * s, h: 0.75 * s }, '#8a2c28', {
        texture: 'plank',
        shadow: false,
      });
      for (const side of [-0.8, 0, 0.8])
        beam(f, p(side, 0.06, -0.47), p(side, 0.98, -0.47), 0.09, gold, { shadow: false, cap: 'butt' });
      for (const up of [0.1, 0.94])
        beam(f, p(-0.84, up, -0.47), p(0.84, up, -0.47), 0.08, gold, { shadow: false, cap: 'butt' });
    }),
    prop(x, z - 0.05, COINS, { y: y + 0.94 * s, s, shadow: false }),
  );

/** A drawing unrolled between two people, `w` metres wide, its lower edge at `y`. The drawing is in metres around its middle. */
export const unrolled = (x: number, z: number, { w = 3.6, h = 1.3, y = 0.5 }, drawing: string): Part =>
  at(x, z, { y }, (f, stage) => {
    const half = w / 2;
    const paper = stage.acrossShape([
      [0, stage.shade('#fff4d8', [-0.8, 0.2, -0.5], z, 1.1)],
      [1, stage.shade('#fff0cc', [-0.3, 0.1, -0.95], z, 1.35)],
    ]);
    stage.cast([f.at([-half, 0, 0]), f.at([half, 0, 0]), f.at([half, h, 0]), f.at([-half, h, 0])]);
    const roll = stage.shade('#d8b478', [-0.5, 0.2, -0.8], z, 1.1);
    f.draw(
      [0, 0, 0],
      `<path d="M${-half} 0Q0 .1 ${half} 0V${-h}Q0 ${0.1 - h} ${-half} ${-h}Z" fill="${paper}"/><g transform="translate(0 ${-h / 2 + 0.05})">${drawing}</g>` +
        `<path d="M${-half} .06V${-h - 0.06}M${half} .06V${-h - 0.06}" stroke="${roll}" stroke-width=".14" stroke-linecap="round"/>`,
    );
  });
