/**
 * Holds a fixed table that maps an issue's key to what can be shown for it: a name, an icon and a
 * sentence. It is data without logic, so other code reaches an entry by its key. Those keys are
 * typed as plain strings, and the compiler therefore accepts a misspelt key as readily as a real
 * one. Readonly keeps entries from being added or replaced through this type, but it doesn't
 * extend to the fields inside an entry.
 */
interface PoliticalIssue {
  name: string;
  /**
   * An icon's name as plain text; the type doesn't check that such an icon exists.
   */
  icon: string;
  /**
   * Worded as the conviction of someone who holds the issue dear, not as a neutral definition.
   */
  description: string;
}

/** What politics quarrels about; every stance takes up two or three of these. */
export const POLITICAL_ISSUES: Readonly<Record<string, PoliticalIssue>> = {
  equality: { name: '平等', icon: 'Equal', description: '人人在财富与权利上应当相差无几' },
  collectivism: { name: '集体主义', icon: 'Users', description: '共同的利益先于个人的得失' },
  tradition: { name: '传统', icon: 'Scroll', description: '祖辈传下来的做法自有道理' },
  hierarchy: { name: '等级秩序', icon: 'Layers', description: '各安其位，国家才有秩序' },
  spiritual: { name: '信仰', icon: 'Church', description: '神意与良知应当指引国政' },
  military: { name: '军备', icon: 'Swords', description: '强大的军队是一切的保障' },
  expansion: { name: '扩张', icon: 'Flag', description: '疆界应当随国力一起向外推移' },
  liberty: { name: '自由', icon: 'Feather', description: '言论、信仰与营生不该由官府裁定' },
  law: { name: '法治', icon: 'Gavel', description: '法律高于任何人的意志' },
  reform: { name: '改良', icon: 'Wrench', description: '逐步修补旧制度，不必推倒重来' },
  revolution: { name: '革命', icon: 'Flame', description: '旧秩序已无可救药，只能连根拔起' },
  land: { name: '土地', icon: 'Wheat', description: '田地归谁所有，收成归谁所得' },
  trade: { name: '贸易', icon: 'Ship', description: '商路越通畅，国家越兴旺' },
  wealth: { name: '财富', icon: 'Coins', description: '致富光荣，财产不容侵犯' },
  centralization: { name: '中央集权', icon: 'Landmark', description: '政令出自一处，地方依令而行' },
  free_market: { name: '自由市场', icon: 'Store', description: '价格由买卖双方商定，官府少插手' },
  education: { name: '教育', icon: 'GraduationCap', description: '识字与学问应当普及到每个家庭' },
  welfare: { name: '福利', icon: 'HandHeart', description: '国家有责任照顾老弱贫病' },
  privatization: { name: '私有化', icon: 'Building2', description: '官办的产业交给私人会经营得更好' },
  efficiency: { name: '效率', icon: 'Gauge', description: '用最少的人手和银子把事办成' },
  progress: { name: '进步', icon: 'Rocket', description: '新知识与新技术会带来更好的明天' },
  nature: { name: '自然', icon: 'Leaf', description: '山林河流不是取之不尽的仓库' },
  nation: { name: '民族', icon: 'Shield', description: '本族的语言、荣誉与利益高于一切' },
  stability: { name: '稳定', icon: 'Scale', description: '安定压倒一切，变革可以慢慢来' },
};
