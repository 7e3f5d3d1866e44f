/*
 * Answers the page's requests for content with JSON text, holding just what a stepped page is
 * given: sizes for pictures, a duration for sounds, base64 for bytes.
 */
import { contentOf } from "../../sandbox/content.ts";
import { faultOf } from "../../sandbox/pictures/faultOf.ts";
import type { Picture } from "../../sandbox/pictures/svg.ts";
import { output } from "../../src/engine/base/console.ts";
import type { AskForParcels, Parcel } from "../page/access.ts";

/**
 * Kept as long as the module lives, so a picture is checked once however many pages ask. A path
 * without content gives null, which counts as not yet packed and is looked up again.
 */
const packed = new Map<string, Parcel>();

/** The driver's side of the page's `ParcelSource`. */
export const askForParcels: AskForParcels = async (paths) =>
  JSON.stringify(paths.map((path) => packed.get(path) ?? packed.set(path, pack(path)).get(path)));

function pack(path: string): Parcel {
  const content = contentOf("resources", path);
  switch (content?.kind) {
    case "picture": {
      const { svg, width, height, slice } = content.picture as Picture;
      // A faulty drawing is logged, but its size is still answered.
      const fault = faultOf(svg);
      if (fault) output.error(`The drawing of ${path} is wrong: ${fault}`);
      // An image has whole pixels.
      return { kind: "picture", picture: { width: Math.round(width), height: Math.round(height), slice } };
    }
    case "sound":
      return { kind: "sound", sound: { duration: content.sound.duration } };
    case "bytes":
      return { kind: "bytes", base64: Buffer.from(content.bytes).toString("base64") };
    default:
      return content ?? null;
  }
}
