import { CopyTypeEnum } from "../../../config/openEnums.ts";
import { DataCache, DateHelper, texts } from "../../../game/kit.ts";
import type {
  CopyMultiBossBattleBeginDto,
  CopyMultiBossDto,
  CopyMultiBossRankDto,
} from "../../../net/messages/copies.ts";
import type { ActivityStatus } from "../../../net/messages/enums.ts";
import { type ActivityWindow, windowAt, windowsOf } from "./hours.ts";

const Text = { next: 900005600, running: 900005601 };

export const worldBossType = () => DataCache.tables.TbCopyType.get(CopyTypeEnum.MULTI_BOSS);

/** The last answers about the world boss, and today's hours. */
export class CopyMultiBossData {
  bossInfoDto: CopyMultiBossDto | undefined;
  bossRankDto: CopyMultiBossRankDto | undefined;
  bossBeginDto: CopyMultiBossBattleBeginDto | undefined;
  /** The place that the last fight seemed to earn, for as long as the server's ranking lacks it. */
  tempRank = 1;
  private windows: ActivityWindow[] | undefined;

  UpdateCopyMultiBossInfo(answer: CopyMultiBossDto): void {
    this.bossInfoDto = answer;
  }
  UpdateCopyMultiBossRank(answer: CopyMultiBossRankDto): void {
    this.bossRankDto = answer;
  }
  UpdateCopyMultiBossBattleBegin(answer: CopyMultiBossBattleBeginDto): void {
    this.bossBeginDto = answer;
  }
  UpdateCopyMultiBossStatus(status: ActivityStatus | undefined): void {
    if (this.bossInfoDto) this.bossInfoDto.activityStatus = status;
  }

  get bossActivityTime(): readonly ActivityWindow[] {
    this.windows ??= windowsOf(worldBossType(), DateHelper.getTime());
    return this.windows;
  }

  ClearBossActivityTime(): void {
    this.windows = undefined;
  }

  /** The window that is running, or the next, which after the last is the day's first. */
  getBossActivityTimeStr(): string {
    const now = DateHelper.getTime();
    const windows = this.bossActivityTime;
    const running = windowAt(windows, now);
    const shown = running ?? windows.find(({ startStamp }) => startStamp > now) ?? windows[0];
    if (!shown) return "";
    const times = [shown.startStamp, shown.endStamp].map((stamp) => DateHelper.formatFromTimestamp(stamp, "hh:mm"));
    return texts.fill(running ? Text.running : Text.next, ...times);
  }
}
