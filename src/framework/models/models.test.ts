/*
 * Follows a model from its first use through login, logout and the next login, with a small
 * `MailModel` that writes what reaches it into `heard`. Events go through the real bus, and
 * answers are handed straight to the handlers that the model has put on the connection, so no
 * server is needed. `heard` and the error spy are emptied before each test, but the connection,
 * the bus and `ModelManager._allModel` are shared, even where a test makes a manager of its own.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { output } from "../../engine/base/console.ts";
import type {} from "../../game/player/LoginModel.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { GameNetManager } from "../../net/connection/GameNetManager.ts";
import { ServerService } from "../../net/connection/ServerService.ts";
import { IntValue } from "../../net/messages/envelope.ts";
import { plugForTest } from "../slots/testing.ts";
import { vemo } from "../vemo.ts";
import { BaseModel } from "./BaseModel.ts";
import { ModelManager, modelClasses, registerModel } from "./ModelManager.ts";
import { modelsAs } from "./modelsAs.ts";
import { whenTrue } from "./whenTrue.ts";

vi.spyOn(output, "log").mockImplementation(() => {});
const error = vi.spyOn(output, "error").mockImplementation(() => {});

let heard: unknown[];

class MailModel extends BaseModel {
  readonly name = "mail";

  override AddMessageListener(): void {
    this.RegisterMessageListener("Tested", this.onTested);
    // Refused with an error, since the event is already a key in the model's dictionary. The first
    // listener stays and hears the event once.
    this.RegisterMessageListener("Tested", this.onTested);
  }

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_6_51, this.onLevel, this.onFailure);
    // Refused as well; otherwise a handler without `onOk` would take the place of the one above.
    this.RegisterNetListener(ProtoCmdData.CMD_6_51);
    this.RegisterNetListener(ProtoCmdData.CMD_6_26);
  }

  private onTested(): void {
    heard.push(this.name);
  }

  private onLevel({ value }: IntValue): void {
    heard.push([this.name, value]);
  }

  private onFailure(status: number): void {
    heard.push([this.name, -status]);
  }
}
registerModel(MailModel);

/** What the connection does with an answer. */
function answer(id: number, msgId: number, data: Uint8Array | number): void {
  // The connection keeps its handlers to itself, under the command number as a string. After a
  // logout there may be none for a command, hence the empty list below.
  const listeners = Reflect.get(GameNetManager.instance.gameNet!, "_listener") as Map<
    string,
    ((...of: unknown[]) => void)[]
  >;
  for (const listener of listeners.get(String(id)) ?? []) listener(msgId, data);
}

function everything(): unknown[] {
  heard = [];
  vemo.message.dispatchEvent("Tested");
  answer(ProtoCmdData.CMD_6_51, 0, IntValue.encode({ value: 3 }));
  // A bare number is the status of a failure: it goes to `onFailure`, which notes 4 as -4.
  answer(ProtoCmdData.CMD_6_51, 0, 4);
  return heard;
}

beforeEach(() => {
  heard = [];
  error.mockClear();
});

test("a model hears each event and answer once, at every login, and nothing after a logout", () => {
  const models = new ModelManager();
  const model = models.MailModel;
  expect(models.MailModel).toBe(model);
  expect(error.mock.calls.flat()).toEqual([
    "GameEvent重复监听,事件类型：Tested",
    `协议重复监听,协议号：${ProtoCmdData.CMD_6_51}  [6-51]`,
  ]);
  const all = ["mail", ["mail", 3], ["mail", -4]];
  expect(everything()).toEqual(all);
  // The model is still listening, so this set-up doesn't register it a second time.
  models.Setup();
  expect(everything()).toEqual(all);
  models.Dispose();
  expect(everything()).toEqual([]);
  models.Setup();
  expect(everything()).toEqual(all);
});

test("a logout leaves the same model with nothing of the role, unless its data belongs to none", () => {
  class RankModel extends BaseModel {
    readonly boards: string[] = [];
    page: number | undefined;
    /**
     * An arrow function keeps the `this` of its making. It counts the new `boards` after a logout
     * because `renew` builds the fields on the old object.
     */
    readonly count = (): number => this.boards.length;
  }
  class NoticeModel extends RankModel {
    static override readonly outlastsRoles = true;
  }
  plugForTest(modelClasses, { RankModel, NoticeModel });
  const models = new ModelManager();
  const both = [models.take("RankModel"), models.take("NoticeModel")].filter((model) => model instanceof RankModel);
  // `push` answers the new length, so `page` becomes 1 in both.
  for (const model of both) model.page = model.boards.push("of the first role");
  models.Dispose();
  for (const model of both) model.boards.push("of the second");
  expect(both.map((model) => [model.page, model.count(), model.registry === models])).toEqual([
    [undefined, 1, true],
    [1, 2, true],
  ]);
  expect(models.take("RankModel")).toBe(both[0]);
});

test("a lower floor reads a model as it has declared it", () => {
  expect(modelsAs<{ GmModel: { readonly listening: boolean } }>().GmModel).toBe(ModelManager.instance.GmModel);
  // @ts-expect-error: the player's level is a number.
  modelsAs<{ LoginModel: { playerLevel: string } }>();
  // @ts-expect-error: there is no such model.
  modelsAs<{ HeroModel: object }>();
});

test("without a handler of its own, a model leaves the answer to the caller who waits", () => {
  // Reading the accessor is what makes the model and registers its handlers.
  new ModelManager().MailModel;
  ServerService.addListen(ProtoCmdData.CMD_6_26, 1, (answer) => heard.push(answer));
  answer(ProtoCmdData.CMD_6_26, 1, IntValue.encode({ value: 8 }));
  // The first answer has ended the wait, so 9 reaches nobody.
  answer(ProtoCmdData.CMD_6_26, 1, IntValue.encode({ value: 9 }));
  expect(heard).toEqual([{ value: 8 }]);
});

test("the server's yes changes the model before its asker hears it", () => {
  for (const value of [true, false])
    whenTrue(
      () => heard.push("changed"),
      (answer) => heard.push(answer.value),
    )({ value });
  expect(heard).toEqual(["changed", true, false]);
});

test("a model whose feature hasn't been loaded is an empty one until then", () => {
  // The shared manager, because `registerModel` makes room in that one alone.
  const models = ModelManager.instance;
  // Compares prototypes, since an `ArenaModel` would pass as an instance of `BaseModel` too.
  expect(Object.getPrototypeOf(models.ArenaModel)).toBe(BaseModel.prototype);
  class ArenaModel extends BaseModel {}
  registerModel(ArenaModel);
  expect(models.ArenaModel).toBeInstanceOf(ArenaModel);
});
