/*
 * Fills a banner with one player's name, server, frame, title and badges, then closes it after a
 * short while. The data comes from LoginBroadcastModel, which must hold the player before the
 * controller is created, since it is read once into a field. Pictures are looked up in the config
 * tables by the ids in that data.
 */
import { DataCache } from "../../config/DataCache.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { ResHelper } from "../../framework/assets/ResHelper.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { UINodeHelper } from "../../framework/nodes/UINodeHelper.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";

const SHOWN_SECONDS = 2;

export class LoginBroadcastView extends viewOf("LoginBroadcastView", {
  title: Sprite,
  playerName: Label,
  sports: Node,
  breakThrough: Node,
  knightLevel: Node,
  knightLevelLabel: Label,
  avatarFrame: Sprite,
}) {}

/** A banner that announces somebody famous and goes by itself. Who comes meanwhile isn't announced. */
export class LoginBroadcastController extends UIController<LoginBroadcastView> {
  /**
   * Taken when the controller is constructed; replacing the object in the model later doesn't
   * change this banner.
   */
  readonly loginBroadcastData = ModelManager.instance.LoginBroadcastModel.loginBroadcastData;

  override OnInit(): void {
    super.OnInit();
    const { view, loginBroadcastData: player } = this;
    const frame = DataCache.tables.TbAvatarFrame.get(player.avatarFrameId);
    // An id without a table row leaves the sprite as the prefab has it; the title below is treated
    // the same way.
    if (frame) LocalizationManager.instance.setSpriteFrame(view.avatarFrame, ResHelper.getItemPath(frame.icon));
    const card = DataCache.tables.TbPrivilegeCard.get(player.maxBuyPrivilege);
    if (card) {
      LocalizationManager.instance.setSpriteFrame(view.title, ResHelper.getPrivilegeCardImagePath(card.cardName));
    }
    // An unknown server gives an empty name, so the label then reads ".Ann" for a player called
    // Ann.
    const server = NetConfig.instance.getServerById(player.serverId)?.serverName ?? "";
    view.playerName.string = `${server}.${player.userName}`;
    view.knightLevelLabel.string = String(player.vipLevel);
    // Badges are greyed, not hidden, when the player hasn't earned them; a VIP level of 0 greys
    // the third.
    if (!player.arenaRankTop1) UINodeHelper.setGray(view.sports, true);
    if (!player.levelRankTop1) UINodeHelper.setGray(view.breakThrough, true);
    if (player.vipLevel === 0) UINodeHelper.setGray(view.knightLevel, true);
    this.SetCd("close", SHOWN_SECONDS, undefined, () => ProxyLoginBroadcast.Close());
  }
}

export class ProxyLoginBroadcast extends proxyOf({
  view: LoginBroadcastView,
  controller: LoginBroadcastController,
  prefab: "uiprefab/LoginBroadcastView",
  close: "destroyRelease",
}) {}
