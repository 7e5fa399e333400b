/*
 * Lays out the daily books of one stratum, per head, in three boxes: the totals with the net, the
 * parts of income, and the parts of expense. The figures arrive ready made in the books, and the
 * net is the one sum worked out here. The label tables decide which parts can appear and in what
 * order, while parts too small to matter are dropped. Under the two kinds of needs, the goods that
 * were bought are listed with quantity, price and cost.
 */
import { GoodLabel } from '../kit/GoodLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { SectionBox } from '../kit/SectionBox';
import { EXPENSE_LABELS, INCOME_LABELS, type Purchase, type StratumBooks } from './stratum-figures';

/** Silver a head and day below which a line says nothing. */
const LEAST = 0.001;

/**
 * The sign is put on apart from the digits, because toFixed gives no plus: 1.5 becomes +1.50,
 * -0.256 becomes -0.26, and zero reads +0.00.
 */
export const formatNet = (value: number): string => `${value < 0 ? '-' : '+'}${Math.abs(value).toFixed(2)}`;

/** What one member earned and spent on the last day. */
export function StratumFinance({ books }: { books: StratumBooks }) {
  const { income, expense, purchases, taxableIncome, totalIncome, totalExpense } = books;
  const net = totalIncome - totalExpense;
  // Walks the label table, not the books, so a key without a label is not listed. The test is
  // strict: exactly 0.001 is left out, and so is a negative figure.
  const earned = (Object.keys(INCOME_LABELS) as (keyof typeof INCOME_LABELS)[]).filter((key) => income[key] > LEAST);
  const spent = (Object.keys(EXPENSE_LABELS) as (keyof typeof EXPENSE_LABELS)[]).filter((key) => expense[key] > LEAST);
  return (
    <div className="flex flex-col gap-3 text-sm">
      <SectionBox title="每日人均收支总览" icon="Coins">
        <LabelValueRow label="总收入" value={`+${totalIncome.toFixed(2)}`} valueClass="text-gain" />
        <LabelValueRow label="总支出" value={`-${totalExpense.toFixed(2)}`} valueClass="text-loss" />
        <LabelValueRow label="净收益" value={formatNet(net)} valueClass={net < 0 ? 'text-loss' : 'text-gain'} />
      </SectionBox>
      <SectionBox title="收入构成 (人均/日)" icon="TrendingUp">
        {earned.length === 0 && <p className="text-caption">暂无显著收入</p>}
        {earned.map((key) => (
          <LabelValueRow
            key={key}
            label={INCOME_LABELS[key]}
            value={`+${income[key].toFixed(2)}`}
            valueClass="text-gain"
          />
        ))}
        {taxableIncome > 0.01 && (
          <div
            className="mt-1 border-t border-white/10 pt-1"
            title="人头税的征税基数（建筑产出+工资+上一日贸易收入，不含补贴）"
          >
            <LabelValueRow label="应税收入" value={taxableIncome.toFixed(2)} valueClass="text-caption" />
          </div>
        )}
      </SectionBox>
      <SectionBox title="支出构成 (人均/日)" icon="TrendingDown">
        {spent.length === 0 && <p className="text-caption">暂无显著支出</p>}
        {spent.map((key) => (
          <div key={key}>
            <LabelValueRow label={EXPENSE_LABELS[key]} value={`-${expense[key].toFixed(2)}`} valueClass="text-loss" />
            {(key === 'essentialNeeds' || key === 'luxuryNeeds') && <Purchases list={purchases[key]} />}
          </div>
        ))}
      </SectionBox>
    </div>
  );
}

const Purchases = ({ list }: { list: readonly Purchase[] }) => (
  <ul className="ml-4 text-xs">
    {list.map(({ resource, quantity, price, cost }) => {
      // A purchase without a resource would have neither a label nor a key for its row.
      if (!resource || cost < LEAST) return null;
      return (
        <li key={resource} className="flex items-center justify-between gap-2">
          <GoodLabel id={resource} />
          <span className="text-caption">{`${quantity.toFixed(2)} × ${price.toFixed(2)} = -${cost.toFixed(2)}`}</span>
        </li>
      );
    })}
  </ul>
);
