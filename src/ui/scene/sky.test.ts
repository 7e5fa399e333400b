/*
 * Checks the sky at fixed phases: the arcs of sun and moon, and the colours by day and at dusk.
 */
import { expect, it } from 'vitest';
import { getFadingSky, getSky, placeMoon, placeSun } from './sky';

it('lets the sun stand highest at noon', () => {
  expect(placeSun(0.5)).toMatchObject({ x: 100, y: 10, opacity: 1 });
  expect(placeSun(0.1).opacity).toBe(0);
  expect(placeMoon(0).x).toBeCloseTo(100);
  expect(getSky(0.25).top).toEqual([79, 195, 247]);
  expect(getSky(0).stars).toBe(1);
});

it('fades from the last colour of the day into the first of the night within three seconds', () => {
  // The regex picks the red channel. The fade spans 3 s of a 25 s day, or 0.12: at 0.81 about half
  // the samples are still daylight, at 0.87 none.
  const [before, middle, after] = [0.749, 0.81, 0.87].map((phase) =>
    Number(getFadingSky(phase).bottom.match(/\d+/)?.[0]),
  );
  expect(before).toBe(179);
  expect(middle).toBeGreaterThan(60);
  expect(middle).toBeLessThan(130);
  expect(after).toBe(10);
});
