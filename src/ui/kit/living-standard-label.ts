import type { LivingLevel } from '../../content/living-levels';

/** A level of living is known by its icon. */
const LABELS: Readonly<Record<string, LivingLevel>> = {
  Skull: '赤贫',
  AlertTriangle: '贫困',
  UtensilsCrossed: '温饱',
  Home: '小康',
  Gem: '富裕',
  Crown: '奢华',
};

export function getLivingStandardLabel(icon: string): string {
  return (Object.hasOwn(LABELS, icon) && LABELS[icon]) || '未知';
}
