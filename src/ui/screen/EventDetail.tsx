import { getResource } from '../../content/resources';
import { getStratum } from '../../content/strata';
import { filterEventOptions } from '../../events/availability';
import type { EventEffects, EventOption, GameEvent } from '../../events/records';
import type { Nation } from '../../world/records';
import { AmountChip } from '../kit/AmountChip';
import { Button } from '../kit/Button';
import { EmptyState } from '../kit/EmptyState';
import { Icon } from '../kit/Icon';

interface EventDetailProps {
  event: GameEvent | null;
  onSelectOption(eventId: string, option: EventOption): void;
  onClose(): void;
  nations?: readonly Nation[];
  epoch?: number;
  techsUnlocked?: readonly string[];
  confirmationEnabled?: boolean;
}

/** What has happened, and what can be done about it. */
export function EventDetail({ event, onSelectOption, onClose, epoch = 0, techsUnlocked = [] }: EventDetailProps) {
  if (!event) return null;
  const options = filterEventOptions(event.options, epoch, techsUnlocked);
  return (
    <div className="flex flex-col gap-4">
      <header className="flex items-center gap-3">
        <span className="glass-monument inline-flex size-12 shrink-0 items-center justify-center rounded-xl border border-gold/40 text-gold-bright">
          <Icon name={event.icon} size={26} />
        </span>
        <h3 className="font-display text-lg font-bold text-gold-bright">{event.title ?? event.name}</h3>
      </header>
      <p className="text-sm leading-relaxed whitespace-pre-line text-parchment">{event.description}</p>
      {options.length === 0 && (
        <EmptyState icon="Info" title="无需作出决定">
          <Button size="sm" onClick={onClose}>
            知道了
          </Button>
        </EmptyState>
      )}
      {options.map((option) => (
        <button
          key={option.id}
          type="button"
          disabled={option.disabled}
          onClick={() => onSelectOption(event.id, option)}
          className="glass-ancient flex cursor-pointer flex-col items-start gap-1.5 rounded-xl border border-gold/25 p-3 text-left transition hover:border-gold/70 hover:shadow-glow disabled:cursor-not-allowed disabled:opacity-50"
        >
          <span className="font-semibold text-gold-bright">{option.text}</span>
          {option.description && <span className="text-xs text-era-muted">{option.description}</span>}
          <Effects effects={option.effects} />
        </button>
      ))}
    </div>
  );
}

function Effects({ effects }: { effects: EventEffects }) {
  const chips: [label: string, amount: number][] = [
    ...Object.entries(effects.resources ?? {}).map(([id, amount]): [string, number] => [
      getResource(id)?.name ?? id,
      amount,
    ]),
    ...Object.entries(effects.approval ?? {}).map(([id, amount]): [string, number] => [
      `${getStratum(id)?.name ?? id}满意度`,
      amount,
    ]),
    ['人口', effects.population ?? 0],
    ['稳定度', effects.stability ?? 0],
  ];
  const shown = chips.filter(([, amount]) => amount !== 0);
  if (shown.length === 0) return null;
  return (
    <span className="flex flex-wrap gap-1">
      {shown.map(([label, amount]) => (
        <AmountChip key={label} label={label} amount={amount} positive={amount > 0} />
      ))}
    </span>
  );
}
