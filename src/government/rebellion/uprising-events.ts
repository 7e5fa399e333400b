/*
 * Turns each step of an uprising into a game event with its text, options and effects. The early
 * dialogs price their offers by the living costs of the stratum and check them against the
 * treasury. The dialogs of open revolt share one list of answers, where suppression depends on a
 * loyal army. Reports on investigations, arrests and battles share another builder, which ties
 * each option to an answer code. Nothing is applied here: effects are only described, and
 * decisions go back through the handlers passed in.
 */
import type { PerResource, ResourceId, StratumId } from '../../content/records';
import { getStratum, getStratumName } from '../../content/strata';
import type { EventOption, GameEvent } from '../../events/records';
import { now } from '../../platform/clock';
import { sanitizeAmount } from '../../platform/numbers';
import type { Nation } from '../../world/records';
import type { Official, OrganizationState, PopulationLoss, RebellionPhase } from '../records';

// The dialogs in which a stratum's unrest reaches the player, from the first grumbling to the end of a rebel war.

type UprisingAnswer = 'suppress' | 'accept_war';
/**
 * Gets the rebel nation itself as well as the stratum, since the stratum alone doesn't tell which
 * nation the answer is about.
 */
export type UprisingHandler = (answer: UprisingAnswer, stratum: StratumId, rebels: Nation) => void;

/**
 * Each code names both the move and its outcome. Option ids can't serve for that, because several
 * reports use the same "ok".
 */
type CrackdownAnswer =
  | 'investigation_success'
  | 'investigation_fail'
  | 'arrest_execute'
  | 'arrest_imprison'
  | 'arrest_exile'
  | 'arrest_fail'
  | 'suppress_mercy'
  | 'suppress_strict'
  | 'suppress_fail';
type CrackdownHandler = (answer: CrackdownAnswer, stratum: StratumId) => void;

type RebellionEndAnswer = 'end_celebrate' | 'end_rebuild' | 'end_defeat';
type RebellionEndHandler = (answer: RebellionEndAnswer, rebels: Nation) => void;

/** Unrest in a small stratum is still bought off at the price of this many people. */
const MIN_SUBSIDIZED_PEOPLE = 10;

/**
 * One decimal, so a share of 0.1234 reads 12.3%; a missing share goes through sanitizeAmount
 * first.
 */
const percent = (share: number | undefined): string => `${(sanitizeAmount(share) * 100).toFixed(1)}%`;

/** Silver a head and day for the basic needs. */
export function getDailyNeedsCost(stratum: StratumId, prices: PerResource = {}): number {
  const needs = Object.entries(getStratum(stratum)?.needs ?? {});
  // This must come before the minimum below, or a stratum without needs would cost 0.5 a head
  // instead of nothing.
  if (needs.length === 0) return 0;
  // A need whose price is missing or 0 is reckoned at 1 silver a unit. For a peasant, 0.42 food at
  // 4 and 0.06 cloth at about 5.33 make 2 silver a day; cheaper baskets stop at 0.5.
  return Math.max(
    0.5,
    needs.reduce((sum, [id, amount]) => sum + amount * (prices[id as ResourceId] || 1), 0),
  );
}

/** The living costs of a whole stratum for some days. */
function subsidize(stratum: StratumId, population: number, prices: PerResource | undefined, days: number): number {
  const people = Math.max(MIN_SUBSIDIZED_PEOPLE, population);
  // Rounded once, after multiplying, so that fractions of a head's daily cost aren't inflated by
  // the number of people and days.
  return Math.ceil(people * getDailyNeedsCost(stratum, prices) * days);
}

/** Silver handed to a stratum. A treasury that hasn't got it can't offer it, or the stratum would be paid with nothing. */
function offerSilver(
  stratum: StratumId,
  silver: number,
  treasury: number,
  { effects, ...option }: EventOption,
): EventOption {
  // A treasury that holds exactly the price can still pay.
  if (silver > treasury) {
    // The effects were taken out of the option, so neither the payment nor the gain in approval is
    // left. The note is added to the text to tell the player why.
    return { ...option, description: `${option.description ?? ''}（国库不足）`, effects: {}, disabled: true };
  }
  // The same sum leaves the treasury and reaches the stratum's wealth. The caller's effects are
  // spread last and merge only at the top level: an entry for resources or classWealth there would
  // replace the payment.
  return { ...option, effects: { resources: { silver: -silver }, classWealth: { [stratum]: silver }, ...effects } };
}

