/*
 * Ties each table name to its record twice: Records does it for types, tableRecords for running
 * code. The names of Records form TableName, which limits what ref and keyOf accept, and the type
 * of a _ref field is looked up in Records. The satisfies clause at the end holds the two lists
 * together: a name missing from tableRecords, or one that Records lacks, fails to compile. It also
 * leaves each entry its own class type, where an annotation would widen it. The schema is imported
 * as a type only, so the circle between the two modules vanishes at run time.
 */
import {
  ArenaRankReward,
  ArenaShop,
  FundCrossArenaBuy,
  FundCrossArenaPlan,
  FundCrossArenaReward,
  LadderArenaShop,
  LadderCrossArena,
  LadderSeason,
} from "./records/arena.ts";
import {
  AroundWarHookReward,
  AroundWarMapData,
  AroundWarMission,
  AroundWarMonster,
  AroundWarPvpLose,
  AroundWarPvpWin,
  AroundWarRankReward,
} from "./records/aroundWar.ts";
import {
  Artifact,
  ArtifactStone,
  ArtifactStoneGrade,
  ArtifactStoneSubProperty,
  ArtifactSuit,
  ArtifactUpGrade,
  ArtifactUpStar,
} from "./records/artifacts.ts";
import { Back, BackHandbook, BackSeniorUpgrade, BackTree, BackTreeUpgrade, BackUpgrade } from "./records/backs.ts";
import { BattleBuff } from "./records/buffs.ts";
import { Faction, Rune, RuneUpgrade, Title, TitleLevel, TitleMission } from "./records/classes.ts";
import {
  ArtifactCopyBuff,
  ArtifactCopyRank,
  ArtifactCopyTollgate,
  CopyBackTollgate,
  CopyMission,
  CopyMultiBoss,
  CopyMultiBossProgress,
  CopyMultiBossRank,
  CopyMultiBossState,
  CopyRefitFactory,
  CopyTollgate,
  CopyType,
  EternalMission,
  EternalRankReward,
  EternalTollgate,
} from "./records/copies.ts";
import { AutoTreasureBoxCondi, Box, EquipHandbook, EquipStatic, TreasureBox } from "./records/equipment.ts";
import {
  FamilyContribute,
  FamilyFlag,
  FamilyFlagDye,
  FamilyJobTitle,
  FamilyMeleeDan,
  FamilyMeleeRankReward,
  FamilyMultiBoss,
  FamilyMultiBossRankReward,
  FamilyQuestion,
  FamilySingleBoss,
  FamilyUpGrade,
  FamilyWishRankReward,
} from "./records/family.ts";
import {
  HomeFarmBuild,
  HomeFarmBuildUpgrade,
  HomeFarmCrop,
  HomeFarmItem,
  HomeFarmLand,
  HomeFarmLog,
  HomeFarmShop,
  HomeFarmUpgrade,
} from "./records/farm.ts";
import {
  CelebrationRescueTeam,
  FestivalCruiseCountReward,
  FestivalCruisePlan,
  FestivalCruiseReward,
  FestivalMission,
  FestivalTreasureHunt,
  MoonRank,
  ReuionNightTotalReward,
  ReunionNight,
  SmashEggConsume,
  SmashEggLayer,
  SmashEggPlan,
  SmashEggReward,
} from "./records/festivals.ts";
import { GlobalParam } from "./records/global.ts";
import {
  HomeAltarConsume,
  HomeAltarGrade,
  HomeAltarProperty,
  HomeAltarPropertyUnlock,
  HomeInstitute,
  HomeInstituteUpgrade,
  HomeMining,
  HomeMiningAccum,
  HomeMiningAuto,
  HomeMiningOpt,
} from "./records/home.ts";
import { GeneralItem, QualityResource, Reward } from "./records/items.ts";
import {
  Appearance,
  Appellation,
  AppellationUpgrade,
  Avatar,
  AvatarFrameConfig,
  ChatBubble,
  Fashion,
  FashionUpgrade,
  Foundation,
  FoundationUpgrade,
  GarmentPlan,
} from "./records/looks.ts";
import {
  AncientTreasuryPlan,
  AncientTreasuryReward,
  CrazyPrimitiveManMission,
  LuckyGachaponCountReward,
  LuckyGachaponMission,
  LuckyGachaponReward,
  LuckyTurnReward,
  RebateEgg,
  ScratchTicket,
  WishingTree,
} from "./records/lottery.ts";
import { MagicNetBall, MagicNetBallUpgrade, MagicNetUpgrade } from "./records/magicNets.ts";
import { Achievement, AchievementLevel, DailyMission, DailyMissionActive, MainMission } from "./records/missions.ts";
import {
  Mount,
  MountEmpower,
  MountEmpowerRate,
  MountRefitUpdate,
  MountUpgrade,
  MountUpgradeSenior,
} from "./records/mounts.ts";
import {
  BoxLimitGift,
  LimitCharge,
  LimitChargeDaily,
  LimitGift,
  OneYuanDirectPurchase,
  PassTollgateGift,
  SprintOpActivityMission,
  SprintOpActivityRankReward,
  WarCarGrade,
} from "./records/offers.ts";
import {
  CrossParkAttackRank,
  CrossParkDefenseRank,
  CrossParkGlobal,
  CrossParkServerRank,
  HomeParkAdorn,
  HomeParkAdornUpgrade,
  HomeParkLog,
  HomeParkPublic,
  HomeSlaveRate,
} from "./records/park.ts";
import {
  HandBookGrade,
  HandBookPartner,
  Partner,
  PartnerUnlockField,
  PartnerUpgrade,
  SummonPartner,
} from "./records/partners.ts";
import {
  ActivePassCardBox,
  ActivePassCardGrade,
  ActivePassCardMission,
  FarmPassCardBox,
  FarmPassCardGrade,
  FarmPassCardMission,
} from "./records/passCards.ts";
import { PassiveSkill, PassiveSkillConfig } from "./records/passives.ts";
import { BattlePlot, PlotTollgate } from "./records/plots.ts";
import { BattleEnhanceUpgrade, BattlePower } from "./records/properties.ts";
import { Halidom, HalidomDraw, HalidomUpGrade } from "./records/relics.ts";
import {
  FundRewardConfig,
  PreferentialCard,
  PrivilegeCard,
  Shop,
  ShopAdAccum,
  ShopGoods,
  Vip,
} from "./records/shop.ts";
import {
  GrownRoad,
  OperateSign,
  SevenDayReward,
  SignDaysReward,
  SignReward,
  SignRewardConfig,
} from "./records/signIn.ts";
import {
  ActiveSkill,
  ActiveSkillConfig,
  ActiveSkillHit,
  GenralSkill,
  GenralSkillUnlockField,
  GenralSkillUpgrade,
  HandBookSkill,
  SummonSkill,
} from "./records/skills.ts";
import { GameIndustryReward, InviteFriendReward, RedPacketConfig, Share } from "./records/social.ts";
import { Soul, SoulComposite, SoulDraw, SoulPropertyExt, SoulTower, SoulUnlock, SoulUpGrade } from "./records/souls.ts";
import { BattleType, SceneMap, SpawnConfig, Tollgate } from "./records/stages.ts";
import {
  AdProfit,
  CrossServerActivate,
  DailyActivity,
  FunctionOpen,
  GMCommand,
  Grade,
  Guide,
  MailConfig,
  ObtainSource,
  OperateActivity,
  Prediction,
  RankConfig,
  SubscribeConfig,
  ViewConfig,
} from "./records/system.ts";
import { BattleShout, Dialogue, Emoji, ErrorCode, Language, SensitiveWord } from "./records/texts.ts";
import {
  BattleNpc,
  BattleSummoner,
  Character,
  Model,
  Monster,
  MonsterFormulaProperty,
  MonsterGroup,
  MonsterGroup1,
  MonsterGroup2,
  MonsterGroup3,
  MonsterGroup4,
  MonsterGroup5,
  MonsterGroup6,
  MonsterGroup7,
  MonsterGroup8,
  MonsterGroup9,
  MonsterGroup10,
  MonsterProperty,
} from "./records/units.ts";
import type { RecordClass } from "./schema.ts";

