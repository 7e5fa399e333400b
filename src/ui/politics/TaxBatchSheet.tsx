/*
 * Sets one tax rate for every listed item of a kind, or puts all kinds back to their usual rates.
 * Each kind has a box with its own text; on submit the text goes up to the parent, which reads it
 * as a figure, turns it into the stored form and writes it for all ids of that kind. A short
 * message then reports the outcome. The table of fields drives both the boxes and the reset, so a
 * kind added there takes part in both.
 */
import { type ReactNode, useEffect, useId, useState } from 'react';
import type { TaxedIds, TaxKind } from '../../actions/taxes';
import { useGameActions } from '../../actions/use-game-actions';
import type { BuildingId, ResourceId, StratumId } from '../../content/records';
import { BottomSheet } from '../kit/BottomSheet';
import { Button } from '../kit/Button';
import { Icon, type IconProps } from '../kit/Icon';
import { SectionBox } from '../kit/SectionBox';
import { TextInput } from '../kit/TextInput';
import { getUsualRate, readFigure, toStoredRate } from './tax-rates';

interface TaxBatchSheetProps extends TaxedLists {
  isOpen: boolean;
  onClose(): void;
}

/**
 * The ids that a batch reaches. Whatever the caller leaves out keeps its rate, on a reset too.
 */
interface TaxedLists {
  strata: readonly StratumId[];
  resources: readonly ResourceId[];
  buildings: readonly BuildingId[];
}

/** One rate for everything of a kind, and the way back to the usual ones. */
export function TaxBatchSheet({ isOpen, onClose, ...lists }: TaxBatchSheetProps) {
  return (
    <BottomSheet isOpen={isOpen} onClose={onClose} title="⚡ 税收批量设置">
      <TaxBatch {...lists} />
    </BottomSheet>
  );
}

/**
 * The kind links a box to its ids and its conversion of figures. The report is given the figure as
 * typed, not the stored rate, so the message repeats what the player entered.
 */
interface BatchField {
  kind: TaxKind;
  title: string;
  icon: IconProps['name'];
  aside?: string;
  note: ReactNode;
  placeholder: string;
  /** What has been done, for the figure that was typed. */
  report(figure: number): string;
}

const MESSAGE_MS = 2000;

