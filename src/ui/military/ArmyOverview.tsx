/*
 * Shows how large the army is and what it costs per day: a row of tiles on top, below it the
 * upkeep in resources beside the military expense in silver. ArmyOverview works out its figures
 * from the game object in its props through summarizeArmy and listUpkeep, then hands the same
 * object to Expense, which takes its own numbers from getArmyExpense. No state is kept here. The
 * pay ratio field is the one control that writes, through setSoldiersPay, and its value is read
 * from the game prop again on the next render.
 */
import type { ReactNode } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import { toFiniteNumber } from '../../platform/numbers';
import { WARTIME_UPKEEP_FACTOR } from '../../war/units';
import { formatChange, formatChartValue, formatRate } from '../kit/format';
import { GoodLabel } from '../kit/GoodLabel';
import { Icon } from '../kit/Icon';
import { LabelValueRow } from '../kit/LabelValueRow';
import { NumberInput } from '../kit/NumberInput';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { classNames } from '../kit/styles';
import { type ArmyGame, getArmyExpense, listUpkeep, summarizeArmy } from './army-figures';

/** How large the army is, and what it eats. */
export function ArmyOverview({ game }: { game: ArmyGame }) {
  // The units figure already includes those in corps, so the tile's note gets the rest by
  // subtraction: 1200 units with 800 in corps are split into 800 and 400.
  const figures = summarizeArmy(game);
  // The two people counts are added for the tile and named apart in its note. Capacity turns red
  // only when it is exceeded, so 500 of 500 stays plain and 501 does not, whereas the training
  // tile warns as soon as its limit is reached.
  const { activePeople, queuedPeople, placesUsed, places } = figures;
  // An empty list drops the upkeep block together with the two-column class, so that Expense then
  // has the whole width. The silver row shows no converted value beside its amount, yet its value
  // still counts in the total below.
  const upkeep = listUpkeep(game);
  // The spans in the grid below rest on there being exactly five tiles. At the middle width six
  // columns hold three tiles of two and then two tiles of three; at the narrowest the fifth tile
  // fills both columns. Adding or removing a tile means working the spans out again.
  return (
    <SectionBox title="军队概览" icon="Swords">
      <div className="@container">
        {/* Three above two where five have no room for their figures. */}
        <div className="grid grid-cols-2 gap-2 @md:grid-cols-6 @3xl:grid-cols-5 @max-md:[&>:last-child]:col-span-2 @md:@max-3xl:[&>*]:col-span-2 @md:@max-3xl:[&>:nth-child(n+4)]:col-span-3">
          <StatTile
            label="总兵力"
            icon="Users"
            value={formatNumberShortCN(figures.units)}
            note={`军团 ${formatNumberShortCN(figures.inCorps)} + 未编入 ${formatNumberShortCN(figures.units - figures.inCorps)}`}
          />
          <StatTile
            label="人口占用"
            icon="User"
            value={formatNumberShortCN(activePeople + queuedPeople)}
            note={`现役 ${formatNumberShortCN(activePeople)} + 训练 ${formatNumberShortCN(queuedPeople)}`}
          />
          <StatTile
            label="军事容量"
            icon="Shield"
            value={`${formatNumberShortCN(placesUsed)} / ${formatNumberShortCN(places)}`}
            valueClass={placesUsed > places ? 'text-loss' : undefined}
          />
          <StatTile label="训练中" icon="UserPlus" value={formatNumberShortCN(figures.queued)} />
          <StatTile
            label="训练容量"
            icon="Clock"
            value={`${formatNumberShortCN(figures.training)} / ${figures.trainingCapacity}/天`}
            valueClass={figures.training >= figures.trainingCapacity ? 'text-warn' : undefined}
          />
        </div>
      </div>
      <div className={classNames('mt-2 grid items-start gap-x-6 gap-y-3', upkeep.length > 0 && 'sm:grid-cols-2')}>
        {upkeep.length > 0 && (
          <Block title="维护成本（每日）：">
            {upkeep.map(({ resource, amount, value, isCovered }) => (
              <LabelValueRow
                key={resource}
                label={<GoodLabel id={resource} />}
                value={
                  <>
                    <span className={isCovered ? 'text-gain' : 'text-loss'}>{formatChange(-amount)}/日</span>
                    {resource !== 'silver' && <Silver amount={value} />}
                  </>
                }
              />
            ))}
            <div className="mt-1 border-t border-white/10 pt-1">
              <LabelValueRow
                label="资源折算"
                value={
                  <>
                    <Silver amount={upkeep.reduce((sum, { value }) => sum + value, 0)} />
                    /日
                  </>
                }
              />
            </div>
            {game.isAtWar && (
              <p className="text-2xs text-warn">{`战时各项消耗为平时的 ${WARTIME_UPKEEP_FACTOR} 倍，停战后恢复`}</p>
            )}
          </Block>
        )}
        <Expense game={game} />
      </div>
    </SectionBox>
  );
}

