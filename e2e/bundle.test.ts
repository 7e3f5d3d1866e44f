import { relative } from "node:path";
import { build, type Rolldown } from "vite";
import { beforeAll, expect, test, vi } from "vitest";

/** Of the 4 MB that the mini-game platform allows a package. */
const MOST_BYTES = 3_000_000;
/** All but the game and its libraries; of the game, what only tests, the tour and the test pages use. */
const NOT_FOR_PLAYERS =
  /^(?:sandbox|e2e|tools)\/|\.(?:stops|test)\.ts$|\/(?:testing|RecordingHost|MemorySource|Fake\w+)\.ts$|^src\/debug\/(?!testers)/;

/** A mini-game isn't built without these. */
beforeAll(() => {
  vi.stubEnv("ASSET_ADDRESS", "https://cdn.example/assets");
  vi.stubEnv("SDK_SETTINGS", '{"unionServer":"https://union.example/"}');
  return () => void vi.unstubAllEnvs();
});

test.each([
  ["the browser's build", "vite.config.ts"],
  ["the mini-game package", "tools/minigame.vite.ts"],
])("%s is small, makes no code from text, and holds nothing of the tour or the sandbox", async (_name, configFile) => {
  const { output } = (await build({
    configFile,
    logLevel: "warn",
    build: { write: false },
  })) as Rolldown.RolldownOutput;
  const scripts = output.filter((file) => file.type === "chunk");
  const code = scripts.map((script) => script.code).join("\n");
  const sources = scripts.flatMap(({ moduleIds }) => moduleIds.map((id) => relative(".", id)));
  expect(sources).toContain("src/features/mail/MailModel.ts");
  expect(sources.filter((source) => NOT_FOR_PLAYERS.test(source))).toEqual([]);
  expect(Buffer.byteLength(code)).toBeLessThanOrEqual(MOST_BYTES);
  expect(/\beval\s*\(|\bnew Function\b|\bFunction\s*\(\s*["'`]/.exec(code)?.[0]).toBeUndefined();
});
