import type { ByteBuf } from "./ByteBuf.ts";
import type { FamilyKind, FieldKind, Fields, Kind, MapKind, RecordClass, Row, TableSet, Values } from "./schema.ts";
import { typeIdOf } from "./typeId.ts";

type Holder = Record<string, unknown>;
type Read = (from: ByteBuf) => unknown;
type Resolve = (value: unknown, tables: TableSet) => void;

/**
 * Declares a record; `class Tollgate extends record({...}) {}` gives it its name. Built with a reader it reads its fields
 * in order, built without one it is blank, to be filled by hand.
 */
export function record<F extends Fields>(fields: F): RecordClass<F, Values<F> & Row> {
  return define(fields) as RecordClass<F, Values<F> & Row>;
}

/** The records that may stand in one place: a type id in front, computed from the full name, tells which it is. */
export function family<S extends { readonly [name: string]: RecordClass }>(
  namespace: string,
  subtypes: S,
): FamilyKind<S> {
  const typeIds = new Map(Object.keys(subtypes).map((name) => [name, typeIdOf(`${namespace}.${name}`)]));
  const byId = new Map(Object.entries(subtypes).map(([name, Subtype]) => [typeIds.get(name), Subtype]));
  return {
    form: "family",
    subtypes,
    typeIds,
    constructorFrom(from) {
      const Subtype = byId.get(from.ReadInt());
      if (!Subtype) throw new Error();
      return new Subtype(from) as InstanceType<S[keyof S]>;
    },
  };
}

const NEVER: unknown = {};

function define(fields: Fields): RecordClass {
  const names: string[] = [];
  const reads: Read[] = [];
  const references: { name: string; companion: string; table: string }[] = [];
  const holders: { name: string; resolve: Resolve }[] = [];
  for (const [name, kind] of Object.entries(fields)) {
    names.push(name);
    reads.push(readerOf(kind));
    if ("form" in kind && kind.target !== undefined) {
      references.push({ name, companion: `${name}_ref`, table: kind.target });
    }
    const resolve = resolverOf(kind);
    if (resolve) holders.push({ name, resolve });
  }
  return class implements Row {
    static readonly fields = fields;
    static readonly refers = references.length + holders.length > 0;

    declare room: unknown;

    constructor(from?: ByteBuf) {
      // The engine gives an object as many slots in place as its constructor assigns to by name, and later cuts those that
      // the first few objects left free. Fields set by computed names don't count: without these lines, which never run,
      // long records would become slow dictionaries, and reading would take three times as long.
      if (from === NEVER) {
        this.room = this.room = this.room = this.room = this.room = this.room = this.room = this.room = 0;
        this.room = this.room = this.room = this.room = this.room = this.room = this.room = this.room = 0;
        this.room = this.room = this.room = this.room = this.room = this.room = this.room = this.room = 0;
      }
      const values = this as unknown as Holder;
      if (from) for (let i = 0; i < names.length; i++) values[names[i]!] = reads[i]!(from);
      // A place for each companion from the start, so that resolving doesn't change the object's layout.
      for (let i = 0; i < references.length; i++) values[references[i]!.companion] = undefined;
    }

    resolve(tables: TableSet): void {
      const values = this as unknown as Holder;
      for (let i = 0; i < references.length; i++) {
        const { name, companion, table } = references[i]!;
        const key = values[name] as number | null;
        values[companion] = key === null ? null : tables.table(table)?.get(key);
      }
      for (let i = 0; i < holders.length; i++) holders[i]!.resolve(values[holders[i]!.name], tables);
    }
  };
}

function readerOf(kind: FieldKind): Read {
  if (!("form" in kind)) return (from) => new kind(from);
  switch (kind.form) {
    case "int":
      return (from) => from.ReadInt();
    case "long":
      return (from) => from.ReadLongAsNumber();
    case "float":
      return (from) => from.ReadFloat();
    case "bool":
      return (from) => from.ReadBool();
    case "string":
      return (from) => from.ReadString();
    case "family":
      return (from) => (kind as FamilyKind).constructorFrom(from);
    case "optional": {
      const read = readerOf(kind.of!);
      return (from) => (from.ReadBool() ? read(from) : null);
    }
    case "list": {
      const read = readerOf(kind.of!);
      return (from) => {
        const size = from.ReadSize();
        if (size <= 0) return [];
        // Pushing would reserve room for many more. A broken size, with more elements than bytes, must not reserve any.
        from.EnsureRead(size);
        const values: unknown[] = new Array(size);
        for (let i = 0; i < size; i++) values[i] = read(from);
        return values;
      };
    }
    case "map": {
      const readKey = readerOf((kind as MapKind<Kind>).key);
      const read = readerOf(kind.of!);
      return (from) => {
        const values = new Map<unknown, unknown>();
        for (let left = from.ReadSize(); left > 0; left--) {
          const key = readKey(from);
          values.set(key, read(from));
        }
        return values;
      };
    }
  }
}

const resolveRow: Resolve = (value, tables) => (value as Row).resolve(tables);

/** Records in place, and those in lists and maps, resolve with their holder; a list inside a map is left alone. */
function resolverOf(kind: FieldKind): Resolve | undefined {
  if (!("form" in kind)) return kind.refers ? resolveRow : undefined;
  if (kind.form === "family")
    return Object.values((kind as FamilyKind).subtypes).some(resolverOf) ? resolveRow : undefined;
  const inner = kind.of && resolverOf(kind.of);
  if (!inner || (kind.form === "map" && "form" in kind.of! && kind.of.form === "list")) return undefined;
  if (kind.form === "optional") {
    return (value, tables) => {
      if (value !== null) inner(value, tables);
    };
  }
  if (kind.form === "map") {
    return (values, tables) => {
      for (const value of (values as Map<number, unknown>).values()) inner(value, tables);
    };
  }
  return (values, tables) => {
    const elements = values as unknown[];
    for (let i = 0; i < elements.length; i++) inner(elements[i], tables);
  };
}
