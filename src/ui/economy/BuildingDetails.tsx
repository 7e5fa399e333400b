/*
 * Draws the sheet for one kind of building: a picture header over two tabs, one for how it runs
 * and is traded, one for its levels. The building and the opening options come from the sheet, the
 * number standing from the game state. Owner shares are worked out first, then the totals that
 * build on them, and the panels below receive both ready-made. Opened with scrollToUpgrade, it
 * turns to the levels tab and scrolls there after a short wait.
 */
import { useEffect, useRef, useState } from 'react';
import { hasBuildingUpgrades } from '../../content/building-upgrades';
import type { BuildingDefinition } from '../../content/records';
import { STRATA } from '../../content/strata';
import { useGameState } from '../../state/use-game-state';
import { getBuildingImage } from '../kit/asset-paths';
import { EmptyState } from '../kit/EmptyState';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { classNames } from '../kit/styles';
import { Tabs } from '../kit/Tabs';
import { useSheet } from '../screen/screen-state';
import { BuildingTrade } from './BuildingTrade';
import { BuildingUpgradePanel } from './BuildingUpgradePanel';
import { BusinessTaxEditor } from './BusinessTaxEditor';
import { getBuildingIcon } from './build-list';
import { getEffectiveTotals } from './building-levels';
import { countOthers, listOwnerShares } from './building-owners';
import { OwnerBreakdown } from './OwnerBreakdown';
import { PlannedBuilding } from './PlannedBuilding';
import { RunningOverview } from './RunningOverview';

/** The sheet is still rising when it opens. */
const SCROLL_DELAY_MS = 150;

/** Everything about one kind of building: how it runs, who owns it, its tax, its levels, and buying more. */
export function BuildingDetails() {
  const { data: building, options } = useSheet('building');
  const game = useGameState();
  const [tab, setTab] = useState<'overview' | 'upgrade'>('overview');
  const levels = useRef<HTMLDivElement>(null);

  const { id } = building;
  const count = game.buildings[id] ?? 0;
  // Levels need a standing building. If the last one goes while the levels tab is open, that tab
  // stays chosen but disabled, and the empty state takes the panel's place.
  const canUpgrade = count > 0 && hasBuildingUpgrades(id);
  // A wish for the levels counts only if there are some to show; otherwise the effect below leaves
  // the tab alone.
  const beginsAtLevels = Boolean(options.scrollToUpgrade) && canUpgrade;

  // biome-ignore lint/correctness/useExhaustiveDependencies: another building begins anew.
  useEffect(() => {
    if (!beginsAtLevels) return;
    // The levels are in the page only under this tab, so the switch has to come before the scroll.
    setTab('upgrade');
    // The ref is read when the timer fires, not now: on a fresh opening it is still null here. If
    // the user is back on the overview by then, it is null again and nothing scrolls.
    const timer = setTimeout(
      () => levels.current?.scrollIntoView({ behavior: 'smooth', block: 'start' }),
      SCROLL_DELAY_MS,
    );
    // Closing the sheet or going on to another building drops a scroll that is still waiting.
    return () => clearTimeout(timer);
  }, [beginsAtLevels, id]);

  // The totals take a count drawn from the shares, so the shares come first. RunningOverview and
  // OwnerBreakdown then get the same totals.
  const shares = listOwnerShares(building, count, game);
  const totals = getEffectiveTotals(building, count, game.buildingUpgrades[id], countOthers(shares));
  return (
    <div className="flex flex-col gap-3">
      <BuildingImageHeader key={id} building={building} />
      <Tabs
        activeTab={tab}
        onChange={(next) => setTab(next)}
        tabs={[
          { id: 'overview', label: '概览', icon: 'LayoutGrid' },
          { id: 'upgrade', label: '升级', icon: 'ArrowUp', disabled: !canUpgrade },
        ]}
      />
      {tab === 'overview' && (
        <>
          <BusinessTaxEditor building={building} />
          {count > 0 ? (
            <RunningOverview building={building} totals={totals} />
          ) : (
            <PlannedBuilding building={building} />
          )}
          {building.owner && count > 0 && <OwnerBreakdown building={building} shares={shares} totals={totals} />}
          <BuildingTrade building={building} />
        </>
      )}
      {tab === 'upgrade' && (
        <div ref={levels}>
          {canUpgrade ? (
            <BuildingUpgradePanel key={id} building={building} />
          ) : (
            <EmptyState icon="ArrowUp" title="当前建筑暂无可用升级。" />
          )}
        </div>
      )}
    </div>
  );
}

/** The building's picture with its name; without a picture only the name. It fills the space beside the close button. */
function BuildingImageHeader({ building }: { building: BuildingDefinition }) {
  const { id, name, desc, owner, visual } = building;
  const image = getBuildingImage(id);
  // The picture starts invisible and fades in once loaded; a failed one is taken out and the low
  // header takes over. BuildingDetails keys this header by id, else one building's failure would
  // hide the next one's picture.
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  // Still true while loading, so the tall header holds its room from the start and the text below
  // doesn't jump when the picture arrives.
  const hasImage = image !== undefined && state !== 'failed';
  return (
    <header>
      <div
        className={classNames(
          'relative flex items-end gap-3',
          hasImage ? '-mx-4 -mt-14 aspect-12/5 min-h-44 w-[calc(100%+2rem)] overflow-hidden px-4 pb-3' : '-mt-10 pr-10',
        )}
      >
        {hasImage && (
          <>
            <img
              src={image}
              alt=""
              loading="lazy"
              onLoad={() => setState('loaded')}
              onError={() => setState('failed')}
              className={classNames(
                'absolute inset-0 size-full object-cover transition-opacity duration-500',
                state === 'loading' && 'opacity-0',
              )}
            />
            <div className="absolute inset-x-0 bottom-0 h-28 bg-linear-to-t from-ink/90 to-transparent" />
          </>
        )}
        <span
          className={classNames(
            'relative flex size-14 shrink-0 items-center justify-center rounded-xl border border-gold/30 shadow-card',
            visual.color,
            visual.text,
          )}
        >
          <Icon name={getBuildingIcon(building)} size={hasImage ? 28 : 36} />
        </span>
        <div className="relative min-w-0">
          <h2 className="font-display text-xl font-bold text-gold-bright">{name}</h2>
          {owner && (
            <IconLabel icon="User" className="text-xs text-parchment-dim">
              业主: {STRATA[owner].name}
            </IconLabel>
          )}
        </div>
      </div>
      <p className="mt-2 text-sm leading-relaxed text-era-muted">{desc}</p>
    </header>
  );
}
