// Money that lies, stands and flies about: flat, in metres, y down.
import { cm, type Stage } from '../stage/stage';

/** A silver coin that shows its face: rim, and the square hole of the mint. */
export const silverCoin = (x: number, y: number, r = 0.14, open = 1, turn = 0): string =>
  `<g transform="translate(${cm(x)} ${cm(y)}) rotate(${Math.round(turn)}) scale(${cm(r)} ${cm(r * open)})"><circle r="1" fill="#f4f8fe" stroke="#525c70" stroke-width=".16"/><circle r=".7" fill="none" stroke="#a8b4c8" stroke-width=".13"/><path d="M-.24 -.24H.24V.24H-.24Z" fill="#525c70"/></g>`;

interface CoinHeap {
  w: number;
  h: number;
  n?: number;
  r?: number;
}

/** Silver coins in a heap on the line y = 0. */
export function coinHeap({ range }: Stage, { w, h, n = 40, r = 0.14 }: CoinHeap): string {
  const coins = Array.from({ length: n }, (_, at) => {
    // Steps of the golden section leave no holes.
    const across = ((at * 0.618) % 1) * 2 - 1;
    return { x: (across * w) / 2, y: -(((at + 0.5) / n) % 1) * (1 - across ** 2) * h };
  }).sort((a, b) => a.y - b.y);
  const discs = coins.map(({ x, y }) => silverCoin(x, y - r * 0.4, r, range(0.62, 0.95), range(-40, 40)));
  return `<path d="M${-w / 2} .04Q0 ${cm(-h * 2)} ${w / 2} .04Z" fill="#6a7690"/>${discs.join('')}`;
}

/** Coins in a tower, as bankers like them. */
export const coinTower = (n: number): string =>
  Array.from({ length: n }, (_, one) => {
    const y = cm(-one * 0.07);
    const top = cm(y - 0.05);
    return `<path d="M-.13 ${y}V${top}H.13V${y}A.13 .04 0 0 1 -.13 ${y}Z" fill="${one % 2 ? '#f0b030' : '#ffd35a'}"/><ellipse cy="${top}" rx=".13" ry=".04" fill="#ffe48a"/>`;
  }).join('');

export const BANKNOTE =
  '<path d="M-.3 -.15Q-.1 -.2 0 -.15T.3 -.15V.15Q.1 .2 0 .15T-.3 .15Z" fill="#8ac088"/><path d="M-.24 -.09Q-.1 -.13 0 -.09T.24 -.09V.09Q.1 .13 0 .09T-.24 .09Z" fill="none" stroke="#2f6a44" stroke-width=".025"/><circle r=".075" fill="#2f6a44"/>';

/** A gold coin with a square hole, its middle at x. */
export const coin = (x: number): string =>
  `<circle cx="${x}" r=".15" fill="#ffd35a" stroke="#b87a20" stroke-width=".03"/><path d="M${x - 0.045} -.045h.09v.09h-.09Z" fill="#8a5a18"/>`;
