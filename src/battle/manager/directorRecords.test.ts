import { expect, test } from "vitest";
import { Partner, Place, Skill } from "../../../sandbox/tables/world/battle/ids.ts";
import { expectComplaint, idleGame } from "../../../sandbox/testkit/idleGame.ts";
import { DataCache } from "../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { appointTrial } from "../../debug/director/TrialDirector.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { borrow } from "../../framework/slots/slots.ts";
import type { BattlePlayerResult } from "../../net/messages/battle.ts";
import { CameraManager } from "../world/CameraManager.ts";
import { BattleConvert } from "./BattleConvert.ts";
import { battleTestWindows } from "./BattleEntries.ts";
import { BattleManager } from "./BattleManager.ts";
import { battleType, SoliderTeamType } from "./battleKinds.ts";
import type { PlayerData } from "./records.ts";

const { LAST_ATK, LAST_DEF, LAST_HP } = Property;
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
  const own = new Map(models.LoginModel.basicPropertyMap);
  const park = BattleConvert.ConvertVideoFromParkPVP(0, other(), 2500, false)!;
  expect(valuesOf(park.aTeamUnits[0]!)).toEqual(valuesOf({ propertyMap: own }));
  expect(valuesOf(park.bTeamUnits[0]!)).toEqual([750n, 123n, 6000n]);
  expect(valuesOf(park.bTeamUnits[0]!.partners[0]!)).toEqual([1000n, 165n, 8000n]);
  expect(park.winTeam).toBe(SoliderTeamType.B);

  expectComplaint(/抓奴隶战斗发生.*保底/);
  const retainers = BattleConvert.ConvertVideoFromSlavePVP(3, other(), 12, true)!;
  expect(valuesOf(retainers.bTeamUnits[0]!)).toEqual([1n, 1n, 8000n]);
  expect(models.LoginModel.basicPropertyMap).toEqual(own);
});

test("stages: the world boss's helpers are for show, and a missing stage gives no record", async () => {
  await idleGame({ account: "veteran" });
  const { id } = DataCache.tables.TbCopyMultiBoss.getDataList()[0]!;
  expectComplaint(/2位助手/);
  const record = BattleConvert.ConvertVideoFrom_MultiBoss(id, [other(), other(models.LoginModel.id)])!;
  expect([record.multiBoss?.id, record.winTeam]).toEqual([id, undefined]);
  expect(record.aTeamUnits).toMatchObject([
    { uid: models.LoginModel.id, partners: [] },
    { uid: 77n, fakeSolider: true, partners: [], activeSkills: [] },
  ]);
  expect(BattleConvert.ResetOldVideo(record, battleType.LONG)?.aTeamUnits.map(({ uid }) => uid)).toEqual([
    77n,
    models.LoginModel.id,
  ]);
  expectComplaint(/魂环爬塔关卡Id错误\[-1\]/);
  expect(BattleConvert.ConvertVideoFrom_SoulTower(-1, true)).toBeUndefined();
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
  const { tollgate, aTeamUnits } = BattleConvert.GetCustomTollgateVideo(battleType.LONG, test)!;
  expect([tollgate?.map_ref?.id, tollgate?.next, DataCache.tables.TbTollgate.get(101)?.next]).toEqual([
    Place.CAVE,
    0,
    102,
  ]);
  expect(aTeamUnits[0]?.propertyMap).toEqual(new Map([[LAST_ATK, 5n]]));

  const calls: string[] = [];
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
