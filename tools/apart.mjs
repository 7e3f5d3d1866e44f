// `import code from "./file.ts?apart"` gives that file with all that it imports as the body of a function, which answers
// with its exports. Who runs it has a second instance of these modules, singletons included: in Node, in a test or in a page.
import { build } from "vite";

const MARK = /\?apart$/;

async function bundle(entry) {
  const [{ output }] = await build({
    configFile: false,
    logLevel: "silent",
    build: {
      write: false,
      minify: false,
      target: "es2022",
      lib: { entry, formats: ["iife"], name: "apart" },
      rolldownOptions: { output: { keepNames: true } },
    },
  });
  return `"use strict";${output[0].code}\nreturn apart;`;
}

export const apart = {
  name: "apart",
  enforce: "pre",
  load: {
    filter: { id: MARK },
    async handler(id) {
      // What doesn't build fails those who run it, and not every test that only loads the sandbox.
      const code = await bundle(id.replace(MARK, "")).catch((error) => {
        this.warn(error.message);
        return `throw new Error(${JSON.stringify(error.message)});`;
      });
      return { code: `export default ${JSON.stringify(code)};`, moduleType: "js", map: { mappings: "" } };
    },
  },
  /** It depends on more than the one file by which a cache would know it. */
  configureVitest({ experimental_defineCacheKeyGenerator: keyWith }) {
    keyWith(({ id }) => (MARK.test(id) ? false : undefined));
  },
};
