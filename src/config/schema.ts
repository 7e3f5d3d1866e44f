import type { ByteBuf } from "./ByteBuf.ts";
import type { Records, TableName } from "./tableRecords.ts";

/**
 * The vocabulary in which config records are declared. From one declaration follow the reader, the writer, the JSON form,
 * the resolving of references and the type; the fields stand in file order.
 */
export type Fields = { readonly [name: string]: FieldKind };

/** A field is of a kind below, or a record in place. */
export type FieldKind = Kind | RecordClass;

/** `Value` is what a record holds, `Plain` how rows and JSON state it, `Target` the table that a number is a key of. */
export interface Kind<Value = unknown, Plain = unknown, Target extends string = string> {
  readonly form: "int" | "long" | "float" | "bool" | "string" | "optional" | "list" | "map" | "family";
  readonly of?: FieldKind;
  readonly target?: Target | undefined;
  /** The table in which readers look a plain id up themselves. */
  readonly names?: TableName;
  readonly types?: { value: Value; plain: Plain };
}

type Simple<T> = Kind<T, T, never>;

export interface RecordClass<F extends Fields = Fields, R extends Row = Row> {
  new (from?: ByteBuf): R;
  readonly fields: F;
  /** Whether it holds a reference, itself or further down. */
  readonly refers: boolean;
}

export interface Row {
  /** Looks up what the record's references point to, here and in everything it holds. */
  resolve(tables: TableSet): void;
}

/** The tables by the name that references use. */
export interface TableSet {
  table(name: string): { get(key: number): unknown } | undefined;
}

export const int: Simple<number> = { form: "int" };
/** 64 bits in the file, a number in the game: exact below 2^53. */
export const long: Simple<number> = { form: "long" };
export const float: Simple<number> = { form: "float" };
export const bool: Simple<boolean> = { form: "bool" };
export const string: Simple<string> = { form: "string" };

/**
 * The key of a record in another table, which `<field>_ref` holds once the tables are resolved. The table is named as
 * text, so that tables can refer to each other in circles.
 */
export const ref = <Target extends TableName>(target: Target): Kind<number, number, Target> => ({
  form: "int",
  target,
});

/** The key of a record that its readers look up themselves: there is no `<field>_ref`, but the export knows what must exist. */
export const keyOf = (names: TableName): Simple<number> => ({ form: "int", names });

/** Null when absent. */
export function optional<C extends RecordClass>(of: C): Kind<InstanceType<C> | null, PlainOf<C> | null, never>;
export function optional<Value, Plain, Target extends string>(
  of: Kind<Value, Plain, Target>,
): Kind<Value | null, Plain | null, Target>;
export function optional(of: FieldKind): Kind {
  return { form: "optional", of, target: "form" in of ? of.target : undefined };
}

export const list = <K extends FieldKind>(of: K): Kind<ValueOf<K>[], readonly PlainOf<K>[], never> => ({
  form: "list",
  of,
});

export interface MapKind<V> extends Kind<Map<number, ValueOf<V>>, Iterable<readonly [number, PlainOf<V>]>, never> {
  readonly key: Simple<number>;
}

/** Keeps the order in which its keys first came; rows and JSON state it as pairs. */
export const map = <V extends FieldKind>(key: Simple<number>, of: V): MapKind<V> => ({ form: "map", key, of });

type SubtypeClasses = { readonly [name: string]: RecordClass };

export interface FamilyKind<S extends SubtypeClasses = SubtypeClasses>
  extends Kind<InstanceType<S[keyof S]>, { [N in keyof S]: { readonly $type: N } & PlainOf<S[N]> }[keyof S], never> {
  readonly subtypes: S;
  readonly typeIds: ReadonlyMap<string, number>;
  /** Reads the type id and the subtype that it names. */
  constructorFrom(from: ByteBuf): InstanceType<S[keyof S]>;
}

export type ValueOf<K> = K extends RecordClass ? InstanceType<K> : K extends Kind<infer Value> ? Value : never;

/** A record as rows and JSON state it: what is left out has the empty value of its kind. */
export type PlainOf<K> = K extends { readonly fields: infer F }
  ? { readonly [Name in keyof F]?: PlainOf<F[Name]> }
  : K extends Kind<unknown, infer Plain>
    ? Plain
    : never;

/** What a record with these fields holds: a value for each, and the record behind each reference. */
export type Values<F> = { -readonly [Name in keyof F]: ValueOf<F[Name]> } & {
  [Name in keyof F as F[Name] extends Kind<infer _V, infer _P, infer Target>
    ? [Target] extends [never]
      ? never
      : `${Name & string}_ref`
    : never]: F[Name] extends Kind<infer Value, infer _P, infer Target>
    ? Records[Target & TableName] | undefined | Extract<Value, null>
    : never;
};
