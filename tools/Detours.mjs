import { spawnSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { relative, resolve } from "node:path";
import { stripVTControlCharacters } from "node:util";
import { root } from "./test-builds.mjs";

const SOURCE = /^\/\/(?:#region)? ((?:src|sandbox|e2e)\/\S+\.ts)$/;
const featureOf = (file) => /^(?:src|sandbox)\/features\/([^/]+)\//.exec(file)?.[1];

/**
 * Lets stops be looked at while another feature is half edited. A file that doesn't build or load is taken as it was last
 * committed, since other files may need it. Where that doesn't help, its feature is left out with both its folders.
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
    const before = this.warnings.length;
    // One detour a round for a file; of a missing export, either side may be the unfinished one.
    const handled = new Set();
    for (const { file, reason } of faults) {
      const exporter = /is not exported by "([^"]+)"/.exec(reason)?.[1];
      const suspects = [file, exporter]
        .flatMap((path) => (path ? relative(root, resolve(root, path)) : []))
        .filter((path) => /^(?:src|sandbox)\/(?!tour\/)/.test(path));
      if (suspects.length === 0 || suspects.some((path) => handled.has(path))) continue;
      const reverted = suspects.find((path) => this.#revert(path));
      const detour = reverted ? "Taken as it was last committed" : this.#leaveOut(suspects[0]);
      handled.add(reverted ?? suspects[0]);
      if (detour) this.warnings.push(`Warning: ${detour}: ${reverted ?? suspects[0]}: ${reason}`);
    }
    return this.warnings.length > before;
  }

  #revert(file) {
    if (this.#files.has(file) || !existsSync(resolve(root, file))) return false;
    const committed = spawnSync("git", ["show", `HEAD:${file}`], { cwd: root }).stdout?.toString();
    if (!committed || committed === readFileSync(resolve(root, file), "utf8")) return false;
    this.#files.set(file, committed);
    return true;
  }

  #leaveOut(file) {
    const feature = !file.endsWith(".stops.ts") && featureOf(file);
    if (feature ? this.#features.has(feature) : this.#files.get(file) === "") return undefined;
    if (feature) this.#features.add(feature);
    else this.#files.set(file, "");
    return feature ? `The feature "${feature}" is left out` : "Left out";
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
