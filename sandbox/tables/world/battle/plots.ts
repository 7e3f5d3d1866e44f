/** The night before the expedition: a plot in which every kind of track has a part. */

import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { GenderType, WarnType } from "../../../../src/config/openEnums.ts";
import { at, type RowOf, rows, text } from "../../rows.ts";
import { Mount } from "../looks/ids.ts";
import { bird, dialogue } from "../progress/guides.ts";
import { Drill } from "./drills.ts";
import { HeroClass, Monster, Partner, Passive, Place, Skill } from "./ids.ts";
import { hero, partners } from "./places.ts";

/**
 * Both the id of the tollgate and the hundreds of its plots' ids: 1 gives 101, 102 and so on. A
 * second story numbered 2 would start at 201, which leaves room for 99 plots in each.
 */
export const PROLOGUE = 1;

/** The flags by which the tracks name the cast. */
export enum Cast {
  /**
   * A flag is given to a fighter by the track that creates him, and later tracks find him by it,
   * even in a later plot. The hero is created in the first plot and still commanded in the fourth.
   */
  HERO = 1,
  /**
   * Created out of sight at 0.2 and made active at 1.4, just after the hero's walk has ended at
   * 0.3 + 1 = 1.3.
   */
  COMPANION,
  /**
   * His death ends the fourth plot, so nothing else may carry this flag while he fights.
   */
  RIVAL,
  /**
   * Belongs to the rival through belongFlag, so it is created 0.2 later, when its owner is there.
   * The last plot kills it by this flag.
   */
  RIVALS_FOX,
  /**
   * Needed in the first plot only: his run ends at 2.1 + 0.6 = 2.7, and he is deleted at 2.8.
   */
  SCOUT,
}
const { HERO, COMPANION, RIVAL, RIVALS_FOX, SCOUT } = Cast;

/**
 * The numbers start at 0 and are used twice, as the type of the item and as its place in the row:
 * -40 + 90 * type puts them at -40, 50, 140 and 230. Giving a member another number also moves it.
 */
enum Pickup {
  PILL,
  LIGHTNING,
  FEATHER,
  BOX,
}
/**
 * Listed by hand, since Object.values of a numeric enum would give the names too. Laying out and
 * picking up both go through this list, so nothing is left lying.
 */
const pickups = [Pickup.PILL, Pickup.LIGHTNING, Pickup.FEATHER, Pickup.BOX];

const LEAF_CART = { mountId: Mount.LEAF_CART, foundationId: 1 };
/**
 * Links the Guide row to the track that calls it. The warning below has the number 7001 as well,
 * but as a dialogue; the guide itself opens 7011.
 */
const SKILLS_STEP = 7001;
const RIVALS_ATTRIBUTES = 101;

/**
 * Spoken at 2, when the scout has been told to stand still; at 2.1 he turns and runs, which is
 * what the second line is about.
 */
const warning = dialogue(7001, [
  [bird, ["嘘，树桩后面有蘑菇在偷看。", "噓，樹樁後面有蘑菇在偷看。", "Hush. A mushroom is peeping round the stump."]],
  [bird, ["它去叫全家了。", "牠去叫全家了。", "And now it's off to fetch the family."]],
]);
/**
 * Reached through a guide instead of a dialogue track, and called at 0.9, between the start of the
 * pause at 0.8 and its end at 1.
 */
const advice = dialogue(7011, [
  [
    bird,
    [
      "地上的东西别浪费，捡起来就会了。",
      "地上的東西別浪費，撿起來就會了。",
      "Pick those up. They're how you learn things here.",
    ],
  ],
]);
rows("Guide", [{ id: SKILLS_STEP, dialogId: advice }]);

/**
 * Serves as the name of the tollgate and as the title on the screen, which stays until the third
 * plot takes it away.
 */
const title = text("出发前夜", "出發前夜", "The night before");
/**
 * Shouted from 0.3 for 3 seconds; the rival sets off at 3, and the hero may strike back from 3.5.
 */
const taunt = text("就凭你也想去远征？", "就憑你也想去遠征？", "You? On an expedition?");

