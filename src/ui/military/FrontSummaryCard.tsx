/*
 * Sums up one front as a card that is itself a button for selecting it. Status, zone, score and
 * trend are worked out from the view on each render, and the first battle, if there is one, fills
 * two places that otherwise show a fallback. The card keeps no state: the parent says whether it
 * is selected and learns of a click through onSelect.
 */
import { formatNumberShortCN, formatSigned } from '../../content/format-number';
import { Badge } from '../kit/Badge';
import { Icon } from '../kit/Icon';
import { CARD_STYLES, classNames, TONES } from '../kit/styles';
import { describeFrontForces, formatScore, toneOfSign } from './front-figures';
import type { FrontView } from './front-view';
import {
  computeFrontWarScore,
  describeFrontCause,
  FRONT_STATUS_TONES,
  getFrontPhaseWord,
  getFrontStatusLabel,
  getFrontSupplyState,
  getFrontTrendWord,
  getPlayerFrontZone,
} from './front-words';

interface FrontSummaryCardProps {
  view: FrontView;
  /**
   * Sets the card's style, aria-pressed and the closing words 已展开 or 查看详情 together, so what is
   * seen and what is announced agree.
   */
  isSelected: boolean;
  onSelect(): void;
}

/** A front in a few words. */
export function FrontSummaryCard({ view, isSelected, onSelect }: FrontSummaryCardProps) {
  const { front, enemyName, position, velocity, analysis, engagements } = view;
  const { own, enemy } = analysis.playerView;
  // Weighs the analysis, the position and the deployed units of both sides. The label is printed
  // twice, at the top and above the cause, so it is computed once.
  const status = getFrontStatusLabel(analysis, position, own.deployedUnits, enemy.deployedUnits);
  // Two lookups: the label gives a tone name, and the tone gives a CSS class. A new status label
  // therefore needs an entry in FRONT_STATUS_TONES too.
  const statusTone = TONES[FRONT_STATUS_TONES[status]];
  const zone = getPlayerFrontZone(position).name;
  // Coloured by toneOfSign here, whereas the detail view keeps scores from -8 to 8 plain; the same
  // score may look different in the two places.
  const score = computeFrontWarScore(front);
  // Only the first battle is shown, so the order of engagements matters. For an empty list this is
  // undefined: the card then says 无会战, and the supply state takes the place of the days until
  // settlement.
  const [battle] = engagements;
  // The root is a button, and HTML allows only phrasing content inside one. That is why the layout
  // is made of spans with flex, grid or block classes; divs or nested buttons do not belong here.
  return (
    <button
      type="button"
      aria-pressed={isSelected}
      onClick={onSelect}
      className={classNames(
        CARD_STYLES.base,
        CARD_STYLES.hover,
        isSelected ? CARD_STYLES.variants.epic : CARD_STYLES.variants.default,
        'flex min-w-0 cursor-pointer flex-col gap-2 p-3 text-left text-xs',
        isSelected && 'border-gold/70',
      )}
    >
      <span className="flex w-full items-start justify-between gap-2">
        <span className="min-w-0">
          <span className="flex flex-wrap items-center gap-1.5 font-display text-sm font-semibold text-parchment">
            <Icon name="MapPin" size={14} className="shrink-0 text-loss" />
            {enemyName} 战区
            <Badge className="font-sans">{getFrontPhaseWord(position)}</Badge>
          </span>
          <span className="text-caption">{zone}</span>
        </span>
        <span className="shrink-0 text-right">
          <b className={statusTone}>{status}</b>
          <span className="block text-caption">
            {battle ? `${battle.engagementName} · ${battle.phase || '进行中'}` : '无会战'}
          </span>
        </span>
      </span>
      <span className="grid w-full grid-cols-2 gap-1.5">
        <FrontStatTile label="态势" value={getFrontTrendWord(velocity)} />
        <FrontStatTile label="战分" value={formatScore(score)} tone={toneOfSign(score)} />
        <FrontStatTile label="位置" value={zone} />
        <FrontStatTile label="兵力" value={describeFrontForces(view)} />
      </span>
      <span className="flex w-full items-start justify-between gap-3 rounded-lg bg-ink/45 p-2">
        <span className="min-w-0">
          <b className={statusTone}>{status}</b>
          <span className="line-clamp-2 text-parchment-dim">
            {describeFrontCause(analysis, front.lastResolvedFactors)}
          </span>
        </span>
        <span className="shrink-0 text-right text-caption">
          <b className={toneOfSign(velocity)}>{formatSigned(velocity)}</b>
          <span className="block">
            {battle ? `${formatNumberShortCN(battle.phaseDaysRemaining)}天后结算` : getFrontSupplyState(analysis)}
          </span>
          <span className="block text-gold">{isSelected ? '已展开' : '查看详情'}</span>
        </span>
      </span>
    </button>
  );
}

/**
 * Each value is cut to a single line, so long texts end in an ellipsis instead of stretching the
 * grid. Without a tone the value is white.
 */
const FrontStatTile = ({ label, value, tone = 'text-white' }: { label: string; value: string; tone?: string }) => (
  <span className="min-w-0 rounded-lg bg-parchment/6 px-2 py-1">
    <span className="block text-2xs text-caption">{label}</span>
    <b className={classNames('block truncate', tone)}>{value}</b>
  </span>
);
