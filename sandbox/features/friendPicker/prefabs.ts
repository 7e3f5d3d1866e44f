import { SimpleFriendItem, SimpleFriendView } from "../../../src/features/friendPicker/SimpleFriendWindow.ts";
import { AvatarFramePrefab } from "../../prefabs/common/avatarFrame.ts";
import { box, label, panel, prefab, sprite } from "../../prefabs/vocabulary/index.ts";
import type { Builders, PrefabReference } from "../../prefabs/vocabulary/prefab.ts";
import { text } from "../../tables/rows.ts";

export const friendPickerRow = (v: Builders<typeof SimpleFriendItem.fields>, action: number) =>
  box({ w: 564, h: 100, ground: "row" }, [
    v.RankingLabel.rowTitle("", { left: 10, w: 44, h: 36, size: 26, align: "center" }),
    v.avatarFrame.nested(AvatarFramePrefab, { left: 54, scale: 0.92 }),
    v.nameLabel.rowTitle("", { left: 148, top: 18, w: 266, h: 30 }),
    v.powerLabel.text("", { left: 148, bottom: 20, w: 266, h: 26, size: 19 }),
    v.sureButton.gold(action, { size: "small", right: 16 }),
  ]);

export const friendPicker = (v: Builders<typeof SimpleFriendView.fields>, title: number, rows: PrefabReference) =>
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

const Row = prefab("uiprefab/SimpleFriendItem", SimpleFriendItem, (v) =>
  friendPickerRow(v, text("邀请", "邀請", "Invite")),
);
prefab("uiprefab/SimpleFriendView", SimpleFriendView, (v) =>
  friendPicker(v, text("邀请队友", "邀請隊友", "Pick a friend"), Row),
);
