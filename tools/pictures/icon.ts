// The game's sign: a temple before the rising sun, as it stands on home screens and in the head of the page.

import { brazier, mist, type Scene, temple } from './kit';
import type { Drawing } from './render';
import { drawScene } from './stage/scene';
import { HEIGHT, WIDTH } from './stage/stage';

/** Files in `public` and their widths. */
export const ICONS = { 'logo.png': 160, 'icon-192.png': 192, 'icon-512.png': 512 } as const;

const EMBLEM: Scene = {
  hour: 'dusk',
  metres: 42,
  base: 330,
  horizon: 262,
  sun: [480, 112],
  land: 'field',
  sky: { hills: 0.5, clouds: 0.3 },
  parts: [
    mist(30, 0.5, 16),
    temple(0, 4, { w: 16.5, turn: 0, roofColor: '#c8503a' }),
    brazier(-5.6, -4),
    brazier(5.6, -4),
  ],
};

/** The middle of the scene, as a square with round corners. */
export function drawIcon(): Drawing {
  const scene = drawScene('emblem', EMBLEM);
  const shift = (WIDTH - HEIGHT) / 2;
  const frame = `width:${HEIGHT}px;height:${HEIGHT}px;border-radius:22%;overflow:hidden`;
  return {
    svg: `<div style="${frame}"><div style="margin-left:-${shift}px;width:${WIDTH}px">${scene}</div></div>`,
    width: HEIGHT,
    height: HEIGHT,
  };
}
