/*
 * Shows either the overview of all strata or a large dialog about one, depending on
 * `stratumDetailView` in the store. The dialog takes a throttled snapshot of the game and passes
 * it with the stratum's id to the view of the active tab: basic figures, trends and wealth, or
 * needs. The views keep no state of their own and derive their figures from that snapshot on
 * render. Closing writes null back to the store, so the store and not this component decides what
 * is open.
 */
import { useState } from 'react';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import { getProducedResources } from '../../content/buildings';
import { formatNumberShortCN } from '../../content/format-number';
import type { ResourceId, StratumId } from '../../content/records';
import { getStratum, STRATA } from '../../content/strata';
import { isResourceAvailable } from '../../content/unlocks';
import type { GameState } from '../../state/game-state';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { TrendChart } from '../kit/charts/TrendChart';
import { EmptyState } from '../kit/EmptyState';
import { formatRate } from '../kit/format';
import { GoodLabel } from '../kit/GoodLabel';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Modal } from '../kit/Modal';
import { formatModifierList } from '../kit/modifier-text';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { classNames, TONES } from '../kit/styles';
import { Tabs } from '../kit/Tabs';
import { getApprovalTone } from './approval-tone';
import { listStratumEffects } from './country-effects';
import { OverallStability } from './Stability';
import { StrataOverviewModal } from './StrataOverviewModal';
import { readApproval } from './stratum-figures';
import { placeWealthCurve, WEALTH_CURVE } from './wealth-curve';

/**
 * Each tab carries the component that draws it, so a new tab needs only an entry here. The views
 * are function declarations and therefore hoisted; turned into `const` arrows further down, they
 * would be read here before they exist. The first entry is also the fallback in `Detail`.
 */
const STRATUM_DETAIL_TABS = [
  { id: 'overview', label: '概览', note: '基础统计与管理建议', View: Overview },
  { id: 'economy', label: '经济', note: '趋势与财富结构', View: Economy },
  { id: 'needs', label: '需求', note: '资源消费与满意度预览', View: Needs },
] as const;

/**
 * The shape that every tab's view must accept, since `Detail` renders whichever is active with the
 * same two props.
 */
interface ViewProps {
  id: StratumId;
  game: GameState;
}

/** The strata side by side, or one of them in figures and curves. */
export function StratumDetailModal() {
  const id = useGameValue((game) => game.stratumDetailView);
  // No choice and 'all' both go to the overview, which gets no prop to tell them apart.
  if (!id || id === 'all') return <StrataOverviewModal />;
  // The lookup guards `Detail`, which destructures `STRATA[id]` and would throw on an unknown id.
  // The key remounts the dialog when another stratum is chosen, so it starts again on the first
  // tab.
  return getStratum(id) ? <Detail key={id} id={id} /> : null;
}

function Detail({ id }: { id: StratumId }) {
  const store = useGameStore();
  // No delay is given, so the selector's own default applies here, unlike in the panel and the
  // sheet.
  const game = useThrottledSelector(store, (state) => state);
  const [viewId, setViewId] = useState<(typeof STRATUM_DETAIL_TABS)[number]['id']>('overview');
  // `find` may return undefined as far as its type goes; the fallback gives `View` and `note` a
  // value in any case.
  const { View, note } = STRATUM_DETAIL_TABS.find((tab) => tab.id === viewId) ?? STRATUM_DETAIL_TABS[0];
  const { icon, name, desc } = STRATA[id];
  const close = () => store.setStratumDetailView(null);
  return (
    <Modal
      isOpen
      onClose={close}
      preventBackdropClose
      size="lg"
      title={
        <span className="flex items-center gap-3">
          <span className="flex size-11 shrink-0 items-center justify-center rounded-lg border border-gold/30 bg-ink/50">
            <Icon name={icon} size={22} className="text-accent" />
          </span>
          <span>
            <span className="flex flex-wrap items-baseline gap-x-3">
              {name}
              <OverallStability />
            </span>
            <span className="block font-sans text-xs font-normal text-caption">{desc}</span>
          </span>
        </span>
      }
      footer={<Button onClick={close}>关闭</Button>}
    >
      <div className="flex flex-col gap-3">
        <div>
          <Tabs tabs={STRATUM_DETAIL_TABS} activeTab={viewId} onChange={setViewId} />
          <p className="mt-1.5 text-xs text-caption">{note}</p>
        </div>
        <View id={id} game={game} />
      </div>
    </Modal>
  );
}

