/*
 * Holds the looks of ten eras and puts one of them on the page. The first is written out, while
 * the other nine are computed from four colours each, once, when the module loads. A lookup by era
 * id feeds both ways out: custom properties on the root element, and the body's background and
 * text colour along with the browser bar's. Nothing is undone when the era changes, since the next
 * one writes over the same properties.
 */
import { useLayoutEffect } from 'react';
import { getPatternDataUrl, type PatternName } from './epoch-patterns';

/**
 * Colours are finished CSS text in mixed notation: secondaryColor is hex in the first era and
 * rgba() in the derived ones, so it can't be handed to parse. The contrast test needs textColor,
 * accentColor and bgColor as six-digit hex.
 */
export interface EpochTheme {
  name: string;
  primaryColor: string;
  secondaryColor: string;
  accentColor: string;
  bgGradient: string;
  bgColor: string;
  surfaceColor: string;
  surfaceAltColor: string;
  surfaceMutedColor: string;
  surfaceTranslucent: string;
  textColor: string;
  textMutedColor: string;
  borderColor: string;
  glowColor: string;
  metalHighlight: string;
  shadowDepth: string;
  bgPattern: PatternName;
  atmosphere: string;
  icon: string;
}

/** What an era decides; the rest of its colours follow from the four. */
interface EraColors extends Pick<EpochTheme, 'name' | 'icon' | 'bgPattern' | 'atmosphere'> {
  /**
   * This and the three below must be written as "#rrggbb", for parse reads fixed places.
   */
  primary: string;
  accent: string;
  ground: string;
  text: string;
}

type Rgb = [red: number, green: number, blue: number];

/**
 * Takes two digits each from places 1, 3 and 5: "#d97706" gives 217, 119, 6. A short "#fff" or an
 * rgba() text would yield NaN.
 */
const parse = (hex: string): Rgb => [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16)) as Rgb;
/**
 * Rounding waits until here, because mix hands on fractions.
 */
const rgba = (color: Rgb, opacity: number): string => `rgba(${color.map(Math.round).join(', ')}, ${opacity})`;

/** Some of the era's main colour in its ground: panels are the ground, lit by the era. */
function mix(ground: string, color: string, share: number): Rgb {
  const into = parse(color);
  // A share of 0 leaves the ground as it is, 1 gives the colour itself. With ground #1c1410,
  // colour #ea580c and share 0.1, red is 28 + (234 - 28) * 0.1 = 48.6, and the whole comes out as
  // rgba(49, 27, 16, 1).
  return parse(ground).map((part, at) => part + ((into[at] ?? 0) - part) * share) as Rgb;
}

/**
 * What isn't a colour passes through unchanged in "own". The second colour is the main one mixed
 * into black, so 65% of its strength remains: #ea580c becomes rgba(152, 57, 8, 1).
 */
function deriveTheme({ primary, accent, ground, text, ...own }: EraColors): EpochTheme {
  // Opacity 1 keeps the gradient opaque from end to end, as its two outer stops are the plain
  // ground.
  const lighter = rgba(mix(ground, primary, 0.1), 1);
  return {
    ...own,
    primaryColor: primary,
    secondaryColor: rgba(mix('#000000', primary, 0.65), 1),
    accentColor: accent,
    bgGradient: `linear-gradient(135deg, ${ground} 0%, ${lighter} 50%, ${ground} 100%)`,
    bgColor: ground,
    surfaceColor: rgba(mix(ground, primary, 0.04), 0.92),
    surfaceAltColor: rgba(mix(ground, primary, 0.18), 0.85),
    surfaceMutedColor: rgba(mix(ground, primary, 0.03), 0.7),
    surfaceTranslucent: rgba(mix(ground, primary, 0.03), 0.55),
    textColor: text,
    textMutedColor: rgba(parse(text), 0.75),
    borderColor: rgba(parse(primary), 0.5),
    glowColor: rgba(parse(primary), 0.5),
    metalHighlight: rgba(parse(accent), 0.3),
    shadowDepth: `0 4px 12px rgba(0, 0, 0, 0.5), 0 2px 6px ${rgba(parse(primary), 0.3)}`,
  };
}

