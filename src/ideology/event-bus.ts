/*
 * Turns events of the country into queued rewards and log lines. Registration files the hooks of
 * the equipped ideologies by event name; emit then tests each hook's trigger limit, cooldown and
 * condition, in that order, caps its effect and queues the result. Nothing is applied here: the
 * queues grow until flushEffects and flushLogs hand them over. Cooldowns and trigger counts share
 * one key format, "ideology:event:action", which the cleanup and counting methods take apart
 * again, so an ideology id must not contain a colon.
 */
import { RESOURCES } from '../content/resources';
import { now } from '../platform/clock';
import { getCurrentLevel } from './effects';
import { IDEOLOGY_EVENT_LABELS, type IdeologyEventName } from './event-names';
import type { EquippedIdeology, IdeologyEffectAction, IdeologyEffectResult, IdeologyOnEvent } from './records';

/** The most that one event may give. Durations are days. */
export const IDEOLOGY_EFFECT_CAPS = {
  addResource: { silver: 1000, other: 100 },
  addStability: 20,
  addBuff: { maxDuration: 720 },
  addIdeologyScore: 50,
  modifyBonus: 0.5,
} as const;

const DEFAULT_BUFF_DAYS = 30;
const DEFAULT_MODIFIER_DAYS = 60;

/**
 * The cap holds in both directions, so a penalty is bounded like a reward: -300 wood becomes -100.
 */
const limit = (value: number, cap: number): number => Math.min(cap, Math.max(-cap, value));
/**
 * Only the upper end is bounded, at 720 days, and modifiers share this cap with buffs.
 */
const limitDuration = (days: number): number => Math.round(Math.min(days, IDEOLOGY_EFFECT_CAPS.addBuff.maxDuration));

/** What a hook really gives: its effect, held to the caps. */
export function resolveIdeologyEventEffect(
  effect: IdeologyEffectAction | null | undefined,
  scale = 1,
): IdeologyEffectAction | undefined {
  // A missing effect or an unknown action ends in the default branch, and the undefined result
  // tells emit to skip the hook.
  switch (effect?.action) {
    case 'addResource': {
      const { silver, other } = IDEOLOGY_EFFECT_CAPS.addResource;
      // Scaling comes before the cap, so no scale can lift a reward past it: 600 silver at scale 2
      // gives 1000, not 1200.
      return { ...effect, amount: limit(effect.amount * scale, effect.resource === 'silver' ? silver : other) };
    }
    case 'addStability':
      return { ...effect, amount: limit(effect.amount * scale, IDEOLOGY_EFFECT_CAPS.addStability) };
    case 'addBuff':
      // Built field by field so that the optional parts are filled in: 30 days without a duration,
      // and an id made from the clock without a buffId.
      return {
        action: 'addBuff',
        buffId: effect.buffId || `ideology_buff_${now()}`,
        effects: effect.effects ?? {},
        duration: limitDuration((effect.duration ?? DEFAULT_BUFF_DAYS) * scale),
        name: effect.name || '理念效果',
      };
    case 'addIdeologyScore':
      return { ...effect, amount: limit(effect.amount * scale, IDEOLOGY_EFFECT_CAPS.addIdeologyScore) };
    case 'modifyBonus':
      // The scale changes the amount but not the duration. Either name of the duration is
      // accepted, "duration" first, and the result carries only that one.
      return {
        action: 'modifyBonus',
        bonusKey: effect.bonusKey,
        amount: limit(effect.amount * scale, IDEOLOGY_EFFECT_CAPS.modifyBonus),
        duration: limitDuration(effect.duration ?? effect.durationDays ?? DEFAULT_MODIFIER_DAYS),
        name: effect.name || '理念修正',
      };
    default:
      return undefined;
  }
}

/**
 * A negative number brings its own minus sign, so only zero and above need a sign put in front.
 */
const signed = (amount: number, text = String(amount)): string => (amount >= 0 ? `+${text}` : text);

