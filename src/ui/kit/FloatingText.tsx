import { classNames } from './styles';

/** A figure that rises from where the player has clicked. */
export interface ClickFloater {
  /** The time in milliseconds when it was made. */
  id: number;
  /** Viewport pixels. */
  x: number;
  y: number;
  text: string;
  /** A text colour class. */
  color: string;
}

interface FloatingTextProps extends Omit<ClickFloater, 'id'> {
  /** The rise has finished. */
  onComplete(): void;
}

export function FloatingText({ x, y, text, color, onComplete }: FloatingTextProps) {
  return (
    <span
      className={classNames('layer-dialog pointer-events-none fixed animate-float-up text-xl font-bold', color)}
      style={{ left: x, top: y }}
      onAnimationEnd={onComplete}
    >
      {text}
    </span>
  );
}