/**
 * The plots in playing order, with start times counted anew in each. What one sets carries over to
 * the next: attack and skills from the second are used in the third. The third ends when the
 * enemies are cleared and the fourth when the rival dies; the others have no end condition. The
 * fourth first forbids attacks and skills, so that nobody strikes during the rival's entrance, and
 * later allows only the hero's attacks again.
 */
const nodes: readonly Omit<RowOf<"BattlePlot">, "id">[] = [
  // Hero and scout meet.
  {
    tracks: [
      { $type: "TrackTitleText", show: true, languageId: title },
      { $type: "TrackSkillBoxAutoEnable", allow: false },
      { $type: "TrackCreateSoliderHeroSelf", flag: HERO, pos: at(-420, hero.y), initActive: true },
      { $type: "TrackCreateSoliderMonster", flag: SCOUT, monsterId: Monster.CAPLING },
      { $type: "TrackCreateSoliderPartnerSelf", startTime: 0.2, flag: COMPANION, index: 0, pos: partners[0] },
      { $type: "TrackCantDie", startTime: 0.2, flag: HERO, god: true },
      { $type: "TrackRefreshActiveSkill", startTime: 0.2, flag: HERO, activeSkills: [] },
      { $type: "TrackMoveTo", startTime: 0.3, flag: HERO, pos: hero, duration: 1 },
      { $type: "TrackSoliderBehaviour_MoveTo", startTime: 0.3, flag: SCOUT, pos: at(80, hero.y) },
      { $type: "TrackActiveSolider", startTime: 1.4, flag: COMPANION, active: true },
      { $type: "TrackSetHpBar", startTime: 1.4, flag: HERO, active: true },
      { $type: "TrackSetRangeBar", startTime: 1.4, flag: HERO, active: true },
      { $type: "TrackSoliderBehaviour_None", startTime: 2, flag: SCOUT },
      { $type: "TrackDialogue", startTime: 2, dialogueId: warning },
      { $type: "TrackLookAt", startTime: 2.1, flag: SCOUT, left: false },
      { $type: "TrackMoveTo", startTime: 2.1, flag: SCOUT, pos: at(440, hero.y), duration: 0.6 },
      { $type: "TrackDeleteSolider", startTime: 2.8, flag: SCOUT },
    ],
  },
  // He finds his first skill.
  {
    tracks: [
      ...pickups.map((type) => ({ $type: "TrackCreateItem" as const, type, pos: at(-40 + 90 * type, hero.y) })),
      { $type: "TrackBattlePause", startTime: 0.8, pause: true },
      { $type: "TrackGuide", startTime: 0.9, guideId: SKILLS_STEP },
      { $type: "TrackBattlePause", startTime: 1, pause: false },
      ...pickups.map((type) => ({ $type: "TrackTakeItem" as const, startTime: 1.1, type })),
      { $type: "TrackEffect", startTime: 1.6, assetPath: "effect/ui_eff_propertyball" },
      { $type: "TrackSound", startTime: 1.6, assetPath: "audio/sound/sound_base_hit" },
      { $type: "TrackRefreshHeroFigure", startTime: 1.6, flag: HERO, ...LEAF_CART },
      { $type: "TrackRefreshProps", startTime: 1.6, flag: HERO, props: [{ t: Property.LAST_ATK, v: 400 }] },
      {
        $type: "TrackRefreshActiveSkill",
        startTime: 1.6,
        flag: HERO,
        activeSkills: [{ key: Skill.PEPPER_FIRE, value: 1 }],
      },
      {
        $type: "TrackRefreshPassiveSkill",
        startTime: 1.6,
        flag: HERO,
        passiveSkills: [{ key: Passive.HONEST_LUCK, value: 1 }],
      },
      { $type: "TrackWaitting", startTime: 1.6, time: 0.5 },
    ],
  },
  // The family comes.
  {
    endCon: { $type: "EndConditionEnemyClear" },
    tracks: [
      { $type: "TrackTitleText", show: false },
      { $type: "TrackWarnningTip", type: WarnType.MORE },
      { $type: "TrackGoupPerc", show: true },
      { $type: "TrackWavePerc", show: true, curWave: 1, totalWave: 2 },
      { $type: "TrackCreateIndexWaveMonster", followFlag: HERO, waveIndex: 0 },
      { $type: "TrackOpenAtk", startTime: 1, flag: HERO, allow: true, auto: true },
      { $type: "TrackOpenAtk", startTime: 1, flag: COMPANION, allow: true, auto: true },
      { $type: "TrackCommonAtk", startTime: 1, flag: HERO },
      {
        $type: "TrackDoSkill",
        startTime: 1.2,
        flag: HERO,
        activeSkillId: Skill.ACORN_VOLLEY,
        force: true,
        forceHurtfactor: 1,
      },
      { $type: "TrackOpenSkill", startTime: 1.5, flag: HERO, allow: true, auto: true },
      { $type: "TrackSkillBoxAutoEnable", startTime: 1.5, allow: true },
    ],
  },
  // A rival has watched, and brings more of them.
  {
    endCon: { $type: "EndConditionSoliderDie", flag: RIVAL },
    tracks: [
      { $type: "TrackOpenAtk", flag: HERO, allow: false },
      { $type: "TrackOpenAtk", flag: COMPANION, allow: false },
      { $type: "TrackOpenSkill", flag: HERO, allow: false },
      { $type: "TrackWavePerc", show: true, curWave: 2, totalWave: 2 },
      {
        $type: "TrackCreateSoliderHero",
        flag: RIVAL,
        pos: at(170, hero.y),
        initActive: true,
        team: 1,
        factionId: HeroClass.KNIGHT,
        gender: GenderType.WOMAN,
        propsId: RIVALS_ATTRIBUTES,
      },
      {
        $type: "TrackCreateSoliderPartner",
        startTime: 0.2,
        flag: RIVALS_FOX,
        belongFlag: RIVAL,
        partnerId: Partner.FOX,
        level: 1,
        pos: at(260, hero.y + 20),
        initActive: true,
      },
      { $type: "TrackLookAt", startTime: 0.2, flag: RIVAL, left: true },
      { $type: "TrackLookAt", startTime: 0.3, flag: RIVALS_FOX, left: true },
      { $type: "TrackSetHpBar", startTime: 0.3, flag: RIVAL, active: true },
      { $type: "TrackAnim", startTime: 0.3, flag: RIVAL, animName: "atk", speed: 1 },
      { $type: "TrackShout", startTime: 0.3, flag: RIVAL, languageId: taunt, stayTime: 3 },
      { $type: "TrackCreateWaveMonster", startTime: 1, followFlag: HERO, wave: { group: [Drill.ROUND_BACK] } },
      { $type: "TrackSoliderBehaviour_MoveTo2", startTime: 3, flag: RIVAL, targetFlag: HERO, stopWall: true },
      { $type: "TrackOpenAtk", startTime: 3.5, flag: HERO, allow: true, auto: true },
    ],
  },
  // The others lose heart.
  {
    tracks: [
      { $type: "TrackDieSolider", flag: RIVALS_FOX },
      { $type: "TrackAllMonsterDie", stopLoadline: true },
      { $type: "TrackGoupPerc", show: false },
      { $type: "TrackWavePerc", show: false },
      { $type: "TrackWaitting", time: 1 },
    ],
  },
];

/**
 * The ids follow from the order, here 101 to 105, so a plot inserted in the middle renumbers those
 * after it.
 */
const plots = nodes.map((node, index) => ({ id: 100 * PROLOGUE + index + 1, ...node }));
rows("BattlePlot", plots);

// The first entry of monsterDatas is the wave that the third plot calls by waveIndex 0. The second
// wave is written inside the fourth plot's own track, so the total of 2 shown there is typed by
// hand and must be changed along with the waves.
rows("PlotTollgate", [
  {
    id: PROLOGUE,
    name: title,
    skip: true,
    skipShowdelay: 3,
    sceneMapId: Place.ARENA,
    cameraHeight: 1400,
    monsterDatas: [{ group: [Drill.FAN, Drill.IN_LINE] }],
    plots: plots.map(({ id }) => id),
  },
]);
