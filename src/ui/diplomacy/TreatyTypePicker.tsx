/*
 * Lets the player set the terms of a treaty draft: its type, how long it runs, the stance and, for
 * organization treaties, the organization it concerns. The draft belongs to the caller; the
 * controls write back through setDraft with updater functions, so two changes in a row both build
 * on the latest draft. Signing cost and effects are worked out anew from the current type at each
 * render, while the daily maintenance is read from the draft. A change of type goes through
 * changeType, which gets era, wealth and nation besides the old draft.
 */
import type { SetStateAction } from 'react';
import { formatNumberShortCN } from '../../content/format-number';
import { calculateTreatySigningCost, NEGOTIABLE_TREATY_TYPES } from '../../world/diplomacy/config';
import { isNegotiable } from '../../world/diplomacy/negotiation-gate';
import { isOrganizationTreaty } from '../../world/diplomacy/organizations';
import { getTreatyTypeLabel, getUnlockEraLabel } from '../../world/diplomacy/relations';
import { describeTreatyEffects } from '../../world/diplomacy/treaty-effects';
import type { Nation, Organization, TreatyType } from '../../world/records';
import { ChoiceCard } from '../kit/ChoiceCard';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { NumberInput } from '../kit/NumberInput';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import { Tooltip } from '../kit/Tooltip';
import { changeType, type NegotiationDraft, readDuration } from './negotiation-draft';
import { OrganizationPicker } from './OrganizationPicker';
import { listOrganizationGroups } from './organization-choices';
import { StancePicker } from './StancePicker';

/**
 * The picker itself holds no state, so a draft changed elsewhere shows at the next render.
 */
interface TreatyTypePickerProps {
  draft: NegotiationDraft;
  /**
   * Accepts a new draft or a function from the old one; the handlers here pass functions.
   */
  setDraft(change: SetStateAction<NegotiationDraft>): void;
  /**
   * Null while no partner is given; the signing cost then counts with a wealth of 1000.
   */
  nation: Nation | null;
  epoch: number;
  day: number;
  organizations: readonly Organization[];
  /** Those that the player sees. */
  nations: readonly Nation[];
  empireName: string;
  /** Silver. */
  playerWealth: number;
  disabled: boolean;
}

/** What is to be signed, on which terms, and in what tone. */
export function TreatyTypePicker(props: TreatyTypePickerProps) {
  const { draft, setDraft, nation, epoch, day, organizations, nations, empireName, playerWealth, disabled } = props;
  const { type } = draft;
  // The `||` makes a wealth of 0 count as 1000 too, not just an absent nation. The cost turns to
  // the loss colour once it exceeds the player's wealth: with 500 silver, a cost of 500 still has
  // the gain colour and 501 the loss colour. The colour is a hint and locks no control here.
  const signingCost = calculateTreatySigningCost(type, playerWealth, nation?.wealth || 1000, epoch);
  // An empty list hides the line under the type buttons.
  const effects = describeTreatyEffects(type);
  // Undefined for types that concern no organization, which leaves the organization picker out.
  const groups = isOrganizationTreaty(type)
    ? listOrganizationGroups({ type, nation, organizations, nations, epoch, empireName, day })
    : undefined;
  return (
    <div className="flex flex-col gap-3">
      <SectionBox title="条约类型" icon="FileText">
        <div className="grid grid-cols-3 gap-2 md:grid-cols-2">
          {NEGOTIABLE_TREATY_TYPES.map((one) => (
            <TypeButton
              key={one}
              type={one}
              isChosen={one === type}
              isLocked={!isNegotiable(one, epoch)}
              disabled={disabled}
              onChoose={() => setDraft((before) => changeType(before, one, epoch, playerWealth, nation))}
            />
          ))}
        </div>
        {effects.length > 0 && <p className="mt-2 text-xs text-gain">{effects.join(' · ')}</p>}
      </SectionBox>
      {groups && (
        <OrganizationPicker
          draft={draft}
          groups={groups}
          disabled={disabled}
          onChoose={(targetOrganizationId, organizationMode) =>
            setDraft((before) => ({ ...before, targetOrganizationId, organizationMode }))
          }
        />
      )}
      <div className="flex flex-col gap-2 rounded-lg border border-white/10 bg-ink/45 p-3 text-xs">
        <LabelValueRow
          label="签约成本"
          value={<IconLabel icon="Coins">{formatNumberShortCN(signingCost)}</IconLabel>}
          valueClass={playerWealth >= signingCost ? 'text-gain' : 'text-loss'}
        />
        <LabelValueRow
          label="持续时间"
          value={
            <span className="flex items-center gap-1.5">
              <NumberInput
                aria-label="持续时间"
                value={draft.durationDays}
                min={30}
                disabled={disabled}
                onType={(typed) =>
                  setDraft((before) => ({ ...before, durationDays: readDuration(typed, before.type, epoch) }))
                }
                className="w-24!"
              />
              天
            </span>
          }
        />
        <LabelValueRow
          label="每日维护"
          value={<IconLabel icon="Coins">{`${formatNumberShortCN(draft.maintenancePerDay)}/日`}</IconLabel>}
        />
      </div>
      <StancePicker
        value={draft.stance}
        disabled={disabled}
        onChange={(stance) => setDraft((before) => ({ ...before, stance }))}
      />
    </div>
  );
}

interface TypeButtonProps {
  type: TreatyType;
  isChosen: boolean;
  /**
   * Follows from isNegotiable for the era; a locked type stays visible, with the era that unlocks
   * it.
   */
  isLocked: boolean;
  disabled: boolean;
  onChoose(): void;
}

function TypeButton({ type, isChosen, isLocked, disabled, onChoose }: TypeButtonProps) {
  const label = getTreatyTypeLabel(type);
  const button = (
    <ChoiceCard
      isChosen={isChosen}
      disabled={disabled || isLocked}
      onToggle={onChoose}
      className={classNames(
        'min-h-11 flex-1 text-xs text-parchment max-md:[&>svg]:hidden md:text-sm',
        isLocked && 'opacity-50 grayscale',
      )}
    >
      {label}
      {isLocked && (
        <span className="flex items-center gap-1 text-2xs text-caption md:text-xs">
          <Icon name="Lock" size={12} />
          {getUnlockEraLabel(type)}
        </span>
      )}
    </ChoiceCard>
  );
  // Both branches give the wrapper the same flex class, so the card with its flex-1 can fill the
  // grid cell with or without a tooltip. A locked or disabled type shows no effects on hover.
  if (isLocked || disabled) return <span className="flex">{button}</span>;
  return (
    <Tooltip
      className="flex"
      delayMs={400}
      content={
        <>
          <p className="font-semibold text-gold-bright">{label}</p>
          <ul className="list-inside list-disc">
            {describeTreatyEffects(type).map((line) => (
              <li key={line}>{line}</li>
            ))}
          </ul>
        </>
      }
    >
      {button}
    </Tooltip>
  );
}
