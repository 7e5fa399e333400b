/*
 * Shows the ruling coalition with its polity and legitimacy, and lets the player draft another one
 * before paying for it. The draft lives in local state; whichever coalition is on show, ruling or
 * drafted, goes through the same outlook calculation, which feeds both summary cards. Clicking
 * strata changes the draft alone. Confirming hands the draft and the displayed price to the game
 * action, and editing ends if that succeeds. Population, influence, approval and silver come from
 * a throttled snapshot, while the ruling coalition is read separately.
 */
import { type ReactNode, useState } from 'react';
import { getCoalitionChangeCost } from '../../actions/coalition';
import { useGameActions } from '../../actions/use-game-actions';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import { formatNumberShortCN } from '../../content/format-number';
import type { StratumId } from '../../content/records';
import { STRATA } from '../../content/strata';
import { COALITION_INFLUENCE_TARGET, getEligibleCoalitionStrata } from '../../government/legitimacy';
import { COALITION_PRESSURE_CONFIG } from '../../government/polities';
import type { GameState } from '../../state/game-state';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { ChoiceCard } from '../kit/ChoiceCard';
import { Disclosure } from '../kit/Disclosure';
import { formatRate } from '../kit/format';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';
import { Meter } from '../kit/Meter';
import { classNames } from '../kit/styles';
import { THROTTLE_DELAYS } from '../screen/throttle-delays';
import { type CoalitionOutlook, describeCoalition, isSameCoalition } from './coalition-outlook';
import { STRATUM_CLASS_GROUPS } from './stratum-groups';

/**
 * The part of the state that the outlook, the price and the stratum cards are worked out from.
 * Missing silver counts as 0.
 */
const readFigures = (game: GameState) => ({
  classApproval: game.classApproval,
  classInfluence: game.classInfluence,
  totalInfluence: game.totalInfluence,
  popStructure: game.popStructure,
  silver: game.resources.silver ?? 0,
});

/** Who governs, and what would come of another government before it is paid for. */
export function RulingCoalitionEditor() {
  const { changeRulingCoalition } = useGameActions();
  const ruling = useGameValue((game) => game.rulingCoalition);
  const figures = useThrottledSelector(useGameStore(), readFigures, THROTTLE_DELAYS.normal);
  const { popStructure, classInfluence, totalInfluence, silver } = figures;
  /** The strata chosen so far; nothing while the government is only looked at. */
  const [selection, setSelection] = useState<readonly StratumId[] | null>(null);

  // Editing is derived from the draft, not kept as a flag of its own, so the two can't disagree.
  // An empty draft still counts as editing; only null means looking.
  const isEditing = selection !== null;
  // Falls back on null alone. If the last member is removed, the empty list is shown as it is and
  // the ruling coalition doesn't reappear in its place.
  const shown = selection ?? ruling;
  const outlook = describeCoalition(shown, figures);
  // Opening the editor copies the ruling coalition into the draft, so at first nothing is changed:
  // no preview mark appears and confirming is disabled until the draft differs.
  const isChanged = isEditing && !isSameCoalition(selection, ruling);
  const preview = isChanged && <span className="text-xs font-normal text-caption">(预览)</span>;
  // Follows the treasury, so it can move while the player is choosing. By the rule stated in the
  // panel, a fifth but at least 5000, a treasury of 100000 gives 20000 and one of 10000 gives
  // 5000; with 4000 the change can't be paid.
  const price = getCoalitionChangeCost(silver);
  const eligible = getEligibleCoalitionStrata(popStructure);
  // Passes on the price that was displayed. If the action reports failure, the draft stays open
  // and nothing the player chose is lost; after success null makes the view follow the ruling
  // coalition again.
  const confirm = () => {
    if (selection && changeRulingCoalition(selection, price)) setSelection(null);
  };
  // Works from the latest draft, so quick clicks in a row build on each other. Without a draft it
  // does nothing, so a click can't start editing. A stratum taken out and put back moves to the
  // end: from [a, b], toggling a twice leaves [b, a].
  const toggle = (id: StratumId) =>
    setSelection((chosen) => {
      if (!chosen) return null;
      return chosen.includes(id) ? chosen.filter((other) => other !== id) : [...chosen, id];
    });

  return (
    <div className="flex flex-col gap-3">
      <Card
        padding="sm"
        className={classNames(
          'flex flex-col gap-2',
          // In sight, below the status bar, while the strata further down are chosen.
          isEditing && 'glass-solid sticky top-28 z-10 border-gold/60! md:top-16',
        )}
      >
        <div className="flex flex-wrap items-center gap-2">
          <h2 className="flex items-center gap-2 font-display text-lg font-bold text-gold-bright">
            <Icon name="Users" size={20} />
            执政联盟
          </h2>
          {isEditing && <Badge variant="primary">编辑中</Badge>}
          {/* The card of the polity is out of sight while the strata are chosen. */}
          {isEditing && <Badge icon={<Icon name={outlook.polity.icon} size={14} />}>{outlook.polity.name}</Badge>}
          <LegitimacyBadge level={outlook.level} />
        </div>
        <Reform
          price={price}
          silver={silver}
          isEditing={isEditing}
          isChanged={isChanged}
          onEdit={() => setSelection(ruling)}
          onCancel={() => setSelection(null)}
          onConfirm={confirm}
        />
      </Card>
      <div className="grid gap-3 xl:grid-cols-2">
        <PolityCard outlook={outlook} members={shown.length} preview={preview} />
        <LegitimacyCard outlook={outlook} members={shown.length} preview={preview} />
      </div>
      {STRATUM_CLASS_GROUPS.map(({ id, name, strata }) => {
        // Strata without people get no card, and a missing count is read as 0.
        const living = strata.filter((stratum) => (popStructure[stratum] ?? 0) > 0);
        // A group in which nobody lives is dropped along with its heading.
        if (living.length === 0) return null;
        // Influence is handed to the card as a share of the whole country's: 30 of 120 becomes
        // 0.25. A total of 0 gives 0, which avoids a division that would show up as NaN.
        return (
          <section key={id} aria-label={name}>
            <h3 className="mb-2 font-display text-sm font-semibold text-parchment">{name}</h3>
            <div className="grid grid-cols-2 gap-2 sm:grid-cols-[repeat(auto-fill,minmax(11rem,1fr))]">
              {living.map((stratum) => (
                <StratumCard
                  key={stratum}
                  id={stratum}
                  population={popStructure[stratum] ?? 0}
                  influenceShare={totalInfluence > 0 ? (classInfluence[stratum] ?? 0) / totalInfluence : 0}
                  isMember={shown.includes(stratum)}
                  isEligible={eligible.includes(stratum)}
                  isEditing={isEditing}
                  onToggle={() => toggle(stratum)}
                />
              ))}
            </div>
          </section>
        );
      })}
      {shown.length > 0 && <CoalitionCosts />}
    </div>
  );
}

