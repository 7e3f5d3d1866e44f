/*
 * Checks that typed text comes back unchanged unless it is a well-formed record, and that ids lose
 * no digits.
 */
import { beforeEach, expect, test } from "vitest";
import { BE_KIND, RACE_NEWS } from "../../../sandbox/features/chat/rows.ts";
import { enterGame } from "../../../sandbox/testkit/windows.ts";
import { readLink, readPacket, systemText, tipText } from "./chatContent.ts";

beforeEach(async () => void (await enterGame()));

test.each(["1.50", "12345678901234567890", "[1]", "null", '{"languageId":7777777}', '{"languageId":{}}'])(
  "%s comes back as it was typed",
  (typed) => expect([systemText(typed), tipText(typed)]).toEqual([typed, typed]),
);

test("values are put in literally, and a broken entry is skipped", () => {
  // The value's own "$&" and ##RANK## stay literal, as the replacer is a function and runs once.
  // The template's ##RANK## finds no list of values and stays too.
  const paramMap = { 1: JSON.stringify(["$& ##RANK##"]), 3: "[oops" };
  expect(systemText(JSON.stringify({ languageId: RACE_NEWS, paramMap }))).toBe(
    "蜗牛竞速赛：$& ##RANK## 暂列第 ##RANK## 名",
  );
  expect(tipText(JSON.stringify({ languageId: BE_KIND, params: [1, 2] }))).toContain("1,2号");
});

test("cards keep every digit of an id, and refuse other shapes", () => {
  // The first id lies above 2^53, where a JavaScript number would round it.
  const ids = ["7000000000000000001", "12", '"x"', "1.5"];
  expect(ids.map((id) => readPacket(`{"id":${id},"configId":1,"expireTime":5}`)?.id)).toEqual([
    ids[0],
    "12",
    undefined,
    undefined,
  ]);
  expect(['{"id":"a","type":"../1"}', '{"id":"a","type":9}', "3"].map(readLink)).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});
