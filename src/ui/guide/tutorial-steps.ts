/*
 * Describes the interactive tutorial as a list of steps: the words on each card, the element of
 * the page it points at and, for some, a condition that ends it. The functions among them get the
 * game or the screen handed in and keep nothing themselves. A step with isDone waits for the
 * player to act, while the others only explain. The selectors rely on data attributes in the
 * page's markup, so both must be changed together.
 */
import { getDifficultyConfig } from '../../content/difficulty';
import { BUILDING_TO_CHAIN } from '../../content/production-chains';
import type { GameState } from '../../state/game-state';
import type { Screen } from '../screen/screen-state';

/**
 * The keys are the only values a step's phase can take, so a new phase begins here.
 */
export const TUTORIAL_PHASES = {
  intro: '核心概念',
  resources: '认识资源',
  building: '建造建筑',
  taxation: '税收系统',
  summary: '总结',
} as const;

export interface TutorialStep {
  id: string;
  phase: keyof typeof TUTORIAL_PHASES;
  title: string;
  /** Above the title: the id of an event's picture. */
  picture?: string;
  /** Line breaks are shown as written. */
  description: string | ((game: GameState) => string);
  hint?: string;
  /** What on the page it is about, and by how many px the light around that is larger. */
  target?: { selector: string; padding: number };
  /** Where the card should stand, if there is room. */
  side?: 'right';
  /** Brings in sight what lies folded away. */
  prepare?(screen: Screen): void;
  /** The player does something; until then the step stays. `before` is the game when the step began. */
  isDone?(game: GameState, before: GameState): boolean;
}

/**
 * A game may have no entry for farms yet. Counting that as 0 lets the comparison in build_farm
 * work for the first one too, with 0 before and 1 after.
 */
const countFarms = ({ buildings }: GameState): number => buildings.farm ?? 0;

/**
 * The order matters, as steps build on one another: explain_building_cost speaks of the silver
 * just spent and so must follow build_farm, and the tax panel is pointed at only after the step
 * that waits for the politics tab.
 */
export const TUTORIAL_STEPS: readonly TutorialStep[] = [
  {
    id: 'welcome',
    phase: 'intro',
    title: '🎮 欢迎来到 Quorvane',
    picture: 'stone_age_tribal_legend',
    // A function, because the difficulty belongs to the running game; the other steps have fixed
    // texts.
    description: ({ difficulty }) =>
      `这是一款以自由市场为核心的策略游戏。\n接下来几步，我们认识几个最重要的概念。\n这一局的难度是“${getDifficultyConfig(difficulty).name}”；想换一种，请在菜单“☰”里选“另开新档”。`,
    hint: '点击“继续”开始',
  },
  {
    id: 'core_concept_money',
    phase: 'intro',
    title: '💰 你只拥有银币',
    description: '作为统治者，真正属于你的只有国库里的银币。\n粮食、木材、石料等一切货物，都由人民生产，也归人民所有。',
  },
  {
    id: 'core_concept_market',
    phase: 'intro',
    title: '🏪 一切都在市场上买卖',
    description: '你下令建造时，材料会自动从市场上采购。\n价格由供需决定：越稀缺的货物越贵。',
  },
  {
    id: 'core_concept_needs',
    phase: 'intro',
    title: '🍞 人民要吃饭穿衣',
    description: '粮食和布料是生活必需品。\n一旦短缺，就会带来饥饿、不满，人们也会离你而去。',
  },
  {
    id: 'show_resources',
    phase: 'resources',
    title: '📦 国内市场',
    description: '这里列出国内的货物：库存、价格和每日变化。\n它们属于人民，你不能直接支配。',
    target: { selector: '[data-tutorial="resource-panel"]', padding: 8 },
  },
  {
    id: 'show_treasury',
    phase: 'resources',
    title: '💵 国库',
    description: '这里的银币才真正属于你，税收让它增长。\n旁边的数字是每天的净收支。',
    target: { selector: '[data-tutorial="treasury"]', padding: 4 },
  },
  {
    id: 'go_to_build_tab',
    phase: 'building',
    title: '🏗️ 打开“建设”',
    description: '来建造你的新农田吧。',
    hint: '点击“建设”标签',
    target: { selector: '[data-tutorial="tab-build"]', padding: 4 },
    // Looks at the current tab alone and not at the state before, so the condition holds at once
    // for a player who already has this tab open.
    isDone: ({ activeTab }) => activeTab === 'build',
  },
  {
    id: 'build_farm',
    phase: 'building',
    title: '🌾 建造一座农田',
    description: '农田生产粮食。点击卡片上的绿色“+”按钮建造，也可以点开卡片，在详情里建造。',
    hint: '建好后自动继续',
    target: { selector: '[data-building-id="farm"]', padding: 4 },
    side: 'right',
    // Asks for all buildings and for the farm's production chain to be open, since the selector
    // can only find the card if it is on the page. If the farm belongs to no chain, null is
    // passed.
    prepare: ({ showBuildings }) => showBuildings({ filter: 'all', openChain: BUILDING_TO_CHAIN.farm ?? null }),
    // Measured against the count when the step began, so farms that stand already don't end it:
    // with 2 before, it takes a third.
    isDone: (game, before) => countFarms(game) > countFarms(before),
  },
  {
    id: 'explain_building_cost',
    phase: 'building',
    title: '💡 银币花在了哪里？',
    description: '刚才减少的银币，付给了市场：农田用掉的木材等材料都是从那里买来的。',
  },
  {
    id: 'tip_weaver',
    phase: 'building',
    title: '🧵 别忘了布料',
    description: '人民也需要布料，记得适时增建织布坊。\n还要多盖简陋小屋：有了住处，才会有新的人手。',
  },
  {
    id: 'go_to_politics_tab',
    phase: 'taxation',
    title: '⚖️ 打开“行政”',
    description: '接下来看看怎样通过税收赚钱。',
    hint: '点击“行政”标签',
    target: { selector: '[data-tutorial="tab-politics"]', padding: 4 },
    // As with the build tab, it counts that the tab is open, not how the player got there.
    isDone: ({ activeTab }) => activeTab === 'politics',
  },
  {
    id: 'show_tax_panel',
    phase: 'taxation',
    title: '💰 税率由你决定',
    description: '在“税收”里调整税率，这是国库的主要收入。\n起步的税率很低，人民满意时不妨提高一些，但过高会激怒他们。',
    target: { selector: '[data-tutorial="tax-panel"]', padding: 8 },
  },
  {
    id: 'explain_tax_approval',
    phase: 'taxation',
    title: '⚠️ 留意满意度',
    description:
      '每个阶层都有自己的满意度。重税会降低它，产出随之下降，最终可能引发起义。\n请在收入与稳定之间找到平衡。',
  },
  {
    id: 'summary',
    phase: 'summary',
    title: '🎉 你已经学会了基础',
    description:
      '• 你只拥有国库里的银币\n• 材料从市场采购，价格由供需决定\n• 保证粮食和布料供应\n• 税收带来收入，也影响满意度',
    hint: '现在，去建设你的国家吧',
  },
  {
    id: 'tip_wiki',
    phase: 'summary',
    title: '📚 有不明白的地方？',
    description: '屏幕角落的“?”按钮里有文明百科，可以查到每条规则；这份教程也能在那里重新打开。\n祝你玩得愉快！',
    hint: '点击“继续”结束教程，时间开始流动',
  },
];
