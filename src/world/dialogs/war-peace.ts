/*
 * Builds the dialogs that open and end a war: its declaration, the plea of a beaten enemy, the
 * player's own proposal, its refusal, and the demand of a winning enemy. The score picks a band,
 * the band picks the options and one of three price levels from calculateWarReparation, and what
 * an enemy must pay is then cut to what it can pay. Each option passes on the very number its text
 * was made from, so the two cannot drift apart. A positive score means that the player is winning;
 * only the winning enemy's demand ignores the sign.
 */
import type { DiplomaticEvent, EventOption } from '../../events/records';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import {
  calculateWarReparation,
  estimateEnemyWealth,
  getPayableAtOnce,
  getPayableInInstallments,
  OPEN_MARKET_DEMAND_DAYS,
  SURRENDER_WAR_SCORE,
  VASSAL_DEMAND_WAR_SCORE,
} from '../diplomacy/peace-price';
import { findPeaceTerm, type NationOffer, type PeaceTermId } from '../diplomacy/peace-terms';
import type { Nation } from '../records';
import { createDialog, createOption, formatAmount, paragraphs } from './dialog';
import * as terms from './peace-options';
import { CLEAR_WAR_SCORE, DECISIVE_WAR_SCORE, type PlayerWarContext, VASSAL_EPOCH } from './peace-options';

// Amounts grow with the score of the war; its bands decide what can be asked for at all.

/** From here on the dialogs speak of a war that is as good as won or lost. */
const OVERWHELMING_WAR_SCORE = 200;

export interface WarDeclarationContext {
  /**
   * The values vassal_protection and wealth have texts of their own; anything else gets the plain
   * declaration.
   */
  reason?: string;
  /** The vassal that was invaded. */
  vassalName?: string;
}

/**
 * The only answer is to accept the war. Its stability loss of 5 stands in the text and in the
 * effects, and both must change together.
 */
export function createWarDeclarationEvent(
  nation: Nation,
  onAcknowledge: () => void,
  { reason, vassalName = '' }: WarDeclarationContext = {},
): DiplomaticEvent {
  const { name } = nation;
  const description =
    reason === 'vassal_protection'
      ? `${name}入侵了你的附庸${vassalName}！依照宗主国的保护义务，你已与${name}进入战争状态。`
      : reason === 'wealth'
        ? `${name}觊觎你的财富，悍然对你宣战！他们的军队正向边境集结。`
        : `${name}已正式对你宣战！两国从今日起进入战争状态。`;
  return createDialog(
    'war_declaration',
    nation,
    { name: reason === 'vassal_protection' ? `${name}入侵附庸` : `${name}宣战`, icon: 'Swords', description },
    [
      createOption('acknowledge', '应战', '全国转入战时状态（稳定度 -5）', () => onAcknowledge(), {
        effects: { stability: -5 },
      }),
    ],
  );
}

/**
 * A refusal passes false alone. The meaning of the amount hangs on the offer: silver, silver a
 * day, people, days of open market, or 0 for a vassal.
 */
type PeaceDecision = (accepted: boolean, offer?: NationOffer, amount?: number) => void;

