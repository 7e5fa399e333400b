import { LOG_LIMIT } from '../content/balance';
import type { DayApplication } from './application';
import { sumUpLastingStates } from './lasting-states';
import { formatRaidLosses } from './raid-losses';

// The day writes plain sentences and marks for the loop, each a token with JSON behind it at the very start of a line.
// Names in a line come from players and imported games: a token further inside means nothing.

export function parseMarker(line: string, token: string): Record<string, unknown> | null {
  if (!line.startsWith(token)) return null;
  try {
    const payload: unknown = JSON.parse(line.slice(token.length));
    return typeof payload === 'object' && payload !== null ? (payload as Record<string, unknown>) : null;
  } catch {
    return null;
  }
}

/** The one mark without a colon. */
export const RAID = '❗RAID_EVENT❗';
const WAR_DECLARATION = 'WAR_DECLARATION_EVENT:';
const MERCHANT_SUMMARY = '📦 商人贸易完成';
const ITEM = '  • ';

/** Puts the day's lines on top of the log. */
export function writeGameLog(application: DayApplication): void {
  const { result, game, next, logs, memory, day } = application;
  const raiders = new Set<string>();
  const showsTrade = game.eventEffectSettings.logVisibility?.showMerchantTradeLogs === true;
  const lines: string[] = [];
  for (const line of result.logs) {
    const readable = toReadableLine(line, raiders, showsTrade);
    // A report's items stand behind it: lines of their own would push older news out.
    if (readable?.startsWith(ITEM) && lines.length > 0) lines.push(`${lines.pop()}；${readable.slice(ITEM.length)}`);
    else if (readable) lines.push(readable);
  }
  const said = sumUpLastingStates(memory.lastingStates, [...logs.toReversed(), ...lines], day);
  if (said.length > 0) next.logs = [...said, ...game.logs].slice(0, LOG_LIMIT);
}

function toReadableLine(line: string, raiders: Set<string>, showsTrade: boolean): string | null {
  if (line.startsWith(RAID)) return describeRaid(parseMarker(line, RAID), raiders);
  if (line.startsWith(WAR_DECLARATION)) {
    const enemy = parseMarker(line, WAR_DECLARATION)?.nationName;
    return enemy ? `[宣战] ${enemy} 对你宣战。` : '[宣战] 有国家对你宣战。';
  }
  if (line.startsWith('AI_GIFT_EVENT:')) return '🎁 收到一份来自外国的外交礼物通知';
  if (line.startsWith('AI_REQUEST_EVENT:')) return '📩 收到一份来自外国的外交请求';
  if (line.startsWith('AI_TRADE_EVENT:')) return null;
  // Told with the terms that the dialog offers, which follow from what the treasury holds.
  if (line.startsWith('AI_DEMAND_SURRENDER:')) return null;
  if (line.startsWith(MERCHANT_SUMMARY)) return showsTrade ? line : null;
  return line;
}

function describeRaid(raid: Record<string, unknown> | null, raiders: Set<string>): string | null {
  if (!raid) return '⚔️ 发生了一场敌方军事行动！';
  const name = String(raid.nationName);
  if (raiders.has(name)) return null;
  raiders.add(name);
  const action = raid.actionName || '突袭';
  if (raid.victory === true) return `[防御成功] 击退了 ${name} 的${action}。`;
  return `[遭袭] ${name} 发动了${action}${formatRaidLosses(raid, ' -', '，')}`;
}
