import { Color } from "../base/Color.ts";
import { registerComponents } from "../core/classes.ts";
import { Node } from "../core/Node.ts";
import { UITransform } from "../core/UITransform.ts";
import { Asset } from "./Asset.ts";
import type { AssetContent } from "./AssetSource.ts";

/**
 * A tree of nodes as data. Numbers and texts of a component go into the fields in which it stores them, so that nothing
 * happens before the component loads. Some records stand for something else: `{ color: "#rrggbbaa" }` for a colour,
 * `{ asset: path }` for an asset that loads with the prefab, `{ node: path }` for a node by its path from the prefab's
 * root, "" for the root itself, and `{ node: path, component: name }` for a component of it.
 */
export interface NodeData {
  name: string;
  active?: boolean;
  position?: readonly [x: number, y: number, z?: number];
  scale?: readonly [x: number, y: number];
  angle?: number;
  /** Width and height, and where in the box the position lies; the middle when absent. */
  size?: readonly [width: number, height: number];
  anchor?: readonly [x: number, y: number];
  components?: readonly ComponentData[];
  children?: readonly NodeData[];
  /** Path of another prefab whose root takes this node's place, with the fields above laid over it. */
  prefab?: string;
}

export interface ComponentData {
  type: string;
  enabled?: boolean;
  [field: string]: unknown;
}

export class Prefab extends Asset {
  constructor(
    path: string,
    readonly data: NodeData,
    /** The assets that the data names, by path; nested prefabs among them. */
    readonly assets: ReadonlyMap<string, Asset> = new Map(),
  ) {
    super(path);
  }
}

export function makePrefab(path: string, content: AssetContent, assets: ReadonlyMap<string, Asset>): Prefab {
  const data = (content as { json: unknown }).json as NodeData;
  if (typeof data?.name !== "string") throw new Error(`${path} holds no prefab`);
  // A picture that is missing leaves a hole; a prefab that is missing takes nodes along that the code counts on.
  for (const { prefab } of nodesOf(data)) {
    if (prefab && !(assets.get(prefab) instanceof Prefab)) throw new Error(`${path} lacks its part ${prefab}`);
  }
  return new Prefab(path, data, assets);
}

const nodesOf = (data: NodeData | undefined): NodeData[] =>
  data ? [data, ...(data.children ?? []).flatMap(nodesOf)] : [];

/** All paths that a prefab names, nested prefabs among them. */
export function prefabPaths(content: AssetContent): Set<string> {
  const paths = new Set<string>();
  for (const { prefab, components } of nodesOf((content as { json: unknown }).json as NodeData)) {
    if (prefab) paths.add(prefab);
    collectPaths(components, paths);
  }
  return paths;
}

/** The paths of all `{ asset: path }` records in some data. */
export function collectPaths(value: unknown, paths = new Set<string>()): Set<string> {
  if (typeof value !== "object" || value === null) return paths;
  const { asset } = value as { asset?: unknown };
  if (typeof asset === "string") paths.add(asset);
  else for (const part of Object.values(value)) collectPaths(part, paths);
  return paths;
}

/** What a node was made from, so that a copy of it can be made. */
interface Origin {
  data: NodeData;
  prefab: Prefab;
  path: string;
  tree: Tree;
}

/** Whether something of the node's prefab was lost on the way. Such a node isn't worth keeping. */
export const hasHoles = (node: Node): boolean => (node.origin as Origin | undefined)?.prefab.hasHoles ?? false;

/** Nodes that were built together, and where in the prefab they begin. A copied part also knows the tree it was copied from. */
interface Tree {
  root: Node | undefined;
  readonly path: string;
  readonly outer: Tree | undefined;
}

/** A new, detached tree from a prefab, or from the data that a node was made from. */
export function instantiate(source: Prefab | Node): Node {
  if (source instanceof Prefab) return build(source.data, source);
  const origin = source.origin as Origin | undefined;
  if (!origin) throw new Error(`instantiate: ${source.name} was not made from a prefab`);
  return build(origin.data, origin.prefab, origin.path, origin.tree);
}

function build(data: NodeData, prefab: Prefab, path = "", outer?: Tree): Node {
  const links: Link[] = [];
  const tree: Tree = { root: undefined, path, outer };
  const root = buildNode(data, prefab, path, tree, links);
  for (const { holder, key, path: linked, component } of links) {
    const node = find(tree, linked);
    holder[key] = component ? (node?.getComponent(component) ?? null) : node;
  }
  return root;
}

/** A copied part leads to its own nodes, and to those around its original for all that lies outside of it. */
function find(tree: Tree | undefined, path: string): Node | null {
  if (!tree?.root) return null;
  if (path === tree.path) return tree.root;
  if (tree.path === "") return tree.root.getChildByPath(path);
  const inside = path.startsWith(`${tree.path}/`);
  return inside ? tree.root.getChildByPath(path.slice(tree.path.length + 1)) : find(tree.outer, path);
}

interface Link {
  holder: Record<string, unknown>;
  key: string;
  path: string;
  component: string | undefined;
}

function buildNode(data: NodeData, prefab: Prefab, path: string, tree: Tree, links: Link[]): Node {
  const nested = data.prefab === undefined ? undefined : prefab.assets.get(data.prefab);
  const node = nested instanceof Prefab ? build(nested.data, nested) : new Node();
  node.name = data.name;
  tree.root ??= node;
  node.origin = { data, prefab, path, tree } satisfies Origin;
  if (data.position) node.setPosition(data.position[0], data.position[1], data.position[2]);
  if (data.scale) node.setScale(data.scale[0], data.scale[1]);
  if (data.angle) node.angle = data.angle;
  if (data.size || data.anchor) {
    const transform = node.transform ?? node.placeComponent<UITransform>(UITransform);
    if (data.size) transform.setSize(data.size[0], data.size[1]);
    if (data.anchor) transform.setAnchor(data.anchor[0], data.anchor[1]);
  }
  for (const component of data.components ?? []) buildComponent(node, component, prefab, links);
  for (const child of data.children ?? []) {
    node.addChild(buildNode(child, prefab, path ? `${path}/${child.name}` : child.name, tree, links));
  }
  if (data.active === false) node.active = false;
  return node;
}

function buildComponent(node: Node, data: ComponentData, prefab: Prefab, links: Link[]): void {
  const component = node.placeComponent(data.type);
  const fields = component as unknown as Record<string, unknown>;
  for (const key in data) {
    if (key === "type") continue;
    if (key === "enabled") {
      component.enabled = data.enabled !== false;
      continue;
    }
    const stored = `_${key}`;
    read(fields, stored in fields ? stored : key, data[key], prefab, links);
  }
  component.onFilled();
}

/** Puts a value of the data into its field; lists and records are copied, since each node has its own. */
function read(holder: Record<string, unknown>, key: string, value: unknown, prefab: Prefab, links: Link[]): void {
  if (typeof value !== "object" || value === null) {
    holder[key] = value;
    return;
  }
  const { asset, node, color, component } = value as Record<string, unknown>;
  if (typeof asset === "string") holder[key] = prefab.assets.get(asset) ?? null;
  else if (typeof color === "string") holder[key] = Color.hex(color);
  else if (typeof node === "string")
    links.push({ holder, key, path: node, component: component as string | undefined });
  else {
    const copy = (Array.isArray(value) ? [] : {}) as Record<string, unknown>;
    holder[key] = copy;
    for (const part in value) read(copy, part, (value as Record<string, unknown>)[part], prefab, links);
  }
}

registerComponents(UITransform);
