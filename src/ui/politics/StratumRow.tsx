/*
 * Draws one stratum as a card that opens its details when pressed. The figures come prepared in
 * the view object, and the name and icon come from the static table of strata. From top to bottom
 * the card gives the headline, the daily money per head, the approval bar, the organization,
 * influence with wealth, and the goods that are lacking. The last parts adapt to the state:
 * organization and shortages take up room only when there is something to tell.
 */
import { getResource } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { getOrganizationStage, getStageIcon, getStageLabel } from '../../government/strata/organization';
import { ChoiceCard } from '../kit/ChoiceCard';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { getLivingStandardLabel } from '../kit/living-standard-label';
import { Meter } from '../kit/Meter';
import { classNames, TONES } from '../kit/styles';
import { getApprovalTone } from './approval-tone';
import { type StratumView, summarizeShortages } from './strata-list';
import { formatPerHead, getOrganizationColor } from './stratum-words';

interface StratumRowProps {
  stratum: StratumView;
  onOpen(): void;
}

/** A stratum where there is room for its figures. */
export function StratumRow({ stratum, onOpen }: StratumRowProps) {
  // The head count, approval, influence and wealth are printed just as they come, so the view has
  // to hold them in a form fit for reading. Organization is different: it is rounded here, and its
  // raw value picks the colours.
  const { id, people, approval, organization, living, income, expense, net, shortages } = stratum;
  const { name, icon } = STRATA[id];
  const tone = getApprovalTone(approval);
  // The stage gives the icon and the words of its tooltip, and both appear from any organization
  // above 0. The bar further down waits until it is above 5, so at 3 a stratum has the icon but no
  // bar.
  const stage = getOrganizationStage(organization);
  return (
    <ChoiceCard onToggle={onOpen} className="flex flex-col gap-1 p-2! text-xs">
      <span className="flex items-center gap-1.5">
        <Icon name={icon} size={14} className="shrink-0 text-accent" />
        <b className="truncate text-parchment">{name}</b>
        <span className="shrink-0 text-white">{`${people}人`}</span>
        <span
          className="shrink-0"
          title={`生活水平: ${getLivingStandardLabel(living.icon)} (购买力比率 ${living.ratio}x)`}
        >
          <Icon name={living.icon} size={12} className={living.color} />
        </span>
        {organization > 0 && (
          <span className="shrink-0" title={`组织度: ${organization.toFixed(0)}% (${getStageLabel(stage)})`}>
            <Icon
              name={getStageIcon(stage)}
              size={12}
              className={classNames(getOrganizationColor(organization), organization >= 70 && 'animate-pulse')}
            />
          </span>
        )}
        <b className={classNames('ml-auto shrink-0', TONES[tone])}>{`${approval}%`}</b>
      </span>
      <span className="grid grid-cols-3 text-2xs text-caption">
        <span title="人均日收入">
          收 <span className="text-parchment">{`+${formatPerHead(income)}`}</span>
        </span>
        <span title="人均日支出" className="text-center">
          支 <span className="text-parchment">{`-${formatPerHead(expense)}`}</span>
        </span>
        <span title="人均日净增" className="text-right">
          净 <span className={net < 0 ? 'text-loss' : 'text-gain'}>{`${net > 0 ? '+' : ''}${formatPerHead(net)}`}</span>
        </span>
      </span>
      <Meter label="满意度" value={approval / 100} tone={tone} className="h-1" />
      {organization > 5 && <Organization value={organization} days={stratum.daysToUprising} />}
      <span className="flex justify-between text-2xs text-caption">
        <span>
          影响 <span className="text-parchment">{stratum.influence}</span>
        </span>
        <IconLabel icon="Coins" color="text-gold" size={11} className="gap-1!">
          <span className="text-parchment" title={`人均财富 (总: ${stratum.wealth})`}>
            {stratum.wealthPerHead}
          </span>
        </IconLabel>
      </span>
      {shortages.length > 0 && <Shortages shortages={shortages} />}
    </ChoiceCard>
  );
}

/**
 * The countdown is shown for fewer than 100 days only, and null means that there is none to show.
 */
function Organization({ value, days }: { value: number; days: number | null }) {
  // Below 30 this is an empty string, which the meter swaps for a grey class with ||. Using ??
  // there would keep the empty string and leave the bar without a colour of its own.
  const bar =
    value >= 90 ? 'animate-pulse text-loss' : value >= 70 ? 'text-warn' : value >= 30 ? 'text-yellow-300' : '';
  return (
    <span className="flex flex-col gap-0.5 text-2xs">
      <span className="flex justify-between text-caption">
        <span>
          组织度 <span className={getOrganizationColor(value)}>{`${value.toFixed(0)}%`}</span>
        </span>
        {days !== null && days < 100 && <span className="animate-pulse text-loss">{`~${days}天起义`}</span>}
      </span>
      <Meter label="组织度" value={value / 100} tone="current" className={classNames('h-1', bar || 'text-stone-400')} />
    </span>
  );
}

/**
 * Keyed by the reason of a shortage. A reason that is not listed here gets a general text and a
 * warning triangle where the table is read.
 */
const REASONS = {
  unaffordable: { icon: 'DollarSign', text: '买不起' },
  outOfStock: { icon: 'Package', text: '缺货' },
  both: { icon: 'XCircle', text: '缺货且买不起' },
} as const;

/**
 * The heading sums up the whole list, while each badge carries its own reason in its icon and
 * tooltip.
 */
function Shortages({ shortages }: Pick<StratumView, 'shortages'>) {
  const { heading, icon } = summarizeShortages(shortages);
  return (
    <span className="flex flex-wrap items-center gap-1 text-2xs text-loss">
      <IconLabel icon={icon} size={11} className="gap-1! font-semibold">{`${heading}:`}</IconLabel>
      {shortages.map(({ resource, reason }) => {
        // An unknown resource still gets a badge: the empty object makes both defaults apply, so
        // its id stands in for the name and a question mark for the icon.
        const { name = resource, icon: glyph = 'HelpCircle' } = getResource(resource) ?? {};
        return (
          <span
            key={resource}
            title={`${name} ${REASONS[reason]?.text ?? '供应不足'}`}
            className="inline-flex animate-pulse items-center gap-0.5 rounded border border-loss/30 bg-loss/10 px-1"
          >
            <Icon name={REASONS[reason]?.icon ?? 'AlertTriangle'} size={10} />
            <Icon name={glyph} size={10} />
            {name}
          </span>
        );
      })}
    </span>
  );
}
