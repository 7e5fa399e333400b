/*
 * Draws one button for each entry of TABS and reports a press with its id. It keeps no state of
 * its own: the highlight follows activeTab, so it moves only when the parent passes a new one.
 */
import { Icon } from '../kit/Icon';
import { classNames } from '../kit/styles';
import { type ScreenTab, TABS } from './views';

interface BottomTabBarProps {
  activeTab: ScreenTab['id'];
  /**
   * Also called for the tab that is already active, so the receiver must bear a repeated id.
   */
  onTabChange(id: ScreenTab['id']): void;
}

/** The way between the views on phones. */
export function BottomTabBar({ activeTab, onTabChange }: BottomTabBarProps) {
  return (
    <nav
      aria-label="主标签切换"
      className="glass-solid layer-bar fixed inset-x-0 bottom-0 border-t border-gold/30 pb-[env(safe-area-inset-bottom)]"
    >
      <div role="tablist" className="mx-auto flex max-w-xl">
        {TABS.map(({ id, label, icon, text }) => {
          const isActive = id === activeTab;
          // The active tab takes its own text class. The strip above it and the glow of its icon
          // use the current colour, so they follow that class and need no colour of their own.
          return (
            <button
              key={id}
              type="button"
              role="tab"
              aria-label={label}
              aria-selected={isActive}
              data-tutorial={`tab-${id}`}
              onClick={() => onTabChange(id)}
              className={classNames(
                'relative flex min-h-14 flex-1 cursor-pointer flex-col items-center justify-center gap-0.5 text-2xs font-semibold transition duration-200 -outline-offset-2',
                isActive ? text : 'text-caption',
              )}
            >
              {isActive && <span className="absolute inset-x-3 top-0 h-0.5 rounded-full bg-current" />}
              <Icon
                name={icon}
                size={isActive ? 20 : 18}
                className={classNames(isActive && 'drop-shadow-[0_0_6px_currentColor]')}
              />
              {label}
            </button>
          );
        })}
      </div>
    </nav>
  );
}
