import type { AssetContent, AssetSource } from "../../src/engine/assets/AssetSource.ts";
import type { DrawCommand, Picture } from "../../src/engine/draw/commands.ts";
import { Surface } from "../../src/engine/draw/Surface.ts";
import { HttpSource } from "../../src/engine/web/HttpSource.ts";
import { WebPicture } from "../../src/engine/web/WebPicture.ts";
import { decodeBase64 } from "../../src/framework/storage/base64.ts";
import type { AskForParcels, Parcel } from "./access.ts";

/** The driver puts it there. */
declare const askForParcels: AskForParcels;

type Done = Parameters<AssetSource["load"]>[2];

/**
 * Content for a stepped page, which would spend most of its time on hundreds of requests and on drawings that nobody looks at.
 * All that a frame asks for comes from the driver in one go, and of a picture only its size, until it is about to be painted.
 */
export class ParcelSource extends HttpSource {
  private readonly waiting: { path: string; done: Done }[] = [];
  private readonly blank = document.createElement("canvas");
  /** The pictures without pixels, and their paths. */
  private readonly empty = new Map<Picture, string>();

  constructor() {
    super("assets", () => Promise.reject(new Error("A stepped page is silent")));
  }

  override load(_bundle: string, path: string, done: Done): void {
    if (this.waiting.push({ path, done }) === 1) queueMicrotask(() => void this.send());
  }

  /** Gives their pixels to the pictures that these commands show, also through a camera. */
  async fill(commands: readonly DrawCommand[]): Promise<void> {
    const fills = commands.map((command) => {
      if (command.kind !== "picture") return undefined;
      const { picture } = command;
      return picture instanceof Surface ? this.fill(picture.commands) : this.fillPicture(picture);
    });
    await Promise.all(fills);
  }

  private async fillPicture(picture: Picture): Promise<void> {
    const path = this.empty.get(picture);
    if (path === undefined) return;
    this.empty.delete(picture);
    const content = await new Promise<AssetContent | undefined>((done) =>
      super.load("resources", path, (_error, found) => done(found)),
    );
    if (content?.kind !== "picture") throw new Error(`The browser can't draw ${path}`);
    Object.assign(picture, content.picture);
  }

  private async send(): Promise<void> {
    const asked = this.waiting.splice(0);
    const parcels = JSON.parse(await askForParcels(asked.map(({ path }) => path))) as Parcel[];
    for (const [index, { path, done }] of asked.entries()) {
      const parcel = parcels[index];
      if (parcel) done(undefined, this.unpack(path, parcel));
      else done(new Error("nothing lies there"));
    }
  }

  private unpack(path: string, parcel: NonNullable<Parcel>): AssetContent {
    if (parcel.kind === "bytes") return { kind: "bytes", bytes: decodeBase64(parcel.base64) };
    if (parcel.kind !== "picture") return parcel;
    const picture = new WebPicture(parcel.picture.width, parcel.picture.height, this.blank);
    picture.slice = parcel.picture.slice;
    this.empty.set(picture, path);
    return { kind: "picture", picture };
  }
}
