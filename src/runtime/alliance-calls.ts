import { MAX_CONCURRENT_PLAYER_WARS } from '../war/ai/declarations';
import { getMilitaryAllies } from '../war/alliances';
import type { Nation } from '../world/records';
import type { GameEdit } from './game-edit';
import { openFrontAgainstPlayer } from './war-runtime';

/** Whether the player fights so many nations that no other one attacks him. */
export const isOverwhelmed = (nations: readonly Nation[]): boolean =>
  countPlayerWars(nations) >= MAX_CONCURRENT_PLAYER_WARS;

const countPlayerWars = (nations: readonly Nation[]): number =>
  nations.filter(({ isAtWar, isRebelNation }) => isAtWar && !isRebelNation).length;

/**
 * A nation has gone to war with the player: its allies join while the player isn't overwhelmed,
 * the player's allies fight all of them, and whoever is allied to both stays out.
 */
export function callAllies(edit: GameEdit, enemy: Nation): void {
  const { organizations } = edit.game.diplomacyOrganizations;
  const enemyAllies = new Set(getMilitaryAllies(enemy.id, organizations));
  const ownAllies = new Set(getMilitaryAllies('player', organizations));
  const nations = edit.game.nations.slice();
  const canJoin = ({ id, isAtWar, vassalOf }: Nation): boolean =>
    id !== enemy.id && !isAtWar && vassalOf !== 'player' && !(enemyAllies.has(id) && ownAllies.has(id));

  const enemies = new Set([enemy.id]);
  let wars = countPlayerWars(nations);
  for (const [index, nation] of nations.entries()) {
    if (!enemyAllies.has(nation.id) || !canJoin(nation)) continue;
    if (wars >= MAX_CONCURRENT_PLAYER_WARS) {
      edit.log(`[盟友观望] ${nation.name} 虽为 ${enemy.name} 的盟友，但选择暂时观望。`);
      continue;
    }
    wars += 1;
    enemies.add(nation.id);
    nations[index] = { ...nation, isAtWar: true, warStartDay: edit.day, warDuration: 0, relation: 0 };
    edit.log(`[盟友参战] ${nation.name} 作为 ${enemy.name} 的盟友，对你宣战。`);
  }

  const helpers = new Set<string>();
  for (const nation of nations) {
    if (ownAllies.has(nation.id) && canJoin(nation)) {
      helpers.add(nation.id);
      edit.log(`[盟友支援] 你的盟友 ${nation.name} 响应号召，对 ${enemy.name} 及其盟友宣战。`);
    } else if (ownAllies.has(nation.id) && enemyAllies.has(nation.id)) {
      edit.log(`[中立] ${nation.name} 同时是你与 ${enemy.name} 的盟友，选择保持中立。`);
    }
  }
  edit.set({
    nations: nations.map((nation) => {
      const opponents = enemies.has(nation.id) ? helpers : helpers.has(nation.id) ? enemies : undefined;
      if (!opponents) return nation;
      return { ...nation, foreignWars: startForeignWars(nation, [...opponents], { warStartDay: edit.day }) };
    }),
  });
  for (const nation of edit.game.nations) if (enemies.has(nation.id)) openFrontAgainstPlayer(edit, nation);
}

/** Wars with other nations; one that is being fought already goes on as it is. */
export function startForeignWars(
  { foreignWars }: Nation,
  enemyIds: readonly string[],
  start: Partial<NonNullable<Nation['foreignWars']>[string]>,
): Nation['foreignWars'] {
  const started = enemyIds.filter((id) => !foreignWars?.[id]?.isAtWar);
  if (started.length === 0) return foreignWars;
  const war = { isAtWar: true, warScore: 0, ...start };
  return { ...foreignWars, ...Object.fromEntries(started.map((id) => [id, { ...war }])) };
}
