/*
 * Checks that the main view still opens when the partners' character references are missing. The
 * real table load runs first and the references are cleared before its caller goes on, so the game
 * starts with complete tables otherwise.
 */
import { expect, test, vi } from "vitest";
import { shows, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { DataCache } from "../../config/DataCache.ts";
import { models } from "../../game/kit.ts";

test("a partner whose looks the tables lack keeps nobody out of the game", async () => {
  const load = DataCache.loadNecessary;
  vi.spyOn(DataCache, "loadNecessary").mockImplementationOnce(async () => {
    const complete = await load();
    for (const partner of DataCache.tables.TbPartner.getDataList()) partner.characterId_ref = undefined;
    return complete;
  });
  await wholeGame({ allow: [/convertAnimType/] });
  expect([shows("MainView"), models.LoginModel.loadingFinish]).toEqual([true, true]);
});
