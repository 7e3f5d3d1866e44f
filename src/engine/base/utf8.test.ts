/*
 * Checks the hand-written UTF-8 encoder against Buffer, and the decoder by round trips and
 * malformed bytes.
 */
import { expect, test } from "vitest";
import { encodeUtf8, readUtf8 } from "./utf8.ts";

test("texts come back as they were; what isn't UTF-8 becomes the replacement character", () => {
  // 28000 UTF-16 units, so decoding flushes its 4096-unit batches several times.
  const long = "蜗牛 snail é 🐌 ".repeat(2000);
  for (const text of ["", "a", "蜗牛🐌é", long]) {
    expect(Buffer.compare(encodeUtf8(text), Buffer.from(text))).toBe(0);
    expect(readUtf8(encodeUtf8(text))).toBe(text);
  }
  // Impossible lead byte, truncated and interrupted sequences, an overlong zero, an encoded
  // surrogate.
  const broken = [[0xff, 0x41], [0xc3], [0xe8, 0x9c, 0x41], [0xf0, 0x9f], [0xc0, 0x80], [0xed, 0xa0, 0x80]];
  for (const bytes of broken) expect(readUtf8(new Uint8Array(bytes))).toContain("\ufffd");
  // Here the encoder already replaces the lone surrogate.
  expect(readUtf8(encodeUtf8("\ud800x"))).toBe("\ufffdx");
});
