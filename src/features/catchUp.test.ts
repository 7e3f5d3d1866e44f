import { expect, test } from "vitest";
import { play } from "../../sandbox/testkit/journeys.ts";
import { models } from "../game/kit.ts";

test("what a broken connection has kept from the models is there when that is back", async () => {
  const { until, player, stage, wait } = await play();
  const known = () => [
    models.SoulModel.souls.length,
    models.HalidomModel.getHalidomCount(),
    models.InstituteModel.isUpgrading,
    models.MailModel.mailList.length,
    models.FriendModel.applyIds.length,
  ];
  const [souls, relics, , mails] = known() as number[];
  stage.server.drop();
  player.town.change(() => {
    player.souls.add(1);
    player.relics.find();
    player.institute.finish();
    player.mails.add({ title: "Where were you?" });
    player.friends.applicants.clear();
  });
  await until(() => models.InstituteModel.isUpgrading === false, 10);
  await wait(0.5);
  expect(known()).toEqual([souls! + 1, relics! + 1, false, mails! + 1, 0]);
});
