/** The look of the plain controls, by control, variant and size. */

/** Joins class lists, leaving out those that a condition has switched off. */
export function classNames(...lists: (string | false | null | undefined)[]): string {
  // Empty strings go as well, such as the `none` padding of a card. Classes that contradict each
  // other are all kept: the order in the stylesheet decides between them, not the order of the
  // arguments.
  return lists.filter(Boolean).join(' ');
}

/**
 * A button is put together from `base`, one size and one variant. The border's width is in `base`
 * and the variants only colour it, so `quiet` with its transparent border is as large as the
 * others. Write class names out in full: Tailwind finds them by reading the source text and makes
 * no CSS for names joined from pieces.
 */
export const BUTTON_STYLES = {
  base: 'inline-flex shrink-0 cursor-pointer select-none items-center justify-center gap-1.5 rounded-lg border font-semibold whitespace-nowrap transition duration-300 active:scale-95',
  sizes: {
    xs: 'min-h-8 px-2.5 text-xs',
    sm: 'min-h-10 px-3 text-sm',
    md: 'min-h-11 px-4 text-sm',
    lg: 'min-h-12 px-6 text-base',
  },
  variants: {
    // Only what can be pressed is gold.
    primary:
      'glass-epic border-gold/70 text-gold-bright shadow-card inset-shadow-[0_-14px_18px_-8px] inset-shadow-gold/35 hover:border-gold-bright hover:shadow-glow hover:brightness-125 disabled:border-stone-400/60 disabled:text-parchment disabled:inset-shadow-none',
    secondary: 'glass-ancient border-stone-500/60 text-parchment hover:border-stone-400 hover:bg-white/10',
    success: 'glass-ancient border-gain/50 text-gain hover:bg-gain/15',
    warning: 'glass-ancient border-warn/50 text-warn hover:bg-warn/15',
    danger: 'glass-ancient border-loss/50 text-loss hover:bg-loss/15',
    // Figures of the status bar that lead to more.
    plain: 'border-white/10 bg-ink/45 text-parchment hover:border-gold/50 hover:bg-ink/70',
    ghost: 'border-gold/20 bg-transparent text-gold hover:border-gold/50 hover:bg-gold/10',
    // What is rarely wanted and stands beside what often is.
    quiet: 'border-transparent bg-transparent text-caption hover:bg-white/10 hover:text-parchment',
  },
  disabled: 'pointer-events-none cursor-not-allowed opacity-50',
} as const;

/**
 * `base` brings the transition but no change under the pointer; that comes only with `hover`. It
 * carries no padding either, so one of the `padding` entries has to be added where the content
 * needs room.
 */
export const CARD_STYLES = {
  base: 'rounded-xl border transition duration-300',
  variants: {
    default: 'glass-ancient border-gold/15 shadow-card',
    epic: 'glass-epic border-gold/35 shadow-card',
    monument: 'glass-monument border-gold/60 shadow-dialog',
    flat: 'border-stone-400/12 bg-ink/50',
    // Where something may come to stand.
    plot: 'border-dashed border-stone-400/35 bg-ink/25',
  },
  hover: 'hover:border-gold/70 hover:shadow-glow',
  padding: { none: '', sm: 'p-3', md: 'p-4', lg: 'p-6' },
} as const;

/**
 * `overlay`, `backdrop` and `base` fit the three class names that `Overlay` takes.
 * `overlay-dialog` names the level, which `openOverlay` reads as the computed `z-index`. The panel
 * is a column of at most 90% of the screen's height: header and footer keep their size, and the
 * body takes the rest and scrolls. `overscroll-contain` keeps that scrolling from passing on to
 * what lies behind.
 */
export const MODAL_STYLES = {
  overlay: 'overlay-dialog flex items-center justify-center p-4',
  backdrop: 'bg-ink/80 backdrop-blur-sm',
  base: 'glass-solid max-h-[90dvh] rounded-2xl border border-gold/40 shadow-dialog animate-appear',
  sizes: { sm: 'max-w-[28rem]', md: 'max-w-[42rem]', lg: 'max-w-[56rem]', xl: 'max-w-[72rem]' },
  header: 'flex shrink-0 items-center justify-between gap-3 border-b border-gold/20 px-4 py-3 sm:px-6',
  title: 'font-display text-lg font-bold text-gold-bright',
  body: 'min-h-0 flex-1 overflow-x-hidden overflow-y-auto overscroll-contain p-4 sm:px-6',
  footer: 'flex shrink-0 flex-wrap justify-end gap-2 border-t border-gold/20 px-4 py-3 sm:px-6',
  closeButton:
    'inline-flex size-10 shrink-0 cursor-pointer items-center justify-center rounded-lg text-caption transition hover:bg-gold/15 hover:text-gold-bright',
} as const;

/**
 * The ring and the border colour stand in for the outline that is taken away; without them the
 * focus could not be seen. `disabled` changes only the look, so the control needs its own
 * attribute to refuse input.
 */
export const INPUT_STYLES = {
  base: 'glass-ancient w-full rounded-lg border border-gold/25 px-3 py-2 text-parchment transition placeholder:text-caption/70 focus:border-gold/80 focus:ring-2 focus:ring-gold/35 focus:outline-none',
  sizes: { sm: 'min-h-10 text-sm', md: 'min-h-11 text-base', lg: 'min-h-12 text-lg' },
  disabled: 'cursor-not-allowed opacity-50',
} as const;

/**
 * Each variant sets border, fill and text colour together, as `base` has none of them. A new
 * variant needs all three.
 */
export const BADGE_STYLES = {
  base: 'inline-flex items-center gap-1 rounded-full border px-2 py-0.5 text-xs font-semibold whitespace-nowrap',
  variants: {
    default: 'border-stone-400/40 bg-stone-400/15 text-stone-200',
    primary: 'border-gold/45 bg-gold/15 text-gold-bright',
    success: 'border-gain/40 bg-gain/15 text-gain',
    warning: 'border-warn/40 bg-warn/15 text-warn',
    danger: 'border-loss/40 bg-loss/15 text-loss',
    info: 'border-info/40 bg-info/15 text-info',
  },
} as const;

/**
 * A tab takes either `active` or `inactive`, never both, since they set the same properties. The
 * transparent border of a closed tab holds the place of the coloured one, so nothing shifts on a
 * change. The negative outline offset draws the focus outline inside the tab, where the scrolling
 * container cannot cut it off.
 */
export const TABS_STYLES = {
  container: 'flex gap-1 overflow-x-auto border-b border-era-border [scrollbar-width:none] sm:gap-2',
  tab: 'inline-flex min-h-11 flex-1 cursor-pointer items-center justify-center gap-1.5 border-b-2 px-3 py-2 text-center text-sm font-semibold transition duration-200 max-sm:min-w-19 -outline-offset-2',
  inactive: 'border-transparent text-era-text/70 hover:border-era-border hover:text-accent-words',
  // A raised plate: one era's accent colour is the grey of the closed tabs.
  active: 'rounded-t-lg border-accent bg-accent/15 text-accent-words',
} as const;

/** The text colours of judgement: each means the same on every screen. */
export const TONES = {
  gain: 'text-gain',
  loss: 'text-loss',
  warn: 'text-warn',
  info: 'text-info',
  gold: 'text-gold-bright',
  plain: 'text-white',
  muted: 'text-caption',
} as const;
/**
 * Derived from the table, so a new tone is accepted as soon as it has a colour, and a removed one
 * fails to compile wherever it is still used by name.
 */
export type Tone = keyof typeof TONES;
