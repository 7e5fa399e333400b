/*
 * Checks placeCard on a wide page and on a phone: centred without a target, below or above one, at
 * a wished side, and elsewhere when that side lacks room.
 */
import { expect, it } from 'vitest';
import { placeCard } from './card-place';

const card = { width: 320, height: 200 };
const wide = { width: 1440, height: 900 };
const phone = { width: 390, height: 740 };

// In the last row the right side has 1440 - 1300 - 100 - 320 = -280 px left, so the card goes
// below, at 300 + 100 + 16 = 416, and is pushed left from 1190 to 1440 - 320 - 16 = 1104.
it.each([
  ['in the middle without a target', null, wide, undefined, { top: 350, left: 560 }],
  [
    'below a button at the top',
    { top: 60, left: 400, width: 100, height: 40 },
    wide,
    undefined,
    { top: 116, left: 290 },
  ],
  ['above a tab at the bottom', { top: 690, left: 0, width: 60, height: 50 }, phone, undefined, { top: 474, left: 16 }],
  ['at the wished side', { top: 300, left: 400, width: 100, height: 100 }, wide, 'right', { top: 250, left: 516 }],
  [
    'elsewhere without room there',
    { top: 300, left: 1300, width: 100, height: 100 },
    wide,
    'right',
    { top: 416, left: 1104 },
  ],
] as const)('stands %s', (_, target, page, side, place) => {
  expect(placeCard(card, target, page, side)).toEqual(place);
});
