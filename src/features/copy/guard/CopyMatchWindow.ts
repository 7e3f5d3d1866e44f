/*
 * Runs the lobby in which a player finds two mates for the guard and starts the fight. The buttons
 * send requests through CopyModel, and the answers and events move a small state machine, whose
 * every change goes through enter and redraws the controls. The mates themselves live in
 * CopyModel.matchList, so the slots are redrawn from there and not from a copy. initData must run
 * once the window is open, as it sets the stage to fight and resets the party.
 */
import { CopyTypeEnum } from "../../../config/openEnums.ts";
import { StringUtil } from "../../../framework/text/StringUtil.ts";
import { AdBtnController } from "../../../game/common/ads/AdButton.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  PlayerHelper,
  proxyOf,
  say,
  UIController,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { ProxySimpleFriend } from "../../friendPicker/SimpleFriendWindow.ts";
import { challenge } from "../CopyEnterHelper.ts";
import { hasKey, leastOf } from "../entry/tollgateRules.ts";
import { CopyMatchPlayerItemController } from "./CopyMatchPlayerItem.ts";

/**
 * The order matters, because showControls compares with "<": the ready button is grey in None and
 * Matching, and usable from MatchDone_NotReadly on.
 */
enum State {
  None,
  Matching,
  MatchDone_NotReadly,
  Readly,
}

/**
 * The position here is the index into CopyModel.matchList, and the length is the number of mates a
 * full party needs.
 */
const mateSlots = [
  { slot: "role2CopyMatchPlayerItem", invite: "inviteFriendBtn" },
  { slot: "role3CopyMatchPlayerItem", invite: "inviteFriendBtn2" },
] as const;

const guardType = () => DataCache.tables.TbCopyType.get(CopyTypeEnum.GUARD_PRINCESS)!;

export class CopyMatchView extends viewOf("CopyMatchView", {
  BlockBg: Button,
  closeBtn: Button,
  cancelMatchBtn: Button,
  downTimeLabel: Label,
  addMatchBtn: Button,
  readlyBtn: Button,
  readlyBtnLabel: Label,
  adBtn: Node,
  diffLabel: Label,
  rewardLabel: Label,
  currKeyLabel: Label,
  role1CopyMatchPlayerItem: Node,
  role2CopyMatchPlayerItem: Node,
  role3CopyMatchPlayerItem: Node,
  inviteFriendBtn: Button,
  inviteFriendBtn2: Button,
}) {}

