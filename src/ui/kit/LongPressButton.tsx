import { type PointerEvent, type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { classNames } from './styles';

/** How long a press must last to count as held. */
export const LONG_PRESS_DURATION_MS = 600;

interface LongPressButtonProps {
  /** A short press, or a key. */
  onClick(): void;
  /** A press that is held; runs while the button is still down. */
  onLongPress(): void;
  disabled?: boolean;
  className?: string;
  title?: string;
  children?: ReactNode;
  /** How long a press must last, in milliseconds. */
  holdFor?: number;
  /** What the button does to the building; both look and behave the same. */
  variant?: 'upgrade' | 'downgrade';
}

export function LongPressButton({
  onClick,
  onLongPress,
  disabled = false,
  className,
  title,
  children,
  holdFor = LONG_PRESS_DURATION_MS,
}: LongPressButtonProps) {
  const [isPressing, setIsPressing] = useState(false);
  const held = useEffectEvent(() => {
    setIsPressing(false);
    if (!disabled) onLongPress();
  });
  useEffect(() => {
    if (!isPressing) return;
    const timer = setTimeout(held, holdFor);
    return () => clearTimeout(timer);
  }, [isPressing, holdFor]);

  const press = (event: PointerEvent) => {
    if (event.button === 0 && !disabled) setIsPressing(true);
  };
  const release = () => {
    if (isPressing && !disabled) onClick();
    setIsPressing(false);
  };
  const abort = () => setIsPressing(false);

  return (
    <button
      type="button"
      disabled={disabled}
      title={title}
      onPointerDown={press}
      onPointerUp={release}
      onPointerLeave={abort}
      onPointerCancel={abort}
      // Keys and assistive technology click without a pointer; a pointer's own click was answered on its release.
      onClick={(event) => event.detail === 0 && onClick()}
      // Held fingers open the browser's menu.
      onContextMenu={(event) => event.preventDefault()}
      className={classNames(
        'relative cursor-pointer touch-manipulation overflow-hidden select-none transition duration-150 disabled:cursor-not-allowed disabled:opacity-50',
        isPressing && 'scale-95 brightness-125',
        className,
      )}
    >
      <span
        aria-hidden="true"
        className={classNames('absolute inset-0 origin-left bg-white/25', isPressing ? 'scale-x-100' : 'scale-x-0')}
        style={{ transition: isPressing ? `scale ${holdFor}ms linear` : undefined }}
      />
      <span className="relative inline-flex items-center justify-center gap-1">{children}</span>
    </button>
  );
}
