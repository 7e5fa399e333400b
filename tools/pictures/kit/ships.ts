// What swims.
import { card } from '../stage/card';
import type { Color } from '../stage/color';
import type { Point } from '../stage/geometry';
import { type Part, px } from '../stage/stage';

interface ShipLook {
  s?: number;
  flip?: 1 | -1;
  color?: Color;
  sail?: Color;
  stripe?: Color;
}

/** A two-masted sailing ship from its side, 23 metres long, with its reflection. */
export const sailingShip =
  (x: number, z: number, look: ShipLook = {}): Part =>
  (stage) => {
    const { s = 1, flip = 1, color = '#8a5530', sail = '#f0dcb0', stripe = '#b5482f' } = look;
    const tone = (own: Color, normal: Point = [-0.3, 0.1, -0.9], bright = 1): string =>
      stage.shade(own, normal, z, bright);
    // The gradient is laid in the drawing's own metres, y down: from -3.6 at the ends of the deck
    // to 0.4, just below the hull's foot at .3.
    const hull = stage.gradient(
      [
        [0, tone(color, [-0.6, 0.3, -0.7])],
        [0.6, tone(color)],
        [1, tone(color, [0.4, -0.4, -0.8], 0.7)],
      ],
      0,
      -3.6,
      0,
      0.4,
    );
    // Returns one sail with its yard as markup. `left` and `top` are its upper left corner, and
    // since y points down `top` is negative: -5, -14.2, 8.6, 5 hangs from 14.2 m down to 9.2 m
    // above the water.
    const canvas = (left: number, top: number, w: number, h: number, striped: boolean): string => {
      const fill = stage.gradient(
        [
          [0, tone(sail, [-0.9, 0.2, -0.3])],
          [0.45, tone(sail, [-0.45, 0.1, -0.8])],
          [1, tone(sail, [0.5, 0, -0.8], 0.95)],
        ],
        left,
        0,
        left + w,
        0,
      );
      // Both sides bow to the right, as if filled by wind from the left. The foot is pulled up by
      // a control point 0.9 higher, which lifts its middle by half of that, 0.45.
      const d = `M${left} ${top}Q${left + w / 2} ${top + 0.35} ${left + w} ${top}Q${left + w * 1.16} ${top + h * 0.55} ${left + w * 0.98} ${top + h}Q${left + w / 2} ${top + h - 0.9} ${left + 0.02 * w} ${top + h}Q${left + w * 0.14} ${top + h * 0.5} ${left} ${top}Z`;
      // The stripe bends with the sail. It starts 0.2 below the top, where the edge sags by 0.175,
      // and stops 0.55 above the foot, which rises by 0.45, so it stays on the cloth. Change these
      // numbers together with those of the outline.
      const band = `M${left + w * 0.42} ${top + 0.2}Q${left + w * 0.56} ${top + h * 0.5} ${left + w * 0.42} ${top + h - 0.55}H${left + w * 0.62}Q${left + w * 0.76} ${top + h * 0.5} ${left + w * 0.62} ${top + 0.2}Z`;
      const mark = striped ? `<path d="${band}" fill="${tone(stripe, [-0.3, 0, -0.9], 1.1)}" opacity=".85"/>` : '';
      const yard = `M${left - 0.4} ${top}H${left + w + 0.4}`;
      return `<path d="${d}" fill="${fill}"/>${mark}<path d="${yard}" stroke="${tone('#6b4427')}" stroke-width=".26" stroke-linecap="round"/>`;
    };
    // `top` is a height above the water and is negated here. The mast begins at -2, below the line
    // of the deck, so that the hull, painted later, hides its foot.
    const mast = (at: number, top: number): string =>
      `<path d="M${at} -2V${-top}" stroke="${tone('#7a5030')}" stroke-width=".34"/><path d="M${at - 0.1} -2V${-top}" stroke="${tone('#c99a62', [-1, 0, 0])}" stroke-width=".1"/>`;
    const ropes = 'M-.5 -15.6L-9.5 -3.4M-.5 -15.6L11.8 -4.2M-.5 -14L-4 -2.6M-.5 -14L3.2 -2.6M6 -11L9 -3M6 -11L3.4 -3';
    const deck = 'M-9.8 -3.6Q-9 -2.5 -5 -2.3H3.6Q5 -2.4 5.6 -3.5H10.4';
    // Order is depth: masts and ropes, then sails, then the pennant, and the hull over the feet of
    // the masts.
    const svg = `${mast(-0.5, 16)}${mast(6, 11.6)}<path d="${ropes}" stroke="${stage.hue.dark}" stroke-width=".07" opacity=".75"/>
${canvas(-5, -14.2, 8.6, 5, true)}${canvas(-5.6, -9, 9.8, 5.6, true)}${canvas(4.2, -10.8, 4.6, 5.6, false)}
<path d="M-.5 -16.4Q1 -17.1 2.6 -16.3Q1.2 -16 -.5 -15.5Z" fill="${tone('#d9a441', [-0.5, 0.3, -0.8], 1.2)}"/>
<path d="${deck}L9.7 .3H-7.2Q-8.9 -1.2 -9.8 -3.6Z" fill="${hull}"/><path d="${deck}" fill="none" stroke="${tone('#f0c888', [-0.7, 0.6, -0.4])}" stroke-width=".2"/>
<path d="M-8.6 -1.7Q-5 -1.3 10 -1.9M-7.9 -.8Q-4 -.5 9.8 -.9" stroke="${stage.hue.dark}" stroke-width=".12" fill="none" opacity=".5"/>
<path d="M-13 -5.2L-9 -3.2" stroke="${tone('#7a5030')}" stroke-width=".24" stroke-linecap="round"/><path d="M6.6 -2.7h.8v.8h-.8ZM8.2 -2.7h.8v.8h-.8Z" fill="#ffd27a"/>`;
    // `s` and `flip` are applied here, not in the markup above, so the paths stay in plain metres
    // with the bow on the left.
    afloat(x, z, svg, { s, flip, half: 9 })(stage);
  };

