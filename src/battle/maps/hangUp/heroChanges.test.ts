/*
 * Plays the idle battle in a sandbox game and checks that what the player changes elsewhere
 * reaches the hero and his partners on the field. Most tests first bring the game to a certain
 * state, then change model data or mock it, raise the game's event where one is needed, and look
 * at the units or at spied calls. Waiting goes through the game's until and wait, so the order of
 * steps matters: a listener or spy has to stand before the change whose effect it records.
 */
import { afterEach, expect, test, vi } from "vitest";
import { VETERAN } from "../../../../sandbox/server/index.ts";
import { Partner, Skill } from "../../../../sandbox/tables/world/battle/ids.ts";
import { expectComplaint, idleGame } from "../../../../sandbox/testkit/idleGame.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { BattlePropertyType } from "../../../config/enums.ts";
import { AppearanceEnum } from "../../../config/openEnums.ts";
import { seen } from "../../../engine/testing.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { AppearanceHelper } from "../../../game/common/looks/AppearanceHelper.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { HangUpState } from "../../manager/battleKinds.ts";
import { battleModels } from "../../manager/battleModels.ts";
import { BattleCalHelper } from "../../rules/BattleCalHelper.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";

const raise = (event: string, data?: unknown): void => vemo.message.dispatchEvent(event, data);

// The spies sit on helpers and models that all tests share, so one left in place would feed its
// made-up data to the next test.
afterEach(() => void vi.restoreAllMocks());

/**
 * Waits for the battle state, so that a change meets a wave that is already being fought.
 */
async function fighting() {
  const game = await idleGame();
  await game.until(() => game.state === HangUpState.Battle);
  return game;
}

test("each piece that the player puts on shows on the fighting hero at once", async () => {
  const { hero } = await fighting();
  const { TbMount, TbArtifact, TbBack, TbSoul, TbFashion, TbEquipHandbook } = DataCache.tables;
  const firstOf = (table: { getDataList(): readonly { id: number }[] }): number => table.getDataList()[0]!.id;
  const looks = AppearanceHelper.getPlayerFigureInfo();
  // Each call gets a copy. If the hero's figure were the looks object itself, an edit below would
  // change him too, and putOn would find nothing new.
  vi.spyOn(AppearanceHelper, "getPlayerFigureInfo").mockImplementation(() => ({ ...looks }));
  const dressed = vi.spyOn(hero.heroSpineComp!, "onInitSpine");
  // Weapon, head and face take different rows of the same table, so that an id put in the wrong
  // place would be noticed.
  const pieces = [
    [GameEvent.EquipPutOnWeaponSuccess, "weaponId", firstOf(TbEquipHandbook)],
    [GameEvent.EquipPutOnHeadSuccess, "headId", TbEquipHandbook.getDataList()[1]!.id],
    [GameEvent.EquipPutOnFaceSuccess, "faceId", TbEquipHandbook.getDataList()[2]!.id],
    [GameEvent.SoulChange, "soulId", firstOf(TbSoul)],
    [GameEvent.MountRideChange, "mountId", firstOf(TbMount)],
    [GameEvent.ArtifactChange, "artifactId", firstOf(TbArtifact)],
    [GameEvent.BackChange, "backId", firstOf(TbBack)],
  ] as const;
  for (const [event, piece, id] of pieces) {
    // Needed for the first four events, whose listeners read the looks and ignore the payload. The
    // mount, artifact and back listeners take the id from the event instead.
    looks[piece] = id;
    raise(event, id);
    // The event's name is the message of a failure, which tells the turn of the loop.
    expect(dressed.mock.lastCall?.[0], event).toMatchObject({ [piece]: id });
  }
  // The artifact decides the bullets, and the back piece put on after it refreshes them once more
  // without changing that.
  expect(hero.bulletAssetConfig).toBe(TbArtifact.get(looks.artifactId)!.atkbulletAssets);

  dressed.mockClear();
  // The new fashion already waits in the looks, but neither of the next two events may bring it
  // onto the hero.
  looks.fashionId = firstOf(TbFashion);
  expectComplaint(/坐骑更新失败/);
  // He rides this mount already, so putOn answers false and the listener complains and returns
  // before it redraws him.
  raise(GameEvent.MountRideChange, looks.mountId);
  // An avatar frame isn't drawn on the field, so this kind is skipped.
  raise(GameEvent.AppearanceWearSuccess, AppearanceEnum.AVATAR_FRAME);
  expect(dressed).not.toHaveBeenCalled();
  raise(GameEvent.AppearanceWearSuccess, AppearanceEnum.FASHION);
  expect(dressed.mock.lastCall?.[0]).toMatchObject({ fashionId: looks.fashionId });
});

