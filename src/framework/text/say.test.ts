/*
 * Tests how say finds a text by its Chinese, falls back to it and fills in values, with the
 * language set through a spy on the static getter. A changed table has to be a new object, because
 * say keeps its index until it meets a different one.
 */
import { afterEach, expect, test, vi } from "vitest";
import { DataCache } from "../../config/DataCache.ts";
import type { Table } from "../../config/Table.ts";
import { LocalizationManager } from "./LocalizationManager.ts";
import { say } from "./say.ts";

const row = (id: number, cn: string, tc: string, en: string) => ({ id, cn, tc, en });
const read = (...rows: ReturnType<typeof row>[]): void => {
  DataCache.tables = {
    TbLanguage: { getDataList: () => rows } as unknown as Table,
  } as unknown as typeof DataCache.tables;
};
const language = vi.spyOn(LocalizationManager, "currentLanguage", "get");
// Without this the last test would still find a table.
afterEach(() => void (DataCache.tables = null as unknown as typeof DataCache.tables));

test.each([
  ["cn", "天", [], "天"],
  ["tc", "刷新", [], "重新整理"],
  ["en", "刷新", [], "Refresh"],
  ["en", "天", [], "day"],
  ["en", "没有这行", [], "没有这行"],
  ["en", "%s在%s", ["%s$&", 3], "%s$& is at 3"],
  ["cn", "%s在%s", ["甲"], "甲在%s"],
])("in %s, %s with %j reads %s", (code, chinese, values, text) => {
  language.mockReturnValue(code);
  // Row 9 comes first but row 2 has the lower id, so 天 reads "day" and not the blank.
  read(
    row(9, "天", "天", " "),
    row(2, "天", "天", "day"),
    row(3, "刷新", "重新整理", "Refresh"),
    row(4, "%s在%s", "", "%s is at %s"),
  );
  expect(say(chinese, ...values)).toBe(text);
});

test("a table that is read anew is looked up anew", () => {
  language.mockReturnValue("en");
  read(row(1, "刷新", "", "Refresh"));
  expect(say("刷新")).toBe("Refresh");
  // The new object differs from the indexed one, which makes translate build the index again.
  read(row(1, "刷新", "", "Renew"));
  expect(say("刷新")).toBe("Renew");
});

test("before the table is read a text stands as it is", () => {
  language.mockReturnValue("en");
  // The index of an earlier test may still be held, but translate returns the Chinese before
  // looking there.
  expect(say("刷新")).toBe("刷新");
});
