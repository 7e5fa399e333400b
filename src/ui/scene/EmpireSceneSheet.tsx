/*
 * Shows the scene in a bottom sheet that is open while mounted, and closes it through the screen
 * state.
 */
import { getCalendarDate } from '../../content/calendar';
import { useGameValue } from '../../state/use-game-state';
import { BottomSheet } from '../kit/BottomSheet';
import { useScreen } from '../screen/screen-state';
import { EmpireScene } from './EmpireScene';

/** The picture of the realm in large. */
export function EmpireSceneSheet() {
  const { close } = useScreen();
  // The result is a finished string, equal for days of the same season and year.
  const title = useGameValue((game) => {
    const { season, year } = getCalendarDate(game.daysElapsed);
    return `帝国场景 - ${season} · 第${year}年`;
  });
  // `isLive` lets the animations run freely here instead of in steps.
  return (
    <BottomSheet isOpen onClose={() => close('empireScene')} title={title}>
      <EmpireScene isLive />
    </BottomSheet>
  );
}
