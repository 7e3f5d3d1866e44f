/*
 * Talks to the server about the world boss and keeps its answers in bossData, where the windows
 * read them. An info request leads on to a ranking request, and the ranking's answer runs the
 * callback and then announces CopyMultiBossStatusChange; a pushed status announces the same event.
 * Starting a fight and reporting its damage go through request lines of their own, which deal with
 * lost answers.
 */
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { BaseModel, FunctionManager, FunctionOpenEnum, GameEvent, registerModel, vemo } from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import { RequestLine } from "../../../net/connection/RequestLine.ts";
import { codecs } from "../../../net/messages/codecs.ts";
import type { CopyMultiBossBattleBeginDto } from "../../../net/messages/copies.ts";
import type { IntValue } from "../../../net/messages/envelope.ts";
import { CopyMultiBossData } from "./CopyMultiBossData.ts";

const REFRESH_COUNTDOWN = "DELAY_C2SCOPYMULTIBOSSINFO_KEY";

/** While the function is closed, nothing is sent and nobody is called back. */
export class CopyMultiBossModel extends BaseModel {
  readonly bossData = new CopyMultiBossData();
  private readonly starts = new RequestLine(ProtoCmdData.CMD_17_23);
  private readonly reports = new RequestLine(ProtoCmdData.CMD_17_24);

  override AddMessageListener(): void {
    // The hours are cached as timestamps of one day. Once cleared, they are worked out anew at the
    // next read.
    this.RegisterMessageListener(GameEvent.GameNewDay, () => this.bossData.ClearBossActivityTime());
    // Catching up asks again only if the info was fetched before, so a player who never looked at
    // the boss causes no request.
    this.catchUpBy(() => {
      if (this.bossData.bossInfoDto) this.C2SCopyMultiBossInfo();
    });
    this.RegisterNetListener(ProtoCmdData.CMD_17_21);
    this.RegisterNetListener(ProtoCmdData.CMD_17_22);
    this.RegisterNetListener(ProtoCmdData.CMD_17_23);
    this.RegisterNetListener(ProtoCmdData.CMD_17_24);
    this.RegisterNetListener(ProtoCmdData.CMD_17_51, this.S2CCopyMultiBossStatusPush);
  }

  override Dispose(): void {
    // The countdown belongs to the timer, not to this model, and would otherwise still fire and
    // send a request after disposal.
    VTimer.instance.CancelCd(REFRESH_COUNTDOWN);
    super.Dispose();
  }

  IsOpen(): boolean {
    return FunctionManager.instance.IsOpen(FunctionOpenEnum.COPY_MULTI_BOSS);
  }

  /** Calls back when the ranking is fresh too. */
  C2SCopyMultiBossInfo(onDone?: () => void): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_17_21((info) => {
      this.bossData.UpdateCopyMultiBossInfo(info);
      this.C2SCopyMultiBossRank(onDone);
    });
  }

  /** Nobody waits for it, so it brings no busy sign. */
  DelayC2SCopyMultiBossInfo(seconds: number, onDone?: () => void): void {
    // Whether the function is open is checked twice: here before the countdown is set, and again
    // in C2SCopyMultiBossInfo when it ends.
    const ask = (): void => this.askSoon("Info", () => this.C2SCopyMultiBossInfo(onDone), 0);
    if (this.IsOpen()) VTimer.instance.SetCd(REFRESH_COUNTDOWN, seconds, null, ask);
  }

  C2SCopyMultiBossRank(onDone?: () => void): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_17_22((ranking) => {
      this.bossData.UpdateCopyMultiBossRank(ranking);
      // The callback comes before the event, so listeners already find what the callback has
      // changed.
      onDone?.();
      vemo.message.dispatchEvent(GameEvent.CopyMultiBossStatusChange);
    });
  }

  /** When the answer is lost after the try was spent, the player fights alone, and the server limits his damage by itself. */
  C2SCopyMultiBossBattleBegin(onDone?: () => void): void {
    if (!this.IsOpen()) return;
    const { bossData } = this;
    const tries = (): number => bossData.bossInfoDto?.battleCount ?? 0;
    // Must be read before sending, since the check for a lost answer replaces bossInfoDto. If 2
    // tries were counted before and 3 after, the start did reach the server.
    const before = tries();
    this.starts.start<CopyMultiBossBattleBeginDto>(
      ProtoService.C2S_17_23,
      (tell) => this.C2SCopyMultiBossInfo(() => tell(tries() > before)),
      (begun = { damage: BigInt(Number.MAX_SAFE_INTEGER) }) => {
        bossData.UpdateCopyMultiBossBattleBegin(begun);
        onDone?.();
      },
    );
  }

  /** The answer is the player's rank. There is none when it was lost with the connection. */
  C2SCopyMultiBossBattleDone(damage: number, onDone = (_rank?: IntValue): void => {}): void {
    if (!this.IsOpen()) return;
    // BigInt throws on a fraction, so 1234.7 is sent as 1234.
    const value = BigInt(Math.floor(damage));
    this.reports.order<IntValue>((...callbacks) => ProtoService.C2S_17_24({ value }, ...callbacks), onDone);
  }

  S2CCopyMultiBossStatusPush({ value = 0 }: IntValue): void {
    // A push before the first info changes nothing in the data, as there is no info to hold the
    // status, but the event still goes out.
    this.bossData.UpdateCopyMultiBossStatus(codecs.decodeActivityStatus(value));
    vemo.message.dispatchEvent(GameEvent.CopyMultiBossStatusChange);
  }
}

registerModel(CopyMultiBossModel);

/**
 * Gives models.CopyMultiBossModel its type. This has no effect at run time, where the registration
 * above does the work.
 */
declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    CopyMultiBossModel: CopyMultiBossModel;
  }
}
