/*
 * Joins the groups of player actions into one flat object over a single store. Every group is
 * built by its own factory from that store, so they all read and change the same game. Callers get
 * plain functions and need not know which group a function comes from.
 */
import type { GameStore } from '../state/game-store';
import { createAnnualReportActions } from './annual-report';
import { createBattleNoticeActions } from './battle-notices';
import { createBuildingActions } from './buildings';
import { createCoalitionActions } from './coalition';
import { createCorpsActions } from './corps';
import { createDecreeActions } from './decrees';
import { createDiplomacyActions } from './diplomacy';
import { createEventActions } from './events';
import { createFrontOrders } from './front-orders';
import { createGatheringActions } from './gathering';
import { createIdeologyOfferActions } from './ideology-offers';
import { createIdeologySlotActions } from './ideology-slots';
import { createMerchantActions } from './merchants';
import { createMilitaryActions } from './military';
import { createOfficialActions } from './officials';
import { createResearchActions } from './research';
import { createStandingOrders } from './standing-orders';
import { createStrategicActions } from './strategic-actions';
import { createTaxActions } from './taxes';
import { createTemporaryDecreeActions } from './temporary-decrees';
import { createVassalOrderActions } from './vassal-orders';

/** Everything that the player can do. Each group is a file; a new one is one line here. */
export function createGameActions(store: GameStore) {
  // All groups share one set of names: when two of them return the same key, the later spread
  // silently replaces the earlier one. A new action therefore needs a name that no other group
  // uses.
  return {
    ...createGatheringActions(store),
    ...createBuildingActions(store),
    ...createResearchActions(store),
    ...createTaxActions(store),
    ...createStandingOrders(store),
    ...createDecreeActions(store),
    ...createTemporaryDecreeActions(store),
    ...createCoalitionActions(store),
    ...createOfficialActions(store),
    ...createMilitaryActions(store),
    ...createBattleNoticeActions(store),
    ...createEventActions(store),
    ...createAnnualReportActions(store),
    ...createIdeologyOfferActions(store),
    ...createIdeologySlotActions(store),
    ...createStrategicActions(store),
    ...createFrontOrders(store),
    ...createCorpsActions(store),
    ...createDiplomacyActions(store),
    ...createMerchantActions(store),
    ...createVassalOrderActions(store),
  };
}

/**
 * Derived from the factory, so an added group or a changed signature reaches the users of this
 * type without a second list to keep up to date.
 */
export type GameActions = ReturnType<typeof createGameActions>;
