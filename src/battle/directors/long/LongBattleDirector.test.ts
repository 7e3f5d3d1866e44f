/*
 * Plays the long battle's director against a test server and checks how each ending leads into the
 * next battle. The road helper puts a player at one tollgate, starts the battle and hands back
 * live lists of starts, results and wave claims, which the tests read as they grow. Its sweep
 * strikes the monsters down until a condition holds, so each test decides how far a battle gets.
 * Other tests raise the game's own events and look at the fighting hero, or break a battle off at
 * awkward moments and wait for anything left over from it.
 */
import { afterEach, expect, test, vi } from "vitest";
import { ErrorCode, VETERAN } from "../../../../sandbox/server/index.ts";
import { LONG_ROAD } from "../../../../sandbox/tables/world/battle/longRoad.ts";
import { expectComplaint, idleGame } from "../../../../sandbox/testkit/idleGame.ts";
import { leftByLogout } from "../../../../sandbox/testkit/leftByLogout.ts";
import { complaints } from "../../../../sandbox/testkit/noComplaints.ts";
import { playLong } from "../../../../sandbox/tour/longBattle.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../../config/enums.ts";
import { AppearanceEnum } from "../../../config/openEnums.ts";
import { Label } from "../../../engine/text/Label.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { vemo } from "../../../framework/vemo.ts";
import { AppearanceHelper } from "../../../game/common/looks/AppearanceHelper.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { BattleConvert } from "../../manager/BattleConvert.ts";
import { BattleManager } from "../../manager/BattleManager.ts";
import { BattleTimer } from "../../manager/BattleTimer.ts";
import { battleType, SoliderTeamType, VideoResult } from "../../manager/battleKinds.ts";
import { battleModels } from "../../manager/battleModels.ts";
import { GetMyVideo } from "../../manager/directorRecords.ts";
import { HookService } from "../../maps/HookService.ts";
import { BattleHudManager } from "../../view/hud/BattleHudManager.ts";
import { ProxyBattleFailed } from "../../view/panels/BattleFailedWindow.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { MapEnum } from "../../world/mapKinds.ts";
import { ProxyWorldMap } from "./WorldMapWindow.ts";

/**
 * The request that asks for a won tollgate; the tests below have the server refuse or delay it.
 */
const CLAIM = "10-3";
const raise = (event: string, data?: unknown): void => vemo.message.dispatchEvent(event, data);
/**
 * These are functions because one test runs through several battles, and a value kept from an
 * earlier one could be out of date.
 */
const manager = () => BattleManager.instance;
const units = () => manager().soliderMgr!;
const boss = () => units().monsters.elements.find(({ isBOSS }) => isBOSS);
const words = (name: string) => nodeNamed(name)?.getComponent(Label)?.string;

// The spies sit on shared services and models, so without this a mocked plan or look would reach
// the next test.
afterEach(() => void vi.restoreAllMocks());

/** Nothing kills this hero, and his side hurts nobody much. */
async function road(nth: number) {
  const game = await idleGame({ account: VETERAN, player: ({ idle }) => idle.standAt(LONG_ROAD[nth]!) });
  // With so much life and an attack of 1 the fight hardly moves by itself, so waves fall when
  // sweep says so.
  game.override({ [Property.LAST_HP]: 1e12, [Property.HP]: 1e12, [Property.LAST_ATK]: 1, [Property.ATK]: 1 });
  // Listening begins before playLong, or the first start could be missed by the wait below.
  const starts = game.heard(BattleEvent.Long_ActionStarted);
  const results = game.heard(BattleEvent.Long_BattleResultEvent);
  const waveClaims = vi.spyOn(HookService, "tollgateWaveReward").mock.calls;
  const director = playLong();
  await game.until(() => starts.length);
  /** Whoever comes falls at once. */
  const sweep = (done: () => unknown) =>
    game.until(() => {
      // The condition is asked before the blow, so that nothing more is struck once it holds. A
      // boss is found among the monsters too, which is why sweep(boss) stops before hurting him.
      if (!done()) units().TestInjure(SoliderTeamType.M);
      return done();
    });
  const loseToBoss = async (): Promise<void> => {
    await sweep(boss);
    // Shortens the running time limit instead of calling the director, so the loss takes the real
    // path through the time-out.
    BattleTimer.instance.GetCd("BATTLE_TIMELIMITCDNAME")!.remainTime = 0.1;
    await game.wait(1);
  };
  const playing = () => director.currentbattleVideo?.tollgate?.id;
  return Object.assign(game, { director, starts, results, waveClaims, sweep, loseToBoss, playing });
}

