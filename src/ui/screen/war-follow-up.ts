/*
 * Runs one check whenever the fronts in the game store change or a new deployment is pending in
 * the screen state. The check compares the player's fronts with those of the last time, shows one
 * that is new and unmanned, and then sends the chosen corps to the front against the target
 * nation. The function that comes back ends both subscriptions.
 */
import { createFrontOrders } from '../../actions/front-orders';
import type { GameStore } from '../../state/game-store';
import type { WarFront } from '../../war/records';
import { canMarch, getEnemyId, isPlayerFront, isUnmanned } from './player-fronts';
import type { Screen } from './screen-state';

/**
 * Shows the player each front that opens without his troops, and sends the corps that he chose when he declared the
 * war as soon as its front exists.
 */
export function followWars(store: GameStore, screen: Screen): () => void {
  const { assignToFront } = createFrontOrders(store);
  const { values } = screen;
  // Replaced at each check, not added to, so a front that vanishes and returns under its id counts
  // as new.
  let seen = new Set<string>();

  function check(): void {
    const { activeFronts } = store.getState();
    const fronts = activeFronts.filter(isPlayerFront);
    const opened = fronts.find((front) => !seen.has(front.id) && isUnmanned(front));
    seen = new Set(fronts.map(({ id }) => id));
    const { pendingWarDeployment } = values.getState();
    if (opened) {
      screen.focusWarfront(opened.id);
      if (!pendingWarDeployment) store.addLog('⚠️ 新战线已生成，但你还没有部署军团。');
    }
    const front =
      pendingWarDeployment && fronts.find((open) => getEnemyId(open) === pendingWarDeployment.targetNationId);
    if (!front) return;
    // Cleared before the corps is sent: if that order changes the fronts, check runs again from
    // within and would send the corps twice.
    values.setState({ pendingWarDeployment: null });
    screen.focusWarfront(front.id);
    if (pendingWarDeployment.corpsId) deploy(front, pendingWarDeployment.corpsId);
  }

  function deploy(front: WarFront, corpsId: string): void {
    const { militaryCorps, nations } = store.getState();
    const corps = militaryCorps.find(({ id }) => id === corpsId);
    if (!corps || !canMarch(corps)) {
      store.addLog('⚠️ 预定派往前线的军团当前不可用，已为你打开战局页。');
      return;
    }
    assignToFront(front.id, corpsId);
    const enemyId = getEnemyId(front);
    const enemy = nations.find(({ id }) => id === enemyId)?.name ?? (enemyId || '敌军');
    store.addLog(`🛡️ ${corps.name} 已自动派往对 ${enemy} 的前线。`);
  }

  check();
  const stops = [
    store.subscribe((now, before) => {
      if (now.activeFronts !== before.activeFronts) check();
    }),
    values.subscribe((now, before) => {
      // Catches a front that was there before the deployment. Clearing it to null starts no check.
      if (now.pendingWarDeployment && now.pendingWarDeployment !== before.pendingWarDeployment) check();
    }),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}
