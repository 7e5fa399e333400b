/*
 * Gathers the mode, difficulty, scenario and name for a new game and passes them to
 * store.resetGame when the start button is pressed. Until then the choices live only in this
 * component, so cancelling leaves the running game as it was. The two lists hold no state of their
 * own: they are given the chosen id and report a new one upwards. The function that grades a level
 * by colour is exported for use elsewhere too.
 */
import { useState } from 'react';
import { DEFAULT_DIFFICULTY, getDifficultyOptions } from '../../content/difficulty';
import type { DifficultyId } from '../../content/records';
import { trackDifficultyChoice, trackScenarioChoice } from '../../platform/analytics';
import { getScenarios } from '../../state/scenarios';
import { useGameStore } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { BottomSheet } from '../kit/BottomSheet';
import { Button } from '../kit/Button';
import { ChoiceCard } from '../kit/ChoiceCard';
import { EmptyState } from '../kit/EmptyState';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { Notice } from '../kit/Notice';
import { Segments } from '../kit/Segments';
import { TONES } from '../kit/styles';
import { TextInput } from '../kit/TextInput';
import { useScreen } from './screen-state';

/**
 * Kept as const so that the ids stay literal types, from which the mode state takes its type.
 * Whatever is not "standard" is treated as a scenario below.
 */
const MODES = [
  { id: 'standard', label: '标准模式' },
  { id: 'scenario', label: '情景模式' },
] as const;

/**
 * Serves both as the placeholder and as the name used when the field is left blank, so the player
 * sees beforehand what he will get.
 */
const DEFAULT_EMPIRE_NAME = '我的帝国';

/** How much a level promises to hurt. */
export function getDifficultyTone(id: string): 'gain' | 'gold' | 'warn' | 'loss' {
  if (id === 'very_easy' || id === 'easy') return 'gain';
  if (id === 'normal') return 'gold';
  // Ids not named above end up as "loss", unknown ones included. A new, milder level needs a
  // branch of its own here, or it will look like the harshest.
  return id === 'hard' ? 'warn' : 'loss';
}

/** What the next country begins with. */
export function NewGameModal() {
  const store = useGameStore();
  const { close } = useScreen();
  // Mode, difficulty and scenario are kept apart, so switching between the modes and back loses
  // neither pick. The difficulty chosen in standard mode also goes with a scenario.
  const [mode, setMode] = useState<(typeof MODES)[number]['id']>('standard');
  const [difficulty, setDifficulty] = useState<DifficultyId>(DEFAULT_DIFFICULTY);
  // The first scenario is marked from the start. With none configured this is undefined, and
  // Scenarios shows its empty state.
  const [scenarioId, setScenarioId] = useState(getScenarios()[0]?.id);
  const [name, setName] = useState('');
  const isStandard = mode === 'standard';

  // Reports the difficulty in both modes, since resetGame receives it in both, then closes the
  // window before the game is reset.
  const start = () => {
    trackDifficultyChoice(difficulty);
    close('newGame');
    // The scenario is left out in standard mode, because one is usually preselected even if the
    // player never opened that list. A name of blanks only is trimmed to nothing and replaced by
    // the default; "??" would let it through, so "||" is needed.
    store.resetGame({
      difficulty,
      scenarioId: isStandard ? undefined : scenarioId,
      empireName: name.trim() || DEFAULT_EMPIRE_NAME,
    });
  };

  return (
    <BottomSheet
      isOpen
      onClose={() => close('newGame')}
      preventEscapeClose
      title={
        <IconLabel icon="Target" size={20}>
          选择新档模式
        </IconLabel>
      }
      footer={
        <>
          <Button variant="secondary" onClick={() => close('newGame')} className="flex-1">
            取消
          </Button>
          <Button onClick={start} className="flex-1">
            {isStandard ? '开始新游戏' : '开始情景'}
          </Button>
        </>
      }
    >
      <div className="flex flex-col gap-4">
        <div className="flex flex-wrap items-center justify-between gap-2">
          <p className="text-xs text-caption">标准模式选择难度，情景模式选择起始条件</p>
          <Segments label="新档模式" options={MODES} value={mode} onChange={(id) => setMode(id)} />
        </div>
        {isStandard ? (
          <Difficulties chosen={difficulty} onChoose={setDifficulty} />
        ) : (
          <Scenarios chosen={scenarioId} onChoose={setScenarioId} />
        )}
        <label htmlFor="empire-name" className="flex flex-col gap-1.5 text-sm text-parchment">
          <IconLabel icon="Crown" color="text-gold">
            为你的帝国命名
          </IconLabel>
          <TextInput
            id="empire-name"
            value={name}
            maxLength={20}
            placeholder={DEFAULT_EMPIRE_NAME}
            onChange={(event) => setName(event.target.value)}
          />
          <span className="text-xs text-caption">帝国名称将显示在存档和游戏界面中</span>
        </label>
        <Notice title="提示：">
          {isStandard
            ? '开始新游戏不会删除您的现有存档，您可以随时通过读取存档继续之前的游戏。'
            : '情景模式会覆盖部分初始状态，难度沿用标准模式中的选择。'}
        </Notice>
      </div>
    </BottomSheet>
  );
}

