/*
 * Turns numbers, texts and nested buffers into bytes and back over one growing array. Writers
 * reserve their space through `room`, and readers advance through `take`, apart from the one-byte
 * fast path, so bounds and growth are handled in few places. What lies between the read and the
 * write index is still unread, and it has to be read in the order and with the types of the
 * writing, since the bytes don't name their type. Some scratch arrays and a field carry values
 * between two steps of a single call.
 */
import { utf8Length, writeUtf8 } from "../engine/base/utf8.ts";
import { decodeStrictUtf8 } from "./strictUtf8.ts";

/**
 * Doubled before its first use, so the first growth gives at least 32 bytes.
 */
const SMALLEST_STORAGE = 16;
/**
 * Multiplying by this moves a number up by 32 bits, which `<<` can't do because it works on 32
 * bits only.
 */
const TWO_32 = 0x1_0000_0000;

/**
 * Each pair shares one memory: a number set in the first array shows its bytes in the second, and
 * the other way round. All buffers use the same pairs, which works because each call fills and
 * empties them without a pause.
 */
const float = new Float32Array(1);
const floatBytes = new Uint8Array(float.buffer);
const double = new Float64Array(1);
const doubleBytes = new Uint8Array(double.buffer);
/** Fixed-width forms are little-endian in the file, whatever the device is. */
const deviceIsLittleEndian = new Uint8Array(new Uint16Array([1]).buffer)[0] === 1;

/** The same number, but a small whole one as the integer that the engine keeps in place rather than in a box of its own. */
function unboxed(value: number): number {
  // 2.5 becomes 2 and 2 ** 40 becomes 0 here, so both differ and are returned as they came.
  // Negative zero equals 0 and comes out as plain 0.
  const whole = value | 0;
  return whole === value ? whole : value;
}

/**
 * The bytes of a table file with a read and a write index. Compact numbers are big-endian, and the leading one-bits of the
 * first byte tell their length; fixed-width numbers are little-endian. A read past the end throws an error without a text
 * and leaves the read index where it was; who reads the table names it.
 */
export class ByteBuf {
  static readonly emptyBuff = new Uint8Array(0);

  private _bytes: Uint8Array;
  private _readerIndex = 0;
  private _writerIndex: number;

  constructor(bytes?: Uint8Array) {
    this._bytes = bytes ? bytes.slice() : ByteBuf.emptyBuff;
    // The given bytes count as written: they can be read at once, and the next write goes behind
    // them.
    this._writerIndex = this._bytes.length;
  }

  Replace(bytes: Uint8Array): void {
    this.Replace2(bytes, 0, bytes.length);
  }

  /**
   * `end` is exclusive. Both indexes start over, so whatever was still unread is dropped.
   */
  Replace2(bytes: Uint8Array, start: number, end: number): void {
    this._bytes = bytes.slice(start, end);
    this._readerIndex = 0;
    this._writerIndex = this._bytes.length;
  }

  get ReaderIndex(): number {
    return this._readerIndex;
  }

  get WriterIndex(): number {
    return this._writerIndex;
  }

  get Capacity(): number {
    return this._bytes.length;
  }

  get Size(): number {
    return this._writerIndex - this._readerIndex;
  }

  get Remaining(): number {
    return this.Size;
  }

  get Empty(): boolean {
    return this.Size <= 0;
  }

  get NotEmpty(): boolean {
    return this.Size > 0;
  }

  /**
   * Counts only the space behind the write index; what has been read in front is won back by
   * EnsureWrite.
   */
  get NotCompactWritable(): number {
    return this._bytes.length - this._writerIndex;
  }

  /** The storage itself, not a copy. */
  getBytesNotSafe(): Uint8Array {
    return this._bytes;
  }

  CopyData(): Uint8Array {
    return this.Empty ? ByteBuf.emptyBuff : this._bytes.slice(this._readerIndex, this._writerIndex);
  }

