/*
 * Shows the current language's picture on the node's sprite and, if wanted, fits the node to it.
 */
import { SpriteFrame } from "../../engine/assets/Asset.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { LanguageAsset } from "./LanguageAsset.ts";

export class LanguageSprite extends LanguageAsset<SpriteFrame> {
  /** The node takes the picture's size. */
  isRawSize = true;

  override language(): void {
    // Asks for the frame below the picture, as in "language/texture/en/logo/spriteFrame", the same
    // path under which the pack loads it.
    this.showAt(`language/texture/${this.place}/spriteFrame`, SpriteFrame);
  }

  protected override show(frame: SpriteFrame): void {
    const sprite = this.node.getComponent(Sprite);
    if (sprite) sprite.spriteFrame = frame;
    // Runs even if the node has no sprite; only a missing transform or a cleared `isRawSize`
    // leaves the size alone.
    if (this.isRawSize && this.node.transform) this.node.transform.contentSize = frame.originalSize;
  }
}

registerComponents(LanguageSprite);
