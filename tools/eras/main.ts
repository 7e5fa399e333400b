// Plays a century and keeps a country of each era for `npm run play -- --era 4`: `node scripts/run.mjs tools/eras/main.ts`.
import { writeFileSync } from 'node:fs';
import { createGameActions } from '../../src/actions/game-actions';
import { EPOCHS } from '../../src/content/epochs';
import { playDays, startCountry } from '../play/game';
import { recordCountry } from './country';

const LONGEST_YEARS = 150;
/** By then a country has taken up what is new in its era. */
const SETTLED_DAYS = 360;
/** Days without a purchase: a player who spends all that he has leaves an empty treasury behind. */
const SAVING_DAYS = 30;

const store = startCountry({ difficulty: 'easy' }, Number(process.argv[2] ?? 1));
const countries: string[] = [];
let firstDay = 0;
// An era may be over within a year: nobody enters the next one before this one is recorded.
const actions = createGameActions(store);
const patient = {
  ...actions,
  upgradeEpoch: () => {
    if (store.getState().epoch < countries.length) actions.upgradeEpoch();
  },
};
while (countries.length < EPOCHS.length && store.getState().daysElapsed < LONGEST_YEARS * 360) {
  playDays(store, 10, 'steady', undefined, patient);
  const { epoch, daysElapsed } = store.getState();
  if (epoch < countries.length) continue;
  firstDay ||= daysElapsed;
  if (daysElapsed - firstDay < SETTLED_DAYS) continue;
  playDays(store, SAVING_DAYS, 'idle');
  countries.push(recordCountry(store.getState()));
  firstDay = 0;
  console.log(`era ${epoch}: day ${daysElapsed}, ${Math.round(store.getState().population)} people`);
}
writeFileSync('tools/eras/countries.jsonl', `${countries.join('\n')}\n`);
