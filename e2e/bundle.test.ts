import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";

test("the players' build runs where code can't be made from text, and gives no access to tests", () => {
  const folder = "dist/client/code/";
  const scripts = readdirSync(folder).filter((name) => name.endsWith(".js"));
  expect(scripts.length).toBeGreaterThan(0);
  for (const name of scripts) {
    const code = readFileSync(folder + name, "utf8");
    expect(code, name).not.toMatch(/\beval\s*\(|\bnew Function\b|\bFunction\s*\(\s*["'`]/);
    expect(code, name).not.toContain("openTestAccess");
  }
});
