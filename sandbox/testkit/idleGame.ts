/*
 * The whole game without a screen, from the login on, with the idle battle running against the sandbox's server:
 *
 *   const game = await idleGame({ player: (player) => player.idle.standAt(103) });
 *   await game.until(() => game.progress.IsBoss);
 *
 * As in tests of windows, a complaint that wasn't announced with `expectComplaint` fails the test.
 */
import { onTestFinished, vi } from "vitest";
import { HangUpMap } from "../../src/battle/maps/hangUp/HangUpMap.ts";
import type { HeroSolider } from "../../src/battle/units/HeroSolider.ts";
import { BMapMgr } from "../../src/battle/world/BMapMgr.ts";
import { BSoliderMgr } from "../../src/battle/world/BSoliderMgr.ts";
import { endGame } from "../../src/boot/endGame.ts";
import { LoginRun } from "../../src/boot/procedures/LoginRun.ts";
import type { BattlePropertyType } from "../../src/config/enums.ts";
import { director } from "../../src/engine/core/Director.ts";
import "../../src/features/index.ts";
import { MessageEventData } from "../../src/framework/events/EventDispatcher.ts";
import { GameEvent } from "../../src/framework/events/GameEvent.ts";
import { Logger, LogType } from "../../src/framework/log/Logger.ts";
import { models } from "../../src/framework/models/ModelManager.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { sandboxSource } from "../content.ts";
import "../features/index.ts";
import type { Player } from "../server/index.ts";
import { launch, logIn } from "../tour/launch.ts";
import { Visitor } from "../tour/Visitor.ts";
import "./noComplaints.ts";
import type { PlayedStage } from "./player.ts";

export { expectComplaint } from "./noComplaints.ts";

// A file's first game makes all the content, and a busy machine takes its time over that.
vi.setConfig({ testTimeout: 120_000 });

interface IdleGameOptions {
  /** Any other name than the veteran's is a new hero. */
  readonly account?: string;
  /** Changes the player on the server, before the login. */
  readonly player?: (player: Player) => void;
  readonly seed?: number;
}

const FRAME = 0.05;

export async function idleGame({ account = "newcomer", player, seed = 1 }: IdleGameOptions = {}): Promise<IdleGame> {
  const stage = launch(sandboxSource(), "cn");
  const game = new IdleGame(stage, account);
  onTestFinished(() => game.end());
  player?.(game.player);
  await logIn(game.visitor, account);
  await game.visitor.closePopUps();
  // Each line takes a stack trace, which costs more than the frame that it tells of.
  Logger.tags = LogType.BattleError;
  vemo.random.setSeed(seed);
  // Who loses the connection before the login's last answer logs in anew.
  await game.until(() => BSoliderMgr.instance.HeroSolider?.isReadyGo && LoginRun.current.isComplete);
  return game;
}

export class IdleGame {
  /** Taps, and waits for windows. */
  readonly visitor = new Visitor(() => {
    this.frame(0.02);
    return new Promise(setImmediate);
  });
  /** Since the launch. */
  seconds = 0;
  private readonly events = new MessageEventData();

  constructor(
    readonly stage: PlayedStage,
    private readonly account: string,
  ) {}

  /** The server's side. */
  get player(): Player {
    return this.stage.server.prepare(this.account);
  }
  get map(): HangUpMap {
    const map = BMapMgr.instance.GetHangUpMap();
    if (!(map instanceof HangUpMap)) throw new Error("There is no idle battle");
    return map;
  }
  get progress() {
    return this.map.HUData;
  }
  get state() {
    return this.map.HUFSM.CurState;
  }
  get hero(): HeroSolider {
    const hero = BSoliderMgr.instance.HeroSolider;
    if (!hero) throw new Error("The hero isn't on the field");
    return hero;
  }

  /** Gives the client's hero these properties, over whatever the server pushes from now on. */
  override(properties: Partial<Record<BattlePropertyType, number>>): void {
    const raise = (): void => {
      const own = models.LoginModel.basicPropertyMap;
      const changes = Object.entries(properties).filter(([type, value]) => own.get(Number(type)) !== BigInt(value));
      for (const [type, value] of changes) own.set(Number(type), BigInt(value));
      if (changes.length > 0) vemo.message.dispatchEvent(GameEvent.UserPropertyUpdate);
    };
    this.events.off(GameEvent.UserPropertyUpdate);
    this.events.on(GameEvent.UserPropertyUpdate, raise);
    raise();
  }

  /** What the event carries from now on, in a list that grows. */
  heard(event: string): unknown[] {
    const all: unknown[] = [];
    this.events.on(event, (_event, data) => all.push(data));
    return all;
  }

  async wait(seconds: number): Promise<void> {
    const end = this.seconds + seconds - FRAME / 2;
    await this.until(() => this.seconds >= end, seconds + 1);
  }

  /** Plays until the condition holds, and throws when it doesn't within so many seconds. */
  async until(condition: () => unknown, seconds = 120): Promise<void> {
    for (let frames = 0; !condition(); frames++) {
      if (frames * FRAME > seconds) throw new Error(`After ${seconds} s it's still not so: ${condition}`);
      this.frame(FRAME);
      await undefined;
    }
  }

  end(): void {
    this.events.clear();
    endGame();
  }

  private frame(dt: number): void {
    this.seconds += dt;
    this.stage.clock.advance(dt * 1000);
    director.step(dt);
  }
}
