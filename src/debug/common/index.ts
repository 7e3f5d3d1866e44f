import { DataCache } from "../../config/DataCache.ts";
import type { Node } from "../../engine/core/Node.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import "../../boot/login/index.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import "../../game/common/index.ts";
import { startWindows } from "../startWindows.ts";
import { ProxyItems } from "./Items.ts";

/** The widgets for items without a game: a player with some money, and a window that shows them. */
export async function showItems(root: Node): Promise<void> {
  GameManager.instance.setup();
  await startWindows(root);
  // The features' models hear of the money too, and look at tables of their own.
  await DataCache.loadNecessary();
  const itemMap = new Map([1, 2, 7, 10].map((itemId, index) => [itemId, [12_345n, 1_280_000n, 860n, 42n][index]!]));
  ModelManager.instance.LoginModel.onPlayerInfoRet({ backpackInfo: { itemMap } });
  ProxyItems.Open();
}
