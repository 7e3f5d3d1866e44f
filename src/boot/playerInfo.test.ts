import { expect, test } from "vitest";
import type { ModelName } from "../framework/models/modelNames.ts";
import { modelForTest } from "../framework/slots/testing.ts";
import type { PlayerInfoResult } from "../net/messages/login.ts";
import { askForMore, feedModels, firstRequests, receivers } from "./playerInfo.ts";

test("the player comes first, what was paid before the cards, and then the features ask for the rest", () => {
  const calls: string[] = [];
  const fakes = new Map<ModelName, object>();
  for (const { model, member } of [...receivers, ...firstRequests]) {
    const take = (part: unknown): void => void calls.push(`${model} ${typeof part === "string" ? part : ""}`.trim());
    // The handbook has a property where the others have a method.
    const kind = model === "HandbookModel" ? { set: take } : { value: take };
    fakes.set(model, Object.defineProperty(fakes.get(model) ?? {}, member, kind));
  }
  for (const [name, fake] of fakes) modelForTest(name, fake);
  const nameOfField = { get: (_target: object, field: string) => field };
  feedModels(new Proxy({}, nameOfField) as PlayerInfoResult);
  askForMore();
  // Dots depend on the player's level and items, those of the privilege cards also on what was paid.
  expect(calls[0]).toBe("LoginModel");
  const [paid, cards] = ["payMoneySum", "privilegeCardInfoDto"].map((part) =>
    calls.indexOf(`ChickPrivilegeModel ${part}`),
  );
  expect([paid! > 0, cards! > paid!]).toEqual([true, true]);
  expect(calls.slice(receivers.length)).toEqual(firstRequests.map(({ model }) => model));
});
