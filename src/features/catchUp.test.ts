/*
 * Checks that changes made on the server during a lost connection reach the models and the open
 * windows afterwards. Each test brings the game into a state with play or wholeGame, changes the
 * sandbox player inside cutOff, and then compares models, labels or nodes. cutOff has to be
 * awaited, because the expectations read the state right after it. An empty callback gives a break
 * in which nothing happened, to show that catching up by itself neither repeats nor resets
 * anything.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { Skin } from "../../sandbox/features/equipment/rows.ts";
import { Goods } from "../../sandbox/features/shop/rows/goods.ts";
import { Deed, did, grant, item, type Player, pay, perform, rowsOf } from "../../sandbox/server/index.ts";
import { cardItem } from "../../sandbox/tables/world/battle/collections.ts";
import { play } from "../../sandbox/testkit/journeys.ts";
import { shows, text, wholeGame } from "../../sandbox/testkit/wholeGame.ts";
import { toCopyPage, toCopyTab } from "../../sandbox/tour/copies.ts";
import { toPass } from "../../sandbox/tour/passList.ts";
import { nodeNamed } from "../../sandbox/tour/screen.ts";
import type { Step } from "../../sandbox/tour/stop.ts";
import { GeneralItemId } from "../config/enums.ts";
import { CopyTypeEnum, LimitGiftEnum } from "../config/openEnums.ts";
import { ScrollView } from "../engine/widgets/ScrollView.ts";
import { VTimer } from "../framework/timers/VTimer.ts";
import { models, ProxyTips } from "../game/kit.ts";
import { signInCommands } from "../net/commands/activities.ts";
import { Friend_AddBlack_SubCMD } from "../net/commands/friends.ts";
import { PrivilegeCard_Receive_SubCMD } from "../net/commands/funds.ts";
import { servantCommands } from "../net/commands/home.ts";
import { Mission_MainMissionRewards_SubCMD, previewCommands } from "../net/commands/missions.ts";
import { playerCommands, Seven_Login_SubCMD } from "../net/commands/player.ts";
import { Skill_StrengthenOneKey_SubCMD } from "../net/commands/skills.ts";
import { GameNetTips } from "../net/connection/GameNetTips.ts";
import { PassCardEnum } from "./passcard/PassCardEnum.ts";

test("what a broken connection has kept from the models is there when that is back", async () => {
  const { player, cutOff } = await play();
  // A function, not a stored list, so that the same values can be read afresh before and after the
  // break.
  const known = () => [
    models.SoulModel.souls.length,
    models.HalidomModel.getHalidomCount(),
    models.InstituteModel.isUpgrading,
    models.MailModel.mailList.length,
    models.FriendModel.applyIds.length,
  ];
  // The gap skips isUpgrading, and the applicants at the end are not taken either: both have fixed
  // results below, false and 0, whatever they were before.
  const [souls, relics, , mails] = known() as number[];
  await cutOff(() => {
    player.souls.add(1);
    player.relics.find();
    player.institute.finish();
    player.mails.add({ title: "Where were you?" });
    player.friends.applicants.clear();
  });
  expect(known()).toEqual([souls! + 1, relics! + 1, false, mails! + 1, 0]);
});

test("shops that a level opens during a break are there, with the offers that began with them", async () => {
  // The newcomer gets the experience inside the break, so the rise in level and the shops it opens
  // become known only through catching up.
  const { player, cutOff } = await wholeGame({ account: "newcomer" });
  await cutOff(() => grant(player, [item(GeneralItemId.EXP, 1_000_000)]));
  expect(models.NoviceGiftModel.getFirstChargeGoods()).toBeDefined();
  expect(shows("BtnFunctionNoviceGift")).toBe(true);
});

test("previews, limited gifts, the box's look and the tribe's gift follow, and whoever refused may be asked again", async () => {
  // The unlocked gifts are cleared first, so that the one triggered during the break counts as new
  // and the list grows by exactly one.
  const { player, cutOff } = await play({ player: ({ limitGifts }) => limitGifts.unlocked.clear() });
  const { FunctionPreviewModel, LimitGiftModel, EquipmentModel, ChickPrivilegeModel, FriendModel } = models;
  const known = () => [
    FunctionPreviewModel.canReceiveIds.length,
    LimitGiftModel.GetlimitGiftItems().length,
    EquipmentModel.boxAppearanceInfo?.curId,
    ChickPrivilegeModel.isGiftTaken,
    FriendModel.applyingData.size,
  ];
  // Puts a player among those already asked. The set has to be empty after the break, or that
  // player could not be asked again.
  FriendModel.applyingData.add(7n);
  const [previews, gifts] = known() as number[];
  // Without a preview to receive at the start, the 0 expected after the break would prove nothing.
  expect(previews).toBeGreaterThan(0);
  // The skill comes from the table row that triggers a gift, so granting its card below is what
  // unlocks the limited gift.
  const skillId = Number(rowsOf("LimitGift").find((row) => row.triggerLogic === LimitGiftEnum.SKILL)?.triggerParam);
  await cutOff(() => {
    perform(player, previewCommands[3], undefined);
    grant(player, [item(cardItem(skillId))]);
    perform(player, playerCommands[42], { value: Skin.NIGHT });
    perform(player, PrivilegeCard_Receive_SubCMD, { value: ChickPrivilegeModel.privilegeCardData.id ?? 0 });
  });
  expect(known()).toEqual([0, gifts! + 1, Skin.NIGHT, true, 0]);
  // A second break without changes must not add the same gift again: the count stays at gifts + 1.
  await cutOff(() => {});
  expect(known()[1]).toBe(gifts! + 1);
});

test("missions, sign-ins and activities follow, and a finished mission is celebrated once", async () => {
  const { player, cutOff } = await play();
  const { MissionModel, WelfareModel, SevenDayLoginModel, RebateEggModel } = models;
  // known uses drawing, which is declared after it. That works because the first call comes later
  // still; a call before that declaration would throw.
  const known = () => ({
    mission: MissionModel.mainMissionInfo.curMissionId,
    draws: MissionModel.dailyMissionInfo?.missionMap.get(drawing.id)?.count,
    signed: WelfareModel.signedDays,
    vip: WelfareModel.vipInfo,
    week: SevenDayLoginModel.rewardDays,
    paid: RebateEggModel.rebateEggInfo.accumCharge,
  });
  const drawing = MissionModel.dailyMissionCfgList.find(({ logicId }) => logicId === Deed.DRAW_SKILL)!;
  const { mission, signed } = known();
  const celebrate = vi.spyOn(ProxyTips, "OpenMissionFinish");
  // Registered right after the spy is made, so OpenMissionFinish is restored even if an
  // expectation fails.
  onTestFinished(() => celebrate.mockRestore());
  await cutOff(() => {
    perform(player, Mission_MainMissionRewards_SubCMD, undefined);
    perform(player, signInCommands[3], undefined);
    perform(player, Seven_Login_SubCMD, { value: 2 });
    did(player, Deed.DRAW_SKILL, 9);
    pay(player, { goodsId: Goods.STAR_PINCH, count: 1 });
  });
  // The draws are expected to read 5n although nine are reported above, so the mission's count is
  // not a plain tally of the deeds. The paid sum is a number on the sandbox player but a bigint in
  // the model, hence the conversion.
  expect(known()).toEqual({
    mission: mission! + 1,
    draws: 5n,
    signed: signed + 1,
    vip: player.vip.tell(),
    week: [1, 2],
    paid: BigInt(player.eggs.paid),
  });

  // This spy starts only after the first break, so it sees the requests of the second one alone,
  // while celebrate has been counting through both. One celebration in total means that the second
  // break did not repeat it.
  const busySign = vi.spyOn(GameNetTips.prototype, "requestTips");
  await cutOff(() => {});
  expect(celebrate).toHaveBeenCalledTimes(1);
  // All of them ask behind the player's back, and none goes on asking.
  expect(busySign).not.toHaveBeenCalledWith(true);
  expect(VTimer.instance.taskNames.filter((name) => name.endsWith("CatchUp"))).toEqual([]);
});

test("retainers who were released while the answer was lost are gone from the open list", async () => {
  const { player, cutOff } = await play({ way: ["menuBtnItemHome", "Funtion6", "slaveMgrBtn"] });
  // Takes the first two numbers out of the label: 3/5 gives count 3 and max 5, and after one
  // release the label has to contain 2/5.
  const [count, max] = text("curSlaveCountLabel")!.match(/\d+/g)!.map(Number);
  const first = models.HomeSlaveModel.homeSlaveInfo?.slaves?.[0]?.playerId ?? 0n;
  await cutOff(() => perform(player, servantCommands[11], { value: first }));
  expect(text("curSlaveCountLabel")).toContain(`${count! - 1}/${max}`);
});

// Each row holds a name, the way to the window, the label to read, its text before and after, and
// the change made during the break. In the first row the uid on the label is hexadecimal, so its
// prefix is replaced by 0x before BigInt reads it: 1F becomes 0x1F, which is 31n.
test.each<[string, readonly Step[], string, string[], (player: Player) => void]>([
  [
    "a friend on the black list",
    ["featureBtn", "FriendBtn", "avatarFrameNode"],
    "blackLabel",
    ["拉黑", "移出黑名单"],
    (player) => perform(player, Friend_AddBlack_SubCMD, { value: BigInt(text("uidLabel")!.replace("UID：", "0x")) }),
  ],
  [
    "a strengthened relic",
    ["menuBtnItemBox", "halidom", "halidomItem01"],
    "HalidomInfo/lvLabel",
    ["Lv.8", "Lv.20"],
    ({ relics }) => {
      // Every relic is raised, so the label reads Lv.20 whichever of them the opened slot holds.
      for (const id of relics.levels.keys()) relics.setLevel(id, 20);
    },
  ],
  [
    "a claimed reward of the club",
    ["gameClubBtn"],
    "listView/progressLabel",
    ["50/50", "1/1"],
    ({ club }) => void club.forever.claimed.add(5),
  ],
  [
    "a claimed reward for guests",
    ["featureBtn", "InviteBtn"],
    "inviteListView/btnLabel[1]",
    ["领取", "已领取"],
    ({ invitations }) => {
      // All rewards are claimed, so the second button of the list changes whichever reward it
      // belongs to.
      for (const { id } of rowsOf("InviteFriendReward")) invitations.claimed.add(id);
    },
  ],
  [
    "the bonus of strengthened skills",
    ["menuBtnItemRole", "skillToggle"],
    "planAttrLabel",
    ["收藏总加成 +82.3%", "收藏总加成 +86.9%"],
    (player) => perform(player, Skill_StrengthenOneKey_SubCMD, undefined),
  ],
  [
    "the tickets for the arena",
    ["arenaBtn", "sureBtn"],
    "ArenaMatchView/currencyLabel",
    ["3/5", "5/5"],
    (player) => grant(player, [item(GeneralItemId.CHALLENGE, 2)]),
  ],
])("the open window shows %s, also when the answer was lost", async (_name, way, label, [before, after], change) => {
  const { player, cutOff } = await play({ way });
  // The old text is checked first; otherwise a label that showed the new text from the start would
  // pass without any catching up.
  expect(text(label)).toBe(before);
  await cutOff(() => change(player));
  expect(text(label)).toBe(after);
});

test("the tab that a guest has opened in another's farm outlasts a break", async () => {
  // stealToggle comes twice, since the tab is chosen again after goBtn. It is this second choice
  // that has to survive.
  const { cutOff } = await play({ way: ["menuBtnItemHome", "Funtion4", "stealToggle", "goBtn", "stealToggle"] });
  await cutOff(() => {});
  expect(shows("midContent/refreshBtn")).toBe(true);
});

test.each<[string, readonly Step[], (player: Player) => void]>([
  ["the arena", ["featureBtn", "RankBtn", "ToggleArena"], ({ arena }) => void (arena.score = 777)],
  [
    "the soul tower",
    [...toCopyTab(CopyTypeEnum.SOULTOWER), "CopySoulItem", "rankBtn"],
    ({ souls }) => void (souls.floor = 777),
  ],
  [
    "the world boss",
    [...toCopyPage(CopyTypeEnum.MULTI_BOSS), "rankBtn"],
    ({ worldBoss }) => void (worldBoss.best = 777),
  ],
  ["a family's single boss", ["menuBtnItemFamily", "Funtion6", "rankBtn"], ({ hunt }) => void (hunt.best = 777n)],
])("the open board of %s follows after a break", async (_name, way, change) => {
  const { player, cutOff } = await play({ way });
  expect(text("MyRankPower")).not.toContain("777");
  await cutOff(() => change(player));
  expect(text("MyRankPower")).toContain("777");
});

test.each<[string, readonly Step[], string]>([
  ["a fund's list", ["arenaBtn", "fundBtn"], "ArenaFundView/listView"],
  [
    "a pass's rewards",
    [toPass(PassCardEnum.PASS_CARD_ACTIVE), "PassCardDetailView/rewardToggle"],
    "PassCardDetailRewardView/listView",
  ],
])("what comes after a break leaves %s where the player has scrolled it", async (_name, way, name) => {
  const { cutOff } = await play({ way });
  const list = nodeNamed(name)!.getComponent(ScrollView)!;
  // Half way down is a place that a list rebuilt from its top would not have. The offset is
  // compared with toBeCloseTo because it need not be a whole number.
  const place = list.maxScrollOffset.y / 2;
  list.scrollToOffset({ y: place });
  await cutOff(() => {});
  expect(list.scrollOffset.y).toBeCloseTo(place);
});
