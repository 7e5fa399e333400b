import { createStore, type StoreApi } from 'zustand/vanilla';
import type { GameStore } from '../../state/game-store';
import { getRate, readRate, setRates, switchSign, type TaxedIds, type TaxKind } from './tax-rates';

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
  const texts = createStore<Readonly<Record<string, TaxEntry>>>(() => ({}));

  function drop(key: string): void {
    const { [key]: _, ...others } = texts.getState();
    texts.setState(others, true);
  }

  function store(entries: readonly TaxEntry[]): void {
    game.setTaxPolicies((policies) =>
      entries.reduce((next, { kind, id, text }) => {
        const current = getRate(next, kind, id);
        const rate = readRate(kind, text, current);
        return Object.is(rate, current) ? next : setRates(next, kind, [id], rate);
      }, policies),
    );
  }

  return {
    texts,
    type: (kind, id, text) => texts.setState({ [getEntryKey(kind, id)]: { kind, id, text } }),
    commit(kind, id) {
      const key = getEntryKey(kind, id);
      const entry = texts.getState()[key];
      if (!entry) return;
      store([entry]);
      drop(key);
    },
    commitAll() {
      const entries = Object.values(texts.getState());
      if (entries.length === 0) return;
      store(entries);
      texts.setState({}, true);
    },
    switchSign(kind, id) {
      const key = getEntryKey(kind, id);
      const text = texts.getState()[key]?.text;
      game.setTaxPolicies((policies) =>
        setRates(policies, kind, [id], switchSign(kind, getRate(policies, kind, id), text)),
      );
      drop(key);
    },
  };
}
