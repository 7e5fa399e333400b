/*
 * Runs the tutorial as a layer over the live page: a shade with a hole, a frame around the target
 * and a card with the text. The overlay holds the index of the current step. Explained steps move
 * on by a press, while steps with a task watch the game store until it is done. The target is
 * measured anew in each animation frame, and its box feeds the shade, the frame and the place of
 * the card.
 */
import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { useGameStore } from '../../state/use-game-state';
import { getEventImage } from '../kit/asset-paths';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { IconLabel } from '../kit/IconLabel';
import { useIsPageCovered } from '../kit/overlay-stack';
import { classNames } from '../kit/styles';
import { useScreen, useScreenValue } from '../screen/screen-state';
import { type Box, placeCard } from './card-place';
import { finishTutorial } from './first-visit';
import { TUTORIAL_PHASES, TUTORIAL_STEPS, type TutorialStep } from './tutorial-steps';

/** The panel of an open detail sheet. */
const SHEET: TutorialStep['target'] = { selector: '.overlay-sheet div[tabindex]', padding: 0 };

/** Leads a new player through the ideas of the game, on the page itself. */
export function TutorialOverlay() {
  const store = useGameStore();
  const screen = useScreen();
  const [at, setAt] = useState(0);
  // The cast holds because the index only grows while another step follows.
  const step = TUTORIAL_STEPS[at] as TutorialStep;
  const isSheetOpen = useScreenValue(({ sheet }) => sheet !== null);
  // The task can be done in the sheet too: the card then makes room for its buttons.
  const isInSheet = step.isDone !== undefined && isSheetOpen;
  // Any other dialog that is opened meanwhile has the page to itself: the card would lie on its buttons.
  const isAside = useIsPageCovered() && !isInSheet;
  // The search restarts when this object changes, so it has to keep its identity between renders.
  // That is why the sheet's target is a constant outside the component.
  const target = useTarget(isInSheet ? SHEET : step.target);

  const finish = () => finishTutorial(screen, store);
  const next = () => (at + 1 < TUTORIAL_STEPS.length ? setAt(at + 1) : finish());
  // An effect event sees the index of the latest render, so the store subscription need not be
  // renewed whenever the overlay renders.
  const onDone = useEffectEvent(next);

  // What prepare returns becomes the cleanup of the effect, so it may return only a function or
  // nothing. This effect stands before the next one so that the page is prepared before the
  // starting state is taken.
  useEffect(() => step.prepare?.(screen), [step, screen]);
  useEffect(() => {
    const { isDone } = step;
    if (!isDone) return;
    // The state at the start of the step, against which isDone can tell what the player has
    // changed since.
    const before = store.getState();
    const check = () => {
      if (!isDone(store.getState(), before)) return;
      // Unsubscribing first keeps a further change of the store from moving on a second time.
      stop();
      onDone();
    };
    const stop = store.subscribe(check);
    // Catches a task that is already fulfilled, without waiting for a change. It has to follow the
    // subscription, since check uses stop.
    check();
    return stop;
  }, [step, store]);

  // While set aside the layer is invisible but stays mounted, so the step and its watch on the
  // store go on. The key gives each step a fresh card, which starts hidden and measures itself
  // again.
  return createPortal(
    <div className={classNames('layer-guide pointer-events-none fixed inset-0', isAside && 'invisible')}>
      <Shade target={target} isTask={step.isDone !== undefined} onPress={next} />
      {target && !isInSheet && <Pointer target={target} />}
      <StepCard key={step.id} step={step} number={at + 1} target={target} onNext={next} onSkip={finish} />
    </div>,
    document.body,
  );
}

/** Follows what the step is about, wherever it moves. */
function useTarget(wanted: TutorialStep['target']): Box | null {
  const [box, setBox] = useState<Box | null>(null);
  useEffect(() => {
    let frame = 0;
    // A missing target is written as 'null', which differs from this start value, so the first
    // look sets the box even then and clears that of the previous step.
    let last = '';
    let isSought = wanted !== undefined;
    const look = () => {
      frame = requestAnimationFrame(look);
      const found = wanted ? findTarget(wanted) : null;
      if (found) isSought = false;
      else if (isSought && wanted) {
        // Once: after that the player scrolls.
        const hidden = document.querySelector(wanted.selector);
        // An element that is not in the document yet leaves the search open, so it is scrolled to
        // once it appears.
        if (hidden) isSought = false;
        hidden?.scrollIntoView({ block: 'center' });
      }
      // Each look creates a new box, so the contents are compared as text; otherwise the overlay
      // would render in every frame.
      const text = JSON.stringify(found);
      if (text === last) return;
      last = text;
      setBox(found);
    };
    look();
    return () => cancelAnimationFrame(frame);
  }, [wanted]);
  return box;
}

/** The first that is in sight: some buttons exist once for wide and once for narrow pages. */
function findTarget({ selector, padding }: NonNullable<TutorialStep['target']>): Box | null {
  for (const element of document.querySelectorAll(selector)) {
    const { top, left, width, height, bottom, right } = element.getBoundingClientRect();
    // Partly visible is enough: an element counts as soon as one edge reaches into the window.
    const isOnPage = top < window.innerHeight && bottom > 0 && left < window.innerWidth && right > 0;
    if (width === 0 || height === 0 || !isOnPage) continue;
    // Padding widens the box on both sides: left 50 and width 100 with padding 8 become 42 and
    // 116.
    return { top: top - padding, left: left - padding, width: width + 2 * padding, height: height + 2 * padding };
  }
  return null;
}

