/*
 * Checks the battle records made for stages, duels, the main line and the test panel, and then
 * that BattleManager plays such records on a director. The tests begin with `idleGame`, because
 * the converters and the helper `other` read the player's data from the login model. Records are
 * compared by their heroes, attributes and winning side. Where a call is meant to log an error,
 * `expectComplaint` comes before that call. The last two tests put a trial director and borrowed
 * windows in place, so that callbacks can be fired by hand and the battle type read in between.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { Partner, Place, Skill } from "../../../sandbox/tables/world/battle/ids.ts";
import { expectComplaint, idleGame } from "../../../sandbox/testkit/idleGame.ts";
import { DataCache } from "../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { appointTrial } from "../../debug/director/TrialDirector.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { borrow } from "../../framework/slots/slots.ts";
import { vemo } from "../../framework/vemo.ts";
import type { BattlePlayerResult } from "../../net/messages/battle.ts";
import { CameraManager } from "../world/CameraManager.ts";
import { BattleConvert } from "./BattleConvert.ts";
import { battleTestWindows, type TestDuel } from "./BattleEntries.ts";
import { BattleManager } from "./BattleManager.ts";
import { battleType, SoliderTeamType } from "./battleKinds.ts";
import { battleModels } from "./battleModels.ts";
import type { PlayerData } from "./records.ts";

const { LAST_ATK, LAST_DEF, LAST_HP } = Property;
/**
 * Builds an opponent as the server would send him: the player's attributes with three replaced,
 * since later entries of a Map win. Each call makes new maps, so changes to one opponent don't
 * reach the next. Passing the player's own id gives his own entry in a list of helpers.
 */
const other = (id = 77n): BattlePlayerResult => ({
  briefPlayer: { id },
  factionId: 1,
  figureInfo: { factionId: 1 },
  basicProperty: new Map([
    ...models.LoginModel.basicPropertyMap,
    [LAST_ATK, 1000n],
    [LAST_DEF, 165n],
    [LAST_HP, 8000n],
  ]),
  partnerMap: new Map([[Partner.OWL, 1]]),
  activeSkill: new Map([[Skill.BEES, 1]]),
});
const valuesOf = ({ propertyMap }: Pick<PlayerData, "propertyMap">) =>
  [LAST_ATK, LAST_DEF, LAST_HP].map((type) => propertyMap.get(type));

test("home fights weaken each hero by his own side's amount, and nobody else", async () => {
  await idleGame();
  // Copied before any fight is made, so that the last check can tell whether weakening has reached
  // the login model's map.
  const own = new Map(models.LoginModel.basicPropertyMap);
  // The own rate 0 takes nothing away, while 2500 takes a quarter from the other hero: 1000
  // becomes 750, 165 becomes 123.75 and is cut to 123, 8000 becomes 6000.
  const park = BattleConvert.ConvertVideoFromParkPVP(0, other(), 2500, false)!;
  expect(valuesOf(park.aTeamUnits[0]!)).toEqual(valuesOf({ propertyMap: own }));
  expect(valuesOf(park.bTeamUnits[0]!)).toEqual([750n, 123n, 6000n]);
  // The partner shows the full values, because only the maps of heroes are weakened.
  expect(valuesOf(park.bTeamUnits[0]!.partners[0]!)).toEqual([1000n, 165n, 8000n]);
  expect(park.winTeam).toBe(SoliderTeamType.B);

  expectComplaint(/抓奴隶战斗发生.*保底/);
  // Twelve retainers take 120 percent, so attack and defence would fall below zero and stop at 1.
  // Health stays at 8000, as this kind of fight cuts the partner attack in its place.
  const retainers = BattleConvert.ConvertVideoFromSlavePVP(3, other(), 12, true)!;
  expect(valuesOf(retainers.bTeamUnits[0]!)).toEqual([1n, 1n, 8000n]);
  expect(models.LoginModel.basicPropertyMap).toEqual(own);
});

