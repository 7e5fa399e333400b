import { type ComponentProps, createContext, type RefObject, use, useEffect, useEffectEvent, useState } from 'react';
import { createPortal } from 'react-dom';
import { classNames } from './styles';

/** Where an overlay that is opened from inside another one goes: above it, whatever the level of its kind. */
const InnerOverlays = createContext<HTMLElement | null>(null);

/** A layer over the whole viewport. */
export function Overlay({ className, children, ...attributes }: ComponentProps<'div'>) {
  const container = use(InnerOverlays) ?? document.body;
  // One element for the overlay's whole life: an overlay opened inside keeps its state when this one is drawn again.
  const [inner] = useState(() => {
    const element = document.createElement('div');
    return { element, attach: (layer: HTMLElement | null) => void layer?.append(element) };
  });
  return createPortal(
    <div ref={inner.attach} className={classNames('fixed inset-0', className)} {...attributes}>
      <InnerOverlays value={inner.element}>{children}</InnerOverlays>
    </div>,
    container,
  );
}

interface BackdropProps {
  /** Without it a press does nothing. */
  onPress: (() => void) | undefined;
  className?: string;
}

/** What dims the page. For pointers only: the keyboard has Escape and the close button. */
export function Backdrop({ onPress, className }: BackdropProps) {
  return (
    <button
      type="button"
      tabIndex={-1}
      aria-hidden="true"
      onClick={onPress}
      className={classNames('absolute inset-0 size-full cursor-default', className)}
    />
  );
}

/** What an Escape does in each open overlay, the newest last. */
const escapes: (() => void)[] = [];

function pressEscape(event: KeyboardEvent): void {
  if (event.key === 'Escape') escapes.at(-1)?.();
}

/** Escape belongs to the overlay that was opened last. One that may not be closed by it keeps it all the same. */
export function useEscape(closes: boolean, onEscape: () => void, isOpen = true): void {
  const press = useEffectEvent(() => {
    if (closes) onEscape();
  });
  useEffect(() => {
    if (!isOpen) return;
    const own = () => press();
    if (escapes.length === 0) document.addEventListener('keydown', pressEscape);
    escapes.push(own);
    return () => {
      escapes.splice(escapes.indexOf(own), 1);
      if (escapes.length === 0) document.removeEventListener('keydown', pressEscape);
    };
  }, [isOpen]);
}

const FOCUSABLE = 'button, [href], input, select, textarea, [tabindex]:not([tabindex="-1"])';

/** Takes the focus into an opened dialog, and back to where it was when the dialog closes. */
export function useDialogFocus(open: boolean, panel: RefObject<HTMLElement | null>, target: 'panel' | 'first'): void {
  useEffect(() => {
    if (!open) return;
    const before = document.activeElement;
    const first = target === 'first' ? panel.current?.querySelector<HTMLElement>(FOCUSABLE) : panel.current;
    // A field that asked for the focus itself keeps it.
    if (!panel.current?.contains(before)) first?.focus({ preventScroll: true });
    return () => {
      if (before instanceof HTMLElement && before.isConnected) before.focus({ preventScroll: true });
    };
  }, [open, panel, target]);
}

let scrollLocks = 0;
let overflowBefore = '';

/** Holds the page behind still. Several dialogs may hold it at once: only the last one to close lets it go. */
export function useScrollLock(active: boolean): void {
  useEffect(() => {
    if (!active) return;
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
  }, [active]);
}
