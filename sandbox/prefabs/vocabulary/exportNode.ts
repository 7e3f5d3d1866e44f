/*
 * Turns a tree of parts into plain node data in two passes. The first, convert, walks down from
 * the root: it arranges the children of each part, gives them names and notes their paths in a map
 * that all calls share. The second, resolveLinks, replaces links by those paths. It has to wait
 * for the whole tree, since a component may link to a child that gets its path later than the
 * component is copied.
 */
import type { ComponentData, NodeData } from "../../../src/engine/assets/Prefab.ts";
import { arrange, type Box, inFlow, measure } from "./layout.ts";
import { anchorOf, holdPlace, isLive, layoutOf } from "./liveLayout.ts";
import { component, isLink, type Part } from "./part.ts";

interface Parent {
  part: Part;
  box: Box;
  anchor: Part["anchor"];
}

const centre = [0.5, 0.5] as const;

/** The plain data of a tree of parts: places are computed, and links are paths from the root. */
export function exportNode(root: Part): NodeData {
  const [width, height] = measure(root);
  const paths = new Map<Part, string>([[root, ""]]);
  const data = convert(root, { left: 0, top: 0, width, height }, paths);
  resolveLinks(data, paths);
  return data;
}

function convert(part: Part, box: Box, paths: Map<Part, string>, parent?: Parent): NodeData {
  const { place } = part;
  const anchor = anchorOf(part, parent?.part);
  // A copy, since components are added here and resolveLinks later replaces entries; the part
  // itself keeps its own list.
  const components = [...part.components];
  if (place.opacity !== undefined) components.push(component("UIOpacity", { opacity: place.opacity }));
  if (isLive(part)) components.push(layoutOf(part, parent?.part));
  if (parent && isLive(parent.part) && !inFlow(part)) components.push(holdPlace(part));
  const boxes = arrange(part, box.width, box.height);
  const names = new Set<string>();
  const children = part.children.map((child) => {
    const name = unusedName(child.name, names);
    const path = paths.get(part);
    // Must come before the child is converted, which reads its own path to build those of its
    // children. The root's path is empty, so its children get "Fill", not "/Fill".
    paths.set(child, path ? `${path}/${name}` : name);
    return { ...convert(child, boxes.get(child)!, paths, { part, box, anchor }), name };
  });
  return {
    name: part.name,
    ...(place.hidden && { active: false }),
    ...(parent && { position: positionOf(box, anchor ?? centre, parent) }),
    ...(place.scale !== undefined && { scale: [place.scale, place.scale] as const }),
    ...(place.mirrored && { scale: [-(place.scale ?? 1), place.scale ?? 1] as const }),
    ...(place.angle !== undefined && { angle: place.angle }),
    size: [round(box.width), round(box.height)],
    ...(anchor && { anchor }),
    ...(part.prefab !== undefined && { prefab: part.prefab }),
    ...(components.length > 0 && { components }),
    ...(children.length > 0 && { children }),
  };
}

/**
 * Boxes count from the upper left corner downwards, nodes from the parent's anchor upwards. A fill
 * of 98 by 16 at left 2, top 2 in a bar of 200 by 20, anchored at [0, 0.5], gets x = 2 - 100 = -98
 * and y = 2 + 8 - 10 = 0.
 */
function positionOf(box: Box, anchor: readonly [number, number], parent: Parent): [number, number] {
  const [parentX, parentY] = parent.anchor ?? centre;
  const x = box.left + box.width * anchor[0] - parent.box.width * parentX;
  const bottom = parent.box.height - box.top - box.height;
  return [round(x), round(bottom + box.height * anchor[1] - parent.box.height * parentY)];
}

const round = (value: number): number => Math.round(value * 10) / 10;

/** Parts without a name of their own are told apart by a number, since links lead along names. */
function unusedName(wanted: string, names: Set<string>): string {
  // Three siblings called Button become Button, Button2 and Button3. Names with @ or _Label stay
  // as wanted, even when a sibling has the same.
  let name = wanted;
  if (!/@|_Label/.test(wanted)) for (let count = 2; names.has(name); count++) name = `${wanted}${count}`;
  names.add(name);
  return name;
}

function resolveLinks(data: NodeData, paths: ReadonlyMap<Part, string>): void {
  const resolve = (value: unknown): unknown => {
    if (typeof value !== "object" || value === null) return value;
    // Has to come before the general walk: a button links to its own part, and walking into that
    // would never end.
    if (isLink(value)) {
      const node = paths.get(value.of);
      // Compared with undefined because the empty path of the root is a valid target.
      if (node === undefined) throw new Error(`${data.name} is linked to "${value.of.name}", which lies elsewhere`);
      return value.component ? { node, component: value.component } : { node };
    }
    if (Array.isArray(value)) return value.map(resolve);
    return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, resolve(inner)]));
  };
  const components = data.components as ComponentData[] | undefined;
  components?.forEach((entry, index) => {
    components[index] = resolve(entry) as ComponentData;
  });
  for (const child of data.children ?? []) resolveLinks(child, paths);
}
