// A log house and what stands around it.
import { type Color, mix } from '../stage/color';
import { opening, type Texture } from '../stage/faces';
import { at, type Frame, group } from '../stage/frame';
import type { Point } from '../stage/geometry';
import { beam, box, gable, plain } from '../stage/solids';
import type { Part } from '../stage/stage';
import { smoke } from './fire';

/**
 * Sizes of the house, its `turn` in degrees, and its colours; a field left out takes its default
 * in `logCabin`.
 */
interface CabinLook {
  w?: number;
  d?: number;
  h?: number;
  rise?: number;
  turn?: number;
  wood?: Color;
  roofColor?: Color;
  roofTexture?: Texture;
}

/** A log house with a door, two windows and a stone chimney: everybody is at home. */
export const logCabin = (x: number, z: number, look: CabinLook = {}): Part => {
  const { w = 8, d = 6, h = 2.7, rise = 2.6, turn = 26, wood = '#b87a48' } = look;
  const { roofColor = '#8a5c3a', roofTexture = 'thatch' } = look;
  const angle = (turn * Math.PI) / 180;
  // The middle of the chimney in the house's own frame, kept here because the chimney and the
  // smoke both need it. By default x is 1.76, z is 0.6 and the top is 2.7 + 2.6 + 1.1 = 6.4.
  const stack = { x: w * 0.22, z: d * 0.1, top: h + rise + 1.1 };
  const house = at(x, z, { turn }, (f) => {
    const { front, right } = box(f, { w, d, h }, mix(wood, '#3a2014', 0.4));
    layLogs(f, w, d, h, wood);
    const pane = { w: 1.05, h: 1, y: 1.05, lit: 1, frame: 0.16, color: '#f0d8b0' };
    for (const place of [w * 0.17, w * 0.8]) opening(front, { ...pane, x: place });
    opening(right, { ...pane, x: d / 2 });
    opening(front, { x: w * 0.48, w: 1.15, h: 2.05, frame: 0.18, color: '#f0d8b0', glass: '#a8402c', bars: false });
    // Places on the front wall count from its left end, places in `f` from its middle. The door at
    // 0.48 w is therefore at -0.02 w here, and its knob 0.32 further right. The halos below turn
    // 0.17 w and 0.8 w into -0.33 w and 0.3 w in the same way, so move them along with the
    // windows.
    f.draw([w * -0.02 + 0.32, 0.95, -d / 2], '<circle r=".07" fill="#ffd35a"/>');
    for (const place of [w * -0.33, w * 0.3]) f.halo([place, 1.5, -d / 2], 1.9 * f.scale, '#ffb050', 0.6);
    gable(f, { y: h, w, d, rise, over: 0.7 }, roofColor, { texture: roofTexture, wall: wood, wallTexture: 'plank' });
    const chimney = { x: stack.x, z: stack.z, w: 1, d: 1 };
    box(f, { ...chimney, y: h + rise * 0.5, h: rise * 0.5 + 1 }, '#a89a90', { texture: 'stone', shadow: false });
    box(f, { ...chimney, w: 1.25, d: 1.25, y: stack.top - 0.1, h: 0.2 }, roofColor, plain);
  });
  // The smoke is placed outside the turned frame, so the chimney's place is turned by hand: with
  // the defaults 1.76 cos 26° + 0.6 sin 26° is about 1.85 to the right of `x`.
  const smokeX = x + stack.x * Math.cos(angle) + stack.z * Math.sin(angle);
  return group(house, smoke(smokeX, z - 1, { y: stack.top, size: 7, length: 110, color: '#b0a8a8', opacity: 0.8 }));
};

/** Logs that cross at the corners, one layer after another. */
function layLogs(f: Frame, w: number, d: number, h: number, wood: Color): void {
  const thick = 0.34;
  // A wall 2.7 high gives 7.94, so 8 layers, with the middle of the top one at 2.55.
  const layers = Math.round(h / thick);
  const [side, near, far, over] = [w / 2, -d / 2, d / 2, 0.3];
  const style = { shadow: false };
  for (let layer = 0; layer < layers; layer++) {
    const y = thick * (layer + 0.5);
    const tone = mix(wood, layer % 2 ? '#ffd8a0' : '#6a3a20', 0.14);
    // Slightly thicker than the distance between layers, so that no gap shows between two logs.
    const log = (from: Point, to: Point): void => beam(f, from, to, thick * 1.02, tone, style);
    // Only the right and the front wall get logs. The front one comes second and covers the
    // crossing at the corner.
    log([side, y, far], [side, y, near - over]);
    log([-side - over, y, near], [side + over, y, near]);
  }
}

/** Split firewood between two posts. */
export const woodpile = (x: number, z: number, { w = 2.4, h = 1.1, turn = 0, snow = false } = {}): Part =>
  at(x, z, { turn }, (f) => {
    const r = 0.15;
    const ends: string[] = [];
    for (let row = 0; row < h / (r * 1.8); row++) {
      for (let log = 0; log < w / (r * 2) - (row % 2); log++) {
        // Odd rows are moved by one radius and hold one log less, so they lie in the hollows of
        // the row below: with the defaults 8 logs from -1.05 to 1.05, then 7 from -0.9 to 0.9.
        const cx = -w / 2 + r * (log * 2 + 1 + (row % 2));
        const tone = ['#e8b880', '#d8a468', '#f0c894'][(log + row * 2) % 3]!;
        ends.push(`<circle cx="${cx.toFixed(2)}" cy="${(-r - row * r * 1.8).toFixed(2)}" r="${r}" fill="${tone}"/>`);
      }
    }
    // With its middle at 0.4 and a depth of 0.8 the block has its front at z 0, just where the log
    // ends are drawn over it.
    box(f, { w, d: 0.8, h: h * 0.96, z: 0.4 }, '#7a4c30', { top: snow ? '#f4f6fa' : '#a8703e' });
    f.draw([0, 0, 0], `<g stroke="#5a3420" stroke-width=".035">${ends.join('')}</g>`);
    for (const post of [-w / 2 - 0.08, w / 2 + 0.08]) beam(f, [post, 0, -0.1], [post, h + 0.25, -0.1], 0.13, '#7a5030');
    if (snow) box(f, { w: w + 0.2, d: 0.9, y: h * 0.96, z: 0.4, h: 0.16 }, '#f4f6fa', plain);
  });
