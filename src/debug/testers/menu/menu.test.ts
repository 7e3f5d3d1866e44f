/*
 * Drives the debug menu in a whole running game, by taps, drags and typing, and checks what its
 * entries do to the game behind them. Each test starts through opened(), which registers the
 * clean-up, starts the game and opens the menu, and then unfolds the groups it needs with flip().
 * Some tests stay in the idle battle; those that need a director's battle stand the player at the
 * first stage of LONG_ROAD and call playLong(). Expected values are mostly read straight from the
 * game's managers and switches, not from the menu.
 */
import { expect, type MockInstance, onTestFinished, test, vi } from "vitest";
import { Gm } from "../../../../sandbox/features/testers/rows.ts";
import { Deed, rowsOf } from "../../../../sandbox/server/index.ts";
import { LONG_ROAD } from "../../../../sandbox/tables/world/battle/longRoad.ts";
import { shows, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { logIn, untilLogin } from "../../../../sandbox/tour/launch.ts";
import { playLong } from "../../../../sandbox/tour/longBattle.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import type { StopOptions } from "../../../../sandbox/tour/stop.ts";
import { BattleConst } from "../../../battle/manager/BattleConst.ts";
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { BattleMapManager } from "../../../battle/manager/BattleMapManager.ts";
import { BattleOptimize } from "../../../battle/manager/BattleOptimize.ts";
import { SoliderTeamType } from "../../../battle/manager/battleKinds.ts";
import { BulletManager } from "../../../battle/rules/shots/BulletManager.ts";
import { Volley } from "../../../battle/units/Volley.ts";
import { BattleHudManager } from "../../../battle/view/hud/BattleHudManager.ts";
import { SeqFrameEngine } from "../../../battle/view/sequence/SeqFrameEngine.ts";
import { BCameraMgr } from "../../../battle/world/BCameraMgr.ts";
import { BSoliderMgr } from "../../../battle/world/BSoliderMgr.ts";
import { AttackActionType } from "../../../config/openEnums.ts";
import { Prefab } from "../../../engine/assets/Prefab.ts";
import { clock } from "../../../engine/base/clock.ts";
import { director } from "../../../engine/core/Director.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { hoverAt } from "../../../engine/input/hover.ts";
import { middleOf } from "../../../engine/testing.ts";
import { isShowingStats } from "../../../engine/widgets/Stats.ts";
import { ResLoader } from "../../../framework/assets/ResLoader.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { GameTimeManager } from "../../../framework/start/GameTimeManager.ts";
import { HideUiRender } from "../../../framework/window/HideUiRender.ts";
import { GameEvent, models, Sprite, vemo } from "../../../game/kit.ts";
import { GameNetNode } from "../../../net/connection/GameNetNode.ts";
import { host } from "../../../platform/Host.ts";
import { debugMenu } from "./refEaseMenu.ts";
import { eMenu } from "./widgets/eMenu.ts";
import { eList, eSlider } from "./widgets/items.ts";

const menu = (): eMenu => debugMenu()!.getComponentInChildren(eMenu)!;
/**
 * The first child of a group is its title, so it's left out.
 */
const itemsOf = (group: string): Node[] => menu().getGroup(group)!.children.slice(1);
/**
 * A row's node bears the same name as its label, so the label is enough to find it.
 */
const said = (label: string): string => nodeNamed(label)!.getComponent(eList)!.textLabel.string;

/** The switches outlive a game, so each test puts them back. */
async function opened(options: StopOptions = {}) {
  // Properties with a getter are left out, as their descriptors hold no value to put back. The
  // others are copied with the values they have before the test touches them.
  const switches = Object.entries(Object.getOwnPropertyDescriptors(BattleConst)).filter(([, { get }]) => !get);
  // Registered before the game starts, so the switches are put back even when the start or the
  // test itself fails.
  onTestFinished(() => {
    Object.defineProperties(BattleConst, Object.fromEntries(switches));
    BattleOptimize.DYN_SEQSHADOW = true;
    ResLoader.TEST_DELAYLOAD = GameNetNode.TEST_DELAY_NET = 0;
    GameTimeManager.setTimeScale(1);
    director.frameRate = 60;
  });
  // The way comes after the spread options, so a test can't replace it: the menu is open whenever
  // this returns.
  const game = await wholeGame({ ...options, way: ["debugBtn"] });
  return { ...game, flip: (group: string) => game.tap(`EasyDebug/${group}/tittle`) };
}

test("the groups open, widen and close, the first drags the menu, and a slider takes knob and number", async () => {
  const { flip, drag, visitor } = await opened();
  const widths = () => menu().node.children.map(({ transform }) => transform!.width);
  // Five closed groups, all of the narrow width. Opening the second one below widens that one
  // alone.
  expect(widths()).toEqual([120, 120, 120, 120, 120]);
  await flip("Battle");
  expect([widths(), shows("Kill A"), shows("God")]).toEqual([[120, 200, 120, 120, 120], true, false]);

  const { slider, editbox, BgSprite } = nodeNamed("TimeScale")!.getComponent(eSlider)!;
  // The knob moves a fifth of the slider's width and must end at a speed of 2. Typing 7 then shows
  // where the scale ends: the box keeps the 7, while the knob stops at 1 and the speed at 5.
  await drag("TimeScale/Handle", 0.2 * slider.node.transform!.worldBounds.width, 0);
  expect([editbox.string, BattleConst.BATTLE_SPEED]).toEqual(["2", expect.closeTo(2)]);
  await visitor.type("TimeScale/editbox", "7");
  expect([editbox.string, slider.progress, BattleConst.BATTLE_SPEED]).toEqual(["7", 1, 5]);
  // Text that isn't a number puts the knob at 0, yet the speed stays at 0.1 and doesn't drop to
  // nothing.
  await visitor.type("TimeScale/editbox", "slow");
  expect([slider.progress, BattleConst.BATTLE_SPEED]).toEqual([0, 0.1]);

  // Hovers over the named row but reads the ground of the TimeScale row each time. Under the mouse
  // its red is 40 * 0.75 = 30; once the mouse has gone on to Kill A it's back at 40.
  const redAt = (name: string): number => {
    const { x, y } = middleOf(nodeNamed(name)!);
    hoverAt(x, y);
    return BgSprite.color.r;
  };
  expect([redAt("TimeScale"), redAt("Kill A")]).toEqual([30, 40]);

  const { x, y } = menu().node;
  // The Game title comes first and takes the menu along by 80 and -60; the Battle title must leave
  // it where it is. Letting go of a title also toggles its group, which is why FPS 60 shows
  // afterwards.
  await drag("EasyDebug/Game/tittle", 80, -60);
  await drag("EasyDebug/Battle/tittle", -200, 0);
  expect([menu().node.x - x, menu().node.y - y, shows("FPS 60")]).toEqual([80, -60, true]);
});

test("it hides and comes back, keeps its switches over a logout, and the login's toggle does away with it", async () => {
  const { flip, tap, visitor } = await opened();
  // Waits for the pending answers and then for the login screen, so that what follows doesn't act
  // on a game that is still closing.
  const logOut = async (): Promise<void> => {
    vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
    await visitor.answered();
    await untilLogin(visitor);
  };
  await flip("Game");
  await tap("Profiler");
  await tap("Close MENU");
  // A hidden menu gives false, a missing one undefined, so this also proves that the menu still
  // exists.
  expect(debugMenu()?.active).toBe(false);
  await tap("debugBtn");
  await logOut();
  // The menu was showing at the logout; on the login screen it must be there but hidden.
  expect(debugMenu()?.active).toBe(false);
  await logIn(visitor, "veteran");
  await visitor.closePopUps();
  await tap("debugBtn");
  // The stats are still off after the second login, though Profiler was tapped before the logout.
  expect([shows("Close MENU"), isShowingStats()]).toEqual([true, false]);
  await logOut();
  // This tap on the login screen destroys the menu, so the debugBtn tap after the next login finds
  // nothing to show.
  await tap("LoginView/EasyDebug");
  await logIn(visitor, "veteran");
  await visitor.closePopUps();
  await tap("debugBtn");
  expect(debugMenu()?.name).toBeUndefined();
});

test("every entry does what it says, and the idle battle survives them", async () => {
  const { flip, tap, until, wait, visitor, player } = await opened({ battle: true, allow: [/无可用目标/] });
  // Makes a reader of the spy's call count, so an entry that just calls something can be checked
  // like a switch: the number must change with the tap.
  const calls = (spy: MockInstance) => () => spy.mock.calls.length;
  const on = (name: keyof typeof BattleConst) => () => BattleConst[name];
  const heated = (root: Node) => () => root.getComponentsInChildren(Sprite).some((sprite) => sprite.showsOverdraw);
  const battle = BattleManager.instance;
  const copyText = vi.spyOn(host, "copyText");
  const dump = vi.spyOn(vemo.res, "dump");
  // The first call fixes the starting point, the second measures exactly 1000 ms from it. At a
  // time scale of 0.25 that comes to 0.25.
  const secondOfFrames = (): number => {
    director.frameDelta(clock.now());
    return director.frameDelta(clock.now() + 1000);
  };
  /** What changes with a tap; for a slider what is typed, and what becomes of it. */
  type Case = (() => unknown) | readonly [typed: string, read: () => number, expected: number];
  // Keyed by the group's title, then by the entry's label, and worked through in this order. The
  // order matters: FPS 60 can only be seen to change the frame rate because FPS 0-30 has brought
  // it down to 1 just before. The Battle group lists only two entries, since the others need a
  // director; the loop taps them merely to see that nothing breaks.
  const cases: Record<string, Record<string, Case>> = {
    Game: {
      Profiler: isShowingStats,
      TimeScale: ["0.25", secondOfFrames, 0.25],
      "Overdraw Test For Battle": heated(vemo.game.root),
      "Overdraw Test For GUI": heated(vemo.gui.root),
      "Delay Load": ["0.01", () => ResLoader.TEST_DELAYLOAD, 0.01],
      "Delay Net": ["0.01", () => GameNetNode.TEST_DELAY_NET, 0.01],
      "Image Memory": calls(copyText),
      "FPS 0-30": ["0", () => director.frameRate, 1],
      "FPS 60": () => director.frameRate,
    },
    Battle: {
      "Refresh-Long": calls(vi.spyOn(battle, "ContinueTollgate_LONG")),
      "Refresh-Plot": calls(vi.spyOn(battle, "PlayPlotNew")),
    },
    "Battle Log": {
      "Log SEQ Info": calls(vi.spyOn(SeqFrameEngine.instance, "dump")),
      "Log VPool": calls(vi.spyOn(VPoolManager.instance, "log")),
      "Log VEMO Res": calls(dump),
      "Log DataCache": calls(vi.spyOn(vemo.log, "logConfig2")),
    },
    "Battle Debug": {
      "Ban Shoot": on("BAN_SHOOT"),
      "Ban ATSkill": on("BAN_AUTOSKILL"),
      "Ban MagicNet": on("BAN_MAGICNET"),
      God: on("DEBUG_SELF_SOLIDER_GOD"),
      "Ban SO Float": on("BAN_SOLIDER_FLOATTIP"),
      "Debug Skill": on("DISPLAY_SKILL_DEBUG"),
      "Debug Wall": on("DEBUG_WALL_COLLIDER"),
      "Debug Solider": () =>
        BSoliderMgr.instance.HeroSolider!.node.children.some(({ name, active }) => active && name.startsWith("debug_")),
      "Open CalLog": on("DEBUG_BATTLECAL"),
      "Open PassiveLog": on("DEBUG_PASSIVELOG"),
      "Open BuffLog": on("DEBUG_BUFFLOG"),
      "Open SoliderLog": on("LOG_HEROSOLIDER_PROP"),
      "Monster HpBar": on("USE_MONSTERHPBAR"),
      "Monster Range": on("USE_MONSTERRANGECIRCLE"),
      "SEQ Shadow": () => BattleOptimize.DYN_SEQSHADOW,
      "Debug Screen": on("DEBUG_SCREEN_COLLIDER"),
      "RVO Open": on("OPEN_RVO"),
      "Record Damage": on("OPEN_RECORD_DAMAGE"),
    },
    Test: {
      "Test Clear Map": calls(vi.spyOn(BattleMapManager.instance, "ReleaseMapAssest")),
      "Test Check VPool": calls(vi.spyOn(VPoolManager.instance, "trim")),
      "Test Clear SEQ": calls(vi.spyOn(SeqFrameEngine.instance, "releaseAll")),
      "Test Clear Bullet": calls(vi.spyOn(BulletManager.instance, "ClearBulletAssets")),
      "Close Passive Sys": on("DISABLE_PASSIVE_SYS"),
      "Close Buff Sys": on("DISABLE_BUFF_SYS"),
      "Close BtCal Sys": on("DISABLE_CALBATTLE_SYS"),
      "Opt Toomuch Mons": on("Optimize_TooMuchMonster_Open"),
      "Close InvFrame FSM": on("DISABLE_FSM_FRAME_DIV2_UPDATE"),
      "Fast Mission": () => Number(player.mainMission.isDone),
      "Fast Uplevel": () => models.LoginModel.playerLevel,
      "Force ReLogin": () => player.role.loginTime,
      "Log HideRender": calls(vi.spyOn(HideUiRender, "printLog")),
      "CAM Shake": calls(vi.spyOn(BCameraMgr.instance.gameCamera!, "Shake")),
    },
  };
  // Fast Mission needs a main mission that isn't done yet, so one that asks for kills is begun
  // here.
  player.mainMission.begin(rowsOf("MainMission").find(({ logicId }) => logicId === Deed.KILL_MONSTER)!.id);
  for (const [group, entries] of Object.entries(cases)) {
    await flip(group);
    for (const [label, check] of Object.entries(entries)) {
      // A slider is typed into and compared with a fixed number; it has no earlier value to go
      // back to.
      if (typeof check !== "function") {
        await visitor.type(`${label}/editbox`, check[0]);
        expect(check[1](), label).toBe(check[2]);
        continue;
      }
      // Has to be read before the tap, as the check is only that the value differs afterwards.
      const before = check();
      await tap(label);
      await wait(0.1);
      expect(check(), label).not.toBe(before);
      // A boolean is a switch, so a second tap must bring the old value back. Counts and numbers
      // stop here, and so does Fast Mission, whose isDone is turned into a number for that reason:
      // a finished mission can't be tapped back.
      if (typeof before !== "boolean") continue;
      await tap(label);
      expect(check(), label).toBe(before);
    }
    // Without a director these do no harm.
    if (group === "Battle") for (const { name } of itemsOf(group).slice(1)) await tap(name);
    // Closes the group again, so that only one is open at a time.
    await flip(group);
  }
  // The copied text starts with the total, followed by the largest picture with four dots between
  // its address and its weight.
  expect(copyText.mock.lastCall?.[0]).toMatch(/^Total Image Mem :[\d.]+M\nresources\/.+\.{4}[\d.]+M\n/);
  expect([dump.mock.calls.length, models.LoginModel.playerLevel > 100]).toEqual([1, true]);
  // Stage, wave and the count of item 1 in one string: a change in any of them shows that the idle
  // battle still goes on after all those taps.
  const progress = (): string => `${player.idle.tollgateId} ${player.idle.wave} ${player.backpack.count(1)}`;
  const before = progress();
  await until(() => progress() !== before, 40);
});

test("frames follow the frame rate, and the menu undoes a time that stands", async () => {
  const { flip, tap, visitor, stage } = await opened();
  /** The frames and the game's seconds that two seconds of a 50 Hz screen bring. */
  const screen = (): number[] => {
    // Takes in whatever time has passed so far, so that it doesn't count towards the two seconds.
    director.tick();
    const { frame, time } = director;
    // 100 steps of 20 ms make the two seconds.
    for (let left = 100; left > 0; left--) {
      stage.clock.advance(20);
      director.tick();
    }
    return [director.frame - frame, Math.round((director.time - time) / 1000)];
  };
  await flip("Game");
  await visitor.type("FPS 0-30/editbox", "0");
  // Typing 0 gives a rate of 1, so two seconds bring 2 frames, but the game still gets its full 2
  // seconds.
  expect(screen()).toEqual([2, 2]);
  await tap("FPS 60");
  // The target is 60, but a 50 Hz screen offers only 50 ticks a second, hence 100 frames and not
  // 120.
  expect(screen()).toEqual([100, 2]);

  await visitor.type("TimeScale/editbox", "0");
  // At a time scale of 0 the frames run on while the game's time stands.
  expect(screen()).toEqual([100, 0]);
  // The real step is kept before the spy takes its place; called through the director, the mock
  // would call itself.
  const step = director.step.bind(director);
  // Every step now gets 0, so the game's time can't move while the slider is typed into. The menu
  // must take the input all the same, and with the real step back two seconds at 0.5 bring 1.
  const standing = vi.spyOn(director, "step").mockImplementation(() => step(0));
  await visitor.type("TimeScale/editbox", "0.5");
  standing.mockRestore();
  expect(screen()).toEqual([100, 1]);
});

// The requests are functions so that they start only after the delay is typed in; one sent earlier
// wouldn't show whether the delay holds it.
test.each<[string, (done: () => void) => void]>([
  ["Delay Load", (done) => vemo.res.load("uiprefab/GmView", Prefab, done)],
  ["Delay Net", (done) => models.GmModel.onGmReq(Gm.MAIL, "2 1", done)],
])("%s holds back what arrives by its seconds", async (label, ask) => {
  const { flip, wait, visitor } = await opened();
  const arrived = vi.fn();
  await flip("Game");
  await visitor.type(`${label}/editbox`, "1.5");
  ask(arrived);
  // The delay is 1.5 seconds: nothing may arrive by 1.3, and by 1.3 + 0.6 = 1.9 it must have
  // arrived, exactly once.
  await wait(1.3);
  expect(arrived).not.toHaveBeenCalled();
  await wait(0.6);
  expect(arrived).toHaveBeenCalledOnce();
});

test("in the idle battle, Ban Shoot holds the shots and God spares the hero", async () => {
  const { flip, tap, wait, until } = await opened({ battle: true, account: "weakling" });
  const world = BSoliderMgr.instance;
  const hero = () => world.HeroSolider!;
  await flip("Battle Debug");
  // God goes on first, so that the weak hero lives through the waiting below.
  await tap("God");
  await until(() => world.SoliderMonsterDic.size && hero().hp);
  // A spy on the prototype counts the volleys of all units, whichever object fires them.
  const shots = vi.spyOn(Volley.prototype, "fan");
  // A shot has to be seen before the ban, or the silence after it would prove nothing.
  await until(() => shots.mock.calls.length);
  await tap("Ban Shoot");
  // Drops the shots counted before the ban took hold.
  shots.mockClear();
  await wait(3);
  expect(shots).not.toHaveBeenCalled();
  await tap("Ban Shoot");
  await until(() => shots.mock.calls.length);

  // Lets a living monster hurt the hero by a direct call and tells whether he lost health. His
  // health is read after the wait and compared right after the blow, with no await between, so
  // nothing else can change it.
  const hurtByABite = async (): Promise<boolean> => {
    const living = () => world.SoliderMonsterDic.elements.find(({ isAlive, body }) => isAlive && body);
    await until(living);
    const { hp } = hero();
    hero().InjureBy(living()!, AttackActionType.ATK, 1);
    return hero().hp < hp;
  };
  expect(await hurtByABite()).toBe(false);
  await tap("God");
  // The second tap has taken God off again, so the same bite must now hurt.
  expect(await hurtByABite()).toBe(true);
});

test("in a director's battle the wall shows its outline, and the camera shakes and comes to rest", async () => {
  const { flip, tap, until, wait } = await opened({ battle: true, player: ({ idle }) => idle.standAt(LONG_ROAD[0]) });
  playLong();
  // Gives nothing until the battle has both its units and a hero, so it can serve as the condition
  // to wait for.
  const wall = () => {
    const hero = BattleManager.instance.soliderMgr?.SelfHero;
    return hero && BattleHudManager.instance.GetWall(hero);
  };
  await until(wall);
  await flip("Battle Debug");
  for (const shown of [true, false]) {
    await tap("Debug Wall");
    expect(wall()!.node.getChildByName("debug")!.active).toBe(shown);
  }
  await flip("Battle Debug");

  // The battle is paused before the camera's place is read, and that place then counts as rest for
  // away().
  BattleManager.instance.pause();
  await flip("Test");
  const { node } = BCameraMgr.instance.gameCamera!;
  const [x, y] = [node.x, node.y];
  const away = (): number => Math.hypot(node.x - x, node.y - y);
  await tap("CAM Shake");
  // The shake must first carry the camera more than 1 from its place; otherwise coming to rest
  // would pass without any shake.
  await until(() => away() > 1, 0.5);
  await wait(1.5);
  expect(away()).toBeCloseTo(0);
});

test.each([
  ["Close Websocket", false],
  ["Close Websocket (ReConn)", true],
])("%s: connects again: %s", async (label, comesBack) => {
  const { flip, tap, wait, player } = await opened();
  // The client from before the tap is kept for comparison. After 6 seconds neither case may still
  // have it, and only the second is online again, through a new one.
  const { client } = player;
  await flip("Game");
  await tap(label);
  await wait(6);
  expect([player.client === client, player.online]).toEqual([false, comesBack]);
});

test("it steers a director's battle, and the monster count follows", async () => {
  const { flip, tap, until, wait } = await opened({
    battle: true,
    account: "weakling",
    player: ({ idle }) => idle.standAt(LONG_ROAD[0]),
  });
  // Read anew each time, since the units exist only while a battle runs.
  const units = () => BattleManager.instance.soliderMgr;
  const living = () => units()!.monsters.elements.filter(({ isAlive }) => isAlive);
  await flip("Battle Log");
  await flip("Battle");
  // Without a battle the row has no number to show. Battle Log stays open beside Battle, because
  // the row is read again later.
  expect(said("Log Monster Count")).toBe("Monster Count -> ");
  // With no shots fired and the hero spared, the monsters live until the menu kills them and the
  // hero lasts until the end.
  BattleConst.BAN_SHOOT = BattleConst.DEBUG_SELF_SOLIDER_GOD = true;
  playLong();
  await until(() => units() && living().length);
  await tap("Pause");
  await wait(1);
  expect([units()!.SelfHero!.isPause, said("Log Monster Count")]).toEqual([
    true,
    `Monster Count -> ${units()!.GetNowMonsterCount()}`,
  ]);
  await tap("Continue");
  expect(units()!.SelfHero!.isPause).toBe(false);
  // Keeps the monsters themselves, as living() would no longer list them once they're dead.
  const first = living();
  await tap("Kill B");
  expect(first.map(({ isAlive }) => isAlive)).toEqual([false, false]);
  // Strikes down team B again at each look until a monster outlives the blow. The checks below
  // show that a boss is among the living then.
  await until(() => {
    units()?.TestInjure(SoliderTeamType.B, true);
    return living().length;
  }, 60);
  // Paused, so that the battle doesn't go on between the two kills.
  BattleManager.instance.pause();
  await tap("Kill B Except BOSS");
  const bosses = living().filter(({ isBOSS }) => isBOSS);
  await tap("Kill BOSS");
  // The list was taken before the tap; its single entry shows that there was exactly one boss,
  // that Kill B Except BOSS spared it and that Kill BOSS didn't.
  expect(bosses.map(({ isAlive }) => isAlive)).toEqual([false]);
  const hero = units()!.SelfHero!;
  // God has been on since the start and goes off here, as Kill A must now kill the hero.
  BattleConst.DEBUG_SELF_SOLIDER_GOD = false;
  await tap("Kill A");
  expect(hero.isAlive).toBe(false);
  await tap("Stop");
  await until(() => !units(), 2);
});
