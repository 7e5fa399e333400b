/*
 * Shows who holds the buildings of one kind, with a card for each type of owner: its number of
 * buildings, the holders by name and a remark. For the type `stratum` the remark is put together
 * from the building's owner stratum and its owner jobs, and the other types take a fixed text.
 */
import { getOwnerTypeColors, getOwnerTypeIcon, OWNER_TYPE_LABELS, type OwnerType } from '../../content/ownership';
import type { BuildingDefinition } from '../../content/records';
import { STRATA } from '../../content/strata';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import type { BuildingFlows } from './building-levels';
import type { OwnerShare } from './building-owners';

/**
 * Leaves out `stratum`, whose remark needs live figures. The `Record` type makes the compiler ask
 * for a text here when an owner type is added.
 */
const REMARKS: Readonly<Record<Exclude<OwnerType, 'stratum'>, string>> = {
  state: '国有代经营，不提供业主岗位',
  official: '官员经营，不提供业主岗位',
  foreign: '外资经营，不提供业主岗位',
};

interface OwnerBreakdownProps {
  building: BuildingDefinition;
  shares: readonly OwnerShare[];
  totals: BuildingFlows;
}

export function OwnerBreakdown({ building: { owner }, shares, totals }: OwnerBreakdownProps) {
  // Without an owner stratum there is no section at all; the check also narrows `owner` for the
  // lookups by it below.
  if (!owner) return null;
  // A job total may have a fraction, so 12.6 reads as 13 places; no entry for the owner counts as
  // 0.
  const places = Math.round(totals.jobs[owner] ?? 0);
  return (
    <SectionBox title="业主构成" icon="Users">
      <div className="grid gap-2 sm:grid-cols-2">
        {shares.map(({ type, count, owners }) => {
          const { bg, border, text } = getOwnerTypeColors(type);
          return (
            <div key={type} className={classNames('rounded-lg border px-3 py-2', bg, border)}>
              <div className={classNames('flex items-center justify-between font-semibold', text)}>
                <IconLabel icon={getOwnerTypeIcon(type)}>{OWNER_TYPE_LABELS[type]}</IconLabel>
                {count} 座
              </div>
              {owners.map(({ name, count: held }) => (
                <LabelValueRow key={name} label={name} value={`${held} 座`} />
              ))}
              <p className="mt-0.5 text-2xs text-caption">
                {type === 'stratum' ? `由 ${STRATA[owner].name} 阶层经营，提供 ${places} 个业主岗位` : REMARKS[type]}
              </p>
            </div>
          );
        })}
      </div>
    </SectionBox>
  );
}
