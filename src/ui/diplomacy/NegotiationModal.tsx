/*
 * Lays out the negotiation dialog: what the player offers, what is demanded, and between them the
 * evaluation and the choice of treaty. Draft, round and counter-offer belong to the caller and
 * change through its callbacks; the one local state is whether the counter-offer dialog is open.
 * Without a counter, the footer sends the draft through submitNegotiation. With one, the editors
 * are locked, and the player accepts the terms, loads them into the draft to go on editing, or
 * gives up by closing.
 */
import { type SetStateAction, useState } from 'react';
import { formatNumberShortCN } from '../../content/format-number';
import { listReplacedTreaties } from '../../runtime/treaty-signing';
import { calculateTreatySigningCost } from '../../world/diplomacy/config';
import type { AcceptanceEvaluation, TreatyProposal } from '../../world/diplomacy/negotiation';
import { isNegotiable } from '../../world/diplomacy/negotiation-gate';
import { getTreatyDebt } from '../../world/diplomacy/treaty-debts';
import type { Nation, Organization } from '../../world/records';
import { Button } from '../kit/Button';
import { Card } from '../kit/Card';
import { Icon } from '../kit/Icon';
import { Modal } from '../kit/Modal';
import { Notice } from '../kit/Notice';
import { CounterOfferDialog } from './CounterOfferDialog';
import { NegotiationEvaluationPanel } from './NegotiationEvaluationPanel';
import { NegotiationResourceEditor } from './NegotiationResourceEditor';
import { acceptCounter, type NegotiationDraft, takeCounter, toProposal } from './negotiation-draft';
import { findObstacle, replacesTradeTreaty } from './proposal-checks';
import { TreatyTypePicker } from './TreatyTypePicker';

interface NegotiationModalProps {
  isOpen: boolean;
  onClose(): void;
  selectedNation: Nation | null;
  negotiationDraft: NegotiationDraft;
  /**
   * Takes a function as well as a value, which lets an edit build on the latest draft instead of
   * the one last rendered.
   */
  setNegotiationDraft(next: SetStateAction<NegotiationDraft>): void;
  /** From 1. */
  negotiationRound: number;
  /** None without a nation. */
  negotiationEvaluation: AcceptanceEvaluation | null;
  /** The nation would sign the draft. */
  isWelcome: boolean;
  /** Why it couldn't be signed all the same. */
  hindrance: string | undefined;
  /** What the nation would pay at most for the draft. */
  silverLimit: number;
  /** The nation's own terms, while they wait for an answer. */
  negotiationCounter: TreatyProposal | null;
  /**
   * Called here with null alone, to withdraw the counter once its terms are in the draft.
   */
  setNegotiationCounter(counter: TreatyProposal | null): void;
  /** Why the last proposal came to nothing. */
  negotiationFeedback: string | null;
  daysElapsed: number;
  /**
   * forceAccept marks that the nation's own terms are being taken; an ordinary proposal goes
   * without it.
   */
  submitNegotiation(proposal: TreatyProposal, options?: { round?: number; forceAccept?: boolean }): void;
  epoch: number;
  organizations: readonly Organization[];
  /** Those that the player sees. */
  nations: readonly Nation[];
  empireName: string;
  /** Silver. */
  playerWealth: number;
}

