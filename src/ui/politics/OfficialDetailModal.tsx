/*
 * Shows a dialog about one official or candidate, found by id in the live game state. The outer
 * component keeps the chosen tab; the inner one reads the game, derives loyalty, prestige, budget
 * and stance, and hands them to the view that is open. Whether the person was found among those in
 * office decides if he can be renamed and if the economy view accepts changes. Drafts stay in the
 * small forms until they are submitted, and then go out as game actions.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import { formatNumberShortCN, formatSigned } from '../../content/format-number';
import { getStratum } from '../../content/strata';
import { getOfficialSpectrum } from '../../government/cabinet';
import { calculateOfficialPrestige, getPrestigeLevel } from '../../government/officials/disposal';
import { flattenEffectMap, formatEffectText } from '../../government/officials/effect-text';
import { isStanceSatisfied } from '../../government/officials/influence';
import { getTotalOfficialSalary } from '../../government/officials/salaries';
import { getPoliticalStance } from '../../government/officials/stances';
import { POLITICAL_ISSUES } from '../../government/political-issues';
import type { Official } from '../../government/records';
import { useGameStore } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { IconButton } from '../kit/IconButton';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { Modal } from '../kit/Modal';
import { SectionBox } from '../kit/SectionBox';
import { StatTile } from '../kit/StatTile';
import { classNames } from '../kit/styles';
import { Tabs } from '../kit/Tabs';
import { TextInput } from '../kit/TextInput';
import { FACTIONS } from './factions';
import { formatMoney, OfficialEconomy, SignedMoney } from './OfficialEconomy';
import { listEffects } from './official-cards';
import { LOYALTY_FACTOR_LABELS, listLoyaltyFactors, readOfficialBudget } from './official-details';
import { getLoyaltyColor, readLoyalty, readStat, STATS } from './official-stats';
import { createStanceContext } from './stance-context';

type View = 'overview' | 'economy' | 'politics';

/**
 * The literal ids let the tab bar report back a value of type View. An id that View doesn't know
 * fails to compile, but a member of View without a tab here would go unnoticed.
 */
const VIEWS = [
  { id: 'overview', label: '概览' },
  { id: 'economy', label: '产业与财务' },
  { id: 'politics', label: '政治立场' },
] as const satisfies { id: View; label: string }[];

interface OfficialDetailModalProps {
  /** Of somebody in office, or of a candidate; null while it is closed. */
  id: string | null;
  /**
   * Has to lead the parent to set id to null; the dialog doesn't close itself.
   */
  onClose(): void;
}

/** Everything about one official: what he can do, what he owns and what he believes. The next one opens at the same view. */
export function OfficialDetailModal({ id, onClose }: OfficialDetailModalProps) {
  // The tab is kept here, above the keyed Details, and the hook runs even while id is null. It
  // therefore survives both closing and a change of official. The key mounts Details anew for
  // another id, which throws away a half-typed name or salary that would otherwise be carried over
  // to the next person.
  const [view, setView] = useState<View>('overview');
  return id === null ? null : <Details key={id} id={id} view={view} onView={setView} onClose={onClose} />;
}

interface DetailsProps {
  id: string;
  view: View;
  onView(view: View): void;
  onClose(): void;
}

/**
 * Works out what several views share once, so that header and tabs agree. Calculations needed by a
 * single view, such as the sum of salaries, are made where that view is drawn.
 */
