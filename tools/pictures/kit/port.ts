// What stands at the water.
import { at } from '../stage/frame';
import { beam, box, gable, plain, round } from '../stage/solids';
import { type Part, px } from '../stage/stage';
import { wheel } from './goods';

/** A stone quay; put people and goods on it with `y`. */
export const quay = (x: number, z: number, { w = 60, d = 8, h = 1.7, color = '#c2a888' } = {}): Part =>
  at(x, z, {}, (f) => {
    box(f, { w, d, h }, color, { texture: 'stone', top: '#d0b48c', shadow: false });
  });

/** A timber tower with a treadwheel, its long arm over the ship on the left and a crate on the rope. */
export const treadwheelCrane = (x: number, z: number, { y = 1.7 } = {}): Part =>
  at(x, z, { y }, (f) => {
    const wood = '#8a5c36';
    for (const side of [-2, 2]) {
      for (const depth of [1.6, -1.6]) beam(f, [side, 0, depth], [side * 0.6, 8.6, depth * 0.6], 0.42, wood);
      beam(f, [side, 0.4, -1.6], [-side * 0.7, 7, -1.2], 0.24, wood);
    }
    wheel(f, [0, 2.6, -1.8], 2.1, '#a06c40');
    gable(f, { y: 8.4, w: 3.4, d: 3.4, rise: 1.8 }, '#8f5a3c');
    beam(f, [2.2, 8.2, -0.4], [-9.6, 13.2, -0.4], 0.5, '#a06c40');
    beam(f, [-0.4, 10, -0.4], [-9.4, 13, -0.4], 0.08, '#2a1c14');
    beam(f, [-9.5, 13.1, -0.4], [-9.5, 6.6, -0.4], 0.1, '#2a1c14', plain);
    box(f, { x: -9.5, z: -0.6, y: 5.2, w: 1.9, d: 1.5, h: 1.4 }, '#c08c50', {
      texture: 'plank',
      top: '#e0b070',
      shadow: false,
    });
  });

/** On its spit of land, far out. */
export const lighthouse = (x: number, z: number): Part =>
  at(x, z, {}, (f, stage) => {
    const [left, foot] = f.see([0, 0, 0]);
    const shore = `M${px(left - 120)} ${px(foot + 3)}Q${px(left - 60)} ${px(foot - 9)} ${px(left)} ${px(foot - 5)}T${px(left + 70)} ${px(foot + 3)}Z`;
    stage.put(`<path d="${shore}" fill="${stage.shade('#7a6a50', [0, 0.5, -0.6], z)}"/>`);
    round(f, { r: 4.5, r2: 3, h: 22 }, '#efe0c4', { bands: 3 });
    round(f, { y: 22, r: 3, h: 4 }, '#ffd27a');
    round(f, { y: 26, r: 3.8, r2: 0.2, h: 3 }, '#b5482f');
  });
