/*
 * Carries three of the player's settings over to the audio switches, once for each on opening and
 * then for whichever one changes.
 */
import { BattleMapManager } from "../../../battle/manager/BattleMapManager.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BASEINFOSETTINGTYPE as Setting } from "../../common/card/BaseInfoPanelModel.ts";
import { ScreenPart } from "./ScreenPart.ts";

const switches = [
  [Setting.MUSIC, "switchMusic"],
  [Setting.MUSICEFFECT, "switchEffect"],
  [Setting.SHAKE, "switch_shake"],
] as const;

/** Gives the player's settings for music, sounds and vibration their effect. */
export class SoundSettings extends ScreenPart {
  setUp(): void {
    for (const [key] of switches) this.apply(key);
    this.screen.hear(GameEvent.BaseInfoPanelUpdateSettings, (_event, key: string) => this.apply(key));
  }

  private apply(changed: string): void {
    // The event also tells of other settings, such as power saving; for those find gives nothing,
    // both names are undefined and the method returns.
    const [key, audioSwitch] = switches.find(([other]) => other === changed) ?? [];
    const isOn = key && models.BaseInfoPanelModel.settingsMap?.[key];
    // Only an unset value is skipped; false goes on and turns the switch off.
    if (!audioSwitch || isOn === undefined) return;
    vemo.audio[audioSwitch] = isOn;
    vemo.audio.save();
    // Asked for after the switch is set, so the music starts with it already on.
    if (key === Setting.MUSIC && isOn) BattleMapManager.instance.PlayMapMusic();
  }
}