function Difficulties({ chosen, onChoose }: { chosen: DifficultyId; onChoose(id: DifficultyId): void }) {
  return (
    <div className="grid gap-2 sm:grid-cols-2">
      {getDifficultyOptions().map(({ id, name, icon, description }) => {
        // One tone colours both the card and the level's name, so the two can't disagree.
        const tone = getDifficultyTone(id);
        return (
          <ChoiceCard
            key={id}
            tone={tone}
            isChosen={id === chosen}
            onToggle={() => onChoose(id)}
            className="flex gap-3"
          >
            <span className="text-2xl">{icon}</span>
            <span className="min-w-0 pr-4">
              <span className={`block font-display text-base font-semibold ${TONES[tone]}`}>{name}</span>
              <span className="block text-xs leading-relaxed text-parchment-dim">{description}</span>
            </span>
          </ChoiceCard>
        );
      })}
    </div>
  );
}

function Scenarios({ chosen, onChoose }: { chosen: string | undefined; onChoose(id: string): void }) {
  const scenarios = getScenarios();
  if (scenarios.length === 0) return <EmptyState icon="Scroll" title="暂无可用情景配置" />;
  // Reports at the moment of the pick: trying three scenarios makes three reports. The difficulty,
  // by contrast, is reported once, by start.
  const choose = (id: string) => {
    trackScenarioChoice(id);
    onChoose(id);
  };
  // An empty icon is replaced by the scroll, and the line of highlights is dropped if there are
  // none. Tags serve as their own keys, so a scenario must not list the same tag twice.
  return (
    <div className="grid gap-2">
      {scenarios.map(({ id, name, icon, description, highlights, tags }) => (
        <ChoiceCard key={id} tone="gain" isChosen={id === chosen} onToggle={() => choose(id)} className="flex gap-3">
          <span className="text-2xl">{icon || '📜'}</span>
          <span className="min-w-0 flex-1 pr-4">
            <span className="block font-display text-base font-semibold text-gain">{name}</span>
            <span className="block text-xs leading-relaxed text-parchment-dim">{description}</span>
            {highlights.length > 0 && (
              <span className="mt-1 block text-xs text-parchment">
                <Icon name="Sparkles" size={12} className="mr-1 inline text-gold" />
                {highlights.join(' · ')}
              </span>
            )}
            <span className="mt-1.5 flex flex-wrap gap-1">
              {tags.map((tag) => (
                <Badge key={tag}>{tag}</Badge>
              ))}
            </span>
          </span>
        </ChoiceCard>
      ))}
    </div>
  );
}