/** A beaten nation asks for peace; the player picks what it has to give. */
export function createEnemyPeaceRequestEvent(
  nation: Nation,
  offeredAmount: number,
  warScore: number,
  onDecide: PeaceDecision,
  epoch = 0,
): DiplomaticEvent {
  const { name } = nation;
  // A negative score is priced as 0.
  const levels = calculateWarReparation(
    Math.max(0, warScore),
    nation.enemyLosses,
    nation.warDuration,
    estimateEnemyWealth(nation),
    'demanding',
  );
  // An offer of zero or less is replaced by the standard price.
  const base = offeredAmount > 0 ? offeredAmount : levels.standard;
  // Up to 150 the offer is lifted to the usual price: 1000 silver offered at a score of 100, with
  // a standard level of 240,000, makes 240,000 owed. Above 150 the offer stands, because there the
  // harsh claims already reach for the high level.
  const usual = warScore > DECISIVE_WAR_SCORE ? 0 : warScore > CLEAR_WAR_SCORE ? levels.standard : levels.low;
  const owed = Math.max(base, usual);
  const offered = getPayableAtOnce(nation, owed);
  const people = terms.getEnemyPopulation(nation);

  const demand = (id: string, text: string, description: string, offer: NationOffer, amount: number): EventOption =>
    createOption(id, text, description, () => onDecide(true, offer, amount));
  // An early epoch shows the option locked instead of leaving it out. Unlike in listDemands, no
  // score is tested here beyond that of the band.
  const vassal = (): EventOption =>
    epoch >= VASSAL_EPOCH
      ? demand('demand_vassal', '要求成为附庸国', '对方成为附庸，缴纳朝贡并追随宗主国的外交', 'vassal', 0)
      : terms.createLockedVassalOption();
  const cession = (text: string, share: number, least: number): EventOption => {
    const number = terms.getCession(people, share, least);
    return demand('demand_population', text, `对方割让${formatAmount(number)}人口及其土地`, 'population', number);
  };
  const installments = (text: string, lump: number): EventOption => {
    const plan = terms.describeInstallments(lump, getPayableInInstallments(nation));
    return demand('demand_installment', text, plan.text, 'installment', plan.dailyAmount);
  };
  const openMarket = (): EventOption =>
    demand('demand_open_market', '强制开放市场', terms.OPEN_MARKET_TEXT, 'open_market', OPEN_MARKET_DEMAND_DAYS);
  // Text and callback share the capped sum, so the player never reads more silver than the option
  // asks for.
  const payment = (
    id: string,
    text: string,
    lead: string,
    lump: number,
    offer: NationOffer = 'standard',
  ): EventOption => {
    const silver = getPayableAtOnce(nation, lump);
    return demand(id, text, `${lead}${formatAmount(silver)}银币`, offer, silver);
  };
  /** After a long war a harsh claim is far above what the nation has offered. */
  const claim = (text: string, lump: number, factor: number, raise: string): EventOption => {
    // A claim that had to be cut is named first, since it may lie below the offer times the
    // factor. Rounding the lump down keeps a mere fraction of a silver from counting as a cut.
    const isAll = getPayableAtOnce(nation, lump) < Math.floor(lump);
    // With an offer of 11,000, a factor of 1.5 and a lump of 24,000, the claim exceeds 16,500 and
    // is called far above the offer. If the lump is exactly the raised offer, the text names the
    // raise.
    const lead = isAll ? '对方倾其所有' : lump > base * factor ? '远高于对方的出价' : raise;
    return payment('demand_more', text, `${lead}，一次性支付`, lump, 'demand_more');
  };

  const options: EventOption[] = [];
  // The bands are tested from the top down, as a score of 500 would pass the later tests too.
  if (warScore >= SURRENDER_WAR_SCORE) {
    const lump = Math.max(base * 2, levels.high);
    // Used for annexation only; a population of zero or none counts as 1000.
    const everybody = toFiniteNumber(nation.population) || 1000;
    options.push(
      demand('annex', '全面吞并', `${name}不复存在，其${formatAmount(everybody)}人口并入我国`, 'annex', everybody),
      vassal(),
      claim('索要巨额赔款', lump, 2, '赔款加倍'),
      cession('割让人口', 0.2, 20),
      installments('签署分期赔款', lump),
      payment('accept_standard', '接受常规赔款', '停战，对方支付', base),
    );
  } else if (warScore > DECISIVE_WAR_SCORE) {
    const lump = Math.max(base * 1.5, levels.high);
    options.push(
      vassal(),
      claim('索要高额赔款', lump, 1.5, '赔款增加五成'),
      installments('签署分期赔款', lump),
      cession('割让人口', 0.12, 15),
      openMarket(),
      payment('accept_standard', '接受常规赔款', '停战，对方支付', base),
    );
  } else if (warScore > CLEAR_WAR_SCORE) {
    // The lump sum is what the nation can pay now, but the instalments start from all it owes.
    // Passing the capped sum to both would let a nation short of silver off cheaply.
    options.push(
      payment('accept', '接受赔款', '停战，对方一次性支付', offered),
      installments('允许分期赔款', owed),
      cession('割让部分人口', 0.08, 10),
    );
  } else {
    options.push(payment('accept', '接受象征性赔款', '停战，对方象征性支付', offered));
  }
  options.push(createOption('reject', '拒绝和谈', '拒绝一切条件，战争继续', () => onDecide(false)));

  const isSurrender = warScore >= SURRENDER_WAR_SCORE;
  // The tone turns at 200 while the options turn at 150, so at 180 the harsh claims come with the
  // milder plea.
  const plea = isSurrender
    ? `${name}的政权摇摇欲坠，使者跪地恳求和平，愿意接受任何条件。`
    : warScore > OVERWHELMING_WAR_SCORE
      ? `${name}屡战屡败，愿意支付沉重的赔款换取和平。`
      : warScore > CLEAR_WAR_SCORE
        ? `${name}承认战事不利，愿以丰厚的赔款结束战争。`
        : `${name}只拿得出一小笔银币，希望得到喘息之机。`;
  // The log has named the offer; the usual price of such a war may be higher.
  const caption = offered > base ? '停战可得赔款' : '对方提出的赔款';
  return createDialog(
    'enemy_peace_request',
    nation,
    {
      name: isSurrender ? `${name}的投降书` : `${name}的和谈请求`,
      icon: isSurrender ? 'Flag' : 'HandHeart',
      description: paragraphs(plea, `${caption}：${formatAmount(offered)}银币。`),
    },
    options,
  );
}