function Details({ id, view, onView, onClose }: DetailsProps) {
  // Takes the whole state because the dialog draws on officials, candidates, day, stability and
  // resources. The throttle keeps it from being drawn at each change of a running game.
  const game = useThrottledSelector(useGameStore(), (state) => state);
  // Kept apart from the result of the wider search, as being in office is itself needed below: it
  // brings the rename button, the choice of policy and the salary form.
  const inOffice = game.officials.find((one) => one.id === id);
  const official = inOffice ?? game.officialCandidates.find((one) => one.id === id);
  // The id can outlive the person, for example when he is dismissed while it is still set. The
  // dialog then draws nothing, without calling onClose.
  if (!official) return null;
  const side = FACTIONS[getOfficialSpectrum(official)];
  // Prestige depends on the current day as well as on the official, so the badge can change as
  // time passes.
  const prestige = getPrestigeLevel(calculateOfficialPrestige(official, game.daysElapsed));
  const { income, expense } = readOfficialBudget(official);
  const loyalty = readLoyalty(official);
  const stance = getPoliticalStance(official.politicalStance);
  // Three values: true, false, and null for somebody without a stance. Test against null before
  // using it as a yes or no, or a missing stance would look like an unsatisfied one.
  const isSatisfied = stance ? isStanceSatisfied(official, createStanceContext(game)) : null;
  return (
    <Modal isOpen onClose={onClose} size="xl" title={`${official.name} · 详细信息`}>
      <div className="flex flex-col gap-3">
        <div className="flex flex-wrap items-center gap-2">
          {inOffice ? <Name official={official} /> : <b className="font-display text-lg text-white">{official.name}</b>}
          <Badge className={side.chip} icon={<Icon name={side.icon} size={12} />}>
            {side.label}
          </Badge>
          <Badge>{`${getStratum(official.sourceStratum)?.name ?? '平民'}出身`}</Badge>
          <Badge className={prestige.color}>{prestige.name}</Badge>
        </div>
        <div className="grid grid-cols-2 gap-2 sm:grid-cols-4">
          <StatTile icon="Coins" label="存款" value={formatNumberShortCN(official.wealth, { decimals: 1 })} />
          <StatTile icon="TrendingUp" label="日收益" value={<SignedMoney value={income} />} />
          <StatTile icon="TrendingDown" label="日支出" value={formatMoney(expense)} />
          <StatTile
            icon="Heart"
            label="忠诚"
            value={Math.round(loyalty)}
            valueClass={getLoyaltyColor(loyalty)}
            note={<Meter label="忠诚" value={loyalty / 100} tone="current" className={getLoyaltyColor(loyalty)} />}
          />
        </div>
        <Tabs tabs={VIEWS} activeTab={view} onChange={onView} />
        {view === 'overview' && (
          <Overview
            official={official}
            isSatisfied={isSatisfied}
            stability={game.stability}
            silver={game.resources.silver ?? 0}
            salaries={getTotalOfficialSalary(game.officials)}
          />
        )}
        {view === 'economy' && (
          <OfficialEconomy official={official} isInOffice={inOffice !== undefined} day={game.daysElapsed} />
        )}
        {view === 'politics' && <Politics official={official} isSatisfied={isSatisfied} />}
      </div>
    </Modal>
  );
}

/**
 * Shows the name with a pencil, or a form in its place while it is being edited. Used for
 * officials in office; a candidate's name is plain text.
 */
function Name({ official }: { official: Official }) {
  const { updateOfficialName } = useGameActions();
  // Null means not editing. An empty string can't serve as that mark, because the player may clear
  // the field while typing and the form has to stay open.
  const [text, setText] = useState<string | null>(null);
  if (text === null) {
    return (
      <span className="flex items-center gap-1 font-display text-lg font-bold text-white">
        {official.name}
        <IconButton icon="Pencil" label="修改官员姓名" onClick={() => setText(official.name)} />
      </span>
    );
  }
  // Spaces around the name are dropped. If nothing is left, or the name is as before, no action is
  // sent; the form closes in each case and shows the stored name again.
  const save = () => {
    const name = text.trim();
    if (name && name !== official.name) updateOfficialName(official.id, name);
    setText(null);
  };
  return (
    <form
      className="flex items-center gap-1"
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and reload the page. Handling the
        // submit event makes the Enter key work like the check button.
        event.preventDefault();
        save();
      }}
    >
      <TextInput
        size="sm"
        maxLength={20}
        placeholder="输入官员姓名"
        aria-label="官员姓名"
        value={text}
        onChange={({ target }) => setText(target.value)}
      />
      <IconButton icon="Check" label="保存姓名" type="submit" />
      <IconButton icon="X" label="取消修改" onClick={() => setText(null)} />
    </form>
  );
}

interface OverviewProps {
  official: Official;
  /**
   * Null when he has no stance, which is passed on to the loyalty factors as it is.
   */
  isSatisfied: boolean | null;
  stability: number;
  /**
   * Compared with salaries to judge whether the officials can be paid; neither amount is
   * displayed.
   */
  silver: number;
  salaries: number;
}

