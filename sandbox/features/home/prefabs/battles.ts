/*
 * Registers the three fight screens of the home, all laid out by duelScreen from the parts bound
 * to their own view. The first two pass an empty list and a title; the last leaves both to
 * duelScreen.
 */
import { HomeFarmBattleView } from "../../../../src/features/home/farm/HomeFarmBattleWindow.ts";
import { HomeParkBattleView } from "../../../../src/features/home/park/HomeParkBattleWindow.ts";
import { HomeSlaveBattleView } from "../../../../src/features/home/slave/HomeSlaveBattleWindow.ts";
import { prefab } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";
import { duelScreen } from "../../battle/prefabs/duelScreen.ts";

prefab("uiprefab/HomeFarmBattleView", HomeFarmBattleView, (v) =>
  duelScreen(v, [], text("驱赶小偷", "驅趕小偷", "Stop, thief!")),
);
prefab("uiprefab/HomeParkBattleView", HomeParkBattleView, (v) =>
  duelScreen(v, [], text("掠夺战斗", "掠奪戰鬥", "Robbery")),
);
prefab("uiprefab/HomeSlaveBattleView", HomeSlaveBattleView, (v) => duelScreen(v));
