/** UTF-8 by hand: mini-game hosts have no TextEncoder, and the binary readers decode many short texts. */
export function utf8Length(text: string): number {
  let length = 0;
  for (let i = 0; i < text.length; i++) {
    const unit = text.charCodeAt(i);
    if (unit < 0x80) length += 1;
    else if (unit < 0x800) length += 2;
    else if (unit >= 0xd800 && unit < 0xdc00 && isLowSurrogate(text.charCodeAt(i + 1))) {
      length += 4;
      i++;
    } else length += 3;
  }
  return length;
}

/** Writes the text into the buffer, which must have room for it, and returns the position behind it. */
export function writeUtf8(text: string, buffer: Uint8Array, start: number): number {
  let position = start;
  for (let i = 0; i < text.length; i++) {
    let code = text.charCodeAt(i);
    if (code < 0x80) {
      buffer[position++] = code;
      continue;
    }
    if (code < 0x800) {
      buffer[position++] = 0xc0 | (code >> 6);
      buffer[position++] = 0x80 | (code & 0x3f);
      continue;
    }
    if (code >= 0xd800 && code < 0xdc00 && isLowSurrogate(text.charCodeAt(i + 1))) {
      code = 0x10000 + ((code - 0xd800) << 10) + (text.charCodeAt(++i) - 0xdc00);
      buffer[position++] = 0xf0 | (code >> 18);
      buffer[position++] = 0x80 | ((code >> 12) & 0x3f);
    } else {
      // A lone surrogate has no UTF-8 form; it becomes the replacement character.
      if (code >= 0xd800 && code < 0xe000) code = 0xfffd;
      buffer[position++] = 0xe0 | (code >> 12);
    }
    buffer[position++] = 0x80 | ((code >> 6) & 0x3f);
    buffer[position++] = 0x80 | (code & 0x3f);
  }
  return position;
}

export function encodeUtf8(text: string): Uint8Array {
  const bytes = new Uint8Array(utf8Length(text));
  writeUtf8(text, bytes, 0);
  return bytes;
}

/** Reads the bytes from start to end; what isn't UTF-8 becomes the replacement character. */
export function readUtf8(buffer: Uint8Array, start = 0, end = buffer.length): string {
  const units: number[] = [];
  let text = "";
  let position = start;
  while (position < end) {
    const first = buffer[position++]!;
    if (first < 0x80) units.push(first);
    else {
      const more = first >= 0xf0 && first < 0xf5 ? 3 : first >= 0xe0 ? 2 : first >= 0xc2 ? 1 : 0;
      let code = more === 0 || first >= 0xf5 ? -1 : first & (0x3f >> more);
      for (let i = 0; i < more && code >= 0; i++) {
        const next = position < end ? buffer[position]! : 0;
        if ((next & 0xc0) !== 0x80) code = -1;
        else {
          code = (code << 6) | (next & 0x3f);
          position++;
        }
      }
      if (code < MINIMUM[more]! || code >= 0x110000 || (code >= 0xd800 && code < 0xe000)) code = 0xfffd;
      if (code < 0x10000) units.push(code);
      else units.push(0xd7c0 + (code >> 10), 0xdc00 + (code & 0x3ff));
    }
    // As many as the arguments of one call may safely be.
    if (units.length >= 4096) {
      text += String.fromCharCode(...units);
      units.length = 0;
    }
  }
  return text + String.fromCharCode(...units);
}

const MINIMUM = [0, 0x80, 0x800, 0x10000];

const isLowSurrogate = (unit: number): boolean => unit >= 0xdc00 && unit < 0xe000;
