/*
 * Darkens the battle map with one veil whose opacity runs along a curve of six numbers.
 * `BattleShowHelper` checks a skill's numbers and sends them as an event; `SkillMaskMgr` hears it
 * and starts a tween on the veil. The veil exists once `SetUp` has loaded its prefab, and a curve
 * that comes earlier is dropped. `Dispose` ends both the listening and the veil, at a logout and
 * before each new `SetUp`.
 */
import { instantiate, Prefab } from "../../../engine/assets/Prefab.ts";
import { output } from "../../../engine/base/console.ts";
import { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import { stopAllByTarget, tween } from "../../../engine/tween/index.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { MessageEventData } from "../../../framework/events/EventDispatcher.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { atLogout } from "../../../framework/models/atLogout.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleManager } from "../../manager/BattleManager.ts";
import { BCameraMgr } from "../../world/BCameraMgr.ts";
import type { SkillMask } from "../battleView.ts";

/** Opacities from 0 to 255, and seconds. */
type Curve = readonly [start: number, peak: number, fadeIn: number, hold: number, end: number, fadeOut: number];

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [BattleEvent.OnSKillMaskChange]: Curve;
  }
}

export const SKILL_MASK_PREFAB = "prefab/SkillMask";
const FOLLOW_TIMER = "skillMaskTimer";

/** The veil over the map, under the units, by which a great skill darkens the field. */
export class SkillMaskMgr {
  static readonly instance = new SkillMaskMgr();

  private _uiOpacity: UIOpacity | undefined;
  private request: object | undefined;
  private readonly events = new MessageEventData();

  /** At every login. Without its prefab the game goes on, undimmed. */
  SetUp(): Promise<void> {
    // Clears what an earlier login left, or there would be two listeners and two veils.
    this.Dispose();
    this.events.on(BattleEvent.OnSKillMaskChange, (_event, curve) => this.ToChange(...curve));
    // A fresh object marks this load. `Dispose` or a later `SetUp` replaces it, so a prefab that
    // arrives late is not hung. The promise resolves in either case, and after a failed load too.
    const request = {};
    this.request = request;
    return new Promise((resolve) => {
      vemo.res.load(SKILL_MASK_PREFAB, Prefab, (_error, prefab) => {
        if (!prefab) output.error(`【${SKILL_MASK_PREFAB}】SkillMask资源加载失败`);
        else if (this.request === request) this.hang(prefab);
        resolve();
      });
    });
  }

  Dispose(): void {
    this.events.clear();
    const veil = this._uiOpacity;
    this._uiOpacity = this.request = undefined;
    if (!veil?.isValid) return;
    VTimer.instance.CancelTimer(FOLLOW_TIMER);
    stopAllByTarget(veil);
    veil.node.destroy();
  }

  /** A new curve cuts the one that runs. */
  ToChange(start: number, peak: number, fadeIn = 0, hold = 0, end = 0, fadeOut = 0): void {
    const veil = this._uiOpacity;
    if (!veil?.isValid) return;
    // The timer may have run almost a second ago, and the camera may have jumped since, so the
    // veil is placed before it becomes visible.
    this.followCamera();
    // Two tweens on the same opacity would fight each other.
    stopAllByTarget(veil);
    veil.opacity = start;
    // The curve [0, 180, 0.2, 1, 0, 0.3] rises from 0 to 180 in 0.2 s, stays there for 1 s and
    // falls to 0 in 0.3 s, 1.5 s in all.
    tween(veil).to(fadeIn, { opacity: peak }).delay(hold).to(fadeOut, { opacity: end }).start();
  }

  private hang(prefab: Prefab): void {
    const node = instantiate(prefab);
    BattleManager.instance.layer_mask.addChild(node);
    this._uiOpacity = node.getComponent(UIOpacity) ?? node.addComponent(UIOpacity);
    this._uiOpacity.opacity = 0;
    VTimer.instance.SetTimer(FOLLOW_TIMER, () => this.followCamera());
  }

  /** The veil is so much wider than the view that once a second is enough. */
  private followCamera(): void {
    const camera = BCameraMgr.instance.GetMapCamera()?.node;
    if (!camera?.isValid) return;
    const { tx, ty } = camera.worldMatrix;
    this._uiOpacity?.node.setPosition(tx, ty);
  }
}

atLogout(() => SkillMaskMgr.instance.Dispose());

/**
 * Checks the count alone; the values themselves are taken as they are.
 */
const isCurve = (values: readonly number[]): values is Curve => values.length === 6;

export const BattleShowHelper = {
  DoSkillMask(values: readonly number[] | undefined, skillId = 0): void {
    // A skill without numbers is no mistake and passes silently. A list of any other length than
    // six is logged.
    if (!values?.length) return;
    if (isCurve(values)) vemo.message.dispatchEvent(BattleEvent.OnSKillMaskChange, values);
    else Logger.logBattleError2(values, `${skillId ? `${skillId}中` : ""}skillMask参数配置有误，注意检查`);
  },

  /** An entry without an effect never dims, whatever its curve. */
  TryDoSkillMask({ assetPath, effectMask }, skillId): void {
    if (assetPath) BattleShowHelper.DoSkillMask(effectMask, skillId);
  },
} satisfies SkillMask & Record<string, unknown>;
