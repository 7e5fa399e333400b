/*
 * Tests how stored officials are brought to the present form. Records in order must come back
 * untouched, while those with missing, broken or outdated fields are mended. Most cases take a
 * complete official and spoil one thing, so the expected change has a clear cause.
 */
import { describe, expect, it } from 'vitest';
import { official } from '../../testing/official';
import type { Official } from '../records';
import { normalizeOfficial, normalizeOfficials } from './official';

/**
 * Copies the record without the named fields, as a save from before those fields would look. The
 * cast is needed because the type demands them.
 */
const without = (record: Official, ...fields: (keyof Official)[]): Official =>
  Object.fromEntries(Object.entries(record).filter(([key]) => !fields.includes(key as keyof Official))) as never;

describe('bringing officials up to date', () => {
  it.each([
    ['an ordinary one', official({ loyalty: 30 })],
    ['one who has been ready for a coup for long', official({ loyalty: 0, lowLoyaltyDays: 170 })],
  ])('leaves %s alone', (_name, record) => {
    // `toBe` asks for the very same object, not an equal copy, so a record in order mustn't be
    // rebuilt.
    expect(normalizeOfficial(record, 500)).toBe(record);
  });

  // A missing `investmentProfile` marks the record as old. With it missing, loyalty 0 after 101
  // low days is reset to 50, while 100 days are still believed; the 170 days above stay because
  // that record has its profile.
  it.each([
    [
      'frees one whom an old version left at 0',
      without(official({ loyalty: 0, lowLoyaltyDays: 101 }), 'investmentProfile'),
      { loyalty: 50, lowLoyaltyDays: 0 },
    ],
    [
      'believes the others',
      without(official({ loyalty: 0, lowLoyaltyDays: 100 }), 'investmentProfile'),
      { loyalty: 0, lowLoyaltyDays: 100 },
    ],
    ['gives one without a loyalty some', without(official(), 'loyalty'), { loyalty: 50 }],
    [
      'takes the expected salary for a broken one',
      official({ salary: Number.NaN, baseSalary: 120 }),
      { salary: 120, baseSalary: 120 },
    ],
    [
      'finds the id of an old stance',
      official({ politicalStance: { stanceId: 'taoism' } as never }),
      { politicalStance: 'taoism' },
    ],
  ])('%s', (_name, record, expected) => {
    expect(normalizeOfficial(record, 500)).toMatchObject(expected);
  });

  it('counts the buildings that old saves listed', () => {
    // The second farm has no level and is expected to count as level 0, hence { 0: 1, 1: 1 } for
    // the farms.
    const ownedProperties = [
      { buildingId: 'farm', level: 1 },
      { buildingId: 'farm' },
      { buildingId: 'mine', level: 2 },
    ];
    const managedBuildings = [{ buildingId: 'market' }];
    const stored = { ...without(official(), '_propertySummary'), ownedProperties, managedBuildings };
    const mended = normalizeOfficial(stored);
    expect(mended._propertySummary).toEqual({
      byBuilding: { farm: 2, mine: 1 },
      byBuildingLevel: { farm: { 0: 1, 1: 1 }, mine: { 2: 1 } },
      totalCount: 3,
    });
    expect(mended._managedSummary).toEqual({ byBuilding: { market: 1 }, totalCount: 1 });
    // Once counted, the old list must be gone from the record.
    expect(mended).not.toHaveProperty('ownedProperties');
  });

  it('hands the policy that once held for all to those without one', () => {
    const records = [without(official(), 'propertyPolicy'), official()];
    const policies = (policy?: 'high_salary') =>
      normalizeOfficials(records, 0, policy).map((each) => each.propertyPolicy);
    // Only the first record lacks a policy and takes the common one; the second keeps its own
    // 'private'.
    expect(policies('high_salary')).toEqual(['high_salary', 'private']);
    expect(policies()).toEqual(['private', 'private']);
    // Something that isn't a list gives an empty one instead of an error.
    expect(normalizeOfficials('nothing' as never)).toEqual([]);
  });
});
