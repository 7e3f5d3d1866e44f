/*
 * Turns a request for a battle into a record and hands it to the director that a subclass
 * supplies. The entries differ in the converter they call, the camera height and the extra values
 * they pass on, and meet in one private method that plays the record and then sets the camera. The
 * test battles open their window first, start the fight from its callback, and on closing stop the
 * battle and return to the test panel.
 */
import { Logger } from "../../framework/log/Logger.ts";
import { slot, slots } from "../../framework/slots/slots.ts";
import { vemo } from "../../framework/vemo.ts";
import type { BattlePlayerResult } from "../../net/messages/battle.ts";
import { BCameraMgr } from "../world/BCameraMgr.ts";
import { BattleLayers } from "./BattleLayers.ts";
import { battleType } from "./battleKinds.ts";
import { battleModels } from "./battleModels.ts";
import type { DirectorParam } from "./battleParts.ts";
import * as records from "./directorRecords.ts";
import { GetCustomPVPVideo, GetCustomTollgateVideo, type TestBattleData } from "./madeUpRecords.ts";
import type { ClientVideo } from "./records.ts";

interface TestCanvas {
  initBattleSkillBox(kind: battleType): void;
  display(): void;
}

export interface TestDuel {
  readonly battlePlayer: BattlePlayerResult;
  readonly serverWin: boolean;
  /** The page calls it when it is ready for the fight. */
  readonly playCallback: () => void;
}

/** The windows that the test battles open. */
export const battleTestWindows = slots("battleTestWindows", {
  openPanel: slot<() => void>(),
  openCanvas: slot<(onOpened: (canvas: TestCanvas) => void, onClosed: () => void) => void>(),
  /** The arena's battle page, for a fight of its kind `TEST`. */
  openDuel: slot<(duel: TestDuel, onClosed: () => void) => void>(),
});

/**
 * Passed to the camera as its orthographic height, so a larger number shows more of the field.
 * Entries that name none get `stage`.
 */
const CameraHeight = { stage: 1300, duel: 1400, mainLine: 1400, guard: 1500 } as const;

type Opponent = BattlePlayerResult | undefined;

/** One entry for each kind of director battle: it makes the record, plays it and sets the camera. */
export abstract class BattleEntries extends BattleLayers {
  /**
   * Also called without a record, then with the kind `NONE`, so an implementation has to cope with
   * `undefined`.
   */
  abstract play(kind: battleType, record: ClientVideo | undefined, extra?: DirectorParam): void;
  abstract stop(onDone?: () => void): void;

  PlayCopy1(copyId: number, win: boolean): void {
    this.enter(records.ConvertVideoFromCopy_1(copyId, win));
  }
  PlayCopy2(copyId: number, win: boolean): void {
    this.enter(records.ConvertVideoFromCopy_2(copyId, win));
  }
  PlayCopy3(copyId: number, win: boolean): void {
    this.enter(records.ConvertVideoFromCopy_3(copyId, win));
  }
  PlayCopy4(copyId: number, win: boolean, team?: records.GuardTeam): void {
    this.enter(records.ConvertVideoFromCopy_4(copyId, win, team), CameraHeight.guard);
  }
  PlayCopy5(copyId: number, win: boolean): void {
    this.enter(records.ConvertVideoFromCopy_5(copyId, win));
  }
  PlaySoulTower(floorId: number, win: boolean): void {
    this.enter(records.ConvertVideoFrom_SoulTower(floorId, win));
  }
  PlayFactionTransferBoss(copyId: number, win: boolean): void {
    this.enter(records.ConvertVideoFrom_FactionTransferBOSS(copyId, win));
  }
  PlayFamilyBoss(bossId: number, assistant?: BattlePlayerResult): void {
    this.enter(records.ConvertVideoFrom_FamilyBoss(bossId, assistant));
  }
  PlayFamilyMultiBoss(
    bossId: number,
    round: readonly [passedOn: number, secondsLeft: number, totalSeconds: number],
    others?: readonly BattlePlayerResult[],
  ): void {
    // `round` isn't part of the record; it reaches the director as the extra parameter.
    this.enter(records.ConvertVideoFrom_FamilyMultiBoss(bossId, others), CameraHeight.stage, round);
  }
  PlayMultiBoss(bossId: number, assistants?: readonly BattlePlayerResult[]): void {
    this.enter(records.ConvertVideoFrom_MultiBoss(bossId, assistants));
  }

