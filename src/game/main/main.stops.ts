/*
 * Lists the states in which the tour shows the main screen, the navigation bar and the feature
 * menu. Each stop names an account or a player's state where it needs one, and a way of taps and
 * steps that leads there. `fill` does the heavy part: it reopens the screen over pretended data
 * and then lights the dots, so it has to come first in a way that uses it.
 */
import { pretend, pretendAllEntries, pretendChat } from "../../../sandbox/testkit/mainScreen.ts";
import { pause, type Step, stop } from "../../../sandbox/tour/stop.ts";
import { DataCache } from "../../config/DataCache.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { RedDef } from "../../framework/redDots/RedDef.ts";
import { vemo } from "../../framework/vemo.ts";
import { RedDotManager } from "../redDots/RedDotManager.ts";
import { type FunctionEntry, leftEntries, rightEntries } from "./columns/entries.ts";
import { ProxyMain } from "./MainWindow.ts";
import { ProxyNavigation } from "./navigation/NavigationWindow.ts";
import { tabs } from "./navigation/tabs.ts";

/**
 * Returns a step instead of sending at once, so the event goes out when the tour reaches that
 * point.
 */
const raise =
  (event: string, data?: unknown): Step =>
  () =>
    vemo.message.dispatchEvent(event, data);

/** Opens the screen and the bar anew, with everything that features can bring and every dot lit. */
const fill: Step = async ({ wait, until, closePopUps }) => {
  // Both are closed before the data is pretended, so that they are built anew from it.
  ProxyNavigation.Close();
  ProxyMain.Close();
  await wait(0.1);
  const undos = [
    pretendAllEntries(),
    pretendChat({ sender: { userName: "蘑菇不加盐" }, content: "谁的蜗牛又在我家门口睡着了？快来领走，它打呼噜。" }),
    pretend("EquipmentModel", {
      tempEquipList: [{ equipHandbookId: DataCache.tables.TbEquipHandbook.getDataList()[3]!.id }],
    }),
  ];
  ProxyMain.Open((main) => {
    // Ties each pretence to the life of this screen: it ends when the screen is disposed of, not
    // when the step is over.
    for (const undo of undos) main.onDispose(undo);
    // Opened from within the callback, because the screen has to be given a reference to the bar.
    ProxyNavigation.Open((bar) => {
      main._refNavigationController = bar;
    });
  });
  await until("menuBtnItemBox");
  await closePopUps();
  const entries = Object.values<FunctionEntry>({ ...leftEntries, ...rightEntries });
  // An entry without a badge yields an empty list, which `flatMap` drops, so no undefined key gets
  // in.
  const keys = [
    ...entries.flatMap(({ badge }) => badge?.[1] ?? []),
    ...Object.values(tabs).map(({ redKey }) => redKey),
    ...[RedDef.Arena_EnterBtn, RedDef.Red_Main_Chat, RedDef.Red_Red_Packet_Icon],
    ...[RedDef.Red_Family_First_Join, RedDef.Red_Family_Help],
  ];
  for (const key of keys) light(key);
};

/** A sum is lit through one of its leaves. */
function light(key: string): void {
  // Follows the first child down to a leaf and gives that a count of 3, from which the sums above
  // it are lit. An unknown key has no dot and is passed over.
  const dot = RedDotManager.instance.GetRedDot(key);
  const [child] = dot?.Childrens ?? [];
  if (child) light(child.Name);
  else dot?.SetRedDotNum(3);
}

/** No server has sent what the chat pretends to have heard, so it seems to be the game's own Chinese. */
const unsent = [/蘑菇不加盐/];

const showPanel = "menuBtnItemBox";
const waves: Step[] = [
  raise(BattleEvent.Long_ActionStarted, false),
  raise(BattleEvent.Long_BattleWaveMonsterGroupStartedInfoUpdate, [2, 3]),
  raise(BattleEvent.Long_BattleTimeOut),
];

stop("MainView", { battle: true, way: [pause(4)] });
stop("MainView with the box panel", { battle: true, way: [showPanel, pause(4)] });
stop("MainView of a tester", { tester: true, way: [showPanel] });
stop("MainView of a new hero", { account: "newcomer", player: ({ mainMission }) => mainMission.finish() });
stop("MainView with a preview of two lines", {
  account: "newcomer",
  player: ({ previews }) => void (previews.receivedIds = [1, 2, 3]),
});
stop("MainView at its fullest", { way: [fill], allow: unsent });
stop("MainView at its fullest with the box panel", { way: [fill, showPanel, ...waves], allow: unsent });
// Filled first, so that the folding has a whole column of entries to hide.
stop("MainView folded", { way: [fill, "FunctionRightExpandBtn"], allow: unsent });
stop("MainView between two stages", {
  account: "newcomer",
  battle: true,
  player: ({ idle }) => void (idle.loops = true),
  way: ["KillBossBtn", ({ until }) => until("GuochangMask", 40)],
});
stop("NavigationView", { way: [fill], allow: unsent });
stop("NavigationView of a new hero", { account: "newcomer" });
stop("FeatureView", { way: ["featureBtn"] });
