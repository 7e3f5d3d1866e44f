import { LAYER_UI_2D, type Node } from "../../engine/core/Node.ts";
import type { DrawCommand, DrawList } from "../../engine/draw/commands.ts";
import { Renderer } from "../../engine/draw/Renderer.ts";
import { collect, prepare } from "../../engine/draw/walk.ts";
import { TipsManager } from "../dialogs/TipsManager.ts";
import { tappedFor } from "./tappedFor.ts";

/**
 * What a page showed last, at its old place. It stays as long as the player waits for the next one: between the two, the battle would
 * flash up.
 */
export class Afterimage extends Renderer {
  private static wanted = false;

  private commands: readonly DrawCommand[] = [];
  private isComing = false;

  /** Windows that are closed in there leave one. */
  static ofAllThat(close: () => void): void {
    const before = Afterimage.wanted;
    Afterimage.wanted = true;
    try {
      close();
    } finally {
      Afterimage.wanted = before;
    }
  }

  /** Called before the window gives back what it shows. */
  static of(window: Node): void {
    if (Afterimage.wanted) Afterimage.leave(window);
  }

  /** For a node that is about to vanish from its place. */
  static leave(node: Node, isNeeded?: () => boolean): void {
    if (!node.parent) return;
    const commands: DrawCommand[] = [];
    prepare(node);
    collect(node, LAYER_UI_2D, commands);
    if (commands.length === 0) return;
    const image = node.parent.addComponent(Afterimage);
    // Its cells change their own in place, wherever they show next.
    image.commands = commands.map((command) =>
      "matrix" in command ? { ...command, matrix: { ...command.matrix } } : command,
    );
    if (isNeeded) image.isNeeded = isNeeded;
  }

  /** After a curtain that rises in this frame. */
  override lateUpdate(): void {
    if (!this.isNeeded()) this.destroy();
  }

  /** The next one may open only with the server's answer. Once it shows, it may ask for more. */
  private isNeeded = (): boolean => {
    if (tappedFor.count > 0) this.isComing = true;
    return tappedFor.count > 0 || (!this.isComing && TipsManager._CircleStateFlag);
  };

  override draw(): void {}
  /** The page lay over what else is on its layer, as the main screen. */
  override drawAfter(list: DrawList): void {
    for (const command of this.commands) list.push(command);
  }
}
