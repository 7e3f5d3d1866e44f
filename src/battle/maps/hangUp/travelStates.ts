// The states between two fights: on after a victory, back to the start after a defeat, or straight to the boss.

import { globalParam } from "../../../config/globalParam.ts";
import type { Vec2 } from "../../../engine/base/math.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import { HangUpState } from "../../manager/battleKinds.ts";
import { BattleHudManager } from "../../view/hud/BattleHudManager.ts";
import { BBattleHelper } from "../../world/BBattleHelper.ts";
import { BCameraMgr } from "../../world/BCameraMgr.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import { HUMoveAction } from "../HUMoveAction.ts";
import { HangUpEventBase } from "./HangUpEventBase.ts";
import { walks } from "./PartyWalks.ts";
import { restHero } from "./party.ts";

/**
 * Both the cover and the delay that follows it take this number, so that Move waits as long as the
 * cover is asked to last.
 */
const VICTORY_COVER_SECONDS = 3;

/**
 * An ordinary wave passes on to Move within OnEnter itself. A beaten boss holds the state longer:
 * the party runs out, then the cover and its delay follow, and Move comes last.
 */
export class HUSuccessEvent extends HangUpEventBase {
  override OnEnter(): void {
    super.OnEnter();
    BBattleHelper.PauseHUAuto();
    // The place is the present wave's targetPos, so this has to happen before Move shifts it.
    if (!this.progress.IsLoop) BattleHudManager.instance.AbsorbPropBall({ x: this.progress.targetPos, y: 0 });
    if (!this.progress.IsBoss) return this.goTo(HangUpState.Move);
    vemo.message.dispatchEvent(BattleEvent.Long_BattleWinUIEvent);
    this.walk(walks.runOut, () => {
      this.cover(VICTORY_COVER_SECONDS, { effect: true });
      this.after("HU_SHOWSUCCESS_DELAY_3", VICTORY_COVER_SECONDS, () => this.goTo(HangUpState.Move));
    });
  }
}

export class HUMoveEvent extends HangUpEventBase {
  override OnEnter(): void {
    super.OnEnter();
    // IsBoss still speaks of the fight just won here, since neither branch has touched the
    // progress yet.
    if (this.progress.IsBoss) this.toNextTollgate();
    else this.toNextWave();
    // Once on entry too, so that the map is right before the first update comes.
    leapFrog();
  }

  override OnUpdate(dt: number): void {
    super.OnUpdate(dt);
    leapFrog();
  }

  /** The reset starts the first wave, which so begins while the party walks in. */
  private toNextTollgate(): void {
    const { progress } = this;
    progress.IsLoop = false;
    // The next tollgate has to be chosen before the reset, or the reset would start the first wave
    // of the old one.
    progress.SetNextToggleId();
    progress.ReSetToOrigin();
    this.walk(walks.nextTollgate, this.arrive);
  }

  private toNextWave(): void {
    const { progress } = this;
    // Counted up before IsBoss is asked again, so that the answer is about the wave ahead.
    progress.WaveInd++;
    progress.targetPos += globalParam().mapMoveWidth;
    if (!progress.IsBoss) return this.walk(walks.nextWave, this.arrive);
    // Only a boss is worth the rest; between ordinary waves the hero keeps his wounds and
    // cooldowns.
    restHero();
    this.meetBoss(walks.toBoss, this.arrive);
  }

  /**
   * An arrow function in a field, because it is handed over as a bare callback and must keep its
   * `this`.
   */
  private readonly arrive = (): void => this.goTo(HangUpState.CreateRole);
}

/**
 * Without a camera root the map is laid out around 0.
 */
const leapFrog = (): void => BMapMgr.instance.MoveMapHelper.leapFrog(BCameraMgr.instance.Root?.x ?? 0);

