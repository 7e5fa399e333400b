/*
 * Draws one card for a group of ventures that share a building: a header with capital and daily
 * profit, and, once unfolded, the details of the business. The group arrives with its totals
 * ready, while output, wages, material costs and profit tax are summed over the ventures here or
 * by `sumProfitTax`. Strategy and sourcing are read from the first venture, which speaks for the
 * whole group. Choosing another strategy sends one action that covers all ventures of the group.
 */
import { useGameActions } from '../../actions/use-game-actions';
import { getBuilding } from '../../content/buildings';
import { formatNumberShortCN } from '../../content/format-number';
import type { BuildingDefinition, PerResource } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import { compareLaborCost } from '../../world/investment/profit';
import { INVESTMENT_STRATEGIES } from '../../world/investment/settings';
import type { InvestmentOperatingData, InvestmentStrategy, Nation, OverseasInvestment } from '../../world/records';
import { Badge } from '../kit/Badge';
import { Card } from '../kit/Card';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { StatTile } from '../kit/StatTile';
import { classNames } from '../kit/styles';
import { sumProfitTax, type VentureGroup } from './capital-groups';
import { type Flow, listFlows } from './InvestmentBuildingFlows';

/**
 * Negative numbers bring their own minus from `toFixed`, so only the plus is added: 12.34 gives
 * "+12.3", -3.21 gives "-3.2" and 0 gives "+0.0".
 */
const signed = (silver: number): string => `${silver >= 0 ? '+' : ''}${silver.toFixed(1)}`;

/**
 * The card keeps no state of its own: whether it is unfolded is up to the parent, which has to
 * flip `isOpen` on `onToggle`.
 */
interface InvestmentGroupCardProps {
  group: VentureGroup;
  host: Nation;
  homePrices: PerResource;
  isOpen: boolean;
  onToggle(): void;
}

/** The player's people's buildings of one kind in a nation. A press anywhere but on a strategy unfolds it. */
export function InvestmentGroupCard({ group, host, homePrices, isOpen, onToggle }: InvestmentGroupCardProps) {
  // `capital`, `profit` and `count` already cover the whole group, so they must not be multiplied
  // by the count again.
  const { buildingId, ventures, capital, profit, count } = group;
  const building = getBuilding(buildingId);
  // A building that `getBuilding` doesn't find still gets a card, with the default icon, no
  // colours and its id in place of the name.
  const { icon = 'Building', color, text } = building?.visual ?? {};
  return (
    <Card variant="flat" padding="sm" className="relative flex flex-col gap-2 text-xs">
      <button
        type="button"
        aria-expanded={isOpen}
        onClick={onToggle}
        className="flex cursor-pointer items-center gap-2.5 text-left after:absolute after:inset-0"
      >
        <span className={classNames('flex size-10 shrink-0 items-center justify-center rounded-lg', color, text)}>
          <Icon name={icon} size={22} />
        </span>
        <span className="min-w-0 flex-1">
          <span className="flex flex-wrap items-center gap-1.5 text-sm font-semibold text-white">
            {building?.name ?? buildingId}
            {count > 1 && ` ×${count}`}
            <LaborCost buildingId={buildingId} host={host} homePrices={homePrices} />
          </span>
          <span className="text-caption">{`投资额: ${formatNumberShortCN(capital)}`}</span>
        </span>
        <b className={profit >= 0 ? 'text-gain' : 'text-loss'}>{`${signed(profit)}/日`}</b>
      </button>
      {isOpen && <Business building={building} ventures={ventures} />}
    </Card>
  );
}

type LaborCostProps = Pick<InvestmentGroupCardProps, 'host' | 'homePrices'> & { buildingId: string };

/** Only what differs notably from the wages at home is worth a word. */
function LaborCost({ buildingId, host, homePrices }: LaborCostProps) {
  // Only the prices of the home country go in, against the whole host nation. A ratio of 0.7 reads
  // as "-30%" and 1.25 as "+25%"; from 0.8 to 1.2, both included, no badge appears.
  const { ratio } = compareLaborCost(buildingId, { prices: homePrices }, host);
  if (ratio < 0.8) return <Badge variant="success">{`低廉劳动力 (-${Math.round((1 - ratio) * 100)}%)`}</Badge>;
  if (ratio > 1.2) return <Badge variant="danger">{`高昂人工 (+${Math.round((ratio - 1) * 100)}%)`}</Badge>;
  return null;
}

/**
 * `building` may be undefined. Then the block of goods is left out, but strategies, sums and tax
 * still show, since they need only the ventures.
 */
interface BusinessProps {
  building: BuildingDefinition | undefined;
  ventures: readonly OverseasInvestment[];
}

