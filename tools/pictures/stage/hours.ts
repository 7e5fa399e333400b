import type { Channels, Color } from './color';

/** The colours of an hour: what the sun and the sky do to every surface. */
export interface HourLight {
  /** From the top to the horizon. */
  sky: readonly [Color, Color, Color];
  sun: Color;
  /** What the sun adds to a surface that looks at it. */
  lit: Channels;
  /** What the sky gives to every surface. More red than green, or yellow things turn olive in the shade. */
  ambient: Channels;
  fog: Color;
  hill: Color;
  cloud: Color;
  dark: Color;
}

export const HOURS = {
  honey: {
    sky: ['#2f7690', '#9fc0a8', '#fbdc8c'],
    sun: '#fff0b4',
    lit: [1.28, 1.04, 0.7],
    ambient: [0.5, 0.43, 0.54],
    fog: '#ecca80',
    hill: '#5c8580',
    cloud: '#fff3d2',
    dark: '#2a2118',
  },
  dawn: {
    sky: ['#4c5784', '#c98d86', '#fcdca0'],
    sun: '#fff0c0',
    lit: [1.3, 1.02, 0.72],
    ambient: [0.45, 0.4, 0.56],
    fog: '#f2bf86',
    hill: '#6f6484',
    cloud: '#ffd9b0',
    dark: '#241a24',
  },
  dusk: {
    sky: ['#2b2350', '#9c4a5c', '#f9ad5c'],
    sun: '#ffe0a0',
    lit: [1.3, 0.9, 0.56],
    ambient: [0.4, 0.32, 0.5],
    fog: '#d98656',
    hill: '#5a3a5c',
    cloud: '#ff9f6a',
    dark: '#1c1220',
  },
  ember: {
    sky: ['#1c1220', '#6a2a26', '#ef8a3a'],
    sun: '#ffc070',
    lit: [1.2, 0.76, 0.44],
    ambient: [0.32, 0.31, 0.45],
    fog: '#b4552e',
    hill: '#35202f',
    cloud: '#d8572c',
    dark: '#160c10',
  },
  night: {
    sky: ['#0a0f2a', '#1d2b55', '#56688f'],
    sun: '#eaf0ff',
    lit: [0.5, 0.62, 0.9],
    ambient: [0.27, 0.31, 0.5],
    fog: '#41527c',
    hill: '#1c2748',
    cloud: '#6f82b0',
    dark: '#070a18',
  },
  storm: {
    sky: ['#23282f', '#5b5f5e', '#c9a878'],
    sun: '#f3dcae',
    lit: [0.95, 0.82, 0.66],
    ambient: [0.42, 0.42, 0.47],
    fog: '#9a8a72',
    hill: '#454a4e',
    cloud: '#2c3036',
    dark: '#15130f',
  },
  /** Drought: a white sun over yellow air. */
  blaze: {
    sky: ['#b0713a', '#e6b062', '#fff0bd'],
    sun: '#fffbe0',
    lit: [1.25, 1.06, 0.74],
    ambient: [0.58, 0.47, 0.46],
    fog: '#f3cf8a',
    hill: '#b07a4c',
    cloud: '#ffe9b8',
    dark: '#2a170c',
  },
  /** A clear forenoon: blue sky, white clouds, hardly any haze. */
  noon: {
    sky: ['#2f78b8', '#7fb8d8', '#e4f0dc'],
    sun: '#fffbe6',
    lit: [1.14, 1.06, 0.86],
    ambient: [0.5, 0.5, 0.58],
    fog: '#cfe0d4',
    hill: '#5f8f8a',
    cloud: '#ffffff',
    dark: '#1c2420',
  },
  /** Snow light: pale sky, blue shade. */
  winter: {
    sky: ['#5f7fa4', '#a9bfd0', '#f6e6d4'],
    sun: '#fff4e0',
    lit: [1.12, 0.98, 0.86],
    ambient: [0.48, 0.5, 0.66],
    fog: '#dfe2e6',
    hill: '#8298b4',
    cloud: '#f4f0f0',
    dark: '#1a2030',
  },
} as const satisfies Record<string, HourLight>;

export type Hour = keyof typeof HOURS;
