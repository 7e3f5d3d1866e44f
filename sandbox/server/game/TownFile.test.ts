/*
 * Tests how the town's file is written, read back and claimed, with real files in one temporary
 * folder that goes when the tests end. Each test has a file name of its own there, so none depends
 * on another. A written state is judged by starting a second GameServer from it.
 */
import { mkdtempSync, readFileSync, rmSync, utimesSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, expect, test } from "vitest";
import { ManualClock } from "../../../src/engine/base/clock.ts";
import { START } from "../town/time.ts";
import { GameServer } from "./GameServer.ts";
import { toJson } from "./json.ts";
import { TownFile, UnreadableTown } from "./TownFile.ts";

const folder = mkdtempSync(join(tmpdir(), "town-"));
afterAll(() => rmSync(folder, { recursive: true }));

const startFrom = (file: TownFile) => new GameServer(new ManualClock(START), { kept: file.read() });

test("a file is made with its folder, and one of the first form still loads", () => {
  const file = new TownFile(join(folder, "new/players.json"));
  const server = startFrom(file);
  server.prepare("tester").role.name = "Acorn";
  file.write(server.town);
  expect(startFrom(file).prepare("tester").role.name).toBe("Acorn");
  // The first form is the bare list of players, which read() wraps into a record with the list
  // under players.
  writeFileSync(file.path, toJson(server.players.state()));
  expect(startFrom(file).prepare("tester").role.name).toBe("Acorn");
});

// Cut-off JSON fails in the parser. `{}` has no list of players, `[1]` counts as the first form
// with a player that is no record, and the last has a shift that is no finite number.
test.each(["", '{"players":[{"role"', "{}", "[1]", '{"players":[],"shift":"x"}'])(
  "'%s' is refused and left alone",
  (text) => {
    const file = new TownFile(join(folder, "broken.json"));
    writeFileSync(file.path, text);
    expect(() => file.read()).toThrow(UnreadableTown);
    expect(readFileSync(file.path, "utf8")).toBe(text);
  },
);

test("a file that a running server has is not taken, but a killed one's is, whoever has got its process id", () => {
  const file = new TownFile(join(folder, "taken.json"));
  const lock = `${file.path}.lock`;
  // The parent process surely runs and has another id than this one, which isRunning() would not
  // count.
  writeFileSync(lock, String(process.ppid));
  expect(file.claim()).toBe(false);
  // utimesSync takes seconds. Twenty of them exceed the 15,000 ms of LOCK_LIFE, so the lock is
  // stale although its process still runs.
  const then = Date.now() / 1000 - 20;
  utimesSync(lock, then, then);
  expect(file.claim()).toBe(true);
});
