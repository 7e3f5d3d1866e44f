import { DataCache } from "../../../config/DataCache.ts";
import { AppearanceEnum } from "../../../config/openEnums.ts";
import type { SpriteFrame } from "../../../engine/assets/Asset.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { ResHelper } from "../../../framework/assets/ResHelper.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import type { BriefPlayerResult } from "../../../net/messages/players.ts";
import { openPlayerCard } from "../openPlayerCard.ts";
import { AppearanceHelper } from "./AppearanceHelper.ts";

export class AvatarFrame extends viewOf("AvatarFrame", { border: Sprite, headIcon: Sprite, avatarFrame: Sprite }) {}

/** A head in its frame. It wears the player's own, and follows that, until it is handed somebody else's. */
export class AvatarFrameController extends UIController<AvatarFrame> {
  static override readonly View = AvatarFrame;
  private onClick: (() => void) | undefined;
  private showsOwn = true;
  /** The prefab's picture, for a player without a frame. */
  private plain: SpriteFrame | null = null;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.node, () => this.onClick?.());
    if (!this.view.avatarFrame) return;
    this.plain = this.view.avatarFrame.spriteFrame;
    this.onDispose(() => this.showPlain());
    this.hear(GameEvent.AppearanceWearSuccess, this.onWear);
    this.onAvatarFrame();
  }

  override OnDispose(): void {
    super.OnDispose();
    this.onClick = undefined;
  }

  /** Somebody's head: without a frame id the plain one, never the viewer's. All heads are the prefab's, whatever `avatarId` says. */
  onInitView(_avatarId: string | undefined, frameId: number | undefined, onClick?: () => void): void {
    this.onAvatarFrame(frameId);
    this.onSetCallBack(onClick);
  }

  /** A player's head, which opens that player's card. */
  showPlayer(player: BriefPlayerResult | undefined): void {
    this.onInitView(undefined, player?.avatarFrameId, () => openPlayerCard(player));
  }

  onSetCallBack(onClick: (() => void) | undefined): void {
    this.onClick = onClick;
  }

  /** Without an argument, the player's own; an id that turns out to be missing is the plain frame. */
  onAvatarFrame(...given: [frameId?: number]): void {
    this.showsOwn = given.length === 0;
    if (!this.view.avatarFrame) return;
    const frame = DataCache.tables.TbAvatarFrame.get(
      this.showsOwn ? AppearanceHelper.getAvatarFrameId() : (given[0] ?? 0),
    );
    this.setPicture("avatarFrame", frame && ResHelper.getItemPath(frame.icon));
    if (!frame) this.showPlain();
  }

  private onWear(_event: string, slot: AppearanceEnum): void {
    if (this.showsOwn && slot === AppearanceEnum.AVATAR_FRAME) this.onAvatarFrame();
  }

  private showPlain(): void {
    this.view.avatarFrame.spriteFrame = this.plain;
  }
}

registerComponents(AvatarFrameController);
