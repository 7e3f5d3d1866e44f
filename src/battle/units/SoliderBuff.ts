import { DataCache } from "../../config/DataCache.ts";
import { type BuffType, buffRootType } from "../../config/openEnums.ts";
import type { BattleBuff } from "../../config/records/buffs.ts";
import type { Vec2, Vec3 } from "../../engine/base/math.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { BattleTimer } from "../manager/BattleTimer.ts";
import { BuffEffects } from "../rules/buffs/BuffEffects.ts";
import { triggerBuff, untriggerBuff } from "../rules/buffs/buffKinds.ts";
import { SoBuffData } from "../rules/buffs/SoBuffData.ts";
import { MAX_NESTING } from "../rules/passives/triggers.ts";
import { tracesBuffs } from "../rules/traces.ts";
import { MiddlewareKeyEnum, MiddlewareMgr } from "../world/MiddlewareMgr.ts";
import { SoliderExtra } from "./SoliderExtra.ts";

/**
 * The layer that carries timed buffs and decides how they stack. Passives answer every coming and going of a buff and may add
 * or remove others meanwhile, so the list is in order before each hook is called.
 */
export abstract class SoliderBuff extends SoliderExtra {
  static buffUid = 1;

  /** Oldest first. A unit carries a handful, so groups and ids are read off this one list. */
  private readonly buffs: SoBuffData[] = [];
  private buffEffects: BuffEffects | undefined = undefined;

  get currentBuffs(): readonly SoBuffData[] {
    return this.buffs;
  }

  override dispose(): void {
    super.dispose();
    this.disposeBuffs();
  }

  override OnDead(): void {
    super.OnDead();
    this.disposeBuffs();
  }

  /** For so many seconds of battle time. */
  addBuff(id: number, duration: number): void {
    if (BattleConst.DISABLE_BUFF_SYS || !this.isAlive) return;
    if (!(duration > 0)) Logger.logBattleError(`${this.buffTag(id)} 持续时间异常${duration}`);
    else if (id <= 0) Logger.logBattleError(`BUFF id 错误 ${id} `);
    else {
      if (tracesBuffs()) Logger.logBattle(`${this.buffTag(id)} 持续时间 ${duration}`);
      const config = DataCache.tables.TbBattleBuff.get(id);
      if (config) this.addBuff2(config, duration);
      else if (takesBuffs()) Logger.logBattleError(`${this.buffTag(id)} 不存在  `);
    }
  }

  /** The same for a row that the caller has made. Buffs with one `classifyNumber` share their layers. */
  addBuff2(config: BattleBuff, duration: number): void {
    if (takesBuffs() && this.makeRoomFor(config) && this.isAlive) this.addBuffInternal(config, duration);
  }

  removeBuffByUid(uid: number): void {
    const buff = this.buffs.find((layer) => layer.uid === uid);
    if (buff) this.endBuff(buff);
    else Logger.logBattleError(`移除不存在的BUFF${uid}`);
  }

  /** Also the layers that passives add to the group meanwhile, unless they never stop. */
  removeBuffByClassifyNumber(group: number): void {
    let left = this.getBuffLayer(group) + MAX_NESTING;
    for (let buff = this.oldestLayer(group); buff; buff = this.oldestLayer(group)) {
      if (left-- === 0) {
        Logger.logBattleError(`${this.buffTag(buff.config.id)} 移除后被反复添加,已中止`);
        return;
      }
      this.endBuff(buff);
    }
  }

  /** Only the layers that are there now. */
  removeBuffByBuffType(type: BuffType): void {
    for (const buff of this.buffs.filter(({ config }) => config.buffType === type)) this.endBuff(buff);
  }

  getBuffLayer(group: number): number {
    let layers = 0;
    for (let i = 0; i < this.buffs.length; i++) if (this.buffs[i]!.config.classifyNumber === group) layers++;
    return layers;
  }

  /** One for each id, however many layers it has. */
  getBuffs(): BattleBuff[] {
    return [...new Map(this.buffs.map(({ config }) => [config.id, config])).values()];
  }