interface ShadeProps {
  target: Box | null;
  /** The player has to do something on the page, and must be able to. */
  isTask: boolean;
  onPress(): void;
}

/** Dims the page except for the target. Only around an explained target it takes presses, which lead on. */
function Shade({ target, isTask, onPress }: ShadeProps) {
  const look = 'absolute inset-0 size-full animate-appear bg-black';
  // A plain div takes no presses, as the layer switches them off, so the page below stays usable
  // during a task.
  if (isTask || !target) return <div className={classNames(look, isTask ? 'opacity-20' : 'opacity-35')} />;
  const { top, left, width, height } = target;
  const [right, bottom] = [left + width, top + height];
  // With the even-odd rule the inner rectangle is cut out of the outer one. Left 100, top 50,
  // width 200 and height 40 give a hole from 100/50 to 300/90. Repeating its first corner closes
  // it, so the line back to the page corner cancels itself out.
  const hole = `${left}px ${top}px, ${left}px ${bottom}px, ${right}px ${bottom}px, ${right}px ${top}px, ${left}px ${top}px`;
  return (
    <button
      type="button"
      tabIndex={-1}
      aria-hidden="true"
      onClick={onPress}
      className={classNames(look, 'pointer-events-auto cursor-default opacity-70')}
      style={{ clipPath: `polygon(evenodd, 0 0, 100% 0, 100% 100%, 0 100%, 0 0, ${hole})` }}
    />
  );
}

function Pointer({ target }: { target: Box }) {
  const { top, left, height } = target;
  // The arrow is 32 pixels wide and starts 36 left of the target, which leaves a gap of 4. Below
  // 40 pixels of room it is dropped, so it keeps 4 from the window's edge. Taking off 16 centres
  // it vertically.
  return (
    <>
      <div className="absolute animate-pulse rounded-lg border-2 border-gold-bright shadow-glow" style={target} />
      {left >= 40 && (
        <span
          className="absolute animate-pulse text-gold-bright"
          style={{ top: top + height / 2 - 16, left: left - 36 }}
        >
          <Icon name="ArrowRight" size={32} />
        </span>
      )}
    </>
  );
}

interface StepCardProps {
  step: TutorialStep;
  number: number;
  target: Box | null;
  onNext(): void;
  onSkip(): void;
}

function StepCard({ step, number, target, onNext, onSkip }: StepCardProps) {
  const { title, picture, description, hint, phase, side, isDone } = step;
  const store = useGameStore();
  const card = useRef<HTMLElement>(null);
  // Hidden until the first measurement, so that the card is not seen in a wrong place.
  const [place, setPlace] = useState<CSSProperties>({ visibility: 'hidden' });

  useEffect(() => {
    const update = () => {
      // The size depends on text and picture, so it is read from the drawn element; the defaults
      // serve only while there is none.
      const { offsetWidth: width = 320, offsetHeight: height = 200 } = card.current ?? {};
      setPlace(placeCard({ width, height }, target, { width: window.innerWidth, height: window.innerHeight }, side));
    };
    update();
    window.addEventListener('resize', update);
    return () => window.removeEventListener('resize', update);
  }, [target, side]);

  // A step with a task has no button to go on, only the one to skip. A description that is a
  // function reads the store at each render without subscribing to it. Step 3 of 12 fills a
  // quarter of the bar.
  return (
    <section
      ref={card}
      aria-label="新手教程"
      aria-live="polite"
      className="glass-solid pointer-events-auto absolute w-80 max-w-[calc(100%-2rem)] animate-view-enter overflow-hidden rounded-xl border border-gold/50 shadow-dialog"
      style={place}
    >
      <div className="h-1 bg-ink">
        <div
          className="h-full bg-gold transition-all"
          style={{ width: `${(number / TUTORIAL_STEPS.length) * 100}%` }}
        />
      </div>
      <div className="flex items-center justify-between pt-1 pr-1 pl-4 text-xs text-caption">
        {`${TUTORIAL_PHASES[phase]} · ${number}/${TUTORIAL_STEPS.length}`}
        <Button size="xs" variant="ghost" onClick={onSkip} className="border-transparent">
          跳过教程
        </Button>
      </div>
      {picture && (
        <img src={getEventImage(picture)} alt="" width={960} height={400} className="mb-2 w-full mask-b-from-75%" />
      )}
      <div className="flex flex-col gap-2 px-4 pt-1 pb-4">
        <h2 className="font-display text-lg font-bold text-gold-bright">{title}</h2>
        <p className="text-sm leading-relaxed whitespace-pre-line text-parchment">
          {typeof description === 'string' ? description : description(store.getState())}
        </p>
        {hint && (
          <IconLabel icon="Lightbulb" color="text-gold" className="text-xs text-caption">
            {hint}
          </IconLabel>
        )}
        {!isDone && (
          <Button
            size="sm"
            icon={<Icon name="ChevronRight" size={16} />}
            iconPosition="right"
            onClick={onNext}
            className="mt-1"
          >
            继续
          </Button>
        )}
      </div>
    </section>
  );
}
