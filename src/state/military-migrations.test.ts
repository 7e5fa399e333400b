/*
 * Checks that restoreMilitary makes the corps, generals, fronts and battles of a save agree with
 * one another. The builders at the top make records whose ids fit together: one corps of the
 * player and one of the enemy stand on the same front and fight one battle there. The restore
 * helper puts them into a complete save, and a list that a test passes in replaces the default one
 * whole. Corps are then looked up by id or filtered by side, since restoring puts the player's
 * first and may raise new ones.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { nation } from '../testing/nation';
import { createEngagement } from '../war/engagements';
import { createWarFront } from '../war/fronts';
import type { Corps, Engagement, General, WarFront } from '../war/records';
import type { Nation } from '../world/records';
import { type RestoredMilitary, restoreMilitary } from './military-migrations';
import type { SavePayload } from './save-format';

/**
 * Without isAI the corps counts as the player's own. Its assignedFrontId is the id that the front
 * builder sets.
 */
const corps = (id: string, fields: Partial<Corps> = {}): Corps => ({
  id,
  name: id,
  units: { militia: 20 },
  generalId: null,
  assignedFrontId: 'front',
  frontTask: 'guard',
  status: 'deployed',
  morale: 80,
  ...fields,
});
/**
 * Both fields matter: manFront takes a corps for the enemy's when isAI is set and nationId is that
 * of the nation on the other side of the front.
 */
const enemyCorps = (id: string, fields: Partial<Corps> = {}): Corps =>
  corps(id, { isAI: true, nationId: 'dawn_tribe', ...fields });
const general = (id: string, fields: Partial<General> = {}): General => ({
  id,
  name: id,
  level: 1,
  experience: 0,
  traits: [],
  assignedCorpsId: null,
  ...fields,
});
/**
 * The fixed id lets corps and battle point to this front. The nation is the attacker and the
 * player the defender.
 */
const front = (fields: Partial<WarFront> = {}): WarFront => ({
  ...createWarFront('dawn_tribe', 'player', 1),
  id: 'front',
  ...fields,
});
/**
 * The sides carry the corps ids "enemy" and "own", so the battle is dropped as soon as a test
 * leaves one of them off the front.
 */
const battle = (fields: Partial<Engagement> = {}): Engagement => ({
  ...(createEngagement({
    front: front(),
    attackerCorps: enemyCorps('enemy'),
    defenderCorps: corps('own'),
    engagementType: 'assault',
    currentDay: 88,
    epoch: 1,
  } as never) as Engagement),
  id: 'battle',
  frontId: 'front',
  ...fields,
});

const enemy = nation({ isAtWar: true, population: 100_000 });
/** A war with one nation, on one front, of which a test names what differs. */
const restore = (save: SavePayload = {}, nations: Nation[] = [enemy]): RestoredMilitary =>
  restoreMilitary(
    {
      daysElapsed: 90,
      epoch: 1,
      militaryCorps: [corps('own'), enemyCorps('enemy')],
      activeFronts: [front()],
      activeBattles: [battle()],
      ...save,
    },
    nations,
  );
const find = <T extends { id: string }>(list: readonly T[], id: string): T | undefined =>
  list.find((entry) => entry.id === id);

let warn: ReturnType<typeof vi.spyOn>;
// Vitest runs the returned function after the test, so console.warn is put back and no recorded
// call leaks into the next test.
beforeEach(() => {
  warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  return () => vi.restoreAllMocks();
});

describe('a war in a save', () => {
  // Both corps are saved as "deployed", so "in_combat" can only come from the battle that was
  // kept.
  it('goes on where it stood', () => {
    const { activeFronts, activeBattles, militaryCorps } = restore();
    expect(activeBattles.map(({ id }) => id)).toEqual(['battle']);
    expect(activeFronts).toMatchObject([{ status: 'active', activeBattleId: 'battle' }]);
    expect(activeFronts[0]?.assignedCorps).toMatchObject({ attacker: ['enemy'], defender: ['own'] });
    expect([find(militaryCorps, 'own')?.status, find(militaryCorps, 'enemy')?.status]).toEqual([
      'in_combat',
      'in_combat',
    ]);
  });

  // toMatchObject compares the length of an array too: one expected front proves that the rebels
  // got none although they are at war.
  it('has a front from the day of the save on when it had none; rebels fight without one', () => {
    const rebels = nation({ id: 'rebel_1', isRebelNation: true, isAtWar: true });
    const { activeFronts } = restore({ activeFronts: [] }, [enemy, rebels]);
    expect(activeFronts).toMatchObject([
      { status: 'active', attackerId: 'dawn_tribe', defenderId: 'player', createdDay: 90, startDay: 90 },
    ]);
  });

  // The front stays in the list as collapsed, so the player's corps keeps its place there. It is
  // "deployed" again because the battle goes when its front is no longer active.
  it('is over when the nation has made peace or is gone', () => {
    for (const nations of [[{ ...enemy, isAtWar: false }], []]) {
      const { activeFronts, activeBattles, militaryCorps } = restore({}, nations);
      expect(activeFronts).toMatchObject([{ status: 'collapsed', activeBattleId: null }]);
      expect(activeBattles).toEqual([]);
      expect(find(militaryCorps, 'own')).toMatchObject({ assignedFrontId: 'front', status: 'deployed' });
    }
  });

  // At least one corps is sent, but how many is up to planAIFrontPosture, so the front's list is
  // compared with the corps that went, not with a fixed number.
  it('finds the enemy’s free troops on a front that he had left empty', () => {
    const free = ['a', 'b'].map((id) => enemyCorps(id, { assignedFrontId: null }));
    const { activeFronts, militaryCorps } = restore({ militaryCorps: [corps('own'), ...free] });
    const sent = militaryCorps.filter(({ isAI, assignedFrontId }) => isAI && assignedFrontId === 'front');
    expect(sent.length).toBeGreaterThan(0);
    expect(activeFronts[0]?.assignedCorps.attacker).toEqual(sent.map(({ id }) => id));
  });
});

