import { utf8Length, writeUtf8 } from "../../engine/base/utf8.ts";

const float = new Float32Array(1);
const floatBytes = new Uint8Array(float.buffer);
const long = new BigInt64Array(1);
const halves = new Uint32Array(long.buffer);

/** Writes protobuf's wire format into one buffer that grows when it must and serves every message. */
export class Writer {
  private bytes = new Uint8Array(1024);
  private position = 0;

  reset(): void {
    this.position = 0;
  }

  /** What was written since the reset, as bytes of its own. */
  finish(): Uint8Array {
    return this.bytes.slice(0, this.position);
  }

  /** A number below 2^32: tags and lengths. */
  uint32(value: number): void {
    this.reserve(5);
    this.position = putVarint(this.bytes, this.position, value >>> 0);
  }

  int32(value: number): void {
    if (value >= 0) this.uint32(value);
    else this.int64Halves(value | 0, 0xffffffff);
  }

  int64(value: bigint): void {
    long[0] = value;
    this.int64Halves(halves[0]!, halves[1]!);
  }

  bool(value: boolean): void {
    this.reserve(1);
    this.bytes[this.position++] = value ? 1 : 0;
  }

  float(value: number): void {
    this.reserve(4);
    float[0] = value;
    this.bytes.set(floatBytes, this.position);
    this.position += 4;
  }

  string(value: string): void {
    const length = utf8Length(value);
    this.uint32(length);
    this.reserve(length);
    this.position = writeUtf8(value, this.bytes, this.position);
  }

  blob(value: Uint8Array): void {
    this.uint32(value.length);
    this.reserve(value.length);
    this.bytes.set(value, this.position);
    this.position += value.length;
  }

  /** Begins a part that its length precedes, and keeps one byte for that length. */
  open(): number {
    this.reserve(1);
    return ++this.position;
  }

  /** Ends the part that `open` began. A length of several bytes moves the part to make room. */
  close(start: number): void {
    const length = this.position - start;
    if (length >= 0x80) {
      const more = length < 0x4000 ? 1 : length < 0x200000 ? 2 : length < 0x10000000 ? 3 : 4;
      this.reserve(more);
      this.bytes.copyWithin(start + more, start, this.position);
      this.position += more;
    }
    putVarint(this.bytes, start - 1, length);
  }

  private int64Halves(low: number, high: number): void {
    this.reserve(10);
    const bytes = this.bytes;
    let position = this.position;
    let rest = low >>> 0;
    let above = high >>> 0;
    while (above > 0) {
      bytes[position++] = (rest & 0x7f) | 0x80;
      rest = ((rest >>> 7) | (above << 25)) >>> 0;
      above >>>= 7;
    }
    this.position = putVarint(bytes, position, rest);
  }

  private reserve(count: number): void {
    if (this.position + count <= this.bytes.length) return;
    const grown = new Uint8Array(Math.max(this.bytes.length * 2, this.position + count));
    grown.set(this.bytes.subarray(0, this.position));
    this.bytes = grown;
  }
}

function putVarint(bytes: Uint8Array, start: number, value: number): number {
  let position = start;
  let rest = value;
  while (rest > 0x7f) {
    bytes[position++] = (rest & 0x7f) | 0x80;
    rest >>>= 7;
  }
  bytes[position++] = rest;
  return position;
}