/**
 * Turns a part into its share of the whole, with one decimal: 25 of 200 is passed on as 0.125. A
 * whole of 0, as in a country without people or wealth, gives 0 where the division would give NaN.
 */
const formatShareOf = (part: number, whole: number): string =>
  formatRate(whole > 0 ? part / whole : 0, { decimals: 1 });

/**
 * Strata missing from a table count as 0, so one that has no people yet still gets its tiles.
 * Wealth per head divides by at least 1: a wealth of 500 reads 500 with nobody left, and not
 * infinity.
 */
function Overview({ id, game }: ViewProps) {
  const { popStructure, classInfluence, classWealth } = game;
  const people = popStructure[id] ?? 0;
  const influence = classInfluence[id] ?? 0;
  const wealth = classWealth[id] ?? 0;
  const approval = readApproval(id, game);
  // Adds up the strata that have an entry; an empty table gives 0, which `formatShareOf` copes
  // with.
  const sum = (values: Partial<Record<StratumId, number>>): number =>
    Object.values(values).reduce((total, value) => total + value, 0);
  const effects = listStratumEffects(id, game);
  return (
    <>
      <SectionBox title="基础统计" icon="BarChart">
        <div className="grid grid-cols-2 gap-2 sm:grid-cols-5">
          <StatTile
            label="人口数量"
            value={formatNumberShortCN(Math.round(people), { decimals: 0 })}
            note={formatShareOf(people, sum(popStructure))}
          />
          <StatTile
            label={id === 'official' ? '忠诚度(平均)' : '好感度'}
            value={`${approval.toFixed(0)}%`}
            valueClass={TONES[getApprovalTone(approval)]}
          />
          <StatTile label="影响力" value={influence.toFixed(1)} note={formatShareOf(influence, sum(classInfluence))} />
          <StatTile label="财富" value={formatNumberShortCN(wealth)} note={formatShareOf(wealth, sum(classWealth))} />
          <StatTile label="人均财富" value={formatNumberShortCN(wealth / Math.max(1, people))} note="银币/人" />
        </div>
      </SectionBox>
      {effects.length > 0 && (
        <SectionBox title="当前激活的效果" icon="Sparkles">
          <div className="grid gap-2 sm:grid-cols-2">
            {effects.map(({ isGood, text, changes }, at) => (
              <Card
                // biome-ignore lint/suspicious/noArrayIndexKey: two effects may read alike, and none has a state
                key={at}
                variant="flat"
                padding="sm"
                className={isGood ? 'border-gain/35!' : 'border-loss/40!'}
              >
                <IconLabel
                  icon={isGood ? 'TrendingUp' : 'TrendingDown'}
                  className={classNames('font-semibold', isGood ? 'text-gain' : 'text-loss')}
                >
                  {text}
                </IconLabel>
                <p className="text-caption">{changes}</p>
              </Card>
            ))}
          </div>
        </SectionBox>
      )}
    </>
  );
}

/**
 * `series` is the key under which a stratum's history holds the numbers. `as const` keeps these
 * keys literal, so a misspelt one fails type checking where `Economy` uses it.
 */
const TRENDS = [
  { title: '人口变化', series: 'pop', color: '#38bdf8', label: '人口' },
  { title: '收入变化', series: 'income', color: '#4ade80', label: '收入' },
  { title: '支出变化', series: 'expense', color: '#f87171', label: '支出' },
] as const;

function Economy({ id, game }: ViewProps) {
  // A stratum that sets no elasticity counts as 1, the same default that the detail sheet uses.
  const { wealthWeight, influenceBase, wealthElasticity = 1 } = STRATA[id];
  // There may be no history for this stratum; the charts then receive undefined as their data.
  const history = game.history.class[id];
  return (
    <>
      <SectionBox title="趋势分析" icon="TrendingUp">
        <div className="grid gap-3 sm:grid-cols-3">
          {TRENDS.map(({ title, series, color, label }) => (
            <div key={series}>
              <h4 className="mb-1 text-parchment">{title}</h4>
              <TrendChart data={history?.[series]} color={color} label={label} />
            </div>
          ))}
        </div>
      </SectionBox>
      <SectionBox title="财富变化" icon="Coins">
        <WealthSparkline values={game.classWealthHistory[id] ?? []} />
      </SectionBox>
      <SectionBox title="阶层特性" icon="Scale">
        <div className="grid grid-cols-3 gap-2">
          <StatTile label="财富权重" value={`${wealthWeight}x`} />
          <StatTile label="影响力基数" value={influenceBase} />
          <StatTile
            label="财富弹性"
            value={wealthElasticity}
            valueClass={toneOfElasticity(wealthElasticity)}
            note="收入转化消费速度"
          />
        </div>
      </SectionBox>
    </>
  );
}

