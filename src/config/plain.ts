/*
 * Turns records into plain JSON values and back, guided by the kinds that a record class declares
 * for its fields. On the way in, `fromPlain` and `valueFrom` call each other down through nested
 * kinds, and the place grows with them, as in `row 0.rewards[1].count`, so that an error names the
 * exact spot. On the way out, `toPlain` and `plainFrom` walk the same kinds but check nothing,
 * trusting the record to be well formed.
 */
import type { FamilyKind, FieldKind, Kind, MapKind, RecordClass, Row } from "./schema.ts";

type Plain = Readonly<Record<string, unknown>>;

/**
 * Ints run from -2147483648 to 2147483647, so the lower bound is included and the upper one is
 * not.
 */
const INT_LIMIT = 0x8000_0000;
/**
 * The largest finite 32-bit float. NaN and the infinities fail the comparison too.
 */
const FLOAT_LIMIT = 3.4028234663852886e38;

/**
 * Makes a record from the form in which JSON and the rows written by hand state it: a field left out has the empty value
 * of its kind, a map is a list of pairs, and `$type` names the subtype. What doesn't fit its kind is refused with its place.
 */
export function fromPlain<R extends Row>(rowClass: RecordClass, plain: unknown, place: string): R {
  if (typeof plain !== "object" || plain === null) throw new Error(`${place}: no record`);
  const record = new rowClass() as unknown as Record<string, unknown>;
  for (const [name, kind] of Object.entries(rowClass.fields)) {
    record[name] = valueFrom(kind, (plain as Plain)[name], `${place}.${name}`);
  }
  return record as unknown as R;
}

function valueFrom(kind: FieldKind, plain: unknown, place: string): unknown {
  // A nested record left out is built from `{}`: an amount becomes item 0, count 0, not null.
  if (!("form" in kind)) return fromPlain(kind, plain ?? {}, place);
  const fits = (condition: boolean): void => {
    if (!condition) throw new Error(`${place}: ${JSON.stringify(plain)} is no ${kind.form}`);
  };
  const given = plain !== undefined && plain !== null;
  switch (kind.form) {
    case "int":
      if (!given) return 0;
      fits(Number.isInteger(plain) && (plain as number) >= -INT_LIMIT && (plain as number) < INT_LIMIT);
      return plain;
    case "long":
      if (!given) return 0;
      // Longs are held as plain numbers, so beyond 2 ** 53 - 1 neighbouring integers could no
      // longer be told apart.
      fits(Number.isSafeInteger(plain));
      return plain;
    case "float":
      if (!given) return 0;
      fits(typeof plain === "number" && Math.abs(plain) <= FLOAT_LIMIT);
      return plain;
    case "bool":
      if (!given) return false;
      fits(typeof plain === "boolean");
      return plain;
    case "string":
      if (!given) return "";
      fits(typeof plain === "string");
      return plain;
    case "optional":
      return given ? valueFrom(kind.of!, plain, place) : null;
    case "list":
      if (!given) return [];
      fits(Array.isArray(plain));
      return (plain as unknown[]).map((value, i) => valueFrom(kind.of!, value, `${place}[${i}]`));
    case "map": {
      if (!given) return new Map();
      fits(Array.isArray(plain) || plain instanceof Map);
      const pairs = [...(plain as Iterable<[unknown, unknown]>)];
      const { key, of } = kind as MapKind<Kind>;
      // Of pairs with the same key the last one wins, as when reading from a file.
      return new Map(
        pairs.map(([k, value]) => [valueFrom(key, k, `${place} key`), valueFrom(of!, value, `${place}[${k}]`)]),
      );
    }
    case "family": {
      // A family has no empty value: without `$type` the lookup finds no subtype and throws,
      // unless an `optional` around it has already answered null.
      const name = (plain as Plain | undefined)?.$type;
      const Subtype = (kind as FamilyKind).subtypes[String(name)];
      if (!Subtype) throw new Error(`${place}: no subtype ${JSON.stringify(name)}`);
      return fromPlain(Subtype, plain, place);
    }
  }
}

/** The JSON form of a record, which `fromPlain` takes back. */
export function toPlain(rowClass: RecordClass, record: Row): Plain {
  // Only declared fields are copied, so the `_ref` companions stay out and rows that refer to each
  // other can't cause a cycle.
  const values = record as unknown as Plain;
  return Object.fromEntries(
    Object.entries(rowClass.fields).map(([name, kind]) => [name, plainFrom(kind, values[name])]),
  );
}

function plainFrom(kind: FieldKind, value: unknown): unknown {
  if (!("form" in kind)) return toPlain(kind, value as Row);
  switch (kind.form) {
    case "optional":
      return value === null ? null : plainFrom(kind.of!, value);
    case "list":
      return (value as unknown[]).map((element) => plainFrom(kind.of!, element));
    case "map":
      return Array.from(value as Map<number, unknown>, ([key, element]) => [key, plainFrom(kind.of!, element)]);
    case "family": {
      // The record doesn't carry its subtype's name, so it is found by its class.
      const [name, Subtype] = subtypeOf(kind as FamilyKind, value as Row);
      return { $type: name, ...toPlain(Subtype, value as Row) };
    }
    default:
      return value;
  }
}

/**
 * The first subtype that matches wins, so order would matter if one subtype extended another.
 */
export function subtypeOf(family: FamilyKind, value: Row): [string, RecordClass] {
  const found = Object.entries(family.subtypes).find(([, Subtype]) => value instanceof Subtype);
  if (!found) throw new Error("A record of another family");
  return found;
}
