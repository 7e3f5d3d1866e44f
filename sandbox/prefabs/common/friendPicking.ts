/*
 * Provides the layouts of a window for choosing a friend and of one row in its list. Both are
 * plain functions that return a part, so registering them and supplying the builders, the texts
 * and the row prefab is left to the caller.
 */
import type { friendPickerFields, friendRowFields } from "../../../src/game/common/friendPicking.ts";
import { text } from "../../tables/rows.ts";
import { box, label, panel } from "../vocabulary/index.ts";
import type { Builders, PrefabReference } from "../vocabulary/prefab.ts";
import { AvatarFramePrefab } from "./avatarFrame.ts";
import { NOTHING_HERE, overgrown, pictured } from "./sparse.ts";

const NO_FRIENDS = text("还没有好友，先去认识几个吧", "還沒有好友，先去認識幾個吧", "No friends to ask yet");

export const friendPickerRow = (v: Builders<typeof friendRowFields>, action: number) =>
  box({ w: 564, h: 100, ground: "row" }, [
    v.RankingLabel.rowTitle("", { left: 10, w: 44, h: 36, size: 26, align: "center" }),
    v.avatarFrame.nested(AvatarFramePrefab, { left: 54, scale: 0.92 }),
    v.nameLabel.rowTitle("", { left: 148, top: 18, w: 266, h: 30 }),
    v.powerLabel.text("", { left: 148, bottom: 20, w: 266, h: 26, size: 19 }),
    v.sureButton.gold(action, { size: "small", right: 16 }),
  ]);

/**
 * The list and the notice for an empty list both fill the one box that takes the panel's spare
 * height, so they cover the same area. Neither is hidden here, so the choice between them falls to
 * the view at run time.
 */
export const friendPicker = (v: Builders<typeof friendPickerFields>, title: number, rows: PrefabReference) =>
  panel({ w: 640, h: 800, title }, [
    box({ grow: true, w: 592 }, [
      overgrown(v.ListView({ rows, fill: true })),
      v.DontHave({ fill: true }, [pictured("teacup-without-handle", label.strong(NO_FRIENDS, NOTHING_HERE))]),
    ]),
    v.BtnClose.close(),
  ]);
