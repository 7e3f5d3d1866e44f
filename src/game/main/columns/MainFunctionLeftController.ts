/*
 * Runs the left column and, through its speed-up button, writes `BattleConst.BATTLE_SPEED`. Events
 * refresh single entries and the arena number, while a timer calls `onHookSpeedup` every second to
 * compare the remaining time with what the button shows. The button's default picture doubles as
 * the memory of whether a speed-up was running at the last call.
 */
import { BattleConst } from "../../../battle/manager/BattleConst.ts";
import "../../../battle/maps/HookModel.ts";
import { FunctionOpenEnum, PrivilegeEnum } from "../../../config/enums.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { NumberHelper } from "../../../framework/text/NumberHelper.ts";
import { say } from "../../../framework/text/say.ts";
import { DateHelper } from "../../../framework/time/DateHelper.ts";
import { privilege } from "../../common/privileges.ts";
import { RedDotManager } from "../../redDots/RedDotManager.ts";
import type { Screen } from "../screen/ScreenPart.ts";
import { leftEntries } from "./entries.ts";
import { FunctionColumn } from "./FunctionColumn.ts";

/** Meant as it stands: the privileged speed-up is the slower one. */
const speedUps = { plain: { speed: 2, name: 900000829 }, privileged: { speed: 1.5, name: 900000830 } };

/** The entries that stay for good. The speed-up button among them also sets the pace of the battle. */
export class MainFunctionLeftController extends FunctionColumn {
  constructor(screen: Screen) {
    super(screen, leftEntries);
  }

  override setUp(): void {
    super.setUp();
    const { screen } = this;
    screen.hear(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      this.OnActivityOpenChanged(id);
      if (id !== FunctionOpenEnum.DOUBLE_BATTLE) return;
      // The remaining time is requested first, and the button is drawn again from the answer if
      // the screen is still open.
      models.HookModel.onOpenOnlineRewardReq(screen.ifOpen(() => this.onHookSpeedup()));
    });
    screen.hear(GameEvent.ShopPayMoneyUpdate, () => this.OnActivityOpenChanged(FunctionOpenEnum.NOBLE_AMBASSADOR));
    screen.hear(GameEvent.OnRedDotNumUpdate, (_event, key: string) => {
      // The main arena dot only triggers the recount. The number is the sum of two other dots: 2
      // and 1 give 3 before formatting.
      if (key === RedDef.Arena_Main) this.showArenaCount();
    });
    this.showArenaCount();
    this.follow(this.onHookSpeedup, GameEvent.HookSpeedupSuccess, GameEvent.PrivilegeUpdate);
    // The end of a speed-up is noticed here: once no seconds are left, the next tick resets pace
    // and label.
    this.every(1, "MainFunctionLeftController.time", () => this.onHookSpeedup());
  }

  private showArenaCount(): void {
    const dots = RedDotManager.instance;
    const count = dots.GetRedDotNum(RedDef.Arena_EnterBtn) + dots.GetRedDotNum(RedDef.Red_Ladder_Arena_Season);
    this.view.arenaNumLabel.string = NumberHelper.getRedNum(count);
  }

  private onHookSpeedup(): void {
    const { speedMultipleLabel, speedDefault, speedTimeLabel } = this.view;
    // A privilege above 0 picks both the pace and the name, so the label always fits the speed.
    const { speed, name } = privilege(PrivilegeEnum.BATTLE_MULTIPLE) > 0 ? speedUps.privileged : speedUps.plain;
    const secondsLeft = models.HookModel.speedUpDuration;
    const runs = secondsLeft > 0;
    if (runs) BattleConst.BATTLE_SPEED = speed;
    // Only at the end of a speed-up: a pace that somebody else has set is left alone.
    else if (!speedDefault.active && BattleConst.BATTLE_SPEED > 1) BattleConst.BATTLE_SPEED = 1;
    // Has to stay below the branch, which reads the old value as "a speed-up ran until now". When
    // 2 drops back to 1 the picture turns active, so on the next tick a pace of 3 set elsewhere
    // would be kept.
    speedDefault.active = !runs;
    speedMultipleLabel.string = texts.get(name);
    speedTimeLabel.string = runs ? timeText(secondsLeft) : "";
  }
}

/**
 * Shows the two leading parts of the formatted time and drops a further one. Below an hour they
 * are labelled minutes and seconds; exactly one hour already counts as hours and minutes.
 */
function timeText(seconds: number): string {
  const [first, second] = DateHelper.secondsFormatHoursOrMinutes(seconds).split(":");
  return seconds < DateHelper.hourSeconds ? say("%s分%s秒", first, second) : say("%s时%s分", first, second);
}
