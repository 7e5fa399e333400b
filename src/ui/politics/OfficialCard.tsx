/*
 * Draws a compact card for an official or a candidate and offers what can be done with him. A
 * prepared view comes in; the presence of its office part decides between loyalty with the
 * dismissal buttons and salary with the hiring button. Opening the details goes back to the parent
 * through onOpen, while hiring, firing and disposal go straight to the game actions. The card is
 * memoized with its own comparison, so it is drawn again when the obstacle changes or
 * isSameOfficial finds the views different.
 */
import { memo, type ReactNode } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import { DISPOSAL_TYPES } from '../../government/officials/disposal';
import { FINANCIAL_SATISFACTION_LEVELS } from '../../government/officials/finances';
import { OFFICIAL_PROPERTY_POLICIES } from '../../government/officials/property-policies';
import type { FinancialSatisfaction } from '../../government/records';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { alertDialog, confirmDialog } from '../kit/dialogs';
import { formatRate } from '../kit/format';
import { Icon, type IconProps } from '../kit/Icon';
import { Menu } from '../kit/Menu';
import { Meter } from '../kit/Meter';
import { classNames } from '../kit/styles';
import { FACTIONS } from './factions';
import { isSameOfficial, type OfficeView, type OfficialCardView } from './official-cards';
import { STATS } from './official-stats';

interface OfficialCardProps {
  /**
   * A new view object alone doesn't cause a new drawing, as isSameOfficial decides. A field newly
   * shown on the card must count in that comparison too, or the card would keep an old value on
   * screen.
   */
  view: OfficialCardView;
  /** Why a candidate can't be hired now. */
  obstacle?: string;
  /** The same function at each drawing: a card isn't drawn again for another one. */
  onOpen(id: string): void;
}

/**
 * The satisfied level has no entry because the card leaves the finances out at that level. The map
 * is partial, so a level without a color is still shown, in the color of the line around it.
 */
const FINANCE_COLORS: Readonly<Partial<Record<FinancialSatisfaction, string>>> = {
  uncomfortable: 'text-amber-300',
  struggling: 'text-orange-300',
  desperate: 'text-red-300',
};

/** One official, or one who would like to be. */
export const OfficialCard = memo(
  ({ view, obstacle, onOpen }: OfficialCardProps) => {
    // For a candidate, office is missing, and with it renown, finances, command, stance and
    // loyalty. Effects holds those to be listed, and furtherEffects is the number behind them: 2
    // adds a last entry "+2", 0 adds none.
    const { id, name, level, faction, office, origin, ambition, effects, furtherEffects } = view;
    const side = FACTIONS[faction];
    // Undefined for a candidate and for the private policy, so a badge appears just for a policy
    // that departs from private ownership.
    const policy = office && office.policy !== 'private' ? OFFICIAL_PROPERTY_POLICIES[office.policy] : undefined;
    return (
      <Card
        padding="sm"
        aria-label={name}
        role="group"
        hover
        // The whole card opens the details, as the name does; its other buttons keep their own meaning.
        onClick={({ target }) => !(target as Element).closest('button') && onOpen(id)}
        className={classNames('flex cursor-pointer flex-col gap-2', side.border)}
      >
        <div className="flex items-center justify-between gap-2">
          <h4 className="flex min-w-0 items-baseline gap-1.5 font-display text-base font-semibold text-white">
            {level > 1 && <span className="shrink-0 font-sans text-xs text-gold">{`Lv.${level}`}</span>}
            <button
              type="button"
              title={`${name} · 详细信息`}
              onClick={() => onOpen(id)}
              className="min-h-8 cursor-pointer truncate hover:text-gold-bright"
            >
              {name}
            </button>
          </h4>
          <Badge className={side.chip} icon={<Icon name={side.icon} size={12} />}>
            {side.label}
          </Badge>
        </div>
        <div className="flex flex-wrap items-center gap-x-2 gap-y-1 text-xs text-parchment-dim">
          <span>{`${origin}出身`}</span>
          {office && <span className={office.renownColor}>{`· ${office.renown}`}</span>}
          {office && office.finances !== 'satisfied' && (
            <span className={FINANCE_COLORS[office.finances]}>
              {FINANCIAL_SATISFACTION_LEVELS[office.finances]?.description}
            </span>
          )}
          {ambition > 50 && (
            <Figure icon="Flame" label="野心" className="text-orange-300">
              {Math.round(ambition)}
            </Figure>
          )}
          {office?.command && <Badge variant="primary">{office.command === 'leading' ? '🎖️ 领军中' : '🎖️ 将领'}</Badge>}
          {policy && (
            <Badge icon={<Icon name={policy.id === 'high_salary' ? 'DollarSign' : 'Building2'} size={12} />}>
              {policy.name}
            </Badge>
          )}
          {office?.stance && <StanceChip name={office.stance} isSatisfied={office.isStanceSatisfied} />}
        </div>
        <div className="flex items-center gap-3 text-xs font-semibold text-white">
          {STATS.map(({ stat, icon, label }) => (
            <Figure key={stat} icon={icon} label={label}>
              {Math.round(view[stat])}
            </Figure>
          ))}
          <span className="ml-auto">
            {office ? (
              <Loyalty loyalty={office.loyalty} color={office.loyaltyColor} />
            ) : (
              <Figure icon="Coins" label="薪俸/日" className="text-gold-bright">
                {formatNumberShortCN(view.salary)}
              </Figure>
            )}
          </span>
        </div>
        {effects.length > 0 && (
          <ul className="flex flex-wrap gap-x-3 gap-y-0.5 text-xs">
            {effects.map(({ description, isGood }) => (
              <li
                key={description}
                className={classNames('inline-flex items-center gap-1', isGood ? 'text-gain' : 'text-loss')}
              >
                <Icon name={isGood ? 'Plus' : 'Minus'} size={10} className="shrink-0" />
                {description}
              </li>
            ))}
            {furtherEffects > 0 && <li className="text-caption">{`+${furtherEffects}`}</li>}
          </ul>
        )}
        <div className="mt-auto flex gap-2 pt-1">
          {office ? <Dismissal id={id} name={name} command={office.command} /> : <Hiring id={id} obstacle={obstacle} />}
        </div>
      </Card>
    );
  },
  (one, next) => one.obstacle === next.obstacle && isSameOfficial(one.view, next.view),
);

