/*
 * Switches decrees on and off and fills the ministers' posts. The actions for ministers take plain
 * strings, check them against the known posts, and quietly do nothing if they don't fit. Changes
 * go through updater functions that build new values from the ones the store hands them, and the
 * actions for ministers then add a line to the log.
 */
import { getDecreeCatalog } from '../government/decrees';
import { AUTO_EXPANSION_MINISTER_ROLES, MINISTER_ROLES, MINISTER_TITLES } from '../government/officials/ministers';
import type { BuilderPost, MinisterAssignments, MinisterPost } from '../government/records';
import * as analytics from '../platform/analytics';
import type { GameStore } from '../state/game-store';

/**
 * The list is widened to strings because `includes` on the narrower type wouldn't accept any
 * string. Past this check the compiler treats `post` as a known post.
 */
const isPost = (post: string): post is MinisterPost => (MINISTER_ROLES as readonly string[]).includes(post);

function fillPosts(assignments: Partial<MinisterAssignments>): MinisterAssignments {
  // Posts missing from the partial record become null. The result is a new object, so
  // `assignMinister` can write into it without touching the stored one.
  const empty = Object.fromEntries(MINISTER_ROLES.map((post) => [post, null])) as MinisterAssignments;
  return { ...empty, ...assignments };
}

/** Standing decrees and the ministers' posts. */
export function createDecreeActions(store: GameStore) {
  function toggleDecree(decreeId: string): void {
    if (!decreeId) return;
    analytics.trackDecreeToggle(decreeId);
    const catalog = getDecreeCatalog();
    // Without `hasOwn` an id such as "constructor" would find something that the catalog merely
    // inherits.
    const entry = Object.hasOwn(catalog, decreeId) ? catalog[decreeId] : undefined;
    const modifiers = entry?.modifiers ?? entry?.effects;
    store.setDecrees((decrees) => {
      // A decree that isn't in the list yet joins it as active. Later calls only flip it: it stays
      // in the list while inactive.
      if (!decrees.some(({ id }) => id === decreeId)) return [...decrees, { id: decreeId, active: true, modifiers }];
      // Flipping also takes over the catalog's current modifiers; a decree without any there keeps
      // those it was stored with.
      return decrees.map((decree) =>
        decree.id === decreeId
          ? { ...decree, active: !decree.active, modifiers: modifiers ?? decree.modifiers }
          : decree,
      );
    });
  }

  function assignMinister(post: string, officialId: string): void {
    const official = store.getState().officials.find(({ id }) => id === officialId);
    if (!isPost(post) || !official) return;
    analytics.trackMinisterAssign(post);
    store.setMinisterAssignments((assignments) => {
      const posts = fillPosts(assignments);
      // An official holds one post at a time, so he leaves the others first. After the next line
      // this loop would clear the new post too.
      for (const other of MINISTER_ROLES) if (posts[other] === officialId) posts[other] = null;
      posts[post] = officialId;
      return posts;
    });
    store.addLog(`任命${official.name}为${MINISTER_TITLES[post] ?? post}。`);
  }

  function clearMinisterRole(post: string): void {
    // A post that is already empty is left alone, so the log reports no dismissal that didn't
    // happen.
    if (!isPost(post) || !store.getState().ministerAssignments[post]) return;
    store.setMinisterAssignments((assignments) => ({ ...fillPosts(assignments), [post]: null }));
    store.addLog(`撤换了${MINISTER_TITLES[post] ?? post}。`);
  }

  function toggleMinisterAutoExpansion(post: string, enabled: boolean): void {
    if (!isPost(post) || !AUTO_EXPANSION_MINISTER_ROLES.includes(post as BuilderPost)) return;
    store.setMinisterAutoExpansion((switches) => ({ ...switches, [post]: enabled }));
    store.addLog(`${enabled ? '启用' : '禁用'}了${MINISTER_TITLES[post]}的自动扩建功能。`);
  }

  return { toggleDecree, assignMinister, clearMinisterRole, toggleMinisterAutoExpansion };
}
