/*
 * Asks what to do with unsaved progress and passes the answer to the save flow, which gets the
 * screen and carries on from there. Closing the window counts as cancelling, just like the last
 * button. The dialog keeps no state and doesn't close itself.
 */
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { Modal } from '../kit/Modal';
import { cancelSaveFlow, discardProgress, saveFirst } from './save-flow';
import { useScreen, useScreenValue } from './screen-state';

/** Before a load or a new game takes the place of the country that is being played. */
export function UnsavedProgressDialog() {
  const screen = useScreen();
  // The waiting action affects the wording alone: 'newGame' speaks of a new game, any other value
  // of loading a save.
  const wish = useScreenValue(({ pendingSaveAction }) => pendingSaveAction);
  return (
    <Modal
      isOpen
      onClose={() => cancelSaveFlow(screen)}
      size="sm"
      overlayClassName="layer-urgent"
      title={
        <span className="flex items-center gap-2">
          <Icon name="AlertTriangle" size={20} className="text-warn" />
          当前进度未保存
        </span>
      }
    >
      <p className="leading-relaxed text-parchment">
        {wish === 'newGame' ? '另开新档' : '读取存档'}将会丢失当前未保存的游戏进度。
        <br />
        是否先保存当前进度？
      </p>
      <div className="mt-4 flex flex-col gap-2">
        <Button variant="success" onClick={() => saveFirst(screen)}>
          先保存，再继续
        </Button>
        <Button variant="danger" onClick={() => discardProgress(screen)}>
          直接继续（丢弃进度）
        </Button>
        <Button variant="secondary" onClick={() => cancelSaveFlow(screen)}>
          取消
        </Button>
      </div>
    </Modal>
  );
}
