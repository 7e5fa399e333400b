/*
 * Offers the two kinds of orders on a front: the posture of its corps and single strikes against
 * the enemy nation. The strikes are tested with checkStrike on every render, and the answer
 * decides whether a button is enabled, what its tooltip says and which obstacles are listed
 * underneath. Chosen orders leave through useGameActions; no state is held here.
 */
import { scaleCooldown } from '../../actions/cooldowns';
import { checkStrike } from '../../actions/military';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import { toFiniteNumber } from '../../platform/numbers';
import type { GameState } from '../../state/game-state';
import { MILITARY_ACTIONS } from '../../war/actions';
import { FRONT_POSTURES, normalizePosture } from '../../war/front-postures';
import { sumUnitCounts } from '../../war/units';
import { Button } from '../kit/Button';
import { Segments } from '../kit/Segments';
import type { FrontView } from './front-view';

/**
 * Handed whole to checkStrike, while army and modifiers are also read here for the unit count and
 * the cooldowns. A caller may pass any larger object that has these fields.
 */
export type StrikeGame = Pick<
  GameState,
  'nations' | 'army' | 'daysElapsed' | 'lastBattleTargetId' | 'lastBattleDay' | 'modifiers'
>;

/**
 * Built once at load, since the posture definitions do not depend on the front.
 */
const POSTURES = Object.values(FRONT_POSTURES).map(({ id, name, desc }) => ({ id, label: name, title: desc }));

/** How the corps on the front fight, and the strikes of those who are in no corps. */
export function FrontOrders({ view, game }: { view: FrontView; game: StrikeGame }) {
  const { front, enemyId } = view;
  const { setFrontPosture, launchBattle } = useGameActions();
  // The result serves both as the selected option and as a key into FRONT_POSTURES, so the stored
  // value must not be used there directly.
  const posture = normalizePosture(front.posture);
  // ideologyRuleMods may be missing; toFiniteNumber still hands scaleCooldown a number to work
  // with.
  const cooldownMod = toFiniteNumber(game.modifiers.ideologyRuleMods?.cooldownMod);
  // Each mission is kept with its answer, so a button and its tooltip rest on the same check.
  const strikes = MILITARY_ACTIONS.map((mission) => ({ mission, answer: checkStrike(mission.id, enemyId, game) }));
  // Missions often fail for one shared reason, and the Set keeps it once: three refusals with the
  // same text give one line. The texts are also React keys below, so duplicates would clash.
  // Allowed missions add an empty list and vanish in flatMap.
  const obstacles = new Set(strikes.flatMap(({ answer }) => (answer.ok ? [] : [answer.reason])));
  return (
    <div className="mt-2 flex flex-col gap-2 border-t border-white/10 pt-2">
      <div>
        <h4 className="mb-1 text-parchment">作战姿态</h4>
        <Segments
          label="作战姿态"
          options={POSTURES}
          value={posture}
          onChange={(id) => setFrontPosture(front.id, id)}
          className="max-w-full [&>button]:min-w-0 [&>button]:flex-1"
        />
        <p className="mt-1 text-caption">{FRONT_POSTURES[posture].desc}</p>
      </div>
      <div>
        <h4 className="mb-1 flex flex-wrap justify-between gap-x-2 text-parchment">
          军事行动
          <span className="text-caption">{`由未编入军团的部队执行（${formatNumberShortCN(sumUnitCounts(game.army))} 单位）`}</span>
        </h4>
        <div className="grid grid-cols-[repeat(auto-fit,minmax(7.5rem,1fr))] gap-1.5">
          {strikes.map(({ mission, answer }) => (
            <span key={mission.id} title={answer.ok ? mission.desc : answer.reason} className="flex">
              <Button
                size="xs"
                variant="secondary"
                disabled={!answer.ok}
                onClick={() => launchBattle(mission.id, enemyId)}
                className="flex-1 flex-col gap-0! py-1.5"
              >
                {mission.name}
                <span className="text-2xs font-normal text-caption">
                  {`难度${mission.difficulty} · 冷却${scaleCooldown(mission.cooldownDays, cooldownMod)}天`}
                </span>
              </Button>
            </span>
          ))}
        </div>
        {[...obstacles].map((reason) => (
          <p key={reason} className="mt-1 text-caption">
            {reason}
          </p>
        ))}
      </div>
    </div>
  );
}
