/*
 * Builds names for newly founded alliances and blocs from random draws of a prefix and a base
 * name, passing over those the caller reports as taken. When the draws run out, an alliance falls
 * back on its founder's name and a counter, a bloc on a fixed list and then on the clock. Nothing
 * is remembered between calls, so a caller that names several in a row must add each result to the
 * set itself.
 */
import { now } from '../../platform/clock';
import { pickOne } from '../../platform/dice';

// How computer nations call what they found.

const ALLIANCE_NAMES = [
  '城邦联盟',
  '诸侯同盟',
  '列国公约',
  '盟约组织',
  '誓约同盟',
  '骑士同盟',
  '圣战联盟',
  '王冠同盟',
  '十字盟约',
  '护国联盟',
  '协约国',
  '同盟国',
  '轴心联盟',
  '联合阵线',
  '互助条约组织',
  '集体安全条约',
  '防务协定',
  '军事互援同盟',
  '联防公约',
  '安全合作组织',
  '战略伙伴联盟',
  '集体防御条约',
  '和平伙伴关系',
  '区域安全论坛',
  '联合防务机制',
  '军事协调理事会',
];
const ALLIANCE_PREFIXES = ['', '北方', '南方', '东方', '西方', '神圣', '大', '泛', '环', '中央', '新', '联合'];

const BLOC_NAMES = [
  '商人公会',
  '通商联盟',
  '互市同盟',
  '商贾会社',
  '行商公所',
  '关税同盟',
  '通商条约组织',
  '贸易互惠协会',
  '商业联合会',
  '经济互助理事会',
  '自由贸易区',
  '经济共同体',
  '共同市场',
  '经济合作组织',
  '经济联盟',
  '贸易发展组织',
  '经济一体化联盟',
  '繁荣伙伴关系',
  '经济论坛',
  '大陆经济圈',
  '环海贸易区',
  '内陆通商联盟',
  '沿海商业同盟',
];
const BLOC_PREFIXES = ['', '北方', '南方', '东方', '西方', '中央', '环', '泛', '大', '新', '联合'];
const BLOC_FALLBACKS = [
  '第一经济共同体',
  '第二商业联盟',
  '第三贸易协定',
  '新兴市场联盟',
  '洲际贸易组织',
  ...['I', 'II', 'III', 'IV', 'V', 'VI', 'VII', 'VIII', 'IX', 'X'].map((numeral) => `经济合作组织 ${numeral}`),
];

interface NamePool {
  names: readonly string[];
  prefixes: readonly string[];
  prefixChance: number;
  tries: number;
}

const ALLIANCE_POOL: NamePool = { names: ALLIANCE_NAMES, prefixes: ALLIANCE_PREFIXES, prefixChance: 0.6, tries: 80 };
const BLOC_POOL: NamePool = { names: BLOC_NAMES, prefixes: BLOC_PREFIXES, prefixChance: 0.5, tries: 50 };

/**
 * The tries are bounded, so this can give up while free names remain; undefined sends the caller
 * to its fallback.
 */
function drawFreeName(pool: NamePool, taken: ReadonlySet<string>): string | undefined {
  for (let attempt = 0; attempt < pool.tries; attempt++) {
    const prefix = Math.random() < pool.prefixChance ? pickOne(pool.prefixes) : '';
    const name = prefix + pickOne(pool.names);
    if (!taken.has(name)) return name;
  }
  return undefined;
}

export function nameAlliance(taken: ReadonlySet<string>, founderName: string): string {
  const drawn = drawFreeName(ALLIANCE_POOL, taken);
  if (drawn) return drawn;
  const plain = `${founderName}防御同盟`;
  let name = plain;
  // The plain name counts as the first, hence the start at 2: with it and "… 2" taken, the result
  // ends in 3.
  for (let number = 2; taken.has(name); number++) name = `${plain} ${number}`;
  return name;
}

export function nameBloc(taken: ReadonlySet<string>): string {
  // The list is searched in order; the clock name alone isn't checked against the taken ones.
  return drawFreeName(BLOC_POOL, taken) ?? BLOC_FALLBACKS.find((name) => !taken.has(name)) ?? `经济联盟 ${now()}`;
}
