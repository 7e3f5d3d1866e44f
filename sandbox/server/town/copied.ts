/** A deep copy of state. `structuredClone` is slower, and under a test runner its maps are those of another realm. */
export function copied<T>(state: T): T;
export function copied(state: unknown): unknown {
  if (typeof state !== "object" || state === null) return state;
  if (Array.isArray(state)) return state.map(copied);
  if (state instanceof Map) return new Map(Array.from(state, ([key, value]) => [key, copied(value)]));
  if (state instanceof Set) return new Set(state);
  const fields: Record<string, unknown> = { ...state };
  for (const name in fields) fields[name] = copied(fields[name]);
  return fields;
}
