/*
 * Shows the damage boards of the family's two kinds of boss, each in a window of its own, with one
 * shared function doing the drawing. A controller first draws what its model has stored, then asks
 * the server and draws again when the answer comes. The model keeps the board between openings, so
 * a window has something to show before the answer is there.
 */
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import { openPlayerCard } from "../../../game/common/openPlayerCard.ts";
import { putLeader } from "../../../game/common/ranks/putLeader.ts";
import { RankItemController } from "../../../game/common/ranks/RankItem.ts";
import { SELECTSUBTYPE, SELECTTYPE } from "../../../game/common/ranks/rankKinds.ts";
import { NOBODY_LEADS, placeText, valueText } from "../../../game/common/ranks/rankRows.ts";
import { Button, Label, models, Node, proxyOf, texts, UIController, VirtualList, viewOf } from "../../../game/kit.ts";
import type { RankingPlayersResult } from "../../../net/messages/rankings.ts";
import { dateText } from "./bossTexts.ts";

const LAST_TIME = 900005643;

export const bossRankFields = {
  blockBg: Node,
  closeBtn: Button,
  TopDisplay1: Node,
  SpineNodeBtn1: Button,
  FoundationSpineNode: Node,
  PlayerSpineNode: Node,
  TopUserName1: Label,
  TopRankPower1: Label,
  TopAvatarFrame1: Node,
  TableView: VirtualList,
  emptyLabel: Label,
  MyRank: Label,
  MyAvatarFrame: Node,
  MyRankPower: Label,
  MyUserName: Label,
} as const;

export class FamilySingleBossRankView extends viewOf("FamilySingleBossRankView", bossRankFields) {}
export class FamilyMultiBossRankView extends viewOf("FamilyMultiBossRankView", {
  ...bossRankFields,
  titleLabel: Label,
}) {}

type RankWindow = UIController<FamilySingleBossRankView> | UIController<FamilyMultiBossRankView>;

/** A family's board by damage, with its leader on a foundation. Tells whether there is a leader. */
function showBoard(window: RankWindow, subject: SELECTSUBTYPE, board: RankingPlayersResult = {}): boolean {
  const { view } = window;
  // Before the first answer there is no board at all. The defaults then give an empty list, no
  // card and an empty own row, so the same code draws the empty window.
  const { rankingList = [], top3Player: [card] = [], self = {} } = board;
  window.tap(view.blockBg, () => window.Close());
  window.tap(view.closeBtn, () => window.Close());
  window.fillList(view.TableView, rankingList, RankItemController, (cell, row) =>
    cell.renderUI(row, SELECTTYPE.NONE, subject),
  );
  view.emptyLabel.node.active = rankingList.length === 0;

  window.nested(view.MyAvatarFrame, AvatarFrameController);
  view.MyUserName.string = models.LoginModel.userName;
  view.MyRank.string = placeText(self.rank);
  view.MyRankPower.string = valueText(self, subject);

  // A leader needs both a card among the top players and a first row in the list. If either is
  // missing, the name says that nobody leads and the value is drawn from an empty row.
  const leader = card && rankingList[0];
  const openCard = (): void => openPlayerCard(leader?.player);
  view.TopUserName1.string = leader ? (leader.player?.userName ?? "") : texts.get(NOBODY_LEADS);
  view.TopRankPower1.string = valueText(leader ?? {}, subject);
  // A leader whose card has no figure keeps his name and damage, but the frame and the button over
  // the figure are hidden.
  view.TopAvatarFrame1.active = view.SpineNodeBtn1.node.active = Boolean(leader && card.figureInfo);
  window
    .nested(view.TopAvatarFrame1, AvatarFrameController)
    .onInitView(undefined, leader?.player?.avatarFrameId, openCard);
  window.tap(view.SpineNodeBtn1, openCard);
  putLeader(window, { hero: view.PlayerSpineNode, foundation: view.FoundationSpineNode }, leader && card);
  return leader !== undefined;
}

export class FamilySingleBossRankController extends UIController<FamilySingleBossRankView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.draw();
    // The answer may come after the window has been closed; ifOpen keeps draw from touching its
    // view then.
    this.askAfterBreaks(() => models.FamilySingleBossModel.C2SFamilySingleBossRankList(this.ifOpen(() => this.draw())));
  }

  private draw(): void {
    const { rankResult } = models.FamilySingleBossModel.familyBossData;
    // This window hides the whole top display when nobody leads. The other one ignores the result
    // and leaves the display to showBoard.
    this.view.TopDisplay1.active = showBoard(this, SELECTSUBTYPE.FAMILY_SINGLE_BOSS, rankResult);
  }
}

export class FamilyMultiBossRankController extends UIController<FamilyMultiBossRankView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.draw();
    this.askAfterBreaks(() => models.FamilyMultiBossModel.C2SFamilyMultiBossRank(this.ifOpen(() => this.draw())));
  }

  private draw(): void {
    // With no result stored, level and time fall back to 0 and the board to none. The title is
    // still filled in, but a level of 0 keeps it hidden. The time is a bigint and has to become a
    // number for dateText.
    const { lv = 0, time = 0n, playersResult } = models.FamilyMultiBossModel.familyBossData.rankReslut ?? {};
    this.view.titleLabel.node.active = lv > 0;
    this.view.titleLabel.string = texts.fill(LAST_TIME, lv, dateText(Number(time)));
    showBoard(this, SELECTSUBTYPE.FAMILY_MULTI_BOSS, playersResult);
  }
}

export class ProxyFamilySingleBossRank extends proxyOf({
  view: FamilySingleBossRankView,
  controller: FamilySingleBossRankController,
  prefab: "uiprefab/FamilySingleBoss/FamilySingleBossRankView",
}) {}

export class ProxyFamilyMultiBossRank extends proxyOf({
  view: FamilyMultiBossRankView,
  controller: FamilyMultiBossRankController,
  prefab: "uiprefab/FamilyMultiBoss/FamilyMultiBossRankView",
}) {}
