/*
 * Lists the levels of an ideology one below the other, each with what it adds and what it carries
 * over from before. For every index the level helpers compare entries of the same levels list, and
 * the results are turned into badges and lines by the formatter and the pieces from IdeologyMarks.
 * The player's own level only decides which sections are dimmed.
 */
import type { IdeologyDefinition } from '../../ideology/records';
import { classNames } from '../kit/styles';
import { EffectBadge, IdeologyLines, LevelStars, SpecialEffects } from './IdeologyMarks';
import { describeConverters, describeEventTriggers, describeRuleMods, listIdeologyEffects } from './ideology-formatter';
import { getLevelLabel } from './ideology-labels';
import { diffLevelEffects, getLevelInheritedItems } from './ideology-levels';

interface IdeologyGrowthProps {
  ideology: IdeologyDefinition;
  /** The level that the player has: the others are dimmed. Without it all are alike. */
  level?: number;
  /** In the encyclopedia: what each level is for. */
  explains?: boolean;
}

/**
 * Looked up by the zero-based index of the level, and shown only when explains is set. A level
 * beyond the last entry would get an empty text.
 */
const PURPOSES = ['解锁身份效果', '强化引擎', '解锁临界能力'];

/** What each level adds to the one below. */
export function IdeologyGrowth({ ideology, level, explains = false }: IdeologyGrowthProps) {
  const { levels } = ideology.effects;
  // Only the index is used, because the helpers need the whole list to compare a level with those
  // before it.
  return levels.map((_, index) => {
    const added = diffLevelEffects(levels, index);
    const badges = listIdeologyEffects(added);
    const { onEvents, converters, ruleMods, triggerEffects } = added;
    // Just these three kinds are listed as carried over; badges and event lines appear only at the
    // level that adds them.
    const inherited = {
      converters: getLevelInheritedItems(levels, index, 'converters'),
      ruleMods: getLevelInheritedItems(levels, index, 'ruleMods'),
      triggerEffects: getLevelInheritedItems(levels, index, 'triggerEffects'),
    };
    // True when every list is empty or absent. Inherited items count too, so a level that merely
    // carries something over shows those lines and not the note that nothing is new.
    const isSame = ![badges, onEvents, converters, ruleMods, triggerEffects, ...Object.values(inherited)].some(
      (list) => list?.length,
    );
    // Levels count from 1 and indexes from 0: with level 2, index 1 stays bright while 0 and 2 are
    // dimmed. The arrow before a badge starts at the second level, as the first has nothing below
    // it to rise from. Inherited special effects are only counted, not spelled out. The last block
    // hides itself through empty:hidden, which works because empty line lists render no element at
    // all.
    return (
      <section
        // biome-ignore lint/suspicious/noArrayIndexKey: the place in the list is the level.
        key={index}
        className={classNames(
          'flex flex-col gap-1 rounded-lg bg-parchment/6 p-2',
          level !== undefined && level !== index + 1 && 'opacity-60',
        )}
      >
        <h4 className="flex items-center gap-1.5 text-2xs font-semibold text-parchment">
          <LevelStars level={index + 1} />
          {getLevelLabel(index)}
          {explains && <span className="font-normal text-caption">{PURPOSES[index]}</span>}
        </h4>
        {badges.length > 0 && (
          <div className="flex flex-wrap items-center gap-1">
            {badges.map((badge) => (
              <span key={badge.effectKey} className="inline-flex items-center gap-0.5">
                {index > 0 && <span className="text-2xs text-gain">▲</span>}
                <EffectBadge {...badge} />
              </span>
            ))}
          </div>
        )}
        {isSame && <IdeologyLines kind="note" lines={[explains ? '本级无新增效果' : '无新增数值']} />}
        <IdeologyLines kind="event" lines={describeEventTriggers(onEvents)} />
        <IdeologyLines kind="converter" lines={describeConverters(converters, '新增：')} />
        <IdeologyLines kind="rule" lines={describeRuleMods(ruleMods, '新增：')} />
        {triggerEffects && <SpecialEffects effects={triggerEffects} prefix="新增：" />}
        <div className="opacity-60 empty:hidden">
          <IdeologyLines kind="converter" lines={describeConverters(inherited.converters, '继承：')} />
          <IdeologyLines kind="rule" lines={describeRuleMods(inherited.ruleMods, '继承：')} />
          {inherited.triggerEffects.length > 0 && (
            <IdeologyLines kind="note" lines={[`继承前级特殊效果（${inherited.triggerEffects.length}项）`]} />
          )}
        </div>
      </section>
    );
  });
}
