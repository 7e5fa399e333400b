/*
 * Lets the player write the current country to a file or read one back, on two tabs that share one
 * layout. The work is done by save-transfer, whose state, what is being done and how it ended, is
 * shared by whoever calls useTransfer. Way reads it to lock its card and TransferStatus to report,
 * so the handlers here only start things and pass the words for success and failure.
 */
import { useState } from 'react';
import { useGameStore } from '../../state/use-game-state';
import { BottomSheet } from '../kit/BottomSheet';
import { ChoiceCard } from '../kit/ChoiceCard';
import { Icon, type IconProps } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { Notice } from '../kit/Notice';
import { Tabs } from '../kit/Tabs';
import { exportSave, forgetOutcome, importSave, pickSaveFile, useTransfer } from './save-transfer';
import { useScreen } from './screen-state';

/**
 * The literal ids kept by "as const" give the tab state its type, 'export' | 'import'.
 */
const TABS = [
  { id: 'export', label: '导出存档', icon: 'Upload' },
  { id: 'import', label: '导入存档', icon: 'Download' },
] as const;

/**
 * Leaves the good news on show for a second before the sheet goes.
 */
const CLOSE_AFTER_MS = 1000;

/** Takes a country to another device, or brings one from there. */
export function SaveTransferModal() {
  const store = useGameStore();
  const screen = useScreen();
  const [tab, setTab] = useState<(typeof TABS)[number]['id']>('export');
  const close = () => {
    // The outcome outlives this sheet, so without this the old result would still be there when
    // the status is next shown.
    forgetOutcome();
    screen.close('saveTransfer');
  };

  const saveAsFile = () => void exportSave(store, { done: '存档已导出为文件！', failed: '导出失败' });
  // Only a successful import closes the sheet. After a failure it stays open with the message,
  // ready for another file.
  const load = async (file: File) => {
    if (await importSave(store, file, { done: '存档导入成功！', failed: '导入失败' }))
      setTimeout(close, CLOSE_AFTER_MS);
  };

  return (
    <BottomSheet
      isOpen
      onClose={close}
      preventEscapeClose
      title={
        <IconLabel icon="RefreshCw" size={20}>
          存档传输
        </IconLabel>
      }
    >
      <p className="mb-2 text-xs text-caption">在不同设备间传输存档数据</p>
      <Tabs
        tabs={TABS}
        activeTab={tab}
        onChange={(id) => {
          // Otherwise the result of an export would stand under the import tab.
          forgetOutcome();
          setTab(id);
        }}
        className="mb-4 [&>button]:flex-none"
      />
      {tab === 'export' ? (
        <Way
          text="选择导出方式，将当前存档传输到其他设备"
          icon="Download"
          label="保存为文件"
          note="下载存档文件到设备，可通过文件管理器分享"
          onChoose={saveAsFile}
        />
      ) : (
        <Way
          text="选择导入方式，从其他设备恢复存档"
          icon="Upload"
          label="从文件导入"
          note="选择 .qelsave 存档文件进行导入"
          onChoose={() => pickSaveFile(load)}
        />
      )}
      <TransferStatus />
      <p className="mt-4 text-xs text-caption">💡 提示：导出后请妥善保存，存档数据包含游戏进度</p>
    </BottomSheet>
  );
}

interface WayProps {
  text: string;
  icon: IconProps['name'];
  label: string;
  note: string;
  onChoose(): void;
}

function Way({ text, icon, label, note, onChoose }: WayProps) {
  // True during a transfer in either direction, so a second one can't be started from here
  // meanwhile.
  const isBusy = useTransfer(({ doing }) => doing !== null);
  return (
    <>
      <p className="mb-2 text-sm text-parchment">{text}</p>
      <ChoiceCard onToggle={onChoose} disabled={isBusy} className="flex w-full items-center gap-3 disabled:opacity-50">
        <Icon name={icon} size={28} className="ml-1 shrink-0 text-gold" />
        <span>
          <span className="block font-display text-base font-semibold text-gold-bright">{label}</span>
          <span className="block text-xs text-caption">{note}</span>
        </span>
      </ChoiceCard>
    </>
  );
}

/** What the transfer is doing, or how it ended. */
export function TransferStatus() {
  // Read whole, since both fields are drawn. With neither set the div has no children, and
  // empty:hidden removes it together with its margin.
  const { doing, outcome } = useTransfer();
  return (
    <div aria-live="polite" className="mt-3 empty:hidden">
      {doing && (
        <IconLabel icon="RefreshCw" color="animate-spin text-gold" className="text-sm text-parchment">
          处理中...
        </IconLabel>
      )}
      {outcome && <Notice tone={outcome.isGood ? 'gain' : 'loss'} title={outcome.message} />}
    </div>
  );
}
