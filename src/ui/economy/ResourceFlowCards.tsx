import { formatNumberShortCN } from '../../content/format-number';
import type { BuildingId, ResourceId } from '../../content/records';
import { Badge } from '../kit/Badge';
import { IconLabel } from '../kit/IconLabel';
import { SectionBox } from '../kit/SectionBox';
import { BuildingLink } from './BuildingLink';
import { type FlowFigures, type FlowRow, listResourceFlows } from './resource-flows';

const formatAmount = (value: number): string => formatNumberShortCN(value, { decimals: 1 });

interface ResourceFlowCardsProps {
  id: ResourceId;
  game: FlowFigures;
  onOpenBuilding(id: BuildingId): void;
}

/** Who used a good on the last day, and who made it. */
export function ResourceFlowCards({ id, game, onOpenBuilding }: ResourceFlowCardsProps) {
  const flows = listResourceFlows(id, game);
  const { baseDemand, baseSupply } = flows;
  return (
    <>
      <div className="grid items-start gap-3 md:grid-cols-2">
        <SectionBox title="需求构成" icon="ArrowDown" aside={<Total label="实际消费" value={flows.used} />}>
          <Flows title="社会阶层" none="暂无有效需求" rows={flows.strata} onOpenBuilding={onOpenBuilding} />
          <Flows title="建筑/工坊" none="暂无建筑需求" rows={flows.workshops} onOpenBuilding={onOpenBuilding} />
          <Flows title="军需" none="暂无军队消耗" rows={flows.army} onOpenBuilding={onOpenBuilding} />
          {flows.exports.length > 0 && <Flows title="国际贸易" rows={flows.exports} onOpenBuilding={onOpenBuilding} />}
        </SectionBox>
        <SectionBox title="生产来源" icon="ArrowUp" aside={<Total label="实际供给" value={flows.made} />}>
          <Flows none="暂无建筑供给" rows={flows.sources} onOpenBuilding={onOpenBuilding} />
        </SectionBox>
      </div>
      <p className="text-center text-xs text-caption">
        {`理论产能 ${formatAmount(baseSupply)} · 理论需求 ${formatAmount(baseDemand)} · 理论缺口 ${formatAmount(Math.max(0, baseDemand - baseSupply))}`}
      </p>
    </>
  );
}

const Total = ({ label, value }: { label: string; value: number }) => (
  <span className="text-xs text-white">{`${label} ${formatAmount(value)}`}</span>
);

interface FlowsProps {
  title?: string;
  none?: string;
  rows: readonly FlowRow[];
  onOpenBuilding(id: BuildingId): void;
}

function Flows({ title, none, rows, onOpenBuilding }: FlowsProps) {
  return (
    <section className="py-1">
      {title && <h4 className="text-xs font-semibold text-parchment">{title}</h4>}
      {rows.length === 0 && <p className="text-xs text-caption">{none}</p>}
      <ul className="divide-y divide-white/5">
        {rows.map(({ id, name, icon, formula, amount, building, isLuxury, reductions = [] }) => (
          <li key={id} className="flex items-start justify-between gap-3 py-1.5 text-xs">
            <span className="min-w-0">
              <span className="flex items-center gap-1.5 text-white">
                {building ? (
                  <BuildingLink id={building} onOpen={onOpenBuilding} />
                ) : icon ? (
                  <IconLabel icon={icon}>{name}</IconLabel>
                ) : (
                  name
                )}
                {isLuxury && <Badge variant="primary">富裕新增</Badge>}
              </span>
              <span className="text-2xs text-caption">{formula}</span>
              {reductions.length > 0 && (
                <span className="block text-2xs text-loss">{`减产: ${reductions.join(' · ')}`}</span>
              )}
            </span>
            <span className="font-semibold text-white">{formatAmount(amount)}</span>
          </li>
        ))}
      </ul>
    </section>
  );
}
