/*
 * Compares paths with the expected ones, above all where a choice is made: quality 6 against 7,
 * gender with one name or two, and the channel.
 */
import { expect, test } from "vitest";
import { GenderType } from "../../config/openEnums.ts";
import { ResHelper } from "./ResHelper.ts";

// The paths are made while the table is built, and each also serves as its test's title.
test.each([
  [ResHelper.getBorderPath(3), "uiatlas/atlas_common/icon_border_3"],
  [ResHelper.getSoulQualityPath(6), "uiatlas/atlas_soul/icon_soul_quality_l"],
  [ResHelper.getSoulQualityPath(7), "uiatlas/atlas_soul/icon_soul_quality_h"],
  [ResHelper.getFactionHead(["a"], GenderType.WOMAN), "uiatlas/atlas_appearance/a"],
  [ResHelper.getFactionHead(["a", "b"], GenderType.WOMAN), "uiatlas/atlas_appearance/b"],
  [ResHelper.getFactionHead(["a", "b"]), "uiatlas/atlas_appearance/a"],
  [ResHelper.getGameIcon("1790"), "initialize/uiimage/logo2"],
])("%s", (path, expected) => expect(path).toBe(expected));