// Each row breaks one condition for a battle to go on. A corps without soldiers first loses its
// front in restoreArmies and then fails like one that stands elsewhere.
it.each<[string, SavePayload]>([
  ['has ended', { activeBattles: [battle({ status: 'ended' })] }],
  ['has a result', { activeBattles: [battle({ result: { finalized: true } as never })] }],
  ['has lasted its days', { activeBattles: [battle({ currentRound: 999 })] }],
  ['lacks a side', { activeBattles: [{ ...battle(), attacker: null } as never] }],
  [
    'has a side that stands elsewhere',
    { militaryCorps: [corps('own', { assignedFrontId: null }), enemyCorps('enemy')] },
  ],
  ['has a side without soldiers', { militaryCorps: [corps('own', { units: { militia: 0 } }), enemyCorps('enemy')] }],
])('a battle does not go on that %s', (_case, save) => {
  const { activeBattles, activeFronts, militaryCorps } = restore(save);
  expect(activeBattles).toEqual([]);
  expect(activeFronts[0]?.activeBattleId).toBeNull();
  expect(militaryCorps.some(({ status }) => status === 'in_combat')).toBe(false);
});

describe('armies in a save', () => {
  // "old" stays because a general without an officialId has no official who could leave, while the
  // record without an id is dropped. A count of -4 militia leaves no units, so the player's corps
  // "empty" is taken off the front and idles with its general.
  it('lose generals whose official has left, and the enemy’s corps without soldiers; the player’s wait for new ones', () => {
    const { militaryCorps, generals } = restore({
      officials: [{ id: 'off_1' }] as never,
      generals: [
        general('kept', { officialId: 'off_1', assignedCorpsId: 'empty' }),
        general('gone', { officialId: 'off_2', assignedCorpsId: 'own' }),
        general('old'),
        {} as never,
      ],
      militaryCorps: [
        corps('own', { generalId: 'gone' }),
        corps('empty', { units: { militia: -4 }, generalId: 'kept' }),
        enemyCorps('beaten', { units: {} }),
        null as never,
      ],
    });
    // Once "beaten" is dropped, its nation has no corps and may be given a new army. The filter
    // keeps such corps out of the comparison.
    expect(militaryCorps.filter(({ isAI }) => !isAI)).toMatchObject([
      { id: 'own', generalId: null },
      { id: 'empty', generalId: 'kept', assignedFrontId: null, status: 'idle' },
    ]);
    expect(find(militaryCorps, 'empty')?.units).toEqual({});
    expect(find(militaryCorps, 'beaten')).toBeUndefined();
    expect(generals.filter(({ isAI }) => !isAI)).toMatchObject([
      { id: 'kept', assignedCorpsId: 'empty' },
      { id: 'old' },
    ]);
  });

  // 1 + 900 + 1 corps make 902, and the player's stands last in the save. It survives the cut
  // because his corps are moved to the front before the list is shortened; "enemy" survives as the
  // first of the others, without which the battle would be lost.
  it('keep the player’s corps, with their generals and battles, beside hundreds of others', () => {
    const others = Array.from({ length: 900 }, (_, at) => corps(`ai_${at}`, { isAI: true, nationId: 'stone_clan' }));
    const { militaryCorps, activeBattles } = restore({
      generals: [general('leader')],
      militaryCorps: [enemyCorps('enemy'), ...others, corps('own', { generalId: 'leader' })],
    });
    expect(warn).toHaveBeenCalledWith('[Save Migration] militaryCorps too large (902), truncating to 800.');
    expect(find(militaryCorps, 'own')).toMatchObject({ generalId: 'leader', status: 'in_combat' });
    expect(activeBattles).toHaveLength(1);
  });
});
