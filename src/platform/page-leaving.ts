/** Runs whenever the page is hidden, for it may never be shown again, and when it is closed or loaded anew. */
export function whenPageIsLeft(leave: () => void): () => void {
  const onVisibilityChange = (): void => {
    if (document.hidden) leave();
  };
  document.addEventListener('visibilitychange', onVisibilityChange);
  window.addEventListener('pagehide', leave);
  return () => {
    document.removeEventListener('visibilitychange', onVisibilityChange);
    window.removeEventListener('pagehide', leave);
  };
}