function TaxBatch({ strata, resources, buildings }: TaxedLists) {
  const { setTaxRates } = useGameActions();
  // Wrapped in an object so that the same words twice still count as a change: the second message
  // is a new object, which runs the effect again and restarts the timer.
  const [message, setMessage] = useState<{ text: string } | null>(null);
  // The cleanup stops the timer of the message before. Without it, a message set 1500 ms after
  // another would vanish after 500 ms instead of 2000.
  useEffect(() => {
    if (!message) return;
    const timer = setTimeout(() => setMessage(null), MESSAGE_MS);
    return () => clearTimeout(timer);
  }, [message]);

  // Trade tax and both tariffs are separate kinds over the same resources. The mapped type demands
  // a list for each kind, with ids of the right sort.
  const taxed: { readonly [Kind in TaxKind]: readonly TaxedIds[Kind][] } = {
    head: strata,
    trade: resources,
    business: buildings,
    importTariff: resources,
    exportTariff: resources,
  };
  // Hands over all rates of a kind in one call, as a map: two ids at 0.1 become two entries of
  // 0.1. An empty list gives an empty map.
  const setAll = (kind: TaxKind, rate: number) =>
    setTaxRates(kind, Object.fromEntries(taxed[kind].map((id) => [id, rate])));
  const apply = ({ kind, report }: BatchField, text: string) => {
    // Text that gives no figure ends in an error message, and no rate is touched.
    const figure = readFigure(text);
    if (figure === undefined) {
      setMessage({ text: '❌ 请输入有效数值' });
      return;
    }
    setAll(kind, toStoredRate(kind, figure));
    setMessage({ text: `✅ ${report(figure)}` });
  };
  // Reads fields, which is declared further down. That works because this runs on a click, when
  // the render has long finished.
  const reset = () => {
    for (const { kind } of fields) setAll(kind, getUsualRate(kind));
    setMessage({ text: '✅ 已重置所有税收至默认值' });
  };

  const fields: readonly BatchField[] = [
    {
      kind: 'head',
      title: '人头税倍率',
      icon: 'Users',
      aside: `${strata.length} 个阶层`,
      note: (
        <>
          输入收入百分比。例如：5 = 征收收入的5%；100 = 全额征收；<b className="text-gold-bright">负值 = 固定补贴</b>
        </>
      ),
      placeholder: '税率% (如 100) 或 -补贴',
      // The minus is turned into words: -5 is reported as a fixed subsidy of 5.0, and 5 as 5.0%.
      report: (figure) =>
        `已将 ${strata.length} 个阶层人头税统一设为 ${figure < 0 ? `固定补贴 ${(-figure).toFixed(1)}` : `${figure.toFixed(1)}%`}`,
    },
    {
      kind: 'trade',
      title: '资源交易税',
      icon: 'Package',
      aside: `${resources.length} 种资源`,
      note: '输入百分比，正值征税，负值补贴。例如：10 = 10% 交易税',
      placeholder: '税率% (如 10)',
      report: (figure) => `已将 ${resources.length} 种资源交易税统一设为 ${figure.toFixed(1)}%`,
    },
    {
      kind: 'business',
      title: '建筑营业税',
      icon: 'Building',
      aside: `${buildings.length} 类建筑`,
      note: '正值=税率%（50=收产值50%），负值=每栋固定补贴🪙',
      placeholder: '税率% 或 -补贴额',
      // Carries no percent sign, because a negative figure is an amount per building and not a
      // share.
      report: (figure) => `已将 ${buildings.length} 类建筑营业税统一设为 ${figure.toFixed(1)}`,
    },
    {
      kind: 'importTariff',
      title: '进口关税',
      icon: 'ArrowDownLeft',
      note: '正值征税，负值补贴进口商。例如：20 = 20% 进口关税',
      placeholder: '关税% (如 20) 或 -补贴%',
      report: (figure) => `已将所有资源进口关税统一设为 ${figure.toFixed(1)}%`,
    },
    {
      kind: 'exportTariff',
      title: '出口关税',
      icon: 'ArrowUpRight',
      note: '正值征税，负值补贴出口商。例如：10 = 10% 出口关税',
      placeholder: '关税% (如 10) 或 -补贴%',
      report: (figure) => `已将所有资源出口关税统一设为 ${figure.toFixed(1)}%`,
    },
  ];
  return (
    <div className="flex flex-col gap-3">
      <p role="status" className="sticky -top-4 z-10 -my-1.5 text-center text-sm font-semibold text-gold-bright">
        {message && (
          <span className="glass-solid my-1.5 block rounded-lg border border-gold/40 px-3 py-2">{message.text}</span>
        )}
      </p>
      <p className="text-xs text-parchment-dim">
        批量统一设置，输入值后点击对应"应用"。<b className="text-gold-bright">负值 = 补贴</b>。不影响未填写的项目。
      </p>
      {fields.map((field) => (
        <BatchBox key={field.kind} {...field} onApply={(text) => apply(field, text)} />
      ))}
      <Button variant="warning" icon={<Icon name="RotateCcw" size={16} />} onClick={reset} className="w-full">
        全部重置为默认值
      </Button>
    </div>
  );
}

/**
 * The kind and the report stay with the parent, so a box only has to hand over its text.
 */
interface BatchBoxProps extends Omit<BatchField, 'kind' | 'report'> {
  onApply(text: string): void;
}

function BatchBox({ title, icon, aside, note, placeholder, onApply }: BatchBoxProps) {
  const [text, setText] = useState('');
  // Ties the note to the input through aria-describedby, so that screen readers announce it with
  // the field.
  const noteId = useId();
  return (
    <SectionBox title={title} icon={icon} aside={aside}>
      <p id={noteId} className="text-caption">
        {note}
      </p>
      <form
        noValidate
        className="mt-1 flex gap-2"
        onSubmit={(event) => {
          // Keeps the browser from submitting the form itself, which would load the page anew. As
          // noValidate turns off its checks too, a bad figure reaches the parent and gets the
          // message from there.
          event.preventDefault();
          onApply(text);
        }}
      >
        <TextInput
          type="number"
          size="sm"
          step="any"
          aria-label={title}
          aria-describedby={noteId}
          placeholder={placeholder}
          value={text}
          onChange={({ target }) => setText(target.value)}
          className="min-w-0"
        />
        <Button type="submit" size="sm">
          应用
        </Button>
      </form>
    </SectionBox>
  );
}
