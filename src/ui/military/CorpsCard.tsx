/*
 * Draws one corps as a card whose header sums it up and whose opened part lets the player move
 * units, switch replenishing and change the general. The card keeps no state: whether it is open
 * and which transfer is being prepared come from the parent and go back through callbacks. Troops
 * runs a transfer from choosing a direction, through picking quantities in TransferBox, to the
 * action that carries it out. All other orders go straight to the game actions, and the card shows
 * their effect when new props arrive.
 */
import { findCombatObstacle } from '../../actions/corps';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import type { GameState } from '../../state/game-state';
import { getCorpsMorale, getCorpsUnitCount, NO_GENERAL_POWER_FACTOR } from '../../war/corps';
import { findCorpsGeneral } from '../../war/generals';
import type { Army, Corps, General } from '../../war/records';
import { getUnitName, sumUnitCounts } from '../../war/units';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { alertDialog } from '../kit/dialogs';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { QuantityStepper } from '../kit/QuantityStepper';
import { Switch } from '../kit/Switch';
import { estimateCorpsPower, isFreeGeneral, isPlayerGeneral, listHeldUnits } from './corps-figures';
import { TraitChips } from './TraitChips';

/**
 * The part of the game state that a card needs, so that the parent can select just these fields.
 * The epoch and the modifiers are not read directly in this component; they are there because the
 * whole object is passed on to estimateCorpsPower.
 */
export type CorpsGame = Pick<
  GameState,
  | 'army'
  | 'militaryCorps'
  | 'generals'
  | 'activeFronts'
  | 'corpsReplenishQueue'
  | 'autoRecruitEnabled'
  | 'epoch'
  | 'modifiers'
>;

/** Units that the player is about to move into a corps, or out of it. */
export interface Transfer {
  /**
   * The mode doubles as the caption of its button and is also what findCombatObstacle is given, so
   * changing a text here means changing it in every comparison.
   */
  mode: '编入部队' | '撤出部队';
  /**
   * Counts by unit id. A unit that has not been touched has no entry and is read as 0.
   */
  quantities: Army;
}

interface CorpsCardProps {
  corps: Corps;
  game: CorpsGame;
  /**
   * Decided by the parent, which can thereby keep a single card open.
   */
  isOpen: boolean;
  onToggle(): void;
  /**
   * Null while no transfer is being prepared. The object belongs to the parent, so it outlives the
   * closing of this card.
   */
  transfer: Transfer | null;
  onTransfer(transfer: Transfer | null): void;
}

/**
 * Both limits belong to the lower band: 71 is good, 70 and 41 are middling, 40 is bad.
 */
const moraleTone = (morale: number): string => (morale > 70 ? 'text-gain' : morale > 40 ? 'text-warn' : 'text-loss');

