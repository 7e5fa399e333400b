import { memo } from 'react';
import { useThrottledSelector } from '../../app/use-throttled-selector';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { EmptyState } from '../kit/EmptyState';
import { formatLogLine } from './log-line';
import { THROTTLE_DELAYS } from './throttle-delays';

/** What happened, newest first. */
export function EventLogPanel() {
  const logs = useThrottledSelector(useGameStore(), (game) => game.logs, THROTTLE_DELAYS.slow);
  if (logs.length === 0) return <EmptyState icon="ScrollText" title="暂无事件" />;
  return (
    <ol className="flex flex-col text-xs">
      {logs.map((line, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a line is nothing but its place and its text.
        <LogItem key={at} number={at + 1} text={formatLogLine(line)} />
      ))}
    </ol>
  );
}

/** Beside the heading. */
export const EventCount = () => (
  <span className="font-normal text-caption">共 {useGameValue((game) => game.logs.length)} 条</span>
);

const LogItem = memo(({ number, text }: { number: number; text: string }) => (
  // The browser leaves out the drawing of lines that are out of sight.
  <li className="flex gap-2 border-b border-white/5 py-1.5 leading-relaxed [contain-intrinsic-size:auto_2rem] [content-visibility:auto]">
    <span className="w-6 shrink-0 text-right text-2xs leading-relaxed text-caption">#{number}</span>
    <span className="min-w-0 break-words text-parchment">{text}</span>
  </li>
));
