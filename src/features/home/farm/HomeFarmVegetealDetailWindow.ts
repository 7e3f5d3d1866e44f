/*
 * Shows who is stealing from a land and how long it will last, with buttons to fight the thief or
 * to call for help. The land's record comes in through initData, which keeps just the two ids that
 * the buttons need later. The window closes itself when the theft's time is up or when an event
 * finds the land without a thief, and after help has been asked for.
 */
import { ChatChannel } from "../../../config/openEnums.ts";
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  ProgressBar,
  proxyOf,
  say,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import type { BriefPlayerResult, HomeFarmLandInfoDto as Land } from "../../../net/messages/index.ts";
import { askForHelp, ProxyHomeFarmSimpleFriend } from "./HomeFarmSimpleFriendWindow.ts";
import { farmReloads, hasThief, theftSpan } from "./lands.ts";
import { showSpan } from "./showSpan.ts";

export class HomeFarmVegetealDetailView extends viewOf("HomeFarmVegetealDetailView", {
  blockBg: Node,
  nameLabel: Label,
  levelLabel: Label,
  avatarFrame: Node,
  progressBar: ProgressBar,
  progressLabel: Label,
  btnLayout: Node,
  sureButton: Button,
  friendHelpBtn: Button,
  familyHelpBtn: Button,
}) {}

/** Who is stealing from a land, and the ways to be rid of him. */
export class HomeFarmVegetealDetailController extends UIController<HomeFarmVegetealDetailView> {
  private landId = 0;
  private thiefId = 0n;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const model = models.HomeFarmModel;
    this.tap("blockBg", "Close");
    // The owner is read at the tap, so the fight concerns whichever farm is on show, the own or a
    // visited one.
    this.tap("sureButton", () => model.homeFarmBattleBeginReq(model.shownOwnerId, this.landId));
    this.tap("friendHelpBtn", () => {
      const close = this.ifOpen(() => this.Close());
      ProxyHomeFarmSimpleFriend.Open((picker) => {
        // The picker gets its ids before this window closes, because they are read from here.
        picker.initData(this.landId, this.thiefId);
        close();
      });
    });
    this.tap("familyHelpBtn", () => {
      askForHelp(ChatChannel.FAMILY, this.landId);
      this.Close();
    });
    // It stays open through the fight, and until a lost one is tried again.
    for (const event of [GameEvent.HomeFarmUpdateLandInfo, ...farmReloads])
      this.hear(event, () => hasThief(model.shownLand(this.landId) ?? {}) || this.Close());
  }

  initData(land: Land): void {
    const { view } = this;
    const me = models.LoginModel;
    // Without a theft the thief's id is 0n and the beginning is undefined.
    const { playerId = 0n, beginTime } = land.vegetealInfo ?? {};
    const head = this.nested("avatarFrame", AvatarFrameController);
    this.landId = land.id ?? 0;
    this.thiefId = playerId;
    // A player who looks at his own theft gets no buttons, as they all serve to drive the thief
    // off.
    view.btnLayout.active = playerId !== me.id;
    showSpan(this, view.progressLabel, view.progressBar, theftSpan(land, beginTime), () => this.Close());
    // The player's own name and level are at hand, so no request is needed.
    if (playerId === me.id) return this.showName(me);
    // Until the answer comes, the head is set without a frame id; the thief's own follows together
    // with his name.
    head.onAvatarFrame(undefined);
    this.askUntilAnswered(() =>
      models.VisitPlayerDetailModel.C2SBriefPlayerById(
        playerId,
        undefined,
        this.ifOpen((thief) => {
          this.showName(thief);
          head.onAvatarFrame(thief.avatarFrameId);
        }),
      ),
    );
  }

  /**
   * Asks for just the two fields that the login model and the server's brief player share, so
   * either can be passed.
   */
  private showName({ userName = "", playerLevel = 0 }: Pick<BriefPlayerResult, "userName" | "playerLevel">): void {
    this.view.nameLabel.string = userName;
    this.view.levelLabel.string = say("LV.%s", playerLevel);
  }
}

export class ProxyHomeFarmVegetealDetail extends proxyOf({
  view: HomeFarmVegetealDetailView,
  controller: HomeFarmVegetealDetailController,
  prefab: "uiprefab/HomeFarmVegetealDetailView",
}) {}