export class HUFailEvent extends HangUpEventBase {
  override OnEnter(): void {
    super.OnEnter();
    const { progress } = this;
    const clearGround = (): void => BattleHudManager.instance.clearGround();
    // Clears the ground also when the state is left before the half second is over. On the usual
    // way it runs twice, so a second call must do no harm.
    this.onExit(clearGround);
    this.after("HU_SHOWLOSE_DELAY_1", 0.5, () => {
      clearGround();
      if (progress.IsBoss) this.loseBoss();
      else this.loseWave();
    });
  }

  /**
   * Enemies and progress are reset at once, and the party walks in after the pause, 0.5 + 1.5 = 2
   * seconds after the defeat.
   */
  private loseWave(): void {
    vemo.message.dispatchEvent(BattleEvent.Long_BattleWaveLoseUIEvent);
    BSoliderMgr.instance.RemoveAllEnemy();
    this.progress.ReSetToOrigin();
    this.pause(() => this.walkIn());
  }

  private loseBoss(): void {
    vemo.message.dispatchEvent(BattleEvent.Long_BattleLoseUIEvent);
    const uncover = this.cover(1, { effect: false });
    // Unlike a lost wave, the enemies stay until the pause is over, and the reset happens before
    // the cover is lifted. IsLoop is set ahead of the reset.
    this.pause(() => {
      BSoliderMgr.instance.RemoveAllEnemy();
      this.progress.IsLoop = true;
      this.progress.ReSetToOrigin();
      uncover();
      this.walkIn();
    });
  }

  private pause(then: () => void): void {
    this.after("HU_SHOWLOSE_DELAY_2", 1.5, then);
  }

  /**
   * Without a hero nobody can walk, so the state ends directly instead of waiting for an arrival.
   */
  private walkIn(): void {
    if (BSoliderMgr.instance.HeroSolider) this.walk(walks.afterDefeat, () => this.OnExit());
    else this.OnExit();
  }
}

export class HUResetEvent extends HangUpEventBase {
  override OnEnter(): void {
    super.OnEnter();
    this.progress.ReSetToOrigin();
    // The reset may already have led out of this state; then OnExit must not run again.
    if (this.isEntered) this.OnExit();
  }
}

/** The boss button. The reset starts the fight, which so begins under the banner while the party runs in. */
export class HUForceBossEvent extends HangUpEventBase {
  override OnEnter(): void {
    super.OnEnter();
    const { progress } = this;
    progress.IsLoop = false;
    // The boss comes after the last ordinary wave: with a MaxWave of 5 it is wave 6. Wave, empty
    // field and rested hero must be ready before ResetResPos starts the fight.
    progress.WaveInd = progress.MaxWave + 1;
    BSoliderMgr.instance.RemoveAllEnemy();
    restHero();
    progress.ResetResPos();
    this.meetBoss(walks.forcedBoss, () => this.OnExit());
  }
}

export interface Appearance {
  readonly startPos?: Vec2;
  readonly targetPos: Vec2;
  readonly durationTime: number;
  readonly nextState: HangUpState;
}

/** The hero alone walks onto the field. The usual round doesn't come here. */
export class HUAppearEvent extends HangUpEventBase<Appearance> {
  /**
   * Set by the action's callback and taken up by the next OnUpdate, so the change of state doesn't
   * happen inside the action.
   */
  private next: HangUpState | undefined;

  override OnEnter(): void {
    super.OnEnter();
    this.next = undefined;
    // Without data no walk starts, and this state doesn't end by itself.
    if (!this.data) return;
    const { startPos: heroStartPos, targetPos: heroFinishPos, durationTime: heroMoveTime, nextState } = this.data;
    const action = new HUMoveAction();
    const record = { mapId: this.progress.GetMapId(), isHeroMove: true, heroStartPos, heroFinishPos, heroMoveTime };
    action.SetUp(record, () => (this.next = nextState));
    action.Start();
    this.onExit(() => action.Dispose());
  }

  override OnUpdate(dt: number): void {
    super.OnUpdate(dt);
    // Taken out before goTo, so that one arrival changes the state once. The test is against
    // undefined because a state may have the number 0.
    const { next } = this;
    this.next = undefined;
    if (next !== undefined) this.goTo(next);
  }
}
