import type { Node } from "../../../engine/core/Node.ts";
import { SafeArea } from "../../../engine/widgets/SafeArea.ts";
import type { UIController } from "../../../framework/mvc/UIController.ts";

/** Shows a panel and moves it from so far above its place to there. One that is cut short leaves it in place, for the next. */
export function slideIn(
  owner: Pick<UIController, "animate" | "belongings">,
  panel: Node,
  fromY: number,
  seconds = 1,
): void {
  owner.belongings.replace(`slide of ${panel.name}`, () => {
    panel.active = true;
    const { y } = panel;
    // It would put the panel in its place at once.
    const safeArea = panel.getComponent(SafeArea);
    if (safeArea) safeArea.enabled = false;
    const arrive = (): void => {
      panel.y = y;
      if (safeArea) safeArea.enabled = true;
    };
    panel.y += fromY;
    owner.animate(panel).to(seconds, { y }).call(arrive).start();
    return arrive;
  });
}
