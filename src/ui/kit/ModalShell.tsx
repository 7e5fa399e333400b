import type { ReactNode } from 'react';
import { Overlay, type OverlayProps, useScrollLock } from './overlay';
import { classNames } from './styles';

/** The widest a panel gets on a wide screen. */
export const MODAL_SHELL_WIDTHS = {
  sm: 'sm:max-w-[28rem]',
  md: 'sm:max-w-[42rem]',
  lg: 'sm:max-w-[56rem]',
  xl: 'sm:max-w-[72rem]',
  full: '',
} as const;

/** The layout below 640 px. */
const PHONE = {
  sheet: 'max-sm:self-end max-sm:max-h-[92dvh] max-sm:rounded-t-2xl max-sm:border-t-2',
  fullscreen: 'max-sm:h-dvh',
} as const;

interface ModalShellProps extends Pick<OverlayProps, 'callsFor'> {
  isOpen: boolean;
  onClose(): void;
  /** A fixed header and a scrolling body, one under the other. */
  children?: ReactNode;
  size?: keyof typeof MODAL_SHELL_WIDTHS;
  mobileMode?: keyof typeof PHONE;
  className?: string;
  panelClassName?: string;
  closeOnBackdrop?: boolean;
  closeOnEscape?: boolean;
  safeArea?: boolean;
  /** Another level, as `layer-event`. */
  zIndexClass?: string;
  ariaLabel?: string;
}

/** The frame of the large views: centred on wide screens, a sheet or a whole page on phones. */
export function ModalShell({ isOpen, ...shell }: ModalShellProps) {
  return isOpen ? <OpenShell {...shell} /> : null;
}

function OpenShell({
  onClose,
  children,
  size = 'lg',
  mobileMode = 'sheet',
  className,
  panelClassName,
  closeOnBackdrop = true,
  closeOnEscape = true,
  safeArea = true,
  zIndexClass,
  ariaLabel = 'dialog',
  callsFor,
}: Omit<ModalShellProps, 'isOpen'>) {
  useScrollLock();
  return (
    <Overlay
      aria-label={ariaLabel}
      className={classNames('overlay-shell flex items-center justify-center sm:p-4', zIndexClass, className)}
      backdropClassName="bg-black/70 backdrop-blur-sm"
      panelClassName={classNames(
        'glass-solid animate-appear overflow-hidden border-gold/30 shadow-dialog sm:max-h-[90dvh] sm:rounded-2xl sm:border',
        PHONE[mobileMode],
        MODAL_SHELL_WIDTHS[size] ?? MODAL_SHELL_WIDTHS.lg,
        safeArea && 'pb-[env(safe-area-inset-bottom,0px)]',
        panelClassName,
      )}
      onBackdrop={closeOnBackdrop ? onClose : undefined}
      onEscape={closeOnEscape ? onClose : undefined}
      focusesFirst
      callsFor={callsFor}
    >
      {children}
    </Overlay>
  );
}
