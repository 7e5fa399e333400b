/*
 * Walks once through the lines of the finished day and passes each mark's payload to the handler
 * of its token, with one GameEdit shared by the raid notices, the handlers and the rebels'
 * surrender.
 */
import { isDebugEnabled } from '../platform/debug';
import type { DayApplication } from './application';
import { DIPLOMATIC_MARKERS } from './diplomatic-markers';
import { editDay } from './game-edit';
import { parseMarker } from './game-log';
import type { MarkerHandler } from './marker-handler';
import { acceptRebelSurrenders, answerPeaceSentences, notifyOfRaid, WAR_MARKERS } from './war-markers';

const MARKERS: Readonly<Record<string, MarkerHandler>> = { ...WAR_MARKERS, ...DIPLOMATIC_MARKERS };
/**
 * Bound to the start of the line, so a mark quoted inside other text opens nothing.
 */
const TOKEN = /^([A-Z_]+):/;

/** The day can't ask the player anything: it leaves marks among its lines, and here they become dialogs. */
export function answerMarkers(application: DayApplication): void {
  const edit = editDay(application);
  notifyOfRaid(edit, application.result.logs);
  for (const line of application.result.logs) {
    if (typeof line !== 'string') continue;
    answerPeaceSentences(edit, line);
    const token = TOKEN.exec(line)?.[1];
    if (!token || !Object.hasOwn(MARKERS, token)) continue;
    const payload = parseMarker(line, `${token}:`);
    if (payload) MARKERS[token]?.(edit, payload);
    else if (isDebugEnabled('event')) console.error(`[EVENT DEBUG] Failed to parse ${token}:`, line);
  }
  // Comes last, when the rebels' own demands in these lines are already dialogs.
  acceptRebelSurrenders(edit);
}