test("a soul shows on him also when the answer to its choice was lost with the connection", async () => {
  const game = await idleGame({ account: VETERAN });
  const { SoulModel } = models;
  const before = SoulModel.getShowCfgId();
  // It must differ from the soul shown now, or the wait below would end at once and prove nothing.
  const other = SoulModel.wornSouls.find(({ cfgId }) => cfgId !== before)!;
  const dressed = vi.spyOn(game.hero.heroSpineComp!, "onInitSpine");
  // Loses the next answer to this command, so the choice has to come through by another way than
  // its own reply.
  game.stage.server.faults.next("18-10", { lost: true });
  SoulModel.onSoulShowReq(other.id);
  await game.until(() => SoulModel.getShowCfgId() === other.cfgId, 10);
  expect(dressed.mock.lastCall?.[0]).toMatchObject({ soulId: other.cfgId });
});

test("a new class, new skills and new properties count in the running wave", async () => {
  const game = await fighting();
  const { hero } = game;
  // The second class of the table. It has to be another than the hero's present one, because
  // changeClass skips an equal id.
  const next = DataCache.tables.TbFaction.getDataList()[1]!;
  const cfg = DataCache.tables.TbGenralSkill.get(Skill.PANCAKE)!;
  const { FactionModel, SkillModel } = battleModels;
  vi.spyOn(FactionModel, "getFactionId").mockReturnValue(next.id);
  vi.spyOn(AppearanceHelper, "getFactionId").mockReturnValue(next.id);
  // The plan holds a single made-up id, and the mock below answers any id with the same card, so
  // the hero ends up with just this skill.
  vi.spyOn(SkillModel, "currPlanInfoResult", "get").mockReturnValue({ planSkills: [1n] });
  vi.spyOn(SkillModel, "getSkillItemDataById").mockReturnValue({ cfg, level: 1, effectValue: 1 });
  raise(GameEvent.FactionIdUpdateAfter, next.id);
  expect([hero.baseProp.config, hero.baseProp.soliderFigure?.factionId]).toEqual([next, next.id]);
  // A cooldown entry under the skill's effect id shows that the new skill has entered his skill
  // map.
  expect(hero.skillCd(cfg.skillEffectId)).toBeDefined();

  // So much attack that a single hit kills. The first monster seen with less than full HP must
  // therefore stand at exactly 0.
  game.override({ [BattlePropertyType.LAST_ATK]: 1e9 });
  const monsters = BSoliderMgr.instance.SoliderMonsterDic;
  await game.until(() => monsters.elements.some(({ hp, maxHp }) => hp < maxHp));
  expect(monsters.elements.find(({ hp, maxHp }) => hp < maxHp)?.hp).toBe(0);
});

test("a skill that has risen a level hits harder from the next wave on", async () => {
  const game = await idleGame({ account: VETERAN });
  const { SkillModel } = battleModels;
  const card = SkillModel.getSkillItemDataById(SkillModel.currPlanInfoResult.planSkills![0]!)!;
  const hits = vi.spyOn(BattleCalHelper, "CalDamage");
  // No event is raised for the new level. The wait ends with the first hit whose fourth argument,
  // the factor, equals the card's present effectValue.
  Object.assign(card, { level: card.level + 10 });
  await game.until(() => hits.mock.calls.some(([, , , factor]) => factor === card.effectValue));
});

test("with the switch off he casts nothing, also in the next wave, and with it on again at once", async () => {
  const game = await idleGame({ account: VETERAN });
  // Keeps him alive through the waves, so that the silence below comes from the switch and not
  // from his death.
  game.override({ [BattlePropertyType.LAST_HP]: 1e12, [BattlePropertyType.LAST_DEF]: 1e9 });
  // A plain assignment, yet the hero has it at once, as the next line checks. It is no mock, so
  // the clean-up after each test doesn't undo it; the test turns it on again itself.
  BattleConst.LONGBATTLE_AUTOSKILL = false;
  expect(game.hero.AutoSkill).toBe(false);
  const casts = game.heard(BattleEvent.SoliderSkillInFullCdEvent);
  await game.until(() => game.progress.WaveInd === 2 && game.state === HangUpState.Battle);
  // Gives him time in the second wave in which he would cast if the switch were lost with the
  // change of wave.
  await game.wait(4);
  expect(casts).toEqual([]);
  BattleConst.LONGBATTLE_AUTOSKILL = true;
  await game.until(() => casts.length > 0, 1);
});

