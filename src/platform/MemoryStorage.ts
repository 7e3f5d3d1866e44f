/*
 * Keeps texts in a map as long as the object lives; a missing key reads as null, an empty text as
 * itself.
 */
import type { TextStorage } from "./Host.ts";

export class MemoryStorage implements TextStorage {
  readonly items = new Map<string, string>();

  getItem(key: string): string | null {
    return this.items.get(key) ?? null;
  }

  setItem(key: string, value: string): void {
    this.items.set(key, value);
  }

  removeItem(key: string): void {
    this.items.delete(key);
  }

  clear(): void {
    this.items.clear();
  }
}
