/*
 * Pins down that copyNation drops no field and that the war records of a copy are its own.
 */
import { expect, it } from 'vitest';
import { nation } from '../testing/nation';
import { copyNation } from './nation-copy';

it('keeps what it doesn’t know, however many fields there are', () => {
  // Taking one usual field out and putting an unknown one in leaves the number of fields as it
  // was, so a check by count alone wouldn't notice.
  const { isAnnexed: _, ...rest } = copyNation(nation({ wealth: 700 }));
  const loaded = { ...rest, fromAnotherVersion: 5 } as unknown as ReturnType<typeof nation>;
  expect(copyNation(loaded)).toMatchObject({ wealth: 700, fromAnotherVersion: 5 });
  expect(copyNation(copyNation(loaded))).toMatchObject({ fromAnotherVersion: 5 });
});

it('lets the day write into wars without changing those of the day before', () => {
  const before = nation({ foreignWars: { rome: { isAtWar: true, warScore: 3 } } });
  const copy = copyNation(before);
  copy.foreignWars!.rome!.warScore = 9;
  expect(before.foreignWars?.rome?.warScore).toBe(3);
});
