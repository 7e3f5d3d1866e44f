/*
 * Drives the whole client through login into the idle fight on a lent trial field. The hook before
 * each test lends the field and then starts the client; `until` moves that shared stage on in
 * small steps and answers the login procedures on the way. One test compares snapshots of nodes
 * and listeners across logouts, the other closes the connection in mid-fight and looks at the
 * battle speed.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { Monster, Place } from "../../sandbox/tables/world/battle/ids.ts";
import { group, groupRecord } from "../../sandbox/testkit/battle.ts";
import { startClient } from "../../sandbox/testkit/client.ts";
import { held, live } from "../../sandbox/testkit/framework.ts";
import type { PlayedStage } from "../../sandbox/testkit/player.ts";
import { ProcedureLoginReady } from "../boot/procedures/ProcedureLoginReady.ts";
import { ProcedureManager } from "../boot/procedures/ProcedureManager.ts";
import { ProcedureSelectServer } from "../boot/procedures/ProcedureSelectServer.ts";
import type { LoginController } from "../boot/windows/LoginWindow.ts";
import { lendTrial } from "../debug/battle/TrialMap.ts";
import { BattleEvent } from "../framework/events/BattleEvent.ts";
import { GameEvent } from "../framework/events/GameEvent.ts";
import { models } from "../framework/models/ModelManager.ts";
import { vemo } from "../framework/vemo.ts";
import { UIModuleManager } from "../framework/window/UIModuleManager.ts";
import { NetEvent } from "../net/connection/NetEvent.ts";
import { BattleConst } from "./manager/BattleConst.ts";
import { BattleConvert } from "./manager/BattleConvert.ts";
import { BattleManager } from "./manager/BattleManager.ts";
import { battleType } from "./manager/battleKinds.ts";
import { BSoliderMgr } from "./world/BSoliderMgr.ts";
import { MapEnum } from "./world/mapKinds.ts";

// Each test builds the whole client; a busy machine takes its time.
vi.setConfig({ testTimeout: 120_000 });

let stage: PlayedStage;

beforeEach(() => {
  const trial = {
    sceneMapId: Place.MEADOW,
    // Heroes and waves are evaluated when they are asked for, not while this object is built,
    // since the client has not been started yet.
    heroes: () => [BattleConvert.GetMyPlayerSoliderData(battleType.HANG_UP)],
    get waves() {
      return [[groupRecord(group(Monster.CAPLING, 5, { time: 4 }))]];
    },
  };
  onTestFinished(lendTrial(MapEnum.HANGUP, trial));
  stage = startClient();
});

/** Plays on; whenever the login window asks, it gets its answer. */
async function until(condition: () => unknown): Promise<void> {
  for (let frame = 0; !condition(); frame++) {
    // The limit is 1501 turns of 0.02, about 30 on the stage's clock. The message shows the
    // condition's source text, which tells which wait failed.
    if (frame > 1500) throw new Error(`It never comes to ${condition}`);
    await live(stage, 0.02);
    const screen = UIModuleManager.GetCtrl<LoginController>("LoginView");
    const current = ProcedureManager.instance.last_IProcedure;
    // The answer is repeated on each turn while its procedure is current, and a turn without the
    // window or its callback passes quietly.
    if (current instanceof ProcedureLoginReady) screen?.LoginCallback?.("tester");
    if (current instanceof ProcedureSelectServer) screen?.selectServerCallBack?.(4);
  }
}

const inMidFight = (): Promise<void> =>
  until(() => models.LoginModel.loadingFinish && BSoliderMgr.instance.GetMonsterNum() > 1);
const logOut = (): void => vemo.message.dispatchEvent(GameEvent.LogoutSuccess);

/** The battle's nodes down to its layers' children, and who of it listens to what. The bar's slots are six of a name. */
function world(): string[] {
  const { layer_map, layer_solider, node } = BattleManager.instance;
  const nodes = [vemo.game.root, node, layer_map, layer_solider].flatMap(({ children }) =>
    children.map(({ name }) => name),
  );
  // The lookahead drops the BattleSkillItem listeners, whose repeated names would look like
  // doubles. `B[A-Z]` doesn't let them back in, because their second letter is small.
  return [...nodes, ...held().filter((line) => /^listener: (Battle(?!SkillItem)|B[A-Z]|Lent)/.test(line))];
}

test("logging out and in again, in mid-loading or in mid-fight, leaves one world and no listener twice", async () => {
  await until(() => vemo.game?.root.isValid && vemo.game.root.getChildByName("BattleManager"));
  // This secures the premise that the first logout falls into the loading and not after it.
  expect(models.LoginModel.loadingFinish).toBe(false);
  logOut();
  await inMidFight();
  const first = world();
  // The Set drops repeats, so a doubled node or listener makes the two lists differ.
  expect(first).toEqual([...new Set(first)]);
  expect(first).toEqual(expect.arrayContaining(["BattleBackGround", "hangUpMap", "CameraRoot", "layer_hud"]));
  expect(BSoliderMgr.instance.HeroSolider?.uid).toBe(models.LoginModel.id);

  logOut();
  await live(stage, 1);
  expect(held().filter((line) => /^battle timer|^pooled: prefab/.test(line))).toEqual([]);
  expect(vemo.message.events.has(BattleEvent.Battle_Canvas_Changed)).toBe(false);
  await inMidFight();
  // The comparison includes order: the second login must give the same names in the same sequence
  // as the first.
  expect(world()).toEqual(first);
});

test("a closed connection ends the speed-up", async () => {
  await inMidFight();
  // The value must differ from the expected 1, or the check below would pass without the event
  // doing anything.
  BattleConst.BATTLE_SPEED = 2;
  vemo.message.dispatchEvent(NetEvent.GameServerClosed);
  expect(BattleConst.BATTLE_SPEED).toBe(1);
});
