// Sentences of the game's log that are read again: to sum them up over a month, to word them anew for the screen, to ask
// the player about them. What writes a line and what reads it both follow from its text here. Saves hold old lines: the
// former text of one that the screen words anew stays in the table beside the new one.

type SlotOf<Text extends string> = Text extends `${string}{${infer Name}}${infer Rest}` ? Name | SlotOf<Rest> : never;

export interface LogLine<Slot extends string = string> {
  text: string;
  write(values: Readonly<Record<Slot, string | number>>): string;
  /** What the line was written with; nothing for any other line. */
  read(line: string): Record<Slot, string> | undefined;
}

/** A line that several places have raised on one day. */
export const withPlaces = (line: string, places: number): string => (places > 1 ? `${line}（共${places}处）` : line);
const PLACES = '(?:（共\\d+处）)?';

const escapePattern = (text: string): string => text.replace(/[\\^$.*+?()[\]{}|/]/g, '\\$&');

function defineLine<const Text extends string>(text: Text): LogLine<SlotOf<Text>> {
  // Every second part is the name of a slot.
  const parts = text.split(/\{(\w+)\}/);
  const source = parts.map((part, at) => (at % 2 ? `(?<${part}>.*?)` : escapePattern(part))).join('');
  const pattern = new RegExp(`^${source}${PLACES}$`, 'u');
  return {
    text,
    write: (values: Readonly<Record<string, string | number>>) =>
      parts.reduce((line, part, at) => line + (at % 2 ? values[part] : part), ''),
    read(line) {
      const match = pattern.exec(line);
      // A line without slots has no groups.
      return match ? ((match.groups ?? {}) as Record<SlotOf<Text>, string>) : undefined;
    },
  };
}

export const LOG_LINES = {
  // The player's wars
  missingFront: defineLine('[战线修复] 已为 {enemies} 自动补建战线。'),
  deadInCore: defineLine('💀 战火蔓延至我方核心区，平民伤亡 {people} 人'),
  deadInAdvance: defineLine('💀 战线推进造成平民伤亡，人口损失{people}'),
  silverPlundered: defineLine('💰 从敌方经济区持续掠夺{silver}银币'),
  silverSalvaged: defineLine('💰 从敌方战区掠夺{silver}银币'),
  goodsPlundered: defineLine('📦 从敌方掠夺实物资源：{goods}'),
  silverLost: defineLine('💸 敌军掠夺了我方 {silver} 银币'),
  goodsLost: defineLine('💸 敌军掠夺了我方 {goods}'),
  goodsRaided: defineLine('🏚️ 敌军掠夺了我方 {goods}'),
  buildingsLost: defineLine('🔥 战线推进破坏了我方建筑：{buildings}'),
  skirmish: defineLine('战线摩擦：{event}（我方损失{ours}，敌方损失{theirs}）'),
  hungryBattle: defineLine('⚠️ {battle}（{attacker} 对阵 {defender}）：我军补给不足，战斗力下降。'),
  peaceRequest: defineLine('🤝 {nation} 请求和平，愿意支付 {silver} 银币作为赔款。{plea}'),

  // The army
  unitsReplaced: defineLine('[自动补兵] 补充 {units} 个单位，花费 {silver} 银币'),
  trainingBegun: defineLine('[训练开始] {units} 个单位开始训练。'),
  unitsTrained: defineLine('[训练完成] {units} 训练完成。'),
  manyTrained: defineLine('[训练完成] {count} 个单位训练完成（例如：{examples}...）。'),
  unitsDisbanded: defineLine('[军队人口不足] 以下部队被迫解散: {units}'),
  armyUnpaid: defineLine('⚠️ 军饷不足！应付{due}银币，仅能支付{paid}银币，军心不稳。'),
  armyUnsupplied: defineLine('⚠️ 军队维护资源不足：缺少{good} {amount}/日'),

  // The state
  promotion: defineLine('[官员升级] {official} 升至 Lv.{level} ({gains})'),
  builtByMinisters: defineLine('🏗️ 大臣动用国库扩建：{buildings}'),
  builtByOfficials: defineLine('🏗️ 官员兴建产业：{buildings}'),
  noBusinessSubsidy: defineLine('⚠️ 国库空虚，无法为 {buildings} 支付营业补贴！'),
  noConsumptionSubsidy: defineLine('国库空虚，无法为 {stratum} 支付 {goods} 消费补贴！'),
  noExportSubsidy: defineLine('Treasury empty, cannot pay export subsidy for {good}!'),
  noExportTariffSubsidy: defineLine('Treasury empty, cannot pay export tariff subsidy for {good}!'),
  noImportSubsidy: defineLine('Treasury empty, cannot pay import subsidy for {good}!'),
  subsidyEmbezzled: defineLine('💸 {buildings} 补贴因腐败损失{share}%'),

  // The people
  famine: defineLine('Population reduced by famine.'),
  starvation: defineLine('{stratum} 因长期缺少{goods}导致{people}人死亡{cure}。'),
  needsUnmet: defineLine('基础需求（食物/布料）严重短缺，劳动效率大幅下降！'),
  exodus: defineLine('{stratum} 阶层对政局失望，{people} 人离开了国家，带走{silver} 银币{shortages}。'),
  anger: defineLine('{stratum} 阶层的愤怒正在削弱社会稳定{shortages}。'),

  // The world
  newEra: defineLine('🚀 {nations} 迈入了新的时代：{era}！'),
  memberFee: defineLine('🏛️ {organization}成员费: -{silver}银'),
  treatyExpired: defineLine('Treaty with {nation} expired ({type}).'),
  noGovernor: defineLine('⚠️ {nations}的总督职位空缺，控制效果失效'),
  weakGarrison: defineLine('⚠️ 驻军{nation}需要军力{required}，当前{current}'),
} as const;