test("groups, boss and claim lead to the next tollgate, and to another map over the world map", async () => {
  const game = await road(0);
  vi.spyOn(battleModels.MissionModel, "isKillMonster").mockReturnValue(true);
  const kills = vi.spyOn(HookService, "tollgateCollect").mock.calls;
  const covers = game.heard(BattleEvent.Long_BlackScreen);
  const walks = vi.spyOn(ProxyWorldMap, "Open");
  // Taken before the boss comes, because his arrival pulls the hero back by a fixed distance.
  const place = units().SelfHero!.node.x;
  await game.sweep(() => words("MonGroupText") === "3/3");
  await game.sweep(boss);
  // Gives the pull back time to finish before the place is compared.
  await game.wait(1);
  expect(units().SelfHero!.node.x).toBe(place - BattleConst.WALL_LEFTBACK_DISTANCE);
  await game.sweep(() => BattleHudManager.instance.ground.box.nodes.length === 3);
  await game.until(() => game.starts.length === 2);
  expect([game.playing(), game.player.idle.tollgateId]).toEqual([LONG_ROAD[1], LONG_ROAD[1]]);
  // The groups were claimed once, as wave 0 at 100 percent. The boss goes through the tollgate's
  // own claim and adds no wave claim. No walk was opened, since the next tollgate is on the same
  // map.
  expect([game.waveClaims, kills[0]?.[0], walks.mock.calls]).toEqual([[[LONG_ROAD[0], 0, 100]], LONG_ROAD[0], []]);
  expect(covers).toContainEqual(expect.objectContaining({ tips: "正在前往漫漫长路 2" }));

  // The second boss leads to another map, so this time the world map opens first.
  await game.sweep(() => nodeNamed("WorldMapView/SpineNode"));
  await game.wait(2.5);
  const [hero, map] = [nodeNamed("WorldMapView/SpineNode")!, nodeNamed("WorldMapView/content")!];
  // The old tollgate is still the current one during the walk, because the next battle begins only
  // after the map has closed.
  expect([hero.x > 100, map.y, game.playing()]).toEqual([true, 570, LONG_ROAD[1]]);
  await game.until(() => game.starts.length === 3, 5);
  expect([game.playing(), game.results]).toEqual([LONG_ROAD[2], [VideoResult.Ateam, VideoResult.Ateam]]);
});

test("a boss lost by time ends in the loop, out of which he is challenged", async () => {
  const game = await road(3);
  const bosses = game.heard(BattleEvent.Boss_CommingEvent);
  // Outside the loop this call does nothing, and the battle goes on as it was.
  game.director.HandKillBoss();
  await game.loseToBoss();
  expect([words("MainView/TimeLimitText"), game.player.idle.loops]).toEqual(["超时", true]);
  // Three claims are the first wave and two waves of the loop; the lost boss claims none.
  await game.sweep(() => game.waveClaims.length === 3);
  // A looped wave begins again within the same battle, so there are two starts for three waves.
  // The second start carries the loop mark.
  expect([game.starts, bosses.length]).toEqual([[false, true], 1]);
  // This wave has been claimed.
  game.director.HandKillBoss();
  await game.until(boss, 5);
  expect([game.waveClaims.length, models.HookModel.hookInfoResult?.repeatIt]).toEqual([3, false]);
});

