/*
 * Turns a building id into a text button with the building's icon and name, which hands the id
 * back to the caller when pressed; an unknown id draws nothing.
 */
import { getBuilding } from '../../content/buildings';
import type { BuildingId } from '../../content/records';
import { IconLabel } from '../kit/IconLabel';
import { TextButton } from '../kit/TextButton';

/** A building's name that leads to its details. */
export function BuildingLink({ id, onOpen }: { id: BuildingId; onOpen(id: BuildingId): void }) {
  const building = getBuilding(id);
  if (!building) return null;
  return (
    <TextButton title={`查看 ${building.name} 的建筑详情`} onClick={() => onOpen(id)}>
      <IconLabel icon={building.visual.icon}>{building.name}</IconLabel>
    </TextButton>
  );
}
