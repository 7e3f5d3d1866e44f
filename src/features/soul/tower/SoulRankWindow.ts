/*
 * Shows the tower's ranking: the list, the player's own row, and the leader with figure and card.
 * The parts are drawn from one board in RankModel, which is why the first drawing needs no request
 * here. After a break the window asks anew and draws again from the same place.
 */
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import { openPlayerCard } from "../../../game/common/openPlayerCard.ts";
import { putLeader } from "../../../game/common/ranks/putLeader.ts";
import { RankItemController } from "../../../game/common/ranks/RankItem.ts";
import { SELECTSUBTYPE, SELECTTYPE } from "../../../game/common/ranks/rankKinds.ts";
import { NOBODY_LEADS, placeText, valueText } from "../../../game/common/ranks/rankRows.ts";
import { Button, Label, models, Node, proxyOf, texts, UIController, VirtualList, viewOf } from "../../../game/kit.ts";
import { RANK, type RankBoard } from "../../rank/RankModel.ts";

export class SoulRank extends viewOf("SoulRank", {
  blockBg: Node,
  closeBtn: Button,
  SpineNodeBtn1: Button,
  FoundationSpineParent: Node,
  PlayerSpineNode: Node,
  TopAvatarFrame1: Node,
  TopUserName1: Label,
  TopRankPower1: Label,
  TableView: VirtualList,
  MyRank: Label,
  MyAvatarFrame: Node,
  MyUserName: Label,
  MyRankPower: Label,
}) {}

/** Who has climbed highest. It opens on the board that its opener has asked for. */
export class SoulRankController extends UIController<SoulRank> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("closeBtn", "Close");
    this.draw();
    this.askAfterBreaks(() => models.RankModel.onSoulTowerReq(this.ifOpen(() => this.draw())));
  }

  private draw(): void {
    // With no board yet, the empty object still lets the three parts draw: an empty list, an own
    // row without a name, and no leader.
    const board = models.RankModel.rankDataList.get(RANK.SOUL_TOWER) ?? {};
    this.fillList("TableView", board.rankingList ?? [], RankItemController, (cell, row) =>
      cell.renderUI(row, SELECTTYPE.NONE, SELECTSUBTYPE.SOUL),
    );
    this.renderMyInfo(board);
    this.renderTop(board);
  }

  private renderMyInfo({ self = {} }: RankBoard): void {
    const { view } = this;
    this.nested("MyAvatarFrame", AvatarFrameController).onAvatarFrame();
    view.MyRank.string = placeText(self.rank);
    view.MyUserName.string = self.player?.userName ?? "";
    view.MyRankPower.string = valueText(self, SELECTSUBTYPE.SOUL);
  }

  /**
   * The default covers a missing list, and an empty one leaves first undefined, so both end as
   * nobody leading.
   */
  private renderTop({ top3Player, rankingList: [first] = [] }: RankBoard): void {
    const { view } = this;
    const leader = first?.player;
    view.TopAvatarFrame1.active = leader !== undefined;
    view.TopUserName1.string = leader?.userName ?? texts.get(NOBODY_LEADS);
    // Below this line the leader is certain. Without one, the score, the figure and the card
    // button are not touched.
    if (!leader) return;
    // Shared by the avatar frame and SpineNodeBtn1, so both open the same card.
    const showPlayerInfo = (): void => openPlayerCard(leader);
    view.TopRankPower1.string = valueText(first, SELECTSUBTYPE.SOUL);
    this.nested("TopAvatarFrame1", AvatarFrameController).onInitView(undefined, leader.avatarFrameId, showPlayerInfo);
    this.tap("SpineNodeBtn1", showPlayerInfo);
    // Name and score come from the ranking list but the figure from top3Player; if that is
    // missing, putLeader gets undefined.
    putLeader(this, { hero: view.PlayerSpineNode, foundation: view.FoundationSpineParent }, top3Player?.[0]);
  }
}

export class ProxySoulRank extends proxyOf({
  view: SoulRank,
  controller: SoulRankController,
  prefab: "uiprefab/SoulRank",
}) {}
