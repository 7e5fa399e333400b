/*
 * Draws a stratum as a small pressable card in three rows: name and approval, living standard and
 * organisation, wealth and shortages. The figures arrive ready in a `StratumView`; only name and
 * icon are looked up, by id, in `STRATA`. The card keeps no state and passes a press on through
 * `onOpen`.
 */
import { getResource, getResourceName } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { getOrganizationStage, getStageIcon } from '../../government/strata/organization';
import { ChoiceCard } from '../kit/ChoiceCard';
import { Icon } from '../kit/Icon';
import { classNames, TONES } from '../kit/styles';
import { getApprovalTone } from './approval-tone';
import type { StratumView } from './strata-list';
import { formatPerHead, getOrganizationColor } from './stratum-words';

interface StratumCardProps {
  stratum: StratumView;
  onOpen(): void;
}

/**
 * Limits the shortage icons so that they fit the narrow card; the rest become a number. With five
 * shortages, three icons are followed by "+2".
 */
const SHOWN_SHORTAGES = 3;

/** A stratum on a phone, where two or three stand side by side. Its ground fills up with its approval. */
export function StratumCard({ stratum, onOpen }: StratumCardProps) {
  const { id, people, approval, organization, influence, living, net, shortages } = stratum;
  const { name, icon } = STRATA[id];
  // One tone for both the coloured ground and the percentage, so the two can't disagree.
  const tone = TONES[getApprovalTone(approval)];
  // Approval is used directly as a CSS width, so it has to be on a scale of 0 to 100. The ground
  // is positioned absolutely and the rows are `relative`, which keeps them painted above it.
  // Organisation is hidden at 0 and starts to pulse at 70. Only a positive net gets a plus sign
  // here, and a resource without a record falls back to the `HelpCircle` icon.
  return (
    <ChoiceCard onToggle={onOpen} className="flex flex-col gap-1 overflow-hidden p-2! text-xs">
      <span
        aria-hidden="true"
        className={classNames('absolute inset-y-0 left-0 bg-current opacity-12', tone)}
        style={{ width: `${approval}%` }}
      />
      <span className="relative flex items-center gap-1">
        <Icon name={icon} size={14} className="shrink-0 text-accent" />
        <b className="truncate text-parchment">{name}</b>
        <span className="shrink-0 text-white">{people}</span>
        <b className={classNames('ml-auto shrink-0', tone)}>{`${approval}%`}</b>
      </span>
      <span className="relative flex items-center gap-1.5 text-caption">
        <Icon name={living.icon} size={12} className={living.color} title="生活水平" />
        {shortages.length > 0 && <Icon name="AlertTriangle" size={12} className="animate-pulse text-loss" />}
        {organization > 0 && (
          <span className={classNames('flex items-center gap-0.5', getOrganizationColor(organization))}>
            <Icon
              name={getStageIcon(getOrganizationStage(organization))}
              size={12}
              className={classNames(organization >= 70 && 'animate-pulse')}
            />
            {`${organization.toFixed(0)}%`}
          </span>
        )}
        <span className="ml-auto" title="影响">
          {influence}
        </span>
      </span>
      <span className="relative flex items-center gap-1.5">
        <span className="flex items-center gap-0.5 text-parchment" title={`总财富: ${stratum.wealth}`}>
          <Icon name="Coins" size={12} className="text-gold" />
          {stratum.wealthPerHead}
        </span>
        <span className={net < 0 ? 'text-loss' : 'text-gain'} title="人均日净增">
          {`${net > 0 ? '+' : ''}${formatPerHead(net)}`}
        </span>
        {shortages.length > 0 && (
          <span className="ml-auto flex items-center gap-0.5 text-loss">
            {shortages.slice(0, SHOWN_SHORTAGES).map(({ resource }) => (
              <Icon
                key={resource}
                name={getResource(resource)?.icon ?? 'HelpCircle'}
                size={12}
                title={`${getResourceName(resource)} 短缺`}
              />
            ))}
            {shortages.length > SHOWN_SHORTAGES && `+${shortages.length - SHOWN_SHORTAGES}`}
          </span>
        )}
      </span>
    </ChoiceCard>
  );
}
