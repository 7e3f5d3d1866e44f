import { accessSync, constants } from "node:fs";
import { delimiter, join } from "node:path";

const NAMES = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome"];

/** Pages of the browser's own that it would load unseen, for a quarter of all the time that a short run takes. */
const UNUSED = [
  "WebUIOmniboxPopup",
  "WebUIOmniboxAimPopup",
  "PreloadTopChromeWebUI",
  "SpareRendererForSitePerProcess",
  "PaintHolding",
  "Translate",
  "MediaRouter",
  "OptimizationHints",
];

/** The path of a Chromium: the one that CHROMIUM names, else the first on PATH. */
export function findBrowser() {
  const candidates = process.env.CHROMIUM
    ? [process.env.CHROMIUM]
    : (process.env.PATH ?? "").split(delimiter).flatMap((folder) => NAMES.map((name) => join(folder, name)));
  return candidates.find((file) => {
    try {
      accessSync(file, constants.X_OK);
      return true;
    } catch {
      return false;
    }
  });
}

/** WebGL played by the processor, so that it is there on every machine; pages and 2D canvases stay off it. */
const SOFTWARE_WEBGL = ["--use-angle=swiftshader", "--enable-unsafe-swiftshader", "--disable-accelerated-2d-canvas"];

/**
 * Without a graphics process and its software renderer, a page costs a fraction of the time. With WebGL the page itself is put
 * together apart from it: quicker over all, but the main thread copies the canvas in every frame, which `composes` spares it, as
 * a graphics chip does.
 */
export const launchOptions = ({ webGl = false, composes = false } = {}) => ({
  executablePath: findBrowser(),
  args: [
    "--no-sandbox",
    "--mute-audio",
    `--disable-features=${UNUSED}`,
    ...(webGl ? SOFTWARE_WEBGL : ["--disable-gpu"]),
    ...(webGl && !composes ? ["--disable-gpu-compositing"] : []),
  ],
});
