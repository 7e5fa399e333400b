/*
 * Draws the panel on how one kind of building ran. RunningOverview takes the game state from its
 * hook, turns it into plain figures with the list and breakdown helpers, and hands these down as
 * props; the smaller components below call no hooks and only lay out what they get. The figures
 * build on one another: the jobs give the staffing rate, and that rate together with the bonus
 * multiplier goes into the outputs. The financial books may be missing for a building, so whatever
 * reads them has a fallback. Nothing is stored or changed here.
 */
import { formatNumberShortCN } from '../../content/format-number';
import type { BuildingDefinition } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { STRATA } from '../../content/strata';
import type { BuildingFinancialData, MarginDetail } from '../../simulation/contract';
import { useGameState } from '../../state/use-game-state';
import { AmountChip } from '../kit/AmountChip';
import { Badge } from '../kit/Badge';
import { formatChange, formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import type { BuildingFlows } from './building-levels';
import { nameReductions } from './daily-output';
import { toneOfStaffing } from './employment';
import { Income } from './Income';
import { getBonusSources, getProductionBonusBreakdown, type ProductionBonusBreakdown } from './production-bonus';
import {
  getStaffingRate,
  type InputFigures,
  type JobFigures,
  listInputs,
  listJobs,
  listOutputs,
  type OutputFigures,
} from './running-overview';

/**
 * The totals come from the caller while the count of buildings is read from the state. Both have
 * to describe the same buildings, as when sumBuildingLevels is run on the current count and
 * upgrades; otherwise the tile and the flows would disagree.
 */
interface RunningOverviewProps {
  building: BuildingDefinition;
  totals: BuildingFlows;
}

/**
 * Shared by the headings of outputs, inputs, bonuses and jobs, so they change together. The profit
 * analysis styles its own heading in the warning colour.
 */
const HEADING = 'flex items-center gap-1.5 font-semibold text-parchment';

/** How the buildings of one kind ran on the last day. */
export function RunningOverview({ building, totals }: RunningOverviewProps) {
  const game = useGameState();
  const { id } = building;
  // A kind that was never built has no entry and counts as 0. That also keeps lacksHands false
  // below, since a missing building can't be short of workers.
  const count = game.buildings[id] ?? 0;
  const books = game.buildingFinancialData[id];
  // Used twice: totalMultiplier feeds the outputs, and the whole breakdown is spread into
  // BonusList. Badges and output figures therefore rest on the same calculation.
  const bonus = getProductionBonusBreakdown(building, game);
  const inputs = listInputs(building, totals, game);
  const jobs = listJobs(building, totals, game);
  // Has to follow the jobs and precede the outputs. The same rate colours the tile: 0.8 and more
  // is a gain, 0.5 up to 0.8 a warning, less a loss. For lacksHands it must be under 0.5 with less
  // than one unemployed: a rate of 0.4 with 0 unemployed shows the hint, with 1 unemployed it
  // doesn't.
  const staffing = getStaffingRate(jobs);
  const outputs = listOutputs(building, totals, bonus.totalMultiplier, staffing, game);
  // The country has more places than people, and this is one of those that lose.
  const lacksHands = count > 0 && staffing < 0.5 && (game.popStructure.unemployed ?? 0) < 1;
  // The margin detail counts only while 'margin' is among the reasons for the reduction. Without
  // books the optional chain gives undefined, so this becomes null and the analysis is left out.
  const margin = books?.reductionReasons.some(({ type }) => type === 'margin') ? books.marginDetail : null;
  return (
    <SectionBox title="当前运行概览" icon="Activity">
      <div className="flex flex-col gap-3">
        <div className="grid grid-cols-2 gap-2">
          <StatTile label="已拥有" icon="Home" value={count} />
          <StatTile
            label="到岗率"
            icon="Users"
            value={formatRate(staffing)}
            valueClass={staffing >= 0.8 ? 'text-gain' : staffing >= 0.5 ? 'text-warn' : 'text-loss'}
          />
        </div>
        <div className="grid gap-3 sm:grid-cols-2">
          <Outputs outputs={outputs} books={books} lacksHands={lacksHands} />
          <Inputs inputs={inputs} costChange={getBonusSources(game).productionInputCost?.[id] ?? 0} />
        </div>
        {margin && <ProfitAnalysis margin={margin} count={count} />}
        {bonus.modList.length > 0 && <BonusList {...bonus} />}
        {jobs.length > 0 && (
          <div className="flex flex-col gap-1.5">
            <h4 className={HEADING}>岗位明细</h4>
            <div className="grid gap-2 sm:grid-cols-2">
              {jobs.map((job) => (
                <JobCard key={job.job} {...job} />
              ))}
            </div>
            <p className="text-2xs leading-relaxed text-caption">
              💡
              默认显示本期实际人均收入（全局）；若无数据则按建筑估算。实际工资同时受雇员生计底线、业主保留底线与支付比例约束。
            </p>
          </div>
        )}
      </div>
    </SectionBox>
  );
}

interface OutputsProps {
  outputs: readonly OutputFigures[];
  books: BuildingFinancialData | undefined;
  /** Nobody is there to work in them. */
  lacksHands: boolean;
}

/**
 * The warning mark in the heading follows the books, while the colour of each badge follows
 * isReduced of its own output, so the two needn't agree. One changed output is enough for the star
 * in the heading; the star on a badge stands for that resource alone.
 */
function Outputs({ outputs, books, lacksHands }: OutputsProps) {
  // Without books the buildings pass for fully efficient with no reasons, so neither the mark nor
  // the line of reasons appears.
  const efficiency = books?.productionEfficiency ?? 1;
  const reasons = books?.reductionReasons ?? [];
  // A listed reason is enough, even at an efficiency of 1. Without one, a small shortfall is let
  // pass: 0.995 shows no mark, 0.98 does.
  const isCut = reasons.length > 0 || efficiency < 0.99;
  return (
    <div className="flex flex-col gap-1.5">
      <h4 className={HEADING}>
        总产出
        {outputs.some(({ isChanged }) => isChanged) && (
          <span className="text-gold" title="包含科技/事件加成">
            ★
          </span>
        )}
        {isCut && (
          <span className="text-warn" title={`生产效率: ${formatRate(efficiency)}`}>
            ⚠
          </span>
        )}
      </h4>
      <div className="flex flex-wrap gap-1">
        {outputs.map(({ resource, theoretical, actual, isChanged, isReduced }) => (
          <Badge
            key={resource}
            variant={isReduced ? 'danger' : 'success'}
            icon={<Icon name={RESOURCES[resource].icon} size={12} />}
            title={`理论: ${formatChange(theoretical)} / 实际: ${formatChange(actual)}${isReduced ? ' (减产中)' : ''}`}
          >
            {RESOURCES[resource].name} {formatChange(actual)}
            {isChanged && <span className="text-gold">★</span>}
          </Badge>
        ))}
        {outputs.length === 0 && <span className="text-caption">暂无产出</span>}
      </div>
      {reasons.length > 0 && (
        <IconLabel icon="AlertTriangle" className="text-warn">
          减产原因: {nameReductions(reasons).join(', ')}
        </IconLabel>
      )}
      {lacksHands && (
        <IconLabel icon="Info">
          岗位比人多：作坊和学堂先把人招走，农夫要等粮食有余才肯转行。多盖住房，或拆掉多余的建筑。
        </IconLabel>
      )}
    </div>
  );
}

interface InputsProps {
  inputs: readonly InputFigures[];
  /** What officials and their stances add to the use of goods, as a fraction. */
  costChange: number;
}

/**
 * The correction is only printed, not applied: the amounts are those of listInputs as they come.
 * The tooltip with the base amount appears when actual and nominal differ at all, and the note on
 * costs needs both a change other than 0 and at least one input.
 */
function Inputs({ inputs, costChange }: InputsProps) {
  return (
    <div className="flex flex-col gap-1.5">
      <h4 className={HEADING}>总投入</h4>
      <div className="flex flex-wrap gap-1">
        {inputs.map(({ resource, nominal, actual }) => (
          <AmountChip
            key={resource}
            label={RESOURCES[resource].name}
            amount={actual}
            positive={false}
            tooltip={actual === nominal ? undefined : `基础: ${nominal.toFixed(2)}`}
          />
        ))}
        {inputs.length === 0 && <span className="text-caption">无需额外投入</span>}
      </div>
      {costChange !== 0 && inputs.length > 0 && (
        <IconLabel icon="Info" className="text-info">
          原料成本修正: {formatRate(costChange, { sign: true })} (来自官员/政治立场)
        </IconLabel>
      )}
    </div>
  );
}

/**
 * The sum is taken ready from the breakdown, not added up from the badges. A bonus of exactly 0 is
 * coloured as a gain. Labels serve as keys, so they have to differ within the list.
 */
function BonusList({ modList, bonusSum }: ProductionBonusBreakdown) {
  return (
    <div className="flex flex-col gap-1.5">
      <h4 className={HEADING}>
        <Icon name="Zap" size={14} className="text-gold" />
        生产加成明细
      </h4>
      <div className="flex flex-wrap gap-1">
        {modList.map(({ label, pct }) => (
          <Badge key={label} variant={pct >= 0 ? 'primary' : 'danger'}>
            {label} {formatRate(pct, { sign: true })}
          </Badge>
        ))}
        <Badge variant={bonusSum >= 0 ? 'success' : 'danger'}>累计 {formatRate(bonusSum, { sign: true })}</Badge>
      </div>
    </div>
  );
}

/**
 * Rounding is for the printed counts only; the meter works with the exact figures. With 2.4 places
 * and 1.6 filled the card reads 2/2, yet the meter stands at about 0.67.
 */
function JobCard({ job, isOwner, required, filled, income }: JobFigures) {
  const { name, icon } = STRATA[job];
  const places = Math.round(required);
  const present = Math.round(filled);
  // A job without places gets 0, since dividing 0 by 0 would hand NaN to the meter and its tone.
  const staffing = required > 0 ? filled / required : 0;
  return (
    <div className="flex flex-col gap-1 rounded-lg bg-parchment/6 px-2.5 py-2">
      <div className="flex items-center justify-between">
        <IconLabel icon={icon} className="font-semibold text-parchment">
          {name}
          {isOwner && <Badge variant="primary">业主</Badge>}
        </IconLabel>
        <b className="text-white">{`${present}/${places}`}</b>
      </div>
      <Meter label="到岗" value={staffing} tone={toneOfStaffing(staffing)} />
      <div className="flex items-center justify-between text-caption">
        {`总岗位 ${places}　实到 ${present}`}
        <Income value={income} isOwner={isOwner} />
      </div>
    </div>
  );
}

/** Why the owners let their buildings stand still. */
function ProfitAnalysis({ margin, count }: { margin: MarginDetail; count: number }) {
  // Despite its name the value per building is read as a signed profit: 5 is shown with a plus as
  // a gain, -5 as a loss, and 0 counts as a gain. It comes ready from the margin; count only fills
  // the heading and divides nothing. The tax row is left out unless the tax is above 0.
  const { estimatedBusinessTax, projectedLossPerBuilding: each } = margin;
  return (
    <div className="flex flex-col gap-0.5 rounded-lg border border-warn/30 bg-warn/5 px-3 py-2">
      <h4 className="font-semibold text-warn">📊 利润分析（全部 {count} 栋估算）</h4>
      <LabelValueRow label="预计总营收" value={formatNumberShortCN(margin.estimatedRevenue)} />
      <LabelValueRow label="原料成本" value={`-${formatNumberShortCN(margin.estimatedInputCost)}`} />
      <LabelValueRow label="工资支出" value={`-${formatNumberShortCN(margin.estimatedWageCost)}`} />
      {estimatedBusinessTax > 0 && (
        <LabelValueRow label="营业税" value={`-${formatNumberShortCN(estimatedBusinessTax)}`} />
      )}
      <div className="mt-1 border-t border-white/10 pt-1">
        <LabelValueRow
          label="每栋预计"
          value={`${each >= 0 ? '+' : ''}${formatNumberShortCN(each)} 🪙`}
          valueClass={each >= 0 ? 'text-gain' : 'text-loss'}
        />
      </div>
    </div>
  );
}
