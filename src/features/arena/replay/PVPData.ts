/*
 * Replays a recorded fight on the units of the battle. InitVideData takes the manager's current
 * video, converts it and queues its actions by time. UpdateSkillActions then advances a clock each
 * frame and performs the action that is due, until the queue is empty and IsActionFinish reports
 * the end.
 */
import type { ClientVideo, VideoSkillAction } from "../../../battle/manager/records.ts";
import { ConvertVideo } from "../../../battle/manager/serverRecords.ts";
import { SkillHelper } from "../../../battle/rules/SkillHelper.ts";
import { BBattleHelper } from "../../../battle/world/BBattleHelper.ts";
import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { BSoliderMgr } from "../../../battle/world/BSoliderMgr.ts";
import type { ChallengeResult } from "../../../battle/world/mapClasses.ts";
import type { BattleVideo, PlayerFigureInfo } from "../../../net/messages/index.ts";

const NORMAL_ATTACK = 1;

/** One recorded fight, and how far it has been shown. */
export class PVPData {
  ChallengeResult: ChallengeResult | undefined;
  private video: BattleVideo | undefined;
  private clientVideo: ClientVideo | undefined;
  private queue: VideoSkillAction[] = [];
  /** Milliseconds of the video. While the mark is 0 the clock hasn't started. */
  private startMark = 0;
  private now = 0;

  get OtherFigureInfo(): PlayerFigureInfo | undefined {
    return this.ChallengeResult?.battlePlayerResult?.figureInfo;
  }
  GetVideo(): BattleVideo | undefined {
    return this.video;
  }
  GetClientVideo(): ClientVideo | undefined {
    return this.clientVideo;
  }
  GetTartgetId(): bigint {
    // Prefers the first unit of side B in the video, then the opponent named in the challenge, and
    // falls back to 0n when neither is known.
    return this.video?.bTeamUnits?.[0]?.id ?? this.ChallengeResult?.battlePlayerResult?.briefPlayer?.id ?? 0n;
  }
  IsActionFinish(): boolean {
    // Also true before a video has been queued, so the map checks that its units are loaded before
    // it asks.
    return this.queue.length === 0;
  }

  InitVideData(): void {
    this.startMark = 0;
    this.video = BBattleMgr.instance.GetBattleVideo;
    this.clientVideo = ConvertVideo(this.video);
    this.SortSkillAction();
  }

  SortSkillAction(): void {
    // Sorts a copy, which leaves the order in the converted record untouched.
    this.queue = [...(this.clientVideo?.skillActions ?? [])].sort((a, b) => a.timeShift - b.timeShift);
  }

  /** One action a frame at most. The clock runs on frame time, whatever the battle's speed. */
  UpdateSkillActions(dt: number): void {
    const [next] = this.queue;
    if (!next) return;
    // The clock starts at the first action's own time, so nobody waits for it. If that is 5000 and
    // the next is 5040, frames of 0.016 s give 5016, 5032 and 5048, and the second action runs on
    // the third frame.
    if (this.startMark) this.now += dt * 1000;
    else this.startMark = this.now = next.timeShift;
    if (this.now < next.timeShift) return;
    this.queue.shift();
    perform(next);
  }

  Dispose(): void {
    this.startMark = 0;
    this.queue = [];
    this.video = this.clientVideo = undefined;
  }
}

function perform(action: VideoSkillAction): void {
  const unit = BSoliderMgr.instance.GetSolider(String(action.actionId));
  // An action whose unit can't be found is dropped. It has already left the queue, so the replay
  // goes on.
  if (!unit) return;
  if (action.skillId !== NORMAL_ATTACK) return unit.ForceDoSkill(action);
  const targets = BBattleHelper.GetSkillTargets_skillAction(action);
  // A normal attack runs once for each recorded target state, and does nothing if there are none.
  for (const state of action.targetStates ?? []) SkillHelper.DoSkill(NORMAL_ATTACK, unit, targets, state);
}
