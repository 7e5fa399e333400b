import {
  Children,
  createContext,
  isValidElement,
  type ReactElement,
  type ReactNode,
  use,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useReducer,
  useRef,
} from 'react';

const Leaving = createContext(false);

/** Whether the component has been taken away and is only drawn until it is out of sight. */
export const useIsLeaving = (): boolean => use(Leaving);

interface PresenceProps {
  /** For so long a child that was taken away is still drawn, as it last was. */
  leaveMs: number;
  /** Several need keys; new ones come last. */
  children: ReactNode;
}

/** Gives its children the time to fade or slide away. */
export function Presence({ leaveMs, children }: PresenceProps) {
  const drawn = useRef<readonly ReactElement[]>([]);
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  const present = Children.toArray(children).filter(isValidElement);
  const shown = [
    ...drawn.current.map((child) => present.find(({ key }) => key === child.key) ?? child),
    ...present.filter(({ key }) => !drawn.current.some((child) => child.key === key)),
  ];
  // At once: a child that leaves in between would be drawn again, and then for ever.
  useLayoutEffect(() => {
    drawn.current = shown;
  });
  return shown.map((child) => (
    <Present
      key={child.key}
      leaveMs={present.includes(child) ? undefined : leaveMs}
      onLeft={() => {
        drawn.current = drawn.current.filter(({ key }) => key !== child.key);
        drawAgain();
      }}
    >
      {child}
    </Present>
  ));
}

interface PresentProps {
  /** While it leaves. */
  leaveMs: number | undefined;
  onLeft(): void;
  children: ReactNode;
}

function Present({ leaveMs, onLeft, children }: PresentProps) {
  const leave = useEffectEvent(onLeft);
  useEffect(() => {
    if (leaveMs === undefined) return;
    const timer = setTimeout(leave, leaveMs);
    return () => clearTimeout(timer);
  }, [leaveMs]);
  return <Leaving value={leaveMs !== undefined}>{children}</Leaving>;
}
