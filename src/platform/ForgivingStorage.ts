import { output } from "../engine/base/console.ts";
import type { TextStorage } from "./Host.ts";
import { MemoryStorage } from "./MemoryStorage.ts";

/** A device's storage may be full, or closed to the page. What it refuses to keep is kept as long as the client runs. */
export class ForgivingStorage implements TextStorage {
  private readonly refused = new MemoryStorage();
  private hasWarned = false;

  constructor(private readonly device: TextStorage) {}

  getItem(key: string): string | null {
    return this.refused.getItem(key) ?? this.device.getItem(key);
  }

  setItem(key: string, value: string): void {
    try {
      this.device.setItem(key, value);
      this.refused.removeItem(key);
    } catch (error) {
      this.refused.setItem(key, value);
      if (!this.hasWarned) output.warn("The device stores nothing more:", error);
      this.hasWarned = true;
    }
  }

  removeItem(key: string): void {
    this.refused.removeItem(key);
    this.device.removeItem(key);
  }

  clear(): void {
    this.refused.clear();
    this.device.clear();
  }
}
