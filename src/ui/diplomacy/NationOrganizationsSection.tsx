/*
 * Lists the international organizations a nation belongs to, one row each, and highlights those
 * the player has joined too. Type decides icon and colour through a small table, with a neutral
 * look for any type not in it.
 */
import { findOrganizationType, getNationOrganizations } from '../../world/diplomacy/organizations';
import type { Nation, Organization } from '../../world/records';
import { Badge } from '../kit/Badge';
import { Icon } from '../kit/Icon';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';

/**
 * Keyed by plain string, so a type without an entry compiles and has to be handled at the lookup.
 */
const LOOKS: Readonly<Record<string, { icon: string; look: string }>> = {
  military_alliance: { icon: 'Shield', look: 'text-loss' },
  economic_bloc: { icon: 'Landmark', look: 'text-gold' },
  trade_zone: { icon: 'Ship', look: 'text-info' },
};
const OTHER = { icon: 'Users', look: 'text-caption' };

interface NationOrganizationsSectionProps {
  nation: Nation;
  organizations: readonly Organization[];
}

export function NationOrganizationsSection({ nation, organizations }: NationOrganizationsSectionProps) {
  const joined = getNationOrganizations(nation.id, organizations);
  // A nation without memberships gets no section at all, not an empty box.
  if (joined.length === 0) return null;
  return (
    <SectionBox title="国际组织" icon="Landmark">
      {joined.map(({ id, type, name, members }) => {
        // The own-key check keeps a type such as 'toString' from picking up a function inherited
        // from Object.prototype; it gets OTHER instead.
        const { icon, look } = (Object.hasOwn(LOOKS, type) && LOOKS[type]) || OTHER;
        // The player appears among the members under the fixed id 'player'.
        const isOurs = members.includes('player');
        return (
          <div
            key={id}
            className={classNames(
              'flex items-center gap-2.5 rounded-md px-2 py-1.5',
              isOurs ? 'bg-gain/10' : 'bg-white/3',
            )}
          >
            <Icon name={icon} size={18} className={classNames('shrink-0', look)} />
            <span className="min-w-0 flex-1">
              <span className="block truncate text-sm text-parchment">{name}</span>
              <span className="text-caption">{`${findOrganizationType(type)?.name ?? type} • ${members.length} 成员`}</span>
            </span>
            {isOurs && (
              <Badge variant="success" icon={<Icon name="Check" size={12} />}>
                我方也在
              </Badge>
            )}
          </div>
        );
      })}
    </SectionBox>
  );
}
