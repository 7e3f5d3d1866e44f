import { afterEach, expect, test, vi } from "vitest";
import { masterOf } from "../../../sandbox/features/home/server/retainers/bonds.ts";
import { ErrorCode, type Player, powerOf } from "../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { openFarmBattle, openParkBattle, openRetainerBattle, preyOf } from "../../../sandbox/tour/homeBattles.ts";
import { nodeNamed } from "../../../sandbox/tour/screen.ts";
import { BattleManager } from "../../battle/manager/BattleManager.ts";
import { battleType, SoliderTeamType, VideoResult } from "../../battle/manager/battleKinds.ts";
import { RoleSpineNodeController } from "../../battle/view/figure/RoleSpineNodeController.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { models, ProgressBar, TipsManager, vemo } from "../../game/kit.ts";
import { NetEvent } from "../../net/connection/NetEvent.ts";

afterEach(() => void vi.restoreAllMocks());

const { A, B } = SoliderTeamType;
const battle = () => BattleManager.instance;
const isFighting = (): boolean => battle().soliderMgr?.SelfHero?.isPause === false;
const byPower = ({ town }: Player): Player[] => town.folk.toSorted((a, b) => Number(powerOf(a) - powerOf(b)));

const windows = {
  Farm: { open: openFarmBattle, spy: () => vi.spyOn(models.HomeFarmModel, "homeFarmBattleDoneReq") },
  Park: { open: openParkBattle, spy: () => vi.spyOn(models.HomeParkModel, "homeParkBattleDoneReq") },
  Slave: { open: openRetainerBattle, spy: () => vi.spyOn(models.HomeSlaveModel, "rebelDoneReq") },
};

/** Unless a test says otherwise, the server has the veteran win each of them. */
async function before(name: keyof typeof windows, allow: RegExp[] = []) {
  const game = await wholeGame({ battle: true, allow: [/停车场战斗|获取对手剩余血量|可忽略/, ...allow] });
  const { player, until, wait, tap } = game;
  Object.assign(preyOf(player), { defenderId: byPower(player)[20]!.id });
  const done = windows[name].spy();
  const toast = vi.spyOn(TipsManager, "toast").mockImplementation(() => {});
  const isOpen = (): boolean => shows(`Home${name}BattleView`);

  async function end(how: "won" | "lost" | "skipped"): Promise<void> {
    await until(isFighting);
    if (how === "skipped") {
      battle().pause();
      await tap("skipButton");
      const skipWait = VTimer.instance.GetCd(`Home${name}BattleView.Timer`)!;
      expect(skipWait.totalTime).toBe(15);
      skipWait.remainTime = 2;
      await until(() => text("bottomTimeLabel") === "1s", 2);
      expect(done).not.toHaveBeenCalled();
      await until("skipButtonLabel", 2);
      await tap("skipButton");
      // An end that comes after the skip changes nothing.
      vemo.message.dispatchEvent(BattleEvent.PVP_BattleResultEvent, VideoResult.Bteam);
    } else battle().soliderMgr!.TestInjure(how === "won" ? B : A);
    await until(() => !isOpen());
    await wait(0.5);
  }

  const seen = () => ({
    sent: done.mock.calls.map(([request]) => request),
    toasts: toast.mock.calls.map(([line]) => line),
    result: ["winTitle", "failTitle", "HomeParkBattleSuccessView"].find(shows),
  });
  return { ...game, end, seen, isOpen };
}

test.each([
  ["Farm", "won", { hp: 0n }, "驱赶成功", "winTitle"],
  ["Farm", "lost", { hp: 1n }, "驱赶失败", "failTitle"],
  ["Farm", "skipped", { hp: 0n }, "驱赶成功", "winTitle"],
  ["Park", "won", { hp: 0n }, "掠夺成功", "HomeParkBattleSuccessView"],
  ["Park", "skipped", { hp: 0n }, "掠夺成功", "HomeParkBattleSuccessView"],
  ["Slave", "won", { win: true }, "叛逃成功", "winTitle"],
  ["Slave", "lost", { win: false }, "叛逃失败", "failTitle"],
  ["Slave", "skipped", { win: true }, "叛逃成功", "winTitle"],
] as const)("%s, %s: reported once, then toast and result", async (name, how, request, toast, result) => {
  const { player, end, seen } = await before(name);
  windows[name].open(player);
  await end(how);
  expect(seen()).toMatchObject({ sent: [request], toasts: [toast], result });
  expect([battle().currentBattleType, models.HomeModel.isNeedContinueTollgate]).toEqual([battleType.NONE, true]);
});

