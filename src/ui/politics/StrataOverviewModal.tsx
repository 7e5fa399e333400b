/*
 * Shows a table of the populated strata with their people, approval, influence and current
 * effects. The cells read one throttled snapshot of the game, so a row's figures belong together.
 * Both leaving and going deeper run through the same store setter: null on closing, a stratum's id
 * when its name is clicked.
 */
import { useThrottledSelector } from '../../app/use-throttled-selector';
import { formatNumberShortCN } from '../../content/format-number';
import type { StratumId } from '../../content/records';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { useGameStore } from '../../state/use-game-state';
import { Button } from '../kit/Button';
import { DataTable } from '../kit/DataTable';
import { IconLabel } from '../kit/IconLabel';
import { Modal } from '../kit/Modal';
import { TONES } from '../kit/styles';
import { TextButton } from '../kit/TextButton';
import { getApprovalTone } from './approval-tone';
import { listStratumEffects } from './country-effects';
import { OverallStability } from './Stability';
import { readApproval } from './stratum-figures';

/** Everyone who lives in the country, in one table; a name leads to the stratum. */
export function StrataOverviewModal() {
  const store = useGameStore();
  // Takes the whole state because the helpers for approval and effects are given the game itself,
  // not single fields.
  const game = useThrottledSelector(store, (state) => state);
  // Changes just the store. The modal is permanently set to open, so it doesn't hide itself and
  // stays until its owner stops rendering it.
  const close = () => store.setStratumDetailView(null);
  // Keeps the order of STRATUM_IDS; a stratum with no count or a count of 0 gets no row.
  const rows = STRATUM_IDS.filter((id) => (game.popStructure[id] ?? 0) > 0);
  return (
    <Modal
      isOpen
      onClose={close}
      preventBackdropClose
      size="lg"
      title={
        <span className="flex flex-wrap items-baseline gap-x-3">
          社会阶层总览
          <OverallStability />
        </span>
      }
      footer={<Button onClick={close}>关闭</Button>}
    >
      <DataTable<StratumId>
        label="社会阶层总览"
        rows={rows}
        rowKey={(id) => id}
        columns={[
          {
            id: 'name',
            title: '阶层',
            cell: (id) => (
              <TextButton onClick={() => store.setStratumDetailView(id)} className="min-h-8">
                <IconLabel icon={STRATA[id].icon}>{STRATA[id].name}</IconLabel>
              </TextButton>
            ),
          },
          {
            id: 'people',
            title: '人口',
            figures: true,
            cell: (id) => formatNumberShortCN(game.popStructure[id] ?? 0),
          },
          {
            id: 'approval',
            title: '好感度/忠诚',
            figures: true,
            className: 'max-sm:min-w-15 max-sm:whitespace-normal',
            cell: (id) => {
              const approval = readApproval(id, game);
              // The tone is chosen from the unrounded approval and the text is rounded, so 59.6
              // reads as 60% but is coloured as 59.6.
              return <b className={TONES[getApprovalTone(approval)]}>{`${approval.toFixed(0)}%`}</b>;
            },
          },
          {
            id: 'influence',
            title: '影响力',
            figures: true,
            cell: (id) => (game.classInfluence[id] ?? 0).toFixed(1),
          },
          {
            id: 'effects',
            title: '当前效果',
            className: 'min-w-16 whitespace-normal sm:min-w-40',
            // One paragraph for each effect, with the changes in brackets when there are some; a
            // stratum without effects leaves the cell empty.
            cell: (id) =>
              listStratumEffects(id, game).map(({ isGood, text, changes }, at) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: two effects may read alike, and none has a state
                <p key={at} className={isGood ? 'text-gain' : 'text-loss'}>
                  {text}
                  {changes && <span className="text-caption">{` (${changes})`}</span>}
                </p>
              )),
          },
        ]}
      />
    </Modal>
  );
}
