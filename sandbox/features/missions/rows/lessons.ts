// The guides that show a function when a mission first asks for it. Each begins by itself, and again at a tap on the mission.
import { rows } from "../../../tables/rows.ts";
import { forced, gentle } from "../../../tables/world/progress/guides.ts";
import { Spot } from "../../../tables/world/progress/spots.ts";
import type { Words } from "../../../tables/world/words.ts";

/**
 * Where the finger points, and what is said there in three languages.
 */
type Pointer = readonly [spot: Spot, tip: Words];

/** Above all other steps. */
let nextId = 2001;

/** Enters steps that follow each other, and answers the id of the first. */
function lesson(...steps: readonly Pointer[]): number {
  // Kept before the counter moves on, since it is both the base of this lesson's ids and the
  // answer.
  const first = nextId;
  // Reserves one id for each step. The first lesson has three, so it takes 2001 to 2003, linked
  // 2001 to 2002 to 2003 to 0, and the next lesson begins at 2004. A step added anywhere shifts
  // the ids of all that follow, so refer to a lesson by its name in `lessons`, never by number.
  nextId += steps.length;
  rows(
    "Guide",
    steps.map(([spot, tip], index) => ({
      ...forced(first + index, spot, tip),
      nextId: index + 1 < steps.length ? first + index + 1 : 0,
    })),
  );
  // A mission stores this id alone as its guide. The other steps are reached through `nextId`, and
  // the 0 of the last one ends the lesson.
  return first;
}

/** Says nothing, and only when the mission is tapped. */
function reminder(spot: Spot): number {
  // A single row without words, drawn from the same counter as the lessons, so the two kinds can't
  // collide.
  rows("Guide", [gentle(nextId, spot)]);
  // Answers the id just used, and only then moves the counter on.
  return nextId++;
}

/**
 * An opening that several lessons share. Sharing the pointer doesn't share the row: each lesson
 * enters a copy under its own id, because a step has just one `nextId`. This one is 2001 in
 * `firstClass` and 2004 in `title`.
 */
const role: Pointer = [Spot.ROLE_TAB, ["照照镜子吧。", "照照鏡子吧。", "Have a look in the mirror."]];
/**
 * Follows `role` wherever it is used, since the player has to be on that page first.
 */
const classes: Pointer = [
  Spot.CLASS_TAB,
  ["职业和头衔都在这一页。", "職業和頭銜都在這一頁。", "Class and title are on this page."],
];
/**
 * For lessons that go on to a second spot in the wilds. The tower, the world boss and the princess
 * stop at the tab itself, so they bring their own words for it.
 */
const wilds: Pointer = [
  Spot.WILDS_TAB,
  ["大路旁边还有小路。", "大路旁邊還有小路。", "There are paths beside the road."],
];
/**
 * Opens every lesson about a place at home. The place itself is the second step.
 */
const home: Pointer = [Spot.HOME_TAB, ["回家看看。", "回家看看。", "Let's look in at home."]];

