import type { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";

/** Shows the sprites below a root as heat, or as themselves again. */
export class Overdraw {
  /** Remembered, since some will have gone back to their pools by the time that it is switched off. */
  private heated: Sprite[] | undefined;

  constructor(
    private readonly root: () => Node,
    private readonly spared: readonly string[] = [],
  ) {}

  flip(): void {
    if (this.heated) return this.end();
    const sprites = this.root().getComponentsInChildren(Sprite);
    this.heated = sprites.filter(({ node }) => !this.spared.includes(node.name));
    for (const sprite of this.heated) sprite.showsOverdraw = true;
  }

  end(): void {
    for (const sprite of this.heated ?? []) sprite.showsOverdraw = false;
    this.heated = undefined;
  }
}
