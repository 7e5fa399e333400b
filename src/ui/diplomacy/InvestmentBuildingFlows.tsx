import type { BuildingDefinition, PerResource, ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import type { InvestmentDecisions } from '../../world/records';
import { Badge } from '../kit/Badge';
import { Icon } from '../kit/Icon';

/** Room for people and soldiers stays where the building stands. */
const NO_GOODS: readonly string[] = ['maxPop', 'militaryCapacity'];

export interface Flow {
  id: ResourceId;
  name: string;
  amount: number;
  /** From the owner's country or back there, not on the market around the building. */
  isHome: boolean;
}

/** What a building takes in or gives, and across which border. */
export function listFlows(goods: PerResource | undefined, decisions: PerWay | undefined): Flow[] {
  return (Object.entries(goods ?? {}) as [ResourceId, number][])
    .filter(([id]) => !NO_GOODS.includes(id))
    .map(([id, amount]) => ({ id, amount, name: RESOURCES[id]?.name ?? id, isHome: decisions?.[id] === 'home' }));
}
type PerWay = InvestmentDecisions['inputs'];

interface InvestmentBuildingFlowsProps {
  building: BuildingDefinition | undefined;
  decisions: InvestmentDecisions | undefined;
}

/** The way of the goods through a building that belongs to another country's people. */
export function InvestmentBuildingFlows({ building, decisions }: InvestmentBuildingFlowsProps) {
  if (!building) return null;
  const inputs = listFlows(building.input, decisions?.inputs);
  const outputs = listFlows(building.output, decisions?.outputs);
  return (
    <div className="flex flex-wrap items-center gap-1.5 rounded-md bg-ink/45 p-2 text-xs">
      {inputs.map((flow) => (
        <InvestmentFlowChip key={flow.id} flow={flow} icon="Download" />
      ))}
      {inputs.length === 0 && <span className="text-caption">无原料</span>}
      <Icon name="ArrowRight" size={14} className="text-caption" />
      <Icon name={building.visual.icon ?? 'Factory'} size={18} className="text-gold" />
      <Icon name="ArrowRight" size={14} className="text-caption" />
      {outputs.map((flow) => (
        <InvestmentFlowChip key={flow.id} flow={flow} icon="Upload" />
      ))}
      {outputs.length === 0 && <span className="text-caption">无产出</span>}
    </div>
  );
}

const InvestmentFlowChip = ({ flow: { name, isHome }, icon }: { flow: Flow; icon: 'Download' | 'Upload' }) => (
  <Badge variant={isHome ? 'info' : 'default'} icon={isHome && <Icon name={icon} size={12} />}>
    {`${isHome ? '跨国' : '本地'} ${name}`}
  </Badge>
);
