/*
 * Lays out the list of news, the maintenance notice and the strip that announces a player. The
 * news row is made first, because the list takes it as the pattern for its rows. The other two
 * windows stand alone. Words that can change sit in slots reached through `v`, fixed ones in plain
 * labels.
 */
import { LoginBroadcastView } from "../../../src/boot/windows/LoginBroadcastWindow.ts";
import { NoticeUnavailView } from "../../../src/boot/windows/NoticeUnavailWindow.ts";
import { NoticeItem, NoticeView } from "../../../src/boot/windows/NoticeWindow.ts";
import { text } from "../../tables/rows.ts";
import { box, column, label, panel, piece, prefab, row, screen, scroll, sprite } from "../vocabulary/index.ts";

/**
 * Divider and text are 518 wide, which is the row's 570 less 26 of padding on either side; change
 * these together. The row is `live` and has no fixed height, since notices differ in length.
 */
const Item = prefab("uiprefab/NoticeItem", NoticeItem, (v) =>
  column({ w: 570, live: true, ground: "row", gap: 10, padding: [26, 20, 26, 24], align: "start" }, [
    v.Title.heading("", { size: 25 }),
    piece("divider", { w: 518 }),
    v.LabelContent("", { w: 518, size: 20 }),
  ]),
);

// The list has no height of its own and takes what the title leaves of the 830.
prefab("uiprefab/NoticeView", NoticeView, (v) =>
  panel({ w: 640, h: 830, title: text("公告", "公告", "News") }, [
    v.BtnClose.close(),
    v.TableView({ rows: Item, grow: true }),
  ]),
);

// Title and message are slots with words already in them, so the window makes sense even before
// anything else is filled in. The message scrolls, because a longer one may replace it.
prefab("uiprefab/NoticeUnavailView", NoticeUnavailView, (v) =>
  panel({ w: 600, h: 560, gap: 16, title: v.Title.title(text("停服维护", "停服維護", "Maintenance")) }, [
    sprite("uiimage/login/maintenance", { w: 552, h: 170 }),
    scroll({ grow: true, ground: "inset", padding: [20, 20, 20, 20] }, [
      v.Content.text(
        text(
          "服务器正在维护，请稍后再来。",
          "伺服器正在維護，請稍後再來。",
          "The server is being looked after. Please come back later.",
        ),
        { size: 23, w: 500, wrap: true, align: "left" },
      ),
    ]),
    row({ gap: 36, h: 70 }, [
      v.BtnSure.wood(text("退出游戏", "退出遊戲", "Quit"), { w: 220 }),
      v.BtnRefresh.gold(text("刷新", "重新整理", "Refresh"), { w: 220 }),
    ]),
  ]),
);

/** Flies over whatever the player is doing, and takes no touches. */
prefab("uiprefab/LoginBroadcastView", LoginBroadcastView, (v) => {
  // Shared by the three badges, which just fit their row: three times 56 and two gaps of 8 make
  // 184 of the 190.
  const badge = { w: 56, h: 56 };
  // The screen itself is an empty frame; what can be seen is in one box near the top. The bubble
  // is first in it and so lies behind the rest.
  return screen({}, [
    box({ top: 190, w: 640, h: 150 }, [
      piece("bubble", { fill: true }),
      box({ left: 26, w: 100, h: 100 }, [v.avatarFrame("uiimage/item/frame_plain", { w: 100, h: 100 })]),
      v.title("uiimage/privilegecard/passCard", { left: 142, top: 22, w: 44, h: 44 }),
      v.playerName.label("", { left: 196, top: 26, size: 26, color: "gold" }),
      label.night(text("骑着蜗牛来到了森林！", "騎著蝸牛來到了森林！", "rides into the forest!"), {
        left: 144,
        bottom: 30,
      }),
      row({ right: 28, bottom: 22, w: 190, h: 60, gap: 8 }, [
        v.sports(badge, [sprite("icon/emoji/trophy", { w: 52, h: 52 })]),
        v.breakThrough(badge, [sprite("icon/emoji/glowing-star", { w: 52, h: 52 })]),
        v.knightLevel(badge, [
          sprite("icon/emoji/crown", { w: 52, h: 52 }),
          v.knightLevelLabel.number("0", { bottom: -2, size: 20 }),
        ]),
      ]),
    ]),
  ]);
});
