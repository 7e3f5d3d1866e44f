import { expect, test } from "vitest";
import { wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { DataCache } from "../../config/DataCache.ts";
import { FunctionManager } from "./FunctionManager.ts";

test("the veteran has every function open that isn't banned", async () => {
  await wholeGame();
  const allowed = DataCache.tables.TbFunctionOpen.getDataList().filter(({ forceBan }) => !forceBan);
  expect(allowed).not.toEqual([]);
  expect(allowed.map(({ id }) => id).filter((id) => !FunctionManager.instance.IsOpen(id))).toEqual([]);
});
