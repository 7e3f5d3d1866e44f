/*
 * Keeps a player's current title with its claimed missions and property levels, and serves the
 * commands that show, claim, level and promote. A title is left when its missions are claimed and
 * its properties are at full level; begin then starts the next with empty records. Deeds push
 * changed mission counts, but only after the client has asked for the title. Properties come from
 * the current title's levels and from earlier titles at full level.
 */
import { titleCommands } from "../../../../src/net/commands/appearance.ts";
import { vipCommands } from "../../../../src/net/commands/funds.ts";
import type { TitleInfo, TitleMissionInfo } from "../../../../src/net/messages/appearance.ts";
import {
  byFormulas,
  Deed,
  ErrorCode,
  errorCodes,
  grant,
  onDeed,
  onLogin,
  PlayerPart,
  playerPart,
  propertySource,
  push,
  Reason,
  reached,
  refuse,
  rowOf,
  rowsOf,
  serve,
  shows,
  type TableRow,
  take,
} from "../../../server/index.ts";
import { Upgrade } from "../../../tables/world/progress/titles.ts";
import { countOf, doneBefore, MissionError, targetOf } from "../../missions/progress.ts";

export const TitleError = errorCodes({
  titleIncomplete: ["头衔还没有圆满", "頭銜還沒有圓滿", "The title isn't complete yet"],
  anotherWay: ["这一步不是这样走的", "這一步不是這樣走的", "That isn't the way to the next title"],
});

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly title: Title;
  }
}

/**
 * A formula of "-1" marks a reward that can't be levelled. It is left out of completeness, of the
 * level command and of the properties given.
 */
const levelable = ({ propertyRewards }: TableRow<"Title">) => propertyRewards.filter(({ formula }) => formula !== "-1");

class Title extends PlayerPart {
  id = 1;
  readonly levels = new Map<number, number>();
  readonly claimed = new Set<number>();
  /** By mission, what was done before the title began and doesn't count. */
  private readonly before = new Map<number, number>();
  /** The counts that the client knows. It hears of no change until it has asked. */
  readonly told = new Map<number, bigint | undefined>();

  get row(): TableRow<"Title"> {
    return rowOf("Title", this.id);
  }

  /**
   * Missions must be claimed, not merely done. A property without an entry counts as level 0.
   */
  get isComplete(): boolean {
    const { row } = this;
    return (
      row.missionIds.every((id) => this.claimed.has(id)) &&
      levelable(row).every(({ type }) => (this.levels.get(type) ?? 0) >= row.levelUpper)
    );
  }

  /**
   * A claimed mission reports its target as its count, so later deeds no longer change it and
   * tellChanges stays silent about it.
   */
  mission(missionId: number): TitleMissionInfo {
    const row = rowOf("TitleMission", missionId);
    const received = this.claimed.has(missionId);
    const count = received ? targetOf(row) : countOf(this.player, row, this.before.get(missionId));
    return { missionId, received, count: BigInt(count), canReceive: !received && count >= targetOf(row) };
  }

  /**
   * Replaces what the client is known to have heard with the present counts. The levels are
   * copied, so later level-ups don't alter an answer already built.
   */
  tell(): TitleInfo {
    const missionInfos = this.row.missionIds.map((id) => this.mission(id));
    this.told.clear();
    for (const { missionId = 0, count } of missionInfos) this.told.set(missionId, count);
    return { titleId: this.id, missionInfos, levelMap: new Map(this.levels) };
  }

  tellChanges(): void {
    const missionInfos = [...this.told].flatMap(([id, count]) => {
      const mission = this.mission(id);
      return mission.count === count ? [] : [mission];
    });
    // Noted before the push, so the same count isn't sent again at the next deed.
    for (const { missionId = 0, count } of missionInfos) this.told.set(missionId, count);
    if (missionInfos.length > 0) push(this.player, titleCommands[50], { missionInfos });
  }

  /**
   * The id must change first, because row reads it for the new missions. Everything kept for the
   * old title is then dropped, and the starting counts are noted anew. Since told is empty,
   * tellChanges has nothing to send until tell has run.
   */
  begin(id: number): void {
    this.id = id;
    for (const kept of [this.levels, this.claimed, this.before, this.told]) kept.clear();
    for (const missionId of this.row.missionIds)
      this.before.set(missionId, doneBefore(this.player, rowOf("TitleMission", missionId)));
    reached(this.player, Deed.TITLE_LEVEL, id);
  }

  /** Refuses unless the title is complete, and that is its trial; 0 stands for none. */
  requireWayOut(trialId = 0): void {
    // The last title is refused first, then the wrong way out, then incompleteness. With the
    // default 0, a title that has a trial can't be left without it.
    const { nextId, tollgateId } = this.row;
    if (!nextId) refuse(ErrorCode.levelMax);
    if (tollgateId !== trialId) refuse(TitleError.anotherWay);
    if (!this.isComplete) refuse(TitleError.titleIncomplete);
  }

  /** For a promotion that comes with another command's answer. */
  promoteAndTell(send = push): void {
    this.begin(this.row.nextId);
    send(this.player, vipCommands[2], this.tell());
  }
}
playerPart("title", Title);

serve(titleCommands[1], ({ title }) => title.tell());

serve(titleCommands[2], (player, { value: missionId = 0 }) => {
  const { title } = player;
  if (title.claimed.has(missionId)) refuse(ErrorCode.alreadyClaimed);
  if (!title.row.missionIds.includes(missionId) || !title.mission(missionId).canReceive)
    refuse(MissionError.missionNotDone);
  // Recorded before the grant, so whatever the grant sets off already finds the mission received.
  title.claimed.add(missionId);
  grant(player, rowOf("TitleMission", missionId).rewardDatas, Reason.TITLE);
  return { value: true };
});

serve(titleCommands[3], ({ title }) => {
  title.requireWayOut();
  // A title without a trial may still be left by a class change instead, which this command must
  // not replace.
  if (title.row.upgradeType !== Upgrade.PROMOTION) refuse(TitleError.anotherWay);
  title.begin(title.row.nextId);
  return title.tell();
});

serve(titleCommands[4], (player, { value: property = 0 }) => {
  const { title } = player;
  if (!levelable(title.row).some(({ type }) => type === property)) refuse(ErrorCode.locked);
  // The price is that of the next level: from level 2, the row for level 3 is sought. No such row
  // means the property is at its maximum, and nothing is taken.
  const level = (title.levels.get(property) ?? 0) + 1;
  const price =
    rowsOf("TitleLevel").find((row) => row.titleId === title.id && row.level === level) ?? refuse(ErrorCode.levelMax);
  take(player, price.cost, Reason.TITLE_LV_UP_LOST);
  title.levels.set(property, level);
  return title.tell();
});

// A new login has heard no counts yet, so pushes wait until the title is asked for again.
onLogin(({ title }) => title.told.clear());
onDeed((player) => {
  if (player.client) player.title.tellChanges();
});

shows({ brief: ({ title }) => ({ titleId: title.id }) });

// Earlier titles were left complete, and keep giving all that they had.
propertySource(({ title }) => ({
  properties: rowsOf("Title")
    .filter(({ id }) => id <= title.id)
    .flatMap((row) =>
      levelable(row).flatMap((reward) =>
        byFormulas([reward], row.id < title.id ? row.levelUpper : (title.levels.get(reward.type) ?? 0)),
      ),
    ),
}));
