/*
 * Lists a price good by good beside the stock held, then its total in silver, each coloured by
 * whether it is covered. Goods take that from the price's own `missingGoods`, while the total is
 * compared with the silver in store here.
 */
import type { ResourceId } from '../../content/records';
import type { Purchase } from '../../runtime/purchases';
import { useGameValue } from '../../state/use-game-state';
import { formatSilver } from '../kit/format';
import { GoodLabel } from '../kit/GoodLabel';
import { IconLabel } from '../kit/IconLabel';
import { LabelValueRow } from '../kit/LabelValueRow';

/** Of a part of a price: whether the player has it. */
export const toneOfCover = (isCovered: boolean): string => (isCovered ? 'text-gain' : 'text-loss');

/** A price beside what lies in the stores. */
export function PurchaseCost({ price }: { price: Purchase }) {
  const stocks = useGameValue((game) => game.resources);
  return (
    <>
      {(Object.entries(price.cost) as [ResourceId, number][]).map(([id, amount]) => {
        // Rounded down so that a part of a unit does not read as a whole one: 9.8 shows as 9. The
        // colour does not depend on this number.
        const stock = Math.floor(stocks[id] ?? 0);
        return (
          <LabelValueRow
            key={id}
            label={<GoodLabel id={id} />}
            value={`${amount.toLocaleString()} (${stock.toLocaleString()})`}
            valueClass={toneOfCover(!price.missingGoods.includes(id))}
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
        valueClass={toneOfCover((stocks.silver ?? 0) >= price.silver)}
      />
    </>
  );
}