function Business({ building, ventures }: BusinessProps) {
  // The first venture's decisions label the goods of the whole group. The optional steps cover an
  // empty list and a venture without operating data, in which case `listFlows` marks nothing as
  // coming from or going home.
  const decisions = ventures[0]?.operatingData?.decisions;
  // Adds up the given figures within each venture, then over all ventures, and rounds only at the
  // end. Two ventures with input costs of 4 and 6 and transport costs of 1.5 and 2 make 5.5 + 8,
  // shown as "13.5".
  const sum = (...keys: (keyof InvestmentOperatingData)[]): string =>
    ventures
      .reduce((total, { operatingData }) => {
        // `operatingData` or a single figure in it may be missing, so the value passes through
        // `toFiniteNumber` before it is added; one NaN would spoil the whole sum.
        const figures = keys.map((key) => toFiniteNumber(operatingData?.[key]));
        return total + figures.reduce((one, other) => one + other, 0);
      }, 0)
      .toFixed(1);
  return (
    <>
      <Strategies ventures={ventures} />
      {building && (
        <div className="grid grid-cols-2 gap-2 rounded-md bg-ink/45 p-2">
          <Flows title="原料来源" flows={listFlows(building.input, decisions?.inputs)} home="国内" none="无原料需求" />
          <Flows title="产品流向" flows={listFlows(building.output, decisions?.outputs)} home="回流" none="无产出" />
        </div>
      )}
      <div className="grid grid-cols-3 gap-2">
        <StatTile label="产值" value={sum('outputValue')} />
        <StatTile label="劳务" value={sum('wageCost')} />
        <StatTile label="原材料成本" value={sum('inputCost', 'transportCost')} />
      </div>
      <RepatriationTaxBlock ventures={ventures} />
      <p className="text-center text-2xs text-caption">投资撤回由阶层根据盈利情况自动决策</p>
    </>
  );
}

/**
 * Shows the strategies as a set of buttons with one pressed, and below them the description of the
 * current one.
 */
function Strategies({ ventures }: Pick<BusinessProps, 'ventures'>) {
  const { handleDiplomaticAction } = useGameActions();
  // `||` rather than `??`, so that an empty strategy also falls back to `PROFIT_MAX`.
  const current = ventures[0]?.strategy || 'PROFIT_MAX';
  const choose = (strategy: InvestmentStrategy) => {
    // Pressing the strategy that is already marked sends no action.
    if (strategy === current) return;
    const investmentIds = ventures.map(({ id }) => id);
    // The action takes a single nation, so this relies on all ventures of a group standing in the
    // same one. The ids of the ventures travel together in the payload.
    const nationId = ventures[0]?.targetNationId ?? '';
    handleDiplomaticAction(nationId, 'change_investment_mode', { investmentIds, updates: { strategy } });
  };
  // The header's button stretches an invisible layer over the whole card, which is how a press on
  // plain text folds it. The strategy buttons and the hint with a title are `relative` so that
  // they lie above that layer; without it a press on a strategy would toggle the card instead.
  return (
    <div className="rounded-md bg-ink/45 p-2">
      <p className="mb-1.5 flex justify-between text-caption">
        运营策略
        <span className="relative" title="批量应用到此类所有建筑">
          (自动管理)
        </span>
      </p>
      <div className="grid grid-cols-3 gap-1.5">
        {Object.values(INVESTMENT_STRATEGIES).map(({ id, name, desc }) => (
          <button
            key={id}
            type="button"
            aria-pressed={id === current}
            title={desc}
            onClick={() => choose(id)}
            className={classNames(
              'relative min-h-8 cursor-pointer rounded-md border text-xs font-semibold max-lg:min-h-10',
              id === current ? 'border-gold/60 bg-gold/20 text-gold-bright' : 'border-white/15 text-parchment',
            )}
          >
            {name}
          </button>
        ))}
      </div>
      <p className="mt-1.5 text-caption">
        {Object.hasOwn(INVESTMENT_STRATEGIES, current) && INVESTMENT_STRATEGIES[current].desc}
      </p>
    </div>
  );
}

/**
 * `none` is the text for an empty list, and `title` heads the column in either case.
 */
interface FlowsProps {
  title: string;
  flows: readonly Flow[];
  /** What the owner's country is called here. */
  home: string;
  none: string;
}

/**
 * The amounts are those of the building's definition, for one building, and aren't multiplied by
 * the size of the group. A flow with amount 2 reads "×2" even on a card for five buildings.
 */
const Flows = ({ title, flows, home, none }: FlowsProps) => (
  <div>
    <p className="mb-1 text-caption">{title}</p>
    {flows.length === 0 && <p className="text-parchment">{none}</p>}
    {flows.map(({ id, name, amount, isHome }) => (
      <p key={id} className="flex flex-wrap items-center gap-1 py-0.5 text-parchment">
        {`${name} ×${amount}`}
        <Badge variant={isHome ? 'info' : 'default'}>{isHome ? home : '本地'}</Badge>
      </p>
    ))}
  </div>
);

/** What the host keeps of the profits. */
function RepatriationTaxBlock({ ventures }: Pick<BusinessProps, 'ventures'>) {
  // Rate, tax withheld and net sum come from one call over all ventures, so the three numbers
  // shown belong together. A falsy result removes the block altogether.
  const tax = sumProfitTax(ventures);
  if (!tax) return null;
  return (
    <div className="rounded-md bg-ink/45 p-2">
      <p className="flex flex-wrap justify-between gap-x-2 text-caption">
        外资利润税 / 汇回税
        <span>
          {`税率 ${formatRate(tax.rate, { decimals: 1 })} | 日税额 `}
          <span className="text-loss">{`-${tax.withheld.toFixed(1)}`}</span>
        </span>
      </p>
      <p className="text-parchment">{`净汇回: ${tax.repatriated.toFixed(1)}/日`}</p>
    </div>
  );
}
