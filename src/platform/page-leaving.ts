/**
 * Runs whenever the page is hidden, for it may never be shown again, and when it is closed or loaded anew. A closed tab is
 * ended about half a second after it was hidden, but gets more time before.
 */
export function whenPageIsLeft(leave: () => void): () => void {
  const onVisibilityChange = (): void => {
    if (document.hidden) leave();
  };
  document.addEventListener('visibilitychange', onVisibilityChange);
  window.addEventListener('beforeunload', leave);
  window.addEventListener('pagehide', leave);
  return () => {
    document.removeEventListener('visibilitychange', onVisibilityChange);
    window.removeEventListener('beforeunload', leave);
    window.removeEventListener('pagehide', leave);
  };
}
