/*
 * Draws a row of a ranking for a player or a family. `renderUI` and `renderRank` only work out the
 * value and the server's tag, and both hand over to `draw`, which sets each part anew. `showRank`
 * stands apart from the row, so that other owners with a label and a picture can use it.
 */
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Label } from "../../../engine/text/Label.ts";
import { ResHelper } from "../../../framework/assets/ResHelper.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { NumberHelper } from "../../../framework/text/NumberHelper.ts";
import { AvatarFrameController } from "../looks/AvatarFrame.ts";
import { putFlag } from "../looks/putFlag.ts";
import { openPlayerCard } from "../openPlayerCard.ts";
import { SELECTSUBTYPE, SELECTTYPE } from "./rankKinds.ts";
import { type RankRow, serverTag, valueText } from "./rankRows.ts";

const MEDALS = 3;

/** The medal of a place, or none. */
export const medalPath = (rank: number): string | false =>
  rank >= 1 && rank <= MEDALS && ResHelper.getRankImagePath(`icon_icon${rank}`);

/** A medal for the first places; for the others the number, or `words` in its stead. */
export function showRank(
  owner: Pick<UIController, "setPicture">,
  { Rank, IconRank }: { Rank: Label; IconRank: Sprite },
  rank = 0,
  words = String(rank),
): void {
  // Place 2 shows its medal and hides the label; place 4 shows "4". A missing rank counts as 0,
  // which has no medal and reads "0" unless `words` says otherwise.
  const medal = medalPath(rank);
  Rank.string = words;
  Rank.node.active = !medal;
  IconRank.node.active = Boolean(medal);
  owner.setPicture(IconRank, medal);
}

export class RankItem extends viewOf("RankItem", {
  Rank: Label,
  IconRank: Sprite,
  qizhiNode: Node,
  avatarFrame: Node,
  RankPower: Label,
  ServerName: Label,
  UserName: Label,
}) {}

/** The row of every ranking: place, head or flag, name and value. */
export class RankItemController extends UIController<RankItem> {
  static override readonly View = RankItem;

  renderUI(row: RankRow, scope: SELECTTYPE, subject: SELECTSUBTYPE): void {
    const isFamily = subject === SELECTSUBTYPE.FAMILY;
    // Only a board across servers names the server, taken from the family on a family board. A row
    // without one still gets brackets there, so its label stays visible.
    const server = scope === SELECTTYPE.CROSS ? serverTag((isFamily ? row.family : row.player)?.serverId) : "";
    this.draw(row, { isFamily, server, value: valueText(row, subject) });
  }

  /** For a race that says its own word before the value. */
  renderRank(row: RankRow, prefix: string, isFamily = false): void {
    // A missing value counts as 0, and the server's label is hidden.
    this.draw(row, { isFamily, server: "", value: prefix + NumberHelper.getNumFormat(row.val ?? 0n) });
  }

  showPlayerInfo({ player }: RankRow): void {
    openPlayerCard(player);
  }

  private draw(row: RankRow, { isFamily, server, value }: { isFamily: boolean; server: string; value: string }): void {
    const { view } = this;
    const { rank = 0, player, family } = row;
    showRank(this, view, rank);

    view.qizhiNode.active = isFamily;
    // A player's row passes no family, whatever the row may carry.
    putFlag(this, view.qizhiNode, isFamily ? family : undefined);
    view.avatarFrame.active = !isFamily;
    const head = this.nested("avatarFrame", AvatarFrameController);
    // The callback holds on to this very row, so a redrawn cell must be given a new one. The head
    // is filled on family rows too, though its node is hidden.
    head.onInitView("", player?.avatarFrameId, () => this.showPlayerInfo(row));

    // Falls back to an empty text, so that no name from an earlier row remains.
    view.UserName.string = (isFamily ? family?.name : player?.userName) ?? "";
    view.ServerName.string = server;
    view.ServerName.node.active = server !== "";
    view.RankPower.string = value;
  }
}
