import { DataCache } from "../../../config/DataCache.ts";
import { FunctionOpenEnum } from "../../../config/enums.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { stopAllByTarget, tween } from "../../../engine/tween/index.ts";
import { ProgressBar } from "../../../engine/widgets/ProgressBar.ts";
import { ResHelper } from "../../../framework/assets/ResHelper.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import { GameOptimize } from "../../../framework/settings/Config.ts";
import { say } from "../../../framework/text/say.ts";
import type { CdTask } from "../../../framework/timers/TimerTask.ts";
import { vemo } from "../../../framework/vemo.ts";
import { VButton } from "../../../framework/widgets/VButton.ts";
import { PlayerHelper } from "../../../game/common/PlayerHelper.ts";
import { isDotLit } from "../../../game/redDots/dots.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { BattleTimer } from "../../manager/BattleTimer.ts";
import { battleType } from "../../manager/battleKinds.ts";
import { barKindOf } from "./barKinds.ts";
import { LOCKED_SLOT, type SkillBoxItemData } from "./slotData.ts";

export class BattleSkillItem extends viewOf("BattleSkillItem", {
  /** In the colour of the skill's quality. */
  Ground: Sprite,
  Bg: Node,
  Bg2: Node,
  Bg2_off: Node,
  AddFlag: Node,
  LockFlag: Node,
  RedNode: Node,
  Icon: Sprite,
  CdMask: ProgressBar,
  DoingMask: ProgressBar,
  ClickBtn: VButton,
}) {}

/** What a slot knows of the bar that it stands in. */
export interface SlotOwner {
  readonly node: Node;
  readonly kind: battleType;
  onItemRedPointChangeCallback(): void;
}

const CAST_EFFECT = "effect/ui_eff_useskill";
const SPIN_SECONDS = 1;

const realSeconds = (battleSeconds: number): number => battleSeconds / BattleConst.BATTLE_SPEED;

/**
 * One button of the skill bar. A tap only asks for the cast: the masks start when the hero reports it. Its countdowns run on
 * battle time, as the hero's do; the masks are tweens, and take as long in real time.
 */
export class BattleSkillItemController extends UIController<BattleSkillItem> {
  static override readonly View = BattleSkillItem;