function Overview({ official, isSatisfied, stability, silver, salaries }: OverviewProps) {
  // Pay counts as covered when the silver in stock reaches the salaries of all in office together,
  // so 500 silver against 500 is paid and 499 is not. One official can't be paid while the others
  // are not.
  const factors = listLoyaltyFactors(official, { isSatisfied, stability, isPaid: silver >= salaries });
  // The sum of the factors shown, so +0.10 and -0.30 give -0.20 per day. With no factors it would
  // be 0, but the whole section is left out then.
  const change = factors.reduce((sum, { value }) => sum + value, 0);
  const effects = listEffects(official).map(({ type, target, value }) => formatEffectText(type, target, value));
  // Stands apart from the listed effects and goes ahead of them. The section appears if either is
  // there, so an official with influence and no other effect still gets one.
  const influence = official.stratumInfluenceBonus;
  return (
    <>
      <SectionBox
        title="官员属性"
        icon="User"
        aside={
          <span className="flex gap-1.5">
            {official.level > 1 && <Badge variant="primary">{`Lv.${official.level}`}</Badge>}
            {official.ambition > 50 && <Badge variant="warning">{`野心 ${Math.round(official.ambition)}`}</Badge>}
          </span>
        }
      >
        {STATS.map(({ stat, label }) => {
          // The stat is on a scale to 100: 73.6 is printed as 74, while the meter gets the
          // unrounded 0.736.
          const value = readStat(official, stat);
          return (
            <div key={stat} className="py-1 text-xs">
              <LabelValueRow label={label} value={Math.round(value)} />
              <Meter label={label} value={value / 100} tone="gold" />
            </div>
          );
        })}
      </SectionBox>
      {factors.length > 0 && (
        <SectionBox title="忠诚度变化因素" icon="Heart">
          <div className="flex flex-wrap gap-1.5">
            {factors.map(({ factor, value }) => (
              <Badge key={factor} variant={value > 0 ? 'success' : 'danger'}>
                {`${LOYALTY_FACTOR_LABELS[factor]} ${formatSigned(value, 2)}/日`}
              </Badge>
            ))}
          </div>
          <LabelValueRow
            label="每日净变化:"
            value={`${formatSigned(change, 2)}/日`}
            valueClass={change < 0 ? 'text-loss' : 'text-gain'}
          />
        </SectionBox>
      )}
      {(effects.length > 0 || influence > 0) && (
        <SectionBox title="官员能力" icon="Sparkles">
          <ul className="flex flex-col gap-0.5 text-xs">
            {influence > 0 && (
              <Effect
                isGood
                description={`${getStratum(official.sourceStratum)?.name ?? '阶层'}影响力 ${formatRate(influence, { sign: true })}`}
              />
            )}
            {effects.map((effect) => (
              <Effect key={effect.description} {...effect} />
            ))}
          </ul>
        </SectionBox>
      )}
    </>
  );
}

/**
 * One line in a list of effects, also used by the summary of all bonuses, so it needs a list
 * around it. The caller says what is good: a lower cost may carry a minus in its text and still
 * get the plus icon. Long text is cut off, hence the full text in the tooltip.
 */
export const Effect = ({ description, isGood }: { description: string; isGood: boolean }) => (
  <li className={classNames('flex items-center gap-1.5', isGood ? 'text-gain' : 'text-loss')} title={description}>
    <Icon name={isGood ? 'Plus' : 'Minus'} size={10} className="shrink-0" />
    <span className="truncate">{description}</span>
  </li>
);

/**
 * Shows the stance with its issues, its condition and what it brings when satisfied or not. Both
 * lists of effects are shown whatever the present state, so the player can compare them.
 */
function Politics({ official, isSatisfied }: { official: Official; isSatisfied: boolean | null }) {
  const stance = getPoliticalStance(official.politicalStance);
  if (!stance) return <p className="text-sm text-caption">该官员无政治立场</p>;
  // An official's own effects replace the usual ones of the stance as a whole; the two are never
  // merged. With own {a: 1} and usual {a: 2, b: 3} the result has a at 1 and no b. An empty own
  // map falls back to the usual one, but it has to be an object, as Object.keys throws on
  // undefined.
  const effectsOf = (own: object, usual: object) =>
    flattenEffectMap(Object.keys(own).length > 0 ? own : usual).map(({ type, target, value }) =>
      formatEffectText(type, target, value),
    );
  const active = effectsOf(official.stanceActiveEffects, stance.activeEffects);
  const penalties = effectsOf(official.stanceUnsatisfiedPenalty, stance.unsatisfiedPenalty);
  return (
    <SectionBox
      title={stance.name}
      icon={stance.icon}
      aside={
        isSatisfied !== null && (
          <Badge variant={isSatisfied ? 'success' : 'danger'}>{isSatisfied ? '✓ 已满足' : '✗ 未满足'}</Badge>
        )
      }
    >
      <p className="mb-2 flex flex-wrap gap-1.5">
        {stance.issues.map((issue) => {
          // Looks at own keys, so an issue named like an inherited property, such as
          // "constructor", isn't taken for an entry. An issue without an entry gets no badge.
          const known = Object.hasOwn(POLITICAL_ISSUES, issue) ? POLITICAL_ISSUES[issue] : undefined;
          return (
            known && (
              <Badge key={issue} title={known.description}>
                {known.name}
              </Badge>
            )
          );
        })}
      </p>
      {official.stanceConditionText && (
        <p className="text-sm text-parchment">{`触发条件：${official.stanceConditionText}`}</p>
      )}
      {active.length > 0 && (
        <EffectList title="满足时效果：" variant="success" texts={active.map((one) => one.description)} />
      )}
      {penalties.length > 0 && (
        <EffectList title="未满足时惩罚：" variant="danger" texts={penalties.map((one) => one.description)} />
      )}
    </SectionBox>
  );
}

/**
 * The texts double as keys, so they should differ within one list.
 */
const EffectList = ({ title, variant, texts }: { title: string; variant: 'success' | 'danger'; texts: string[] }) => (
  <div className="mt-2 text-xs">
    <p className="mb-1 text-caption">{title}</p>
    <p className="flex flex-wrap gap-1.5">
      {texts.map((text) => (
        <Badge key={text} variant={variant}>
          {text}
        </Badge>
      ))}
    </p>
  </div>
);
