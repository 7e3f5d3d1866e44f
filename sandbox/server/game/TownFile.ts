import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";
import type { KeptTown, Town } from "../town/Town.ts";
import { fromJson, isRecord, toJson } from "./json.ts";

const SAVE_INTERVAL = 5_000;
/** A server that was killed leaves its lock behind, and another process may get its id. */
const LOCK_LIFE = 15_000;

/** The file is there, but the world can't go on from it. It is left as it is. */
export class UnreadableTown extends Error {}

/** The file in which the world outlasts the server. */
export class TownFile {
  private written = "";

  constructor(readonly path: string) {}

  /** Takes the file for this process, unless another server that still runs has it: two would undo each other's work. */
  claim(): boolean {
    const lock = `${this.path}.lock`;
    mkdirSync(dirname(lock), { recursive: true });
    if (existsSync(lock) && isFresh(lock) && isRunning(Number(readFileSync(lock, "utf8")))) return false;
    const hold = (): void => writeFileSync(lock, String(process.pid));
    hold();
    // A disk that takes nothing for a while ends no game: the saving complains of it.
    const renew = (): void => void attempt(hold);
    setInterval(renew, SAVE_INTERVAL).unref();
    process.once("exit", () => rmSync(lock, { force: true }));
    return true;
  }

  /** Nothing when there is no file yet. */
  read(): KeptTown | undefined {
    try {
      this.written = readFileSync(this.path, "utf8");
      const found = fromJson(this.written);
      // The first files held the players alone.
      const kept = Array.isArray(found) ? { players: found } : found;
      if (!isKept(kept)) throw new Error("it holds something else");
      return kept;
    } catch (error) {
      const { code, message } = error as NodeJS.ErrnoException;
      if (code === "ENOENT") return undefined;
      throw new UnreadableTown(
        `The players in ${this.path} can't be read: ${message}\nMend the file, or delete it to start anew.`,
      );
    }
  }

  /** An interrupted write leaves the old file. */
  write(town: Town): void {
    const state = toJson(town.state());
    if (state === this.written) return;
    mkdirSync(dirname(this.path), { recursive: true });
    writeFileSync(`${this.path}.new`, state, { flush: true });
    renameSync(`${this.path}.new`, this.path);
    this.written = state;
  }

  /** Writes now, so that a place where nothing can be written shows at once, then regularly, and when the process ends. */
  keep(town: Town): void {
    this.write(town);
    const save = (): void => {
      const error = attempt(() => this.write(town));
      if (error) console.error(`The players can't be saved in ${this.path}:`, error);
    };
    setInterval(save, SAVE_INTERVAL).unref();
    process.prependOnceListener("exit", save);
    for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"]) process.on(signal, () => process.exit());
  }
}

function attempt(run: () => void): Error | undefined {
  try {
    run();
    return undefined;
  } catch (error) {
    return error as Error;
  }
}

const isFresh = (lock: string): boolean => Date.now() - statSync(lock).mtimeMs < LOCK_LIFE;

function isRunning(processId: number): boolean {
  try {
    return processId > 0 && processId !== process.pid && process.kill(processId, 0);
  } catch {
    return false;
  }
}

const areParts = (parts: unknown): boolean => isRecord(parts) && Object.values(parts).every(isRecord);

function isKept(kept: unknown): kept is KeptTown {
  if (!isRecord(kept) || !Array.isArray(kept.players)) return false;
  const { players, shared = {}, seed = 0, founded = 0, shift = 0, calendar = { until: 0, deadlines: [] } } = kept;
  const isPlayer = (player: unknown): boolean =>
    isRecord(player) && isRecord(player.role) && Number.isInteger(player.role.id) && areParts(player.state);
  return (
    players.every(isPlayer) &&
    areParts(shared) &&
    isRecord(calendar) &&
    Array.isArray(calendar.deadlines) &&
    [seed, founded, shift, calendar.until].every(Number.isFinite)
  );
}
