/*
 * Draws an organization as a card that calls onOpen when chosen, with its seal, name, number of
 * members, type and whether the player belongs to it. Membership is read from the member list,
 * where the player stands under the id 'player'. Seal is exported for use elsewhere and shows a
 * question mark for an empty name.
 */
import type { Organization } from '../../world/records';
import { ChoiceCard } from '../kit/ChoiceCard';
import { Icon } from '../kit/Icon';
import { classNames } from '../kit/styles';
import { ORGANIZATION_TYPE_CARDS } from './display-tables';

/** The opening letter of a name, as a seal. */
export const Seal = ({ name }: { name: string }) => (
  <span className="flex size-8 shrink-0 items-center justify-center rounded-full border border-gold/40 bg-ink/60 font-display text-sm text-gold-bright">
    {name.slice(0, 1) || '?'}
  </span>
);

export function OrganizationCard({ organization, onOpen }: { organization: Organization; onOpen(): void }) {
  const { name, type, members } = organization;
  const isOurs = members.includes('player');
  // A type without an entry in ORGANIZATION_TYPE_CARDS is shown as its raw value.
  return (
    <ChoiceCard onToggle={onOpen}>
      <span className="flex items-center gap-2.5 text-left">
        <Seal name={name} />
        <span className="min-w-0 flex-1">
          <span className="block truncate text-sm font-semibold text-white">{name}</span>
          <span className="block text-xs text-caption">
            {`${members.length} 个成员国 | ${ORGANIZATION_TYPE_CARDS.find((card) => card.type === type)?.name ?? type}`}
          </span>
        </span>
        <span className={classNames('flex shrink-0 items-center gap-1 text-xs', isOurs ? 'text-gain' : 'text-caption')}>
          <Icon name={isOurs ? 'Check' : 'MessageSquare'} size={12} />
          {isOurs ? '成员国' : '需与创始国谈判'}
        </span>
      </span>
    </ChoiceCard>
  );
}
