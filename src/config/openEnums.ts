// Enums whose numbers only the tables and the server give. Both are ours here, so the numbers are settled in this file, which
// the sandbox server shares.

/** How a model is animated. */
export enum AnimEnum {
  SPINE = 1,
  SEQUENCE,
}

/** How an effect is animated; anything else is a plain prefab. */
export enum AnimType {
  NONE,
  SPINE,
  ANIMATION,
}

/** The slots of a hero's looks. */
export enum AppearanceEnum {
  FASHION = 1,
  FACTION,
  MOUNT,
  WEAPON,
  ARTIFACT,
  HEAD,
  FACE,
  FOUNDATION,
  MAGIC_NET,
  WING,
  APPELLATION,
  AVATAR,
  AVATAR_FRAME,
  CHAT_BUBBLE,
}

export enum AppointPrivilege {
  APPOINT_SHAIKH = 1,
  APPOINT_ELDER,
  APPOINT_FAVOUR_MAN,
  APPOINT_MEMBER,
  EXIT_FAMILY,
}

export enum ArtifactType {
  NORMAL = 1,
  ADVANCED,
}

/** What family members can help with. */
export enum AssistSysEnum {
  SCIENCE_PARK = 1,
  BOX_LEVEL,
  FARM_BUILD_LV,
}

export enum AttackActionType {
  NONE,
  ATK,
  ATK_DOUBLE,
  ATK_FIGHTBACK,
  SKILL,
  PARTNER_ATK,
  PARTNER_ATK_DOUBLE,
  SUMMONER_ATK,
  MAGICNET_ATK,
  NPC_ATK,
  HAND_ATK,
}

export enum BackTypeEnum {
  NORMAL = 1,
  SENIOR,
}

/** How a property's value is shown. */
export enum BattlePropertyDataType {
  NUMBER_TYPE = 1,
  PERCENTAGE_TYPE,
  FRACTION_TYPE,
}

export enum BattlePropertyTypeGroup {
  BASE_TYPE = 1,
  SENIOR_TYPE,
  FINAL_TYPE,
}

export enum BattleTargetType {
  NONE,
  BOSS,
  PLAYER,
}

export enum BattleTargetType2 {
  NONE,
  SELF,
  TARGET,
}

export enum BattleTargetType3 {
  SELF_TEAM = 1,
  ENEMY_TEAM,
}

export enum BuffTargetType {
  SELF = 1,
  TARGET,
  SELF_PARTNER,
  SELF_PARTNER_ALL,
  TARGET_PARTNER_ALL,
}

/** What a buff is good or bad for; passives ask for it and remove by it. */
export enum BuffType {
  NONE,
  GAIN,
  HARM,
  CONTROL,
}

/** How goods are paid. */
export enum BuyEnum {
  ITEM = 1,
  INTER_BUY,
  ADVERT,
}

/** The period in which a limit counts. */
export enum BuyLimitEnum {
  NONE,
  DAILY,
  WEEK,
  MONTH,
  FOREVER,
  OP_ACTIVITY,
}

export enum ChatChannel {
  CROSS = 1,
  WORLD,
  FRIEND,
  FAMILY,
  NEWS,
  ACTIVITY,
}

export enum ChatSupportKey {
  FARM_LAND = 1,
  PARK_SPACE,
  PARK_PLAYER,
  PARK_PUBLIC,
}

export enum ChatSupportType {
  HOME_SLAVE = 1,
  HOME_FARM,
  HOME_PARK,
}

export enum ChatType {
  TEXT = 1,
  EMOJI,
  TALK_TEXT_TIP,
  RED_PACKET,
  SYSTEM_TEXT,
  FAMILY_ASSIST,
  SUPPORT,
}

export enum ConditionEnum {
  PLAYER_LEVEL = 1,
  BOX_LEVEL,
}

/** The tabs of the copy window. */
export enum CopyTagEnum {
  COPY = 1,
  SOUL_TOWER,
  FAMILY_SINGLE_BOSS,
  FAMILY_MUlTI_BOSS_READY,
  FAMILY_MUlTI_BOSS_BATTLE,
}

/** One time limit for the fight, or one for each wave. */
export enum CopyTimeLimitEnum {
  NONE,
  TOTAL,
  WAVE,
}

export enum CopyTypeEnum {
  CHASE_THIEF = 1,
  MONSTER_INVADE,
  MAGIC_NET,
  GUARD_PRINCESS,
  REFIT_FACTORY,
  MULTI_BOSS,
  SOULTOWER,
  FACTION_TRANSFER,
}

/** What a controlled unit can't do. */
export enum CtrlType {
  BAN_MOVE = 1,
  BAN_ATK_DEFAULT,
  BAN_ATK_DOUBLE,
  BAN_ATK_FIGHTBACK,
  BAN_SKILL,
  BAN_SKILLCD,
  BAN_PASSIVESKILL,
}