/** The guard's lobby. It stays open under the fight, so that the same party can fight again. */
export class CopyMatchController extends UIController<CopyMatchView> {
  private state = State.None;
  /**
   * The stage that the ready button will challenge; initData sets it.
   */
  private tollgateId = 0;
  private secondsMatching = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("addMatchBtn", "onAddMatchBtnHandler");
    this.tap("cancelMatchBtn", "onCancelMatchBtnHandler");
    this.tap("readlyBtn", "onReadlyBtnHandler");
    this.tap("closeBtn", "onCloseBtnHandler");
    for (const { invite } of mateSlots) this.tap(invite, () => ProxySimpleFriend.Open());
    this.hear(GameEvent.CopyMatchSuccess, this.onMateJoined);
    this.hear(GameEvent.AdInfoChange, this.showControls);
    this.hear(GameEvent.BackpackDataUpdate, (_event, push) => {
      // A push without details may concern the key, so it redraws too. A push with details counts
      // only if it contains the key item.
      if (!push || push.newData?.has(guardType().item?.itemId ?? 0)) this.showControls();
    });
    // Ends the timer and undoes the enterLobby below, however the window is closed.
    this.onDispose(() => {
      this.unschedule(this.countSecond);
      models.CopyModel.leaveLobby();
    });
    models.CopyModel.enterLobby();
  }

  initData(tollgateId: number): void {
    const { diffLabel, rewardLabel } = this.view;
    // A missing stage falls back to level 0, and a missing reward to an amount of 0.
    const { level = 0, rewards: [reward] = [] } = DataCache.tables.TbCopyTollgate.get(tollgateId) ?? {};
    this.tollgateId = tollgateId;
    diffLabel.string = say("难度 %s", level);
    rewardLabel.string = StringUtil.numberToThousand(reward ? Number(leastOf(reward).itemCount) : 0);
    this.nested("adBtn", AdBtnController).onInitView(guardType().adProfitId);
    this.nested("role1CopyMatchPlayerItem", CopyMatchPlayerItemController).init(true);
    // Comes last, and draws the empty mate slots and the controls for the first time.
    this.disband();
  }

  onAddMatchBtnHandler(): void {
    models.CopyModel.addMatchReq(
      this.ifOpen(({ value = false }) => {
        vemo.log.logView(`匹配返回：${value}`);
        // The mates may have come before the answer.
        if (value && this.state === State.None) this.enter(State.Matching);
      }),
    );
  }

  onCancelMatchBtnHandler(): void {
    models.CopyModel.cancelMatchReq(
      this.ifOpen(({ value = false }) => {
        vemo.log.logView(`取消匹配返回：${value}`);
        // The state changes only on a positive answer; until then the matching goes on and its
        // counter keeps running.
        if (value) this.disband();
      }),
    );
  }

  onReadlyBtnHandler(): void {
    // Readly is entered before the request so that the label changes at once. The callback goes
    // back to MatchDone_NotReadly, which keeps the party and lets the player get ready again.
    this.enter(State.Readly);
    challenge(
      this.tollgateId,
      this.ifOpen(() => this.enter(State.MatchDone_NotReadly)),
    );
  }

  onCloseBtnHandler(): void {
    // The window stays open if the answer is negative.
    models.CopyModel.closeReq(this.ifOpen(({ value }) => value && this.Close()));
  }

  /**
   * Every match event redraws the slots, but only a full party changes the state: with one mate of
   * two the lobby stays as it was.
   */
  private onMateJoined(): void {
    this.showMates();
    if (models.CopyModel.matchList.length !== mateSlots.length) return;
    vemo.log.logView("匹配完成");
    this.enter(State.MatchDone_NotReadly);
  }

  private disband(): void {
    // The list is cleared before the slots are drawn, since showMates reads it. Otherwise the old
    // mates would still be shown.
    models.CopyModel.changeData_clearMatchList();
    this.showMates();
    this.enter(State.None);
  }

  private showMates(): void {
    for (const [index, { slot, invite }] of mateSlots.entries()) {
      const mate = models.CopyModel.matchList[index];
      this.nested(slot, CopyMatchPlayerItemController).init(false, mate);
      // A mate's invite button gives way to him once his place is taken.
      this.view[invite].node.active = !mate;
    }
  }

  private enter(state: State): void {
    this.state = state;
    this.showControls();
  }

  /**
   * Derives all the controls from the state and the key, so it can be called after any event. The
   * cancel and match buttons swap places while matching, and the ready button gives way to the ad
   * button when there is no key.
   */
  private showControls(): void {
    const { view, state } = this;
    const type = guardType();
    const isMatching = state === State.Matching;
    view.cancelMatchBtn.node.active = isMatching;
    view.addMatchBtn.node.active = !isMatching;
    for (const button of ["addMatchBtn", "inviteFriendBtn", "inviteFriendBtn2"] as const) {
      // Matching and inviting are possible only in None, before a search has begun or a party is
      // complete.
      this.setGray(button, state !== State.None, { deaf: true });
    }
    this.setGray("readlyBtn", state < State.MatchDone_NotReadly, { deaf: true });
    view.readlyBtnLabel.string = state === State.Readly ? say("已准备") : say("准备战斗");
    view.readlyBtn.node.active = hasKey(type);
    view.adBtn.active = !hasKey(type);
    view.currKeyLabel.string = PlayerHelper.getBackItemByIdAndFormat(type.item?.itemId ?? 0);

    // Stopping the old timer first keeps a single one running, and outside Matching none is left.
    this.unschedule(this.countSecond);
    this.secondsMatching = 0;
    if (!isMatching) return;
    // The direct call shows "0s" at once; the schedule then adds "1s", "2s" and so on.
    this.countSecond();
    this.schedule(this.countSecond, 1);
  }

  /**
   * An arrow kept in a field is the same function for schedule and unschedule, and keeps its
   * "this" when the timer calls it. A new closure for each call could not be unscheduled.
   */
  private readonly countSecond = (): void => {
    this.view.downTimeLabel.string = `${this.secondsMatching++}s`;
  };
}

export class ProxyCopyMatch extends proxyOf({
  view: CopyMatchView,
  controller: CopyMatchController,
  prefab: "uiprefab/CopyMatchView",
}) {}
