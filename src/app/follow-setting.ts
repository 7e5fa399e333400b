/**
 * Tells a listener of changes to a setting kept on the device. The browser itself reports only those of the game's
 * other pages; for its own the page sends the given event.
 */
export const followSetting =
  (changeEvent: string) =>
  (listener: () => void): (() => void) => {
    window.addEventListener(changeEvent, listener);
    window.addEventListener('storage', listener);
    return () => {
      window.removeEventListener(changeEvent, listener);
      window.removeEventListener('storage', listener);
    };
  };
