/*
 * Draws the world boss's damage ranking: the list, the player's own row and the leader's figure.
 * All of it comes from the model's last ranking answer, so the window draws once on opening and
 * again at each CopyMultiBossStatusChange. The reward window opens from here.
 */
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import { openPlayerCard } from "../../../game/common/openPlayerCard.ts";
import { putLeader } from "../../../game/common/ranks/putLeader.ts";
import { RankItemController } from "../../../game/common/ranks/RankItem.ts";
import { SELECTSUBTYPE, SELECTTYPE } from "../../../game/common/ranks/rankKinds.ts";
import { NOBODY_LEADS, placeText, type RankRow, valueText } from "../../../game/common/ranks/rankRows.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { PlayerFigureInfo } from "../../../net/messages/players.ts";
import { ProxyCopyMultiBossReward } from "./CopyMultiBossRewardWindow.ts";

/**
 * A missing row is treated as an empty one, so the text of valueText for no value appears instead
 * of an error.
 */
export const damageText = (row: RankRow = {}): string => valueText(row, SELECTSUBTYPE.COPY_MULTI_BOSS);

export class CopyMultiBossRankView extends viewOf("CopyMultiBossRankView", {
  blockBg: Node,
  TopDisplay1: Node,
  SpineNodeBtn1: Button,
  FoundationSpineNode: Node,
  PlayerSpineNode: Node,
  TopUserName1: Label,
  TopRankPower1: Label,
  TopAvatarFrame1: Node,
  TableView: VirtualList,
  MyRankNode: Node,
  MyRank: Label,
  MyAvatarFrame: Node,
  MyUserName: Label,
  MyRankPower: Label,
  rewardBtn: Button,
  closeBtn: Button,
}) {}

/** Shows the ranking that the model holds, and asks for none. */
export class CopyMultiBossRankController extends UIController<CopyMultiBossRankView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("rewardBtn", () => ProxyCopyMultiBossReward.Open());
    this.hear(GameEvent.CopyMultiBossStatusChange, this.draw);
    // The ranking may have arrived long before the window opened, so it can't wait for the next
    // event.
    this.draw();
  }

  private draw(): void {
    // Before the first answer all three parts are empty: no rows, no own rank and nobody in the
    // lead.
    const { ranks = [], topFigures, selfRank } = models.CopyMultiBossModel.bossData.bossRankDto ?? {};
    this.fillList("TableView", ranks, RankItemController, (cell, row) =>
      cell.renderUI(row, SELECTTYPE.NONE, SELECTSUBTYPE.COPY_MULTI_BOSS),
    );
    this.showOwnRow(selfRank);
    // The leader is the first row together with the first figure, and counts only if the answer
    // has topFigures at all. With an empty topFigures the name and damage still show, but the
    // avatar frame stays hidden for want of a figure.
    this.showLeader(topFigures && ranks[0], topFigures?.[0]);
  }

  private showOwnRow(row: RankRow | undefined): void {
    const { MyRank, MyUserName, MyRankPower } = this.view;
    MyRank.string = placeText(row?.rank);
    MyUserName.string = models.LoginModel.userName;
    MyRankPower.string = damageText(row);
    this.nested("MyAvatarFrame", AvatarFrameController);
  }

  private showLeader(row: RankRow | undefined, figureInfo: PlayerFigureInfo | undefined): void {
    const { view } = this;
    // Tells two cases apart: without a leader a text says so, while a leader whose player or name
    // is missing gets an empty name.
    view.TopUserName1.string = row ? (row.player?.userName ?? "") : texts.get(NOBODY_LEADS);
    view.TopRankPower1.string = damageText(row);
    view.TopAvatarFrame1.active = Boolean(row && figureInfo);
    // Holds the row of this draw, which is why the tap and the avatar frame are given it again
    // each time.
    const visit = (): void => openPlayerCard(row?.player);
    this.tap("SpineNodeBtn1", visit);
    this.nested("TopAvatarFrame1", AvatarFrameController).onInitView("", row?.player?.avatarFrameId, visit);
    const hosts = { hero: view.PlayerSpineNode, foundation: view.FoundationSpineNode };
    // Called without a leader too, with undefined, so that a redraw doesn't skip the figure's
    // place.
    putLeader(this, hosts, row && { figureInfo, briefPlayer: row.player });
  }
}

export class ProxyCopyMultiBossRank extends proxyOf({
  view: CopyMultiBossRankView,
  controller: CopyMultiBossRankController,
  prefab: "uiprefab/copyMultiBoss/CopyMultiBossRankView",
}) {}
