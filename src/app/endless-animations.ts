// Animations that never end run beside the page's thread. Two habits would have them keep it busy all the same.

/**
 * React listens to every event there is, and as soon as anybody listens for the rounds of animations, the browser takes
 * all endless ones through the page's thread. Nobody here does. To be called before React draws.
 */
export function ignoreAnimationRounds(...places: readonly Element[]): void {
  for (const place of places) {
    const listen: Element['addEventListener'] = place.addEventListener.bind(place);
    place.addEventListener = (type: string, listener: EventListener, options?: boolean | AddEventListenerOptions) => {
      if (type !== 'animationiteration') listen(type, listener, options);
    };
  }
}

/** Everything that pulses beats together: dozens may be in sight, and each in its own time would have its own drawing. */
export function keepPulsesInStep(): () => void {
  const join = ({ animationName, target }: AnimationEvent) => {
    if (animationName !== 'pulse' || !(target instanceof Element)) return;
    // Old web views can't tell, and pulse as they like.
    for (const animation of target.getAnimations?.() ?? []) {
      if ('animationName' in animation && animation.animationName === 'pulse') animation.startTime = 0;
    }
  };
  document.addEventListener('animationstart', join);
  return () => document.removeEventListener('animationstart', join);
}
