/** JSON that takes what the models hold: 64-bit integers become decimal texts, maps become records. */
export class JsonHelper {
  static ToJson(value: unknown): string {
    return JSON.stringify(value, (_key, part: unknown) => {
      if (typeof part === "bigint") return part.toString();
      return part instanceof Map ? Object.fromEntries(part) : part;
    });
  }

  static ToObject<T = unknown>(text: string): T {
    return JSON.parse(text) as T;
  }
}