/**
 * Rounded down for display only; the nation keeps its exact figures.
 */
const describeForces = ({ population, wealth }: Nation): string =>
  `叛军实力：约${Math.floor(population)}人\n叛军财富：${Math.floor(wealth)}银币`;

/** An army that has joined the rebels doesn't shoot at them. */
const canUseForce = (hasMilitary: boolean, militaryIsRebelling: boolean): boolean =>
  hasMilitary && !militaryIsRebelling;

/**
 * Adds the marks of a rebellion that the four unrest dialogs share. The type of the event leaves
 * these fields out, so a caller states phase and stratum once, as arguments.
 */
function createUnrestEvent(
  phase: RebellionPhase,
  stratum: StratumId,
  event: Omit<GameEvent, 'image' | 'isRebellionEvent' | 'rebellionPhase' | 'rebellionStratum'>,
): GameEvent {
  // The event is spread last, which lets a coalition add its own fields.
  return { image: null, isRebellionEvent: true, rebellionPhase: phase, rebellionStratum: stratum, ...event };
}

type UnrestState = Pick<OrganizationState, 'influenceShare'>;

/**
 * The first warning, with one paid offer and three free options. Without a treasury the subsidy
 * counts as affordable, and without a population it is priced for 100 people.
 */
export function createRebellionBrewingEvent(
  stratum: StratumId,
  state: UnrestState,
  population = 100,
  prices?: PerResource,
  treasury = Number.POSITIVE_INFINITY,
): GameEvent {
  const name = getStratumName(stratum);
  // Worked out once, so that the sum in the text is the sum charged.
  const subsidy = subsidize(stratum, population, prices, 30);
  // The time in the id sets apart warnings that the same stratum gives at different moments.
  return createUnrestEvent('brewing', stratum, {
    id: `rebellion_brewing_${stratum}_${now()}`,
    name: `${name}阶层出现不满`,
    icon: 'AlertTriangle',
    description:
      `密探来报：${name}们在酒馆和井边越聚越晚，抱怨也越来越响。\n` +
      `当前该阶层组织度已达30%，影响力占比${percent(state.influenceShare)}。\n` +
      '眼前的安抚只能救急；要从长计议，可在阶层面板中采取策略行动。',
    options: [
      offerSilver(stratum, subsidy, treasury, {
        id: 'subsidize',
        text: '发放临时补贴',
        description: `消耗 ${subsidy} 银币向${name}发放补贴（约30天生活费），提升满意度`,
        effects: { approval: { [stratum]: 15 }, stability: 3 },
      }),
      {
        id: 'public_statement',
        text: '公开表态关注',
        description: '不花钱的姿态，但也等于承认局势不妙。',
        effects: { approval: { [stratum]: 8 }, stability: -2 },
      },
      {
        id: 'surveillance',
        text: '加强监视',
        description: '街面会安静一些，前提是眼线不被认出来。',
        effects: { approval: { [stratum]: -5 }, stability: 5 },
        randomEffects: [
          { chance: 0.3, description: '监视行动被发现', effects: { approval: { [stratum]: -15 }, stability: -8 } },
        ],
      },
      { id: 'ignore', text: '暂时观望', description: '也许只是一阵牢骚，也许不是。', effects: {} },
    ],
  });
}

/**
 * The second warning: calm costs more than in the first one and doing nothing costs stability. The
 * list has five options with a loyal army and four without.
 */
