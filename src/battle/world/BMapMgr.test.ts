/*
 * Tests map switching on a running battle: what is left of units, pictures, music, cameras and
 * time limits when one map gives way to another. Most tests start a battle through the testkit,
 * change the map through it or through the managers, and step time so that loads and timers can
 * finish. Failures are provoked by replacing loaders or map classes, and the complaints they log
 * have to be announced with `expectComplaint`.
 */
import { describe, expect, onTestFinished, test, vi } from "vitest";
import { Monster, Partner, Place } from "../../../sandbox/tables/world/battle/ids.ts";
import { battle, group } from "../../../sandbox/testkit/battle.ts";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { DataCache } from "../../config/DataCache.ts";
import { CopyTypeEnum } from "../../config/openEnums.ts";
import { lendTrial } from "../../debug/battle/TrialMap.ts";
import { view } from "../../engine/core/view.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { plugForTest } from "../../framework/slots/testing.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleManager } from "../manager/BattleManager.ts";
import { BattleMapManager } from "../manager/BattleMapManager.ts";
import { BattlePosType } from "../manager/battleKinds.ts";
import { BaseMap } from "./BaseMap.ts";
import { BBattleHelper } from "./BBattleHelper.ts";
import { BBattleMgr } from "./BBattleMgr.ts";
import { BCameraMgr } from "./BCameraMgr.ts";
import { BMapMgr } from "./BMapMgr.ts";
import { MiddlewareKeyEnum, MiddlewareMgr } from "./MiddlewareMgr.ts";
import { mapClasses } from "./mapClasses.ts";
import { MapEnum } from "./mapKinds.ts";

const sceneMap = (place: Place) => DataCache.tables.TbSceneMap.get(place)!;
const still = () => BattleMapManager.instance.background!;
const scrolling = () => BMapMgr.instance.MoveMapHelper.HangUpNodeHelper!;
/**
 * Matches on part of the path, so folder and extension don't matter. `piece` picks one part of a
 * scrolling picture, such as `_top_1`.
 */
const pictureOf = (place: Place, piece = ""): unknown => expect.stringContaining(sceneMap(place).mapAsset + piece);

/**
 * Records the calls of an event's listener and takes it off again when the test ends, as the
 * dispatcher outlives a single test.
 */
function hear(event: string) {
  const listener = vi.fn();
  vemo.message.on(event, listener);
  onTestFinished(() => vemo.message.off(event, listener));
  return listener;
}

test("there and back leaves one battle each time, before the right background and with its music", async () => {
  const fight = await battle({ hero: { partners: [Partner.OWL] }, waves: [[group(Monster.CAPLING, 1, { del: 1 })]] });
  const music = vi.spyOn(vemo.audio, "playerMusicLoop");
  const enter = (kind: MapEnum) => {
    fight.changeMap(kind);
    fight.step(0.2);
    const { allSoliders, factories } = fight.units;
    const idle = MiddlewareMgr.instance.ToTake(MiddlewareKeyEnum.IsHangUpMap);
    // Units and factories are counted because leftovers of the previous map would raise the 2 and
    // the 1. The rest tells which of the two backgrounds is showing and what the blackboard says.
    return [allSoliders.length, factories.length, scrolling().nod.active, still().node.active, idle];
  };
  for (let round = 0; round < 2; round++) {
    expect(enter(MapEnum.SoulTower)).toEqual([2, 1, false, true, false]);
    expect(still().sp.spriteFrame?.path).toEqual(pictureOf(Place.ARENA));
    expect(enter(MapEnum.HANGUP)).toEqual([2, 1, true, false, true]);
  }
  BattleMapManager.instance.PlayMapMusic();
  // Two rounds give arena, meadow, arena, meadow, one each time `CurMapId` changes. The fifth
  // entry is the explicit `PlayMapMusic` above, which plays without a change. The music of the
  // first meadow isn't here, since the spy came after it.
  const places = [Place.ARENA, Place.MEADOW, Place.ARENA, Place.MEADOW, Place.MEADOW];
  expect(music.mock.calls.flat()).toEqual(places.map((place) => sceneMap(place).soundAsset));
  const { hero } = fight;
  // The idle map is already current and not over, so this request must not tear the battle down.
  fight.changeMap(MapEnum.HANGUP);
  expect(hero.inBattle).toBe(true);
});

test("a kind without a class has no targets, and the way back is open", async () => {
  const fight = await battle();
  const { hero } = fight;
  // The name stays a key of `mapClasses` with no class behind it. That is logged as an ordinary
  // message, whereas a name that isn't a key would be an error.
  plugForTest(mapClasses, { Thief: undefined });
  BBattleMgr.instance.ChangeMapEnum_type(CopyTypeEnum.CHASE_THIEF);
  fight.step();
  expect([BMapMgr.instance.CurMap, BBattleHelper.GetNormalAttackTarget(hero)]).toEqual([MapEnum.Thief, null]);
  expectComplaint(/未有匹配的地图类型，注意检查/);
  expectComplaint(/CopyTypeEnum 中不存在对应的MapEnum/);
  // This copy type has no entry in the table of kinds, which causes both complaints and leaves the
  // current kind as it is.
  BBattleMgr.instance.ChangeMapEnum_type(CopyTypeEnum.MAGIC_NET);
  fight.changeMap(MapEnum.HANGUP);
  expect(fight.hero.isAlive).toBe(true);
});