export enum DailyActivityIdEnum {
  FAMILY_MULTI_BOSS = 1,
}

export enum DamageActionType {
  NONE,
  STUN,
  DODGE,
  HIT_FLY,
  RESTORE_HP,
  CRIT,
}

export enum DrivingMoveMode {
  FRAME,
  TWEEN,
}

/** The ten parts of a set of equipment; the first three are seen on the hero. */
export enum EquipPartEnum {
  WEAPON = 1,
  HEAD,
  FACE,
  CLOTHES,
  GLOVES,
  BELT,
  SHOES,
  NECKLACE,
  RING,
  BOOK,
}

export enum FamilyPrivilege {
  MEMBER_APPLY = 1,
  FAMILY_LIST,
  FAMILY_LOG,
  FAMILY_EXIT,
  FAMILY_DISBAND,
  FAMILY_FLAG_MODIFY,
  FAMILY_NAME_MODIFY,
  FAMILY_NOTICE_MODIFY,
}

export enum FlagBadge {
  FLAG = 1,
  BADGE,
}

export enum Flyfeature {
  NONE,
  TURN_S,
}

export enum GarmentPlanType {
  HALIDOM = 1,
  STATUE,
}

export enum GenderType {
  NONE,
  MAN,
  WOMAN,
}

/** Rising; cells glow from red on. */
export enum GeneralQuality {
  WHITE = 1,
  GREEN,
  BLUE,
  PURPLE,
  GOLD,
  RED,
  BRIGHT_GREEN,
  BRIGHT_BLUE,
  COLOURS,
}

export enum HomeFarmBuildPropertyEnum {
  REAP_COUNT = 1,
  SEED_RECOVER,
}

export enum HomeFarmItemRecoverLogicEnum {
  NONE,
  INTERVAL,
}

export enum HomeFarmItemTypeEnum {
  SEED = 1,
  FERTILIZER,
}

export enum HomeMiningOptEnum {
  DIG = 1,
  BOMB,
  DRILL,
}

export enum HomeParkAdornEffectEnum {
  PARK_COIN = 1,
  PARK_REFIT_POINT,
  PARK_REWARD_RATE,
  BATTLE_ATK,
  BATTLE_DEF,
  BATTLE_HP,
  PROTECT,
}

export enum HomeParkAdornEnum {
  SCENE = 1,
  GATE,
  FENCE,
  LAMP,
  DECORATION,
}

export enum ItemPreConditionEnum {
  PLAYER_LEVEL = 1,
  HOME_LEVEL,
  LADDER_DAN,
  FAMILY_LEVEL,
  GOODS_SELL_OUT,
  MAIN_HOOK_ID,
  COPY_TOLLGATE,
  VIP_LEVEL,
  SERVER_OPEN_DAY_GE,
  PAY_MONEY_SUM,
}

/** The jobs in a family, leader first. */
export enum JobTitle {
  SHAIKH = 1,
  ELDER,
  FAVOUR_MAN,
  MEMBER,
}

export enum LimitGiftEnum {
  TOLLGATE = 1,
  SKILL,
  PARTNER,
}

export enum LuckyGachaponEnum {
  NORMAL = 1,
  RARE,
  LIMIT_COUNT,
  LIMIT_COUNT_1,
}

export enum MonsterType {
  NORMAL_MONSTER = 1,
  BOSS_MONSTER,
  HIGH_SPEED_MONSTER,
}

/** The body of a monster picks its formula set, 1 to 4. */
export enum MonsterType2 {
  NORMAL = 1,
  LONG,
  FAST,
  TANK,
}

export enum OpenCondiType {
  PLAYER_LEVEL = 1,
  TOLLGATE,
  MISSION_FINISH,
  SERVER_OPEN_DAY,
}

/** When a passive effect is considered. */
export enum PassiveLaunchTimingEnum {
  NONE,
  BATTLE_START,
  TIME_SEC,
  ATTACK_BEFORE,
  ATTACK_HIT,
  PARTNER_ATTACK_HIT,
  ATTACK_INJURE,
  USE_SKILL,
  GOT_BUFF,
  REMOVE_BUFF_AFTER,
  ADD_BUFF_TO_BEFORE,
  ADD_BUFF_TO_ENEMY_AFTER,
}

/** The parameter records of passive effects carry the same numbers. */
export enum PassiveLogicEnum {
  NONE,
  PROPERTY_EFFECT,
  ADD_BUFF,
  CHANGE_PROPERTY,
  USE_SKILL,
  CHANGE_ATK_DAMAGE,
  SECKILL,
  IMMEDIATE_DAMAGE,
  REMOVE_BUFF,
  RECOVER_HP,
  CHANGE_BUFF_TIME,
  IMM_HITFLY,
  EXTRA_BULLET,
  GLOBAL_PROP_CHANGE,
  REDUCE_ASKILL_CD,
  PARTNER_PROP_CHANGE,
}