  getBuffIds(): number[] {
    return this.getBuffs().map(({ id }) => id);
  }

  /** A point of the world: the feet, the middle of the body or the head. */
  getBuffEffectRoot(out: Vec3, root: buffRootType, offset: Vec2): Vec3 {
    let point: Vec2 | undefined = this.node.worldPosition;
    if (root === buffRootType.CENTER) point = this.bodyCenter;
    else if (root === buffRootType.TOP) point = this.getHeadPoint();
    out.x = (point?.x ?? 0) + offset.x;
    out.y = (point?.y ?? 0) + offset.y;
    out.z = 0;
    return out;
  }

  /** Drops all buffs without undoing them: the unit's life is over. */
  disposeBuffs(): void {
    for (const buff of this.buffs) {
      buff.stop();
      this.buffEffects?.removeBuffEffect(buff);
    }
    this.buffs.length = 0;
  }

  protected OnAddBuff(_id: number): void {}

  protected OnRemoveBuff(_id: number): void {}

  /** Ends the layer that has to give way. False when none does. */
  private makeRoomFor({ id, classifyNumber, tierNumber, effectPriority }: BattleBuff): boolean {
    const layers = this.getBuffLayer(classifyNumber);
    if (layers === 0 || layers < tierNumber) return true;
    let replaced: SoBuffData | undefined;
    if (tierNumber > 0) {
      replaced = this.oldestLayer(classifyNumber, effectPriority);
      if (tracesBuffs()) {
        Logger.logBattle(`${this.buffTag(id)} 已超出层数, 当前${layers}层,上限${tierNumber}层`);
        if (!replaced) Logger.logBattle(`${this.buffTag(id)}优先级过低正常跳过`);
      }
    } else if (layers === 1) replaced = this.oldestLayer(classifyNumber);
    else Logger.logBattleError(`${this.buffTag(id)}  长度非1 `);
    if (replaced) this.endBuff(replaced);
    return replaced !== undefined;
  }

  private oldestLayer(group: number, belowPriority = Number.POSITIVE_INFINITY): SoBuffData | undefined {
    for (let i = 0; i < this.buffs.length; i++) {
      const { config } = this.buffs[i]!;
      if (config.classifyNumber === group && config.effectPriority < belowPriority) return this.buffs[i];
    }
    return undefined;
  }

  private addBuffInternal(config: BattleBuff, duration: number): void {
    const buff = new SoBuffData(++SoliderBuff.buffUid, config);
    this.buffs.push(buff);
    if (tracesBuffs()) {
      const layers = `叠加为${this.getBuffLayer(config.classifyNumber)}层,上限${config.tierNumber}层`;
      Logger.logBattle(`[BUFF${config.id}]【${this.baseProp.userName}[${this.uid}]】 ${layers}`);
    }
    triggerBuff(this, buff);
    if (buff.isActive && config.effectAssets?.assetPath) {
      this.buffEffects ??= new BuffEffects(this);
      this.buffEffects.addBuffEffect(buff, config.effectAssets);
    }
    this.OnAddBuff(config.id);
    if (!buff.isActive) return;
    const name = `SoliderBuffCD${this.uuid}_${buff.uid}_${config.id}`;
    buff.countdown = BattleTimer.instance.SetCd(name, duration, undefined, () => {
      buff.onExpiry?.(duration);
      this.endBuff(buff);
    });
  }

  private endBuff(buff: SoBuffData): void {
    if (!buff.isActive) return;
    this.buffs.splice(this.buffs.indexOf(buff), 1);
    buff.stop();
    untriggerBuff(this, buff);
    this.buffEffects?.removeBuffEffect(buff);
    this.OnRemoveBuff(buff.config.id);
  }

  private buffTag(id: number): string {
    return `[BUFF${id}][${this.baseProp.userName}<${this.uid}>]`;
  }
}

/** A fight between players is only replayed: the server has counted its buffs already. */
function takesBuffs(): boolean {
  return !BattleConst.DISABLE_BUFF_SYS && !MiddlewareMgr.instance.ToTake(MiddlewareKeyEnum.IsPVP);
}
