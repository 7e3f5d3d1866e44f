/*
 * Enters the guide's conversations and the steps that show a new hero around the screen. A step
 * may open a dialogue, point at a `Spot`, show a tip, and pass on to another step by `nextId`;
 * without one, the row names no successor. The dialogues are entered first, because the steps
 * refer to them by the id of their first line. `gentle` and `forced` build most of the rows, and
 * spreads around them add the links. Some links are made as id + 1, so the order of the enum
 * matters there.
 */
import { rows, text } from "../../rows.ts";
import type { Words } from "../words.ts";
import { Spot } from "./spots.ts";

/** The steps of all guides. Missions and previews name the first of a chain. */
export enum Step {
  /**
   * The numbers up to TO_SKILL_TAB count on from 1 to 20. A step put in between renumbers those
   * after it, so a new one is best added at the end of this stretch.
   */
  WELCOME = 1,
  MEET_THE_BOX,
  CLAIM_MISSION,
  FEED_THE_BOX,
  TO_BOX,
  TO_STAGE,
  TO_SKILL_SUMMON,
  DRAW_SKILLS,
  TO_PARTNER_SUMMON,
  DRAW_PARTNERS,
  TO_SKILLS,
  TO_PARTNERS,
  IDLE_REWARDS,
  SPEED_UP,
  POWER_SAVING,
  TO_BOX_LEVEL,
  TO_PREVIEWS,
  TO_SHOP,
  TO_ROLE_TAB,
  TO_SKILL_TAB,
  // The first upgrade of the box. The client goes from 502 to 504 when that purchase is the last.
  GROW_THE_BOX = 501,
  /**
   * This is 502, the next two are 503 and 504. The client's jump relies on these numbers, so
   * nothing may be put between them.
   */
  BUY_SEGMENT,
  BUY_LAST_SEGMENT,
  START_UPGRADE,
  /**
   * Counts on from 505, so a step added before the upgrade's last one would shift all of these as
   * well.
   */
  FIRST_SKILL,
  FIRST_SKILL_TAB,
  FIRST_SKILL_ON,
  FIRST_PARTNER,
  FIRST_PARTNER_ON,
  /**
   * The two better chains must stay in this order, as their rows link by id + 1: 510 to 511 to 512
   * for skills, and 513 to 514 for partners.
   */
  BETTER_SKILL,
  BETTER_SKILL_TAB,
  STRENGTHEN_SKILLS,
  BETTER_PARTNER,
  STRENGTHEN_PARTNERS,
  // The client knows the hints by these numbers.
  HINT_BOSS = 1000,
  HINT_BOX_TAB = 1001,
  HINT_BOX = 1002,
  HINT_MISSION = 1003,
}

/** In the order in which they are tried. */
export const hints = [Step.HINT_MISSION, Step.HINT_BOSS, Step.HINT_BOX, Step.HINT_BOX_TAB];

/**
 * Spread into each line that the bird speaks, so its name is entered once and shared. Its type is
 * also what `dialogue` takes as a speaker.
 */
export const bird = { nameId: text("向导啾啾", "嚮導啾啾", "Chirp the guide"), icon: "bird", direction: 1 };
const box = { nameId: text("宝箱", "寶箱", "The box"), icon: "box", direction: 2 };

/** Enters lines that follow each other, and answers the id of the first. */
export function dialogue(first: number, lines: readonly (readonly [speaker: typeof bird, words: Words])[]): number {
  // Three lines from 1 on get the ids 1, 2 and 3, and the next ids 2, 3 and 0, where 0 ends the
  // talk. Ids run on from the first, so two dialogues must not reach into each other. An empty
  // list enters nothing, yet its first id is answered all the same.
  rows(
    "Dialogue",
    lines.map(([speaker, words], index) => ({
      id: first + index,
      nextId: index + 1 < lines.length ? first + index + 1 : 0,
      descId: text(...words),
      ...speaker,
    })),
  );
  return first;
}

/**
 * Takes the ids 1 to 3. The next talks begin at 11 and 21, which leaves room for ten lines in each
 * of the first two.
 */
const welcome = dialogue(1, [
  [
    bird,
    [
      "你醒啦！远征队今天出发，队员到齐了：你，我，还有一个箱子。",
      "你醒啦！遠征隊今天出發，隊員到齊了：你，我，還有一個箱子。",
      "You're awake! The expedition sets off today, and everybody's here: you, me and a box.",
    ],
  ],
  [
    box,
    ["箱子有名字。箱子还没吃早饭。", "箱子有名字。箱子還沒吃早飯。", "The box has a name. And has had no breakfast."],
  ],
  [
    bird,
    [
      "别理它。先打倒五只挡路的家伙，给它挣点胡萝卜。",
      "別理牠。先打倒五隻擋路的傢伙，給牠掙點胡蘿蔔。",
      "Never mind it. Beat five monsters, and we'll earn it some carrots.",
    ],
  ],
]);

