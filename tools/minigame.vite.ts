import { fileURLToPath } from "node:url";
import { defineConfig } from "vite";
import { checkSettings } from "./settings.ts";

const root = fileURLToPath(new URL("..", import.meta.url));
const page = `${root}src/platform/minigame/page.ts`;
/** What drawing and loading take from a web page. */
const pageNames = [
  "document",
  "Path2D",
  "performance",
  "fetch",
  "AbortController",
  "Blob",
  "URL",
  "Image",
  "createImageBitmap",
];

const { ASSET_ADDRESS = "", LOGIN_TYPE: type, LOGIN_CHANNEL: channel, LOGIN_VERSION: version } = process.env;
const { LOGIN_ADDRESS: address, SDK_SETTINGS } = process.env;
const login = { type: type || "PLV", channel, version, union: address, miniGame: address };

/** The mini-game platform starts one script, and has neither a page nor code made from texts. */
export default defineConfig({
  root,
  plugins: [checkSettings("miniGame")],
  publicDir: `${root}src/platform/minigame/package`,
  define: {
    __ASSET_ADDRESS__: JSON.stringify(ASSET_ADDRESS),
    // An empty setting counts as none.
    __LOGIN_SETTINGS__: JSON.stringify(login, (_name, value: unknown) => value || undefined),
    __SDK_SETTINGS__: SDK_SETTINGS || "{}",
  },
  build: {
    outDir: "dist/minigame",
    emptyOutDir: true,
    target: ["chrome98", "firefox104", "safari15.4"],
    // The platform takes packages of up to 4 MB.
    chunkSizeWarningLimit: 4000,
    rolldownOptions: {
      input: `${root}src/minigame.ts`,
      transform: { inject: Object.fromEntries(pageNames.map((name) => [name, [page, name]])) },
      output: { format: "iife", entryFileNames: "game.js", keepNames: true, codeSplitting: false },
    },
  },
});
