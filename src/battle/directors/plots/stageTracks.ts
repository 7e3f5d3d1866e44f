// The tracks that concern no unit: what is shown and heard, the battle's flow, and what the plot's screen is told.
import { DataCache } from "../../../config/DataCache.ts";
import { FunctionOpenEnum } from "../../../config/enums.ts";
import type { WarnType } from "../../../config/openEnums.ts";
import { type Vec2, vec3 } from "../../../engine/base/math.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { FunctionManager } from "../../../game/gate/FunctionManager.ts";
import { GuideManager } from "../../../game/guide/GuideManager.ts";
import { BattleManager } from "../../manager/BattleManager.ts";
import { EffectManager } from "../../view/EffectManager.ts";
import { BattleHudManager } from "../../view/hud/BattleHudManager.ts";
import { PLOT_HERO } from "../../view/skillBar/barKinds.ts";
import { type Cue, hold, LATER, type TrackKinds } from "./Cue.ts";

/**
 * Merging into EventData gives these events their payload types, so a dispatch with the wrong
 * payload doesn't compile. Nothing of it exists at run time.
 */
declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [BattleEvent.Plot_MonsterGroupWarnEvent]: WarnType;
    /** An empty one hides the banner. */
    [BattleEvent.Plot_TitleTextEvent]: string;
    [BattleEvent.Plot_Display_GoupPercEvent]: boolean;
    [BattleEvent.Plot_Display_WavePercEvent]: boolean;
    [BattleEvent.Plot_WavePercEvent]: readonly [wave: number, waves: number];
  }
}

const hud = BattleHudManager.instance;
/** Then an effect goes back to its pool, also one that loops. */
const EFFECT_SECONDS = 5;

/** By the tracks' `type`. */
const items: readonly { drop(at: Vec2): void; collect(to: Vec2): void }[] = [
  { drop: (at) => hud.TryAddUnderJindan(at), collect: (to) => hud.AbsorbUnderJindan(to) },
  { drop: (at) => hud.TryAddUnderShandian(at), collect: (to) => hud.AbsorbUnderShandian(to) },
  { drop: (at) => hud.TryAddUnderYumao(at), collect: (to) => hud.AbsorbUnderYumao(to) },
  { drop: (at) => hud.TryAddUnderBox(at, at), collect: () => hud.AbsorbUnderBox() },
];

/** The node waits while the player reads. */
function whileShown(cue: Cue, kind: string, show: (onDone: () => void) => void) {
  // onDone can be reached from the player's side and from the catch below, so release() decides
  // whether a call may still report the track as done.
  const release = hold(cue);
  const onDone = (): void => {
    if (release()) cue.done();
  };
  // If show throws, its callback may never come, and the node would wait for good. The catch
  // therefore logs the fault and ends the track itself.
  try {
    show(onDone);
  } catch (error) {
    Logger.logBattleError(`${kind} 发生严重错误 ${error}`);
    onDone();
  }
  // Returned even when the catch has already ended the track: with anything else playTrack would
  // call done() as well and count the track twice.
  return LATER;
}

/**
 * A row that returns anything but LATER is counted as done at once by playTrack. The satisfies
 * check keeps the exact keys, which lets tracks.ts prove that its merged table has a row for each
 * kind; a plain Partial annotation would make them optional.
 */
export const stageTracks = {
  // The node doesn't wait for the effect: the track is done as soon as loading is asked for, while
  // the effect may stay for its 5 seconds.
  TrackEffect({ assetPath }) {
    if (!assetPath) return Logger.logBattleError("TrackEffect assetPath is null");
    EffectManager.instance.loadPrefab(assetPath, BattleManager.instance.layer_hud_effect, undefined, EFFECT_SECONDS);
  },

  TrackSound({ assetPath }) {
    if (assetPath) vemo.audio.playOneShootForBattle(assetPath);
    else Logger.logBattleError("TrackSound assetPath is null");
  },

  TrackDialogue({ dialogueId }, cue) {
    // An unknown id is logged and the track counts as done, so a bad row costs the dialogue but
    // not the rest of the script.
    if (!DataCache.tables.TbDialogue.get(dialogueId)) return Logger.logBattleError(`剧情对话不存在 ${dialogueId}`);
    return whileShown(cue, "TrackDialogue", (onDone) => GuideManager.instance.onShowDialogue(dialogueId, null, onDone));
  },

  // A step that the guide refuses would never report.
  TrackGuide({ guideId }, cue) {
    if (!DataCache.tables.TbGuide.get(guideId)) return Logger.logBattleError(`剧情引导不存在 ${guideId}`);
    // With guides closed the step is skipped without a log entry, and the node goes on as if it
    // had been read.
    if (!FunctionManager.instance.IsOpen(FunctionOpenEnum.NEW_GUIDE, false)) return;
    return whileShown(cue, "TrackGuide", (onDone) => GuideManager.instance.onShowGuide(guideId, null, onDone, true));
  },

  TrackCreateItem({ type, pos }) {
    // Types 0 to 3 have an entry; type 4, for example, finds undefined and is only logged.
    const item = items[type];
    if (item) item.drop(pos);
    else Logger.logBattleError(`未处理的创建地面道具${type}`);
  },

  TrackTakeItem({ type }, { units }) {
    const item = items[type];
    // The items fly to where the plot's hero stands now, or to the default point if he isn't on
    // the field. The box entry ignores the point.
    if (item) item.collect(units.getFlag(PLOT_HERO)?.node.worldPosition ?? vec3());
    else Logger.logBattleError(`未处理的捡起地面道具${type}`);
  },

  TrackWaitting({ time }, cue) {
    // The cue reports by itself when the time is over, so LATER must follow, or the wait would end
    // at once.
    cue.wait(time);
    return LATER;
  },

  // The result check goes on, since it is what moves the plot on.
  TrackBattlePause: ({ pause }) =>
    pause ? BattleManager.instance.pause(false, false) : BattleManager.instance.resume(),

  TrackWarnningTip: ({ type }) => vemo.message.dispatchEvent(BattleEvent.Plot_MonsterGroupWarnEvent, type),
  TrackSkillBoxAutoEnable: ({ allow }) => vemo.message.dispatchEvent(BattleEvent.SkillBoxEnableHandAutoBtn, allow),
  TrackGoupPerc: ({ show }) => vemo.message.dispatchEvent(BattleEvent.Plot_Display_GoupPercEvent, show),

  TrackTitleText: ({ show, languageId }) =>
    vemo.message.dispatchEvent(BattleEvent.Plot_TitleTextEvent, show ? texts.get(languageId) : ""),

  TrackWavePerc({ show, curWave, totalWave }) {
    vemo.message.dispatchEvent(BattleEvent.Plot_Display_WavePercEvent, show);
    // The numbers follow the display message and are left out when the display is being hidden.
    if (show) vemo.message.dispatchEvent(BattleEvent.Plot_WavePercEvent, [curWave, totalWave]);
  },
} satisfies Partial<TrackKinds>;
