/*
 * Decides by name which oddities the sweep may pass over: differences between a client that has
 * played on and one that has logged in anew, and windows that open without a tap. Each table pairs
 * a pattern with the reason for it; the code reads the pattern, the reason is there for whoever
 * edits the row. The comparison in trial.ts drops what isMeantAfterRequests or isUntold accepts,
 * and the watch in waits.ts drops the windows that comesLate accepts. Nothing here changes at run
 * time, so the questions may be asked in any order. A pattern made wider silences findings without
 * a trace.
 */
import { OFFERS } from "../tour/Visitor.ts";

/** What a client that has played on knows otherwise than a fresh one, on purpose. */
const MEANT: readonly (readonly [RegExp, string])[] = [
  [/^HookModel\.(?:online|speedUp)Counter\.due$|^HookModel\.onlineTime$/, "it counts from the login"],
  [/^HomeSlaveModel\.rewardLabelInfo\.\w+\.(?:openTime|statMill|rewardMap)/, "a running income, as of the last look"],
  [/^HomeFarmModel\.homeFarmInfo\.extInfo\.itemRecoverMap/, "a running income, as of the last look"],
  [/^MiningModel\..*(?:\.id|lastCellId)$/, "cells are numbered as they are made"],
  [/^(?!LoginModel|WelfareModel).*(?:fightPower|vipLevel|Figure\.\w+)$/, "lists of players are as of the last look"],
  [/^HomeParkModel\.homeParkInfo\..*\.(?:maxHp|hp)$/, "a parked mount's strength is as of the last look"],
  [/^HomeParkModel\.parkInfoBack$/, "the half of a refresh that has no other half"],
  [/^MiningModel\.lastRecoverTime$/, "a running income, as of the last look"],
  [/^InstituteModel\.(?:downTimer|counted|askedAfter)/, "the countdown of what is finished by now"],
  [/^LimitSprintModel\.missionCfgMap/, "rows that were looked up"],
  [/^AncientGiftModel\.(?:curLevelIndex|OpenCount)$/, "how often its window has opened by itself in this login"],
  [/^MiningModel\.wasFull$|^HomeSlaveModel\.endedServices/, "what was judged at the last look"],
  [
    /^VisitPlayerDetailModel\.|^HomeFarmModel\.select\w+Id$|^MiningModel\.selected$/,
    "who was visited, and what was chosen last",
  ],
  [/^HomeFarmModel\..*\.reaped$/, "the way to the window reaps what has become ripe meanwhile"],
  [/^HomeFarmModel\.curFarmRedType$/, "a crop may have become ripe since the last change, or a thief may have gone"],
  [/^HomeAltarView\/optionalMask\//, "the list of plans folds up when the altar is drawn anew"],
  [/^ChatModel\.ChatData\.chatSupport/, "links that were looked up"],
  [/^PartnerModel\.selected$/, "the one that waits for a place"],
  [/^LoginModel\.itemRecoverMap/, "when the next one comes back, until all are there"],
  [/^ShopModel\.awaited\./, "an order that got lost looks like one that was given up at the till"],
  [/^ShopModel\.dailyRewardEff/, "an effect of the open shop"],
  [/^FriendModel\.friendData\.recommend/, "others are proposed at each look"],
  [/^FamilyModel\.familyData\.familyList/, "a list of families is as of the last look"],
  [/^ChatModel\.pendingHelp/, "a call for help of which nothing was heard may be sent again"],
  [/^RankModel\.rankDataList/, "after a break only the board that shows is asked for again"],
  [/^HalidomModel\.shownPlanId$|^HomeAltarModel\.curViewPlanId$/, "the plan that the player looks at"],
  [/^MountSeniorView\/useSkillBtn\//, "the way goes one mount on from the one that is ridden"],
  [/^PassCardTollgateFundModel\.selected$/, "the fund that the player looks at"],
  [/^WelfareModel\.bVipUpgrade$|^red dot Shop_Vip_Upgrade$/, "a new VIP level shines until it is looked at"],
  [/^BoxAppearanceView\/useBtn/, "after a break the box in use is the selected one"],
  [/\/InputStr\b/, "what was typed stays in its box"],
  [
    /^BaseInfoPanelModel\.(?:hasUnsaved|settingsMap)|^BaseInfoPanelView\/SettingPage\/Switch/,
    "a setting that was refused is sent with the next one",
  ],
  [/^LimitGiftView\/(?:leftBtn|rightBtn|toggleGroupNode)\//, "an open window keeps the tabs of gifts that have ended"],
  [
    /^Home(?:ParkModel\.fight|SlaveModel\.(?:target|homeSlaveBattle|curSlaveBattle)|Model\.isNeedContinue)/,
    "a fight that goes on",
  ],
  [/^EquipmentModel\.currSelectEquip|^LoginModel\.tempFight/, "what the open window is about"],
  [/^(?:AncientTreasure\w+|LuckyGachapon)Model\.marquee/, "which line of the winners is running"],
  [/^HomeParkModel\.homeParkInfo\.parkedMap\.\d+\.(?:reward|rateReward)\b/, "a running income, as of the last look"],
  [/新旧职业Id相同/, "a second answer changes nothing"],
  [/^穿戴错误/, "a second answer is an unexpected one"],
  [/^CopyModel\.(?:isOutdated|guardPartnerId)$/, "a guard's lobby would end with the question, which so waits"],
  [/^CopyModel\.copyElementResultDic\.4\./, "the same lobby"],
  [
    /^ArenaModel\.(?:challengeResult|currMatchInfo|isFought)|^LadderArenaModel\.ladderArenaData\.challengeInfoResult/,
    "the last duel, which a lost connection ends",
  ],
  [
    /^HookModel\.info\.online(?:StatTime|Rewards)|^HomeParkModel\.homeParkInfo\.parkTimeMap/,
    "a running income, as of the last look",
  ],
  [/^HomeFarmView\/farmland\d\/vegetealNode\//, "the way leads to another neighbour, when one was robbed"],
  [/^red dot Red_(?:LuckyGachapon_Coin|Red_Packet_\w+_Tab)$/, "it shines at each login, until its window opens"],
  [/^RedPacketModel\.redData\.\w+\.isViewed$/, "what was looked at is forgotten with the login"],
  [/^AdFlyBombModel\.(?:_flyBombNode|effect)$/, "the bomb flies past within seconds"],
  [/^GuideManager\.heardRoot$/, "who has outgrown the hints goes on listening until his next tap"],
  [/^HookModel\.\w+\.timer/, "it counts from the login"],
  [/^(?:GiftOptional|AdFlyBombView)\/\d+_Label$/, "only the top window says how it is left"],
  [/^EquipmentModel\.upgradeTime\.told$/, "it counts from when it was told"],
  [
    /^FamilyModel\.familyData\.(?:familyDetail|myFamilyMember)Dic\..*\.\w+Active$/,
    "lists of members are as of the last look",
  ],
  [/^EquipmentModel\.mainBoxIsShown$/, "the page that the player looks at"],
  [
    /^EquipmentModel\.(?:boxInfo\.(?:boxLevel|speedTime)|upgradeTime\.deadline)$/,
    "the family may help, and end a short upgrade, between the two looks",
  ],
  [/^PowerSavingView\/Sign$/, "its dots run"],
  [/恢复挂机战斗失败，直接重开挂机战斗|已有战斗结果.*无法/, "a long battle that can't go on begins anew"],
  [/^MainView\/bottomSkillNode\/.*\/CdMask$/, "a skill that cools down"],
  [
    /^HomeSlaveModel\.(?:\w+LabelInfo|rankList)\..*\.(?:arrest|release)Time$|^HomeSlaveSearchSlaveView\/.*\/cdTimeNode\//,
    "lists of players are as of the last look",
  ],
  [/^ChatModel\.channel$/, "the channel that the player looks at"],
  [/^MailModel\.mailList\.0\.read$/, "the way reads the newest letter"],
  [/\/marqueeRichText$/, "which line of the winners is running"],
  [/^\w+\.starts\.begun$/, "how many fights have been begun"],
  [/^ScratchTicketPageModel\./, "a round that is over, until the next one asks"],
  [/^SoulModel\.composeSelectList/, "news of the souls put the pair back that was picked"],
  [/^(?:FunctionPreviewModel\.hasNewOpen|GuideManager\.onShowGuide)$/, "the way sends the guide off once it has begun"],
];

/** The same in windows that lost files leave as they are. */
const MEANT_AFTER_REQUESTS: typeof MEANT = [
  [/^VisitPlayerDetailView\//, "the way leads to another friend, when one was removed"],
  [
    /^GrownRoad(?:Mission|Shop)View\/(?:ToggleDay\d\/CheckMark|listView)\//,
    "the chosen day stays, and a new window opens on the latest",
  ],
];

/** Where an open window, or a red dot, doesn't follow what others do. */
const UNTOLD: typeof MEANT = [
  [/^\w+\./, "what no window shows needn't be known"],
  [/^(?:Ladder)?Arena\w*View\/|^RankView\//, "the server tells nobody of others' fights until he looks"],
  [/^AncientTreasureView\/.*\/remainLabel$/, "nor of the prizes that they have drawn"],
  [/^HomeSlave\w*View\//, "nor of who has taken whom as a retainer"],
  [/^red dot Home_Park_Log_Btn$/, "news of the log shine until it is read, or until the next login"],
];

/**
 * One fitting row is enough and an empty table fits nothing, so the order of the rows doesn't
 * matter. The patterns are shared by all calls, which works because none has the flag g or y: with
 * one of these, test would remember where it stopped and could miss the same path the next time.
 * Anchors decide how far a row reaches. "HookModel.onlineTime" fits the first row of MEANT, but
 * "HookModel.onlineTimes" doesn't, as that alternative ends in $. A row without ^, such as the one
 * for InputStr, holds in whatever window has such a node.
 */
const matches = (path: string, rows: typeof MEANT): boolean => rows.some(([pattern]) => pattern.test(path));
/**
 * True for what may differ at any stop. The rows are as narrow as their reasons:
 * "MailModel.mailList.0.read" is excused, since the way opens the first letter, while
 * "MailModel.mailList.1.read" is still reported. The row for vipLevel and fightPower leaves out
 * LoginModel and WelfareModel by its lookahead, so a wrong "LoginModel.vipLevel" is found, though
 * the same field in a list of other players is not.
 */
export const isMeant = (path: string): boolean => matches(path, MEANT);
/**
 * Takes all that isMeant takes and two groups of windows more: "GrownRoadShopView/listView/item"
 * is true here and false there. The comparison in trial.ts asks it about each path that differs,
 * and also about whole lines of complaint that the client has printed. That is why some rows of
 * MEANT hold pieces of a message instead of a path. A path accepted here never becomes a
 * difference, whichever fate was tried, also at stops that are tried without a request.
 */
export const isMeantAfterRequests = (path: string): boolean => isMeant(path) || matches(path, MEANT_AFTER_REQUESTS);
/**
 * Asked only after the others' doings, about what isMeantAfterRequests has let through. Its first
 * row takes every path that begins with a word and a dot, thus the fields of the models:
 * "FamilyModel.familyData" is dropped. "FamilyView/title" stays, because a slash follows the word,
 * and so does "red dot Mail", because a space does. What is left to report are the texts and
 * pictures of the window, the red dots and the complaints, less those that the other rows name.
 */
export const isUntold = (path: string): boolean => matches(path, UNTOLD);

/** Stops that can't be compared. */
export const UNFIT: Readonly<Record<string, string>> = {
  NavigationView: "its way lights all red dots by hand",
  "MainView at its fullest": "so does this one's",
  "MainView folded": "and this one's",
  "MainView at its fullest with the box panel": "and this one's",
  "ItemDataDetailsView of a gift's content": "its way reads the newest letter, and each day brings one",
  ChatSilenceView: "its way speaks again, once the silence is over",
  "ChatView with the looks of others": "its messages come to rest a little elsewhere",
  "ChatView own packet": "its way sends another one each time",
  "GuideView forced": "its lines are over before its way has tapped them away",
  "ArenaFundView box": "the list that its way drags comes to rest a little elsewhere",
};

/** On a slow line these have gone before they are reached: a bomb flies past, news and tips end, a family accepts the applicant. */
export const FLEETING = /^(?:AdFlyBombView|AdView|FamilyApplyView|LoginBroadcastView|MarqueeView|MissionFinishTips)$/;

/** There is nothing to tap while the hero walks to the next land, and in this fight as long as its skill bar is missing. */
export const UNTOUCHED = /^(?:WorldMapView|CopyBattleView)$/;

/** What may show whatever the player does meanwhile, beside the windows that tell of an outcome. */
const LATE: typeof MEANT = [
  [/^(?:FeatureView|Netinstable)$/, "the player has gone there, or waits"],
  [/^MissionFinishTips$/, "it tells what he has gained"],
  [new RegExp(`^(?:${OFFERS.join("|")})$`), "offers open when the server has told of them"],
  [/^(?:GuideDialogue|PlotBattleView|WorldMapView)$/, "a story goes on, and so does a long battle"],
  [/^(?:LoginBroadcastView|MarqueeView)$/, "news open when somebody has made them"],
  [
    /^(?:CopyPrepare|DirectorTrial|MagicNet|RebateEgg|ScratchTicketPage|ShopPage\w+)View$/,
    "their ways open them without a tap",
  ],
];
/**
 * Takes the bare name of a window, not a path. The watch in waits.ts asks it once the player has
 * gone elsewhere, after windows of an outcome, pages and the frame have been ruled out; a name
 * refused here is reported as one that opens by itself. The rows are anchored at both ends, so a
 * name must fit as a whole: "ShopPageGiftView" fits the last row, "ShopView" doesn't. The names in
 * OFFERS go into their pattern unescaped, when this module loads.
 */
export const comesLate = (window: string): boolean => matches(window, LATE);
