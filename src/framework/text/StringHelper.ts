export class StringHelper {
  /** Each value takes the place of the next token that is left, so a value that holds the token is filled in turn. */
  static replace(text: string, token: string, values?: readonly unknown[] | null): string {
    let result = text;
    for (const value of values ?? []) {
      if (!result.includes(token)) break;
      result = result.replace(token, () => String(value));
    }
    return result;
  }
}

export function isJson(text: string): boolean {
  try {
    JSON.parse(text);
    return true;
  } catch {
    return false;
  }
}

export function isNullOrEmpty(value: { readonly length: number } | null | undefined): boolean {
  return !value || value.length === 0;
}

/** A 64-bit integer in two halves. */
export interface LongRecord {
  low: number;
  high: number;
  unsigned: boolean;
}

export function longToNumber({ low, high, unsigned }: LongRecord): number {
  return (unsigned ? high >>> 0 : high | 0) * 2 ** 32 + (low >>> 0);
}

export function numberToLong(value: number): LongRecord {
  return { low: value >>> 0, high: Math.floor(value / 2 ** 32), unsigned: value >= 0 };
}
