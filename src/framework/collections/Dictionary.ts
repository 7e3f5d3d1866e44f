import { positionOf } from "./List.ts";

/**
 * A map that keeps its entries in the order in which they were last set. `keys` and `elements` are the live storage, so a
 * pass over them by index sees what is added meanwhile.
 */
export class Dictionary<K, V> {
  private readonly map = new Map<K, V>();
  readonly keys: K[] = [];
  readonly elements: V[] = [];

  get size(): number {
    return this.map.size;
  }

  Set(key: K, value: V): void {
    this.Delete(key);
    this.map.set(key, value);
    this.keys.push(key);
    this.elements.push(value);
  }

  Has(key: K): boolean {
    return this.map.has(key);
  }

  Get(key: K): V | undefined {
    return this.map.get(key);
  }

  GetValue(index: number): V {
    if (index >= this.size) throw new Error(`${index}索引超出0-${this.size}范围`);
    return this.elements[index]!;
  }

  Delete(key: K): V | undefined {
    if (!this.map.has(key)) return undefined;
    const index = positionOf(this.keys, key);
    if (index < 0) throw new Error("Dictionary内部逻辑错误！");
    const value = this.map.get(key);
    this.map.delete(key);
    this.keys.splice(index, 1);
    this.elements.splice(index, 1);
    return value;
  }

  Clear(): void {
    this.map.clear();
    this.keys.length = 0;
    this.elements.length = 0;
  }

  Destroy(): void {
    this.Clear();
  }
}
