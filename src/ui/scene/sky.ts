// The sky over the realm at each time of its day: 0 is midnight, 0.5 noon.

/** One day and night of the picture. */
export const DAY_MS = 25_000;
/** The hour of a picture that stands still. */
export const MORNING = 0.35;

type Colour = readonly [red: number, green: number, blue: number];

interface Sky {
  top: Colour;
  bottom: Colour;
  /** How clearly they shine. */
  stars: number;
}

export function getSky(phase: number): Sky {
  if (phase < 0.25) {
    const dawn = phase / 0.25;
    return {
      top: [20 + 100 * dawn, 30 + 120 * dawn, 60 + 130 * dawn],
      bottom: [40 + 120 * dawn, 60 + 140 * dawn, 100 + 135 * dawn],
      stars: Math.max(0, 1 - 2 * dawn),
    };
  }
  if (phase < 0.75) return { top: [79, 195, 247], bottom: [179, 229, 252], stars: 0 };
  const dusk = (phase - 0.75) / 0.25;
  return {
    top: [35 - 10 * dusk, 45 - 20 * dusk, 120 - 60 * dusk],
    bottom: [10, 10, 30],
    stars: Math.min(1, 2 * dusk),
  };
}

export const getCloudColour = (phase: number): string =>
  phase < 0.25 ? '#ffccbc' : phase < 0.75 ? '#ffffff' : '#546e7a';

const FADE_MS = 3000;
const FADE_STEPS = 20;

/** Where the sky's colours change at once, they fade over: each is the mean of what it was in the last seconds. */
export function getFadingSky(phase: number): { top: string; bottom: string; stars: number } {
  const step = FADE_MS / DAY_MS / FADE_STEPS;
  const skies = Array.from({ length: FADE_STEPS }, (_, at) => getSky((phase - at * step + 1) % 1));
  const mix = (part: 'top' | 'bottom'): string => {
    const channels = ([0, 1, 2] as const).map((channel) => skies.reduce((sum, sky) => sum + sky[part][channel], 0));
    return `rgb(${channels.map((sum) => Math.round(sum / FADE_STEPS)).join(',')})`;
  };
  return { top: mix('top'), bottom: mix('bottom'), stars: getSky(phase).stars };
}

/** How far down the picture the ground begins. */
export const HORIZON = 85;

const SUNRISE = 0.2;
const MOONRISE = 0.7;

/** Whether the sky has its daylight colours. */
export const isDay = (phase: number): boolean => phase >= 0.25 && phase < 0.75;
export const isNight = (phase: number): boolean => phase > MOONRISE || phase < SUNRISE;

export const placeSun = (phase: number) => placeSkyBody(phase, SUNRISE);
export const placeMoon = (phase: number) => placeSkyBody(phase < 0.5 ? phase + 1 : phase, MOONRISE);

/** Sun and moon rise on the left and set on the right. */
function placeSkyBody(phase: number, rise: number) {
  const way = (phase - rise) / 0.6;
  const y = 110 - 100 * Math.sin(way * Math.PI);
  return { x: 20 + way * 160, y, opacity: y < 110 ? 1 : y < 130 ? 0.5 : 0 };
}
