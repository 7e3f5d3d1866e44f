/*
 * Tests the battle test tools from the typed text to the fight. The first test reads settings
 * straight into records; the others start a whole game, walk to a screen by steps and wait for
 * what the game then shows. The Logger spy and BAN_SHOOT are put back when their tests finish, as
 * they outlive a single game.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { PLAIN } from "../../../../sandbox/server/rules/gm.ts";
import { Passive, Skill } from "../../../../sandbox/tables/world/battle/ids.ts";
import { shows, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { logIn, untilLogin } from "../../../../sandbox/tour/launch.ts";
import { appointLong } from "../../../../sandbox/tour/longBattle.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import type { Step } from "../../../../sandbox/tour/stop.ts";
import { pause } from "../../../../sandbox/tour/stop.ts";
import { pvpTest, TOLLGATE_INPUT, tollgateTest, typed } from "../../../../sandbox/tour/testBattles.ts";
import { BattleConst } from "../../../battle/manager/BattleConst.ts";
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { battleType, SoliderTeamType } from "../../../battle/manager/battleKinds.ts";
import { BSoliderMgr } from "../../../battle/world/BSoliderMgr.ts";
import { BattlePropertyType } from "../../../config/enums.ts";
import { KeyType, tellKey } from "../../../engine/input/keyboard.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { UIModuleManager } from "../../../framework/window/UIModuleManager.ts";
import { GameEvent, vemo } from "../../../game/kit.ts";
import { ProxyMain } from "../../../game/main/MainWindow.ts";
import { loginType, NetConfig } from "../../../net/login/NetConfig.ts";
import { loadSettings, type Settings, switchNames, textNames } from "./settings.ts";
import { ProxyTestBattleTool, type TestBattleToolController } from "./TestBattleToolWindow.ts";
import { getTestBattleData } from "./testRecord.ts";

const CUSTOM = "SwitchLongBattlePanel_ByCustom_Open";
const MAP = "SwitchLongBattlePanel_ByCustom_SceneMapIdInput";
const WAVES = "SwitchLongBattlePanel_ByCustom_WaveDatasInput";
const BOSS = "SwitchLongBattlePanel_ByCustom_BossWaveInput";
const PLAYER = "SwitchPVPBattlePanel_ByUserUid_IdInput";

const units = () => BattleManager.instance.soliderMgr;
/**
 * The switch comes with the text, because the reader skips a text whose switch is off.
 */
const overriding = (field: string, text: string): Step[] => [`${field}OpenToggle`, typed(`${field}Input`, text)];

