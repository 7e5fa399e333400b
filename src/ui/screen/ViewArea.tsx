import { Activity, Suspense, useLayoutEffect, useRef, useState } from 'react';
import { classNames } from '../kit/styles';
import { type ScreenView, VIEWS } from './views';

/** The open view. A change lets the old one go before the new one comes, and each keeps its place on the page. */
export function ViewArea({ activeTab }: { activeTab: ScreenView['id'] }) {
  const [shown, setShown] = useState(activeTab);
  const places = useRef(new Map<ScreenView['id'], number>());
  const isLeaving = shown !== activeTab;

  useLayoutEffect(() => {
    window.scrollTo(0, places.current.get(shown) ?? 0);
  }, [shown]);

  const onAnimationEnd = () => {
    if (!isLeaving) return;
    places.current.set(shown, window.scrollY);
    setShown(activeTab);
  };

  return (
    <div
      className={classNames(isLeaving ? 'animate-view-leave' : 'animate-view-enter')}
      onAnimationEnd={(event) => event.target === event.currentTarget && onAnimationEnd()}
    >
      {VIEWS.map(({ id, View, staysMounted }) => {
        const isShown = id === shown;
        // It has a place as soon as it was left.
        if (!isShown && !(staysMounted && places.current.has(id))) return null;
        return (
          <Activity key={id} mode={isShown ? 'visible' : 'hidden'}>
            <Suspense fallback={<p className="p-8 text-center text-era-muted">载入中…</p>}>
              <View />
            </Suspense>
          </Activity>
        );
      })}
    </div>
  );
}
