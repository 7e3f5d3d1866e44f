/*
 * Shows the ladder's ranking: a list of players, the leader as a figure on top, and the player's
 * own row at the bottom. The window asks the model for the ranking and, once answered, draws from
 * the result that the model holds rather than from the answer itself. The list and the own row
 * come first and need no entries, while the top display waits until there is a leader. His record
 * is kept for the tap that opens his player card.
 */
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import { openPlayerCard } from "../../../game/common/openPlayerCard.ts";
import { putLeader } from "../../../game/common/ranks/putLeader.ts";
import { showRank } from "../../../game/common/ranks/RankItem.ts";
import { serverTag } from "../../../game/common/ranks/rankRows.ts";
import {
  Button,
  Label,
  models,
  Node,
  proxyOf,
  Sprite,
  texts,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import type { LadderArenaRankDto } from "../../../net/messages/arena.ts";
import type { BriefPlayerResult } from "../../../net/messages/players.ts";
import { NOT_RANKED } from "../arenaTexts.ts";
import { danPicture } from "./ladderLooks.ts";

const RULES = 900006329;

export class LadderArenaRankItem extends viewOf("LadderArenaRankItem", {
  Rank: Label,
  IconRank: Sprite,
  avatarFrame: Node,
  ServerName: Label,
  UserName: Label,
  RankSp: Sprite,
}) {}

export class LadderArenaRankItemController extends UIController<LadderArenaRankItem> {
  static override readonly View = LadderArenaRankItem;

  /**
   * The player may be missing from an entry; the name is then blank, and the rank and the dan
   * picture are still set.
   */
  renderUI({ player, rank, dan }: LadderArenaRankDto): void {
    const { view } = this;
    showRank(this, view, rank);
    this.nested(view.avatarFrame, AvatarFrameController).showPlayer(player);
    view.ServerName.string = serverTag(player?.serverId);
    view.UserName.string = player?.userName ?? "";
    this.setPicture("RankSp", danPicture(dan));
  }
}

export class LadderArenaRankView extends viewOf("LadderArenaRankView", {
  blockBg: Node,
  closeBtn: Button,
  tipsBtn: Button,
  TopDisplay1: Node,
  SpineNodeBtn1: Button,
  FoundationSpineNode: Node,
  PlayerSpineNode: Node,
  TopUserName1: Label,
  TopAvatarFrame1: Node,
  TopUserTitleSp1: Sprite,
  TableView: VirtualList,
  MyRankNode: Node,
  MyRank: Label,
  MyAvatarFrame: Node,
  MyRankPower: Label,
  MyRankPowerSp: Sprite,
  MyUserName: Label,
}) {}

/** The ladder of all servers, with its leader on a foundation. */
export class LadderArenaRankController extends UIController<LadderArenaRankView> {
  /**
   * Set by draw when there is a first entry. The tap handler is registered earlier and reads the
   * field at the moment of the tap, so it gets the leader of the latest draw.
   */
  private leader: BriefPlayerResult | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    this.tap("tipsBtn", () => ProxyTips2.OpenRules(RULES));
    this.tap("SpineNodeBtn1", () => openPlayerCard(this.leader));
    // The callback ignores its argument, which means that the model must have stored RankResult
    // before it calls back.
    const ask = (): void => models.LadderArenaModel.C2SLadderArenaRankInfo(this.ifOpen(() => this.draw()));
    this.askUntilAnswered(ask, { afterBreaks: true });
  }

  private draw(): void {
    const { view } = this;
    // A result that is absent or lacks a list counts as empty, so the rows below can be filled
    // without further checks.
    const { ranks = [], top3 = [] } = models.LadderArenaModel.ladderArenaData.RankResult ?? {};
    this.fillList("TableView", ranks, LadderArenaRankItemController, (row, entry) => row.renderUI(entry));
    this.showOwnRow(ranks);

    // The leader comes from two lists: name, dan and avatar from the first rank, the figure from
    // the first of top3. If either is missing, the top display is left as it is. The own row has
    // been drawn by then, so an empty ranking still tells the player that he isn't ranked.
    const [first] = ranks;
    if (!first || !top3[0]) return;
    this.leader = first.player;
    view.TopDisplay1.active = true;
    view.TopUserName1.string = first.player?.userName ?? "";
    this.setPicture("TopUserTitleSp1", danPicture(first.dan));
    this.nested(view.TopAvatarFrame1, AvatarFrameController).showPlayer(first.player);
    putLeader(this, { hero: view.PlayerSpineNode, foundation: view.FoundationSpineNode }, top3[0]);
  }

  /**
   * Looks the player up by id among the ranks that were sent. Someone outside the list is no
   * error: his name is taken from the login data, and the label is shown in place of the dan
   * picture.
   */
  private showOwnRow(ranks: readonly LadderArenaRankDto[]): void {
    const { view } = this;
    const own = ranks.find(({ player }) => player?.id === models.LoginModel.id);
    if (!own) vemo.log.logView("没找到自己的排名信息");
    view.MyRankNode.active = true;
    this.nested("MyAvatarFrame", AvatarFrameController);
    view.MyUserName.string = own?.player?.userName ?? models.LoginModel.userName;
    // A rank of 0 counts as none, like a missing entry. Rank 12 gives "12", both 0 and undefined
    // give the text for players without a rank.
    view.MyRank.string = own?.rank && own.rank > 0 ? String(own.rank) : texts.get(NOT_RANKED);
    // The label and the picture exclude each other. The picture is still set below without an own
    // entry, but its node is hidden then.
    view.MyRankPower.node.active = !own;
    view.MyRankPowerSp.node.active = Boolean(own);
    this.setPicture("MyRankPowerSp", danPicture(own?.dan));
  }
}

export class ProxyLadderArenaRank extends proxyOf({
  view: LadderArenaRankView,
  controller: LadderArenaRankController,
  prefab: "uiprefab/LadderArenaRankView",
}) {}
