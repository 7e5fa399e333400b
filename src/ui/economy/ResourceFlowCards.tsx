/*
 * Breaks down the use and the making of one good, row by row. ResourceFlowCards gets all rows and
 * totals from a single call to listResourceFlows and spreads them over a demand box and a supply
 * box; Flows draws a list, Flow a row, and Line the layout that rows and labour warnings share.
 * Nothing here holds state: a click on a building is passed up through onOpenBuilding. The labour
 * warnings are worked out from the game alone, so they are the same whichever good is open.
 */
import type { ReactNode } from 'react';
import { formatNumberShortCN } from '../../content/format-number';
import type { BuildingId, ResourceId } from '../../content/records';
import { STRATA } from '../../content/strata';
import type { GameState } from '../../state/game-state';
import { Badge } from '../kit/Badge';
import { formatRate } from '../kit/format';
import { IconLabel } from '../kit/IconLabel';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { classNames } from '../kit/styles';
import { BuildingLink } from './BuildingLink';
import { listLaborWarnings } from './labor-warnings';
import { type FlowRow, listResourceFlows, type ResourceFlowBreakdown } from './resource-flows';

interface ResourceFlowCardsProps {
  id: ResourceId;
  game: GameState;
  onOpenBuilding(id: BuildingId): void;
}

/** Who used a good on the last day, who made it, and what moves them. */
export function ResourceFlowCards({ id, game, onOpenBuilding }: ResourceFlowCardsProps) {
  const flows = listResourceFlows(id, game);
  // The base and theoretical totals feed the closing line. Its gap is demand less supply and never
  // below 0: a demand of 100 against a supply of 80 gives 20, against 120 it gives 0.
  const { baseDemand, baseSupply, theoreticalDemand, theoreticalSupply } = flows;
  // When both pairs are equal, the figures without bonuses would only repeat the theoretical ones,
  // so the closing line leaves them out.
  const isPlain = baseDemand === theoreticalDemand && baseSupply === theoreticalSupply;
  // Supplies the click handler for each list. The text for an empty list is required; exports pass
  // an empty one, because that list is drawn only when it has rows.
  const list = (title: string | undefined, none: string, rows: readonly FlowRow[], note?: string) => (
    <Flows title={title} note={note} none={none} rows={rows} onOpenBuilding={onOpenBuilding} />
  );
  return (
    <>
      <ActualVolumeNotice flows={flows} demand={game.market.demand[id] ?? 0} supply={game.market.supply[id] ?? 0} />
      <div className="grid items-start gap-3 md:grid-cols-2">
        <SectionBox
          title="需求构成"
          icon="ArrowDown"
          aside={<b className="text-white">{`实际消费 ${formatNumberShortCN(flows.used)}`}</b>}
        >
          {list('社会阶层', '暂无有效需求', flows.strata)}
          {list('建筑/工坊', '暂无建筑需求', flows.workshops, '实际消耗 = 基础值 × 效率加成')}
          {list('军需', '暂无军队消耗', flows.army)}
          {flows.exports.length > 0 && list('国际贸易', '', flows.exports)}
        </SectionBox>
        <SectionBox
          title="生产来源"
          icon="ArrowUp"
          aside={
            <>
              <b className="text-white">{`实际供给 ${formatNumberShortCN(flows.made)}`}</b>
              {` (理论产能: ${formatNumberShortCN(theoreticalSupply)})`}
            </>
          }
        >
          {list(undefined, '暂无建筑供给', flows.sources, '实际产出/消耗 = 基础值 × 效率加成（产出和消耗同比例变化）')}
        </SectionBox>
      </div>
      <LaborWarnings game={game} />
      <p className="text-center text-xs text-caption">
        {`理论产能 ${formatNumberShortCN(theoreticalSupply)} · 理论需求 ${formatNumberShortCN(theoreticalDemand)} · 理论缺口 ${formatNumberShortCN(Math.max(0, theoreticalDemand - theoreticalSupply))}`}
        {!isPlain && ` | 无加成: ${formatNumberShortCN(baseSupply)} / ${formatNumberShortCN(baseDemand)}`}
      </p>
    </>
  );
}

/** What was wanted and what was dealt differ by more than this share before it is worth a word. */
const NOTED_GAP = 0.05;

function ActualVolumeNotice({
  flows: { used, made },
  demand,
  supply,
}: {
  flows: ResourceFlowBreakdown;
  demand: number;
  supply: number;
}) {
  // The gap is a share of the actual amount: a demand of 106 with 100 used gives 0.06. With
  // nothing actually used or made it counts as 0, which avoids dividing by zero.
  const gap = (market: number, actual: number): number => (actual > 0 ? Math.abs(market - actual) / actual : 0);
  // One side beyond the limit is enough to show the notice. A gap of exactly 0.05, such as 105
  // against 100, still hides it, and so does a market with neither demand nor supply.
  if (!(demand > 0 || supply > 0) || Math.max(gap(demand, used), gap(supply, made)) <= NOTED_GAP) return null;
  return (
    <SectionBox title="实际成交数据" icon="Handshake">
      <div className="grid grid-cols-2 gap-2">
        <StatTile label="实际消费量" value={formatNumberShortCN(used)} note={`需求 ${formatNumberShortCN(demand)}`} />
        <StatTile label="实际供给量" value={formatNumberShortCN(made)} note={`市场 ${formatNumberShortCN(supply)}`} />
      </div>
      <p className="mt-1 text-2xs text-caption">实际成交=真实购买/消耗；市场需求/供给可能包含未成交部分</p>
    </SectionBox>
  );
}

