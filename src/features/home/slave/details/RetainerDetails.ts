/*
 * Holds what the two detail windows share: loading a player, drawing his employer and his list of
 * retainers, and telling how much he is weakened. A subclass says through isOwn which details it
 * means, and adds its own part in showPlayer. The opener has to call initData, which stores and
 * sends the request; the answer leads to draw, which reads the model and calls showPlayer last.
 */
import type { BaseView, BoundFields } from "../../../../framework/mvc/viewOf.ts";
import { AvatarFrameController } from "../../../../game/common/looks/AvatarFrame.ts";
import { openPlayerCard } from "../../../../game/common/openPlayerCard.ts";
import {
  Button,
  globalParam,
  Label,
  models,
  Node,
  ProxyTips,
  say,
  UIController,
  VirtualList,
} from "../../../../game/kit.ts";
import type { HomeSlaveBriefPlayerDto, HomeSlaveDetailDto } from "../../../../net/messages/index.ts";
import { showNameAndPower, stageText } from "../playerEntry.ts";
import { HomeSlavePlayerDetailItemController } from "./HomeSlavePlayerDetailItem.ts";

/**
 * Both windows spread these into their views, so a field added here must exist in both prefabs.
 */
export const detailFields = {
  closeBtn: Button,
  tipsBtn: Button,
  employerBtn: Button,
  playerNameLabel: Label,
  figthPowerLabel: Label,
  curSlaveCountLabel: Label,
  employTollgateLabel: Label,
  employerFigthPowerLabel: Label,
  employerNameLabel: Label,
  slaveList: VirtualList,
  avatarFrame: Node,
  notEmployerNode: Node,
  employerNode: Node,
  noSlaveBg: Node,
} as const;

/**
 * Lets the shared code use these fields whatever else a subclass adds to its view.
 */
type DetailView = BaseView & BoundFields<typeof detailFields>;

/** A player, his employer and his retainers. */
export abstract class RetainerDetails<V extends DetailView> extends UIController<V> {
  protected abstract readonly isOwn: boolean;
  /** Nothing until the answer has come: the model may still hold another player. */
  protected detail: HomeSlaveDetailDto | undefined;
  /**
   * Does nothing until initData puts the request for its player here, so a subclass may call it at
   * any time.
   */
  protected reload = (): void => {};

  /** What only this window shows of its player. */
  protected abstract showPlayer(self: HomeSlaveBriefPlayerDto): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.closeBtn, "Close");
    this.tap(this.view.tipsBtn, () => this.tellWeakening());
    this.tap(this.view.employerBtn, () => openPlayerCard(this.detail?.master?.briefPlayer));
  }

  /** Whose details these are, for good. */
  initData(playerId: bigint): void {
    // One guarded callback serves the first request and each reload, as either answer may find the
    // window closed.
    const draw = this.ifOpen(() => this.draw());
    this.reload = () => models.HomeSlaveModel.getOtherPlayerDetailReq(playerId, draw);
    this.askUntilAnswered(this.reload, { afterBreaks: true });
  }

  /**
   * Can run at any time, also before an answer: without the player himself it leaves the view as
   * it is.
   */
  protected draw(): void {
    const { view, isOwn } = this;
    // Read anew on each draw and kept, because the employer's button and the subclasses take their
    // ids from it.
    this.detail = models.HomeSlaveModel.detailOf(isOwn);
    const { self, master, slave } = this.detail ?? {};
    if (!self) return;
    showNameAndPower(view.playerNameLabel, view.figthPowerLabel, self.briefPlayer);
    const head = this.nested(view.avatarFrame, AvatarFrameController);
    // The frame id is passed on for other players only.
    if (!isOwn) head.onAvatarFrame(self.briefPlayer?.avatarFrameId);

    view.employerNode.active = !!master;
    view.notEmployerNode.active = !master;
    // Without an employer this clears the name and sets the power to zero, so nothing stays from
    // an earlier draw.
    showNameAndPower(view.employerNameLabel, view.employerFigthPowerLabel, master?.briefPlayer);
    view.employTollgateLabel.string = master ? stageText(master.cfgId) : "";

    const slaves = slave?.players ?? [];
    view.noSlaveBg.active = slaves.length === 0;
    // The limit is the same global setting that stops a capture when the yard is full.
    view.curSlaveCountLabel.string = say("随从数：%s/%s", slaves.length, globalParam().homeSlaveCount);
    this.fillList(view.slaveList, slaves, HomeSlavePlayerDetailItemController, (row, entry) =>
      row.initData(entry, isOwn),
    );
    // Comes last, when the detail field and the common part are already in place.
    this.showPlayer(self);
  }

  private tellWeakening(): void {
    // Zero or a missing value both lead to the text for no weakening.
    const percent = models.HomeSlaveModel.getPlayerDetailDebuff(this.isOwn);
    const contentText = percent ? say("玩家攻击、防御和同伴伤害各下降%s%", percent) : say("无衰减效果");
    ProxyTips.Open((dialog) => dialog.onSetData({ contentText, sureCallBack: () => {} }));
  }
}
