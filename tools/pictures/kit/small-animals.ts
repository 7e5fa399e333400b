// Small animals that live with people, or off them: flat, for `prop`. Metres, y down, their feet at 0 0, looking right.

export const GOOSE =
  '<path d="M-.04 0V-.14M.06 0V-.14" stroke="#f09030" stroke-width=".035"/><path d="M-.36 -.34Q-.2 -.1 .06 -.12Q.24 -.16 .22 -.34Q.2 -.5 .22 -.62L.36 -.64Q.36 -.76 .24 -.76Q.12 -.74 .12 -.58Q.12 -.44 .02 -.42Q-.16 -.42 -.36 -.34Z" fill="#fffaf0"/>' +
  '<path d="M-.26 -.32Q-.1 -.16 .08 -.24Q.02 -.38 -.26 -.32Z" fill="#d8d0c8"/><path d="M.33 -.7L.5 -.65L.34 -.62Z" fill="#f09030"/><circle cx=".26" cy="-.69" r=".018" fill="#140c08"/>';
export const RAT =
  '<path d="M-.26 -.05Q-.5 .02 -.62 -.08" stroke="#b87a6a" stroke-width=".022" fill="none"/><path d="M-.28 0Q-.32 -.18 -.08 -.2Q.1 -.2 .2 -.12L.34 -.04L.22 0Z" fill="#4a4048"/><circle cx=".1" cy="-.19" r=".045" fill="#8a6a6a"/><circle cx=".22" cy="-.09" r=".014" fill="#ffd060"/>';
/** On a hand or a shoulder. */
export const PARROT =
  '<path d="M-.06 0L-.2 .34L-.08 .3L.02 .04Z" fill="#2f7ac0"/><path d="M-.1 .02Q-.14 -.26 .02 -.34Q.16 -.36 .16 -.22Q.16 0 .02 .06Z" fill="#e03a2c"/><path d="M-.1 .02Q-.12 -.18 .02 -.16Q.06 0 -.04 .14Z" fill="#f0c030"/><path d="M-.1 .06Q-.1 -.06 0 -.06Q0 .06 -.06 .16Z" fill="#2f8a5a"/><path d="M.13 -.28Q.24 -.28 .2 -.14Q.12 -.16 .12 -.22Z" fill="#fff0d0"/><circle cx=".08" cy="-.25" r=".02" fill="#140c08"/>';
