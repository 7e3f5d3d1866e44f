/*
 * Lets the player choose the number of shares and sends the packet off. `UpdateView` stores the
 * packet and its kind, then calls `followSlider`, which also runs at each slide and keeps `count`
 * in step with the label. The send button passes on this stored count.
 */
import { WidgetEvent } from "../../engine/widgets/EventHandler.ts";
import { Slider } from "../../engine/widgets/Slider.ts";
import { Button, Label, models, Node, ProgressBar, proxyOf, texts, UIController, viewOf } from "../../game/kit.ts";
import { Audience } from "./Audience.ts";
import { kindOf } from "./kindOf.ts";

export class RedPacketSendView extends viewOf("RedPacketSendView", {
  BlockBg: Button,
  worldNode: Node,
  familyNode: Node,
  nameLabel: Label,
  descLabel: Label,
  rewardCountLabel: Label,
  sendBtn: Button,
  sliderNode: Node,
  progressNode: ProgressBar,
  progressNode_Slider: Slider,
  countLabel: Label,
  minLabel: Label,
  maxLabel: Label,
  countNode: Node,
  countLabel2: Label,
}) {}

/** The player chooses into how many shares an own packet splits. */
export class RedPacketSendController extends UIController<RedPacketSendView> {
  private id = "";
  private kind: ReturnType<typeof kindOf>;
  private count = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("sendBtn", () => {
      // Read before `Close`, so that the request doesn't depend on the state of a closed window.
      const { id, kind, count } = this;
      this.Close();
      if (kind) models.RedPacketModel.C2SRedPacketSend(id, kind.id, count);
    });
    const { node } = this.view.progressNode;
    node.on(WidgetEvent.slide, this.followSlider, this);
    // `off` gets the same function and target as `on`, or the listener would not be found.
    this.onDispose(() => node.off(WidgetEvent.slide, this.followSlider, this));
  }

  UpdateView(configId: number, id: string): void {
    this.id = id;
    this.kind = kindOf(configId);
    const { view, kind } = this;
    if (!kind) return;
    view.worldNode.active = kind.type === Audience.WORLD;
    // Whatever isn't a world packet is shown as a family packet.
    view.familyNode.active = !view.worldNode.active;
    view.nameLabel.string = texts.get(kind.name);
    view.descLabel.string = texts.get(kind.triggerDesc);
    view.rewardCountLabel.string = `x${kind.amount}`;
    // With equal bounds there is nothing to choose, so a fixed number takes the slider's place.
    view.countNode.active = kind.minCount === kind.maxCount;
    view.sliderNode.active = !view.countNode.active;
    view.minLabel.string = String(kind.minCount);
    view.maxLabel.string = view.countLabel2.string = String(kind.maxCount);
    // Sets the first count from where the slider stands. Without it, a send before any slide would
    // carry 0 or the count of an earlier packet.
    this.followSlider();
  }

  private followSlider(): void {
    const { view, kind } = this;
    if (!kind) return;
    const { progress } = view.progressNode_Slider;
    view.progressNode.progress = progress;
    // Rounded down, so the maximum needs the slider at its very end. From 5 to 20, half way gives
    // 12.5 and so 12, and 0.99 gives 19.
    this.count = Math.floor(kind.minCount + progress * (kind.maxCount - kind.minCount));
    view.countLabel.string = String(this.count);
  }
}

export class ProxyRedPacketSend extends proxyOf({
  view: RedPacketSendView,
  controller: RedPacketSendController,
  prefab: "uiprefab/redPacket/RedPacketSendView",
  close: "destroyRelease",
}) {}
