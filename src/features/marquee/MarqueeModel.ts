/*
 * Queues pushed broadcasts and starts them one at a time. S2CMarqueePush reports a line to the
 * chat's news, puts it in the queue and calls DoNext, which hands the last one added to the strip.
 * When a line has run out, the strip must clear isPlaying and call DoNext again, or the queue
 * stands still until the next push.
 */
import { ChatChannel, ChatType } from "../../config/openEnums.ts";
import { BaseModel, GameEvent, globalParam, models, registerModel, vemo } from "../../game/kit.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import type { MarqueePush } from "../../net/messages/players.ts";
import { MarqueeView, ProxyMarquee } from "./MarqueeWindow.ts";

/** The server's broadcasts. Each goes into the news, and they take turns on the strip, the newest first. */
export class MarqueeModel extends BaseModel {
  isPlaying = false;
  private readonly waiting: MarqueePush[] = [];

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_6_55, this.S2CMarqueePush);
  }

  S2CMarqueePush(line: MarqueePush): void {
    if (!line.content && !line.title) return;
    this.AddNotify(line);
    // Makes room by giving up the newest line that waits. With a maximum of 3, a push that finds 4
    // waiting replaces the last of them.
    if (this.waiting.length > globalParam().marqueeQueueLengthMax) this.waiting.pop();
    this.waiting.push(line);
    this.DoNext();
  }

  AddNotify({ id, content }: MarqueePush): void {
    const result = { content, type: ChatType.TEXT };
    models.ChatModel.OnReportUniqueNotity({ notifyId: id, channelId: ChatChannel.NEWS, result });
  }

  DoNext(): void {
    const isOpen = ProxyMarquee.IsOpened();
    // A run whose strip never came, or was closed by somebody else, will never end.
    if (vemo.gui.isLoading(MarqueeView.NAME) || (this.isPlaying && isOpen)) return;
    const line = this.waiting.pop();
    if (!line) return;
    this.isPlaying = true;
    // A strip that is already open hears the event; a new one can't have heard it and gets the
    // line once it has opened.
    if (isOpen) return vemo.message.dispatchEvent(GameEvent.ChatMarqueeNotifyUpdate, line);
    ProxyMarquee.Open((strip) => strip.OnChatMarqueeNotifyUpdate("", line));
  }

  CheckSpeed(): boolean {
    // The running line isn't counted: with a marqueeSpeedCount of 2, the third waiting line
    // changes the speed.
    return this.waiting.length > globalParam().marqueeSpeedCount;
  }

  /** In pixels a second. */
  GetSpeed(): number {
    const { marqueeSpeedTweenSpeed, marqueeNormalTweenSpeed } = globalParam();
    return this.CheckSpeed() ? marqueeSpeedTweenSpeed : marqueeNormalTweenSpeed;
  }
}

registerModel(MarqueeModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    MarqueeModel: MarqueeModel;
  }
}
declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.ChatMarqueeNotifyUpdate]: MarqueePush;
  }
}
