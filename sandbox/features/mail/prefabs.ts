/*
 * Lays out the mail screens: a row of the list, the list window and the window of a single letter.
 * Each prefab is bound to its view class, and the parts made through v are the ones the view
 * reaches by name, while plain pieces and labels are mere decoration. The row is defined first
 * because the list takes it as its template. Texts that depend on the mail start out empty.
 */
import { MailDetailsView } from "../../../src/features/mail/MailDetailsWindow.ts";
import { MailItem } from "../../../src/features/mail/MailItem.ts";
import { MailView } from "../../../src/features/mail/MailWindow.ts";
import { PropItemPrefab } from "../../prefabs/common/items.ts";
import { NOTHING_HERE, overgrown, pictured } from "../../prefabs/common/sparse.ts";
import { box, label, panel, piece, prefab, row, scroll, sprite } from "../../prefabs/vocabulary/index.ts";
import { text } from "../../tables/rows.ts";

/** The row itself, with its envelope open or closed. */
const letter = (ground: "row" | "rowRead", plate: "plate" | "plateRead", icon: string) => [
  piece(ground, { fill: true }),
  piece(plate, { w: 84, h: 84, left: 14 }),
  sprite(`icon/emoji/${icon}`, { w: 62, h: 62, left: 25 }),
];

/**
 * The closed and the open look fill the same area, so the view has to show one of them at a time.
 * Title, time and reward come after both in the list and are laid over whichever is visible. The
 * claimed stamp overlaps the reward item for the same reason.
 */
const Row = prefab("uiprefab/MailItem", MailItem, (v) =>
  box({ w: 596, h: 118 }, [
    v.clickBtn({ w: 596, h: 118 }, [
      v.close({ fill: true }, letter("row", "plate", "love-letter")),
      v.open({ fill: true }, letter("rowRead", "plateRead", "envelope")),
      v.titleLabel.rowTitle("", { left: 116, top: 20, w: 370, h: 44, wrap: true }),
      v.timeLabel.caption("", { left: 116, bottom: 22 }),
      v.propContent.nested(PropItemPrefab, { right: 18, scale: 0.84 }),
      v.isReward({ right: 108, bottom: 10, w: 108, h: 48, scale: 0.8 }, [
        piece("stamp", { fill: true, angle: 7 }),
        label.strong(text("已领取", "已領取", "Claimed"), { size: 21, angle: 7, color: "good" }),
      ]),
    ]),
  ]),
);

// The list and the empty mailbox share one growing box, and the buttons keep their place below it
// whether there are mails or not.
prefab("uiprefab/MailView", MailView, (v) =>
  panel({ w: 672, h: 1020, title: text("邮件", "郵件", "Mail") }, [
    box({ grow: true, w: 624 }, [
      overgrown(v.ListView({ rows: Row, fill: true })),
      v.notHasMaill({ w: 400, h: 200 }, [
        pictured(
          "open-mailbox-with-lowered-flag",
          label.strong(
            text("邮箱是空的，有只蜘蛛在看家", "信箱是空的，有隻蜘蛛在看家", "Empty, but for a spider"),
            NOTHING_HERE,
          ),
        ),
      ]),
    ]),
    row({ gap: 44 }, [
      v.delectAllBtn.red(text("删除已读", "刪除已讀", "Delete read"), { w: 270 }),
      v.receiveAllBtn.gold(text("全部领取", "全部領取", "Claim all"), { w: 270 }),
    ]),
  ]),
);

// The title is a label of the view, since it changes with the letter, unlike the fixed title of
// the list window. The 500 wide text fits the scroll: 552 less at most 40 of padding leaves 512.
// Long letters scroll, so the reward and the button stay in place.
prefab("uiprefab/MailDetailsView", MailDetailsView, (v) =>
  panel({ w: 600, live: true, title: v.titleLabel.title("", { w: 350, h: 47, wrap: true, lines: "center" }) }, [
    sprite("uiimage/mail/post", { w: 552, h: 150 }, [
      sprite("icon/mount/snail", { w: 104, h: 104, x: -110, y: -14 }),
      sprite("icon/emoji/love-letter", { w: 56, h: 56, x: -128, y: 36, angle: 14 }),
    ]),
    scroll({ w: 552, h: 250, ground: "inset", padding: [20, 18, 20, 18] }, [
      v.contentLabel.text("", { w: 500, wrap: true, align: "left", size: 21 }),
    ]),
    v.timeLabel.caption(""),
    v.Receive({ w: 552, h: 130 }, [v.propContent({ rows: PropItemPrefab, horizontal: true, w: 552, h: 126, gap: 16 })]),
    v.sureButton.gold(text("领取", "領取", "Claim"), { w: 240 }),
  ]),
);
