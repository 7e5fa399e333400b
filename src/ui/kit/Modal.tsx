/*
 * Shows a titled dialog with an optional footer while isOpen is true. The outer component only
 * decides whether the inner one is mounted; the inner one passes the styles and the ways of
 * closing to Overlay. Closing is the caller's job: onClose has to turn isOpen false.
 */
import { type ReactNode, useId } from 'react';
import { IconButton } from './IconButton';
import { Overlay } from './overlay';
import { classNames, MODAL_STYLES } from './styles';

interface ModalProps {
  isOpen: boolean;
  onClose(): void;
  title?: ReactNode;
  children?: ReactNode;
  footer?: ReactNode;
  size?: keyof typeof MODAL_STYLES.sizes;
  showCloseButton?: boolean;
  closeLabel?: string;
  /**
   * Stops only a press on the backdrop; Escape and the close button still call onClose.
   */
  preventBackdropClose?: boolean;
  overlayClassName?: string;
  containerClassName?: string;
}

/** The plain titled dialog. */
export function Modal({ isOpen, ...dialog }: ModalProps) {
  // Unmounting on close drops any state held inside the dialog, so each opening starts afresh.
  return isOpen ? <OpenModal {...dialog} /> : null;
}

function OpenModal({
  onClose,
  title,
  children,
  footer,
  size = 'md',
  showCloseButton = true,
  closeLabel = '关闭',
  preventBackdropClose = false,
  overlayClassName,
  containerClassName,
}: Omit<ModalProps, 'isOpen'>) {
  const titleId = useId();
  const { overlay, backdrop, base, sizes, header, title: heading, body, footer: foot } = MODAL_STYLES;
  return (
    <Overlay
      aria-labelledby={titleId}
      className={classNames(overlay, overlayClassName)}
      backdropClassName={backdrop}
      panelClassName={classNames(base, sizes[size] ?? sizes.md, containerClassName)}
      onBackdrop={preventBackdropClose ? undefined : onClose}
      onEscape={onClose}
    >
      <div className={header}>
        <h2 id={titleId} className={heading}>
          {title}
        </h2>
        {showCloseButton && <IconButton icon="X" label={closeLabel} onClick={onClose} />}
      </div>
      <div className={body}>{children}</div>
      {footer && <div className={foot}>{footer}</div>}
    </Overlay>
  );
}
