/*
 * Draws battle events over the main screen. `setUp` subscribes to them through the screen and puts
 * the skill bar in its place; after that each handler only switches nodes of the view. The wave
 * counter and the time-out mark are the state that the handlers share: the start of an action
 * clears the mark and may show the counter, and wave updates count only while the counter is
 * visible.
 */
import { BattleConst } from "../../../battle/manager/BattleConst.ts";
import { battleType } from "../../../battle/manager/battleKinds.ts";
import type { BlackScreen } from "../../../battle/maps/blackScreen.ts";
import { ProxyBattleFailed } from "../../../battle/view/panels/BattleFailedWindow.ts";
import { BattleSkillBoxController } from "../../../battle/view/skillBar/BattleSkillBox.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { say } from "../../../framework/text/say.ts";
import { UIModuleManager } from "../../../framework/window/UIModuleManager.ts";
import { PassingEffects } from "../../common/PassingEffects.ts";
import { showWaveTip, waveWords } from "../../common/waves/waveTip.ts";
import { ScreenPart } from "./ScreenPart.ts";

/** What the screen shows of the fight beneath it: skills, the dark between two stages, waves, time-out and defeat. */
export class BattleOverlay extends ScreenPart {
  setUp(): void {
    const { screen } = this;
    screen.hear(BattleEvent.Long_BlackScreen, (_event, record) => this.OnBattleBlackScreenHandler(record));
    // Whoever is busy elsewhere hasn't seen the fight, and would think that he has lost there.
    screen.hear(BattleEvent.Long_BattleLoseUIEvent, () => UIModuleManager.isScreenCovered || ProxyBattleFailed.Open());
    screen.hear(BattleEvent.Long_BattleTimeOut, () => this.OnBattleTimeOut());
    screen.hear(BattleEvent.Long_ActionStarted, (_event, loops: boolean | number) => this.OnLongActionStarted(loops));
    screen.hear(BattleEvent.Long_BattleWaveMonsterGroupStartedInfoUpdate, (_event, groups: readonly [number, number]) =>
      this.OnMonsterGroupStartedShowHandler(...groups),
    );
    // Either event puts the wave counter away, and it stays away until an action that doesn't loop
    // starts.
    for (const end of [BattleEvent.Boss_CommingEvent, BattleEvent.Long_BattleStopped]) {
      screen.hear(end, () => {
        this.view.MonGroupBg.active = false;
      });
    }
    screen.putChild("BattleSkillBackground", BattleSkillBoxController, (bar) => {
      bar.node.setPosition(0, 0);
      bar.SetData(battleType.HANG_UP, BattleConst.LONGBATTLE_AUTOSKILL);
    });
  }

  /**
   * With neither `open` nor `effect`, the handler hides the dark, the mask and the time-out mark
   * and returns before it touches notes, text or bird; `dur` and `tips` aren't used on this path.
   */
  clearBlackScreen(): void {
    this.OnBattleBlackScreenHandler({ open: false, dur: 1, effect: false, tips: "" });
  }

  private OnBattleBlackScreenHandler({ open, dur, effect, tips }: BlackScreen): void {
    const { BattleBlackScreen, GuochangMask, AllNotes, GuochangText, TimeLimitProgress } = this.view;
    BattleBlackScreen.opacity = open ? 255 : 0;
    // The bird stays under the hidden mask, for the next time.
    GuochangMask.active = Boolean(effect);
    if (!open) TimeLimitProgress.node.active = false;
    // Without the effect the mask has just been hidden, so what lies beneath it needn't be brought
    // up to date.
    if (!effect) return;
    AllNotes.play("note_move");
    GuochangText.string = tips ?? "";
    // The bird comes at once when the screen darkens but is removed only after `dur`, so it is
    // still there while the dark clears.
    if (open) this.screen.putEffect("GuochangRolePos", "effect/ui_eff_loading_brid");
    else this.after(dur, "MAINVIEW_GUOCHANG_HIDEDELAY", () => this.screen.putEffect("GuochangRolePos", null));
  }

  private OnLongActionStarted(loops: boolean | number): void {
    this.view.TimeLimitProgress.node.active = false;
    // False and 0 both show the counter. For true or any other number it stays as it was.
    if (!loops) this.view.MonGroupBg.active = true;
  }

  private OnMonsterGroupStartedShowHandler(started: number, total: number): void {
    const { MonGroupBg, MonGroupText, MonGroupTipsEffectNode } = this.view;
    // Drops updates that arrive after a boss or the end of the fight has hidden the counter;
    // otherwise they would still set off the wave tip.
    if (!MonGroupBg.active) return;
    MonGroupText.string = `${started}/${total}`;
    // At 0 of 5 the text reads "0/5" and no tip appears; at 2 of 5 it reads "2/5" and the second
    // wave is announced.
    if (started > 0) showWaveTip(PassingEffects.of(this.screen), MonGroupTipsEffectNode, waveWords(started));
  }

  /** The mark stays until the picture clears or the next fight begins. */
  private OnBattleTimeOut(): void {
    const { TimeLimitProgress, TimeLimitText } = this.view;
    TimeLimitProgress.node.active = true;
    TimeLimitProgress.progress = 0;
    TimeLimitText.string = say("超时");
  }
}
