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
    if (!Afterimage.wanted || !window.parent) return;
    const commands: DrawCommand[] = [];
    prepare(window);
    collect(window, LAYER_UI_2D, commands);
    // Its cells change their own in place, wherever they show next.
    window.parent.addComponent(Afterimage).commands = commands.map((command) =>
      "matrix" in command ? { ...command, matrix: { ...command.matrix } } : command,
    );
  }

  /** After a curtain that rises in this frame. */
  override lateUpdate(): void {
    if (tappedFor.count === 0 && !TipsManager._CircleStateFlag) this.destroy();
  }

  override draw(): void {}
  /** The page lay over what else is on its layer, as the main screen. */
  override drawAfter(list: DrawList): void {
    for (const command of this.commands) list.push(command);
  }
}
