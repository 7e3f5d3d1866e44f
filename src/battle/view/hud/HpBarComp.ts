import { vec3 } from "../../../engine/base/math.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import { type Tween, tween } from "../../../engine/tween/index.ts";
import { ProgressBar } from "../../../engine/widgets/ProgressBar.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { BattleOptimize } from "../../manager/BattleOptimize.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import { MiddlewareKeyEnum, MiddlewareMgr } from "../../world/MiddlewareMgr.ts";
import { UnitDecoration } from "./UnitDecoration.ts";

export class HpBarView extends viewOf("HpProgressBarItem", {
  MainProgressBar: ProgressBar,
  /** The trail, which follows the HP down. */
  SubHpProgressBar: ProgressBar,
  ShieldProgress: ProgressBar,
  arrow: Node,
}) {}

const PICTURES = "uiatlas/atlas_battle/";
const OWN_PICTURE = "hp_progress_green";
const OTHERS_PICTURE = "hp_progress_red";

const TRAIL_SECONDS = 0.5;
/** Up to this loss the trail doesn't glide. It counts from the last rise of the HP, not from the last hit. */
const LEAST_TRAIL = 0.02;

const STAY_SECONDS = 1.2;
const STAY_DEAD_SECONDS = 0.5;
const FADE_SECONDS = 0.2;

const point = vec3();

/** The bar over a unit: HP, its trail and the shield. With a callback it hides itself when nothing has changed for a while. */
export class HpBarComp extends UnitDecoration {
  readonly view = new HpBarView();
  private op!: UIOpacity;
  private _CacheHp = 0;
  /** The share of the HP at its last rise. */
  private _CachePerc = 1;
  private autoRecycleCallback: ((bar: HpBarComp) => void) | undefined = undefined;
  private _remainRecycleTime = STAY_SECONDS;
  private trail: Tween<ProgressBar> | undefined = undefined;
  private fade: Tween<UIOpacity> | undefined = undefined;

  override onPlaced(): void {
    this.view.InitElement(this.node);
    this.op = this.getComponent(UIOpacity) ?? this.addComponent(UIOpacity);
  }

  setup(alwaysFollow: boolean, autoRecycleCallback?: (bar: HpBarComp) => void): void {
    this._alwaysFollow = alwaysFollow;
    this.autoRecycleCallback = autoRecycleCallback;
    this.op.opacity = autoRecycleCallback ? 0 : 255;
    this.view.MainProgressBar.progress = this.view.SubHpProgressBar.progress = 1;
    this.showShield(0);
    this.SetArrowActive(false);
  }

  /** The bar becomes the unit's only listener. One that starts full slides down to the unit's HP. */
  override bind(unit: BaseSolider, startFull = false): void {
    if (this.bindedSolider) {
      Logger.logBattleError("当前血条已绑定士兵");
      return this.settle();
    }
    super.bind(unit);
    unit.hpChangeCallback = this.onHpChangeHandler;
    unit.shieldChangeCallback = this.onShieldChangeHandler;
    // A shield from the start of the fight is there before the bar's prefab.
    this.showShield(unit.shield / unit.maxHp);
    if (startFull) this.onHpChangeHandler(unit.maxHp, unit.maxHp);
    this.onHpChangeHandler(unit.hp, unit.maxHp);
    this.CheckIsHero();
  }

  override unbind(): void {
    const unit = this.bindedSolider;
    if (unit?.hpChangeCallback === this.onHpChangeHandler) unit.hpChangeCallback = undefined;
    if (unit?.shieldChangeCallback === this.onShieldChangeHandler) unit.shieldChangeCallback = undefined;
    super.unbind();
  }

  override dispose(): void {
    super.dispose();
    this.stopTrail();
    this.fade?.stop();
    this.fade = this.autoRecycleCallback = undefined;
    this._CacheHp = 0;
    this._CachePerc = 1;
    this.SetArrowActive(false);
  }

  override update(dt: number): void {
    this.updateAutoDie(dt);
  }

  override follow(): void {
    const unit = this.bindedSolider;
    if (!unit?.isAlive || !unit.body?.shape) return;
    unit.getHpBarPoint(point);
    this.node.setPosition(point.x, point.y);
  }

  SetArrowActive(on: boolean): void {
    this.view.arrow.active = on;
  }

  /** The player's own bar is green, and among many heroes an arrow points at it. */
  CheckIsHero(): void {
    const isOwn = this.bindedSolider?.isMine === true;
    this.SetArrowActive(isOwn && MiddlewareMgr.instance.ToTake(MiddlewareKeyEnum.IsMultiBoss) === true);
    const fill = this.view.MainProgressBar.barSprite?.getComponent(Sprite);
    if (!fill) return;
    // What was asked for the bar's last unit may still be on its way.
    texts.dropSpriteFrame(fill);
    if (isOwn !== (fill.spriteFrame?.name === OWN_PICTURE))
      texts.setSpriteFrame(fill, PICTURES + (isOwn ? OWN_PICTURE : OTHERS_PICTURE));
  }

  readonly onHpChangeHandler = (hp: number, maxHp: number): void => {
    this.setAutoDie(hp <= 0);
    this.stopTrail();
    const { MainProgressBar: main, SubHpProgressBar: trail } = this.view;
    const share = hp / maxHp;
    const fell = hp < this._CacheHp;
    this._CacheHp = hp;
    main.progress = share;
    if (!fell) trail.progress = this._CachePerc = share;
    else if (!BattleOptimize.DYN_PERFOR_HP_TWEEN) trail.progress = 0;
    else if (this._CachePerc - share <= LEAST_TRAIL) trail.progress = share;
    else this.trail = tween(trail).to(TRAIL_SECONDS, { progress: share }).start();
  };

  readonly onShieldChangeHandler = (shield: number, maxHp: number): void => {
    this.setAutoDie(false);
    this.showShield(shield / maxHp);
  };

  setAutoDie(dead: boolean): void {
    if (!this.autoRecycleCallback) return;
    this._remainRecycleTime = dead ? STAY_DEAD_SECONDS : STAY_SECONDS;
    this.doTweenUiOp(true);
  }

  updateAutoDie(dt: number): void {
    const recycle = this.autoRecycleCallback;
    if (!recycle) return;
    this._remainRecycleTime -= dt;
    if (this._remainRecycleTime > 0) return;
    this.autoRecycleCallback = undefined;
    this.doTweenUiOp(false, () => recycle(this));
  }

  doTweenUiOp(show: boolean, onDone?: () => void): void {
    this.fade?.stop();
    this.fade = tween(this.op)
      .to(FADE_SECONDS, { opacity: show ? 255 : 0 })
      .call(() => onDone?.())
      .start();
  }

  private showShield(share: number): void {
    const { ShieldProgress } = this.view;
    ShieldProgress.node.active = share > 0;
    ShieldProgress.progress = share;
  }

  private stopTrail(): void {
    this.trail?.stop();
    this.trail = undefined;
  }
}
