/*
 * Draws the stars, badges and coloured lines from which the ideology views are put together. The
 * pieces hold no state: wording comes from the formatter and condition helpers, and they add
 * colour, icon and layout. The list pieces return bare arrays of paragraphs, so an empty list
 * leaves nothing in the page and callers needn't check first.
 */
import { MAX_IDEOLOGY_LEVEL } from '../../ideology/collection';
import type { TriggerEffect } from '../../ideology/records';
import { Badge } from '../kit/Badge';
import { Icon, type IconProps } from '../kit/Icon';
import { classNames } from '../kit/styles';
import { describeSpecialEffects } from './ideology-conditions';
import { type EffectItem, formatEffectValue } from './ideology-formatter';

// The small pieces that ideology cards are made of.

export function LevelStars({ level = 1, maxLevel = MAX_IDEOLOGY_LEVEL }: { level?: number; maxLevel?: number }) {
  // With level 2 of 3, places 0 and 1 are yellow and place 2 is dim. The span is a single image
  // with a label, so a screen reader hears the level once and not star by star.
  return (
    <span role="img" aria-label={`${level}/${maxLevel} 级`} className="flex shrink-0">
      {Array.from({ length: maxLevel }, (_, at) => (
        <Icon
          // biome-ignore lint/suspicious/noArrayIndexKey: a star is nothing but its place.
          key={at}
          name="Star"
          size={11}
          className={classNames('fill-current', at < level ? 'text-yellow-400' : 'text-white/20')}
        />
      ))}
    </span>
  );
}

export function EffectBadge({ label, value, positive, effectKey }: EffectItem) {
  // The colour follows the positive flag and not the sign of the value, so a negative number
  // flagged as positive is still green.
  return (
    <Badge variant={positive ? 'success' : 'danger'} className="px-1.5! text-2xs!">
      {`${label}: ${formatEffectValue(effectKey, value)}`}
    </Badge>
  );
}

/**
 * The keys are also the allowed values of kind in IdeologyLines, so a new kind needs only a new
 * entry here.
 */
const LINE_COLORS = {
  event: 'text-amber-200',
  converter: 'text-blue-200',
  rule: 'text-cyan-200',
  mechanic: 'font-semibold text-yellow-300',
  note: 'text-caption',
} as const;

/** What an ideology does beyond plain bonuses, a line each. */
export function IdeologyLines({ kind, lines }: { kind: keyof typeof LINE_COLORS; lines: readonly string[] }) {
  // The text is the React key, so the lines within one call must differ from each other.
  return lines.map((line) => (
    <p key={line} className={classNames('text-2xs', LINE_COLORS[kind])}>
      {line}
    </p>
  ));
}

export function IconLine({
  icon,
  className,
  children,
}: {
  icon: IconProps['name'];
  className?: string;
  children: string;
}) {
  return (
    <p className={classNames('flex gap-1 text-2xs', className)}>
      <Icon name={icon} size={12} className="mt-0.5 shrink-0" />
      <span className="min-w-0">{children}</span>
    </p>
  );
}

/** Conditional bonuses. */
export function SpecialEffects({ effects, prefix = '' }: { effects: readonly TriggerEffect[]; prefix?: string }) {
  return effects.map((effect) => {
    // The full text is also the key, so two effects in one list must not read the same.
    const text = prefix + describeSpecialEffects(effect);
    return (
      <IconLine key={text} icon="Zap" className="text-purple-200">
        {text}
      </IconLine>
    );
  });
}
