/*
 * Lays out the inner figures of one corps: its units by category, its general, what makes up its
 * fighting power and what it consumes each day. The panel only displays; everything is computed
 * anew from its props on each render, with groupUnits, sumStrength and listDailyNeeds doing the
 * work on the same units. The power in the heading comes from calculateCorpsPower, while the rows
 * beneath it are worked out separately to explain it.
 */
import type { ReactNode } from 'react';
import { formatNumberShortCN } from '../../content/format-number';
import { RESOURCES } from '../../content/resources';
import type { GameState } from '../../state/game-state';
import {
  calculateCorpsPower,
  getCorpsFrontTask,
  getCorpsMorale,
  getCorpsUnitCount,
  NO_GENERAL_POWER_FACTOR,
} from '../../war/corps';
import { getGeneralBonuses } from '../../war/generals';
import type { Corps, General } from '../../war/records';
import { UNIT_CATEGORIES } from '../../war/units';
import { formatChartValue, formatCount, formatRate } from '../kit/format';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { groupUnits, listBonuses, listDailyNeeds, sumStrength } from './corps-detail';
import { TraitChips } from './TraitChips';

interface CorpsDetailPanelProps {
  corps: Corps;
  /**
   * Null stands for a corps without a general, which lowers its power and replaces his details
   * with a warning.
   */
  general: General | null;
  /**
   * Used only to work out the daily needs, whose values are shown in silver.
   */
  market: GameState['market'];
}

/**
 * Expects the general that belongs to this corps; the panel does not look him up or compare the
 * two.
 */
export function CorpsDetailPanel({ corps, general, market }: CorpsDetailPanelProps) {
  const { units } = corps;
  // Each group carries its category, its own total and its members, so a corps without groups gets
  // the message that it has no units.
  const groups = groupUnits(units);
  // Sums for the whole corps before morale and general are applied; the attack and defence beside
  // each unit name are those of the unit type and are not multiplied by the number of units.
  const { attack, defense } = sumStrength(units);
  const { attackBonus, defenseBonus } = getGeneralBonuses(general);
  // Attack and defence bonuses weigh half each: bonuses of 0.2 and 0.1 give 1 + 0.1 + 0.05, shown
  // as ×1.15. Without a general the fixed factor takes their place, and the warning in the
  // general's part shows the same loss as 1 minus that factor.
  const leadership = general ? 1 + 0.5 * attackBonus + 0.5 * defenseBonus : NO_GENERAL_POWER_FACTOR;
  // Each need has an amount in its own unit and a value in silver. The values add up to the sum in
  // the heading, silver included; only its own row leaves out the conversion, which would say the
  // same thing twice.
  const needs = listDailyNeeds(units, market);
  // The morale row below turns morale into a factor by 0.5 + morale / 200: 100 gives ×1.00, 60
  // gives ×0.80 and 0 still gives ×0.50. These rows do not feed the power in the heading, so a
  // change to a formula here would not change that number, nor the other way round.
  return (
    <div className="flex flex-col gap-2 border-t border-white/10 p-2">
      <Part title="兵种配置" aside={`(${formatNumberShortCN(getCorpsUnitCount(corps))} 人)`}>
        {groups.length === 0 && <p className="text-parchment-dim">无编制单位</p>}
        {groups.map(({ category, count, units: members }) => {
          // The category is the key into UNIT_CATEGORIES, so every category that groupUnits
          // returns needs an entry there, or this destructuring throws.
          const { name, icon, color } = UNIT_CATEGORIES[category];
          return (
            <div key={category}>
              <IconLabel icon={icon} color={color}>
                <span className={color}>{name}</span>
                <span className="text-caption">({formatNumberShortCN(count)})</span>
              </IconLabel>
              {members.map(({ unit, count: number }) => (
                <LabelValueRow
                  key={unit.id}
                  label={unit.name}
                  value={
                    <span className="inline-flex gap-2">
                      ×{formatNumberShortCN(number)}
                      <span title="攻击">⚔{unit.attack}</span>
                      <span title="防御">🛡{unit.defense}</span>
                    </span>
                  }
                />
              ))}
            </div>
          );
        })}
      </Part>
      <Part title="将领">
        {general ? (
          <>
            <p className="text-parchment">
              {general.name}
              <span className="ml-2 text-caption">{`Lv.${general.level} · 经验 ${general.experience}`}</span>
            </p>
            <p className="flex flex-wrap gap-1">
              <TraitChips traits={general.traits} />
            </p>
            <p className="text-gain">{listBonuses(getGeneralBonuses(general)).join('  ')}</p>
          </>
        ) : (
          <p className="text-warn">{`无将领（战力 -${formatRate(1 - NO_GENERAL_POWER_FACTOR)}）`}</p>
        )}
      </Part>
      <Part title="战斗力" aside={formatNumberShortCN(calculateCorpsPower(corps, general))}>
        <LabelValueRow label="基础攻击" value={formatNumberShortCN(attack)} />
        <LabelValueRow label="基础防御" value={formatNumberShortCN(defense)} />
        <LabelValueRow label="士气修正" value={`×${(0.5 + getCorpsMorale(corps) / 200).toFixed(2)}`} />
        <LabelValueRow label="将领修正" value={`×${leadership.toFixed(2)}`} />
        <LabelValueRow label="作战任务:" value={getCorpsFrontTask(corps).name} />
      </Part>
      <Part title="日均军需" aside={`≈ ${formatCount(needs.reduce((sum, { value }) => sum + value, 0))} 银`}>
        {needs.length === 0 && <p className="text-parchment-dim">无维护消耗</p>}
        {needs.map(({ id, amount, value }) => (
          <LabelValueRow
            key={id}
            label={RESOURCES[id].name}
            value={
              <>
                {formatChartValue(amount, { compact: true })}/日
                {id !== 'silver' && <span className="ml-1 font-normal text-caption">(≈{formatCount(value)}银)</span>}
              </>
            }
          />
        ))}
      </Part>
    </div>
  );
}

/**
 * A box with a heading and, at its right edge, an optional short figure that sums up the rows.
 */
const Part = ({ title, aside, children }: { title: string; aside?: string; children: ReactNode }) => (
  <div className="flex flex-col gap-1 rounded-lg bg-ink/45 p-2">
    <h5 className="flex justify-between gap-2 font-semibold text-parchment">
      {title}
      <span className="font-normal text-caption">{aside}</span>
    </h5>
    {children}
  </div>
);
