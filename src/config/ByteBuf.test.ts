/*
 * Pins the exact bytes that ByteBuf writes and checks that reading gives the values back. The
 * number tables pair a value with its hex form, mostly on both sides of a limit where the form
 * gets longer. Further tests feed hand-made bytes for unusual, cut-off or refused input and follow
 * the storage as it grows. Each test makes its own buffers, so their order doesn't matter.
 */
import { expect, test } from "vitest";
import { ByteBuf } from "./ByteBuf.ts";

const hex = (buffer: ByteBuf): string => Buffer.from(buffer.CopyData()).toString("hex");
const bufferOf = (text: string): ByteBuf => new ByteBuf(Buffer.from(text, "hex"));

// 300 is 0x012c, and with the two-byte mark 0x8000 it becomes 812c. A negative int takes ff and
// four bytes of two's complement.
test.each([
  [0, "00"],
  [127, "7f"],
  [128, "8080"],
  [300, "812c"],
  [2 ** 14 - 1, "bfff"],
  [2 ** 14, "c04000"],
  [2 ** 21 - 1, "dfffff"],
  [2 ** 21, "e0200000"],
  [2 ** 28 - 1, "efffffff"],
  [2 ** 28, "f010000000"],
  [2 ** 31 - 1, "f07fffffff"],
  [-1, "ffffffffff"],
  [-(2 ** 31), "ff80000000"],
])("int %i is %s", (value, bytes) => {
  const buffer = new ByteBuf();
  buffer.WriteInt(value);
  expect(hex(buffer)).toBe(bytes);
  expect(buffer.ReadInt()).toBe(value);
  expect(buffer.Size).toBe(0);
});

// 2n ** 35n has an upper half of 8, which no longer fits the three bits left in f0 to f7, so it
// becomes f8 08 and four zero bytes.
test.each([
  [2n ** 28n - 1n, "efffffff"],
  [2n ** 28n, "f010000000"],
  [2n ** 35n - 1n, "f7ffffffff"],
  [2n ** 35n, "f80800000000"],
  [2n ** 42n - 1n, "fbffffffffff"],
  [2n ** 42n, "fc040000000000"],
  [2n ** 45n - 1n, "fc1fffffffffff"],
  [2n ** 45n, "fe00200000000000"],
  [2n ** 56n - 1n, "feffffffffffffff"],
  [2n ** 56n, "ff0100000000000000"],
  [-1n, "ffffffffffffffffff"],
  [-(2n ** 63n), "ff8000000000000000"],
])("long %i is %s", (value, bytes) => {
  const buffer = new ByteBuf();
  buffer.WriteLong(value);
  expect(hex(buffer)).toBe(bytes);
  expect(bufferOf(bytes).ReadLong()).toBe(value);
  expect(buffer.ReadLongAsNumber()).toBe(Number(value));
  // The number may be rounded already: Number(2n ** 56n - 1n) is 2 ** 56, so the result is
  // compared with the rounded value.
  buffer.WriteNumberAsLong(Number(value));
  expect(buffer.ReadLong()).toBe(BigInt(Number(value)));
});

test("reads forms that no writer makes", () => {
  expect(bufferOf("f5ffffffff").ReadInt()).toBe(-1);
  // fd leaves one bit and two whole bytes for the upper half: 17 + 32 = 49 bits.
  expect(bufferOf("fdffffffffffff").ReadLongAsNumber()).toBe(2 ** 49 - 1);
  // The size reads as -1 and counts as empty, so only its own five bytes are consumed.
  const negativeSize = bufferOf("ffffffffff01");
  expect(negativeSize.ReadString()).toBe("");
  expect(negativeSize.ReaderIndex).toBe(5);
});

test("a short has three forms", () => {
  const buffer = new ByteBuf();
  const values = [0, 127, 128, 16383, 16384, 32767, -1, -32768];
  for (const value of values) buffer.WriteShort(value);
  expect(hex(buffer)).toBe("007f8080bfffff4000ff7fffffffffff8000");
  expect(values.map(() => buffer.ReadShort())).toEqual(values);
  // c0 begins a three-byte int, a form that shorts don't have.
  const wrong = bufferOf("c00000");
  expect(() => wrong.ReadShort()).toThrow();
  expect(wrong.ReaderIndex).toBe(0);
});

