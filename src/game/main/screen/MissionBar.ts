/*
 * Draws the current main mission with its first reward, and decides when a guide may start. A
 * mission update redraws the bar, announces a reward that can be claimed and then looks for a
 * guide; the plot event lifts the lock that bNewbiePlotBattle keeps on checkGuide. Taps on the bar
 * and on the reward cell share onTap, which claims a finished mission and otherwise asks for the
 * guide.
 */
import { gameParts } from "../../../boot/gameParts.ts";
import { DataCache } from "../../../config/DataCache.ts";
import type { MainMission } from "../../../config/records/missions.ts";
import { output } from "../../../engine/base/console.ts";
import { ProxyTips } from "../../../framework/dialogs/Tips.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { outlined } from "../../../framework/text/markup.ts";
import { vemo } from "../../../framework/vemo.ts";
import { PropItemController } from "../../common/PropItem.ts";
import { mainModels } from "../mainModels.ts";
import { ScreenPart } from "./ScreenPart.ts";

/**
 * Without mission info nothing counts as claimable, so callers need no check of their own.
 */
const canClaim = (): boolean => mainModels.MissionModel.mainMissionInfo?.canReceive ?? false;

/** The present main mission with its reward, and the guide that leads to it. */
export class MissionBar extends ScreenPart {
  /** No guide starts until the game has said that a new hero's story is over, or that there is none. */
  bNewbiePlotBattle = true;

  setUp(): void {
    this.follow(this.show, GameEvent.MainMissionUpdate);
    // Unlike the drawing above, this waits for an event: opening the screen brings neither the tip
    // nor a guide.
    this.screen.hear(GameEvent.MainMissionUpdate, () => {
      if (canClaim()) ProxyTips.OpenMissionFinish();
      this.checkGuide(false);
    });
    this.screen.hear(GameEvent.NewbiePlotBattle, (_event, playing: boolean) => {
      this.bNewbiePlotBattle = playing;
      if (playing) return;
      output.log("guide 战斗剧情完成，开启引导");
      this.checkGuide(false);
    });
  }

  onTap(): void {
    if (canClaim()) mainModels.MissionModel.receiveMainMissionRewardsReq();
    else this.checkGuide(true);
  }

  private show(): void {
    const mission = currentMission();
    if (!mission) return;
    const { missionInfoRichText, missionGo, missionClaim } = this.view;
    const description = mainModels.MissionModel.getMainMissionDesc();
    missionInfoRichText.string = outlined(`<b>${description}</b>`);
    const cell = this.screen.nested("missionPropItem", PropItemController);
    const [reward] = mission.rewardDatas;
    cell.node.active = reward !== undefined;
    if (reward) cell.onSetData(reward, () => this.onTap());
    missionGo.active = !canClaim();
    missionClaim.active = canClaim();
    cell.setGlow(canClaim());
  }

  /** By itself only a forced guide starts, and only once for a role on a device; a tap always leads on. */
  private checkGuide(tapped: boolean): void {
    const guides = gameParts.GuideManager?.instance;
    // While the lock holds, the mission counts as absent, so even a tap starts no guide. Claiming
    // does not pass through here and works all the same.
    const mission = this.bNewbiePlotBattle ? undefined : currentMission();
    if (!mission || !guides) return;
    const { guideId, finishGuideId } = mission;
    // A tap never gets this far, since onTap claims instead. Nothing here records a finish guide,
    // so each update asks for it again while the reward waits.
    if (canClaim()) {
      output.log("guide 主线任务已完成，是否有完成引导：", finishGuideId);
      if (finishGuideId > 0) guides.onShowGuide(finishGuideId);
      return;
    }
    const guide = DataCache.tables.TbGuide.get(guideId);
    if (!guide) return;
    if (tapped) {
      // Without force and with dialogId 0 there is nothing to play, and the tap just jumps to
      // viewConfigId.
      if (guide.forceGuide || guide.dialogId > 0) guides.onShowGuide(guideId);
      else guides.onJumpTo(guide.viewConfigId);
    } else if (guide.forceGuide && guideId !== mainModels.GuideModel.getGuideId()) {
      // Stored before the guide is shown, so an update raised while it opens finds the same id and
      // does not start it twice.
      mainModels.GuideModel.setGuideId(guideId);
      guides.onShowGuide(guideId);
    }
  }
}

function currentMission(): MainMission | undefined {
  const info = mainModels.MissionModel.mainMissionInfo;
  if (!info) return undefined;
  // A missing id is looked up as 0. If the table has no such row, that is logged and both callers
  // stop at undefined.
  const mission = DataCache.tables.TbMainMission.get(info.curMissionId ?? 0);
  if (!mission) vemo.log.logConfig(`获取主线任务配置错误${info.curMissionId}`);
  return mission;
}
