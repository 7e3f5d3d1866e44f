/**
 * Texts of the config tables: tens of thousands of short, mostly plain ones, so plain bytes are taken eight at a time.
 * Unlike the tolerant reader of the engine this one refuses what isn't UTF-8, since a table can't be half right.
 */
export function decodeStrictUtf8(bytes: Uint8Array, start: number, end: number): string {
  let text = "";
  let at = start;
  for (; at + 8 <= end; at += 8) {
    const a = bytes[at]!;
    const b = bytes[at + 1]!;
    const c = bytes[at + 2]!;
    const d = bytes[at + 3]!;
    const e = bytes[at + 4]!;
    const f = bytes[at + 5]!;
    const g = bytes[at + 6]!;
    const h = bytes[at + 7]!;
    if ((a | b | c | d | e | f | g | h) > 0x7f) return text + decodeMixed(bytes, at, end);
    text += String.fromCharCode(a, b, c, d, e, f, g, h);
  }
  for (; at < end; at++) {
    if (bytes[at]! > 0x7f) return text + decodeMixed(bytes, at, end);
    text += String.fromCharCode(bytes[at]!);
  }
  return text;
}

/** Hosts limit how many arguments a call takes. */
const UNITS_PER_CALL = 4096;

function decodeMixed(bytes: Uint8Array, start: number, end: number): string {
  let text = "";
  let units: number[] = [];
  for (let at = start; at < end; ) {
    const first = bytes[at++]!;
    if (first < 0x80) units.push(first);
    else if (first < 0xe0) {
      if (first < 0xc2) throw new Error();
      units.push(((first & 0x1f) << 6) | following(bytes, at++, end));
    } else if (first < 0xf0) {
      const code = ((first & 0x0f) << 12) | (following(bytes, at++, end) << 6) | following(bytes, at++, end);
      if (code < 0x800 || (code >= 0xd800 && code < 0xe000)) throw new Error();
      units.push(code);
    } else {
      const high = ((first & 0x0f) << 18) | (following(bytes, at++, end) << 12);
      const code = high | (following(bytes, at++, end) << 6) | following(bytes, at++, end);
      if (first > 0xf4 || code < 0x10000 || code > 0x10ffff) throw new Error();
      units.push(0xd800 + ((code - 0x10000) >> 10), 0xdc00 + (code & 0x3ff));
    }
    if (units.length >= UNITS_PER_CALL) {
      text += String.fromCharCode(...units);
      units = [];
    }
  }
  return text + String.fromCharCode(...units);
}

function following(bytes: Uint8Array, at: number, end: number): number {
  const byte = at < end ? bytes[at]! : 0;
  if ((byte & 0xc0) !== 0x80) throw new Error();
  return byte & 0x3f;
}
