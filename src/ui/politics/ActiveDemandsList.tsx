/*
 * Lists the open demands of a stratum as cards with their age, progress, penalty and missing
 * goods. Each card joins two sources: the demand as it was saved, and the fixed definition of its
 * type. Texts stored in the demand come first and the definition fills the gaps.
 */
import type { GrievanceDemand } from '../../government/records';
import { DEMAND_DEFINITIONS, type DemandDefinition } from '../../government/strata/demands';
import { Badge } from '../kit/Badge';
import { Card } from '../kit/Card';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { Meter } from '../kit/Meter';
import { SectionBox } from '../kit/SectionBox';
import { classNames } from '../kit/styles';

/** What a stratum asks for, and since when. */
export function ActiveDemandsList({ demands, day }: { demands: readonly GrievanceDemand[]; day: number }) {
  // No demands, no box: the heading would otherwise stand there with a 0.
  if (demands.length === 0) return null;
  return (
    <SectionBox title="当前诉求" icon="Scroll" aside={<Badge variant="warning">{demands.length}</Badge>}>
      <div className="flex flex-col gap-2">
        {demands.map((demand) => (
          <Demand key={demand.id} demand={demand} day={day} />
        ))}
      </div>
    </SectionBox>
  );
}

/**
 * The type is looked up with hasOwn, so a name that any object inherits, such as `constructor`,
 * isn't taken for a definition.
 */
function Demand({ demand, day }: { demand: GrievanceDemand; day: number }) {
  // Old saves may hold demands that are no longer raised.
  const definition: Partial<DemandDefinition> = Object.hasOwn(DEMAND_DEFINITIONS, demand.type)
    ? DEMAND_DEFINITIONS[demand.type]
    : {};
  // A type without a definition still gets a card, under its raw type and with a question mark.
  const { name = demand.type, icon = 'HelpCircle', color, description, requirement } = definition;
  const progress = demand.currentProgress;
  // The age stops at 0 should createdDay lie after `day`. The meter changes its tone at exactly
  // 0.5 and 0.8, so 0.79 is still gold. The length of the missing goods is compared with 0 because
  // React would print a bare 0.
  return (
    <Card variant="flat" padding="sm" className="flex flex-col gap-1.5 text-xs">
      <div className="flex items-start gap-2">
        <Icon name={icon} size={16} className={classNames('shrink-0', color)} />
        <span className="min-w-0 flex-1">
          <span className={classNames('font-semibold', color)}>{name}</span>
          <span className="block text-caption">{description}</span>
        </span>
        <span className="text-caption">{`已持续 ${Math.max(0, day - demand.createdDay)} 天`}</span>
      </div>
      <p>{`要求：${demand.requirement || requirement}`}</p>
      <div className="flex justify-between text-caption">
        <span>完成进度</span>
        {formatRate(progress)}
      </div>
      <Meter label="完成进度" value={progress} tone={progress >= 0.8 ? 'gain' : progress >= 0.5 ? 'gold' : 'warn'} />
      <p className="text-loss">{`失败后果：${demand.failurePenalty.description || definition.failurePenalty?.description}`}</p>
      {demand.missingResources && demand.missingResources.length > 0 && (
        <p className="flex flex-wrap items-center gap-1">
          缺少的物资：
          {demand.missingResources.map((good) => (
            <Badge key={good}>{good}</Badge>
          ))}
        </p>
      )}
    </Card>
  );
}