const fightOn = dialogue(11, [
  [
    bird,
    [
      "战斗会自己打下去。趁现在喂喂宝箱，装备好了再去挑战首领。",
      "戰鬥會自己打下去。趁現在餵餵寶箱，裝備好了再去挑戰首領。",
      "The fight goes on by itself. Feed the box meanwhile, and challenge the boss in better gear.",
    ],
  ],
]);

const toSkills = dialogue(21, [
  [
    bird,
    [
      "技能在角色的第二页。跟我来。",
      "技能在角色的第二頁。跟我來。",
      "Your skills are on the hero's second page. This way.",
    ],
  ],
]);

/**
 * Without a tip the row has neither text nor mask and only names its spot, as TO_BOX does. The
 * spot's number is the id of a ViewConfig row.
 */
export const gentle = (id: number, viewConfigId: Spot, tip?: Words) => ({
  id,
  viewConfigId,
  ...(tip && { descId: text(...tip), guideMask: true }),
});
/**
 * The tip is required here, so a forced step built this way has its text and mask too.
 */
export const forced = (id: number, spot: Spot, tip: Words) => ({ ...gentle(id, spot, tip), forceGuide: true });

/**
 * Shared by the early step and the later hint at the mission bar, so both change together. `feed`
 * is shared in the same way, and `strengthen` by skills and partners.
 */
const claim: Words = ["任务完成，快来领奖！", "任務完成，快來領獎！", "Done! Come and get your reward."];
const strengthen: Words = ["重复的越多，就越强。", "重複的越多，就越強。", "Doubles make them stronger."];
const feed: Words = [
  "喂它胡萝卜，它会吐出装备。",
  "餵牠胡蘿蔔，牠會吐出裝備。",
  "Feed it carrots, and it spits out gear.",
];

