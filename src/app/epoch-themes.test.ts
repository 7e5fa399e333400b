// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { getPatternDataUrl } from './epoch-patterns';
import { applyThemeVariables, EPOCH_THEMES, getEpochTheme } from './epoch-themes';

/** How much lighter one colour is than the other, from 1 to 21; small text needs 4.5. */
function contrast(a: string, b: string): number {
  // The sum starts at 0.05, the amount that the contrast formula adds to both sides: black gives
  // 0.05, white 1.05, and their quotient is 21.
  const light = (hex: string) =>
    [1, 3, 5]
      .map((at) => Number.parseInt(hex.slice(at, at + 2), 16) / 255)
      .map((part) => (part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4))
      .reduce((sum, part, at) => sum + part * ([0.2126, 0.7152, 0.0722][at] ?? 0), 0.05);
  // Sorted from dark to bright, so the order of the two arguments doesn't matter.
  const [dark = 1, bright = 1] = [light(a), light(b)].sort((one, other) => one - other);
  return bright / dark;
}

it('is readable in every era', () => {
  for (const { name, textColor, accentColor, bgColor } of EPOCH_THEMES) {
    expect(contrast(textColor, bgColor), name).toBeGreaterThan(10);
    expect(contrast(accentColor, bgColor), name).toBeGreaterThan(4.5);
  }
});

// The ids end at 9. Plain objects inherit "constructor", so a lookup that didn't ask for own names
// would find a function instead of falling back to stone.
it('shows an unknown era as the first', () => {
  expect(getEpochTheme(12)).toBe(EPOCH_THEMES[0]);
  expect(getPatternDataUrl('constructor')).toBe(getPatternDataUrl('stone'));
});

it('gives the page the colours of the new era', () => {
  applyThemeVariables(4);
  applyThemeVariables(5);
  const { style } = document.documentElement;
  expect(style.getPropertyValue('--theme-accent')).toBe('#f0c14b');
  // Mixing leaves fractions; whole numbers here show that they were rounded.
  expect(style.getPropertyValue('--theme-surface')).toMatch(/^rgba\(\d+, \d+, \d+, 0.92\)$/);
});
