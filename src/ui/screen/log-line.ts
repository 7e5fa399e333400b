/*
 * Turns a line of the game log into what the player reads. A line that contains a token from
 * `MARKS` has the record behind it parsed and described, or gets the mark's fallback when that
 * fails. Other lines go through `REWORDINGS` in order until one yields a text. A line that neither
 * list knows comes back unchanged.
 */
import { LOG_LINES, type LogLine } from '../../content/log-lines';
import { getResource } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { isPlainObject } from '../../platform/records';
import { formatRaidLosses } from '../../runtime/raid-losses';

// The log holds sentences, and marks that were meant for the loop: each a token before a record.

type Payload = Readonly<Record<string, unknown>>;

interface Mark {
  /**
   * Looked for anywhere in the line and cut out before parsing, so it has to include the colon, if
   * there is one: what is left must be JSON alone.
   */
  token: string;
  /**
   * The payload is known to be a plain object and no more: fields may be missing or of another
   * type.
   */
  describe(payload: Payload): string;
  /** For a record that can't be read. */
  fallback: string;
}

/**
 * A type that isn't known, or is missing, reads as a demand for unconditional surrender.
 */
function describeDemand({ demandType, demandAmount }: Payload): string {
  if (demandType === 'tribute') return `支付 ${demandAmount} 银币赔款`;
  if (demandType === 'territory') return `割让 ${demandAmount} 人口对应的领土`;
  if (demandType === 'open_market') return `开放市场 ${demandAmount} 天`;
  return '无条件投降';
}

/**
 * An id without a resource is shown with a capital first letter, as in `Constructor` for
 * `constructor`.
 */
function nameResource(id: unknown): string {
  const text = String(id ?? '');
  return getResource(text)?.name ?? text.charAt(0).toUpperCase() + text.slice(1);
}

/** For what a dialog has told at length already. */
const tellOf = (token: string, tell: (name: string) => string): Mark => ({
  token: `${token}:`,
  describe: ({ nationName }) => tell(String(nationName ?? '一个国家')),
  fallback: tell('一个国家'),
});

/**
 * The first mark whose token occurs in the line decides, so a token that contained another would
 * have to come before it.
 */
