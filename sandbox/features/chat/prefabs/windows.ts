/*
 * Lays out the chat window, the pages that share its body, and the notice shown to someone who is
 * silenced. The emoji picker and the friends page are prefabs of their own, but take their size
 * from BODY, the same as the window's body, so they fit over it. Channel messages and private
 * conversations use the same rows. The friends page holds two layers, the list of people and one
 * conversation, of which the second starts hidden.
 */
import { ChatEmojiItem, ChatEmojiView } from "../../../../src/features/chat/ChatEmoji.ts";
import { ChatFrendListItem } from "../../../../src/features/chat/ChatFrendListItem.ts";
import { ChatFriendView } from "../../../../src/features/chat/ChatFriend.ts";
import { ChatSilenceView } from "../../../../src/features/chat/ChatSilenceWindow.ts";
import { ChatView } from "../../../../src/features/chat/ChatWindow.ts";
import { overgrown, underFirstRow } from "../../../prefabs/common/sparse.ts";
import { box, label, panel, piece, prefab, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";
import { MessageRow } from "./rows.ts";

const WIDTH = 624;
/** The body ends above the input bar. */
const BODY = { w: WIDTH, h: 820 };
/**
 * Spread into the channel list and the friends' conversation, so that both show a message alike.
 */
const messages = { rows: MessageRow, gap: 14 };

// The row of tabs starts empty, and the only tab laid out, `menuItem`, is hidden beside it. Real
// tabs have to be put into `menuGroupLayout` at runtime.
prefab("uiprefab/Chat/ChatView", ChatView, (v) => {
  // The same part must be among the tab's children and be the last argument of `marked`.
  const chosen = piece("tabSelected", { fill: true, name: "CheckMark", hidden: true });
  const tab = [
    piece("tab", { fill: true }),
    chosen,
    v.menuName.label("", { w: 90, h: 30, size: 22 }),
    v.redDot.badge({ right: 0, top: 0 }),
  ];
  // Tabs, body and input bar take 60 + 820 + 84, with two gaps of 6 that is 976 of the 1060, and
  // the rest is left to the frame and title. Making one taller means taking it from another.
  return panel({ w: 672, h: 1060, gap: 6, title: text("聊天", "聊天", "Chat") }, [
    box({ w: WIDTH, h: 60 }, [
      piece("tabRail", { left: 0, right: 0, bottom: 0 }),
      v.menuList({ w: WIDTH, h: 54, top: 0, horizontal: true }, [
        v.menuGroupLayout.row({ h: 52, gap: 2, live: true }, []),
      ]),
      v.menuItem.marked({ w: 102, h: 52, x: 0, hidden: true }, tab, chosen),
    ]),
    v.bg_1("", BODY, [v.contentGroup({ ...messages, fill: true }), v.friendParent({ fill: true })]),
    v.BottomGroup({ w: WIDTH, h: 84 }, [
      v.textGroup.row({ w: WIDTH, h: 70, gap: 6 }, [
        // Nobody can speak in the chat yet.
        v.toVoiceBtn({ w: 56, h: 56, left: 0, hidden: true }),
        v.inputNode({ w: 428, maxLength: 200 }),
        v.EmojiBtn({ w: 56, h: 56 }, [sprite("icon/emoji/slightly-smiling-face", { w: 46, h: 46 })]),
        v.sendBtn.gold(text("发送", "傳送", "Send"), { size: "small" }),
      ]),
      v.bottomTips.caption("", { size: 20, hidden: true }),
    ]),
    v.redBag_btn({ left: 0, top: -18, w: 68, h: 68 }, [
      piece("functionRing", { w: 64, h: 64 }),
      sprite("uiimage/item/redPacket", { w: 42, h: 42 }),
      v.redBag_redDot.badge(),
    ]),
  ]);
});

/**
 * Eight cells of 72 with seven gaps of 2 make exactly the 590 of the list below, and three rows
 * need 220 of its 222. A larger cell breaks the grid.
 */
const Emoji = prefab("uiprefab/Chat/ChatEmojiItem", ChatEmojiItem, (v) =>
  box({ w: 72, h: 72 }, [v.icon("", { w: 58, h: 58 })]),
);

// The box is as large as the body but only its lowest 256 are covered, so the picker opens right
// above the input bar.
prefab("uiprefab/Chat/ChatEmojiView", ChatEmojiView, (v) =>
  box(BODY, [
    box({ name: "bg", w: WIDTH, h: 256, bottom: 0, ground: "bubble" }, [
      v.listView({ rows: Emoji, columns: 8, gap: 2, w: 590, h: 222, ground: "" }),
    ]),
  ]),
);

/**
 * Two pairs share a place: the green and the grey dot, and the line with level and power with the
 * one for `content`. Only one of each pair should be visible at a time.
 */
const Person = prefab("uiprefab/Chat/ChatFrendListItem", ChatFrendListItem, (v) =>
  box({ w: 596, h: 104, ground: "row" }, [
    v.head({ left: 14, w: 84, h: 84 }, [
      v.border.piece("functionRing", { w: 80, h: 80 }),
      v.headIcon("", { w: 70, h: 70 }),
      v.avatarFrame("", { w: 84, h: 84 }),
    ]),
    v.isLine("icon/emoji/green-circle", { left: 112, top: 25, w: 20, h: 20 }),
    v.notLine("icon/emoji/green-circle", { left: 112, top: 25, w: 20, h: 20, gray: true }),
    v.Name.rowTitle("", { left: 140, top: 19, w: 300, h: 32 }),
    v.powerNode({ left: 112, bottom: 18, w: 320, h: 30 }, [
      v.levelLabel.strong("", { left: 0 }),
      sprite("icon/emoji/crossed-swords", { left: 96, w: 26, h: 26 }),
      v.figthPowerLabel.strong("", { left: 128 }),
    ]),
    oneLine(v.content.text("", { left: 112, bottom: 18, w: 460, h: 30, color: "faint" })),
    v.ToChatBtn.green(text("私聊", "私聊", "Talk"), { size: "small", right: 16 }),
    // The row opens the conversation, the head only the player's card.
    v.redDot.badge({ right: 2, top: 2 }),
  ]),
);

/** What doesn't fit is cut off. */
function oneLine(words: ReturnType<typeof box>) {
  // Changes the part in place and counts on the text being its first component. A part without
  // components would throw here.
  Object.assign(words.components[0]!, { overflow: "clamp" });
  return words;
}

const NOBODY = text("这里还没有人", "這裡還沒有人", "Nobody here yet");
/**
 * The heading ends at 64 and the page starts at 68, which leaves 820 - 68 = 752 for the list
 * below.
 */
const heading = { top: 0, w: WIDTH, h: 64 };
const page = { top: 68, w: WIDTH, h: BODY.h - 68 };

// The list of people is 90 taller than the page: it runs over the gap of 6 and the 84 of the input
// bar. The conversation keeps the plain height, as the bar is needed there.
prefab("uiprefab/Chat/ChatFriendView", ChatFriendView, (v) =>
  box(BODY, [
    v.list_friend({ fill: true }, [
      v.friend_top(heading, [
        v.friendTopTitle.heading("", { left: 12 }),
        v.friendSwitchBtn.wood(text("切换", "切換", "Switch"), { size: "small", right: 0 }),
      ]),
      // The input bar is away meanwhile.
      overgrown(underFirstRow(NOBODY, v.listView_friend({ ...page, h: page.h + 90, rows: Person }))),
    ]),
    v.list_content_friend({ fill: true, hidden: true }, [
      v.content_top(heading, [
        v.backBtn.wood(text("返回", "返回", "Back"), { size: "small", left: 0 }),
        v.targetName.heading("", { w: 340, h: 36 }),
      ]),
      v.friendContentListView({ ...page, ...messages }),
    ]),
  ]),
);

// Only the width is fixed. `time` starts empty and is the view's to fill.
prefab("uiprefab/Chat/ChatSilenceView", ChatSilenceView, (v) =>
  panel({ w: 540, gap: 18, title: text("禁言中", "禁言中", "Hush") }, [
    sprite("icon/emoji/shushing-face", { w: 110, h: 110 }),
    label.text(
      text("你说得太快了，先歇一会儿吧。", "你說得太快了，先歇一會兒吧。", "That was a lot at once. Have a rest."),
      {
        w: 470,
        h: 32,
        size: 22,
      },
    ),
    row({ w: 260, h: 60, ground: "inset" }, [v.time.heading("", { w: 220, h: 44, size: 34, color: "bad" })]),
    v.sureBtn.gold(text("知道了", "知道了", "All right")),
  ]),
);
