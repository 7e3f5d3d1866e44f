/*
 * Lays out the friends window: one row for a player, three list pages and the view with its four
 * tabs. The pages share `players`, which joins the list of rows with a picture for when it is
 * empty. The view gives each tab a host of the pages' size, but doesn't nest the pages itself.
 * Names after `v.` come from the component that is passed to `prefab`, so layout and component
 * have to change together.
 */
import {
  FriendAddContent,
  FriendApplyAndBlackContent,
  FriendListContent,
  type listFields,
} from "../../../src/features/friends/FriendContents.ts";
import { FriendItem } from "../../../src/features/friends/FriendItem.ts";
import { FriendView } from "../../../src/features/friends/FriendWindow.ts";
import { AvatarFramePrefab } from "../../prefabs/common/avatarFrame.ts";
import { NOTHING_HERE, overgrown, pictured } from "../../prefabs/common/sparse.ts";
import { box, column, label, panel, piece, prefab, row, sprite, tabs } from "../../prefabs/vocabulary/index.ts";
import type { Part } from "../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../prefabs/vocabulary/prefab.ts";
import { text } from "../../tables/rows.ts";

/**
 * Shared by the pages and their hosts in the view, so that a page fits its host.
 */
const page = { w: 624, h: 866 } as const;
const small = { size: "small" } as const;
/**
 * In a row of 596 this begins at 406, just right of the friendship's heart and number, which end
 * at 400. `ApplyBtns` widens it to 204 and so begins at 378, over that place.
 */
const buttons = { right: 14, w: 176, h: 100 } as const;

/**
 * One row serves the friends, the requests, the search and the black list. Its four groups of
 * buttons lie on the same spot at the right, as do giving and taking within the first group, so
 * they are readable only while one of them is shown.
 */
const Row = prefab("uiprefab/FriendItem", FriendItem, (v) =>
  box({ w: 596, h: 118, ground: "row" }, [
    v.avatarFrameNode.nested(AvatarFramePrefab, { left: 24, top: 10 }),
    box({ left: 30, bottom: 8, w: 72, h: 26, ground: "capsule" }, [v.UserLv.number("", { w: 64, h: 22, size: 17 })]),
    v.RankContent({ left: 4, top: 3, w: 38, h: 42 }, [
      piece("functionRing", { w: 30, h: 30, y: -3 }),
      v.Rank.number("", { w: 24, h: 22, size: 16, y: -3 }),
      v.RankIcon("", { w: 40, h: 45 }),
    ]),
    v.UserName.rowTitle("", { left: 124, top: 14, w: 190, h: 30 }),
    v.UserPower.text("", { left: 124, top: 47, w: 270, h: 26, size: 19 }),
    v.UserOnlineState.caption("", { left: 124, top: 77, w: 270, h: 24 }),
    v.FavorNode({ left: 320, top: 15, w: 80, h: 28 }, [
      sprite("icon/emoji/red-heart", { left: 0, w: 24, h: 24 }),
      v.UserFavor.strong("", { left: 28, w: 52, h: 26, size: 19 }),
    ]),
    v.ListBtns(buttons, [
      v.BtnFamily({ left: 0, w: 56, h: 56 }, [
        piece("functionRing", { w: 52, h: 52 }),
        sprite("icon/emoji/castle", { w: 32, h: 32 }),
      ]),
      v.BtnSendCoin.green(text("赠送", "贈送", "Give"), { ...small, right: 0, w: 114 }),
      v.BtnCoin.gold(text("领取", "領取", "Take"), { ...small, right: 0, w: 114 }),
    ]),
    v.ApplyBtns({ ...buttons, w: 204 }, [
      v.BtnRefuse.red(text("拒绝", "拒絕", "No"), { ...small, left: 0, w: 98 }),
      v.BtnAgree.green(text("同意", "同意", "Yes"), { ...small, right: 0, w: 98 }),
    ]),
    v.AddBtns(buttons, [v.BtnAdd.green(v.BtnAddState.label("", { size: 23 }), { ...small, right: 0, w: 150 })]),
    v.BlackListBtns(buttons, [v.BtnRemoveBlack.wood(text("移出", "移出", "Unblock"), { ...small, right: 0, w: 150 })]),
  ]),
);

/**
 * Takes just the fields that the three pages have in common. The list and the empty notice fill
 * the same box, one over the other; the notice's text is left blank here, and the icon is the part
 * that differs by page.
 */
const players = (v: Builders<typeof listFields>, icon: string): Part =>
  box({ grow: true, w: page.w }, [
    overgrown(v.ListView({ rows: Row, fill: true })),
    v.DontHave({ fill: true }, [pictured(icon, v.TipLabel.strong("", NOTHING_HERE))]),
  ]);

// The bar of 70 and the gap of 12 leave 784 of the page's 866 to the list, which grows into what
// is free.
prefab("uiprefab/FriendListContent", FriendListContent, (v) =>
  column({ ...page, gap: 12 }, [
    players(v, "teacup-without-handle"),
    box({ w: page.w, h: 70 }, [
      // It shows where there is nobody to give to, and so no button.
      label.caption(text("好友每天可以互赠金币", "好友每天可以互贈金幣", "Friends swap coins every day"), {
        w: 320,
        h: 30,
        size: 21,
      }),
      v.BtnOneKey.gold(text("一键赠送领取", "一鍵贈送領取", "Give and take all"), {
        w: 360,
        icon: "uiimage/item/coin",
      }),
    ]),
  ]),
);

prefab("uiprefab/FriendAddContent", FriendAddContent, (v) =>
  column({ ...page, gap: 12 }, [
    players(v, "magnifying-glass-tilted-left"),
    row({ w: page.w, h: 70, justify: "between" }, [
      v.SearchInput({ w: 360, maxLength: 20, placeholder: text("输入玩家名字", "輸入玩家名字", "A player's name") }),
      v.BtnClear.wood(text("清空", "清空", "Clear"), small),
      v.BtnSearch.gold(text("搜索", "搜尋", "Search"), small),
    ]),
  ]),
);

// Without a bar below, the list gets the full height of 866.
prefab("uiprefab/FriendApplyAndBlackContent", FriendApplyAndBlackContent, (v) =>
  column(page, [players(v, "leaf-fluttering-in-wind")]),
);

prefab("uiprefab/FriendView", FriendView, (v) => {
  const friends = v.ToggleList.tab(text("好友", "好友", "Friends"), { w: 150, checked: true });
  const applications = v.ToggleApply.tab(text("申请", "申請", "Requests"), { w: 150 });
  // Pushed after the tab is built, so the badges come behind its own children.
  friends.children.push(v.list_redDot.badge());
  applications.children.push(v.apply_redDot.badge());
  const add = v.ToggleAdd.tab(text("添加", "新增", "Find"), { w: 150 });
  const blocked = v.ToggleBlackList.tab(text("黑名单", "黑名單", "Blocked"), { w: 150 });
  // The hosts have one size and lie in one box, so their order here needn't follow that of the
  // tabs.
  const hosts = [v.friendList, v.addList, v.applyList, v.blackList].map((host) => host(page));
  return panel({ w: 672, h: 1012, gap: 0, title: text("好友", "好友", "Friends") }, [
    tabs([friends, add, applications, blocked], { w: page.w }),
    box(page, hosts),
    v.BtnClose.close(),
  ]);
});
