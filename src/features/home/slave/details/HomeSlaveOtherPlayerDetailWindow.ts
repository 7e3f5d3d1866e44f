/*
 * Shows the details of another player and offers what fits his relation to the player: help and
 * running away for the employer, capture for one who is neither employer nor retainer. The common
 * part is drawn by RetainerDetails, which calls showPlayer at the end for the buttons. Running
 * away and capturing both send a request that gets makeWayForFight as its callback, to clear the
 * windows.
 */
import { ChatChannel, ChatSupportType } from "../../../../config/openEnums.ts";
import { UIModuleManager } from "../../../../framework/window/UIModuleManager.ts";
import {
  Button,
  GameEvent,
  globalParam,
  models,
  Node,
  ProxyTips,
  proxyOf,
  say,
  TipsManager,
  UITweenType,
  viewOf,
} from "../../../../game/kit.ts";
import type { HomeSlaveBriefPlayerDto } from "../../../../net/messages/index.ts";
import { detailFields, RetainerDetails } from "./RetainerDetails.ts";

/** By name, since the other two lead here. */
const CLOSED_BY_A_FIGHT = ["HomeSlavePlayerDetailView", "HomeSlaveOtherPlayerDetailView", "HomeSlaveSearchSlaveView"];

/**
 * Closes this window too, so nothing that needs it open should follow.
 */
function makeWayForFight(): void {
  for (const name of CLOSED_BY_A_FIGHT) UIModuleManager.close(name);
}

export class HomeSlaveOtherPlayerDetailView extends viewOf("HomeSlaveOtherPlayerDetailView", {
  ...detailFields,
  helpBtn: Button,
  runawayBtn: Button,
  arrestBtn: Button,
  otherLayout: Node,
}) {}

/** A stranger can be captured; from the own employer the player runs away, or calls the family. */
export class HomeSlaveOtherPlayerDetailController extends RetainerDetails<HomeSlaveOtherPlayerDetailView> {
  /**
   * Makes the base class read the other player's details from the model, and the rows leave out
   * release button and countdown.
   */
  protected readonly isOwn = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("helpBtn", () => models.ChatModel.SendSupportLink(ChatChannel.FAMILY, ChatSupportType.HOME_SLAVE));
    this.tap("runawayBtn", () => models.HomeSlaveModel.rebelBeginReq(models.LoginModel.id, makeWayForFight));
    this.tap("arrestBtn", () => this.askToArrest());
    // Retainers go, and employers change, without a push.
    this.hear(GameEvent.HomeSlaveInfoReqBack, () => this.detail && this.draw());
    // The buttons depend on the player's own bonds, which this request brings up to date. Details
    // and bonds may arrive in either order: the later one draws with both.
    this.askUntilAnswered(() => models.HomeSlaveModel.homeSlaveInfoReq());
  }

  /**
   * The player's own retainer gets neither set of buttons.
   */
  protected showPlayer({ briefPlayer }: HomeSlaveBriefPlayerDto): void {
    const model = models.HomeSlaveModel;
    const isEmployer = model.checkIsMyMaster(briefPlayer?.id);
    this.view.otherLayout.active = isEmployer;
    this.view.arrestBtn.node.active = !isEmployer && !model.checkIsMySlave(briefPlayer?.id);
  }

  private askToArrest(): void {
    const model = models.HomeSlaveModel;
    const playerId = this.detail?.self?.briefPlayer?.id;
    if (!playerId) return;
    // Checked before the question, so a player with a full yard is told at once and asked nothing.
    if (model.getMySlavesCount() >= globalParam().homeSlaveCount) return TipsManager.toast(say("随从数量达到上限"));
    // An employer changes just the wording; the request is the same in both cases.
    const question = this.detail?.master?.briefPlayer?.id
      ? say("需战胜该玩家的雇主才可抓捕，是否确认进行抓捕？")
      : say("是否确认抓捕该玩家？");
    ProxyTips.Ask(question, () => model.arrestBeginReq(playerId, makeWayForFight));
  }
}

export class ProxyHomeSlaveOtherPlayerDetail extends proxyOf({
  view: HomeSlaveOtherPlayerDetailView,
  controller: HomeSlaveOtherPlayerDetailController,
  prefab: "uiprefab/HomeSlaveOtherPlayerDetailView",
  tween: UITweenType.scale,
}) {}
