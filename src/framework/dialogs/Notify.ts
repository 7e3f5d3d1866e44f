import { type Animation, FINISHED } from "../../engine/animation/Animation.ts";
import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { NodeEvent } from "../../engine/core/Node.ts";
import type { Label } from "../../engine/text/Label.ts";
import { LanguageLabel } from "../language/LanguageLabel.ts";
import type { ToastContent } from "../layers/LayerNotify.ts";

/** The room for a toast's text; a longer one goes on in a second line, in smaller letters. */
const LARGEST = { width: 580, height: 48 };

/** One toast. It shows its text and goes with the end of its animation. */
export class Notify extends Component implements ToastContent {
  lab_content: Label | null = null;
  animation: Animation | null = null;

  override onLoad(): void {
    this.animation?.once(FINISHED, () => this.node.destroy());
    this.lab_content?.node.on(NodeEvent.sizeChanged, this.limit, this);
  }

  toast(content: string, useI18n: boolean): void {
    const label = this.lab_content;
    const localised = label?.getComponent(LanguageLabel);
    if (localised) localised.enabled = useI18n;
    if (useI18n && localised) localised.dataID = content;
    else if (label) label.string = content;
  }

  private limit(): void {
    const label = this.lab_content!;
    const box = label.node.transform!;
    if (label.overflow !== "none" || box.width <= LARGEST.width) return;
    label.wrap = true;
    label.overflow = "shrink";
    box.setSize(LARGEST.width, LARGEST.height);
  }
}

registerComponents(Notify);
