import type { Component } from "../../engine/core/Component.ts";
import type { ComponentType } from "../../engine/core/classes.ts";
import { Node } from "../../engine/core/Node.ts";

/** What a field binds: the node itself, or a component of it; with `at`, the node at that path instead of the first so named. */
export type Binding = typeof Node | ComponentType | At;
export interface At {
  path: string;
  kind: typeof Node | ComponentType;
}
export const at = <K extends typeof Node | ComponentType>(path: string, kind: K): { path: string; kind: K } => ({
  path,
  kind,
});

export type Fields = Readonly<Record<string, Binding>>;
type Bound<K> = K extends typeof Node
  ? Node
  : K extends ComponentType<infer C>
    ? C
    : K extends { kind: infer Inner }
      ? Bound<Inner>
      : never;

/** A node without the bound part leaves its field empty, although the types don't say so: prefab and view share one declaration. */
export type BoundFields<F extends Fields> = { -readonly [K in keyof F]: Bound<F[K]> };

export abstract class BaseView {
  /** The root to which the view was bound. */
  nod: Node | null = null;
  InitElement(root: Node | null): void {
    this.nod = root;
  }
  OnInitElement(_node: Node): void {}
}

export interface ViewClass<F extends Fields> {
  new (): BaseView & BoundFields<F>;
  /** The view's name, which is also the id of its window. */
  readonly NAME: string;
  readonly fields: F;
}

/**
 * The view of a window or a cell: its fields, declared once, are found in the prefab by the names of its nodes.
 * "Button@closeBtn" fills `closeBtn`; "Button@Sprite@card" fills `card` with the button and `card_Sprite` with the sprite.
 */
export function viewOf<const F extends Fields>(name: string, fields: F): ViewClass<F> {
  class View extends BaseView {
    static readonly NAME = name;
    static readonly fields = fields;

    override InitElement(root: Node | null): void {
      super.InitElement(root);
      if (root) bind(this as unknown as Record<string, unknown>, root, fields);
    }
  }
  return View as unknown as ViewClass<F>;
}

function bind(view: Record<string, unknown>, root: Node, fields: Fields): void {
  const named = new Map<string, Node>();
  collect(root, named);
  for (const field in fields) {
    const binding = fields[field]!;
    const place = "path" in binding ? binding : undefined;
    const node = place ? root.getChildByPath(place.path) : named.get(field);
    const kind = place ? place.kind : (binding as typeof Node | ComponentType);
    view[field] = kind === Node ? (node ?? null) : (node?.getComponent(kind as ComponentType<Component>) ?? null);
  }
}

/** Every named node below the root, the first of a name; what lies in a nested prefab belongs to its own view. */
function collect(root: Node, named: Map<string, Node>): void {
  for (const child of root.children) {
    const { fields, nested } = parseName(child.name);
    for (const field of fields) if (!named.has(field)) named.set(field, child);
    if (!nested) collect(child, named);
  }
}

interface ParsedName {
  fields: readonly string[];
  nested: boolean;
}
const parsedNames = new Map<string, ParsedName>();

/** The fields that a node of this name fills, and whether it carries a nested prefab. */
function parseName(name: string): ParsedName {
  let parsed = parsedNames.get(name);
  if (!parsed) {
    const nested = name.endsWith("#");
    const [, ...parts] = (nested ? name.slice(0, -1) : name).split("@");
    const field = parts.at(-1);
    parsed = {
      fields: field === undefined ? [] : [field, ...parts.slice(0, -1).map((kind) => `${field}_${kind}`)],
      nested,
    };
    parsedNames.set(name, parsed);
  }
  return parsed;
}

/** Many fields of one kind: `...all(Button, "gmBtn", "debugBtn")`. */
export const all = <const Name extends string, Kind>(kind: Kind, ...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, kind])) as Record<Name, Kind>;
