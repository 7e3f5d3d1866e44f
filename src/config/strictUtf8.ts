const LONGEST = 256;
/** An array for each length, used again and again: a call with exactly the right arguments makes one flat text. */
const unitsOf: number[][] = Array.from({ length: LONGEST + 1 }, (_, length) => new Array(length).fill(0));
const mixed: number[] = new Array(LONGEST).fill(0);

const textOf = (units: number[]): string => String.fromCharCode.apply(null, units);

/**
 * Texts of the config tables: tens of thousands, mostly short and plain. Unlike the tolerant reader of the engine this one
 * refuses what isn't UTF-8, since a table can't be half right; and joining pieces would cost four times the memory.
 */
export function decodeStrictUtf8(bytes: Uint8Array, start: number, end: number): string {
  const length = end - start;
  if (length > LONGEST) return decodeMixed(bytes, start, end);
  const units = unitsOf[length]!;
  for (let i = 0; i < length; i++) {
    const byte = bytes[start + i]!;
    if (byte > 0x7f) return decodeMixed(bytes, start, end);
    units[i] = byte;
  }
  return textOf(units);
}

function decodeMixed(bytes: Uint8Array, start: number, end: number): string {
  let text = "";
  let count = 0;
  for (let at = start; at < end; ) {
    if (count > LONGEST - 2) {
      text += takeMixed(count);
      count = 0;
    }
    const first = bytes[at++]!;
    if (first < 0x80) mixed[count++] = first;
    else if (first < 0xe0) {
      if (first < 0xc2) throw new Error();
      mixed[count++] = ((first & 0x1f) << 6) | following(bytes, at++, end);
    } else if (first < 0xf0) {
      const code = ((first & 0x0f) << 12) | (following(bytes, at++, end) << 6) | following(bytes, at++, end);
      if (code < 0x800 || (code >= 0xd800 && code < 0xe000)) throw new Error();
      mixed[count++] = code;
    } else {
      const high = ((first & 0x0f) << 18) | (following(bytes, at++, end) << 12);
      const code = high | (following(bytes, at++, end) << 6) | following(bytes, at++, end);
      if (first > 0xf4 || code < 0x10000 || code > 0x10ffff) throw new Error();
      mixed[count++] = 0xd800 + ((code - 0x10000) >> 10);
      mixed[count++] = 0xdc00 + (code & 0x3ff);
    }
  }
  return text + takeMixed(count);
}

function takeMixed(count: number): string {
  const units = unitsOf[count]!;
  for (let i = 0; i < count; i++) units[i] = mixed[i]!;
  return textOf(units);
}

function following(bytes: Uint8Array, at: number, end: number): number {
  const byte = at < end ? bytes[at]! : 0;
  if ((byte & 0xc0) !== 0x80) throw new Error();
  return byte & 0x3f;
}
