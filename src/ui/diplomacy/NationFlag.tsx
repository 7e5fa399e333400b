import type { Nation } from '../../world/records';
import { Icon } from '../kit/Icon';
import { classNames } from '../kit/styles';

interface NationFlagProps {
  nation: Pick<Nation, 'color'>;
  size?: number;
  className?: string;
}

/** Nations carry a text colour of the kit; governments of rebels bring a colour of their own. */
export function NationFlag({ nation: { color = 'text-caption' }, size = 16, className }: NationFlagProps) {
  const isOwn = color.startsWith('#');
  return (
    <Icon
      name="Flag"
      size={size}
      className={classNames('shrink-0 fill-current', !isOwn && color, className)}
      style={isOwn ? { color } : undefined}
    />
  );
}
