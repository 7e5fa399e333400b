/*
 * Draws the military page from a throttled slice of the game state. The slice feeds the army
 * overview, the automatic recruiting switch and a grid with one card for each listed unit, while a
 * recruit count and a disband count held here apply to all the cards at once. For each card the
 * view works out how many units are free and how many sit in corps, and merges in the recruiting
 * offer for the current count. Orders go out through the game actions and come back as a changed
 * slice. The training queue appears below only while it has entries.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import type { GameState } from '../../state/game-state';
import { useGameStore } from '../../state/use-game-state';
import { mergeArmies } from '../../war/player-army';
import { MAX_BUILD_BATCH, useBatchCount } from '../economy/build-count';
import { Card } from '../kit/Card';
import { Icon } from '../kit/Icon';
import { NumberInput } from '../kit/NumberInput';
import { Segments } from '../kit/Segments';
import { Switch } from '../kit/Switch';
import { ArmyOverview } from './ArmyOverview';
import type { ArmyGame } from './army-figures';
import { CounterChart } from './CounterChart';
import { listUnits, offerRecruits } from './recruits';
import { TrainingQueue } from './TrainingQueue';
import { UnitCard } from './UnitCard';

/**
 * Components below get this object and not the whole state, so a field that one of them starts to
 * need has to be added here too. The war flag is derived: one nation at war makes it true, and an
 * empty nation list gives false. Each call builds a new object, even when no field has changed.
 * The function stands outside the component so that its identity stays the same between renders.
 */
const readGame = (game: GameState): ArmyGame & Pick<GameState, 'autoRecruitEnabled'> => ({
  army: game.army,
  militaryCorps: game.militaryCorps,
  militaryQueue: game.militaryQueue,
  buildings: game.buildings,
  resources: game.resources,
  market: game.market,
  epoch: game.epoch,
  population: game.population,
  militaryWageRatio: game.militaryWageRatio,
  dailyMilitaryExpense: game.dailyMilitaryExpense,
  modifiers: game.modifiers,
  difficulty: game.difficulty,
  autoRecruitEnabled: game.autoRecruitEnabled,
  isAtWar: game.nations.some(({ isAtWar }) => isAtWar),
});

/**
 * Takes the verb first and returns the mapper for the counts. For the verb of recruiting, 10 gives
 * the id 10, the label x10 and a title ending in x10. The id stays a number because the segments
 * hand it back as the chosen count.
 */
const toPreset = (verb: string) => (count: number) => ({
  id: count,
  label: `x${count}`,
  title: `${verb}倍率 x${count}`,
});
/**
 * Built once when the module loads, so both lists stay the same objects across renders. A count
 * outside this list, such as 25, comes from the number field beside it, up to MAX_BUILD_BATCH.
 */
const RECRUIT_PRESETS = [1, 10].map(toPreset('招募'));
/**
 * Disbanding has no field for free typing, so these four sizes are the only ones that can be
 * chosen.
 */
const DISBAND_PRESETS = [1, 10, 100, 1000].map(toPreset('解散'));

/** The units that the country has: what they cost it, and how it gets and loses them. */
export function SoldiersView() {
  const store = useGameStore();
  // The figures on screen can be slightly older than the store, because updates pass through the
  // throttle.
  const game = useThrottledSelector(store, readGame);
  const { cancelTraining, cancelAllTraining, setAutoRecruiting } = useGameActions();
  // The setter takes text, since it is also handed straight to the number field as its typing
  // handler. That is why a preset goes through String first.
  const [recruitCount, setRecruitCount] = useBatchCount('qel_military_recruit_count');
  // Plain component state: it starts at 1 again whenever the view is mounted anew.
  const [disbandCount, setDisbandCount] = useState(1);
  const { army, epoch, militaryQueue, autoRecruitEnabled } = game;
  // Totals over the free army and the corps. A card's corps figure is this total less the free
  // units: 20 in all with 12 free gives 8 in corps. A unit missing from either record counts as 0.
  const all = mergeArmies(game);
  return (
    <div className="flex flex-col gap-3">
      <ArmyOverview game={game} />
      <div className="grid items-start gap-3 lg:grid-cols-[minmax(0,1fr)_minmax(0,2fr)]">
        <Card variant="flat" padding="none" className="px-3 py-1">
          <Switch
            label={
              <span className="flex items-center gap-2">
                自动补兵
                {autoRecruitEnabled && <span className="text-xs font-semibold text-gain">已启用</span>}
              </span>
            }
            note={autoRecruitEnabled ? '阵亡自动补兵中' : '开启后自动补充阵亡'}
            checked={autoRecruitEnabled}
            onChange={setAutoRecruiting}
          />
        </Card>
        <CounterChart />
      </div>
      <section aria-label="招募单位">
        <div className="mb-2 flex flex-wrap items-center gap-x-4 gap-y-2">
          <h2 className="flex items-center gap-2 font-display text-sm font-semibold text-parchment">
            <Icon name="UserPlus" size={18} className="text-gold" />
            招募单位
          </h2>
          <div className="flex flex-wrap items-center gap-x-4 gap-y-2 sm:ml-auto">
            <div className="flex items-center gap-1.5 text-xs text-caption">
              招募
              <Segments
                label="招募倍率"
                options={RECRUIT_PRESETS}
                value={recruitCount}
                onChange={(count) => setRecruitCount(String(count))}
              />
              <NumberInput
                min={1}
                max={MAX_BUILD_BATCH}
                step={1}
                title="自定义招募数量"
                aria-label="自定义招募数量"
                value={recruitCount}
                onType={setRecruitCount}
                className="w-20!"
              />
            </div>
            <div className="flex items-center gap-1.5 text-xs text-caption">
              解散
              <Segments
                label="解散倍率"
                options={DISBAND_PRESETS}
                value={disbandCount}
                onChange={(count) => setDisbandCount(count)}
              />
            </div>
          </div>
        </div>
        <div className="grid grid-cols-[repeat(auto-fill,minmax(9.5rem,1fr))] gap-2">
          {listUnits(epoch, army).map((unit) => (
            <UnitCard
              key={unit.id}
              unit={unit}
              held={army[unit.id] ?? 0}
              inCorps={(all[unit.id] ?? 0) - (army[unit.id] ?? 0)}
              recruitCount={recruitCount}
              disbandCount={disbandCount}
              {...offerRecruits(unit, recruitCount, game)}
            />
          ))}
        </div>
      </section>
      {militaryQueue.length > 0 && (
        <TrainingQueue queue={militaryQueue} onCancel={cancelTraining} onCancelAll={cancelAllTraining} />
      )}
    </div>
  );
}
