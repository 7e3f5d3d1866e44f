import { availableParallelism } from "node:os";
import { defineConfig, type Plugin } from "vitest/config";
import { servedSdkSettings } from "./sandbox/settings.ts";
import { apart } from "./tools/apart.mjs";
import { bundledTests } from "./tools/bundledTests.ts";
import { checkSettings } from "./tools/settings.ts";

const tool = process.env.BUILD_TOOL === "1";

/** What a build decides about the login; the rest has its defaults in the client. An address ends with a slash. */
const { LOGIN_TYPE: type, LOGIN_CHANNEL: channel, LOGIN_VERSION: version, LOGIN_ADDRESS: address } = process.env;
const login = {
  type,
  channel,
  version,
  union: address,
  miniGame: address,
  publisher: address,
  localTest: address,
};

/** An empty setting counts as none. */
const given = JSON.stringify(login, (_name, value: unknown) => value || undefined);

/** Where the content lies, without a slash at its end. */
const content = process.env.ASSET_ADDRESS || "assets";
/** Moves the quoted addresses in a text there. */
const atContent = (text: string): string => text.replaceAll('"assets/', () => `"${content}/`);

/** The page shows two pictures of the content before the script runs. */
const pagePictures: Plugin = { name: "page-pictures", transformIndexHtml: atContent };

/** A file that finds others by a pattern may come out otherwise with the same content. */
const uncachedGlobs: Plugin = {
  name: "uncached-globs",
  configureVitest({ experimental_defineCacheKeyGenerator: keyWith }) {
    keyWith(({ sourceCode }) => (sourceCode.includes("import.meta.glob") ? false : undefined));
  },
};

/**
 * The browser reads each function of the code when it is first called, some three thousand on the way into the game, while the player
 * waits. Asked so, it reads them as the files arrive, beside its main thread.
 */
const readAhead: Plugin = {
  name: "read-ahead",
  generateBundle(_options, bundle) {
    for (const file of Object.values(bundle)) {
      if (file.type === "chunk") file.code = `//# allFunctionsCalledOnLoad\n${file.code}`;
    }
  },
};

/** What the login needs comes in one file, apart from the features and the battle. */
const lowerFloors = /\/src\/(?:boot|config|engine|framework|net|platform)\/|\/node_modules\//;

export default defineConfig({
  base: "./",
  plugins: [pagePictures, uncachedGlobs, apart, ...(tool ? [] : [checkSettings("page"), readAhead])],
  define: tool
    ? {}
    : {
        __TEST_PAGES__: JSON.stringify(type === "TEST2"),
        __ASSET_ADDRESS__: JSON.stringify(content),
        __LOGIN_SETTINGS__: given,
        __SDK_SETTINGS__:
          process.env.SDK_SETTINGS || atContent(JSON.stringify(type === "TEST2" ? servedSdkSettings : {})),
      },
  build: {
    outDir: "dist/client",
    // "assets" is the content that the server gives.
    assetsDir: "code",
    emptyOutDir: true,
    target: ["chrome98", "firefox104", "safari15.4"],
    // Components and controllers are found by their class names, so minifying must leave these alone.
    rolldownOptions: {
      output: { keepNames: true, codeSplitting: { groups: [{ name: "floors", test: lowerFloors }] } },
    },
    chunkSizeWarningLimit: 4000,
  },
  test: {
    silent: "passed-only",
    // Compiled files are kept by their content, for what is loaded one by one.
    experimental: { fsModuleCache: true },
    // What a unit test's worker has loaded is never freed: left to grow, seven of them fill the machine, and slow down
    // until tests time out. The limit counts only here, not in the project that it is for.
    vmMemoryLimit: "1GB",
    projects: [
      {
        extends: true,
        plugins: [bundledTests()],
        test: {
          name: "unit",
          server: { deps: { external: [/\/dist\/runs\//] } },
          include: ["{src,sandbox,tools}/**/*.test.ts"],
          // Each file gets fresh modules, in less time than fresh processes take.
          pool: "vmForks",
          // All cores are busy already: helping threads cost more than they bring.
          execArgv: ["--single-threaded-gc"],
          // A lone worker would run all files on the same modules.
          maxWorkers: Math.max(2, availableParallelism() - 1),
          // The first window of a file pays for building the whole world, which takes seconds on a busy machine.
          testTimeout: 90_000,
        },
      },
      {
        extends: true,
        test: {
          name: "e2e",
          include: ["e2e/**/*.test.ts"],
          globalSetup: "e2e/setup.ts",
          // A busy machine takes its time.
          testTimeout: 180_000,
          hookTimeout: 120_000,
          // The flows of a worker share its warm page, which keeps two cores busy.
          isolate: false,
          maxWorkers: Math.ceil(availableParallelism() / 4),
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
});