/** A treaty is put together, or the nation's own terms are answered: then the draft rests until they are taken over. */
export function NegotiationModal(props: NegotiationModalProps) {
  const { selectedNation: nation, epoch, playerWealth, daysElapsed, submitNegotiation } = props;
  const { negotiationDraft: draft, setNegotiationDraft: setDraft, negotiationRound: round } = props;
  const { negotiationCounter: counter, negotiationFeedback: feedback, silverLimit } = props;
  const [isCounterOpen, setIsCounterOpen] = useState(false);

  // Checked against the draft, even while a counter waits. An obstacle disables sending and
  // accepting alike, but not loading the counter.
  const obstacle = findObstacle(nation, draft, epoch);
  // The reply to the last proposal comes before an obstacle of the present draft. While either is
  // set, the notice about replacing a trade treaty gives way to it.
  const warning = feedback ?? obstacle;
  // What signing would oblige the player to pay back: the debt, as of today, on the treaties that
  // this type would replace. At 0 the notice leaves out its sentence on repayment.
  const repayment = nation ? getTreatyDebt(listReplacedTreaties(nation, draft.type, daysElapsed), daysElapsed) : 0;
  // Compared with null as the one sign that no counter is waiting. The lock keeps the draft as it
  // was when the nation answered, which matters because acceptCounter works from both draft and
  // counter.
  const disabled = counter !== null;
  // Dropped for a type that can't be negotiated in this epoch and while the nation is at war with
  // the player. Null also takes away the silver limit beside the demand editor.
  const evaluation = isNegotiable(draft.type, epoch) && !nation?.isAtWar ? props.negotiationEvaluation : null;
  // Takes the counter's terms into the draft and then clears it, which unlocks the editors and
  // brings back the send button. Nothing is submitted yet, so the terms can still be changed.
  const load = () => {
    if (!counter) return;
    setDraft((before) => takeCounter(before, counter));
    props.setNegotiationCounter(null);
    setIsCounterOpen(false);
  };
  // Submits the terms directly, without loading them into the draft first. The counter isn't
  // cleared here; what becomes of it depends on how the caller handles the outcome.
  const accept = () => {
    if (!counter) return;
    submitNegotiation(acceptCounter(draft, counter), { forceAccept: true, round });
    // Should something stand in the way, the reason is read in the dialog below.
    setIsCounterOpen(false);
  };
  // Shared by both resource editors and the treaty picker, so that all three work on one draft and
  // are locked together.
  const editor = { draft, setDraft, disabled };
  // The signing cost in the counter-offer dialog goes by the counter's own type, or the draft's if
  // the counter names none; a nation whose wealth is 0 or missing is reckoned at 1000.
  return (
    <Modal
      isOpen={props.isOpen}
      onClose={props.onClose}
      title={`外交谈判 - ${nation?.name || '未知国家'}`}
      size="xl"
      containerClassName="max-h-[95dvh]!"
      footer={
        <>
          <Button variant="secondary" onClick={props.onClose}>
            {counter ? '放弃谈判' : '取消'}
          </Button>
          {counter ? (
            <>
              <Button variant="secondary" icon={<Icon name="RefreshCw" size={16} />} onClick={load}>
                加载反提案
              </Button>
              <Button icon={<Icon name="Check" size={16} />} disabled={obstacle !== undefined} onClick={accept}>
                接受反提案
              </Button>
            </>
          ) : (
            <Button
              icon={<Icon name="Send" size={16} />}
              disabled={obstacle !== undefined}
              onClick={() => submitNegotiation(toProposal(draft), { round })}
            >
              发起提案
            </Button>
          )}
        </>
      }
    >
      <div className="grid items-start gap-3 md:grid-cols-[1fr_1.5fr_1fr]">
        <NegotiationResourceEditor type="offer" {...editor} />
        <div className="flex min-w-0 flex-col gap-3">
          {counter && (
            <Notice tone="warn" icon="Lock">
              对方已反提案，请选择：接受、修改为该方案后编辑、或放弃谈判
            </Notice>
          )}
          <Card padding="sm">
            <NegotiationEvaluationPanel
              round={round}
              evaluation={evaluation}
              isWelcome={props.isWelcome}
              // What keeps it from being sent at all stands below.
              hindrance={obstacle ? undefined : props.hindrance}
              counterOffer={counter}
              onViewCounter={() => setIsCounterOpen(true)}
            />
          </Card>
          <TreatyTypePicker
            {...editor}
            nation={nation}
            epoch={epoch}
            day={daysElapsed}
            organizations={props.organizations}
            nations={props.nations}
            empireName={props.empireName}
            playerWealth={playerWealth}
          />
        </div>
        <NegotiationResourceEditor
          type="demand"
          {...editor}
          aside={evaluation && (silverLimit > 0 ? `对方最多肯付 ${silverLimit.toLocaleString()}` : '对方不肯付银币')}
        />
      </div>
      {!warning && nation && replacesTradeTreaty(nation, draft.type, daysElapsed) && (
        <p className="mt-3 rounded-md border border-loss/40 bg-loss/10 px-2 py-1 text-xs text-loss">
          将覆盖现有贸易协定。
          {repayment > 0 && `需退还对方已付的 ${formatNumberShortCN(repayment)} 银币。`}
        </p>
      )}
      {warning && (
        <div className="glass-solid sticky -bottom-4 mt-3 rounded-lg">
          <Notice tone="loss" icon="AlertTriangle" title={warning} />
        </div>
      )}
      {counter && isCounterOpen && (
        <CounterOfferDialog
          counter={counter}
          signingCost={calculateTreatySigningCost(
            counter.type ?? draft.type,
            playerWealth,
            nation?.wealth || 1000,
            epoch,
          )}
          playerWealth={playerWealth}
          canAccept={obstacle === undefined}
          onClose={() => setIsCounterOpen(false)}
          onLoad={load}
          onAccept={accept}
        />
      )}
    </Modal>
  );
}
