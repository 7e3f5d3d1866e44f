/*
 * Gathers the game-wide constants and registers them as a single GlobalParam row. The constants
 * are split by area into typed groups, and the last statement spreads those groups into one object
 * and hands it to rows. Nothing is exported, so the module does its work by being loaded. Prices
 * and rewards are mostly built with item(id, count), and ids of goods, buffs, maps and guides come
 * from the modules that define them, so a change there carries through to this row.
 */
import { GeneralItemId as Id, BattlePropertyType as Property, UseLogicType } from "../../../src/config/enums.ts";
import { ChatChannel, ChatSupportType, GeneralQuality as Quality } from "../../../src/config/openEnums.ts";
import { at, item, type RowOf, rows, text } from "../rows.ts";
import { bullet } from "./battle/assets.ts";
import { Buff, Place } from "./battle/ids.ts";
import { princess } from "./battle/npcs.ts";
import { tollgates } from "./battle/tollgates.ts";
import { RUNG } from "./items/currencies.ts";
import { PassGoods } from "./items/passGoods.ts";
import { RuneItem } from "./items/runeGoods.ts";
import { SoulGoods } from "./items/soulGoods.ts";
import { Mount } from "./looks/ids.ts";
import { fragmentItem, UNLOCK_COST } from "./looks/seniorPieces.ts";
import { Gift } from "./progress/gifts.ts";
import { hints } from "./progress/guides.ts";
import { Source } from "./progress/sources.ts";

/**
 * Each group below holds only part of the row and still has this type, so none of these fields can
 * be required. The compiler therefore won't report a setting that has been left out.
 */
type Settings = RowOf<"GlobalParam">;

/** Battle time in seconds, lengths in the battle's units, of which the idle battle's picture shows 720 × 560. */
const battle: Settings = {
  SOLIDERSIZESCALE: 1,
  SOLIDERSEQFRAMEANIMSPEED: 2,
  SOLIDERMOVESPEEDSCALE: 1,
  SOLIDERANIMATORPLAYFASTESTTHRESHOLD: 500,
  SOLIDERANIMATORPLAYMAXSPEED: 5,
  SOLIDEROUTINTDURMOVE: 2,
  SOLIDEROUTINTDURJUMP: 0.5,
  SOLIDEROUTINTHIGHTJUMP: 200,
  SOLIDEROUTINTDIS: 600,
  HEROSIZESCALE: 1,
  PARTNERSIZESCALE: 0.7,
  PARTNERATKNUM: 1,
  HPBARYOFFSET: 25,
  HPBARYOFFSETHERO: -20,
  MONSTERDOWNCOINRATE: 20,
  BULLETFLYSPEED: 1000,
  BULLETFIGHTBACKINV: 0.1,
  BULLETALLSCALE: 1,
  TUOWEISPEED: 2.5,
  TUOWEIMAXLENGTH: 1.5,
  ATKSANSHOOTANGLE: 15,
  AUTOSKILLINV: 0.5,
  HANDATKCD: 0.2,
  HANDATKBULLETASSET: bullet("acorn"),
  HANDATKHURTFACTOR: 0.5,
  BATTLESHOUTRANDOMINV: at(6, 16),
  STUNBUFFID: Buff.STUNNED,
  STUNBUFFSTAYTIME: 1.5,
  HOLDRESTOREHPBUFFID: Buff.REGENERATION,
  HITFLYHEIGHT: 120,
  HITFLYDISTANCE: 120,
  HITFLYDUR: 0.5,
  WALLSIZE: 100,
  WALLSPRINTSPEEDSCALE: 2,
  WALLSPRINTTIME: 1,
  WALLSPRINTTIMEBOSS: 2,
  WALLLEFTBACKDISTANCE: 150,
  MAPROLLSPEED: 0.1,
  MAPSPRINTSPEEDSCALE: 2,
  mapMoveWidth: 720,
  BOSSUNDERBOXCOUNT: 3,
  BOSSUNDERCIRCLESCALE: 1,
  MAGICNETRANGE: 300,
  COPY4NPCID: princess,
  TOLLGATEFORCERESTARTID: 1010103,
  PVPSCENEMAPID: Place.ARENA,
  PVPBATTLETIMELIMIT: 90,
  FARMPVPSCENEMAPID: Place.ARENA,
  FARMPVPTIMELIMIT: 90,
  SLAVEPVPSCENEMAPID: Place.ARENA,
  SLAVEPVPTIMELIMIT: 90,
  PARKPVPSCENEMAPID: Place.ARENA,
  PARKPVPTIMELIMIT: 90,
  LADDERPVPSCENEMAPID: Place.ARENA,
  LADDERPVPTIMELIMIT: 90,
  FACTIONBOSSSCENEMAPID: Place.ARENA,
  FACTIONBOSSTIMELIMIT: 90,
  copyNultiBossMemberCount: 3,
  /** A guard copy's points, and what an ordinary monster and a boss take of them by getting through. */
  copyGuardInfo: [10, 1, 5],
  familyMultiBossBattlePlayerCount: 4,
  battleFailedObtainSourceIds: [Source.TREASURE_BOX, Source.SKILLS, Source.SUMMON],
};

