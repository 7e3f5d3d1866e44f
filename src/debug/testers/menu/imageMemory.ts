/*
 * Estimates what the loaded pictures take up from width, height and 3 or 4 bytes per pixel, logs
 * the total and one line per picture, and tries to copy the same text. The returned message is the
 * same whether or not the copy throws.
 */
import { assetManager } from "../../../engine/assets/AssetManager.ts";
import { output } from "../../../engine/base/console.ts";
import { host } from "../../../platform/Host.ts";

const RULE = "------------------------";

const truncated = (value: number): number => Math.floor(value * 10_000) / 10_000;

/** Tells the console and the clipboard what the loaded pictures weigh, the largest first. */
export function getImageMemory(): string {
  const pictures = assetManager.pictures.sort((a, b) => b.width * b.height - a.width * a.height);
  const weights = pictures.map(({ address, width, height }) => {
    // A 1024 by 512 picture counts as 2M, or as 1.5M with "jpg" past the first character of its
    // address.
    const bytesPerPixel = address.indexOf("jpg") > 0 ? 3 : 4;
    return truncated((width * height * bytesPerPixel) / 1024 / 1024);
  });
  // The weights are already cut to four decimals, so the total can fall slightly short.
  const total = truncated(weights.reduce((sum, weight) => sum + weight, 0));
  const lines = pictures.map(({ address }, index) => `${address}....${weights[index]}M`);
  for (const line of [`Total Image Length:${lines.length}`, `Total Image Mem....${total}M`, ...lines])
    output.log(RULE + line);
  try {
    host.copyText([`Total Image Mem :${total}M`, ...lines].join("\n"));
  } catch {
    // The console has it.
  }
  return "See Console ! Or Information has been copied to the clipboard!!";
}
