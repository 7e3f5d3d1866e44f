/**
 * For an open list of people: whoever it has shown stays in his place, so that nobody moves away under the player's finger. Newcomers
 * follow in the order given. `places` holds the place of each key, and is cleared when the player chooses another order.
 */
export function inKeptOrder<T, K>(entries: readonly T[], keyOf: (entry: T) => K, places: Map<K, number>): T[] {
  const placeOf = (entry: T): number => places.get(keyOf(entry)) ?? places.size;
  const kept = [...entries].sort((a, b) => placeOf(a) - placeOf(b));
  places.clear();
  for (const [index, entry] of kept.entries()) places.set(keyOf(entry), index);
  return kept;
}
