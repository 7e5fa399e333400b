import type { ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { IconLabel } from './IconLabel';

/** The name of a good with its icon. */
export function GoodLabel({ id }: { id: ResourceId }) {
  const { icon, color, name } = RESOURCES[id];
  return (
    <IconLabel icon={icon} color={color}>
      {name}
    </IconLabel>
  );
}
