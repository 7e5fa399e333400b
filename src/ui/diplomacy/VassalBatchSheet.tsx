import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import type { Nation, VassalPolicy } from '../../world/records';
import { BottomSheet } from '../kit/BottomSheet';
import { Button } from '../kit/Button';
import { formatRate } from '../kit/format';
import { SectionBox } from '../kit/SectionBox';
import { Segments } from '../kit/Segments';
import { Slider } from '../kit/Slider';
import { POLICY_FAMILIES } from './vassal-policy-options';

/** Of the usual rate. */
const USUAL_TRIBUTE = 0.1;
const UNCHANGED = '';

interface VassalBatchSheetProps {
  vassals: readonly Nation[];
  onClose(): void;
}

/** The same terms for all vassals; what stays unchosen stays as it is. */
export function VassalBatchSheet({ vassals, onClose }: VassalBatchSheetProps) {
  const { handleDiplomaticAction } = useGameActions();
  const [policy, setPolicy] = useState<Readonly<Record<string, string>>>({});
  const [tribute, setTribute] = useState<number | null>(null);
  const chosen = Object.fromEntries(Object.entries(policy).filter(([, id]) => id !== UNCHANGED));
  const isEmpty = Object.keys(chosen).length === 0 && tribute === null;
  const apply = () => {
    const terms: VassalPolicy & { tributeRate?: number } = { ...chosen };
    if (tribute !== null) terms.tributeRate = (USUAL_TRIBUTE * tribute) / 100;
    for (const { id } of vassals) handleDiplomaticAction(id, 'adjust_vassal_policy', { policy: terms });
    onClose();
  };
  return (
    <BottomSheet isOpen onClose={onClose} title="⚡ 批量政策设置">
      <div className="flex flex-col gap-3">
        <p className="text-xs text-caption">选择要修改的维度和目标值，然后批量应用；“不变”的维度保持各国原样。</p>
        {POLICY_FAMILIES.map(({ field, title, options }) => (
          <SectionBox key={field} title={title} icon="ScrollText">
            <Segments
              label={title}
              value={policy[field] ?? UNCHANGED}
              options={[
                { id: UNCHANGED, label: '不变' },
                ...options.map(({ id, title: label, desc }) => ({ id, label, title: desc })),
              ]}
              onChange={(id) => setPolicy({ ...policy, [field]: id })}
            />
          </SectionBox>
        ))}
        <SectionBox title="朝贡率" icon="Coins">
          <Slider
            label="基础朝贡率约为 GDP 增量的 10%"
            value={tribute ?? 100}
            min={50}
            max={150}
            step={5}
            shown={tribute === null ? '不变' : `${formatRate(tribute / 100)} 基础值`}
            onChange={setTribute}
          />
        </SectionBox>
        <Button disabled={isEmpty || vassals.length === 0} onClick={apply}>
          {`批量应用到 ${vassals.length} 个附属国`}
        </Button>
      </div>
    </BottomSheet>
  );
}
