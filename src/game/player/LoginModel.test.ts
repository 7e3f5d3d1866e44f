import { beforeEach, expect, test, vi } from "vitest";
import { exportTables } from "../../../sandbox/tables/exportTables.ts";
import { Rows } from "../../../sandbox/tables/rows.ts";
import { startFramework } from "../../../sandbox/testkit/framework.ts";
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { DataCache } from "../../config/DataCache.ts";
import { UseLogicType } from "../../config/enums.ts";
import { Tables } from "../../config/Tables.ts";
import { output } from "../../engine/base/console.ts";
import { ProxyTips } from "../../framework/dialogs/Tips.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { ProxyRewards } from "../common/Rewards.ts";
import type { Gain } from "./Backpack.ts";
import type { LoginModel } from "./LoginModel.ts";
import "../../boot/login/index.ts";

const [COIN, CARROT, SOUL, GIFT] = [1, 2, 3, 4];
let model: LoginModel;

beforeEach(async () => {
  vi.restoreAllMocks();
  vi.spyOn(output, "log").mockImplementation(() => {});
  startFramework();
  const rows = new Rows();
  const using = (id: number, logic: UseLogicType) => ({ id, useLogic: { logic, param: "" } });
  rows.add("GeneralItem", [using(SOUL, UseLogicType.SOUL), using(GIFT, UseLogicType.GIFT_OPTIONAL)]);
  DataCache.tables = new Tables(async (name) => exportTables(rows).json.get(name));
  await DataCache.tables.LoadAsync("tbgeneralitem");
  model = models.LoginModel;
  models.Dispose();
  model.onPlayerInfoRet({
    playerLevel: 3,
    backpackInfo: {
      itemMap: new Map([COIN, CARROT, SOUL, GIFT].map((id) => [id, 5n])),
      itemRecoverMap: new Map([[COIN, 99n]]),
    },
    userPropertyPush: { fightPower: 100n },
  });
});

test("a backpack push tells what there is more of, and shows it when the server says so", () => {
  const heard: Gain[] = [];
  const hear = (_event: string, gain: Gain): void => void heard.push(gain);
  const onRewards = vi.fn();
  vi.spyOn(ProxyRewards, "Open").mockImplementation((onOpened) => onOpened?.({ onRewards } as never));
  vemo.message.on(GameEvent.OnBackpackDataAdd, hear);
  const newData = new Map([
    [GIFT, 0n],
    [SOUL, 5n],
    [CARROT, 4n],
    [COIN, 12n],
  ]);
  const gains = [
    { traceId: 7, itemId: COIN, itemCount: 7n },
    { traceId: 7, itemId: SOUL, itemCount: 5n },
  ];
  const shownBefore: number[] = [];
  const onGifts = (): void => void shownBefore.push(onRewards.mock.calls.length);
  vemo.message.on(GameEvent.OptionalGiftUpdate, onGifts);
  model.onBackpackDataPush({ newData, tip: true, traceId: 7 });
  vemo.message.off(GameEvent.OptionalGiftUpdate, onGifts);
  expect(shownBefore).toEqual([1]);
  expect(heard).toEqual(gains);
  expect(onRewards.mock.calls.map(([rewards]) => rewards)).toEqual([gains]);
  expect([COIN, CARROT, SOUL, GIFT, 99].map((id) => model.getBackItemById(id))).toEqual([12n, 4n, 5n, 0n, 0n]);
  expect(model.optionalGiftMap.keys).toEqual([]);

  model.onBackpackDataPush({ newData: new Map([[COIN, 13n]]), tip: true, traceId: 0 });
  expect([heard.length, onRewards.mock.calls.length]).toEqual([3, 1]);
  vemo.message.off(GameEvent.OnBackpackDataAdd, hear);
});

test("a change of power shows once the game has started, with the difference that was announced", () => {
  const onInitView = vi.fn();
  vi.spyOn(ProxyTips, "OpenFightTip").mockImplementation((onOpened) => onOpened?.({ onInitView } as never));
  const push = (fightPower: bigint): void => model.onUserPropertyPush({ fightPower });
  push(110n);
  model.loadingFinish = true;
  push(110n);
  push(90n);
  model.setTempFight(90n, 25n);
  push(120n);
  push(90n);
  push(100n);
  expect(onInitView.mock.calls).toEqual([
    [110n, -20n],
    [90n, 25n],
    [120n, -30n],
    [90n, 10n],
  ]);
  model.Dispose();
});

test("a new level is known before the host hears of it; the same one again isn't reported", () => {
  const reported: number[] = [];
  vi.spyOn(SdkManager.instance, "onReportRole").mockImplementation(() => void reported.push(model.playerLevel));
  for (const level of [3, 4, 4]) model.onPlayerLevel(level);
  expect(reported).toEqual([4]);
});

test("the next role inherits no gifts and no recovery times", () => {
  expect([model.optionalGiftMap.Get(GIFT), model.getItemRecoverTime(COIN)]).toEqual([5n, 99n]);
  model.onUserInfo({ id: 8n, userName: "Ada" });
  model.onUserInfo({});
  expect([model.id, model.userName]).toEqual([8n, "Ada"]);
  models.Dispose();
  expect([model.optionalGiftMap.size, model.getItemRecoverTime(COIN), model.id]).toEqual([0, undefined, 0n]);
});
