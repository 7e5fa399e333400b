import { useGameActions } from '../../actions/use-game-actions';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { promptDialog } from '../kit/dialogs';
import { Icon } from '../kit/Icon';
import { Modal } from '../kit/Modal';

/** The year's account of the government, which the player reads before the next year begins. */
export function AnnualReportModal() {
  const store = useGameStore();
  const report = useGameValue((game) => game.festivalModal);
  const { closeAnnualReport, getAnnualReportText } = useGameActions();
  if (!report) return null;
  const { scoring, commentaries } = report.reportData;

  const copy = async () => {
    const text = getAnnualReportText();
    try {
      await navigator.clipboard.writeText(text);
      store.addLog('📋 年度报告已复制到剪贴板');
    } catch {
      await promptDialog({ text: '请手动复制以下报告文本：', value: text });
    }
  };

  return (
    <Modal
      isOpen
      onClose={closeAnnualReport}
      title={`第 ${report.year} 年年度政府工作报告`}
      overlayClassName="layer-report"
      footer={
        <>
          <Button variant="secondary" icon={<Icon name="Copy" size={16} />} onClick={copy}>
            复制报告
          </Button>
          <Button onClick={closeAnnualReport}>阅毕</Button>
        </>
      }
    >
      <div className="mb-4 flex items-center gap-3">
        <span className="glass-monument inline-flex size-16 items-center justify-center rounded-2xl border border-gold/50 font-display text-4xl font-bold text-gold-bright">
          {scoring.grade}
        </span>
        <div>
          <Badge variant="primary">{scoring.score} 分</Badge>
          <p className="mt-1 text-sm text-parchment">{scoring.summary}</p>
        </div>
      </div>
      <div className="flex flex-col gap-2 text-sm leading-relaxed text-era-text">
        {Object.entries(commentaries).map(([section, text]) => text && <p key={section}>{text}</p>)}
      </div>
    </Modal>
  );
}
