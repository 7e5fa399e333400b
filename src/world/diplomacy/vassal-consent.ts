import type { Nation, VassalActionPayload, VassalActionType, VassalDiplomacyRequest } from '../records';
import { buildVassalDiplomacyRequest, requiresVassalDiplomacyApproval } from '../vassals/policies';

interface VassalWish {
  nation: Nation;
  target?: Nation;
  actionType: VassalActionType;
  payload: VassalActionPayload;
  day: number;
}

/** "free": acts by itself. "silent": a puppet, which wants nothing. "asked": the wish waits for the player's word. */
type VassalConsent = 'free' | 'silent' | 'asked';

/** Every wish of a computer nation passes here: the player's vassals may have to ask first. */
export function seekConsent(wish: VassalWish, requests: VassalDiplomacyRequest[] | undefined): VassalConsent {
  const { nation: vassal, target, actionType, payload, day: tick } = wish;
  if (!requiresVassalDiplomacyApproval(vassal)) return 'free';
  if (vassal.vassalPolicy?.diplomaticControl === 'puppet') return 'silent';
  requests?.push(buildVassalDiplomacyRequest({ vassal, target, actionType, payload, tick, source: 'ai' }));
  return 'asked';
}
