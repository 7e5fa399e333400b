import {
  type ComponentProps,
  createContext,
  use,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { createPortal } from 'react-dom';
import { Icon } from './Icon';
import { openOverlay, useTopOverlay } from './overlay-stack';
import { useIsLeaving } from './presence';
import { classNames } from './styles';

/** Where an overlay that is opened from inside another one goes: above it, whatever the level of its kind. */
const InnerOverlays = createContext<HTMLElement | null>(null);

const FOCUSABLE = 'button, [href], input, select, textarea, [tabindex]:not([tabindex="-1"])';

export interface OverlayProps extends ComponentProps<'div'> {
  /** The level, and where the panel stands: `overlay-sheet flex items-end`. */
  className: string;
  panelClassName: string;
  backdropClassName: string;
  /** A press beside the panel; without it such a press does nothing. */
  onBackdrop: (() => void) | undefined;
  /** Without it the key does nothing, neither here nor in what lies behind. */
  onEscape: (() => void) | undefined;
  /** The focus goes to the first control instead of the panel. */
  focusesFirst?: boolean;
  /** The game waits for an answer here: says so while another overlay covers this one. A press brings it to the top. */
  callsFor?: string;
}

/** What all dialogs stand in: a panel, and the page dimmed and out of reach behind it. */
export function Overlay({
  className,
  panelClassName,
  backdropClassName,
  onBackdrop,
  onEscape,
  focusesFirst = false,
  callsFor,
  children,
  ...attributes
}: OverlayProps) {
  const within = use(InnerOverlays) ?? document.body;
  // One element for the overlay's whole life: an overlay opened inside keeps its state when this one is drawn again.
  const [inner] = useState(() => document.createElement('div'));
  const [opener] = useState(() => document.activeElement);
  const [isCalled, setIsCalled] = useState(false);
  const layer = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const panel = useRef<HTMLDivElement>(null);
  const isLeaving = useIsLeaving();

  const takeFocus = useEffectEvent(() => {
    const target = focusesFirst ? panel.current?.querySelector<HTMLElement>(FOCUSABLE) : panel.current;
    target?.focus({ preventScroll: true });
  });
  const pressEscape = useEffectEvent(() => onEscape?.());
  useLayoutEffect(() => layer.current?.append(inner), [inner]);
  useEffect(() => {
    if (isLeaving || !layer.current || !content.current) return;
    if (isCalled) layer.current.style.zIndex = 'var(--layer-called)';
    return openOverlay({
      layer: layer.current,
      content: content.current,
      within,
      inner,
      opener,
      takeFocus: () => takeFocus(),
      pressEscape: () => pressEscape(),
    });
  }, [isLeaving, isCalled, within, inner, opener]);

  return createPortal(
    <div ref={layer} role="dialog" aria-modal="true" className={classNames('fixed inset-0', className)} {...attributes}>
      <InnerOverlays value={inner}>
        <div ref={content} className="contents">
          {/* For pointers only: the keyboard has Escape and the close button. */}
          <button
            type="button"
            tabIndex={-1}
            aria-hidden="true"
            onClick={onBackdrop}
            className={classNames('absolute inset-0 size-full cursor-default', backdropClassName)}
          />
          <div
            ref={panel}
            tabIndex={-1}
            className={classNames('relative flex w-full flex-col outline-none', panelClassName)}
          >
            {children}
          </div>
        </div>
        {callsFor && !isLeaving && <Call text={callsFor} inner={inner} onPress={() => setIsCalled(true)} />}
      </InnerOverlays>
    </div>,
    within,
  );
}

/** At the upper edge, where every dialog leaves room or has its title: the close button stays free. */
function Call({ text, inner, onPress }: { text: string; inner: HTMLElement; onPress(): void }) {
  const isCovered = useTopOverlay((top) => top !== undefined && !inner.contains(top));
  if (!isCovered) return null;
  return createPortal(
    <button
      type="button"
      onClick={onPress}
      className="glass-solid layer-tooltip fixed top-1 left-1/2 flex min-h-10 max-w-[calc(100%-7.5rem)] -translate-x-1/2 animate-drop cursor-pointer items-center gap-2 rounded-full border border-loss px-3 text-sm font-semibold text-loss shadow-dialog hover:brightness-125"
    >
      <Icon name="AlertTriangle" size={16} className="shrink-0" />
      <span className="truncate">{text}</span>
    </button>,
    document.body,
  );
}

let scrollLocks = 0;
let overflowBefore = '';

/** Holds the page behind still. Several dialogs may hold it at once: only the last one to close lets it go. */
export function useScrollLock(): void {
  useEffect(() => {
    const { style } = document.body;
    if (scrollLocks === 0) {
      overflowBefore = style.overflow;
      style.overflow = 'hidden';
    }
    scrollLocks += 1;
    return () => {
      scrollLocks -= 1;
      if (scrollLocks === 0) style.overflow = overflowBefore;
    };
  }, []);
}
