/*
 * Builds the buttons for dealing with one nation, each with its texts and, where it is barred, the
 * reason in place of its description. Reasons come from cooldowns, the era of the first treaties,
 * a shared alliance and the general diplomatic check; the first one found is shown. The list is
 * worked out from the game state, and acting on a click is left to whoever draws the buttons.
 */
import { getRemainingCooldown } from '../../actions/cooldowns';
import { getDiplomaticRefusal } from '../../actions/diplomacy';
import { getSilver } from '../../actions/diplomatic-verb';
import { findSharedAlliance, getPeaceDebt } from '../../actions/war-declaration';
import { EPOCHS } from '../../content/epochs';
import type { GameState } from '../../state/game-state';
import { DIPLOMACY_ERA_UNLOCK } from '../../world/diplomacy/config';
import { calculateGiftCost, calculateProvokeCost } from '../../world/diplomacy/gift-costs';
import type { Nation } from '../../world/records';
import type { DiplomaticActionButtonProps } from './DiplomaticActionButton';

export type NationActionId = 'gift' | 'negotiate' | 'insult' | 'provoke' | 'peace' | 'war';

/** The era of the first treaties: before it there is nothing to talk about. */
const FIRST_TALKS = DIPLOMACY_ERA_UNLOCK.economy.multi_round_negotiation.minEra;

/**
 * `onClick` is left out: the caller has to add it and can tell the actions apart by `id`.
 */
type NationAction = Omit<DiplomaticActionButtonProps, 'onClick'> & { id: NationActionId };

/**
 * 12,345 becomes 1.2万, while 9,999 is written in full.
 */
export const formatActionCost = (silver: number): string =>
  `银币 ${silver >= 10_000 ? `${(silver / 10_000).toFixed(1)}万` : Math.round(silver)}`;

/** What the player can do toward a nation today, and what keeps him from the rest. */
export function listNationActions(game: GameState, nation: Nation): NationAction[] {
  const { id } = nation;
  const debt = getPeaceDebt(nation, game.daysElapsed);
  // The cooldown is asked first, so its message with the days left wins over other refusals.
  const getRefusal = (verb: 'gift' | 'insult' | 'provoke' | 'negotiate_treaty' | 'peace'): string | undefined => {
    const days = getRemainingCooldown(game, nation, verb);
    return days > 0 ? `冷却中，还需 ${days} 天` : getDiplomaticRefusal(game, id, verb);
  };
  // `undefined` means that nothing stands in the way; a reason both replaces the description and
  // disables the button.
  const offer = (refusal: string | undefined, desc: string) => ({
    desc: refusal ?? desc,
    disabled: refusal !== undefined,
  });
  // The last entry depends on `isAtWar`, so peace and war are never offered together. For talks
  // the era is checked before the cooldown. The silver owed from a former peace is mentioned only
  // if there is some and war is not refused.
  return [
    {
      id: 'gift',
      title: '赠礼',
      icon: 'Gift',
      tone: 'gain',
      cost: formatActionCost(calculateGiftCost(getSilver(game), nation.wealth)),
      ...offer(getRefusal('gift'), '提升关系 (+10)，需要银币。'),
    },
    {
      id: 'negotiate',
      title: '外交谈判',
      icon: 'ScrollText',
      tone: 'info',
      ...offer(
        game.epoch < FIRST_TALKS ? `未解锁：需要进入${EPOCHS[FIRST_TALKS]?.name}` : getRefusal('negotiate_treaty'),
        '谈判条约、贸易协定等。',
      ),
    },
    {
      id: 'insult',
      title: '侮辱',
      icon: 'MessageSquareWarning',
      tone: 'warn',
      ...offer(getRefusal('insult'), '大幅降低关系，可能激怒对方。'),
    },
    {
      id: 'provoke',
      title: '挑拨',
      icon: 'Skull',
      tone: 'warn',
      cost: formatActionCost(calculateProvokeCost(getSilver(game), nation.wealth)),
      ...offer(getRefusal('provoke'), '消耗银币离间其与其他国家的关系。'),
    },
    nation.isAtWar
      ? {
          id: 'peace',
          title: '求和',
          icon: 'Flag',
          tone: 'gold',
          ...offer(getRefusal('peace'), '尝试通过谈判结束战争。'),
        }
      : {
          id: 'war',
          title: '宣战',
          icon: 'Swords',
          tone: 'loss',
          cost: '声誉/关系',
          ...offer(
            getWarRefusal(game, id),
            `开启战争！这将导致声誉受损和贸易中断。${debt > 0 ? `需退还对方为和平所付的${formatActionCost(debt)}。` : ''}`,
          ),
        },
  ];
}

/**
 * The alliance is looked for before the general check, so that the player reads which one to
 * leave. Unlike the other verbs, war gets no cooldown message here.
 */
function getWarRefusal(game: GameState, nationId: string): string | undefined {
  const alliance = findSharedAlliance(game, nationId);
  if (alliance) return `无法宣战：同属军事组织 ${alliance.name}，需先退出。`;
  return getDiplomaticRefusal(game, nationId, 'declare_war');
}
