/*
 * Decides whether the player can meddle in a nation and works out what that would change there.
 * The option table holds the price and the effects of each choice; `applyIntervention` tests them
 * against the nation and the player's holdings, then returns either one reason for refusal or the
 * fields to merge into the nation. Neither the nation nor the holdings are changed here, so a
 * successful answer has no effect until the caller acts on it.
 */
import { clampFinite, toFiniteNumber } from '../platform/numbers';
import type { Nation } from './records';

// How the player meddles in the inner affairs of another nation.

export type InterventionId =
  'support_government' | 'support_rebels' | 'destabilize' | 'military_intervention' | 'humanitarian_aid';

interface InterventionOption {
  id: InterventionId;
  name: string;
  description: string;
  /** Silver, and how many soldiers the player must have under arms. */
  cost: { silver: number; military?: number };
  /**
   * Numbers are added to what the nation has now and flags are set; an effect that is left out
   * leaves its field out of the updates.
   */
  effects: {
    foreignSupport?: number;
    foreignDestabilization?: number;
    playerSupportingRebels?: boolean;
    directMilitarySupport?: boolean;
    civilianSatisfactionBonus?: number;
    relationChange?: number;
  };
  requiresWar: boolean;
  requiresCivilWar?: boolean;
}

export const INTERVENTION_OPTIONS: Readonly<Record<InterventionId, InterventionOption>> = {
  support_government: {
    id: 'support_government',
    name: '支持政府',
    description: '为现政权提供资金和军事支持',
    cost: { silver: 1000 },
    effects: { foreignSupport: 15, relationChange: 20 },
    requiresWar: false,
  },
  support_rebels: {
    id: 'support_rebels',
    name: '支持叛军',
    description: '秘密资助反对派势力',
    cost: { silver: 500 },
    effects: { foreignDestabilization: 10, playerSupportingRebels: true, relationChange: -30 },
    requiresWar: false,
  },
  destabilize: {
    id: 'destabilize',
    name: '颠覆活动',
    description: '派遣间谍进行颠覆活动',
    cost: { silver: 300 },
    effects: { foreignDestabilization: 8, relationChange: -15 },
    requiresWar: false,
  },
  military_intervention: {
    id: 'military_intervention',
    name: '军事干预',
    description: '直接派兵干预内战',
    cost: { silver: 2000, military: 500 },
    effects: { directMilitarySupport: true },
    requiresWar: true,
    requiresCivilWar: true,
  },
  humanitarian_aid: {
    id: 'humanitarian_aid',
    name: '人道主义援助',
    description: '向受难平民提供援助',
    cost: { silver: 200 },
    effects: { civilianSatisfactionBonus: 5, relationChange: 5 },
    requiresWar: false,
  },
};

export type InterventionFailure =
  'invalid_intervention' | 'no_civil_war' | 'insufficient_silver' | 'insufficient_military';

/**
 * `success` tells the two shapes apart, so callers must test it before they read the cost or the
 * updates.
 */
type InterventionResult =
  | { success: false; reason: InterventionFailure }
  | { success: true; cost: InterventionOption['cost']; nationUpdates: Partial<Nation>; message: string };

/** Tests and plans an intervention; the caller pays and merges. `military` is the number of the player's units. */
export function applyIntervention(
  nation: Nation,
  optionId: string,
  { silver, military }: { silver?: number; military?: number },
): InterventionResult {
  const fail = (reason: InterventionFailure): InterventionResult => ({ success: false, reason });
  // `optionId` may be any string. Asking for own keys turns away inherited names such as
  // `toString`, and makes the cast in the lookup below true.
  if (!Object.hasOwn(INTERVENTION_OPTIONS, optionId)) return fail('invalid_intervention');
  const { name, cost, effects, requiresCivilWar } = INTERVENTION_OPTIONS[optionId as InterventionId];
  // The tests run in a fixed order and the first that fails gives the reason, so a poor player
  // facing a nation at peace hears of the missing civil war, not of the silver.
  if (requiresCivilWar && !nation.isInCivilWar) return fail('no_civil_war');
  // Having just the cost is enough: 1000 silver pays for `support_government`, 999 does not.
  if (cost.silver > toFiniteNumber(silver)) return fail('insufficient_silver');
  if (cost.military && cost.military > toFiniteNumber(military)) return fail('insufficient_military');

  const nationUpdates: Partial<Nation> = {};
  for (const meddling of ['foreignSupport', 'foreignDestabilization'] as const) {
    const amount = effects[meddling];
    // Merging replaces the field, so the update holds the new total and not the step: a support of
    // 10 becomes 25 with 15 more.
    if (amount) nationUpdates[meddling] = toFiniteNumber(nation[meddling]) + amount;
  }
  if (effects.playerSupportingRebels) nationUpdates.playerSupportingRebels = true;
  if (effects.relationChange) {
    // An unknown relation counts as 50. The bounds cut off the rest of a step: 20 - 30 gives 0,
    // not -10.
    nationUpdates.relation = clampFinite(toFiniteNumber(nation.relation, 50) + effects.relationChange, 0, 100);
  }
  const war = nation.civilWarData;
  if (effects.directMilitarySupport && nation.isInCivilWar && war) {
    // The set keeps the player from being listed twice after a second intervention. The list and
    // the war record are both new, because the old ones still belong to the nation that was passed
    // in.
    const governmentSupport = [...new Set([...war.governmentSupport, 'player'])];
    nationUpdates.civilWarData = { ...war, governmentSupport };
  }
  return { success: true, cost, nationUpdates, message: `成功对 ${nation.name} 执行${name}` };
}
