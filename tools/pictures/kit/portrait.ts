// Faces of people whom one sees close: what their eyes, brows and mouth say.
import { mm } from '../stage/stage';

/** Eyes: how far they are open. Brows: how far their inner ends rise. Mouth: above 0 it smiles, `open` shows it open. */
const MOODS = {
  calm: { eyes: 1, brows: 0, mouth: 0 },
  glad: { eyes: 0.8, brows: 0.2, mouth: 1 },
  sad: { eyes: 0.9, brows: 1, mouth: -0.8 },
  cross: { eyes: 0.8, brows: -1, mouth: -0.7 },
  /** Hungry, frightened or amazed. */
  wide: { eyes: 1.7, brows: 0.7, mouth: -0.2 },
  shout: { eyes: 1.1, brows: -0.6, mouth: 0, open: true },
  awe: { eyes: 1.5, brows: 0.6, mouth: 0, open: true },
  asleep: { eyes: 0, brows: 0, mouth: 0.2 },
} as const satisfies Record<string, { eyes: number; brows: number; mouth: number; open?: boolean }>;

export type Mood = keyof typeof MOODS;

const DARK = '#24140f';
function eye(x: number, open: number, look = 0): string {
  if (open === 0)
    return `<path d="M${mm(x - 0.03)} 0Q${x} .018 ${mm(x + 0.03)} 0" stroke="${DARK}" stroke-width=".012" fill="none"/>`;
  const high = mm(0.017 * open);
  return (
    `<ellipse cx="${x}" rx=".028" ry="${high}" fill="#fff4e0"/>` +
    `<circle cx="${mm(x + look)}" r="${mm(Math.min(0.019, high))}" fill="${DARK}"/>`
  );
}

function mouth(x: number, y: number, half: number, { mouth: bend, open }: { mouth: number; open?: boolean }): string {
  if (open) return `<ellipse cx="${x}" cy="${y}" rx="${mm(half * 0.7)}" ry="${mm(half * 0.85)}" fill="#4a1812"/>`;
  const ends = mm(y - bend * 0.014);
  return `<path d="M${mm(x - half)} ${ends}Q${x} ${mm(y + bend * 0.022)} ${mm(x + half)} ${ends}" stroke="#6a2a1c" stroke-width=".016" fill="none" stroke-linecap="round"/>`;
}

/** A head that looks at us. The beard is that of `figure`. */
export function frontFace(mood: Mood, skin: string, hair: string, beard: 0 | 1 | 2): string {
  const { eyes, brows } = MOODS[mood];
  const rise = mm(brows * 0.018);
  const brow = (side: 1 | -1): string => `M${side * 0.026} ${mm(-0.042 - rise)}L${side * 0.084} ${mm(-0.046 + rise)}`;
  const chin = beard === 2 ? 0.44 : 0.25;
  return (
    `<path d="M-.055 .08H.055V.24H-.055Z" fill="${skin}"/><ellipse cx="-.13" cy=".012" rx=".026" ry=".036" fill="${skin}"/><ellipse cx=".13" cy=".012" rx=".026" ry=".036" fill="${skin}"/>` +
    `<path d="M-.128 -.02Q-.13 -.15 0 -.15T.128 -.02Q.13 .08 .07 .13Q0 .18 -.07 .13Q-.13 .08 -.128 -.02Z" fill="${skin}"/>` +
    (beard
      ? `<path d="M-.12 .03Q-.07 .075 0 .068T.12 .03Q.13 ${chin * 0.7} 0 ${chin}Q-.13 ${chin * 0.7} -.12 .03Z" fill="${hair}"/>`
      : '') +
    `<path d="M-.14 .03Q-.17 -.175 0 -.18Q.17 -.175 .14 .03Q.12 -.06 .09 -.085Q0 -.07 -.09 -.09Q-.12 -.06 -.14 .03Z" fill="${hair}"/>` +
    `${eye(-0.052, eyes)}${eye(0.052, eyes)}<path d="${brow(-1)}${brow(1)}" stroke="${DARK}" stroke-width=".017" stroke-linecap="round"/>` +
    `<path d="M.004 .012L.02 .056H-.008" stroke="${DARK}" stroke-width=".01" fill="none" opacity=".6"/>${mouth(0, 0.098, 0.036, MOODS[mood])}`
  );
}

/** Eye, brow and mouth on a head seen from its side. */
export function sideFace(mood: Mood): string {
  const { eyes, brows } = MOODS[mood];
  const rise = mm(brows * 0.018);
  return (
    `${eye(0.078, eyes, 0.008)}<path d="M.036 ${mm(-0.04 + rise)}L.112 ${mm(-0.044 - rise)}" stroke="${DARK}" stroke-width=".017" stroke-linecap="round"/>` +
    mouth(0.094, 0.088, 0.022, MOODS[mood])
  );
}
