// Money that lies, stands and flies about: flat, in metres, y down.
import { cm, type Stage } from '../stage/stage';

interface CoinHeap {
  w: number;
  h: number;
  n?: number;
}

/** Silver coins in a heap on the line y = 0. */
export function coinHeap(stage: Stage, { w, h, n = 60 }: CoinHeap): string {
  const { dice, range } = stage;
  const [light, dark, rim] = ['#f0f4fa', '#c4ccd8', '#6a7484'];
  const coins = Array.from({ length: n }, () => {
    const across = range(-1, 1);
    return { x: cm((across * w) / 2), y: cm(-dice() * (1 - across ** 2) * h) };
  }).sort((a, b) => a.y - b.y);
  const discs = coins.map(
    ({ x, y }, at) =>
      `<ellipse cx="${x}" cy="${y}" rx=".125" ry=".075" transform="rotate(${Math.round(range(-35, 35))} ${x} ${y})" fill="${at % 3 ? light : dark}"/>`,
  );
  return `<path d="M${-w / 2} .04Q0 ${cm(-h * 2)} ${w / 2} .04Z" fill="${dark}"/><g stroke="${rim}" stroke-width=".02">${discs.join('')}</g>`;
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