/**
 * Colours by lower bound, tested from the top down, so the order of the tests matters. An
 * elasticity of 1.2 fails 1.5 and passes 1, which gives `text-info`; 0.7 itself still counts as
 * gain.
 */
function toneOfElasticity(elasticity: number): string {
  if (elasticity >= 1.5) return 'text-purple-300';
  if (elasticity >= 1) return 'text-info';
  return elasticity >= 0.7 ? 'text-gain' : 'text-yellow-300';
}

/**
 * The drawing is stretched to fill its box, whatever the proportions of `WEALTH_CURVE`, so width
 * and height scale differently. `non-scaling-stroke` keeps the line equally thick all along in
 * spite of that. The points must come from `placeWealthCurve`, which shares its measures with the
 * `viewBox`.
 */
function WealthSparkline({ values }: { values: readonly number[] }) {
  // A line needs two points, so an empty history or a single value gets a notice instead.
  if (values.length < 2) return <EmptyState icon="BarChart" title="暂无足够数据绘制曲线" />;
  return (
    <svg
      aria-hidden="true"
      viewBox={`0 0 ${WEALTH_CURVE.width} ${WEALTH_CURVE.height}`}
      preserveAspectRatio="none"
      className="h-24 w-full overflow-visible"
    >
      <polyline
        points={placeWealthCurve(values)}
        fill="none"
        stroke="#34d399"
        strokeWidth="2"
        vectorEffect="non-scaling-stroke"
      />
    </svg>
  );
}

function Needs({ id, game }: ViewProps) {
  const { needs, buffs } = STRATA[id];
  const people = game.popStructure[id] ?? 0;
  // Worked out once for all goods, because it depends on the buildings alone.
  const produced = getProducedResources(game.buildings);
  // Leaves out goods that the country can't have yet, judged by epoch, technologies and what its
  // buildings produce. `Object.entries` types its keys as plain strings, hence the cast.
  const wanted = (Object.entries(needs) as [ResourceId, number][]).filter(([good]) =>
    isResourceAvailable(good, game.epoch, game.techsUnlocked, produced),
  );
  // Amounts are per head and day, and the total multiplies them by the people: 0.5 for 200 people
  // makes 100 a day. If the filter leaves nothing, a notice stands in for the rows.
  return (
    <>
      <SectionBox title="资源需求" icon="Package">
        {wanted.length === 0 && <EmptyState title="当前时代暂无物资需求" />}
        {wanted.map(([good, amount]) => (
          <LabelValueRow
            key={good}
            label={<GoodLabel id={good} />}
            value={
              <>
                {`${amount}/人/天`}
                <span className="ml-3 font-normal text-caption">{`总需求: ${formatNumberShortCN(amount * people)}/天`}</span>
              </>
            }
          />
        ))}
      </SectionBox>
      <div className="grid gap-3 sm:grid-cols-2">
        <Mood title="满意时的效果" sign="+" effect={buffs.satisfied} />
        <Mood title="不满时的效果" sign="-" effect={buffs.dissatisfied} />
      </div>
    </>
  );
}

/**
 * Lists what one mood of the stratum brings. `sign` chooses icon, colour and the mark before each
 * line; it doesn't change the numbers in the text. The lines serve as keys, so they have to differ
 * within one effect.
 */
function Mood({ title, sign, effect }: { title: string; sign: '+' | '-'; effect: object }) {
  const lines = formatModifierList(effect);
  // Without modifiers the whole box is dropped, so no bare title is left standing.
  if (lines.length === 0) return null;
  return (
    <SectionBox title={title} icon={sign === '+' ? 'Smile' : 'Frown'}>
      {lines.map((line) => (
        <p key={line} className={sign === '+' ? 'text-gain' : 'text-loss'}>
          {`${sign} ${line}`}
        </p>
      ))}
    </SectionBox>
  );
}