/**
 * The value is a number for all terms but demand_vassal, which passes the word vassal. Cancelling
 * passes 0.
 */
export type ProposalChoice = (term: PeaceTermId | 'cancel', value: number | string) => void;

interface WarFigures {
  warScore: number;
  warDuration?: number;
  enemyLosses?: number;
}

/** The player asks for peace: demands while winning, offers while losing. */
export function createPlayerPeaceProposalEvent(
  nation: Nation,
  warScore: number,
  warDuration: number | undefined,
  enemyLosses: number | undefined,
  context: PlayerWarContext,
  onChoose: ProposalChoice,
): DiplomaticEvent {
  const { name } = nation;
  // Zero counts as missing here, so a duration or loss of 0 is replaced by the nation's own
  // figure.
  const figures = {
    warScore,
    warDuration: warDuration || nation.warDuration,
    enemyLosses: enemyLosses || nation.enemyLosses,
  };
  // A score of exactly 50 still leads to offers. Both lists are built afresh on each call, so the
  // cancel option can be pushed onto them.
  const options =
    warScore > CLEAR_WAR_SCORE
      ? listDemands(nation, figures, context, onChoose)
      : listOffers(nation, figures, context, onChoose);
  options.push(createOption('cancel', '取消', '暂不和谈', () => onChoose('cancel', 0)));
  // From just above 450 the text mentions annexation, but says it is within reach only from 500,
  // where listDemands adds the option.
  const state =
    warScore > 450
      ? `我军已取得压倒性优势，${warScore >= SURRENDER_WAR_SCORE ? '甚至可以' : '再进一步就能'}要求吞并对方。`
      : warScore > OVERWHELMING_WAR_SCORE
        ? '我军掌握主动，可以索取高额赔款或贸易特权。'
        : warScore > CLEAR_WAR_SCORE
          ? '我军略占上风，可以提出适度的条件。'
          : warScore < -OVERWHELMING_WAR_SCORE
            ? '敌军占据绝对优势，只有巨额赔款或割地才能换来喘息。'
            : warScore < -CLEAR_WAR_SCORE
              ? '战事不利，需要付出代价才能换取和平。'
              : '战局陷入僵持，双方都愿意听取务实的条件。';
  return createDialog(
    'player_peace_proposal',
    nation,
    {
      name: `向${name}提出和谈`,
      icon: 'HandHeart',
      description: paragraphs(
        state,
        `当前战争分数：${Math.round(warScore)}。请选择要提出的条件。`,
        describeNextDemand(warScore),
      ),
    },
    options,
  );
}

