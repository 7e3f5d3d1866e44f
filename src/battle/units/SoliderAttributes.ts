import { BattlePropertyType } from "../../config/enums.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import type { PropertyMap, SoliderData } from "../manager/records.ts";
import { cObject } from "../rules/collision/cObject.ts";
import { LastingChange } from "./LastingChange.ts";

const { HP, ATK, DEF, SPEED, MOVE, ATK_NUM, ATK_DISTANCE, HOLD_RESTORE_HP } = BattlePropertyType;

/** The server's final value of an attribute wins over its base value, and a change of either is a change of both. */
const FINAL_OF = new Map<number, number>([
  [HP, BattlePropertyType.LAST_HP],
  [ATK, BattlePropertyType.LAST_ATK],
  [DEF, BattlePropertyType.LAST_DEF],
  [SPEED, BattlePropertyType.LAST_SPEED],
  [MOVE, BattlePropertyType.LAST_MOVE],
]);
const BASE_OF = new Map([...FINAL_OF].map(([base, final]) => [final, base]));

/** Attributes that are read every frame live in fields; the store keeps for them what the record said. */
const LIVE_FIELDS = new Map<number, "atk" | "def" | "atkSpeed" | "atkNum" | "moveSpeed">([
  [ATK, "atk"],
  [DEF, "def"],
  [SPEED, "atkSpeed"],
  [ATK_NUM, "atkNum"],
  [MOVE, "moveSpeed"],
]);

/** A unit's fighting numbers: where they come from, and the one way in which buffs and passives change them. */
export abstract class SoliderAttributes extends cObject {
  baseProp!: SoliderData;
  /** The attributes by `BattlePropertyType`. Rates are in ten-thousandths. */
  readonly propertyMapForInt = new Map<number, number>();

  maxHp = 0;
  atk = 0;
  def = 0;
  /** Attacks a second. */
  atkSpeed = 0;
  /** Real seconds from one attack to the next; 0 while the unit has no attack speed left. */
  atkHz = 0;
  moveSpeed = 0;
  atkRange = 0;
  /** Bullets of one normal attack. */
  atkNum = 0;

  private lastingChanges: Map<number, LastingChange> | undefined = undefined;

  abstract ResetHp(value?: number): void;
  OnRefreshHoldRestoreHpBUFF(_value: number): void {}

  get isLongRangeSolider(): boolean {
    return this.atkRange > 0;
  }

  /** What the attack period follows from. At 0 or below the unit doesn't attack. */
  get attacksPerSecond(): number {
    return this.atkSpeed;
  }

  /** Takes new attributes. What running buffs and refreshable passives have added stays on top of them. */
  refreshBattleProp(map: PropertyMap | null | undefined, keepHp = false): void {
    if (!map) {
      Logger.logBattleError("刷新属性失败");
      return;
    }
    this.baseProp.propertyMap = map;
    this.propertyMapForInt.clear();
    for (const [type, value] of map) this.propertyMapForInt.set(type, Number(value));

    if (!keepHp) this.maxHp = this.baseStat(HP, "hp");
    this.atk = this.baseStat(ATK, "atk");
    this.def = this.baseStat(DEF, "def");
    this.atkSpeed = this.baseAtkSpeed(this.baseStat(SPEED, "speed") / 1000);
    this.moveSpeed = this.calMoveSpeed(this.baseStat(MOVE, "move"));
    this.atkRange = this.baseStat(ATK_DISTANCE, "ATK_DISTANCE", 0);
    this.atkNum = this.baseStat(ATK_NUM, "ATK_NUM");
    for (const type of this.lastingChanges?.keys() ?? []) this.rebase(type, this.currentProperty(type));
    this.resetAtkHz(BattleConst.BATTLE_SPEED);

    if (!keepHp) this.ResetHp();
    this.ResetHoldRestoreHp();
  }

  /** The value that a change in percent starts from. */
  currentProperty(type: number): number {
    const field = LIVE_FIELDS.get(BASE_OF.get(type) ?? type);
    return field ? this[field] : (this.propertyMapForInt.get(type) ?? 0);
  }

  /**
   * Changes one attribute. `lasting` marks an amount that is taken off again later by its negative, which is `lasting` too.
   * A change of the speed counts in attacks a second, not in the thousandths of the attribute.
   */
  changeProperty(anyType: number, delta: number, lasting = false): void {
    const type = BASE_OF.get(anyType) ?? anyType;
    if (type === HP) {
      Logger.logBattleError("不支持改变HP属性");
      return;
    }
    const amount = type === MOVE ? this.calMoveSpeed(delta) : delta;
    const current = this.currentProperty(type);
    this.store(type, lasting ? this.lastingChange(type).add(current, amount) : current + amount);
    if (type === SPEED) this.resetAtkHz(BattleConst.BATTLE_SPEED);
    if (type === HOLD_RESTORE_HP) this.ResetHoldRestoreHp();
  }

  /** Changes the store alone, also for an attribute that lives in a field. */
  addBattleProperty(type: number, delta: number): void {
    this.propertyMapForInt.set(type, (this.propertyMapForInt.get(type) ?? 0) + delta);
    if (type === HOLD_RESTORE_HP) this.ResetHoldRestoreHp();
  }

  ChangeAtkSpeed(value: number): void {
    this.atkSpeed = value;
  }
  ChangeAtkHZ(value: number): void {
    this.atkHz = value;
  }
  resetAtkHz(speedFactor = 1): number {
    const rate = this.attacksPerSecond * speedFactor;
    this.atkHz = rate > 0 ? 1 / rate : 0;
    return this.atkHz;
  }

  calMoveSpeed(value: number): number {
    return value * BattleConst.SOLIDER_MOVE_SPEED_SCALE;
  }

  /** By how many ten-thousandths the cooldowns of skills run faster. */
  getCdSpeed(): number {
    return this.propertyMapForInt.get(BattlePropertyType.ENERGY_RECOVERY) ?? 0;
  }

  ResetHoldRestoreHp(): void {
    this.OnRefreshHoldRestoreHpBUFF(this.propertyMapForInt.get(HOLD_RESTORE_HP) ?? 0);
  }

  /** For a kind whose attack speed isn't the one of its record. */
  protected baseAtkSpeed(ofRecord: number): number {
    return ofRecord;
  }

  /** Gives an attribute a new value beneath its lasting changes. */
  protected rebase(type: number, value: number): void {
    this.store(type, this.lastingChanges?.get(type)?.onTopOf(value) ?? value);
  }

  private store(type: number, value: number): void {
    const field = LIVE_FIELDS.get(type);
    if (field) this[field] = value;
    else this.propertyMapForInt.set(type, value);
  }

  private lastingChange(type: number): LastingChange {
    this.lastingChanges ??= new Map();
    let change = this.lastingChanges.get(type);
    if (!change) {
      change = new LastingChange();
      this.lastingChanges.set(type, change);
    }
    return change;
  }

  private baseStat(type: number, name: string, fallback = 1): number {
    const value = this.propertyMapForInt.get(FINAL_OF.get(type) ?? type) ?? this.propertyMapForInt.get(type);
    if (value === undefined) Logger.logBattleError(`士兵[${this.baseProp.uid}] 属性数据中没有${name}属性`);
    return value ?? fallback;
  }
}
