/*
 * Keeps the rules for owning, equipping and resting ideologies as pure functions over lists and
 * records that the caller holds. Collecting creates or raises an entry, equipping needs such an
 * entry plus a free slot and no cooldown, and removal starts a cooldown that the daily tick counts
 * down. Each function returns new data and leaves its input unchanged, so the caller must merge
 * the result into its state before the next call.
 */
import { getIdeology, getIdeologyName } from './catalogue';
import type { EquippedIdeology, IdeologyCollectionEntry } from './records';

export const BASE_IDEOLOGY_SLOTS = 3;
/** Slots from an era on. */
export const EPOCH_IDEOLOGY_SLOTS: Readonly<Record<number, number>> = { 1: 4, 2: 5, 3: 6, 4: 7, 5: 8 };
export const MAX_IDEOLOGY_SLOTS = 10;
export const UNEQUIP_COOLDOWN_DAYS = 30;
export const MAX_IDEOLOGY_LEVEL = 3;

/** The technologies take no part; callers hand them over all the same. */
export function getIdeologySlotCount(epoch = 0, _techsUnlocked: readonly string[] = [], extra = 0): number {
  let slots = BASE_IDEOLOGY_SLOTS;
  for (const [from, count] of Object.entries(EPOCH_IDEOLOGY_SLOTS)) {
    // Object keys arrive as strings, hence the conversion. Epoch 3 passes the entries 1, 2 and 3
    // and ends with 6 slots; epochs beyond 5 keep 8.
    if (epoch >= Number(from)) slots = Math.max(slots, count);
  }
  // The extra slots are added before the limit is applied, so 8 slots and 4 extra give 10.
  return Math.min(MAX_IDEOLOGY_SLOTS, slots + extra);
}

type Cooldowns = Readonly<Record<string, number>>;

/**
 * The failure case declares updatedState as undefined so that callers can destructure it without
 * testing success first.
 */
type EquipResult<T> =
  { success: true; message: string; updatedState: T } | { success: false; message: string; updatedState?: undefined };

const refuse = (message: string) => ({ success: false, message }) as const;

export function equipIdeology(
  id: string,
  state: {
    equippedIdeologies: readonly string[];
    ideologyCollection: readonly IdeologyCollectionEntry[];
    ideologyCooldowns: Cooldowns;
    ideologySlotCount?: number;
  },
): EquipResult<{ equippedIdeologies: string[] }> {
  const { equippedIdeologies, ideologyCollection, ideologyCooldowns } = state;
  const { ideologySlotCount = BASE_IDEOLOGY_SLOTS } = state;
  // The first rule broken decides the message, so reordering these checks changes what the player
  // is told.
  if (equippedIdeologies.includes(id)) return refuse('该理念已经装备在卡槽中');
  if (!ideologyCollection.some((entry) => entry.id === id)) return refuse('尚未获得该理念');
  const daysLeft = ideologyCooldowns[id] ?? 0;
  if (daysLeft > 0) return refuse(`该理念正在冷却中，剩余${daysLeft}天`);
  // Uses "at least" because a country may hold more ideologies than its present slot count allows;
  // it then has to remove some before adding another.
  if (equippedIdeologies.length >= ideologySlotCount) return refuse('卡槽已满，请先移除一个理念');
  return {
    success: true,
    message: `已装备"${getIdeologyName(id)}"`,
    updatedState: { equippedIdeologies: [...equippedIdeologies, id] },
  };
}

export function unequipIdeology(
  id: string,
  state: { equippedIdeologies: readonly string[]; ideologyCooldowns: Cooldowns },
): EquipResult<{ equippedIdeologies: string[]; ideologyCooldowns: Record<string, number> }> {
  const { equippedIdeologies, ideologyCooldowns } = state;
  if (!equippedIdeologies.includes(id)) return refuse('该理念未装备在卡槽中');
  const daysLeft = ideologyCooldowns[id] ?? 0;
  // A running cooldown blocks removal as well, so a state that holds an equipped ideology with
  // days left keeps it until they have passed.
  if (daysLeft > 0) return refuse(`该理念正在冷却中，剩余${daysLeft}天`);
  return {
    success: true,
    message: `已卸下"${getIdeologyName(id)}"`,
    updatedState: {
      equippedIdeologies: equippedIdeologies.filter((equipped) => equipped !== id),
      ideologyCooldowns: { ...ideologyCooldowns, [id]: UNEQUIP_COOLDOWN_DAYS },
    },
  };
}

/** A new ideology joins at level 1, an owned one rises. */
export function collectIdeology(
  id: string,
  collection: readonly IdeologyCollectionEntry[],
): { updatedCollection: IdeologyCollectionEntry[]; isUpgrade: boolean; newLevel: number } {
  const owned = collection.find((entry) => entry.id === id);
  if (!owned) return { updatedCollection: [...collection, { id, level: 1 }], isUpgrade: false, newLevel: 1 };
  // An entry without a level counts as level 1 and so rises to 2. At the maximum the level stays
  // put, yet the result still says isUpgrade.
  const newLevel = Math.min((owned.level ?? 1) + 1, MAX_IDEOLOGY_LEVEL);
  return {
    updatedCollection: collection.map((entry) => (entry === owned ? { ...entry, level: newLevel } : entry)),
    isUpgrade: true,
    newLevel,
  };
}

/** The equipped ideologies with their levels, in slot order. */
export function getEquippedIdeologyEntries(
  equippedIds: readonly string[],
  collection: readonly IdeologyCollectionEntry[],
): EquippedIdeology[] {
  return equippedIds.flatMap((id) => {
    const ideology = getIdeology(id);
    const owned = collection.find((entry) => entry.id === id);
    // An id that the catalogue does not know, or that the country does not own, yields an empty
    // list and vanishes in flatMap. The result can therefore be shorter than equippedIds, and
    // positions need not match slots.
    return ideology && owned ? { level: owned.level ?? 1, ...ideology } : [];
  });
}

/**
 * To be called once per day. An entry at 1 falls to 0 and is removed, so the record holds only
 * ideologies still resting.
 */
export function tickIdeologyCooldowns(cooldowns: Cooldowns): Record<string, number> {
  return Object.fromEntries(
    Object.entries(cooldowns)
      .map(([id, days]) => [id, days - 1] as const)
      .filter(([, days]) => days > 0),
  );
}
