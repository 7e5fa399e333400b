import { getBuilding } from '../../content/buildings';
import type { BuildingId } from '../../content/records';
import { IconLabel } from '../kit/IconLabel';

/** A building's name that leads to its details. */
export function BuildingLink({ id, onOpen }: { id: BuildingId; onOpen(id: BuildingId): void }) {
  const building = getBuilding(id);
  if (!building) return null;
  return (
    <button
      type="button"
      title={`查看 ${building.name} 的建筑详情`}
      onClick={() => onOpen(id)}
      className="cursor-pointer underline decoration-gold/40 decoration-dotted underline-offset-4 hover:text-gold-bright"
    >
      <IconLabel icon={building.visual.icon}>{building.name}</IconLabel>
    </button>
  );
}
