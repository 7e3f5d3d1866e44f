/*
 * Checks which settings faultsOf refuses for a page and for a mini-game. Each row gives a target,
 * its settings and the names with which the expected sentences begin, so wording further on may
 * change freely.
 */
import { expect, test } from "vitest";
import { faultsOf } from "./settings.ts";

/**
 * Has no faults as it stands, so in the rows that spread it a fault comes from what they add or
 * replace.
 */
const miniGame = { ASSET_ADDRESS: "https://cdn.example/a", SDK_SETTINGS: '{"unionServer":"https://union.example/"}' };

test.each<["page" | "miniGame", Record<string, string>, string[]]>([
  ["page", {}, []],
  ["page", { LOGIN_TYPE: "", LOGIN_VERSION: "", LOGIN_ADDRESS: "", ASSET_ADDRESS: "", SDK_SETTINGS: "" }, []],
  ["page", { LOGIN_TYPE: "RUD2", LOGIN_VERSION: "1.4.0", LOGIN_ADDRESS: "https://a.example/login/" }, []],
  ["page", { LOGIN_ADDRESS: "/login/", ASSET_ADDRESS: "../assets" }, []],
  ["page", { LOGIN_ADDRESS: "https:/login.example/", ASSET_ADDRESS: "v1.3/assets" }, ["LOGIN_ADDRESS"]],
  ["page", { LOGIN_TYPE: "PLV" }, ["LOGIN_TYPE"]],
  ["page", { LOGIN_VERSION: "1.4" }, ["LOGIN_VERSION"]],
  ["page", { LOGIN_VERSION: "1.1000.0" }, ["LOGIN_VERSION"]],
  ["page", { LOGIN_ADDRESS: "https://login.example" }, ["LOGIN_ADDRESS"]],
  ["page", { LOGIN_ADDRESS: "localhost:8080/" }, ["LOGIN_ADDRESS"]],
  [
    "page",
    { LOGIN_ADDRESS: "https//login.example/", ASSET_ADDRESS: "192.168.1.5" },
    ["LOGIN_ADDRESS", "ASSET_ADDRESS"],
  ],
  ["page", { LOGIN_ADDRESS: "https://https://login.example/" }, ["LOGIN_ADDRESS"]],
  ["page", { LOGIN_ADDRESS: "http://192.168.1.5:8080/", ASSET_ADDRESS: "1.3.0/assets" }, []],
  ["page", { ASSET_ADDRESS: "cdn.example/assets/" }, ["ASSET_ADDRESS", "ASSET_ADDRESS"]],
  ["page", { SDK_SETTINGS: "{adUnitId:7}" }, ["SDK_SETTINGS"]],
  ["page", { SDK_SETTINGS: '{"adUnitId":7,"adUnit":"7"}' }, ["SDK_SETTINGS", "SDK_SETTINGS"]],
  ["miniGame", miniGame, []],
  ["miniGame", { ...miniGame, LOGIN_TYPE: "RUD", LOGIN_ADDRESS: "/login/" }, ["LOGIN_TYPE", "LOGIN_ADDRESS"]],
  ["miniGame", {}, ["ASSET_ADDRESS", "SDK_SETTINGS"]],
  ["miniGame", { ...miniGame, LOGIN_TYPE: "TEST2", SDK_SETTINGS: "" }, []],
  ["miniGame", { ...miniGame, SDK_SETTINGS: '{"unionServer":"https://union.example"}' }, ["The unionServer"]],
])("a build of the %s with %j is refused for %j", (target, settings, expected) => {
  // Takes the first word, with a leading "The " if there is one: "The unionServer of SDK_SETTINGS
  // is ..." becomes "The unionServer", which tells it from faults of SDK_SETTINGS itself.
  const names = [...faultsOf(target, settings)].map((sentence) => /^(?:The )?\w+/.exec(sentence)?.[0]);
  expect(names).toEqual(expected);
});