test("stages: the world boss's helpers are for show, and a missing stage gives no record", async () => {
  await idleGame({ account: "veteran" });
  const { id } = DataCache.tables.TbCopyMultiBoss.getDataList()[0]!;
  expectComplaint(/2位助手/);
  // Two helpers go in and one comes out: the second carries the player's own id and is dropped, as
  // his hero is already in the team.
  const record = BattleConvert.ConvertVideoFrom_MultiBoss(id, [other(), other(models.LoginModel.id)])!;
  expect([record.multiBoss?.id, record.winTeam]).toEqual([id, undefined]);
  expect(record.aTeamUnits).toMatchObject([
    { uid: models.LoginModel.id, partners: [] },
    { uid: 77n, fakeSolider: true, partners: [], activeSkills: [] },
  ]);
  // The own hero stood first and is now last, behind the helper.
  expect(BattleConvert.ResetOldVideo(record, battleType.LONG)?.aTeamUnits.map(({ uid }) => uid)).toEqual([
    77n,
    models.LoginModel.id,
  ]);
  expectComplaint(/魂环爬塔关卡Id错误\[-1\]/);
  expect(BattleConvert.ConvertVideoFrom_SoulTower(-1, true)).toBeUndefined();
});

test("the guard copy brings one partner for each player, and of the family's helpers only the single boss's fights", async () => {
  await idleGame({ account: "veteran" });
  const { TbCopyTollgate, TbFamilySingleBoss, TbFamilyMultiBoss } = DataCache.tables;
  const first = (table: { getDataList(): readonly { id: number }[] }) => table.getDataList()[0]!.id;
  // Skips the first partner of the table and takes the next two, so that the player and his team
  // mate bring different ones.
  const [, guard, otherGuard] = DataCache.tables.TbPartner.getDataList().map(({ id }) => id);
  const guarded = BattleConvert.ConvertVideoFromCopy_4(first(TbCopyTollgate), true, {
    guardPartnerId: guard,
    guardPartnerLevel: 7,
    players: [{ battlePlayer: other(), guardPartnerId: otherGuard, guardPartnerLevel: 3 }],
  });
  expect(guarded?.aTeamUnits).toMatchObject([
    { uid: models.LoginModel.id, partners: [{ id: guard, level: 7, fieldIndex: 0 }] },
    { uid: 77n, team: SoliderTeamType.A, partners: [{ id: otherGuard, level: 3 }] },
  ]);

  // Both fights get the same helper. The single boss's record keeps his partner and skill, the
  // multi boss's record strips them and marks him as being for show.
  const single = BattleConvert.ConvertVideoFrom_FamilyBoss(first(TbFamilySingleBoss), other());
  const multi = BattleConvert.ConvertVideoFrom_FamilyMultiBoss(first(TbFamilyMultiBoss), [other()]);
  expect([single?.aTeamUnits[1], multi?.aTeamUnits[1]]).toMatchObject([
    { partners: [{ id: Partner.OWL }], activeSkills: [{ id: Skill.BEES }] },
    { fakeSolider: true, partners: [], activeSkills: [] },
  ]);
  expect(single?.aTeamUnits[1]?.fakeSolider).toBeFalsy();
  // Only the helper is stripped there; the player's hero still brings his partners.
  expect(multi?.aTeamUnits[0]?.partners).not.toEqual([]);
});

test("the main line's record is where the idle battle stands, and the player's double has only his attributes", async () => {
  await idleGame({ account: "veteran" });
  const progress = battleModels.HookModel.hookInfoResult!;
  const placeOf = (tollgateId: number, waveInd: number) => {
    // Writes into the live progress object, which `GetMyVideo` reads afresh at each call.
    Object.assign(progress, { tollgateId, waveInd, repeatIt: true });
    const { tollgate, waveIndex, isLoop } = BattleConvert.GetMyVideo(battleType.LONG)!;
    return [tollgate?.id, waveIndex, isLoop];
  };
  expect(placeOf(102, 1)).toEqual([102, 1, true]);
  expectComplaint(/挂机关卡Id错误\[-1\]/);
  // Both values are out of range. The unknown tollgate falls back to the first row, 101, and the
  // wave index equals the number of its waves, one past the last, so it becomes 0.
  expect(placeOf(-1, DataCache.tables.TbTollgate.get(101)!.mons.length)).toEqual([101, 0, true]);

  const { id, basicPropertyMap } = models.LoginModel;
  const double = BattleConvert.GetFakePlayerSoliderData();
  expect(double).toMatchObject({ userName: `机器人${double.uid}`, level: 1, activeSkills: [], partners: [] });
  // Compares identity: the double needs a uid of his own and a separate map, though its contents
  // are equal.
  expect([double.uid === id, double.propertyMap === basicPropertyMap]).toEqual([false, false]);
  expect(double.propertyMap).toEqual(basicPropertyMap);
});

