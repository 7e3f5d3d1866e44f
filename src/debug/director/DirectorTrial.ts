/*
 * Hosts a trial battle in a window. `watch` opens the page with a function that starts the battle,
 * and the page calls it once its skill bar is there, then sends out its canvas.
 */
import { BattleManager } from "../../battle/manager/BattleManager.ts";
import { BattleSkillBoxController } from "../../battle/view/skillBar/BattleSkillBox.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { vemo } from "../../framework/vemo.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { DirectorTrialView } from "./DirectorTrialView.ts";

/** Shows a director's battle in one sprite, and stops it when it is closed. */
class DirectorTrialController extends UIController<DirectorTrialView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    this.hear(BattleEvent.Plot_TitleTextEvent, (_event, title) => {
      this.view.titleLabel.string = title;
    });
  }

  show(play: () => unknown): void {
    const manager = BattleManager.instance;
    // Registered before the skill bar is put in, so that closing the page early stops the manager
    // too.
    this.onDispose(() => manager.stop());
    this.putChild("skillHost", BattleSkillBoxController, (bar) => {
      // The battle starts first, because the next line reads the manager's current battle type,
      // which must be this battle's.
      play();
      bar.SetData(manager.currentBattleType, true);
      vemo.message.dispatchEvent(BattleEvent.Battle_Canvas_Changed, this.view.canvas);
    });
  }
}

export class ProxyDirectorTrial extends proxyOf({
  view: DirectorTrialView,
  controller: DirectorTrialController,
  prefab: "uiprefab/DirectorTrialView",
}) {}

/** Opens the page, which then begins the battle. */
export function watch(play: () => unknown): void {
  ProxyDirectorTrial.Open((page) => page.show(play));
}
