import { type ReactNode, useEffect, useRef, useState } from 'react';
import { classNames } from './styles';

interface ScrollerProps {
  children: ReactNode;
  /** Says how high it may grow. */
  className?: string;
}

/** A long list in a box of its own. While there is more below it fades out, instead of ending in the middle of a line. */
export function Scroller({ children, className }: ScrollerProps) {
  const box = useRef<HTMLDivElement>(null);
  const end = useRef<HTMLDivElement>(null);
  const [hasMore, setHasMore] = useState(false);

  useEffect(() => {
    if (!end.current) return;
    const observer = new IntersectionObserver((entries) => setHasMore(entries.at(-1)?.isIntersecting === false), {
      root: box.current,
      // The last line's own gap is nothing to be missed.
      rootMargin: '0px 0px 8px',
    });
    observer.observe(end.current);
    return () => observer.disconnect();
  }, []);

  return (
    <div
      ref={box}
      className={classNames(
        'overflow-y-auto overscroll-contain [scrollbar-width:thin]',
        hasMore && 'mask-b-from-[calc(100%-2.5rem)]',
        className,
      )}
    >
      {children}
      <div ref={end} />
    </div>
  );
}
