/*
 * Draws one grid of building cards and, on the card that stands for a chain, the small button that
 * unfolds the older buildings. The parent decides what is in the grid, how many columns it has and
 * which chain is open; the grid only reports presses back. From the panel, the number of items and
 * the columns, the window hook works out which slice to draw and how much room to leave for the
 * rest.
 */
import type { RefObject } from 'react';
import { PRODUCTION_CHAINS } from '../../content/production-chains';
import type { BuildingId, ProductionChainId } from '../../content/records';
import { Icon } from '../kit/Icon';
import { classNames } from '../kit/styles';
import { BuildingCard, PICTURE_BAND } from './BuildingCard';
import type { BuildCardView } from './build-cards';
import type { BuildGridItem } from './build-list';
import { useGridWindow } from './grid-window';

interface BuildGridProps {
  /** What holds all grids. */
  panel: RefObject<HTMLElement | null>;
  /**
   * In the order of the grid: a position in this list, together with the columns, fixes the row of
   * a card.
   */
  items: readonly BuildGridItem[];
  /**
   * Has to cover the folded buildings of a chain as well, since their counts decide the color of
   * the button.
   */
  views: ReadonlyMap<BuildingId, BuildCardView>;
  /**
   * Goes both to the window and to the CSS template; if the two differed, the rows reckoned
   * wouldn't be the rows drawn.
   */
  columns: number;
  pinned: ReadonlySet<BuildingId>;
  onTogglePin(id: BuildingId): void;
  openChain: ProductionChainId | null;
  onToggleChain(id: ProductionChainId): void;
}

/** Only the rows in sight are drawn. */
export function BuildGrid(props: BuildGridProps) {
  const { panel, items, views, columns, pinned, onTogglePin, openChain, onToggleChain } = props;
  const [shown, grid] = useGridWindow(panel, items.length, columns);
  // The padding stands in for the rows that aren't drawn, so that the scroll height stays the
  // same. The end index is exclusive: from 8 to 20 with 4 columns draws twelve cards, three full
  // rows. The negative margin takes back the gap that the last row carries below itself.
  return (
    <div
      ref={grid}
      className="-mb-1.5 grid gap-x-1.5 md:-mb-2 md:gap-x-2"
      style={{
        gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))`,
        paddingTop: shown.topSpacerHeight,
        paddingBottom: shown.bottomSpacerHeight,
      }}
    >
      {items.slice(shown.startIndex, shown.endIndex).map(({ building, chain }) => {
        const view = views.get(building.id);
        // A building without a view is left out, and the cards after it move up by one cell.
        if (!view) return null;
        return (
          // The gap below is the row's own, so that rows take the same room drawn or not.
          <div key={building.id} className="relative mb-1.5 md:mb-2">
            <BuildingCard view={view} isPinned={pinned.has(building.id)} onTogglePin={onTogglePin} />
            {chain && chain.others.length > 0 && (
              <ChainToggle
                name={PRODUCTION_CHAINS[chain.id].name}
                others={chain.others.length}
                hidesStanding={chain.others.some(({ id }) => (views.get(id)?.count ?? 0) > 0)}
                isOpen={chain.id === openChain}
                onToggle={() => onToggleChain(chain.id)}
              />
            )}
          </div>
        );
      })}
    </div>
  );
}

interface ChainToggleProps {
  /**
   * The name of the chain, not of the building on the card.
   */
  name: string;
  others: number;
  /** The country owns some of the older ones. */
  hidesStanding: boolean;
  isOpen: boolean;
  onToggle(): void;
}

/** In the corner of the picture of a chain's newest building: shows and hides the older ones beside it. */
function ChainToggle({ name, others, hidesStanding, isOpen, onToggle }: ChainToggleProps) {
  const label = isOpen ? `收起 ${name}` : `展开 ${name} (+${others})`;
  // The band covers the picture only to place the button, so it lets presses through to the card
  // and the button alone takes them. An open chain gets the gold style even if older buildings
  // stand; that hint matters only while they are folded away.
  return (
    <span className={classNames(PICTURE_BAND, 'pointer-events-none absolute inset-x-0 top-0')}>
      <button
        type="button"
        title={label}
        aria-label={label}
        aria-expanded={isOpen}
        onClick={onToggle}
        className={classNames(
          // What can be pressed around it ends below the upgrade arrow.
          'glass-solid pointer-events-auto absolute right-1 bottom-0.5 flex h-4 cursor-pointer items-center rounded-full border pr-1 text-2xs leading-none font-semibold transition after:absolute after:-inset-x-1 after:top-0 after:-bottom-3 max-md:after:-top-3',
          isOpen
            ? 'border-gold text-gold-bright'
            : hidesStanding
              ? 'border-info text-info hover:brightness-125'
              : 'border-gold/35 text-parchment-dim hover:border-gold hover:text-gold-bright',
        )}
      >
        <Icon name={isOpen ? 'ChevronLeft' : 'ChevronRight'} size={12} />
        {others}
      </button>
    </span>
  );
}
