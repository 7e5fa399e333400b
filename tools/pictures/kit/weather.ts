// Mist and clouds between near and far things.
import type { Color } from '../stage/color';
import { mix } from '../stage/color';
import { HEIGHT, type Part, px, WIDTH } from '../stage/stage';

/** A band of mist between near and far things. */
export const mist =
  (z: number, opacity = 0.4, height = 26): Part =>
  (stage) =>
    stage.place(z, () => {
      const y = stage.see([0, 0, z])[1] - height * 0.2;
      const size = `cx="480" cy="${px(y)}" rx="620" ry="${height}"`;
      stage.put(`<ellipse ${size} fill="${stage.hue.fog}" opacity="${opacity}" filter="url(#soft12)"/>`);
    });

interface CloudBank {
  /** From left to right, in metres. */
  x: readonly [number, number];
  /** Height of its middle. */
  y?: number;
  /** Thickness in pixels. */
  size?: number;
  n?: number;
  color?: Color;
  opacity?: number;
  /** Clouds down to the lower edge of the picture, too: a sea of them. */
  deep?: boolean;
}

/** A bank of clouds at a depth, lit on its upper left: things behind it sink into it. */
export const cloudBank =
  (z: number, look: CloudBank): Part =>
  (stage) =>
    stage.place(z, () => {
      const {
        x: [from, to],
        y = 0,
        size = 26,
        n = 16,
        color = '#f4ece8',
        opacity = 0.9,
        deep = false,
      } = look;
      const { range, hue } = stage;
      const [shade, lit] = [mix(color, hue.sky[0], 0.34), mix(color, hue.sun, 0.5)];
      const top = stage.see([0, y, z])[1];
      let [body, light] = ['', ''];
      for (let puff = 0; puff < n; puff++) {
        const share = (puff + range(-0.3, 0.3)) / (n - 1);
        const left = stage.see([from + (to - from) * share, y, z])[0];
        const r = size * range(0.55, 1.3);
        const place = (dx: number, dy: number): string => `cx="${px(left + r * dx)}" cy="${px(top + r * dy)}"`;
        body += `<ellipse ${place(0, 0.2)} rx="${px(r * 1.9)}" ry="${px(r)}"/>`;
        light += `<ellipse ${place(-0.4, -0.14)} rx="${px(r * 1.35)}" ry="${px(r * 0.6)}"/>`;
      }
      const fade = stage.gradient(
        [
          [0, shade],
          [1, mix(shade, hue.sky[0], deep ? 0.3 : 0)],
        ],
        0,
        top,
        0,
        HEIGHT,
      );
      const below = deep ? `<rect x="-40" y="${px(top + size * 0.1)}" width="${WIDTH + 80}" height="${HEIGHT}"/>` : '';
      stage.put(
        `<g filter="url(#puff)" opacity="${deep ? 1 : opacity}"><g fill="${fade}">${below}${body}</g><g fill="${lit}" opacity=".8">${light}</g></g>`,
      );
    });