// The order of the rows doesn't link them, only `nextId` does. In the two spread lists it is added
// by the map: 501 leads to 502, 503 to 504. The last step of each chain stands outside those
// lists, as id + 1 would lead it on into the next chain.
rows("Guide", [
  { id: Step.WELCOME, forceGuide: true, dialogId: welcome, nextId: Step.MEET_THE_BOX },
  forced(Step.MEET_THE_BOX, Spot.BOX_TAB, [
    "宝箱住在这里，\n去打个招呼。",
    "寶箱住在這裡，\n去打個招呼。",
    "The box lives here. Say hello.",
  ]),
  forced(Step.CLAIM_MISSION, Spot.MISSION_BAR, claim),
  forced(Step.FEED_THE_BOX, Spot.BOX, feed),
  gentle(Step.TO_BOX, Spot.BOX),
  // A hand on the stage's name wouldn't say that there is nothing to tap.
  { id: Step.TO_STAGE, dialogId: fightOn },
  {
    ...forced(Step.TO_SKILL_SUMMON, Spot.SUMMON, [
      "卷轴拿到这里来念。",
      "卷軸拿到這裡來念。",
      "Read your scrolls in here.",
    ]),
    nextId: Step.DRAW_SKILLS,
  },
  gentle(Step.DRAW_SKILLS, Spot.DRAW_SKILLS, [
    "十张一起念，多送一个。",
    "十張一起念，多送一個。",
    "Read ten at once, and get one more.",
  ]),
  {
    ...forced(Step.TO_PARTNER_SUMMON, Spot.SUMMON, [
      "铃铛拿到这里来摇。",
      "鈴鐺拿到這裡來搖。",
      "Ring your bells in here.",
    ]),
    nextId: Step.DRAW_PARTNERS,
  },
  gentle(Step.DRAW_PARTNERS, Spot.DRAW_PARTNERS, [
    "摇响一点，看看谁会来。",
    "搖響一點，看看誰會來。",
    "Ring loudly, and see who comes.",
  ]),
  // A jump is one step, and would end on the class page. What begins with a word may take more.
  { id: Step.TO_SKILLS, dialogId: toSkills, nextId: Step.TO_ROLE_TAB },
  { ...gentle(Step.TO_ROLE_TAB, Spot.SKILLS), nextId: Step.TO_SKILL_TAB },
  gentle(Step.TO_SKILL_TAB, Spot.SKILL_TAB),
  gentle(Step.TO_PARTNERS, Spot.PARTNER_TAB),
  {
    ...forced(Step.FIRST_SKILL, Spot.ROLE_TAB, [
      "卡片放在口袋里可不管用。",
      "卡片放在口袋裡可不管用。",
      "A card in your pocket casts nothing.",
    ]),
    nextId: Step.FIRST_SKILL_TAB,
  },
  {
    ...forced(Step.FIRST_SKILL_TAB, Spot.SKILL_TAB, [
      "技能都收在这里。",
      "技能都收在這裡。",
      "Your skills are kept in here.",
    ]),
    nextId: Step.FIRST_SKILL_ON,
  },
  forced(Step.FIRST_SKILL_ON, Spot.PUT_ON_SKILLS, [
    "一键带上最好的。",
    "一鍵帶上最好的。",
    "One tap takes the best along.",
  ]),
  {
    ...forced(Step.FIRST_PARTNER, Spot.PARTNER_TAB, [
      "有人想和你一起走。",
      "有人想和你一起走。",
      "Somebody would like to come too.",
    ]),
    nextId: Step.FIRST_PARTNER_ON,
  },
  forced(Step.FIRST_PARTNER_ON, Spot.PUT_ON_PARTNERS, [
    "带上它，干粮自备。",
    "帶上牠，乾糧自備。",
    "Take it along. It brings its own lunch.",
  ]),
  ...[
    forced(Step.BETTER_SKILL, Spot.ROLE_TAB, [
      "重复的卡片别扔。",
      "重複的卡片別扔。",
      "A card twice? Don't throw it away.",
    ]),
    forced(Step.BETTER_SKILL_TAB, Spot.SKILL_TAB, ["还是老地方。", "還是老地方。", "The usual place."]),
    forced(Step.BETTER_PARTNER, Spot.PARTNER_TAB, ["伙伴也会长大。", "夥伴也會長大。", "Partners grow too."]),
  ].map((step) => ({ ...step, nextId: step.id + 1 })),
  forced(Step.STRENGTHEN_SKILLS, Spot.STRENGTHEN_SKILLS, strengthen),
  forced(Step.STRENGTHEN_PARTNERS, Spot.STRENGTHEN_PARTNERS, strengthen),
  gentle(Step.IDLE_REWARDS, Spot.IDLE_REWARDS, [
    "路上捡到的都存在这里。",
    "路上撿到的都存在這裡。",
    "What you pick up gathers here.",
  ]),
  gentle(Step.SPEED_UP, Spot.SPEED_UP, ["蜗牛也可以很快。", "蝸牛也可以很快。", "Even a snail can hurry."]),
  gentle(Step.POWER_SAVING, Spot.MENU, [
    "想歇一会儿？\n省电模式在这里。",
    "想歇一會兒？\n省電模式在這裡。",
    "Need a rest? Save power in here.",
  ]),
  gentle(Step.TO_BOX_LEVEL, Spot.BOX_LEVEL),
  gentle(Step.TO_PREVIEWS, Spot.PREVIEWS),
  gentle(Step.TO_SHOP, Spot.SHOP),
  ...[
    gentle(Step.GROW_THE_BOX, Spot.BOX_LEVEL, [
      "箱子越大，装备越好。",
      "箱子越大，裝備越好。",
      "A bigger box has better gear.",
    ]),
    gentle(Step.BUY_SEGMENT, Spot.BOX_SEGMENT, [
      "先给它添一块木板。",
      "先給它添一塊木板。",
      "First buy it a new plank.",
    ]),
    gentle(Step.BUY_LAST_SEGMENT, Spot.BOX_SEGMENT, ["再来一块。", "再來一塊。", "And another."]),
  ].map((step) => ({ ...step, nextId: step.id + 1 })),
  gentle(Step.START_UPGRADE, Spot.BOX_UPGRADE, ["好了，让它长吧。", "好了，讓它長吧。", "Now let it grow."]),
  gentle(Step.HINT_BOSS, Spot.BOSS, ["首领等得不耐烦了。", "首領等得不耐煩了。", "The boss is getting impatient."]),
  gentle(Step.HINT_BOX_TAB, Spot.BOX_TAB, ["宝箱闻到胡萝卜了。", "寶箱聞到胡蘿蔔了。", "The box smells carrots."]),
  gentle(Step.HINT_BOX, Spot.BOX, feed),
  gentle(Step.HINT_MISSION, Spot.MISSION_BAR, claim),
]);
