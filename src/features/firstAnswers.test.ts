import { expect, test } from "vitest";
import { shows, wholeGame } from "../../sandbox/testkit/wholeGame.ts";
import { nodeNamed } from "../../sandbox/tour/screen.ts";
import { VirtualList } from "../game/kit.ts";

const rows = (list: string): number => nodeNamed(list)?.getComponent(VirtualList)?.numItems ?? 0;

test.each<[window: string, request: string, way: string[], isFilled: () => boolean]>([
  ["the arena", "27-1", ["arenaBtn"], () => shows("ArenaPageView")],
  ["the ladder", "39-3", ["arenaBtn", "ladderToggle"], () => shows("LadderArenaPageView")],
  ["the ranking", "32-1", ["featureBtn", "RankBtn"], () => rows("RankView/TableView") > 0],
  ["the treasury", "59-15", ["BtnFunctionAncientTreasure"], () => rows("AncientTreasureView/prizeListView") > 0],
  ["the copies", "17-1", ["menuBtnItemUncharted"], () => nodeNamed("CopyView/itemContent")!.children.length > 0],
])("%s shows all when the connection has dropped before its first answers", async (_window, request, way, isFilled) => {
  const { stage, tap, until } = await wholeGame({ way: way.slice(0, -1) });
  stage.server.faults.next(request, { drop: true });
  await tap(way.at(-1)!);
  expect(isFilled()).toBe(false);
  await until(isFilled, 10);
});
