/*
 * Shows how organized one stratum is, what drives that, and which answers are open to the
 * government. It changes no state itself: everything is derived from the game passed in, on each
 * render. The approval, shortages and demands read at the top feed both the status box and the
 * list of factors. Below these come the breakdown of approval, the demands, the strategic actions
 * and the promises made to this stratum. The factors explain the trend in words, while the growth
 * rate itself is read from the stored rebellion state.
 */
import { getStrategicActionContext } from '../../actions/strategic-actions';
import { getSatisfactionThreshold } from '../../content/difficulty';
import { formatSigned } from '../../content/format-number';
import type { ResourceId, StratumId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { DEMAND_DEFINITIONS } from '../../government/strata/demands';
import { getStratumDissatisfactionReasons } from '../../government/strata/dissatisfaction';
import {
  getDaysToUprising,
  getOrganizationStage,
  getStageIcon,
  getStageLabel,
} from '../../government/strata/organization';
import { describePromiseState, getPromiseRemainingDays } from '../../government/strata/promises';
import { getAllStrategicActionViews } from '../../government/strata/strategic-actions';
import type { GameState } from '../../state/game-state';
import { Icon, type IconProps } from '../kit/Icon';
import { Meter } from '../kit/Meter';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';
import { ActiveDemandsList } from './ActiveDemandsList';
import { ApprovalBreakdown } from './ApprovalBreakdown';
import { StrategicActionButton } from './StrategicActionButton';

/** Organization falls from this many points of approval above the threshold of growth. */
const CALM_MARGIN = 3;

interface StratumOrganizationProps {
  id: StratumId;
  game: GameState;
}

/** How close a stratum is to rising, why, and what the government can do about it. */
export function StratumOrganization({ id, game }: StratumOrganizationProps) {
  // A stratum without a rebellion state counts as calm: the empty object lets each default apply,
  // giving 0 organization, 0 growth and no demands.
  const { organization = 0, growthRate = 0, activeDemands = [] } = game.rebellionStates[id] ?? {};
  // Without a stored approval, the middle of the scale is assumed.
  const approval = game.classApproval[id] ?? 50;
  // Keeps only shortages of goods listed in the needs of the stratum. Other shortages neither show
  // up as a factor nor stop the note about the cap from appearing.
  const lacking = (game.classShortages[id] ?? [])
    .map(({ resource }) => resource as ResourceId)
    .filter((good) => STRATA[id].needs[good]);
  // Old saves may hold demands that are no longer raised.
  const demands = activeDemands.flatMap(({ type }) =>
    Object.hasOwn(DEMAND_DEFINITIONS, type) ? DEMAND_DEFINITIONS[type].name : [],
  );
  const threshold = getSatisfactionThreshold(game.difficulty);
  const context = getStrategicActionContext(game);
  const promises = game.promiseTasks.filter(({ stratumKey }) => stratumKey === id);
  // The approval factor has three bands, and both limits belong to the middle one. With a
  // threshold of 45, an approval of 44 pushes organization up, 45 to 48 leaves it alone, and 49
  // lets it fall. The note about the cap needs three things at once: no basic good lacking,
  // approval above 60, and organization of at least 49, so it appears just before the 50 that it
  // names.
  return (
    <div className="flex flex-col gap-3">
      <Status
        organization={organization}
        growthRate={growthRate}
        isCapped={lacking.length === 0 && approval > 60 && organization >= 49}
      />
      <SectionBox title="组织度变化因素" icon="Activity">
        {approval < threshold ? (
          <Factor
            icon="TrendingUp"
            tone="text-loss"
            effect="推动组织度增长"
          >{`好感度 ${approval.toFixed(0)} < 增长阈值 ${threshold}`}</Factor>
        ) : approval > threshold + CALM_MARGIN ? (
          <Factor icon="TrendingDown" tone="text-gain" effect="推动组织度衰减">
            {`好感度 ${approval.toFixed(0)} > 衰减阈值 ${threshold + CALM_MARGIN}`}
          </Factor>
        ) : (
          <Factor icon="Minus" tone="text-caption" effect="好感度因素无变化">
            {`好感度 ${approval.toFixed(0)} 在安全区间 [${threshold}, ${threshold + CALM_MARGIN}]`}
          </Factor>
        )}
        {demands.length > 0 && (
          <Factor icon="Scroll" tone="text-loss" effect="推动组织度增长">
            {`诉求未满足 (${demands.join('、')})`}
          </Factor>
        )}
        {lacking.length > 0 && (
          <Factor icon="Package" tone="text-loss" effect="加速组织度增长">
            {`基础物资短缺 (${lacking.map((good) => RESOURCES[good].name).join('、')})`}
          </Factor>
        )}
      </SectionBox>
      <ApprovalBreakdown analysis={getStratumDissatisfactionReasons(id, game)} />
      <ActiveDemandsList demands={activeDemands} day={game.daysElapsed} />
      <SectionBox title="策略行动" icon="Zap">
        <div className="flex flex-col gap-2">
          {getAllStrategicActionViews(id, context).map((action) => (
            <StrategicActionButton
              key={action.id}
              action={action}
              stratum={id}
              militaryPower={context.militaryPower ?? 0}
            />
          ))}
        </div>
      </SectionBox>
      {promises.length > 0 && (
        <SectionBox title="承诺任务" icon="Handshake">
          {promises.map((promise) => {
            // The last five days, the fifth included, turn the countdown red.
            const days = getPromiseRemainingDays(promise, game.daysElapsed);
            // Renamed because organization already stands for the current level of the stratum. A
            // promise without this penalty reads as +0%.
            const { organization: penalty = 0, forcedUprising } = promise.failurePenalty;
            return (
              <div key={promise.id} className="py-1 text-xs">
                <p className="flex justify-between gap-2 text-white">
                  {promise.description}
                  <span className={days <= 5 ? 'text-loss' : 'text-gain'}>{`剩余 ${days} 天`}</span>
                </p>
                <p className="text-parchment">{describePromiseState(promise, game)}</p>
                <p className="text-caption">{`失败惩罚: 组织度 +${penalty}%${forcedUprising ? '（直接爆发）' : ''}`}</p>
              </div>
            );
          })}
        </SectionBox>
      )}
    </div>
  );
}

/**
 * The limits are tested from the top down and each belongs to the higher band, so 70 gets the
 * warning colour and 69.9 is still yellow. Reordering the tests would let a lower band catch the
 * higher values.
 */
function getBarColor(organization: number): string {
  if (organization >= 90) return 'animate-pulse text-loss';
  if (organization >= 70) return 'text-warn';
  if (organization >= 50) return 'text-yellow-300';
  return organization >= 30 ? 'text-yellow-600' : 'text-gain';
}

interface StatusProps {
  organization: number;
  growthRate: number;
  isCapped: boolean;
}

function Status({ organization, growthRate, isCapped }: StatusProps) {
  const stage = getOrganizationStage(organization);
  // May be null, which the warning below has to rule out before it compares. The warning shows up
  // to 199 days and is gone at 200.
  const days = getDaysToUprising(organization, growthRate);
  // The heading has its own, coarser bands: it turns red and pulses from 70, where the bar is
  // still in its warning colour and starts to pulse at 90.
  const color = organization >= 70 ? 'animate-pulse text-loss' : organization >= 30 ? 'text-warn' : 'text-gain';
  // Growth is bad news here, so rising is red and falling is green. Exactly 0 is the stable case,
  // for which the rate in brackets is left out as well.
  const trend =
    growthRate > 0
      ? { text: '上升中', icon: 'TrendingUp', tone: 'text-loss' }
      : growthRate < 0
        ? { text: '下降中', icon: 'TrendingDown', tone: 'text-gain' }
        : { text: '稳定', icon: 'Minus', tone: 'text-caption' };
  return (
    <SectionBox
      title={<span className={color}>{getStageLabel(stage)}</span>}
      icon={getStageIcon(stage)}
      aside={<span className={classNames('text-lg font-bold', color)}>{`${organization.toFixed(0)}%`}</span>}
    >
      <Meter label="组织度" value={organization / 100} tone="current" className={getBarColor(organization)} />
      <p className="mt-2 flex flex-wrap items-center gap-x-4 gap-y-1 text-xs">
        <span className={classNames('flex items-center gap-1', trend.tone)}>
          <Icon name={trend.icon} size={14} />
          {trend.text}
          {growthRate !== 0 && `(${formatSigned(growthRate, 2)}/天)`}
        </span>
        {days !== null && days < 200 && <span className="animate-pulse text-loss">{`⚠️ ${days}天后叛乱`}</span>}
        {isCapped && (
          <span className="flex items-center gap-1 text-info">
            <Icon name="Lock" size={12} />
            上限50%（无物资短缺）
          </span>
        )}
      </p>
    </SectionBox>
  );
}

/**
 * The tone colours both the icon and the effect at the end of the line, while the cause between
 * them keeps the plain text colour. The cause is typed as a string, which is why callers build it
 * as one template instead of mixing text and values.
 */
interface FactorProps {
  icon: IconProps['name'];
  tone: string;
  effect: string;
  children: string;
}

const Factor = ({ icon, tone, effect, children }: FactorProps) => (
  <p className="flex flex-wrap items-center gap-x-2 text-xs">
    <Icon name={icon} size={13} className={classNames('shrink-0', tone)} />
    <span className="text-parchment">{children}</span>
    <span className={classNames('ml-auto', tone)}>{`→ ${effect}`}</span>
  </p>
);
