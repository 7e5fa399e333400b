/*
 * Shows which buildings make a good and which use it, on cards that read from inputs over an arrow
 * to outputs. The two sides are built as data and drawn by the same markup; `isMaker` goes down to
 * the card and decides on which side of the arrow the good itself stands. Goods that share its
 * side are cut to the first few and a count, while the other side is listed in full.
 */
import type { ChainBuilding, getResourceChain } from '../../content/chain-index';
import type { BuildingId, PerBuilding, ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { Badge } from '../kit/Badge';
import { Card } from '../kit/Card';
import { EmptyState } from '../kit/EmptyState';
import { GoodLabel } from '../kit/GoodLabel';
import { Icon } from '../kit/Icon';
import { classNames } from '../kit/styles';
import { BuildingLink } from './BuildingLink';
import { RESOURCE_TAG_LABELS } from './resource-tags';

/** So many goods beside the one in question are named. */
const NAMED = 3;

interface ProductionChainTabProps {
  id: ResourceId;
  /**
   * Derived from the function's return type, so the prop follows when the shape of the chain
   * changes; the function itself is imported as a type and not called here.
   */
  chain: ReturnType<typeof getResourceChain>;
  /**
   * A building without an entry counts as none standing.
   */
  counts: PerBuilding;
  onOpenBuilding(id: BuildingId): void;
}

/** The buildings of the past and the present that make a good or use it. */
export function ProductionChainTab({ id, chain, counts, onOpenBuilding }: ProductionChainTabProps) {
  // Sides without buildings are dropped here, so no heading stands over an empty grid, and an
  // empty `sides` means that nothing makes or uses the good. The title also serves as the React
  // key.
  const sides = [
    {
      title: '生产来源',
      note: '哪些建筑产出此资源',
      icon: 'ArrowDownLeft',
      buildings: chain.producers,
      isMaker: true,
    },
    {
      title: '消耗去向',
      note: '哪些建筑消耗此资源',
      icon: 'ArrowUpRight',
      buildings: chain.consumers,
      isMaker: false,
    },
  ].filter(({ buildings }) => buildings.length > 0);
  const { name, icon, color, tags } = RESOURCES[id];
  // A tag without a label shows as its own id. The last step needs `||` and not `??`: joining no
  // tags gives an empty string, which `??` would let through.
  const kinds = tags.map((tag) => RESOURCE_TAG_LABELS[tag] ?? tag).join(' · ') || '资源';
  // Counts kinds of building, whether or not one of them stands; the header shows it when at least
  // one side is left.
  const counted = `${chain.producers.length} 种生产 · ${chain.consumers.length} 种消耗`;
  return (
    <>
      <header className="flex items-center gap-2.5">
        <Icon name={icon} size={24} className={color} />
        <div>
          <h3 className="font-display text-sm font-semibold text-parchment">{`${name} 的产业链`}</h3>
          <p className="text-xs text-caption">{sides.length > 0 ? `${kinds} | ${counted}` : kinds}</p>
        </div>
      </header>
      {sides.length === 0 && <EmptyState icon="Package" title="暂无相关建筑产出或消耗此资源" />}
      {sides.map(({ title, note, icon, buildings, isMaker }) => (
        <section key={title}>
          <h3 className="mb-2 flex items-center gap-1.5 font-display text-sm font-semibold text-parchment">
            <Icon name={icon} size={14} className="text-gold" />
            {title}
            <span className="font-sans text-xs font-normal text-caption">{note}</span>
          </h3>
          <div className="grid gap-2 sm:grid-cols-2">
            {buildings.map((building) => (
              <ChainBuildingCard
                key={building.id}
                building={building}
                good={id}
                count={counts[building.id] ?? 0}
                isMaker={isMaker}
                onOpen={onOpenBuilding}
              />
            ))}
          </div>
        </section>
      ))}
    </>
  );
}

interface ChainBuildingCardProps {
  building: ChainBuilding;
  good: ResourceId;
  count: number;
  isMaker: boolean;
  onOpen(id: BuildingId): void;
}

/**
 * A kind with a count of 0 keeps its card, but faded and without a badge, so the player can still
 * open a building not yet owned.
 */
function ChainBuildingCard({
  building: { id, inputs, outputs },
  good,
  count,
  isMaker,
  onOpen,
}: ChainBuildingCardProps) {
  // Takes the good in question out of either list, since it is drawn apart. A building that both
  // uses and makes it therefore shows it once, on the side the card is about.
  const others = (goods: readonly ResourceId[]) => goods.filter((one) => one !== good);
  // Leads its side of the card: right after the arrow for a maker, at the very start for a user.
  const own = <ResourceChip id={good} isChosen />;
  return (
    <Card variant="flat" padding="sm" className={classNames('text-xs', count === 0 && 'opacity-60')}>
      <div className="flex items-center justify-between gap-2 text-sm text-white">
        <BuildingLink id={id} onOpen={onOpen} />
        {count > 0 && <Badge variant="success">{`×${count}`}</Badge>}
      </div>
      <div className="mt-1.5 flex flex-wrap items-center gap-1.5">
        {!isMaker && own}
        {isMaker ? others(inputs).map((one) => <ResourceChip key={one} id={one} />) : <Some goods={others(inputs)} />}
        <Icon name="ArrowRight" size={12} className="text-caption" />
        {isMaker && own}
        {isMaker ? <Some goods={others(outputs)} /> : others(outputs).map((one) => <ResourceChip key={one} id={one} />)}
      </div>
    </Card>
  );
}

/**
 * Five goods give the first three and `+2`; exactly three give no count.
 */
const Some = ({ goods }: { goods: readonly ResourceId[] }) => (
  <>
    {goods.slice(0, NAMED).map((one) => (
      <ResourceChip key={one} id={one} />
    ))}
    {goods.length > NAMED && <span className="text-caption">{`+${goods.length - NAMED}`}</span>}
  </>
);

/**
 * `isChosen` marks the good the tab is about with a stronger frame, so it stands out among the
 * others on a card.
 */
function ResourceChip({ id, isChosen = false }: { id: ResourceId; isChosen?: boolean }) {
  return (
    <span className={classNames('rounded border px-1', isChosen ? 'border-gold/60 text-white' : 'border-white/10')}>
      <GoodLabel id={id} />
    </span>
  );
}
