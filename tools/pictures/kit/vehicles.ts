/*
 * Puts a small van together from two boxes, a window, two tyres and a lamp with its glow. They are
 * painted in that order, because the details on the near side, where z is negative, have to lie
 * over the body.
 */
import type { Color } from '../stage/color';
import { face } from '../stage/faces';
import { at } from '../stage/frame';
import { box } from '../stage/solids';
import type { Part } from '../stage/stage';
import { tyre } from './goods';

/** A small delivery van with its lights on, looking right. */
export const van = (x: number, z: number, color: Color): Part =>
  at(x, z, { turn: 10 }, (f, stage) => {
    box(f, { y: 0.5, w: 4.6, d: 2, h: 2 }, color);
    box(f, { x: 3, y: 0.5, w: 1.5, d: 2, h: 1.2 }, color);
    const glass = [f.at([2.3, 1.7, -1]), f.at([3.5, 1.7, -1]), f.at([2.8, 2.5, -1]), f.at([2.3, 2.5, -1])];
    face(stage, glass, '#9ad0e0', { always: true });
    for (const wheel of [-1.4, 2.5]) tyre(f, [wheel, 0.5, -1], 0.5);
    f.draw([3.8, 1.1, -0.7], '<circle r=".16" fill="#fff2c0"/>');
    f.halo([3.8, 1.1, -0.7], 46, '#ffd070', 0.9);
  });
