import type { Node } from "../../../engine/core/Node.ts";
import { boundsOf } from "../../../engine/core/UITransform.ts";
import { view } from "../../../engine/core/view.ts";
import type { ButtonOptions } from "../../../platform/minigame/WeChat.ts";

/** A button of the platform that lies, unseen, over a node: some things the platform only does at a tap on its own buttons. */
export function buttonOver(node: Node, margin = 0): ButtonOptions {
  const { left: x, bottom: y, width, height } = node.transform!;
  const bounds = boundsOf(node.worldMatrix, {
    x: x - margin / 2,
    y: y - margin / 2,
    width: width + margin,
    height: height + margin,
  });
  const corner = view.toWindow(bounds.x, bounds.y + bounds.height);
  return {
    type: "text",
    text: "",
    style: {
      left: corner.x,
      top: corner.y,
      width: bounds.width * view.scaleX,
      height: bounds.height * view.scaleY,
      backgroundColor: "",
      color: "#ffffff",
      textAlign: "center",
      fontSize: 16,
      borderRadius: 4,
    },
  };
}
