/*
 * Plays the card through a whole client against the sandbox server: the role, gift codes, the
 * settings and the account. `openCard` starts an `Outing`, walks it to the card and returns the
 * server's player. `tap` and `enter` then act for the visitor, while `text`, `shows`, `toasts` and
 * `sent` read what came of it. `outing`, `toasts` and `looked` are shared between the helpers, so
 * a test has to call `openCard` before it uses them. A complaint that no test has asked for fails
 * it at the end.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { WHITE_LISTED } from "../../../../sandbox/server/game/LoginDesk.ts";
import { briefOf, ErrorCode, VETERAN } from "../../../../sandbox/server/index.ts";
import { useFeatures } from "../../../../sandbox/testkit/features.ts";
import { inNode } from "../../../../sandbox/tour/inNode.ts";
import { logIn } from "../../../../sandbox/tour/launch.ts";
import { Outing } from "../../../../sandbox/tour/Outing.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import type { StopOptions } from "../../../../sandbox/tour/stop.ts";
import { RoleSpineNodeController } from "../../../battle/view/figure/RoleSpineNodeController.ts";
import { ProcedureCheckGame } from "../../../boot/procedures/ProcedureCheckGame.ts";
import { ProcedureManager } from "../../../boot/procedures/ProcedureManager.ts";
import { SdkManager } from "../../../boot/sdk/SdkManager.ts";
import { GeneralItemId } from "../../../config/enums.ts";
import { GenderType } from "../../../config/openEnums.ts";
import { output } from "../../../engine/base/console.ts";
import { Label } from "../../../engine/text/Label.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { plugForTest } from "../../../framework/slots/testing.ts";
import { LocalizationManager } from "../../../framework/text/LocalizationManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { MySwitch } from "../../../framework/widgets/MySwitch.ts";
import { UIModuleManager } from "../../../framework/window/UIModuleManager.ts";
import { commands } from "../../../net/commands/names.ts";
import { MyExternalMessage } from "../../../net/messages/envelope.ts";
import { AppearanceHelper } from "../looks/AppearanceHelper.ts";
import { cardOpeners } from "./BaseInfoPanelRole.ts";

// The card leads through logouts and logins, so each test plays the whole client.
vi.setConfig({ testTimeout: 60_000 });
// Awaited at the top level, so the features are in place before the tests below are declared.
await useFeatures("card", "battle");

const { DIAMOND } = GeneralItemId;
const toCard = ["featureBtn", "FeatureView/avatarFrame"];

let outing: Outing;
let toasts: string[];
/**
 * How many of the host's sent messages `sent` has already read.
 */
let looked: number;

beforeEach(() => {
  vi.spyOn(output, "log").mockImplementation(() => {});
  toasts = [];
  looked = 0;
});

afterEach(() => {
  // Taken before the outing ends, and checked only after it, so a failed check doesn't leave the
  // client behind for the next test.
  const complaints = outing.complaints.take();
  outing.end();
  expect(complaints).toEqual([]);
});

/** Answers the server's side of the player. */
async function openCard({ account = "newcomer", ...options }: StopOptions = {}) {
  // The caller's options are spread last, so they can replace a default such as `way`.
  outing = new Outing({ name: "card", window: "BaseInfoPanelView", account, way: toCard, ...options }, "cn", inNode);
  await outing.arrive();
  // Set after the arrival, so toasts raised on the way aren't counted.
  vi.spyOn(vemo.gui, "toast").mockImplementation((toast) => void toasts.push(toast));
  // Discards the requests made on the way; the first look in a test then starts from the open
  // card.
  sent();
  return outing.stage.server.prepare(account);
}

async function tap(...names: string[]): Promise<void> {
  for (const name of names) {
    await outing.visitor.tap(name);
    // The pause also outlasts DOUBLE_TAP, so a following tap on a panel's mask does close it.
    await outing.visitor.wait(0.3);
  }
}

/**
 * Needs a panel with an input to be open already.
 */
async function enter(typed: string): Promise<void> {
  await outing.visitor.type("InputStr", typed);
  await tap("BtnOK");
}

