import { vec3 } from "../../../engine/base/math.ts";
import type { Node } from "../../../engine/core/Node.ts";
import type { UIController } from "../../../framework/mvc/UIController.ts";

/** The 3-2-1 before a fight: the holder's children from the last to the first, a second each. */
export function countDown(
  owner: Pick<UIController, "animate" | "scheduleOnce">,
  holder: Node,
  onOver: () => void,
): void {
  const show = (index: number): void => {
    const figure = holder.children[index];
    for (const child of holder.children) child.active = child === figure;
    if (!figure) return onOver();
    figure.setScale(2, 2, 1);
    owner
      .animate(figure)
      .to(0.2, { scale: vec3(1, 1, 1) }, { easing: "backIn" })
      .start();
    owner.scheduleOnce(() => show(index - 1), 1);
  };
  show(holder.children.length - 1);
}
