import { expect } from "vitest";
import { grantQuietly, item, MINUTE, type Player, Reason } from "../sandbox/server/index.ts";
import { GeneralItemId } from "../src/config/enums.ts";
import { flow } from "./driver/flow.ts";
import type { Game } from "./driver/Game.ts";
import { warmPages } from "./driver/pages.ts";

/** Seconds. */
const LONGEST_FIGHT = 120;

/** One crop is ripe on the first land, and stealing it takes minutes. */
const farmer = (name: string, level: number) => ({
  player(player: Player): void {
    Object.assign(player.role, { name, level });
    grantQuietly(player, [item(GeneralItemId.DIAMOND, 300)], Reason.GM);
    player.farm.sow(1, 5, 600 * MINUTE);
  },
});

async function taps(game: Game, ...names: string[]): Promise<void> {
  for (const name of names) await game.tap(name);
}

async function write(game: Game, box: string, text: string, button: string): Promise<void> {
  await game.type(box, text);
  await game.tap(button);
}

flow("two players in two browsers talk, befriend, share a family, steal from each other and fight", async (world) => {
  world.server.prepare("ann").town.chat.histories.clear();
  await warmPages(2);
  const ann = await world.enter("ann", farmer("Ann", 60));
  const bob = await world.enter("bob", farmer("Bob", 30));
  expect(ann.page.context()).not.toBe(bob.page.context());

  // Bob answers Ann's line in the world's chat, and asks her through the head beside it.
  await taps(ann, "chatBtn", "menuItem[1]");
  await write(ann, "inputNode", "Who farms here?", "sendBtn");
  await taps(bob, "chatBtn", "menuItem[1]");
  expect(await bob.text("ChatContentItem_talkLeft/contentLabel")).toBe("Who farms here?");
  await write(bob, "inputNode", "I do", "sendBtn");
  expect(await ann.text("ChatContentItem_talkLeft/contentLabel")).toBe("I do");
  await taps(bob, "ChatContentItem_headLeft/headNode", "addFriendBtn", "ChatView/closeBtn");
  await taps(ann, "closeBtn", "featureBtn", "FriendBtn", "ToggleApply", "BtnAgree", "BtnClose");

  // She founds a family, he applies, and she lets him in.
  await taps(ann, "menuBtnItemFamily", "createBtn");
  await write(ann, "input", "Acorns", "sureButton");
  await taps(bob, "menuBtnItemFamily");
  await write(bob, "input", "Acorns", "searchBtn");
  await bob.tap("joinBtn");
  await taps(ann, "RewardsView", "Funtion1", "manageBtn", "privielgeLabel", "btn_agree", "closeBtn", "memberBtn");
  expect(await ann.text("playerName[1]")).toContain("Bob");
  await taps(bob, "RewardsView", "menuBtnItemFamily");
  // A tab takes no second tap within its safe interval.
  await bob.wait(0.2);
  await bob.tap("menuBtnItemFamily");
  expect(await bob.text("FamilyName")).toBe("Acorns");
  await taps(ann, "closeBtn", "closeBtn");

  // Each finds the other's farm among those of the friends, and begins to steal.
  for (const [thief, owner] of [
    [bob, "Ann"],
    [ann, "Bob"],
  ] as const) {
    await taps(thief, "menuBtnItemHome", "Funtion4", "friendToggle");
    expect(await thief.text("HomeFarmFriendItem/nameLabel")).toBe(owner);
    await taps(thief, "goBtn", "bgBtn[0]", "vegetealButton");
    await thief.until("vegetealTimeBg");
    await thief.tap("backBtn");
  }

  // Ann finds Bob on her land, and wins the fight.
  await ann.tap("vegetealNode");
  expect(await ann.text("HomeFarmVegetealDetailView/nameLabel")).toContain("Bob");
  await ann.tap("sureButton");
  await ann.until("PvpView");
  // Bob's page keeps up: one that is silent for a whole fight loses its connection.
  for (let waited = 0; waited < LONGEST_FIGHT && !(await ann.ask("shows", "winTitle")); waited += 2) {
    await ann.wait(2);
    await bob.wait(0);
  }
  expect(await ann.text("enemyNameLabel")).toBe("Bob");
  await ann.tap("CommonBattleResultView/blockBg");

  // Bob leaves it at a look, and Ann gets away with her loot.
  await bob.tap("vegetealNode");
  expect(await bob.text("HomeFarmVegetealDetailView/nameLabel")).toContain("Ann");
  await bob.tap("HomeFarmVegetealDetailView/blockBg");
  world.server.skip(10 * MINUTE);
  await bob.tap("logToggle");
  expect([await bob.text("descLabel[0]"), await bob.text("descLabel[1]")]).toEqual([
    expect.stringMatching(/^Ann偷走了你的 [1-9]\d* 个西瓜$/),
    "你被Ann赶了出来",
  ]);
  await taps(ann, "RewardsView", "logToggle");
  expect(await ann.text("descLabel")).toMatch(/^你从Bob那里偷到 [1-9]/);
});
