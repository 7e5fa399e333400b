// What only one person in the game wears: for `onHead` of `figure`. The middle of the head is at 0 0, looking right.
import type { Color } from '../stage/color';

/** The long leather beak of a plague doctor, with goggles, under a flat black hat. */
export const BEAK_MASK =
  '<path d="M-.2 .32Q-.26 -.04 -.15 -.17Q0 -.25 .1 -.15L.06 .16L.04 .32Z" fill="#2a2430"/>' +
  '<path d="M.01 -.13Q.16 -.14 .21 -.03Q.46 .02 .7 .27Q.42 .2 .2 .17Q.08 .21 .02 .17Z" fill="#e4d2a8"/>' +
  '<path d="M.1 .17Q.3 .16 .7 .27Q.42 .14 .16 .1Z" fill="#a88a5c"/><path d="M.24 .04L.22 .13M.33 .07L.31 .15" stroke="#7a5a38" stroke-width=".014"/>' +
  '<circle cx=".1" cy="-.015" r=".062" fill="#3a2418"/><circle cx=".1" cy="-.015" r=".043" fill="#ff9a3c"/><circle cx=".085" cy="-.03" r=".014" fill="#fff0c8"/>' +
  '<path d="M-.44 -.15Q0 -.27 .46 -.12Q.2 -.05 -.44 -.15Z" fill="#1c1822"/><path d="M-.18 -.18L-.15 -.44Q0 -.49 .15 -.43L.19 -.16Q0 -.22 -.18 -.18Z" fill="#2a2430"/><path d="M-.18 -.2Q0 -.24 .19 -.18L.185 -.24Q0 -.3 -.175 -.26Z" fill="#8a3a34"/>';

/** A broad hat with one great feather that nods over the back. */
export const plumedHat = (color: Color, plume: Color): string =>
  `<path d="M-.3 -.2Q-.62 -.5 -.78 -.2Q-.8 .06 -.62 .16Q-.66 -.04 -.5 -.12Q-.36 -.16 -.2 -.1Z" fill="${plume}"/><path d="M-.24 -.16Q-.56 -.36 -.68 -.06" stroke="#fff4dc" stroke-width=".02" fill="none"/>` +
  `<path d="M-.42 -.05Q-.1 -.2 .42 -.13Q.2 -.03 -.42 -.05Z" fill="${color}"/><path d="M-.2 -.1Q-.22 -.32 .02 -.33Q.2 -.32 .19 -.12Q0 -.17 -.2 -.1Z" fill="${color}"/><path d="M-.2 -.11Q0 -.18 .19 -.13" stroke="#ffd060" stroke-width=".03" fill="none"/>`;

/** The square cap of a scholar, with its tassel. */
export const SQUARE_CAP =
  '<path d="M-.17 -.02Q-.18 -.14 -.14 -.18H.14Q.18 -.12 .16 -.04Q0 -.1 -.17 -.02Z" fill="#2a2438"/><path d="M-.34 -.2L0 -.3L.34 -.2L0 -.11Z" fill="#3a3450"/><path d="M0 -.205L-.27 -.17V.02" stroke="#ffc850" stroke-width=".03" fill="none"/>';

/** For those who are woken at night. */
export const nightcap = (color: Color): string =>
  `<path d="M-.17 -.03Q-.18 -.24 .02 -.26Q-.24 -.5 -.42 -.1Q-.3 -.2 -.17 -.1Z" fill="${color}"/><path d="M-.17 -.03Q-.2 -.24 0 -.25T.17 -.04Z" fill="${color}"/><path d="M-.18 -.04Q0 -.1 .18 -.05" stroke="#fff4dc" stroke-width=".06" stroke-linecap="round"/><circle cx="-.42" cy="-.06" r=".05" fill="#fff4dc"/>`;

/** Black gauze with two stiff wings: whoever wears it has land, or an office. */
export const OFFICIAL_HAT =
  '<path d="M-.5 -.12Q-.3 -.2 -.16 -.14L-.15 -.09Q-.32 -.12 -.5 -.08ZM.5 -.12Q.3 -.2 .16 -.14L.15 -.09Q.32 -.12 .5 -.08Z" fill="#1c1822"/>' +
  '<path d="M-.17 -.03L-.18 -.2H-.1L-.08 -.36Q.02 -.42 .12 -.34L.13 -.2H.17L.16 -.05Q0 -.1 -.17 -.03Z" fill="#2a2430"/><path d="M-.17 -.05Q0 -.11 .16 -.06" stroke="#c8963e" stroke-width=".025" fill="none"/>';

export const turban = (color: Color): string =>
  `<path d="M-.2 0Q-.26 -.28 .02 -.3T.2 -.02Q.06 -.1 -.06 -.08T-.2 0Z" fill="${color}"/><path d="M-.19 -.08Q0 -.28 .17 -.14M-.14 -.2Q.06 -.3 .19 -.06" stroke="#5a2a1c" stroke-width=".02" fill="none" opacity=".5"/><path d="M-.18 -.04Q-.34 .1 -.26 .34L-.16 .3Q-.2 .14 -.12 .04Z" fill="${color}"/>`;

/** Hair that stands on end: by thought, by fright or by a small explosion. */
export const wildHair = (color: Color): string =>
  `<path d="M-.1 .13Q-.2 .2 -.34 .16Q-.24 .12 -.22 .06Q-.34 .08 -.44 -.02Q-.3 -.02 -.25 -.07Q-.38 -.14 -.42 -.28Q-.28 -.2 -.2 -.2Q-.26 -.34 -.18 -.46Q-.12 -.32 -.05 -.28Q0 -.42 .12 -.46Q.06 -.34 .1 -.25Q.2 -.34 .32 -.32Q.2 -.24 .17 -.13Q.06 -.15 -.02 -.09T-.1 .13Z" fill="${color}"/>`;
/** Powdered, with a bow in the neck. */
export const WIG =
  '<path d="M.1 -.13Q.02 -.25 -.12 -.18Q-.24 -.06 -.2 .12Q-.22 .22 -.12 .22Q-.02 .2 -.06 .08Q-.06 -.04 .12 -.08Z" fill="#f0ece4"/><path d="M-.2 .02H-.08M-.2 .1H-.08" stroke="#c8beb0" stroke-width=".025"/><path d="M-.18 .2L-.32 .14L-.3 .3ZM-.18 .2L-.08 .32L-.2 .36Z" fill="#2a2430"/>';
/** Bright feathers all round a band. */
export const FEATHER_CROWN = [
  ['-62', '#d8302c'],
  ['-38', '#f0c040'],
  ['-14', '#2f9a8a'],
  ['10', '#d8302c'],
  ['34', '#f0c040'],
]
  .map(
    ([turn, color]) =>
      `<path d="M-.04 -.1Q-.1 -.36 0 -.5Q.1 -.36 .04 -.1Z" fill="${color}" transform="rotate(${turn})"/><path d="M0 -.12V-.44" stroke="#fff4dc" stroke-width=".012" transform="rotate(${turn})"/>`,
  )
  .join('')
  .concat('<path d="M-.15 -.05Q0 -.11 .15 -.06" stroke="#8a3a20" stroke-width=".06" fill="none"/>');
