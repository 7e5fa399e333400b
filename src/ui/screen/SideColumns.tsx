/*
 * Lays out the two columns beside the main view. On the left stand the panels listed in
 * SIDE_PANELS and the button for gathering silver, on the right the scene, the event log and two
 * short guides. ColumnPanel frames a panel with its title, and Suspense lets parts that are still
 * loading come in later.
 */
import { Suspense } from 'react';
import { createGatheringActions } from '../../actions/gathering';
import { useGameStore } from '../../state/use-game-state';
import { Button } from '../kit/Button';
import { Disclosure } from '../kit/Disclosure';
import { Icon } from '../kit/Icon';
import { OrnamentedPanel } from '../kit/OrnamentedPanel';
import { Scroller } from '../kit/Scroller';
import { classNames } from '../kit/styles';
import { SIDE_PANELS, type SidePanel } from './dialogs';
import { EventCount, EventLogPanel } from './EventLogPanel';
import { loadPart } from './load-part';

/**
 * The scene is imported dynamically, so it can arrive after the page. Its Suspense has no
 * fallback, and the column shows nothing in its place until then.
 */
const EmpireScene = loadPart(async () => (await import('../scene/EmpireScene')).EmpireScene);

/**
 * A column sticks below the top and scrolls by itself, its bar hidden. With a page 800px high and
 * 16px to the rem, it may take 800 - 80 = 720px, or 660px below the lg width.
 */
const COLUMN =
  'sticky top-17 flex max-h-[calc(100dvh-5rem)] shrink-0 flex-col gap-3 self-start overflow-y-auto overscroll-contain [scrollbar-width:none] max-lg:max-h-[calc(100dvh-8.75rem)]';

interface ColumnPanelProps extends Pick<SidePanel, 'title' | 'icon' | 'mark' | 'Aside' | 'Panel'> {
  className: string;
}

/**
 * The title stays put while Scroller moves the content. Its min-h-0 lets it shrink below the
 * content's height, without which a long panel would push out of the frame. Suspense sits inside,
 * so the title shows even before the panel has loaded.
 */
function ColumnPanel({ title, icon, mark, Aside, Panel, className }: ColumnPanelProps) {
  return (
    <OrnamentedPanel mark={mark} className={classNames('flex flex-col p-3', className)}>
      <h2 className="mb-2 flex shrink-0 items-center gap-1.5 font-display text-base font-bold text-gold-bright">
        <Icon name={icon} size={16} className="text-gold" />
        {title}
        {Aside && (
          <span className="ml-auto font-sans text-xs">
            <Aside />
          </span>
        )}
      </h2>
      <Scroller className="min-h-0">
        <Suspense>
          <Panel />
        </Suspense>
      </Scroller>
    </OrnamentedPanel>
  );
}

export function LeftColumn() {
  return (
    <aside aria-label="市场与阶层" className={`${COLUMN} w-60 xl:w-72`}>
      {SIDE_PANELS.map(({ panel, ...content }, at) => (
        // The first panel gives way, and each scrolls by itself: a long market leaves the people in sight.
        <ColumnPanel key={panel} {...content} className={at === 0 ? 'min-h-0' : 'max-h-[40dvh] shrink-0'} />
      ))}
      <GatherButton />
    </aside>
  );
}

/**
 * When height runs short the event log gives way, having min-h-0, while both guides keep theirs.
 */
export function RightColumn() {
  return (
    <aside aria-label="事件与指南" className={`${COLUMN} w-64 min-[90rem]:w-72 min-[112rem]:w-96`}>
      <Suspense>
        <EmpireScene />
      </Suspense>
      <ColumnPanel title="事件日志" icon="ScrollText" Aside={EventCount} Panel={EventLogPanel} className="min-h-0" />
      <Disclosure title="统治指南" icon="Lightbulb" className="shrink-0">
        <ul className="flex flex-col gap-1.5 text-xs leading-relaxed text-era-muted">
          <li>
            <b className="text-parchment">市场是经济核心</b>：供需关系决定价格，影响税收。
          </li>
          <li>
            <b className="text-parchment">国库与库存</b>：银币是命脉，建造时按市价购买库存货物。
          </li>
          <li>
            <b className="text-parchment">三大税收</b>：人头税、交易税、营业税各有作用。
          </li>
        </ul>
      </Disclosure>
      <Disclosure title="新手入门" icon="BookOpen" className="shrink-0">
        <ol className="flex list-decimal flex-col gap-1.5 pl-4 text-xs leading-relaxed text-era-muted">
          <li>确保银币正增长</li>
          <li>在行政的税收页调整税率</li>
          <li>建设工业赚取税收</li>
          <li>满足阶层消费需求</li>
        </ol>
      </Disclosure>
    </aside>
  );
}

/**
 * The actions are built again on each render, around the store that useGameStore gives.
 */
function GatherButton() {
  // Just this group: the first visit would otherwise wait for the script of all that the player can do.
  const { gatherSilver } = createGatheringActions(useGameStore());
  return (
    <Button icon={<Icon name="Pickaxe" size={18} />} onClick={gatherSilver} className="shrink-0">
      手动采集
    </Button>
  );
}
