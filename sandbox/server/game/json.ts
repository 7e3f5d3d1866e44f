// The state of players holds maps, sets and big integers, which JSON lacks.

export const toJson = (value: unknown): string =>
  JSON.stringify(value, (_key, part: unknown) => {
    // JSON.stringify throws on a big integer, so it travels as text, which also keeps all its
    // digits.
    if (typeof part === "bigint") return { $bigint: String(part) };
    if (part instanceof Set) return { $set: [...part] };
    return part instanceof Map ? { $map: [...part] } : part;
  });

/**
 * Inner parts are revived first, so a map is made from finished entries:
 * {"$map":[[2,{"$bigint":"7"}]]} becomes a Map from 2 to 7n.
 */
export const fromJson = (text: string): unknown =>
  JSON.parse(text, (_key, part: { $bigint?: string; $set?: unknown[]; $map?: [unknown, unknown][] } | null) => {
    if (part?.$bigint !== undefined) return BigInt(part.$bigint);
    if (part?.$set) return new Set(part.$set);
    return part?.$map ? new Map(part.$map) : part;
  });

export const isRecord = (value: unknown): value is Readonly<Record<string, unknown>> =>
  typeof value === "object" && value !== null && !Array.isArray(value);
