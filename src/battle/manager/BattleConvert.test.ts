/*
 * Checks the records that `BattleConvert` makes of heroes, partners, monsters and recorded
 * battles. Each test replaces just the model members it cares about, asks for a record and
 * compares ids, levels, order and teams with the world tables. The login model set before each
 * test supplies the own hero's uid, level 40 and base attributes, which come back in many
 * expectations.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { HeroClass, Monster, Partner, Passive, Skill } from "../../../sandbox/tables/world/battle/ids.ts";
import "../../../sandbox/testkit/features.ts";
import { startFramework } from "../../../sandbox/testkit/framework.ts";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { useWorldTables } from "../../../sandbox/testkit/tables.ts";
import { DataCache } from "../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { Dictionary } from "../../framework/collections/Dictionary.ts";
import type { ModelName } from "../../framework/models/modelNames.ts";
import { modelForTest } from "../../framework/slots/testing.ts";
import { BattleVideo } from "../../net/messages/battle.ts";
import { BattleConst } from "./BattleConst.ts";
import { BattleConvert } from "./BattleConvert.ts";
import { battleType, SoliderTeamType, SoliderType } from "./battleKinds.ts";
import { type BattleModels, battleModels } from "./battleModels.ts";

const { A, B, M } = SoliderTeamType;
const UID = 7_000_000_001n;
const basicPropertyMap = new Map([[Property.HP, 900n]]);
const pairs = (entries: readonly { id: number; level: number }[]) => entries.map(({ id, level }) => [id, level]);

beforeEach(async () => {
  startFramework();
  await useWorldTables();
  modelForTest("LoginModel", { id: UID, userName: "Mo", playerLevel: 40, gender: 1, basicPropertyMap });
});

/**
 * Lays the given members over the model's entry in `battleModels`, so whatever a test doesn't name
 * keeps its default.
 */
function own(models: { [Name in keyof BattleModels]?: Partial<BattleModels[Name]> }): void {
  for (const [name, model] of Object.entries(models)) {
    modelForTest(name as ModelName, { ...battleModels[name as keyof BattleModels], ...model });
  }
}

/**
 * Takes pairs and not a map so that a test can set the same key twice: `ECHO` at 1 and then at 5
 * is held once, at 5.
 */
function levels(...entries: [Passive, number][]): Dictionary<number, number> {
  const dictionary = new Dictionary<number, number>();
  for (const [id, level] of entries) dictionary.Set(id, level);
  return dictionary;
}

