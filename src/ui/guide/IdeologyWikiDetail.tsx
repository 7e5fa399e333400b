/*
 * Draws the encyclopedia entry of an ideology from its definition: badges, texts, growth by level,
 * the special effects at full level and the conditions that shift how often it appears. Category
 * and rarity are looked up in shared tables, and the politics components draw the effects. The
 * weight conditions are put into words at the end of the file.
 */
import { getStratumName } from '../../content/strata';
import { IDEOLOGY_CATEGORIES } from '../../ideology/catalogue';
import type { IdeologyDefinition, WeightModifier } from '../../ideology/records';
import { Badge } from '../kit/Badge';
import { IconLabel } from '../kit/IconLabel';
import { IdeologyGrowth } from '../politics/IdeologyGrowth';
import { SpecialEffects } from '../politics/IdeologyMarks';
import { RARITY_STYLES } from '../politics/ideology-labels';
import { getAggregatedTriggerEffects } from '../politics/ideology-levels';
import { WikiHeading, WikiInfoRows, WikiIntroduction } from './WikiBlocks';
import { getEpochName } from './wiki-text';

/** What an ideology is, what it grows into, and when it comes up. */
export function IdeologyWikiDetail({ ideology }: { ideology: IdeologyDefinition }) {
  const { desc, lore, effects, weightModifiers, unlockEpoch } = ideology;
  // The fields of the category and the rarity are read below without a check, so both tables need
  // an entry for each value that a definition uses.
  const category = IDEOLOGY_CATEGORIES[ideology.category];
  const rarity = RARITY_STYLES[ideology.rarity];
  // Passing the number of levels asks for the effects gathered up to the highest level, which the
  // summary under the growth list shows.
  const special = getAggregatedTriggerEffects(ideology, effects.levels.length);
  return (
    <>
      <p className="flex flex-wrap gap-1.5">
        <Badge>
          <IconLabel icon={category.icon} className={category.color}>
            {category.name}
          </IconLabel>
        </Badge>
        <Badge>
          <span className={rarity.text}>{rarity.label}</span>
        </Badge>
        <Badge>
          <IconLabel icon="Clock">{getEpochName(unlockEpoch)}</IconLabel>
        </Badge>
      </p>
      <WikiIntroduction>
        {desc}
        {lore && <p className="mt-2 text-xs text-caption">{lore}</p>}
      </WikiIntroduction>
      <WikiInfoRows
        rows={[
          ['分类', category.name],
          ['稀有度', rarity.label],
          ['解锁时代', getEpochName(unlockEpoch)],
        ]}
      />
      <WikiHeading>效果递进（每级在前一级基础上叠加）</WikiHeading>
      <IdeologyGrowth ideology={ideology} explains />
      {special.length > 0 && (
        <>
          <WikiHeading>满级特殊效果总览</WikiHeading>
          <SpecialEffects effects={special} />
        </>
      )}
      {weightModifiers.length > 0 && (
        <>
          <WikiHeading>出现倾向</WikiHeading>
          <ul className="list-disc pl-5 text-sm text-parchment">
            {weightModifiers.map((modifier) => {
              // The text doubles as the list key, so two modifiers with the same condition would
              // clash. A multiplier of 1.5 reads ×1.50 in the gain colour; exactly 1 or less gets
              // the warning colour.
              const condition = describeWeightCondition(modifier);
              return (
                <li key={condition}>
                  {`${condition} → 出现权重 `}
                  <b className={modifier.multiplier > 1 ? 'text-gain' : 'text-warn'}>
                    {`×${modifier.multiplier.toFixed(2)}`}
                  </b>
                </li>
              );
            })}
          </ul>
        </>
      )}
    </>
  );
}

/** When an ideology comes up more or less often than others. */
function describeWeightCondition({ condition }: Pick<WeightModifier, 'condition'>): string {
  const { stratum, minPop, minTechs, minEpoch, stabilityBelow, recentWar, noPeacefulYears } = condition;
  // Numbers are compared with undefined so that a limit of 0 is still shown. A stratum is
  // mentioned only together with its minimum population; one without the other gives no text.
  const parts = [
    stratum && minPop !== undefined && `${getStratumName(stratum)}人口≥${minPop}`,
    minTechs !== undefined && `已研发科技≥${minTechs}`,
    minEpoch !== undefined && `至少进入${getEpochName(minEpoch)}`,
    stabilityBelow !== undefined && `稳定度<${stabilityBelow}`,
    recentWar && '近期发生战争',
    noPeacefulYears !== undefined && `和平不足${noPeacefulYears}年`,
  ];
  // Unset parts are falsy and drop out before joining: minTechs 20 with recentWar gives
  // 已研发科技≥20，近期发生战争. A condition without any part reads 默认.
  return parts.filter(Boolean).join('，') || '默认';
}
