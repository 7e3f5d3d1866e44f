const DIGITS = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
const VALUES = new Map([...DIGITS].map((digit, value) => [digit, value]));

/** By hand, since mini-game hosts have neither `btoa` nor `atob`. */
export function encodeBase64(bytes: Uint8Array): string {
  let text = "";
  for (let i = 0; i < bytes.length; i += 3) {
    const bits = (bytes[i]! << 16) | ((bytes[i + 1] ?? 0) << 8) | (bytes[i + 2] ?? 0);
    text += DIGITS[bits >> 18]! + DIGITS[(bits >> 12) & 63]!;
    text += i + 1 < bytes.length ? DIGITS[(bits >> 6) & 63]! : "=";
    text += i + 2 < bytes.length ? DIGITS[bits & 63]! : "=";
  }
  return text;
}

/** Line breaks, as the command line tools write them, are skipped; other foreign characters are an error. */
export function decodeBase64(text: string): Uint8Array {
  const digits = text.replace(/\s|=+\s*$/g, "");
  const bytes = new Uint8Array(Math.floor((digits.length * 3) / 4));
  let bits = 0;
  let position = 0;
  for (let i = 0; i < digits.length; i++) {
    const value = VALUES.get(digits[i]!);
    if (value === undefined) throw new Error(`not a Base64 character: ${digits[i]}`);
    bits = ((bits << 6) | value) & 0xffffff;
    if (i % 4 > 0) bytes[position++] = (bits >> (6 - 2 * (i % 4))) & 0xff;
  }
  return bytes;
}
