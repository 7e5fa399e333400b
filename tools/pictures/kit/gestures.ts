// What bodies do beyond the common poses: spread one of these into the look of a figure.
import type { Part } from '../stage/stage';
import type { FigureLook, figure } from './figure';
import type { Pose } from './figure-looks';

export const GESTURE = {
  /** On the heels, reaching for something on the ground. */
  crouch: {
    hip: [-0.16, -0.4],
    lean: 30,
    feet: [
      [0.18, 0],
      [-0.12, 0],
    ],
    hands: [
      [0.56, -0.34],
      [0.46, -0.4],
    ],
    nod: 6,
  },
  /** On the ground, the knees drawn up. */
  onGround: {
    hip: [-0.16, -0.17],
    lean: 8,
    feet: [
      [0.42, 0],
      [0.34, 0],
    ],
    hands: [
      [0.3, -0.5],
      [0.26, -0.44],
    ],
  },
  /** The same towards us, the legs crossed: with `front` and a robe. */
  crossLegged: {
    hip: [0, -0.17],
    feet: [
      [0.06, -0.02],
      [-0.06, -0.02],
    ],
    hands: [
      [0.38, -0.2],
      [-0.38, -0.2],
    ],
    spread: true,
  },
  /** A stone in the hand behind the head. */
  hurl: {
    lean: -14,
    feet: [
      [0.4, 0],
      [-0.28, 0],
    ],
    hands: [
      [0.46, -1.56],
      [-0.44, -1.84],
    ],
    nod: 6,
  },
  /** On the back, the head to the left. */
  lie: {
    hip: [0, -0.16],
    lean: -88,
    feet: [
      [0.88, -0.06],
      [0.84, -0.03],
    ],
    hands: [
      [-0.06, -0.2],
      [-0.2, -0.1],
    ],
    nod: -20,
  },
  /** Both hands at the height of the hips: poles of a litter, a chest between two. */
  lift: {
    lean: 5,
    feet: [
      [0.3, 0],
      [-0.28, -0.02],
    ],
    hands: [
      [0.24, -0.8],
      [-0.02, -0.8],
    ],
  },
  /** Leans to somebody's ear, a hand beside the mouth. */
  whisper: {
    lean: 14,
    feet: [
      [0.14, 0],
      [-0.14, 0],
    ],
    hands: [
      [0.4, -1.4],
      [-0.1, -0.9],
    ],
  },
  /** Head in the hand: despair, or too much wine. */
  despair: {
    lean: 6,
    feet: [
      [0.14, 0],
      [-0.14, 0],
    ],
    hands: [
      [0.14, -1.62],
      [-0.2, -0.84],
    ],
    nod: 18,
  },
} as const satisfies Record<string, Pose>;

/** Half as tall, with a larger head. */
export const child =
  (make: typeof figure) =>
  (x: number, z: number, look: FigureLook = {}): Part =>
    make(x, z, { s: 0.62, headSize: 1.42, rimWidth: 0.028, ...look });
