import { useGameValue } from '../../state/use-game-state';
import { formatRate } from '../kit/format';
import { IconLabel } from '../kit/IconLabel';
import { classNames, TONES } from '../kit/styles';
import { getApprovalTone } from './approval-tone';

const useStability = (): number => useGameValue((game) => Math.round(game.stability));

/** How firmly the country stands, beside the heading of its people. */
export function Stability() {
  const stability = useStability();
  return (
    <IconLabel icon="TrendingUp" className={classNames('font-semibold', TONES[getApprovalTone(stability)])}>
      <span title="稳定度">{formatRate(stability / 100)}</span>
    </IconLabel>
  );
}

/** The same in the heading of a dialog about the people. */
export function OverallStability() {
  const stability = useStability();
  return (
    <IconLabel
      icon="Heart"
      size={12}
      className={classNames(
        'font-sans text-xs font-normal',
        TONES[getApprovalTone(stability)],
        stability < 40 && '[&>svg]:animate-pulse',
      )}
    >
      {`总体稳定度: ${stability}%`}
    </IconLabel>
  );
}
