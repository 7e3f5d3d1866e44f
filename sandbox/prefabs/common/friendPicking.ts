import type { friendPickerFields, friendRowFields } from "../../../src/game/common/friendPicking.ts";
import { text } from "../../tables/rows.ts";
import { box, label, panel, sprite } from "../vocabulary/index.ts";
import type { Builders, PrefabReference } from "../vocabulary/prefab.ts";
import { AvatarFramePrefab } from "./avatarFrame.ts";

export const friendPickerRow = (v: Builders<typeof friendRowFields>, action: number) =>
  box({ w: 564, h: 100, ground: "row" }, [
    v.RankingLabel.rowTitle("", { left: 10, w: 44, h: 36, size: 26, align: "center" }),
    v.avatarFrame.nested(AvatarFramePrefab, { left: 54, scale: 0.92 }),
    v.nameLabel.rowTitle("", { left: 148, top: 18, w: 266, h: 30 }),
    v.powerLabel.text("", { left: 148, bottom: 20, w: 266, h: 26, size: 19 }),
    v.sureButton.gold(action, { size: "small", right: 16 }),
  ]);

export const friendPicker = (v: Builders<typeof friendPickerFields>, title: number, rows: PrefabReference) =>
  panel({ w: 640, h: 800, title }, [
    box({ grow: true, w: 592 }, [
      v.ListView({ rows, fill: true }),
      v.DontHave.column({ gap: 16 }, [
        sprite("icon/emoji/teacup-without-handle", { w: 110, h: 110 }),
        label.caption(text("还没有好友，先去认识几个吧", "還沒有好友，先去認識幾個吧", "No friends to ask yet")),
      ]),
    ]),
    v.BtnClose.close(),
  ]);
