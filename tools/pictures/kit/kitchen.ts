// Stoves, pans and what comes out of them.
import { at, type Frame } from '../stage/frame';
import { box, plain, round } from '../stage/solids';
import type { Part } from '../stage/stage';
import { flame } from './fire';

/** A wok, seen from its side, with what is being fried flying out of it; its middle is at 0 0. */
export const WOK =
  '<path d="M-.55 -.05Q0 .48 .55 -.05Z" fill="#4a4450"/><path d="M-.6 -.08H.6V-.02H-.6Z" fill="#8a8490"/><path d="M.55 -.05L1.05 -.16" stroke="#7a4a2c" stroke-width=".07" stroke-linecap="round"/>' +
  '<circle cx="-.2" cy="-.3" r=".07" fill="#e8503a"/><circle cx=".05" cy="-.48" r=".07" fill="#8ab84c"/><circle cx=".26" cy="-.3" r=".06" fill="#ffd060"/><circle cx="-.08" cy="-.68" r=".055" fill="#ffd060"/><circle cx=".3" cy="-.56" r=".055" fill="#e8503a"/><circle cx="-.34" cy="-.52" r=".05" fill="#8ab84c"/>';

/** A brick stove with a fire under each of its woks. */
export const wokStove = (x: number, z: number, { n = 3, brick = '#a8604a' } = {}): Part =>
  at(x, z, {}, (f, stage) => {
    // Each wok takes 1.35 m and the ends share 0.2 m: three woks make 4.25 m. The same 1.35 spaces
    // the woks below, so change both together.
    const w = n * 1.35 + 0.2;
    const { front } = box(f, { w, d: 1.2, h: 1.05 }, brick, { texture: 'brick', top: '#c8b8a8' });
    // Without a front from box the whole loop is skipped, so the woks on top go missing along with
    // the fires.
    for (let one = 0; front && one < n; one++) {
      // Centres the row on the stove: three woks stand at -1.35, 0 and 1.35, and a single one at
      // 0.
      const place = (one - (n - 1) / 2) * 1.35;
      // Half the depth is 0.6, so -0.62 puts the opening just before the bricks.
      f.draw(
        [place, 0.12, -0.62],
        '<path d="M-.34 0V-.34A.34 .3 0 0 1 .34 -.34V0Z" fill="#ffb040" stroke="#4a2418" stroke-width=".07"/>',
      );
      // The function flame wants a point on the picture, hence f.see, while f.halo takes the point
      // in metres. The order matters: opening, then flame, then glow over both.
      flame(stage, f.see([place, 0.14, -0.62]), 15);
      f.halo([place, 0.35, -0.62], 66, '#ff8a30', 0.85);
      // The wok stands on the stove's top at 1.05 and widens upwards from 0.34 to 0.56.
      round(f, { x: place, y: 1.05, r: 0.34, r2: 0.56, h: 0.2 }, '#4a4450', plain);
    }
  });

/** Bamboo baskets one over another, under their lid. */
export const steamers = (x: number, z: number, { n = 4, y = 0, r = 0.45 } = {}): Part =>
  at(x, z, { y }, (f) => {
    // One basket is 0.22 high and its rim 0.05, together the step of 0.27. They are drawn from the
    // bottom up, so each covers the top of the one below.
    for (let layer = 0; layer < n; layer++) {
      // Only the lowest basket casts a shadow, as the others do not touch the ground.
      round(f, { y: layer * 0.27, r, h: 0.22 }, layer % 2 ? '#e8bc78' : '#d8a860', { bands: 1, shadow: layer === 0 });
      round(f, { y: layer * 0.27 + 0.22, r: r * 1.06, h: 0.05 }, '#b87a3c', plain);
    }
    // The lid rests on the last rim, at 4 * 0.27 = 1.08 for four baskets, and narrows to 0.3 r.
    // With n = 0 it lies alone at the foot.
    round(f, { y: n * 0.27, r: r * 1.02, r2: r * 0.3, h: 0.16 }, '#f0cc90', plain);
  });

/** Things that hang in a kitchen, from 0 0 down. */
const HANGING = {
  duck: '<path d="M0 0V.2" stroke="#5a3a28" stroke-width=".04"/><path d="M0 .16Q.1 .3 .06 .42Q.32 .6 .28 .95Q.2 1.24 0 1.24T-.28 .95Q-.32 .6 -.06 .42Q-.1 .3 0 .16Z" fill="#b8481c"/><path d="M-.16 .62Q-.24 .9 -.12 1.1" stroke="#ffa850" stroke-width=".08" fill="none" stroke-linecap="round"/>',
  pan: '<path d="M0 0V.5" stroke="#8a4a24" stroke-width=".07" stroke-linecap="round"/><circle cy=".82" r=".34" fill="#e88a4a"/><circle cy=".82" r=".25" fill="#a8522a"/><path d="M-.24 .66Q-.1 .54 .06 .54" stroke="#ffd8a0" stroke-width=".05" fill="none"/>',
  chillies:
    '<path d="M0 0V.2" stroke="#5a3a28" stroke-width=".04"/><path d="M0 .15L-.16 .5L-.06 .46L-.14 .8L0 .7L-.04 1.05L.08 .72L.16 .84L.08 .5L.2 .52Z" fill="#e0302a"/>',
  garlic:
    '<path d="M0 0V.9" stroke="#c8a878" stroke-width=".05"/><circle cx="-.09" cy=".3" r=".12" fill="#fff4e4"/><circle cx=".09" cy=".45" r=".12" fill="#f4e4d0"/><circle cx="-.08" cy=".62" r=".12" fill="#fff4e4"/><circle cx=".07" cy=".8" r=".12" fill="#f4e4d0"/>',
} as const;

/** A rail full of them. */
export function hangingRail(
  f: Frame,
  y: number,
  from: number,
  things: readonly (keyof typeof HANGING)[],
  step = 0.8,
): void {
  // Only the things are drawn here, not a bar to hold them. Each shape hangs from its own 0 0, so
  // y is the height of the hooks, and the scale of 1.05 does not move them. Three things from 0
  // hang at 0, 0.8 and 1.6; a thing may occur twice, and an empty list draws nothing. Here at is
  // the index, not the imported function.
  for (const [at, thing] of things.entries()) f.draw([from + at * step, y, 0], HANGING[thing], { s: 1.05 });
}

/** Dishes for a table, their foot at 0 0. */
export const DISH = {
  goose:
    '<ellipse cy="-.03" rx=".62" ry=".1" fill="#f4ead8"/><path d="M-.42 -.06Q-.5 -.46 -.06 -.46Q.34 -.46 .4 -.1Q0 0 -.42 -.06Z" fill="#c8682a"/><path d="M.3 -.2L.56 -.36" stroke="#c8682a" stroke-width=".12" stroke-linecap="round"/><path d="M-.3 -.34Q-.16 -.42 0 -.4" stroke="#ffc070" stroke-width=".06" fill="none" stroke-linecap="round"/>',
  buns: '<ellipse cy="-.03" rx=".46" ry=".08" fill="#c8904c"/><path d="M-.4 -.04Q-.4 -.26 -.2 -.26T0 -.04ZM0 -.04Q0 -.26 .2 -.26T.4 -.04ZM-.2 -.22Q-.2 -.44 0 -.44T.2 -.22Z" fill="#fffaf0"/>',
  soup: '<path d="M-.34 -.26H.34Q.3 0 .12 0H-.12Q-.3 0 -.34 -.26Z" fill="#3a78a8"/><ellipse cy="-.26" rx=".34" ry=".07" fill="#f0a040"/>',
} as const;
