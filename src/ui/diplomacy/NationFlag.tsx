import type { Nation } from '../../world/records';
import { Icon } from '../kit/Icon';
import { classNames } from '../kit/styles';

interface NationFlagProps {
  nation: Pick<Nation, 'color'>;
  size?: number;
  className?: string;
}

/** Nations carry a text colour of the kit; governments of rebels bring a colour of their own. */
export const paintNation = (color = 'text-caption', className?: string) =>
  color.startsWith('#') ? { className, style: { color } } : { className: classNames(color, className) };

export const NationFlag = ({ nation, size = 16, className }: NationFlagProps) => (
  <Icon name="Flag" size={size} {...paintNation(nation.color, classNames('shrink-0 fill-current', className))} />
);
