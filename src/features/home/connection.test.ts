/*
 * Runs the whole game in the sandbox and checks what the player sees once a broken connection is
 * back. The first two tests change the server's side inside cutOff and then compare models and
 * labels with that state. The last one plays real fights by tapping through the windows and
 * disturbs the connection around the report of the result. In each case the client has to end up
 * at the server's truth without a restart.
 */
import { expect, test, vi } from "vitest";
import { driveOff } from "../../../sandbox/features/home/server/thefts.ts";
import { perform } from "../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { nodeNamed } from "../../../sandbox/tour/screen.ts";
import { HomeMiningOptEnum as Tool } from "../../config/openEnums.ts";
import { models, TipsManager } from "../../game/kit.ts";
import { Home_Mining_Operate_SubCMD, HomeAltar_Pray_SubCMD, parkCommands } from "../../net/commands/home.ts";
import { GameNetManager } from "../../net/connection/GameNetManager.ts";
import { MiningItemController } from "./mining/MiningItem.ts";

const village = "menuBtnItemHome";

// Both the theft on land 1 and the parked mount end while the client is cut off, so neither model
// may still hold them afterwards, and the time plate of the parking spot has to go too.
test("what the connection has kept from farm and car park is there when that is back", async () => {
  const { player, cutOff } = await wholeGame({ way: [village, "Funtion5"] });
  const [parked] = models.HomeParkModel.parkedList;
  await cutOff(() => {
    driveOff(player, player, 1);
    perform(player, parkCommands[3], { value: parked!.id! });
  });
  expect(models.HomeFarmModel.shownLand(1)?.vegetealInfo?.playerId ?? 0n).toBe(0n);
  expect(models.HomeParkModel.getMountParkedInfo(parked!.id!)).toBeUndefined();
  expect(shows(`parkingSpotBg${parked!.spaceId}/timeBg`)).toBe(false);
});

test("an operation or a prayer whose answer was lost shows when the connection is back", async () => {
  const { player, tap, cutOff } = await wholeGame({ way: [village, "Funtion1"] });
  const { mine } = player;
  const [target] = mine.targets(Tool.BOMB);
  // The row is sent relative to the first row of the window: with beginRow 3, a target in row 5
  // goes out as 2. The column goes out as it is.
  const hit = { values: [Tool.BOMB, target![0] - mine.beginRow, target![1]] };
  await cutOff(() => perform(player, Home_Mining_Operate_SubCMD, hit));
  const shown = nodeNamed("MiningView")!
    .getComponentsInChildren(MiningItemController)
    .map(({ cell }) => cell.cfgId);
  // endRow belongs to the window and slice leaves its end out, hence the + 1.
  const window = mine.rows.slice(mine.beginRow, mine.endRow + 1);
  expect(shown).toEqual(window.flat().map(({ cfgId }) => cfgId));

  await tap("closeBtn");
  await tap("Funtion3");
  const { exp } = await cutOff(() => perform(player, HomeAltar_Pray_SubCMD, { value: 1 }));
  expect(text("progressLabel")).toBe(`${exp}/1250`);
});

/**
 * Title, button of the house, taps that lead into the fight, model, command of the report, and the
 * line to be toasted. Two fights by three states make six cases.
 */
const fights = [
  ["a thief is driven off", "Funtion4", ["vegetealNode", "sureButton"], "HomeFarmModel", "25-13", "驱赶成功"],
  ["a mount is robbed", "Funtion5", ["parkingSpotBg2", "battleBtn"], "HomeParkModel", "34-5", "掠夺成功"],
] as const;
test.each(
  fights.flatMap((fight) =>
    (["is away", "breaks", "loses the answer"] as const).map((state) => [fight[0], state, fight] as const),
  ),
)("%s also when the connection %s as the replay ends", async (_title, state, [, house, way, name, report, line]) => {
  const { tap, until, stage } = await wholeGame({ battle: true, way: [village, house] });
  // The spy on toast outlives a case, so its calls are cleared; otherwise the line of an earlier
  // fight could satisfy the wait at the end.
  const toast = vi.spyOn(TipsManager, "toast").mockClear();
  const model = models[name];
  // The fault is laid on the report's command before the fight begins, so the fight itself runs
  // undisturbed.
  if (state !== "is away") stage.server.faults.next(report, state === "breaks" ? { drop: true } : { cut: true });
  else
    vi.spyOn(model, "openChallengeEnd").mockImplementationOnce(function (this: typeof model, win) {
      GameNetManager.instance.disconnect(false);
      // The original goes back before the call below, so the real method runs with the same win,
      // on a connection that is already gone.
      vi.mocked(model.openChallengeEnd).mockRestore();
      this.openChallengeEnd(win);
    });
  for (const step of way) await tap(step);
  await until(() => toast.mock.calls.some(([said]) => said === line), 120);
});