/**
 * Goes by way of the role tab, so it also works from the settings. It ends on the open card, but
 * leaves `toasts` and the unread requests as they are.
 */
async function logInAgain(account = "newcomer"): Promise<void> {
  await tap("ToggleRole", "BtnLogout", "sureButton");
  await logIn(outing.visitor, account);
  await outing.visitor.closePopUps();
  await tap(...toCard);
}

const text = (name: string) => nodeNamed(name)?.getComponentInChildren(Label)?.string;
/**
 * A hidden node counts as missing too: a panel that closes by `active = false` is expected to give
 * false here.
 */
const shows = (name: string): boolean => nodeNamed(name) !== undefined;
const diamonds = (): number => Number(models.LoginModel.getBackItemById(DIAMOND));
/**
 * Announces a complaint that contains this code. Without it, `afterEach` would find the refusal
 * among the complaints and fail the test.
 */
const expectRefusal = (code: number): void => outing.complaints.expect(new RegExp(String(code)));

/** The names of the requests about the player since the last look. */
function sent(): string[] {
  const all = outing.stage.host.sent;
  const ids = all.slice(looked).map((bytes) => MyExternalMessage.decode(bytes).cmdMerge ?? 0);
  // Moves the mark, so even a look inside an assertion uses the requests up, and a second look
  // right after it gives an empty list.
  looked = all.length;
  const labels = ids.flatMap((id) => commands.find((command) => command.id === id)?.label ?? []);
  // Keeps only labels that begin with `[6-` and takes what stands between the brackets: a label
  // shaped like `[6-2]【修改名字】` gives 修改名字. The rest drop out, so other traffic can't disturb the
  // expectations.
  return labels.flatMap((label) => /^\[6-.*【(.*)】/.exec(label)?.[1] ?? []);
}

describe("the role", () => {
  test("the card says who plays, and a look that changes reaches the figure", async () => {
    const { role } = await openCard({ account: VETERAN });
    // The id is shown in hexadecimal, so an id of 255 would read `UID: ff`.
    expect(["LbUID", "UserName", "UserLevel", "ServerId"].map(text)).toEqual([
      `UID: ${role.id.toString(16)}`,
      role.name,
      String(role.level),
      "萤火林",
    ]);
    expect(["Gender1", "Gender2"].map(shows)).toEqual([true, false]);
    // The level is raised in the model alone; the event is what makes the open card read it again.
    models.LoginModel.playerLevel++;
    vemo.message.dispatchEvent(GameEvent.PlayerLvUpdate);
    expect(text("UserLevel"), "who rises meanwhile").toBe(String(role.level + 1));

    const dressed = vi.spyOn(nodeNamed("SpineNode")!.getComponentInChildren(RoleSpineNodeController)!, "onInitSpine");
    // Coming back to the role tab must not dress the figure again while the look is the same.
    await tap("ToggleSetting", "ToggleRole");
    expect(dressed).not.toHaveBeenCalled();
    // Only the next reading gives 77, which is enough to make the look differ from the one shown.
    vi.spyOn(AppearanceHelper, "getFaceId").mockReturnValueOnce(77);
    // From here on the call is recorded but not carried out, so the figure never has to load the
    // made-up face.
    dressed.mockImplementation(() => {});
    vemo.message.dispatchEvent(GameEvent.ArtifactChange, 1);
    expect(dressed.mock.calls).toMatchObject([[{ faceId: 77 }, false, GenderType.MAN]]);
  });

  test("a name is checked before it is sent, and the server refuses one that is taken", async () => {
    const player = await openCard();
    await tap("BtnChangeName");
    // Length is counted in UTF-16 units and before trimming. The second name has 9 characters, the
    // third 7 letters and 2 spaces, and the fourth 4 snails of 2 units each and an x, so all three
    // come to 9. The last one is 3 long, passes that check and fails as blank.
    for (const typed of ["", "一二三四五六七八九", " abcdefg ", "🐌🐌🐌🐌x", " \u3000 "]) await enter(typed);
    expect([toasts, sent()]).toEqual([[...Array(4).fill("请输入1到8位有效字符"), "名字不能全为空格"], []]);

    expectRefusal(ErrorCode.nameTaken);
    // Picks a taken name that is short enough for the client's own check, so the refusal has to
    // come from the server.
    await enter(player.town.folk.find(({ role }) => role.name.length <= 8)!.role.name);
    expect([sent(), text("UserName"), shows("InputStr")]).toEqual([["修改名字"], player.role.name, true]);
    // A refused rename doesn't use up the free one.
    expect(models.BaseInfoPanelModel.changeNameCount).toBe(0);
  });

  test("a panel doesn't close by the second of the two quick taps that have opened it", async () => {
    await openCard();
    const { visitor } = outing;
    const pencil = await visitor.reach("BtnChangeName");
    await visitor.tapAt(pencil, true);
    await visitor.until("InputStr");
    // The same spot now lies under the panel's mask, and this tap comes within DOUBLE_TAP of the
    // opening, so it is ignored.
    await visitor.tapAt(pencil);
    expect(shows("InputStr")).toBe(true);
    await visitor.wait(0.3);
    // The same tap after the pause is late enough to close the panel.
    await visitor.tapAt(pencil);
    expect(shows("InputStr")).toBe(false);
  });

  test("the first rename is free, later ones cost, and another role has its own free one", async () => {
    // 250 diamonds pay for one rename at 200 and leave too few for another.
    const player = await openCard({ player: ({ backpack }) => backpack.items.set(DIAMOND, 250n) });
    await tap("BtnChangeName");
    expect(shows("CurrencyContent")).toBe(false);
    // The outer spaces are cut off and the inner one stays.
    await enter(" 橡 果 ");
    expect([text("UserName"), briefOf(player).userName, diamonds()]).toEqual(["橡 果", "橡 果", 250]);
    expect([toasts, shows("InputStr")]).toEqual([["修改成功"], false]);
    // The new name has to reach the main screen behind the card as well.
    const onMainScreen = UIModuleManager.GetCtrl("MainView")!.node.getComponentsInChildren(Label);
    expect(onMainScreen.map(({ string }) => string)).toContain("橡 果");

    await tap("BtnChangeName");
    expect(text("CurrencyNum")).toBe("200");
    await enter("一二三四五六七八");
    // 250 less the price of 200.
    expect(diamonds()).toBe(50);

    await logInAgain();
    expect(text("UserName")).toBe("一二三四五六七八");
    await tap("BtnChangeName");
    // Drops the requests of the new login, so the next look covers the rename alone.
    sent();
    // With 50 diamonds against a price of 200 the client stops by itself: nothing is sent, and the
    // toast names what is lacking.
    await enter("没钱");
    expect([sent(), toasts.at(-1)]).toEqual([[], expect.stringContaining("钻石")]);

    // Lands on the mask outside the panel and closes it, which frees the card's logout button.
    await outing.visitor.tapAt({ x: 360, y: 60 });
    // The count of the earlier role must not carry over, or this one would be shown a price.
    await logInAgain("somebody else");
    await tap("BtnChangeName");
    expect([shows("InputStr"), shows("CurrencyContent")]).toEqual([true, false]);
  });

  test("the gender follows the same rule, and the one that the role has is never sent", async () => {
    const player = await openCard({ player: ({ backpack }) => backpack.items.set(DIAMOND, 200n) });
    // The panel opens with the present gender chosen, so confirming at once closes it without a
    // request.
    await tap("BtnChangeGender", "BtnOK");
    expect([sent(), shows("BtnOK")]).toEqual([[], false]);

    await tap("BtnChangeGender", "FemaleToggle", "BtnOK");
    // The first change is free, so all 200 diamonds are still there.
    expect([shows("Gender1"), shows("Gender2"), diamonds()]).toEqual([false, true, 200]);
    expect([sent(), briefOf(player).gender]).toEqual([["修改性别"], GenderType.WOMAN]);

    // A choice that was given up doesn't wait in the panel.
    await tap("BtnChangeGender", "MaleToggle");
    // Closes the panel by its mask with the other gender chosen; the next opening has to start
    // from the role's own again.
    await outing.visitor.tapAt({ x: 360, y: 60 });
    await tap("BtnChangeGender", "BtnOK");
    expect(sent()).toEqual([]);

    await tap("BtnChangeGender", "MaleToggle", "BtnOK");
    // The second change costs the full 200 and leaves 0.
    expect([shows("Gender1"), diamonds()]).toEqual([true, 0]);
  });

  test("the button for the looks comes with their window", async () => {
    const looks = vi.fn();
    // A mock stands in for the opener, so the tap can be counted without a window for the looks.
    plugForTest(cardOpeners, { looks });
    await openCard({ account: VETERAN });
    await tap("BtnChangeFaction");
    expect([looks.mock.calls.length, shows("BaseInfoPanelView")]).toEqual([1, true]);
  });
});

describe("gift codes", () => {
  test("a code pays once, and an answer without items counts as none", async () => {
    await openCard();
    const before = diamonds();
    await tap("BtnRedeemCode");
    // A blank code is turned down with its own message and leaves the panel open for the next one.
    await enter("  ");
    // This code is answered without items, which shows the same toast as an invalid one and keeps
    // the panel open.
    await enter("EMPTY");
    expect([toasts, shows("InputStr")]).toEqual([["请输入兑换码", "礼包码无效"], true]);

    // The spaces around the code don't matter. It pays 300 diamonds, and the panel gives way to
    // the rewards.
    await enter(" ACORN ");
    expect([shows("RewardsView"), shows("InputStr"), diamonds()]).toEqual([true, false, before + 300]);
    await outing.visitor.wait(2);
    await tap("RewardsView/blockBg");
    await outing.visitor.wait(1);
    expect(shows("RewardsView")).toBe(false);

    // The second use is refused by the server, so the balance stays at the 300 gained before.
    expectRefusal(ErrorCode.codeUsed);
    await tap("BtnRedeemCode");
    await enter("ACORN");
    expect([shows("RewardsView"), diamonds()]).toEqual([false, before + 300]);
  });

  test("the code word shows and hides the performance figures, and only in capitals", async () => {
    await openCard();
    await tap("BtnRedeemCode");
    await enter(" QUIVAR ");
    await outing.visitor.wait(1);
    // The node count needs at least two digits, while the number of draws may be 0.
    expect(text("Stats")).toMatch(/^FPS 50\nNodes [1-9]\d+\nDraws \d+$/);
    // The panel has stayed open after the code word, so it can be entered again without another
    // tap on the button. Neither entry reaches the server.
    await enter("QUIVAR");
    expect([shows("Stats"), sent()]).toEqual([false, []]);

    expectRefusal(ErrorCode.codeUnknown);
    // In small letters it is an ordinary code: it goes to the server, which doesn't know it.
    await enter("quivar");
    expect([shows("Stats"), sent()]).toEqual([false, ["礼包码兑换"]]);
  });
});

describe("the settings", () => {
  const names = ["Music", "MusicEffect", "PowerSaving", "HighFrameModel", "Shake", "Chat", "Shield"];
  // A switch whose row is hidden isn't found and gives undefined, as Chat and Shield do below.
  const switches = () => names.map((name) => nodeNamed(`Switch${name}`)?.getComponent(MySwitch)?.isOpen);

  test("only the player's flips are sent and announced, also those that the gate first refuses", async () => {
    await openCard();
    const raised = vi.spyOn(vemo.message, "dispatchEvent");
    const announced = () => raised.mock.calls.filter(([event]) => event === GameEvent.BaseInfoPanelUpdateSettings);
    // Fills the switches twice. The reports that come of it must not count as flips.
    await tap("ToggleSetting", "ToggleRole", "ToggleSetting");
    expect(switches()).toEqual([true, true, false, false, true, undefined, undefined]);
    expect([sent(), announced()]).toEqual([[], []]);

    // Both spots are looked up first, so the two taps can follow each other closely.
    const spots = [await outing.visitor.reach("SwitchMusic"), await outing.visitor.reach("SwitchPowerSaving")];
    for (const spot of spots) await outing.visitor.tapAt(spot, true);
    // Both switches have been flipped, but the second request is still held back.
    expect(sent()).toEqual(["玩家设置"]);
    await outing.visitor.wait(2);
    // The wait lets the second flip through. Each is announced once, in the order of the taps.
    expect([sent(), announced().map(([, key]) => key)]).toEqual([["玩家设置"], ["music", "savingEnergy"]]);

    await logInAgain();
    await tap("ToggleSetting");
    // Music is now off and power saving on, so both flips have outlived the logout.
    expect(switches()).toEqual([false, true, true, false, true, undefined, undefined]);
  });

  test("a flip that is lost with the connection is sent again, also when the one before it was stored", async () => {
    const { card } = await openCard();
    const { visitor, stage } = outing;
    // The first settings request is delayed and the second is lost, which leaves one flip stored
    // and the other in need of another try.
    for (const fault of [{ delay: 500 }, { drop: true }]) stage.server.faults.next("6-11", fault);
    await tap("ToggleSetting");
    const spots = [await visitor.reach("SwitchMusic"), await visitor.reach("SwitchShake")];
    for (const spot of spots) await visitor.tapAt(spot, true);
    await visitor.wait(8);
    // Read from the server's own record, since the switches would look right even if the second
    // flip had never arrived.
    expect(card.settings).toMatchObject({ music: false, shockScreen: false });
  });

  test("settings that are missing are asked for", async () => {
    await openCard();
    // Empties the model's settings, so `InitView` finds none and has to ask.
    models.BaseInfoPanelModel.onPlayerInfoRet(undefined);
    await tap("ToggleSetting");
    // Music is on only if the answer has been filled in; without a map the switch would be off.
    expect([sent(), switches()[0]]).toEqual([["玩家信息"], true]);
  });

  test.each(["BtnPrivacy", "BtnProtocol"])("%s opens its text", async (button) => {
    await openCard();
    await tap("ToggleSetting", button);
    expect(shows("MainPacketAgeProtocolView")).toBe(true);
  });
});

describe("the account", () => {
  test("another server is picked, declined, picked again and entered", async () => {
    await openCard();
    // BtnExit declines in the confirmation, and the list behind it stays open.
    await tap("BtnChooseServer", "serverGroupItem[1]", "serverItem[1]", "BtnExit");
    expect([shows("BtnRestart"), shows("SelectServerView")]).toEqual([false, true]);
    // Declining hasn't cleared the list's callback, so the same server can be picked again.
    await tap("serverItem[1]", "BtnRestart");
    // Waits for both the procedure and the server id, since the change leads through a new start
    // of the client before the card can be opened again.
    await outing.visitor.until(
      () => ProcedureManager.instance.last_IProcedure instanceof ProcedureCheckGame && models.LoginModel.serverId === 1,
      180,
    );
    await outing.visitor.closePopUps();
    await tap(...toCard);
    expect(text("ServerId")).toBe("橡果谷");
  });

  test("the notice, the language and the cache are within reach", async () => {
    await openCard({ account: VETERAN });
    await tap("BtnNotice");
    expect(shows("NoticeView")).toBe(true);
    UIModuleManager.close("NoticeView");

    // Replaced, so that confirming doesn't restart the client in the middle of the test.
    const restart = vi.spyOn(SdkManager.instance, "restartGame").mockImplementation(() => {});
    await tap("BtnClearCache", "cancelButton");
    expect(restart).not.toHaveBeenCalled();
    await tap("BtnClearCache", "sureButton");
    expect(restart).toHaveBeenCalledOnce();

    await tap("BtnLanguage");
    expect(shows("LanguageView")).toBe(true);
    // The card is still open and has to change its texts in place.
    LocalizationManager.instance.ChangeLanguage("en");
    expect(text("BtnLogout")).toBe("Log out");
  });

  test.each([
    [WHITE_LISTED, true],
    ["newcomer", false],
  ])("the sixth tap on refresh offers %s a new version: %s", async (account, isOffered) => {
    await openCard({ account });
    // The first five taps bring a toast each and no dialog, whoever plays; only the sixth tells
    // the accounts apart.
    await tap(...Array<string>(5).fill("BtnRefresh"));
    expect([toasts.length, shows("TipsView")]).toEqual([5, false]);
    await tap("BtnRefresh");
    expect(shows("TipsView")).toBe(isOffered);
  });
});
