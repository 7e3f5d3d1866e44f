import { Color } from "../../../engine/base/Color.ts";
import { director } from "../../../engine/core/Director.ts";
import { Node } from "../../../engine/core/Node.ts";
import { view } from "../../../engine/core/view.ts";
import { Graphics } from "../../../engine/draw/Graphics.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";

/** Shows the sprites below a root as heat, or as themselves again. */
export class Overdraw {
  /** Remembered, since some will have gone back to their pools by the time that it is switched off. */
  private heated: Sprite[] | undefined;

  private ground: Node | undefined;

  constructor(
    private readonly root: () => Node,
    private readonly spared: readonly string[] = [],
  ) {}

  flip(): void {
    if (this.heated) return this.end();
    const sprites = this.root().getComponentsInChildren(Sprite);
    this.heated = sprites.filter(({ node }) => !this.spared.includes(node.name));
    for (const sprite of this.heated) sprite.showsOverdraw = true;
    this.ground = blackGround();
  }

  end(): void {
    for (const sprite of this.heated ?? []) sprite.showsOverdraw = false;
    this.ground?.destroy();
    this.heated = this.ground = undefined;
  }
}

/** Below everything: heat is see-through, and can't be read against what the host shows behind the game. */
function blackGround(): Node {
  const node = new Node("OverdrawGround");
  const graphics = node.addComponent(Graphics);
  graphics.fillColor = Color.black;
  graphics.rect(0, 0, view.designSize.width, view.designSize.height);
  graphics.fill();
  director.scene.insertChild(node, 0);
  return node;
}
