/*
 * Compares what a front costs the player and the enemy, side by side. The front view supplies the
 * state of each side, and the supply effects are calculated once for each of them. Both sides run
 * through the same column component, which draws bars for supply and losses, a breakdown of the
 * daily supplies and the running totals of plunder and damage. They differ in the prices used to
 * value their supplies and in the plunder flow, which only the player's column shows.
 */
import { formatNumberShortCN } from '../../content/format-number';
import type { PerResource } from '../../content/records';
import type { GameState } from '../../state/game-state';
import { calculateFrontSupplyEffects, type FrontSupplyEffects } from '../../war/front-effects';
import type { FrontSideState } from '../../war/records';
import { Disclosure } from '../kit/Disclosure';
import { formatCount } from '../kit/format';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { SectionBox } from '../kit/SectionBox';
import {
  describeHomelandState,
  describeMultiplier,
  describeWarEconomyLoss,
  formatPlunderFlow,
  formatSupplyPrice,
  getPlunderFlow,
  listSupplies,
} from './front-economy';
import type { FrontView } from './front-view';

/**
 * The little that the breakdown needs from a market. Prices may be missing, so the player's
 * market, a bare price table wrapped in an object, and no market at all fit equally.
 */
type Market = { prices?: PerResource } | undefined;

/** What the front costs both countries. */
export function WarEconomy({ view, market }: { view: FrontView; market: GameState['market'] }) {
  const { front, enemyId, enemy, analysis } = view;
  // The enemy's own price table comes first, wrapped to look like a market. Without one its market
  // is used, and the result is undefined if the front has no enemy record.
  const enemyMarket = enemy?.nationPrices ? { prices: enemy.nationPrices } : enemy?.market;
  return (
    <SectionBox title="战争经济" icon="Coins">
      <div className="grid items-start gap-4 @lg:grid-cols-2">
        <SideEconomy
          title="我方"
          state={analysis.playerView.own}
          impact={calculateFrontSupplyEffects(front, 'player')}
          market={market}
          showsPlunder
        />
        <SideEconomy
          title="敌方"
          state={analysis.playerView.enemy}
          impact={calculateFrontSupplyEffects(front, enemyId)}
          market={enemyMarket}
        />
      </div>
    </SectionBox>
  );
}

interface SideEconomyProps {
  title: string;
  /**
   * Supplies the supply ratio only; the other figures of the column come from the impact.
   */
  state: FrontSideState;
  /**
   * Must be calculated for the same side as the state, or the column would mix the figures of two
   * countries.
   */
  impact: FrontSupplyEffects;
  market: Market;
  /**
   * Left out for the enemy, which hides the row.
   */
  showsPlunder?: boolean;
}

function SideEconomy({ title, state, impact, market, showsPlunder }: SideEconomyProps) {
  // A fraction, turned into percent for the bar. From 0.85 up it is shown as good, from 0.65 up as
  // a warning and below that as a loss, so 0.7 gives a warning bar at 70%.
  const { supplyRatio } = state;
  // Both penalties are fractions as well. Their bars are full at 80% and 85% rather than at 100%,
  // so a production loss of 40% already fills half of its bar.
  const { productionPenalty, taxEfficiencyPenalty, cumulative, territory } = impact;
  // Values from -0.001 to 0.001 get no colour, so a tiny remainder does not look like a gain or a
  // loss.
  const flow = getPlunderFlow(impact);
  return (
    <div className="flex min-w-0 flex-col gap-1.5">
      <h4 className="font-semibold text-parchment">{title}</h4>
      <LabeledBar
        label="补给率"
        percent={supplyRatio * 100}
        maximum={100}
        tone={supplyRatio >= 0.85 ? 'gain' : supplyRatio >= 0.65 ? 'warn' : 'loss'}
      />
      <LabeledBar label="生产效率损失" percent={productionPenalty * 100} maximum={80} tone="loss" />
      <LabeledBar label="税收效率损失" percent={taxEfficiencyPenalty * 100} maximum={85} tone="warn" />
      <LogisticsBreakdown impact={impact} market={market} />
      {showsPlunder && (
        <LabelValueRow
          label="掠夺流"
          value={formatPlunderFlow(flow)}
          valueClass={flow > 0.001 ? 'text-gain' : flow < -0.001 ? 'text-loss' : undefined}
        />
      )}
      <LabelValueRow
        label="累计掠夺"
        value={`${formatNumberShortCN(cumulative.lootGained)} 件物资`}
        valueClass="text-gain"
      />
      <LabelValueRow
        label="累计被掠夺"
        value={`${formatNumberShortCN(cumulative.lootLost)} 件物资`}
        valueClass="text-loss"
      />
      <LabelValueRow
        label="建筑破坏"
        value={`损失 ${formatCount(cumulative.buildingsLost)} / 摧毁 ${formatCount(cumulative.buildingsDestroyed)}`}
      />
      <LabelValueRow label="本土压力" value={formatCount(territory.homelandPressure)} valueClass="text-warn" />
      <p className="text-caption">{`${describeWarEconomyLoss(impact)} · ${describeHomelandState(impact)}`}</p>
    </div>
  );
}

