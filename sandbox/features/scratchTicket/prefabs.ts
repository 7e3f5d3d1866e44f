/*
 * Lays out the scratch-ticket page once and registers it for the paths that belong to its view. On
 * the ticket, the reward and the foil share one rectangle: the reward starts hidden, and the foil
 * comes after it, so it lies on top. Below, the stake button, its grey counterpart and the ended
 * stamp meet at the same spot, and the last two start hidden.
 */
import { ScratchTicketPageView } from "../../../src/features/scratchTicket/ScratchTicketPage.ts";
import { pathsOf, timedPage } from "../../prefabs/common/timedPage.ts";
import { box, column, label, piece, prefab, row, sprite } from "../../prefabs/vocabulary/index.ts";
import { text } from "../../tables/rows.ts";
import { buttonInk } from "../../theme/theme.ts";

/**
 * A text by its number. Labels take it just as they take the number that text() returns.
 */
const ENDED = 900003607;
/**
 * The inner field of the ticket picture. Centred on a ticket 640 wide, 532 leaves 54 on the left,
 * which is where the picture draws it, so a change to the drawing must be repeated here.
 */
const field = { w: 532, h: 242, top: 174 };
/**
 * Shared by the stake button and the grey one, so that one replaces the other without a jump.
 */
const action = { bottom: 32, w: 340 };

for (const path of pathsOf(ScratchTicketPageView)) {
  prefab(path, ScratchTicketPageView, (v) => {
    // The button is made first and its children are then replaced as a whole, which puts the word,
    // the icon and the amount in one row.
    const stake = v.putButton.gold("", action);
    stake.children = [
      row({ y: 3, gap: 10, live: true }, [
        label.label(text("投入", "投入", "Stake"), { size: 29, outline: buttonInk.gold }),
        v.putSprite("", { w: 42, h: 42 }),
        v.putLabel.number("", { size: 29, outline: buttonInk.gold }),
      ]),
    ];
    return timedPage("dusk", text("刮刮乐", "刮刮樂", "Scratch ticket"), v.timeLabel.night, [
      v.tipsBtn.help({ left: 36, top: 100 }),
      piece("capsule", { w: 130, h: 34, right: 24, top: 28 }, [
        v.item_icon("uiimage/item/diamond", { w: 38, h: 38, left: -8 }),
        v.countLabel.number("", { x: 10 }),
      ]),
      sprite("uiimage/scratchTicket/ticket", { w: 640, h: 600, top: 256 }, [
        v.rewardNode({ ...field, hidden: true }, [
          piece("glow", { w: 420, h: 236 }),
          column({ gap: 0 }, [
            v.returnRateLabel.banner("", { w: 400, h: 110, size: 88, color: "gold", outline: buttonInk.gold }),
            row({ live: true }, [v.returnSprite("", { w: 64, h: 64 }), v.returnLabel.heading("", { size: 42 })]),
          ]),
        ]),
        v.tipNode(field, [
          sprite("uiimage/scratchTicket/foil", { fill: true }),
          label.banner("? ? ?", { top: 22, size: 76, outline: "#33427A" }),
          v.tipLabel.heading("", { w: 470, h: 80, bottom: 26, wrap: true, lines: "center", size: 25 }),
        ]),
        row({ bottom: 36, gap: 12, live: true }, [
          label.place(text("最高返还", "最高返還", "Win up to"), { size: 34 }),
          v.returnMaxSprite("", { w: 60, h: 60 }),
          v.returnMaxLabel.number("", { size: 44, color: "gold" }),
        ]),
      ]),
      box({ w: 640, h: 210, bottom: 170, ground: "panel" }, [
        row({ top: 42, gap: 14, live: true }, [
          label.heading(text("返还倍率", "返還倍率", "Payout")),
          v.rateLabel.heading("", { color: "good" }),
        ]),
        stake,
        v.putedButton.grey(text("已投入", "已投入", "Staked"), { ...action, hidden: true }),
        v.endNode({ w: 200, h: 66, bottom: 38, hidden: true }, [
          piece("stamp", { fill: true, angle: 7 }),
          label.heading(ENDED, { angle: 7, color: "good" }),
        ]),
      ]),
    ]);
  });
}
