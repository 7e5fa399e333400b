/*
 * Draws the accounts of the social strata: a card with income, expense and what is left, then a
 * meter for the margin of each. The books are read once into a list of accounts, and both sections
 * run over that list, so they show the same strata in the same order. Items lists the single
 * amounts of a card, with the label tables deciding which rows can appear and in what order.
 */
import { formatNumberShortCN } from '../../content/format-number';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import type { GameState } from '../../state/game-state';
import { Card } from '../kit/Card';
import { Disclosure } from '../kit/Disclosure';
import { formatRate } from '../kit/format';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { SectionBox } from '../kit/SectionBox';
import { EXPENSE_LABELS, INCOME_LABELS, readStratumBooks, sumForcedSubsidies } from '../politics/stratum-figures';
import { formatFlow, toneOfGrowth } from './economy-health';

/**
 * Both bounds are exclusive: a margin of exactly 0.2 is still 'warn', and exactly 0 is already
 * 'loss'.
 */
const toneOfMargin = (margin: number) => (margin > 0.2 ? 'gain' : margin > 0 ? 'warn' : 'loss');
/**
 * Meter takes the name of a tone, while the row above it needs a text class; this leads from the
 * one to the other.
 */
const TEXTS = { gain: 'text-gain', warn: 'text-warn', loss: 'text-loss' } as const;

/** The words of economists, where the sheet of a stratum has those of its people. */
const INCOME = {
  ...INCOME_LABELS,
  wage: '工资',
  salary: '薪水',
  ownerRevenue: '所有者收入',
  subsidy: '补贴',
  tradeImportRevenue: '进口销售收入',
};
/**
 * Later keys replace the labels spread in before them, but a replaced key keeps its place in the
 * order, and so does its row.
 */
const EXPENSE = {
  ...EXPENSE_LABELS,
  tariffs: '关税',
  productionCosts: '生产成本',
  tradeExportPurchase: '出口采购',
  capitalFlight: '资本外流',
};

/** Who earns what, and what is left of it. */
export function DashboardStrata({ game }: { game: GameState }) {
  // A stratum without financial data gives an empty list, which flatMap drops, so it appears in
  // neither section.
  const accounts = STRATUM_IDS.flatMap((id) => {
    const data = game.classFinancialData[id];
    if (!data) return [];
    const books = readStratumBooks(data, 1, sumForcedSubsidies(id, game));
    const net = books.totalIncome - books.totalExpense;
    // The margin is the part of income that is left: 200 earned and 150 spent leave 50, a margin
    // of 0.25 and the tone 'gain'. With no income it is set to 0 to avoid dividing by zero, which
    // shows as 'loss'; the net figure still tells how much was spent.
    return { id, books, net, margin: books.totalIncome > 0 ? net / books.totalIncome : 0 };
  });
  return (
    <>
      <SectionBox title="各阶层经济状况" icon="Users">
        <div className="grid items-start gap-2 sm:grid-cols-2 lg:grid-cols-3">
          {accounts.map(({ id, books, net }) => (
            <Card key={id} variant="flat" padding="sm" className="flex flex-col gap-1.5">
              <LabelValueRow
                label={
                  <IconLabel icon={STRATA[id].icon} className="font-semibold text-white">
                    {STRATA[id].name}
                  </IconLabel>
                }
                value={formatFlow(net)}
                valueClass={toneOfGrowth(net)}
              />
              <div className="grid grid-cols-2 gap-4">
                <LabelValueRow label="总收入" value={formatNumberShortCN(books.totalIncome)} />
                <LabelValueRow label="总支出" value={formatNumberShortCN(books.totalExpense)} />
              </div>
              <Items title="查看收入明细" amounts={books.income} labels={INCOME} />
              <Items title="查看支出明细" amounts={books.expense} labels={EXPENSE} />
            </Card>
          ))}
        </div>
      </SectionBox>
      <SectionBox title="阶层经济健康度" icon="Activity">
        <div className="grid gap-x-6 sm:grid-cols-2">
          {accounts.map(({ id, margin }) => {
            // Worked out once so that the percentage and the meter share a colour.
            const tone = toneOfMargin(margin);
            return (
              <div key={id} className="py-1">
                <LabelValueRow
                  label={STRATA[id].name}
                  value={formatRate(margin, { decimals: 1 })}
                  valueClass={TEXTS[tone]}
                />
                <Meter label={`${STRATA[id].name}利润率`} value={margin} tone={tone} />
              </div>
            );
          })}
        </div>
      </SectionBox>
    </>
  );
}

/**
 * One key type binds both records, so a table that lacks a label for one of the amounts fails to
 * compile.
 */
interface ItemsProps<Key extends string> {
  title: string;
  amounts: Readonly<Record<Key, number>>;
  labels: Readonly<Record<Key, string>>;
}

function Items<Key extends string>({ title, amounts, labels }: ItemsProps<Key>) {
  // Object.keys is typed as plain strings, hence the cast. Amounts of zero or less are left out,
  // and if none remain the fold is drawn with no rows.
  const items = (Object.keys(labels) as Key[]).filter((key) => amounts[key] > 0);
  return (
    <Disclosure title={title} compact>
      {items.map((key) => (
        <LabelValueRow key={key} label={labels[key]} value={formatNumberShortCN(amounts[key])} />
      ))}
    </Disclosure>
  );
}