interface LabeledBarProps {
  label: string;
  /**
   * Already in percent, not a fraction. It may lie below 0 or above the maximum.
   */
  percent: number;
  /** A full bar. */
  maximum: number;
  tone: 'gain' | 'warn' | 'loss';
}

function LabeledBar({ label, percent, maximum, tone }: LabeledBarProps) {
  // Rounded once, so that the number and the bar agree: 12.6 becomes 13, and -3 becomes 0. The bar
  // divides by the larger of value and maximum, so it cannot run over: 40 of 80 fills half, and 90
  // of 80 gives 90 / 90, a full bar. The positive maximum also keeps the divisor above zero.
  const value = Math.max(0, Math.round(percent));
  return (
    <div>
      <LabelValueRow label={label} value={`${value}%`} />
      <Meter label={label} value={value / Math.max(value, maximum)} tone={tone} className="mt-0.5" />
    </div>
  );
}

function LogisticsBreakdown({ impact, market }: Pick<SideEconomyProps, 'impact' | 'market'>) {
  const { logistics } = impact;
  // Each entry brings the amount and the price used for the total, and a base that is the upkeep
  // before the logistics multiplier. Entries without a base above 0 show no line on how the amount
  // came about.
  const supplies = listSupplies(logistics, market);
  // Sums the unrounded products, 10 × 2 and 5 × 4 making 40, so the formatted rows may differ
  // slightly from the formatted total. An empty list gives 0.
  const total = supplies.reduce((sum, { amount, price }) => sum + amount * price, 0);
  // Text for display only. The line for the base upkeep multiplies by the unrounded value: at
  // 1.234 it reads 1.23, yet a base of 100 gives 123.4.
  const multiplier = logistics.logisticsMultiplier.toFixed(2);
  return (
    <div>
      <h5 className="mb-1 text-caption">日前线补给</h5>
      <Disclosure
        title={
          <span className="flex min-w-0 flex-1 items-center justify-between gap-2 py-1 font-sans">
            <span>
              {`≈ ${formatCount(total)} 银/日`}
              <span className="block text-2xs font-normal text-caption">本战线部署军团维护</span>
            </span>
            <span className="text-xs font-normal text-gold">
              <span className="group-open:hidden">明细</span>
              <span className="not-group-open:hidden">收起</span>
            </span>
          </span>
        }
      >
        <p className="mb-1 text-caption">{`后勤倍率 ×${multiplier}（${describeMultiplier(logistics)}）`}</p>
        {supplies.map(({ id, name, amount, price, base }) => (
          <div key={id} className="border-t border-white/10 py-1">
            <p className="text-parchment">
              {`${name} ${formatCount(amount)} × ${formatSupplyPrice(price)}银 = ${formatCount(amount * price)}`}
            </p>
            {base > 0 && (
              <p className="text-2xs text-caption">
                {`基础维护 ${base.toFixed(1)} × 后勤倍率 ${multiplier} ≈ ${(base * logistics.logisticsMultiplier).toFixed(1)}`}
              </p>
            )}
          </div>
        ))}
        {supplies.length === 0 && <p className="text-parchment-dim">当前没有前线补给需求。</p>}
      </Disclosure>
    </div>
  );
}