test("a lost wave claims its share; a refused tollgate is lost, and the first ones never loop", async () => {
  const game = await road(2);
  const deaths = game.heard(BattleEvent.BattleSoliderDeadEvent);
  // Two deaths before the hero's own, so that the lost wave has a share to claim.
  await game.sweep(() => deaths.length === 2);
  units().SelfHero!.ResetHp(1);
  units().TestInjure(SoliderTeamType.A);
  await game.until(() => game.starts.length === 2);
  // Three deaths, the hero's among them, in a wave of seven give 300 / 7 = 42.8, which is floored
  // to 42.
  expect(game.waveClaims).toEqual([[LONG_ROAD[2], 0, 42]]);

  complaints.allow(/错误码\[?1002|通关奖励错误/);
  // The boss falls, but the server refuses the claim, and the director then treats the tollgate as
  // lost to the boss.
  game.stage.server.faults.next(CLAIM, { status: ErrorCode.failed });
  await game.sweep(() => nodeNamed("TipsView"));
  expect(words("TipsView/titleLabel")).toBe("通关失败");
  await game.until(() => game.starts.length === 3);
  // A lost boss switches the loop on, yet the start still says false, because the director reads
  // the mark as off for the first tollgates.
  expect([game.playing(), game.starts.at(-1)]).toEqual([LONG_ROAD[2], false]);
});

test("every piece, the gender, the class and the skills show on the fighting hero at once", async () => {
  await road(0);
  const hero = units().SelfHero!;
  const { TbEquipHandbook, TbSoul, TbMount, TbArtifact, TbBack, TbFashion, TbFaction } = DataCache.tables;
  const looks = AppearanceHelper.getPlayerFigureInfo();
  // Gives out a copy each time. If the hero kept the very object that the test changes, a change
  // would show on him even when its event went unheard.
  vi.spyOn(AppearanceHelper, "getPlayerFigureInfo").mockImplementation(() => ({ ...looks }));
  const dressed = vi.spyOn(hero.heroSpineComp!, "onInitSpine").mock;
  for (const [event, piece, table] of [
    [GameEvent.EquipPutOnWeaponSuccess, "weaponId", TbEquipHandbook],
    [GameEvent.EquipPutOnHeadSuccess, "headId", TbEquipHandbook],
    [GameEvent.EquipPutOnFaceSuccess, "faceId", TbEquipHandbook],
    [GameEvent.SoulChange, "soulId", TbSoul],
    [GameEvent.MountRideChange, "mountId", TbMount],
    [GameEvent.ArtifactChange, "artifactId", TbArtifact],
    [GameEvent.BackChange, "backId", TbBack],
    [GameEvent.AppearanceWearSuccess, "fashionId", TbFashion],
  ] as const) {
    // Takes the first row that differs from what he wears, as putting on the same piece would
    // prove nothing.
    const { id } = table.getDataList().find((row) => row.id !== looks[piece])!;
    looks[piece] = id;
    // The fashion event carries the kind of appearance that changed, while the others carry the id
    // of the piece.
    raise(event, piece === "fashionId" ? AppearanceEnum.FASHION : id);
    expect(dressed.lastCall?.[0], event).toMatchObject({ [piece]: id });
  }

  // Switches between 1 and 2, so the test works for either gender of the account.
  const gender = hero.baseProp.gender === 1 ? 2 : 1;
  vi.spyOn(models.LoginModel, "gender", "get").mockReturnValue(gender);
  raise(GameEvent.BaseInfoPanelUpdateGender, gender);
  expect(dressed.lastCall?.[2]).toBe(gender);

  const next = TbFaction.getDataList().find(({ id }) => id !== looks.factionId)!;
  looks.factionId = next.id;
  raise(GameEvent.FactionIdUpdateAfter, next.id);
  // A new class must replace the unit's config row as well as the class in his figure.
  expect([hero.baseProp.config, hero.baseProp.soliderFigure?.factionId]).toEqual([next, next.id]);

  // Read before the spy is set, since the loop below hands out parts of this real list.
  const skills = BattleConvert.GetMyActiveSkill();
  const plan = vi.spyOn(BattleConvert, "GetMyActiveSkill");
  const rebuilds = vi.spyOn(hero, "RefreshSkillMap").mock.calls;
  for (const [index, event] of [GameEvent.SkillCurrPlanChangeAfter, GameEvent.FactionSkillOpenAfter].entries()) {
    // The first event finds one skill and the second finds two, so each must have read the plan
    // again and rebuilt the skill map exactly once.
    plan.mockReturnValue(skills.slice(0, index + 1));
    raise(event);
    expect([hero.baseProp.activeSkills?.length, rebuilds.length]).toEqual([index + 1, index + 1]);
  }
});

test("what the player changes shows on the fighting hero, but partners stay for the boss and nothing follows the decision", async () => {
  const game = await road(0);
  const hero = units().SelfHero!;
  const hud = BattleHudManager.instance;
  const { TbEquipHandbook, TbMagicNetBall } = DataCache.tables;
  const looks = {
    ...AppearanceHelper.getPlayerFigureInfo(),
    headId: TbEquipHandbook.getDataList()[1]!.id,
    magicNetId: TbMagicNetBall.getDataList().at(-1)!.id,
  };
  vi.spyOn(AppearanceHelper, "getPlayerFigureInfo").mockImplementation(() => ({ ...looks }));
  const [nets, walls] = [vi.spyOn(hud, "TryAddMagicNet"), vi.spyOn(hud, "TryUpdateWall")];
  // This time the events carry no data, so the new figure has to come from AppearanceHelper.
  raise(GameEvent.EquipPutOnHeadSuccess);
  raise(GameEvent.MagicNetBallChange);
  expect(hero.baseProp.soliderFigure).toMatchObject({ headId: looks.headId, magicNetId: looks.magicNetId });
  // The same event as for fashion, but this kind must reach the wall.
  raise(GameEvent.AppearanceWearSuccess, AppearanceEnum.FOUNDATION);
  raise(BattleEvent.SoliderAutoSkillEvent, false);
  expect([nets.mock.calls.length, walls.mock.calls.length, hero.AutoSkill]).toEqual([1, 1, false]);

  const { planPartners = [] } = battleModels.PartnerModel.currPlanInfoResult;
  // The getter returns this one object, so emptying its list further down changes the plan without
  // another mock.
  const plan = { planPartners: planPartners.slice(0, 1) };
  vi.spyOn(battleModels.PartnerModel, "currPlanInfoResult", "get").mockReturnValue(plan);
  raise(GameEvent.PartnerCurrPlanChange);
  await game.wait(0.5);
  // Attack changes only after the new partner stands there, and both he and the hero must take
  // over the 7.
  game.override({ [Property.LAST_HP]: 1e12, [Property.LAST_ATK]: 7 });
  expect([hero, ...units().SelfPartner].map(({ atk, isReadyGo }) => [atk, isReadyGo])).toEqual([
    [7, true],
    [7, true],
  ]);

  const partner = units().SelfPartner[0]!;
  const weak = partner.partner_damageFactor!;
  // The level is changed in the model itself, because the event names only the partner's uid.
  Object.assign(battleModels.PartnerModel.getPartnerItemDataById(partner.uid)!, { level: 99 });
  raise(GameEvent.PartnerStrengthenOnSuccess, { uid: partner.uid });
  expect(partner.partner_damageFactor).toBeGreaterThan(weak);

  await game.sweep(boss);
  // An empty plan would remove the partner in a wave, but he must stay while the boss is being
  // fought.
  plan.planPartners = [];
  raise(GameEvent.PartnerCurrPlanChange);
  const victories = game.heard(BattleEvent.Long_BattleWinUIEvent);
  await game.sweep(() => victories.length);
  // Raised after the victory is decided, so the count of magic net calls must remain at 1.
  raise(GameEvent.MagicNetBallChange);
  expect([units().SelfPartner.length, nets.mock.calls.length]).toEqual([1, 1]);
});

test("it may be paused, stopped and given a new record at any time, and nothing of the old battle goes on", async () => {
  const game = await road(1);
  complaints.allow(/已有战斗结果/);
  const play = () => manager().play(battleType.LONG, GetMyVideo(battleType.LONG));
  const leave = async (): Promise<void> => {
    // Pausing first takes the battle through both paths that cancel its timers.
    manager().pause();
    manager().stop();
    await game.until(() => BMapMgr.instance.IsMap(MapEnum.HANGUP));
    const before = game.starts.length;
    // Long enough for a forgotten timer or callback to show itself as a new start, a result or an
    // open map.
    await game.wait(4);
    expect([game.starts.length, game.results, ProxyWorldMap.IsOpened()]).toEqual([before, [], false]);
    expect(VTimer.instance.HasTimer("LONGBATTLE_COLLKILL_TIMER")).toBe(false);
  };
  await game.sweep(boss);
  // Starts a new record in the middle of the boss fight, without a stop before it.
  play();
  await game.until(() => game.starts.length === 2);
  await game.loseToBoss();
  // Leaves while the lost battle is still being shown, before its callback can play the tollgate
  // again.
  await leave();
  ProxyBattleFailed.Close();
  play();
  // Leaves straight after play, while the battle is still being prepared.
  await leave();
  play();
  await game.sweep(() => nodeNamed("WorldMapView"));
  // Leaves with the world map open; closing it must not count as the end of the walk.
  await leave();

  // The answer comes after the stop.
  const claims = vi.spyOn(HookService, "tollgateReward").mock.calls;
  game.stage.server.faults.next(CLAIM, { delay: 1000 });
  play();
  await game.sweep(() => claims.length);
  await leave();
  // The late answer still moves the player on to the next tollgate, though the stopped battle
  // starts nothing more.
  expect(models.HookModel.getHookTollgateId()).toBe(LONG_ROAD[3]);

  play();
  await game.sweep(boss);
  expect([await leftByLogout(game), game.results]).toEqual([[], []]);
});

test("a tollgate of several waves never starts", async () => {
  const game = await idleGame();
  for (const line of [/波次数据长度\[3\]异常/, /战斗错误/]) expectComplaint(line);
  playLong();
  await game.until(() => nodeNamed("TipsView"));
  // This is the text that tryStartWave returns, shown to the player as the reason why the battle
  // did not start.
  expect(words("TipsView/contentLabel")).toBe("无该波次数据");
});

test("a walk to a round without a place closes at once", async () => {
  const game = await idleGame();
  const closed = vi.fn();
  // Makes sure that the director would want a walk for this step, so the empty map below is a case
  // that can come up.
  expect(models.WorldMapModel.checkTollgate(LONG_ROAD[0], 101)).toBe(true);
  ProxyWorldMap.Open(null, closed);
  // The callback must come even without a walk, because the director waits for it before going on.
  await game.until(() => closed.mock.calls.length, 1);
});