  /**
   * The count isn't checked, so the caller has to keep the index between 0 and the write index.
   */
  AddReadIndex(count: number): void {
    this._readerIndex += count;
  }

  AddWriteIndex(count: number): void {
    this._writerIndex += count;
  }

  /**
   * Moves the unread bytes to the front. A view that ReadBytes gave out earlier may show other
   * bytes afterwards.
   */
  DiscardReadBytes(): void {
    this._bytes.copyWithin(0, this._readerIndex, this._writerIndex);
    // Needs the old read index, so it comes before the reset.
    this._writerIndex -= this._readerIndex;
    this._readerIndex = 0;
  }

  Clear(): void {
    this._readerIndex = 0;
    this._writerIndex = 0;
  }

  /**
   * Tries the cheapest way first: room behind the write index, then moving the unread bytes to the
   * front, then a larger array. The last two change the indexes, so a position noted before the
   * call may be out of date.
   */
  EnsureWrite(count: number): void {
    if (this._writerIndex + count <= this._bytes.length) return;
    const needed = this.Size + count;
    if (needed <= this._bytes.length) {
      this.DiscardReadBytes();
      return;
    }
    const grown = new Uint8Array(this.PropSize(this._bytes.length, needed));
    // Only the unread bytes move over, so growing drops the read ones as well.
    grown.set(this._bytes.subarray(this._readerIndex, this._writerIndex));
    this._bytes = grown;
    this._writerIndex -= this._readerIndex;
    this._readerIndex = 0;
  }

  /**
   * Doubles at least once and goes on until it's enough: capacity 32 with 65 needed gives 64, then
   * 128.
   */
  private PropSize(capacity: number, needed: number): number {
    let size = Math.max(capacity, SMALLEST_STORAGE) * 2;
    while (size < needed) size *= 2;
    return size;
  }

  CanRead(count: number): boolean {
    return this._readerIndex + count <= this._writerIndex;
  }

  /**
   * Compares with the write index, not with the storage length, because the bytes behind it are
   * free space and may be leftovers.
   */
  EnsureRead(count: number): void {
    if (this._readerIndex + count > this._writerIndex) throw new Error();
  }

  /** Moves on by so many bytes and returns where they start. */
  private take(count: number): number {
    this.EnsureRead(count);
    const start = this._readerIndex;
    this._readerIndex = start + count;
    return start;
  }

  /** Makes room for so many bytes and returns where they start. Growing replaces the storage, so ask for it afterwards. */
  private room(count: number): number {
    this.EnsureWrite(count);
    const start = this._writerIndex;
    this._writerIndex = start + count;
    return start;
  }

  /**
   * `>>> 0` makes the signed result unsigned: four ff bytes give 4294967295, not -1. Bounds aren't
   * checked here; callers have taken the bytes before.
   */
  private unsigned32(at: number): number {
    const bytes = this._bytes;
    return ((bytes[at]! << 24) | (bytes[at + 1]! << 16) | (bytes[at + 2]! << 8) | bytes[at + 3]!) >>> 0;
  }

  // Compact numbers

  ReadInt(): number {
    this.EnsureRead(1);
    // Looked at without moving the index, so that `take` can check the whole form at once when its
    // length is known.
    const first = this._bytes[this._readerIndex]!;
    if (first < 0x80) {
      this._readerIndex++;
      return first;
    }
    if (first < 0xf0) return this.readShortForm(first);
    // `+ 1` steps over the first byte, whose low bits play no part, and `| 0` brings the sign
    // back.
    return this.unsigned32(this.take(5) + 1) | 0;
  }

