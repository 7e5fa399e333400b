import { type ReactNode, useId, useRef } from 'react';
import { IconButton } from './IconButton';
import { Backdrop, Overlay, useDialogFocus, useEscape } from './overlay';
import { classNames, MODAL_STYLES } from './styles';

interface ModalProps {
  isOpen: boolean;
  onClose(): void;
  title?: ReactNode;
  children?: ReactNode;
  footer?: ReactNode;
  size?: keyof typeof MODAL_STYLES.sizes;
  showCloseButton?: boolean;
  preventBackdropClose?: boolean;
  overlayClassName?: string;
  containerClassName?: string;
}

/** The plain titled dialog. */
export function Modal({ isOpen, ...dialog }: ModalProps) {
  return isOpen ? <OpenModal {...dialog} /> : null;
}

function OpenModal({
  onClose,
  title,
  children,
  footer,
  size = 'md',
  showCloseButton = true,
  preventBackdropClose = false,
  overlayClassName,
  containerClassName,
}: Omit<ModalProps, 'isOpen'>) {
  const container = useRef<HTMLDivElement>(null);
  const titleId = useId();
  useDialogFocus(true, container, 'panel');
  useEscape(true, onClose);
  const { overlay, backdrop, base, sizes, header, title: heading, body, footer: foot } = MODAL_STYLES;
  return (
    <Overlay
      role="dialog"
      aria-modal="true"
      aria-labelledby={titleId}
      className={classNames(overlay, overlayClassName)}
    >
      <Backdrop onPress={preventBackdropClose ? undefined : onClose} className={backdrop} />
      <div
        ref={container}
        tabIndex={-1}
        className={classNames(base, 'outline-none', sizes[size] ?? sizes.md, containerClassName)}
      >
        <div className={header}>
          <h2 id={titleId} className={heading}>
            {title}
          </h2>
          {showCloseButton && <IconButton icon="X" label="关闭" onClick={onClose} />}
        </div>
        <div className={body}>{children}</div>
        {footer && <div className={foot}>{footer}</div>}
      </div>
    </Overlay>
  );
}
