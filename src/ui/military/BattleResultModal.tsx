/*
 * Reports the battle result that lies in the store, and disappears once that result is set to
 * null. BattleResultModal draws the headline and the mission, then passes the whole result to
 * Sections, which decides what boxes the battle calls for: a raid on the player and a strike of
 * his own do not show the same ones. Several fields of a result can be missing, so they get
 * defaults first, and boxes with nothing to tell are mostly left out. Unit lists for armies and
 * for losses share UnitRows.
 */
import type { ReactNode } from 'react';
import { formatNumberShortCN } from '../../content/format-number';
import { getResourceName } from '../../content/resources';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import type { Army, BattleResult } from '../../war/records';
import { getUnitType, sumUnitCounts } from '../../war/units';
import { Badge } from '../kit/Badge';
import { BottomSheet } from '../kit/BottomSheet';
import { Button } from '../kit/Button';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';

/**
 * UnitRows returns its rows without a wrapper, so each row becomes a cell of this grid.
 */
const TWO_COLUMNS = 'grid grid-cols-2 gap-x-6 gap-y-1';

/** How a strike of the player or a raid on him has ended. */
export function BattleResultModal() {
  const store = useGameStore();
  const result = useGameValue((game) => game.battleResult);
  // This return has to stay below the two hooks above, because React needs the same hooks in the
  // same order on every render, with or without a result.
  if (!result) return null;
  // Clearing the result is what closes the sheet: isOpen is fixed to true, and the component
  // renders nothing once the result is gone. The button and the sheet's own closing both come
  // through here.
  const close = () => store.setBattleResult(null);
  // The score badge depends on Number.isFinite and not on truthiness, so a score of 0 is still
  // shown, while a missing one or NaN gives no badge instead of failing at toFixed.
  const { victory, score, missionName, missionDesc, missionDifficulty, nationName } = result;
  return (
    <BottomSheet
      isOpen
      onClose={close}
      title={
        <span className={`flex flex-wrap items-center gap-2 ${victory ? 'text-gain' : 'text-loss'}`}>
          <IconLabel icon={victory ? 'Trophy' : 'Skull'} size={22}>
            {victory ? '战斗胜利' : '战斗失利…'}
          </IconLabel>
          {Number.isFinite(score) && <Badge className="font-sans">{`评分 ${score.toFixed(0)}`}</Badge>}
        </span>
      }
      footer={
        <Button onClick={close} className="flex-1">
          确定
        </Button>
      }
    >
      <p className="truncate text-sm font-semibold text-parchment">
        {missionName || '未知任务'}
        {missionDifficulty && ` · 难度${missionDifficulty}`}
        {nationName && ` · 对手：${nationName}`}
      </p>
      {missionDesc && <p className="mt-1 text-xs leading-relaxed text-caption">{missionDesc}</p>}
      <div className="mt-3 flex flex-col gap-3">
        <Sections result={result} />
      </div>
    </BottomSheet>
  );
}

/**
 * For a strike, the strengths and the player's losses are shown even when there were none. For a
 * raid these two need something to report, and lost resources and people can be added.
 */
