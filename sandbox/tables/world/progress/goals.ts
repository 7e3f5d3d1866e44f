/*
 * Turns a kind of goal and its parameter into the fields by which a mission row asks for
 * something. The table gives each goal that is in use its words in three languages, and its keys
 * make up the type `Goals`, which is what `mission` accepts. `mission` enters the words and puts
 * the id of the text beside the goal and the untouched parameter. Nothing is filled in here: each
 * "%s" goes into the text as it stands. Where there are two, they come in the same order in all
 * three languages, so one parameter serves them all.
 */
import { MissionLogicEnum as Goal } from "../../../../src/config/enums.ts";
import { text } from "../../rows.ts";
import type { Words } from "../words.ts";

/** The texts' "%s" take the goal's parameter, or the name that it stands for. */
const goals = {
  [Goal.GRADE]: ["角色达到 %s 级", "角色達到 %s 級", "Reach level %s"],
  [Goal.OPEN_TREASURE_BOX]: ["打开 %s 次宝箱", "打開 %s 次寶箱", "Open the box %s times"],
  [Goal.KILL_MONSTER]: ["击败 %s 只怪物", "擊敗 %s 隻怪物", "Beat %s monsters"],
  [Goal.TOLLGATE]: ["通过 %s", "通過 %s", "Clear %s"],
  [Goal.BOX_GRADE]: ["宝箱达到 %s 级", "寶箱達到 %s 級", "Raise the treasure box to level %s"],
  [Goal.SELL_EQUIP]: ["卖掉 %s 件装备", "賣掉 %s 件裝備", "Sell %s pieces of gear"],
  [Goal.EQUIP_QUALITY]: ["穿上%s装备 %s 件", "穿上%s裝備 %s 件", "Wear %s gear or better ×%s"],
  [Goal.DRAW_SKILL]: ["召唤 %s 次技能", "召喚 %s 次技能", "Summon %s skills"],
  [Goal.DRAW_PARTNER]: ["召唤 %s 次伙伴", "召喚 %s 次夥伴", "Summon %s partners"],
  [Goal.DRAW_SKILL_TOTAL]: ["累计召唤 %s 次技能", "累計召喚 %s 次技能", "Summon %s skills in all"],
  [Goal.DRAW_PARTNER_TOTAL]: ["累计召唤 %s 次伙伴", "累計召喚 %s 次夥伴", "Summon %s partners in all"],
  [Goal.SKILL_ON]: ["装上 %s 个技能", "裝上 %s 個技能", "Equip a skill ×%s"],
  [Goal.PARTNER_ON]: ["带上 %s 个伙伴", "帶上 %s 個夥伴", "Take a partner along ×%s"],
  [Goal.STRENGTHEN_SKILL]: ["累计强化技能 %s 次", "累計強化技能 %s 次", "Upgrade skills ×%s in all"],
  [Goal.STRENGTHEN_PARTNER]: ["累计强化伙伴 %s 次", "累計強化夥伴 %s 次", "Upgrade partners ×%s in all"],
  [Goal.FIGHT_POWER]: ["战力达到 %s", "戰力達到 %s", "Reach a power of %s"],
  [Goal.RECEIVE_PREDICTION]: ["领取一份功能预告奖励", "領取一份功能預告獎勵", "Claim a reward in “Coming up”"],
  [Goal.ONLINE_REWARD]: ["领取 %s 次挂机收益", "領取 %s 次掛機收益", "Collect idle loot ×%s"],
  [Goal.SHOP_BUY]: ["在商城领取或购买 %s 次", "在商城領取或購買 %s 次", "Get something in the shop ×%s"],
  [Goal.DEC_DIAMOND]: ["花掉 %s 颗钻石", "花掉 %s 顆鑽石", "Spend %s diamonds"],
  [Goal.ARENA]: ["参加 %s 场竞技", "參加 %s 場競技", "Fight in the arena ×%s"],
  [Goal.CONSUME_ITEM]: ["用掉%s %s 个", "用掉%s %s 個", "Use %s ×%s"],
  [Goal.FACTION_AWAKEN]: ["完成职业觉醒", "完成職業覺醒", "Awaken your class"],
  [Goal.HOME_INSTITUTE_COMPLET]: ["完成 %s 项研究", "完成 %s 項研究", "Finish a research ×%s"],
  [Goal.HALIDOM_LV]: ["%s 件圣物达到 %s 级", "%s 件聖物達到 %s 級", "Relics ×%s at level %s"],
  [Goal.SOUL_ON]: ["戴上 %s 枚魂环", "戴上 %s 枚魂環", "Wear a soul ring ×%s"],
  [Goal.LOGIN]: ["登录 %s 次", "登入 %s 次", "Log in ×%s"],
  [Goal.FRIEND_GIVE]: ["给好友赠送 %s 次金币", "給好友贈送 %s 次金幣", "Give a friend coins ×%s"],
  [Goal.SHARE]: ["分享 %s 次游戏", "分享 %s 次遊戲", "Share the game ×%s"],
  [Goal.CHAT]: ["在聊天里说 %s 句话", "在聊天裡說 %s 句話", "Say hello in the chat ×%s"],
  [Goal.HOME_MINING_TIME]: ["在矿洞挖掘 %s 次", "在礦洞挖掘 %s 次", "Dig in the mine ×%s"],
  [Goal.HOME_ALTAR_ITEM]: ["在祭台祈得 %s 个词条", "在祭台祈得 %s 個詞條", "Pray for bonuses at the altar ×%s"],
  [Goal.HOME_FARM_PLANT]: ["在农场播种 %s 次", "在農場播種 %s 次", "Sow on the farm ×%s"],
  [Goal.HOME_FARM_RECEIVE]: ["在农场收获 %s 次", "在農場收穫 %s 次", "Bring in a harvest ×%s"],
  [Goal.HOME_FARM_FERTILIZE]: ["施肥 %s 次", "施肥 %s 次", "Fertilise a crop ×%s"],
  [Goal.HOME_FARM_VEGETEAL]: ["偷菜 %s 次", "偷菜 %s 次", "Steal a crop ×%s"],
  [Goal.HOME_PARK]: ["在停车场停放 %s 次坐骑", "在停車場停放 %s 次坐騎", "Park a mount ×%s"],
  [Goal.FACTION_TRANSFER_STAGE]: ["完成 %s 转", "完成 %s 轉", "Complete class change %s"],
  [Goal.TITLE_LEVEL]: ["头衔达到 %s 阶", "頭銜達到 %s 階", "Reach a title of tier %s"],
  [Goal.MOUNT_UPGRADE]: ["坐骑累计升到 %s 星", "坐騎累計升到 %s 星", "Raise your mount to %s stars"],
  [Goal.ARTIFACT_LV]: ["神器达到 %s 级", "神器達到 %s 級", "Raise the artifact to level %s"],
  [Goal.COPY]: ["通过第 %s 关：%s", "通過第 %s 關：%s", "Clear level %s: %s"],
  [Goal.COPY_TIMES]: ["挑战%s %s 次", "挑戰%s %s 次", "Take on the %s ×%s"],
  [Goal.FAMILY_CONTRIBUTE]: ["加入家族并捐献 %s 次", "加入家族並捐獻 %s 次", "Join a family and donate ×%s"],
  [Goal.FAMILY_SINGLE_BOSS]: ["挑战家族单人首领 %s 次", "挑戰家族單人首領 %s 次", "Go on the family's lone hunt ×%s"],
  [Goal.JOIN_ADVERSARIAL]: ["累计参加 %s 场天梯", "累計參加 %s 場天梯", "Fight on the ladder ×%s in all"],
} satisfies Partial<Record<Goal, Words>>;
/**
 * Just the goals that have words. `satisfies` checks the table but keeps its exact keys, so a goal
 * missing from it is refused when the types are checked. Were the table annotated as a Partial
 * instead, any goal would pass, its words could be undefined, and spreading them in `mission`
 * would throw. A line added above widens this type by itself. Some goals, such as FACTION_AWAKEN,
 * have no "%s" at all, but `mission` still wants a parameter for them.
 */
export type Goals = keyof typeof goals;

/** What a mission of any kind asks for. */
export const mission = (goal: Goals, logicParam: string) => ({
  descId: text(...(goals[goal] as Words)),
  logicId: goal,
  logicParam,
});
