/** What a client that has played on knows otherwise than a fresh one, on purpose. */
const MEANT: readonly (readonly [RegExp, string])[] = [
  [/^HookModel\.(?:online|speedUp)Counter\.due$|^HookModel\.onlineTime$/, "it counts from the login"],
  [/^HomeSlaveModel\.rewardLabelInfo\.\w+\.(?:openTime|statMill|rewardMap)/, "a running income, as of the last look"],
  [/^HomeFarmModel\.homeFarmInfo\.extInfo\.itemRecoverMap/, "a running income, as of the last look"],
  [/^MiningModel\..*(?:\.id|lastCellId)$/, "cells are numbered as they are made"],
  [/(?:fightPower|Figure\.\w+)$/, "lists of players are as of the last look"],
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
  [/^EquipmentModel\.sentPiece/, "the last one that was put on, until the next"],
  [/^ShopModel\.dailyRewardEff/, "an effect of the open shop"],
  [/^FriendModel\.friendData\.recommend/, "others are proposed at each look"],
  [/^FamilyModel\.familyData\.familyList/, "a list of families is as of the last look"],
  [/^ChatModel\.pendingHelp/, "a call for help of which nothing was heard may be sent again"],
  [/^RankModel\.rankDataList/, "after a break only the board that shows is asked for again"],
  [/^VisitPlayerDetailView\//, "the way leads to another friend, when one was removed"],
  [/^HalidomModel\.shownPlanId$/, "the plan that the player looks at"],
  [/^GrownRoad\w+View\//, "the chosen day stays, and a new window opens on the latest"],
  [/^BoxAppearanceView\/useBtn/, "after a break the box in use is the selected one"],
  [/\/InputStr\b/, "what was typed stays in its box"],
  [/^BaseInfoPanelModel\.(?:hasUnsaved|settingsMap)/, "a setting that was refused is sent with the next one"],
  [
    /^Home(?:ParkModel\.fight|SlaveModel\.(?:target|homeSlaveBattle|curSlaveBattle)|Model\.isNeedContinue)/,
    "a fight that goes on",
  ],
  [/^EquipmentModel\.currSelectEquip|^LoginModel\.tempFight/, "what the open window is about"],
  [/^AncientTreasure\w+Model\.marquee/, "which line of the winners is running"],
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
  [/^HookModel\.\w+\.timer/, "it counts from the login"],
  [/^GiftOptional\/\d+_Label$/, "only the top window says how it is left"],
  [/^EquipmentModel\.upgradeTime\.told$/, "it counts from when it was told"],
  [
    /^FamilyModel\.familyData\.(?:familyDetail|myFamilyMember)Dic\..*\.\w+Active$/,
    "lists of members are as of the last look",
  ],
];

export const isMeant = (path: string): boolean => MEANT.some(([pattern]) => pattern.test(path));

/** Stops that can't be compared. */
export const UNFIT: Readonly<Record<string, string>> = {
  NavigationView: "its way lights all red dots by hand",
  ChatSilenceView: "its way speaks again, once the silence is over",
  "ArenaFundView box": "the list that its way drags comes to rest a little elsewhere",
};