export function createRebellionPlottingEvent(
  stratum: StratumId,
  state: UnrestState,
  hasMilitary: boolean,
  militaryIsRebelling: boolean,
  population = 100,
  prices?: PerResource,
  treasury = Number.POSITIVE_INFINITY,
): GameEvent {
  const name = getStratumName(stratum);
  // Half a year for the concession and 60 days for the talks. At 2 silver a head and day, 100
  // people cost 36,000 or 12,000.
  const concession = subsidize(stratum, population, prices, 180);
  // Each offer is checked against the treasury by itself, so talks can remain open when the
  // concession is too dear.
  const dialogue = subsidize(stratum, population, prices, 60);
  // Built in any case, but listed further down only if the army can be used.
  const showForce: EventOption = {
    id: 'show_force',
    text: '展示武力威慑',
    description: '让军队穿城而过，赌他们会害怕而不是发怒。',
    effects: { approval: { [stratum]: -10, soldier: 5 }, stability: 8 },
    randomEffects: [
      { chance: 0.25, description: '威慑适得其反', effects: { approval: { [stratum]: -20 }, stability: -15 } },
    ],
  };
  // Both paid offers go through offerSilver, which disables them in place. The show of force is
  // left out altogether when there is no loyal army, so the positions of the options after it
  // shift; look them up by id.
  return createUnrestEvent('plotting', stratum, {
    id: `rebellion_plotting_${stratum}_${now()}`,
    name: `${name}阶层密谋起事！`,
    icon: 'Flame',
    description:
      `加急密报：${name}的首领们已经在分派人手、囤积武器。\n` +
      `当前该阶层组织度已达70%，影响力占比${percent(state.influenceShare)}。\n` +
      '起义近在眼前。要从长计议，可在阶层面板中采取策略行动。',
    options: [
      offerSilver(stratum, concession, treasury, {
        id: 'major_concession',
        text: '重大让步',
        description: `消耗 ${concession} 银币向${name}做出实质性让步（约半年生活费），大幅提升满意度`,
        // Remembered taxes would take back every day more than the concession gives.
        effects: { approval: { [stratum]: 30 }, stability: 10, forgiveTaxes: stratum },
      }),
      offerSilver(stratum, dialogue, treasury, {
        id: 'negotiate',
        text: '开启对话',
        description: `花费 ${dialogue} 银币派代表与${name}领袖进行对话（约60天生活费），寻求缓和`,
        effects: { approval: { [stratum]: 15 }, stability: 3 },
      }),
      ...(canUseForce(hasMilitary, militaryIsRebelling) ? [showForce] : []),
      {
        id: 'divide',
        text: '分化瓦解',
        description: '许诺一部分人，疏远另一部分人；一旦败露，后果自负。',
        effects: { stability: -3 },
        randomEffects: [
          { chance: 0.4, description: '分化成功', effects: { approval: { [stratum]: 10 }, stability: 5 } },
          { chance: 0.3, description: '阴谋被识破', effects: { approval: { [stratum]: -20 }, stability: -10 } },
        ],
      },
      { id: 'ignore', text: '静观其变', description: '不作为也是一种答复，人人都看得见。', effects: { stability: -5 } },
    ],
  });
}

interface Uprising {
  stratum: StratumId;
  rebels: Nation;
  /** Whether the player has soldiers to send. */
  canSuppress: boolean;
  /**
   * Required here, unlike in the reports further down: an uprising needs someone to act on the
   * answer.
   */
  handler: UprisingHandler;
}

/**
 * What each answer costs at once. Stability and approval belong to suppression, warStability to
 * accepting the war, which costs no approval.
 */
interface UprisingPrice {
  text: string;
  stability: number;
  /** Points of the rising stratum. */
  approval: number;
  warStability: number;
}

const UPRISING_PRICE: UprisingPrice = { text: '调动军队镇压', stability: -5, approval: -10, warStability: -3 };
/**
 * Higher than for an uprising in every figure: 6 stability against 5, 15 approval against 10, 4
 * for war against 3.
 */
const COUP_PRICE: UprisingPrice = { text: '立即镇压', stability: -6, approval: -15, warStability: -4 };

/**
 * Shared by uprising, coup and coalition, which differ only in the price and in the stratum that
 * bears the loss of approval.
 */
