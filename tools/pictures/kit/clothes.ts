// What becomes of cloth.
import { type Color, mix } from '../stage/color';

/** A sewing machine on its table, black and gold, its needle on the left: for `draw`. */
export const SEWING_MACHINE =
  '<path d="M-.42 0H.46V-.08H-.42Z" fill="#8a5434"/><path d="M-.36 -.08V-.16H.4V-.08Z" fill="#1c1a22"/><path d="M.16 -.14Q.14 -.36 .1 -.44H-.24V-.3H-.36V-.54Q-.3 -.62 -.1 -.6H.22Q.38 -.56 .38 -.14Z" fill="#24202c"/>' +
  '<path d="M-.3 -.3V-.14" stroke="#e8ecf4" stroke-width=".03"/><path d="M-.2 -.52H.2M.28 -.46V-.2M-.3 -.12H.34" stroke="#ffcf60" stroke-width=".028"/><circle cx=".44" cy="-.42" r=".13" fill="#3a3644"/><circle cx=".44" cy="-.42" r=".09" fill="none" stroke="#ffcf60" stroke-width=".028"/><path d="M-.06 -.6V-.7H.06V-.6" stroke="#d8402c" stroke-width=".08"/>';

/** A coat on its hanger, its hook at 0 0. */
export const hangingCoat = (color: Color, trim: Color = '#ffd060'): string =>
  `<path d="M0 .2V.08Q.1 .06 .07 -.03T-.07 0" stroke="#8a90a0" stroke-width=".035" fill="none"/><path d="M-.1 .18L0 .26L.1 .18Q.34 .24 .38 .4L.46 1.04L.32 1.08L.27 .66L.36 1.56Q0 1.66 -.36 1.56L-.27 .66L-.32 1.08L-.46 1.04L-.38 .4Q-.34 .24 -.1 .18Z" fill="${color}"/>` +
  `<path d="M0 .26V1.6M-.1 .18L-.04 .5M.1 .18L.04 .5" stroke="${mix(color, '#10101c', 0.5)}" stroke-width=".03" fill="none"/><path d="M-.29 .84H.29" stroke="${mix(color, '#10101c', 0.4)}" stroke-width=".06"/><path d="M.06 .62v.04M.06 1v.04M.06 1.2v.04" stroke="${trim}" stroke-width=".05"/>`;

/** On a stand, for `prop`. */
export const gown = (color: Color, trim: Color): string =>
  `<path d="M0 -1.62V-1.44" stroke="#d8b080" stroke-width=".1" stroke-linecap="round"/><path d="M-.13 -1.45Q0 -1.36 .13 -1.45Q.3 -1.44 .27 -1.26L.15 -1.24Q.1 -1.05 .11 -.98Q.5 -.62 .62 -.06Q0 .08 -.62 -.06Q-.5 -.62 -.11 -.98Q-.1 -1.05 -.15 -1.24L-.27 -1.26Q-.3 -1.44 -.13 -1.45Z" fill="${color}"/>` +
  `<path d="M-.05 -.96Q-.16 -.5 -.26 0M.05 -.96Q.16 -.5 .26 0M0 -.96V.02" stroke="#2a0a24" stroke-width=".03" fill="none" opacity=".45"/><path d="M-.62 -.06Q0 .08 .62 -.06L.6 -.15Q0 -.02 -.6 -.15ZM-.115 -1H.115V-.94H-.115Z" fill="${trim}"/>`;

/**
 * Like `gown`, this stands with its foot at 0 0 and rises into negative y, whereas `hangingCoat`
 * hangs down from there into positive y; swapping one for the other needs a new anchor point. The
 * stand is painted first, so the cloth covers the top of its pole, which begins at -.4, a little
 * above the hem. The front seam and buttons come last, or the cloth would hide them. The four
 * buttons sit just right of the seam, 0.15 apart, at -1.24, -1.09, -0.94 and -0.79. `trim` colours
 * seam and buttons, and both colours go into the markup exactly as given, without shading.
 */
export const coat = (color: Color, trim: Color): string =>
  `<path d="M0 -1.62V-1.44" stroke="#d8b080" stroke-width=".1" stroke-linecap="round"/><path d="M0 -.4V0M-.2 0H.2" stroke="#7a4a2c" stroke-width=".06"/><path d="M-.12 -1.47L0 -1.4L.12 -1.47Q.28 -1.45 .3 -1.3L.36 -.78L.25 -.76L.2 -1.1L.19 -.9L.3 -.34Q0 -.26 -.3 -.34L-.19 -.9L-.2 -1.1L-.25 -.76L-.36 -.78L-.3 -1.3Q-.28 -1.45 -.12 -1.47Z" fill="${color}"/>` +
  `<path d="M0 -1.4V-.32" stroke="${trim}" stroke-width=".035"/>${[0, 1, 2, 3].map((button) => `<circle cx=".06" cy="${-1.24 + button * 0.15}" r=".024" fill="${trim}"/>`).join('')}`;
