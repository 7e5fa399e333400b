/*
 * Lists the treaties in force with one nation and lets the player break them in two steps. The
 * first click only records the type in asked; the confirm button then sends the action. A waiting
 * period after a breach blocks both steps, while any other refusal blocks only the confirmation.
 */
import { useState } from 'react';
import { getDiplomaticRefusal } from '../../actions/diplomacy';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import { getTreatyDebt } from '../../world/diplomacy/treaty-debts';
import type { TreatyType } from '../../world/records';
import { Button } from '../kit/Button';
import { IconButton } from '../kit/IconButton';
import { SectionBox } from '../kit/SectionBox';
import type { NationViewProps } from './nation-view';
import { getBreachWait, getTreatyDisplayName, listTreaties } from './treaties';

/** What binds the nation and the player, and the way out of it. */
export function NationTreatiesSection({ nation, game }: Pick<NationViewProps, 'nation' | 'game'>) {
  const { handleDiplomaticAction } = useGameActions();
  // Holds a treaty type, not a row, so two treaties of one type open their confirmation together.
  const [asked, setAsked] = useState<TreatyType | null>(null);
  const { epoch, daysElapsed: day } = game;
  const treaties = listTreaties(nation, day);
  // Has to stay below the hooks, which must run on every render even when there is nothing to
  // show.
  if (treaties.length === 0) return null;
  const wait = getBreachWait(nation, epoch, day);
  // Names the type alone, as that is all the payload carries, then closes the confirmation.
  const breakTreaty = (treatyType: TreatyType) => {
    handleDiplomaticAction(nation.id, 'break_treaty', { treatyType });
    setAsked(null);
  };
  return (
    <SectionBox title="生效中的条约" icon="ScrollText">
      {wait > 0 && <p className="rounded-md bg-loss/10 px-2 py-1.5 text-loss">{`⏳ 毁约冷却中，剩余 ${wait} 天`}</p>}
      {treaties.map(({ type, daysLeft }, at) => {
        // Takes all treaties of this type together, matching what the action names; rows of one
        // type therefore show the same debt.
        const debt = getTreatyDebt(nation.treaties?.filter((treaty) => treaty.type === type) ?? [], day);
        // The wait comes first, and getDiplomaticRefusal is asked only once it is over. undefined
        // means that nothing stands in the way and enables the confirm button.
        const obstacle =
          wait > 0
            ? `毁约冷却中，剩余 ${wait} 天`
            : getDiplomaticRefusal(game, nation.id, 'break_treaty', { treatyType: type });
        // The first button is disabled only by the wait; another obstacle shows in its tooltip.
        // With a debt, the obstacle also takes the place of the repayment notice.
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: two treaties may be of one kind; a row is its place.
          <div key={at} className="flex min-h-10 flex-wrap items-center gap-2 rounded-md bg-white/3 py-1 pr-1 pl-2">
            <span className="min-w-0 flex-1 truncate text-sm text-parchment">{getTreatyDisplayName(type)}</span>
            <span className="text-caption">{daysLeft === undefined ? '永久' : `剩余 ${daysLeft} 天`}</span>
            {asked === type ? (
              <>
                <Button
                  size="xs"
                  variant="danger"
                  disabled={obstacle !== undefined}
                  title={obstacle}
                  onClick={() => breakTreaty(type)}
                >
                  确认毁约
                </Button>
                <Button size="xs" variant="secondary" onClick={() => setAsked(null)}>
                  取消
                </Button>
              </>
            ) : (
              <IconButton
                compact
                icon="X"
                size={16}
                label="撕毁条约"
                title={obstacle ?? '撕毁条约（将受到严重惩罚）'}
                disabled={wait > 0}
                onClick={() => setAsked(type)}
              />
            )}
            {asked === type && debt > 0 && (
              <p className="w-full text-loss">{obstacle ?? `需退还对方已付的 ${formatNumberShortCN(debt)} 银币`}</p>
            )}
          </div>
        );
      })}
    </SectionBox>
  );
}
