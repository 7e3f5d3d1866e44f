/*
 * Checks raising collections against the sandbox server: the order of rows, power, red dots and
 * requests. Unindexed names such as nameLabel or enhanceButton mean the first row, so which
 * collection a tap hits depends on the sorting at that moment.
 */
import { expect, test, vi } from "vitest";
import { fragmentOf } from "../../../sandbox/features/skills/server/Collection.ts";
import { grantQuietly, item, powerOf, rowOf } from "../../../sandbox/server/index.ts";
import { Partner, Skill } from "../../../sandbox/tables/world/battle/ids.ts";
import { dotCount } from "../../../sandbox/testkit/dots.ts";
import { useFeatures } from "../../../sandbox/testkit/features.ts";
import { enterGame, isShown, openWindow, sent, step, tap, text } from "../../../sandbox/testkit/windows.ts";
import { models, RedDef, TipsManager } from "../../game/kit.ts";
import { ProxySkillDetails } from "../skills/details/SkillDetailsWindow.ts";
import { ProxyHandbook } from "./HandbookWindow.ts";
import { skillKind } from "./kinds.ts";

await useFeatures("skills");

/**
 * Read as skills, then partners.
 */
const dots = (): number[] => [RedDef.Red_Mission_Handbook_Skill, RedDef.Red_Mission_Handbook_Partner].map(dotCount);
const atLevel = (level: number, ...ids: number[]): [number, number][] => ids.map((id) => [id, level]);
const weather = [Skill.COLD_DEW, Skill.THUNDERSTORM, Skill.PINE_CONE];
const tea = [Skill.CUP_OF_TEA, Skill.PEPPER_FIRE, Skill.BEES];

test("raising moves the row, adds power and puts the dot out; a stronger member lights it again", async () => {
  // A Map keeps the last entry for a key, so COLD_DEW starts at 2 and not at 3. That is enough for
  // the first raise of its collection but not for the second.
  const player = await enterGame({
    role: { level: 60 },
    skills: { levels: new Map([...atLevel(3, ...weather), ...atLevel(1, ...tea), [Skill.COLD_DEW, 2]]) },
    partners: { levels: new Map(atLevel(1, Partner.CHIPMUNK, Partner.FROG, Partner.CHICK)) },
    handbook: { skillLvMap: new Map([[2, 1]]) },
  });
  await openWindow(ProxyHandbook);
  const power = powerOf(player);
  expect([text("nameLabel"), text("descLabel"), text("numLabel"), dots()]).toEqual([
    "天气预报 LV.0",
    "全局攻击+0%",
    "+1%",
    [1, 1],
  ]);
  tap("enhanceButton");
  await step(0.5);
  // Neither collection is ready any more, so the higher id comes first and the raised one drops to
  // second place.
  expect([text("nameLabel"), text("nameLabel", 1), dots()]).toEqual(["下午茶 LV.1", "天气预报 LV.1", [0, 1]]);
  expect(powerOf(player)).toBeGreaterThan(power);

  const toast = vi.spyOn(TipsManager, "toastText").mockImplementation(() => {});
  sent();
  // The first row is now the tea collection, whose members are too low: a toast, and no request.
  tap("enhanceButton");
  await step(0.5);
  expect([toast.mock.calls.length, sent()]).toEqual([1, []]);

  // The first pass selects the partners' tab, the second raises its first row.
  for (const name of ["partnerToggle", "enhanceButton"]) {
    tap(name);
    await step(0.5);
  }
  expect([text("nameLabel"), dots()]).toEqual(["早餐俱乐部 LV.1", [0, 0]]);

  // The fragment pays for COLD_DEW's step to level 3, which makes its collection ready and lights
  // the skill dot again.
  grantQuietly(player, [item(fragmentOf(rowOf("GenralSkill", Skill.COLD_DEW)), 1)], 0);
  ProxySkillDetails.OpenFor(Skill.COLD_DEW);
  await step(1);
  tap("strengthenBtn");
  await step(1);
  expect(dots()).toEqual([1, 0]);
});

test("a collection at its top shows its members' own levels and can't be raised", async () => {
  // Level 10 has no next grade, so there is no gain to show and no dot.
  await openWindow(ProxyHandbook, {
    player: { skills: { levels: new Map(atLevel(55, ...weather)) }, handbook: { skillLvMap: new Map([[1, 10]]) } },
  });
  expect([isShown("maxLv"), text("numLabel"), text("lvLabel"), dots()]).toEqual([true, "", "Lv.55/55", [0, 0]]);
});

test("an answer raises the collection of its own request, not that of one which the gate refused", async () => {
  await enterGame({ skills: { levels: new Map(atLevel(1, ...weather, ...tea)) } });
  // Both requests go out in the same moment and only the first is let through. Had its answer been
  // booked on the second, the map would hold collection 2.
  for (const id of [1, 2]) models.HandbookModel.enhanceReq(skillKind, id);
  await step(0.5);
  expect([...models.HandbookModel.handbookInfoResult.skillLvMap]).toEqual([[1, 1]]);
});