function listAnswers({ stratum, rebels, canSuppress, handler }: Uprising, price: UprisingPrice): EventOption[] {
  const suppress: EventOption = {
    id: 'suppress',
    text: price.text,
    description: '趁叛军立足未稳强行弹压；成则一战而定，败则火上浇油。',
    effects: { stability: price.stability, approval: { [stratum]: price.approval } },
    // Stratum and rebels are bound here, so whoever runs the callback needs no arguments and the
    // answer can't be mixed up with another uprising.
    callback: () => handler('suppress', stratum, rebels),
  };
  const acceptWar: EventOption = {
    id: 'accept_war',
    text: '应战',
    description: '承认这是一场战争，在战线上分出胜负。',
    effects: { stability: price.warStability },
    callback: () => handler('accept_war', stratum, rebels),
  };
  // War can be accepted in either case, so the player is left with an answer even without
  // soldiers.
  return canSuppress ? [suppress, acceptWar] : [acceptWar];
}

/**
 * The rebel nation must exist before this call, as its name, people and wealth go into the text
 * and the nation itself into the callbacks.
 */
export function createRebellionActiveEvent(
  stratum: StratumId,
  hasMilitary: boolean,
  militaryIsRebelling: boolean,
  rebels: Nation,
  handler: UprisingHandler,
): GameEvent {
  const name = getStratumName(stratum);
  const canSuppress = canUseForce(hasMilitary, militaryIsRebelling);
  return createUnrestEvent('active', stratum, {
    id: `rebellion_active_${stratum}_${now()}`,
    name: `${name}阶层发动叛乱！`,
    icon: 'Skull',
    description: `${name}阶层揭竿而起，宣布成立「${rebels.name}」，愤怒的人群已经投奔叛军。\n${describeForces(rebels)}`,
    options: listAnswers({ stratum, rebels, canSuppress, handler }, UPRISING_PRICE),
  });
}

/**
 * The stratum is fixed as "official", whatever stratum the leader came from. An empty or missing
 * name is replaced by the bureaucracy in the title and by an unnamed official in the text.
 */
export function createBureaucraticCoupEvent(
  official: Partial<Pick<Official, 'id' | 'name'>>,
  hasMilitary: boolean,
  militaryIsRebelling: boolean,
  rebels: Nation,
  handler: UprisingHandler,
): GameEvent {
  const canSuppress = canUseForce(hasMilitary, militaryIsRebelling);
  return createUnrestEvent('active', 'official', {
    id: `bureaucratic_coup_${official.id || 'official'}_${now()}`,
    name: `${official.name || '官僚集团'}发动政变！`,
    icon: 'Skull',
    description: `${official.name || '一名官员'}带着自己的产业与亲信叛离，宣布成立「${rebels.name}」。\n${describeForces(rebels)}`,
    options: listAnswers({ stratum: 'official', rebels, canSuppress, handler }, COUP_PRICE),
  });
}

/**
 * The dialog reports the losses it is given and doesn't compute them, so they should come from the
 * same reckoning that took the people away.
 */
export function createCoalitionRebellionEvent(
  strata: readonly StratumId[],
  rebels: Nation,
  hasMilitary: boolean,
  militaryIsRebelling: boolean,
  losses: readonly Pick<PopulationLoss['details'][number], 'stratumName' | 'loss'>[],
  handler: UprisingHandler,
): GameEvent {
  // Nobody rises in an empty coalition.
  const stratum = strata[0] as StratumId;
  const canSuppress = canUseForce(hasMilitary, militaryIsRebelling);
  // Strength is a factor where 1 is shown as 100%: the 1.6 of a coalition with 40 percent of the
  // influence reads 160%.
  const strength = (sanitizeAmount(rebels.militaryStrength) * 100).toFixed(0);
  // Only the first stratum goes to the handler and bears the loss of approval from suppression.
  // The whole coalition travels in coalitionStrata, as a copy, so later changes to the caller's
  // array don't reach the event.
  return createUnrestEvent('active', stratum, {
    id: `coalition_rebellion_${now()}`,
    name: '多阶层联合叛乱爆发！',
    icon: 'Users',
    isCoalitionRebellion: true,
    coalitionStrata: [...strata],
    description: [
      `${strata.map(getStratumName).join('、')}联手起事，宣布成立「${rebels.name}」。`,
      `• 总人口：约${Math.floor(rebels.population)}人`,
      `• 总财富：${Math.floor(rebels.wealth)}银币`,
      `• 军事实力：${strength}%`,
      '📉 人口损失：',
      losses.map(({ stratumName, loss }) => `${stratumName}：${loss}人`).join('、'),
    ].join('\n'),
    options: listAnswers({ stratum, rebels, canSuppress, handler }, UPRISING_PRICE),
  });
}

