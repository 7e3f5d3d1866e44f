// Each file of tests gets fresh modules. To load some thousand of them one by one takes longer than most tests, so a run first
// bundles its files, with the game beside them. Source maps lead failures back to the sources.
import { pathToFileURL } from "node:url";
import { build, type Plugin } from "vite";
import type { Vitest } from "vitest/node";
import { apart } from "./apart.mjs";
import { runFolder } from "./run-folder.mjs";

const TEST = /\.test\.ts$/;

/**
 * A file's fresh context looks up a global many times as slowly as other names, which took a third of the long tests. So the
 * game takes these once. What tests replace, such as `Date`, must not be among them.
 */
const globals = `const { ${[
  ...["Array", "BigInt", "Boolean", "DataView", "Error", "Float32Array", "JSON", "Map", "Math", "Number", "Object"],
  ...["Promise", "Proxy", "Reflect", "RegExp", "Set", "String", "Symbol", "Uint8Array", "WeakMap", "WeakSet"],
].join(", ")} } = globalThis;`;

/** Who looks for files beside his own still finds them. */
const ownPlace: Plugin = {
  name: "own-place",
  transform: {
    filter: { id: /\.ts$/, code: "import.meta.url" },
    handler: (code, id) => code.replaceAll("import.meta.url", JSON.stringify(pathToFileURL(id).href)),
  },
};

/**
 * The script that holds a module: there is one for each room and each feature. For each line of a failure's stack the map of its
 * script is read anew. With one script for all, a fault that fails every test took an hour to tell; smaller ones load more slowly.
 */
function scriptOf(id: string, root: string): string {
  const folders = id.replace(`${root}/`, "").split("/");
  return folders.slice(0, folders[1] === "features" ? 3 : 2).join("-");
}

/** Answers where each file's bundle lies. */
async function bundle(root: string, files: readonly string[]): Promise<Map<string, string>> {
  const outDir = `${runFolder()}/tests`;
  const names = new Map(files.map((file, i) => [file, `${i}/${file.slice(file.lastIndexOf("/") + 1, -".ts".length)}`]));
  await build({
    root,
    configFile: false,
    logLevel: "silent",
    plugins: [apart, ownPlace],
    build: {
      ssr: true,
      outDir,
      target: "es2022",
      minify: false,
      sourcemap: true,
      rolldownOptions: {
        input: Object.fromEntries([...names].map(([file, name]) => [name, file])),
        output: {
          keepNames: true,
          sourcemapExcludeSources: true,
          // Each module still runs when the first of its importers needs it.
          strictExecutionOrder: true,
          intro: globals,
          entryFileNames: "[name].js",
          codeSplitting: {
            includeDependenciesRecursively: false,
            groups: [{ name: (id) => scriptOf(id, root), test: (id) => !TEST.test(id) }],
          },
        },
      },
    },
  });
  return new Map([...names].map(([file, name]) => [file, `${outDir}/${name}.js`]));
}

/** For a project whose `server.deps.external` names the folders of runs. While tests are watched, modules are loaded one by one. */
export function bundledTests(): Plugin {
  let vitest: Vitest;
  let bundles: Promise<Map<string, string>> | undefined;
  return {
    name: "bundled-tests",
    enforce: "pre",
    configureVitest(context) {
      vitest = context.vitest;
      context.experimental_defineCacheKeyGenerator(({ id }) => (TEST.test(id) ? false : undefined));
    },
    load: {
      filter: { id: TEST },
      async handler(id) {
        if (vitest.config.watch) return undefined;
        const files = vitest.state.getPaths().filter((path) => TEST.test(path));
        // What doesn't build fails those who need it, and not every test.
        bundles ??= bundle(vitest.config.root, files).catch((error: Error) => {
          this.warn(`The tests take longer, because the game can't be bundled: ${error.message}`);
          return new Map();
        });
        const file = (await bundles).get(id);
        return file && { code: `import ${JSON.stringify(file)};`, map: { mappings: "" } };
      },
    },
  };
}
