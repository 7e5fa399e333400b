/*
 * Shows everything about one unit kind in a sheet, with buttons to recruit or disband it. The unit
 * comes from the data the sheet was opened with, while stock, price and obstacle are taken from
 * the current game state on each render. Each button carries out its order and then closes the
 * sheet. Two helpers draw the counter relations and the daily upkeep, the latter reading the game
 * state for itself.
 */
import { useGameActions } from '../../actions/use-game-actions';
import { EPOCHS } from '../../content/epochs';
import { formatNumberShortCN } from '../../content/format-number';
import type { ResourceId } from '../../content/records';
import { getMarketPrice } from '../../runtime/purchases';
import { quoteRecruits } from '../../runtime/training-orders';
import { useGameState } from '../../state/use-game-state';
import type { MilitaryUnitType, UnitCategory } from '../../war/records';
import { UNIT_CATEGORIES } from '../../war/units';
import { PurchaseCost } from '../economy/PurchaseCost';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { formatRate } from '../kit/format';
import { GoodLabel } from '../kit/GoodLabel';
import { Icon } from '../kit/Icon';
import { LabelValueRow } from '../kit/LabelValueRow';
import { LongPressButton } from '../kit/LongPressButton';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { BUTTON_STYLES, classNames } from '../kit/styles';
import { useScreen, useSheet } from '../screen/screen-state';
import { offerRecruits } from './recruits';

/**
 * Milliseconds of holding that turn disbanding one unit into disbanding all. It matches the
 * constant of the unit card, so that the same press means the same thing in both places.
 */
const DISBAND_ALL_AFTER_MS = 500;

/** One kind of soldier in full, and the buttons for one more and one less. */
export function UnitDetailSheet() {
  // The sheet cannot draw without this record, as its fields are taken out right below without a
  // check.
  const unit = useSheet('unit').data;
  const game = useGameState();
  const { closeSheet } = useScreen();
  const { recruitUnit, disbandUnit, disbandAllUnits } = useGameActions();
  // This epoch belongs to the unit, not to the country. If the epoch table has no entry for it,
  // the header falls back to its bare number.
  const { id, name, icon, category, epoch, abilities, populationCost } = unit;
  // A kind that the army has no entry for counts as 0, which disables the disband button. Units in
  // corps are not part of this number, as the unit list counts them apart.
  const owned = game.army[id] ?? 0;
  // The price of a single unit, whatever batch size is set in the unit list. Without a price the
  // cost box is left out.
  const { price } = quoteRecruits(id, 1, game);
  // Asks for the same kind of offer as the unit cards, but for one unit, so the two places agree
  // on what stands in the way. An empty text leaves the recruit button enabled.
  const { obstacle } = offerRecruits(unit, 1, game);
  // Wraps an order into a click handler that closes the sheet afterwards. The result of the order
  // is ignored, so the sheet closes whatever the order returns; only a thrown error would keep it
  // open. The click event is not passed on, so it cannot end up as an argument of the order.
  const then = (step: () => unknown) => () => {
    step();
    closeSheet();
  };
  return (
    <div className="flex flex-col gap-3">
      <header className="flex items-center gap-3">
        <span className="flex size-12 shrink-0 items-center justify-center rounded-xl border border-gold/30 bg-ink/45">
          <Icon name={icon} size={26} className={UNIT_CATEGORIES[category].color} />
        </span>
        <div>
          <h3 className="font-display text-lg font-semibold text-parchment">{name}</h3>
          <p className="text-xs text-caption">{`${UNIT_CATEGORIES[category].name} • ${EPOCHS[epoch]?.name ?? `时代 ${epoch}`}`}</p>
        </div>
      </header>
      <div className="grid grid-cols-4 gap-2">
        <StatTile icon="Sword" label="攻击" value={unit.attack} />
        <StatTile icon="Shield" label="防御" value={unit.defense} />
        <StatTile icon="Target" label="射程" value={unit.range} />
        <StatTile icon="Clock" label="训练" value={`${unit.trainingTime}天`} />
      </div>
      <Counters unit={unit} />
      {abilities.length > 0 && (
        <SectionBox title="特殊能力" icon="Sparkles">
          <p className="flex flex-wrap gap-1.5">
            {abilities.map((ability) => (
              <Badge key={ability} variant="info">
                {ability}
              </Badge>
            ))}
          </p>
        </SectionBox>
      )}
      {price && (
        <SectionBox title="招募成本" icon="Coins">
          <PurchaseCost price={price} />
        </SectionBox>
      )}
      <Upkeep unit={unit} />
      <SectionBox title="单位说明" icon="Scroll">
        <p className="leading-relaxed text-parchment">{unit.desc}</p>
      </SectionBox>
      <div className="text-sm">
        <LabelValueRow label="当前拥有" value={`${formatNumberShortCN(owned)} 个单位`} />
        {populationCost > 1 && <LabelValueRow label="人口占用" value={`${populationCost} 人/单位`} />}
      </div>
      {obstacle && <p className="text-center text-xs text-warn">{obstacle}</p>}
      <div className="grid grid-cols-2 gap-2">
        <Button icon={<Icon name="Plus" size={16} />} disabled={obstacle !== ''} onClick={then(() => recruitUnit(id))}>
          招募
        </Button>
        <LongPressButton
          holdFor={DISBAND_ALL_AFTER_MS}
          title="点击解散1个，长按解散全部"
          disabled={owned === 0}
          onClick={then(() => disbandUnit(id))}
          onLongPress={then(() => disbandAllUnits(id))}
          className={classNames(BUTTON_STYLES.base, BUTTON_STYLES.sizes.md, BUTTON_STYLES.variants.danger)}
        >
          解散
        </LongPressButton>
      </div>
      <p className="text-center text-2xs text-caption">点击解散1个，长按解散全部</p>
    </div>
  );
}

