/*
 * Draws pictures by path and checks the outcome, for whole tables of names as well as for single
 * samples. Known paths must give markup in which faultOf finds nothing; unknown ones must all end
 * at the same fallback picture. The loops pass the name or path along as a message, so that a
 * failure tells which picture it was.
 */
import { expect, test } from "vitest";
import { names } from "./catalogue.ts";
import { faultOf } from "./faultOf.ts";
import { figures } from "./figures.ts";
import { drawPicture } from "./index.ts";
import { pieces } from "./pieces.ts";

test("every piece is drawn, and its slices leave a middle to stretch", () => {
  for (const [name, { path, width, height, slice = [0, 0, 0, 0] }] of Object.entries(pieces)) {
    const picture = drawPicture(path);
    expect(picture, name).toMatchObject({ known: true, width, height });
    expect(faultOf(picture.svg), name).toBeUndefined();
    // A negative margin could hide one that is too large: -5 and 42 add up to 37 and would pass
    // for a width of 40.
    expect(Math.min(...slice), name).toBeGreaterThanOrEqual(0);
    expect(slice[0] + slice[2], name).toBeLessThan(width);
    expect(slice[1] + slice[3], name).toBeLessThan(height);
  }
});

test("every name of the catalogue and every part of a figure has its picture", () => {
  const parts = Object.values(figures).flat();
  for (const path of [...Object.keys(names).map((name) => `uiimage/item/${name}`), ...parts.map((part) => part.path)]) {
    const picture = drawPicture(path);
    expect(picture.known, path).toBe(true);
    expect(faultOf(picture.svg), path).toBeUndefined();
  }
  // Parents are looked up by name among the parts of all figures together; parts without one are
  // skipped.
  for (const { parent } of parts) if (parent) expect(parts.map((part) => part.name)).toContain(parent);
});

test.each([
  "uiatlas/atlas_common/icon_border_3",
  "uiatlas/atlas_common/icon_border_default/spriteFrame",
  "uiatlas/atlas_common/icon_border_skill_12",
  "uiatlas/atlas_rank/icon_icon2",
  "uiatlas/atlas_home_mining/icon_t3",
  "uiimage/limitsprint/bg_banner_41",
  "initialize/uiimage/logo2",
  "uiimage/item/gear_broadsword_gold_red",
  "icon/monster/onion",
  "scene/forest",
  "scene/forest_top_2",
  "scene/forest_bottom_4/spriteFrame",
  "scene/login",
])("%s is known", (path) => {
  const picture = drawPicture(path);
  expect(picture.known).toBe(true);
  expect(faultOf(picture.svg)).toBeUndefined();
});

// Names such as constructor and __proto__ are found on plain objects too, so a bare lookup in a
// table would take them for entries.
test.each([
  "",
  "uiimage/item/nothing-of-this-name",
  "ui/constructor",
  "figure/__proto__/toString",
  "uiimage/item/__proto__",
  'icon/gear/"><script>alert(1)</script>',
  "../../etc/passwd",
])("%j shows the question mark, and its text stays out of the markup", (path) => {
  const picture = drawPicture(path);
  // toBe asks for the very same object, so unknown paths have to share one picture, not just equal
  // ones.
  expect(picture).toBe(drawPicture("no/such/picture"));
  expect(picture.known).toBe(false);
  expect(faultOf(picture.svg)).toBeUndefined();
});