/**
 * The callback is barred and an answer demanded, so an option without an answer code doesn't
 * compile.
 */
type ResultOption = Omit<EventOption, 'callback'> & { answer: CrackdownAnswer };

/**
 * Makes a callback out of each answer code and strips the code from the option. Without a handler
 * the callbacks still exist and do nothing.
 */
function createResultEvent(
  idPrefix: string,
  stratum: StratumId,
  event: Pick<GameEvent, 'name' | 'icon' | 'description'>,
  options: readonly ResultOption[],
  handler: CrackdownHandler | undefined,
): GameEvent {
  // Unlike the unrest dialogs, these reports carry no phase and no stratum field; the stratum is
  // found in the id and in the callback.
  return {
    id: `${idPrefix}_${stratum}_${now()}`,
    image: null,
    isRebellionEvent: true,
    ...event,
    options: options.map(({ answer, ...option }) => ({ ...option, callback: () => handler?.(answer, stratum) })),
  };
}

/**
 * Reports an outcome that the caller has already decided. The detail is used only on success.
 */
export function createInvestigationResultEvent(
  stratum: StratumId,
  success: boolean,
  detail?: string | null,
  handler?: CrackdownHandler,
): GameEvent {
  const name = getStratumName(stratum);
  if (!success) {
    return createResultEvent(
      'rebellion_investigation_fail',
      stratum,
      { name: '调查无果', icon: 'XCircle', description: `派去的人在${name}中间转了几天，什么也没有问出来。` },
      [{ id: 'ok', text: '继续观察', effects: {}, answer: 'investigation_fail' }],
      handler,
    );
  }
  // An empty text is replaced as well as a missing one, so the report doesn't end in a gap.
  const found = detail || '他们目前还只是在散布言论。';
  return createResultEvent(
    'rebellion_investigation_success',
    stratum,
    {
      name: '调查成功',
      icon: 'Search',
      description: `在${name}中查出了煽动者。${found}\n如果他们的处境得不到改善，麻烦还会回来。`,
    },
    [{ id: 'ok', text: '知道了', effects: {}, answer: 'investigation_success' }],
    handler,
  );
}

/**
 * A failed arrest leaves one option without effects. A successful one asks what to do with the
 * leaders, and each choice has its own answer code.
 */
export function createArrestResultEvent(stratum: StratumId, success: boolean, handler?: CrackdownHandler): GameEvent {
  const name = getStratumName(stratum);
  if (!success) {
    return createResultEvent(
      'rebellion_arrest_fail',
      stratum,
      { name: '拘捕失败', icon: 'AlertTriangle', description: `消息走漏，${name}的首领们已经转入地下。` },
      [{ id: 'ok', text: '该死！', effects: {}, answer: 'arrest_fail' }],
      handler,
    );
  }
  // Execution trades 15 approval for 5 stability, exile costs 5 approval, and imprisonment has no
  // effects of its own: whatever follows from it is up to the handler.
  return createResultEvent(
    'rebellion_arrest_success',
    stratum,
    { name: '拘捕成功', icon: 'Shield', description: `${name}的几名首领在夜里落网，众人都在等你如何发落。` },
    [
      {
        id: 'execute',
        text: '公开处决首领',
        description: '杀一儆百，也会多出几位烈士。',
        effects: { stability: 5, approval: { [stratum]: -15 } },
        answer: 'arrest_execute',
      },
      {
        id: 'imprison',
        text: '秘密关押',
        description: '不声张，不了结。',
        effects: {},
        answer: 'arrest_imprison',
      },
      {
        id: 'exile',
        text: '流放边疆',
        description: '眼不见为净，怨气会淡一些。',
        effects: { approval: { [stratum]: -5 } },
        answer: 'arrest_exile',
      },
    ],
    handler,
  );
}

/**
 * Both losses are printed as passed, without rounding, so the caller should give whole numbers.
 */