  PlayPvp(opponent: Opponent, win: boolean): void {
    this.enter(records.ConvertVideoFromPVP(opponent, win), CameraHeight.duel);
  }
  PlayLadderPvp(opponent: Opponent, win: boolean): void {
    this.enter(records.ConvertVideoFromLadderPVP(opponent, win), CameraHeight.duel);
  }
  PlayFarmPvp(opponent: Opponent, win: boolean): void {
    this.enter(records.ConvertVideoFromFarmPVP(opponent, win), CameraHeight.duel);
  }
  PlaySlavePvp(ownCount: number, opponent: Opponent, opponentCount: number, win: boolean): void {
    this.enter(records.ConvertVideoFromSlavePVP(ownCount, opponent, opponentCount, win), CameraHeight.duel);
  }
  PlayParkPvp(ownRate: number, opponent: Opponent, opponentRate: number, opponentHp: number, win: boolean): void {
    // The converter gets both rates but not the opponent's hit points, which travel beside the
    // record as a list of one.
    this.enter(records.ConvertVideoFromParkPVP(ownRate, opponent, opponentRate, win), CameraHeight.duel, [opponentHp]);
  }

  /** There is no opening story to play, so it is over at once. */
  PlayPlotNew(_plotTollgateId: number, onPlotEnded?: () => void, onComplete?: () => void): void {
    // Both callbacks run before this method returns, the end of the plot ahead of the completion.
    onPlotEnded?.();
    onComplete?.();
  }

  /**
   * Settles only through `onComplete`, so an override of `PlayPlotNew` that never calls it leaves
   * the caller waiting forever.
   */
  PlayPlotNewAsync(plotTollgateId: number, onPlotEnded?: () => void): Promise<void> {
    return new Promise((resolve) => this.PlayPlotNew(plotTollgateId, onPlotEnded, resolve));
  }

  PlayTestTollagte(test: TestBattleData | undefined): void {
    const record = GetCustomTollgateVideo(battleType.LONG, test);
    // Without a record no window opens, so there is nothing to close either.
    if (!record) return;
    // The skill box is set up before the battle starts, and the canvas is displayed after it.
    const onOpened = (canvas: TestCanvas): void => {
      canvas.initBattleSkillBox(battleType.LONG);
      this.enter(record, CameraHeight.mainLine);
      canvas.display();
    };
    battleTestWindows.openCanvas?.(onOpened, () => this.endTest());
  }

  PlayTestPVP(test: TestBattleData): void {
    const { userUid } = test;
    if (!userUid) return;
    const failure = `获取玩家${userUid}数据失败!`;
    // The player sees the same toast for each failure. The log line tells them apart: a failed
    // request has one more exclamation mark than a reply without a usable class.
    const fail = (line: string): void => {
      vemo.gui.toast(failure);
      Logger.logBattleError(line);
    };
    const meet = (battlePlayer: BattlePlayerResult): void => {
      // Catches an absent class, 0 and negative ids before a record is made from them.
      if (!battlePlayer.factionId || battlePlayer.factionId < 0) return fail(failure);
      const record = GetCustomPVPVideo(battleType.PVP, test, battlePlayer);
      // The record is ready before the page opens, but the fight waits until the page calls this.
      const playCallback = (): void => this.enter(record, CameraHeight.duel);
      battleTestWindows.openDuel?.({ battlePlayer, serverWin: true, playCallback }, () => this.endTest());
    };
    battleModels.ArenaModel.battlePlayerByIdReq(userUid, meet, () => fail(`${failure}!`));
  }

  /**
   * Stops the battle before the panel opens, so the next test isn't chosen over a running one.
   */
  private endTest(): void {
    this.stop();
    battleTestWindows.openPanel?.();
  }

  /**
   * A missing record is still passed to `play`, but the camera then keeps its height. The height
   * is set after `play`, and skipped if there is no game camera.
   */
  private enter(record: ClientVideo | undefined, height: number = CameraHeight.stage, extra?: DirectorParam): void {
    this.play(record?.battleType ?? battleType.NONE, record, extra);
    if (record) BCameraMgr.instance.gameCamera?.SetorthoHeight(height);
  }
}