/** What a little more patience would bring: it tells the player whether to sign today. */
function describeNextDemand(warScore: number): string {
  // The comparisons mirror those in listDemands: 50 and 150 must be exceeded, 300 and 500 only
  // reached. A change to one side needs the same change on the other. A player who is clearly
  // losing, or has reached the top band, is promised nothing.
  if (warScore < -CLEAR_WAR_SCORE || warScore >= SURRENDER_WAR_SCORE) return '';
  if (warScore <= CLEAR_WAR_SCORE) return `战争分数超过 ${CLEAR_WAR_SCORE}，便可索要赔款或人口。`;
  if (warScore <= DECISIVE_WAR_SCORE) return `战争分数超过 ${DECISIVE_WAR_SCORE}，还可强制对方开放市场。`;
  if (warScore < VASSAL_DEMAND_WAR_SCORE) return `战争分数达到 ${VASSAL_DEMAND_WAR_SCORE}，还可要求对方成为附庸。`;
  return `战争分数达到 ${SURRENDER_WAR_SCORE}，还可吞并对方。`;
}

/**
 * Called only above a score of 50, so the last return needs no test of its own. Each band is a
 * complete list, not an addition to the one below: instalments, for example, are missing from the
 * top band.
 */
function listDemands(
  nation: Nation,
  { warScore, warDuration, enemyLosses }: WarFigures,
  { epoch = 0 }: PlayerWarContext,
  onChoose: ProposalChoice,
): EventOption[] {
  const levels = calculateWarReparation(warScore, enemyLosses, warDuration, estimateEnemyWealth(nation), 'demanding');
  const people = terms.getEnemyPopulation(nation);
  const choose = (id: PeaceTermId, text: string, description: string, value: number | string): EventOption =>
    createOption(id, text, description, () => onChoose(id, value));
  // Cuts the price to what the nation can pay at once and says so when that takes all its silver.
  // The lump is rounded down before comparing, so that a fraction does not bring up the note.
  const pay = (id: PeaceTermId, text: string, lump: number): EventOption => {
    const silver = getPayableAtOnce(nation, lump);
    const all = silver < Math.floor(lump) ? '（对方的全部银币）' : '';
    return choose(id, text, `要求对方一次性支付${formatAmount(silver)}银币${all}`, silver);
  };
  const installments = (text: string, lump: number): EventOption => {
    const plan = terms.describeInstallments(lump, getPayableInInstallments(nation));
    return choose('demand_installment', text, plan.text, plan.dailyAmount);
  };
  const cession = (text: string, share: number, least: number): EventOption => {
    const number = terms.getCession(people, share, least);
    return choose('demand_population', text, `要求对方割让${formatAmount(number)}人口`, number);
  };
  const openMarket = (): EventOption =>
    choose('demand_open_market', '强制开放市场', terms.OPEN_MARKET_TEXT, OPEN_MARKET_DEMAND_DAYS);
  const vassal = (): EventOption =>
    epoch >= VASSAL_EPOCH
      ? choose('demand_vassal', '🏴 要求成为附庸国', '对方成为附庸并缴纳朝贡', 'vassal')
      : terms.createLockedVassalOption();

  if (warScore >= SURRENDER_WAR_SCORE) {
    // The high level is raised by 1.4 here: 360,000 silver becomes 504,000.
    return [
      choose('demand_annex', '提出吞并要求', `吞并${nation.name}，接收其${formatAmount(people)}人口`, people),
      pay('demand_high', '索要巨额赔款', Math.ceil(levels.high * 1.4)),
      cession('割让人口', 0.25, 25),
      openMarket(),
      vassal(),
      choose('peace_only', '只接受停战', '不附加任何条件，立即停战', 0),
    ];
  }
  if (warScore > DECISIVE_WAR_SCORE) {
    // The harsh price keeps at least 30 % above the standard one. With levels of 240,000 and
    // 360,000 the high level wins over 312,000.
    const lump = Math.max(levels.high, levels.standard * 1.3);
    return [
      pay('demand_high', '提出苛刻赔款', lump),
      installments('强制分期赔款', lump),
      cession('索要人口', 0.12, 15),
      openMarket(),
      ...(warScore >= VASSAL_DEMAND_WAR_SCORE ? [vassal()] : []),
    ];
  }
  return [
    pay('demand_standard', '索要赔款', levels.standard),
    installments('允许分期赔款', levels.standard),
    cession('割让人口', 0.08, 10),
  ];
}

