/** A quiet morning, until the Green Pig King sends his vassals: a plot that shows all that its screen can. */
import { WarnType } from "../../../../src/config/openEnums.ts";
import { at, type RowOf, rows, text } from "../../rows.ts";
import { bird, dialogue } from "../progress/guides.ts";
import { Drill } from "./drills.ts";
import { Place } from "./ids.ts";
import { hero } from "./places.ts";
import { Cast } from "./plots.ts";

/**
 * The plot's own id, and the base for the ids of its nodes.
 */
export const RAID = 2;

/**
 * The first node creates the hero under this flag, and the tracks of later nodes find him by it,
 * so all of them must use the same one.
 */
const flag = Cast.HERO;
/**
 * Ties the "TrackGuide" below to the row in "Guide" that holds the lesson's dialogue.
 */
const SKILL_STEP = 7002;

const morning = text("平静的早晨", "平靜的早晨", "A quiet morning");
const invasion = text("绿猪王入侵", "綠豬王入侵", "The Green Pig King invades");

const alarm = dialogue(7021, [
  [bird, ["绿猪王看上了我们的胡萝卜！", "綠豬王看上了我們的胡蘿蔔！", "The Green Pig King is after our carrots!"]],
  [
    bird,
    ["他懒得自己来，派了手下。", "他懶得自己來，派了手下。", "He can't be bothered to come. He's sent his staff."],
  ],
]);
const lesson = dialogue(7031, [
  [bird, ["点下面的技能，好好招待他们。", "點下面的技能，好好招待他們。", "Tap a skill below, and make them welcome."]],
]);
const outlook = dialogue(7041, [
  [
    bird,
    [
      "他还会再派人来的。不如我们去找他。",
      "他還會再派人來的。不如我們去找他。",
      "He'll send more. Let's go and see him instead.",
    ],
  ],
]);
rows("Guide", [{ id: SKILL_STEP, dialogId: lesson }]);

/**
 * Shared by the two nodes with a fight. "as const" keeps $type a literal, which would otherwise
 * widen to string and no longer fit the row's type.
 */
const endCon = { $type: "EndConditionEnemyClear" } as const;

/**
 * The nodes play as arrival, first wave, boss and farewell. Start times within a node build on
 * each other: the hero sets out at 0.3 and walks for 1, so he stands still at 1.3, before the
 * alarm at 1.5. In the first fight the guide comes at 2.5 and skills open at 2.6, but ordinary
 * attacks only at 6, which leaves time to try a skill. waveIndex counts from 0, while the curWave
 * shown counts from 1.
 */
const nodes: readonly Omit<RowOf<"BattlePlot">, "id">[] = [
  {
    tracks: [
      { $type: "TrackTitleText", show: true, languageId: morning },
      { $type: "TrackCreateSoliderHeroSelf", flag, pos: at(-420, hero.y), initActive: true },
      { $type: "TrackCantDie", startTime: 0.2, flag, god: true },
      { $type: "TrackMoveTo", startTime: 0.3, flag, pos: hero, duration: 1 },
      { $type: "TrackDialogue", startTime: 1.5, dialogueId: alarm },
    ],
  },
  {
    endCon,
    tracks: [
      { $type: "TrackWarnningTip", type: WarnType.MORE },
      { $type: "TrackGoupPerc", startTime: 0.9, show: true },
      { $type: "TrackWavePerc", show: true, curWave: 1, totalWave: 2 },
      { $type: "TrackSetHpBar", flag, active: true },
      { $type: "TrackCreateIndexWaveMonster", startTime: 1, followFlag: flag, waveIndex: 0 },
      { $type: "TrackGuide", startTime: 2.5, guideId: SKILL_STEP },
      { $type: "TrackOpenSkill", startTime: 2.6, flag, allow: true, auto: false },
      { $type: "TrackSkillBoxAutoEnable", startTime: 2.6, allow: true },
      { $type: "TrackOpenAtk", startTime: 6, flag, allow: true, auto: true },
    ],
  },
  {
    endCon,
    tracks: [
      { $type: "TrackTitleText", show: true, languageId: invasion },
      { $type: "TrackWarnningTip", type: WarnType.BOSS },
      { $type: "TrackLookAt", flag, left: false },
      { $type: "TrackWavePerc", show: true, curWave: 2, totalWave: 2 },
      { $type: "TrackCreateIndexWaveMonster", startTime: 0.5, followFlag: flag, waveIndex: 1 },
    ],
  },
  {
    tracks: [
      { $type: "TrackTitleText", show: false },
      { $type: "TrackGoupPerc", show: false },
      { $type: "TrackWavePerc", show: false },
      { $type: "TrackDialogue", startTime: 1, dialogueId: outlook },
    ],
  },
];

/**
 * Ids follow from the position: the four nodes get 201 to 204. Inserting a node renumbers those
 * after it, and more than 99 would run into the next hundred.
 */
const plots = nodes.map((node, index) => ({ id: 100 * RAID + index + 1, ...node }));
rows("BattlePlot", plots);

// The waves are found by position in monsterDatas: waveIndex 0 is the pair of drills, 1 the boss.
// A further wave needs an entry here, a node that calls it and a new totalWave in the nodes.
rows("PlotTollgate", [
  {
    id: RAID,
    name: invasion,
    skip: true,
    skipShowdelay: 3,
    sceneMapId: Place.ARENA,
    cameraHeight: 1400,
    monsterDatas: [{ group: [Drill.FAN, Drill.IN_LINE] }, { group: [Drill.BOSS] }],
    plots: plots.map(({ id }) => id),
  },
]);
