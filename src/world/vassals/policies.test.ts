/*
 * Checks the rules by which the player gains, rules, calls up and releases vassals. Table rows
 * change a few fields of a prepared nation and expect an exact result or refusal text, so the
 * wording of the messages is held fixed too. Several limits are tried on both sides, such as
 * relation 70 against 69 or a purse one silver short of the cost.
 */
import { describe, expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import type { Nation, VassalPolicy, VassalType } from '../records';
import {
  adjustVassalPolicy,
  canEstablishVassal,
  canVassalPerformDiplomacy,
  establishVassalRelation,
  releaseVassal,
  requestWarParticipation,
  requiresVassalDiplomacyApproval,
} from './policies';

/**
 * Later fields win, so a test can override even the overlord or the type.
 */
const vassal = (fields: Partial<Nation> = {}) => nation({ vassalOf: 'player', vassalType: 'vassal', ...fields });

describe('a nation becomes a vassal', () => {
  it.each<[string, VassalType, Partial<Nation>, object, string | null]>([
    ['a friend of a strong player', 'vassal', { relation: 70 }, {}, null],
    ['not before the feudal age', 'vassal', { relation: 70 }, { epoch: 2 }, '需要时代 3（封建时代）解锁'],
    ['never as a colony', 'colony', { relation: 100 }, { epoch: 8 }, '需要时代 3（封建时代）解锁'],
    ['not as a constructor', 'constructor' as VassalType, {}, {}, '无效的附庸类型'],
    ['not twice', 'vassal', { vassalOf: 'other' }, {}, '该国已是附庸国'],
    [
      'not as the sixth one in peace',
      'vassal',
      { relation: 100 },
      { vassalCount: 5 },
      '附庸数量过多，无法和平附庸（上限5）',
    ],
    ['not when it is cool', 'vassal', { relation: 69 }, {}, '关系不足（需要 70）'],
    ['not when it is strong', 'vassal', { relation: 70, militaryStrength: 3 }, {}, '对方军事力量过强'],
    ['when the player is far stronger', 'vassal', { relation: 70, militaryStrength: 3 }, { playerMilitary: 6 }, null],
    ['after a great victory', 'vassal', { isAtWar: true, relation: 0 }, { warScore: 800 }, null],
    ['not after a defeat', 'vassal', { isAtWar: true }, { warScore: -900 }, '战争分数不足（需要 800）'],
  ])('%s', (_, type, fields, context, reason) => {
    // A row's context overrides era 3, an army of 1 and an even war. Strength 3 against an army of
    // 1 is refused, as the ratio is over 0.5; against 6 it is exactly 0.5, which still passes.
    const answer = canEstablishVassal(nation(fields), type, { epoch: 3, playerMilitary: 1, warScore: 0, ...context });
    expect(answer).toEqual({ canEstablish: reason === null, reason });
  });

  // The price stays at 800 up to two vassals, then follows 800 + 400 * log2(count - 1): three give
  // 1200, four 1433. Thirty would give 2743 and are held at 2500.
  it.each([
    [2, 800],
    [3, 1200],
    [4, 1433],
    [30, 2500],
  ])('beside %d others for a war score of %d', (vassalCount, price) => {
    const answer = (warScore: number) =>
      canEstablishVassal(nation({ isAtWar: true }), 'vassal', { epoch: 3, playerMilitary: 1, warScore, vassalCount });
    // The price itself is enough; one point less is refused.
    expect(answer(price).canEstablish).toBe(true);
    expect(answer(price - 1).reason).toBe(`战争分数不足（需要 ${price}）`);
  });

  it('with tribute, a society and mild policies', () => {
    const made = establishVassalRelation(nation({ isAtWar: true, warScore: 900 }), 'vassal', 3);
    expect(made).toMatchObject({ vassalOf: 'player', tributeRate: 0.1, isAtWar: false, warScore: 0 });
    expect(made.socialStructure?.elites.satisfaction).toBeGreaterThan(0);
    expect(made.vassalPolicy).toMatchObject({
      labor: 'standard',
      tradePolicy: 'preferential',
      governance: 'autonomous',
    });
    // Too early an era throws here, while canEstablishVassal answers the same case with a reason.
    expect(() => establishVassalRelation(nation(), 'vassal', 2)).toThrow('尚未解锁');
  });
});

it.each<[object, Partial<Nation>]>([
  [{ tributeRate: 0.5 }, { tributeRate: 0.15000000000000002 }],
  [{ tributeRate: 0 }, { tributeRate: 0.05 }],
  [{ labor: 'serfdom' }, { vassalPolicy: { labor: 'standard' } }],
  [{ labor: 'slavery' }, { vassalPolicy: { labor: 'slavery' } }],
  [{ controlMeasures: { garrison: true } }, { vassalPolicy: { controlMeasures: { governor: true, garrison: true } } }],
])('takes over %o as far as it is allowed', (changes, after) => {
  // The usual tribute of this type is 0.1, so a new rate is held between 0.05 and 0.15. The
  // governor set here has to survive when just the garrison changes.
  const before = vassal({ tributeRate: 0.1, vassalPolicy: { labor: 'standard', controlMeasures: { governor: true } } });
  expect(adjustVassalPolicy(before, changes)).toMatchObject(after);
});

it('lets a vassal go as a friend, or not', () => {
  // A friendly release adds 20, so 90 is held at 100; any other reason takes 30, and 0 stays 0.
  expect(releaseVassal(vassal({ relation: 90 }))).toMatchObject({ vassalOf: null, tributeRate: 0, relation: 100 });
  expect(releaseVassal(vassal({ relation: 0 }), 'rebellion').relation).toBe(0);
});

it.each<[VassalPolicy, string[], boolean]>([
  [{}, ['treaty', 'trade'], true],
  [{ diplomaticControl: 'autonomous', tradePolicy: 'exclusive' }, ['alliance', 'treaty'], false],
  [{ diplomaticControl: 'puppet' }, ['trade'], true],
])('under %o it may act on its own in %o', (vassalPolicy, allowed, asks) => {
  const ruled = vassal({ vassalPolicy });
  // Where the policy says nothing, guided control and preferential trade apply, and of the three
  // just the alliance is refused.
  const free = ['alliance', 'treaty', 'trade'].filter((kind) => canVassalPerformDiplomacy(ruled, kind).allowed);
  expect(free).toEqual(allowed);
  expect(requiresVassalDiplomacyApproval(ruled)).toBe(asks);
});

it.each<[string, Partial<Nation>, number, string]>([
  ['too poor', {}, 1733, '资金不足，需要 1734 银币'],
  ['disliked', { relation: 0 }, 5000, '关系过低，拒绝参战'],
  ['not needed', { vassalPolicy: { military: 'auto_join' } }, 5000, '该附庸国会自动参战，无需手动征召'],
  ['not allowed', { vassalPolicy: { military: 'autonomous' } }, 5000, '当前军事政策(自主参战)不允许战争征召'],
  ['agreed', {}, 1734, '曙光部落 同意参战，花费 1734 银币。'],
])('calls to arms: %s', (_, fields, silver, message) => {
  // A wealth of 12,345 makes the call cost 500 + 1234 = 1734 silver, so 1733 is one short. The
  // other refusals get 5000, so that money can't be their cause.
  expect(requestWarParticipation(vassal({ wealth: 12_345, ...fields }), null, silver).message).toBe(message);
});
