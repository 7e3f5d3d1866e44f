/** What is left of numbers that cancel out, as a share of the largest of them. */
const ROUNDING = 1e-12;

/**
 * The amounts that lie on one attribute for a while, kept apart from the value beneath them. Adding and taking off
 * fractions in place would let a hero's attack drift over hours of buffs; this way it returns to the very same number.
 */
export class LastingChange {
  private beneath = 0;
  private sum = 0;
  private largest = 0;
  private value = Number.NaN;

  /** The attribute with one more amount on it, given its present value. */
  add(current: number, amount: number): number {
    // Somebody has changed it for good in the meantime.
    if (current !== this.value) this.beneath = current - this.sum;
    this.sum += amount;
    this.largest = Math.max(this.largest, Math.abs(this.sum));
    if (Math.abs(this.sum) <= this.largest * ROUNDING) this.sum = this.largest = 0;
    return this.onTopOf(this.beneath);
  }

  onTopOf(beneath: number): number {
    const value = beneath + this.sum;
    this.beneath = beneath;
    // A speed that is lowered by all of it must be 0, not a tiny one that waits years for the next attack.
    this.value = Math.abs(value) <= Math.abs(beneath) * ROUNDING ? 0 : value;
    return this.value;
  }
}
