/*
 * Gives a test battle its window, with a canvas to draw on and a skill bar. The caller adds the
 * bar with initBattleSkillBox and calls display to announce the canvas to the battle through an
 * event. The hero's skills are filled in after that and again when the battle reports its start.
 */
import type { battleType } from "../../../battle/manager/battleKinds.ts";
import { BattleSkillBoxController } from "../../../battle/view/skillBar/BattleSkillBox.ts";
import { showHeroSkills } from "../../../battle/view/skillBar/showHeroSkills.ts";
import { clock } from "../../../engine/base/clock.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { Button, Node, proxyOf, Sprite, UIController, VButton, vemo, viewOf } from "../../../game/kit.ts";

const DISPLAY_DELAY_MS = 200;

export class TestBattleTool2View extends viewOf("TestBattleTool2View", {
  LongBattleCanvas: Sprite,
  /** Keeps touches from the main screen. */
  CanvasBtn: VButton,
  bottom: Node,
  skillContent: Node,
  CloseBtn: Button,
}) {}

/** The screen of the tollgate test. */
export class TestBattleTool2Controller extends UIController<TestBattleTool2View> {
  private hasSkillBar = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("CloseBtn", "Close");
    // The hero may take longer to load than the canvas waits.
    this.hear(BattleEvent.Long_BattleStarted, showHeroSkills);
  }

  initBattleSkillBox(kind: battleType): void {
    // Repeated calls keep the first bar, so a later call with another kind changes nothing.
    if (this.hasSkillBar) return;
    this.hasSkillBar = true;
    this.putChild("skillContent", BattleSkillBoxController, (bar) => bar.SetData(kind, false));
  }

  display(): void {
    clock.after(DISPLAY_DELAY_MS, () => {
      // The window may have been closed during the delay. In that case the failure is logged and
      // no canvas is announced.
      if (!this.isValid) return vemo.log.logBattleError("无法显示战斗");
      vemo.message.dispatchEvent(BattleEvent.Battle_Canvas_Changed, this.view.LongBattleCanvas);
      // This attempt may come before the hero has loaded, and the listener for Long_BattleStarted
      // then repeats it.
      showHeroSkills();
    });
  }
}

export class ProxyTestBattleTool2 extends proxyOf({
  view: TestBattleTool2View,
  controller: TestBattleTool2Controller,
  prefab: "uiprefab/TestBattleTool2View",
}) {}
