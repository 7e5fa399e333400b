import type { GameState } from '../../src/state/game-state';

/** Counts what begins and ends, and how long it lasts. */
class Spans {
  begun = 0;
  readonly lengths: number[] = [];
  private readonly starts = new Map<string, number>();

  follow(day: number, present: ReadonlySet<string>): void {
    for (const id of present) {
      if (this.starts.has(id)) continue;
      this.starts.set(id, day);
      this.begun += 1;
    }
    for (const [id, start] of this.starts) {
      if (present.has(id)) continue;
      this.starts.delete(id);
      this.lengths.push(day - start);
    }
  }

  toString(): string {
    return `${this.begun}/${this.lengths.length}/${Math.max(0, ...this.lengths)}`;
  }
}

interface NewsKind {
  count: number;
  /** How often the very same line came. */
  lines: Map<string, number>;
}

/** What a history of the world would tell. */
export class Chronicle {
  readonly wars = new Spans();
  readonly civilWars = new Spans();
  readonly organizations = new Spans();
  private readonly news = new Map<string, NewsKind>();

  write({ daysElapsed: day, nations, diplomacyOrganizations, logs }: GameState): void {
    const wars = new Set<string>();
    const civilWars = new Set<string>();
    for (const { id, isAnnexed, isAtWar, isInCivilWar, foreignWars = {} } of nations) {
      if (isAnnexed) continue;
      if (isAtWar) wars.add(`player ${id}`);
      if (isInCivilWar) civilWars.add(id);
      for (const enemy in foreignWars) if (foreignWars[enemy]?.isAtWar) wars.add([id, enemy].sort().join(' '));
    }
    this.wars.follow(day, wars);
    this.civilWars.follow(day, civilWars);
    this.organizations.follow(day, new Set(diplomacyOrganizations.organizations.map(({ id }) => id)));
    for (const line of logs) this.file(line, nations);
  }

  /** Lines that differ only in names and figures are of one kind. */
  private file(line: string, nations: GameState['nations']): void {
    let kind = line.replace(/"[^"]*"/g, '…').replace(/[\d.,]+/g, '#');
    for (const { name } of nations) kind = kind.replaceAll(name, '…');
    const entry = this.news.get(kind) ?? { count: 0, lines: new Map() };
    this.news.set(kind, entry);
    entry.count += 1;
    entry.lines.set(line, (entry.lines.get(line) ?? 0) + 1);
  }

  /** The most frequent kinds of news, each by its most frequent line. */
  listNews(): { count: number; same: number; line: string }[] {
    return [...this.news.values()]
      .map(({ count, lines }) => {
        const [line = '', same = 0] = [...lines].sort(([, one], [, other]) => other - one)[0] ?? [];
        return { count, same, line };
      })
      .sort((one, other) => other.count - one.count);
  }
}
