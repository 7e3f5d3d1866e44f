/*
 * Shows one change of a property as a short float on a pooled node. `OnRegisterEvent` starts the
 * animation, `onInitView` picks and writes the label, and the animation's end returns the node to
 * the pool.
 */
import { DataCache } from "../../../config/DataCache.ts";
import { Animation, FINISHED } from "../../../engine/animation/Animation.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import { Label } from "../../../engine/text/Label.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { getPropertyFormat, getPropFontName } from "./propertyTexts.ts";

export class PropTips extends viewOf("PropTips", { upLabel: Label, downLabel: Label }) {}

/** The change of a property floats over the screen once, and then goes back to its pool by itself. */
export class PropTipsController extends UIController<PropTips> {
  static override readonly View = PropTips;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const animation = this.node.getComponent(Animation)!;
    animation.on(FINISHED, this.onFinished, this);
    // The node outlives this controller. A listener left on it would answer the end of a later
    // float too.
    this.onDispose(() => animation.off(FINISHED, this.onFinished, this));
    animation.play();
  }

  onInitView(propertyType: number, value: number): void {
    const { upLabel, downLabel } = this.view;
    // A reused node may still show the label of its last float.
    upLabel.node.active = downLabel.node.active = false;
    // Without a row both labels stay hidden, but the animation runs on and brings the node back.
    if (!DataCache.tables.TbBattlePower.get(propertyType)) return;
    const [label, sign] = value > 0 ? [upLabel, "+"] : [downLabel, "-"];
    // The sign is written apart, so -7 is formatted as 7 and reads "-7" after the name.
    label.string = `${getPropFontName(propertyType)}${sign}${getPropertyFormat(propertyType, Math.abs(value))}`;
    label.node.active = true;
  }

  private onFinished(): void {
    VPoolManager.instance.putUI(this);
  }
}

registerComponents(PropTipsController);
