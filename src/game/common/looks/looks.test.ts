/*
 * Pins down what the look helper and the avatar frame answer when a slot has a choice, follows its
 * default or has no item. Before each test the game is entered and the models behind the looks are
 * replaced by small ones that read the shared `items`. The pure lookups are compared as whole
 * lists, while the last test drives a widget in an open window through messages and taps.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { enterGame, openWindow, step, tap } from "../../../../sandbox/testkit/windows.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { EquipPartEnum, AppearanceEnum as Slot } from "../../../config/openEnums.ts";
import type { Foundation } from "../../../config/records/looks.ts";
import type { Mount } from "../../../config/records/mounts.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { modelForTest } from "../../../framework/slots/testing.ts";
import { vemo } from "../../../framework/vemo.ts";
import { ProxyFeature } from "../../main/FeatureMenu.ts";
import { AppearanceHelper, type LookRow } from "./AppearanceHelper.ts";
import { AvatarFrameController } from "./AvatarFrame.ts";
import type { AppearanceItem } from "./lookModels.ts";

/**
 * Of the list rows further down, 1, 4 and 5 therefore stay locked.
 */
const UNLOCKED = [2, 3, 6];
let items: Partial<Record<Slot, AppearanceItem>>;

beforeEach(async () => {
  await enterGame();
  items = {};
  modelForTest("AppearanceModel", {
    // Reads the variable at each call, so a test can assign a new record later and the model
    // follows.
    getAppearanceItem: (slot: Slot) => items[slot],
    checkUnlock: (_slot: Slot, id: number) => UNLOCKED.includes(id),
  });
  modelForTest("FactionModel", { getFactionId: () => 20 });
  modelForTest("EquipmentModel", {
    getWeaponHandbookId: () => 30,
    getHeadHandbookId: () => 40,
    getFaceHandbookId: () => 50,
    // Heads alone can be unlocked, which leaves the WEAPON list with locked rows only.
    checkUnlock: (part: EquipPartEnum, id: number) => part === EquipPartEnum.HEAD && UNLOCKED.includes(id),
  });
});

describe("the figure", () => {
  test("slots without a choice follow the class and the worn pieces; missing information is 0", () => {
    // FASHION's -1 is raised to 0, and `useDefault` makes FACTION ignore 21 for the class's 20.
    // HEAD has an item without an id, which counts as a choice of 0 and not as the worn 40.
    items = {
      [Slot.FASHION]: { customId: -1 },
      [Slot.FACTION]: { customId: 21, useDefault: true },
      [Slot.HEAD]: {},
      [Slot.FACE]: { customId: 51 },
    };
    modelForTest("MountModel", { currId: 0 });
    modelForTest("ArtifactModel", { artifactInfo: { wearId: 70 } });
    modelForTest("MagicNetModel", {});
    modelForTest("SoulModel", { getShowCfgId: () => 100 });
    modelForTest("WingModel", { wingInfo: { curId: 110 } });
    // Compared by position, in the order in which the helper writes its fields. The eighth, the
    // foundation, is 0 because no mount is ridden.
    expect(Object.values(AppearanceHelper.getPlayerFigureInfo())).toEqual([0, 20, 30, 0, 51, 0, 70, 0, 0, 100, 110]);
    expect([Slot.FACTION, Slot.WEAPON].map(AppearanceHelper.getUseDefault)).toEqual([true, false]);
  });

  test("a foundation comes with a mount: the ridden one, unless another is named", () => {
    modelForTest("MountModel", { currId: 1 });
    const { TbMount, TbFoundation } = DataCache.tables;
    const mounts: Record<number, Partial<Mount>> = {
      1: { foundationId: 7 },
      2: { foundationId: 0 },
      3: { foundationId: 8 },
    };
    vi.spyOn(TbMount, "get").mockImplementation((id) => mounts[id] as Mount);
    vi.spyOn(TbFoundation, "get").mockImplementation((id) => (id === 7 ? ({ id } as Foundation) : undefined));
    // Both undefined and 0 fall back to the ridden mount 1. Mount 2 brings no foundation, 3 names
    // one that the table lacks, and 404 is no mount.
    expect([undefined, 0, 2, 3, 404].map((id) => AppearanceHelper.getFoundationId(id))).toEqual([7, 7, 0, 0, 0]);
  });
});

