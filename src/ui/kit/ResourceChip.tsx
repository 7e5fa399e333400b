import { formatNumberShortCN } from '../../content/format-number';
import type { PerResource, ResourceDefinition } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { Icon } from './Icon';
import { classNames } from './styles';

interface ResourceChipProps {
  resource: string;
  amount: number;
  /** For a price: whether the stock covers it. */
  affordable?: boolean;
}

/** A good with an amount: its icon in its colour, its name in the tooltip. */
export function ResourceChip({ resource, amount, affordable }: ResourceChipProps) {
  const good: ResourceDefinition | undefined = Object.hasOwn(RESOURCES, resource)
    ? RESOURCES[resource as keyof typeof RESOURCES]
    : undefined;
  const name = good?.name ?? resource;
  return (
    <span
      title={name}
      className={classNames(
        'inline-flex items-center gap-1 rounded-md border bg-ink/45 px-1.5 py-0.5 text-xs font-semibold',
        affordable === false ? 'border-loss/40 text-loss' : 'border-white/10 text-white',
      )}
    >
      <Icon name={good?.icon ?? 'Package'} size={14} className={good?.color} />
      <span className="sr-only">{name}</span>
      {formatNumberShortCN(amount)}
    </span>
  );
}

interface CostListProps {
  cost: PerResource;
  stock: PerResource;
}

/** A price in goods; what the stock doesn't cover stands out. */
export function CostList({ cost, stock }: CostListProps) {
  return (
    <span className="inline-flex flex-wrap gap-1">
      {(Object.entries(cost) as [keyof PerResource, number][]).map(([resource, amount]) => (
        <ResourceChip
          key={resource}
          resource={resource}
          amount={amount}
          affordable={(stock[resource] ?? 0) >= amount}
        />
      ))}
    </span>
  );
}
