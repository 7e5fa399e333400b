/**
 * Lists a raid's losses in brackets, in the order of this table; absent, zero or non-numeric
 * values fail the comparison with 0 and are left out.
 */
const RAID_LOSSES = [
  ['foodLoss', '粮食'],
  ['silverLoss', '银币'],
  ['woodLoss', '木材'],
  ['popLoss', '人口'],
] as const;

type Raid = { readonly [Loss in (typeof RAID_LOSSES)[number][0]]?: unknown };

/** "（粮食-120、人口-3）"; nothing for a raid that cost nothing. */
export function formatRaidLosses(raid: Raid, minus = '-', separator = '、'): string {
  const parts = RAID_LOSSES.filter(([key]) => Number(raid[key]) > 0).map(
    ([key, name]) => `${name}${minus}${raid[key]}`,
  );
  return parts.length > 0 ? `（${parts.join(separator)}）` : '';
}
