/*
 * Edits one side of the deal, an amount of silver and a list of goods. SIDES maps the side to the
 * draft fields it reads and writes, so the same code serves offer and demand without branching. No
 * state is kept here: the inputs show the draft from the props, and each change goes up through
 * setDraft as a function of the previous draft. A row reports just what changed, and the editor
 * merges that into the row at the same position.
 */
import type { ReactNode, SetStateAction } from 'react';
import type { ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { sanitizeAmount } from '../../platform/numbers';
import { REAL_RESOURCES } from '../../simulation/rules/goods';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { IconButton } from '../kit/IconButton';
import { NumberInput } from '../kit/NumberInput';
import { SectionBox } from '../kit/SectionBox';
import { Select } from '../kit/Select';
import type { DraftGoods, NegotiationDraft } from './negotiation-draft';

/**
 * Also caps the number of rows: once there are as many rows as goods, the button for adding one
 * disappears.
 */
const TRADABLE = REAL_RESOURCES.map((id) => ({ id, label: RESOURCES[id].name }));

/** Both sides of the deal are edited alike. */
const SIDES = {
  offer: { title: '我方筹码', icon: 'Gift', silver: 'signingGift', goods: 'resources', look: 'border-gain/35' },
  demand: {
    title: '我方索求',
    icon: 'Hand',
    silver: 'demandSilver',
    goods: 'demandResources',
    look: 'border-loss/35',
  },
} as const;

/**
 * Number turns empty text into 0 and text that isn't a number into NaN; the draft gets what
 * sanitizeAmount makes of that, not the raw input.
 */
const readAmount = (typed: string): number => sanitizeAmount(Number(typed));

interface NegotiationResourceEditorProps {
  type: keyof typeof SIDES;
  draft: NegotiationDraft;
  /**
   * Gets a function from both the silver input and the rows, so that two quick edits don't
   * overwrite each other.
   */
  setDraft(change: SetStateAction<NegotiationDraft>): void;
  /**
   * Locks the inputs and the remove buttons and hides the button for adding; rows already there
   * stay readable.
   */
  disabled: boolean;
  /** What that side has at most. */
  aside?: ReactNode;
}

/** The silver and goods that one side puts on the table. */
export function NegotiationResourceEditor(props: NegotiationResourceEditorProps) {
  const { type, draft, setDraft, disabled, aside } = props;
  // Here silver and goods are names of draft fields: for 'demand', draft[silver] is
  // draft.demandSilver and draft[goods] is draft.demandResources.
  const { title, icon, silver, goods, look } = SIDES[type];
  const rows = draft[goods];
  // Changes this side's rows in the latest draft and keeps its other fields. A change has to
  // return a new array, as React state must not be altered in place.
  const setRows = (change: (rows: DraftGoods[]) => DraftGoods[]) =>
    setDraft((before) => ({ ...before, [goods]: change(before[goods]) }));
  // A row may choose its own good or one that no row has taken: with goods a, b and c and rows for
  // a and b, the first row offers a and c, the second b and c. An amount of 0 is passed on as
  // empty text, so that the placeholder shows.
  return (
    <SectionBox title={title} icon={icon} aside={aside} className={`@container ${look}`}>
      <div className="flex items-center gap-2">
        <Icon name="Coins" size={16} className="text-gold" />
        <span className="text-parchment">银币</span>
        <NumberInput
          aria-label={`${title} 银币`}
          value={draft[silver] || ''}
          min={0}
          placeholder="0"
          disabled={disabled}
          onType={(typed) => setDraft((before) => ({ ...before, [silver]: readAmount(typed) }))}
          className="min-w-0 flex-1"
        />
      </div>
      <div className="mt-2 flex min-h-8 items-center gap-1.5 text-parchment">
        <Icon name="Package" size={16} className="text-gold" />
        {rows.length > 0 ? `资源 (${rows.length})` : '资源'}
        {!disabled && rows.length < TRADABLE.length && (
          <Button
            size="xs"
            variant="ghost"
            icon={<Icon name="Plus" size={14} />}
            onClick={() => setRows((before) => [...before, { key: '', amount: 0 }])}
            className="ml-auto"
          >
            添加
          </Button>
        )}
      </div>
      {rows.map((row, at) => (
        <NegotiationResourceRow
          // biome-ignore lint/suspicious/noArrayIndexKey: a row is its place; several may be without a good.
          key={at}
          goods={row}
          options={TRADABLE.filter(({ id }) => id === row.key || rows.every(({ key }) => key !== id))}
          disabled={disabled}
          onChange={(change) =>
            setRows((before) => before.map((one, index) => (index === at ? { ...one, ...change } : one)))
          }
          onRemove={() => setRows((before) => before.filter((_, index) => index !== at))}
        />
      ))}
    </SectionBox>
  );
}

interface NegotiationResourceRowProps {
  goods: DraftGoods;
  /** Each good stands in one row only. */
  options: readonly { id: ResourceId; label: string }[];
  disabled: boolean;
  /**
   * Carries only the changed fields: choosing another good sends the key alone, so an amount
   * already typed stays.
   */
  onChange(change: Partial<DraftGoods>): void;
  onRemove(): void;
}

/**
 * A new row has the key '' and shows no amount input until a good is chosen, since the input's
 * label is looked up by that key.
 */
function NegotiationResourceRow({ goods, options, disabled, onChange, onRemove }: NegotiationResourceRowProps) {
  return (
    // In a narrow editor the amount stands below the good.
    <div className="grid grid-cols-[minmax(0,1fr)_auto] items-center gap-1 @3xs:flex">
      <Select<ResourceId | ''>
        label="资源"
        value={goods.key}
        options={[{ id: '', label: '选择...' }, ...options]}
        disabled={disabled}
        onChange={(key) => onChange({ key })}
        className="min-w-0 flex-1 px-2!"
      />
      {goods.key && (
        <NumberInput
          aria-label={`${RESOURCES[goods.key].name} 数量`}
          value={goods.amount || ''}
          min={0}
          placeholder="0"
          disabled={disabled}
          onType={(typed) => onChange({ amount: readAmount(typed) })}
          className="row-start-2 @3xs:w-20! @3xs:shrink-0"
        />
      )}
      <IconButton compact icon="X" size={16} label="移除" disabled={disabled} onClick={onRemove} />
    </div>
  );
}
