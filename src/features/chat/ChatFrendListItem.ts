/*
 * Draws one person in the lists of the private chat and turns taps into events. `SetData` stores
 * the player and fills the row; the tap handlers and the red dot read that stored player later. A
 * tap for a talk only dispatches `ChatGoPrivate`, and the controller of the private chat, which
 * hears it, opens the conversation.
 */
import { StringUtil } from "../../framework/text/StringUtil.ts";
import { openPlayerCard } from "../../game/common/openPlayerCard.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  RedDef,
  ResHelper,
  Sprite,
  say,
  UIController,
  vemo,
  viewOf,
} from "../../game/kit.ts";
import type { BriefPlayerResult, BriefStatePlayerResult } from "../../net/messages/players.ts";
import { FriendChannelTypeEnum as Page } from "./ChatDefine.ts";
import { linkTitle } from "./rows/cards.ts";

export class ChatFrendListItem extends viewOf("ChatFrendListItem", {
  head: Button,
  border: Sprite,
  avatarFrame: Sprite,
  headIcon: Sprite,
  Name: Label,
  isLine: Sprite,
  notLine: Sprite,
  powerNode: Node,
  levelLabel: Label,
  figthPowerLabel: Label,
  content: Label,
  ToChatBtn: Button,
  redDot: Node,
}) {}

/** A friend or a recent partner. The head opens the card, all the rest the conversation. */
export class ChatFrendListItemController extends UIController<ChatFrendListItem> {
  static override readonly View = ChatFrendListItem;
  /**
   * The handlers read this when they run, so a row given another player acts for the new one
   * without registering again.
   */
  private player: BriefPlayerResult = {};

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const talk = (): void => vemo.message.dispatchEvent(GameEvent.ChatGoPrivate, this.player);
    this.tap(this.node, talk);
    this.tap("ToChatBtn", talk);
    this.tap("head", () => openPlayerCard(this.player));
    // The event names only the dot's key and not the partner, so the row looks up its own state
    // again.
    this.hear(GameEvent.OnRedDotNumUpdate, (_event, key: string) => {
      if (key === RedDef.Red_Chat_Channel_Chatone) this.UpdateRedDot();
    });
  }

  /**
   * The page decides what shows: FRIEND has the fight power and the chat button, RECORD the last
   * message.
   */
  SetData(page: Page, { briefPlayer: player = {}, onOffLineStateResult: state }: BriefStatePlayerResult): void {
    this.player = player;
    const { view } = this;
    const avatar = DataCache.tables.TbAvatar.get(player.avatarId ?? 0);
    const frame = DataCache.tables.TbAvatarFrame.get(player.avatarFrameId ?? 0);
    this.setPicture("headIcon", ResHelper.getAppearanceIconPath(avatar?.icon || "icon_role_0021"));
    // Without a frame record no path is given at all; the default frame stands in only for a
    // record that names no icon. The avatar above falls back in both cases.
    this.setPicture("avatarFrame", frame && ResHelper.getItemPath(frame.icon || "title_avatar_frame_broder_2"));
    view.Name.string = player.userName ?? "";
    // A missing state counts as offline, so exactly one of the two marks shows.
    view.isLine.node.active = state?.online ?? false;
    view.notLine.node.active = !state?.online;
    view.powerNode.active = view.ToChatBtn.node.active = page === Page.FRIEND;
    view.levelLabel.string = say("LV.%s", player.playerLevel ?? 0);
    view.figthPowerLabel.string = StringUtil.numberToThousand(Number(player.fightPower ?? 0n));
    view.content.node.active = page === Page.RECORD;
    // Entries are appended, so the last one is the latest. A partner of whom nothing was heard
    // gives undefined.
    const last = models.ChatModel.ChatData.ChatFriendDic.get(player.id ?? 0n)?.elements.at(-1)?.chatResult?.content;
    // A link shows its title in place of its raw content; other messages show as they are.
    view.content.string = linkTitle(last) ?? last ?? "";
    this.UpdateRedDot();
  }

  /**
   * Goes through `isUnread` and not the set of notices, so a blocked partner never lights the dot.
   */
  UpdateRedDot(): void {
    this.view.redDot.active = models.ChatModel.ChatData.isUnread(this.player.id ?? 0n);
  }
}
