import { DataCache } from "../../config/DataCache.ts";
import { AnimEnum, colliderEnum } from "../../config/openEnums.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { BattleTimer } from "../manager/BattleTimer.ts";
import { SoliderType } from "../manager/battleKinds.ts";
import { cosmeticRandom } from "../manager/chance.ts";
import type { SoliderData } from "../manager/records.ts";
import { battleView } from "../view/battleView.ts";
import { SoliderBehaviourFsm } from "./SoliderBehaviourFsm.ts";

const SHOUT_SECONDS = 2;
type Offset = Readonly<Vec2>;

const shoutPause = (): number =>
  cosmeticRandom.getRandomFloat(BattleConst.BATTLE_SHOUT_RANDOM_INV_Min, BattleConst.BATTLE_SHOUT_RANDOM_INV_Max);

function oneOf<T>(list: readonly T[]): T | undefined {
  return list[cosmeticRandom.getRandomInt(0, list.length, 1)];
}

/** What is shown around a unit: shadow, bar, circle, net and arrow, its shouts, and its collider for debugging. */
export abstract class SoliderExtra extends SoliderBehaviourFsm {
  private shouts = false;

  override setup(record: SoliderData): void {
    super.setup(record);
    // Also when it is off: the node may still show the overlay of its last unit.
    this.SetDebug();
  }

  override dispose(): void {
    super.dispose();
    this.stopAutoShout();
  }

  // Decorations. Maps ask for them; each kind adds those that it has.

  setHpbar(_alwaysFollow?: boolean): void {}
  disposeHpbar(): void {}
  setUnderCircle(): void {}
  disposeUnderCircle(): void {}
  setMagicNet(): void {}
  disposeMagicNet(): void {}
  setSelfArrow(): void {}
  disposeSelfArrow(): void {}

  /** Sequence frames bring their own. */
  setShadow(alwaysFollow?: boolean): void {
    if (this.animMode === AnimEnum.SPINE) battleView.hud?.TryAddUnderShadow(this, alwaysFollow);
  }
  /** Whatever the look: at disposal that is gone before the shadow. */
  disposeShadow(): void {
    battleView.hud?.TryRemoveUnderShadow(this);
  }

  /** The last step of every kind's disposal. */
  protected leaveField(): void {
    this.disposeShadow();
    this.disposeHpbar();
    this.disposeUnderCircle();
    this.disposeMagicNet();
    this.disposeSelfArrow();
    this.remove(true);
  }

  // Shouts

  tryShout(offset?: Offset): void {
    const record = this.baseProp;
    if (!record || record.type === SoliderType.Summoner) return;
    if (!record.config) return Logger.logBattleError("喊话配置未知");
    const id = oneOf(record.config.battleShouts);
    if (id !== undefined) this.shout(id, offset);
  }

  shout(shoutId: number, offset?: Offset): void {
    const row = DataCache.tables.TbBattleShout.get(shoutId);
    if (row) battleView.hud?.PopoShout(row.nameId, SHOUT_SECONDS, this, offset);
    else Logger.logBattleError(`不存在喊话配置${shoutId}`);
  }

  startAutoShout(immediate: boolean, offset?: Offset): void {
    if (immediate) this.tryShout(offset);
    this.nowAndThen(this.ownShoutTimer, () => this.tryShout(offset));
  }

  startAutoShoutAboutPartner(offset?: Offset): void {
    this.nowAndThen(this.partnerShoutTimer, () => {
      const partner = oneOf(this.linkPartnerSolider);
      if (partner?.inBattle) partner.tryShout(offset);
    });
  }

  stopAutoShout(): void {
    if (!this.shouts) return;
    this.shouts = false;
    BattleTimer.instance.CancelCd(this.ownShoutTimer);
    BattleTimer.instance.CancelCd(this.partnerShoutTimer);
  }

  private nowAndThen(name: string, shout: () => void): void {
    const pause = shoutPause();
    // A table without pauses would have the unit shout without end within one frame.
    if (!this.inBattle || pause <= 0) return;
    this.shouts = true;
    BattleTimer.instance.SetCd(name, pause, undefined, () => {
      shout();
      this.nowAndThen(name, shout);
    });
  }

  private get ownShoutTimer(): string {
    return `SO_AUTOSHOUT_DELAYCD_${this.node.uuid}`;
  }
  private get partnerShoutTimer(): string {
    return `SOPARTNER_AUTOSHOUT_DELAYCD_${this.node.uuid}`;
  }

  /** Shows the outline of the collider. */
  SetDebug(show = BattleConst.DEBUG_SOLIDER_COLL): void {
    const box = this.node.getChildByName("debug_box");
    const circle = this.node.getChildByName("debug_circle");
    if (box) box.active = false;
    if (circle) circle.active = false;
    const collider = show ? this.modelConfig?.collider : undefined;
    if (!collider) return;
    const { size, offset } = collider;
    const isBox = collider.type === colliderEnum.BOX;
    const outline = isBox ? box : circle;
    if (!outline) return;
    outline.transform?.setSize(isBox ? size.x : 2 * size.x, isBox ? size.y : 2 * size.x);
    outline.setPosition(offset.x, offset.y);
    outline.active = true;
  }
}
