import type { SprintOpActivityMission } from "../../../config/records/offers.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import { putFlag } from "../../../game/common/looks/putFlag.ts";
import { rewardOfMission, showClaim, showRewards } from "../../../game/common/offers/claims.ts";
import { PackItemController } from "../../../game/common/offers/PackItem.ts";
import { showTimeLeft } from "../../../game/common/offers/showTimeLeft.ts";
import { unitsLeft } from "../../../game/common/offers/unitsLeft.ts";
import { openPlayerCard } from "../../../game/common/openPlayerCard.ts";
import { putLeader } from "../../../game/common/ranks/putLeader.ts";
import { RankItemController } from "../../../game/common/ranks/RankItem.ts";
import { NOBODY_LEADS, placeText, type RankRow } from "../../../game/common/ranks/rankRows.ts";
import {
  Button,
  DataCache,
  FunctionOpenEnum,
  GameEvent,
  type ItemAmount,
  Label,
  models,
  Node,
  NumberHelper,
  proxyOf,
  Toggle,
  texts,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import type { SimplePlayerResult } from "../../../net/messages/players.ts";
import { goodsOnSale } from "../shared.ts";
import type { Board } from "./LimitSprintModel.ts";
import { type Band, LimitSprintMissionItemController, LimitSprintRankRewardItemController } from "./LimitSprintRows.ts";
import { isFamilySprint, sprints } from "./sprints.ts";

const NO_FAMILY = 900002024;
const ROUND = 900005019;

export function sprintName(id: FunctionOpenEnum): string {
  const row = DataCache.tables.TbOperateActivity.get(id);
  return row ? texts.get(row.name) : "";
}

export class LimitSprintDetail extends viewOf("LimitSprintDetail", {
  BtnMask: Button,
  closeBtn: Button,
  limitSprintTitleLabel: Label,
  tipsBtn: Button,
  TopNode: UIOpacity,
  timeLabel2: Label,
  TopDisplay1: Node,
  SpineNodeBtn1: Button,
  FoundationSpineParent: Node,
  PlayerSpineNode: Node,
  PlayerQizhiNode: Node,
  TopUserName1: Label,
  TopRankPower1: Label,
  TopAvatarFrame1: Node,
  TopQizhiNode1: Node,
  MyRankNode: Node,
  MyRank: Label,
  MyUserName: Label,
  MyRankPower: Label,
  MyAvatarFrame: Node,
  MyQizhiNode: Node,
  missionNode: Node,
  timeLabel: Label,
  roundLabel: Label,
  tollgateTip: Node,
  roundRewardListView: VirtualList,
  roundRewardButton: Button,
  noFinishButton: Button,
  receivedNode: Node,
  missionListView: VirtualList,
  rankNode: Node,
  rankListView: VirtualList,
  rankRewardNode: Node,
  rankRewardListView: VirtualList,
  giftNode: Node,
  giftListView: VirtualList,
  missionToggle: Toggle,
  rewardToggle: Toggle,
  rankToggle: Toggle,
  shopToggle: Toggle,
  chieftainToggle: Toggle,
  memberToggle: Toggle,
  familyToggle: Toggle,
}) {}

/** One sprint: its leader and the player's own place, and under tabs its missions, rewards, board and packs. */
export class LimitSprintDetailController extends UIController<LimitSprintDetail> {
  private id = FunctionOpenEnum.NONE;
  private roundReward: SprintOpActivityMission | undefined;
  private leader: RankRow | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("closeBtn", "Close");
    this.tap("tipsBtn", () => ProxyTips2.OpenRules(sprints.get(this.id)?.rulesText ?? 0));
    this.tap("SpineNodeBtn1", () => openPlayerCard(this.leader?.player));
    this.tap("roundRewardButton", () => {
      if (this.roundReward) models.LimitSprintModel.C2SLimitSprintRewardReq(this.id, this.roundReward.id);
    });
    this.hear(GameEvent.LimitSprintChange, this.onGiftInfo);
    this.hear(GameEvent.ShopInfoUpdate, this.onGiftInfo);
    this.hear(GameEvent.LimitSprintMissionChange, this.onSprintMissionInfo);
    this.addPages();
  }

  onInitView(id: FunctionOpenEnum, board?: Board): void {
    const { view } = this;
    const model = models.LimitSprintModel;
    if (!model.limitSprintInfo.Has(id)) return this.Close();
    this.id = id;
    const isFamily = isFamilySprint(id);
    view.limitSprintTitleLabel.string = sprintName(id);
    this.showBoard(board);
    this.askAfterBreaks(() => model.boardReq(id, this.ifOpen(this.showBoard)));
    for (const { node } of [view.missionToggle, view.rewardToggle, view.rankToggle, view.shopToggle])
      node.active = !isFamily;
    for (const { node } of [view.chieftainToggle, view.memberToggle, view.familyToggle]) node.active = isFamily;
    this.selectTab(isFamily ? "chieftainToggle" : "missionToggle");
    showTimeLeft(this, "timeLabel", model.activityOf(id));
    showTimeLeft(this, "timeLabel2", model.activityOf(id));
    model.updateOpenFlag(id);
  }

  private readonly showBoard = ({ top3Player = [], rankingList = [], self = {} }: Board = {}): void => {
    this.showOwnRow(self);
    this.showLeader(top3Player[0] && rankingList[0], top3Player[0]);
    this.fillList("rankListView", rankingList, RankItemController, (cell, row) =>
      cell.renderRank(row, this.prefix, isFamilySprint(this.id)),
    );
  };

  private addPages(): void {
    const { view } = this;
    const model = models.LimitSprintModel;
    const addPage = (toggle: Toggle, page: Node, fill?: () => void): void =>
      this.addTab(toggle, {
        onSelect: () => {
          for (const node of [view.missionNode, view.rankNode, view.rankRewardNode, view.giftNode])
            node.active = node === page;
          view.MyRankNode.active = page !== view.giftNode;
          view.TopNode.opacity = page === view.missionNode ? 1 : 255;
          view.SpineNodeBtn1.node.active = page !== view.missionNode;
          fill?.();
        },
      });
    const bands = <B extends Band>(rows: readonly B[], rewardsOf: (row: B) => readonly ItemAmount[]): void =>
      this.fillList("rankRewardListView", rows, LimitSprintRankRewardItemController, (cell, row) =>
        cell.onInitView(row, rewardsOf(row)),
      );

    addPage(view.missionToggle, view.missionNode, () => this.onSprintMissionInfo());
    addPage(view.rewardToggle, view.rankRewardNode, () => bands(model.getRankRewardList(this.id), (row) => row.reward));
    addPage(view.rankToggle, view.rankNode);
    addPage(view.shopToggle, view.giftNode, () => this.onGiftInfo());
    addPage(view.chieftainToggle, view.rankRewardNode, () =>
      bands(model.getFamilyRankRewardList(), (row) => row.rewardShaikh),
    );
    addPage(view.memberToggle, view.rankRewardNode, () =>
      bands(model.getFamilyRankRewardList(), (row) => row.rewardMember),
    );
    addPage(view.familyToggle, view.rankNode);
  }

  private get prefix(): string {
    return texts.get(sprints.get(this.id)?.valueText ?? 0);
  }

  private showOwnRow({ player, family, rank, val = 0n }: RankRow): void {
    const { view } = this;
    const isFamily = isFamilySprint(this.id);
    view.MyUserName.string = isFamily
      ? (family?.name ?? texts.get(NO_FAMILY))
      : (player?.userName ?? models.LoginModel.userName);
    view.MyRankPower.string = this.prefix + NumberHelper.getNumFormat(val);
    view.MyRank.string = placeText(rank);
    view.MyAvatarFrame.active = !isFamily;
    this.nested("MyAvatarFrame", AvatarFrameController);
    view.MyQizhiNode.active = isFamily;
    putFlag(this, view.MyQizhiNode, family);
  }

  private showLeader(leader: RankRow | undefined, figure: SimplePlayerResult | undefined): void {
    const { view } = this;
    const isFamily = isFamilySprint(this.id);
    const { player, family, val = 0n } = leader ?? {};
    this.leader = leader;
    view.TopUserName1.string = family?.name ?? player?.userName ?? texts.get(NOBODY_LEADS);
    view.TopRankPower1.string = this.prefix + NumberHelper.getNumFormat(val);
    view.TopDisplay1.active = leader !== undefined;
    view.TopQizhiNode1.active = isFamily;
    putFlag(this, view.TopQizhiNode1, family);
    putFlag(this, view.PlayerQizhiNode, family);
    view.TopAvatarFrame1.active = !isFamily;
    this.nested("TopAvatarFrame1", AvatarFrameController).showPlayer(player);
    putLeader(
      this,
      { hero: view.PlayerSpineNode, foundation: view.FoundationSpineParent },
      isFamily ? undefined : figure,
    );
  }

  private onSprintMissionInfo(): void {
    const { view, id } = this;
    const model = models.LimitSprintModel;
    if (!model.limitSprintInfo.Has(id)) return this.Close();
    if (isFamilySprint(id)) return;
    const statusOf = (row?: SprintOpActivityMission) => row && model.missionOf(id, row.id)?.status;
    const rounds = model.getMaxRound(id);
    const round = Math.min(model.getMissionRound(id), rounds);
    const missions = model.getLimitSprintMissionList(id, round);
    this.roundReward = missions.pop();
    view.roundLabel.string = `${texts.get(ROUND)}${round}/${rounds}`;
    view.tollgateTip.active = id === FunctionOpenEnum.TOLLGATE_SPRINT;
    const controls = {
      rewardButton: view.roundRewardButton,
      noButton: view.noFinishButton,
      receivedNode: view.receivedNode,
    };
    showClaim(controls, this.roundReward && rewardOfMission(statusOf(this.roundReward)));
    showRewards(this, "roundRewardListView", this.roundReward?.rewardDatas ?? []);

    // Of the missions that can be claimed, the last stands first.
    const weights = { FINISH: -100, REWARD: 100, ACCEPT: 1, NONE: 1 };
    const keyOf = (row: SprintOpActivityMission): number => row.id * weights[statusOf(row) ?? "NONE"];
    missions.sort((a, b) => keyOf(a) - keyOf(b));
    this.fillList("missionListView", missions, LimitSprintMissionItemController, (cell, row) =>
      cell.onInitView(id, row),
    );
  }

  private onGiftInfo(): void {
    const keyOf = (goods: ShopGoods): number => goods.id * (unitsLeft(goods) === 0 ? 100 : 1);
    const packs = goodsOnSale(sprints.get(this.id)?.shopId ?? 0).sort((a, b) => keyOf(a) - keyOf(b));
    const onBought = (): void => vemo.message.dispatchEvent(GameEvent.LimitSprintChange);
    this.fillList("giftListView", packs, PackItemController, (cell, goods) => cell.UpdateItem(goods, onBought));
  }
}

export class ProxyLimitSprintDetail extends proxyOf({
  view: LimitSprintDetail,
  controller: LimitSprintDetailController,
  prefab: "uiprefab/limitsprint/LimitSprintDetail",
  close: "destroyRelease",
}) {}
