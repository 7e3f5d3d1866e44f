import { type BattleModels, battleModels } from "../../battle/manager/battleModels.ts";
import { battleParts } from "../../battle/manager/battleParts.ts";
import { BBattleMgr } from "../../battle/world/BBattleMgr.ts";
import { BMapMgr } from "../../battle/world/BMapMgr.ts";
import { FamilyMultiBossState, MapEnum } from "../../battle/world/mapKinds.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { borrow } from "../../framework/slots/slots.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { vemo } from "../../framework/vemo.ts";
import type { BattlePlayerResult } from "../../net/messages/battle.ts";

/** What the server and the windows would have settled before a fight. */
export interface CopyPlan {
  readonly kind: MapEnum;
  /** The copy tollgate, the tower's floor, or the level of the family's multi-boss. */
  readonly stage?: number;
  /** A win, unless it says otherwise. */
  readonly verdict?: boolean;
  /** Team mates, fellow fighters, or the one assistant. */
  readonly others?: readonly BattlePlayerResult[];
  /** The card of the player's guard partner. */
  readonly guardPartnerId?: bigint;
  /** The family's multi-boss begins in its lobby, for so many seconds. */
  readonly lobbySeconds?: number;
}

/** Does for the maps of copies and bosses what their models and the copy screen do, without a server and without a window. */
export class CopyStandIn {
  /** The progress of each claim, and the floors that were reported. */
  readonly claims: number[] = [];
  readonly floors: number[] = [];
  isClosed = false;
  private readonly lent: (() => void)[] = [];

  constructor(
    readonly plan: CopyPlan,
    private readonly onClose?: () => void,
  ) {}

  enter(): void {
    const { kind, stage = 1, verdict = true, others = [], guardPartnerId, lobbySeconds } = this.plan;
    const end = DateHelper.getTime() + 1000 * (lobbySeconds ?? 0);
    this.lend("CopyModel", {
      GetCurChangleTollgateId: () => stage,
      GetWinServer: () => verdict,
      ToWin: (progress) => this.claims.push(progress),
      getCopyElementResultById: (typeId) => ({ typeId, maxTollgateId: stage }),
      matchList: others.map((battlePlayer) => {
        const [guardPartnerId, guardPartnerLevel] = [...(battlePlayer.partnerMap ?? [])][0] ?? [];
        return { battlePlayer, guardPartnerId, guardPartnerLevel };
      }),
      guardPartnerId,
      AssisData: others[0],
    });
    this.lend("CopyMultiBossModel", { bossData: { bossBeginDto: { memberList: others } } });
    this.lend("SoulModel", {
      soulInfo: { towerId: stage - 1 },
      onSoulChallengeFinishReq: (floor) => this.floors.push(floor),
    });
    this.lend("FamilyMultiBossModel", {
      familyBossData: { infoResult: { level: stage }, GetBossTime: () => [0, end] },
    });
    this.lent.push(borrow(battleParts, { ProxyCopyMain: { Close: () => this.close() } }));
    BBattleMgr.instance.ChangeMapEnum(kind);
    if (kind === MapEnum.FamilyMultiBoss)
      this.setPhase(lobbySeconds === undefined ? FamilyMultiBossState.Battle : FamilyMultiBossState.Ready);
  }

  setPhase(phase: FamilyMultiBossState): void {
    BMapMgr.instance.GetMap(MapEnum.FamilyMultiBoss)?.FamilyMBData.SetFMBState(phase);
  }

  start(): void {
    vemo.message.dispatchEvent(BattleEvent.COPY_BattleStarted);
  }

  pick(passiveId: number): void {
    vemo.message.dispatchEvent(GameEvent.CopySelectPassiveSkill, passiveId);
  }

  giveUp(): void {
    BBattleMgr.instance.ChangeMapEnum(MapEnum.HANGUP);
    this.close();
  }

  /** Gives the models and the slot back. */
  Dispose(): void {
    for (const giveBack of this.lent.splice(0).reverse()) giveBack();
  }

  private close(): void {
    this.isClosed = true;
    this.onClose?.();
  }

  private lend<Name extends keyof BattleModels>(name: Name, value: BattleModels[Name]): void {
    const own = Object.getOwnPropertyDescriptor(battleModels, name)!;
    Object.defineProperty(battleModels, name, { value, configurable: true });
    this.lent.push(() => Object.defineProperty(battleModels, name, own));
  }
}
