/** The order of a pager's pages. The list is read anew at every question, since offers are bought and expire. */
export class Pages<T> {
  constructor(
    readonly all: () => readonly T[],
    readonly keyOf: (entry: T) => string | number,
  ) {}

  /** The entry itself, or its neighbour on the step's side; the ends are their own neighbours. Without an entry, the first. */
  at(entry?: T, step = 0): T | undefined {
    const list = this.all();
    if (entry === undefined) return list[0];
    const index = this.indexIn(list, entry);
    return list[step === 0 ? index : Math.max(0, Math.min(list.length - 1, index + Math.sign(step)))];
  }

  hasNeighbour(entry: T, forward: boolean): boolean {
    const list = this.all();
    const index = this.indexIn(list, entry);
    return forward ? index < list.length - 1 : index > 0;
  }

  private indexIn(list: readonly T[], entry: T): number {
    return list.findIndex((other) => this.keyOf(other) === this.keyOf(entry));
  }
}
