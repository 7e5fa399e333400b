// What stands in a modern kitchen, in the colours of sweets. Feet in metres of a frame.
import { type Color, mix } from '../stage/color';
import { type Face, patch } from '../stage/faces';
import { at, type Frame, type Standing } from '../stage/frame';
import { beam, box, plain } from '../stage/solids';
import { type Part, px } from '../stage/stage';

/**
 * Shared by trims, handles, knobs and aerials. It goes into the markup as it is, without the
 * shading that box colours get.
 */
const CHROME = '#f4f8fc';

/** A part of a front in metres from its lower left corner. */
const area = (front: Face, x0: number, y0: number, x1: number, y1: number): string =>
  patch(front, x0 / front.width, y0 / front.height, x1 / front.width, y1 / front.height);

/** A round thing on a front: porthole, knob, hotplate. */
function roundel(front: Face, x: number, y: number, r: number, fill: string): void {
  const { stage } = front;
  // Twenty points round the circle, 18 degrees apart. Because front.at takes shares of the face, x
  // is divided by the width and y by the height. That keeps r in metres both ways, so the circle
  // stays round on a front that is taller than wide and still follows the turn of the face.
  const corners = Array.from({ length: 20 }, (_, step) => {
    const angle = (step / 20) * 2 * Math.PI;
    return front.at((x + Math.cos(angle) * r) / front.width, (y + Math.sin(angle) * r) / front.height);
  });
  stage.put(`<path d="${stage.outline(corners)}" fill="${fill}"/>`);
}

/**
 * The fields from Standing pass on to the frame, while s and color are held back for the drawing.
 * The frame itself is not scaled by s, so each drawing has to multiply its own metres by it.
 */
interface ApplianceLook extends Standing {
  s?: number;
  color?: Color;
}

/**
 * Fills in the defaults and places the frame. The caller's fields are spread after turn, so a turn
 * given in the look replaces the 26.
 */
const standing = (
  x: number,
  z: number,
  { s = 1, color = '#8ad8c0', ...where }: ApplianceLook,
  draw: (f: Frame, s: number, color: Color) => void,
): Part => at(x, z, { turn: 26, ...where }, (f) => draw(f, s, color));

/** A round-shouldered refrigerator; `open` shows food in its light. */
export const fridge = (
  x: number,
  z: number,
  { open = false, ...look }: ApplianceLook & { open?: boolean } = {},
): Part =>
  standing(x, z, look, (f, s, color) => {
    const { stage } = f;
    const [w, h] = [0.85 * s, 1.75 * s];
    const { front } = box(f, { w, d: 0.75 * s, h }, color, { top: mix(color, '#ffffff', 0.4), dirt: 0.1 });
    if (!front) return;
    // Mixed from the colour of the front rather than the plain colour, so the seam follows the
    // shade of that face.
    const line = mix(front.color, stage.hue.dark, 0.4);
    if (open) {
      // Kept as one outline because the pale fill and the glow must cover the same patch.
      const inside = area(front, w * 0.07, h * 0.05, w * 0.93, h * 0.95);
      stage.put(`<path d="${inside}" fill="#fff0c8"/>`);
      stage.glow(inside, '#fff0b0', 0.2);
      // Shelves lie at 0.08, 0.30, 0.52 and 0.74 of the height. Food reaches at most 0.15 above
      // its shelf, less than the step of 0.22, so it stays clear of the next shelf, and on the top
      // one it ends at 0.89, inside the lit patch that ends at 0.95.
      for (let shelf = 0; shelf < 4; shelf++) {
        const y = h * (0.08 + shelf * 0.22);
        stage.put(`<path d="${area(front, w * 0.07, y, w * 0.93, y + 0.025 * s)}" fill="#8ab0c0"/>`);
        for (let food = 0; food < 3; food++) {
          const [left, tall] = [w * (0.14 + food * 0.27), h * stage.range(0.07, 0.15)];
          // This color hides the outer one only within the loop; the door below still gets the
          // colour of the refrigerator.
          const color = stage.pick(['#e0402c', '#3ab05a', '#f0b428', '#f8f4ec', '#8a4a2c']);
          stage.put(`<path d="${area(front, left, y + 0.025 * s, left + w * 0.19, y + tall)}" fill="${color}"/>`);
        }
      }
      // Its door stands open to the right.
      const door = { x: w * 0.5 + 0.05 * s, z: -0.8 * s, w: 0.1 * s, d: 0.85 * s, h };
      // The door is as deep as the body is wide, 0.85. Its middle at -0.8 puts the rear edge at
      // -0.375, just where the front of the body lies, so it seems to hang from the right corner.
      // Change these numbers together.
      box(f, door, color, { dirt: 0.1, shadow: false });
      // The centre is in metres of the frame but the radius is not, hence the factor f.scale. The
      // return after it leaves out the seam and handles of a closed door.
      f.halo([0, h * 0.5, -0.5 * s], 1.3 * s * f.scale, '#ffe08a', 0.3);
      return;
    }
    // The seam parts the two doors at about two thirds of the height. The handles end at 0.62
    // below it and start at 0.72 above it, so neither crosses it.
    stage.put(`<path d="${area(front, 0, h * 0.66, w, h * 0.675)}" fill="${line}"/>`);
    for (const [low, high] of [
      [0.42, 0.62],
      [0.72, 0.82],
    ] as const) {
      stage.put(`<path d="${area(front, w * 0.1, h * low, w * 0.18, h * high)}" fill="${CHROME}"/>`);
    }
    stage.put(`<path d="${area(front, w * 0.56, h * 0.86, w * 0.88, h * 0.89)}" fill="${CHROME}"/>`);
  });