describe("the own hero", () => {
  test("has the passives of all eight sources, in their order and at their levels", () => {
    const { TbActiveSkill } = DataCache.tables;
    own({
      ArtifactModel: { getCurUseSkill: () => 1, getPassiveSkillList: () => [Passive.THORNS], getArtifactStar: () => 3 },
      HalidomModel: { getPassiveSkillDic: () => levels([Passive.ECHO, 1], [Passive.GRUDGE, 4], [Passive.ECHO, 5]) },
      MountModel: { getCurUseSkill: () => 1, getPassiveSkillList: () => [Passive.UPPERCUT, 987_654] },
      MagicNetModel: {
        // The net in use is 2 and the star equals the id asked for, so `DRILL` at level 2 proves
        // that the star of the net in use was read.
        getCurUseSkill: () => 2,
        getPassiveSkillList: () => [Passive.DRILL],
        getSeniorMagicNetInfo: (id) => ({ star: id }),
      },
      PartnerModel: { getPassiveSkillDic: () => levels([Passive.PRICKLY, 7]) },
      SkillModel: { getPlayerAllPassiveIdList: () => [Passive.BURNS, 0, Passive.BURNS] },
      FactionModel: {
        factionSkillIsOpen: false,
        // A faction passive brings no level of its own here; it takes the player's, 40.
        getPassiveSkillList: () => [Passive.STUBBORN],
        getPlayerFactionSkill: () => TbActiveSkill.get(Skill.COLD_DEW),
      },
    });
    // The id 987654 has no row in the tables. It costs a complaint and is left out, while
    // `UPPERCUT` from the same list stays.
    expectComplaint(/获取到错误的 坐骑被动 id:987654/);
    const hero = BattleConvert.GetMyPlayerSoliderData(battleType.COPY1);
    // The 0 among the skill passives is dropped, but the repeated `BURNS` stays twice: only the
    // dictionaries merge equal ids. `CHILLS` at the end is in none of the lists above; the faction
    // skill is the eighth source.
    expect(pairs(hero.passiveSkills)).toEqual([
      [Passive.THORNS, 3],
      [Passive.GRUDGE, 4],
      [Passive.ECHO, 5],
      [Passive.UPPERCUT, 0],
      [Passive.DRILL, 2],
      [Passive.PRICKLY, 7],
      [Passive.BURNS, 1],
      [Passive.BURNS, 1],
      [Passive.STUBBORN, 40],
      [Passive.CHILLS, 40],
    ]);
    // `COLD_DEW` is given, yet it isn't among the skills to cast while `factionSkillIsOpen` is
    // false.
    expect(hero.activeSkills).toEqual([]);
  });

  test("casts the class skill first and the plan's without gaps, while partners keep their slots", () => {
    const { TbGenralSkill, TbPartner } = DataCache.tables;
    const cards = TbGenralSkill.getDataList();
    own({
      SkillModel: {
        currPlan: 2,
        currPlanInfoResult: { planSkills: [0n, 1n, 0n, 0n, 2n] },
        // An empty slot of the plan is `0n`, for which there is no item. The ids 1 and 2 double as
        // indexes into `cards`.
        getSkillItemDataById: (id) => (id ? { cfg: cards[Number(id)], level: 6, effectValue: 123 } : undefined),
      },
      SkillSettingModel: { getCurrDelayData: (plan) => [plan, 0, 0, 0, 0, 0] },
      PartnerModel: {
        currPlanInfoResult: { planPartners: [UID + 1n, 0n, 0n, UID + 2n, 0n] },
        getPartnerItemDataById: (id) => (id ? { id, cfg: TbPartner.get(Partner.FOX), level: 9 } : undefined),
      },
    });
    // Turned off so that the two battle kinds below can differ: the idle battle follows the
    // switch, the world boss doesn't.
    BattleConst.LONGBATTLE_AUTOSKILL = false;
    const hero = BattleConvert.GetMyPlayerSoliderData(battleType.HANG_UP);
    expect(hero).toMatchObject({ uid: UID, userName: "Mo", id: HeroClass.EXPLORER, team: A, isAutoActiveSkill: false });
    // The plan holds skills in slots 1 and 4, which close up behind the class skill. The class
    // skill has the player's level 40, the others the 6 of their items.
    expect(pairs(hero.activeSkills)).toEqual([
      [hero.config.activeSkills[0], 40],
      [cards[1]!.skillEffectId, 6],
      [cards[2]!.skillEffectId, 6],
    ]);
    // `effectValue` arrives as `hurtfactor`. The first delay is 2 because the stub returns the
    // plan's number there, so the delays are those of the current plan.
    expect([hero.activeSkills[1]!.hurtfactor, hero.activeSkillDelays?.[0]]).toEqual([123, 2]);
    // Partners in slots 0 and 3 keep those numbers as `fieldIndex`; the empty slots between them
    // don't close up.
    expect(hero.partners).toMatchObject([
      { uid: UID + 1n, fieldIndex: 0, level: 9, propertyMap: basicPropertyMap },
      { uid: UID + 2n, fieldIndex: 3 },
    ]);
    // A set tells maps apart by identity. The login map, the hero's and those of two partners make
    // 4, so no unit shares its attributes with another or with the model.
    expect(new Set([basicPropertyMap, ...[hero, ...hero.partners].map((unit) => unit.propertyMap)]).size).toBe(4);

    const againstWorldBoss = BattleConvert.GetMyPlayerSoliderData(battleType.MULTI_BOSS);
    expect(againstWorldBoss).toMatchObject({ partners: [], activeSkillDelays: undefined, isAutoActiveSkill: true });
  });

  // A class id of 0 is complained about, but the record is still complete: it falls back to
  // `EXPLORER`, with a model path that can be loaded.
  test("is of the first class while its class hasn't come", () => {
    own({ FactionModel: { getFactionId: () => 0 } });
    expectComplaint(/错误的职业id 0/);
    const { id, modelConfig } = BattleConvert.GetMyPlayerSoliderData(battleType.HANG_UP);
    expect([id, modelConfig.assetPath]).toEqual([HeroClass.EXPLORER, expect.stringMatching(/\w/)]);
  });
});

test("a monster's attributes are its set, then the wave's values, then its own", () => {
  // HP is here to win over the monster's set and comes out as 77. The distance of 1 is here to
  // lose: the monster's own 320 replaces it. Plain numbers go in, bigints come out.
  const ofWave = new Map([
    [Property.HP, 77],
    [Property.ATK_DISTANCE, 1],
  ]);
  const { propertyMap, team } = BattleConvert.GetMonsterData(Monster.PARASOL_KING, 101, ofWave)!;
  const values = [Property.ATK_NUM, Property.HP, Property.ATK_DISTANCE].map((type) => propertyMap.get(type));
  expect([team, values]).toEqual([M, [1n, 77n, 320n]]);
  // An unknown monster gives `undefined` and not a half-filled record, so callers have to check.
  expectComplaint(/错误的怪物编号404/);
  expect(BattleConvert.GetMonsterData(404, 101)).toBeUndefined();
});

