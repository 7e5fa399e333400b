// Motor cars, driving to the right. The parts of the old one, with running boards, are flat: 4.4 m long, their foot at 0 0.
import { type Color, mix } from '../stage/color';
import { face } from '../stage/faces';
import { at } from '../stage/frame';
import { box } from '../stage/solids';
import type { Part, Stage } from '../stage/stage';
import { prop } from './figure';
import { tyre } from './goods';

/**
 * The middle is as high as the radius, 0.42, so the wheel stands on the line at 0.
 */
const carWheel = (x: number): string => {
  // Each stroke runs right across the wheel, so six of them, 30 degrees apart, make twelve spokes.
  const spokes = [0, 30, 60, 90, 120, 150].map((turn) => `<path transform="rotate(${turn})" d="M-.3 0H.3"/>`);
  return (
    `<g transform="translate(${x} -.42)"><circle r=".42" fill="#26222a"/><circle r=".3" fill="#6a6058"/><g stroke="#f4dca0" stroke-width=".045">${spokes.join('')}</g>` +
    '<circle r=".3" fill="none" stroke="#f4dca0" stroke-width=".05"/><circle r=".09" fill="#e8e4dc"/></g>'
  );
};

/** Frame, axles and wheels. */
export const CHASSIS = `<path d="M-2.15 -.6H2.1V-.48H-2.15Z" fill="#4a4650"/><path d="M-1.9 -.72H-1V-.6H-1.9ZM.9 -.72H1.9V-.6H.9Z" fill="#6a6670"/>${carWheel(-1.42)}${carWheel(1.45)}`;

/** Its motor, with a fan and a belt. */
export const MOTOR =
  '<path d="M.85 -1.06H1.75V-.62H.85Z" fill="#8a8e98"/><path d="M.9 -1.22H1.7V-1.06H.9Z" fill="#c8402c"/>' +
  '<path d="M1 -1.22V-1.34M1.2 -1.22V-1.34M1.4 -1.22V-1.34M1.6 -1.22V-1.34" stroke="#e8dcc8" stroke-width=".07"/><circle cx="1.84" cy="-.84" r=".16" fill="#d8a84a"/>' +
  '<path d="M-.1 -1.3L.46 -.56" stroke="#3a363e" stroke-width=".06"/><circle cx="-.14" cy="-1.34" r=".2" fill="none" stroke="#3a363e" stroke-width=".05"/>';

/** What is painted: bonnet, cabin and wings. */
export function coachwork(color: Color, lit = false): string {
  // Both tones come from the one paint colour, so a new colour needs no others: the light one for
  // the lines along the edges, the dark one for the seams, the wings and the running board.
  const [shine, shade] = [mix(color, '#ffffff', 0.45), mix(color, '#180c14', 0.55)];
  return (
    `<path d="M-2.08 -.55Q-2.2 -1.05 -1.98 -1.3Q-1.86 -1.86 -1.2 -1.9H.2Q.5 -1.88 .66 -1.3L1.95 -1.2Q2.1 -1.18 2.1 -1V-.55Z" fill="${color}"/>` +
    `<path d="M-1.62 -1.32Q-1.56 -1.7 -1.16 -1.74H-.7V-1.32ZM-.54 -1.74H.12Q.32 -1.72 .44 -1.32H-.54Z" fill="${lit ? '#ffe6a0' : '#a8d0dc'}"/>` +
    `<path d="M-1.94 -1.26H2M-1.2 -1.86H.2" stroke="${shine}" stroke-width=".055" fill="none" stroke-linecap="round"/>` +
    `<path d="M-.62 -1.3V-.6M.6 -1.24V-.6M1 -1.1V-.72M1.2 -1.08V-.72M1.4 -1.06V-.72" stroke="${shade}" stroke-width=".035"/>` +
    `<path d="M-.5 -1.08H-.32" stroke="#fff4d8" stroke-width=".05"/><path d="M2.02 -1.24H2.16V-.56H2.02Z" fill="#e8e4dc"/>` +
    // The wings over its wheels and the board between them.
    `<path d="M-2.2 -.5Q-2.1 -1.04 -1.46 -1.04Q-.94 -1 -.78 -.42H.78Q.9 -1.04 1.5 -1.06Q2.14 -1.02 2.3 -.56L2.14 -.52Q1.9 -.9 1.48 -.9Q1 -.86 .94 -.3H-.94Q-1 -.86 -1.44 -.88Q-1.9 -.86 -2.04 -.46Z" fill="${shade}"/>` +
    `<circle cx="2.02" cy="-1.26" r=".14" fill="#fff6d0"/><path d="M-2.22 -.56V-.38M2.28 -.6V-.42" stroke="#e8e4dc" stroke-width=".07"/>`
  );
}

/**
 * `s` scales the car, `flip` -1 makes it drive to the left, and `y` lifts it off the ground.
 */
interface CarLook {
  s?: number;
  flip?: 1 | -1;
  y?: number;
}

/** A finished car with its lamps on. */
export const car =
  (x: number, z: number, color: Color, { s = 1, flip = 1, y = 0 }: CarLook = {}): Part =>
  (stage: Stage) => {
    // The coachwork must follow the chassis, because its wings cover the tops of the wheels.
    prop(x, z, CHASSIS + coachwork(color, true), { s, flip, y, wide: 4, rimWidth: 0.012 })(stage);
    // The glow is placed a little nearer than the car, so it falls over the paint. Its place has
    // to follow the lamp in `coachwork` by hand: scale and flip are applied here again, so a car
    // at 0 with `flip` -1 glows at -2.1.
    stage.place(z - 0.05, () => stage.halo(stage.see([x + 2.1 * s * flip, y + 1.26 * s, z]), 60 * s, '#ffe6a0', 0.9));
  };

/** A small delivery van with its lights on, looking right. */
export const van = (x: number, z: number, color: Color): Part =>
  at(x, z, { turn: 10 }, (f, stage) => {
    // The body reaches from -2.3 to 2.3 and from 0.5 to 2.5 above the ground, which leaves room
    // for the wheels.
    box(f, { y: 0.5, w: 4.6, d: 2, h: 2 }, color);
    // The bonnet starts at 2.25, so it overlaps the body by 0.05 and no gap opens between them.
    box(f, { x: 3, y: 0.5, w: 1.5, d: 2, h: 1.2 }, color);
    // The window stands on the bonnet at 1.7 and against the body at 2.3, and slopes up to the
    // body's top at 2.5. All four corners lie in the plane of the near side, z -1.
    const glass = [f.at([2.3, 1.7, -1]), f.at([3.5, 1.7, -1]), f.at([2.8, 2.5, -1]), f.at([2.3, 2.5, -1])];
    face(stage, glass, '#9ad0e0', { always: true });
    // Only the two wheels on the near side are drawn.
    for (const wheel of [-1.4, 2.5]) tyre(f, [wheel, 0.5, -1], 0.5);
    f.draw([3.8, 1.1, -0.7], '<circle r=".16" fill="#fff2c0"/>');
    // The same point as the lamp above, 0.05 before the end of the bonnet at 3.75; move both
    // together.
    f.halo([3.8, 1.1, -0.7], 46, '#ffd070', 0.9);
  });
