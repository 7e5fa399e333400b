/*
 * Sends one set of policy terms to a whole list of vassals. Choosing a value or moving the tribute
 * slider also ticks that dimension, and the ticks decide what is sent; values of unticked
 * dimensions are kept but left out. On apply, the ticked keys become pairs of key and value, those
 * without a value are dropped, and the rest goes out as one policy object in a separate action per
 * vassal. The outcome appears as a message inside the sheet, which stays open.
 */
import { type ReactNode, useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import type { Nation } from '../../world/records';
import { Badge } from '../kit/Badge';
import { BottomSheet } from '../kit/BottomSheet';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { ChoiceCard } from '../kit/ChoiceCard';
import { Icon, type IconProps } from '../kit/Icon';
import { Slider } from '../kit/Slider';
import { classNames } from '../kit/styles';
import { BATCH_POLICY_DIMENSIONS, type BatchKey, labelBatchKey } from './vassal-batch';

/** Of the growth of a vassal's GDP. */
const USUAL_TRIBUTE = 0.1;
const MESSAGE_MS = 2500;
const MOST_TEXT = 20;
/**
 * What the select-all button ticks. The tribute rate is added by hand, as it has a slider and no
 * list of options.
 */
const ALL_KEYS: readonly BatchKey[] = [...BATCH_POLICY_DIMENSIONS.map(({ key }) => key), 'tributeRate'];

/**
 * Cuts by UTF-16 units, as length and slice do: 20 stay whole, while 21 become the first 20 and an
 * ellipsis. The choice card still carries the full text as its title.
 */
const shorten = (text: string): string => (text.length > MOST_TEXT ? `${text.slice(0, MOST_TEXT)}…` : text);

interface VassalBatchSheetProps {
  vassals: readonly Nation[];
  onClose(): void;
}

/** The same terms for all vassals; what isn't ticked stays as it is. */
export function VassalBatchSheet({ vassals, onClose }: VassalBatchSheetProps) {
  const { handleDiplomaticAction } = useGameActions();
  // Option id per dimension; the tribute rate is kept apart as a number. Unticking leaves the
  // entry, so ticking again brings the earlier choice back into force.
  const [chosen, setChosen] = useState<Readonly<Partial<Record<BatchKey, string>>>>({});
  /** In the order in which they were ticked. */
  const [ticked, setTicked] = useState<readonly BatchKey[]>([]);
  /** Percent of the usual rate. */
  const [tribute, setTribute] = useState(100);
  const [message, setMessage] = useState('');

  // Adds a key at most once, so picking another value in a ticked dimension keeps its place in the
  // order.
  const tick = (key: BatchKey) => setTicked((keys) => (keys.includes(key) ? keys : [...keys, key]));
  const toggle = (key: BatchKey) =>
    ticked.includes(key) ? setTicked(ticked.filter((other) => other !== key)) : tick(key);
  // Shows a text and empties it through a timer after MESSAGE_MS milliseconds.
  const tell = (text: string) => {
    setMessage(text);
    setTimeout(() => setMessage(''), MESSAGE_MS);
  };
  const apply = () => {
    if (ticked.length === 0) return tell('❌ 请至少选择一项要应用的政策');
    // The slider's percent becomes an absolute rate: 150 gives 0.1 * 150 / 100 = 0.15, the same
    // for each vassal whatever rate it had. Other keys take the chosen option id, which is
    // undefined if a dimension was ticked without a choice; the filter drops such pairs, so no
    // undefined value is sent as a term.
    const terms = ticked
      .map((key) => [key, key === 'tributeRate' ? (USUAL_TRIBUTE * tribute) / 100 : chosen[key]] as const)
      .filter(([, value]) => value !== undefined);
    // Reached when the ticked dimensions all lack a value. With the tribute rate ticked this can't
    // happen, as the slider has a number from the start.
    if (terms.length === 0) return tell('❌ 请先为已勾选的维度选择值');
    const policy = Object.fromEntries(terms);
    for (const { id } of vassals) handleDiplomaticAction(id, 'adjust_vassal_policy', { policy });
    // Built from the terms that were sent, not from the ticks, so the message doesn't name a
    // dimension that was dropped.
    const labels = terms.map(([key]) => labelBatchKey(key)).join('、');
    tell(`✅ 已对 ${vassals.length} 个附属国应用：${labels}`);
  };
  return (
    <BottomSheet
      isOpen
      onClose={onClose}
      title="⚡ 批量政策设置"
      footer={
        <Button className="flex-1" disabled={vassals.length === 0} onClick={apply}>
          {`批量应用到 ${vassals.length} 个附属国`}
        </Button>
      }
    >
      <div className="flex flex-col gap-3">
        {message && (
          <p
            role="status"
            className="glass-solid sticky top-0 z-10 rounded-lg border border-gold/40 p-2 text-center text-sm"
          >
            {message}
          </p>
        )}
        <p className="flex items-center gap-2 text-xs text-caption">
          <span className="mr-auto">勾选要修改的维度，选择目标值后批量应用</span>
          <Button size="xs" variant="ghost" onClick={() => setTicked(ALL_KEYS)}>
            全选
          </Button>
          <Button size="xs" variant="ghost" onClick={() => setTicked([])}>
            清除
          </Button>
        </p>
        {BATCH_POLICY_DIMENSIONS.map(({ key, label, icon, options }) => (
          <Dimension
            key={key}
            label={label}
            icon={icon}
            isTicked={ticked.includes(key)}
            onToggle={() => toggle(key)}
            aside={chosen[key] && <Badge variant="primary">{options.find(({ id }) => id === chosen[key])?.name}</Badge>}
          >
            <div className="grid grid-cols-2 gap-1.5 sm:grid-cols-3">
              {options.map(({ id, name, description }) => (
                <ChoiceCard
                  key={id}
                  isChosen={chosen[key] === id}
                  title={description}
                  onToggle={() => {
                    setChosen({ ...chosen, [key]: id });
                    tick(key);
                  }}
                >
                  <span className="block text-sm font-semibold text-white">{name}</span>
                  <span className="block text-2xs text-caption">{shorten(description)}</span>
                </ChoiceCard>
              ))}
            </div>
          </Dimension>
        ))}
        <Dimension
          label="朝贡率"
          icon="Coins"
          isTicked={ticked.includes('tributeRate')}
          onToggle={() => toggle('tributeRate')}
          aside={`${tribute}% 基础值`}
        >
          <Slider
            label="50%"
            value={tribute}
            min={50}
            max={150}
            step={5}
            shown="150%"
            onChange={(percent) => {
              setTribute(percent);
              tick('tributeRate');
            }}
          />
          <p className="text-xs text-caption">基础朝贡率约为 GDP 增量的 10%</p>
        </Dimension>
      </div>
    </BottomSheet>
  );
}

interface DimensionProps {
  label: string;
  icon: IconProps['name'];
  isTicked: boolean;
  onToggle(): void;
  aside: ReactNode;
  children: ReactNode;
}

const Dimension = ({ label, icon, isTicked, onToggle, aside, children }: DimensionProps) => (
  <Card variant="flat" padding="sm" className={classNames('transition', !isTicked && 'opacity-70')}>
    <div className="mb-2 flex min-h-8 items-center text-xs text-parchment">
      <label className="mr-auto flex cursor-pointer items-center gap-2 text-sm font-semibold">
        <input type="checkbox" checked={isTicked} onChange={onToggle} className="size-4 accent-gold" />
        <Icon name={icon} size={16} className="text-gold" />
        {label}
      </label>
      {aside}
    </div>
    {children}
  </Card>
);
