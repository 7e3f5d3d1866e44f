/** The entries of a map by ascending key. A map from the wire has them in the order in which they arrived. */
export const byKey = <K extends number | bigint, V>(map: ReadonlyMap<K, V> | undefined): [K, V][] =>
  [...(map ?? [])].sort(([a], [b]) => (a < b ? -1 : 1));