/**
 * Icon, name and three colour classes all come from the level, so the badge changes with the draft
 * as soon as a stratum is toggled.
 */
const LegitimacyBadge = ({ level }: Pick<CoalitionOutlook, 'level'>) => (
  <span
    className={classNames(
      'ml-auto inline-flex items-center gap-1.5 rounded-full border px-2.5 py-1 text-xs font-semibold',
      level.color,
      level.bgColor,
      level.borderColor,
    )}
  >
    <Icon name={level.icon} size={14} />
    {level.name}
  </span>
);

/**
 * The state stays with the editor; this part gets the figures and flags and reports back through
 * three callbacks.
 */
interface ReformProps {
  price: number;
  silver: number;
  isEditing: boolean;
  isChanged: boolean;
  onEdit(): void;
  onCancel(): void;
  onConfirm(): void;
}

function Reform({ price, silver, isEditing, isChanged, onEdit, onCancel, onConfirm }: ReformProps) {
  // Shortened for reading only. Whether the treasury suffices is decided on the full price.
  const cost = formatNumberShortCN(price);
  // Having exactly the price is enough. The check applies twice: it keeps the editor from being
  // opened, and if silver falls during editing it disables confirming, while cancelling stays
  // possible.
  const canPay = silver >= price;
  return (
    <>
      <div className="flex flex-wrap items-center gap-2">
        <IconLabel icon={isEditing ? 'AlertCircle' : 'Info'} className="flex-1 basis-56 text-xs text-parchment">
          {isEditing ? (
            <span>
              选择联盟成员，确认后花费 <b className="text-gold-bright">{cost}</b> 银币
            </span>
          ) : (
            <span>
              改组政府需要花费银币
              <span className="text-caption">（国库的两成，至少 5千）</span>
            </span>
          )}
        </IconLabel>
        <div className="flex gap-2 max-sm:basis-full max-sm:*:flex-1">
          {isEditing ? (
            <>
              <Button variant="secondary" size="sm" onClick={onCancel}>
                取消
              </Button>
              <Button
                size="sm"
                icon={<Icon name="Check" size={16} />}
                disabled={!isChanged || !canPay}
                onClick={onConfirm}
              >
                确认更改
              </Button>
            </>
          ) : (
            <Button size="sm" icon={<Icon name="Edit" size={16} />} disabled={!canPay} onClick={onEdit}>
              {`改组政府 (${cost} 银币)`}
            </Button>
          )}
        </div>
      </div>
      {!canPay && <p className="text-xs text-loss">{`银币不足！需要至少 ${cost} 银币`}</p>}
      {isEditing && !isChanged && <p className="text-xs text-caption">点击下方阶层卡片来添加或移除联盟成员</p>}
    </>
  );
}

