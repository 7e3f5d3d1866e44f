/*
 * Shows how long a chat ban still lasts. SetData starts a countdown that closes the window at the
 * end, and a tap on the background or the button closes it sooner.
 */
import { Button, DateHelper, Label, Node, proxyOf, UIController, viewOf } from "../../game/kit.ts";

export class ChatSilenceView extends viewOf("ChatSilenceView", { blockBg: Node, sureBtn: Button, time: Label }) {}

/** Tells a player who is banned from the chat how long that lasts. */
export class ChatSilenceController extends UIController<ChatSilenceView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("sureBtn", "Close");
  }

  SetData(banEnd: number): void {
    // A ban that is already over, even by equal times, closes the window before a countdown
    // starts.
    if (banEnd <= DateHelper.getTime()) return this.Close();
    this.showCountdown("time", banEnd, {
      format: (seconds) => DateHelper.secondsFormatHoursOrMinutes(seconds),
      round: Math.floor,
      onEnd: () => this.Close(),
    });
  }
}

export class ProxyChatSilence extends proxyOf({
  view: ChatSilenceView,
  controller: ChatSilenceController,
  prefab: "uiprefab/Chat/ChatSilenceView",
}) {}
