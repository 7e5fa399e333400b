/*
 * Lists the organizations the two sides can act on, grouped by mode, and marks the one that a
 * negotiation draft holds. It keeps no state of its own: the draft decides which card is lit, and
 * a press on a card hands an id and a mode back through onChoose, so the picture changes when a
 * new draft comes in. The MODES table gives every mode its heading, icon, colour and the closing
 * sentence that tells what the choice leads to.
 */
import type { OrganizationMode } from '../../world/diplomacy/treaty-value';
import { ChoiceCard } from '../kit/ChoiceCard';
import { Icon, type IconProps } from '../kit/Icon';
import { Notice } from '../kit/Notice';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import type { NegotiationDraft } from './negotiation-draft';
import type { OrganizationGroup } from './organization-choices';

interface ModeLook {
  title: string;
  icon: IconProps['name'];
  look: string;
  /** What comes of the choice. */
  outcome: string;
}

/**
 * Typed as a full Record, so a new OrganizationMode won't compile until it has an entry here. The
 * group headings and the outcome line both read from it.
 */
const MODES: Readonly<Record<OrganizationMode, ModeLook>> = {
  kick: { title: '将对方移除出组织', icon: 'UserMinus', look: 'text-loss', outcome: '将把对方移除出组织' },
  invite: { title: '邀请对方加入你的组织', icon: 'UserPlus', look: 'text-gain', outcome: '将邀请对方加入组织' },
  join: { title: '申请加入对方的组织', icon: 'LogIn', look: 'text-info', outcome: '将申请加入对方组织' },
};

interface OrganizationPickerProps {
  draft: NegotiationDraft;
  /**
   * The mode serves as the React key of its group, so a mode may appear in one group at most.
   */
  groups: readonly OrganizationGroup[];
  /**
   * Locks every card at once. A choice with a refusal is locked on its own, and the reason is
   * printed under its name.
   */
  disabled: boolean;
  onChoose(id: string, mode: OrganizationMode): void;
}

/** Which organization the talks are about, and who is to enter or leave it. */
export function OrganizationPicker({ draft, groups, disabled, onChoose }: OrganizationPickerProps) {
  const { type, targetOrganizationId, organizationMode } = draft;
  // Needs both the id and the mode. While either is unset this is falsy and the outcome line stays
  // away.
  const chosen = targetOrganizationId && organizationMode && MODES[organizationMode];
  return (
    <SectionBox title="选择组织" icon="Users">
      {groups.map(({ mode, choices }) => (
        <div key={mode} className="mb-1 flex flex-col gap-1.5">
          <p className={classNames('flex items-center gap-1.5 font-semibold', MODES[mode].look)}>
            <Icon name={MODES[mode].icon} size={14} />
            {MODES[mode].title}
          </p>
          {choices.map(({ id, name, members, note, refusal }) => (
            <ChoiceCard
              key={id}
              isChosen={targetOrganizationId === id && organizationMode === mode}
              tone={mode === 'kick' ? 'loss' : 'gold'}
              disabled={disabled || refusal !== undefined}
              onToggle={() => onChoose(id, mode)}
              className={classNames('flex items-center gap-2', refusal && 'opacity-60')}
            >
              <Icon
                name={type === 'military_alliance' ? 'Shield' : 'Briefcase'}
                size={18}
                className="shrink-0 text-gold"
              />
              <span className="min-w-0 flex-1 pr-5">
                <span className="block truncate text-sm text-parchment">{name}</span>
                <span className="text-caption">{[members, note].filter(Boolean).join(' · ')}</span>
                {refusal && <span className="block text-warn">{refusal}</span>}
              </span>
            </ChoiceCard>
          ))}
        </div>
      ))}
      {groups.length === 0 && (
        <>
          <p className="text-caption">双方都没有可操作的组织</p>
          <Notice tone="warn" icon="Info">
            如需创建新组织，请前往「国际组织」面板
          </Notice>
        </>
      )}
      {chosen && (
        <p className={classNames('flex items-center gap-1.5', organizationMode === 'kick' ? 'text-loss' : 'text-gain')}>
          <Icon name={organizationMode === 'kick' ? 'AlertTriangle' : 'Check'} size={14} />
          {chosen.outcome}
        </p>
      )}
    </SectionBox>
  );
}
