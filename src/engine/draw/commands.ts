import type { Color } from "../base/Color.ts";
import type { Matrix, Rect } from "../base/math.ts";

/**
 * What a frame looks like: a flat list of commands, bottom to top. Back ends play it; nothing else knows how to draw.
 * Boxes and points are in the coordinates of the command's matrix, which maps them to the screen with y pointing up.
 * A command belongs to the component that draws it and is changed in place from frame to frame.
 */
export type DrawCommand = PictureCommand | TextCommand | ShapeCommand | ClipCommand | UnclipCommand;

/** Where those who draw put their commands. */
export interface DrawList {
  push(command: DrawCommand): void;
}

/** A picture as the host keeps it; the engine knows its size in design units. */
export interface Picture {
  readonly width: number;
  readonly height: number;
  /** The borders that keep their size when the picture is pulled out of its shape, if it has any. */
  readonly slice?: Slice;
  /** Where the host lets pixels go: brings them back before somebody shows the picture. Undefined when it has them. */
  wake?(): Promise<void> | undefined;
}

interface Placed {
  matrix: Matrix;
  /** 0 to 1, with the opacity of all ancestors and of the colour. */
  alpha: number;
}

export interface PictureCommand extends Placed {
  kind: "picture";
  picture: Picture;
  /** The used part of the picture, counted from its upper left corner. */
  source: Rect;
  box: Rect;
  /** Multiplied into the picture; its alpha is in `alpha` already. */
  color: Color;
  gray: boolean;
  /** Left, top, right and bottom borders of the source that keep their size while the middle stretches. */
  slice?: Slice;
  /** Repeats the source in its own size instead of stretching it. */
  tiled?: boolean;
  /** How far the picture has rolled to the left, 0 to 1 of its width; what leaves the box comes in on the right. */
  shift?: number;
  /** The part of the box that shows; all of it when absent. */
  fill?: Fill;
}

export type Slice = readonly [left: number, top: number, right: number, bottom: number];

export interface Fill {
  kind: "horizontal" | "vertical" | "radial";
  /** Where the shown part begins, 0 to 1: from the left, the bottom, or counter-clockwise from the right. */
  start: number;
  /** How much shows, -1 to 1; negative runs the other way. */
  range: number;
  /** Of a radial fill, within the box from 0 to 1. */
  centerX: number;
  centerY: number;
}

/** A change of the text puts a new list in the place of the old one: a back end may keep what it made of a list. */
export interface TextCommand extends Placed {
  kind: "text";
  pieces: readonly TextPiece[];
}

/** A run of text in one style on one line; x is its left end, y its baseline. */
export interface TextPiece {
  readonly text: string;
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly style: TextStyle;
}

export interface TextStyle {
  /** A list of font families as CSS writes it; "" leaves the choice to the host. */
  readonly font: string;
  readonly size: number;
  readonly bold: boolean;
  readonly italic: boolean;
  /** Its alpha comes on top of the command's. */
  readonly color: Color;
  readonly outlineColor: Color;
  /** Width of the line around the letters, on each side. */
  readonly outlineWidth: number;
  readonly underline: boolean;
}

export interface ShapeCommand extends Placed {
  kind: "shape";
  path: readonly PathStep[];
  fillColor?: Color;
  strokeColor?: Color;
  lineWidth: number;
}

export type PathStep =
  | { step: "move" | "line"; x: number; y: number }
  | { step: "curve"; x1: number; y1: number; x2: number; y2: number; x: number; y: number }
  | { step: "arc"; x: number; y: number; radius: number; from: number; to: number; clockwise: boolean }
  | { step: "rect"; x: number; y: number; width: number; height: number; radius: number }
  | { step: "close" };

/** What follows, up to its `unclip`, shows only inside the path, or only outside when inverted. */
export interface ClipCommand {
  kind: "clip";
  matrix: Matrix;
  path: readonly PathStep[];
  inverted: boolean;
}

export interface UnclipCommand {
  kind: "unclip";
}
