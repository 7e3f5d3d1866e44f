/*
 * Lays out the menu that drops from the screen's upper right: the player's card, then a column of
 * entries with picture and name. The entries share one size and one way of being filled, so a new
 * one needs just a bound button, an icon and a name.
 */
import { FeatureView } from "../../src/game/main/FeatureMenu.ts";
import { text } from "../tables/rows.ts";
import { AvatarFramePrefab } from "./common/avatarFrame.ts";
import { box, column, label, panel, piece, prefab, screen, sprite } from "./vocabulary/index.ts";
import type { Part } from "./vocabulary/part.ts";

/** What an entry shows: its picture and its name. */
const named = (icon: string, name: number): Part[] => [
  piece("row", { fill: true }),
  sprite(icon, { left: 14, w: 50, h: 50 }),
  label.rowTitle(name, { left: 78 }),
];
/**
 * As wide as the panel's inside: 300 less a padding of 24 on both sides. Widen the panel and this
 * has to follow, as do the card and the column.
 */
const entry = { w: 252, h: 72 } as const;

// The panel has no height of its own and is live, as is the column in it.
prefab("uiprefab/feature/FeatureView", FeatureView, (v) =>
  screen({ opens: true, behind: v.BlockBg() }, [
    panel({ right: 8, top: 92, w: 300, live: true, gap: 12, padding: [24, 24, 24, 24] }, [
      box({ w: 252, h: 92 }, [
        v.avatarFrame.nested(AvatarFramePrefab, { left: 0 }),
        v.userNameLabel.heading("", { left: 92, top: 6, size: 21, w: 158 }),
        v.userIdLabel.caption("", { left: 92, top: 38, size: 16, w: 158 }),
        v.versionLabel.caption("", { left: 92, top: 62, size: 15 }),
      ]),
      column({ w: 252, live: true, gap: 8 }, [
        v.FigureBtn(entry, named("icon/avatar/2", text("形象", "形象", "My card"))),
        v.MailBtn(entry, named("icon/emoji/love-letter", text("邮件", "郵件", "Mail"))),
        v.PowerSavingBtn(entry, named("icon/emoji/battery", text("省电", "省電", "Save power"))),
        v.RankBtn(entry, named("icon/emoji/trophy", text("排行榜", "排行榜", "Rankings"))),
        v.FriendBtn(entry, named("icon/emoji/handshake", text("好友", "好友", "Friends"))),
        v.InviteBtn(entry, named("icon/emoji/envelope-with-arrow", text("邀请", "邀請", "Invite"))),
        v.LuckyTurnBtn(entry, named("icon/emoji/ferris-wheel", text("幸运转盘", "幸運轉盤", "Lucky wheel"))),
      ]),
    ]),
  ]),
);