/** A washing machine with its porthole. */
export const washer = (x: number, z: number, look: ApplianceLook = {}): Part =>
  standing(x, z, look, (f, s, color) => {
    const [w, h] = [0.85 * s, 0.95 * s];
    const { front } = box(f, { w, d: 0.75 * s, h }, color, { top: mix(color, '#ffffff', 0.4), dirt: 0.1 });
    if (!front) return;
    // Painted from large to small, each over the last: the 0.23 glass leaves a chrome rim 0.06
    // wide, and the highlight sits up and to the left on the glass.
    roundel(front, w / 2, h * 0.42, 0.29 * s, CHROME);
    roundel(front, w / 2, h * 0.42, 0.23 * s, '#2a4a6a');
    roundel(front, w / 2 - 0.07 * s, h * 0.47, 0.08 * s, '#a8e0f4');
    roundel(front, w * 0.8, h * 0.88, 0.05 * s, '#e0402c');
    front.stage.put(`<path d="${area(front, w * 0.1, h * 0.84, w * 0.55, h * 0.92)}" fill="${CHROME}"/>`);
  });

/** A stove with an oven. */
export const stove = (x: number, z: number, look: ApplianceLook = {}): Part =>
  standing(x, z, look, (f, s, color) => {
    const [w, h] = [0.85 * s, 0.95 * s];
    const { front } = box(f, { w, d: 0.75 * s, h }, color, { top: '#3a3e48', dirt: 0.1 });
    if (!front) return;
    front.stage.put(`<path d="${area(front, w * 0.12, h * 0.18, w * 0.88, h * 0.66)}" fill="#3a2a30"/>`);
    // Must come after the dark door, which it would otherwise vanish under; a margin of 0.08 of
    // the width stays dark on either side.
    front.stage.put(`<path d="${area(front, w * 0.2, h * 0.26, w * 0.8, h * 0.56)}" fill="#ffb050"/>`);
    front.stage.put(`<path d="${area(front, w * 0.16, h * 0.7, w * 0.84, h * 0.73)}" fill="${CHROME}"/>`);
    for (const knob of [0.2, 0.4, 0.6, 0.8]) roundel(front, w * knob, h * 0.87, 0.045 * s, CHROME);
  });

/** A television on thin legs, switched on. */
export const televisionSet = (x: number, z: number, look: ApplianceLook = {}): Part =>
  standing(x, z, { color: '#b06a3a', ...look }, (f, s, color) => {
    const { stage } = f;
    const [w, h, foot] = [1.05 * s, 0.8 * s, 0.45 * s];
    // The legs spread towards the floor, from 0.34 at the case to 0.4 at the foot. They come
    // before the case, which is painted over their upper ends.
    for (const side of [-0.4, 0.4]) beam(f, [side * s, 0, 0], [side * 0.85 * s, foot, 0], 0.05 * s, '#5a3420', plain);
    const { front } = box(f, { y: foot, w, d: 0.5 * s, h }, color, { dirt: 0.1 });
    for (const side of [-0.35, 0.35])
      beam(f, [0, foot + h, 0], [side * s, foot + h + 0.6 * s, 0], 0.03 * s, CHROME, plain);
    // Legs, case and aerials are already drawn by now; only the screen and knobs need a front.
    if (!front) return;
    // The glass stops at 0.74 of the width to leave a strip for the knobs, which are centred at
    // 0.87.
    const glass = area(front, w * 0.08, h * 0.12, w * 0.74, h * 0.88);
    stage.put(`<path d="${glass}" fill="#c8f0ff" stroke="#2a2024" stroke-width="${px(0.03 * s * f.scale)}"/>`);
    stage.glow(glass, '#8ad8ff', 0.7);
    for (const knob of [0.3, 0.55, 0.8]) roundel(front, w * 0.87, h * knob, 0.045 * s, CHROME);
  });
