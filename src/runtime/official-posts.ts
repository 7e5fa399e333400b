import { MINISTER_ROLES } from '../government/officials/ministers';
import type { GameEdit } from './game-edit';

/** Whoever leaves the administration, however he goes, leaves his ministry and his corps behind. */
export function leavePosts(edit: GameEdit, officialId: string): void {
  const posts = { ...edit.game.ministerAssignments };
  for (const post of MINISTER_ROLES) if (posts[post] === officialId) posts[post] = null;
  edit.set({ ministerAssignments: posts });
  detachOfficialGenerals(edit, officialId);
}

/** The generals that an official has served as are gone; their corps wait for another one. */
function detachOfficialGenerals(edit: GameEdit, officialId: string): void {
  const { generals, militaryCorps } = edit.game;
  const gone = new Set(generals.filter((general) => general.officialId === officialId).map(({ id }) => id));
  if (gone.size === 0) return;
  edit.set({
    generals: generals.filter(({ id }) => !gone.has(id)),
    militaryCorps: militaryCorps.map((corps) =>
      corps.generalId && gone.has(corps.generalId) ? { ...corps, generalId: null } : corps,
    ),
  });
}