const MARKS: readonly Mark[] = [
  {
    token: '❗RAID_EVENT❗',
    // `victory` is the player's: losses are told only when the raid got through. `||` also
    // replaces an empty `actionName`.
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
    // Any type but `buy` reads as a sale. The total is rounded, 812.6 to 813, and one that is no
    // number counts as 0.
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
    // Only `relation_low` has words of its own; any other reason, or none, reads as long neglect.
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
  {
    token: 'ALLY_ATTACKED_EVENT:',
    describe: ({ allyName, attackerName }) => `🆘 盟友 ${allyName} 遭到 ${attackerName} 的进攻！`,
    fallback: '🆘 你的一个盟友遭到进攻！',
  },
  {
    token: 'AUTO_REPLENISH_LOSSES:',
    // This record holds no names but a count for each unit type, so all its values are added up.
    describe: (fallen) =>
      `⚔️ 守军阵亡 ${Object.values(fallen).reduce<number>((sum, count) => sum + Number(count), 0)} 人。`,
    fallback: '⚔️ 守军有人阵亡。',
  },
  tellOf('REBEL_DEMAND_SURRENDER', (name) => `🏳️ ${name} 提出了结束内战的条件。`),
  tellOf('VASSAL_INDEPENDENCE_WAR', (name) => `⛓️ 附庸 ${name} 发动了独立战争！`),
  tellOf('VASSAL_REQUEST', (name) => `👑 ${name} 请求成为你的附庸。`),
  tellOf('ALLY_COLD_EVENT', (name) => `❄️ 盟友 ${name} 对你日渐冷淡。`),
  tellOf('AI_ALLIANCE_REQUEST', (name) => `🤝 ${name} 提议与你结盟。`),
  tellOf('MILITARY_ALLIANCE_INVITE', (name) => `🤝 ${name} 邀请你加入军事同盟。`),
  tellOf('AI_ORG_INVITE', (name) => `🏛️ ${name} 邀请你加入国际组织。`),
  tellOf('AI_TREATY_PROPOSAL', (name) => `📜 ${name} 提议与你签订条约。`),
  tellOf('AI_TREATY_BREACH', (name) => `💔 ${name} 撕毁了与你的条约。`),
  tellOf('OVERSEAS_INVESTMENT_OPPORTUNITY', (name) => `🏗️ ${name} 欢迎你前去投资。`),
  tellOf('NATIONALIZATION_THREAT', (name) => `⚠️ ${name} 威胁要将你的海外产业收归国有。`),
  tellOf('TRADE_DISPUTE', (name) => `⚖️ 你与 ${name} 发生了贸易争端。`),
  tellOf('BORDER_INCIDENT', (name) => `🚧 你与 ${name} 的边境发生了冲突。`),
];

/**
 * `undefined` means that the line is of another kind, and the next rewording gets its turn.
 */
type Rewording = (line: string) => string | undefined;

/**
 * Joins the reader of a known sentence to its new wording. `Slot` ties the two together: `word`
 * can only use values that the sentence really has.
 */
const reword =
  <Slot extends string>(line: LogLine<Slot>, word: (values: Record<Slot, string>) => string): Rewording =>
  (text) => {
    const values = line.read(text);
    return values && word(values);
  };

/** Sentences that the records keep in English, or that say too little. */
const REWORDINGS: readonly Rewording[] = [
  reword(LOG_LINES.exodus, ({ stratum, people, silver, shortages }) => {
    // For the unemployed the cause is the missing income, so this replaces the list of shortages,
    // and the silver is left out.
    if (stratum === STRATA.unemployed.name && shortages.includes('买不起')) {
      return `${people} 名失业者离开了国家：没有岗位就没有收入，买不起食物与布料。`;
    }
    // The log writes `0.0` when nothing was taken along; that part is dropped. `shortages` follows
    // without a separator of its own.
    const carried = Number(silver) > 0 ? `，带走${silver} 银币` : '';
    return `${stratum} 阶层对政局失望，${people} 人离开了国家${carried}${shortages}。`;
  }),
  reword(LOG_LINES.famine, () => '粮食耗尽，饥荒夺去了人命。'),
  reword(LOG_LINES.treatyExpired, ({ nation, type }) => `与${nation}的条约已到期（${type}）。`),
  reword(LOG_LINES.noExportTariffSubsidy, ({ good }) => `国库空虚，无法支付${good}的出口关税补贴！`),
  reword(LOG_LINES.noExportSubsidy, ({ good }) => `国库空虚，无法支付${good}的出口补贴！`),
  reword(LOG_LINES.noImportSubsidy, ({ good }) => `国库空虚，无法支付${good}的进口补贴！`),
];

/** `parseMarker` does the same, but the first visit would wait for the script of the whole log. */
function readPayload(text: string): Payload | null {
  // Text around the record makes `JSON.parse` throw, and arrays or bare values are turned down
  // too. Both end in `null`, so that the caller uses the fallback.
  try {
    const payload: unknown = JSON.parse(text);
    return isPlainObject(payload) ? payload : null;
  } catch {
    return null;
  }
}

/** A line of the game log as the player reads it. */
export function formatLogLine(line: string): string {
  const mark = MARKS.find(({ token }) => line.includes(token));
  if (!mark) {
    for (const rewording of REWORDINGS) {
      const text = rewording(line);
      if (text) return text;
    }
    return line;
  }
  // Only the token is removed. In `第3天 AI_MERCY_PEACE_OFFER:{…}` the day stays in front of the
  // record, which then can't be parsed.
  const payload = readPayload(line.replace(mark.token, ''));
  return payload ? mark.describe(payload) : mark.fallback;
}
