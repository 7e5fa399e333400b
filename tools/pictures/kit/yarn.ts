/*
 * Draws tools for making thread: a spinning wheel, a bobbin and a flask whose liquid runs out as a
 * thread. Each exported function returns a part that sets up a frame at x, z and draws into it
 * from back to front. Solid pieces are built in metres in that frame, while cords and threads are
 * first projected with `see` and then put into the picture as plain lines. That is why they come
 * after the solids they touch, and why small offsets in them are units of the picture.
 */
import type { Color } from '../stage/color';
import { at, type Frame } from '../stage/frame';
import type { Pixel, Point } from '../stage/geometry';
import { beam, plain, round } from '../stage/solids';
import { cm, type Part, px } from '../stage/stage';
import { wheel } from './goods';

const WOOD = '#a06a3c';

/** A great wheel that twists wool into yarn; the spinner stands on its left. */
export const spinningWheel = (x: number, z: number, { s = 1, yarn = '#d8402c' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    // Scales a point by s. The thickness of a beam does not pass through here and has to be
    // multiplied by itself.
    const p = (a: number, b: number, c = 0): Point => [a * s, b * s, c * s];
    for (const side of [-0.8, 0.75]) beam(f, p(side * 1.1, 0), p(side, 0.6), 0.1 * s, WOOD);
    beam(f, p(-1.1, 0.6), p(1.1, 0.52), 0.15 * s, '#b87c48');
    beam(f, p(0.5, 0.55), p(0.5, 1.3), 0.1 * s, WOOD);
    beam(f, p(-0.9, 0.6), p(-0.9, 1), 0.08 * s, WOOD);
    wheel(f, p(0.5, 1.3, -0.1), 0.82 * s, '#b8743c');
    // The two ends of the driving cord in the picture: the spindle on the left and the hub of the
    // great wheel.
    const [[x1, y1], [x2, y2]] = [f.see(p(-0.9, 1.02, -0.1)), f.see(p(0.5, 1.3, -0.1))];
    // The wheel's radius in the picture, 0.8 where the wheel has 0.82, so that the cord lies on
    // the rim. One line runs to hub minus r, the top, the other to hub plus r, the bottom.
    const r = 0.8 * s * f.scale;
    stage.put(
      `<path d="M${px(x1)} ${px(y1)}L${px(x2)} ${px(y2 - r)}M${px(x1)} ${px(y1 + 3)}L${px(x2)} ${px(y2 + r)}" stroke="${stage.hue.dark}" stroke-width="1.3"/>`,
    );
    const wool = stage.shade('#fffaf0', [-0.6, 0.4, -0.7], z, 1.15);
    // The thread and the tuft of wool reach out to the left, where the spinner's hands are; the
    // yarn wound on the spindle is drawn last and covers it.
    f.draw(
      p(-0.9, 1.02, -0.15),
      `<path d="M-.2 0L-.86 .04" stroke="${wool}" stroke-width=".03"/><path d="M-.78 .02Q-1 -.16 -1.16 .02T-.98 .24T-.78 .02Z" fill="${wool}"/>` +
        `<path d="M-.3 0Q0 -.2 .16 0Q0 .2 -.3 0Z" fill="${stage.shade(yarn, [-0.5, 0.4, -0.7], z, 1.2)}"/>`,
      { s },
    );
  });

interface BobbinLook {
  s?: number;
  y?: number;
  /**
   * Colour of the thread, not of the bobbin, whose ends and knob take `flange`.
   */
  color?: Color;
  /** Height and radius of the thread on it. */
  h?: number;
  r?: number;
  flange?: Color;
}

/** A bobbin that stands upright, full of thread. */
export const bobbin = (
  x: number,
  z: number,
  { s = 1, y = 0, color = '#8a5ae0', h = 1, r = 0.42, flange = '#e8e4dc' }: BobbinLook = {},
): Part => at(x, z, { y }, (f) => drawBobbin(f, [0, 0, 0], { s, color, h, r, flange }));

/**
 * Stacks four solids from the bottom up: flange, thread, flange, knob. With s and h 1 they begin
 * at 0, 0.09, 1.09 and 1.18 and end at 1.3. The height comes from the point alone and `y` of the
 * look is not read, since `bobbin` has already put it into its frame.
 */