test("what is typed becomes a record, or its first fault a line in the log", async () => {
  await wholeGame();
  const logged = vi.spyOn(Logger, "logBattleError").mockImplementation(() => {});
  onTestFinished(() => logged.mockRestore());
  // Each reading starts from the stored settings with a valid tollgate, so that a case names only
  // what differs. The clearing leaves just this reading's lines in the spy.
  const read = (changes: Partial<Settings>) => {
    logged.mockClear();
    return getTestBattleData({ ...loadSettings(), [TOLLGATE_INPUT]: "101", ...changes });
  };
  const skills = (text: string) => ({ A_ActiveSkillOpenToggle: true, A_ActiveSkillInput: text });
  // The changes, then the lines expected in the log. An empty skill text fails without a line.
  // With a wrong skill and no tollgate only the skill is named, since the sides are read first.
  // For "a-b" the group is named, because it is read before the split number. The last id, a 1 and
  // sixteen zeros in hex, is 2 to the 64th, above the greatest id of 2 to the 63rd less 1.
  const faults: [Partial<Settings>, ...string[]][] = [
    [skills("")],
    [skills("101"), "输入内容的格式错误:101"],
    [skills("101:1:2"), "输入内容的格式错误:101:1:2"],
    [skills("101:1e2"), "输入数值非数字类型101:1e2 101 1e2"],
    [{ ...skills("5:1"), [TOLLGATE_INPUT]: "" }, "主动技能 Id配置错误5"],
    [{ B_PassiveSkillOpenToggle: true, B_PassiveSkillInput: "5:1" }, "被动技能 Id配置错误5"],
    [{ [TOLLGATE_INPUT]: "" }, "未填写关卡Id"],
    [{ [TOLLGATE_INPUT]: "-3" }, "输入错误:-3"],
    [{ [TOLLGATE_INPUT]: "7" }, "关卡Id配置错误"],
    [{ [CUSTOM]: true, [MAP]: "0x2" }, "地图输入错误:0x2"],
    [{ [CUSTOM]: true, [WAVES]: "1-101-102" }, "输入内容的格式错误:1-101-102"],
    [{ [CUSTOM]: true, [WAVES]: "a-b" }, "输入怪物组编号 数值非数字类型a-b"],
    [{ [CUSTOM]: true, [BOSS]: "a-1" }, "输入的分表编号 数值非数字类型a-1"],
    [{ [PLAYER]: "1A2B" }, "玩家Uid输入错误:1A2B"],
    [{ [PLAYER]: "1".padEnd(17, "0"), PvpUid16Open: true }, "玩家Uid输入错误:10000000000000000"],
  ];
  for (const [changes, ...lines] of faults)
    expect([read(changes), logged.mock.calls.flat()]).toEqual([undefined, lines]);

  // 101 is first set to 1, then removed and set again by the last piece, whose missing number
  // reads as 0; so it moves behind 102.
  expect([...read(skills("101:1, 102:2,101:"))!.A_overwriteASkill!].join(" ")).toBe("102,2 101,0");
  // Both pieces fall into one wave: the groups add up, and the split number 2 of the last replaces
  // 1.
  expect(read({ [CUSTOM]: true, [WAVES]: "1-101:102,2-201" })?.waveData).toEqual([
    { spliceNum: 2, group: [101, 102, 201] },
  ]);
  // The wave text is not even read while the custom switch is off.
  expect(read({ [WAVES]: "nonsense" })).toEqual({ tollgateId: 101 });
  // 2 to the 53rd plus 1, the first whole number that a plain number can't hold.
  expect(read({ [PLAYER]: "9007199254740993" })?.userUid).toBe(9007199254740993n);
  // Hex reading stops at the z: 1A2B is 4096 + 2560 + 32 + 11.
  expect(read({ [PLAYER]: "1A2Bz", PvpUid16Open: true })?.userUid).toBe(6699n);
});

test("wrong settings keep the panel open; all of them are kept, each role's apart", async () => {
  const { tap, visitor } = await wholeGame({ way: ["battleToolBtn"], allow: [/变化 |输入内容|测试配置/] });
  // Looked up at each call, since the panel is opened again for every role.
  const view = () => UIModuleManager.GetCtrl<TestBattleToolController>("TestBattleToolView")!.view;
  const shown = () => [
    ...switchNames.map((name) => view()[name].isChecked),
    ...textNames.map((name) => view()[name].string),
  ];
  const blank = shown();
  // Only what the open section shows can be reached. The long section comes last, which leaves its
  // play button in sight for the tap below.
  for (const section of ["PVPToggle", "LongBattleToggle"]) {
    await tap(section);
    for (const name of switchNames) if (shows(name) && !view()[name].isChecked) await tap(name);
    // Each text is its own control's name, so two texts kept under one key would be found out.
    // None is a valid skill list, so the play button must refuse.
    for (const name of textNames) if (shows(name)) await visitor.type(name, name);
  }
  const toast = vi.spyOn(vemo.gui, "toast");
  await tap("SwitchLongBattlePanel_ByTollgateId_PlayBtn");
  expect([toast.mock.lastCall, ProxyTestBattleTool.IsOpened()]).toEqual([["测试配置填写有误，请检查"], true]);

  const shownTo = async (account: string) => {
    vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
    await visitor.answered();
    await logIn(visitor, account);
    await visitor.closePopUps();
    await tap("battleToolBtn");
    return shown();
  };
  expect(await shownTo("another")).toEqual(blank);
  expect(await shownTo("veteran")).toEqual([...switchNames.map(() => true), ...textNames]);
});