test("fixed-width numbers are little-endian", () => {
  const buffer = new ByteBuf();
  buffer.WriteFshort(-2);
  buffer.WriteFint(-3);
  buffer.WriteFlong(-4n);
  buffer.WriteFloat(1);
  buffer.WriteDouble(-0.1);
  buffer.WriteBool(true);
  expect(hex(buffer)).toBe("feff" + "fdffffff" + "fcffffffffffffff" + "0000803f" + "9a9999999999b9bf" + "01");
  const read = [buffer.ReadFshort(), buffer.ReadFint(), buffer.ReadFlong(), buffer.ReadFloat(), buffer.ReadDouble()];
  expect(read).toEqual([-2, -3, -4n, 1, -0.1]);
  expect(buffer.ReadBool()).toBe(true);
});

test.each([
  "",
  "abc",
  "plain and longer than eight",
  "Grüße",
  "第一关：蜗牛大道",
  "12345678🐌",
  "x".repeat(5000) + "关".repeat(5000),
])("text %#", (text) => {
  const buffer = new ByteBuf();
  buffer.WriteString(text);
  expect(hex(buffer)).toContain(Buffer.from(text).toString("hex"));
  expect(buffer.ReadString()).toBe(text);
});

// In order: an overlong form, a lone continuation byte, a character cut off, a surrogate, a code
// point above 10FFFF and another overlong form.
test.each(["c0af", "80", "e4bda0e4bd", "eda080", "f4908080", "e08080"])("refuses %s, which isn't UTF-8", (bytes) => {
  const buffer = new ByteBuf();
  buffer.WriteBytes(Buffer.from(bytes, "hex"));
  expect(() => buffer.ReadString()).toThrow();
});

test("a read past the end leaves the read index where it was", () => {
  for (const read of ["ReadInt", "ReadLongAsNumber", "ReadLong", "ReadShort", "ReadFint", "ReadFloat"] as const) {
    const buffer = bufferOf("80");
    expect(() => buffer[read]()).toThrow();
    expect(buffer.ReaderIndex).toBe(0);
  }
  // The size 3 is consumed before its bytes turn out to be missing, so the index stays behind the
  // size.
  const text = bufferOf("0361");
  expect(() => text.ReadString()).toThrow();
  expect(text.ReaderIndex).toBe(1);
});

test("storage doubles, and makes room of what has been read first", () => {
  const buffer = new ByteBuf();
  buffer.WriteBytesWithoutSize(new Uint8Array(20).fill(1));
  expect(buffer.Capacity).toBe(32);
  buffer.AddReadIndex(15);
  buffer.WriteBytesWithoutSize(new Uint8Array(20).fill(2));
  // Five unread bytes and 20 new ones fit into 32, so the content moves to the front and the
  // storage stays.
  expect([buffer.Capacity, buffer.ReaderIndex, buffer.Size]).toEqual([32, 0, 25]);
  buffer.WriteBytesWithoutSize(new Uint8Array(40).fill(3));
  // 25 + 40 = 65 is more than 64, so doubling goes on to 128.
  expect([buffer.Capacity, buffer.Size]).toEqual([128, 65]);
  expect(hex(buffer)).toBe("01".repeat(5) + "02".repeat(20) + "03".repeat(40));
});

test("nests buffers and skips bytes", () => {
  const inner = bufferOf("0102");
  const buffer = new ByteBuf();
  buffer.WriteByteBufWithSize(inner);
  buffer.WriteByteBufWithSize(new ByteBuf());
  buffer.WriteRawTag3(7, 8, 9);
  expect(hex(buffer)).toBe("02010200070809");
  buffer.SkipBytes();
  expect(buffer.ReadBytes()).toHaveLength(0);
  expect(buffer.ReadByte()).toBe(7);
});
