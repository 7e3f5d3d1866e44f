/*
 * Shows one short text at a world point and calls back when its time is up. The caller hands over
 * text, size and place through setData, which needs the label and opacity that onPlaced has
 * fetched. BattleOptimize then decides between a text that rises and fades and one that stands
 * still. Either way the end is left to onDone, since nothing here removes the node.
 */
import type { Vec2 } from "../../../engine/base/math.ts";
import { Component } from "../../../engine/core/Component.ts";
import { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import { Label } from "../../../engine/text/Label.ts";
import { tween } from "../../../engine/tween/index.ts";
import { BattleOptimize } from "../../manager/BattleOptimize.ts";
import { cosmeticRandom } from "../../manager/chance.ts";
import { DamageHudEnum } from "../battleView.ts";

const HOLD_SECONDS = 0.12;
const RISE_SECONDS = 0.55;
const CRIT_RISE_SECONDS = 0.7;
const RISE = 80;
/** Words rise above the numbers that come with them. */
const WORD_RISE = 130;
const SCATTER = 50;
/** When the governor has taken the motion away. */
const STILL_SECONDS = 0.3;

export interface Floating {
  readonly text: string;
  readonly fontSize: number;
  readonly worldPosition: Readonly<Vec2>;
  readonly style: DamageHudEnum;
  readonly randomX: boolean;
}

/** A number or word that rises from a unit. Tweens end it, since they outlast both its being hidden and a logout. */
export class DamageComp extends Component {
  private _label!: Label;
  private _op!: UIOpacity;

  override onPlaced(): void {
    this._label = this.getComponent(Label) ?? this.addComponent(Label);
    this._op = this.getComponent(UIOpacity) ?? this.addComponent(UIOpacity);
  }

  setData(floating: Floating, onDone: () => void): void {
    this._label.fontSize = floating.fontSize;
    this._label.string = floating.text;
    // A finished fade leaves the opacity at 0, so without this a second text on the same node
    // would be invisible.
    this._op.opacity = 255;
    this.node.worldPosition = floating.worldPosition;
    if (BattleOptimize.DYN_PERFOR_DAMAGE_FLOATTEXT_TWEEN) this.playTween(floating, onDone);
    else tween(this.node).delay(STILL_SECONDS).call(onDone).start();
  }

  private playTween({ worldPosition: from, style, randomX }: Floating, onDone: () => void): void {
    const seconds = style === DamageHudEnum.Crit ? CRIT_RISE_SECONDS : RISE_SECONDS;
    // From (0, 100) a Text ends at y 230 and any other style at y 180.
    const worldPosition = {
      x: from.x + (randomX ? cosmeticRandom.getRandomInt(-SCATTER, SCATTER) : 0),
      y: from.y + (style === DamageHudEnum.Text ? WORD_RISE : RISE),
    };
    const rise = tween(this.node).to(seconds, { worldPosition });
    const fade = tween(this._op).to(seconds, { opacity: 0 }, { easing: "circIn" });
    // The hold comes first, so a Crit calls back after 0.12 + 0.7 = 0.82 s and other styles after
    // 0.67 s.
    tween(this.node).delay(HOLD_SECONDS).parallel(rise, fade).call(onDone).start();
  }
}
