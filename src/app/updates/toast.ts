const KINDS = {
  info: 'bg-blue-700/90',
  success: 'bg-green-700/90',
  warn: 'bg-yellow-700/90',
  error: 'bg-red-700/90',
} as const;

const OTA_TOAST_DEFAULT_MS = 4000;
/** Warnings, errors and good news. */
export const OTA_TOAST_NOTICE_MS = 10_000;
/** Until the next one replaces it. */
export const STAYS = 0;

const LOOK =
  'pointer-events-none fixed bottom-20 left-1/2 w-max max-w-[90vw] -translate-x-1/2 rounded-xl px-4 py-2 text-center text-sm text-white shadow-dialog transition-opacity duration-300';

let hiding: ReturnType<typeof setTimeout> | undefined;

/** The update's own notice, over everything: it must also work when the game's screens do not. */
export function showOtaToast(text: string, kind: keyof typeof KINDS = 'info', durationMs = OTA_TOAST_DEFAULT_MS): void {
  let toast = document.getElementById('ota-toast');
  if (!toast) {
    toast = document.createElement('div');
    toast.id = 'ota-toast';
    toast.role = 'status';
    toast.style.zIndex = '2147483647';
    document.body.append(toast);
  }
  toast.textContent = text;
  toast.className = `${LOOK} ${KINDS[kind]}`;
  clearTimeout(hiding);
  if (durationMs !== STAYS) hiding = setTimeout(() => toast.classList.add('opacity-0'), durationMs);
}
