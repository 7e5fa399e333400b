/*
 * Runs the talks with one nation and hands NegotiationModal what it shows. A single Talks state
 * holds draft, round, counter and feedback, so one answer can change them together through
 * hearAnswer. Each change of the draft has the proposal weighed again, along with the silver limit
 * and any hindrance. Submitting first looks for a refusal, then passes the proposal to
 * handleDiplomaticAction, whose outcome either closes the dialog or updates the talks.
 */
import { type SetStateAction, useMemo, useState } from 'react';
import { getDiplomaticRefusal } from '../../actions/diplomacy';
import { getSilver } from '../../actions/diplomatic-verb';
import { findSilverLimit, weighProposal } from '../../actions/negotiation';
import { useGameActions } from '../../actions/use-game-actions';
import type { GameState } from '../../state/game-state';
import { NEGOTIATION_MAX_ROUNDS } from '../../world/diplomacy/config';
import type { TreatyProposal } from '../../world/diplomacy/negotiation';
import type { Nation } from '../../world/records';
import { NegotiationModal } from './NegotiationModal';
import {
  createDraft,
  findHindrance,
  hearAnswer,
  type NegotiationDraft,
  type Talks,
  toProposal,
} from './negotiation-draft';

interface SubmitOptions {
  round?: number;
  /** The player takes the nation's own terms. */
  forceAccept?: boolean;
}

interface NegotiationTalksProps {
  game: GameState;
  /** None any more when the nation has vanished in the meantime. */
  nation: Nation | null;
  /** Those that the player sees. */
  nations: readonly Nation[];
  onClose(): void;
}

/** Talks with one nation, from the first proposal on; they end when the dialog is closed. */
export function NegotiationTalks({ game, nation, nations, onClose }: NegotiationTalksProps) {
  const { handleDiplomaticAction } = useGameActions();
  const { epoch, daysElapsed, empireName, diplomacyOrganizations } = game;
  const silver = getSilver(game);
  // The initial draft is made on mounting only; later changes of silver, epoch or nation don't
  // reset it. Talks with another nation need a fresh mount.
  const [talks, setTalks] = useState<Talks>(() => ({
    draft: createDraft(epoch, silver, nation),
    round: 1,
    counter: null,
    feedback: null,
  }));
  const { draft, counter } = talks;
  // Weighed again only when game, nation or draft changes, not when just the feedback or the
  // counter does.
  const weighed = useMemo(
    () => (nation ? weighProposal(game, nation, toProposal(draft), draft.stance) : undefined),
    [game, nation, draft],
  );
  const silverLimit = useMemo(
    () => (nation ? findSilverLimit(game, nation, toProposal(draft), draft.stance) : 0),
    [game, nation, draft],
  );

  // While a counter waits, the check is made as for a forced acceptance, because taking those
  // terms is then what the player can do. That is why counter is among the dependencies.
  const hindrance = useMemo(() => {
    const terms = { proposal: toProposal(draft), stance: draft.stance, forceAccept: counter !== null };
    return nation ? findHindrance(game, nation, terms) : undefined;
  }, [game, nation, draft, counter]);

  // What was said of the last proposal doesn't hold for another one.
  const setDraft = (next: SetStateAction<NegotiationDraft>) =>
    setTalks((before) => ({
      ...before,
      draft: typeof next === 'function' ? next(before.draft) : next,
      feedback: null,
    }));
  // The cooldown holds for round 1 only; from round 2 on it is ignored, as the talks are already
  // under way. Without a round in the options, that of the talks counts.
  const submit = (proposal: TreatyProposal, options: SubmitOptions = {}) => {
    if (!nation) return;
    const round = options.round || talks.round;
    const ignoreCooldown = round > 1;
    // A nation that must not be asked again yet gives no answer at all.
    const feedback = getDiplomaticRefusal(game, nation.id, 'negotiate_treaty', { ignoreCooldown }) ?? null;
    // Set even when it is null, so that an earlier refusal disappears once a proposal goes
    // through.
    setTalks((before) => ({ ...before, feedback }));
    if (feedback) return;
    handleDiplomaticAction(nation.id, 'negotiate_treaty', {
      proposal,
      stance: draft.stance,
      round,
      maxRounds: NEGOTIATION_MAX_ROUNDS,
      ignoreCooldown,
      forceAccept: options.forceAccept === true,
      // Works on the latest talks, not on those captured when the proposal was sent, so nothing
      // that changed in between is lost.
      onResult: (outcome) =>
        outcome.status === 'accepted' ? onClose() : setTalks((before) => hearAnswer(before, outcome)),
    });
  };
  return (
    <NegotiationModal
      isOpen
      onClose={onClose}
      selectedNation={nation}
      negotiationDraft={draft}
      setNegotiationDraft={setDraft}
      negotiationRound={talks.round}
      negotiationEvaluation={weighed?.evaluation ?? null}
      isWelcome={weighed?.isWelcome ?? false}
      hindrance={hindrance}
      silverLimit={silverLimit}
      negotiationCounter={counter}
      setNegotiationCounter={(counter) => setTalks((before) => ({ ...before, counter }))}
      negotiationFeedback={talks.feedback}
      daysElapsed={daysElapsed}
      submitNegotiation={submit}
      epoch={epoch}
      organizations={diplomacyOrganizations.organizations}
      nations={nations}
      empireName={empireName || '我的帝国'}
      playerWealth={silver}
    />
  );
}
