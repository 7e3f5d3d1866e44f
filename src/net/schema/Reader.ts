import { readUtf8 } from "../../engine/base/utf8.ts";

const float = new Float32Array(1);
const floatBytes = new Uint8Array(float.buffer);
const long = new BigInt64Array(1);
const halves = new Uint32Array(long.buffer);

const LONGEST_VARINT = 10;
const NOTHING = new Uint8Array();

/** Reads protobuf's wire format in place. Nothing is read past `limit`, the end of the message at hand. */
export class Reader {
  position = 0;
  limit = 0;
  private bytes: Uint8Array = NOTHING;

  open(bytes: Uint8Array): void {
    this.bytes = bytes;
    this.position = 0;
    this.limit = bytes.length;
  }

  close(): void {
    this.bytes = NOTHING;
  }

  /** The low 32 bits of a varint, as a signed number. */
  int32(): number {
    const first = this.bytes[this.position]!;
    if (first < 0x80 && this.position < this.limit) {
      this.position++;
      return first;
    }
    return this.longInt32();
  }

  int64(): bigint {
    const bytes = this.bytes;
    let position = this.position;
    let next = bytes[position++]!;
    let low = next & 0x7f;
    let high = 0;
    for (let shift = 7; next >= 0x80 && shift < 28; shift += 7) {
      next = bytes[position++]!;
      low |= (next & 0x7f) << shift;
    }
    if (next >= 0x80) {
      next = bytes[position++]!;
      low |= next << 28;
      high = (next & 0x7f) >> 4;
      for (let shift = 3; next >= 0x80; shift += 7) {
        next = bytes[position++]!;
        if (shift < 32) high |= (next & 0x7f) << shift;
      }
    }
    this.leaveVarint(position);
    halves[0] = low;
    halves[1] = high;
    return long[0]!;
  }

  bool(): boolean {
    this.skip(1);
    return this.bytes[this.position - 1] !== 0;
  }

  float(): number {
    this.skip(4);
    for (let i = 0; i < 4; i++) floatBytes[i] = this.bytes[this.position - 4 + i]!;
    return float[0]!;
  }

  string(): string {
    const end = this.end();
    const text = readUtf8(this.bytes, this.position, end);
    this.position = end;
    return text;
  }

  /** The bytes are a view of those that are being read. */
  blob(): Uint8Array {
    const end = this.end();
    const part = this.bytes.subarray(this.position, end);
    this.position = end;
    return part;
  }

  /** Reads a length and gives the place where the part ends that it announces. */
  end(): number {
    const length = this.int32() >>> 0;
    if (length > this.limit - this.position) throw new Error("Invalid length: past the end of the message");
    return this.position + length;
  }

  /** Passes over the tag if it comes next. */
  follows(tag: number): boolean {
    const start = this.position;
    if (start < this.limit && this.int32() === tag) return true;
    this.position = start;
    return false;
  }

  skip(count: number): void {
    if (count > this.limit - this.position) throw new Error("Invalid message: it ends within a field");
    this.position += count;
  }

  /** Passes over a field that nobody asked for. */
  skipField(wireType: number): void {
    if (wireType === 0) this.int32();
    else if (wireType === 1) this.skip(8);
    else if (wireType === 2) this.position = this.end();
    else if (wireType === 5) this.skip(4);
    else throw new Error(`Invalid wire type ${wireType}`);
  }

  private longInt32(): number {
    const bytes = this.bytes;
    let position = this.position;
    let next = bytes[position++]!;
    let value = next & 0x7f;
    for (let shift = 7; next >= 0x80; shift += 7) {
      next = bytes[position++]!;
      if (shift < 32) value |= (next & 0x7f) << shift;
    }
    this.leaveVarint(position);
    return value;
  }

  /** The bytes of a varint are read without a look at the limit, which is cheaper; so it is checked here, before the use. */
  private leaveVarint(position: number): void {
    if (position > this.limit) throw new Error("Invalid message: it ends within a field");
    if (position - this.position > LONGEST_VARINT) throw new Error("Invalid varint: more than ten bytes");
    this.position = position;
  }
}