  /** The forms of two to four bytes, which ints and longs share. */
  private readShortForm(first: number): number {
    const bytes = this._bytes;
    // Expects `first` from 80 to ef with the read index still on it. For 81 2c, 0x81 & 0x3f is 1,
    // and (1 << 8) | 0x2c is 300.
    if (first < 0xc0) {
      const at = this.take(2);
      return ((first & 0x3f) << 8) | bytes[at + 1]!;
    }
    if (first < 0xe0) {
      const at = this.take(3);
      return ((first & 0x1f) << 16) | (bytes[at + 1]! << 8) | bytes[at + 2]!;
    }
    return this.unsigned32(this.take(4)) & 0x0fffffff;
  }

  /**
   * Takes the shortest form that holds 7, 14, 21 or 28 bits, otherwise five bytes. The range is
   * that of a signed 32-bit int.
   */
  WriteInt(value: number): void {
    if (value >= 0 && value < 0x80) {
      this.WriteByte(value);
    } else if (value >= 0 && value < 0x4000) {
      this.putBigEndian(0x8000 | value, 2);
    } else if (value >= 0 && value < 0x200000) {
      this.putBigEndian(0xc00000 | value, 3);
    } else if (value >= 0 && value < 0x10000000) {
      // `|` gives a negative number here, but putBigEndian only takes its bits apart, and those
      // are right.
      this.putBigEndian(0xe0000000 | value, 4);
    } else {
      this.WriteByte(value < 0 ? 0xff : 0xf0);
      this.putBigEndian(value, 4);
    }
  }

  /**
   * `>>>` works modulo 2 ** 32, so 4294967295 and -1 give the same four bytes. The array keeps the
   * low eight bits of each shifted value.
   */
  private putBigEndian(value: number, count: number): void {
    const start = this.room(count);
    for (let i = 0; i < count; i++) this._bytes[start + i] = value >>> (8 * (count - 1 - i));
  }

  /**
   * May be negative; the readers of texts and bytes take that as empty.
   */
  ReadSize(): number {
    return this.ReadInt();
  }

  WriteSize(value: number): void {
    this.WriteInt(value);
  }

  /**
   * Exact up to 2 ** 53; larger values are rounded to the nearest double, while ReadLong keeps all
   * 64 bits.
   */
  ReadLongAsNumber(): number {
    this.EnsureRead(1);
    const first = this._bytes[this._readerIndex]!;
    if (first < 0x80) {
      this._readerIndex++;
      return first;
    }
    if (first < 0xf0) return this.readShortForm(first);
    const at = this.readLongForm(first);
    // The upper half carries the sign and the lower one is unsigned: -1 is -1 * 2 ** 32 +
    // 4294967295.
    return unboxed(this.longHigh * TWO_32 + this.unsigned32(at));
  }

  ReadLong(): bigint {
    this.EnsureRead(1);
    const first = this._bytes[this._readerIndex]!;
    // The index hasn't moved yet, so ReadInt can start again on the same byte.
    if (first < 0xf0) return BigInt(this.ReadInt());
    const at = this.readLongForm(first);
    return (BigInt(this.longHigh) << 32n) | BigInt(this.unsigned32(at));
  }

  /**
   * The second result of readLongForm, good only until the next long form is read, so callers use
   * it at once.
   */
  private longHigh = 0;

  /** Consumes a long of five to nine bytes, keeps its upper half and returns where the lower 32 bits start. */
  private readLongForm(first: number): number {
    const length = first < 0xf8 ? 5 : first < 0xfc ? 6 : first < 0xfe ? 7 : first === 0xfe ? 8 : 9;
    const at = this.take(length);
    const bytes = this._bytes;
    // The first byte leaves 3, 2, 1 or no bits for the top of the upper half, followed by its
    // whole bytes. Only the nine-byte form has a sign.
    if (length === 5) this.longHigh = first & 0x07;
    else if (length === 6) this.longHigh = ((first & 0x03) << 8) | bytes[at + 1]!;
    else if (length === 7) this.longHigh = ((first & 0x01) << 16) | (bytes[at + 1]! << 8) | bytes[at + 2]!;
    else if (length === 8) this.longHigh = (bytes[at + 1]! << 16) | (bytes[at + 2]! << 8) | bytes[at + 3]!;
    else this.longHigh = this.unsigned32(at + 1) | 0;
    return at + length - 4;
  }