/** One of the player's corps; opened, with all that he can order it. */
export function CorpsCard({ corps, game, isOpen, onToggle, transfer, onTransfer }: CorpsCardProps) {
  const { id, name, units, status } = corps;
  // Null when the corps has no general. The header, the power estimate and the leadership part all
  // branch on this.
  const general = findCorpsGeneral(game.generals, id);
  // An empty corps shows neither power nor unit badges, only its count of 0.
  const count = getCorpsUnitCount(corps);
  // Rounded once, before use, so that number and colour agree: 70.4 becomes 70 and gets the middle
  // tone, 70.6 becomes 71 and gets the good one.
  const morale = Math.round(getCorpsMorale(corps));
  // Being assigned to either side of a front counts, but only while that front is active. This is
  // independent of the corps' own combat status, so both badges can appear together.
  const isDeployed = game.activeFronts.some(
    (front) =>
      front.status === 'active' &&
      (front.assignedCorps.attacker.includes(id) || front.assignedCorps.defender.includes(id)),
  );
  return (
    <Card variant={isOpen ? 'epic' : 'default'} padding="none" hover>
      <button
        type="button"
        aria-expanded={isOpen}
        onClick={onToggle}
        className="flex w-full cursor-pointer flex-col gap-1.5 rounded-xl p-3 text-left text-xs"
      >
        <span className="flex w-full flex-wrap items-center gap-x-3 gap-y-1">
          <IconLabel icon="Shield" color="text-gold" size={16} className="min-w-0">
            <span className="min-w-0 font-display text-sm font-semibold break-all text-parchment">{name}</span>
            <span className="shrink-0 text-caption">{`(${formatNumberShortCN(count)} 单位)`}</span>
          </IconLabel>
          {isDeployed && <Badge variant="info">已部署</Badge>}
          {status === 'in_combat' && (
            <Badge variant="danger" className="animate-pulse">
              战斗中
            </Badge>
          )}
          <span className="ml-auto flex items-center gap-3 text-caption">
            {count > 0 && (
              <span>
                战力:{' '}
                <b className="text-white">{formatNumberShortCN(estimateCorpsPower(units, general !== null, game))}</b>
              </span>
            )}
            <span>
              士气: <b className={moraleTone(morale)}>{morale}</b>
            </span>
            <Icon name={isOpen ? 'ChevronUp' : 'ChevronDown'} size={16} className="shrink-0 text-gold" />
          </span>
        </span>
        {general ? (
          <span className="flex flex-wrap items-center gap-1.5 text-parchment">
            <IconLabel icon="Star" color="text-gold">{`将领: ${general.name} (Lv.${general.level})`}</IconLabel>
            <TraitChips traits={general.traits} />
          </span>
        ) : (
          <span className="text-warn">{`无将领（-${formatRate(1 - NO_GENERAL_POWER_FACTOR)}战力）`}</span>
        )}
        {count > 0 && (
          <span className="flex flex-wrap gap-1">
            {Object.entries(units).map(([unitId, number]) => (
              <Badge key={unitId}>{`${getUnitName(unitId)} ×${formatNumberShortCN(number)}`}</Badge>
            ))}
          </span>
        )}
      </button>
      {isOpen && (
        <div className="flex flex-col gap-3 border-t border-white/10 p-3 text-xs">
          <Troops corps={corps} reserve={game.army} transfer={transfer} onTransfer={onTransfer} />
          <Replenishing corps={corps} game={game} />
          <Leadership corps={corps} general={general} game={game} />
        </div>
      )}
    </Card>
  );
}

/**
 * Makes the small buttons taller below the large breakpoint, where they are likelier to be pressed
 * with a finger.
 */
const PRESS = 'max-lg:min-h-10';

interface TroopsProps extends Pick<CorpsCardProps, 'corps' | 'transfer' | 'onTransfer'> {
  /**
   * The units outside any corps; they are what can be moved in, while the corps' own units are
   * what can be moved out.
   */
  reserve: Army;
}

/** Who belongs to the corps. */
function Troops({ corps, reserve, transfer, onTransfer }: TroopsProps) {
  const { moveUnitsIntoCorps, moveUnitsOutOfCorps, dissolveCorps } = useGameActions();
  // Tells whether the corps may be changed now, and if not, shows the player the reason. The
  // dialog is not awaited: the answer is returned at once, and the void marks the promise as
  // deliberately left alone.
  const isFree = (mode: Transfer['mode']): boolean => {
    const obstacle = findCombatObstacle(corps, mode);
    if (obstacle) void alertDialog({ text: obstacle });
    return obstacle === undefined;
  };
  // Starts with empty quantities each time, so pressing either button while a transfer is open
  // discards the numbers chosen so far.
  const start = (mode: Transfer['mode']) => {
    if (isFree(mode)) onTransfer({ mode, quantities: {} });
  };
  // Checks again at confirmation, because the corps may have entered combat since the box was
  // opened. On refusal the transfer is kept, so the player can confirm later without choosing
  // anew.
  const carryOut = ({ mode, quantities }: Transfer) => {
    // It may have been begun on the card of another corps.
    if (!isFree(mode)) return;
    // The two actions are called with the same arguments, the corps of this card and the
    // quantities, so the mode only has to pick one of them.
    (mode === '编入部队' ? moveUnitsIntoCorps : moveUnitsOutOfCorps)(corps.id, quantities);
    onTransfer(null);
  };
  return (
    <>
      <div className="flex flex-wrap gap-2">
        <Button size="xs" variant="secondary" className={PRESS} onClick={() => start('编入部队')}>
          编入部队
        </Button>
        <Button size="xs" variant="secondary" className={PRESS} onClick={() => start('撤出部队')}>
          撤出部队
        </Button>
        <Button size="xs" variant="danger" className={PRESS} onClick={() => dissolveCorps(corps.id)}>
          解散军团
        </Button>
      </div>
      {transfer && (
        <TransferBox
          transfer={transfer}
          offered={listHeldUnits(transfer.mode === '编入部队' ? reserve : corps.units)}
          onChange={onTransfer}
          onConfirm={() => carryOut(transfer)}
        />
      )}
    </>
  );
}

