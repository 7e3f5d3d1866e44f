import { RegexUtil } from "../../framework/text/RegexUtil.ts";
import { type Markup, systemText } from "../../game/common/chatContent.ts";
import {
  escapeRichText,
  GameEvent,
  LayerType,
  models,
  Node,
  proxyOf,
  RichText,
  UIController,
  viewOf,
} from "../../game/kit.ts";
import type { MarqueePush } from "../../net/messages/players.ts";

/** The operator's words are rich text; what is put into them may be a player's name, and is not. */
const RICH: Markup = { words: (text) => RegexUtil.ToHtmlColor(text), value: escapeRichText };

export class MarqueeView extends viewOf("MarqueeView", {
  marqueeView: Node,
  marqueeContent: Node,
  marqueeText1: RichText,
  marqueeText2: RichText,
}) {}

/** The strip over which a broadcast runs. It closes when none is left. */
export class MarqueeController extends UIController<MarqueeView> {
  private readonly model = models.MarqueeModel;
  private turn = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.ChatMarqueeNotifyUpdate, this.OnChatMarqueeNotifyUpdate);
  }

  OnChatMarqueeNotifyUpdate(_event: string, { title = "", content = "" }: MarqueePush): void {
    const { marqueeView, marqueeText1, marqueeText2 } = this.view;
    const text = ++this.turn % 2 === 0 ? marqueeText1 : marqueeText2;
    const { node } = text;
    const half = marqueeView.transform!.width / 2;
    node.active = true;
    node.x = half;
    text.string = `<b>${RICH.words(title)}${systemText(content, RICH)}</b>`;
    // By the next frame the text knows its width.
    this.scheduleOnce(() => {
      const distance = half + node.transform!.width;
      this.animate(node)
        .to(Math.trunc(distance / this.model.GetSpeed()), { x: -distance })
        .call(() => this.CheckClose(node))
        .start();
    });
  }

  CheckClose(finished: Node): void {
    finished.active = false;
    this.model.isPlaying = false;
    this.model.DoNext();
    if (!this.view.marqueeText1.node.active && !this.view.marqueeText2.node.active) this.Close();
  }
}

export class ProxyMarquee extends proxyOf({
  view: MarqueeView,
  controller: MarqueeController,
  prefab: "uiprefab/MarqueeView",
  layer: LayerType.Tips,
  close: "destroyRelease",
}) {}
