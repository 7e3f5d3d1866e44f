/*
 * Builds a node for one picture, moves it through world space and removes it on landing, before
 * the caller is told.
 */
import type { Vec2 } from "../../../engine/base/math.ts";
import { Node } from "../../../engine/core/Node.ts";
import { UITransform } from "../../../engine/core/UITransform.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { stopAllByTarget } from "../../../engine/tween/index.ts";
import type { Screen } from "./ScreenPart.ts";

interface PictureFlight {
  readonly name: string;
  readonly picture: string;
  /**
   * Width and height before scaling: 100 with a scale of 0.5 covers 50 in the parent.
   */
  readonly size: number;
  readonly scale?: number;
  readonly parent: Node;
  /** Both in the world. */
  readonly from: Vec2;
  readonly to: Vec2;
  readonly seconds: number;
  readonly onLanded: () => void;
}

/** A picture glides from one place to another and is gone. One that is under way when the screen closes never lands. */
export function flyPicture(screen: Screen, flight: PictureFlight): void {
  const { parent, size } = flight;
  const node = new Node(flight.name);
  node.addComponent(UITransform).setSize(size, size);
  node.setScale(flight.scale ?? 1);
  parent.addChild(node);
  // Set after the node has its parent, against which a world position is worked out.
  node.worldPosition = flight.from;
  screen.setPicture(node.addComponent(Sprite), flight.picture);
  // Keyed by the node's own id, so several pictures can fly at once. The tween is stopped before
  // the node is destroyed.
  screen.belongings.replace(node.uuid, () => () => {
    stopAllByTarget(node);
    node.destroy();
  });
  const land = (): void => {
    // Without a second argument replace ends what the name holds, so the node is gone when
    // onLanded runs.
    screen.belongings.replace(`${node.uuid} picture`);
    screen.belongings.replace(node.uuid);
    flight.onLanded();
  };
  node.qtWorldPosition(flight.to, flight.seconds, { easing: "sineOut" }).call(land).start();
}
