/*
 * The two widgets that Lobby loads under its host: the ground with its figures, and the rocker
 * that steers. Their controllers add no behaviour and only tie a view to its path.
 */
import { Rocker } from "../../../framework/widgets/Rocker.ts";
import { Node, UIController, viewOf } from "../../../game/kit.ts";

export class CopyBattlePlayerItem extends viewOf("CopyBattlePlayerItem", {
  membersNode: Node,
  playerNode: Node,
  jiantouNode: Node,
}) {}

/** The lobby's ground: the other members, and the player's own figure under its arrow. */
export class CopyBattlePlayerItemController extends UIController<CopyBattlePlayerItem> {
  static override readonly View = CopyBattlePlayerItem;
  /**
   * Lobby passes this path to AddCacheChildUI together with the class.
   */
  static readonly ViewPath = "copyBattleItem/CopyBattlePlayerItem";
}

export class CopyBattleRockerItem extends viewOf("CopyBattleRockerItem", { rockerNode: Rocker }) {}

export class CopyBattleRockerItemController extends UIController<CopyBattleRockerItem> {
  static override readonly View = CopyBattleRockerItem;
  static readonly ViewPath = "copyBattleItem/CopyBattleRockerItem";
}
