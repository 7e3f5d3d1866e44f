import { expect, test } from "vitest";
import { grantQuietly, item } from "../../../sandbox/server/index.ts";
import { play } from "../../../sandbox/testkit/journeys.ts";
import { GeneralItemId as Id } from "../../config/enums.ts";
import { models } from "../../framework/models/ModelManager.ts";

test("what was earned and spent while the connection was away counts when that is back", async () => {
  const { player, stage, until } = await play();
  const counts = (): bigint[] => [Id.SPEED_UP_TICKET, Id.RADISH].map((id) => models.LoginModel.getBackItemById(id));
  stage.server.drop();
  player.town.change(() => {
    grantQuietly(player, [item(Id.SPEED_UP_TICKET, 7)], 0);
    player.backpack.items.delete(Id.RADISH);
  });
  const present = player.backpack.count(Id.SPEED_UP_TICKET);
  await until(() => String(counts()) === `${present},0`, 10);
  expect(models.LoginModel.id).toBe(BigInt(player.role.id));
});
