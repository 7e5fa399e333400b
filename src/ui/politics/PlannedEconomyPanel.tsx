/*
 * Lets the player plan the make-up of the population and the state's prices for goods. The two
 * sections work alike: each shows the stored settings until something is edited, then a local
 * draft that replaces them on screen, and only the apply button sends that draft to the game.
 * Applying clears the draft, so the display returns to the stored values. Quotas can be applied
 * only while the targets add up to at most 100 percent; prices have no such condition. Resetting
 * writes a cleared draft and also needs applying to take effect.
 */
import { type ReactNode, useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { formatSigned } from '../../content/format-number';
import type { PerStratum, ResourceId, StratumId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { STRATA } from '../../content/strata';
import type { PriceControls, QuotaTargets } from '../../government/records';
import { getResourceMarketPrice, REAL_RESOURCES } from '../../simulation/rules/goods';
import { useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Disclosure } from '../kit/Disclosure';
import { formatRate } from '../kit/format';
import { GoodLabel } from '../kit/GoodLabel';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { Slider } from '../kit/Slider';
import { Switch } from '../kit/Switch';
import { classNames } from '../kit/styles';
import { TextInput } from '../kit/TextInput';

/** Who can be planned: the other strata follow from posts, the army and want. */
const QUOTA_STRATA: readonly StratumId[] = [
  'peasant',
  'worker',
  'artisan',
  'merchant',
  'landowner',
  'cleric',
  'scribe',
  'miner',
  'engineer',
  'capitalist',
  'serf',
];

/**
 * The cleared draft for prices. It is shared between resets, so edits must copy it and not write
 * into its objects, as setPrice does.
 */
const NO_CONTROLS: PriceControls = { enabled: false, governmentBuyPrices: {}, governmentSellPrices: {} };

/**
 * One name passed to both sections, so they stay together if it is changed.
 */
const SECTIONS = 'planned-economy';

/** What a left cabinet can do: plan how many work at what, and set the prices of goods. */
export function PlannedEconomyPanel() {
  return (
    <div className="flex flex-col gap-3">
      <Quotas />
      <Prices />
    </div>
  );
}

/**
 * Percent of the whole population, not of the strata that can be planned, so the shares can add up
 * to less than 100. With 60 peasants, 20 workers and 20 people of a stratum outside the list,
 * peasants get 60, workers 20 and the rest goes unlisted. An empty population gives 0 for each
 * instead of dividing by zero.
 */
const getShares = (people: PerStratum): PerStratum => {
  const total = Object.values(people).reduce((sum, count) => sum + count, 0);
  return Object.fromEntries(QUOTA_STRATA.map((id) => [id, total > 0 ? ((people[id] ?? 0) / total) * 100 : 0]));
};

/**
 * Edits the target shares. A stratum appears if it has people or a target other than 0, so one
 * that has died out can still be seen and changed while a target exists for it.
 */
function Quotas() {
  const { setQuotas } = useGameActions();
  const people = useGameValue((game) => game.popStructure);
  const stored = useGameValue((game) => game.quotaTargets);
  // What the player has not applied yet.
  const [draft, setDraft] = useState<QuotaTargets | null>(null);
  // A draft replaces the stored quotas whole, not field by field, which is why each setDraft below
  // passes both enabled and targets. While a draft exists, changes in the store do not show.
  const { enabled, targets } = draft ?? stored;
  const shares = getShares(people);
  // Counts only targets that were really set. A slider without a target displays the current share
  // but adds nothing here: with peasants set to 40 and workers untouched at a share of 30, the
  // total is 40. Since a slider reaches 50, three at full make 150, which turns the note red and
  // disables applying.
  const total = Object.values(targets).reduce((sum, share) => sum + share, 0);
  // Hands over the draft first and drops it afterwards; from then on the sliders follow the store
  // again.
  const apply = () => {
    if (draft) setQuotas(draft);
    setDraft(null);
  };
  return (
    <Disclosure
      name={SECTIONS}
      open
      icon="BarChart"
      title={<>阶层配额{enabled && <Badge variant="success">已启用</Badge>}</>}
    >
      <Switch
        label="启用人口配额"
        note="设置目标人口比例，社会流动将加速向目标调整。"
        checked={enabled}
        onChange={(on) => setDraft({ enabled: on, targets })}
      />
      <div className="grid gap-x-6 sm:grid-cols-2">
        {QUOTA_STRATA.filter((id) => (shares[id] ?? 0) > 0 || targets[id]).map((id) => (
          <QuotaSlider
            key={id}
            stratum={id}
            share={shares[id] ?? 0}
            target={targets[id] ?? shares[id] ?? 0}
            onChange={(target) => setDraft({ enabled, targets: { ...targets, [id]: target } })}
            disabled={!enabled}
          />
        ))}
      </div>
      <Footer
        note={
          <span className={classNames(total > 100 && 'text-loss')}>
            {`目标总计: ${total.toFixed(0)}%${total > 100 ? ' 超出100%！' : ''}`}
          </span>
        }
        action="应用配额"
        disabled={!draft || total > 100}
        onApply={apply}
        onReset={() => setDraft({ enabled, targets: {} })}
      />
    </Disclosure>
  );
}

/**
 * The parent owns the values; the slider only reports a new target.
 */
interface QuotaSliderProps {
  stratum: StratumId;
  /** Both in percent of the people. */
  share: number;
  /**
   * Falls back to the current share when no target was set, so an untouched slider sits where the
   * population is. A target of 0 is kept as a real wish for none.
   */
  target: number;
  onChange(target: number): void;
  disabled: boolean;
}

/**
 * Shows the current share beside the name, and the target with its distance from that share at the
 * end.
 */
function QuotaSlider({ stratum, share, target, onChange, disabled }: QuotaSliderProps) {
  // In percentage points: a share of 30 and a target of 35 give +5.0%, coloured as a gain. An
  // untouched slider has target and share equal and shows a dash. Values are divided by 100 for
  // formatRate, which takes fractions.
  const gap = target - share;
  const { icon, name } = STRATA[stratum];
  return (
    <Slider
      label={
        <span className="flex items-baseline gap-2">
          <IconLabel icon={icon}>{name}</IconLabel>
          {formatRate(share / 100, { decimals: 1 })}
        </span>
      }
      value={target}
      min={0}
      max={50}
      shown={
        <>
          {formatRate(target / 100)}
          <span className={classNames('ml-2 text-xs', gap > 0 ? 'text-gain' : gap < 0 ? 'text-loss' : 'text-caption')}>
            {gap === 0 ? '—' : formatRate(gap / 100, { decimals: 1, sign: true })}
          </span>
        </>
      }
      onChange={onChange}
      disabled={disabled}
    />
  );
}

/**
 * Counts prices, not goods: one good with both a buying and a selling price counts twice. Entries
 * that hold null mean no price and are skipped, while a price of 0 counts.
 */
const countPrices = ({ governmentBuyPrices, governmentSellPrices }: PriceControls): number =>
  [...Object.values(governmentBuyPrices), ...Object.values(governmentSellPrices)].filter((price) => price !== null)
    .length;

type Side = 'governmentBuyPrices' | 'governmentSellPrices';

/**
 * Edits buying and selling prices for goods. Each row sends its changes up to setPrice, so there
 * is a single draft for the whole list.
 */
function Prices() {
  const { setPriceControls } = useGameActions();
  const market = useGameValue((game) => game.market);
  const stored = useGameValue((game) => game.priceControls);
  const [draft, setDraft] = useState<PriceControls | null>(null);
  // The badges, the switch and the rows all read this, so they show the draft before it is
  // applied. The switch can be turned off without losing the prices entered.
  const controls = draft ?? stored;
  const count = countPrices(controls);
  // Writes one price of one side into a new draft and leaves the other side as it is.
  const setPrice = (side: Side, id: ResourceId, price: number | null) => {
    // Takes the good out of a copy of that side, so neither the stored controls nor NO_CONTROLS is
    // changed in place.
    const { [id]: _, ...others } = controls[side];
    // Null leaves the key out, which means no state price; 0 is stored as a price. From { grain:
    // 5, wood: 3 }, null for wood gives { grain: 5 } and 0 gives { grain: 5, wood: 0 }.
    setDraft({ ...controls, [side]: price === null ? others : { ...others, [id]: price } });
  };
  const apply = () => {
    if (draft) setPriceControls(draft);
    setDraft(null);
  };
  return (
    <Disclosure
      name={SECTIONS}
      icon="Scale"
      title={
        <>
          价格管制
          {controls.enabled && <Badge variant="success">已启用</Badge>}
          {count > 0 && <Badge>{`${count}项设置`}</Badge>}
        </>
      }
    >
      <Switch
        label="启用价格管制"
        note="设置政府收购价和出售价。收购价影响卖家收入，出售价影响买家支出。差价由国库收支。交易税基于管制价格计算。"
        checked={controls.enabled}
        onChange={(enabled) => setDraft({ ...controls, enabled })}
      />
      <ul className="flex flex-col divide-y divide-white/5">
        {REAL_RESOURCES.map((id) => (
          <PriceControlRow
            key={id}
            id={id}
            market={getResourceMarketPrice(id, market)}
            controls={controls}
            onChange={setPrice}
          />
        ))}
      </ul>
      <Footer action="应用价格" disabled={!draft} onApply={apply} onReset={() => setDraft(NO_CONTROLS)} />
    </Disclosure>
  );
}

interface PriceControlRowProps {
  id: ResourceId;
  /** The price without the state. */
  market: number;
  /**
   * Passed whole because a row needs the prices of both sides and whether controls are enabled.
   */
  controls: PriceControls;
  onChange(side: Side, id: ResourceId, price: number | null): void;
}

/**
 * One good with its market price and two fields. The fields differ in which side they write to and
 * in who pays: buying above the market costs the treasury, selling below it does.
 */
function PriceControlRow({ id, market, controls, onChange }: PriceControlRowProps) {
  // The same for both fields, so they compare with the same market price and lock together while
  // price controls are off.
  const shared = { name: RESOURCES[id].name, market, disabled: !controls.enabled };
  return (
    <li className="grid grid-cols-[minmax(0,1fr)_5rem_5rem] items-start gap-x-2 py-1.5 text-xs sm:grid-cols-[minmax(0,1fr)_4rem_5.5rem_5.5rem]">
      <GoodLabel id={id} />
      <span className="max-sm:col-start-1 max-sm:row-start-2 sm:text-right">
        <span className="text-caption sm:block">市场 </span>
        {market.toFixed(2)}
      </span>
      <PriceField
        {...shared}
        label="收购价"
        price={controls.governmentBuyPrices[id] ?? null}
        onChange={(price) => onChange('governmentBuyPrices', id, price)}
        costsTreasury={(gap) => gap > 0}
      />
      <PriceField
        {...shared}
        label="出售价"
        price={controls.governmentSellPrices[id] ?? null}
        onChange={(price) => onChange('governmentSellPrices', id, price)}
        costsTreasury={(gap) => gap < 0}
      />
    </li>
  );
}

interface PriceFieldProps {
  name: string;
  label: string;
  market: number;
  price: number | null;
  /**
   * Null clears the price; it is different from 0, which sets the good free of charge.
   */
  onChange(price: number | null): void;
  /** Whether the state pays the difference to the market price, or earns it. */
  costsTreasury(gap: number): boolean;
  disabled: boolean;
}

/**
 * A number field that tells an empty entry from zero. Clearing it makes valueAsNumber NaN, which
 * is reported as null, and a negative entry is raised to 0 because min alone does not stop typing
 * one. An unset price is shown as an empty string so that React keeps control of the input.
 */
function PriceField({ name, label, market, price, onChange, costsTreasury, disabled }: PriceFieldProps) {
  // With a market price of 10, a buying price of 12 gives +2.00 in the loss colour and a selling
  // price of 12 gives +2.00 in the gain colour. Sign and colour are therefore separate, and
  // costsTreasury decides the colour. Without a price the gap is 0 and the line is left out.
  const gap = price === null ? 0 : price - market;
  return (
    <div className="flex flex-col text-right max-sm:row-span-2 max-sm:row-start-1">
      <span className="text-caption">{label}</span>
      <TextInput
        type="number"
        size="sm"
        min={0}
        step={0.1}
        placeholder="—"
        aria-label={`${name}${label}`}
        value={price ?? ''}
        disabled={disabled}
        onChange={({ target }) =>
          onChange(Number.isFinite(target.valueAsNumber) ? Math.max(0, target.valueAsNumber) : null)
        }
        className="px-2! text-right"
      />
      {gap !== 0 && <span className={costsTreasury(gap) ? 'text-loss' : 'text-gain'}>{formatSigned(gap, 2)}</span>}
    </div>
  );
}

interface FooterProps {
  note?: ReactNode;
  action: string;
  /**
   * Locks only the apply button. Reset stays available, also when the targets add up to too much.
   */
  disabled: boolean;
  onApply(): void;
  onReset(): void;
}

/**
 * Used by both sections. The note, when given, takes the free space on the left and pushes the
 * buttons to the right; reset only calls back, and the caller decides what a cleared draft looks
 * like. Quotas keep their switch as it is, prices are turned off as well.
 */
const Footer = ({ note, action, disabled, onApply, onReset }: FooterProps) => (
  <div className="mt-3 flex flex-wrap items-center justify-end gap-2 text-xs">
    {note && <span className="mr-auto">{note}</span>}
    <Button size="sm" variant="ghost" onClick={onReset}>
      重置
    </Button>
    <Button size="sm" icon={<Icon name="Check" size={14} />} disabled={disabled} onClick={onApply}>
      {action}
    </Button>
  </div>
);
