// The two builds for the tour and the flows: the test page, and the script that drives it. Both hold the client and the
// sandbox's game server. Players get neither.
import { createRequire } from "node:module";
import { fileURLToPath } from "node:url";
import { build } from "vite";
import { apart } from "./apart.mjs";

export const root = fileURLToPath(new URL("..", import.meta.url));

const NODE = "\0absent:";

const replacing = (id, code) => ({ name: `replacing ${id}`, load: { filter: { id }, handler: () => code } });

/** The test kit loads the features that a test's file needs, and tells them by that file. Here there is none: all are loaded. */
const allFeatures = replacing(/\/sandbox\/testkit\/features\.ts$/, 'import "../features/index.ts";');

/** The page gets its pictures from the server; those that it draws by loading the sandbox are never shown. */
const withoutIcons = replacing(/\/iconSets\.ts$/, 'export const gameIcon = () => "M0 0", fluentIcon = () => "<g/>";');

/** The game server in the page shares its folders with what draws pictures and writes files, but never calls that. */
const withoutNode = {
  name: "without-node",
  enforce: "pre",
  resolveId: { filter: { id: /^node:/ }, handler: (id) => NODE + id },
  load: {
    filter: { id: new RegExp(`^${NODE}`) },
    handler(id) {
      const name = id.slice(NODE.length);
      const absent = (key) => `() => { throw new Error("A page has no ${key} of ${name}"); }`;
      const present = { randomUUID: "() => crypto.randomUUID()" };
      const keys = Object.keys(createRequire(import.meta.url)(name));
      return keys.map((key) => `export const ${key} = ${present[key] ?? absent(key)};`).join("\n");
    },
  },
};

const pageEntry = (entry) => ({
  name: "page-entry",
  transformIndexHtml: { order: "pre", handler: (html) => html.replace("src/main.ts", entry) },
});

const shared = (plugins, options, output) => ({
  root,
  base: "./",
  configFile: false,
  logLevel: "silent",
  plugins: [apart, ...plugins, allFeatures],
  build: {
    target: "es2022",
    minify: false,
    reportCompressedSize: false,
    rolldownOptions: { output: { keepNames: true, codeSplitting: false, ...output } },
    ...options,
  },
});

export function buildPage(outDir, { entry = "e2e/page/main.ts", minify = false, plugins = [] } = {}) {
  return build({
    ...shared([...plugins, withoutNode, withoutIcons, pageEntry(entry)], { outDir, minify, assetsDir: "code" }),
    define: {
      __TEST_PAGES__: "true",
      __ASSET_ADDRESS__: JSON.stringify("assets"),
      // The page says it at its start.
      __LOGIN_SETTINGS__: "globalThis.loginOfTests",
      __SDK_SETTINGS__: "{}",
      "process.stderr.write": "console.warn",
    },
  });
}

export async function buildScript(entry, outDir, { plugins = [] } = {}) {
  await build(shared(plugins, { outDir, ssr: entry }, { entryFileNames: "main.js" }));
  return `${outDir}/main.js`;
}