/** The player promises what he can begin to pay. */
function offerInstallments(
  id: PeaceTermId,
  text: string,
  lump: number,
  silver: number,
  onChoose: (id: PeaceTermId, value: number) => void,
): EventOption {
  // No limit by income is passed, unlike for an enemy's instalments; the treasury decides below
  // whether the option is open.
  const { dailyAmount, text: price } = terms.describeInstallments(lump);
  // Only the first payment is compared with the treasury. Silver for the later days is not
  // required at signing.
  const isTooMuch = dailyAmount > silver;
  const description = `${price}${isTooMuch ? '（国库付不起首日款项）' : ''}`;
  return createOption(id, text, description, () => onChoose(id, dailyAmount), isTooMuch ? { disabled: true } : {});
}

/**
 * The mirror image of listDemands for a war that is even or going badly. Sums beyond the treasury
 * are greyed but not reduced, so the player sees the real price. Giving up people needs no silver
 * and stays open.
 */
function listOffers(
  nation: Nation,
  { warScore, warDuration, enemyLosses }: WarFigures,
  context: PlayerWarContext,
  onChoose: ProposalChoice,
): EventOption[] {
  // When the treasury is not given, nothing is greyed.
  const { silver = Number.POSITIVE_INFINITY } = context;
  // A slight lead of up to 50 counts as 0, so it does not raise the price of peace.
  const deficit = Math.max(0, -warScore);
  const levels = calculateWarReparation(deficit, enemyLosses, warDuration, estimateEnemyWealth(nation), 'offering');
  const choose = (id: PeaceTermId, text: string, description: string, value: number, disabled = false): EventOption =>
    createOption(id, text, description, () => onChoose(id, value), disabled ? { disabled } : {});
  const pay = (id: PeaceTermId, text: string, amount: number): EventOption => {
    const isTooMuch = amount > silver;
    const description = `向对方一次性支付${formatAmount(amount)}银币${isTooMuch ? '（国库不足）' : ''}`;
    return choose(id, text, description, amount, isTooMuch);
  };
  const installments = (id: PeaceTermId, text: string, lump: number): EventOption =>
    offerInstallments(id, text, lump, silver, onChoose);
  const cession = (share: number): EventOption => {
    const number = terms.getCession(terms.getPlayerPopulation(context), share, 3);
    return choose('offer_population', '割地求和', `向对方割让${formatAmount(number)}人口及其土地`, number);
  };

  // Tested from the mildest band down, with the limits included: -50 still gets the token price
  // and -200 the standard one.
  if (warScore >= -CLEAR_WAR_SCORE) {
    // The token never falls below 50 silver, however poor the enemy.
    const token = Math.max(50, levels.low);
    return [
      pay('pay_moderate', '支付象征性赔款', token),
      installments('pay_installment_moderate', '提出分期方案', token),
      choose('peace_only', '仅请求停战', '不附加任何条件，请求停战', 0),
    ];
  }
  if (warScore >= -OVERWHELMING_WAR_SCORE) {
    return [
      pay('pay_standard', '支付赔款', levels.standard),
      installments('pay_installment', '请求分期赔款', levels.standard),
      cession(0.1),
    ];
  }
  return [
    pay('pay_high', '支付巨额赔款', levels.high),
    installments('pay_installment', '请求分期赔款', levels.high),
    cession(0.15),
  ];
}

/**
 * Only reports the refusal: the drop in relations is shown but not carried out here, and the
 * single option has an empty callback.
 */
