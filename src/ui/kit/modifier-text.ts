type ModifierType = 'percent' | 'flat';

/** The modifiers with a name of their own, in the order in which they are read. */
export const MODIFIER_LABELS: Readonly<Record<string, { label: string; type: ModifierType }>> = {
  production: { label: '基础生产', type: 'percent' },
  gatherBonus: { label: '采集产出', type: 'percent' },
  industryBonus: { label: '工业产出', type: 'percent' },
  // In points of the scale from 0 to 100.
  stability: { label: '稳定度', type: 'flat' },
  taxIncome: { label: '税收加成', type: 'percent' },
  militaryPower: { label: '军事力量', type: 'percent' },
  cultureBonus: { label: '文化产出', type: 'percent' },
  scienceBonus: { label: '科研产出', type: 'percent' },
};

/** What a modifier record says about itself, not what it does. */
const DESCRIPTIVE = new Set(['desc', 'class', 'source', 'name', 'description', 'duration']);

export function formatModifierValue(value: number, type: ModifierType): string {
  const sign = value > 0 ? '+' : '';
  return type === 'flat' ? `${sign}${Number(value.toFixed(2))}` : `${sign}${(value * 100).toFixed(0)}%`;
}

/** One line for each effect of a modifier record: 税收加成 +5%. */
export function formatModifierList(modifiers: object = {}): string[] {
  const values = Object.entries(modifiers).filter(
    (entry): entry is [string, number] => typeof entry[1] === 'number' && entry[1] !== 0,
  );
  const named = new Map(values);
  return [
    ...Object.entries(MODIFIER_LABELS).flatMap(([key, { label, type }]) => {
      const value = named.get(key);
      return value === undefined ? [] : [`${label} ${formatModifierValue(value, type)}`];
    }),
    ...values
      .filter(([key]) => !Object.hasOwn(MODIFIER_LABELS, key) && !DESCRIPTIVE.has(key))
      .map(([key, value]) => `${key} ${formatModifierValue(value, 'flat')}`),
  ];
}
