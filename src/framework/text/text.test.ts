/*
 * Pins how numbers, 64-bit values, templates, cut texts, dates, colour marks and angles come out
 * of the text helpers. The tables hand one input per row to a single helper, while the plain tests
 * gather several calls into one list and compare it as a whole. No test leaves state for another,
 * so their order doesn't matter.
 */
import { expect, test } from "vitest";
import { MathUtil } from "./MathUtil.ts";
import { NumberHelper } from "./NumberHelper.ts";
import { escapeRichText, RegexUtil } from "./RegexUtil.ts";
import { longToNumber, numberToLong, StringHelper } from "./StringHelper.ts";
import { StringUtil } from "./StringUtil.ts";

// Digits are cut, never rounded: 12345 with 2 decimals gives 12.34K. The same cut makes 0.28 of
// 0.29, because 0.29 * 100 is 28.999999999999996 in floating point.
test.each([
  [9999, 1, "9999"],
  [9999.99, 1, "9999.9"],
  [0.29, 2, "0.28"],
  [-20000, 1, "-20000"],
  [10000, 1, "10K"],
  [12345, 1, "12.3K"],
  [12345, 2, "12.34K"],
  [1234567, 1, "1234.5K"],
  [9999999, 1, "9999.9K"],
  [1e7, 1, "10M"],
  [999999999, 1, "999.9M"],
  [1e9, 1, "1.0B"],
  [1234567890, 1, "1.2B"],
])("%d with %d decimals is %s", (value, digits, text) => expect(StringUtil.numberToThousand(value, digits)).toBe(text));

// 29 / 100 is the very number that the table above turns into 0.28; here it has to stay 0.29,
// while a real 0.2899 is still cut.
test.each([
  [29 / 100, "0.29"],
  [460 / 100, "4.6"],
  [0.2899, "0.28"],
  [-20000, "-20000"],
])("%d that was worked out is %s", (value, text) => expect(StringUtil.resultToThousand(value, 2)).toBe(text));

// This one rounds, so 99999999 shows 10000.00万 although the next unit starts only at 1e8. 1e12
// itself still counts in 亿.
test.each([
  [9999, "9999"],
  [12345, "1.23万"],
  [99999999, "10000.00万"],
  [1e8, "1.00亿"],
  [1e12, "10000.00亿"],
  [2e12, "2.00万亿"],
  [5e16, "50000.00万亿"],
])("%d is %s", (value, text) => expect(StringUtil.numberToTenThousand(value)).toBe(text));

test("64-bit values as numbers and texts", () => {
  const big = 2n ** 60n;
  expect(
    [big, "1152921504606846976", 12.9, -12.9, "-7", null, undefined, "", Number.NaN].map(NumberHelper.getLong),
  ).toEqual([big, big, 12n, -12n, -7n, 0n, 0n, 0n, 0n]);
  // 12345n goes through the same shortening as plain numbers, with one decimal.
  expect([NumberHelper.getNum(5n), NumberHelper.getString(big), NumberHelper.getNumFormat(12345n)]).toEqual([
    5,
    "1152921504606846976",
    "12.3K",
  ]);
  expect([100, 99n, 0, -3].map(NumberHelper.getRedNum)).toEqual(["99+", "99", "", ""]);
  // Only decimals that are all zero are dropped: 2.001 becomes "2", but 12.5 keeps "12.50". The
  // arrow keeps the index of `map` from arriving as the number of digits.
  expect([1.05, 2.001, 7, 12.5, -0.001].map((value) => NumberHelper.toFixed(value))).toEqual([
    "1.05",
    "2",
    "7",
    "12.50",
    "-0",
  ]);
  expect([NumberHelper.toFixed(2.5, 0), NumberHelper.toFixed(1.23456, 4)]).toEqual(["3", "1.2346"]);
  // 2 ** 40 + 3 doesn't fit into 32 bits, and the negative values check that the sign survives the
  // round trip.
  for (const value of [5, 2 ** 40 + 3, -5, -(2 ** 40)]) expect(longToNumber(numberToLong(value))).toBe(value);
});

