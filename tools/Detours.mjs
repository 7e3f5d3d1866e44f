import { spawnSync } from "node:child_process";
import { readFileSync } from "node:fs";
import { relative, resolve } from "node:path";
import { stripVTControlCharacters } from "node:util";
import { root } from "./test-builds.mjs";

const SOURCE = /^\/\/(?:#region)? ((?:src|sandbox|e2e)\/\S+\.ts)$/;
const featureOf = (file) => /^(?:src|sandbox)\/features\/([^/]+)\//.exec(file)?.[1];

/**
 * Keeps somebody's unfinished work from holding up the others: a feature that doesn't build or load is left out with both
 * its folders, and any other such file is taken as it was last committed.
 */
export class Detours {
  warnings = [];
  #features = new Set();
  #files = new Map();

  /** A plugin for the builds. */
  get plugins() {
    const load = (id) => {
      const file = relative(root, id);
      return this.#features.has(featureOf(file)) ? "" : this.#files.get(file);
    };
    return this.warnings.length > 0 ? [{ name: "detours", enforce: "pre", load }] : [];
  }

  /** Answers whether there is a way around a failed build, or around a built script that threw while it was loaded. */
  avoid(error, script) {
    const faults = (error.errors ?? [error]).map((fault) => ({
      file: fault.id ?? fault.loc?.file ?? (script && loadingFile(fault, script)),
      reason: stripVTControlCharacters(String(fault.message)).split("\n")[0],
    }));
    return (
      faults.filter(({ file, reason }) => file && this.#take(relative(root, resolve(root, file)), reason)).length > 0
    );
  }

  #take(file, reason) {
    if (!/^(?:src|sandbox)\/(?!tour\/)/.test(file)) return false;
    const isStops = file.endsWith(".stops.ts");
    const feature = !isStops && featureOf(file);
    if (feature ? this.#features.has(feature) : this.#files.has(file)) return false;
    let detour = `The feature "${feature}" is left out`;
    if (feature) this.#features.add(feature);
    else {
      const committed = isStops ? "" : spawnSync("git", ["show", `HEAD:${file}`], { cwd: root }).stdout?.toString();
      this.#files.set(file, committed ?? "");
      detour = committed ? "Taken as it was last committed" : "Left out";
    }
    this.warnings.push(`Warning: ${detour}: ${file}: ${reason}`);
    return true;
  }
}

/** The source file whose top-level code was running. The build writes each file's name above its code. */
function loadingFile(error, script) {
  const lines = readFileSync(script, "utf8").split("\n");
  const files = [...String(error.stack).matchAll(/main\.js:(\d+):/g)].flatMap(([, number]) => {
    const region = lines.slice(0, Number(number)).findLast((line) => SOURCE.test(line));
    return SOURCE.exec(region ?? "")?.[1] ?? [];
  });
  return files.find((file) => file.endsWith(".stops.ts") || featureOf(file)) ?? files[0];
}
