const kinds: Readonly<Record<string, string>> = {
  "[object Boolean]": "boolean",
  "[object Number]": "number",
  "[object String]": "string",
  "[object Function]": "function",
  "[object Array]": "array",
  "[object Date]": "date",
  "[object RegExp]": "regExp",
  "[object Undefined]": "undefined",
  "[object Null]": "null",
  "[object Object]": "object",
};

export const getType = (value: unknown): string | undefined => kinds[Object.prototype.toString.call(value)];

/** Copies lists, maps and records all the way down; an object of a class becomes a plain record. Anything else is shared. */
export function clone<T>(value: T): T;
export function clone(value: unknown): unknown {
  if (Array.isArray(value)) return value.map((part) => clone(part));
  if (value instanceof Map) return new Map([...value].map(([key, part]) => [key, clone(part)]));
  if (getType(value) !== "object") return value;
  const copy: Record<string, unknown> = {};
  for (const key in value as object) copy[key] = clone((value as Record<string, unknown>)[key]);
  return copy;
}
