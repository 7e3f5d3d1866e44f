/*
 * Computes sizes from the inside out and places from the outside in. A size comes from measure,
 * which asks the children when a part has neither a given nor a natural one; arrange then takes
 * the settled size of a part and places its direct children, and exportNode repeats that level by
 * level. Children with a coordinate of their own are pinned, the others follow the row, column or
 * grid. Nothing is kept between calls, so the results depend on the parts alone.
 */
import type { Flow, Part, Place } from "./part.ts";

/** A part's place in its container, counted from the container's upper left corner. */
export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** The size that a part takes when nobody stretches it. */
export function measure(part: Part): [width: number, height: number] {
  const { w, h } = part.place;
  if (w !== undefined && h !== undefined) return [w, h];
  // A given w or h wins over the natural size, and that over the content. One given side is enough
  // to replace that side alone.
  const [width, height] = part.natural ?? measureContent(part);
  return [w ?? width, h ?? height];
}

function measureContent({ flow, children }: Part): [number, number] {
  // In a flow, pinned children don't add to the size. Without a flow all children count, by their
  // size and not by how far they are moved.
  const sizes = children.filter((child) => !flow || inFlow(child)).map(measure);
  const widths = sizes.map(([width]) => width);
  const heights = sizes.map(([, height]) => height);
  // The 0 matters for an empty container, since Math.max of nothing is -Infinity.
  if (!flow) return [Math.max(0, ...widths), Math.max(0, ...heights)];
  const [left, top, right, bottom] = flow.padding;
  const sum = (values: number[]): number =>
    values.reduce((total, value) => total + value, 0) + flow.gap * Math.max(0, values.length - 1);
  if (flow.direction === "row") return [left + sum(widths) + right, top + Math.max(0, ...heights) + bottom];
  if (flow.direction === "column") return [left + Math.max(0, ...widths) + right, top + sum(heights) + bottom];
  // Nine slots of 88 in 6 columns, with gap 10 and padding 12, take 2 rows: 12 + 528 + 50 + 12 =
  // 602 wide and 12 + 176 + 10 + 12 = 210 high. With columns 0 all cells count as one row. The
  // Math.max below keeps an empty grid from dividing 0 by 0.
  const columns = Math.min(flow.columns || sizes.length, sizes.length);
  const rows = Math.ceil(sizes.length / Math.max(1, columns));
  const cell = [Math.max(0, ...widths), Math.max(0, ...heights)] as const;
  return [
    left + columns * cell[0] + Math.max(0, columns - 1) * flow.gap + right,
    top + rows * cell[1] + Math.max(0, rows - 1) * flow.gap + bottom,
  ];
}

/** The places of a part's children once its own size is settled. */
export function arrange(part: Part, width: number, height: number): Map<Part, Box> {
  const boxes = new Map<Part, Box>();
  const { flow } = part;
  const following = flow ? part.children.filter(inFlow) : [];
  for (const child of part.children) if (!following.includes(child)) boxes.set(child, pin(child, width, height));
  // The functions below need at least one part: the largest cell of an empty grid would be
  // -Infinity.
  if (!flow || following.length === 0) return boxes;
  if (flow.direction === "grid") arrangeGrid(flow, following, width, height, boxes);
  else arrangeLine(flow, following, width, height, boxes);
  return boxes;
}

/**
 * One coordinate is enough to leave the flow, even a 0, while w, h and grow don't count.
 */
export const inFlow = ({ place }: Part): boolean =>
  (["x", "y", "left", "right", "top", "bottom"] satisfies (keyof Place)[]).every((key) => place[key] === undefined);

function pin(part: Part, width: number, height: number): Box {
  const { left, right, top, bottom, x = 0, y = 0 } = part.place;
  const [w, h] = measure(part);
  const [at, size] = pinAxis(left, right, w, width, x);
  // y is negated because places count it upwards and boxes downwards: an icon with y 3 gets a top
  // that is 3 smaller.
  const [atTop, sizeDown] = pinAxis(top, bottom, h, height, -y);
  return { left: at, width: size, top: atTop, height: sizeDown };
}

