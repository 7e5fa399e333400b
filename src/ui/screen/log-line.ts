import { getResource } from '../../content/resources';
import { formatRaidLosses } from './raid-losses';

// The game writes sentences. Older saves still hold marks that were meant for the loop, each a token before a record.

type Payload = Readonly<Record<string, unknown>>;

interface Mark {
  token: string;
  describe(payload: Payload): string;
  /** For a record that can't be read. */
  fallback: string;
}

function describeDemand({ demandType, demandAmount }: Payload): string {
  if (demandType === 'tribute') return `支付 ${demandAmount} 银币赔款`;
  if (demandType === 'territory') return `割让 ${demandAmount} 人口对应的领土`;
  if (demandType === 'open_market') return `开放市场 ${demandAmount} 天`;
  return '无条件投降';
}

function nameResource(id: unknown): string {
  const text = String(id ?? '');
  return getResource(text)?.name ?? text.charAt(0).toUpperCase() + text.slice(1);
}

const MARKS: readonly Mark[] = [
  {
    token: '❗RAID_EVENT❗',
    describe: (raid) => {
      const action = raid.actionName || '突袭';
      return raid.victory
        ? `⚔️ 成功击退了 ${raid.nationName} 的${action}！`
        : `🔥 遭到 ${raid.nationName} 的${action}！${formatRaidLosses(raid, ' -', '，')}`;
    },
    fallback: '⚔️ 发生了一场敌方军事行动！',
  },
  {
    token: 'AI_TRADE_EVENT:',
    describe: ({ nationName, type, resource, amount, totalValue }) =>
      `⚖️ 贸易报告：${nationName} ${type === 'buy' ? '从市场购买' : '向市场出售'}了 ${amount} ${nameResource(resource)}（总价 ${Math.round(Number(totalValue) || 0)} 银币）。`,
    fallback: '⚖️ 发生了一笔大宗国际贸易。',
  },
  {
    token: 'AI_DEMAND_SURRENDER:',
    describe: (payload) => `🏳️ 劝降通牒：${payload.nationName} 要求你${describeDemand(payload)}以结束战争！`,
    fallback: '🏳️ 敌国发来了劝降通牒。',
  },
  {
    token: 'AI_BREAK_ALLIANCE:',
    describe: ({ nationName, reason }) =>
      `💔 同盟破裂：${nationName} 因为${reason === 'relation_low' ? '关系恶化' : '长期遭受冷落'}，单方面宣布解除与你的同盟关系。`,
    fallback: '💔 你的一个盟友解除了盟约。',
  },
  {
    token: 'AI_MERCY_PEACE_OFFER:',
    describe: ({ nationName }) => `🕊️ 和平提议：${nationName} 见你国力衰弱，愿意无条件停战。`,
    fallback: '🕊️ 敌国提出了和平提议。',
  },
  {
    token: 'WAR_DECLARATION_EVENT:',
    describe: ({ nationName, reason }) =>
      `⚔️ 宣战布告：${nationName} 出于${reason === 'wealth' ? '觊觎你的财富' : '扩张领土'}对你宣战！`,
    fallback: '⚔️ 有国家对你宣战！',
  },
];

function readPayload(text: string): Payload | null {
  try {
    const payload: unknown = JSON.parse(text);
    return typeof payload === 'object' && payload !== null ? (payload as Payload) : null;
  } catch {
    return null;
  }
}

/** A line of the game log as the player reads it. */
export function formatLogLine(line: string): string {
  const mark = MARKS.find(({ token }) => line.includes(token));
  if (!mark) return line;
  const payload = readPayload(line.replace(mark.token, ''));
  return payload ? mark.describe(payload) : mark.fallback;
}