export enum PassivePropertyMode {
  REFRESH = 1,
  IMM_CHANGE,
}

export enum PredictionCondEnum {
  GRADE = 1,
  TOLLGATE,
  MAIN_MISSION,
  COPY,
  SERVER_DAY_AND_GRADE,
  SERVER_DAY_AND_TOLLGATE,
}

export enum PrivilegeCardActivatedEnum {
  NONE,
  ACTIVATED,
  CAN_RECEIVE,
  RECEIVED,
}

/** Ids of privilege cards; the tribal levels rise from the first. */
export enum PrivilegeCardEnum {
  DAILY_GIFT = 1,
  MONTH,
  LIFE,
  MINING,
  TRIBAL_PRIVILEGE_1 = 11,
}

export enum PvPBattleTypeEnum {
  TEST,
  ARENA,
  LADDER_ARENA,
}

export enum RewardStatusType {
  NO_RECEIVE,
  CAN_RECEIVE,
  RECEIVED,
}

export enum RunePartEnum {
  NONE,
  WAR,
  HP,
  DEF,
  CRIT,
  CRIT_DEF,
  FACTION,
}

/** Its number less one is a position in lists. */
export enum SingleBossBoxType {
  GENERAL = 1,
  ADVANCE,
}

export enum SoulEnum {
  PARTNER_CRIT_DAMAGE = 1,
  SKILL_DAMAGE,
  PARTNER_DAMAGE,
  RESTORE_HP,
  BOSS_DAMAGE,
  RESTORE_HP2,
  SKILL_CRIT_DAMAGE,
  IGNORE_BOSS_DAMAGE,
  // The two drawn souls that go into each of the fused ones above.
  PARTNER_CRIT_DAMAGE_ATK,
  PARTNER_CRIT_DAMAGE_HP,
  SKILL_DAMAGE_ATK,
  SKILL_DAMAGE_HP,
  PARTNER_DAMAGE_ATK,
  PARTNER_DAMAGE_HP,
  RESTORE_HP_ATK,
  RESTORE_HP_HP,
  BOSS_DAMAGE_ATK,
  BOSS_DAMAGE_HP,
  RESTORE_HP2_ATK,
  RESTORE_HP2_HP,
  SKILL_CRIT_DAMAGE_ATK,
  SKILL_CRIT_DAMAGE_HP,
  IGNORE_BOSS_DAMAGE_ATK,
  IGNORE_BOSS_DAMAGE_HP,
}

export enum SpawnType {
  CIRCLE_ANGLERANGE = 1,
  ASSIGN_POSITION,
  CIRCLE_RANDOM,
  CIRCLE_CLOCKWISE,
  CIRCLE_ANTICLOCKWISE,
}

/** The days of the monthly sign-in. */
export enum StatusEnum {
  NO_SIGN,
  SIGN_LOGINED,
  SIGN_REWARD_NORMAL,
  SIGN_REWARD_SPECIAL,
}

export enum SubscribeEnum {
  TREASURE_BOX_UPGRADE = 1,
  SEVEN_DAY_SIGN,
  HOOK_FULL,
}

export enum TextFormatEnum {
  PLAYER_NAME = 1,
  LANGUAGE_ID,
  RANK,
  NUMBER,
}

export enum TweenType {
  NONE,
  ROT,
  SCALE,
}

export enum UnlockCondEnum {
  DEFAULT_CON = 1,
  ITEM_CON,
  TIME_CON,
}

/** The warning shown when a monster group comes. */
export enum WarnType {
  NORMAL,
  MORE,
  BOSS,
}

/** What a class fights with; none fits every weapon. */
export enum WeaponType {
  NONE,
  SWORD,
  AXE,
  STAFF,
  BOW,
}

export enum buffRootType {
  NONE,
  DOWN,
  CENTER,
  TOP,
}

export enum colliderEnum {
  CIRCLE = 1,
  BOX,
}

export enum immuneType {
  DAMAGE = 1,
  HIT_FLY,
}

/** Where an effect is anchored. */
export enum posType {
  CENTER,
  NODE,
}

/** The slots of a hero's figure: head (centre, right, left), face (centre, right, left), weapon (front, back), mount (front, back), wing. */
export enum DressPositionEnum {
  DRESS_POSITION_1 = 1,
  DRESS_POSITION_2,
  DRESS_POSITION_3,
  DRESS_POSITION_4,
  DRESS_POSITION_5,
  DRESS_POSITION_6,
  DRESS_POSITION_7,
  DRESS_POSITION_8,
  DRESS_POSITION_9,
  DRESS_POSITION_10,
  DRESS_POSITION_11,
}
