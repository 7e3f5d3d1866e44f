import { readUtf8 } from "../../engine/base/utf8.ts";

const float = new Float32Array(1);
const floatBytes = new Uint8Array(float.buffer);
const long = new BigInt64Array(1);
const halves = new Uint32Array(long.buffer);

/** Reads protobuf's wire format in place. Nothing is read past `limit`, the end of the message at hand. */
export class Reader {
  position = 0;
  limit: number;
  private readonly bytes: Uint8Array;

  constructor(bytes: Uint8Array) {
    this.bytes = bytes;
    this.limit = bytes.length;
  }

  /** The low 32 bits of a varint, as a signed number. */
  int32(): number {
    const first = this.byte();
    if (first < 0x80) return first;
    let value = first & 0x7f;
    for (let shift = 7; shift < 70; shift += 7) {
      const next = this.byte();
      if (shift < 32) value |= (next & 0x7f) << shift;
      if (next < 0x80) return value;
    }
    throw new Error("Invalid varint: more than ten bytes");
  }

  int64(): bigint {
    let low = 0;
    let high = 0;
    for (let shift = 0; shift < 70; shift += 7) {
      const next = this.byte();
      const bits = next & 0x7f;
      if (shift < 32) low |= bits << shift;
      if (shift === 28) high = bits >>> 4;
      else if (shift > 28 && shift < 64) high |= bits << (shift - 32);
      if (next >= 0x80) continue;
      halves[0] = low;
      halves[1] = high;
      return long[0]!;
    }
    throw new Error("Invalid varint: more than ten bytes");
  }

  bool(): boolean {
    return this.byte() !== 0;
  }

  float(): number {
    const start = this.position;
    this.skip(4);
    for (let i = 0; i < 4; i++) floatBytes[i] = this.bytes[start + i]!;
    return float[0]!;
  }

  string(): string {
    const end = this.end();
    const text = readUtf8(this.bytes, this.position, end);
    this.position = end;
    return text;
  }

  blob(): Uint8Array {
    const end = this.end();
    const part = this.bytes.slice(this.position, end);
    this.position = end;
    return part;
  }

  /** Reads a length and gives the place where the part ends that it announces. */
  end(): number {
    const length = this.int32() >>> 0;
    if (length > this.limit - this.position) throw new Error("Invalid length: past the end of the message");
    return this.position + length;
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

  private byte(): number {
    if (this.position >= this.limit) throw new Error("Invalid message: it ends within a field");
    return this.bytes[this.position++]!;
  }
}
