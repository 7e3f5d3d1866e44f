import "../../../src/engine/index.ts";
import { instantiate, type NodeData, Prefab } from "../../../src/engine/assets/Prefab.ts";
import type { ComponentType } from "../../../src/engine/core/classes.ts";
import { Node } from "../../../src/engine/core/Node.ts";
import { UITransform } from "../../../src/engine/core/UITransform.ts";
import type { BaseView, Binding, Fields } from "../../../src/framework/mvc/viewOf.ts";
import "../../../src/framework/window/TopWindowOnly.ts";
import { world } from "../../tables/index.ts";
import { badge, piece } from "./boxes.ts";
import { button } from "./buttons.ts";
import { exportNode } from "./exportNode.ts";
import { type FamilyOf, familyOf } from "./kinds.ts";
import { CLOSE_HINT, closeHint, screen } from "./panels.ts";
import { component, type Part } from "./part.ts";

/** A prefab is built when somebody first asks for its size or its data. */
export interface PrefabReference {
  readonly path: string;
  readonly name: string;
  readonly size: readonly [width: number, height: number];
  readonly data: NodeData;
}

export interface DeclaredView<F extends Fields> {
  new (): BaseView;
  readonly NAME: string;
  readonly fields: F;
}

/** Words for every field of a view; what they make is bound to the field. */
export type Builders<F extends Fields> = { readonly [K in keyof F]: FamilyOf<F[K]> };

/** Every prefab of the sandbox by its path. */
export const prefabs = new Map<string, PrefabReference>();

/**
 * Writes a prefab for a view. Each field of the view must be used: a window that declares what its prefab lacks, or the
 * other way round, is refused at its first use. What looks the same everywhere needn't be written: `closeBtn` becomes the cross of a
 * panel, `blockBg`, `BlockBg`, `BtnMask`, `blockBtn` and `maskBg` the dimmed screen behind it, and `<field>_redDot` the dot
 * on that field's part. A panel that only a tap beside it closes says so.
 */
export function prefab<F extends Fields>(
  path: string,
  view: DeclaredView<F>,
  make: (fields: Builders<F>) => Part,
): PrefabReference {
  if (prefabs.has(path)) throw new Error(`There is a prefab ${path} already`);
  let data: NodeData | undefined;
  const reference: PrefabReference = {
    path,
    name: view.NAME,
    get data() {
      data ??= build(path, view, make);
      return data;
    },
    get size() {
      return reference.data.size!;
    },
  };
  prefabs.set(path, reference);
  // The client reads the language table before it asks for any window, so the texts inside are needed earlier.
  world.addLater(() => {
    try {
      if (!data) make(new Binder(view.fields).builders as Builders<F>);
    } catch {
      // It fails again for whoever uses it.
    }
  });
  return reference;
}

function build<F extends Fields>(path: string, view: DeclaredView<F>, make: (fields: Builders<F>) => Part): NodeData {
  const binder = new Binder(view.fields);
  const content = make(binder.builders as Builders<F>);
  binder.addDots();
  const panel = panelOf(content);
  if (panel && binder.lacks("closeBtn")) panel.children.push(binder.bind("closeBtn", button.close()));
  if (panel && !panel.insists && leavesBeside(view.fields) && !holds(content, CLOSE_HINT)) {
    const hint = closeHint();
    panel.children.push(binder.lacks("closeHint") ? binder.bind("closeHint", hint) : hint);
  }
  const root = panel === content ? alone(panel, binder) : content;
  root.name = view.NAME;
  const data = exportNode(root);
  const missing = unbound(view, data, path);
  if (missing.length > 0) throw new Error(`The prefab ${path} has nothing for ${missing.join(", ")}`);
  return data;
}

/** The first panel, which may stand among other things on a screen. */
const panelOf = (part: Part): Part | undefined =>
  part.window ? part : part.children.map(panelOf).find((found) => found !== undefined);

const holds = (part: Part, name: string): boolean =>
  part.name === name || part.children.some((child) => holds(child, name));

const backdrops = ["blockBg", "BlockBg", "BtnMask", "blockBtn", "maskBg"];