/**
 * An icon with a value beside it. The label isn't visible as text: it serves as the tooltip and is
 * read out by screen readers, so it must make sense without the icon.
 */
interface FigureProps {
  icon: IconProps['name'];
  label: string;
  /**
   * Colors the icon and the value together. Without it the icon gets the muted caption color and
   * the value keeps the color of its surroundings.
   */
  className?: string;
  children: ReactNode;
}

/**
 * The muted color is left off the icon as soon as a className is given, because a text color of
 * its own would override the one inherited from the outer span.
 */
function Figure({ icon, label, className, children }: FigureProps) {
  return (
    <span title={label} className={classNames('inline-flex items-center gap-1', className)}>
      <Icon name={icon} size={13} className={classNames('shrink-0', !className && 'text-caption')} />
      <span className="sr-only">{label}</span>
      {children}
    </span>
  );
}

/**
 * The state is given by color, by a check or cross and in the tooltip, so it can be told without
 * seeing the color.
 */
function StanceChip({ name, isSatisfied }: { name: string; isSatisfied: boolean }) {
  return (
    <Badge
      variant={isSatisfied ? 'success' : 'danger'}
      icon={<Icon name="Flag" size={11} />}
      title={`${name} ${isSatisfied ? '(已满足)' : '(未满足)'}`}
    >
      {name}
      <Icon name={isSatisfied ? 'Check' : 'X'} size={11} />
    </Badge>
  );
}

/**
 * Loyalty runs on a scale to 100 and the meter takes a fraction, so 65 fills it to 0.65. The
 * number is printed as it comes, without the rounding that the card applies to the other stats.
 */
function Loyalty({ loyalty, color }: { loyalty: number; color: string }) {
  return (
    <span className={classNames('flex items-center gap-1.5', color)}>
      <Figure icon="Heart" label="忠诚" className={color}>
        {loyalty}
      </Figure>
      <Meter label="忠诚" value={loyalty / 100} tone="current" className="w-12!" />
    </span>
  );
}

/**
 * An undefined obstacle is what makes the button live. Otherwise the reason is added to the label,
 * so the player can read on the disabled button why hiring is blocked.
 */
function Hiring({ id, obstacle }: { id: string; obstacle: string | undefined }) {
  const { hireNewOfficial } = useGameActions();
  return (
    <Button
      size="sm"
      variant="success"
      icon={<Icon name="UserPlus" size={16} />}
      disabled={obstacle !== undefined}
      onClick={() => hireNewOfficial(id)}
      className="flex-1"
    >
      {obstacle ? `雇佣 · ${obstacle}` : '雇佣'}
    </Button>
  );
}

/**
 * The order here is the order in the menu. Plain firing isn't among them because it has a button
 * of its own, though it shares the confirmation below.
 */
const HARDER_WAYS = [DISPOSAL_TYPES.exile, DISPOSAL_TYPES.execute];

interface DismissalProps {
  id: string;
  name: string;
  command: OfficeView['command'];
}

/**
 * Offers firing as the main button and the harsher ways in a menu that opens upward. Each of them
 * asks first, and the game action runs after the player has agreed.
 */
function Dismissal({ id, name, command }: DismissalProps) {
  const { fireExistingOfficial, disposeExistingOfficial } = useGameActions();
  // The wording comes from the chosen way: its name is both the start of the title and the label
  // of the confirming button. The promise must be awaited, since a pending one would count as
  // consent in an if.
  const confirm = (way: (typeof HARDER_WAYS)[number]) =>
    confirmDialog({ title: `${way.name} ${name}`, text: way.confirmText, confirmLabel: way.name, danger: true });
  // An official who is leading an army gets a notice in place of the question, so nothing is sent
  // until the player has relieved him in the legion panel. A general who isn't leading at the
  // moment passes on to the confirmation.
  const fire = async () => {
    if (command === 'leading') await alertDialog({ text: '该官员正在领军中，请先在军团面板卸任将领后再解雇。' });
    // His businesses are gone with him.
    else if (await confirm(DISPOSAL_TYPES.fire)) fireExistingOfficial(id);
  };
  // The id of the way tells the action which disposal to carry out, so one function serves all
  // entries of the menu.
  const dispose = async (way: (typeof HARDER_WAYS)[number]) => {
    if (await confirm(way)) disposeExistingOfficial(id, way.id);
  };
  // Both handlers are asynchronous and nothing here waits for them, which the void in front of the
  // calls makes explicit. A menu entry gets a note about seized property when its share is above
  // 0; with 0 the note is left out.
  return (
    <>
      <Button
        size="sm"
        variant="secondary"
        icon={<Icon name="UserMinus" size={16} />}
        onClick={() => void fire()}
        className="flex-1"
      >
        解雇
      </Button>
      <Menu
        icon="ChevronDown"
        label="更多处置选项"
        direction="up"
        groups={[
          HARDER_WAYS.map((way) => ({
            label: way.name,
            icon: way.icon,
            color: way.color,
            note: way.wealthSeized > 0 ? `没收${formatRate(way.wealthSeized)}财产` : undefined,
            onSelect: () => void dispose(way),
          })),
        ]}
      />
    </>
  );
}
