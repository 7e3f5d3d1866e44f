import { DataCache } from "../../../config/DataCache.ts";
import type { WaveData } from "../../../config/records/beans.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import type { PlayerData } from "../../manager/records.ts";
import { getMonsterProperty } from "../../rules/monsterProperties.ts";
import type { HeroSolider } from "../../units/HeroSolider.ts";
import type { MonsterSolider } from "../../units/MonsterSolider.ts";
import { BBattleHelper } from "../../world/BBattleHelper.ts";
import { CopyData, type CopyStage } from "./CopyData.ts";
import { CopyMap, type CopyRules } from "./CopyMap.ts";
import type { Health } from "./copyEvents.ts";

interface BossLevel {
  readonly mapId: number;
  readonly time: number;
  readonly monsterGroup: WaveData;
}

/** One of the fights against a boss that never dies. */
export interface BossRules extends CopyRules {
  /** Its levels, under the name that the log gives their table. */
  readonly table: "CopyMultiBoss" | "FamilySingleBoss" | "FamilyMultiBoss";
  /** How the log calls the boss. */
  readonly title: string;
  readonly firstLevel: () => number;
  /** The player's side, from his own record and the number of places on the scene map. */
  readonly team: (own: PlayerData, places: number) => PlayerData[];
  readonly hidesAssistantBars?: boolean;
}

/** Its tollgate is the first level fought, which gives the place and the time limit of the whole climb. */
export class BossLevelData extends CopyData {
  CurrentLevelId = this.TollgateId;

  constructor(private readonly boss: BossRules) {
    super(boss.firstLevel());
  }

  get level(): BossLevel | undefined {
    return this.levelOf(this.CurrentLevelId);
  }

  /** The last level repeats. */
  ToNext(): void {
    if (this.levelOf(this.CurrentLevelId + 1)) this.CurrentLevelId++;
  }

  protected override findStage(): CopyStage | undefined {
    const first = this.levelOf(this.TollgateId);
    return first && { sceneMapId: first.mapId, monsterDatas: [first.monsterGroup], timeLimitParam: [first.time] };
  }

  private levelOf(id: number): BossLevel | undefined {
    return DataCache.tables[`Tb${this.boss.table}`].get(id);
  }
}

/** A boss that rises at the next level, with full HP, whenever it has none left. The copy screen adds up the hits. */
export abstract class BossLevelMap<Data extends BossLevelData> extends CopyMap<Data> {
  /** A level whose boss has no HP must not set off the next one in turn, for ever. */
  private rising = false;

  constructor(protected readonly boss: BossRules) {
    super(boss);
  }

  protected override team(): PlayerData[] {
    return super.team().flatMap((own) => this.boss.team(own, this.data.playerPositions.length));
  }

  protected override prepareHero(hero: HeroSolider): void {
    if (hero.isMine || !this.boss.hidesAssistantBars) super.prepareHero(hero);
    if (hero.isMine) hero.heroHpChangeCallback = OnHeroHpChangeHandler;
  }

  protected override prepareMonster(boss: MonsterSolider): void {
    super.prepareMonster(boss);
    boss.dontDieByHp = true;
    boss.bossHpChangeCallback = (health) => this.OnBOSSHpChangeHandler(boss, health);
    boss.bossInjureCallback = (hit) => vemo.message.dispatchEvent(BattleEvent.Family_Boss_Injure, hit);
  }

  protected override startFighting(): void {
    BBattleHelper.StartMultiBossCopyAuto();
  }

  protected override report(): void {
    vemo.message.dispatchEvent(BattleEvent.Family_BattleResultEvent, { id: this.data.CurrentLevelId });
  }

  /** This runs inside the boss's own damage step. */
  private OnBOSSHpChangeHandler(boss: MonsterSolider, health: Health): void {
    if (!this.survives(() => vemo.message.dispatchEvent(BattleEvent.Family_Boss_HpChanged, health))) return;
    health.hp = Math.max(0, health.hp);
    if (health.hp > 0 || this.rising) return;
    this.rising = true;
    try {
      this.TryNextLevel(boss);
    } finally {
      this.rising = false;
    }
  }

  private TryNextLevel(boss: MonsterSolider): void {
    const { data } = this;
    data.ToNext();
    if (!this.survives(() => vemo.message.dispatchEvent(BattleEvent.Family_StartLevelEvent, data.CurrentLevelId)))
      return;
    vemo.log.logBattle(`进入${this.boss.title}关卡[${data.CurrentLevelId}]`);
    this.RefreshProp(boss);
  }

  /** After a bad row the boss stays without HP, and the next hit tries the level after it. */
  private RefreshProp(boss: MonsterSolider): void {
    const { level, CurrentLevelId } = this.data;
    const groupId = level?.monsterGroup.group[0];
    const hasGroup = level !== undefined && groupId !== undefined;
    const first = hasGroup && DataCache.getMonsterGroup(level.monsterGroup.spliceNum, groupId)?.mons[0];
    if (first) boss.refreshBattleProp(getMonsterProperty(first.p, first.m), false);
    else vemo.log.logBattleError2(CurrentLevelId, `${this.boss.table}表怪物组数据错误${hasGroup ? 2 : 1}`);
  }
}

export function OnHeroHpChangeHandler(uid: bigint, { hp, max }: Health): void {
  vemo.message.dispatchEvent(BattleEvent.Family_Player_HpChanged, { uid, hp, max });
}
