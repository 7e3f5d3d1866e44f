import type { Fill, PictureCommand } from "../../draw/commands.ts";
import type { BitmapPlan } from "../BitmapCache.ts";
import { bandsOf } from "../bands.ts";
import type { Pixels } from "../Pixels.ts";
import { rimOf } from "../sector.ts";
import type { WebPicture } from "../WebPicture.ts";
import { type Atlas, RIM, type Ticket } from "./Atlas.ts";
import type { Batch } from "./Batch.ts";
import type { Region } from "./GlTexture.ts";

/** Turns pictures into quads: one for most, one for each part of the sliced, tiled and filled ones. */
export class GlPictures {
  /** By how often the picture was halved. */
  private readonly tickets = new WeakMap<Pixels, Ticket[]>();
  /** Those of the commands that are no single quad; a rolling picture's change in every frame. */
  private readonly grids = new WeakMap<PictureCommand, ReturnType<typeof bandsOf>>();
  private readonly part: { -readonly [K in keyof Region]: Region[K] };

  constructor(
    private readonly batch: Batch,
    private readonly atlas: Atlas,
  ) {
    this.part = { texture: batch.blank, u: 0, v: 0, width: 0, height: 0 };
  }

  /** The picture for a place with so many pixels a unit. */
  regionOf({ pixels }: WebPicture, shown: number): Region {
    let tickets = this.tickets.get(pixels);
    if (!tickets) this.tickets.set(pixels, (tickets = []));
    const halvings = pixels.halvingsFor(shown);
    return this.atlas.regionOf((tickets[halvings] ??= { plan: planPixels(pixels, halvings), entry: undefined }));
  }

  /** The region holds the command's whole picture; the batch is in the command's coordinates and colour. */
  draw(command: PictureCommand, region: Region): void {
    const { picture, source, box, fill } = command;
    const { batch, part } = this;
    const perX = region.width / picture.width;
    const perY = region.height / picture.height;
    const u = region.u + source.x * perX;
    const v = region.v + source.y * perY;
    const top = box.y + box.height;
    part.texture = region.texture;
    if (fill?.kind === "radial" || !(command.slice || command.tiled || command.shift || fill)) {
      part.u = u;
      part.v = v;
      part.width = source.width * perX;
      part.height = source.height * perY;
      if (fill && Math.abs(fill.range) < 1) this.drawSector(command, fill);
      else batch.quad(part, box.x, top, box.width, box.height);
      return;
    }
    const [columns, rows] = command.shift ? bandsOf(command) : this.gridOf(command);
    for (const row of rows) {
      part.v = v + row.from * perY;
      part.height = row.size * perY;
      for (const column of columns) {
        part.u = u + column.from * perX;
        part.width = column.size * perX;
        batch.quad(part, box.x + column.to, top - row.to, column.toSize, row.toSize);
      }
    }
  }

  private gridOf(command: PictureCommand): ReturnType<typeof bandsOf> {
    let grid = this.grids.get(command);
    if (!grid) this.grids.set(command, (grid = bandsOf(command)));
    return grid;
  }

  /** A fan of triangles from the centre to the box's edge. */
  private drawSector({ box }: PictureCommand, fill: Fill): void {
    const { batch, part } = this;
    const [x, y] = [box.width * fill.centerX, box.height * fill.centerY];
    const corner = (dx: number, dy: number): void => {
      const u = part.u + ((x + dx) / box.width) * part.width;
      const v = part.v + (1 - (y + dy) / box.height) * part.height;
      batch.corner(box.x + x + dx, box.y + y + dy, u, v);
    };
    const rim = rimOf(box, fill);
    for (let i = 1; i < rim.length; i++) {
      batch.open(part.texture);
      corner(0, 0);
      corner(...rim[i - 1]!);
      corner(...rim[i]!);
      corner(0, 0);
    }
  }
}

function planPixels(pixels: Pixels, halvings: number): BitmapPlan {
  const { key, image } = pixels;
  const width = Math.ceil(pixels.width / 2 ** halvings);
  const height = Math.ceil(pixels.height / 2 ** halvings);
  const paint = (context: CanvasRenderingContext2D): void => {
    // The rim repeats the edge: a stretched picture mustn't fade out there.
    context.imageSmoothingEnabled = false;
    context.drawImage(image, -RIM, -RIM, width + 2 * RIM, height + 2 * RIM);
    context.imageSmoothingEnabled = true;
    context.imageSmoothingQuality = "high";
    context.clearRect(0, 0, width, height);
    context.drawImage(image, 0, 0, width, height);
  };
  return { key: `${key}/${halvings}`, width, height, paint };
}
