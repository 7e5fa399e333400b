/** Faint vector tiles behind the page, each a motif in its era's colours. */

interface Motif {
  /** The side of the square the motif is drawn in. */
  size: number;
  color: string;
  drawing: string;
}

const MOTIFS = {
  stone: {
    size: 50,
    color: '#d97706',
    drawing:
      '<g fill="#d97706" fill-opacity=".15" stroke="none"><circle cx="10" cy="12" r="1.5"/><circle cx="36" cy="8" r="1"/><circle cx="26" cy="38" r="1.5"/></g><path d="M14 30l6-6M38 24l5 5"/>',
  },
  bronze: {
    size: 60,
    color: '#ea580c',
    drawing: '<path d="M8 24h16v-14M52 36H36v14"/><circle cx="30" cy="30" r="2"/>',
  },
  marble: {
    size: 80,
    color: '#f87171',
    drawing:
      '<path d="M0 20h80M0 40h80M0 60h80M20 0v80M40 0v80M60 0v80" stroke-opacity=".05"/><circle cx="40" cy="40" r="15"/>',
  },
  castle: {
    size: 40,
    color: '#a855f7',
    drawing: '<path d="M0 30h10v10H0zM15 30h10v10H15zM30 30h10v10H30zM5 30v-6M20 30v-6M35 30v-6"/>',
  },
  compass: {
    size: 60,
    color: '#94a3b8',
    drawing:
      '<circle cx="30" cy="30" r="20"/><path d="M30 10v40M10 30h40"/><path d="M30 6l3 7h-6z" fill="#d4a574" fill-opacity=".15" stroke="none"/>',
  },
  book: { size: 50, color: '#f0c14b', drawing: '<path d="M15 10h20v30H15zM19 18h12M19 24h12M19 30h8"/>' },
  gear: {
    size: 60,
    color: '#a1a1aa',
    drawing:
      '<circle cx="30" cy="30" r="12"/><circle cx="30" cy="30" r="4" fill="#a1a1aa" fill-opacity=".12"/><path d="M30 18v-6M30 42v6M18 30h-6M42 30h6" stroke-width="4"/>',
  },
  circuit: {
    size: 50,
    color: '#38bdf8',
    drawing:
      '<path d="M0 25h15M50 25H35M25 0v15M25 50V35"/><circle cx="25" cy="25" r="2"/><path d="M15 23h4v4h-4zM31 23h4v4h-4z" fill="#38bdf8" fill-opacity=".12"/>',
  },
} as const satisfies Record<string, Motif>;

export type PatternName = keyof typeof MOTIFS;

/** A picture of 100 units holds a whole number of motifs: laid side by side it shows no seams. */
function drawTile({ size, color, drawing }: Motif): string {
  const side = 100 / Math.round(100 / size);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="100" height="100"><pattern id="m" width="${side}" height="${side}" patternUnits="userSpaceOnUse" viewBox="0 0 ${size} ${size}"><g fill="none" stroke="${color}" stroke-opacity=".1">${drawing}</g></pattern><rect width="100" height="100" fill="url(#m)"/></svg>`;
}

export const BACKGROUND_PATTERNS = Object.fromEntries(
  Object.entries(MOTIFS).map(([name, motif]) => [name, drawTile(motif)]),
) as Readonly<Record<PatternName, string>>;

/** The picture as an address for the page's styles; an unknown name gives the stone pattern. */
export function getPatternDataUrl(name: string): string {
  const known = Object.hasOwn(BACKGROUND_PATTERNS, name) ? (name as PatternName) : 'stone';
  return `data:image/svg+xml,${encodeURIComponent(BACKGROUND_PATTERNS[known])}`;
}
