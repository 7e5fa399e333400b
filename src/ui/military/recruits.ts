import { EPOCHS } from '../../content/epochs';
import type { ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { getMilitaryCapacity, getMilitarySize, quoteRecruits } from '../../runtime/training-orders';
import type { GameState } from '../../state/game-state';
import type { Army, MilitaryUnitType } from '../../war/records';
import { UNIT_IDS, UNIT_TYPES } from '../../war/units';
import { formatSilver } from '../kit/format';

type RecruitGame = Pick<
  GameState,
  'army' | 'militaryQueue' | 'militaryCorps' | 'epoch' | 'buildings' | 'resources' | 'market' | 'modifiers'
>;

const isObsolete = ({ epoch, obsoleteAfterEpochs }: MilitaryUnitType, now: number): boolean =>
  now - epoch > obsoleteAfterEpochs;

/** The kinds of units that the player has or can have. */
export function listUnits(epoch: number, army: Army): MilitaryUnitType[] {
  return UNIT_IDS.map((id) => UNIT_TYPES[id]).filter(
    (unit) => unit.epoch <= epoch && ((army[unit.id] ?? 0) > 0 || !isObsolete(unit, epoch)),
  );
}

export interface RecruitOffer {
  /** Silver for all of them. */
  silver: number;
  /** Whether the treasury holds that much. */
  isPayable: boolean;
  /** Why they can't be had; "": they can. */
  obstacle: string;
}

/** What so many units cost, or why the player can't have them: the recruiting itself asks the same price. */
export function offerRecruits(unit: MilitaryUnitType, count: number, game: RecruitGame): RecruitOffer {
  const answer = quoteRecruits(unit.id, count, game);
  const { cost = {}, silver = 0 } = answer.price ?? {};
  const isPayable = (game.resources.silver ?? 0) >= silver;

  const findObstacle = (): string => {
    if (unit.epoch > game.epoch) return `需要升级到 ${EPOCHS[unit.epoch]?.name}`;
    if (isObsolete(unit, game.epoch)) return '该兵种已淘汰，无法继续招募';
    const lacking = (Object.keys(cost) as ResourceId[]).find((id) => (game.resources[id] ?? 0) < (cost[id] ?? 0));
    if (lacking) return `资源不足：缺少 ${RESOURCES[lacking].name}`;
    if (!isPayable) return `银币不足：需要 ${formatSilver(silver)}`;
    if (answer.ok) return '';
    return `军事容量不足（${getMilitarySize(game)}+${count}/${getMilitaryCapacity(game.buildings)}），需要建造更多兵营`;
  };
  return { silver, isPayable, obstacle: findObstacle() };
}
