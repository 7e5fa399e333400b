/*
 * Checks which cards getGridWindow draws for a given view, and how much room it leaves above and
 * below them.
 */
import { expect, it } from 'vitest';
import { getGridWindow } from './grid-window';

/**
 * The row edges lie at 0, 300, 900, 1200, 1500, 1800 and 2100 px; 22 cards in 4 columns fill five
 * rows and half of the sixth.
 */
const ROWS = [300, 600, 300, 300, 300, 300];

// In the middle, 300 px to spare widen the view to 910 to 1790. Two rows end above it and five
// begin before its end, so cards 8 to 20 are drawn, with 900 px above and 2100 - 1800 = 300 below.
it.each([
  { seen: 'the top', top: -50, bottom: 250, drawn: [0, 8], room: [0, 1200] },
  { seen: 'the middle', top: 1210, bottom: 1490, drawn: [8, 20], room: [900, 300] },
  { seen: 'the end, with an unfinished row', top: 1810, bottom: 2700, drawn: [16, 22], room: [1500, 0] },
  { seen: 'what lies far above it', top: -5000, bottom: -4000, drawn: [0, 0], room: [0, 2100] },
  { seen: 'what lies far below it', top: 4000, bottom: 5000, drawn: [22, 22], room: [2100, 0] },
])('draws the rows in sight and those beside them: $seen', ({ top, bottom, drawn, room }) => {
  const { startIndex, endIndex, topSpacerHeight, bottomSpacerHeight } = getGridWindow(22, 4, {
    top,
    bottom,
    rowHeights: ROWS,
  });
  expect([startIndex, endIndex]).toEqual(drawn);
  expect([topSpacerHeight, bottomSpacerHeight]).toEqual(room);
});

it('takes rows that were never drawn for as tall as the others, and has room for none in an empty grid', () => {
  // Three rows of 400 px each, two of them drawn, leave 400 px below.
  expect(getGridWindow(12, 4, { top: 0, bottom: 200, rowHeights: [400] }).bottomSpacerHeight).toBe(400);
  expect(getGridWindow(0, 4, { top: 0, bottom: 900, rowHeights: ROWS })).toEqual({
    startIndex: 0,
    endIndex: 0,
    topSpacerHeight: 0,
    bottomSpacerHeight: 0,
  });
});
