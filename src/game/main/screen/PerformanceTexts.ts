/*
 * Writes the memory level to fpsText2 and the optimising level to fpsText. Both are drawn once in
 * setUp, memory from 0 and optimising from the level BattleOptimize already holds, and again at
 * each of their events.
 */
import { BattleOptimize } from "../../../battle/manager/BattleOptimize.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { say } from "../../../framework/text/say.ts";
import { loginType, NetConfig } from "../../../net/login/NetConfig.ts";
import { ScreenPart } from "./ScreenPart.ts";

const [CALM, WARNING, ALARM] = ["#FFFFFF", "#FFD631", "#FF3931"];
/**
 * Other levels, such as 0 or 5, have no entry and are shown in CALM.
 */
const memoryColors: Readonly<Record<number, string>> = { 10: WARNING, 15: ALARM };

export const isTestLogin = (): boolean => NetConfig.instance.login_type === loginType.TEST;

/** How hard the device has to work. Testers see the figures; players only hear when the game has cut down a lot. */
export class PerformanceTexts extends ScreenPart {
  setUp(): void {
    this.screen.hear(GameEvent.GameMemoryWarning, (_event, level) => this.showMemory(level));
    this.screen.hear(BattleEvent.OPTIMIZE_LEVEL, (_event, level) => this.showSaving(level));
    this.showMemory(0);
    this.showSaving(BattleOptimize.instance.OptimizeLevel);
  }

  private showMemory(level: number): void {
    this.view.fpsText2.string = isTestLogin()
      ? `<color=${memoryColors[level] ?? CALM}>${say("内存等级:%s", level)}</color> `
      : "";
  }

  private showSaving(level: number): void {
    // Level 4 gives a tester the figure 40 in the warning colour. At 7 the figure turns to ALARM,
    // yet players read nothing until the level is above 7.
    const color = level <= 2 ? CALM : level <= 6 ? WARNING : ALARM;
    const forPlayers = level > 7 ? `<color=#FFFFFF><b>${say("性能模式已开启")}</b></color> ` : "";
    this.view.fpsText.string = isTestLogin()
      ? `<color=${color}>${say("优化强度:%s%", 10 * level)}</color> `
      : forPlayers;
  }
}