function Sections({ result }: { result: BattleResult }) {
  // A result that does not say who attacked counts as an attack by the player. If a raid carries
  // no ourPower, the comparison with 0 is false and the strengths are left out.
  const { victory, isRaid, ourPower, isPlayerAttacker = true, attackerArmy, defenderArmy } = result;
  // These defaults replace only undefined, not null. They let the conditions below compare and
  // count without checking first whether a field exists.
  const { losses = {}, enemyLosses = {}, foodLoss = 0, silverLoss = 0, popLoss = 0, resourcesGained = {} } = result;
  // The result names its armies by role in the battle, the columns by side. If the player was
  // raided, isPlayerAttacker is false and his own troops are those of defenderArmy.
  const ownArmy = isPlayerAttacker ? attackerArmy : defenderArmy;
  const enemyArmy = isPlayerAttacker ? defenderArmy : attackerArmy;
  // A unit that lost nobody stands there with a 0.
  const hasLosses = sumUnitCounts(losses) > 0;
  // The loot box needs a victory as well as entries, so resources listed in a lost battle are not
  // shown.
  const loot = Object.entries(resourcesGained);
  return (
    <>
      {(!isRaid || ourPower > 0) && <Strengths result={result} />}
      {(ownArmy || enemyArmy) && (
        <SectionBox title="参战部队" icon="Users">
          <div className="grid grid-cols-2 gap-6">
            <ArmyColumn title="我方" army={ownArmy} />
            <ArmyColumn title="敌方" army={enemyArmy} />
          </div>
        </SectionBox>
      )}
      {(!isRaid || hasLosses) && (
        <SectionBox title="我方损失" icon="Skull">
          {hasLosses ? (
            <div className={TWO_COLUMNS}>
              <UnitRows units={losses} isLoss />
            </div>
          ) : (
            <p className="text-gain">无损失！完美胜利！</p>
          )}
        </SectionBox>
      )}
      {sumUnitCounts(enemyLosses) > 0 && (
        <SectionBox title="敌方损失" icon="Skull">
          <div className={TWO_COLUMNS}>
            <UnitRows units={enemyLosses} isLoss />
          </div>
        </SectionBox>
      )}
      {isRaid && (foodLoss > 0 || silverLoss > 0) && (
        <SectionBox title="资源损失" icon="Package">
          {foodLoss > 0 && <Loss label="粮食" amount={foodLoss} />}
          {silverLoss > 0 && <Loss label="银币" amount={silverLoss} />}
        </SectionBox>
      )}
      {isRaid && popLoss > 0 && (
        <SectionBox title="人口损失" icon="Users">
          <Loss label="总人口" amount={popLoss} />
        </SectionBox>
      )}
      {victory && loot.length > 0 && (
        <SectionBox title="战利品" icon="Package">
          <div className={TWO_COLUMNS}>
            {loot.map(([id, amount]) => (
              <LabelValueRow
                key={id}
                label={getResourceName(id)}
                value={`+${formatNumberShortCN(amount)}`}
                valueClass="text-gain"
              />
            ))}
          </div>
        </SectionBox>
      )}
    </>
  );
}

/**
 * Missing powers and a missing score are shown as 0, and a missing ratio as 0x. The ratio has to
 * exceed 1 for the good colour: 1.5 reads 1.50x in green tone, while 1 exactly, or no ratio, takes
 * the tone of a loss.
 */
function Strengths({ result: { ourPower = 0, enemyPower = 0, powerRatio, score = 0 } }: { result: BattleResult }) {
  return (
    <SectionBox title="战斗统计" icon="BarChart">
      <div className="grid grid-cols-2 gap-2 sm:grid-cols-4">
        <StatTile label="我方战力" value={formatNumberShortCN(ourPower)} />
        <StatTile label="敌方战力" value={formatNumberShortCN(enemyPower)} />
        <StatTile
          label="战力优势"
          value={powerRatio === undefined ? '0x' : `${powerRatio.toFixed(2)}x`}
          valueClass={powerRatio > 1 ? 'text-gain' : 'text-loss'}
        />
        <StatTile label="战斗评分" value={score.toFixed(0)} />
      </div>
    </SectionBox>
  );
}

/**
 * An army that is undefined and one without entries are treated alike, with a line saying that
 * there is no data, so that the two columns stay side by side even if only one army is known.
 */
function ArmyColumn({ title, army }: { title: ReactNode; army: Army | undefined }) {
  return (
    <div className="flex min-w-0 flex-col gap-1">
      <h4 className="text-parchment">{title}</h4>
      {army && Object.keys(army).length > 0 ? <UnitRows units={army} /> : <p className="text-caption">无数据</p>}
    </div>
  );
}

/**
 * Rows keep the order in which the units stand in the record.
 */
function UnitRows({ units, isLoss = false }: { units: Army; isLoss?: boolean }) {
  return Object.entries(units).map(([id, count]) => {
    const unit = getUnitType(id);
    // Zero counts are dropped here, which is why the callers can pass their records unfiltered. An
    // id for which getUnitType finds nothing is dropped too, as there would be no name to show.
    if (!unit || !count) return null;
    return isLoss ? (
      <Loss key={id} label={unit.name} amount={count} />
    ) : (
      <LabelValueRow key={id} label={unit.name} value={formatNumberShortCN(count)} />
    );
  });
}

/**
 * Expects the loss as a positive amount and puts the minus in front itself.
 */
const Loss = ({ label, amount }: { label: string; amount: number }) => (
  <LabelValueRow label={label} value={`-${formatNumberShortCN(amount)}`} valueClass="text-loss" />
);