function drawBobbin(
  f: Frame,
  [x, y, z]: Point,
  { s = 1, color = '#8a5ae0', h = 1, r = 0.42, flange = '#e8e4dc' }: BobbinLook,
): void {
  const place = { x, z };
  round(f, { ...place, y, r: r * 1.25 * s, h: 0.09 * s }, flange);
  // The bands pass for windings, nine for a thread of height 1. They are counted before scaling,
  // so a larger bobbin has thicker windings, not more of them.
  round(f, { ...place, y: y + 0.09 * s, r: r * s, h: h * s }, color, { bands: Math.round(h * 9), bright: 1.1 });
  round(f, { ...place, y: y + (h + 0.09) * s, r: r * 1.25 * s, h: 0.09 * s }, flange, plain);
  round(f, { ...place, y: y + (h + 0.18) * s, r: r * 0.3 * s, h: 0.12 * s }, flange, plain);
}

interface Flask {
  s?: number;
  /** Where the thread runs to, in metres from the foot of the flask: over its roller, and down to a bobbin. */
  over: readonly [number, number];
  /**
   * Like `over`, this is not multiplied by s: a flask of another size still sends its thread to
   * the same places.
   */
  to: readonly [number, number];
}

/** Liquid becomes thread: out of a flask as high as a house it runs over a roller to its bobbin. */
export const threadFlask = (x: number, z: number, { s = 1, over, to }: Flask): Part =>
  at(x, z, {}, (f, stage) => {
    const [color, dark, pale] = ['#f04a9a', '#b13479', '#f79bc7'];
    const liquid = stage.acrossShape([
      [0, pale],
      [0.35, color],
      [1, dark],
    ]);
    // The ranges keep the middle of each bubble inside the liquid, which reaches from -.1 up to
    // -1.42 and is 1 wide to either side at its surface.
    const bubbles = Array.from(
      { length: 12 },
      () =>
        `<circle cx="${cm(stage.range(-0.9, 0.9))}" cy="${cm(stage.range(-1.2, -0.2))}" r="${cm(stage.range(0.05, 0.13))}"/>`,
    );
    // The mouth scales with the flask, the other two points do not. The cast is needed because
    // `map` forgets that there are exactly three.
    const [mouth, roller, end] = [[0, 3.7 * s] as const, over, to].map(([a, b]) => f.see([a, b, -0.1])) as [
      Pixel,
      Pixel,
      Pixel,
    ];
    // Straight from the mouth to just left of the roller, in a bend over its top, and straight
    // down to the bobbin. The bend has fixed units of the picture.
    const run = `M${px(mouth[0])} ${px(mouth[1])}L${px(roller[0] - 8)} ${px(roller[1] - 8)}Q${px(roller[0] + 2)} ${px(roller[1] - 18)} ${px(roller[0] + 10)} ${px(roller[1] - 6)}L${px(end[0])} ${px(end[1])}`;
    f.halo([0, 1.1 * s, 0], 2.4 * s * f.scale, color, 0.55);
    f.draw(
      [0, 0, 0],
      `<path d="M-.36 -3.6V-2.5L-1.6 -.4Q-1.7 0 -1.3 0H1.3Q1.7 0 1.6 -.4L.36 -2.5V-3.6Z" fill="#dff4ff" opacity=".4"/><path d="M-1 -1.42H1L1.5 -.42Q1.58 -.1 1.26 -.1H-1.26Q-1.58 -.1 -1.5 -.42Z" fill="${liquid}"/><g fill="${pale}" opacity=".85">${bubbles.join('')}</g>` +
        `<path d="M-.36 -3.6V-2.5L-1.6 -.4Q-1.7 0 -1.3 0H1.3Q1.7 0 1.6 -.4L.36 -2.5V-3.6" fill="none" stroke="#f0fbff" stroke-width=".1"/><path d="M-.5 -3.64H.5" stroke="#f0fbff" stroke-width=".18" stroke-linecap="round"/><path d="M-.1 -2.4L-1.1 -.6" stroke="#ffffff" stroke-width=".12" opacity=".7" stroke-linecap="round"/><path d="M0 -3.7V-1.4" stroke="${pale}" stroke-width=".14"/>`,
      { s },
    );
    beam(f, [over[0], 0, 0.2], [over[0], over[1], 0.2], 0.14, '#c8d4e0');
    f.draw([over[0], over[1] - 0.16, 0], '<circle r=".3" fill="#e8f0f8"/><circle r=".1" fill="#5a6a80"/>');
    // The same line twice, dark and 9 wide, then pale and 5.5 wide, which leaves a dark edge of
    // 1.75 on either side. Coming last, it lies over flask and roller.
    stage.put(
      `<path d="${run}" stroke="${dark}" stroke-width="9" fill="none"/><path d="${run}" stroke="${pale}" stroke-width="5.5" fill="none"/>`,
    );
  });
