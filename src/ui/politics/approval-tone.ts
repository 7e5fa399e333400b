/** How the player should take an approval or a stability of 0 to 100, as he reads it: 39.6 stands there as 40. */
export function getApprovalTone(value: number): 'gain' | 'warn' | 'loss' {
  const shown = Math.round(value);
  if (shown >= 70) return 'gain';
  return shown >= 40 ? 'warn' : 'loss';
}
