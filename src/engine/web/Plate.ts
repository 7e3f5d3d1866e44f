import type { Rect } from "../base/math.ts";
import type { ClipCommand, DrawCommand, PictureCommand, UnclipCommand } from "../draw/commands.ts";
import { Surface } from "../draw/Surface.ts";
import { type Edges, type Lens, within } from "./Lens.ts";
import { opaqueBox } from "./opaque.ts";
import { boundsOf } from "./pathOf.ts";
import type { Placed, Tiles } from "./Tiles.ts";
import { extentOf } from "./textBitmaps.ts";
import { WebPicture } from "./WebPicture.ts";

/** Pixels along each side: what covers less isn't worth a look at its pixels. */
const LEAST_SOLID = 128;
/** Of a pixel. */
const HAIR = 0.01;

type Drawn = Exclude<DrawCommand, UnclipCommand>;

let lastId = 0;

/** What a plate knows of a command: where it shows, and all that may change in it. For anything else its owner makes a new one. */
export class Entry implements Placed {
  readonly id = ++lastId;
  left = 0;
  top = 0;
  right = 0;
  bottom = 0;
  order = 0;
  frame = 0;
  /** Not as it was in the frame before. */
  isChanged = true;
  /** The frame of its last change. */
  changedAt = 0;
  /** The clip around it. */
  clip: Entry | undefined = undefined;
  /** Of a clip: it is an upright rectangle, of these very edges. */
  isBox = false;
  /** Of a clip: so are all around it. */
  isBoxed = false;
  /** Of a camera's picture: what is drawn in its place. */
  film: Plate | undefined = undefined;
  /** Nothing shines through between these. */
  solid: Edges | undefined = undefined;
  private a = 0;
  private b = 0;
  private c = 0;
  private d = 0;
  private tx = 0;
  private ty = 0;
  private alpha = 0;
  private more = 0;
  private look: unknown = undefined;

  constructor(readonly command: Drawn) {}

  /** Whether it is a picture at rest through which nothing shines, with no clip around it. */
  get isGround(): boolean {
    return this.solid !== undefined && this.clip?.clip === undefined && !this.note(false);
  }

  /** Answers whether the command has changed, and remembers it as it is now. */
  note(remembers = true): boolean {
    const { command } = this;
    switch (command.kind) {
      case "picture":
        return this.compare(command, command.alpha, command.shift ?? 0, command.color, remembers);
      case "text":
        return this.compare(command, command.alpha, 0, command.pieces, remembers);
      case "shape":
        return this.compare(command, command.alpha, command.path.length, command.path, remembers);
      case "clip":
        return this.compare(command, command.inverted ? 1 : 0, command.path.length, command.path, remembers);
    }
  }

  private compare({ matrix: m }: Drawn, alpha: number, more: number, look: unknown, remembers: boolean): boolean {
    const isPlaced = this.a === m.a && this.b === m.b && this.c === m.c && this.d === m.d;
    const isSame = this.alpha === alpha && this.more === more && this.look === look;
    if (isPlaced && isSame && this.tx === m.tx && this.ty === m.ty) return false;
    if (!remembers) return true;
    this.a = m.a;
    this.b = m.b;
    this.c = m.c;
    this.d = m.d;
    this.tx = m.tx;
    this.ty = m.ty;
    this.alpha = alpha;
    this.more = more;
    this.look = look;
    return true;
  }
}

/**
 * How a camera's picture gets into a list: as the camera's own list, which is drawn in its place, or as a texture, of which is
 * told whether it has been painted anew.
 */
export type Film = { readonly plate: Plate; readonly commands: readonly DrawCommand[] } | boolean;

/** A draw list as a lens shows it. It tells the tiles what differs from the frame before. */
export class Plate<L extends Lens = Lens> {
  /** Bottom to top; undefined where a clip ends. */
  entries: (Entry | undefined)[] = [];
  private before: (Entry | undefined)[] = [];
  private readonly known = new Map<DrawCommand, Entry>();
  frame = 0;

  constructor(readonly lens: L) {}

