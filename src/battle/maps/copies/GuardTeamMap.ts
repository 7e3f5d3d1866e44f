/*
 * Runs a wave fight in which monsters that reach the left line drain a shared score, and a score
 * of 0 or less loses the run. The data class holds the score and tells listeners of changes, while
 * the map decides when to spend it. Each frame the map looks for living monsters at or past the
 * line, lowers the score for each and then kills it. That death also lets a wave end, since the
 * base class judges the fight whenever a unit is removed. The next wave is added and brought
 * within one call, with no walk between.
 */
import { globalParam } from "../../../config/globalParam.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleConvert } from "../../manager/BattleConvert.ts";
import { battleType, SoliderTeamType } from "../../manager/battleKinds.ts";
import { battleModels } from "../../manager/battleModels.ts";
import type { PlayerData } from "../../manager/records.ts";
import type { MonsterSolider } from "../../units/MonsterSolider.ts";
import { BBattleHelper } from "../../world/BBattleHelper.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import { MapEnum } from "../../world/mapKinds.ts";
import { CopyData } from "./CopyData.ts";
import { announceResult } from "./copyEvents.ts";
import { byLanes } from "./targets.ts";
import { WaveMap } from "./WaveMap.ts";

export class GuardTeamData extends CopyData {
  /** The line that the team defends. */
  readonly LeftX = -250;
  readonly TotalScore: number;
  /** What an ordinary monster and a boss cost by getting through. */
  readonly MonstarScore: number;
  readonly BossScore: number;
  CurScore: number;

  constructor() {
    super();
    // The order in the table is total, ordinary cost, boss cost, and a missing entry counts as 0.
    // With a total of 0 the first monster through already loses the run.
    const [total = 0, monster = 0, boss = 0] = globalParam().copyGuardInfo;
    this.CurScore = this.TotalScore = total;
    this.MonstarScore = monster;
    this.BossScore = boss;
  }

  override get timeLimit(): number {
    return 0;
  }

  /**
   * Nothing stops the score at 0: with 5 left and a cost of 10 it becomes -5, which is why
   * `letPass` tests for 0 or less. The event carries no number, so it has to follow the
   * subtraction.
   */
  ReduceScore(points: number): void {
    this.CurScore -= points;
    vemo.message.dispatchEvent(BattleEvent.QZ_GuardTeam_ScoreUpdate);
  }

  protected override onWaveAdded(): void {
    vemo.message.dispatchEvent(BattleEvent.QZ_GuardTeam_WaveUpdate);
  }
}

/** The guard: each player holds one lane, and every monster that gets through costs the team score. */
export class GuardTeamMap extends WaveMap<GuardTeamData> {
  constructor() {
    super({
      kind: MapEnum.GuardTeam,
      battleKind: battleType.COPY4,
      lastsWithTeam: true,
      exitTimer: "cdDealyExit",
      closesLate: true,
      aiming: byLanes,
    });
  }

  get GuardTeamData(): GuardTeamData {
    return this.data;
  }

  protected override createData(): GuardTeamData {
    return new GuardTeamData();
  }

  protected override team(): PlayerData[] {
    // Of whom the server knows nothing, nobody stands in his lane.
    const mates = (battleModels.CopyModel.matchList ?? []).flatMap((mate, index) => {
      // Dropping a mate does not close the gap: in a list of three whose second has no battle
      // record, the third still gets `counterIndex` 3.
      if (!mate.battlePlayer) return [];
      const record = BattleConvert.ConvertSoliderDataFromCopyGuardMatchPlayerInfo(mate, SoliderTeamType.A);
      return { ...record, counterIndex: index + 1 };
    });
    return [...super.team().map(withGuardPartnerAlone), ...mates];
  }

  protected override startFighting(): void {
    BBattleHelper.StartGuardTeamCopyAuto(this.data.playerPositions);
  }

  protected override startMonster(monster: MonsterSolider): void {
    BBattleHelper.StartMonsterInLane(monster, this.data.playerPositions);
  }

  protected override OnFrame(): void {
    const monsters = BSoliderMgr.instance.SoliderMonsterDic.elements;
    // The loop walks the copy that `filter` makes, so deaths in `letPass` cannot disturb it.
    if (monsters.some(this.isThrough)) for (const monster of monsters.filter(this.isThrough)) this.letPass(monster);
  }

  protected override onWaveCleared(): void {
    const { data } = this;
    // Listeners of either step may end the run, so each next step waits for `survives`.
    if (!this.survives(() => vemo.message.dispatchEvent(BattleEvent.COPY_WaveIndexEnd, data.CurWave))) return;
    if (this.survives(() => data.AddWave())) this.bringWave();
  }

  protected override report(won: boolean): void {
    // A lost fight stays lost; a won one counts only if `GetWinServer` agrees.
    announceResult(won && battleModels.CopyModel.GetWinServer());
  }

  /**
   * An arrow field keeps `this` when it is handed to `some` and `filter`. Standing exactly on the
   * line counts: -250 is through, -249 is not.
   */
  private readonly isThrough = ({ isAlive, node }: MonsterSolider): boolean => isAlive && node.x <= this.data.LeftX;

  /** The score falls first: otherwise the last monster's removal would win a run that it brings to 0. */
  private letPass(monster: MonsterSolider): void {
    const { data } = this;
    if (!monster.isAlive) return;
    if (!this.survives(() => data.ReduceScore(monster.isBOSS ? data.BossScore : data.MonstarScore))) return;
    if (data.CurScore <= 0) {
      vemo.log.logBattle("守卫副本失败");
      this.DoFail();
    }
    monster.toDie(0);
  }
}

/**
 * Returns a copy of the hero whose partners are replaced by the chosen guard partner. An id of 0,
 * an unknown card or a card without its config gives an empty list, not the usual partners.
 */
function withGuardPartnerAlone(hero: PlayerData): PlayerData {
  const { CopyModel, PartnerModel } = battleModels;
  const id = CopyModel.guardPartnerId ?? 0n;
  const card = id > 0n ? PartnerModel.getPartnerItemDataById(id) : undefined;
  const place = { level: card?.level ?? 0, slot: 0, propertyMap: hero.propertyMap };
  const guard = card?.cfg && BattleConvert.ConvertSinglePartnerSoliderData(card.cfg.id, SoliderTeamType.A, place);
  return { ...hero, partners: guard ? [guard] : [] };
}