export function describeIdeologyEffectResult(result: IdeologyEffectAction): string {
  switch (result.action) {
    case 'addResource':
      return `获得${RESOURCES[result.resource]?.name ?? '资源'}奖励`;
    case 'addStability':
      return `稳定度 ${signed(result.amount)}`;
    case 'addBuff':
      return `获得增益「${result.name}」(${result.duration}天)`;
    case 'addIdeologyScore':
      return `理念分数 ${signed(result.amount)}${result.category ? ` (${result.category})` : ''}`;
    case 'modifyBonus':
      // The sign is chosen by the fraction while the text shows percent: 0.5 becomes "+50%".
      return `${result.bonusKey} ${signed(result.amount, (result.amount * 100).toFixed(0))}%`;
    default:
      return JSON.stringify(result);
  }
}

type IdeologyEventPayload = Readonly<Record<string, unknown>>;

/** Every field must have the wanted value, or one of the wanted values. */
export function matchesEventCondition(
  condition: IdeologyOnEvent['condition'],
  payload: IdeologyEventPayload = {},
): boolean {
  // No condition, or an empty one, matches every payload. Comparison is strict, so the number 12
  // does not match the text "12", and a field absent from the payload fails unless undefined is
  // wanted.
  return Object.entries(condition ?? {}).every(([field, wanted]) =>
    Array.isArray(wanted) ? wanted.includes(payload[field]) : payload[field] === wanted,
  );
}

interface IdeologyEventHandler extends Omit<IdeologyOnEvent, 'event'> {
  ideologyId: string;
  ideologyName?: string;
  level?: number;
}

/**
 * Hooks of one ideology with the same event and the same action share a key, and with it one
 * cooldown and one trigger count.
 */
const triggerKey = ({ ideologyId, effect }: IdeologyEventHandler, event: string): string =>
  `${ideologyId}:${event}:${effect.action || 'unknown'}`;

/**
 * Connects what happens in the country with the ideologies that answer it. Rewards wait here until the game loop
 * takes them. A worker has a bus of its own without handlers: only the main thread rewards.
 */
export class IdeologyEventBus {
  private readonly _handlers = new Map<string, IdeologyEventHandler[]>();
  private _pendingLogs: string[] = [];
  private _pendingEffects: IdeologyEffectResult[] = [];
  /** Day of the last trigger. */
  private readonly _cooldowns = new Map<string, number>();
  /**
   * Counts run from the last registration, not over the whole game.
   */
  private readonly _triggerCounts = new Map<string, number>();

  on(event: IdeologyEventName, handler: IdeologyEventHandler): void {
    if (!event || !handler) return;
    const handlers = this._handlers.get(event);
    if (handlers) handlers.push(handler);
    else this._handlers.set(event, [handler]);
  }

  /**
   * Takes an ideology off the bus together with its memory, so that it starts afresh if it is
   * added again. Rewards it has already queued stay queued.
   */
  offByIdeology(ideologyId: string): void {
    for (const [event, handlers] of this._handlers) {
      this._handlers.set(
        event,
        handlers.filter((handler) => handler.ideologyId !== ideologyId),
      );
    }
    for (const memory of [this._cooldowns, this._triggerCounts]) {
      // The colon in the prefix keeps an id such as "art" from also clearing the keys of
      // "artisan". Deleting from a Map while walking its keys is allowed.
      for (const key of memory.keys()) if (key.startsWith(`${ideologyId}:`)) memory.delete(key);
    }
  }

  /**
   * The pending logs and effects are left alone, so a change of ideologies does not lose rewards
   * that still wait to be flushed.
   */
  clearAllHandlers(): void {
    this._handlers.clear();
    this._cooldowns.clear();
    this._triggerCounts.clear();
  }