/** An era's id is its place in the list. */
export const EPOCH_THEMES: readonly EpochTheme[] = [
  {
    name: '石器时代',
    icon: '🪨',
    bgPattern: 'stone',
    atmosphere: 'primitive',
    primaryColor: '#d97706',
    secondaryColor: '#92400e',
    accentColor: '#fbbf24',
    bgGradient: 'linear-gradient(135deg, #1a1410 0%, #2c1810 50%, #1a1410 100%)',
    bgColor: '#1a1410',
    surfaceColor: 'rgba(34, 24, 14, 0.92)',
    surfaceAltColor: 'rgba(61, 36, 21, 0.85)',
    surfaceMutedColor: 'rgba(32, 22, 14, 0.7)',
    surfaceTranslucent: 'rgba(32, 22, 14, 0.55)',
    textColor: '#fef3c7',
    textMutedColor: 'rgba(254, 243, 199, 0.7)',
    borderColor: 'rgba(217, 119, 6, 0.4)',
    glowColor: 'rgba(217, 119, 6, 0.5)',
    metalHighlight: 'rgba(251, 191, 36, 0.3)',
    shadowDepth: '0 4px 12px rgba(0, 0, 0, 0.5), 0 2px 6px rgba(217, 119, 6, 0.3)',
  },
  ...(
    [
      ['青铜时代', '⚱️', 'bronze', 'ancient', '#ea580c', '#fb923c', '#1c1410', '#fed7aa'],
      ['古典时代', '🏛️', 'marble', 'classical', '#dc2626', '#f87171', '#1a1010', '#fecaca'],
      ['封建时代', '🏰', 'castle', 'medieval', '#6b21a8', '#a855f7', '#14101a', '#f3e8ff'],
      ['探索时代', '🧭', 'compass', 'exploration', '#1e3a5f', '#d4a574', '#0c1420', '#e2e8f0'],
      ['启蒙时代', '📚', 'book', 'enlightenment', '#b8860b', '#f0c14b', '#1a1612', '#fdf6e3'],
      ['蒸汽时代', '⚙️', 'gear', 'industrial', '#52525b', '#a1a1aa', '#18181b', '#e4e4e7'],
      ['电气时代', '⚡', 'circuit', 'electric', '#0284c7', '#38bdf8', '#0c1a26', '#bae6fd'],
      ['原子时代', '☢️', 'circuit', 'atomic', '#7c3aed', '#a78bfa', '#130d1e', '#ede9fe'],
      ['信息时代', '💻', 'circuit', 'information', '#0891b2', '#22d3ee', '#0f1419', '#cffafe'],
    ] as const
  ).map(([name, icon, bgPattern, atmosphere, primary, accent, ground, text]) =>
    deriveTheme({ name, icon, bgPattern, atmosphere, primary, accent, ground, text }),
  ),
];

/** An era that doesn't exist looks like the first. */
export function getEpochTheme(epoch: number): EpochTheme {
  // An id of -1, 12 or 2.5 finds nothing in the list and falls through to the first era.
  return EPOCH_THEMES[epoch] ?? (EPOCH_THEMES[0] as EpochTheme);
}

/** Every screen takes its colours from these; `ui/kit/tokens.css` gives them their class names. */
export function applyThemeVariables(epoch: number): void {
  const theme = getEpochTheme(epoch);
  // Each key ends up in a property name, "text-muted" as --theme-text-muted, so renaming one
  // breaks the styles that read it.
  const variables = {
    primary: theme.primaryColor,
    secondary: theme.secondaryColor,
    accent: theme.accentColor,
    text: theme.textColor,
    'text-muted': theme.textMutedColor,
    border: theme.borderColor,
    highlight: theme.metalHighlight,
    glow: theme.glowColor,
    'bg-gradient': theme.bgGradient,
    bg: theme.bgColor,
    surface: theme.surfaceColor,
    'surface-alt': theme.surfaceAltColor,
    'surface-muted': theme.surfaceMutedColor,
    'surface-trans': theme.surfaceTranslucent,
    shadow: theme.shadowDepth,
  };
  for (const [name, value] of Object.entries(variables)) {
    // Set on the root element, the values are inherited by the whole page. The names are the same
    // for each era, so none of the previous one's stay behind.
    document.documentElement.style.setProperty(`--theme-${name}`, value);
  }
}

/** Gives the whole page the look of the era. */
export function useEpochTheme(epoch: number): EpochTheme {
  // A layout effect runs before the browser paints, so the new era's screen isn't first shown in
  // the old colours.
  useLayoutEffect(() => {
    applyThemeVariables(epoch);
    const { bgPattern, bgGradient, bgColor, textColor, primaryColor } = getEpochTheme(epoch);
    // Sizes pair with images in order: 100px fits the pattern's tile, cover the gradient. The
    // double quotes around the address are needed, because encodeURIComponent leaves the brackets
    // of the drawing's own url(#m) as they are, and those would end an unquoted one.
    Object.assign(document.body.style, {
      // The pattern first: the gradient is opaque.
      backgroundImage: `url("${getPatternDataUrl(bgPattern)}"), ${bgGradient}`,
      backgroundSize: '100px 100px, cover',
      backgroundAttachment: 'fixed',
      backgroundColor: bgColor,
      color: textColor,
    });
    // The browser's own bar on a phone.
    document.querySelector('meta[name="theme-color"]')?.setAttribute('content', primaryColor);
  }, [epoch]);
  // This is the object from the list itself, shared by all callers: don't change it.
  return getEpochTheme(epoch);
}
