import { AnimatePresence, motion, useIsPresent } from 'motion/react';
import { type ReactNode, type TouchEvent, useId, useRef } from 'react';
import { IconButton } from './IconButton';
import { Backdrop, Overlay, useDialogFocus, useEscape } from './overlay';
import { classNames } from './styles';

interface BottomSheetProps {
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
  /** Classes of the full-screen layer, such as another level: `layer-stop`. */
  wrapperClassName?: string;
}

/** Rises from the bottom edge on narrow screens and stands centred on wide ones. */
export function BottomSheet({ isOpen, ...sheet }: BottomSheetProps) {
  return <AnimatePresence>{isOpen && <OpenSheet {...sheet} />}</AnimatePresence>;
}

const SWIPE_PX = 60;
const SPRING = { type: 'spring', damping: 25, stiffness: 300 } as const;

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
}: Omit<BottomSheetProps, 'isOpen'>) {
  const panel = useRef<HTMLDivElement>(null);
  const body = useRef<HTMLDivElement>(null);
  const touchedAt = useRef<number>(null);
  const titleId = useId();
  // A sheet that slides away has given the key back already.
  useEscape(!preventEscapeClose, onClose, useIsPresent());
  useDialogFocus(true, panel, 'panel');
  const swipe = closesOnSwipe && {
    onTouchStart({ touches, target }: TouchEvent) {
      // Within scrolled content a swipe down scrolls back.
      const scrolls = body.current?.contains(target as Node) && body.current.scrollTop > 0;
      touchedAt.current = scrolls ? null : (touches[0]?.clientY ?? null);
    },
    onTouchEnd({ changedTouches }: TouchEvent) {
      const way = (changedTouches[0]?.clientY ?? 0) - (touchedAt.current ?? Number.POSITIVE_INFINITY);
      touchedAt.current = null;
      if (way > SWIPE_PX) onClose();
    },
  };
  const closeButton = showCloseButton && (
    <IconButton
      icon="X"
      label="关闭"
      onClick={onClose}
      className={classNames('rounded-full', showHeader ? 'bg-white/8' : 'glass-solid absolute top-2 right-3 z-10')}
    />
  );
  return (
    <Overlay
      role="dialog"
      aria-modal="true"
      aria-labelledby={showHeader ? titleId : undefined}
      aria-label={!showHeader && typeof title === 'string' ? title : undefined}
      className={classNames('overlay-sheet flex items-end justify-center lg:items-center', wrapperClassName)}
    >
      <motion.div
        className="absolute inset-0"
        initial={{ opacity: 0 }}
        animate={{ opacity: 1 }}
        exit={{ opacity: 0 }}
        transition={{ duration: 0.3 }}
      >
        <Backdrop onPress={preventBackdropClose ? undefined : onClose} className="bg-black/60" />
      </motion.div>
      <motion.div
        ref={panel}
        tabIndex={-1}
        className="glass-solid relative flex max-h-[calc(var(--real-viewport-height,100dvh)*0.85)] w-full max-w-[42rem] flex-col overflow-hidden rounded-t-2xl border-t-2 border-gold/50 shadow-dialog outline-none lg:rounded-2xl lg:border"
        initial={{ y: '100%', opacity: 0 }}
        animate={{ y: 0, opacity: 1 }}
        exit={{ y: '100%', opacity: 0 }}
        transition={SPRING}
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
      </motion.div>
    </Overlay>
  );
}
