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
import { openOverlay } from './overlay-stack';
import { useIsLeaving } from './presence';
import { classNames } from './styles';

/** Where an overlay that is opened from inside another one goes: above it, whatever the level of its kind. */
const InnerOverlays = createContext<HTMLElement | null>(null);

const FOCUSABLE = 'button, [href], input, select, textarea, [tabindex]:not([tabindex="-1"])';

interface OverlayProps extends ComponentProps<'div'> {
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
}

/** What all dialogs stand in: a panel, and the page dimmed and out of reach behind it. */
export function Overlay({
  className,
  panelClassName,
  backdropClassName,
  onBackdrop,
  onEscape,
  focusesFirst = false,
  children,
  ...attributes
}: OverlayProps) {
  const within = use(InnerOverlays) ?? document.body;
  // One element for the overlay's whole life: an overlay opened inside keeps its state when this one is drawn again.
  const [inner] = useState(() => document.createElement('div'));
  const [opener] = useState(() => document.activeElement);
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
    return openOverlay({
      layer: layer.current,
      content: content.current,
      within,
      inner,
      opener,
      takeFocus: () => takeFocus(),
      pressEscape: () => pressEscape(),
    });
  }, [isLeaving, within, inner, opener]);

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
      </InnerOverlays>
    </div>,
    within,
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
