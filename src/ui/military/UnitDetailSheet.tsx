import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import { useGameValue } from '../../state/use-game-state';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { LongPressButton } from '../kit/LongPressButton';
import { StatTile } from '../kit/StatTile';
import { useScreen, useSheet } from '../screen/screen-state';
import { UnitDetailTooltip } from './UnitDetailTooltip';

/** One kind of soldier in full, for those who can't hover over its card. */
export function UnitDetailSheet() {
  const unit = useSheet('unit').data;
  const { closeSheet } = useScreen();
  const { recruitUnit, disbandUnit, disbandAllUnits } = useGameActions();
  const owned = useGameValue((game) => game.army[unit.id] ?? 0);
  const then = (step: () => unknown) => () => {
    step();
    closeSheet();
  };
  return (
    <div className="flex flex-col gap-3">
      <p className="text-sm text-parchment">{unit.desc}</p>
      <div className="[&>div]:w-full">
        <UnitDetailTooltip unit={unit} />
      </div>
      <StatTile icon="Users" label="当前拥有" value={`${formatNumberShortCN(owned, { decimals: 1 })} 个单位`} />
      <div className="grid grid-cols-2 gap-2">
        <Button icon={<Icon name="Plus" size={16} />} onClick={then(() => recruitUnit(unit.id))}>
          招募
        </Button>
        <LongPressButton
          variant="downgrade"
          title="点击解散1个，长按解散全部"
          disabled={owned === 0}
          onClick={then(() => disbandUnit(unit.id))}
          onLongPress={then(() => disbandAllUnits(unit.id))}
        >
          解散
        </LongPressButton>
      </div>
    </div>
  );
}
