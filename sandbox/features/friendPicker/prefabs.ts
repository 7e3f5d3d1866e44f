/*
 * Builds the window for inviting a friend and the row it lists, both from shared layouts with
 * their own texts; the row must exist before the view that takes it.
 */
import { SimpleFriendItem, SimpleFriendView } from "../../../src/features/friendPicker/SimpleFriendWindow.ts";
import { friendPicker, friendPickerRow } from "../../prefabs/common/friendPicking.ts";
import { prefab } from "../../prefabs/vocabulary/index.ts";
import { text } from "../../tables/rows.ts";

const Row = prefab("uiprefab/SimpleFriendItem", SimpleFriendItem, (v) =>
  friendPickerRow(v, text("邀请", "邀請", "Invite")),
);
prefab("uiprefab/SimpleFriendView", SimpleFriendView, (v) =>
  friendPicker(v, text("邀请队友", "邀請隊友", "Pick a friend"), Row),
);
