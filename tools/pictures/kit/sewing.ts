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
