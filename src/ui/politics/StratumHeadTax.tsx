/*
 * Lets the player set the head tax of one stratum and shows beside it what that comes to per head.
 * The rate is read from the game state, and what is typed goes through an entries object that
 * belongs to this box. The right side depends on the kind of rate: a subsidy shows the amount that
 * was set, while a tax shows the amount in the books, which does not follow from the rate on the
 * left alone.
 */
import { useEffect, useState } from 'react';
import type { StratumId } from '../../content/records';
import { STRATA } from '../../content/strata';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import type { StratumBooks } from './stratum-figures';
import { TaxField } from './TaxField';
import { createTaxEntries } from './tax-entries';
import { getRate, isSubsidy } from './tax-rates';

/** The head tax of one stratum, and what came of it on the last day. */
export function StratumHeadTax({ id, books }: { id: StratumId; books: StratumBooks }) {
  const store = useGameStore();
  const rate = useGameValue((game) => getRate(game.taxPolicies, 'head', id));
  // A missing or zero modifier counts as 1, and at 1 the line about collection stays hidden. It
  // appears once the modifier is more than 0.001 away from 1.
  const collected = useGameValue((game) => game.effectiveTaxModifier) || 1;
  // The initializer runs once per mount, so half-typed text outlives the renders that the game
  // causes.
  const [entries] = useState(() => createTaxEntries(store));
  // A figure that is still being typed when the sheet closes counts.
  useEffect(() => () => entries.commitAll(), [entries]);
  const isPaidOut = isSubsidy(rate);
  return (
    <SectionBox title="人头税调整" icon="Percent">
      <div className="grid grid-cols-2 gap-4 text-caption">
        <div className="flex flex-col gap-1">
          {isPaidOut ? '补贴 (银币/人/日)' : '税率 (%)'}
          <TaxField kind="head" id={id} rate={rate} entries={entries} label={`${STRATA[id].name}人头税`} isWide />
        </div>
        <div className="flex flex-col items-end gap-1 text-right">
          {`${isPaidOut ? '设定补贴' : '实际税额'} (每人每日)`}
          <span
            className={classNames(
              'flex min-h-10 items-center gap-1 text-lg font-bold',
              isPaidOut ? 'text-gain' : rate > 0 ? 'text-yellow-300' : 'text-caption',
            )}
          >
            {isPaidOut ? `补贴 ${Math.abs(rate).toFixed(2)}` : books.expense.headTax.toFixed(3)}
            <Icon name="Coins" size={14} />
          </span>
          {!isPaidOut && Math.abs(collected - 1) > 0.001 && <span>{`征收效率: ${formatRate(collected)}`}</span>}
          {!isPaidOut && books.taxableIncome > 0.01 && (
            <span title="人头税的应税收入（工资+建筑产出+产业利润+贸易收入，不含补贴）">
              {`应税收入: ${books.taxableIncome.toFixed(2)}/人/日`}
            </span>
          )}
        </div>
      </div>
    </SectionBox>
  );
}
