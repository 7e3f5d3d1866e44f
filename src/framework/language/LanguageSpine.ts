/*
 * Puts the current language's skeleton data on the node's `Skeleton` and plays the animation that
 * was its default when this component loaded.
 */
import { registerComponents } from "../../engine/core/classes.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { SkeletonData } from "../../engine/skeleton/SkeletonData.ts";
import { LanguageAsset } from "./LanguageAsset.ts";

export class LanguageSpine extends LanguageAsset<SkeletonData> {
  private animation = "";

  override onLoad(): void {
    // Remembered here so that `show` can play the same name after each exchange of the data.
    // Without a skeleton it stays empty.
    this.animation = this.node.getComponent(Skeleton)?.defaultAnimation ?? "";
  }

  override language(): void {
    this.showAt(`language/spine/${this.place}`, SkeletonData);
  }

  protected override show(data: SkeletonData): void {
    const skeleton = this.node.getComponent(Skeleton);
    if (!skeleton) return;
    // The data goes in before the play call, so the animation is started on the new skeleton and
    // not on the one being replaced.
    skeleton.skeletonData = data;
    skeleton.playAnimation(0, this.animation, true);
  }
}

registerComponents(LanguageSpine);