function LaborWarnings({ game }: { game: GameState }) {
  const warnings = listLaborWarnings(game);
  // Leaves out the whole box, heading included, when there is nothing to warn of.
  if (warnings.length === 0) return null;
  return (
    <SectionBox title="劳动效率预警" icon="AlertTriangle">
      {warnings.map(({ id, desc, penalty, shortages }, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a stratum may be angry for two reasons that read alike
        <Line key={at} figure={<b className="text-loss">{formatRate(penalty)}</b>} note="生产惩罚">
          <IconLabel icon={STRATA[id].icon}>{STRATA[id].name}</IconLabel>
          {desc && <Small>{desc}</Small>}
          {shortages.length > 0 && <Small>{`需求缺口：${shortages.join('、')}`}</Small>}
        </Line>
      ))}
    </SectionBox>
  );
}

/**
 * A span, so it may stand inside other inline content, yet displayed as a block, so each one takes
 * a line of its own. Callers that change the colour mark their class as important, since it
 * competes with the default caption colour.
 */
const Small = ({ children, className }: { children: ReactNode; className?: string }) => (
  <span className={classNames('block text-2xs text-caption', className)}>{children}</span>
);

interface LineProps {
  children: ReactNode;
  figure: ReactNode;
  /**
   * False is allowed so that callers can write a condition followed by && and the text; no note is
   * drawn then.
   */
  note?: string | false;
  className?: string;
}

const Line = ({ children, figure, note, className }: LineProps) => (
  <div className={classNames('flex items-start justify-between gap-3 rounded-md px-1.5 py-1 text-white', className)}>
    <div className="min-w-0">{children}</div>
    <div className="shrink-0 text-right">
      {figure}
      {note && <Small>{note}</Small>}
    </div>
  </div>
);

interface FlowsProps {
  title: string | undefined;
  /**
   * Drawn only when there are rows, since it explains how their figures are reckoned.
   */
  note: string | undefined;
  none: string;
  /**
   * The id of each row is its React key, so ids must not repeat within one list.
   */
  rows: readonly FlowRow[];
  onOpenBuilding(id: BuildingId): void;
}

function Flows({ title, note, none, rows, onOpenBuilding }: FlowsProps) {
  return (
    <section className="flex flex-col gap-1 py-1">
      {title && <h4 className="font-semibold text-parchment">{title}</h4>}
      {note && rows.length > 0 && <Small>{note}</Small>}
      {rows.length === 0 && <p className="text-caption">{none}</p>}
      {rows.map((row) => (
        <Flow key={row.id} row={row} onOpenBuilding={onOpenBuilding} />
      ))}
    </section>
  );
}

/**
 * The first match wins, so the order is a ranking: foreign trade, then luxury demand, then reduced
 * output, then rows without any change. A reduced row that also has luxury demand takes the luxury
 * tint. Among changed rows, only a building that makes the good is green; the others are amber.
 */
function tintOf({ id, luxury, isReduced, isChanged, building, isMade }: FlowRow): string {
  if (id === 'import' || id === 'export') return 'bg-info/10';
  if (luxury) return luxury === 'all' ? 'bg-purple-400/15' : 'bg-indigo-400/15';
  if (isReduced) return 'bg-loss/10';
  if (!isChanged) return 'bg-white/3';
  return building && isMade ? 'bg-gain/8' : 'bg-amber-400/8';
}

function Flow({ row, onOpenBuilding }: { row: FlowRow; onOpenBuilding(id: BuildingId): void }) {
  // The name and icon are used only for rows without a building; a building's row shows a link
  // made from its id.
  const { name, icon = 'Package', formula, modifiers, amount, baseAmount, theoreticalAmount, building } = row;
  const { luxury, isReduced, isMade, isChanged, reductions = [] } = row;
  // Only a building that consumes the good, and whose amount differs from its base, shows that
  // base beside it. A reduced row shows its theoretical amount instead, as there is room for one
  // note and the reduction is tested first.
  const isOffBase = building && !isMade && isChanged && baseAmount !== amount;
  return (
    <Line
      className={tintOf(row)}
      figure={<b>{formatNumberShortCN(amount)}</b>}
      note={
        isReduced
          ? `理论: ${formatNumberShortCN(theoreticalAmount)}`
          : isOffBase && `基础: ${formatNumberShortCN(baseAmount)}`
      }
    >
      <span className="flex flex-wrap items-center gap-1.5">
        {building ? <BuildingLink id={building} onOpen={onOpenBuilding} /> : <IconLabel icon={icon}>{name}</IconLabel>}
        {luxury && <Badge variant="primary">{luxury === 'all' ? '富裕新增' : '含富裕需求'}</Badge>}
      </span>
      <Small>{formula}</Small>
      {modifiers.length > 0 && <Small className="text-amber-200/80!">{modifiers.join(' · ')}</Small>}
      {reductions.length > 0 && <Small className="text-loss!">{`⚠ 减产: ${reductions.join(' · ')}`}</Small>}
    </Line>
  );
}
