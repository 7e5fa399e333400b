import { type ReactNode, useEffect, useId, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';

interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

const GAP = 8;

/** Above the anchor, below it when there is no room above; never outside the viewport. */
function placeTooltip(anchor: Box, tip: { width: number; height: number }, view: { width: number; height: number }) {
  const above = anchor.top - tip.height - GAP;
  const top = above >= GAP ? above : Math.min(anchor.top + anchor.height + GAP, view.height - tip.height - GAP);
  const left = anchor.left + (anchor.width - tip.width) / 2;
  return { left: Math.max(GAP, Math.min(left, view.width - tip.width - GAP)), top: Math.max(GAP, top) };
}

/** To the right of the anchor, or to its left where the right has no room. */
function placeBeside(anchor: Box, tip: { width: number; height: number }, view: { width: number; height: number }) {
  const right = anchor.left + anchor.width + GAP;
  const left = right + tip.width > view.width ? anchor.left - tip.width - GAP : right;
  return { left: Math.max(0, left), top: Math.max(0, Math.min(anchor.top, view.height - tip.height)) };
}

interface TooltipProps {
  /** More than a plain line; for that the `title` attribute is enough. */
  content: ReactNode;
  children: ReactNode;
  className?: string;
  /** Stands beside a large anchor instead of above it, and only for a mouse: a tap on such a card opens its details. */
  beside?: boolean;
  /** How long a mouse must rest on it, where many lie side by side. */
  delayMs?: number;
}

/** Explains what it wraps: under the pointer, with the keyboard's focus, or after a tap. */
export function Tooltip({ content, children, className = 'inline-flex', beside = false, delayMs = 0 }: TooltipProps) {
  const anchor = useRef<HTMLSpanElement>(null);
  const tip = useRef<HTMLDivElement>(null);
  const id = useId();
  const [isOpen, setIsOpen] = useState(false);
  const opening = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(opening.current), []);

  const enter = () => {
    if (delayMs === 0) setIsOpen(true);
    else opening.current = setTimeout(() => setIsOpen(true), delayMs);
  };
  const leave = () => {
    clearTimeout(opening.current);
    setIsOpen(false);
  };

  useLayoutEffect(() => {
    if (!isOpen || !anchor.current || !tip.current) return;
    const view = { width: document.documentElement.clientWidth, height: window.innerHeight };
    const { left, top } = (beside ? placeBeside : placeTooltip)(
      anchor.current.getBoundingClientRect(),
      tip.current.getBoundingClientRect(),
      view,
    );
    Object.assign(tip.current.style, { left: `${left}px`, top: `${top}px` });
  });

  useEffect(() => {
    if (!isOpen) return;
    const close = (event: Event) => {
      const inside = event.type === 'pointerdown' && anchor.current?.contains(event.target as Node);
      if (!inside) setIsOpen(false);
    };
    const occasions = ['pointerdown', 'scroll', 'keydown'];
    for (const occasion of occasions) window.addEventListener(occasion, close, true);
    return () => {
      for (const occasion of occasions) window.removeEventListener(occasion, close, true);
    };
  }, [isOpen]);

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only watches; what can be pressed lies inside.
    <span
      ref={anchor}
      aria-describedby={isOpen ? id : undefined}
      className={className}
      onPointerEnter={(event) => event.pointerType === 'mouse' && enter()}
      onPointerLeave={(event) => event.pointerType === 'mouse' && leave()}
      onPointerDown={() => clearTimeout(opening.current)}
      onPointerUp={(event) => event.pointerType !== 'mouse' && !beside && setIsOpen(!isOpen)}
      onFocus={(event) => !beside && event.target.matches(':focus-visible') && setIsOpen(true)}
      onBlur={leave}
    >
      {children}
      {isOpen &&
        createPortal(
          <div
            ref={tip}
            id={id}
            role="tooltip"
            className="glass-solid layer-tooltip pointer-events-none fixed top-0 left-0 w-max max-w-72 animate-appear rounded-lg border border-gold/35 px-3 py-2 text-xs text-parchment shadow-dialog"
          >
            {content}
          </div>,
          document.body,
        )}
    </span>
  );
}