interface TransferBoxProps {
  transfer: Transfer;
  /**
   * What can be moved at the moment, recomputed on each render from the reserve or from the corps.
   * An empty list leaves a message in place of the steppers.
   */
  offered: [unitId: string, count: number][];
  onChange(transfer: Transfer | null): void;
  onConfirm(): void;
}

/**
 * Edits the transfer without holding a copy. Each step sends up a new object with the other units'
 * numbers spread into it, since changing the old one in place would not make React render again.
 * The stepper displays no more than is available: with 50 chosen and 30 left it stands at 30.
 * Cancelling sends null.
 */
function TransferBox({ transfer, offered, onChange, onConfirm }: TransferBoxProps) {
  const { mode, quantities } = transfer;
  return (
    <div className="flex flex-col gap-2 rounded-lg border border-gold/25 bg-ink/45 p-3">
      <p className="text-caption">{mode === '编入部队' ? '选择要编入的部队:' : '选择要撤出的部队:'}</p>
      {offered.map(([unitId, available]) => (
        <div key={unitId} className="flex items-center justify-between gap-2">
          <span className="min-w-0 text-parchment">
            {getUnitName(unitId)} <span className="text-caption">({available})</span>
          </span>
          <QuantityStepper
            label={getUnitName(unitId)}
            value={Math.min(quantities[unitId] ?? 0, available)}
            max={available}
            onChange={(count) => onChange({ mode, quantities: { ...quantities, [unitId]: count } })}
          />
        </div>
      ))}
      {offered.length === 0 && <p className="text-parchment-dim">没有可调动的部队</p>}
      <div className="flex justify-end gap-2">
        <Button size="xs" variant="secondary" className={PRESS} onClick={() => onChange(null)}>
          取消
        </Button>
        <Button size="xs" className={PRESS} onClick={onConfirm}>
          确认
        </Button>
      </div>
    </div>
  );
}

function Replenishing({ corps, game }: Pick<CorpsCardProps, 'corps' | 'game'>) {
  const { setCorpsReplenishing } = useGameActions();
  // Only an explicit false switches a corps off, so one without the field counts as on.
  const isOn = corps.autoReplenish !== false;
  // A corps with nothing queued may have no entry at all, hence the check before the keys are
  // counted. The global setting overrules the corps' own: while it is off, the switch is shown as
  // off and cannot be used, but autoReplenish itself is left as it was.
  const gaps = game.corpsReplenishQueue[corps.id];
  return (
    <Switch
      label={
        <span className="text-xs">
          自动补兵: <b>{!game.autoRecruitEnabled ? '全局已关闭' : isOn ? '开启' : '关闭'}</b>
        </span>
      }
      note={gaps && Object.keys(gaps).length > 0 && `待补 ${formatNumberShortCN(sumUnitCounts(gaps))} 人`}
      checked={game.autoRecruitEnabled && isOn}
      disabled={!game.autoRecruitEnabled}
      onChange={(on) => setCorpsReplenishing(corps.id, on)}
    />
  );
}

function Leadership({ corps, general, game }: Pick<CorpsCardProps, 'corps' | 'game'> & { general: General | null }) {
  const { placeGeneral, recallGeneral } = useGameActions();
  // The same rows serve both cases. With a general in place he is the only one listed and can be
  // recalled; without one, the player's unassigned generals are offered. To replace a general from
  // this card, he therefore has to be recalled first.
  const shown = general
    ? [general]
    : game.generals.filter((one) => isPlayerGeneral(one) && isFreeGeneral(one, game.militaryCorps));
  return (
    <div className="flex flex-col gap-1.5">
      <h4 className="text-caption">将领管理:</h4>
      {shown.map((one) => (
        <div key={one.id} className="flex items-center justify-between gap-2">
          <span className="text-parchment">{`${one.name} (Lv.${one.level})`}</span>
          <Button
            size="xs"
            variant={general ? 'secondary' : 'ghost'}
            className={PRESS}
            onClick={() => (general ? recallGeneral(one.id) : placeGeneral(one.id, corps.id))}
          >
            {general ? '卸任' : '指派'}
          </Button>
        </div>
      ))}
      {shown.length === 0 && (
        <p className="flex items-center gap-1.5 text-parchment-dim">
          <Icon name="Info" size={12} />
          无可用将领
        </p>
      )}
    </div>
  );
}