/**
 * The records of the 250 tables, named like their tables without the common "Tb". References find the record behind such
 * a name here: an interface, so that records can refer to each other in circles.
 */
export interface Records {
  /**
   * The order of members here has no effect; the order of the entries in tableRecords is what
   * decides loading, and there this one comes first.
   */
  GlobalParam: GlobalParam;
  /**
   * Declared with the same fields as Language, so the type check can't be counted on to notice if
   * the two classes are swapped in tableRecords.
   */
  ErrorCode: ErrorCode;
  /**
   * The most common target of refs in the stage, system, text and unit records. A field such as
   * nameId: ref("Language") gets nameId_ref of the type Language | undefined, so readers have to
   * allow for a missing row.
   */
  Language: Language;
  /**
   * ObtainSource and DailyActivity name this table through keyOf, so the rows here don't appear on
   * their records; a reader takes the number and looks it up.
   */
  FunctionOpen: FunctionOpen;
  GeneralItem: GeneralItem;
  /**
   * needExp is a long: 64 bits in the file but a number in memory, exact only below 2^53.
   */
  Grade: Grade;
  /**
   * Refers to itself through next and to SceneMap through map. SceneMap stands later in
   * tableRecords, so map_ref can't be filled while the stages are being read; that is left to
   * resolve, which runs as a step of its own.
   */
  Tollgate: Tollgate;
  Partner: Partner;
  /**
   * Monster and BattleNpc list keys of this table in activeSkills. As these are keyOf fields,
   * renaming the table means changing the text there too, and the compiler points to each place.
   */
  ActiveSkill: ActiveSkill;
  /**
   * The counterpart for the passiveSkills lists of Monster and BattleNpc, which hold bare numbers
   * and no records.
   */
  PassiveSkill: PassiveSkill;
  /**
   * A table apart from PassiveSkill: the passiveSkills keys in the unit records belong to that one
   * and must not be looked up here.
   */
  PassiveSkillConfig: PassiveSkillConfig;
  /**
   * The middle step between a Monster and its Model. It stands before Model in tableRecords, so
   * modelId_ref is another link that can be filled only after reading.
   */
  Character: Character;
  /**
   * Mixes both kinds of link: nameId and characterId are resolved, while skills and shouts stay
   * keys.
   */
  Monster: Monster;
  /**
   * The plain group table, and the parent class of the ten that follow. The numbered tables are
   * separate: a key found in one says nothing about whether another has it.
   */
  MonsterGroup: MonsterGroup;
  /**
   * Has the fields of MonsterGroup, so code written for a MonsterGroup also takes rows of this
   * table and of the other numbered ones.
   */
  MonsterGroup1: MonsterGroup1;
  MonsterGroup2: MonsterGroup2;
  MonsterGroup3: MonsterGroup3;
  MonsterGroup4: MonsterGroup4;
  MonsterGroup5: MonsterGroup5;
  MonsterGroup6: MonsterGroup6;
  MonsterGroup7: MonsterGroup7;
  MonsterGroup8: MonsterGroup8;
  MonsterGroup9: MonsterGroup9;
  /**
   * Another numbered group needs three things: an empty subclass in the unit records, a member
   * here and an entry in tableRecords. Without the last, satisfies reports the missing name.
   */
  MonsterGroup10: MonsterGroup10;
  /**
   * The target of MonsterGroup.fomulaBase, and so of the same field in the numbered groups. The
   * row is found in fomulaBase_ref.
   */
  MonsterProperty: MonsterProperty;
  BattlePower: BattlePower;
  Reward: Reward;
  Achievement: Achievement;
  TreasureBox: TreasureBox;
  AutoTreasureBoxCondi: AutoTreasureBoxCondi;
  EquipStatic: EquipStatic;
  EquipHandbook: EquipHandbook;
  QualityResource: QualityResource;
  /**
   * Both desc and param are plain strings, so this record has no link to Language or to another
   * table.
   */
  GMCommand: GMCommand;
  Faction: Faction;
  /**
   * Reached from the battleShouts lists of Monster and BattleNpc by key only; the text itself is
   * one step further, in nameId_ref.
   */
  BattleShout: BattleShout;
  PartnerUpgrade: PartnerUpgrade;
  PartnerUnlockField: PartnerUnlockField;
  GenralSkill: GenralSkill;
  GenralSkillUpgrade: GenralSkillUpgrade;
  GenralSkillUnlockField: GenralSkillUnlockField;
  /**
   * Shared by Tollgate and BattleType, whose refs lead to rows of this table. A change to a row
   * therefore shows in both.
   */
  SceneMap: SceneMap;
  MainMission: MainMission;
  BattleBuff: BattleBuff;
  Title: Title;
  TitleMission: TitleMission;
  /**
   * Only an id is declared, so as a type it asks little: a class with more fields would satisfy
   * the check in tableRecords as well. Take care to enter the right one.
   */
  SensitiveWord: SensitiveWord;
  SummonPartner: SummonPartner;
  SummonSkill: SummonSkill;
  /**
   * Reaches a spawn rule in two steps, sceneMapId_ref and then monsterSpawnPos_ref; either may be
   * undefined by its type.
   */
  BattleType: BattleType;
  Rune: Rune;
  RuneUpgrade: RuneUpgrade;
  Halidom: Halidom;
  HalidomDraw: HalidomDraw;
  HalidomUpGrade: HalidomUpGrade;
  Mount: Mount;
  MountUpgrade: MountUpgrade;
  MountUpgradeSenior: MountUpgradeSenior;
  MountEmpower: MountEmpower;
  MountEmpowerRate: MountEmpowerRate;
  /**
   * consume and reward are lists of ItemData held in place, so they come with the row and need no
   * lookup to be read.
   */
  AdProfit: AdProfit;
  MailConfig: MailConfig;
  Artifact: Artifact;
  ArtifactUpGrade: ArtifactUpGrade;
  ArtifactUpStar: ArtifactUpStar;
  /**
   * Character and BattleNpc get the row as modelId_ref. BattleSummoner holds just the key, so its
   * readers need this table at hand.
   */
  Model: Model;
  /**
   * The target of viewConfigId in ObtainSource and Guide and of fly in Prediction. guidePos can be
   * null, so readers coming from any of these must allow for that.
   */
  ViewConfig: ViewConfig;
  /**
   * Follows ViewConfig and FunctionOpen in the load order, but that isn't something refs depend
   * on, as other records point to later tables.
   */
  ObtainSource: ObtainSource;
  /**
   * Forms a circle with Dialogue: dialogId leads there and guideId leads back. Naming tables as
   * text lets the two record files do this without importing each other.
   */
  Guide: Guide;
  GarmentPlan: GarmentPlan;
  CopyType: CopyType;
  CopyTollgate: CopyTollgate;
  CopyRefitFactory: CopyRefitFactory;
  Soul: Soul;
  SoulComposite: SoulComposite;
  SoulPropertyExt: SoulPropertyExt;
  SoulUnlock: SoulUnlock;
  SoulUpGrade: SoulUpGrade;
  SoulDraw: SoulDraw;
  SoulTower: SoulTower;
  MagicNetUpgrade: MagicNetUpgrade;
  MagicNetBall: MagicNetBall;
  MagicNetBallUpgrade: MagicNetBallUpgrade;
  Appearance: Appearance;
  Fashion: Fashion;
  Appellation: Appellation;
  /**
   * The one name that differs from its class. Refs must say "AvatarFrame", and tableRecords needs
   * the key written out, since the shorthand would enter the table as AvatarFrameConfig and fail
   * the check.
   */
  AvatarFrame: AvatarFrameConfig;
  ChatBubble: ChatBubble;
  Shop: Shop;
  ShopGoods: ShopGoods;
  HomeMining: HomeMining;
  HomeMiningOpt: HomeMiningOpt;
  HomeMiningAuto: HomeMiningAuto;
  DailyMission: DailyMission;
  DailyMissionActive: DailyMissionActive;
  HomeInstitute: HomeInstitute;
  HomeInstituteUpgrade: HomeInstituteUpgrade;
  HandBookGrade: HandBookGrade;
  HandBookSkill: HandBookSkill;
  HandBookPartner: HandBookPartner;
  HomeFarmUpgrade: HomeFarmUpgrade;
  HomeFarmItem: HomeFarmItem;
  HomeFarmLand: HomeFarmLand;
  HomeFarmCrop: HomeFarmCrop;
  HomeFarmBuild: HomeFarmBuild;
  HomeFarmBuildUpgrade: HomeFarmBuildUpgrade;
  HomeFarmLog: HomeFarmLog;
  /**
   * Stands far from ActiveSkill in the load order and is a table apart: the activeSkills keys of
   * units belong to ActiveSkill.
   */
  ActiveSkillConfig: ActiveSkillConfig;
  FamilyContribute: FamilyContribute;
  FamilyFlag: FamilyFlag;
  FamilyFlagDye: FamilyFlagDye;
  FamilyJobTitle: FamilyJobTitle;
  FamilyUpGrade: FamilyUpGrade;
  FamilySingleBoss: FamilySingleBoss;
  FamilyQuestion: FamilyQuestion;
  FamilyMultiBoss: FamilyMultiBoss;
  FamilyMultiBossRankReward: FamilyMultiBossRankReward;
  FamilyMeleeDan: FamilyMeleeDan;
  FamilyMeleeRankReward: FamilyMeleeRankReward;
  ActiveSkillHit: ActiveSkillHit;
  /**
   * Its modelId is a plain key to look up in Model, and bulletAssets is null when absent.
   */
  BattleSummoner: BattleSummoner;
  ArenaRankReward: ArenaRankReward;
  ArenaShop: ArenaShop;
  /**
   * Like SensitiveWord it declares nothing but an id, so the compiler would accept a richer record
   * class in its place.
   */
  CrossServerActivate: CrossServerActivate;
  Avatar: Avatar;
  Foundation: Foundation;
  FashionUpgrade: FashionUpgrade;
  FoundationUpgrade: FoundationUpgrade;
  AppellationUpgrade: AppellationUpgrade;
  HomeAltarConsume: HomeAltarConsume;
  HomeAltarGrade: HomeAltarGrade;
  HomeAltarProperty: HomeAltarProperty;
  HomeAltarPropertyUnlock: HomeAltarPropertyUnlock;
  FundRewardConfig: FundRewardConfig;
  /**
   * guideId is a key to look up in Guide, while name, description and fly are resolved into fields
   * ending in _ref.
   */
  Prediction: Prediction;
  RankConfig: RankConfig;
  /**
   * readyTime is a list of strings that the record doesn't interpret; the durations beside it are
   * ints.
   */
  DailyActivity: DailyActivity;
  MountRefitUpdate: MountRefitUpdate;
  HomeParkAdorn: HomeParkAdorn;
  HomeParkAdornUpgrade: HomeParkAdornUpgrade;
  HomeParkPublic: HomeParkPublic;
  HomeParkLog: HomeParkLog;
  PrivilegeCard: PrivilegeCard;
  RedPacketConfig: RedPacketConfig;
  LuckyTurnReward: LuckyTurnReward;
  CopyMultiBoss: CopyMultiBoss;
  CopyMultiBossState: CopyMultiBossState;
  CopyMultiBossProgress: CopyMultiBossProgress;
  CopyMultiBossRank: CopyMultiBossRank;
  SevenDayReward: SevenDayReward;
  /**
   * The other half of the circle with Guide. Both directions are keyOf links, so resolving never
   * ties the two records together as objects.
   */
  Dialogue: Dialogue;
  LadderCrossArena: LadderCrossArena;
  PassTollgateGift: PassTollgateGift;
  BattlePlot: BattlePlot;
  InviteFriendReward: InviteFriendReward;
  GrownRoad: GrownRoad;
  OperateActivity: OperateActivity;
  PlotTollgate: PlotTollgate;
  LadderArenaShop: LadderArenaShop;
  LuckyGachaponReward: LuckyGachaponReward;
  LuckyGachaponCountReward: LuckyGachaponCountReward;
  LuckyGachaponMission: LuckyGachaponMission;
  ActivePassCardGrade: ActivePassCardGrade;
  ActivePassCardMission: ActivePassCardMission;
  ActivePassCardBox: ActivePassCardBox;
  /**
   * Shares several field names with Monster but not its type: it has modelId in place of
   * characterId, and bulletAssets in place of skillAssets.
   */
  BattleNpc: BattleNpc;
  /**
   * Referred to by SceneMap and by the monster groups, each through a field called
   * monsterSpawnPos. Both stand earlier in tableRecords, so these refs too wait for resolve.
   */
  SpawnConfig: SpawnConfig;
  FarmPassCardBox: FarmPassCardBox;
  FarmPassCardGrade: FarmPassCardGrade;
  FarmPassCardMission: FarmPassCardMission;
  Back: Back;
  BackUpgrade: BackUpgrade;
  BackTree: BackTree;
  BackTreeUpgrade: BackTreeUpgrade;
  BackSeniorUpgrade: BackSeniorUpgrade;
  BackHandbook: BackHandbook;
  FamilyWishRankReward: FamilyWishRankReward;
  SprintOpActivityMission: SprintOpActivityMission;
  SprintOpActivityRankReward: SprintOpActivityRankReward;
  GameIndustryReward: GameIndustryReward;
  Share: Share;
  HomeSlaveRate: HomeSlaveRate;
  SubscribeConfig: SubscribeConfig;
  LimitCharge: LimitCharge;
  LimitChargeDaily: LimitChargeDaily;
  LimitGift: LimitGift;
  AroundWarHookReward: AroundWarHookReward;
  AroundWarMapData: AroundWarMapData;
  AroundWarMission: AroundWarMission;
  AroundWarPvpWin: AroundWarPvpWin;
  AroundWarRankReward: AroundWarRankReward;
  AroundWarMonster: AroundWarMonster;
  AroundWarPvpLose: AroundWarPvpLose;
  CrossParkGlobal: CrossParkGlobal;
  CrossParkServerRank: CrossParkServerRank;
  CrossParkDefenseRank: CrossParkDefenseRank;
  CrossParkAttackRank: CrossParkAttackRank;
  Box: Box;
  AchievementLevel: AchievementLevel;
  BoxLimitGift: BoxLimitGift;
  ShopAdAccum: ShopAdAccum;
  FundCrossArenaReward: FundCrossArenaReward;
  FundCrossArenaBuy: FundCrossArenaBuy;
  FundCrossArenaPlan: FundCrossArenaPlan;
  /**
   * pathName is plain text, and only the name goes through Language.
   */
  Emoji: Emoji;
  CopyMission: CopyMission;
  HomeFarmShop: HomeFarmShop;
  HomeMiningAccum: HomeMiningAccum;
  CopyBackTollgate: CopyBackTollgate;
  WarCarGrade: WarCarGrade;
  PreferentialCard: PreferentialCard;
  ScratchTicket: ScratchTicket;
  /**
   * The target of fomulaId in the monster groups, found in fomulaId_ref. It is separate from
   * MonsterProperty, which the same group reaches through fomulaBase, so the two keys must not be
   * mixed up.
   */
  MonsterFormulaProperty: MonsterFormulaProperty;
  RebateEgg: RebateEgg;
  SignReward: SignReward;
  SignDaysReward: SignDaysReward;
  WishingTree: WishingTree;
  ArtifactStone: ArtifactStone;
  ArtifactStoneGrade: ArtifactStoneGrade;
  ArtifactStoneSubProperty: ArtifactStoneSubProperty;
  ArtifactSuit: ArtifactSuit;
  Vip: Vip;
  TitleLevel: TitleLevel;
  LadderSeason: LadderSeason;
  FestivalTreasureHunt: FestivalTreasureHunt;
  OperateSign: OperateSign;
  ArtifactCopyBuff: ArtifactCopyBuff;
  ArtifactCopyTollgate: ArtifactCopyTollgate;
  ArtifactCopyRank: ArtifactCopyRank;
  MoonRank: MoonRank;
  ReunionNight: ReunionNight;
  SmashEggPlan: SmashEggPlan;
  SmashEggReward: SmashEggReward;
  SmashEggLayer: SmashEggLayer;
  SmashEggConsume: SmashEggConsume;
  FestivalCruiseReward: FestivalCruiseReward;
  FestivalCruiseCountReward: FestivalCruiseCountReward;
  FestivalCruisePlan: FestivalCruisePlan;
  /**
   * The key and the class share this spelling, which differs from that of ReunionNight; a ref has
   * to match it letter by letter.
   */
  ReuionNightTotalReward: ReuionNightTotalReward;
  CelebrationRescueTeam: CelebrationRescueTeam;
  FestivalMission: FestivalMission;
  SignRewardConfig: SignRewardConfig;
  AncientTreasuryPlan: AncientTreasuryPlan;
  AncientTreasuryReward: AncientTreasuryReward;
  OneYuanDirectPurchase: OneYuanDirectPurchase;
  CrazyPrimitiveManMission: CrazyPrimitiveManMission;
  EternalMission: EternalMission;
  EternalRankReward: EternalRankReward;
  EternalTollgate: EternalTollgate;
  /**
   * Last in tableRecords too. A new table can be added anywhere in this interface, but its place
   * in tableRecords sets when it loads.
   */
  BattleEnhanceUpgrade: BattleEnhanceUpgrade;
}

