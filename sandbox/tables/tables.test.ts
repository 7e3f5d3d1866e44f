/*
 * Checks the export as a whole: both forms hold the same tables, the pictures named in the rows
 * can be drawn, things with different names look different, and wrong rows are refused with a full
 * list. The first three tests read the shared `world`; the last fills a `Rows` of its own, so its
 * bad rows stay out of the others.
 */
import { expect, test } from "vitest";
import { ResHelper } from "../../src/framework/assets/ResHelper.ts";
import "../features/index.ts";
import { drawPicture } from "../pictures/index.ts";
import { skeletonAt } from "../skeletons/index.ts";
import { exportTables } from "./exportTables.ts";
import { exportWorld, world } from "./index.ts";
import { Rows } from "./rows.ts";

test("the world exports", () => {
  const { bin, json } = exportWorld();
  expect([...bin.keys()]).toEqual([...json.keys()]);
  expect(bin.get("tbgeneralitem")!.length).toBeGreaterThan(100);
});

test("what the rows show is drawn", () => {
  const named = JSON.stringify([...exportWorld().json]).matchAll(/"((?:actor|bullet|effect|scene|uiimage)\/[^"]+)"/g);
  const paths = [...new Set(Array.from(named, ([, path]) => path!))];
  // Guards the next check, which an empty list would pass.
  expect(paths.length).toBeGreaterThan(50);
  expect(paths.filter((path) => !skeletonAt(path) && !drawPicture(path).known)).toEqual([]);
});

test("no two things that a player can own look the same", () => {
  // Turns an icon into the path of its picture, table by table; `String` leaves it as it is.
  const folders = {
    GeneralItem: String,
    GenralSkill: ResHelper.getSkillItemPath,
    Partner: ResHelper.getPartnerItemPath,
    Rune: ResHelper.getRuneSpritePath,
    EquipHandbook: ResHelper.getItemPath,
    Halidom: ResHelper.getHalidomPath,
    Soul: ResHelper.getItemPath,
    Mount: ResHelper.getItemPath,
    Artifact: ResHelper.getItemPath,
    Back: ResHelper.getItemPath,
    MagicNetBall: ResHelper.getItemPath,
    Fashion: ResHelper.getAppearanceIconPath,
    Appellation: ResHelper.getAppearanceIconPath,
    AvatarFrame: ResHelper.getItemPath,
    ChatBubble: ResHelper.getItemPath,
  };
  const english = new Map(world.of("Language").map(({ id, en }) => [id, en]));
  const namesByPicture = new Map<string, Set<string | undefined>>();
  for (const table of Object.keys(folders) as (keyof typeof folders)[]) {
    const things: readonly { icon?: string; nameId?: number; name?: number }[] = world.of(table);
    for (const { icon = "", nameId, name = nameId } of things) {
      const { svg, known } = drawPicture(folders[table](icon));
      expect(known, `${table} ${icon}`).toBe(true);
      // Collects English texts and not ids, so two things with the same name may share a picture.
      namesByPicture.set(svg, (namesByPicture.get(svg) ?? new Set()).add(english.get(name ?? 0)));
    }
  }
  expect([...namesByPicture.values()].filter(({ size }) => size > 1)).toEqual([]);
});

test("rows that the client could trip over are refused, all at once", () => {
  const rows = new Rows();
  rows.add("Reward", [{ id: 1 }, { id: 1 }]);
  rows.add("Tollgate", [
    { id: 2, next: 3, reward: { itemId: 4 } },
    { id: 5, next: 0, num: 2 ** 31 },
  ]);
  // Only the 8 is a fault, as 0 means no reference; it is the second element, hence `configs[1]`.
  rows.add("PassiveSkill", [{ id: 7, configs: [0, 8] }]);
  rows.add("BattleBuff", [{ id: 6, buffLogic: { $type: "BuffLogic99" as "BuffLogic01" } }]);
  // Faults in reading come first, in the order of the tables and not of the `add` calls, then the
  // missing references. 2147483648 is one more than an int holds.
  expect(() => exportTables(rows)).toThrow(
    [
      "The tables can't be exported:",
      "Tollgate 5.num: 2147483648 is no int",
      "Reward 1: another row has this key",
      'BattleBuff 6.buffLogic: no subtype "BuffLogic99"',
      "Tollgate 2.next: Tollgate 3 doesn't exist",
      "Tollgate 2.reward.itemId: GeneralItem 4 doesn't exist",
      "PassiveSkill 7.configs[1]: PassiveSkillConfig 8 doesn't exist",
    ].join("\n"),
  );
});
