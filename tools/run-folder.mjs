import { mkdirSync, readdirSync, rmSync } from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";

const runs = fileURLToPath(new URL("../dist/runs", import.meta.url));

function isAlive(id) {
  try {
    return process.kill(id, 0);
  } catch (error) {
    return error.code === "EPERM";
  }
}

/** A build folder for this process alone, so that several runs can share a work tree. It goes when the process ends. */
export function runFolder() {
  const remove = (id) => rmSync(join(runs, String(id)), { recursive: true, force: true });
  const folder = join(runs, String(process.pid));
  mkdirSync(folder, { recursive: true });
  // Those of runs that were killed.
  for (const id of readdirSync(runs)) if (!isAlive(Number(id))) remove(id);
  process.once("exit", () => remove(process.pid));
  return folder;
}
