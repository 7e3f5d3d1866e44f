// The state of players holds maps and big integers, which JSON lacks.

export const toJson = (value: unknown): string =>
  JSON.stringify(value, (_key, part: unknown) => {
    if (typeof part === "bigint") return { $bigint: String(part) };
    return part instanceof Map ? { $map: [...part] } : part;
  });

export const fromJson = (text: string): unknown =>
  JSON.parse(text, (_key, part: { $bigint?: string; $map?: [unknown, unknown][] } | null) => {
    if (part?.$bigint !== undefined) return BigInt(part.$bigint);
    return part?.$map ? new Map(part.$map) : part;
  });
