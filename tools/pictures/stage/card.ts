import { px, type Stage } from './stage';

interface CardStyle {
  /** Height above the ground. */
  y?: number;
  /** Size, and -1 to look the other way. */
  s?: number;
  flip?: 1 | -1;
  /** Degrees. */
  tilt?: number;
  /** Width of its foot, for the shadow under it. */
  wide?: number;
  shadow?: boolean;
}

/** The shadow of a flat picture is its own outline, laid on the ground away from the sun. */
export function castOutline(stage: Stage, x: number, z: number, svg: string, style: CardStyle): void {
  const { y = 0, s = 1, flip = 1, wide = 0.4 } = style;
  const { shadowX, shadowZ, soft } = stage.light;
  const [left, foot] = stage.see([x, y, z]);
  const scale = stage.scaleAt(z) * s;
  const flat = Math.abs(shadowZ) * (stage.eye / (z + stage.distance)) + 0.05;
  const spot = `cx="${px(left + wide * scale * 0.15)}" cy="${px(foot)}" rx="${px(wide * scale * 0.5)}"`;
  const lay = [scale * flip, 0, -scale * shadowX, -scale * flat, 0, 0].map((value) => value.toFixed(3));
  soft.push(
    `<ellipse ${spot} ry="${px(Math.max(1.6, wide * scale * 0.05))}"/>` +
      `<g transform="translate(${px(left)} ${px(foot)}) matrix(${lay.join(' ')})">${svg}</g>`,
  );
}

/** A flat picture that stands upright on the ground: SVG in metres, y down, its foot at 0 0. */
export function card(stage: Stage, x: number, z: number, svg: string, style: CardStyle = {}): void {
  const { y = 0, s = 1, flip = 1, tilt = 0, shadow = true } = style;
  const [left, foot] = stage.see([x, y, z]);
  const scale = stage.scaleAt(z) * s;
  if (shadow) castOutline(stage, x, z, svg, style);
  const place = `translate(${px(left)} ${px(foot)}) rotate(${tilt})`;
  stage.put(`<g transform="${place} scale(${(scale * flip).toFixed(3)} ${scale.toFixed(3)})">${svg}</g>`);
}
