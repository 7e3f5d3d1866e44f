/** A sequence that refuses an item that it already holds, unless told otherwise. */
export class List<T> {
  readonly elements: T[] = [];

  /**
   * The rule is enforced in Push and Unshift alone; writing to `elements` directly goes round it.
   */
  constructor(private readonly unique = true) {}

  get count(): number {
    return this.elements.length;
  }

  Push(item: T): boolean {
    // Scans the whole list, so filling a unique list of n items takes on the order of n²
    // comparisons.
    if (this.unique && this.Has(item)) return false;
    this.elements.push(item);
    return true;
  }

  Unshift(item: T): boolean {
    if (this.unique && this.Has(item)) return false;
    this.elements.unshift(item);
    return true;
  }

  Pop(): T | null {
    // The count is tested first so that an empty list gives null, not the undefined of the array's
    // own pop.
    return this.count > 0 ? this.elements.pop()! : null;
  }

  Shift(): T | null {
    return this.count > 0 ? this.elements.shift()! : null;
  }

  RemoveAt(index: number): T {
    if (index >= this.count) throw new Error("删除索引超出范围！");
    return this.elements.splice(index, 1)[0]!;
  }

  Remove(item: T): void {
    const index = this.Find(item);
    // An absent item is an error here, so callers that are unsure ask Has first.
    if (index < 0) throw new Error(`要删除的内容不在列表中！${item}`);
    this.elements.splice(index, 1);
  }

  Clear(): void {
    // Empties the same array, so whoever holds `elements` sees it empty too.
    this.elements.length = 0;
  }

  Has(item: T): boolean {
    return this.elements.includes(item);
  }

  Find(item: T): number {
    return positionOf(this.elements, item);
  }

  FindIndex(predicate: (item: T) => boolean): number {
    return this.elements.findIndex((item) => predicate(item));
  }

  Get(index: number): T {
    if (index >= this.count) throw new Error(`超出索引范围:${index}/${this.count}`);
    return this.elements[index]!;
  }
}

/** Compares as maps do, for which NaN equals itself. */
export function positionOf<T>(items: readonly T[], item: T): number {
  // indexOf compares strictly and would never find NaN, though Has does.
  return Number.isNaN(item) ? items.findIndex(Number.isNaN) : items.indexOf(item);
}
