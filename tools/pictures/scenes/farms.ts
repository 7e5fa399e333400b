import {
  at,
  BEAR,
  beam,
  box,
  crop,
  gable,
  group,
  onGround,
  opening,
  ox,
  type Part,
  person,
  round,
  tree,
  windows,
} from '../kit';
import type { BuildingScenes } from './table';

const PLANK = '#c08a52';

const barn = (x: number, z: number): Part =>
  at(x, z, { turn: 30 }, (f) => {
    const { front, right } = box(f, { w: 5.4, d: 8, h: 2.7 }, PLANK, { texture: 'plank', eaves: 0.5 });
    const trim = { color: '#6b4527' };
    opening(front, { x: 2.7, w: 1.9, h: 2.1, glass: '#4a2a16', bars: false, frame: 0.16, ...trim });
    windows(right, { columns: 3, w: 0.8, h: 0.8, y: 1.1, lit: 1, ...trim });
    const style = { texture: 'thatch', wall: PLANK, wallTexture: 'plank' } as const;
    gable(f, { y: 2.7, w: 5.4, d: 8, rise: 3, ridge: 'z', over: 0.6 }, '#d9a441', style);
  });

const haystack = (x: number, z: number): Part =>
  at(x, z, {}, (f) => {
    round(f, { r: 1.05, r2: 1.2, h: 1 }, '#e0a040', { thatch: true });
    round(f, { y: 0.95, r: 1.35, r2: 0.05, h: 1.5 }, '#eab04c', { thatch: true, lid: false });
  });

const furrows = onGround((stage) => {
  for (let row = 0; row < 7; row++) {
    const z = -4.6 + row * 0.95;
    const furrow = [
      [-30, z],
      [1.5, z],
      [1.5, z + 0.3],
      [-30, z + 0.3],
    ] as const;
    stage.ground(furrow, stage.shade('#5a3a20', [0, 1, 0]), 0.55);
  }
});

const plough = (x: number, z: number): Part =>
  at(x, z, { order: 0.1 }, (f) => {
    beam(f, [0.3, 0.7, 0], [3.4, 1.25, 0], 0.11, '#7a5030');
    beam(f, [-0.6, 1.2, 0], [0.8, 0.05, 0], 0.13, '#7a5030');
    beam(f, [0.5, 0.4, 0], [1.1, 0, 0], 0.2, '#c9c2b6');
  });

export const BUILDINGS: BuildingScenes = {
  farm: {
    hour: 'honey',
    metres: 25,
    base: 315,
    horizon: 172,
    sun: [230, 92],
    land: 'field',
    grass: '#8a6a28',
    parts: [
      ...[-34, -24, -4, 14, 34, 44].map((x, i) => tree(x, 56 + ((i * 4) % 10), { h: 8 + (i % 3) })),
      crop({ x: [-70, 70], z: [15, 44], h: 1.3, step: 3 }),
      tree(12.4, 9, { h: 7.2 }),
      tree(-15.5, 12, { h: 6.2 }),
      barn(5.4, 4),
      group(haystack(11.4, 0.2), haystack(9.8, -1.6)),
      furrows,
      ox(-2.6, 0, { s: 1.35 }),
      plough(-7.4, 0),
      person(-8.6, -0.05, { pose: 'push', cloth: '#e6d2a4', hat: 'straw', lean: 8, s: 1.1 }),
      person(2.6, -2.4, { pose: 'carry', cloth: '#b5482f', bear: BEAR.sheaf, robe: true, flip: -1, s: 1.1 }),
      crop({ x: [5.2, 30], z: [-6.8, -3.8], h: 1, step: 1.2 }),
      crop({ x: [-30, -8.8], z: [-7, -5], h: 1, step: 1.2 }),
    ],
  },
};
