// The world boss and the two bosses of a family.

import { globalParam } from "../../../config/globalParam.ts";
import { DateHelper } from "../../../framework/time/DateHelper.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleConvert } from "../../manager/BattleConvert.ts";
import { battleType, SoliderTeamType } from "../../manager/battleKinds.ts";
import { battleModels } from "../../manager/battleModels.ts";
import type { PlayerData } from "../../manager/records.ts";
import { FamilyMultiBossState, MapEnum } from "../../world/mapKinds.ts";
import { BossLevelData, BossLevelMap, type BossRules } from "./BossLevelMap.ts";
import { atFirstMonster, atPlayerAlone } from "./targets.ts";

const worldBoss: BossRules = {
  kind: MapEnum.MultiBoss,
  battleKind: battleType.MULTI_BOSS,
  table: "CopyMultiBoss",
  title: "世界BOSS",
  exitTimer: "_delayChangeMapTask_multiMap",
  aiming: atPlayerAlone,
  standsFast: true,
  hidesAssistantBars: true,
  firstLevel: () => 1,
  team(own, places) {
    // The size includes the player: with 5 places and a limit of 3, two members join him.
    const size = Math.min(places, globalParam().copyNultiBossMemberCount);
    const members = battleModels.CopyMultiBossModel.bossData.bossBeginDto?.memberList ?? [];
    // The lower bound matters at size 0: `slice(0, -1)` would take all members but the last.
    const assistants = members.slice(0, Math.max(0, size - 1));
    return [own, ...assistants.map((one) => BattleConvert.ConvertSoliderData_copyMultiBossPlayerInfo(one, own.team))];
  },
};

/**
 * Without assistant data the player fights alone. The assistant always joins team A, whatever team
 * `own` names.
 */
function withAssistant(own: PlayerData): PlayerData[] {
  const { AssisData } = battleModels.CopyModel;
  return AssisData ? [own, BattleConvert.ConvertSoliderData_falimyBossPlayerInfo(AssisData, SoliderTeamType.A)] : [own];
}

const familyBoss: BossRules = {
  kind: MapEnum.FamilyBoss,
  battleKind: battleType.FAMILY_BOSS,
  table: "FamilySingleBoss",
  title: "家族单人BOSS",
  exitTimer: "_delayChangeMapTask_FamilyBossMap",
  aiming: atFirstMonster,
  standsFast: true,
  lastsWithTeam: true,
  hidesMonsterBars: true,
  dropsAssistant: true,
  firstLevel: () => 1,
  team: withAssistant,
};

/**
 * Whatever is not named here comes from `familyBoss`, including the battle kind, so a change there
 * reaches both fights.
 */
const familyMultiBoss: BossRules = {
  ...familyBoss,
  kind: MapEnum.FamilyMultiBoss,
  table: "FamilyMultiBoss",
  title: "家族多人BOSS",
  exitTimer: "_delayChangeMapTask_FamilyMultiBossMap",
  // A function, so the level is read when asked for and not when the module loads. With `||` a
  // level of 0 also becomes 1.
  firstLevel: () => battleModels.FamilyMultiBossModel.familyBossData.infoResult?.level || 1,
  // Only the player's own partners are dropped, and on a copy, so his record keeps them.
  team: (own) => withAssistant({ ...own, partners: [] }),
};

export class MultiMap extends BossLevelMap<BossLevelData> {
  constructor() {
    super(worldBoss);
  }

  get MultiData(): BossLevelData {
    return this.data;
  }

  protected override createData(): BossLevelData {
    return new BossLevelData(this.boss);
  }
}

export class FamilyBossMap extends BossLevelMap<BossLevelData> {
  constructor() {
    super(familyBoss);
  }

  get FamilyBossData(): BossLevelData {
    return this.data;
  }

  protected override createData(): BossLevelData {
    return new BossLevelData(this.boss);
  }
}

/**
 * Holds the phase of the shared fight. Until the first `SetFMBState` it is undefined, and the map
 * then brings neither units nor a lobby.
 */
export class FamilyMBData extends BossLevelData {
  private phase: FamilyMultiBossState | undefined;

  constructor(private readonly onPhase: (changed: FamilyMBData) => void) {
    super(familyMultiBoss);
  }

  GetFMBState(): FamilyMultiBossState | undefined {
    return this.phase;
  }

  SetFMBState(phase: FamilyMultiBossState): void {
    // A repeated phase is ignored; otherwise a second `Battle` would create the units again.
    if (phase === this.phase) return;
    // Stored before the callback, because `ChangeState` reads it back to decide about the units.
    this.phase = phase;
    this.onPhase(this);
  }
}

/** It has a lobby before its fight, whose people the copy screen draws. The change of phase alone brings the units. */
export class FamilyMultiBossMap extends BossLevelMap<FamilyMBData> {
  /** While the lobby counts down: the server time of its end, and its length and what is shown of it in seconds. */
  private gathering: { readonly end: number; readonly total: number; shown?: number } | undefined;

  constructor() {
    super(familyMultiBoss);
  }

  get FamilyMBData(): FamilyMBData {
    return this.data;
  }

  override Update(): void {
    super.Update();
    this.countDown();
  }

  override Dispose(): void {
    // Without this a later `Update` could still run the lobby out on a disposed map.
    this.gathering = undefined;
    super.Dispose();
  }

  protected override createData(): FamilyMBData {
    // Data that the map no longer holds may still change its phase; the comparison keeps that from
    // bringing units into the current run.
    return new FamilyMBData((changed) => changed === this.data && this.ChangeState());
  }

  protected override CreateUnits(): void {
    // Any call outside the battle phase does nothing, so an entry during the lobby leaves the
    // field empty.
    if (this.data.GetFMBState() === FamilyMultiBossState.Battle) super.CreateUnits();
  }

  /** The lobby counts down to the end of the gathering; one that is over runs out within this call. */
  protected override ToStartBattle(): void {
    // `Battle` starts the fight, `Ready` opens the lobby, and any other phase waits for the next
    // change.
    const phase = this.data.GetFMBState();
    if (phase === FamilyMultiBossState.Battle) return super.ToStartBattle();
    if (phase !== FamilyMultiBossState.Ready) return;
    const [, end = 0] = battleModels.FamilyMultiBossModel.familyBossData.GetBossTime();
    this.gathering = { end, total: DateHelper.secondsUntil(end) };
    // Called at once, so the full length shows without waiting for the next frame.
    this.countDown();
  }

  /** By the server's clock: the whole family sets out together, whatever each member's battle speed. */
  private countDown(): void {
    const { gathering } = this;
    if (!gathering) return;
    const left = DateHelper.secondsUntil(gathering.end);
    if (left <= 0) {
      // Cleared before `OnTimeout`, whose listeners may set the phase and start the fight within
      // this call. Left in place, it would time out again in the next frame.
      this.gathering = undefined;
      this.OnTimeout();
    } else if (left !== gathering.shown) {
      // Remembered so that listeners hear of each second once: at 60 frames a second, 10 is told
      // once and then 9, not 60 times each.
      gathering.shown = left;
      this.OnTimeUpdate(left, gathering.total);
    }
  }

  private ChangeState(): void {
    // The phase may change before the countdown is over. The rest of the lobby is dropped, or its
    // end would strike as a timeout in the fight.
    this.gathering = undefined;
    vemo.log.logBattle(`家族多人BOSS阶段:${this.data.GetFMBState()}`);
    this.CreateUnits();
  }
}
