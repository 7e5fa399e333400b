/** `#rrggbb` */
export type Color = string;
/** Red, green and blue, 0 to 1. */
export type Channels = readonly [number, number, number];

export function channels(color: Color): Channels {
  const channel = (at: number): number => Number.parseInt(color.slice(at, at + 2), 16) / 255;
  return [channel(1), channel(3), channel(5)];
}

function toColor(values: readonly number[]): Color {
  const byte = (value: number): string => Math.round(Math.min(1, Math.max(0, value)) * 255).toString(16);
  return `#${values.map((value) => byte(value).padStart(2, '0')).join('')}`;
}

export function mix(from: Color, to: Color, share: number): Color {
  const target = channels(to);
  return toColor(channels(from).map((value, at) => value + (target[at]! - value) * share));
}

const SATURATION = 1.16;
const BRIGHTEST = 0.94;

/** A little more colour than nature has. What is too bright turns paler, never another hue: clipped gold is lemon. */
export function expose(light: readonly number[]): Color {
  const grey = (light[0]! + light[1]! + light[2]!) / 3;
  const vivid = light.map((value) => Math.max(0, grey + (value - grey) * SATURATION));
  const most = Math.max(...vivid);
  if (most <= BRIGHTEST) return toColor(vivid);
  const paler = Math.min(0.35, (most - BRIGHTEST) * 0.5);
  return toColor(vivid.map((value) => (value / most) * 0.96 * (1 - paler) + paler));
}
