/*
 * Builds the hover text for one unit kind: its figures, counter relations, requirements and
 * recruiting cost. The unit record supplies the fixed numbers, while the game state supplies
 * stocks, market prices, epoch and wage ratio for the estimates and the colours. The content is
 * put together from bordered parts and rows of chips, and a chip row without entries disappears.
 * There are no actions here, so it only reads.
 */
import type { ReactNode } from 'react';
import { EPOCHS } from '../../content/epochs';
import { formatNumberShortCN } from '../../content/format-number';
import type { ResourceId } from '../../content/records';
import { getResourceName } from '../../content/resources';
import { valueAtMarket } from '../../simulation/rules/goods';
import { useGameState } from '../../state/use-game-state';
import type { MilitaryUnitType, UnitCategory } from '../../war/records';
import { calculateUnitDailyCost, UNIT_CATEGORIES } from '../../war/units';
import { toneOfCover } from '../economy/PurchaseCost';
import { formatChange, formatRate, formatSilver } from '../kit/format';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';

/**
 * Object.entries widens the keys to string, and the cast puts the id type back. Nothing is checked
 * at run time, so the caller has to name the id type that the record really has.
 */
const entriesOf = <Id extends string>(map: Partial<Record<Id, number>>) => Object.entries(map) as [Id, number][];

/** What one unit can do, and what it costs. */
export function UnitDetailTooltip({ unit }: { unit: MilitaryUnitType }) {
  // The epoch here is the country's and goes into the daily cost estimate. The unlocking epoch
  // further down is read from the unit instead, so the two must not be swapped.
  const { resources, market, epoch, militaryWageRatio } = useGameState();
  const { counters, weakAgainst, recruitCost, category } = unit;
  // The whole recruiting cost expressed in silver at market prices. The total row compares it with
  // the silver in stock, whereas each row above compares a good with its own stock. With a value
  // of 120 and 100 silver, the total gets the tone for not covered even when every single good is
  // there.
  const value = valueAtMarket(recruitCost, market);
  // Kept in a variable because its length also decides whether the counter part is drawn. If just
  // one of the two lists is empty, the part stays and the empty chip row vanishes by itself.
  const strengths = entriesOf<UnitCategory>(counters);
  return (
    <div className="flex w-64 flex-col gap-2">
      <h3 className="font-display text-sm font-bold text-gold-bright">{unit.name}</h3>
      <Part title="单位属性">
        <div className="flex justify-between gap-2">
          <IconLabel icon="Sword">攻击: {unit.attack}</IconLabel>
          <IconLabel icon="Shield">防御: {unit.defense}</IconLabel>
          <IconLabel icon="Clock">训练: {unit.trainingTime}天</IconLabel>
        </div>
        <Chips label="每日维护:">
          {entriesOf<ResourceId>(unit.maintenanceCost)
            .filter(([, amount]) => amount > 0)
            .map(([id, amount]) => `${getResourceName(id)}: ${formatChange(-amount)}`)}
        </Chips>
        <LabelValueRow
          label="预估军费:"
          value={`${calculateUnitDailyCost(unit, market.prices, epoch, militaryWageRatio).toFixed(2)} 银币/日`}
        />
      </Part>
      {(strengths.length > 0 || weakAgainst.length > 0) && (
        <Part title="克制关系">
          <Chips label="克制:" tone="text-gain">
            {strengths.map(
              ([id, multiplier]) => `${UNIT_CATEGORIES[id].name} ${formatRate(multiplier - 1, { sign: true })}`,
            )}
          </Chips>
          <Chips label="弱于:" tone="text-loss">
            {weakAgainst.map((id) => UNIT_CATEGORIES[id].name)}
          </Chips>
        </Part>
      )}
      <Part>
        <LabelValueRow
          label="兵种类型"
          value={UNIT_CATEGORIES[category].name}
          valueClass={UNIT_CATEGORIES[category].color}
        />
        <LabelValueRow label="人口占用" value={`${unit.populationCost} 人/单位`} />
        <LabelValueRow label="解锁时代" value={EPOCHS[unit.epoch]?.name ?? `时代${unit.epoch}`} />
        <LabelValueRow label="淘汰阈值" value={`+${unit.obsoleteAfterEpochs}个时代`} />
      </Part>
      <Part title="招募成本">
        {entriesOf<ResourceId>(recruitCost).map(([id, amount]) => (
          <LabelValueRow
            key={id}
            label={getResourceName(id)}
            value={formatNumberShortCN(amount)}
            valueClass={toneOfCover((resources[id] ?? 0) >= amount)}
          />
        ))}
        <LabelValueRow
          label="总计"
          value={formatSilver(value)}
          valueClass={toneOfCover((resources.silver ?? 0) >= value)}
        />
      </Part>
    </div>
  );
}

/**
 * A block with a dividing line above it. The heading is optional, and without one no empty heading
 * element is left in the layout.
 */
const Part = ({ title, children }: { title?: string; children: ReactNode }) => (
  <div className="flex flex-col gap-1 border-t border-white/10 pt-1.5">
    {title && <h4 className="text-2xs text-caption">{title}</h4>}
    {children}
  </div>
);

/** Nothing at all without entries. */
function Chips({
  label,
  tone = 'text-parchment',
  children,
}: {
  /**
   * Stands before the chips and disappears together with them.
   */
  label: string;
  /**
   * A text colour class for the chips; the label keeps its own colour.
   */
  tone?: string;
  /**
   * Plain texts, which also serve as React keys, so no text may occur twice within one row.
   */
  children: readonly string[];
}) {
  // Leaving early keeps a label from standing alone, for example for a unit without weaknesses.
  if (children.length === 0) return null;
  return (
    <p className="flex flex-wrap items-center gap-1">
      <span className="text-caption">{label}</span>
      {children.map((text) => (
        <span key={text} className={`rounded bg-white/8 px-1.5 ${tone}`}>
          {text}
        </span>
      ))}
    </p>
  );
}