test("another player's partners stand by their ids, with uids that no monster has", () => {
  const battlePlayer = {
    briefPlayer: { id: UID, userName: "Pip", playerLevel: 8 },
    factionId: HeroClass.MAGE,
    activeSkill: new Map([[Skill.BEES, 2]]),
    partnerMap: new Map([Partner.TURTLE, Partner.OWL, Partner.FROG].map((id) => [id, 1])),
  };
  const { partners, ...player } = BattleConvert.ConvertBattlePlayerResult(battlePlayer, B);
  // Made right after the player, because the uids are compared by distance: partners and monsters
  // draw from one rising counter, so the three partners lie 3, 2 and 1 below this monster.
  const monster = BattleConvert.GetMonsterData(Monster.CAPLING, 101)!;
  expect(player).toMatchObject({ uid: UID, team: B, level: 8, activeSkills: [{ id: Skill.BEES, level: 2 }] });
  // The map was filled as turtle, owl, frog. The places follow the ids instead, so they don't
  // depend on the order in which entries arrive.
  expect(partners.map(({ id, fieldIndex, uid }) => [id, fieldIndex, monster.uid - uid])).toEqual([
    [Partner.OWL, 0, 3n],
    [Partner.FROG, 1, 2n],
    [Partner.TURTLE, 2, 1n],
  ]);

  const guard = (guardPartnerId: number) =>
    BattleConvert.ConvertSoliderDataFromCopyGuardMatchPlayerInfo(
      { battlePlayer, guardPartnerId, guardPartnerLevel: 5 },
      A,
    );
  // Only the guard partner stands beside the player, at the level 5 given for it; the three of
  // `partnerMap` stay out. A guard id of 0 means no partner.
  expect([pairs(guard(Partner.FOX).partners), guard(0).partners]).toEqual([[[Partner.FOX, 5]], []]);
});

test("a recorded battle gives both sides, and one action for each hit", () => {
  const hit = (targetId: bigint, hp: bigint) => ({ targetId, hp });
  const strikeBack = { actionId: 2n, skillId: 1, timeShift: 150n, targetStates: [hit(1n, -3n), hit(3n, -3n)] };
  const action = { actionId: 1n, skillId: 1, timeShift: 100n, strikeBack, comboStates: [hit(2n, -9n)] };
  // Encoding and decoding again puts the record in the shape that a received message has, with the
  // fields left out here filled by the decoder.
  const bytes = BattleVideo.encode({
    battleId: 12n,
    battleTypeId: battleType.PVP,
    aTeamUnits: [{ id: 1n, factionId: HeroClass.KNIGHT, partners: [{ id: 3n, partnerId: Partner.OWL, fieldId: 2 }] }],
    bTeamUnits: [{ id: 2n, factionId: HeroClass.ARCHER, passiveSkills: [{ id: Passive.ECHO, level: 2 }] }],
    monsterUnits: [{ id: 4n, monsterId: Monster.CAPLING }],
    skillActions: [{ ...action, targetStates: [{ ...hit(2n, -5n), crit: true }, hit(4n, -6n)] }],
  });
  const video = BattleConvert.ConvertVideo(BattleVideo.decode(bytes));
  // One recorded action becomes four. Its two hits are split, each under id 1 at time 100; the
  // strike back keeps both targets together under its own id 2 at 150; the combo hit comes last,
  // again with id 1 and time 100. Ids stay bigints, while `battleId` and the time shifts become
  // numbers.
  expect(video).toMatchObject({
    battleId: 12,
    battleType: battleType.PVP,
    winTeam: A,
    btTimeLimit: 999,
    aTeamUnits: [{ uid: 1n, team: A, isAutoActiveSkill: false, partners: [{ uid: 3n, team: A, fieldIndex: 2 }] }],
    bTeamUnits: [
      { uid: 2n, team: B, config: { id: HeroClass.ARCHER }, passiveSkills: [{ config: { id: Passive.ECHO } }] },
    ],
    monsterUnits: [{ uid: 4n, team: M, type: SoliderType.Monster }],
    skillActions: [
      { actionId: 1n, timeShift: 100, isCombo: false, targetStates: [{ hp: -5n, crit: true, dodge: false, round: 0 }] },
      { actionId: 1n, timeShift: 100, isCombo: false, targetStates: [{ targetId: 4n }] },
      { actionId: 2n, timeShift: 150, isStrikeBack: true, targetStates: [{}, {}], comboStates: undefined },
      { actionId: 1n, timeShift: 100, isCombo: true, targetStates: [{ hp: -9n }] },
    ],
  });
});