  WriteNumberAsLong(value: number): void {
    // Rounds down and not towards zero, so a whole negative number gets a lower half that isn't
    // negative: -1 gives -1 and 4294967295.
    const high = Math.floor(value / TWO_32);
    this.writeLongHalves(high, value - high * TWO_32);
  }

  WriteLong(value: bigint): void {
    this.writeLongHalves(Number(BigInt.asIntN(32, value >> 32n)), Number(BigInt.asUintN(32, value)));
  }

  private writeLongHalves(high: number, low: number): void {
    // Expects a signed upper and an unsigned lower half. Below 2 ** 28 the int forms serve.
    if (high === 0 && low < 0x10000000) {
      this.WriteInt(low);
      return;
    }
    // Has to come first, since the comparisons below would take a negative upper half for a small
    // one.
    if (high < 0 || high >= 0x1000000) {
      this.WriteByte(0xff);
      this.putBigEndian(high, 4);
    } else if (high < 0x08) this.putBigEndian(0xf0 | high, 1);
    else if (high < 0x400) this.putBigEndian(0xf800 | high, 2);
    // Three bytes could hold 17 bits, but files are written with 13.
    else if (high < 0x2000) this.putBigEndian(0xfc0000 | high, 3);
    else this.putBigEndian(0xfe000000 | high, 4);
    this.putBigEndian(low, 4);
  }

  ReadShort(): number {
    this.EnsureRead(1);
    const first = this._bytes[this._readerIndex]!;
    if (first < 0xc0) return this.ReadInt();
    // Thrown before anything is taken, so the read index stays.
    if (first !== 0xff) throw new Error();
    const at = this.take(3);
    // The two bytes go to the top of 32 bits and come back with `>>`, which copies the sign: 80 00
    // gives -32768.
    return ((this._bytes[at + 1]! << 24) | (this._bytes[at + 2]! << 16)) >> 16;
  }

  WriteShort(value: number): void {
    if (value >= 0 && value < 0x4000) {
      this.WriteInt(value);
      return;
    }
    this.WriteByte(0xff);
    this.putBigEndian(value, 2);
  }

  // Fixed-width numbers

  ReadBool(): boolean {
    return this.ReadByte() !== 0;
  }

  WriteBool(value: boolean): void {
    this.WriteByte(value ? 1 : 0);
  }

  ReadByte(): number {
    return this._bytes[this.take(1)]!;
  }

  WriteByte(value: number): void {
    // Fetched before `this._bytes` is named, because `room` may put a new array there and the byte
    // would land in the old one.
    const start = this.room(1);
    this._bytes[start] = value;
  }

  ReadFshort(): number {
    const at = this.take(2);
    return ((this._bytes[at]! << 16) | (this._bytes[at + 1]! << 24)) >> 16;
  }

  WriteFshort(value: number): void {
    this.putLittleEndian(value, 2);
  }

  ReadFint(): number {
    return this.littleEndian32(this.take(4));
  }

  WriteFint(value: number): void {
    this.putLittleEndian(value, 4);
  }

  ReadFlong(): bigint {
    const at = this.take(8);
    return (BigInt(this.littleEndian32(at + 4)) << 32n) | BigInt(this.littleEndian32(at) >>> 0);
  }

  WriteFlong(value: bigint): void {
    this.putLittleEndian(Number(BigInt.asIntN(32, value)), 4);
    this.putLittleEndian(Number(BigInt.asIntN(32, value >> 32n)), 4);
  }

  private littleEndian32(at: number): number {
    const bytes = this._bytes;
    return bytes[at]! | (bytes[at + 1]! << 8) | (bytes[at + 2]! << 16) | (bytes[at + 3]! << 24);
  }