describe("pictures", () => {
  test("a still one that comes after its map was left is dropped", async () => {
    const fight = await battle();
    fight.changeMap(MapEnum.SoulTower);
    fight.changeMap(MapEnum.HANGUP);
    // The tower's picture would arrive during this step. Leaving the tower has withdrawn its
    // request, so the answer must change neither the sprite nor `CurMapId`.
    fight.step(0.2);
    expect([still().node.active, still().sp.spriteFrame, BMapMgr.instance.CurMapId]).toEqual([
      false,
      null,
      Place.MEADOW,
    ]);
  });

  test("the last request counts, and a picture that was cleared meanwhile is loaded again", async () => {
    const fight = await battle({ kind: MapEnum.SoulTower });
    fight.step(0.2);
    const maps = BMapMgr.instance;
    const music = vi.spyOn(vemo.audio, "playerMusicLoop");
    // The request for the cave releases the arena's picture at once, though `CurMapId` still names
    // the arena. The second request must therefore load again instead of taking the map for
    // unchanged. The cave's answer is outdated by then, so the id doesn't change and no music
    // starts.
    for (const place of [Place.CAVE, Place.ARENA]) maps.ChangeMapBackGround(place);
    fight.step(0.2);
    expect([still().sp.spriteFrame?.path, maps.CurMapId, music.mock.calls]).toEqual([
      pictureOf(Place.ARENA),
      Place.ARENA,
      [],
    ]);
  });

  test("the scrolling ones lie on both tiles, the upper two twice, and outdated ones never do", async () => {
    const fight = await battle();
    fight.step(0.2);
    const answers: (() => void)[] = [];
    const load = fight.stage.assets.load.bind(fight.stage.assets);
    // Holds each request back, so that the test decides the order in which the answers come.
    vi.spyOn(fight.stage.assets, "load").mockImplementation((...request) => answers.push(() => load(...request)));
    for (const place of [Place.CAVE, Place.SNOW]) BMapMgr.instance.MoveMapHelper.ChangMap_secneMapId(place);
    fight.step();
    // Reversed, the snow's answers come before the cave's, so the outdated ones arrive last and
    // would win if they weren't dropped. A request made meanwhile joins the same array and is
    // answered too.
    for (const answer of answers.reverse()) {
      answer();
      fight.step();
    }
    // Upper pieces 3 and 4 repeat pictures 1 and 2, while the lower third piece has a picture of
    // its own.
    const pieces = ["map_1_top_3", "map_2_top_4", "map_2_bottom_3"] as const;
    expect(pieces.map((piece) => scrolling().GetChild(piece)?.spriteFrame?.path)).toEqual(
      ["_top_1", "_top_2", "_bottom_3"].map((piece) => pictureOf(Place.SNOW, piece)),
    );
  });

  test("what the line has lost of a place comes once it is back", async () => {
    const fight = await battle();
    fight.step(0.2);
    const lost = vi
      .spyOn(fight.stage.assets, "load")
      .mockImplementation((_bundle, _path, done) => done(new Error("lost")));
    BMapMgr.instance.MoveMapHelper.ChangMap_secneMapId(Place.CAVE);
    fight.step(0.2);
    for (const complaint of [/can't be loaded: lost/, /地图背景图资源加载失败/]) expectComplaint(complaint);
    lost.mockRestore();
    // Nothing asks for the cave again here; the time alone has to bring the repeated attempt.
    fight.step(3.2);
    expect(scrolling().GetChild("map_1_top_1")?.spriteFrame?.path).toEqual(pictureOf(Place.CAVE));
  });

  test("also come when the line had lost their prefabs at the login", async () => {
    const fight = await battle();
    const lost = vi
      .spyOn(vemo.res, "load")
      .mockImplementation((...request: unknown[]) => (request.at(-1) as (error: Error) => void)(new Error("lost")));
    // Also drops the scrolling helper, so the access below builds a new one while the loader still
    // fails.
    BMapMgr.instance.Dispose();
    BattleMapManager.instance.background = undefined;
    await BattleMapManager.instance.SetupAsync(BattleManager.instance.layer_map);
    BMapMgr.instance.MoveMapHelper.ChangMap_secneMapId(Place.CAVE);
    for (const complaint of [/错误日志\]:lost/, /地图名为.*资源加载失败/]) expectComplaint(complaint);
    lost.mockRestore();
    fight.step(3.2);
    expect([still().node.isValid, scrolling().nod.active]).toEqual([true, true]);
  });

  test("the tiles leave no hole before a camera that travels", async () => {
    await battle();
    const helper = BMapMgr.instance.MoveMapHelper;
    for (let x = 0; x < 20_000; x += 70) {
      helper.leapFrog(x);
      const [left, right] = [scrolling().map_1.x, scrolling().map_2.x].sort((a, b) => a - b) as [number, number];
      // The tiles' centres stay 2880 apart and each reaches 1440 to either side; 360 is half the
      // design width. With tiles at 0 and 2880 and the camera at 1400, the ground runs from -1440
      // to 4320 and the view from 1040 to 1760.
      expect([right - left, left - 1440 < x - 360, right + 1440 > x + 360]).toEqual([2880, true, true]);
    }
  });
});

test("the map camera's height is the table's on any screen, and the unit camera's follows the screen", async () => {
  // Must precede the battle, which sets its cameras up for this screen. 1600 / 1280 gives the
  // factor 1.25 expected below.
  view.setDesignSize(720, 1600);
  onTestFinished(() => view.setDesignSize(720, 1280));
  await battle();
  const cameras = [BCameraMgr.instance.GetSoliderCamera(), BCameraMgr.instance.GetMapCamera()];
  const [units = 0, map = 0] = sceneMap(Place.MEADOW).cameraOrthoheight;
  expect(cameras.map((camera) => camera?.Camera.orthoHeight)).toEqual([units * 1.25, map]);
});

test("positions start over beyond their list, and are 0 where there is none", async () => {
  await battle();
  const { x, y } = sceneMap(Place.MEADOW).aPartnerPosition[0]!.posArr[2]!;
  const position = (indexAtTeam: number) =>
    BMapMgr.instance.GetBattlePos(Place.MEADOW, 7, BattlePosType.Apartner, { indexAtTeam });
  expectComplaint(/GetBattlePos index error :7/);
  // Index 7 comes round to entry 2 of the first list. There is no list for team place 9, which
  // gives zeros.
  expect([position(0), position(9)]).toEqual([
    { x, y, z: 0 },
    { x: 0, y: 0, z: 0 },
  ]);
});

test("a time limit runs on battle time, restarts only when forced, and ends with its map", async () => {
  const story: unknown[] = [];
  class Timed extends BaseMap {
    constructor() {
      super(MapEnum.Thief);
    }
    protected override OnTimeUpdate(remaining: number, total: number): void {
      story.push(`${Math.round(remaining)}/${total}`);
    }
    protected override OnTimeout(): void {
      story.push(this._TimeLimitTimeOver);
    }
  }
  plugForTest(mapClasses, { Thief: Timed });
  const fight = await battle({ speed: 2 });
  BMapMgr.instance.ChangeMapEnum(MapEnum.Thief);
  const map = BMapMgr.instance.currentMap as Timed;
  map.TryStartTimeLimitCooldown(true, 3);
  // Not forced, so it leaves the running limit of 3 alone; otherwise the totals below would read
  // 30.
  map.TryStartTimeLimitCooldown(false, 30);
  // At double speed 1.6 seconds are 3.2 of battle time, just past the limit of 3. `splice` also
  // empties the story for the second half.
  fight.step(1.6);
  expect(story.splice(0)).toEqual(["2/3", "1/3", "0/3", true]);
  for (const end of [
    () => vemo.message.dispatchEvent(BattleEvent.BattleTimeLimitCancel),
    () => fight.changeMap(MapEnum.HANGUP),
  ]) {
    map.TryStartTimeLimitCooldown(true, 1);
    end();
    // This is 2 seconds of battle time, enough for a limit of 1 to run out had it not been ended.
    // Leaving the map is worth its own case, because maps that aren't current still get their
    // frames.
    fight.step(1);
  }
  expect(story).toEqual([]);
});

test.each([
  [GameEvent.ArenaChallenge, []],
  [GameEvent.LadderArenaChallenge, ["isLadderArena"]],
  [GameEvent.HomeSlaveChallenge, ["isHomeSlave"]],
  [GameEvent.HomeParkChallenge, ["isHomePark"]],
  [GameEvent.HomeFarmChallenge, ["isHomeFarm"]],
])("%s leads to the fight between players", async (event: string, flags) => {
  const fight = await battle();
  onTestFinished(lendTrial(MapEnum.PVP, { sceneMapId: Place.ARENA, heroes: () => [], waves: [] }));
  const [result, start] = [hear(BattleEvent.OnRecivePvpResult), hear(GameEvent.StarBattleVideo)];
  const answer = { win: true };
  vemo.message.dispatchEvent(event, answer);
  // Collects whatever `is` fields are set on the map, so a flag raised by mistake shows up as well
  // as a missing one.
  const raised = Object.keys(fight.map).filter((name) => name.startsWith("is") && Reflect.get(fight.map, name));
  expect([fight.map.type, fight.map.PVPData.ChallengeResult, raised]).toEqual([MapEnum.PVP, answer, flags]);

  const video = { battleId: 1n };
  // The empty video comes first and must not start a replay, hence a single start for two
  // messages.
  for (const sent of [undefined, video]) vemo.message.dispatchEvent(GameEvent.OnReceiveBattleVideo, sent);
  expect([result.mock.calls.length, start.mock.calls.length, BBattleMgr.instance.GetBattleVideo]).toEqual([
    1,
    1,
    video,
  ]);
});