/** The dimmed screen takes taps, and no button is there to close the window. */
const leavesBeside = (fields: Fields): boolean =>
  backdrops.some((field) => field in fields) &&
  !Object.keys(fields).some((field) => /close(?!Hint)|cancel|exit/i.test(field));

/** A panel on its own gets the dimmed screen behind it. */
function alone(panel: Part, binder: Binder): Part {
  const behind = backdrops.find((field) => binder.lacks(field));
  return screen({ dim: "dim", ...(behind && { behind: binder.bind(behind, piece("dim")) }) }, [panel]);
}

/** Binds a new node as the game does, and tells which fields stay empty. */
function unbound<F extends Fields>(view: DeclaredView<F>, data: NodeData, path: string): string[] {
  const bound = new view();
  bound.InitElement(instantiate(new Prefab(path, data)));
  return Object.keys(view.fields).filter((field) => !(bound as unknown as Record<string, unknown>)[field]);
}

type Make = (...values: unknown[]) => Part;

class Binder {
  readonly builders: Record<string, unknown> = {};
  private readonly parts = new Map<string, Part>();

  constructor(private readonly fields: Fields) {
    for (const field in fields) {
      this.builders[field] = this.wrap(familyOf(kindOf(fields[field]!)) as Make, field);
    }
  }

  lacks(field: string): boolean {
    return field in this.fields && !this.parts.has(field);
  }

  /** Names the part so that the field finds it, and gives it the component that the field asks for. */
  bind(field: string, part: Part): Part {
    if (this.parts.has(field)) throw new Error(`"${field}" stands in two places`);
    const binding = this.fields[field]!;
    const kinds = [field, ...Object.keys(this.fields).filter((other) => this.isSecond(field, other))];
    for (const other of kinds) {
      this.parts.set(other, part);
      ensure(part, kindOf(this.fields[other]!));
    }
    const names = kinds.map((other) => kindOf(this.fields[other]!).name);
    if ("path" in binding) part.name = binding.path.slice(binding.path.lastIndexOf("/") + 1);
    else {
      // A text that is named by its id keeps that in front.
      if (/^\d+_Label$/.test(part.name)) names[0] = part.name;
      part.name = `${[...names, field].join("@")}${part.prefab ? "#" : ""}`;
    }
    return part;
  }

  addDots(): void {
    for (const field in this.fields) {
      const name = field.replace(/_?[rR]edDot$/, "");
      const owner = this.parts.get(name) ?? this.parts.get(name.slice(0, 1).toUpperCase() + name.slice(1));
      if (this.lacks(field) && owner) owner.children.push(this.bind(field, badge()));
    }
  }

  /** "card_Sprite" is bound by the node of "card". */
  private isSecond(field: string, other: string): boolean {
    return other === `${field}_${kindOf(this.fields[other]!).name}` && !this.parts.has(other);
  }

  private wrap(make: Make, field: string): Make {
    const words: Record<string, unknown> = {};
    for (const word in make) words[word] = this.wrap((make as unknown as Record<string, Make>)[word]!, field);
    return Object.assign((...values: unknown[]) => this.bind(field, make(...values)), words);
  }
}

const kindOf = (binding: Binding): typeof Node | ComponentType => ("path" in binding ? binding.kind : binding);

/** A part made with the words of a base class gets the class that the field asks for. */
function ensure(part: Part, kind: typeof Node | ComponentType): void {
  if (kind === Node || kind === UITransform || part.components.some(({ type }) => type === kind.name)) return;
  for (let base = Object.getPrototypeOf(kind); base?.name; base = Object.getPrototypeOf(base)) {
    const known = part.components.find(({ type }) => type === base.name);
    if (known) {
      known.type = kind.name;
      return;
    }
  }
  part.components.push(component(kind.name));
}

/** A prefab that is no window and has no view: nodes as they are stored. */
export function plainPrefab(path: string, data: NodeData): void {
  if (prefabs.has(path)) throw new Error(`There is a prefab ${path} already`);
  prefabs.set(path, { path, name: data.name, size: data.size ?? [0, 0], data });
}