/**
 * The title is a node and not a string because Expense puts its coloured total inside the heading.
 * The zero minimum width lets the block shrink in its grid cell instead of being held open by long
 * content.
 */
const Block = ({ title, children }: { title: ReactNode; children: ReactNode }) => (
  <div className="flex min-w-0 flex-col gap-1">
    <h4 className="flex items-baseline justify-between gap-2 text-parchment">{title}</h4>
    {children}
  </div>
);

/**
 * The sign in front marks an amount converted to silver, as opposed to silver that is really spent
 * as such.
 */
const Silver = ({ amount }: { amount: number }) => (
  <span className="ml-2 font-normal text-caption">
    ≈{formatChartValue(amount, { compact: true })}
    <Icon name="Coins" size={11} className="ml-0.5 inline text-gold" />
  </span>
);

/**
 * Sets out the daily military expense as a total and the factors behind it, with the field that
 * changes the last of them.
 */
function Expense({ game }: { game: ArmyGame }) {
  // The typed text goes through toFiniteNumber before it reaches the action, since parseFloat
  // gives NaN for an emptied field.
  const { setSoldiersPay } = useGameActions();
  // The expense record may be absent, hence the optional access; the warning about short pay
  // appears only when the record is there and marked as underpaid.
  const { militaryWageRatio, dailyMilitaryExpense } = game;
  // The minus sign is put on by hand and only for a positive expense: 12.5 reads -12.50, while 0
  // reads 0.00 without a sign. The penalty's tone follows the unrounded number, so 1.001 is shown
  // as 1.00 but still in the warning colour.
  const { dailyExpense, epochMultiplier, scalePenalty } = getArmyExpense(game);
  return (
    <Block
      title={
        <>
          每日军费：
          <b className="text-sm text-loss">{`${dailyExpense > 0 ? '-' : ''}${dailyExpense.toFixed(2)} 银币`}</b>
        </>
      }
    >
      {dailyMilitaryExpense?.isUnderPaid && (
        <p className="text-loss">{`军饷不足：只发放了 ${formatRate(toFiniteNumber(dailyMilitaryExpense.payRatio))}，士气每日下降`}</p>
      )}
      <div className="flex flex-wrap gap-x-3">
        <Factor label="时代加成" value={epochMultiplier.toFixed(1)} />
        <Factor label="规模惩罚" value={scalePenalty.toFixed(2)} tone={scalePenalty > 1 ? 'text-warn' : 'text-gain'} />
        <Factor label="军饷倍率" value={militaryWageRatio.toFixed(1)} />
      </div>
      {/* biome-ignore lint/a11y/noLabelWithoutControl: the field is a part of the kit. */}
      <label className="mt-1 flex items-center gap-2 text-caption">
        军饷倍率
        <NumberInput
          step={0.1}
          value={militaryWageRatio}
          onType={(text) => setSoldiersPay(toFiniteNumber(Number.parseFloat(text)))}
          className="w-20!"
        />
      </label>
      <p className="text-2xs text-caption">军费 = 资源成本 × 时代 × 规模 × 倍率</p>
    </Block>
  );
}

/**
 * The value arrives as finished text, so each caller picks its own number of decimals.
 */
const Factor = ({ label, value, tone = 'text-white' }: { label: string; value: string; tone?: string }) => (
  <span className="text-caption">
    {label} <b className={tone}>×{value}</b>
  </span>
);
