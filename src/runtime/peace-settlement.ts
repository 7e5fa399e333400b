import { sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import { reducePopulation } from '../war/war-losses';
import { createNationAnnexedEvent } from '../world/dialogs/relations';
import { VASSAL_TYPE_CONFIGS, VASSAL_TYPE_LABELS } from '../world/diplomacy/config';
import { INSTALLMENT_CONFIG } from '../world/diplomacy/installments';
import { getPayableAtOnce } from '../world/diplomacy/peace-price';
import type { PeaceTerm } from '../world/diplomacy/peace-terms';
import type { Nation, VassalType } from '../world/records';
import { absorbAnnexedNation } from './ending-wars';
import type { GameEdit } from './game-edit';
import { receiveSilver } from './nation-payments';
import { cedePeople, takeInPeople } from './people';

// What changes hands for a peace. It is the same whoever named the terms; only how it is told and booked differs.

/**
 * How the two came to terms: the player proposed them, a beaten nation offered them, a winning one dictated them,
 * or the player made his peace with rebels.
 */
type PeaceWay = 'proposal' | 'offer' | 'surrender' | 'rebels';

interface Account {
  line(name: string, amount: number, changes: Partial<Nation>): string;
  /** Under which the treasury books the silver. */
  reason?: string;
  /** What the player gives never turns up in the nation's record. */
  isLost?: boolean;
}

interface Handover {
  edit: GameEdit;
  nation: Nation;
  /** Silver, silver a day, people or days of an open market. */
  amount: number;
  /** For the treasury's books. */
  reason: string;
  vassalType: unknown;
}

interface Settlement {
  /** What the nation can give of it. */
  limit?(nation: Nation, amount: number): number;
  /** Moves what is the player's, and returns what becomes of the nation. */
  carryOut(handover: Handover): Partial<Nation>;
  /** A way without an account of its own is told like a proposal. */
  accounts: Readonly<{ proposal: Account } & Partial<Record<PeaceWay, Account>>>;
}

const isVassalType = (type: unknown): type is VassalType =>
  typeof type === 'string' && Object.hasOwn(VASSAL_TYPE_CONFIGS, type);

const DAYS = INSTALLMENT_CONFIG.DURATION_DAYS;

/** A plan of daily payments; the amount is silver a day. */
const createInstallments = (amount: number) => ({
  amount,
  remainingDays: DAYS,
  totalAmount: amount * DAYS,
  paidAmount: 0,
});

const SETTLEMENTS: Readonly<Record<PeaceTerm['settlement'], Settlement>> = {
  takeSilver: {
    limit: getPayableAtOnce,
    carryOut({ edit, nation, amount, reason }) {
      edit.changeStock('silver', amount, reason, { nationId: nation.id });
      return receiveSilver(nation, -amount);
    },
    accounts: {
      proposal: {
        reason: 'peace_demand_payment',
        line: (name, silver) => `🕊️ ${name} 支付了 ${silver} 银币赔款，战争结束。`,
      },
      offer: {
        reason: 'peace_payment_received',
        line: (name, silver) => `🕊️ ${name} 支付 ${silver} 银币换取和平。`,
      },
    },
  },
  takeInstallments: {
    carryOut: ({ amount }) => ({ installmentPayment: createInstallments(amount) }),
    accounts: { proposal: { line: (name) => `🕊️ ${name} 同意分期赔款，战争结束。` } },
  },
  takePeople: {
    limit: ({ population }, amount) => Math.min(amount, Math.floor(sanitizeAmount(population))),
    carryOut({ edit, nation, amount }) {
      takeInPeople(edit, amount);
      return { population: reducePopulation(nation.population, amount) };
    },
    accounts: { proposal: { line: (name, people) => `🕊️ ${name} 割让了 ${people} 人口，战争结束。` } },
  },
  openMarket: {
    carryOut({ edit, nation: { id, treaties }, amount: days }) {
      const openMarketUntil = edit.day + days;
      const treaty = {
        id: `treaty_${id}_${edit.day}`,
        type: 'open_market',
        startDay: edit.day,
        endDay: openMarketUntil,
        maintenancePerDay: 0,
        direction: 'war_forced',
      } as const;
      return { treaties: [...(treaties ?? []), treaty], openMarketUntil };
    },
    accounts: { proposal: { line: (name) => `🕊️ ${name} 被迫开放市场，战争结束。` } },
  },
  makeVassal: {
    carryOut({ edit, vassalType: type }) {
      const vassalType = isVassalType(type) ? type : 'vassal';
      return {
        vassalOf: 'player',
        vassalType,
        tributeRate: VASSAL_TYPE_CONFIGS[vassalType].tributeRate ?? 0.1,
        independencePressure: 0,
        lastTributeDay: edit.day,
      };
    },
    accounts: {
      proposal: {
        line: (name, _amount, { vassalType }) => `${name} 成为你的${VASSAL_TYPE_LABELS[vassalType ?? 'vassal']}！`,
      },
    },
  },
  annex: {
    carryOut({ edit, nation }) {
      const people = absorbAnnexedNation(edit, nation.id, nation);
      edit.ask(createNationAnnexedEvent(nation, people, people, 'war_annex', () => {}));
      return {
        isAnnexed: true,
        annexedBy: 'player',
        annexedAt: edit.day,
        population: 0,
        wealth: 0,
        virtualBuildings: {},
        virtualBuildingsBaseline: {},
        virtualBuildingsForeign: {},
        economyDirtyFlags: {
          buildingsDirty: true,
          laborDirty: true,
          resourcesDirty: true,
          warDirty: true,
          investmentDirty: true,
        },
      };
    },
    accounts: { proposal: { line: (name) => `🕊️ 吞并了 ${name}。` } },
  },
  paySilver: {
    carryOut({ edit, nation, amount, reason }) {
      const paid = -edit.changeStock('silver', -amount, reason, { nationId: nation.id });
      return receiveSilver(nation, paid);
    },
    accounts: {
      proposal: {
        reason: 'peace_payment',
        line: (name, silver) => `🕊️ 向 ${name} 支付了 ${silver} 银币赔款，战争结束。`,
      },
      surrender: {
        reason: 'war_reparation_payment',
        line: (name, silver) => `[战争赔款] 你向 ${name} 支付了 ${silver} 银币。`,
        isLost: true,
      },
      rebels: { reason: 'war_reparation_pay', line: (_name, silver) => `支付战争赔款 ${silver} 银币`, isLost: true },
    },
  },
  payInstallments: {
    carryOut({ edit, nation, amount }) {
      edit.set({ playerInstallmentPayment: { nationId: nation.id, ...createInstallments(amount) } });
      return {};
    },
    accounts: {
      proposal: { line: (name) => `🕊️ 同意向 ${name} 分期赔款，战争结束。` },
      surrender: {
        line: (name, daily) =>
          `[分期赔款] 你同意在 ${DAYS} 天内每日向 ${name} 支付 ${daily} 银币（共 ${daily * DAYS} 银币）。`,
      },
      rebels: { line: (_name, daily) => `同意分期支付赔款，每日 ${daily} 银币` },
    },
  },
  cedePeople: {
    carryOut({ edit, nation, amount }) {
      cedePeople(edit, amount);
      return { population: toFiniteNumber(nation.population) + amount };
    },
    accounts: {
      proposal: { line: (name, people) => `🕊️ 割让了 ${people} 人口给 ${name}，战争结束。` },
      surrender: { line: (name, people) => `[人口割让] 你向 ${name} 割让了 ${people} 人口。`, isLost: true },
    },
  },
  layDownArms: {
    carryOut: () => ({}),
    accounts: {
      proposal: { line: (name) => `🕊️ 与 ${name} 签署和平协议，战争结束。` },
      offer: { line: (name) => `[停战达成] 你接受了 ${name} 的和平提议，战争结束。` },
    },
  },
};

/**
 * Hands over what was agreed on.
 * The caller ends the war, with `changes` to the nation's record, and logs the line.
 */
export function handOver(
  edit: GameEdit,
  nation: Nation,
  { settlement }: PeaceTerm,
  way: PeaceWay,
  agreed: number,
  vassalType?: unknown,
): { changes: Partial<Nation>; line: string } {
  const { limit, carryOut, accounts } = SETTLEMENTS[settlement];
  const { reason = '', isLost, line } = accounts[way] ?? accounts.proposal;
  const amount = limit?.(nation, agreed) ?? agreed;
  const changes = carryOut({ edit, nation, amount, reason, vassalType });
  return { changes: isLost ? {} : changes, line: line(nation.name, amount, changes) };
}