test("after a lost wave the bar shows what still cools down, and at the boss the plan's delays begin anew", async () => {
  const game = await idleGame({ account: VETERAN });
  // He can't fall by himself, so the wave is lost just when the test sets his HP to 0.
  game.override({ [BattlePropertyType.LAST_HP]: 1e12, [BattlePropertyType.LAST_DEF]: 1e9 });
  // Gives each of the six places of the plan a delay of 3.
  models.SkillSettingModel.setData(battleModels.SkillModel.currPlan, new Array(6).fill(3));
  const casts = game.heard(BattleEvent.SoliderSkillInFullCdEvent);
  // Some skills must have been cast before the defeat, or none would be cooling down after it.
  await game.until(() => casts.length > 2);
  game.hero.hp = 0;
  await game.until(() => game.state === HangUpState.Fail);
  await game.until(() => game.state === HangUpState.Battle);
  const cooling = game.hero.baseProp.activeSkills.map(({ id }) => game.hero.skillCd(id) !== undefined);
  expect(cooling).toContain(true);
  // The mask has to be seen on exactly those slots whose skill still cools down, neither more nor
  // fewer.
  expect(cooling.map((_, slot) => seen(`BattleSkillItem${slot}/CdMask`) !== undefined)).toEqual(cooling);

  game.map.ToBoss();
  await game.until(() => game.state === HangUpState.Battle);
  const [before, start] = [casts.length, game.seconds];
  await game.until(() => casts.length > before);
  // The delay is 3, but the start is read only once the wait has noticed the battle, so a little
  // less is allowed.
  expect(game.seconds - start).toBeGreaterThan(2.9);
});

test("partners come with their plan, grow with their level and their hero, and go with an empty plan", async () => {
  const game = await fighting();
  const partners = BSoliderMgr.instance.ATeamSoliderPartnerDic;
  // The first place is empty, as the mock knows no card for 0n. The owl stands in the second,
  // which is why its position is read from posArr[1].
  const plan = { planPartners: [0n, 7n] };
  const card = { id: 7n, cfg: DataCache.tables.TbPartner.get(Partner.OWL), level: 1 };
  const { PartnerModel } = battleModels;
  vi.spyOn(PartnerModel, "currPlanInfoResult", "get").mockReturnValue(plan);
  vi.spyOn(PartnerModel, "getPartnerItemDataById").mockImplementation((id) => (id === card.id ? card : undefined));
  // The plan changes while the party walks, so the partner has to join outside a fight.
  await game.until(() => game.state === HangUpState.Move);
  raise(GameEvent.PartnerCurrPlanChange);
  await game.until(() => partners.size === 1, 1);
  const owl = partners.elements[0]!;
  const slot = game.progress.GetMapInfo()!.aPartnerPosition[0]!.posArr[1]!;
  expect([owl.node.x, owl.isAutoAttack]).toEqual([game.progress.targetPos + slot.x, true]);

  const weak = owl.partner_damageFactor!;
  card.level = 20;
  // The list names the owl's uid. The listener copies level 20 from the fresh record into the
  // unit's own before it recalculates, so the damage factor rises.
  raise(GameEvent.PartnerStrengthenOnSuccess, { uidList: [card.id] });
  expect(owl.partner_damageFactor).toBeGreaterThan(weak);
  // Only the hero's attack is overridden, and the owl shows the same 1234, since partners fight
  // with his attributes.
  game.override({ [BattlePropertyType.LAST_ATK]: 1234 });
  expect(owl.atk).toBe(1234);

  // It walks along to the next wave.
  await game.until(() => game.progress.WaveInd === 3 && game.state === HangUpState.Battle);
  expect(owl.node.x).toBe(game.progress.targetPos + slot.x);

  // The mock hands out this same object each time, so the next reading finds the empty plan. The
  // check follows without a wait: the partner has to be gone as soon as the event is raised.
  plan.planPartners = [];
  raise(GameEvent.PartnerCurrPlanChange);
  expect(partners.size).toBe(0);
});
