/*
 * Describes the harbor scene as data: light, scale and land, then a list of parts built with the
 * kit. Similar things come from small arrays that are mapped and spread into that list. Halls,
 * goods and people on the quay take their height from y, but the quay calls do not receive it, so
 * y has to agree with the height quay uses itself.
 */
import { BEAR, barrel, birds, boat, crate, hall, lighthouse, person, quay, sailingShip, treadwheelCrane } from '../kit';
import type { BuildingScenes } from './table';

/** Height of the quay. */
const y = 1.7;

/**
 * Two crates stand at x 21 and 22.9; the third, index 2, goes between them at 21.9 and 1.5 higher.
 * Its order, -7.4, is the lowest of the three.
 */
export const BUILDINGS: BuildingScenes = {
  harbor: {
    hour: 'honey',
    metres: 60,
    base: 318,
    horizon: 180,
    sun: [215, 88],
    land: 'sea',
    sky: { hills: 0.55 },
    parts: [
      lighthouse(-64, 120),
      quay(42, 22, { w: 60, d: 44 }),
      ...(
        [
          [15.5, '#d9a868', 8.6, 7],
          [23, '#c8775a', 10, 7.4],
          [31, '#e0c79a', 8, 7.6],
          [39, '#b98a68', 9.4, 7.6],
        ] as const
      ).map(([x, wall, h, w]) =>
        hall(x, 15, {
          y,
          wall,
          h,
          w,
          d: 10,
          turn: 9,
          floors: 3,
          bays: 3,
          lit: 0.45,
          arch: 0,
          rise: 4,
          ridge: 'z',
          roofColor: '#a8503a',
          door: 2.2,
        }),
      ),
      treadwheelCrane(14, 2.6),
      sailingShip(-3.4, 3.2, { s: 0.98 }),
      quay(42, -3, { w: 59, d: 8 }),
      ...[15, 16.4, 17.8].map((x, i) => barrel(x, -3.4 - (i % 2) * 0.6, { s: 1.45, y, order: -7.4 - (i % 2) * 0.6 })),
      ...[21, 22.9, 21.9].map((x, i) =>
        crate(x, -3.2, { s: 1.7, color: '#c08c50', turn: 14, y: i === 2 ? y + 1.5 : y, order: -7.2 - i * 0.1 }),
      ),
      person(19, -4.5, { pose: 'carry', bear: BEAR.sack, s: 1.3, y, cloth: '#b5482f' }),
      person(25.6, -4.5, { pose: 'carry', bear: BEAR.sack, s: 1.3, y, cloth: '#d9a441' }),
      person(13.2, -4.4, { pose: 'raise', s: 1.3, y, cloth: '#4f7a86', flip: -1 }),
      boat(-15.4, -13),
      person(-15.6, -13.1, { pose: 'hold', sit: true, cloth: '#e6d2a4', hat: 'straw', s: 1.1, y: 0.1 }),
      birds(520, 60, { n: 8, s: 1.3 }),
    ],
  },
};
