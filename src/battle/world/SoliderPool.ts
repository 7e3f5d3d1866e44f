/*
 * Turns a unit's record into a live unit on a pooled node. The record's animation type picks the
 * prefab and its unit type picks the component class; the node may arrive later, so the caller
 * gets the result through a callback. Once it is there, the unit is named, set up, dressed as the
 * map wishes, announced by an event and handed over, in that order. DeSapwn gives a unit back to
 * the pool manager.
 */
import { AnimEnum, MonsterType } from "../../config/openEnums.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import { Node } from "../../engine/core/Node.ts";
import { QZBattleEvent } from "../../framework/events/BattleEvent.ts";
import { VPoolManager } from "../../framework/pools/VPoolManager.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { SoliderTeamType, SoliderType } from "../manager/battleKinds.ts";
import { battleParts } from "../manager/battleParts.ts";
import type { SoliderData } from "../manager/records.ts";
import { IsMonster } from "../rules/unitKinds.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import type { MonsterSolider } from "../units/MonsterSolider.ts";
import { soliderClasses } from "../units/soliderClasses.ts";

export enum SoliderPoolType {
  SpineNode = "prefab/SoldierSpineNode",
  SeqframeNode = "prefab/SoldierSeqFrameNode",
}

/**
 * An animation type without an entry here gives undefined, and spawn then refuses the record.
 */
const prefabOf: Readonly<Record<number, SoliderPoolType | undefined>> = {
  [AnimEnum.SPINE]: SoliderPoolType.SpineNode,
  [AnimEnum.SEQUENCE]: SoliderPoolType.SeqframeNode,
};

/** How a map wants its monsters to appear. */
export interface SpawnOptions {
  readonly showHpBar?: boolean;
  readonly showUnderCircle?: boolean;
  readonly showBossEff?: boolean;
  readonly inItPos?: Readonly<Vec2>;
}

export interface Creation {
  /** The hero whose partner or summon the unit is. */
  readonly owner?: BaseSolider;
  readonly spawnOptions?: SpawnOptions;
  readonly recycleCallback?: (unit: BaseSolider) => void;
  /** Asked when the node has come. If not, it goes back and nobody hears of the unit. */
  readonly stillWanted?: () => boolean;
}

/** Makes the units of all kinds from pooled nodes, each under the root of its side, and announces them. */
export class SoliderPool {
  constructor(private readonly root: Node) {
    VPoolManager.instance.setPool(SoliderPoolType.SpineNode, true, 0, 20, 1);
    VPoolManager.instance.setPool(SoliderPoolType.SeqframeNode, true, 0, 1000, 5);
  }

  /** Answers exactly once, within the call or frames later: with the announced unit, or with none. */
  spawn(record: SoliderData, creation: Creation, done: (unit?: BaseSolider) => void): void {
    const prefab = prefabOf[record.modelConfig.animType];
    const Unit = soliderClasses[record.type];
    // Refused before a side's root is made or a node is taken, so there is nothing to give back;
    // the caller hears of it within the call.
    if (!prefab || !Unit) {
      vemo.log.logBattleError("convertAnimType error type");
      return done();
    }
    const side = this.rootOf(record.team);
    VPoolManager.instance.get(prefab, side, (node) => {
      if (!node) return done();
      // Compared with false, because without the callback the result is undefined and the unit
      // counts as wanted. The check comes before the component is added, so the node goes back
      // without one.
      if (creation.stillWanted?.() === false) {
        VPoolManager.instance.put(node);
        return done();
      }
      node.name = nameOf(record);
      battleParts.sortSide?.(side);
      const unit = setUp(node.addComponent(Unit), record, creation);
      // Listeners run before the caller's callback, and find the unit already set up and in its
      // place.
      vemo.message.dispatchEvent(QZBattleEvent.OnSoliderCreate, unit);
      done(unit);
    });
  }

  Cache(prefab: SoliderPoolType, count: number): Promise<void> {
    return VPoolManager.instance.cacheAsync(prefab, count);
  }

  DeSapwn(unit: BaseSolider): void {
    VPoolManager.instance.putSolider(unit);
  }

  /** All pools share the roots of the sides. The monsters' is drawn below the others. */
  private rootOf(team: SoliderTeamType): Node {
    const name = `team_${team}`;
    let side = this.root.getChildByName(name);
    if (!side) {
      side = new Node(name);
      // The monsters' root goes to the front whenever it is made: if team A came first, the order
      // becomes M, A, and a later B is appended behind them.
      this.root.insertChild(side, team === SoliderTeamType.M ? 0 : this.root.children.length);
    }
    return side;
  }
}

function setUp(
  unit: BaseSolider,
  record: SoliderData,
  { owner, spawnOptions, recycleCallback }: Creation,
): BaseSolider {
  // Owner, monster type and recycle callback are in place before setup runs, so that it can
  // already rely on them.
  unit.belong2Solider = owner;
  if (record.type === SoliderType.Monster) unit.monsterType = record.config.monsterType;
  unit.recycleCallback = recycleCallback;
  unit.setup(record);
  if (spawnOptions && IsMonster(unit)) present(unit, spawnOptions);
  return unit;
}

/**
 * Runs after setup. The flags just switch things on: one that is absent or false leaves the
 * monster as setup made it, and the boss effect also needs a monster that is a boss.
 */
function present(monster: MonsterSolider, { inItPos, showHpBar, showUnderCircle, showBossEff }: SpawnOptions): void {
  if (inItPos) {
    monster.node.setPosition(inItPos.x, inItPos.y, 0);
    monster.body?.updateBound();
  }
  if (showHpBar) monster.setHpbar();
  if (showUnderCircle) monster.setUnderCircle();
  if (showBossEff && monster.isBOSS) monster.setBossEff();
}

/**
 * Other monster types fall back to "MONSTER_" in nameOf.
 */
const monsterPrefixes: Readonly<Record<number, string | undefined>> = {
  [MonsterType.BOSS_MONSTER]: "BOSS_",
  [MonsterType.HIGH_SPEED_MONSTER]: "GAOSU_",
};

function nameOf(record: SoliderData): string {
  const { uid } = record;
  switch (record.type) {
    case SoliderType.Player:
      return `Hero_${uid}${uid === GameManager.playerUid ? "【自己】" : ""}`;
    case SoliderType.Partner:
      return `Partner_${uid} `;
    case SoliderType.Summoner:
      return `Summon_${uid}`;
    case SoliderType.NPC:
      return `Npc_${uid}`;
    case SoliderType.Monster: {
      const prefix = monsterPrefixes[record.config.monsterType] ?? "MONSTER_";
      // A run of slashes becomes one underscore: a boss with uid 7 and the asset path "a/b//c" is
      // named "BOSS_7_a_b_c".
      return `${prefix}${uid}_${record.modelConfig.assetPath.replace(/\/+/g, "_")}`;
    }
  }
}