describe("the lists", () => {
  // Frozen, so sorting the given list in place instead of a copy would throw.
  const rows: readonly LookRow[] = Object.freeze([
    { id: 1, quality: 1 },
    { id: 2, quality: 5, handbookObtain: 1 },
    { id: 3, quality: 3, disable: true },
    { id: 4, quality: 2, disable: true },
    { id: 5, quality: 4, handbookObtain: 1 },
    { id: 6, quality: 3 },
  ]);

  // For HEAD, row 2 ranks 1000 + 100 - 5 = 1095, rows 3 and 6 tie at 997 and keep their order, and
  // row 5 gets 100 - 4 = 96. FASHION drops row 4, disabled and locked, but keeps the unlocked 3.
  test.each([
    ["FASHION", [3, 6, 2, 1, 5]],
    ["HEAD", [2, 3, 6, 5, 1, 4]],
    ["WEAPON", [5, 2, 1, 4, 3, 6]],
    ["FACTION", [1, 4, 3, 6, 5, 2]],
    ["AVATAR", [1, 2, 3, 5, 6]],
  ] as const)("of %s come as %j", (slot, ids) => {
    expect(AppearanceHelper.getCfgList(rows, Slot[slot]).map(({ id }) => id)).toEqual(ids);
  });

  test("select what is worn, the default's entry, or else the first", () => {
    const list = [{ id: 30 }, AppearanceHelper.addDefaultCfg(-1, 0), { id: 41 }, { id: 41 }];
    items = { [Slot.HEAD]: { customId: 41 }, [Slot.FACE]: { customId: 404 } };
    // WEAPON has no item and so looks for -1, not for the worn 30. Of the two rows with 41 the
    // first wins.
    const selected = [Slot.WEAPON, Slot.HEAD, Slot.FACE].map((slot) => AppearanceHelper.getSelectedId(list, slot));
    expect(selected).toEqual([1, 2, 0]);
  });
});

test("an avatar frame follows the player's own until it is handed another's", async () => {
  // Set before the window opens, since the widget draws the player's own frame while it registers
  // its events.
  items = { [Slot.AVATAR_FRAME]: { customId: 1 } };
  const widget = (await openWindow(ProxyFeature)).view.avatarFrame.getComponent(AvatarFrameController)!;
  /** The last word of the picture's name. The prefab's own is the plain one. */
  const shown = async () => {
    await step();
    return widget.view.avatarFrame.spriteFrame?.name.match(/(?<=frame_)\w+/)?.[0];
  };
  const wear = (customId: number, slot = Slot.AVATAR_FRAME): void => {
    items = { [Slot.AVATAR_FRAME]: { customId } };
    vemo.message.dispatchEvent(GameEvent.AppearanceWearSuccess, slot);
  };
  expect(await shown()).toBe("grass");
  // The stored frame is already 2 here, but a message about another slot must not redraw it.
  wear(2, Slot.FASHION);
  expect(await shown()).toBe("grass");
  wear(2);
  expect(await shown()).toBe("dew");

  const onClick = vi.fn();
  widget.onInitView("", 4, onClick);
  // Ignored, as the widget now shows frame 4 of somebody else.
  wear(1);
  tap("avatarFrame");
  expect([await shown(), onClick.mock.calls.length]).toEqual(["sunflower", 1]);

  // The picture of the one before is still on its way.
  widget.onInitView("", 3);
  widget.onInitView("", 0);
  expect(await shown()).toBe("plain");
  // An undefined id still counts as somebody else's, so the next change of the player's own frame
  // leaves the plain one.
  widget.onInitView("", undefined);
  wear(2);
  expect(await shown()).toBe("plain");
});
