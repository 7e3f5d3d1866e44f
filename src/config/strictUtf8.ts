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
  let at = start;
  while (at < end) {
    if (count > LONGEST - 2) {
      text += takeMixed(count);
      count = 0;
    }
    const first = bytes[at]!;
    if (first < 0x80) {
      mixed[count++] = first;
      at++;
      continue;
    }
    const length = first < 0xe0 ? 2 : first < 0xf0 ? 3 : 4;
    if (first < 0xc2 || first > 0xf4 || at + length > end) throw new Error();
    const second = bytes[at + 1]! ^ 0x80;
    const third = length > 2 ? bytes[at + 2]! ^ 0x80 : 0;
    const fourth = length > 3 ? bytes[at + 3]! ^ 0x80 : 0;
    if ((second | third | fourth) > 0x3f) throw new Error();
    at += length;
    if (length === 2) mixed[count++] = ((first & 0x1f) << 6) | second;
    else if (length === 3) {
      const code = ((first & 0x0f) << 12) | (second << 6) | third;
      if (code < 0x800 || (code >= 0xd800 && code < 0xe000)) throw new Error();
      mixed[count++] = code;
    } else {
      const code = ((first & 0x07) << 18) | (second << 12) | (third << 6) | fourth;
      if (code < 0x10000 || code > 0x10ffff) throw new Error();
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
