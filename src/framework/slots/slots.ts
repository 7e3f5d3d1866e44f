/*
 * How a lower floor reaches what lives above it: it declares slots, and the owner of each plugs itself in by assignment
 * when it is loaded. Every slot is known here, so that one test can refuse the empty ones.
 */

/** What a slot holds (`T`), and what it answers while it is empty. */
export interface Slot<T, Empty = T | undefined> {
  readonly standIn: Empty;
  /** Why nobody will ever fill it. */
  readonly emptyForGood?: string;
  /** Only carries the type. */
  readonly holds?: T;
}

/** A slot that is undefined while it is empty, or answers with its stand-in. */
export function slot<T>(): Slot<T, undefined>;
export function slot<T>(standIn: T): Slot<T, T>;
export function slot<T>(standIn?: T): Slot<T> {
  return { standIn };
}

export const emptyForGood = <T>(reason: string): Slot<T, undefined> => ({ standIn: undefined, emptyForGood: reason });

interface Place extends Slot<unknown> {
  /** "gameParts.GuideManager" */
  readonly name: string;
  plugged: unknown;
}

const groups = new Map<object, Map<string, Place>>();

type Held<S> = S extends Slot<infer T, infer Empty> ? T | Empty : never;

/**
 * Slots of different types, each under its own name. Declared: `slots("gameParts", { GuideManager: slot<Guides>() })`;
 * plugged in: `gameParts.GuideManager = GuideManager`; read: `gameParts.GuideManager?.instance`.
 */
export function slots<const S extends Record<string, Slot<unknown>>>(
  name: string,
  declared: S,
): { -readonly [K in keyof S]: Held<S[K]> } {
  return group(name, Object.entries(declared)) as { [K in keyof S]: Held<S[K]> };
}

interface TableOptions<K extends string | number> {
  /** The enum of the keys, by which the slots are named. */
  readonly names?: Readonly<Record<number, string>>;
  /** The keys that nobody will ever fill, with the reasons. */
  readonly emptyForGood?: Readonly<Partial<Record<K, string>>>;
}

/** Only its own keys can be plugged in, but a table by numbers may be asked for any. */
export type SlotTable<K extends string | number, T, Empty> = { [Key in K]: T | Empty } & (K extends number
  ? { readonly [other: number]: T | undefined }
  : unknown);

/** Slots of one type, one for each key: `slotTable("closedByTabs", slot<() => void>(), ["Shop", "Chat"])`. */
export function slotTable<T, Empty, const K extends string | number>(
  name: string,
  each: Slot<T, Empty>,
  keys: readonly K[],
  { names, emptyForGood: reasons }: TableOptions<NoInfer<K>> = {},
): SlotTable<K, T, Empty> {
  const declared = keys.map((key) => [String(key), { ...each, emptyForGood: reasons?.[key] }] as const);
  return group(name, declared, names) as SlotTable<K, T, Empty>;
}

function group(
  name: string,
  declared: readonly (readonly [string, Slot<unknown>])[],
  names?: Readonly<Record<number, string>>,
): object {
  const table = {};
  const places = new Map<string, Place>();
  for (const [key, declaration] of declared) {
    const place: Place = { ...declaration, name: `${name}.${names?.[Number(key)] ?? key}`, plugged: undefined };
    places.set(key, place);
    Object.defineProperty(table, key, {
      enumerable: true,
      get: () => place.plugged ?? place.standIn,
      set: (value: unknown) => plug(place, value),
    });
  }
  groups.set(table, places);
  return Object.preventExtensions(table);
}

function plug(place: Place, value: unknown): void {
  if (place.emptyForGood) throw new Error(`${place.name} stays empty: ${place.emptyForGood}`);
  if (place.plugged !== undefined && place.plugged !== value) throw new Error(`${place.name} is plugged in twice`);
  place.plugged = value;
}

/** For tests and the tour: these slots hold other things (undefined: nothing) until the answered function is called. */
export function borrow<S extends object>(table: S, values: { [K in keyof S]?: S[K] | undefined }): () => void {
  const before = Object.entries(values).map(([key, value]) => {
    const place = groups.get(table)?.get(key);
    if (!place) throw new Error(`There is no slot ${key}`);
    const { plugged } = place;
    place.plugged = value;
    return { place, plugged };
  });
  return () => {
    for (const { place, plugged } of before) place.plugged = plugged;
  };
}

/** Every slot that is meant to be filled, by name, and whether it is. */
export function allSlots(): Map<string, boolean> {
  const places = [...groups.values()].flatMap((group) => [...group.values()]);
  return new Map(
    places.filter((place) => !place.emptyForGood).map(({ name, plugged }) => [name, plugged !== undefined]),
  );
}
