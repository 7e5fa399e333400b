/*
 * Draws the framed panel and the two decorations laid in it, a tiled line pattern and corner
 * marks. Both decorations are absolutely positioned, ignore the pointer and are hidden from screen
 * readers, so they need a positioned parent and leave the content usable. Their strokes follow the
 * current text colour.
 */
import type { ReactNode } from 'react';
import { classNames } from './styles';

/** A faint meander over the whole of its parent, in the current text colour. */
export function AncientPattern({ opacity = 0.03, className }: { opacity?: number; className?: string }) {
  // The tile is measured in user units and the svg has no viewBox, so a larger parent gets more
  // tiles, not bigger ones: 300 by 200 pixels shows 3 × 2 = 6.
  return (
    <svg
      aria-hidden="true"
      className={classNames('pointer-events-none absolute inset-0 size-full', className)}
      style={{ opacity }}
    >
      <pattern id="ancient-pattern" width="100" height="100" patternUnits="userSpaceOnUse">
        <path
          d="M0 20 L20 20 L20 0 M40 0 L40 20 L60 20 M60 40 L40 40 L40 60 M20 60 L20 40 L0 40"
          fill="none"
          stroke="currentColor"
          opacity="0.5"
        />
        <g fill="currentColor" opacity="0.3">
          <circle cx="10" cy="10" r="1" />
          <circle cx="50" cy="50" r="1" />
          <circle cx="90" cy="90" r="1" />
        </g>
        <path d="M0 0 L20 20 M80 80 L100 100" stroke="currentColor" strokeWidth="0.5" opacity="0.2" />
      </pattern>
      <rect width="100%" height="100%" fill="url(#ancient-pattern)" />
    </svg>
  );
}

/**
 * The mark is drawn once, for the top left, and turned for the others: a quarter turn clockwise
 * fits the top right, a half turn the bottom right. The panel also loops over these keys, so an
 * entry added here appears on every panel.
 */
const CORNERS = {
  'top-left': 'top-0 left-0',
  'top-right': 'top-0 right-0 rotate-90',
  'bottom-left': 'bottom-0 left-0 -rotate-90',
  'bottom-right': 'right-0 bottom-0 rotate-180',
} as const;
type Corner = keyof typeof CORNERS;

interface CornerOrnamentProps {
  position?: Corner;
  /**
   * Scales the strokes too, as the viewBox stays at 24: at size 48 the 1.5 line is 3 pixels wide.
   */
  size?: number;
  className?: string;
}

export function CornerOrnament({ position = 'top-left', size = 24, className }: CornerOrnamentProps) {
  return (
    <svg
      aria-hidden="true"
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke="currentColor"
      strokeLinecap="round"
      className={classNames('pointer-events-none absolute', CORNERS[position], className)}
    >
      <path d="M2 2 L8 2 M2 2 L2 8 M2 2 L6 6" strokeWidth="1.5" opacity="0.6" />
      <path d="M1 1 L1 10 M1 1 L10 1" strokeWidth="0.5" opacity="0.3" />
    </svg>
  );
}

const SURFACES = { ancient: 'glass-ancient', epic: 'glass-epic', monument: 'glass-monument' } as const;

interface OrnamentedPanelProps {
  children?: ReactNode;
  className?: string;
  variant?: keyof typeof SURFACES;
  /** Seconds before it comes in. */
  delay?: number;
  /** The name by which the tutorial finds it. */
  mark?: string;
}

/** The framed panel of the side columns. */
export function OrnamentedPanel({ children, className, variant = 'ancient', delay = 0, mark }: OrnamentedPanelProps) {
  // The box is relative to hold the ornaments in its corners. The content's wrapper is relative as
  // well and comes last, so it paints above the pattern.
  return (
    <div
      data-tutorial={mark}
      className={classNames(
        'relative animate-rise rounded-xl border border-gold/15 p-4 shadow-card transition duration-300 hover:scale-101 hover:shadow-[0_10px_30px_rgb(0_0_0/0.5)]',
        SURFACES[variant],
        className,
      )}
      style={{ animationDelay: `${delay}s` }}
    >
      {(Object.keys(CORNERS) as Corner[]).map((corner) => (
        <CornerOrnament key={corner} position={corner} className="text-amber-400/60" />
      ))}
      <AncientPattern opacity={0.02} />
      <div className="relative flex min-h-0 flex-1 flex-col">{children}</div>
    </div>
  );
}
