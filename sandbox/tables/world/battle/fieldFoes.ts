/** Whom the copies and the boss fights have to themselves. */
import { MonsterType2 as Body } from "../../../../src/config/openEnums.ts";
import { type Boss, enterBoss } from "./bosses.ts";
import { BossSkill, Monster as M, Passive } from "./ids.ts";
import { enterDweller, one } from "./monsters.ts";

/**
 * Describes the monsters and bosses of the copies, the tower and the boss fights, and enters them
 * as soon as the module is imported. The ordinary ones are kept in an exported list, because
 * fieldLevels.ts looks them up again when it lines up a wave. Bosses go through their own entry
 * call, with a longer reach for those that hold their place.
 */
const { NORMAL, LONG, FAST, TANK } = Body;

/**
 * When a wave marches, queued in fieldLevels.ts finds a kind here by its id and gives each member
 * a stopping place of its own. The body decides where the places begin, not what is thrown: LONG
 * starts no nearer than FIRST_FAR_PLACE. In the first invasion wave four raiders take places 0 to
 * 3, and the two slingers follow from the far ones. An id that isn't listed, such as a boss's,
 * passes through unchanged.
 */
export const fieldDwellers = [
  one(M.SACK_THIEF, "thief", FAST, ["扛麻袋的小偷", "扛麻袋的小偷", "Thief with a sack"]),
  one(M.FAT_THIEF, "fatThief", TANK, ["贪心的小偷", "貪心的小偷", "Thief who took too much"]),
  one(M.FROST_RAIDER, "frostberry", NORMAL, ["霜冻先锋", "霜凍先鋒", "Frost raider"]),
  one(M.FROST_SLINGER, "slinger", LONG, ["雪球投手", "雪球投手", "Snowball slinger"], { throws: "foe_snowball" }),
  one(M.FROST_BRUTE, "yeti", TANK, ["冰原壮汉", "冰原壯漢", "Frost brute"]),
  one(M.LOOSE_NUT, "nut", FAST, ["松掉的螺母", "鬆掉的螺帽", "Loose nut"]),
  one(M.OIL_CAN, "oilCan", LONG, ["乱喷的油壶", "亂噴的油壺", "Squirting oil can"], { throws: "foe_oil" }),
  one(M.OLD_BOILER, "boiler", TANK, ["老锅炉", "老鍋爐", "Old boiler"]),
  one(M.TOWER_WISP, "ghost", NORMAL, ["迷路的魂灵", "迷路的魂靈", "Lost soul"], { flies: true }),
  one(M.TOWER_CANDLE, "candle", LONG, ["守夜蜡烛", "守夜蠟燭", "Candle on watch"], { throws: "foe_hex" }),
  one(M.TOWER_ARMOUR, "armour", TANK, ["空盔甲", "空盔甲", "Empty armour"]),
  // In the guard a monster attacks from wherever it is, so all of these throw.
  one(M.GATE_ARCHER, "corn", NORMAL, ["攻城散兵", "攻城散兵", "Skirmisher"], { throws: "tomato" }),
  one(M.GATE_BOMBER, "bomb", TANK, ["攻城炮手", "攻城炮手", "Bombardier"], { throws: "foe_popcorn" }),
];

/** They lead a copy's last wave. */
const leaders: readonly Boss[] = [
  {
    id: M.ICE_DRAGON,
    look: "boss_dragon",
    name: ["感冒的冰龙", "感冒的冰龍", "Ice dragon with a cold"],
    skill: BossSkill.BRAIN_FREEZE,
    passive: Passive.TEMPER,
    says: [["这不是龙息，是喷嚏。", "這不是龍息，是噴嚏。", "That wasn't my breath. I sneezed."]],
  },
  {
    id: M.FACTORY_FOREMAN,
    look: "boss_foreman",
    name: ["发条厂长", "發條廠長", "Clockwork foreman"],
    skill: BossSkill.HOT_TEA,
    passive: Passive.BOILS_OVER,
    says: [["本厂已安全生产零天。", "本廠已安全生產零天。", "Days without an accident: none."]],
  },
  {
    id: M.SIEGE_CAPTAIN,
    look: "boss_captain",
    name: ["攻城队长", "攻城隊長", "Siege captain"],
    skill: BossSkill.QUICK_DRAW,
    passive: Passive.TEMPER,
    says: [["开门！我们有预约。", "開門！我們有預約。", "Open up! We have an appointment."]],
  },
];

/** The examiner of a class transfer. */
export const master: Boss = {
  id: M.CLASS_MASTER,
  look: "boss_examiner",
  name: ["转职考官", "轉職考官", "The Examiner"],
  skill: BossSkill.SPOTLIGHT,
  passive: Passive.TEMPER,
  says: [["这道题要考。", "這道題要考。", "This will be on the test."]],
};

/** The three that never die. */
const greatBosses: readonly Boss[] = [
  {
    id: M.WORLD_BOSS,
    look: "boss_greatHillEater",
    name: ["吞山巨兽", "吞山巨獸", "The Hill Eater"],
    skill: BossSkill.ROCKFALL,
    passive: Passive.TEMPER,
    says: [["再来一座，我还没饱。", "再來一座，我還沒飽。", "One more hill. I'm still peckish."]],
  },
  {
    id: M.FAMILY_BOSS,
    look: "boss_greatGuest",
    name: ["不速之客", "不速之客", "The Guest Who Stays"],
    skill: BossSkill.LANTERN_PARADE,
    passive: Passive.TEMPER,
    says: [["我再坐一会儿就走。", "我再坐一會兒就走。", "I'll only stay a minute."]],
  },
  {
    id: M.FAMILY_MULTI_BOSS,
    look: "boss_greatLava",
    name: ["熔岩老祖", "熔岩老祖", "Grandfather Lava"],
    skill: BossSkill.STOMP,
    passive: Passive.TEMPER,
    says: [["全家都来了？一起上吧。", "全家都來了？一起上吧。", "The whole family? How nice."]],
  },
];

/** Who never leaves its place has to reach everybody from there. */
const WHOLE_FIELD = 520;

// forEach also passes the index and the array, so a second parameter of enterDweller would receive
// the index.
fieldDwellers.forEach(enterDweller);
for (const boss of leaders) enterBoss(boss);
// The examiner fights in the class trial and also joins the tower's last wave on every tenth
// level, so a change to him affects both.
enterBoss(master, { reach: WHOLE_FIELD });
// In the family raid the boss stands at x 160 and the farthest helper at -280, 130 higher: about
// 459 apart, within the 520.
for (const boss of greatBosses) enterBoss(boss, { reach: WHOLE_FIELD, scale: 3 });
