/*
 * Turns a server push into a bomb that crosses the popup layer, and leads a tap on it to the
 * diamond ad. The node is created at once, but it flies and takes taps only after its effect has
 * arrived through a callback. A tap opens the bomb window, or requests the ad directly for a
 * player who skips ads. The flight's end, a failed effect, the ad's callback and Dispose all meet
 * in clearFlyBomb, which resets the two fields describing the current bomb.
 */
import { EffectManager } from "../../battle/view/EffectManager.ts";
import { AdProfitEnum } from "../../config/enums.ts";
import type { AdProfit } from "../../config/records/system.ts";
import { output } from "../../engine/base/console.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { TouchType } from "../../engine/input/index.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { stopAllByTarget } from "../../engine/tween/index.ts";
import { LIMIT_REACHED } from "../../game/common/ads/AdButton.ts";
import { skipsAds } from "../../game/common/privileges.ts";
import {
  BaseModel,
  DataCache,
  globalParam,
  models,
  Node,
  registerModel,
  TipsManager,
  texts,
  vemo,
} from "../../game/kit.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import type { BoolValue } from "../../net/messages/envelope.ts";
import { ProxyAdFlyBomb } from "./FlyBombWindow.ts";

/**
 * Adds the model's type to the shared Models interface, so that models.AdFlyBombModel type-checks.
 * The instance itself depends on registerModel below.
 */
declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    AdFlyBombModel: AdFlyBombModel;
  }
}

const EFFECT = "effect/ui_eff_Bomb";
/**
 * Height at which the flight both starts and ends.
 */
const HEIGHT = 450;
const HOPS = 10;

/** A bomb full of diamonds that hops across the screen now and then. Who taps it in time may have them for an ad. */
export class AdFlyBombModel extends BaseModel {
  /** At most one flies. */
  _flyBombNode: Node | undefined;
  /**
   * Tracked apart from the bomb because it is handed back to EffectManager, while the bomb is
   * destroyed.
   */
  private effect: Node | undefined;

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_36_50, this.S2CFlyBombPush);
  }

  override Dispose(): void {
    super.Dispose();
    this.clearFlyBomb();
  }

  /**
   * A push brings no bomb if its value is false, the config row is missing, the day's ads are used
   * up or the bomb window is open.
   */
  S2CFlyBombPush({ value }: BoolValue): void {
    const slot = value ? bombSlot() : undefined;
    if (!slot || this.isUsedUp(slot) || ProxyAdFlyBomb.IsOpened()) return;
    this.createFlyBomb();
  }

  createFlyBomb(): void {
    if (this._flyBombNode) return;
    const bomb = new Node("FlyBombNode");
    bomb.addComponent(UITransform).setSize(100, 200);
    // Mirrored: it looks where it goes.
    bomb.setScale(-1, 1);
    // Set before the effect is requested: a second call while it loads then stops at the guard
    // above, and the callback can tell whether its bomb is still the current one.
    this._flyBombNode = bomb;
    const layer = vemo.gui.popup;
    bomb.setPosition(layer.transform!.width / 2, HEIGHT);
    layer.active = true;
    layer.addChild(bomb);
    EffectManager.instance.get(EFFECT, bomb, (effect) => {
      // Another one may fly by now.
      if (this._flyBombNode !== bomb) return effect ? EffectManager.instance.put(effect) : undefined;
      // Otherwise an invisible node would remain, and the guard above would turn away later bombs.
      if (!effect) return this.clearFlyBomb();
      this.effect = effect;
      this.fly(bomb, effect);
    });
  }

  /**
   * Can be called with no bomb around, and repeatedly, since the fields are emptied before
   * anything else happens.
   */
  clearFlyBomb(): void {
    const { _flyBombNode: bomb, effect } = this;
    this._flyBombNode = this.effect = undefined;
    // Returned before the bomb is destroyed, which would take the effect down with it as a child.
    if (effect?.isValid) EffectManager.instance.put(effect);
    if (!bomb?.isValid) return;
    stopAllByTarget(bomb);
    bomb.destroy();
  }

  onTouchEndFlyBomb(): void {
    if (skipsAds()) this.doAdLoadReq();
    else ProxyAdFlyBomb.Open();
  }

  /**
   * Reached from a tap on the bomb and from the window's button. The limit is checked again
   * because the count may have risen since the push.
   */
  doAdLoadReq(): void {
    const slot = bombSlot();
    if (!slot) return;
    if (this.isUsedUp(slot)) {
      const text = texts.get(LIMIT_REACHED);
      if (text) TipsManager.toast(text);
      return;
    }
    models.AdModel.doAdLoadReq(slot.id, slot.descId, () => this.end());
  }

  /** The diamonds are paid out. */
  end(): void {
    ProxyAdFlyBomb.Close();
    this.clearFlyBomb();
  }

  /** From the right edge of the screen to the left one. */
  private fly(bomb: Node, effect: Node): void {
    effect.getComponentInChildren(Skeleton)?.playAnimation(0, "animation", true);
    bomb.on(TouchType.end, () => this.onTouchEndFlyBomb());
    const { flyBombOffsetY: height, flyBombDurationTime: duration } = globalParam();
    const onComplete = (): void => this.clearFlyBomb();
    // The target mirrors the start: a bomb that begins at x = 360 lands at -360. One that nobody
    // taps is removed on arrival.
    bomb.qtJumpPosition({ x: -bomb.position.x, y: HEIGHT, z: 0 }, height, HOPS, duration, { onComplete }).start();
  }

  private isUsedUp({ id, dailyLimit }: AdProfit): boolean {
    return models.AdModel.getAdCount(id) >= dailyLimit;
  }
}

function bombSlot(): AdProfit | undefined {
  const slot = DataCache.tables.TbAdProfit.get(AdProfitEnum.DIAMOND);
  if (!slot) output.error("广告数据错误");
  return slot;
}

registerModel(AdFlyBombModel);
