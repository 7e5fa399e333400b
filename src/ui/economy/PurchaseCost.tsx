import type { ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import type { Purchase } from '../../runtime/purchases';
import { useGameValue } from '../../state/use-game-state';
import { formatSilver } from '../kit/format';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';

const toneOf = (isCovered: boolean): string => (isCovered ? 'text-gain' : 'text-loss');

/** A price beside what lies in the stores. */
export function PurchaseCost({ price }: { price: Purchase }) {
  const stocks = useGameValue((game) => game.resources);
  return (
    <>
      {(Object.entries(price.cost) as [ResourceId, number][]).map(([id, amount]) => {
        const { name, icon, color } = RESOURCES[id];
        const stock = Math.floor(stocks[id] ?? 0);
        return (
          <LabelValueRow
            key={id}
            label={
              <IconLabel icon={icon} color={color}>
                {name}
              </IconLabel>
            }
            value={`${amount.toLocaleString()} (${stock.toLocaleString()})`}
            valueClass={toneOf(!price.missingGoods.includes(id))}
          />
        );
      })}
      <LabelValueRow
        label={
          <IconLabel icon="Coins" color="text-gold">
            总计
          </IconLabel>
        }
        value={formatSilver(price.silver)}
        valueClass={toneOf((stocks.silver ?? 0) >= price.silver)}
      />
    </>
  );
}