/**
 * Some values here are derived. hookFirstId takes the first entry of tollgates, and its "!" only
 * quiets the compiler: an empty list would put undefined in the row. equipPartPlayerLv counts from
 * index 0, so it pairs key 1 with value 1, up to key 10 with value 10. The artifactSubPropertyNum
 * ranges climb by one with each quality and share an end: 1 to 2, 2 to 3, 3 to 4. grownRoadGrand
 * grants UNLOCK_COST pieces of the lamb, so it follows that cost.
 */
const hero: Settings = {
  hookFirstId: tollgates[0]!,
  playerCreateInitItem: [item(Id.DIAMOND, 500), item(Id.COIN, 10_000), item(Id.RADISH, 100)],
  playerPromptGiftBag: [item(Id.DIAMOND, 100), item(Id.RADISH, 50), item(Id.SPEED_UP_TICKET, 5)],
  welcomeFirst: [item(Id.RADISH, 50)],
  playerChangedNameConsume: item(Id.DIAMOND, 200),
  playerChangedGenderConsume: item(Id.DIAMOND, 200),
  factionSkillOpenLv: 3,
  factionResetConsume: item(Id.DIAMOND, 500),
  runeUnlockConsume: item(RuneItem.ALARM_CLOCK),
  runeConvert: item(RuneItem.DUST, 50),
  equipPartPlayerLv: Array.from({ length: 10 }, (_, index) => ({ key: index + 1, value: 1 + index })),
  boxAutoFilterCondition: [
    Property.ATK_CRIT_RATE,
    Property.ATK_DOUBLE_RATE,
    Property.FIGHTBACK_RATE,
    Property.STUN_RATE,
    Property.DODGE_RATE,
  ],
  propertyTipsList: [Property.HP, Property.ATK, Property.DEF, Property.SPEED],
  /** Minutes. */
  speedUpTicketTime: 5,
  soulResetNeedItem: [item(Id.DIAMOND, 100)],
  soulDecomposeQualityList: [0, Quality.GREEN, Quality.BLUE, Quality.PURPLE, Quality.GOLD],
  soulOptionalGiftIds: [SoulGoods.CASKET],
  mountRefitGuideExp: 10,
  artifactSubPropertyNum: [
    [Quality.PURPLE, { low: 1, high: 2 }],
    [Quality.GOLD, { low: 2, high: 3 }],
    [Quality.RED, { low: 3, high: 4 }],
  ],
  artifactCopyBuffItemReset: item(Id.DIAMOND, 50),
  grownRoadGrand: item(fragmentItem(UseLogicType.MOUNT, Mount.LAMB), UNLOCK_COST),
  /** Seconds without a touch. */
  POWERSAVINGUSERACTIVE: 300,
  guideAdditionalTimeLimit: 10,
  guideAdditionalLvLimit: 8,
  guideAdditionalIds: hints,
};

/** Times to join and recover in minutes or seconds, as the readers take them. */
const family: Settings = {
  familyFirstJoinReward: [item(Id.DIAMOND, 100), item(Id.FAMILY_COIN, 100)],
  familyCreate: item(Id.DIAMOND, 300),
  familyNameUpdate: item(Id.DIAMOND, 200),
  familyUpdateFlagConsume: item(Id.DIAMOND, 100),
  familyAssistReward: item(Id.FAMILY_COIN, 5),
  familyAssistPeopleCount: 20,
  familyLeaveCd: 60,
  familyMapPlayerCountLimit: 12,
  familyNoticeLength: 60,
  familyAutoApplyConditionList: [0, 10, 20, 30, 50],
  familySingleBossBoxGeneral: Gift.BOSS_BOX,
  familySingleBossBoxAdvance: Gift.GREAT_BOSS_BOX,
  familySingleBossAssistFight: 3,
  familySingleBossAssistReward: [item(Id.FAMILY_COIN, 20)],
  familySingleBossRecover: 2 * 3600,
  familyActivityQuestionReward: [item(Id.FAMILY_COIN, 10)],
  familyActivityDiceReward: [item(Id.FAMILY_COIN, 10)],
};