// biome-ignore format: a line a step
export const lessons = {
  firstClass: lesson(role, classes,
    [Spot.CLASS_STEP, ["做完头衔任务，练满属性，就能转职。", "做完頭銜任務，練滿屬性，就能轉職。", "Finish the title's missions and training, then pick a class."]]),
  title: lesson(role, classes,
    [Spot.CLASS_STEP, ["头衔越长，腰杆越直。", "頭銜越長，腰桿越直。", "The longer the title, the straighter the back."]]),
  trial: lesson(role, classes,
    [Spot.CLASS_STEP, ["头衔圆满之后，考官在等你。", "頭銜圓滿之後，考官在等你。", "Complete the title. An examiner is waiting."]]),
  runes: lesson(role,
    [Spot.RUNE_TAB, ["符文睡得很沉，带上闹钟。", "符文睡得很沉，帶上鬧鐘。", "Runes sleep soundly. Bring the alarm."]]),
  arena: lesson(
    [Spot.ARENA, ["有人不服气。去聊聊。", "有人不服氣。去聊聊。", "Somebody isn't impressed. Go and have a word."]]),
  ladder: lesson(
    [Spot.ARENA, ["竞技场里新搭了一架梯子。", "競技場裡新搭了一架梯子。", "They have put up a ladder in the arena."]],
    [Spot.LADDER, ["先打定级赛，看看你站哪一级。", "先打定級賽，看看你站哪一級。", "A few fights tell which rung is yours."]]),
  mount: lesson(
    [Spot.MOUNT, ["蜗牛想要新蹄铁。", "蝸牛想要新蹄鐵。", "The snail would like new shoes."]]),
  empower: lesson(
    [Spot.MOUNT, ["去“赋能”那一页喂它浆果。", "去「賦能」那一頁餵牠漿果。", "Berries empower it. They have a page of their own."]]),
  refit: lesson(
    [Spot.MOUNT, ["照着手册，给它改装一下。", "照著手冊，給牠改裝一下。", "Refit it, strictly by the manual."]]),
  artifact: lesson(
    [Spot.ARTIFACT, ["这盏灯可不是普通的灯。", "這盞燈可不是普通的燈。", "This is no ordinary lantern."]]),
  relics: lesson(
    [Spot.RELICS, ["照着地图挖出来，再擦亮。", "照著地圖挖出來，再擦亮。", "Follow the map, then polish what you find."]]),
  wings: lesson(
    [Spot.WINGS, ["你也可以有翅膀。别太得意。", "你也可以有翅膀。別太得意。", "You can have wings too. Don't get ideas."]]),
  soulDraw: lesson(
    [Spot.SUMMON, ["点上蜡烛，魂环自己会来。", "點上蠟燭，魂環自己會來。", "Light a candle, and a soul ring will come."]],
    [Spot.DRAW_SOUL, ["别吹，它怕风。", "別吹，它怕風。", "Don't blow. It minds draughts."]]),
  soulRing: lesson(
    [Spot.SOULS, ["魂环要戴上才算数。", "魂環要戴上才算數。", "A ring only counts when it is worn."]]),
  thieves: lesson(wilds,
    [Spot.THIEVES, ["他们拿的是我们的胡萝卜！", "他們拿的是我們的胡蘿蔔！", "Those are our carrots!"]]),
  invasion: lesson(wilds,
    [Spot.INVASION, ["山口来了客人，没带礼物。", "山口來了客人，沒帶禮物。", "Guests at the pass, and no presents."]]),
  factory: lesson(wilds,
    [Spot.FACTORY, ["零件自己跑起来了。", "零件自己跑起來了。", "The spare parts are running about."]]),
  tower: lesson(
    [Spot.WILDS_TAB, ["魂塔在第二页。没有电梯。", "魂塔在第二頁。沒有電梯。", "The tower is on the second page. No lift."]]),
  worldBoss: lesson(
    [Spot.WILDS_TAB, ["巨兽在第三页，大家一起上。", "巨獸在第三頁，大家一起上。", "The beast is on the third page. All together, now."]]),
  guard: lesson(
    [Spot.WILDS_TAB, ["公主在第三页，她要三个护卫。", "公主在第三頁，她要三個護衛。", "The princess, on the third page, wants three guards."]]),
  family: lesson(
    [Spot.FAMILY_TAB, ["找个家族，再去大厅捐一点。", "找個家族，再去大廳捐一點。", "Find a family, then chip in at its hall."]]),
  hunt: lesson(
    [Spot.FAMILY_TAB, ["家里有件事要你帮忙。", "家裡有件事要你幫忙。", "The family has a small favour to ask."]],
    [Spot.FAMILY_HUNT, ["就是它。入族第二天起就能挑战。", "就是牠。入族第二天起就能挑戰。", "That's the favour, from your second day in the family."]]),
  mine: lesson(home,
    [Spot.MINE, ["化石都在下面，挖就是了。", "化石都在下面，挖就是了。", "The fossils are down there. Just dig."]]),
  institute: lesson(home,
    [Spot.INSTITUTE, ["化石拿来研究，别拿来垫桌脚。", "化石拿來研究，別拿來墊桌腳。", "Fossils are for research, not for wobbly tables."]]),
  sowing: lesson(home,
    [Spot.FARM, ["地空着也是空着。", "地空著也是空著。", "That field won't sow itself."]]),
  harvest: lesson(home,
    [Spot.FARM, ["熟了就收，邻居也在看。", "熟了就收，鄰居也在看。", "Reap it when it's ripe. The neighbours are watching."]]),
  altar: lesson(home,
    [Spot.ALTAR, ["祭台吃素。", "祭台吃素。", "The altar is a vegetarian."]]),
  park: lesson(home,
    [Spot.PARK, ["坐骑停着也能挣钱。", "坐騎停著也能掙錢。", "A parked mount earns its keep."]]),
};

/**
 * For later missions of a kind that has had its lesson. The mission for mount step 3 names
 * `lessons.mount`, while the one for step 6 names no guide and falls back to `reminders.mount` in
 * the main chain. These are entered after the lessons, whose 47 steps end at 2047, so they take
 * 2048 to 2051.
 */
export const reminders = {
  mount: reminder(Spot.MOUNT),
  artifact: reminder(Spot.ARTIFACT),
  arena: reminder(Spot.ARENA),
  wilds: reminder(Spot.WILDS_TAB),
};
