/** How the player should take an approval or a stability of 0 to 100. */
export function getApprovalTone(value: number): 'gain' | 'warn' | 'loss' {
  if (value >= 70) return 'gain';
  return value >= 40 ? 'warn' : 'loss';
}
