/*
 * Makes generals out of officials, works out what they add to a corps and keeps track of who leads
 * which. An official's skill and the epoch set the starting level, the level sets how many traits
 * he gets, and traits and level together give the bonuses. Lists and generals are treated as
 * immutable: a change yields new objects for the caller to store. The link between general and
 * corps is written on both records, and the assigning functions here handle the general's half.
 */
import type { StratumId } from '../content/records';
import type { Official } from '../government/records';
import { createId } from './ids';
import type { Corps, General, GeneralBonuses, GeneralTrait, GeneralTraitId } from './records';

/**
 * Bonuses are fractions, added up and not multiplied. A field left out counts as 0.
 */
export const GENERAL_TRAITS: readonly GeneralTrait[] = [
  { id: 'aggressive', name: '猛攻', attackBonus: 0.12, defenseBonus: -0.05, desc: '攻击+12%, 防御-5%' },
  { id: 'defensive', name: '铁壁', attackBonus: -0.05, defenseBonus: 0.12, desc: '防御+12%, 攻击-5%' },
  { id: 'swift', name: '疾行', speedBonus: 0.15, moraleBonus: 0.05, desc: '速度+15%, 士气+5%' },
  { id: 'inspiring', name: '鼓舞', moraleBonus: 0.15, attackBonus: 0.03, desc: '士气+15%, 攻击+3%' },
  { id: 'cunning', name: '诡诈', attackBonus: 0.08, defenseBonus: 0.08, desc: '攻击+8%, 防御+8%' },
  {
    id: 'veteran',
    name: '百战',
    attackBonus: 0.05,
    defenseBonus: 0.05,
    moraleBonus: 0.1,
    desc: '全属性+5%, 士气+10%',
  },
  { id: 'logistics', name: '辎重', supplyBonus: 0.2, desc: '补给消耗-20%' },
  { id: 'siege_master', name: '攻城', siegeBonus: 0.2, desc: '攻城效率+20%' },
];

/** Experience needed to leave levels 1 to 6. */
export const GENERAL_XP_THRESHOLDS = [100, 250, 500, 1000, 2000, 4000] as const;
/**
 * One below the highest level, 7, which is reached by leaving level 6; so even the best recruit
 * has something to gain.
 */
const BEST_NEW_GENERAL = 6;

/** Where an official comes from makes one trait likelier; with a secondary one it is a toss between the two. */
const STRATUM_TRAIT_PREFERENCES: Partial<
  Record<StratumId, { primary: GeneralTraitId; secondary?: GeneralTraitId; chance: number }>
> = {
  soldier: { primary: 'aggressive', secondary: 'veteran', chance: 0.6 },
  landowner: { primary: 'defensive', chance: 0.8 },
  merchant: { primary: 'logistics', chance: 0.7 },
  navigator: { primary: 'swift', chance: 0.75 },
  scribe: { primary: 'cunning', chance: 0.65 },
  engineer: { primary: 'siege_master', chance: 0.7 },
  cleric: { primary: 'inspiring', chance: 0.75 },
  capitalist: { primary: 'logistics', chance: 0.6 },
  artisan: { primary: 'siege_master', chance: 0.55 },
  peasant: { primary: 'defensive', secondary: 'veteran', chance: 0.5 },
  worker: { primary: 'veteran', chance: 0.6 },
};

type Recruit = Pick<Official, 'id' | 'name' | 'sourceStratum' | 'stats' | 'ambition' | 'greed' | 'effects'>;

export function createGeneralFromOfficial(official: Recruit | null | undefined, epoch = 0): General | null {
  if (!official) return null;
  // The level is needed first, as it decides the number of traits: one at levels 1 and 2, two at 3
  // and 4, three from 5 on.
  const level = getStartLevel(official, epoch);
  return {
    id: createId('gen'),
    name: official.name,
    level,
    experience: 0,
    traits: pickGeneralTraits(official, level >= 5 ? 3 : level >= 3 ? 2 : 1),
    assignedCorpsId: null,
    officialId: official.id,
    lastBattleProposalDay: 0,
    proposalCooldownDays: 0,
  };
}

function getStartLevel({ stats: { military }, effects }: Recruit, epoch: number): number {
  const ofSkill = military >= 85 ? 4 : military >= 70 ? 3 : military >= 50 ? 2 : 1;
  const bonus = (effects.militaryBonus ?? 0) >= 0.2 ? 1 : 0;
  // Skill and epoch don't add up, the better one counts; the bonus comes on top and the cap last.
  // Military 72 gives 3 and epoch 8 gives 1 + 2 = 3, so the level is 3, or 4 with a militaryBonus
  // of 0.2.
  return Math.min(BEST_NEW_GENERAL, Math.max(ofSkill, 1 + Math.floor(0.3 * epoch)) + bonus);
}