test("a test duel is played when its page is ready, and an opponent who can't be had is a toast", async () => {
  const game = await idleGame();
  const manager = BattleManager.instance;
  const director = appointTrial(battleType.PVP, { opening: async () => {} });
  const openDuel = vi.fn<(duel: TestDuel, onClosed: () => void) => void>();
  const openPanel = vi.fn();
  onTestFinished(borrow(battleTestWindows, { openDuel, openPanel }));
  const toast = vi.spyOn(vemo.gui, "toast");
  const asked = vi.spyOn(battleModels.ArenaModel, "battlePlayerByIdReq");
  onTestFinished(() => asked.mockRestore());
  const test = { userUid: 77n, B_overwriteProp: new Map([[LAST_ATK, 5]]) };

  // Three answers are queued in order: a failure, a player without any data, and a usable
  // opponent. Each serves one request.
  asked.mockImplementationOnce((_id, _onOk, onErr) => onErr());
  asked.mockImplementationOnce((_id, onOk) => onOk({}));
  asked.mockImplementationOnce((id, onOk) => onOk(other(id)));
  expectComplaint(/获取玩家77数据失败/);
  // The first call names no user and so uses up no answer. The next two end in a toast each, and
  // the last opens the duel page.
  for (const each of [{}, test, test, test]) manager.PlayTestPVP(each);
  expect(toast.mock.calls.flat()).toEqual(["获取玩家77数据失败!", "获取玩家77数据失败!"]);
  // The page is open but nothing is played yet: the battle type stays NONE until the page calls
  // `playCallback`.
  expect([openDuel.mock.calls.length, manager.currentBattleType]).toEqual([1, battleType.NONE]);

  const [duel, onClosed] = openDuel.mock.lastCall!;
  duel.playCallback();
  await game.visitor.until(() => director.isFighting);
  // Only the attack is overwritten; defence and health are still those the server sent.
  expect(valuesOf(director.units.sideB.heroes.elements[0]!.baseProp)).toEqual([5n, 165n, 8000n]);
  onClosed();
  expect([openPanel.mock.calls.length, manager.currentBattleType]).toEqual([1, battleType.NONE]);
});

test("an entry plays its record on the kind's director, and a test tollgate is a changed copy", async () => {
  const game = await idleGame();
  const manager = BattleManager.instance;
  const director = appointTrial(battleType.FARM_PVP);
  manager.PlayFarmPvp(other(), true);
  await game.visitor.until(() => director.isFighting);
  expect([director.units.sideB.heroes.size, CameraManager.instance.gameCamera?.camera.orthoHeight]).toEqual([1, 640]);

  const test = {
    tollgateId: 101,
    sceneMapId: Place.CAVE,
    A_PropExtends: false,
    A_overwriteProp: new Map([
      [LAST_ATK, 5],
      [0, 9],
    ]),
  };
  // The entry with type 0 is to be dropped, and `A_PropExtends: false` clears what the hero had,
  // so that attack alone is left. The table's row must still lead to 102.
  const { tollgate, aTeamUnits } = BattleConvert.GetCustomTollgateVideo(battleType.LONG, test)!;
  expect([tollgate?.map_ref?.id, tollgate?.next, DataCache.tables.TbTollgate.get(101)?.next]).toEqual([
    Place.CAVE,
    0,
    102,
  ]);
  expect(aTeamUnits[0]?.propertyMap).toEqual(new Map([[LAST_ATK, 5n]]));

  const calls: string[] = [];
  // Notes the battle type at the moment of the callback, which shows the order of the steps: the
  // skill bar is set up while the farm fight is still current, the display follows under LONG, and
  // the panel returns after the battle has ended.
  const note = (what: string) => () => calls.push(`${what} ${battleType[manager.currentBattleType]}`);
  const giveBack = borrow(battleTestWindows, {
    openPanel: note("panel"),
    openCanvas(onOpened, onClosed) {
      onOpened({ initBattleSkillBox: note("bar"), display: note("display") });
      onClosed();
    },
  });
  manager.PlayTestTollagte(test);
  giveBack();
  expect(calls).toEqual(["bar FARM_PVP", "display LONG", "panel NONE"]);
});