test("the PvP test fights with what was typed for both sides, and leads back to the panel", async () => {
  const { until } = await wholeGame({
    battle: true,
    allow: [/变化 /],
    way: pvpTest(
      20_000_000_040,
      ...overriding("A_ActiveSkill", `${Skill.BEES}:3`),
      ...overriding("B_PassiveSkill", `${Passive.STUBBORN}:2`),
      "B_PropExtendsToggle",
      ...overriding("B_Prop", `${BattlePropertyType.HP}:987654321`),
    ),
  });
  await until(() => units()?.SelfHero?.isPause === false);
  const [own, other] = [units()!.SelfHero!, units()!.sideB.heroes.elements[0]!];
  // The list must match in length too, so the typed skill has replaced the hero's own instead of
  // joining them.
  expect(own.baseProp.activeSkills).toMatchObject([{ id: Skill.BEES }]);
  expect(other.baseProp.passiveSkills).toMatchObject([{ id: Passive.STUBBORN }]);
  expect(other.baseProp.propertyMap.get(BattlePropertyType.HP)).toBe(987654321n);
  // Striking side B ends the fight without waiting for it to be fought out.
  units()!.TestInjure(SoliderTeamType.B);
  await until("TestBattleToolView");
  await until(() => BattleManager.instance.currentBattleType === battleType.NONE);
});

test("an unknown player gives a toast, and no screen", async () => {
  // The last step is left out, so that the spy is in place before the play button is tapped.
  const { tap } = await wholeGame({ allow: [/错误码\[?1105|获取玩家/], way: pvpTest(77).slice(0, -1) });
  const toast = vi.spyOn(vemo.gui, "toast");
  await tap("SwitchPVPBattlePanel_ByUserUid_PlayBtn");
  expect([toast.mock.lastCall, shows("ArenaBattleView")]).toEqual([["获取玩家77数据失败!"], false]);
});

test("the tollgate test shows its skill bar without a fight, and leads back to the panel", async () => {
  // The pause gives units the time to appear, if there were going to be any.
  const { tap, until } = await wholeGame({ way: [...tollgateTest(), pause(0.5)] });
  expect([shows("TestBattleTool2View/autoSkillToggle"), Boolean(units())]).toEqual([true, false]);
  await tap("CloseBtn");
  await until("TestBattleToolView");
});

test("with a long director it fights the typed wave with the typed skills", async () => {
  // Split number 0 is accepted, and the one group named brings the three monsters awaited below.
  const way = [
    appointLong,
    ...tollgateTest(...overriding("A_ActiveSkill", `${Skill.BEES}:3`), CUSTOM, typed(WAVES, "0-10101012")),
  ];
  const { until } = await wholeGame({ battle: true, allow: [/变化 /], way });
  await until(() => units()?.GetNowMonsterCount() === 3);
  expect(units()!.SelfHero!.baseProp.activeSkills).toMatchObject([{ id: Skill.BEES }]);
});

/**
 * True if a listener has claimed the key.
 */
const press = (code: string): boolean => tellKey(KeyType.down, code);

test("F9 stops and restores shooting, F10 clears the wave, F11 empties the hero's HP, and not after a logout", async () => {
  const { until, visitor } = await wholeGame({ battle: true });
  onTestFinished(() => void (BattleConst.BAN_SHOOT = false));
  const world = BSoliderMgr.instance;
  // The second call is a repeat from a held key: claimed, but without flipping the switch back.
  expect([press("F9"), tellKey(KeyType.down, "F9", true), BattleConst.BAN_SHOOT]).toEqual([true, true, true]);
  await until(() => world.SoliderMonsterDic.size);
  expect([press("F10"), world.SoliderMonsterDic.size]).toEqual([true, 0]);
  expect([press("F9"), BattleConst.BAN_SHOOT, press("F8")]).toEqual([true, false, false]);
  expect([press("F11"), world.HeroSolider?.hp]).toEqual([true, 0]);
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await untilLogin(visitor);
  expect(press("F9")).toBe(false);
});

test("under another login type an ordinary player has neither buttons nor keys", async () => {
  const { visitor } = await wholeGame({ account: PLAIN });
  Object.assign(NetConfig.instance, { login_type: loginType.WECHAT });
  // Opened again so that the buttons are chosen under the changed login type.
  ProxyMain.Close();
  ProxyMain.Open();
  await visitor.until("featureBtn");
  expect(["gmBtn", "debugBtn", "battleToolBtn"].filter(nodeNamed)).toEqual([]);
  expect([press("F9"), BattleConst.BAN_SHOOT]).toEqual([false, false]);
});