interface OutlookProps {
  outlook: CoalitionOutlook;
  /**
   * With 0 the polity card leaves out its count, and the legitimacy card drops the satisfaction
   * figures and the column that holds them.
   */
  members: number;
  /** Marks a figure that is not yet true. */
  preview: ReactNode;
}

/**
 * Describes the polity that follows from the coalition on show. The section for effects disappears
 * when there are none, and each effect's text serves as its key, so the texts must differ.
 */
function PolityCard({ outlook: { polity, polityEffects }, members, preview }: OutlookProps) {
  return (
    <Card variant="epic">
      <div className="flex items-start gap-3">
        <Icon name={polity.icon} size={28} className={classNames('mt-0.5 shrink-0', polity.color)} />
        <div className="min-w-0 flex-1">
          <h3 className={classNames('font-display text-lg font-bold', polity.color)}>
            {polity.name} {preview}
          </h3>
          <p className="text-xs text-parchment-dim">{polity.description}</p>
        </div>
        {members > 0 && <span className="shrink-0 text-xs text-caption">{`${members}个阶层`}</span>}
      </div>
      {polityEffects.length > 0 && (
        <>
          <h4 className="mt-3 mb-1.5 text-2xs text-caption">政体效果</h4>
          <ul className="flex flex-wrap gap-1.5">
            {polityEffects.map(({ text, positive }) => (
              <li key={text}>
                <Badge variant={positive ? 'success' : 'danger'} className="whitespace-normal!">
                  {text}
                </Badge>
              </li>
            ))}
          </ul>
        </>
      )}
    </Card>
  );
}

/**
 * Shows what the coalition's influence and satisfaction mean for legitimacy and what that brings.
 * Colours follow what is good for the player: tax efficiency is green from 1 upwards, while the
 * growth of the opposition is green up to 1. Satisfaction turns green at 50. The factor is listed
 * only when it lowers legitimacy, so 0.8 appears as ×0.80 and 1 is left out; likewise a penalty of
 * 0 isn't listed.
 */
function LegitimacyCard({ outlook, members, preview }: OutlookProps) {
  const { influenceShare, legitimacy, level, approval, approvalFactor } = outlook;
  const { taxEfficiency, oppositionGrowth, approvalPenalty } = outlook;
  // Reaching the target exactly counts as strong. The same constant places the white mark on the
  // meter, so colour and mark agree: a target of 0.5 would put it at 50%.
  const isStrong = influenceShare >= COALITION_INFLUENCE_TARGET;
  return (
    <Card variant="epic" className="flex flex-col gap-3 text-xs">
      <div>
        <LabelValueRow
          label={<>联盟影响力 {preview}</>}
          value={formatRate(influenceShare, { decimals: 1 })}
          valueClass={isStrong ? 'text-gain' : 'text-loss'}
        />
        <div className="relative my-1.5">
          <Meter label="联盟影响力" value={influenceShare} tone={isStrong ? 'gain' : 'loss'} className="h-2.5" />
          <span
            className="absolute -inset-y-0.5 w-0.5 bg-white"
            style={{ left: `${COALITION_INFLUENCE_TARGET * 100}%` }}
          />
        </div>
        <p className="text-2xs text-caption">{level.description}</p>
      </div>
      <LabelValueRow
        label={<>政府合法性 {preview}</>}
        value={legitimacy.toFixed(0)}
        valueClass={classNames('text-lg leading-none', level.color)}
      />
      <div className={classNames('grid gap-x-6 gap-y-2', members > 0 && 'sm:grid-cols-[2fr_3fr]')}>
        {members > 0 && (
          <Figures title="数据">
            <LabelValueRow
              label="联盟满意度"
              value={approval.toFixed(0)}
              valueClass={approval >= 50 ? 'text-gain' : 'text-loss'}
            />
            {approvalFactor < 1 && (
              <LabelValueRow
                label="满意度对合法性的影响"
                value={`×${approvalFactor.toFixed(2)}`}
                valueClass="text-loss"
              />
            )}
          </Figures>
        )}
        <Figures title="效果">
          <LabelValueRow
            label="税收效率"
            value={formatRate(taxEfficiency)}
            valueClass={taxEfficiency >= 1 ? 'text-gain' : 'text-loss'}
          />
          <LabelValueRow
            label="在野阶层组织度增长倍率"
            value={formatRate(oppositionGrowth)}
            valueClass={oppositionGrowth <= 1 ? 'text-gain' : 'text-loss'}
          />
          {approvalPenalty !== 0 && <LabelValueRow label="全民满意度" value={approvalPenalty} valueClass="text-loss" />}
        </Figures>
      </div>
    </Card>
  );
}

