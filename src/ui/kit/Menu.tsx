import { type KeyboardEvent, useEffect, useRef, useState } from 'react';
import { Icon, type IconProps } from './Icon';
import { IconButton } from './IconButton';
import { classNames } from './styles';

export interface MenuEntry {
  label: string;
  icon: IconProps['name'];
  /** What it brings, below the label. */
  note?: string;
  onSelect(): void;
  /** Something may be lost. */
  danger?: boolean;
  /** A text colour class, such as the one a content table gives. */
  color?: string;
}

interface MenuProps {
  icon: IconProps['name'];
  label: string;
  /** Groups with a line between them; empty ones don't show. */
  groups: readonly (readonly MenuEntry[])[];
  /** Where it opens; its right edge is the button's. */
  direction?: 'down' | 'up';
}

/** A button that opens a short list of things to do; with nothing to do there is no button. A press elsewhere or Escape closes it. */
export function Menu({ icon, label, groups, direction = 'down' }: MenuProps) {
  const [isOpen, setIsOpen] = useState(false);
  const box = useRef<HTMLDivElement>(null);

  const shown = groups.filter((entries) => entries.length > 0);

  useEffect(() => {
    if (!isOpen) return;
    const onPress = (event: PointerEvent) => {
      if (!box.current?.contains(event.target as Node)) setIsOpen(false);
    };
    document.addEventListener('pointerdown', onPress);
    return () => document.removeEventListener('pointerdown', onPress);
  }, [isOpen]);

  /** The focus goes to the menu's button: a dialog that an entry opens gives it back there. */
  const close = () => {
    setIsOpen(false);
    box.current?.querySelector('button')?.focus({ preventScroll: true });
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (!isOpen || event.key !== 'Escape') return;
    // Only the menu closes, not the sheet behind it.
    event.stopPropagation();
    close();
  };

  if (shown.length === 0) return null;
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only hears the keys of the buttons inside.
    <div ref={box} className="relative" onKeyDown={onKeyDown}>
      <IconButton icon={icon} label={label} aria-expanded={isOpen} onClick={() => setIsOpen(!isOpen)} />
      {isOpen && (
        <div
          className={classNames(
            'glass-solid absolute right-0 z-10 w-40 animate-appear rounded-xl border border-gold/35 p-1 shadow-dialog',
            direction === 'down' ? 'top-full mt-2' : 'bottom-full mb-2',
          )}
        >
          {shown.map((entries, at) => (
            <div key={entries[0]?.label} className={classNames(at > 0 && 'mt-1 border-t border-gold/20 pt-1')}>
              {entries.map((entry) => (
                <button
                  key={entry.label}
                  type="button"
                  onClick={() => {
                    close();
                    entry.onSelect();
                  }}
                  className={classNames(
                    'flex min-h-10 w-full cursor-pointer items-center gap-2.5 rounded-lg px-3 text-left text-sm transition hover:bg-gold/15',
                    entry.color ?? (entry.danger ? 'text-loss' : 'text-parchment hover:text-gold-bright'),
                  )}
                >
                  <Icon name={entry.icon} size={16} className="shrink-0" />
                  <span>
                    {entry.label}
                    {entry.note && <span className="block text-2xs text-caption">{entry.note}</span>}
                  </span>
                </button>
              ))}
            </div>
          ))}
        </div>
      )}
    </div>
  );
}
