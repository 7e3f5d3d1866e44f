/*
 * Builds the words that announce a wave and shows them on a passing ribbon effect. `waveWords`
 * makes the markup, and `showWaveTip` takes finished markup, so other words can use the same
 * ribbon.
 */
import { Animation } from "../../../engine/animation/Animation.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { RichText } from "../../../engine/text/RichText.ts";
import { say } from "../../../framework/text/say.ts";
import type { PassingEffects } from "../PassingEffects.ts";

const TIP_SECONDS = 2;

export const boldOutlined = (text: string, width: number): string =>
  `<b><outline color=#000000 width=${width}>${text}</outline>`;

export const waveWords = (wave: number): string => boldOutlined(say("第 %s 波", wave), 3);

/** A ribbon with these words slides in from the left, and fades. */
export function showWaveTip(effects: PassingEffects, parent: Node, markup: string): void {
  // The words are set before the animation starts. A ribbon that lacks the text or the animation
  // simply goes without it.
  const onShown = (ribbon: Node): void => {
    const words = ribbon.getComponentInChildren(RichText);
    if (words) words.string = markup;
    ribbon.getComponent(Animation)?.play("animation");
  };
  effects.show("effect/ui_eff_tip_l2r", TIP_SECONDS, onShown, parent);
}