  private putLittleEndian(value: number, count: number): void {
    const start = this.room(count);
    for (let i = 0; i < count; i++) this._bytes[start + i] = value >>> (8 * i);
  }

  ReadFloat(): number {
    this.takeInto(floatBytes);
    // Turns a stored negative zero into 0, while ReadDouble returns its number unchanged.
    return unboxed(float[0]!);
  }

  WriteFloat(value: number): void {
    float[0] = value;
    this.putFrom(floatBytes);
  }

  ReadDouble(): number {
    this.takeInto(doubleBytes);
    return double[0]!;
  }

  WriteDouble(value: number): void {
    double[0] = value;
    this.putFrom(doubleBytes);
  }

  private takeInto(target: Uint8Array): void {
    const last = target.length - 1;
    const start = this.take(target.length);
    // The lowest byte comes first in the file, so a big-endian device fills its scratch array from
    // the end.
    for (let i = 0; i <= last; i++) target[deviceIsLittleEndian ? i : last - i] = this._bytes[start + i]!;
  }

  private putFrom(source: Uint8Array): void {
    const last = source.length - 1;
    const start = this.room(source.length);
    for (let i = 0; i <= last; i++) this._bytes[start + i] = source[deviceIsLittleEndian ? i : last - i]!;
  }

  // Texts and bytes, with their length in front

  ReadString(): string {
    const size = this.ReadSize();
    if (size <= 0) return "";
    const start = this.take(size);
    return decodeStrictUtf8(this._bytes, start, start + size);
  }

  WriteString(text: string): void {
    // Counts bytes, not characters, and must match what writeUtf8 puts down.
    const size = utf8Length(text);
    this.WriteSize(size);
    const start = this.room(size);
    writeUtf8(text, this._bytes, start);
  }

  /** A view of the stored bytes, not a copy. */
  ReadBytes(): Uint8Array {
    const size = this.ReadSize();
    if (size <= 0) return ByteBuf.emptyBuff;
    const start = this.take(size);
    return this._bytes.subarray(start, start + size);
  }

  WriteBytes(bytes: Uint8Array): void {
    this.WriteSize(bytes.length);
    this.WriteBytesWithoutSize(bytes);
  }

  ReadArrayBuffer(): ArrayBuffer {
    // `.buffer` of the view itself would be the whole storage, hence the `slice` before it.
    return this.ReadBytes().slice().buffer as ArrayBuffer;
  }

  WriteArrayBuffer(bytes: ArrayBuffer): void {
    this.WriteBytes(new Uint8Array(bytes));
  }

  SkipBytes(): void {
    const size = this.ReadSize();
    // Without the check a negative size would move the read index back.
    if (size > 0) this.take(size);
  }

  WriteBytesWithoutSize(bytes: Uint8Array): void {
    const start = this.room(bytes.length);
    this._bytes.set(bytes, start);
  }

  WriteBytesWithoutSize2(bytes: Uint8Array, offset: number, length: number): void {
    // `subarray` stops at the end of `bytes`, so a length reaching past it writes fewer bytes.
    this.WriteBytesWithoutSize(bytes.subarray(offset, offset + length));
  }

  WriteByteBufWithSize(other: ByteBuf): void {
    this.WriteSize(other.Size);
    this.WriteByteBufWithoutSize(other);
  }

  WriteByteBufWithoutSize(other: ByteBuf): void {
    // Takes the unread part of the other buffer and leaves its indexes alone, so it can be written
    // again.
    this.WriteBytesWithoutSize(other._bytes.subarray(other._readerIndex, other._writerIndex));
  }

  WriteRawTag1(a: number): void {
    this.WriteByte(a);
  }

  WriteRawTag2(a: number, b: number): void {
    this.WriteByte(a);
    this.WriteByte(b);
  }

  WriteRawTag3(a: number, b: number, c: number): void {
    this.WriteByte(a);
    this.WriteByte(b);
    this.WriteByte(c);
  }
}
