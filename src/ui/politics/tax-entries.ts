/*
 * Keeps what is typed into tax fields apart from the country's tax policies until it is committed.
 * Typing only fills a small store of texts, keyed by kind and id; commit, commitAll and switchSign
 * then read the current rate from the game, work out a new one and hand it to setTaxRates. Only
 * after that is the text dropped.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';
import { createTaxActions, type TaxedIds, type TaxKind } from '../../actions/taxes';
import type { GameStore } from '../../state/game-store';
import { getRate, readRate, switchSign } from './tax-rates';

interface TaxEntry {
  kind: TaxKind;
  id: TaxedIds[TaxKind];
  text: string;
}

/** The texts that the player is typing into tax fields: each counts once he leaves the field, or the whole view. */
export interface TaxEntries {
  readonly texts: StoreApi<Readonly<Record<string, TaxEntry>>>;
  type<Kind extends TaxKind>(kind: Kind, id: TaxedIds[Kind], text: string): void;
  commit<Kind extends TaxKind>(kind: Kind, id: TaxedIds[Kind]): void;
  commitAll(): void;
  switchSign<Kind extends TaxKind>(kind: Kind, id: TaxedIds[Kind]): void;
}

export const getEntryKey = (kind: TaxKind, id: string): string => `${kind} ${id}`;

export function createTaxEntries(game: GameStore): TaxEntries {
  const { setTaxRates } = createTaxActions(game);
  const texts = createStore<Readonly<Record<string, TaxEntry>>>(() => ({}));

  function drop(key: string): void {
    const { [key]: _, ...others } = texts.getState();
    // The true replaces the whole state; a merge would leave the dropped key in place.
    texts.setState(others, true);
  }

  function store({ kind, id, text }: TaxEntry): void {
    const current = getRate(game.getState().taxPolicies, kind, id);
    const rate = readRate(kind, text, current);
    // A text that leaves the rate as it was writes nothing. Object.is tells 0 from -0, so -0 typed
    // over a head tax of 0 still counts as a change, into a subsidy of nothing.
    if (!Object.is(rate, current)) setTaxRates(kind, { [id]: rate });
  }

  function turn(kind: TaxKind, id: TaxedIds[TaxKind], text: string | undefined): void {
    const current = getRate(game.getState().taxPolicies, kind, id);
    setTaxRates(kind, { [id]: switchSign(kind, current, text) });
  }

  return {
    texts,
    type: (kind, id, text) => texts.setState({ [getEntryKey(kind, id)]: { kind, id, text } }),
    commit(kind, id) {
      const key = getEntryKey(kind, id);
      const entry = texts.getState()[key];
      if (!entry) return;
      store(entry);
      drop(key);
    },
    commitAll() {
      for (const entry of Object.values(texts.getState())) store(entry);
      texts.setState({}, true);
    },
    switchSign(kind, id) {
      const key = getEntryKey(kind, id);
      turn(kind, id, texts.getState()[key]?.text);
      drop(key);
    },
  };
}
