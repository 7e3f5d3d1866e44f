/**
 * Figures in parts, for skeletons. Every part is a picture of its own with the point that it turns about; places count
 * from the figure's ground point, y upwards. Parts come bottom layer first.
 */
import { burst, creature, type DrawnPart, hero, mushroom, snail, treasureBox } from "./figures/parts.ts";
import { ink } from "./palette.ts";
import { silhouette } from "./silhouette.ts";
import { moved, outlined, type Picture, svg } from "./svg.ts";

export interface FigurePart {
  name: string;
  path: string;
  width: number;
  height: number;
  /** The turning point as a share of the part's size, counted from its lower left corner. */
  pivotX: number;
  pivotY: number;
  /** Where the turning point sits when the figure stands still. */
  x: number;
  y: number;
  order: number;
  /** The part whose movements this one follows. An outline follows its own part exactly. */
  parent?: string;
}

export interface DrawnFigure {
  ground: readonly [x: number, y: number];
  /** One ink line round the whole figure instead of one round each part: its outlines lie below all parts. */
  sharedOutline?: boolean;
  parts: Record<string, DrawnPart>;
}

const drawnFigures = {
  hero: { ground: [50, 110], sharedOutline: true, parts: hero },
  treasureBox: { ground: [100, 174], parts: treasureBox },
  snail: { ground: [50, 94], parts: snail },
  mushroom: { ground: [42, 100], parts: mushroom },
  burst: { ground: [60, 60], parts: burst },
} satisfies Record<string, DrawnFigure>;

export type FigureName = keyof typeof drawnFigures;

export const figures = Object.fromEntries(
  Object.entries<DrawnFigure>(drawnFigures).map(([name, figure]) => [name, partsOf(name, figure)]),
) as Record<FigureName, FigurePart[]>;

export function partsOf(figure: string, { ground, sharedOutline, parts }: DrawnFigure): FigurePart[] {
  const colours = Object.entries(parts).map(
    ([
      name,
      {
        box: [left, top, width, height],
        pivot: [x, y],
        parent,
      },
    ]) => ({
      name,
      path: `figure/${figure}/${name}`,
      width,
      height,
      pivotX: (x - left) / width,
      pivotY: 1 - (y - top) / height,
      x: x - ground[0],
      y: ground[1] - y,
      ...(parent && { parent }),
    }),
  );
  const outlines = sharedOutline ? colours.filter(({ name }) => !parts[name]!.plain) : [];
  return [
    ...outlines.map((part) => ({
      ...part,
      name: `${part.name}Outline`,
      path: `${part.path}Outline`,
      parent: part.name,
    })),
    ...colours,
  ].map((part, order) => ({ ...part, order }));
}

/** Drawn at twice their size, since windows show figures larger than the battle does. */
export function drawFigurePart(figure: string, name: string): Picture | undefined {
  const drawn = Object.hasOwn(drawnFigures, figure) ? drawnFigures[figure as FigureName] : { parts: creature(figure) };
  return drawPart(drawn, name);
}

export function drawPart({ parts = {}, sharedOutline }: Partial<DrawnFigure>, name: string): Picture | undefined {
  const partName = name.replace(/Outline$/, "");
  if (!Object.hasOwn(parts, partName)) return undefined;
  const { box, body, plain } = parts[partName]!;
  // A shared outline lies below the part itself.
  const whole = name !== partName ? silhouette(body, 3, ink) : plain || sharedOutline ? body : outlined(3, body);
  return svg(box[2] * 2, box[3] * 2, whole, box.join(" "));
}

/** The whole figure as one drawing in its own box, for portraits and places. */
export function wholeFigure(name: FigureName, without: readonly string[] = []): string {
  const { parts, sharedOutline }: DrawnFigure = drawnFigures[name];
  const shown = Object.entries(parts).filter(([part]) => !without.includes(part));
  if (sharedOutline) return outlined(3, shown.map(([, { body }]) => body).join(""));
  return moved(0, 0, shown.map(([, { body, plain }]) => (plain ? body : outlined(3, body))).join(""));
}

/** Left, top, width and height of everything that the figure shows. */
export function figureBox(name: FigureName): readonly [number, number, number, number] {
  const boxes = Object.values<DrawnPart>(drawnFigures[name].parts).map(({ box }) => box);
  const left = Math.min(...boxes.map((box) => box[0]));
  const top = Math.min(...boxes.map((box) => box[1]));
  const right = Math.max(...boxes.map((box) => box[0] + box[2]));
  const bottom = Math.max(...boxes.map((box) => box[1] + box[3]));
  return [left, top, right - left, bottom - top];
}