export function createSuppressionResultEvent(
  stratum: StratumId,
  success: boolean,
  playerLosses: number,
  rebelLosses: number,
  handler?: CrackdownHandler,
): GameEvent {
  const name = getStratumName(stratum);
  // Built before the outcome is looked at, because victory and defeat both show it.
  const losses = `我军损失：${playerLosses}人\n叛军损失：${rebelLosses}人`;
  if (!success) {
    return createResultEvent(
      'rebellion_suppress_fail',
      stratum,
      { name: '镇压失败', icon: 'Skull', description: `军队没能冲散${name}的队伍，叛军士气大振。\n${losses}` },
      [{ id: 'ok', text: '继续战斗', effects: {}, answer: 'suppress_fail' }],
      handler,
    );
  }
  // Mercy wins back 10 approval, severity gains 10 stability for 20 approval. Neither touches the
  // losses, which are only reported.
  return createResultEvent(
    'rebellion_suppress_success',
    stratum,
    { name: '镇压成功', icon: 'Trophy', description: `${name}的队伍被打散，余众四处藏匿。\n${losses}` },
    [
      {
        id: 'mercy',
        text: '宽大处理残余',
        description: '放下武器的人可以回家。',
        effects: { approval: { [stratum]: 10 } },
        answer: 'suppress_mercy',
      },
      {
        id: 'strict',
        text: '严厉追究',
        description: '挨家挨户清查，换来一段时间的噤声。',
        effects: { stability: 10, approval: { [stratum]: -20 } },
        answer: 'suppress_strict',
      },
    ],
    handler,
  );
}

/**
 * Closes a war by one of two dialogs. Silver matters only after a victory, where it sets the price
 * of the feast; left out, it counts as 0 and the feast is disabled.
 */
export function createRebellionEndEvent(
  rebels: Nation,
  victory: boolean,
  silver = 0,
  handler?: RebellionEndHandler,
): GameEvent {
  const common = { image: null, isRebellionEvent: true };
  if (!victory) {
    // A single option, so the loss of 20 stability can't be avoided by choosing another answer.
    return {
      ...common,
      id: `rebellion_end_defeat_${now()}`,
      name: '屈辱的和平',
      icon: 'Frown',
      description: `与「${rebels.name}」的战争以你的退让告终，举国上下都看见了。`,
      options: [
        {
          id: 'accept',
          text: '忍辱接受',
          description: '咽下这口气，日子还要过下去。',
          effects: { stability: -20 },
          callback: () => handler?.('end_defeat', rebels),
        },
      ],
    };
  }
  // The minimum rules up to 4000 silver; a treasury of 10,000 pays 500.
  const cost = Math.max(200, Math.floor(sanitizeAmount(silver) * 0.05));
  // A twentieth can't exceed the whole, so this holds only when the treasury is below the minimum
  // of 200.
  const isTooMuch = cost > sanitizeAmount(silver);
  // Rebuilding costs nothing and brings in 150 silver, so an answer remains for a treasury that
  // can't pay for the feast. That option keeps its effects when disabled, and the flag alone marks
  // it as closed.
  return {
    ...common,
    id: `rebellion_end_victory_${now()}`,
    name: '叛乱平定',
    icon: 'Trophy',
    description: `「${rebels.name}」已不复存在，战火熄灭的土地等待你的决定。`,
    options: [
      {
        id: 'celebrate',
        text: '庆祝胜利',
        description: `花费 ${cost} 银币举行盛大庆典，大幅提振民心士气${isTooMuch ? '（国库不足）' : ''}`,
        disabled: isTooMuch,
        effects: { stability: 15, resources: { silver: -cost, culture: 80 } },
        callback: () => handler?.('end_celebrate', rebels),
      },
      {
        id: 'rebuild',
        text: '着手重建',
        description: '先修好屋顶和水渠，庆典可以等。',
        effects: { stability: 8, resources: { silver: 150 }, buildingProductionMod: { all: 0.1 } },
        // The codes carry the prefix "end_" that the option ids lack, so a handler must compare
        // with the codes.
        callback: () => handler?.('end_rebuild', rebels),
      },
    ],
  };
}
