/*
 * Draws one unit kind as a card with a detail tooltip, a body that opens the unit's sheet, and the
 * recruit and disband buttons. Counts and the recruiting offer arrive as props from the view that
 * lists the cards; the card keeps no state and sends its orders through the game actions. The
 * obstacle text decides whether recruiting is possible, and the number of free units decides
 * whether the disband button exists.
 */
import { memo } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import type { MilitaryUnitType } from '../../war/records';
import { UNIT_CATEGORIES } from '../../war/units';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { formatSilver } from '../kit/format';
import { Icon } from '../kit/Icon';
import { LongPressButton } from '../kit/LongPressButton';
import { BUTTON_STYLES, classNames } from '../kit/styles';
import { Tooltip } from '../kit/Tooltip';
import { SHEETS } from '../screen/dialogs';
import { useScreen } from '../screen/screen-state';
import type { RecruitOffer } from './recruits';
import { UnitDetailTooltip } from './UnitDetailTooltip';

/**
 * Milliseconds of holding before a press disbands all units of the kind instead of the chosen
 * number. The detail sheet has its own constant with the same value, so change both together.
 */
const DISBAND_ALL_AFTER_MS = 500;

/**
 * The offer's fields come in as separate props, so the shallow comparison of memo looks at their
 * values. Passed as one freshly built object, the offer would make every card render again each
 * time.
 */
interface UnitCardProps extends RecruitOffer {
  /**
   * Handed on whole when the sheet opens, as the data that the sheet reads its unit from.
   */
  unit: MilitaryUnitType;
  /** Outside the corps: only these can be disbanded. */
  held: number;
  /**
   * Shown for information, and only above 0; the disband button works with the free units alone.
   */
  inCorps: number;
  recruitCount: number;
  /**
   * The wish and not the final number: the click lowers it to the free units. With 100 chosen and
   * 37 free, 37 are disbanded.
   */
  disbandCount: number;
}

/** One kind of unit: how many there are, and the buttons for more and fewer. */
export const UnitCard = memo((props: UnitCardProps) => {
  // An empty obstacle means that recruiting may go ahead. Any other text fades the card, appears
  // as the warning and the hover title, and disables the button. Whether the price is payable only
  // colours the silver figure; it does not block the button by itself.
  const { unit, held, inCorps, recruitCount, disbandCount, silver, isPayable, obstacle } = props;
  const { recruitUnit, disbandUnit, disbandAllUnits } = useGameActions();
  const { openSheet } = useScreen();
  const { id, name, icon, category } = unit;
  // The category must have an entry in this table, since taking fields from a missing one would
  // throw. Its name is renamed here because the unit's own name already uses that word.
  const { name: categoryName, color } = UNIT_CATEGORIES[category];
  return (
    <Tooltip beside className="block h-full" content={<UnitDetailTooltip unit={unit} />}>
      <Card hover padding="none" data-unit-id={id} className="flex h-full flex-col">
        <button
          type="button"
          disabled={!SHEETS.unit}
          onClick={() => openSheet('unit', unit)}
          className={classNames(
            'flex flex-1 flex-col items-center gap-1 rounded-t-xl px-2 pt-3 pb-2 -outline-offset-2 enabled:cursor-pointer',
            obstacle && 'opacity-65',
          )}
        >
          <Icon name={icon} size={26} className={classNames('shrink-0', color)} />
          <span className="text-center text-xs font-semibold text-parchment">
            {name}
            <span className="ml-1 text-sm text-white">×{formatNumberShortCN(held)}</span>
          </span>
          <Badge>{categoryName}</Badge>
          {inCorps > 0 && <span className="text-2xs text-caption">{`军团中 ${formatNumberShortCN(inCorps)}`}</span>}
        </button>
        <div className="flex flex-col gap-1 p-1.5 pt-0">
          {obstacle && <p className="text-center text-2xs leading-tight text-warn">{obstacle}</p>}
          <span title={obstacle || `点击招募 ${recruitCount} 个`} className="flex">
            <Button
              size="xs"
              variant={obstacle ? 'secondary' : 'success'}
              disabled={obstacle !== ''}
              icon={<Icon name="Plus" size={12} />}
              aria-label={`招募 ${recruitCount} 个 ${name}`}
              onClick={() => recruitUnit(id, { count: recruitCount })}
              className="flex-1 gap-1! px-1! max-lg:min-h-10"
            >
              {recruitCount > 1 && `x${formatNumberShortCN(recruitCount)}`}
              <span className={classNames(!isPayable && 'text-warn')}>{formatSilver(silver)}</span>
            </Button>
          </span>
          {held > 0 && (
            <LongPressButton
              holdFor={DISBAND_ALL_AFTER_MS}
              title={`点击解散${disbandCount}个，长按解散全部`}
              onClick={() => disbandUnit(id, Math.min(disbandCount, held))}
              onLongPress={() => disbandAllUnits(id)}
              className={classNames(
                BUTTON_STYLES.base,
                BUTTON_STYLES.sizes.xs,
                BUTTON_STYLES.variants.ghost,
                'max-lg:min-h-10',
              )}
            >
              {disbandCount > 1 ? `解散 x${disbandCount}` : '解散'}
            </LongPressButton>
          )}
        </div>
      </Card>
    </Tooltip>
  );
});