const Figures = ({ title, children }: { title: string; children: ReactNode }) => (
  <div className="flex flex-col gap-0.5">
    <h4 className="text-2xs text-caption">{title}</h4>
    {children}
  </div>
);

interface StratumCardProps {
  id: StratumId;
  population: number;
  /**
   * A fraction of the influence of the whole country, not of the coalition: 0.25 means a quarter.
   */
  influenceShare: number;
  isMember: boolean;
  /**
   * Independent of membership: it governs whether the card can be pressed and whether it carries
   * the badge for strata that can't take part.
   */
  isEligible: boolean;
  isEditing: boolean;
  onToggle(): void;
}

/**
 * The card reacts only while editing and only for an eligible stratum, yet membership is marked at
 * other times too. The population is rounded before it is shortened, so no fraction of a person
 * reaches the formatter.
 */
function StratumCard({ id, population, influenceShare, isMember, isEligible, isEditing, onToggle }: StratumCardProps) {
  const { name, icon } = STRATA[id];
  return (
    <ChoiceCard isChosen={isMember} disabled={!isEditing || !isEligible} onToggle={onToggle}>
      <span className={classNames('flex items-center gap-2', !isEligible && 'opacity-60')}>
        <Icon name={icon} size={22} className="shrink-0 text-accent" />
        <span className="min-w-0">
          <span className="flex items-center gap-1.5 text-sm font-semibold text-parchment">{name}</span>
          <span className="block text-2xs text-caption">{`影响力 ${formatRate(influenceShare, { decimals: 1 })}`}</span>
          <span className="block text-2xs text-caption">
            {`${formatNumberShortCN(Math.round(population), { decimals: 0 })}人`}
          </span>
        </span>
      </span>
      {!isEligible && <Badge className="absolute right-2 bottom-2 text-2xs!">不可参政</Badge>}
    </ChoiceCard>
  );
}

/** Who rules expects more. */
function CoalitionCosts() {
  const pressure = COALITION_PRESSURE_CONFIG;
  // Pairs of a label and the value set in bold after it. The first two are fixed text, so a change
  // to the rebellion rules has to be repeated here by hand; the others take both their normal and
  // their coalition figure from the configuration. Labels are used as keys and must stay distinct.
  const lines = [
    ['叛乱增速 ', '+50%'],
    ['叛乱门槛 ', '降低'],
    [`税负阈值 ${formatRate(pressure.TAX_THRESHOLD_NORMAL)} → `, formatRate(pressure.TAX_THRESHOLD_COALITION)],
    [
      `收入期望 ×${pressure.INCOME_MULTIPLIER_NORMAL.toFixed(2)} → `,
      `×${pressure.INCOME_MULTIPLIER_COALITION.toFixed(2)}`,
    ],
    [`物资不满 ${pressure.BASIC_SHORTAGE_PRESSURE_NORMAL} → `, `${pressure.BASIC_SHORTAGE_PRESSURE_COALITION}/项`],
    [`奢侈不满 ${pressure.LUXURY_SHORTAGE_PRESSURE_NORMAL} → `, `${pressure.LUXURY_SHORTAGE_PRESSURE_COALITION}/项`],
  ];
  return (
    <Disclosure title="联盟代价 ⚠️" className="border-warn/40!">
      <ul className="grid gap-x-6 gap-y-1 text-xs text-parchment-dim sm:grid-cols-2 xl:grid-cols-3">
        {lines.map(([label, value]) => (
          <li key={label}>
            {label}
            <b className="text-loss">{value}</b>
          </li>
        ))}
      </ul>
    </Disclosure>
  );
}
