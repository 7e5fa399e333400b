import { create } from 'zustand';

// Which overlay lies on top. Everything behind it can be neither pressed nor reached with the Tab key. Whatever hangs
// elsewhere on the page stays within reach: notices, tooltips and the tutorial.

interface OpenOverlay {
  /** Covers what lies behind; its `z-index` is its level. */
  layer: HTMLElement;
  /** What it shows, without the overlays that are opened inside it. */
  content: HTMLElement;
  /** Where it hangs: the page's body, or the `inner` of the overlay it was opened in. */
  within: HTMLElement;
  inner: HTMLElement;
  /** Had the focus before, and gets it back. */
  opener: Element | null;
  takeFocus(): void;
  pressEscape(): void;
}

/** The newest first. */
let open: readonly (OpenOverlay & { level: number })[] = [];
let top: OpenOverlay | undefined;
let page: HTMLElement | null = null;
/** The `inner` of the one on top. */
export const useTopOverlay = create<HTMLElement | undefined>(() => undefined);
export const useIsPageCovered = (): boolean => useTopOverlay((highest) => highest !== undefined);

/** The part of the page that overlays cover: `<div ref={layBehindOverlays}>`. */
export function layBehindOverlays(element: HTMLElement | null): void {
  page = element;
  settle();
}

/** The highest, and of several the newest; but what was opened inside it lies above it, whatever its level. */
function findTop(within: HTMLElement): OpenOverlay | undefined {
  const [highest] = open.filter((overlay) => overlay.within === within).sort((one, other) => other.level - one.level);
  return highest && (findTop(highest.inner) ?? highest);
}

function settle(opener?: Element | null): void {
  const next = findTop(document.body);
  if (page) page.inert = next !== undefined;
  useTopOverlay.setState(next?.inner, true);
  for (const overlay of open) overlay.content.inert = overlay !== next;
  if (opener instanceof HTMLElement && opener.isConnected) opener.focus({ preventScroll: true });
  if (next === top) return;
  top = next;
  // A field that asked for the focus itself keeps it.
  if (!next?.content.contains(document.activeElement)) next?.takeFocus();
}

function onKeyDown({ key, isComposing }: KeyboardEvent): void {
  // While Chinese is being typed, the key takes back the typing.
  if (key === 'Escape' && !isComposing) top?.pressEscape();
}

/** Returns how to close it again. */
export function openOverlay(overlay: OpenOverlay): () => void {
  if (open.length === 0) document.addEventListener('keydown', onKeyDown);
  const { layer, opener } = overlay;
  // An overlay that makes room for this one has just given the focus back to where it was opened itself.
  const hasGone = !opener?.isConnected || opener.closest('[inert]') !== null;
  const entry = {
    ...overlay,
    opener: hasGone ? document.activeElement : opener,
    level: Number(getComputedStyle(layer).zIndex) || 0,
  };
  open = [entry, ...open];
  settle();
  return () => {
    open = open.filter((other) => other !== entry);
    if (open.length === 0) document.removeEventListener('keydown', onKeyDown);
    // It may slide away for a moment longer.
    entry.content.inert = true;
    // What was opened from it leads back to where it was opened from itself.
    for (const other of open) if (entry.layer.contains(other.opener)) other.opener = entry.opener;
    settle(entry === top ? entry.opener : undefined);
  };
}
