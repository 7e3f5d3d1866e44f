import { StringUtil } from "./StringUtil.ts";

/** A 64-bit integer as it comes from the wire, from a text, or as a number. Absent means none. */
export type WireInteger = bigint | number | string | null | undefined;

export class NumberHelper {
  /** Beyond 2^53 digits are lost: for display, and for arithmetic that may round. */
  static getNum(value: WireInteger): number {
    return Number(NumberHelper.getLong(value));
  }

  static getLong(value: WireInteger): bigint {
    if (typeof value === "bigint") return value;
    if (typeof value === "number") return Number.isFinite(value) ? BigInt(Math.trunc(value)) : 0n;
    return BigInt(/^\s*[+-]?\d+/.exec(value ?? "")?.[0] ?? 0);
  }

  static getString(value: WireInteger): string {
    return NumberHelper.getLong(value).toString();
  }

  static getNumFormat(value: WireInteger): string {
    return StringUtil.numberToThousand(NumberHelper.getNum(value));
  }

  /** The count on a red dot. */
  static getRedNum(value: WireInteger): string {
    const count = NumberHelper.getNum(value);
    if (count > 99) return "99+";
    return count > 0 ? String(count) : "";
  }

  /** Whole numbers, and what rounds to one, stand without a fraction. */
  static toFixed(value: number, digits = 2): string {
    return Number.isInteger(value) ? String(value) : value.toFixed(digits).replace(/\.0+$/, "");
  }
}
