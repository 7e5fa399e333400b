import { getPurchaseCost } from '../../actions/building-costs';
import { useGameActions } from '../../actions/use-game-actions';
import { BUILDINGS } from '../../content/buildings';
import { formatNumberShortCN } from '../../content/format-number';
import type { BuildingDefinition } from '../../content/records';
import { quote } from '../../runtime/purchases';
import { useGameState } from '../../state/use-game-state';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { Icon } from '../kit/Icon';
import { CostList } from '../kit/ResourceChip';

/** Every building that the country may put up. */
export function BuildPanel() {
  const { epoch, techsUnlocked } = useGameState();
  const known = BUILDINGS.filter(
    (building) => building.epoch <= epoch && (!building.requiresTech || techsUnlocked.includes(building.requiresTech)),
  );
  return (
    <div className="grid grid-cols-1 gap-3 sm:grid-cols-2 xl:grid-cols-3">
      {known.map((building) => (
        <BuildingTile key={building.id} building={building} />
      ))}
    </div>
  );
}

function BuildingTile({ building }: { building: BuildingDefinition }) {
  const game = useGameState();
  const { buyBuilding } = useGameActions();
  const price = quote(game, getPurchaseCost(building, 1, game));
  return (
    <Card padding="sm" className="flex flex-col gap-2">
      <div className="flex items-center gap-2">
        <Icon name={building.visual.icon} size={18} className={building.visual.text} />
        <h3 className="font-display font-semibold text-parchment">{building.name}</h3>
        <span className="ml-auto text-lg font-bold text-white">{game.buildings[building.id] ?? 0}</span>
      </div>
      <p className="line-clamp-2 text-xs text-era-muted">{building.desc}</p>
      <div className="mt-auto flex items-center justify-between gap-2">
        <CostList cost={price.cost} stock={game.resources} />
        <Button
          size="xs"
          variant="success"
          disabled={Boolean(price.missing)}
          icon={<Icon name="Plus" size={14} />}
          onClick={() => buyBuilding(building.id)}
        >
          {formatNumberShortCN(price.silver)}
        </Button>
      </div>
    </Card>
  );
}
