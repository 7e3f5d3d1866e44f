/*
 * Plays one animation when a touch starts and another when it ends or is cancelled, on top of the
 * touch guard it inherits. Loading adds the Animation and its clips first, then lets the base
 * class register the listeners that call the two touch methods. The guard has no say in the
 * animations: a touch it refuses still plays the release.
 */
import { Animation } from "../../engine/animation/Animation.ts";
import { AnimationClip } from "../../engine/animation/AnimationClip.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import type { TouchEvent } from "../../engine/input/index.ts";
import { vemo } from "../vemo.ts";
import { ButtonSimple } from "./ButtonSimple.ts";

const PRESS = "button_scale_start";
const RELEASE = "button_scale_end";

/** A guarded button that gives way under the finger. */
export class ButtonEffect extends ButtonSimple {
  disabledEffect = false;
  private anim!: Animation;

  get grayscale(): boolean {
    return this.node.getComponent(Sprite)?.grayscale ?? false;
  }
  set grayscale(value: boolean) {
    const sprite = this.node.getComponent(Sprite);
    if (sprite) sprite.grayscale = value;
  }

  override onLoad(): void {
    this.anim = this.node.addComponent(Animation);
    // The clips are loaded before the first window opens.
    const clips = [PRESS, RELEASE].map((name) => vemo.res.get(`common/anim/${name}`, AnimationClip));
    this.anim.defaultClip = clips[0] ?? null;
    // The touch methods play a clip by this name, so the asset must be named like its constant. A
    // clip that wasn't found is left out.
    for (const clip of clips) if (clip) this.anim.createState(clip, clip.name);
    super.onLoad();
  }

  override onTouchtStart(_event: TouchEvent): void {
    if (!this.disabledEffect) this.anim.play(PRESS);
  }
  override onTouchEnd(event: TouchEvent): void {
    if (!this.disabledEffect) this.anim.play(RELEASE);
    super.onTouchEnd(event);
  }
}

registerComponents(ButtonEffect);
