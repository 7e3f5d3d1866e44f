/**
 * Finds the position of a key among tens of thousands. Building a `Map` for every table would take a fifth of the time that
 * a full load needs, and hand the collector one more big thing to move.
 */
export class KeyIndex {
  /** Positions plus one, by hash; 0 is free. At least half of them are. */
  private readonly slots: Int32Array;

  constructor(private readonly keys: Int32Array) {
    let size = 4;
    while (size < keys.length * 2) size *= 2;
    this.slots = new Int32Array(size);
    for (let i = 0; i < keys.length; i++) this.slots[this.slotOf(keys[i]!)] = i + 1;
  }

  /** The last position of the key, or -1. */
  positionOf(key: number): number {
    return this.slots[this.slotOf(key)]! - 1;
  }

  private slotOf(key: number): number {
    const { slots, keys } = this;
    const mask = slots.length - 1;
    let slot = Math.imul(key, 0x9e3779b1);
    slot = (slot ^ (slot >>> 15)) & mask;
    while (slots[slot] !== 0 && keys[slots[slot]! - 1] !== key) slot = (slot + 1) & mask;
    return slot;
  }
}
