/*
 * Checks SummonModel against the sandbox server: what a summon draws, what it costs and how
 * progress grows, which requests are held back or refused, and when the dot lights. Requests are
 * answered later, so the tests step before they read the model.
 */
import { expect, test, vi } from "vitest";
import { SOUL_CANDLE } from "../../../sandbox/features/summon/rows.ts";
import { grant, item } from "../../../sandbox/server/index.ts";
import { dotCount } from "../../../sandbox/testkit/dots.ts";
import { useFeatures } from "../../../sandbox/testkit/features.ts";
import { enterGame, expectComplaint, sent, step } from "../../../sandbox/testkit/windows.ts";
import { AdProfitEnum } from "../../config/enums.ts";
import { FunctionOpenEnum as Feature, FunctionManager, GeneralItemId as Id, models, RedDef } from "../../game/kit.ts";
import { SummonCardType } from "./summonKinds.ts";

await useFeatures("ads", "skills");

test.each([
  [SummonCardType.Skill, Id.SKILL_TICKET, "SkillModel", AdProfitEnum.SUMMON_SKILL],
  [SummonCardType.Partner, Id.PEER_TICKET, "PartnerModel", AdProfitEnum.SUMMON_PARTNER],
] as const)("kind %i is drawn for tickets, diamonds and ads", async (kind, ticket, collection, slot) => {
  const player = await enterGame();
  const model = models.SummonModel;
  // Enough for two summons: ten tickets, then the other five with 1500 diamonds.
  grant(player, [item(ticket, 15), item(Id.DIAMOND, 1500)]);
  const diamonds = player.backpack.count(Id.DIAMOND);
  const drawn = async (summon: () => void) => {
    summon();
    await step(0.5);
    return model.summonResult?.propList?.length;
  };

  expect(await drawn(() => model.summonReq(kind, ticket, 10))).toBe(11);
  // The result repeats what was drawn more than once while the collection does not, hence the Set.
  expect(models[collection].owned.length).toBe(new Set(model.summonResult?.propList).size);
  expect(await drawn(() => model.summonReq(kind, ticket, 5, Id.DIAMOND, 1500))).toBe(100);
  expect([player.backpack.count(ticket), diamonds - player.backpack.count(Id.DIAMOND)]).toEqual([0n, 1500n]);
  expect(await drawn(() => models.AdModel.doAdCloseReq(slot, true, false, true))).toBe(5);
  // One more than the first ad gave, since historyCount has grown by then.
  expect(await drawn(() => models.AdModel.doAdCloseReq(slot, true, false, true))).toBe(6);
  // The 122 drawn count as experience; 50 of it went into reaching level 2, which leaves 72.
  expect(model.progressOf(kind)).toMatchObject({ level: 2, exp: 11 + 100 + 5 + 6 - 50, historyCount: 2 });
});

test("what is refused, or not even asked for, changes nothing", async () => {
  const player = await enterGame();
  const model = models.SummonModel;
  const [onOk, onErr] = [vi.fn(), vi.fn()];
  // Soul is not a kind that summonReq passes on, and the next call offers zero of both payments,
  // so neither reaches the server or a callback.
  model.summonReq(SummonCardType.Soul, Id.SKILL_TICKET, 10, 0, 0, onOk, onErr);
  model.summonReq(SummonCardType.Skill, Id.SKILL_TICKET, 0, Id.DIAMOND, 0, onOk, onErr);
  await step();
  expect(sent()).toEqual([]);

  grant(player, [item(Id.SKILL_TICKET, 7)]);
  expectComplaint(/1002/);
  model.summonReq(SummonCardType.Skill, Id.SKILL_TICKET, 7, 0, 0, onOk, onErr);
  await step();
  expect([onOk.mock.calls.length, onErr.mock.calls.length, model.summonResult]).toEqual([0, 1, undefined]);
});

test.each([
  [Id.SKILL_TICKET, Feature.SUMMON_SKILL],
  [Id.PEER_TICKET, Feature.SUMMON_PARTNER],
  [SOUL_CANDLE, Feature.SOUL_SYS],
])("the dot wants ten of item %i and an open gate", async (ticket, gate) => {
  const player = await enterGame();
  let open: Feature | undefined = gate;
  // The mock reads the variable at each call, so assigning it later is enough to shut the gate.
  vi.spyOn(FunctionManager.instance, "IsOpen").mockImplementation((id) => id === open);
  const dotAfter = async (count: number) => {
    grant(player, [item(ticket, count)]);
    await step();
    return dotCount(RedDef.Red_Main_Summon);
  };
  // Grants add up: nine tickets leave the dot dark and the tenth lights it.
  expect([await dotAfter(9), await dotAfter(1)]).toEqual([0, 1]);
  open = undefined;
  // The eleventh ticket brings on the check that puts the dot out.
  expect(await dotAfter(1)).toBe(0);
});