/** Anything that swims, drawn from its side in metres with its waterline at 0: with reflection and a line of light. */
export const afloat =
  (
    x: number,
    z: number,
    svg: string,
    { s = 1, flip = 1, half = 3 }: { s?: number; flip?: 1 | -1; half?: number } = {},
  ): Part =>
  (stage) =>
    stage.place(z, () => {
      const [left, water] = stage.see([x - half * s, 0, z]);
      const style = { flip, s, shadow: false };
      // Mirrors about the waterline: y becomes 2 * water - y. With the water at 600, a masthead at
      // 500 lands at 700. The group stays open until the closing tag below, so the card between
      // them has to go to the same stage.
      stage.put(`<g transform="translate(0 ${px(2 * water)}) scale(1 -1)" opacity=".28" filter="url(#soft6)">`);
      card(stage, x, z, svg, style);
      stage.put('</g>');
      // The same markup and style as the reflection, painted after it so that the ship lies on
      // top.
      card(stage, x, z, svg, style);
      // The line is centred on `x`, so it needs no flip. With `half` 9 and `s` 1 it is 18 metres
      // long, turned into picture units by the scale at this depth.
      const line = `M${px(left)} ${px(water + 1)}h${px(2 * half * s * stage.scaleAt(z))}`;
      stage.put(`<path d="${line}" stroke="${stage.hue.sun}" stroke-width="1.6" opacity=".5"/>`);
    });

/** A rowing boat; put a person who sits into it. */
export const boat =
  (x: number, z: number, { s = 1, color = '#8a4f30' } = {}): Part =>
  (stage) => {
    const edge = stage.shade('#f0c888', [-0.7, 0.5, -0.4], z);
    const svg = `<path d="M-3 -.75Q0 -.2 3 -.8L2.4 .2H-2.2Z" fill="${stage.shade(color, [-0.2, 0, -1], z)}"/><path d="M-3 -.75Q0 -.2 3 -.8" stroke="${edge}" stroke-width=".13" fill="none"/><path d="M1.4 -1.3L3.9 .5" stroke="#5a3c28" stroke-width=".1"/>`;
    // Placed directly rather than through `afloat`, so a boat has neither reflection nor line of
    // light.
    stage.place(z, () => card(stage, x, z, svg, { s, shadow: false }));
  };