export function createPeaceRejectedEvent(
  nation: Nation,
  termId: PeaceTermId,
  acceptChance: number,
  { relationPenalty, warScore }: { relationPenalty?: number; warScore?: number } = {},
): DiplomaticEvent {
  const proposal = findPeaceTerm(termId)?.name ?? '和谈方案';
  // Whole and never negative: 4.7 becomes 4, -3 becomes 0, and a missing penalty reads as 5.
  const penalty = Math.max(0, Math.floor(toFiniteNumber(relationPenalty, 5)));
  // The chance is a share held between 0 and 1, so 1.2 is shown as 100%.
  const lines = [`接受概率：${Math.round(clampFinite(acceptChance, 0, 1) * 100)}%`, `关系下降：${penalty}`];
  // A score of 0 is shown too; only a missing or non-finite one drops the line.
  if (Number.isFinite(warScore)) lines.push(`当前战争分数：${Math.round(warScore ?? 0)}`);
  return createDialog(
    'peace_rejected',
    nation,
    {
      name: `${nation.name} 拒绝和谈`,
      icon: 'XCircle',
      description: paragraphs(`${nation.name}拒绝了你提出的「${proposal}」。`, lines.join('\n')),
    },
    [createOption('acknowledge_reject', '继续战争', '战争继续', () => {})],
  );
}

type SurrenderChoice = (choice: PeaceTermId | 'reject', amount: number) => void;

/** What a winning nation asks for: the silver, and the share of the people it would take instead. */
export function getSurrenderTerms({ warDuration }: Nation, warScore: number, { wealth }: PlayerWarContext) {
  // The sign is dropped, so the enemy's lead may be given as a negative or a positive score.
  const score = Math.abs(toFiniteNumber(warScore));
  // Here the player's wealth sets the price, not the enemy's as in listOffers, and enemy losses
  // count as 0. Wealth that is missing or zero is taken as 10,000.
  const levels = calculateWarReparation(score, 0, warDuration, toFiniteNumber(wealth) || 10_000, 'offering');
  // Limits are exclusive: exactly 200 gives the standard price and a tenth of the people. A share
  // of 0 in the mildest case means that no land is asked for.
  if (score > OVERWHELMING_WAR_SCORE) return { id: 'pay_high', amount: levels.high, share: 0.15 } as const;
  if (score > CLEAR_WAR_SCORE) return { id: 'pay_standard', amount: levels.standard, share: 0.1 } as const;
  return { id: 'pay_moderate', amount: Math.max(50, levels.low), share: 0 } as const;
}

/** A nation that is winning names what peace would cost the player. */
export function createAISurrenderDemandEvent(
  nation: Nation,
  warScore: number,
  context: PlayerWarContext,
  onChoose: SurrenderChoice,
): DiplomaticEvent {
  const { name } = nation;
  const { silver = Number.POSITIVE_INFINITY } = context;
  const score = Math.abs(toFiniteNumber(warScore));
  // Price, share and option id come from one call, so the dialog cannot show terms other than
  // those getSurrenderTerms gives for the same input.
  const { id, amount, share } = getSurrenderTerms(nation, warScore, context);
  const options = [
    createOption(
      id,
      '支付赔款',
      `一次性支付${formatAmount(amount)}银币${amount > silver ? '（国库不足）' : ''}`,
      () => onChoose(id, amount),
      { ...(amount > silver && { disabled: true }) },
    ),
    offerInstallments('pay_installment', '请求分期赔款', amount, silver, onChoose),
  ];
  // Without this test the mildest demand would offer a cession as well, with a least number of 3
  // passed for it.
  if (share > 0) {
    const people = terms.getCession(terms.getPlayerPopulation(context), share, 3);
    options.push(
      createOption('offer_population', '割地求和', `割让${formatAmount(people)}人口及其土地`, () =>
        onChoose('offer_population', people),
      ),
    );
  }
  options.push(createOption('reject', '拒绝!继续战斗!', '战争继续', () => onChoose('reject', 0)));
  // These limits repeat those in getSurrenderTerms; if they part, the tone no longer fits the
  // price.
  const tone =
    score > OVERWHELMING_WAR_SCORE
      ? `${name}已取得压倒性优势，提出了苛刻的条件。`
      : score > CLEAR_WAR_SCORE
        ? `${name}在战争中占据上风，要求你认输。`
        : `${name}提出了相对温和的停战条件。`;
  return createDialog(
    'ai_surrender_demand',
    nation,
    {
      name: `${name}要求投降`,
      icon: 'Swords',
      description: paragraphs(tone, `战争分数：${Math.round(score)}。如果拒绝，战争将继续。`),
    },
    options,
  );
}
