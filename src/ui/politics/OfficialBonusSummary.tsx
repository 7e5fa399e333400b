/*
 * Shows the net sum of the effects that officials, their stances and the minister posts have on
 * the country, as a foldable panel with a headed list per category. The adding up is left to
 * summarizeOfficialEffects; the component turns its groups into lists and its counts into the
 * title. No state is kept here, so the figures follow the props at each drawing.
 */
import {
  EFFECT_CATEGORY_META,
  formatEffectText,
  summarizeOfficialEffects,
} from '../../government/officials/effect-text';
import type { MinisterAssignments, Official } from '../../government/records';
import { Disclosure } from '../kit/Disclosure';
import { Icon } from '../kit/Icon';
import { classNames } from '../kit/styles';
import { Effect } from './OfficialDetailModal';
import { createStanceContext, type StanceFigures } from './stance-context';

interface OfficialBonusSummaryProps {
  officials: readonly Official[];
  isPaid: boolean;
  country: StanceFigures;
  ministers: Partial<MinisterAssignments>;
}

/** All that the officials bring together. */
export function OfficialBonusSummary({ officials, isPaid, country, ministers }: OfficialBonusSummaryProps) {
  // Stances are judged against the figures of the country passed in, so the satisfied and
  // unsatisfied counts can change while the officials stay the same.
  const { groups, officialCount, stanceSatisfied, stanceUnsatisfied, totalItems } = summarizeOfficialEffects({
    officials,
    officialsPaid: isPaid,
    stanceContext: createStanceContext(country),
    ministerAssignments: ministers,
  });
  // Officials without a counted stance add nothing here: 2 satisfied and 1 unsatisfied give " ·
  // 立场满足2/未满足1", while 0 and 0 leave the title at the number of officials.
  const stances =
    stanceSatisfied + stanceUnsatisfied > 0 ? ` · 立场满足${stanceSatisfied}/未满足${stanceUnsatisfied}` : '';
  return (
    <Disclosure
      icon="Layers"
      title={
        <span className="py-1.5">
          全部加成汇总
          <span className="ml-2 font-sans text-xs font-normal text-caption">
            {`· 共${officialCount}名官员${stances}`}
            <span className="block group-open:hidden">
              {totalItems > 0 ? `点击展开查看 ${totalItems} 项加成的净总和` : '当前无显著加成'}
            </span>
          </span>
        </span>
      }
    >
      {groups.length === 0 && <p className="text-xs text-caption">当前在任官员未产生显著加成</p>}
      <div className="grid gap-3 sm:grid-cols-2">
        {groups.map(({ category, items }) => {
          // The category is the key into the table, so a new category needs its name, icon and
          // color there before it can be drawn.
          const { name, icon, color } = EFFECT_CATEGORY_META[category];
          return (
            <section key={category}>
              <h4 className={classNames('mb-1 flex items-center gap-1.5 text-xs font-semibold', color)}>
                <Icon name={icon} size={12} />
                {name}
              </h4>
              <ul className="text-xs">
                {items.map(({ type, target, value }) => (
                  <Effect key={`${type} ${target}`} {...formatEffectText(type, target, value)} />
                ))}
              </ul>
            </section>
          );
        })}
      </div>
      <p className="mt-2 text-2xs text-caption">
        汇总为所有在任官员效果、政治立场效果与部长任命加成的净总和（未付薪时基础效果减半）。
      </p>
    </Disclosure>
  );
}
