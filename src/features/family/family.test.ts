import { expect, test } from "vitest";
import { grounds } from "../../../sandbox/features/family/grounds.ts";
import { chiefOf, membersOf } from "../../../sandbox/features/family/server/families.ts";
import { HELPER_PAUSE, TIME_PER_HELP } from "../../../sandbox/features/family/server/help.ts";
import { dismiss, enrol, THINKING } from "../../../sandbox/features/family/server/membership.ts";
import { Clan } from "../../../sandbox/features/family/server/townsfolk.ts";
import { type Player, perform } from "../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { nodeNamed } from "../../../sandbox/tour/screen.ts";
import { AssistSysEnum, JobTitle } from "../../config/openEnums.ts";
import { TouchType } from "../../engine/input/index.ts";
import { openPlayerCard } from "../../game/common/openPlayerCard.ts";
import { models, RedDef, RedDotManager } from "../../game/kit.ts";
import { familyCommands } from "../../net/commands/family.ts";
import { ProxyVisitPlayerDetail } from "../playerCard/VisitPlayerDetailWindow.ts";
import { ProxyFamilyDetail } from "./FamilyDetailWindow.ts";
import { ProxyFamily } from "./FamilyWindow.ts";
import { ProxyFamilyFlag } from "./flag/FamilyFlagWindow.ts";
import "./index.ts";
import { SortDefault, SortJobTitle, SortWeekActive } from "./manage/memberOrders.ts";
import { step } from "./walking/step.ts";

const data = () => models.FamilyModel.familyData;
const isLit = (key: string): boolean => RedDotManager.instance.GetRedDotNum(key) > 0;

function neverJoined(player: Player): void {
  dismiss(player, player);
  player.kin.joinTime = player.kin.leaveTime = 0;
}

/** Plays as the veteran, and goes on by taps with a pause after each, as the request gate wants. */
async function play(player: ((player: Player) => void) | undefined, ...way: string[]) {
  const game = await wholeGame(player && { player });
  const press = async (...names: string[]): Promise<void> => {
    for (const name of names) {
      await game.tap(name);
      await game.wait(0.6);
    }
  };
  await press("menuBtnItemFamily", ...way);
  return { ...game, press };
}

test("an application is refused, and one to all is accepted later", async () => {
  const { press, wait } = await play(neverJoined, "searchOtherBtn", "joinBtn");
  expect([isLit(RedDef.Red_Family_First_Join), shows("firstJoinLabel"), text("joinLabel")]).toEqual([
    true,
    true,
    "已申请",
  ]);
  await wait(THINKING / 1000);
  expect(text("joinLabel")).toBe("申 请");
  await press("joinAllBtn");
  await wait(THINKING / 1000 + 1);
  expect([data().myFamilyId, data().GetMyJob()]).toEqual([BigInt(Clan.PATIENT), JobTitle.MEMBER]);
  expect(isLit(RedDef.Red_Family_First_Join)).toBe(false);
});

test("who joins an open family stands at once in its hall", async () => {
  await play(neverJoined, "joinBtn[1]");
  expect([text("FamilyName"), data().myFamilyMemberDic.size]).toEqual(["蘑菇伞下", 6]);
});

test("the hall shows members up to its limit, while a card asked for meanwhile opens", async () => {
  const { wait, player } = await play(undefined);
  const last = membersOf(player.town, player.kin.family!).at(-2)!;
  openPlayerCard({ id: BigInt(last.id) });
  await wait(0.8);
  expect([ProxyVisitPlayerDetail.IsOpened(), data().myFamilyMemberFigureDic.size < 12]).toEqual([true, true]);
  await wait(5);
  expect(data().GetOnlineMemberIdList().length).toBeGreaterThan(13);
  expect(data().myFamilyMemberFigureDic.size).toBe(12);
});

test("the hero walks by the joystick until the pond, and the server learns where he stands", async () => {
  const { wait, player } = await play(undefined);
  const pond = grounds.pond;
  const stick = nodeNamed("rockerParent")!;
  stick.emit(TouchType.start, { touch: { x: 360, y: 200 } });
  stick.emit(TouchType.move, { touch: { x: 360, y: 400 } });
  await wait(3);
  stick.emit(TouchType.end, {});
  await wait(0.5);
  expect(pond.y - player.kin.member!.y).toBeCloseTo(pond.radius + 30, -1);
});

test("a chief answers applicants, appoints, removes and hands over", async () => {
  const { press, player } = await play(undefined, "Funtion1", "manageBtn", "privielgeLabel");
  const family = () => player.kin.family!;
  const size = family().members.size;
  expect(isLit(RedDef.Red_Family_Member_Apply)).toBe(true);
  await press("btn_agree", "btn_refuse", "btn_refuse", "toggle");
  expect([family().members.size, family().autoAgree, isLit(RedDef.Red_Family_Member_Apply)]).toEqual([
    size + 1,
    true,
    false,
  ]);
  await press("closeBtn", "memberBtn", "positionBtn", "managerBtn[3]", "label_green[1]", "sureButton");
  expect(data().GetMyFamilyJobCount(JobTitle.ELDER)).toBe(2);
  await press("managerBtn[3]", "label_green[1]");
  expect(shows("TipsView")).toBe(false);
  await press("label_red");
  expect(data().myFamilyMemberDic.size).toBe(size);
  await press("managerBtn", "label_green", "sureButton");
  expect([data().GetMyJob(), shows("managerBtn"), shows("changeNameBtn")]).toEqual([JobTitle.MEMBER, false, false]);
});

