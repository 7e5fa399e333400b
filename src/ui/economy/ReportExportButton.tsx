/*
 * Copies a text, fetched at the moment of the press, and tells the outcome on the button's own
 * label for two seconds.
 */
import { useEffect, useState } from 'react';
import { Button } from '../kit/Button';
import { promptDialog } from '../kit/dialogs';
import { Icon } from '../kit/Icon';

const LABELS = { none: '导出报告', done: '已复制', failed: '导出失败' } as const;

interface ReportExportButtonProps {
  getText(): string;
  onCopied?(): void;
}

/** Copies a report; where the device refuses, the player gets the text to copy by hand. */
export function ReportExportButton({ getText, onCopied }: ReportExportButtonProps) {
  const [status, setStatus] = useState<keyof typeof LABELS>('none');
  // Another outcome, or unmounting, clears the running timer, so an old one cannot cut a newer
  // label short.
  useEffect(() => {
    if (status === 'none') return;
    const timer = setTimeout(() => setStatus('none'), 2000);
    return () => clearTimeout(timer);
  }, [status]);

  const copy = async () => {
    const text = getText();
    try {
      await navigator.clipboard.writeText(text);
      setStatus('done');
      onCopied?.();
    } catch {
      // Null from the dialog counts as failure, any other answer as done; `onCopied` is not called
      // on this path.
      const copied = await promptDialog({ text: '请手动复制以下报告文本：', value: text });
      setStatus(copied === null ? 'failed' : 'done');
    }
  };

  return (
    <Button variant="secondary" icon={<Icon name="Copy" />} onClick={copy} className="px-2!">
      {LABELS[status]}
    </Button>
  );
}
