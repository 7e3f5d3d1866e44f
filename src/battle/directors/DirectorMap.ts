import { DataCache } from "../../config/DataCache.ts";
import { BattleManager } from "../manager/BattleManager.ts";
import { BattleMapManager } from "../manager/BattleMapManager.ts";
import { SkillTargetType, SoliderTeamType } from "../manager/battleKinds.ts";
import { IsPartnerSolider, IsSummonerSolider } from "../rules/unitKinds.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import { BaseMap } from "../world/BaseMap.ts";
import { BCameraMgr } from "../world/BCameraMgr.ts";
import { BMapMgr } from "../world/BMapMgr.ts";
import { MapEnum } from "../world/mapKinds.ts";
import type { Units } from "../world/SoliderRegistry.ts";
import type { SoliderMgr } from "./SoliderMgr.ts";

const canBeHit = (unit: BaseSolider): boolean => unit.isAlive && unit.node.active;

/**
 * Directors and maps share one field. While a director plays, this map is the current one: the idle battle is out of the way,
 * and targets are the living enemies among the director's units.
 */
export class DirectorMap extends BaseMap {
  private enemies: { units: SoliderMgr; ofA: readonly Units[]; ofOthers: readonly Units[] } | undefined;

  constructor() {
    super(MapEnum.Director);
  }

  override Init(): void {
    // Place and music are the director's. The next map then starts its own tune again.
    BMapMgr.instance.CurMapId = undefined;
    BCameraMgr.instance.ResetPos();
    // The main screen shows the fight until a page does, and again while a stop waits.
    BCameraMgr.instance.fitCanvases();
    BattleMapManager.instance.forgetMap();
    BCameraMgr.instance.gameCamera?.setDrawing(true);
  }

  override Update(): void {
    const camera = BCameraMgr.instance.gameCamera;
    if (camera && BMapMgr.instance.currentMap === this) BattleMapManager.instance.cover(camera.seen);
  }

  /** Also when another map takes the field in mid-battle. */
  override Dispose(): void {
    BattleManager.instance.leaveField();
    BattleMapManager.instance.forgetMap();
    BCameraMgr.instance.gameCamera?.setDrawing(false);
    this.enemies = undefined;
    super.Dispose();
  }

  /** The nearest within range. A partner shoots at what its hero can reach. */
  override GetNormalAttackTarget(unit: BaseSolider): BaseSolider | null {
    const shooter = IsPartnerSolider(unit) ? unit.belong2Solider : unit;
    if (!shooter?.inBattle || !unit.node.active) return null;
    const { x, y } = shooter.node;
    let nearest: BaseSolider | null = null;
    let least = shooter.atkRange ** 2;
    for (const { elements } of this.enemiesOf(unit)) {
      for (const enemy of elements) {
        const squared = (enemy.node.x - x) ** 2 + (enemy.node.y - y) ** 2;
        if (nearest ? squared >= least : squared > least) continue;
        if (!canBeHit(enemy) || (IsSummonerSolider(enemy) && enemy.god)) continue;
        nearest = enemy;
        least = squared;
      }
    }
    return nearest;
  }

  override GetSkillTargets(unit: BaseSolider, skillId: number): BaseSolider[] | null {
    const atEnemies = DataCache.tables.TbActiveSkill.get(skillId)?.targetType === SkillTargetType.Enemy;
    if (!atEnemies || !unit.inBattle) return super.GetSkillTargets(unit, skillId);
    // Summons take the hits that are meant for their owner.
    return this.enemiesOf(unit).flatMap(({ elements }) =>
      elements.filter((enemy) => canBeHit(enemy) && !IsSummonerSolider(enemy)),
    );
  }

  private enemiesOf({ baseProp }: BaseSolider): readonly Units[] {
    const units = BattleManager.instance.soliderMgr;
    if (!units) return [];
    if (this.enemies?.units !== units) {
      const { monsters, sideA, sideB } = units;
      const ofA = [monsters, sideB.heroes, sideB.summoners, sideB.npcs];
      this.enemies = { units, ofA, ofOthers: [sideA.heroes, sideA.summoners, sideA.npcs] };
    }
    return baseProp.team === SoliderTeamType.A ? this.enemies.ofA : this.enemies.ofOthers;
  }
}
