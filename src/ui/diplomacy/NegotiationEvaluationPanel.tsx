/*
 * Shows where a negotiation stands: the round, whether the nation would agree, the figures behind
 * that, and a button to a waiting counter-offer. It keeps no state and decides nothing about
 * acceptance; verdict, hindrance and evaluation come in as props, and DealFigures merely rounds
 * and colours the breakdown. A null evaluation hides verdict, hindrance, figures and relation
 * notice together, while the round and the counter-offer button don't depend on it.
 */
import { formatNumberShortCN } from '../../content/format-number';
import { NEGOTIATION_MAX_ROUNDS } from '../../world/diplomacy/config';
import type { AcceptanceEvaluation, TreatyProposal } from '../../world/diplomacy/negotiation';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { Notice } from '../kit/Notice';
import { StatTile } from '../kit/StatTile';
import { classNames, TONES } from '../kit/styles';
import { judgeDealScore } from './deal-words';

/** Three figures side by side on a phone. */
const FIGURE = 'max-lg:text-sm!';

interface NegotiationEvaluationPanelProps {
  /** From 1. */
  round: number;
  /** None without a nation, or for a treaty that can't be negotiated yet. */
  evaluation: AcceptanceEvaluation | null;
  /**
   * Picks both the wording and the colour of the verdict, and is read only when there is an
   * evaluation. A hindrance can stand below a favourable verdict, as the two are separate
   * questions.
   */
  isWelcome: boolean;
  /** What keeps the two from signing, whatever the terms are worth. */
  hindrance: string | undefined;
  /**
   * Its presence alone brings up the button; the terms themselves aren't read here.
   */
  counterOffer: TreatyProposal | null;
  onViewCounter(): void;
}

/** How the nation would take the proposal as it stands. */
export function NegotiationEvaluationPanel(props: NegotiationEvaluationPanelProps) {
  const { round, evaluation, isWelcome, hindrance, counterOffer, onViewCounter } = props;
  // In the relation notice, a minRelation that is 0 or absent is worded as 80 because of the ||
  // fallback.
  return (
    <div className="flex flex-col gap-2">
      <div className="flex items-end justify-between gap-3">
        <div>
          <p className="flex items-center gap-1 text-2xs text-caption">
            <Icon name="Clock" size={12} />
            谈判轮次
          </p>
          <p className="text-lg font-bold text-white">
            {round} <span className="text-sm text-caption">{`/ ${NEGOTIATION_MAX_ROUNDS}`}</span>
          </p>
        </div>
        {evaluation && (
          <div className="text-right">
            <p className={classNames('text-lg font-bold', TONES[isWelcome ? 'gain' : 'loss'])}>
              {isWelcome ? '对方会同意' : '对方不会同意'}
            </p>
            {hindrance && <p className="text-xs text-loss">{hindrance}</p>}
          </div>
        )}
      </div>
      {evaluation && <DealFigures evaluation={evaluation} />}
      {evaluation?.relationGate && (
        <Notice tone="loss" icon="AlertTriangle" className="animate-pulse">
          {`关系不足，需要达到 ${evaluation.minRelation || 80} 关系值才能签署此类协议。`}
        </Notice>
      )}
      {counterOffer && (
        <Button
          variant="warning"
          size="lg"
          icon={<Icon name="MessageSquare" size={20} />}
          onClick={onViewCounter}
          className="w-full"
        >
          <span className="flex-1 text-left">
            收到反提案
            <span className="block text-xs font-normal text-parchment">对方修改了条款</span>
          </span>
          <Icon name="ChevronRight" size={20} />
        </Button>
      )}
    </div>
  );
}

/** What the deal is worth to the nation. */
function DealFigures({ evaluation }: { evaluation: AcceptanceEvaluation }) {
  // The breakdown may be missing, and so may each figure in it; whatever is missing counts as 0,
  // so the three tiles still have a number to show.
  const { strategicValue = 0, politicalCost = 0, economicNetValue = 0 } = evaluation.dealBreakdown ?? {};
  // Rounded before it is used, so that figure and colour agree: -0.4 counts as zero and takes the
  // gain colour, -0.6 becomes -1 and takes the loss colour.
  const economy = Math.round(economicNetValue);
  // Rounded down: a deal that falls short by a hair must not read 0.
  const score = Math.floor(evaluation.dealScore ?? 0);
  // Judges the same floored score that the badge shows: -0.2 becomes -1, so the badge is of the
  // danger kind and the words are those for -1. Without a verdict the line below stays empty and
  // muted.
  const verdict = judgeDealScore(score);
  // The political cost is negated for display, as it counts against the deal: a cost of 12.4 goes
  // to the formatter as -12.
  return (
    <>
      {/* Narrow tiles have room for their names only. */}
      <div className="grid grid-cols-3 gap-2 max-lg:[&_svg]:hidden">
        <StatTile
          icon="Shield"
          label="战略价值"
          value={formatNumberShortCN(Math.round(strategicValue), { sign: true })}
          valueClass={classNames(FIGURE, TONES.info)}
        />
        <StatTile
          icon="Coins"
          label="经济净值"
          value={formatNumberShortCN(economy, { sign: true })}
          valueClass={classNames(FIGURE, economy >= 0 ? TONES.gain : TONES.loss)}
        />
        <StatTile
          icon="AlertTriangle"
          label="政治风险"
          value={formatNumberShortCN(-Math.round(politicalCost))}
          valueClass={classNames(FIGURE, politicalCost > 0 ? TONES.warn : TONES.muted)}
        />
      </div>
      <div className="rounded-lg border border-white/10 bg-ink/45 px-3 py-2 text-xs">
        <p className="flex items-center gap-1.5 text-parchment">
          <Icon name="Scale" size={14} className="text-gold" />
          交易评分
          <Badge variant={score >= 0 ? 'success' : 'danger'} className="ml-auto">
            {formatNumberShortCN(score, { sign: true })}
          </Badge>
        </p>
        <p className={classNames('mt-1', TONES[verdict?.tone ?? 'muted'])}>{verdict?.text}</p>
      </div>
    </>
  );
}