test("values go into texts as they are", () => {
  // In `String.replace` a "$&" in the replacement means the matched text; here it must arrive
  // literally.
  expect(StringUtil.stringFormat("{0} hits {1} for {0}", "$&")).toBe("$& hits {1} for $&");
  expect(StringHelper.replace("%s and %s", "%s", ["$&"])).toBe("$& and %s");
  // The values go in one after another, each at the first "%s" then present: "a %s" brings a new
  // one, which "b" fills, "c" takes the last, and "d" finds none.
  expect(StringHelper.replace("%s and %s", "%s", ["a %s", "b", "c", "d"])).toBe("a b and c");
  expect(StringHelper.replace("%s", "%s", null)).toBe("%s");
});

// A wide character counts 2. The one that reaches the width is kept whole, and dots follow only if
// something is left: "ab中" is 4 wide yet stays complete at 3.
test.each([
  ["ab中", 3, "ab中"],
  ["abc中", 3, "abc..."],
  ["中文字符", 3, "中文..."],
  ["abcdef", 6, "abcdef"],
  ["a👍👍👍", 2, "a👍..."],
])("%s cut to width %d is %s", (text, width, expected) => expect(StringUtil.sub(text, width, true)).toBe(expected));

test("dates, widths, digits, pieces, identifiers", () => {
  const date = new Date(2024, 2, 5, 9, 7, 2, 40);
  expect(StringUtil.format(date, "yyyy-MM-dd hh:mm:ss S")).toBe("2024-03-05 09:07:02 40");
  // A letter is filled only where it first occurs, so the later "qq" and "MM" stay as written.
  expect(StringUtil.format(date, "yy/M/d h:m q qq MM")).toBe("24/3/5 9:7 1 qq MM");
  expect([StringUtil.stringLen("a中"), [1, 9, 10, 0].map(StringUtil.transformNumberToCN)]).toEqual([
    3,
    ["一", "九", "", ""],
  ]);
  expect([StringUtil.stringToArray2("a|b|"), StringUtil.stringToArray1("")]).toEqual([["a", "b", ""], []]);
  expect(StringUtil.guid()).toMatch(/^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/);
});

// A colour needs the same mark at both ends. A lone mark stays when colouring but goes when
// cleaning, which leaves two spaces.
test.each([
  ["plain", "plain", "plain"],
  ["[ff0000]red[ff0000]", "<color=#ff0000>red</color>", "red"],
  ["say [0F0]a[0F0] and [00f]b[00f]!", "say <color=#0F0>a</color> and <color=#00f>b</color>!", "say a and b!"],
  ["one [ff0000] only", "one [ff0000] only", "one  only"],
])("%s is coloured and cleaned", (text, coloured, cleaned) => {
  expect([RegexUtil.ToHtmlColor(text), RegexUtil.CleanColor(text)]).toEqual([coloured, cleaned]);
});

test("what players typed can't become markup", () => {
  expect(escapeRichText(`<color=red>&'"`)).toBe("&lt;color=red&gt;&amp;&apos;&quot;");
});

// From 350 to 10 is 20 degrees forward, so halfway is 360, written 0. A factor above 1 stops at
// the target.
test("angles turn the shorter way round", () => {
  expect([MathUtil.lerpAngle(350, 10, 0.5), MathUtil.lerpAngle(10, 350, 0.75), MathUtil.lerpAngle(0, 90, 2)]).toEqual([
    0, 355, 90,
  ]);
  // A step that falls short is wrapped, 365 to 5; one that arrives gives the target counted on
  // from the start, 350 + 30 = 380.
  expect([
    MathUtil.angleTowards(350, 20, 15),
    MathUtil.angleTowards(350, 20, 40),
    MathUtil.angleTowards(0, 90, 15),
  ]).toEqual([5, 380, 15]);
});