  index = 0;
  data: SkillBoxItemData | undefined;
  private bar: SlotOwner | undefined;
  /** It covers the cast as well, as the hero's does. */
  private cooldownTask: CdTask | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("ClickBtn", "onClickBtnHandler");
    this.hear(BattleEvent.SoliderSkillInFullCdEvent, (_event, [left, id]) => this.shows(id) && this.onCast(left));
    this.hear(BattleEvent.SoliderNewSkillInPlayCdEvent, (_event, [seconds, id]) => {
      if (this.shows(id) && barKindOf(this.kind).firstCooldown) this.startSkillCd(seconds);
    });
    this.hear(
      BattleEvent.SoliderSkillCdRefreshEvent,
      (_event, [left, id]) => this.shows(id) && this.changeCooldown(left),
    );
    this.hear(BattleEvent.SoliderSkillCdPausedEvent, (_event, paused) => {
      if (this.cooldownTask?.isVaild) this.cooldownTask.isPause = paused;
    });
    this.hear(GameEvent.OnRedDotNumUpdate, (_event, key) => key === RedDef.Skill_Put && this.showRedPoint());
    this.onDispose(() => this.clear());
    // The pooled node still looks as it did in its last bar.
    this.show(LOCKED_SLOT);
  }

  setdata(index: number, data: SkillBoxItemData, bar: SlotOwner): void {
    this.index = index;
    this.data = data;
    this.bar = bar;
    this.show(data);
  }

  IsShowRedPoint(): boolean {
    return this.view.RedNode.active;
  }

  onClickBtnHandler(): void {
    const { data, kind } = this;
    const { onlyShows, cast } = barKindOf(kind);
    if (!data || onlyShows) return Logger.logBattle(data ? " is PVP" : "data is null");
    if (this.isBusy) return;
    if (kind === battleType.HANG_UP && !data.isUnlock) this.tellTollgate();
    if (this.isVacant) vemo.message.dispatchEvent(GameEvent.JumpToSkill, FunctionOpenEnum.SKILL_CONFIG);
    if (data.isUnlock) cast?.(data.skillId);
  }

  private get kind(): battleType {
    return this.bar?.kind ?? battleType.NONE;
  }
  /** The mask of a cast may outlast a cooldown that was shortened or sped up meanwhile. */
  private get isBusy(): boolean {
    return this.view.DoingMask.node.active || this.cooldownTask?.isVaild === true;
  }
  /** A skill could be put here, and from here. */
  private get isVacant(): boolean {
    return this.kind === battleType.HANG_UP && this.data?.isUnlock === true && this.data.skillId === 0;
  }
  private shows(skillId: number): boolean {
    return this.data?.skillCfg?.id === skillId;
  }

  private show({ isMain, isUnlock, skillCfg }: SkillBoxItemData): void {
    const { Bg, Bg2, Bg2_off, LockFlag, AddFlag } = this.view;
    this.clear();
    Bg.active = isMain;
    Bg2.active = !isMain;
    Bg2_off.active = !isMain && !isUnlock;
    LockFlag.active = !isUnlock;
    AddFlag.active = isUnlock && !skillCfg;
    this.setPicture("Ground", skillCfg && ResHelper.getSkillBorderPath(skillCfg.quality));
    this.setPicture("Icon", skillCfg && ResHelper.getSkillItemPath(skillCfg.icon));
    this.showRedPoint();
  }

  private showRedPoint(): void {
    this.view.RedNode.active = this.isVacant && isDotLit(RedDef.Skill_Put);
    this.bar?.onItemRedPointChangeCallback();
  }

  private tellTollgate(): void {
    const tollgate = DataCache.tables.TbGenralSkillUnlockField.get(this.index)?.needUnlockTollgate_ref;
    if (tollgate) TipsManager.toast(say("通关%s解锁", PlayerHelper.getTollgateName(tollgate)));
  }

  private clear(): void {
    const { Bg, Bg2, DoingMask, CdMask } = this.view;
    this.endCooldown();
    for (const rim of [Bg, Bg2]) {
      stopAllByTarget(rim);
      rim.angle = 0;
    }
    hide(DoingMask, 1);
    hide(CdMask, 0);
  }

  // Masks

  /** `left` is the hero's cooldown, which his attributes shorten. */
  private onCast(left: number): void {
    const { data, bar, view } = this;
    if (!data?.skillCfg || !bar) return;
    this.clear();
    this.startCountdown(left);
    this.tellGuide();
    view.DoingMask.progress = 0;
    run(view.DoingMask, 1, data.skillCfg.playTime / 1000, () => this.showCooldown());
    if (data.isUnlock)
      tween(data.isMain ? view.Bg : view.Bg2)
        .by(SPIN_SECONDS, { angle: -360 })
        .start();
    if (!GameOptimize.DYN_USE_UIEFFECT) return;
    // Under the bar's root, where it is seen also while the bar is folded.
    const onShown = (effect: Node): void => {
      effect.worldPosition = this.node.worldPosition;
    };
    this.putEffect(bar.node, CAST_EFFECT, { loop: false, onShown });
  }

  private startSkillCd(seconds: number): void {
    this.startCountdown(seconds);
    this.showCooldown();
  }

  private showCooldown(): void {
    this.view.CdMask.progress = 1;
    this.runCooldown();
  }

  /** The mask goes on from where it stands, or begins where that of the cast ends. */
  private changeCooldown(seconds: number): void {
    if (!this.cooldownTask?.isVaild) return;
    const left = Math.max(0, seconds);
    this.cooldownTask.remainTime = left;
    Logger.logBattle(`技能${this.data?.skillId} 刷新冷却时间 ${left}`);
    if (!this.view.DoingMask.node.active) this.runCooldown();
  }

  private runCooldown(): void {
    const seconds = this.cooldownTask?.isVaild ? this.cooldownTask.remainTime : 0;
    if (seconds > 0) run(this.view.CdMask, 0, seconds, () => this.tellGuide(this.node));
    else hide(this.view.CdMask, 0);
  }

  /** Named by its node too: the main screen's bar stands behind a copy's, with the same skills. */
  private startCountdown(seconds: number): void {
    this.endCooldown();
    const name = `Skill_Cd_${this.index}_${this.data?.skillId}_${this.node.uuid}`;
    this.cooldownTask = BattleTimer.instance.SetCd(name, seconds);
  }

  private endCooldown(): void {
    if (this.cooldownTask) this.cooldownTask.isVaild = false;
    this.cooldownTask = undefined;
  }

  /** In a plot, a hand points at the skill that is ready. */
  private tellGuide(ready?: Node): void {
    if (this.kind === battleType.Plot) vemo.message.dispatchEvent(GameEvent.PlotBattleSkillGuide, ready);
  }
}

function hide(mask: ProgressBar, progress: number): void {
  stopAllByTarget(mask);
  mask.progress = progress;
  mask.node.active = false;
}

function run(mask: ProgressBar, progress: number, battleSeconds: number, onEnd: () => void): void {
  stopAllByTarget(mask);
  mask.node.active = true;
  const end = (): void => {
    mask.node.active = false;
    onEnd();
  };
  tween(mask).to(realSeconds(battleSeconds), { progress }).call(end).start();
}
