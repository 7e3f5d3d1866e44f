/*
 * Registers named stops for the debug panels, each with the way that leads to it. A way is a list
 * of steps taken in order: names or paths of nodes, or functions for what a tap can't do. The
 * stops of the battle tools also share one list of allowed texts.
 */
import { appointLong } from "../../../sandbox/tour/longBattle.ts";
import { type Step, stop } from "../../../sandbox/tour/stop.ts";
import { tollgateTest } from "../../../sandbox/tour/testBattles.ts";
import { BattleManager } from "../../battle/manager/BattleManager.ts";
import { debugMenu } from "./menu/refEaseMenu.ts";
import { eMenu } from "./menu/widgets/eMenu.ts";

/** The panel writes each wrong text in red, and random taps type little else. */
const allow = [/变化 |测试配置填写有误|未填写关卡Id|输入|配置错误|请填写挑战|获取玩家|无法显示战斗/];

stop("GmView", { way: ["gmBtn", "descLabel"] });

stop("TestBattleToolView", { allow, way: ["battleToolBtn"] });
stop("TestBattleToolView PvP", { allow, way: ["battleToolBtn", "PVPToggle"] });
stop("TestBattleTool2View", { allow, way: tollgateTest() });
// The last step waits until the manager exists and counts at least one monster; undefined and 0
// both keep it waiting.
stop("TestBattleTool2View with a director", {
  allow,
  battle: true,
  way: [
    appointLong,
    ...tollgateTest(),
    ({ until }) => until(() => BattleManager.instance.soliderMgr?.GetNowMonsterCount()),
  ],
});

stop("EasyDebug", { way: ["debugBtn"] });
for (const group of ["Game", "Battle", "Battle Debug", "Test"])
  stop(`EasyDebug ${group}`, { way: ["debugBtn", `EasyDebug/${group}/tittle`] });
stop("EasyDebug Battle Log", { way: ["debugBtn", "Battle Log/tittle", "Log VEMO Res"] });

/** The kinds that the menu itself has no use for. */
const addSamples: Step = () => {
  const group = debugMenu()!.getComponentInChildren(eMenu)!.addGroup("Samples");
  group.addEdit("Edit", () => {}, "Snail");
  group.addGroup("Nested", (inner) => inner.addToggle("Toggle", () => {}).addList("List", () => "Acorns: 7"));
};
// The menu has to be open before addSamples looks for it, and the tap on the list makes it show
// "Acorns: 7".
stop("EasyDebug samples", { way: ["debugBtn", addSamples, "Nested/List"] });
stop("MainView overdraw", { way: ["debugBtn", "EasyDebug/Game/tittle", "Overdraw Test For GUI", "Close MENU"] });
