/*
 * Checks the wording of event badges against a small fixed world of two ordinary nations, an ally
 * and a vassal. Most cases go through `read`, which flattens badges to strings; the last one
 * checks the icons of the real events.
 */
import { expect, it } from 'vitest';
import { ALL_EVENTS } from '../../events/all-events';
import type { EventEffects } from '../../events/records';
import { nation } from '../../testing/nation';
import { getIconComponent } from '../kit/Icon';
import { describeEffects, listEventTargets } from './event-badges';

/**
 * Rome is also the bound nation below, so 'random' reads as Rome.
 */
const ROME = nation({ id: 'rome', name: '罗马', relation: 10, wealth: 900 });
const EGYPT = nation({ id: 'egypt', name: '埃及', relation: 29, wealth: 900 });
/**
 * Its relation and wealth would make it friendly and rich, yet the table expects no friendly
 * nation: allies are no candidates.
 */
const ALLY = nation({ id: 'ally', name: '盟邦', relation: 90, wealth: 5000, alliedWithPlayer: true });
/**
 * No candidate either, but 'poorestVassal' must still find it.
 */
const VASSAL = nation({ id: 'vassal', name: '属邦', wealth: 5, vassalOf: 'player' });
const targets = listEventTargets([ROME, EGYPT, ALLY, VASSAL], [], 0, ROME);

/**
 * Badges for war and peace carry no value, so the empty part is dropped before joining.
 */
const read = (effects: EventEffects, isChance = false, at = targets): string[] =>
  describeEffects(effects, at, isChance).map(({ label, value }) => [label, value].filter(Boolean).join(' '));

// The rows also fix what is left out: a population or stability of 0, `maxPop`, the `exclude` list
// and keys with a leading underscore. A good with 0 does keep its badge.
it.each<[EventEffects, string[]]>([
  [{ resources: { silver: -1500, food: 0 }, resourcePercent: { wood: -0.12 } }, ['银币 -1.5千', '粮食 0', '木材 -12%']],
  [{ population: 0, populationPercent: -0.03, stability: 0 }, ['人口 -3%']],
  [{ approval: { peasant: 2.5 }, maxPop: 8 }, ['自耕农支持 +2']],
  [{ buildingProductionMod: { military: 0.2, farm: -0.05 } }, ['军事类产量 +20%', '农田产量 -5%']],
  [{ nationRelation: { all: 5, exclude: ['rome'], _originalRandom: 'rome' } }, ['所有国家关系 +5']],
  [{ nationRelation: { hostile: -20, friendly: 3 } }, ['罗马、埃及关系 -20', '当前无友好国家！此效果将无效关系 +3']],
  [{ triggerWar: 'friendly' }, ['与当前无友好国家！此效果将无效宣战']],
  [{ nationAggression: { strongest: 0.15 }, triggerWar: 'random' }, ['罗马侵略性 +15%', '与罗马宣战']],
  [{ nationRelation: { weakest: 5, poorestVassal: -40 } }, ['罗马关系 +5', '属邦关系 -40']],
  // An event can name an ally, but nothing befalls it.
  [{ nationWealth: { ally: 200 }, triggerWar: 'ally' }, ['盟邦财富 无效', '与盟邦宣战 无效']],
])('%j reads as %j', (effects, badges) => {
  expect(read(effects)).toEqual(badges);
});

// Without candidates the general labels stand in, not the warnings that nobody fits.
it('names no nation where none is known', () => {
  const nobody = listEventTargets([], [], 0);
  expect(read({ nationRelation: { random: 5, hostile: 5 } }, false, nobody)).toEqual([
    '随机国家关系 +5',
    '敌对国家关系 +5',
  ]);
});

// Four entries against a limit of three names: three are written out, and the number covers all
// four.
it('counts the nations where a badge has no room for all of them', () => {
  const many = listEventTargets([ROME, EGYPT, ROME, EGYPT], [], 0);
  expect(read({ triggerWar: 'hostile' }, false, many)).toEqual(['与罗马、埃及、罗马等4国宣战']);
});

// The demand effect disappears, and approval loses its suffix.
it('keeps to lasting effects where chance plays', () => {
  expect(read({ approval: { peasant: 5 }, resourceDemandMod: { food: 0.1 } }, true)).toEqual(['自耕农 +5']);
});

// Compares a list with an empty one, so a failure names each event and its icon.
it('has a sign for every event', () => {
  expect(ALL_EVENTS.filter(({ icon }) => !getIconComponent(icon)).map(({ id, icon }) => `${id} ${icon}`)).toEqual([]);
});
