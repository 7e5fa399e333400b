/*
 * Shows content in a panel above the page, with an optional header and footer. BottomSheet decides
 * only whether there is a sheet and leaves the rest to OpenSheet, which sits inside Presence so
 * that it can still be drawn while it leaves. Close button, backdrop, Escape and swipe all end in
 * onClose. The sheet holds no open state of its own, so the owner has to answer by setting isOpen
 * to false.
 */
import { type ReactNode, type TouchEvent, useId, useRef } from 'react';
import { IconButton } from './IconButton';
import { Overlay, type OverlayProps } from './overlay';
import { Presence, useIsLeaving } from './presence';
import { classNames } from './styles';

interface BottomSheetProps extends Pick<OverlayProps, 'callsFor'> {
  isOpen: boolean;
  onClose(): void;
  children?: ReactNode;
  title?: ReactNode;
  showHeader?: boolean;
  preventBackdropClose?: boolean;
  showCloseButton?: boolean;
  preventEscapeClose?: boolean;
  /** Buttons that stay in sight below the scrolling content. */
  footer?: ReactNode;
  /** A swipe down closes it too. */
  closesOnSwipe?: boolean;
  /** Classes of the full-screen layer, such as another level: `layer-event`. */
  wrapperClassName?: string;
}

/** It slides away for so long; a second press on its close button must not reach the page behind. */
const LEAVE_MS = 300;
/**
 * The finger has to travel further than this; exactly 60 doesn't close.
 */
const SWIPE_PX = 60;

/** Rises from the bottom edge on narrow screens and stands centred on wide ones. */
export function BottomSheet({ isOpen, ...sheet }: BottomSheetProps) {
  return <Presence leaveMs={LEAVE_MS}>{isOpen && <OpenSheet {...sheet} />}</Presence>;
}

function OpenSheet({
  onClose,
  children,
  title,
  showHeader = true,
  preventBackdropClose = false,
  showCloseButton = true,
  preventEscapeClose = false,
  footer,
  closesOnSwipe = false,
  wrapperClassName,
  callsFor,
}: Omit<BottomSheetProps, 'isOpen'>) {
  // The scrolling box, read at the start of a touch to see whether its content is scrolled.
  const body = useRef<HTMLDivElement>(null);
  // Height at which the current touch began, or null if it can't become a swipe. A ref, since
  // changing it needn't draw anything.
  const touchedAt = useRef<number>(null);
  const titleId = useId();
  // Swaps the entering animations of panel and backdrop for the leaving ones.
  const isLeaving = useIsLeaving();
  // Without closesOnSwipe this is false, and spreading false into the props below adds no
  // handlers.
  const swipe = closesOnSwipe && {
    onTouchStart({ touches, target }: TouchEvent) {
      // Within scrolled content a swipe down scrolls back.
      const scrolls = body.current?.contains(target as Node) && body.current.scrollTop > 0;
      touchedAt.current = scrolls ? null : (touches[0]?.clientY ?? null);
    },
    onTouchEnd({ changedTouches }: TouchEvent) {
      // From 200 to 280 the way is 80, which closes. Without a recorded start, Infinity is
      // subtracted and the result can't exceed SWIPE_PX. An upward swipe is negative and does
      // nothing either.
      const way = (changedTouches[0]?.clientY ?? 0) - (touchedAt.current ?? Number.POSITIVE_INFINITY);
      touchedAt.current = null;
      if (way > SWIPE_PX) onClose();
    },
  };
  // Used in one of two places: in the header's row, or floating over the top right corner, where
  // the content's extra top padding makes room for it.
  const closeButton = showCloseButton && (
    <IconButton
      icon="X"
      label="关闭"
      onClick={onClose}
      className={classNames('rounded-full!', showHeader ? 'bg-white/8' : 'glass-solid absolute top-2 right-3 z-10')}
    />
  );
  // With a header its heading names the dialog; without one only a title that is a plain string
  // can, as aria-label takes no elements.
  return (
    <Overlay
      aria-labelledby={showHeader ? titleId : undefined}
      aria-label={!showHeader && typeof title === 'string' ? title : undefined}
      className={classNames('overlay-sheet flex items-end justify-center lg:items-center', wrapperClassName)}
      backdropClassName={classNames('bg-black/60', isLeaving ? 'animate-vanish' : 'animate-[appear_0.3s]')}
      panelClassName={classNames(
        'glass-solid max-h-[calc(var(--real-viewport-height,100dvh)*0.85)] max-w-[42rem] overflow-hidden rounded-t-2xl border-t-2 border-gold/50 shadow-dialog lg:rounded-2xl lg:border',
        isLeaving ? 'animate-sheet-leave' : 'animate-sheet-enter',
      )}
      onBackdrop={preventBackdropClose ? undefined : onClose}
      onEscape={preventEscapeClose ? undefined : onClose}
      callsFor={callsFor}
      {...swipe}
    >
      {closesOnSwipe && <span className="mx-auto mt-2 h-1 w-10 shrink-0 rounded-full bg-white/25 lg:hidden" />}
      {showHeader ? (
        <div className="flex shrink-0 items-center justify-between gap-3 border-b border-gold/20 px-4 py-3">
          <h2 id={titleId} className="font-display text-xl font-bold text-gold-bright">
            {title}
          </h2>
          {closeButton}
        </div>
      ) : (
        closeButton
      )}
      <div
        ref={body}
        className={classNames(
          'min-h-0 flex-1 overflow-y-auto overscroll-contain p-4 pb-[max(1rem,env(safe-area-inset-bottom))]',
          !showHeader && 'pt-14',
        )}
      >
        {children}
      </div>
      {footer && (
        <div className="flex shrink-0 gap-2 border-t border-gold/20 px-4 pt-3 pb-[max(0.75rem,env(safe-area-inset-bottom))]">
          {footer}
        </div>
      )}
    </Overlay>
  );
}