  /**
   * A stamp exactly maxAge days old is kept; one day more and it goes. Since a hook without a
   * stamp may fire at once, maxAge must not be shorter than the longest cooldown in use.
   */
  cleanupStaleCooldowns(day: number, maxAge = 360): void {
    for (const [key, stamp] of this._cooldowns) if (day - stamp > maxAge) this._cooldowns.delete(key);
    const registered = new Set([...this._handlers.values()].flat().map(({ ideologyId }) => ideologyId));
    // With no handlers at all every count would look orphaned, so the counts are left as they are.
    if (registered.size === 0) return;
    for (const key of this._triggerCounts.keys()) {
      if (!registered.has(key.slice(0, key.indexOf(':')))) this._triggerCounts.delete(key);
    }
  }

  /**
   * The tick is the day that cooldowns are measured by. Callers that leave it out stamp day 0, so
   * a hook with a cooldown needs the real day.
   */
  emit(event: IdeologyEventName, payload: IdeologyEventPayload = {}, tick = 0): void {
    for (const handler of this._handlers.get(event) ?? []) {
      const { ideologyId, ideologyName, effect, cooldownDays = 0, maxTriggers, condition } = handler;
      const key = triggerKey(handler, event);
      const count = this._triggerCounts.get(key) ?? 0;
      if (maxTriggers !== undefined && count >= maxTriggers) continue;
      const last = this._cooldowns.get(key);
      if (cooldownDays > 0 && last !== undefined && tick - last < cooldownDays) continue;
      // Checked before anything is recorded: an event that does not fit costs the hook neither a
      // trigger nor a new cooldown.
      if (!matchesEventCondition(condition, payload)) continue;
      const result = resolveIdeologyEventEffect(effect);
      if (!result) continue;
      // Stored for hooks without a cooldown too; the check above ignores the stamp when
      // cooldownDays is 0.
      this._cooldowns.set(key, tick);
      this._triggerCounts.set(key, count + 1);
      this._pendingEffects.push({ ideologyId, eventId: event, result, tick });
      const label = IDEOLOGY_EVENT_LABELS[event] ?? event;
      this._pendingLogs.push(
        `🔮 [${ideologyName || ideologyId}] ${label}触发：${describeIdeologyEffectResult(result)}`,
      );
    }
  }

  /** Replaces all hooks by those of the equipped ideologies at their levels; every cooldown starts anew. */
  registerIdeologyEvents(entries: readonly EquippedIdeology[]): void {
    this.clearAllHandlers();
    for (const entry of entries) {
      for (const { event, ...hook } of getCurrentLevel(entry)?.onEvents ?? []) {
        // The key is built from effect.action, so a hook without an effect must not get into the
        // handlers.
        if (!hook.effect) continue;
        this.on(event, { ...hook, ideologyId: entry.id, ideologyName: entry.name, level: entry.level });
      }
    }
  }

  flushLogs(): string[] {
    // The full list goes to the caller and a new one takes its place, so later events cannot alter
    // what was handed out and no line is delivered twice.
    const logs = this._pendingLogs;
    this._pendingLogs = [];
    return logs;
  }

  flushEffects(): IdeologyEffectResult[] {
    const effects = this._pendingEffects;
    this._pendingEffects = [];
    return effects;
  }

  /** An award of the game's own, without caps and without a line in the log. */
  queueDirectEffect(effect: IdeologyEffectAction, source = 'direct'): void {
    if (!effect?.action) return;
    this._pendingEffects.push({ ideologyId: source, eventId: 'direct_award', result: effect, tick: 0 });
  }

  getTriggerCount(ideologyId: string, event: IdeologyEventName): number {
    return this.getAllTriggerCounts(ideologyId)[event] ?? 0;
  }

  getAllTriggerCounts(ideologyId: string): Partial<Record<IdeologyEventName, number>> {
    const counts: Partial<Record<IdeologyEventName, number>> = {};
    for (const [key, count] of this._triggerCounts) {
      const [id, event] = key.split(':') as [string, IdeologyEventName];
      // The action part of the key is dropped, so hooks with different actions on one event add
      // up: 2 resource triggers and 1 stability trigger count as 3.
      if (id === ideologyId) counts[event] = (counts[event] ?? 0) + count;
    }
    return counts;
  }
}

export const ideologyEventBus = new IdeologyEventBus();