test.each(["lost", "skipped"] as const)("a rob that is %s reports what the hurt defender has left", async (how) => {
  const { player, until, end, seen } = await before("Park");
  Object.assign(preyOf(player), { defenderId: byPower(player).at(-1)!.id, health: 0.9 });
  const play = vi.spyOn(battle(), "PlayParkPvp");
  openParkBattle(player);
  await until(isFighting);
  const [defender] = battle().soliderMgr!.sideB.heroes.elements;
  const given = play.mock.lastCall![3];
  expect([defender!.hp, given < defender!.maxHp]).toEqual([given, true]);
  defender!.ResetHp(Math.floor(given / 2));
  await end(how);
  // He may have got a little back meanwhile.
  const hp = expect.toSatisfy((left: bigint) =>
    how === "lost" ? left > given / 3 && left < given : left === BigInt(given),
  );
  expect(seen()).toMatchObject({ sent: [{ hp }], toasts: ["掠夺失败"], result: "failTitle" });
});

test("a capture that the server has lost is lost, whatever the director decides", async () => {
  const { player, end, seen } = await before("Slave");
  const target = byPower(player).findLast((other) => !masterOf(other))!;
  const done = vi.spyOn(models.HomeSlaveModel, "arrestDoneReq");
  openRetainerBattle(player, {}, target);
  await end("won");
  expect(done.mock.lastCall?.[0]).toEqual({ playerId: BigInt(target.id), win: false });
  expect(seen()).toEqual({ sent: [], toasts: ["抓捕失败"], result: "failTitle" });
});

test("both heroes meet on the banner, the bars slide in over the fight, and its time runs", async () => {
  const { player, until, wait } = await before("Farm");
  openFarmBattle(player);
  const stands = (place: string) => nodeNamed(place)?.getComponentInChildren(RoleSpineNodeController);
  await until(() => stands("VS_A_Solider") && stands("VS_B_Solider"));
  expect([shows("HomeFarmBattleView/top"), battle().currentBattleType]).toEqual([false, battleType.NONE]);

  await until("HomeFarmBattleView/top");
  const places = () => ["top", "bottom"].map((bar) => nodeNamed(`HomeFarmBattleView/${bar}`)!.y);
  const coming = places();
  await until(isFighting);
  battle().soliderMgr!.stopAllSolider(true);
  await wait(1.5);
  const [down, up] = places().map((y, index) => y - coming[index]!);
  expect([shows("VSBackground"), down! < -280, up! > 340]).toEqual([false, true, true]);
  expect(nodeNamed("TimeLimitProgress")!.getComponent(ProgressBar)!.progress).toBeLessThan(1);
});

test.each([
  ["Farm", "25-12", ["Funtion4", "vegetealNode", "sureButton"], "HomeFarmVegetealDetailView/blockBg"],
  ["Park", "34-4", ["Funtion5", "parkingSpotBg2", "battleBtn"], "HomeParkOtherRewardView/maskBg"],
  ["Slave", "53-12", ["Funtion6", "employBtn", "runawayBtn"], "HomeSlaveOtherPlayerDetailView/closeBtn"],
] as const)(
  "%s: a fight that is granted late doesn't begin when the player has gone on",
  async (name, command, way, leave) => {
    const { tap, wait, stage } = await before(name);
    stage.server.faults.next(command, { delay: 13_000 });
    for (const step of ["menuBtnItemHome", ...way]) await tap(step);
    await wait(11);
    await tap(leave);
    await wait(4);
    expect(shows("PvpView")).toBe(false);
  },
);

test("a refused report shows a defeat", async () => {
  const { player, stage, end, seen } = await before("Slave", [/错误码.?1002/]);
  stage.server.faults.next("53-13", { status: ErrorCode.failed });
  openRetainerBattle(player);
  await end("won");
  expect(seen()).toMatchObject({ sent: [{ win: true }], result: "failTitle" });
});

test("a test fight reports nothing", async () => {
  const { player, end, seen } = await before("Farm");
  openFarmBattle(player, { isTest: true });
  await end("won");
  expect(seen()).toEqual({ sent: [], toasts: [], result: undefined });
});

test.each<[string, () => boolean]>([
  ["in the intro", () => shows("VSBackground")],
  ["in the fight", isFighting],
])("a reconnection %s closes the window, leaves no fight and reports nothing", async (_when, moment) => {
  const { player, until, wait, seen, isOpen } = await before("Park");
  openParkBattle(player);
  await until(moment);
  vemo.message.dispatchEvent(NetEvent.GameServerReconnected);
  await wait(3);
  expect([isOpen(), battle().currentBattleType, seen()]).toEqual([
    false,
    battleType.NONE,
    { sent: [], toasts: [], result: undefined },
  ]);
});
