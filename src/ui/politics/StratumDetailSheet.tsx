/*
 * Shows one stratum in a sheet with up to three tabs: overview, organisation and finance. The id
 * comes from the open sheet, the game from a throttled snapshot, and the stratum's books are read
 * once and shared by overview and finance. The overview builds on this in steps: books lead to the
 * living standard, and income per head together with that standard leads to the needs. The smaller
 * components below only turn these results into tiles, colours and texts.
 */
import { useState } from 'react';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import { formatNumberShortCN } from '../../content/format-number';
import type { StratumId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { getLuxuryTiers, STRATA } from '../../content/strata';
import type { ClassLivingStandard } from '../../simulation/contract';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { GoodLabel } from '../kit/GoodLabel';
import { Icon } from '../kit/Icon';
import { LabelValueRow } from '../kit/LabelValueRow';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { classNames, TONES } from '../kit/styles';
import { Tabs } from '../kit/Tabs';
import { useSheet } from '../screen/screen-state';
import { THROTTLE_DELAYS } from '../screen/throttle-delays';
import { getApprovalTone } from './approval-tone';
import { listStratumEffects } from './country-effects';
import { StratumEffects } from './StratumEffects';
import { formatNet, StratumFinance } from './StratumFinance';
import { StratumHeadTax } from './StratumHeadTax';
import { StratumOrganization } from './StratumOrganization';
import {
  listStratumNeeds,
  readApproval,
  readBooks,
  readLivingStandard,
  type StratumBooks,
  type StratumNeed,
  type StratumNeeds,
} from './stratum-figures';

/**
 * 'organization' is a valid view for the type, but officials are offered no tab that leads to it.
 */
type View = 'overview' | 'organization' | 'finance';

/** A stratum's life: what it has and wants, how it organises, what it earns and spends. */
export function StratumDetailSheet() {
  // Taken without a check: the sheet has to be opened with a stratum id, as the panel's tiles do,
  // since the lookup in `STRATA` follows at once.
  const id = useSheet('stratum').data;
  const game = useThrottledSelector(useGameStore(), (state: GameState) => state, THROTTLE_DELAYS.normal);
  const [view, setView] = useState<View>('overview');
  const { icon, name, desc } = STRATA[id];
  const people = game.popStructure[id] ?? 0;
  const books = readBooks(id, game);
  // A stratum without a rebellion state counts as unorganised. The tab shows the figure only above
  // 30, so 30 has no badge, 31 has one in the warning colour, and from 70 it takes the loss
  // colour.
  const organization = game.rebellionStates[id]?.organization ?? 0;
  return (
    <div className="flex flex-col gap-3">
      <div className="flex items-center gap-3">
        <Icon name={icon} size={28} className="shrink-0 text-accent" />
        <div>
          <h2 className="font-display text-lg font-bold text-gold-bright">{name}</h2>
          <p className="text-xs text-caption">{desc}</p>
        </div>
      </div>
      <Tabs
        activeTab={view}
        onChange={setView}
        tabs={[
          { id: 'overview', label: '概览' },
          ...(id === 'official'
            ? []
            : [
                {
                  id: 'organization' as const,
                  label: '组织度',
                  badge: organization > 30 && (
                    <span
                      className={organization >= 70 ? 'text-loss' : 'text-warn'}
                    >{`${organization.toFixed(0)}%`}</span>
                  ),
                },
              ]),
          { id: 'finance', label: '财务' },
        ]}
        className="[&>button]:whitespace-nowrap"
      />
      {view === 'overview' && <Overview id={id} game={game} people={people} books={books} />}
      {view === 'organization' && <StratumOrganization id={id} game={game} />}
      {view === 'finance' && <StratumFinance books={books} />}
    </div>
  );
}

/**
 * People and books are passed down, not read again, so that the overview can't differ from the
 * sheet around it.
 */
interface OverviewProps {
  id: StratumId;
  game: GameState;
  people: number;
  books: StratumBooks;
}

function Overview({ id, game, people, books }: OverviewProps) {
  // Has to come before the needs, which take it as an argument. It may be null, and
  // `LivingStandard` has a substitute for each figure in that case.
  const standard = readLivingStandard(id, game, books);
  // Profits from abroad don't make people want more.
  const needs = listStratumNeeds(id, game, (game.classIncome[id] ?? 0) / Math.max(1, people), standard);
  const approval = readApproval(id, game);
  const { totalIncome, totalExpense } = books;
  // Both totals are already per head and day, so the difference is too and needs no further
  // division.
  const net = totalIncome - totalExpense;
  return (
    <>
      <div className="grid grid-cols-2 gap-2 sm:grid-cols-4">
        <StatTile icon="Users" label="人口" value={formatNumberShortCN(Math.floor(people))} />
        <StatTile
          icon="Heart"
          label={id === 'official' ? '忠诚' : '好感'}
          value={`${approval.toFixed(0)}%`}
          valueClass={id === 'official' ? getLoyaltyColor(approval) : TONES[getApprovalTone(approval)]}
        />
        <StatTile icon="Flag" label="影响" value={(game.classInfluence[id] ?? 0).toFixed(0)} />
        <StatTile icon="Coins" label="财富" value={formatNumberShortCN(game.classWealth[id] ?? 0, { decimals: 1 })} />
      </div>
      <LivingStandard id={id} standard={standard} needs={needs} />
      <StratumHeadTax id={id} books={books} />
      <SectionBox title="每日人均收支" icon="Coins">
        <LabelValueRow label="收入" value={`+${totalIncome.toFixed(2)}`} valueClass="text-gain" />
        <LabelValueRow label="支出" value={`-${totalExpense.toFixed(2)}`} valueClass="text-loss" />
        <LabelValueRow label="净收入" value={formatNet(net)} valueClass={net < 0 ? 'text-loss' : 'text-gain'} />
      </SectionBox>
      <SectionBox title={`资源需求清单${needs.tiers.length > 0 ? ' (含富裕需求)' : ''}`} icon="Package">
        {needs.needs.length === 0 && <p className="text-xs text-caption">该阶层暂无特殊资源需求</p>}
        <div className="grid gap-2 sm:grid-cols-2">
          {needs.needs.map((need) => (
            <Need key={need.id} need={need} people={people} />
          ))}
        </div>
      </SectionBox>
      <Effects id={id} game={game} />
    </>
  );
}

/**
 * Officials have loyalty where others have approval, and a scale of their own for its colours. The
 * bounds are tested from the top: 65 fails 80 and passes 60, which gives `text-info`, and 40 is
 * the last value before the loss colour.
 */
function getLoyaltyColor(loyalty: number): string {
  if (loyalty >= 80) return 'text-gain';
  if (loyalty >= 60) return 'text-info';
  return loyalty >= 40 ? 'text-yellow-300' : 'text-loss';
}

/**
 * Writes a multiplier with fewer decimals the larger it is, to keep the note under the tile short:
 * 1.234 becomes "1.23", 12.34 becomes "12.3" and 123.4 becomes "123".
 */
function formatTimes(value: number): string {
  // The negated comparison catches NaN as well as zero and negative numbers, which `value <= 0`
  // would not. Infinity is turned into "0" too.
  if (!(value > 0) || !Number.isFinite(value)) return '0';
  return value.toFixed(value >= 100 ? 0 : value >= 10 ? 1 : 2);
}

/**
 * 1 is the neutral multiplier, at which people buy their normal amount. Below it the colour warns;
 * 1.5 and 2 mark the higher steps.
 */
function getAppetiteColor(multiplier: number): string {
  if (multiplier >= 2) return 'text-purple-300';
  if (multiplier >= 1.5) return 'text-info';
  return multiplier >= 1 ? 'text-gain' : 'text-loss';
}

/**
 * `standard` is null when there is nothing to judge the stratum by; `needs` is always there,
 * though its lists may be empty.
 */
interface LivingStandardProps {
  id: StratumId;
  standard: ClassLivingStandard | null;
  needs: StratumNeeds;
}

function LivingStandard({ id, standard, needs }: LivingStandardProps) {
  const { wealthElasticity = 1 } = STRATA[id];
  // The rate runs on a scale where 1 is 100%: 0.65 reads "65%" and is yellow, being below 0.8 but
  // not below 0.5.
  const satisfaction = standard?.satisfactionRate ?? 0;
  // Without a standard the multiplier is neutral, while the satisfaction above falls to 0.
  const appetite = standard?.wealthMultiplier ?? 1;
  // The remaining substitutes describe the poorest case: the lowest-looking label, the skull, a
  // score of 0 and an approval cap of 30%. The luxury tile sets the tiers unlocked now against all
  // that the stratum has, so two out of five reads "2/5 档". The badges use the threshold as key,
  // so no two tiers of a stratum may share one.
  return (
    <SectionBox
      title={<span className={standard?.color ?? 'text-gray-400'}>{`生活水平 · ${standard?.level ?? '赤贫'}`}</span>}
      icon={standard?.icon ?? 'Skull'}
      aside={<span className="text-xs text-caption">{`综合评分: ${(standard?.score ?? 0).toFixed(0)}`}</span>}
    >
      <div className="grid grid-cols-2 gap-2">
        <StatTile
          label="人均财富"
          value={formatNumberShortCN(standard?.wealthPerCapita ?? 0, { decimals: 1 })}
          note="用于衡量当前阶层资产水平"
        />
        <StatTile
          label="需求满足"
          value={`${(satisfaction * 100).toFixed(0)}%`}
          valueClass={satisfaction >= 0.8 ? 'text-gain' : satisfaction >= 0.5 ? 'text-yellow-300' : 'text-loss'}
          note={`满意度上限: ${standard?.approvalCap ?? 30}%`}
        />
        <StatTile
          label="消费能力"
          value={`×${appetite.toFixed(2)}`}
          valueClass={getAppetiteColor(appetite)}
          note={`购买量倍率 | 弹性 ${wealthElasticity}`}
        />
        <StatTile
          label="奢侈解锁"
          value={`${needs.tiers.length}/${getLuxuryTiers(id).length} 档`}
          note={`消费阈值 ${formatTimes(needs.access)}× | 奢侈消费 ${formatTimes(needs.luxuryFactor)}×`}
        />
      </div>
      {needs.tiers.length > 0 && (
        <p className="mt-2 flex flex-wrap items-center gap-1.5 text-xs text-caption">
          {`已解锁奢侈需求 ${needs.tiers.length} 档`}
          {needs.tiers.map(({ threshold, goods }) => (
            <Badge
              key={threshold}
              title={`${threshold}×消费阈值解锁: ${goods.map((good) => RESOURCES[good].name).join('、')}`}
            >
              {`${threshold}× +${goods.length}项`}
            </Badge>
          ))}
        </p>
      )}
    </SectionBox>
  );
}

/**
 * Keyed by the values of a need's `shortage`, by which `Need` looks up the text. A new kind of
 * shortage needs an entry here.
 */
const SHORTAGES = {
  unaffordable: '原因：该阶层买不起此资源',
  outOfStock: '原因：市场上此资源缺货',
  both: '原因：市场缺货且该阶层买不起',
} as const;

/**
 * Shows one good the stratum wants. `amount` is per head, so 0.25 for 120 people gives a total of
 * 30.00. Only needs that come with wealth carry a threshold; it is compared with undefined, so
 * that even 0 would show the badge.
 */
function Need({ need: { id, amount, threshold, shortage }, people }: { need: StratumNeed; people: number }) {
  // No shortage means the need is met. Being too poor is the milder case and only warns; an empty
  // market takes the loss colour, whether or not the money is lacking as well. The border below
  // follows the same three cases, so change them together.
  const tone = !shortage ? 'text-gain' : shortage === 'unaffordable' ? 'text-warn' : 'text-loss';
  return (
    <div
      className={classNames(
        'flex flex-col gap-1 rounded-lg border bg-ink/50 p-2 text-xs',
        !shortage
          ? 'border-gain/30'
          : shortage === 'unaffordable'
            ? 'animate-pulse border-warn/50'
            : 'animate-pulse border-loss/50',
      )}
    >
      <p className="flex items-center justify-between gap-2 font-semibold text-white">
        <GoodLabel id={id} />
        {threshold !== undefined && <Badge variant="primary">{`富裕 ${threshold}×`}</Badge>}
      </p>
      <LabelValueRow label="人均需求" value={amount.toFixed(2)} />
      <LabelValueRow label="总需求" value={(amount * people).toFixed(2)} />
      <p className={tone}>{shortage ? '✗ 需求未满足' : '✓ 需求已满足'}</p>
      {shortage && <p className={classNames('text-2xs', tone)}>{SHORTAGES[shortage]}</p>}
    </div>
  );
}

function Effects({ id, game }: { id: StratumId; game: GameState }) {
  const effects = listStratumEffects(id, game);
  // A stratum without active effects gets no box at all, unlike the needs, which say that there
  // are none.
  if (effects.length === 0) return null;
  return (
    <SectionBox title="激活效果" icon="Sparkles">
      <StratumEffects effects={effects} />
    </SectionBox>
  );
}
