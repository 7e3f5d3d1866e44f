import type { RecordClass } from "../../config/schema.ts";

interface Family {
  readonly subtypes: { readonly [name: string]: RecordClass };
}

/** The records of a family by their names: `KindsOf<typeof BuffLogic>["BuffLogic01"]`. */
export type KindsOf<F extends Family> = { [Name in keyof F["subtypes"]]: InstanceType<F["subtypes"][Name]> };

/**
 * Turns a table of rules, one for each record of a family, into a look-up by record. A rule is written for its own kind and
 * answered as `Rule`, for any: that holds as long as it is given the record by which it was found.
 */
export function byKind<Rule>(
  family: Family,
  rules: Readonly<Record<string, unknown>>,
): (record: object) => Rule | undefined {
  const byClass = new Map<unknown, unknown>(Object.entries(family.subtypes).map(([name, kind]) => [kind, rules[name]]));
  return (record) => byClass.get(record.constructor) as Rule | undefined;
}
