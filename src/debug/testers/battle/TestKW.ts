/*
 * Runs battle shortcuts from the keyboard while the component lives. A pressed key is looked up in
 * a table, then the role is checked, and only then is the event claimed and the action run, so for
 * anyone else the keys pass through untouched.
 */
import { BattleConst } from "../../../battle/manager/BattleConst.ts";
import { BSoliderMgr } from "../../../battle/world/BSoliderMgr.ts";
import { output } from "../../../engine/base/console.ts";
import { Component } from "../../../engine/core/Component.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import { type KeyEvent, KeyType, keyboard } from "../../../engine/input/keyboard.ts";
import { models } from "../../../game/kit.ts";
import { isTestLogin } from "../../../game/main/screen/PerformanceTexts.ts";

/**
 * By key code. F9 flips its switch at each press; F11 does nothing while there is no hero.
 */
const keys = new Map<string, () => void>([
  ["F9", () => (BattleConst.BAN_SHOOT = !BattleConst.BAN_SHOOT)],
  ["F10", () => BSoliderMgr.instance.RemoveAllEnemy()],
  ["F11", () => BSoliderMgr.instance.HeroSolider?.ForceChangeHp(0)],
]);

/** F10 wins a wave or a boss, reward and all. So the role is judged at every press. */
function isTester(): boolean {
  const login = models.LoginModel;
  // An id of 0 means that no role is logged in.
  return login.id !== 0n && (isTestLogin() || login.getGmOpen());
}

/** The keys by which a tester steers the battle. */
export class TestKW extends Component {
  override onLoad(): void {
    keyboard.on(KeyType.down, this.onKeyDown, this);
    keyboard.on(KeyType.up, this.onKeyUp, this);
  }

  override onDestroy(): void {
    keyboard.offTarget(this);
  }

  private onKeyDown(event: KeyEvent): void {
    const act = keys.get(event.code);
    if (!act || !isTester()) return;
    // A held key stays claimed but acts once; otherwise F9 would flip back and forth.
    event.taken = true;
    if (!event.repeat) act();
  }

  private onKeyUp({ code }: KeyEvent): void {
    if (code === "KeyA" && isTester()) output.log("Release a key");
  }
}

registerComponents(TestKW);
