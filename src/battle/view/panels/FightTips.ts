/*
 * Shows one change of the player's power, as a rise or as a fall, then fades and removes itself.
 * `onInitView` does it all in one call: it picks the side, writes the amount and starts the tween
 * that ends the tip.
 */
import { Node } from "../../../engine/core/Node.ts";
import { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import { Label } from "../../../engine/text/Label.ts";
import { tween } from "../../../engine/tween/index.ts";
import type { FightTip } from "../../../framework/dialogs/tipWindows.ts";
import { DelegateComponent } from "../../../framework/layers/DelegateComponent.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { vemo } from "../../../framework/vemo.ts";
import { PlayerHelper } from "../../../game/common/PlayerHelper.ts";

export class FightTips extends viewOf("FightTips", {
  fightUp: Node,
  fightDown: Node,
  upLabel: Label,
  downLabel: Label,
}) {}

const STAY_SECONDS = 1.5;
const FADE_SECONDS = 0.5;

/** Tells that the power has risen or fallen. Each change has a tip of its own, which goes by itself. */
export class FightTipsController extends UIController<FightTips> implements FightTip {
  static override readonly View = FightTips;

  onInitView(before: bigint, change: bigint): void {
    vemo.log.logView2(`${before} ${change}`, "战力 - 初始化界面");
    const { fightUp, fightDown, upLabel, downLabel } = this.view;
    // Whatever isn't above zero takes the falling side.
    const rose = change > 0n;
    fightUp.active = rose;
    fightDown.active = !rose;
    upLabel.string = rose ? `+${PlayerHelper.getNumFormat(change)}` : "";
    // The minus is written here, so the amount is turned positive first: -1500n is formatted as
    // 1500n.
    downLabel.string = rose ? "" : `-${PlayerHelper.getNumFormat(-change)}`;
    // As the first child the fire is drawn beneath its siblings.
    this.putEffect("fightUp", rose && "effect/ui_eff_combatFire", { onShown: (fire) => (fire.siblingIndex = 0) });
    const fade = tween(this.getComponent(UIOpacity) ?? this.addComponent(UIOpacity)).to(FADE_SECONDS, { opacity: 0 });
    // Closing by the window's id would take the other tips along.
    const leave = (): void => this.getComponent(DelegateComponent)?.remove(true);
    // The fade works on the opacity component though the node's tween runs it. The tip goes after
    // 1.5 + 0.5 = 2 seconds.
    tween(this.node).delay(STAY_SECONDS).then(fade).call(leave).start();
  }
}
