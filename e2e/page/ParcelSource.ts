import { type AssetContent, type AssetSource, LackingError } from "../../src/engine/assets/AssetSource.ts";
import { HttpSource } from "../../src/engine/web/HttpSource.ts";
import { WebPicture } from "../../src/engine/web/WebPicture.ts";
import { decodeBase64 } from "../../src/framework/storage/base64.ts";
import type { AskForParcels, Parcel } from "./access.ts";

/** The driver puts it there. */
declare const askForParcels: AskForParcels;

type Done = Parameters<AssetSource["load"]>[2];

/** Gets its pixels only when it is about to be painted. */
class LazyPicture extends WebPicture {
  override wake(): undefined {}
}

/**
 * Content for a stepped page, which would spend most of its time on hundreds of requests and on drawings that nobody looks at.
 * All that a frame asks for comes from the driver in one go, and of a picture only its size, until it is about to be painted.
 */
export class ParcelSource extends HttpSource {
  private readonly waiting: { path: string; done: Done }[] = [];

  constructor() {
    super("assets", () => Promise.reject(new Error("A stepped page is silent")));
  }

  override load(_bundle: string, path: string, done: Done): void {
    if (this.waiting.push({ path, done }) === 1) queueMicrotask(() => void this.send());
  }

  /** Its files come in parcels. */
  override loadPack(_bundle: string, _path: string, done: (error: Error | undefined) => void): void {
    done(undefined);
  }

  private async send(): Promise<void> {
    const asked = this.waiting.splice(0);
    const parcels = JSON.parse(await askForParcels(asked.map(({ path }) => path))) as Parcel[];
    for (const [index, { path, done }] of asked.entries()) {
      const parcel = parcels[index];
      if (parcel) done(undefined, this.unpack(path, parcel));
      else done(new LackingError("nothing lies there"));
    }
  }

  private unpack(path: string, parcel: NonNullable<Parcel>): AssetContent {
    if (parcel.kind === "bytes") return { kind: "bytes", bytes: decodeBase64(parcel.base64) };
    if (parcel.kind !== "picture") return parcel;
    const { width, height, slice } = parcel.picture;
    const read = async (): Promise<string> => (await fetch(`assets/resources/${path}`)).text();
    const picture = new LazyPicture(width, height, { read });
    picture.slice = slice;
    return { kind: "picture", picture };
  }
}