/**
 * Derived from Records so that there is no second list of names to keep. It makes a misspelt
 * target fail to compile: ref("SceneMaps") is refused because Records has no such member, while
 * ref("SceneMap") gives the field map of a Tollgate a map_ref of the type SceneMap | undefined.
 */
export type TableName = keyof Records;

/** The tables in the order in which they load and resolve. */
export const tableRecords = {
  GlobalParam,
  ErrorCode,
  Language,
  FunctionOpen,
  GeneralItem,
  Grade,
  Tollgate,
  Partner,
  ActiveSkill,
  PassiveSkill,
  PassiveSkillConfig,
  Character,
  Monster,
  MonsterGroup,
  MonsterGroup1,
  MonsterGroup2,
  MonsterGroup3,
  MonsterGroup4,
  MonsterGroup5,
  MonsterGroup6,
  MonsterGroup7,
  MonsterGroup8,
  MonsterGroup9,
  MonsterGroup10,
  MonsterProperty,
  BattlePower,
  Reward,
  Achievement,
  TreasureBox,
  AutoTreasureBoxCondi,
  EquipStatic,
  EquipHandbook,
  QualityResource,
  GMCommand,
  Faction,
  BattleShout,
  PartnerUpgrade,
  PartnerUnlockField,
  GenralSkill,
  GenralSkillUpgrade,
  GenralSkillUnlockField,
  SceneMap,
  MainMission,
  BattleBuff,
  Title,
  TitleMission,
  SensitiveWord,
  SummonPartner,
  SummonSkill,
  BattleType,
  Rune,
  RuneUpgrade,
  Halidom,
  HalidomDraw,
  HalidomUpGrade,
  Mount,
  MountUpgrade,
  MountUpgradeSenior,
  MountEmpower,
  MountEmpowerRate,
  AdProfit,
  MailConfig,
  Artifact,
  ArtifactUpGrade,
  ArtifactUpStar,
  Model,
  ViewConfig,
  ObtainSource,
  Guide,
  GarmentPlan,
  CopyType,
  CopyTollgate,
  CopyRefitFactory,
  Soul,
  SoulComposite,
  SoulPropertyExt,
  SoulUnlock,
  SoulUpGrade,
  SoulDraw,
  SoulTower,
  MagicNetUpgrade,
  MagicNetBall,
  MagicNetBallUpgrade,
  Appearance,
  Fashion,
  Appellation,
  AvatarFrame: AvatarFrameConfig,
  ChatBubble,
  Shop,
  ShopGoods,
  HomeMining,
  HomeMiningOpt,
  HomeMiningAuto,
  DailyMission,
  DailyMissionActive,
  HomeInstitute,
  HomeInstituteUpgrade,
  HandBookGrade,
  HandBookSkill,
  HandBookPartner,
  HomeFarmUpgrade,
  HomeFarmItem,
  HomeFarmLand,
  HomeFarmCrop,
  HomeFarmBuild,
  HomeFarmBuildUpgrade,
  HomeFarmLog,
  ActiveSkillConfig,
  FamilyContribute,
  FamilyFlag,
  FamilyFlagDye,
  FamilyJobTitle,
  FamilyUpGrade,
  FamilySingleBoss,
  FamilyQuestion,
  FamilyMultiBoss,
  FamilyMultiBossRankReward,
  FamilyMeleeDan,
  FamilyMeleeRankReward,
  ActiveSkillHit,
  BattleSummoner,
  ArenaRankReward,
  ArenaShop,
  CrossServerActivate,
  Avatar,
  Foundation,
  FashionUpgrade,
  FoundationUpgrade,
  AppellationUpgrade,
  HomeAltarConsume,
  HomeAltarGrade,
  HomeAltarProperty,
  HomeAltarPropertyUnlock,
  FundRewardConfig,
  Prediction,
  RankConfig,
  DailyActivity,
  MountRefitUpdate,
  HomeParkAdorn,
  HomeParkAdornUpgrade,
  HomeParkPublic,
  HomeParkLog,
  PrivilegeCard,
  RedPacketConfig,
  LuckyTurnReward,
  CopyMultiBoss,
  CopyMultiBossState,
  CopyMultiBossProgress,
  CopyMultiBossRank,
  SevenDayReward,
  Dialogue,
  LadderCrossArena,
  PassTollgateGift,
  BattlePlot,
  InviteFriendReward,
  GrownRoad,
  OperateActivity,
  PlotTollgate,
  LadderArenaShop,
  LuckyGachaponReward,
  LuckyGachaponCountReward,
  LuckyGachaponMission,
  ActivePassCardGrade,
  ActivePassCardMission,
  ActivePassCardBox,
  BattleNpc,
  SpawnConfig,
  FarmPassCardBox,
  FarmPassCardGrade,
  FarmPassCardMission,
  Back,
  BackUpgrade,
  BackTree,
  BackTreeUpgrade,
  BackSeniorUpgrade,
  BackHandbook,
  FamilyWishRankReward,
  SprintOpActivityMission,
  SprintOpActivityRankReward,
  GameIndustryReward,
  Share,
  HomeSlaveRate,
  SubscribeConfig,
  LimitCharge,
  LimitChargeDaily,
  LimitGift,
  AroundWarHookReward,
  AroundWarMapData,
  AroundWarMission,
  AroundWarPvpWin,
  AroundWarRankReward,
  AroundWarMonster,
  AroundWarPvpLose,
  CrossParkGlobal,
  CrossParkServerRank,
  CrossParkDefenseRank,
  CrossParkAttackRank,
  Box,
  AchievementLevel,
  BoxLimitGift,
  ShopAdAccum,
  FundCrossArenaReward,
  FundCrossArenaBuy,
  FundCrossArenaPlan,
  Emoji,
  CopyMission,
  HomeFarmShop,
  HomeMiningAccum,
  CopyBackTollgate,
  WarCarGrade,
  PreferentialCard,
  ScratchTicket,
  MonsterFormulaProperty,
  RebateEgg,
  SignReward,
  SignDaysReward,
  WishingTree,
  ArtifactStone,
  ArtifactStoneGrade,
  ArtifactStoneSubProperty,
  ArtifactSuit,
  Vip,
  TitleLevel,
  LadderSeason,
  FestivalTreasureHunt,
  OperateSign,
  ArtifactCopyBuff,
  ArtifactCopyTollgate,
  ArtifactCopyRank,
  MoonRank,
  ReunionNight,
  SmashEggPlan,
  SmashEggReward,
  SmashEggLayer,
  SmashEggConsume,
  FestivalCruiseReward,
  FestivalCruiseCountReward,
  FestivalCruisePlan,
  ReuionNightTotalReward,
  CelebrationRescueTeam,
  FestivalMission,
  SignRewardConfig,
  AncientTreasuryPlan,
  AncientTreasuryReward,
  OneYuanDirectPurchase,
  CrazyPrimitiveManMission,
  EternalMission,
  EternalRankReward,
  EternalTollgate,
  BattleEnhanceUpgrade,
} satisfies { readonly [N in TableName]: RecordClass & (new () => Records[N]) };