/** The first traits that the official's origin, skills and character suggest, in this order. */
export function pickGeneralTraits(official: Recruit, maxCount = 2): GeneralTraitId[] {
  const { sourceStratum, stats, ambition, greed } = official;
  // A set keeps the order in which traits were added and ignores repeats, so the cut at the end
  // keeps the earliest suggestions.
  const traits = new Set<GeneralTraitId>();
  const preference = STRATUM_TRAIT_PREFERENCES[sourceStratum];
  if (preference && Math.random() < preference.chance) {
    const { primary, secondary } = preference;
    // The second draw happens only where there is a secondary trait. For a soldier the chance of
    // 0.6 splits into 0.3 for each of the two.
    traits.add(secondary && Math.random() < 0.5 ? secondary : primary);
  }
  // A fighter by origin becomes 'veteran' instead of gaining 'aggressive' a second time; if he is
  // one already, this adds nothing.
  if (stats.military >= 70) traits.add(traits.has('aggressive') || traits.has('veteran') ? 'veteran' : 'aggressive');
  if (stats.administrative >= 65) traits.add('logistics');
  if (stats.diplomacy >= 65) traits.add('cunning');
  if (stats.prestige >= 70) traits.add('inspiring');
  if (ambition >= 80) traits.add('aggressive');
  else if (ambition <= 20) traits.add('defensive');
  if (greed >= 2) traits.add('logistics');
  else if (greed <= 0.5) traits.add('inspiring');
  // The two contradict each other, and ambition settles it: at 40 'defensive' stays. This has to
  // come before the cut, so that the next suggestion can move up into the free place.
  if (traits.has('aggressive') && traits.has('defensive')) traits.delete(ambition >= 50 ? 'defensive' : 'aggressive');
  // May be empty, when the origin's draw fails and no skill or character figure passes its mark.
  return [...traits].slice(0, maxCount);
}

export function getGeneralTraitRecords(traitIds: readonly string[]): GeneralTrait[] {
  // Ids without a record are dropped, so a trait unknown here adds nothing instead of failing.
  return traitIds.flatMap((id) => GENERAL_TRAITS.find((trait) => trait.id === id) ?? []);
}

export function getGeneralBonuses(general: Pick<General, 'traits' | 'level'> | null | undefined): GeneralBonuses {
  const bonuses: GeneralBonuses = {
    attackBonus: 0,
    defenseBonus: 0,
    speedBonus: 0,
    moraleBonus: 0,
    supplyBonus: 0,
    siegeBonus: 0,
  };
  if (!general) return bonuses;
  for (const trait of getGeneralTraitRecords(general.traits)) {
    // The keys of `bonuses` lead the loop, so a trait's id, name and text are never added.
    for (const key in bonuses) bonuses[key as keyof GeneralBonuses] += trait[key as keyof GeneralBonuses] ?? 0;
  }
  // Level 1 adds nothing. An 'aggressive' general of level 4 has attack 0.12 + 0.06 = 0.18,
  // defense -0.05 + 0.06 = 0.01 and morale 0.03; speed, supply and siege come from traits alone.
  const gained = general.level - 1;
  bonuses.attackBonus += 0.02 * gained;
  bonuses.defenseBonus += 0.02 * gained;
  bonuses.moraleBonus += 0.01 * gained;
  return bonuses;
}

export function addGeneralExperience<T extends General | null | undefined>(general: T, amount: number): T {
  if (!general) return general;
  let { level, experience } = general;
  experience += amount;
  // One gain can lift him several levels, each paid for out of what is left. From level 1 with 80,
  // a gain of 300 makes 380; 100 and then 250 are taken off, which leaves level 3 with 30. At the
  // top level there is no threshold, and experience just piles up.
  for (;;) {
    const threshold = GENERAL_XP_THRESHOLDS[level - 1];
    if (threshold === undefined || experience < threshold) return { ...general, level, experience };
    experience -= threshold;
    level += 1;
  }
}

export function findCorpsGeneral(generals: readonly General[], corpsId: string): General | null {
  return generals.find(({ assignedCorpsId }) => assignedCorpsId === corpsId) ?? null;
}

/** A corps has one general: whoever led it before is free again. */
export function assignGeneralToCorps(generals: readonly General[], generalId: string, corpsId: string): General[] {
  // One pass does both halves: the new general gets the corps and loses any earlier one, and the
  // former leader is freed. The corps' own `generalId` isn't touched here and has to be set by the
  // caller.
  return generals.map((general) => {
    if (general.id === generalId) return { ...general, assignedCorpsId: corpsId };
    return general.assignedCorpsId === corpsId ? { ...general, assignedCorpsId: null } : general;
  });
}

export function unassignGeneral(generals: readonly General[], generalId: string): General[] {
  return generals.map((general) => (general.id === generalId ? { ...general, assignedCorpsId: null } : general));
}

interface Leadership {
  generals: General[];
  militaryCorps: Corps[];
}

/** A general and his corps name each other; a name that leads nowhere any more is taken off. */
export function repairCorpsLinks({ generals, militaryCorps }: Leadership): Leadership {
  // The ids are gathered from the lists as given, so both checks look at the same state.
  const corpsIds = new Set(militaryCorps.map(({ id }) => id));
  const generalIds = new Set(generals.map(({ id }) => id));
  const isLost = ({ assignedCorpsId }: General): boolean => Boolean(assignedCorpsId && !corpsIds.has(assignedCorpsId));
  const isLeaderless = ({ generalId }: Corps): boolean => Boolean(generalId && !generalIds.has(generalId));
  // A list in which every name leads somewhere is returned as the same array, so that sound data
  // doesn't look changed.
  return {
    generals: generals.some(isLost)
      ? generals.map((general) => (isLost(general) ? { ...general, assignedCorpsId: null } : general))
      : generals,
    militaryCorps: militaryCorps.some(isLeaderless)
      ? militaryCorps.map((corps) => (isLeaderless(corps) ? { ...corps, generalId: null } : corps))
      : militaryCorps,
  };
}