/**
 * Rewards are lists of items, even when there is just one, while ladderArenaChallengeItem is a
 * bare id without a count. A battle gives 10 warrior points, so an overflow score of 100 equals
 * the points of ten battles.
 */
const arena: Settings = {
  arenaBattleReward: [item(Id.COIN, 500), item(Id.RADISH, 2), item(Id.WARRIOR_POINTS, 10)],
  ladderArenaBattleReward: [item(Id.COIN, 1000), item(RUNG, 15), item(Id.KNIGHT_POINTS, 10)],
  ladderArenaChallengeItem: Id.LADDER_TOKEN,
  ladderArenaChallengeLimit: 10,
  ladderArenaMaxDecide: 5,
  fundArenaOverflowScore: 100,
  fundArenaOverflowReward: [item(Id.RADISH, 20)],
  fundCrossArenaOverflowScore: 100,
  fundCrossArenaOverflowReward: [item(Id.RADISH, 20)],
  fundCrossArenaRecovery: [item(Id.DIAMOND, 20)],
};

/**
 * The plain numbers carry no unit, and the names don't settle it, so look at how a value is read
 * before changing it. homeParkManagementInterval is a range, with low not above high.
 */
const home: Settings = {
  homeFarmRefreshInterval: 60,
  homeFarmVegetealRatio: 1000,
  homeParkManagementInterval: { low: 5, high: 20 },
  homeParkDefenceRecover: 60,
  homeParkInterval: 10,
  homeParkLimit: 5,
  homeParkProtect: 60,
  homeParkRefreshInterval: 60,
  homeParkRewardHalf: 12,
  homeParkRewardLimit: 24,
  homeParkRobPunish: 30,
  homeSlaveArrestInterval: 2,
  homeSlaveAutoRelease: 24,
  homeSlaveCount: 4,
  homeSlaveRefreshInterval: 60,
  homeSlaveRewardOnlineLimit: 8,
  homeSlaveRewardOfflineLimit: 12,
};

/**
 * One array serves all three support types in chatSupportChannels, so adding or removing a channel
 * here changes each of them.
 */
const everywhere = [ChatChannel.WORLD, ChatChannel.FAMILY, ChatChannel.FRIEND];
/**
 * Three marquees share this one text. The %s places are filled by position, first the winner and
 * then the prize, so a translation has to keep that order. A marquee that needs its own wording
 * needs its own text call.
 */
const prizeNews = text(
  "恭喜 %s 转出了 %s，旁边的松鼠说不算数。",
  "恭喜 %s 轉出了 %s，旁邊的松鼠說不算數。",
  "%s has won %s. The squirrel beside it says it doesn't count.",
);

/**
 * At 120 pixels a second a line covers 600 pixels in 5 seconds, at 240 in 2.5. The queue's maximum
 * should stay above marqueeSpeedCount, or there could never be enough lines waiting for the faster
 * speed.
 */
const company: Settings = {
  chatSupportChannels: [ChatSupportType.HOME_SLAVE, ChatSupportType.HOME_FARM, ChatSupportType.HOME_PARK].map(
    (supportType) => ({ supportType, channels: everywhere }),
  ),
  /** Pixels in a second; the faster one when more lines wait than the count says. */
  marqueeNormalTweenSpeed: 120,
  marqueeSpeedTweenSpeed: 240,
  marqueeSpeedCount: 3,
  marqueeQueueLengthMax: 20,
  multiRedPacketOpenSend: 3,
  nobilityChargeLimit: 9_800,
  luckyGachaponMarquee: prizeNews,
  wishingTreeMarquee: prizeNews,
  festivalCruiseMarquee: prizeNews,
  luckyRewardTimesDailyMax: 10,
  luckyTurnCooldown: 60,
  flyBombDurationTime: 12,
  flyBombOffsetY: 80,
};

/**
 * These are bare ids of pass goods, not item stacks with a count, and each tollgate fund has a
 * field of its own.
 */
const funds: Settings = {
  fundShopGoodArena: PassGoods.ARENA_FUND,
  fundShopGoodPlayerGrade: PassGoods.GRADE_FUND,
  fundShopGoodTreasureBox: PassGoods.BOX_FUND,
  fundShopGoodTollgateOne: PassGoods.TOLLGATE_FUND_1,
  fundShopGoodTollgateTwo: PassGoods.TOLLGATE_FUND_2,
  fundShopGoodTollgateThree: PassGoods.TOLLGATE_FUND_3,
};

// The groups share no key at present, so their order doesn't matter. If two did, the later one
// would win without an error: a soulResetNeedItem added to family would replace the one in hero.
rows("GlobalParam", [{ ...funds, ...battle, ...hero, ...family, ...arena, ...home, ...company }]);