function pinAxis(
  near: number | undefined,
  far: number | undefined,
  size: number,
  room: number,
  offset: number,
): [number, number] {
  // Two edges stretch the part and override its size: 8 and 8 in a room of 200 give 184. With one
  // edge or two the offset is ignored. A negative edge reaches outside: right -5 for a size of 20
  // in 100 starts at 85 and ends at 105.
  if (near !== undefined && far !== undefined) return [near, room - near - far];
  if (near !== undefined) return [near, size];
  if (far !== undefined) return [room - far - size, size];
  return [(room - size) / 2 + offset, size];
}

/**
 * The share of the free room that goes before the content. "between" has no entry, so it must be
 * handled before looking here.
 */
const factor = { start: 0, center: 0.5, end: 1 };

function arrangeLine(flow: Flow, parts: Part[], width: number, height: number, boxes: Map<Part, Box>): void {
  const [left, top, right, bottom] = flow.padding;
  const isRow = flow.direction === "row";
  const room = isRow ? width - left - right : height - top - bottom;
  const across = isRow ? height - top - bottom : width - left - right;
  const sizes = parts.map((part) => {
    const [w, h] = measure(part);
    return { along: isRow ? w : h, across: stretches(part, isRow) ? across : isRow ? h : w };
  });
  const growing = parts.filter((part) => part.place.grow).length;
  // Three parts of 60 with gap 10 in a room of 300 leave 100. One growing part takes it all and
  // becomes 160; "between" adds 50 to each gap; "center" starts 50 further in. When the parts need
  // more than the room, this is negative: growing parts shrink, and centred ones reach over both
  // ends alike.
  const free = room - flow.gap * (parts.length - 1) - sizes.reduce((sum, { along }) => sum + along, 0);
  const extra = growing > 0 ? free / growing : 0;
  const between = flow.justify === "between" && growing === 0 && parts.length > 1 ? free / (parts.length - 1) : 0;
  let at = isRow ? left : top;
  if (growing === 0 && flow.justify !== "between") at += free * factor[flow.justify];
  parts.forEach((part, index) => {
    const size = sizes[index]!;
    const along = size.along + (part.place.grow ? extra : 0);
    const side = (isRow ? top : left) + (across - size.across) * factor[flow.align];
    boxes.set(
      part,
      isRow
        ? { left: at, top: side, width: along, height: size.across }
        : { left: side, top: at, width: size.across, height: along },
    );
    at += along + flow.gap + between;
  });
}

/** Containers without a size of their own take the whole breadth; texts, pictures and buttons keep theirs. */
export const stretches = (part: Part, isRow: boolean): boolean =>
  !part.natural && part.place[isRow ? "h" : "w"] === undefined;

function arrangeGrid(flow: Flow, parts: Part[], width: number, height: number, boxes: Map<Part, Box>): void {
  const [left, top, right, bottom] = flow.padding;
  const sizes = parts.map(measure);
  const cellWidth = Math.max(...sizes.map(([w]) => w));
  const cellHeight = Math.max(...sizes.map(([, h]) => h));
  // The gap is added to the width because the last column has none after it: cells of 90 with gap
  // 10 in 300 give 310 / 100, so 3 columns. At least one column remains in a narrow room, and
  // there are never more than parts, so that a short row is still justified as a whole.
  const columns = Math.min(
    flow.columns || Math.max(1, Math.floor((width - left - right + flow.gap) / (cellWidth + flow.gap))),
    parts.length,
  );
  const rows = Math.ceil(parts.length / columns);
  const free = width - left - right - columns * cellWidth - (columns - 1) * flow.gap;
  const freeDown = height - top - bottom - rows * cellHeight - (rows - 1) * flow.gap;
  const startLeft = left + free * (flow.justify === "between" ? 0 : factor[flow.justify]);
  // Rows that are too high for the room start at the top and run out below, whatever the
  // alignment.
  const startTop = top + Math.max(0, freeDown) * factor[flow.align];
  parts.forEach((part, index) => {
    // Fills row by row: with 6 columns, index 7 lies in the second column of the second row. A
    // part keeps its own size in the middle of its cell, and grow has no effect here.
    const [w, h] = sizes[index]!;
    boxes.set(part, {
      left: startLeft + (index % columns) * (cellWidth + flow.gap) + (cellWidth - w) / 2,
      top: startTop + Math.floor(index / columns) * (cellHeight + flow.gap) + (cellHeight - h) / 2,
      width: w,
      height: h,
    });
  });
}
