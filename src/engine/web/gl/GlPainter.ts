/*
 * Walks a plate's entries in order and turns those that aren't hidden into textured quads. Clips
 * and films open a level in the clips, which reaches the batch only when something is drawn inside
 * it. The batch then gets the command's matrix and tone, and last the quads with their region of a
 * texture. One batch serves the screen and the textures in turn, and its matrix and tone outlast a
 * command, so each kind of command sets both before its quads.
 */
import { Color } from "../../base/Color.ts";
import type { PictureCommand, ShapeCommand, TextCommand } from "../../draw/commands.ts";
import { Surface } from "../../draw/Surface.ts";
import { type Edges, isPlain, type Lens } from "../Lens.ts";
import { enlargement } from "../Pixels.ts";
import type { Plate } from "../Plate.ts";
import type { Tiles } from "../Tiles.ts";
import { extentOf } from "../textBitmaps.ts";
import { WebPicture } from "../WebPicture.ts";
import { Atlas } from "./Atlas.ts";
import { Batch } from "./Batch.ts";
import { GlClips } from "./GlClips.ts";
import { GlPictures } from "./GlPictures.ts";
import { GlShapes } from "./GlShapes.ts";
import { GlTexts } from "./GlTexts.ts";
import type { Region } from "./GlTexture.ts";
import { MOST_MASKS } from "./Program.ts";
import type { Stamp } from "./Stamp.ts";

/**
 * Turns draw lists into batches. Pictures stay long, texts and shapes come and go: each kind has pages of its own, so that a
 * chat never drives out the icons. Pages are made when they are needed; all of them would take 112 MB.
 */
export class GlPainter {
  private readonly batch: Batch;
  private readonly atlases: Record<"pictures" | "stamps" | "masks", Atlas>;
  private readonly pictures: GlPictures;
  private readonly texts = new GlTexts();
  private readonly shapes = new GlShapes();
  private readonly clips: GlClips;

  constructor(
    gl: WebGLRenderingContext,
    private readonly regionOf: (surface: Surface) => Region | undefined,
  ) {
    const batch = (this.batch = new Batch(gl));
    // At four bytes a pixel, a page of side 2048 takes 16 MB and one of 1024 takes 4 MB: six of
    // the first and four of the second make 112.
    this.atlases = {
      pictures: new Atlas(gl, batch, { side: 2048, pages: 4, largePixels: 12_000_000 }),
      stamps: new Atlas(gl, batch, { side: 2048, pages: 2, largePixels: 2_000_000 }),
      masks: new Atlas(gl, batch, { side: 1024, pages: MOST_MASKS, largePixels: 2_000_000 }),
    };
    this.pictures = new GlPictures(batch, this.atlases.pictures);
    this.clips = new GlClips(batch, this.shapes, this.atlases.masks);
  }

  paint(plate: Plate, tiles: Tiles, buffer: WebGLFramebuffer | null): void {
    const { batch, clips } = this;
    batch.begin(buffer, plate.lens);
    clips.begin(plate.lens);
    this.draw(plate, tiles, clips.seen);
    // The batch still holds the last quads. Left there, they would be drawn into whatever buffer
    // the next `begin` binds.
    batch.flush();
  }

  /** Ends a frame. */
  sweep(): void {
    const { pictures, stamps, masks } = this.atlases;
    pictures.sweep();
    stamps.sweep();
    masks.sweep();
  }

  private draw({ entries, lens }: Plate, tiles: Tiles, frame: Edges): void {
    const { clips } = this;
    for (const entry of entries) {
      // An empty entry ends the innermost clip. Clips are pushed without asking whether they are
      // hidden, so that this pop finds its own level.
      if (!entry) {
        clips.pop();
        continue;
      }
      const { command, film } = entry;
      if (command.kind === "clip") clips.push(entry, lens);
      else if (tiles.hides(entry, frame)) continue;
      else if (film) {
        clips.push(entry, lens);
        this.draw(film, tiles, frame);
        clips.pop();
      } else {
        clips.apply();
        if (command.kind === "picture") this.picture(command, lens);
        else if (command.kind === "text") this.text(command, lens);
        else this.shape(command, lens);
      }
    }
  }

  private picture(command: PictureCommand, lens: Lens): void {
    const { batch, pictures } = this;
    const { picture, matrix, box } = command;
    // Besides showing nothing, an empty box would make `drawSector` divide by zero.
    if (box.width <= 0 || box.height <= 0) return;
    batch.enter(lens, matrix);
    batch.tone(command.color, command.alpha, command.gray);
    const isKept = picture instanceof WebPicture;
    const region = isKept
      ? pictures.regionOf(picture, enlargement(command) * lens.scaleOf(matrix))
      : picture instanceof Surface && this.regionOf(picture);
    if (!region) return;
    const pixels = isKept ? picture.pixels : region.texture;
    if (!lens.copies(command, pixels)) return pictures.draw(command, region);
    const top = box.y + box.height;
    // Rounds the upper left corner: with a scale of 2, x = 10.3 falls on pixel 20.6, and the
    // matrix moves by 0.4 to reach 21.
    if (lens.rests(matrix)) batch.snap(box.x, top);
    // The size comes from the bitmap and not from the box: at a lens scale of 2, 64 pixels span 32
    // units, which an unscaled matrix turns into 64 pixels again.
    batch.quad(region, box.x, top, pixels.width / lens.scaleX, pixels.height / lens.scaleY);
  }

  private text(command: TextCommand, lens: Lens): void {
    const { batch, clips } = this;
    const { matrix, pieces, alpha } = command;
    const { long } = extentOf(pieces);
    const sharp = isPlain(matrix) && lens.rests(matrix);
    batch.tone(Color.white, alpha, false);
    for (const stamp of this.texts.stampsOf(command, lens)) {
      if (long && !lens.reaches(matrix, stamp, clips.seen)) continue;
      // Entered anew for each stamp, because `snap` shifts the matrix and the shifts would add up.
      batch.enter(lens, matrix);
      if (sharp) batch.snap(stamp.x, stamp.y + stamp.height);
      this.stamp(stamp);
    }
  }

  private shape(command: ShapeCommand, lens: Lens): void {
    const stamp = this.shapes.stampOf(command, lens);
    this.batch.enter(lens, command.matrix);
    this.batch.tone(Color.white, command.alpha, false);
    this.stamp(stamp);
  }

  private stamp({ ticket, x, y, width, height }: Stamp): void {
    // Units count upwards and `quad` wants the upper edge: a stamp at y = 10 of height 4 starts at
    // 14.
    this.batch.quad(this.atlases.stamps.regionOf(ticket), x, y + height, width, height);
  }
}
