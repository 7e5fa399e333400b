/*
 * Holds the military doctrines of computer nations and picks one for each nation. A doctrine set
 * on the nation wins over the choice by aggression and epoch. Front planning takes the task list
 * from it when the posture is balanced, and the allocation of corps uses its id to adjust
 * priorities.
 */
import type { ResourceId } from '../../content/records';
import type { Nation } from '../../world/records';
import type { MilitaryDoctrine, MilitaryDoctrineId } from '../records';

/** The most corps that a computer nation keeps. */
export const AI_CORPS_TARGET_MAX = 12;

export const AI_MILITARY_DOCTRINES: Readonly<Record<MilitaryDoctrineId, MilitaryDoctrine>> = {
  line_breaker: {
    id: 'line_breaker',
    name: '突破学说',
    preferredPosture: 'offensive',
    preferredTasks: ['assault', 'assault', 'reserve', 'raid'],
    techTags: ['冷兵器训练', '参谋组织'],
  },
  siege_attrition: {
    id: 'siege_attrition',
    name: '消耗学说',
    preferredPosture: 'attrition',
    preferredTasks: ['guard', 'guard', 'reserve', 'raid'],
    techTags: ['工兵筑垒', '辎重体系'],
  },
  deep_raid: {
    id: 'deep_raid',
    name: '破袭学说',
    preferredPosture: 'raid',
    preferredTasks: ['raid', 'assault', 'reserve', 'guard'],
    techTags: ['机动侦察', '补给破坏'],
  },
  balanced_command: {
    id: 'balanced_command',
    name: '均衡学说',
    preferredPosture: 'balanced',
    preferredTasks: ['assault', 'guard', 'reserve', 'raid'],
    techTags: ['参谋组织'],
  },
};

/**
 * An aggression of 0.8 gives `line_breaker` from epoch 5 on and `deep_raid` before. Values from
 * 0.25 to 0.6 give `balanced_command`, as does a missing one, which counts as 0.3.
 */
export function chooseAIDoctrine({ aggression = 0.3 }: Pick<Nation, 'aggression'>, epoch = 0): MilitaryDoctrine {
  if (epoch >= 5 && aggression > 0.7) return AI_MILITARY_DOCTRINES.line_breaker;
  if (aggression < 0.25) return AI_MILITARY_DOCTRINES.siege_attrition;
  return aggression > 0.6 ? AI_MILITARY_DOCTRINES.deep_raid : AI_MILITARY_DOCTRINES.balanced_command;
}

/** The doctrine that a nation's profile names, or the one that fits its temper. */
export function getNationDoctrine(nation: Pick<Nation, 'aggression' | 'military'>, epoch = 0): MilitaryDoctrine {
  const id = nation.military?.doctrine;
  // An unknown id falls through to the choice by temper; `Object.hasOwn` also keeps inherited
  // names such as `toString` from matching.
  return id && Object.hasOwn(AI_MILITARY_DOCTRINES, id) ? AI_MILITARY_DOCTRINES[id] : chooseAIDoctrine(nation, epoch);
}

/** What an army of the era shoots with. */
export function getAmmunitionResource(epoch = 0): ResourceId {
  if (epoch >= 5) return 'ammunition';
  return epoch >= 4 ? 'gunpowder' : 'wood';
}
