import type { ComponentData } from "../../../src/engine/assets/Prefab.ts";
import type { PieceName } from "../../pictures/pieces.ts";
import { space } from "../../theme/theme.ts";
import { box, type FlowOptions, piece } from "./boxes.ts";
import { component, linkTo, type Part, type Place, part, type Sides } from "./part.ts";
import type { PrefabReference } from "./prefab.ts";

export interface ListOptions extends Place {
  /** What each row looks like: a prefab of its own, or a part whose fields belong to the list's view. */
  rows: PrefabReference | Part;
  columns?: number;
  gap?: number;
  gapY?: number;
  padding?: number | Sides;
  horizontal?: boolean;
  /** The sunken box around the list; "" leaves it out. */
  ground?: PieceName | "";
}

const sidesOf = (padding: number | Sides): Sides =>
  typeof padding === "number" ? [padding, padding, padding, padding] : padding;

/** A list that keeps only the visible rows alive, however many there are. */
export function list(options: ListOptions): Part {
  const { rows, columns = 1, gap = space.gap, horizontal = false, ground = "list" } = options;
  const template = "path" in rows ? nested(rows) : rows;
  template.place = { ...template.place, hidden: true };
  const fields = (content: Part, view: Part): ComponentData =>
    component("VirtualList", {
      content: linkTo(content),
      view: linkTo(view),
      template: linkTo(template),
      horizontal,
      vertical: !horizontal,
      columns,
      spacingX: gap,
      spacingY: options.gapY ?? gap,
      padding: [...sidesOf(options.padding ?? (ground ? [8, 10, 8, 10] : 0))],
    });
  return scrolling("VirtualList", options, ground, [template], horizontal, fields);
}

export interface ScrollOptions extends FlowOptions {
  horizontal?: boolean;
}

/** Content that may be larger than its window. Its parts follow one another, as in a column or row. */
export function scroll(options: ScrollOptions, children: Part[]): Part {
  const { horizontal = false, ground, gap, padding } = options;
  const flow = { ...(gap !== undefined && { gap }), ...(padding !== undefined && { padding }), live: true };
  const inner = (horizontal ? box.row : box.column)({ ...flow, justify: "start" }, children);
  const layout = (content: Part, view: Part): ComponentData =>
    component("ScrollView", { content: linkTo(content), view: linkTo(view), horizontal, vertical: !horizontal });
  return scrolling("ScrollView", options, ground ?? "", [], horizontal, layout, inner);
}

function scrolling(
  name: string,
  options: Place,
  ground: PieceName | "",
  children: Part[],
  horizontal: boolean,
  fields: (content: Part, view: Part) => ComponentData,
  content: Part = part("Content", {}, [], children),
): Part {
  content.name = "Content";
  content.anchor = horizontal ? [0, 0.5] : [0.5, 1];
  content.place = horizontal ? { left: 0, top: 0, bottom: 0 } : { top: 0, left: 0, right: 0 };
  // Without rows there is nothing to measure: the list gives its content a length when it has some.
  if (!content.flow) Object.assign(content.place, horizontal ? { w: 0 } : { h: 0 });
  const edge = ground ? 3 : 0;
  const view = part(
    "View",
    { left: edge, right: edge, top: edge, bottom: edge },
    [component("Mask", { radius: ground ? 10 : 0 })],
    [content],
  );
  const back = ground ? [piece(ground, { fill: true })] : [];
  return part(name, options, [fields(content, view)], [...back, view]);
}

/** A prefab inside another one. The mark at the end of its name keeps the outer view out of it. */
export function nested({ path, name, size }: PrefabReference, options: Place = {}): Part {
  return part(`${name}#`, options, [], [], { prefab: path, natural: size });
}