  /** Takes the list of a frame, which goes on from this place in its order. Answers the last place that it has taken. */
  take(
    commands: readonly DrawCommand[],
    tiles: Tiles,
    around: Entry,
    filmOf: (command: PictureCommand) => Film,
    from = 0,
  ): number {
    const { lens, known, entries: before, before: entries } = this;
    const frame = ++this.frame;
    let order = from;
    let highest = 0;
    let clip = around;
    for (let i = 0; i < commands.length; i++) {
      const command = commands[i]!;
      if (command.kind === "unclip") {
        entries[i] = undefined;
        clip = clip.clip!;
        continue;
      }
      let entry = before[i];
      if (entry?.command !== command) entry = known.get(command);
      const isKnown = entry !== undefined && entry.frame === frame - 1;
      if (!entry || !isKnown) known.set(command, (entry = new Entry(command)));
      entries[i] = entry;
      entry.frame = frame;
      const film = command.kind === "picture" && command.picture instanceof Surface && filmOf(command);
      const plate = film && film !== true ? film.plate : undefined;
      const isMoved = entry.note() || lens.changed || entry.clip !== clip || clip.isChanged || entry.film !== plate;
      // What has changed its place in the order counts as changed, too.
      entry.isChanged = !isKnown || isMoved || film === true || entry.order < highest;
      highest = Math.max(highest, entry.order);
      if (entry.isChanged) {
        entry.changedAt = frame;
        if (isKnown && command.kind !== "clip") tiles.leave(entry);
        entry.clip = clip;
        entry.film = plate;
        this.place(entry, clip);
        if (command.kind !== "clip") tiles.arrive(entry);
      }
      if (film && film !== true) order = film.plate.take(film.commands, tiles, entry, filmOf, order);
      entry.order = ++order;
      if (entry.solid) tiles.cover(entry.solid, order);
      if (command.kind === "clip") clip = entry;
    }
    entries.length = commands.length;
    for (let i = 0; i < before.length; i++) {
      const entry = before[i];
      if (!entry || entry.frame === frame) continue;
      if (entry.command.kind !== "clip") tiles.leave(entry);
      if (known.get(entry.command) === entry) known.delete(entry.command);
    }
    this.entries = entries;
    this.before = before;
    return order;
  }

  /** The place in a frame's list below which nothing can show: there lies what fills the sheet, as in the frame before. */
  groundOf(commands: readonly DrawCommand[]): number {
    const { width, height } = this.lens;
    for (let i = commands.length - 1; i > 0; i--) {
      const solid = this.known.get(commands[i]!)?.solid;
      if (!solid || solid.left > 0 || solid.top > 0 || solid.right < width || solid.bottom < height) continue;
      if (this.known.get(commands[i]!)!.isGround) return i;
    }
    return 0;
  }

  /** Whether another one is drawn in the place of a camera's picture. */
  shows(film: Plate): boolean {
    return this.entries.some((entry) => entry?.film === film);
  }

  private place(entry: Entry, clip: Entry): void {
    const { lens } = this;
    const { command } = entry;
    entry.solid = undefined;
    if (command.kind === "clip") return this.placeClip(entry, command, clip);
    const edges = lens.edgesOf(command.matrix, boxOf(command));
    if (entry.film) {
      Object.assign(entry, within(clip, edges), { isBox: true, isBoxed: clip.isBoxed });
      return;
    }
    // What rests is put on whole pixels, and smoothing reaches a little further.
    entry.left = Math.max(clip.left, Math.floor(edges.left) - 1);
    entry.top = Math.max(clip.top, Math.floor(edges.top) - 1);
    entry.right = Math.min(clip.right, Math.ceil(edges.right) + 1);
    entry.bottom = Math.min(clip.bottom, Math.ceil(edges.bottom) + 1);
    const isLarge = entry.right - entry.left >= LEAST_SOLID && entry.bottom - entry.top >= LEAST_SOLID;
    if (isLarge && clip.isBoxed && command.kind === "picture") entry.solid = this.solidPart(command, clip);
  }

  private placeClip(entry: Entry, { matrix, path, inverted }: ClipCommand, clip: Entry): void {
    const [only] = path;
    const isRect = !inverted && path.length === 1 && only?.step === "rect" && only.radius === 0;
    entry.isBox = isRect && matrix.b === 0 && matrix.c === 0;
    entry.isBoxed = entry.isBox && clip.isBoxed;
    const edges = inverted ? clip : this.lens.edgesOf(matrix, boundsOf(path));
    if (entry.isBox) Object.assign(entry, within(clip, edges));
    else {
      entry.left = Math.max(clip.left, Math.floor(edges.left));
      entry.top = Math.max(clip.top, Math.floor(edges.top));
      entry.right = Math.min(clip.right, Math.ceil(edges.right));
      entry.bottom = Math.min(clip.bottom, Math.ceil(edges.bottom));
    }
  }

  private solidPart(command: PictureCommand, clip: Edges): Edges | undefined {
    const { matrix, picture, alpha } = command;
    if (alpha < 1 || matrix.b !== 0 || matrix.c !== 0 || !(picture instanceof WebPicture)) return undefined;
    const box = opaqueBox(command, picture);
    if (!box) return undefined;
    const { left, top, right, bottom } = this.lens.edgesOf(matrix, box);
    return {
      left: Math.max(clip.left, Math.ceil(left - HAIR)),
      top: Math.max(clip.top, Math.ceil(top - HAIR)),
      right: Math.min(clip.right, Math.floor(right + HAIR)),
      bottom: Math.min(clip.bottom, Math.floor(bottom + HAIR)),
    };
  }
}

function boxOf(command: Exclude<Drawn, ClipCommand>): Rect {
  if (command.kind === "picture") return command.box;
  if (command.kind === "text") return extentOf(command.pieces).box;
  return boundsOf(command.path, command.strokeColor ? command.lineWidth / 2 : 0);
}
