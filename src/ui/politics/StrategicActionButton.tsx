/*
 * Offers one government action as a card, and orders it only after a dialog has shown effects,
 * price, troops needed and side effects. Whether the action may be ordered is decided outside and
 * arrives in `action.available`; nothing here works it out again. The card sets the local open
 * flag, and the dialog's confirm button clears it and hands action id and stratum to
 * `handleStrategicAction`. Two actions get an extra block: `divide` names the rival stratum,
 * `promise` lists what may be promised.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import type { StratumId } from '../../content/records';
import { STRATA } from '../../content/strata';
import { getRivalStratum } from '../../government/strata/organization';
import { listPossiblePromises } from '../../government/strata/promises';
import type { StrategicActionView } from '../../government/strata/strategic-actions';
import { useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { ChoiceCard } from '../kit/ChoiceCard';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Modal } from '../kit/Modal';
import { Notice } from '../kit/Notice';
import { classNames } from '../kit/styles';

interface StrategicActionButtonProps {
  action: StrategicActionView;
  stratum: StratumId;
  /** Of the room for troops, 0 to 1: the reserve, without the corps. */
  militaryPower: number;
}

/** A move of the government against an organised stratum; the player sees what it does before he orders it. */
export function StrategicActionButton({ action, stratum, militaryPower }: StrategicActionButtonProps) {
  const { handleStrategicAction } = useGameActions();
  const [isOpen, setIsOpen] = useState(false);
  const { id, name, icon, description, cooldown, cost, available, unavailableReason } = action;
  // Undefined when the action asks for no troops, and then the row about them is left out. It is a
  // share from 0 to 1 like `militaryPower`, so the two can be compared directly.
  const troopsNeeded = action.requirements?.minMilitaryPower;
  const close = () => setIsOpen(false);
  // A price that is zero or absent is falsy and gets filtered out. Silver 200 with culture 50
  // gives "200银币 + 50文化", silver 200 alone gives "200银币", and no price gives an empty text, for
  // which the row below puts "无消耗".
  const costText = [cost.silver && `${cost.silver}银币`, cost.culture && `${cost.culture}文化`]
    .filter(Boolean)
    .join(' + ');
  // The card is dimmed but still opens when the action is unavailable, so the player can read why;
  // only the confirm button is disabled. An effect without a value shows its label alone, and a
  // value of 5 with unit "%" reads "+5%", while a negative one brings its own sign. For troops, a
  // power of 0.297 against a need of 0.3 shows 29% in the loss colour, as the colour compares the
  // unrounded figures.
  return (
    <>
      <ChoiceCard onToggle={() => setIsOpen(true)} className={classNames(!available && 'opacity-60')}>
        <span className="flex items-center gap-2 text-left">
          <Icon name={icon} size={18} className="shrink-0 text-gold" />
          <span className="min-w-0 flex-1">
            <span className="flex items-center gap-2 text-sm font-semibold text-white">
              {name}
              {cooldown > 0 && <Badge>{`${cooldown}天 冷却`}</Badge>}
            </span>
            <span className="block text-xs text-caption">{description}</span>
          </span>
          <Icon name="ChevronRight" size={16} className="text-caption" />
        </span>
      </ChoiceCard>
      <Modal
        isOpen={isOpen}
        onClose={close}
        size="sm"
        title={`${name} · 对 ${STRATA[stratum].name}`}
        footer={
          <>
            <Button variant="ghost" onClick={close}>
              取消
            </Button>
            <Button
              disabled={!available}
              onClick={() => {
                // Closing touches only this component's own flag, so the dialog goes away whatever
                // becomes of the order.
                close();
                handleStrategicAction(id, stratum);
              }}
            >
              执行
            </Button>
          </>
        }
      >
        <div className="flex flex-col gap-2 text-sm">
          <h3 className="font-display font-semibold text-parchment">效果</h3>
          {Object.entries(action.effectPreview).map(([key, { label, value, unit = '' }]) => (
            <LabelValueRow
              key={key}
              label={label}
              value={value === undefined ? '' : `${value > 0 ? '+' : ''}${value}${unit}`}
              valueClass={value === undefined ? 'text-info' : value > 0 ? 'text-gain' : 'text-loss'}
            />
          ))}
          {id === 'divide' && <LabelValueRow label="对立阶层：" value={STRATA[getRivalStratum(stratum)].name} />}
          {id === 'promise' && <PossiblePromises stratum={stratum} />}
          <LabelValueRow label="消耗" value={costText || '无消耗'} valueClass="text-gold" />
          {troopsNeeded !== undefined && (
            <LabelValueRow
              label="未编入军团的部队"
              // Rounded down: what still falls short must not read as enough.
              value={`占军事容量 ${Math.floor(militaryPower * 100)}%，需 ${formatRate(troopsNeeded)}`}
              valueClass={militaryPower < troopsNeeded ? 'text-loss' : 'text-gain'}
            />
          )}
          {action.sideEffects.length > 0 && (
            <Notice tone="warn">{action.sideEffects.map(({ text }) => text).join('；')}</Notice>
          )}
          {!available && unavailableReason && (
            <Notice tone="loss" icon="X">
              {unavailableReason}
            </Notice>
          )}
        </div>
      </Modal>
    </>
  );
}

/** One of them is drawn; its figures come with it. */
function PossiblePromises({ stratum }: { stratum: StratumId }) {
  // Read from the game, not from the action, so the list follows the present state. Each entry is
  // both the text and the React key, which requires the entries to differ from one another.
  const promises = useGameValue((game) => listPossiblePromises(stratum, game));
  return (
    <div>
      <p className="text-caption">将从以下承诺中产生一项：</p>
      <ul className="list-disc pl-5 text-xs leading-relaxed text-parchment">
        {promises.map((promise) => (
          <li key={promise}>{promise}</li>
        ))}
      </ul>
    </div>
  );
}
