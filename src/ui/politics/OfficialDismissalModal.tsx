import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { formatNumberShortCN } from '../../content/format-number';
import { getPoliticalStance } from '../../government/officials/stances';
import { useGameValue } from '../../state/use-game-state';
import { Badge } from '../kit/Badge';
import { BottomSheet } from '../kit/BottomSheet';
import { Button } from '../kit/Button';
import { ChoiceCard } from '../kit/ChoiceCard';
import { Notice } from '../kit/Notice';
import { useScreen } from '../screen/screen-state';
import { FACTIONS } from './factions';
import { describeCandidate } from './official-cards';

/** There are fewer posts than officials: the player says who goes. */
export function OfficialDismissalModal() {
  const { fireExistingOfficial } = useGameActions();
  const screen = useScreen();
  const officials = useGameValue((game) => game.officials);
  const capacity = useGameValue((game) => game.officialCapacity);
  const [picked, setPicked] = useState<readonly string[]>([]);
  const excess = officials.length - capacity;
  const missing = excess - picked.length;

  const toggle = (id: string) =>
    setPicked(picked.includes(id) ? picked.filter((other) => other !== id) : [...picked, id]);
  const dismiss = () => {
    for (const id of picked) fireExistingOfficial(id);
    screen.close('dismissal');
  };

  return (
    <BottomSheet
      isOpen
      onClose={() => {}}
      preventBackdropClose
      preventEscapeClose
      showCloseButton={false}
      wrapperClassName="layer-stop"
      title="官员编制超额"
      footer={
        <Button variant="danger" disabled={missing > 0} onClick={dismiss} className="flex-1">
          {missing > 0 ? '请选择要解雇的官员' : `确认解雇 ${picked.length} 名官员`}
        </Button>
      }
    >
      <p className="mb-3 text-sm text-parchment">必须解雇部分官员以符合新的编制限制</p>
      <Notice tone="warn">
        {`由于政体变更或其他原因，官员编制从 ${officials.length} 人 降低至 ${capacity} 人。`}
        <br />
        <b className="text-loss">{`您需要解雇 ${excess} 名官员。`}</b>{' '}
        {missing > 0 ? `还需选择 ${missing} 人` : <span className="text-gain">已选择足够官员</span>}
      </Notice>
      <div className="mt-3 grid gap-2">
        {officials.map((official) => {
          const { id, name, origin, salary, faction, effects, furtherEffects } = describeCandidate(official);
          const isPicked = picked.includes(id);
          return (
            <ChoiceCard key={id} tone="loss" isChosen={isPicked} onToggle={() => toggle(id)}>
              <span className="flex items-baseline justify-between gap-2 pr-6">
                <b className="truncate font-display text-base text-white">{name}</b>
                <span className={`shrink-0 text-xs ${isPicked ? 'text-loss' : 'text-caption'}`}>
                  {isPicked ? '将被解雇' : '点击选择'}
                </span>
              </span>
              <span className="block text-xs text-parchment-dim">{`${origin} · 俸禄 ${formatNumberShortCN(salary)}/日`}</span>
              <span className="mt-1.5 flex flex-wrap gap-1">
                <Badge className={FACTIONS[faction].chip}>{FACTIONS[faction].label}</Badge>
                <Badge>{getPoliticalStance(official.politicalStance)?.name ?? '未知立场'}</Badge>
                {effects.map(({ description, isGood }) => (
                  <Badge key={description} variant={isGood ? 'success' : 'danger'}>
                    {description}
                  </Badge>
                ))}
                {effects.length === 0 && <Badge>无明显加成</Badge>}
                {furtherEffects > 0 && <Badge>{`另有 ${furtherEffects} 项`}</Badge>}
              </span>
            </ChoiceCard>
          );
        })}
      </div>
    </BottomSheet>
  );
}