/**
 * Lists the categories this unit is strong and weak against. The box is drawn even when both lists
 * are empty, with a word for none in each.
 */
function Counters({ unit: { counters, weakAgainst } }: { unit: MilitaryUnitType }) {
  // A multiplier is turned into a bonus by taking off 1: 1.5 becomes 0.5, formatted as a rate with
  // its sign. The cast is needed because Object.entries gives its keys back as plain strings.
  const strong = (Object.entries(counters) as [UnitCategory, number][]).map(([id, multiplier]) => ({
    id,
    text: `${UNIT_CATEGORIES[id].name} (${formatRate(multiplier - 1, { sign: true })})`,
  }));
  // Weaknesses come as bare category ids without a multiplier, so only the name can be shown. Both
  // lists get the same shape so that one loop can draw them.
  const weak = weakAgainst.map((id) => ({ id, text: UNIT_CATEGORIES[id].name }));
  return (
    <SectionBox title="克制关系" icon="Swords">
      <div className="grid grid-cols-2 gap-3">
        {[
          { title: '克制', list: strong },
          { title: '被克制', list: weak },
        ].map(({ title, list }) => (
          <p key={title} className="flex flex-wrap gap-x-2">
            <span className="text-caption">{title}</span>
            {list.length === 0 && '无'}
            {list.map(({ id, text }) => (
              <span key={id} className={UNIT_CATEGORIES[id].color}>
                {text}
              </span>
            ))}
          </p>
        ))}
      </div>
    </SectionBox>
  );
}

/** What a unit takes a day, and what that is worth at the market's prices. */
function Upkeep({ unit }: { unit: MilitaryUnitType }) {
  const game = useGameState();
  // Scales the silver part of the upkeep only; other goods are valued at their market price.
  const { militaryWageRatio } = game;
  // One row for each good with a positive upkeep. The silver field is the value used for the
  // total: 2 silver at a wage ratio of 1.5 count as 3, and 4 of another good at a price of 0.5
  // count as 2, which makes 5.0 a day. The amount shown on a row stays the unscaled one, with the
  // ratio or the value beside it. Without any rows the total is 0.0.
  const rows = (Object.entries(unit.maintenanceCost) as [ResourceId, number][])
    .filter(([, amount]) => amount > 0)
    .map(([id, amount]) => ({
      id,
      amount,
      silver: amount * (id === 'silver' ? militaryWageRatio : getMarketPrice(game, id)),
    }));
  return (
    <SectionBox title="维护成本（每日）" icon="Wrench">
      {rows.map(({ id, amount, silver }) => (
        <LabelValueRow
          key={id}
          label={<GoodLabel id={id} />}
          value={
            <>
              <span className={(game.resources[id] ?? 0) < amount ? 'text-loss' : undefined}>{`-${amount}/日`}</span>
              <span className="ml-2 font-normal text-caption">
                {id === 'silver' ? `×${militaryWageRatio.toFixed(1)}` : `≈${silver.toFixed(1)} 🪙`}
              </span>
            </>
          }
        />
      ))}
      <LabelValueRow
        label="资源折算"
        value={`≈${rows.reduce((sum, { silver }) => sum + silver, 0).toFixed(1)} 🪙/日`}
        valueClass="text-gold"
      />
    </SectionBox>
  );
}
