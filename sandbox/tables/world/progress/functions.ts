/*
 * Enters a FunctionOpen row for each number in the feature enum except NONE, and so decides what
 * is open at once and what a hero has to earn. A gate ties a feature to one condition: a player
 * level, a tollgate or a finished mission. The gates are looked up by feature, and their place in
 * the list becomes the row's sort, so moving a line moves the feature. A feature without a gate
 * gets a row without conditions, with a name only if `names` has one, and is banned if `closed`
 * lists it.
 */
import { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import { OpenCondiType } from "../../../../src/config/openEnums.ts";
import { rows } from "../../rows.ts";
import { named, type Words } from "../words.ts";

/**
 * The gate of HOME_SLAVE reads this too, so whoever imports the number agrees with the level at
 * which the feature opens. Change it here, not in the list.
 */
export const RETAINERS_LEVEL = 20;

/**
 * The parameter is a string even for a plain number: level 3 becomes "3".
 */
const fromLevel = (level: number) => ({ type: OpenCondiType.PLAYER_LEVEL, param: `${level}` });
/**
 * Takes a tollgate's id and not a count: 101 asks for that very tollgate.
 */
const afterTollgate = (id: number) => ({ type: OpenCondiType.TOLLGATE, param: `${id}` });
/**
 * Takes a mission's id, so the features behind it depend on the numbering of the missions:
 * renumber those, and these gates move.
 */
const afterMission = (id: number) => ({ type: OpenCondiType.MISSION_FINISH, param: `${id}` });
/**
 * The three helpers answer the same shape, so the return type of one serves for all of them.
 */
type Condition = ReturnType<typeof fromLevel>;

/** Townsfolk below it have no car park either. */
export const PARK_LEVEL = 19;

/** What a new hero grows into, roughly in this order. Everything else is open from the start. */
const gates: readonly (readonly [id: Feature, condition: Condition, name: Words])[] = [
  // The notices open at a login, and would cover the guide's welcome.
  [Feature.ANNOUNCEMENT, afterMission(2), ["公告", "公告", "News"]],
  [Feature.EQUIP_BOX_UPGRADE, afterMission(3), ["宝箱升级", "寶箱升級", "Box upgrade"]],
  // It unlocks the tab behind which the skills lie.
  [Feature.FACTION, fromLevel(3), ["职业", "職業", "Classes"]],
  [Feature.SKILL_CONFIG, fromLevel(3), ["技能", "技能", "Skills"]],
  [Feature.SUMMON_SKILL, afterTollgate(101), ["技能召唤", "技能召喚", "Skill summon"]],
  [Feature.EQUIP_BOX_AUTO, fromLevel(5), ["自动开箱", "自動開箱", "Auto-open"]],
  [Feature.DOUBLE_BATTLE, fromLevel(5), ["战斗加速", "戰鬥加速", "Speed-up"]],
  [Feature.SUMMON_PARTNER, afterTollgate(102), ["伙伴召唤", "夥伴召喚", "Partner summon"]],
  [Feature.PARTNER_CONFIG, afterTollgate(102), ["伙伴", "夥伴", "Partners"]],
  [Feature.DAILY_MISSION, fromLevel(6), ["每日任务", "每日任務", "Daily missions"]],
  [Feature.DAILY_MISSION_MAIN, fromLevel(6), ["任务", "任務", "Missions"]],
  [Feature.GROWN_ROAD, fromLevel(6), ["成长之路", "成長之路", "Growth road"]],
  [Feature.PASS_TOLLGATE_GIFT, fromLevel(7), ["闯关狂送", "闖關狂送", "Stage rush"]],
  [Feature.LUCKY_TURNTABLE, fromLevel(7), ["幸运转盘", "幸運轉盤", "Lucky wheel"]],
  [Feature.TITLE, fromLevel(8), ["头衔", "頭銜", "Titles"]],
  [Feature.SHOP49, fromLevel(9), ["新手礼包", "新手禮包", "Starter gift"]],
  [Feature.ARENA, fromLevel(10), ["竞技场", "競技場", "Arena"]],
  [Feature.ONE_YUAN_DIRECT_PURCHASE, fromLevel(11), ["一元购", "一元購", "¥1 packs"]],
  [Feature.CRAZY_PRIMITIVE_MAN, fromLevel(12), ["疯狂原始人", "瘋狂原始人", "Crazy caveman"]],
  [Feature.LIMIT_GIFT, fromLevel(12), ["限时礼包", "限時禮包", "Limited gifts"]],
  [Feature.BOX_LIMIT_GIFT, fromLevel(13), ["宝箱礼包", "寶箱禮包", "Box gifts"]],
  [Feature.MOUNT_UPGRADE, fromLevel(14), ["坐骑", "坐騎", "Mounts"]],
  [Feature.COPY_CHASE_THIEF, fromLevel(15), ["追捕小偷", "追捕小偷", "Thief hunt"]],
  [Feature.LIMIT_CHARGE_MAIN, fromLevel(15), ["限时累充", "限時累充", "Top-up gifts"]],
  [Feature.FAMILY_BASE, fromLevel(16), ["家族", "家族", "Family"]],
  [Feature.FAMILY_SINGLE_BOSS, fromLevel(16), ["单人首领", "單人首領", "Lone hunt"]],
  [Feature.FAMILY_MULTI_BOSS, fromLevel(16), ["集体首领", "集體首領", "Family raid"]],
  [Feature.MOUNT_EMPOWER, fromLevel(17), ["坐骑赋能", "坐騎賦能", "Empowering mounts"]],
  [Feature.MOUNT_SENIOR, fromLevel(17), ["高级坐骑", "高級坐騎", "Rare mounts"]],
  [Feature.TEN_PERCENT_OFF, fromLevel(17), ["特惠福利", "特惠福利", "Discounts"]],
  [Feature.HOME_ALL, fromLevel(18), ["家园", "家園", "Home"]],
  [Feature.HOME_INSTITUTE, fromLevel(18), ["研究所", "研究所", "Institute"]],
  [Feature.HOME_FARM, fromLevel(18), ["农场", "農場", "Farm"]],
  [Feature.HOME_ALTAR, fromLevel(19), ["祭台", "祭台", "Altar"]],
  [Feature.HOME_PARK, fromLevel(PARK_LEVEL), ["停车场", "停車場", "Car park"]],
  [Feature.WAR_CAR_GIFT, fromLevel(19), ["战车豪礼", "戰車豪禮", "Cart gift"]],
  [Feature.HOME_SLAVE, fromLevel(RETAINERS_LEVEL), ["随从", "隨從", "Retainers"]],
  [Feature.COPY_MONSTER_INVADE, fromLevel(20), ["怪物入侵", "怪物入侵", "Invasion"]],
  [Feature.COPY_FACTION_TRANSFER, fromLevel(20), ["转职试炼", "轉職試煉", "Class trial"]],
  [Feature.SOARING_GIFT, fromLevel(21), ["飞升礼包", "飛升禮包", "Soaring gifts"]],
  [Feature.ARTIFACT_SYS, fromLevel(22), ["神器", "神器", "Artifacts"]],
  [Feature.ACTIVITY_SPRINT_MAIN, fromLevel(23), ["限时冲榜", "限時衝榜", "Sprints"]],
  [Feature.LUCKY_GACHAPON, fromLevel(23), ["幸运扭蛋", "幸運扭蛋", "Lucky capsules"]],
  [Feature.COPY_REFIT_FACTORY, fromLevel(24), ["改装工厂", "改裝工廠", "Refit factory"]],
  [Feature.MOUNT_REFIT, fromLevel(24), ["坐骑改装", "坐騎改裝", "Refitting mounts"]],
  [Feature.ARTIFACT_SENIOR_SYS, fromLevel(25), ["高级神器", "高級神器", "Rare artifacts"]],
  [Feature.HALIDOM_SYS, fromLevel(26), ["圣物", "聖物", "Relics"]],
  [Feature.ANCIENT_TREASURY_LOCAL, fromLevel(27), ["史诗宝库", "史詩寶庫", "Epic treasury"]],
  [Feature.ANCIENT_TREASURY_WHOLE, fromLevel(27), ["至尊宝库", "至尊寶庫", "Supreme treasury"]],
  [Feature.ANCIENT_GIFT, fromLevel(27), ["远古馈赠", "遠古饋贈", "Ancient gift"]],
  [Feature.COPY_MULTI_BOSS, fromLevel(28), ["世界首领", "世界首領", "World boss"]],
  [Feature.SOUL_SYS, fromLevel(30), ["魂环", "魂環", "Soul rings"]],
  [Feature.COPY_GUARD_PRINCESS, fromLevel(32), ["护送公主", "護送公主", "Guard the princess"]],
  [Feature.MAGIC_NET, fromLevel(34), ["法珠", "法珠", "Magic orbs"]],
  [Feature.COPY_MAGIC_NET, fromLevel(34), ["法珠洞窟", "法珠洞窟", "Cave of orbs"]],
  [Feature.BACK, fromLevel(36), ["羽翼", "羽翼", "Wings"]],
  [Feature.LADDER_ARENA, fromLevel(40), ["天梯", "天梯", "Ladder"]],
  [Feature.FACTION_RUNE, fromLevel(45), ["符文", "符文", "Runes"]],
];

/** Open from the start, and shown by their names in the list of passes and funds. */
const names: Partial<Record<Feature, Words>> = {
  [Feature.FUND_PLAYER_GRADE]: ["等级基金", "等級基金", "Level fund"],
  [Feature.FUND_TREASURE_BOX]: ["宝箱基金", "寶箱基金", "Box fund"],
  [Feature.FUND_TOLLGATE]: ["闯关基金", "闖關基金", "Stage fund"],
  [Feature.FUND_ARENA]: ["竞技基金", "競技基金", "Warrior fund"],
  [Feature.FUND_ARENA_CROSS]: ["跨服竞技基金", "跨服競技基金", "Knight fund"],
  [Feature.ACTIVE_PASS_CARD]: ["活跃战令", "活躍戰令", "Adventure pass"],
  [Feature.FARM_PASS_CARD]: ["农场战令", "農場戰令", "Farm pass"],
};

/** What needs a friend list or a store that the sandbox has no counterpart of. */
const closed: readonly Feature[] = [Feature.RANKING_WECHAT, Feature.ACCOUNT_BIND_SWITCH];

/**
 * The index is kept beside the gate because the row's sort is made from it. A Map holds one entry
 * per key, so if a feature were listed twice, the later line would win, condition and sort
 * included.
 */
const gated = new Map(gates.map((gate, index) => [gate[0], { gate, index }]));
/**
 * A numeric enum holds its names as values too, for the way back from number to name. The type
 * check keeps the numbers alone. NONE gets no row, as other tables use it to say that no feature
 * has to be open.
 */
const all = Object.values(Feature).filter((id): id is Feature => typeof id === "number" && id !== Feature.NONE);

rows(
  "FunctionOpen",
  all.map((id) => {
    const found = gated.get(id);
    // Matters only without a gate: a gated feature takes its name from the gate, even if it stood
    // in both lists.
    const title = names[id];
    // Spreading an undefined title adds nothing, so unnamed features simply lack the name fields.
    // The 100 keeps these rows behind the gated ones, whose sort starts at 1 and stays below 100
    // while there are fewer than a hundred gates.
    if (!found) return { id, ...(title && named(title)), sort: 100 + id, forceBan: closed.includes(id) };
    const [, condition, name] = found.gate;
    // The first gate gets sort 1, the second 2. `forceBan` isn't set here, so listing a gated
    // feature in `closed` has no effect: take its gate away first. The conditions are a list,
    // though a gate brings just one.
    return { id, ...named(name), sort: 1 + found.index, openConditions: [condition] };
  }),
);