test("donations raise the level, and helping empties the list", async () => {
  const { press } = await play(undefined, "Funtion1", "donatedBtn");
  for (let donation = 0; donation < 5; donation++) await press("sureButton", "RewardsView");
  expect([shows("FamilyContributeView"), text("familyLevel")]).toEqual([false, "6级"]);
  await press("helpBtn", "helpButton", "RewardsView", "helpAllBtn", "RewardsView");
  expect([shows("noNode"), data().userInfo?.assistCount, isLit(RedDef.Red_Family_Help)]).toEqual([true, 4, false]);
});

test("the family shortens a research for which it was asked", async () => {
  const { wait, player } = await play(undefined);
  const { endTime } = player.institute;
  models.FamilyModel.C2SFamilyInviteAssist(AssistSysEnum.SCIENCE_PARK, "");
  await wait(HELPER_PAUSE / 1000 + 1);
  expect(player.institute.endTime).toBe(endTime - TIME_PER_HELP);
  expect(models.InstituteModel.familyAssistId).toBe(player.institute.assistId);
});

test("the first flag is free", async () => {
  const { player } = await play(undefined, "Funtion1", "changeFlagBtn", "flagSprite[2]", "applyBtn", "sureButton");
  expect(player.kin.family).toMatchObject({ isFlagFree: false, flag: { flagId: data().getFlagValueByIndex(0) } });
  expect([player.kin.family?.flag.flagId === 101, ProxyFamilyFlag.IsOpened()]).toEqual([false, false]);
});

test("a removal leaves no window and no dot, and the cooldown begins", async () => {
  const asElder = (player: Player): void => {
    dismiss(player, player);
    enrol(player, player.town.families.byId.get(Clan.OPEN)!, JobTitle.ELDER);
  };
  const { player, wait, press } = await play(asElder, "Funtion1", "changeFlagBtn");
  perform(chiefOf(player.town, player.kin.family!)!, familyCommands[18], { value: BigInt(player.id) });
  await wait(1);
  expect([ProxyFamily, ProxyFamilyDetail, ProxyFamilyFlag].filter((proxy) => proxy.IsOpened())).toEqual([]);
  expect([isLit(RedDef.Red_Main_Family), data().myFamilyMemberDic.size]).toEqual([false, 0]);
  await press("menuBtnItemFamily", "createBtn");
  expect(shows("FamilyCreateView")).toBe(false);
});

test("a family is founded, renamed and disbanded", async () => {
  const { visitor, press, player } = await play(neverJoined, "createBtn");
  await visitor.type("input", "新家");
  await press("sureButton");
  expect(text("FamilyName")).toBe("新家");
  await press("RewardsView", "Funtion1", "changeNameBtn");
  await visitor.type("input", "老家");
  await press("sureButton");
  expect([text("familyName"), membersOf(player.town, player.kin.family!).length]).toEqual(["老家", 1]);
  await press("manageBtn", "privielgeLabel[3]");
  await visitor.type("input", "解散家族");
  await press("sureButton");
  expect([player.kin.familyId, ProxyFamily.IsOpened()]).toEqual([0, false]);
});

const ground = { left: -360, right: 360, bottom: -590, top: 540, obstacles: [{ x: 0, y: 0, radius: 160 }] };
test.each([
  ["into a building", [0, -191], [0, 1], [0, -191]],
  ["out of one", [0, -100], [0, -1], [0, -102.5]],
  ["past a margin", [359, 300], [0.6, 0.8], [359, 300]],
] as const)("a step %s", (_name, [x, y], stick, end) => {
  expect(step({ x, y }, { x: stick[0], y: stick[1] }, ground)).toEqual({ x: end[0], y: end[1] });
});

test.each([
  [SortDefault, [1n, 3n, 2n, 5n, 4n]],
  [SortWeekActive, [3n, 4n, 2n, 5n, 1n]],
  [SortJobTitle, [5n, 3n, 2n, 1n, 4n]],
])("the members' order %#", (order, expected) => {
  const members = [
    [1, 0, 10, 4],
    [2, 20, 0, 4],
    [3, 50, 0, 4],
    [4, 50, 20, 4],
    [5, 10, 30, 1],
  ].map(([id = 0, weekActive, gone = 0, jobTitleId]) => ({
    userId: BigInt(id),
    weekActive,
    offlineTime: BigInt(gone),
    jobTitleId,
  }));
  expect(members.sort((a, b) => order(a, b, 1n)).map(({ userId }) => userId)).toEqual(expected);
});
