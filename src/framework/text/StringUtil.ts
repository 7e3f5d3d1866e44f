import { fieldsOf, fillPattern } from "./datePattern.ts";

const TEN_THOUSANDS = ["万", "亿", "万亿"];
const CHINESE_DIGITS = ["一", "二", "三", "四", "五", "六", "七", "八", "九"];

export class StringUtil {
  /** From 10,000 on in K, M and B. Amounts are cut, not rounded: nobody is shown more than they have. */
  static numberToThousand(value: number, digits = 1): string {
    const factor = 10 ** digits;
    const cut = (amount: number): number => Math.floor(amount * factor) / factor;
    if (value < 1e4) return String(cut(value));
    if (value < 1e7) return `${cut(value / 1e3)}K`;
    if (value < 1e9) return `${cut(value / 1e6)}M`;
    return `${cut(value / 1e9).toFixed(digits)}B`;
  }

  /** The same for what has been worked out, as percentages are: 29 / 100 lies a hair below 0.29, and would show as 0.28. */
  static resultToThousand(value: number, digits = 1): string {
    return StringUtil.numberToThousand(value + Math.abs(value) * 1e-12, digits);
  }

  /** From 10,000 on in 万, 亿 and 万亿. */
  static numberToTenThousand(value: number, digits = 2): string {
    if (value < 1e4) return String(value);
    const power = Math.min(Math.floor(Math.log(value) / Math.log(1e4)), TEN_THOUSANDS.length);
    return (value / 1e4 ** power).toFixed(digits) + TEN_THOUSANDS[power - 1];
  }

  /** Grouped in the way of the device's language. */
  static numberTotPermil(value: number): string {
    return value.toLocaleString();
  }

  /** Fills {0}, {1} and so on; places without a value stay. */
  static stringFormat(text: string, ...values: unknown[]): string {
    return text.replace(/\{(\d+)\}/g, (place, index: string) => {
      const value = values[Number(index)];
      return value === undefined ? place : String(value);
    });
  }

  static format(date: Date, pattern: string): string {
    return fillPattern(pattern, fieldsOf(date));
  }

  /** Cuts to a width in which Chinese characters count double; one that crosses the limit stays whole. */
  static sub(text: string, width: number, ellipsis = false): string {
    const end = endOfWidth(text, width);
    return end < text.length ? text.slice(0, end) + (ellipsis ? "..." : "") : text;
  }

  /** Cuts to a number of letters, none of them in half, and marks the cut. */
  static shorten(text: string, most: number, mark = "..."): string {
    const letters = [...text];
    return letters.length > most ? letters.slice(0, most).join("") + mark : text;
  }

  /** The width in which Chinese characters count double. */
  static stringLen(text: string): number {
    let length = 0;
    for (let i = 0; i < text.length; i++) length += text.charCodeAt(i) <= 128 ? 1 : 2;
    return length;
  }

  /** 1 to 9 as a Chinese digit. */
  static transformNumberToCN(value: number): string {
    return CHINESE_DIGITS[value - 1] ?? "";
  }

  static guid(): string {
    return "xxxxxxxx-xxxx-xxxx-xxxx-xxxxxxxxxxxx".replace(/x/g, () => Math.floor(Math.random() * 16).toString(16));
  }

  static stringToArray1(text: string): string[] {
    return split(text, ",");
  }

  static stringToArray2(text: string): string[] {
    return split(text, "|");
  }

  static stringToArray3(text: string): string[] {
    return split(text, ":");
  }

  static stringToArray4(text: string): string[] {
    return split(text, ";");
  }
}

const split = (text: string, separator: string): string[] => (text ? text.split(separator) : []);

/** Where the text reaches the width, never between the two halves of one character; its end if it fits. */
function endOfWidth(text: string, width: number): number {
  let whole = 0;
  let end = text.length;
  for (let i = 0; i < text.length; i++) {
    if (whole >= width && end === text.length) end = i;
    whole += text.charCodeAt(i) <= 0xff ? 1 : 2;
  }
  if (whole <= width) return text.length;
  const unit = text.charCodeAt(end);
  return end > 0 && unit >= 0xdc00 && unit < 0xe000 ? end + 1 : end;
}
