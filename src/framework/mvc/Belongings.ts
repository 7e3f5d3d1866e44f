/** What a controller has to undo when it is disposed. */
export class Belongings {
  private readonly undos = new Map<string | symbol, () => void>();
  private readonly kept = new Map<string, unknown>();
  /** Counts the disposals, so that what was asked for before one can tell that it comes too late. */
  life = 0;

  add(undo: () => void): void {
    this.undos.set(Symbol(), undo);
  }

  /** Undoes what holds this place, and then gives it to what `take` begins; `take` answers how that is undone. */
  replace(place: string, take?: () => () => void): void {
    const undo = this.undos.get(place);
    this.undos.delete(place);
    undo?.();
    if (take) this.undos.set(place, take());
  }

  /** The one thing of that name, made when it is first asked for. */
  once<T>(name: string, make: () => T, undo?: (made: T) => void): T {
    if (this.kept.has(name)) return this.kept.get(name) as T;
    const made = make();
    this.kept.set(name, made);
    if (undo) this.add(() => undo(made));
    return made;
  }

  /** The last one first. */
  undoAll(): void {
    this.life++;
    const undos = [...this.undos.values()].reverse();
    this.undos.clear();
    this.kept.clear();
    for (const undo of undos) undo();
  }
}
