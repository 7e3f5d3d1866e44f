/*
 * Lays out the button that offers an advertisement and the window that asks before one is watched.
 * Icons, names, times and costs are slots with placeholders, so one button layout can serve
 * different offers. The window also points to the card that spares the player the advertisements.
 */
import { AdBtn } from "../../../src/game/common/ads/AdButton.ts";
import { AdView } from "../../../src/game/common/ads/AdWindow.ts";
import { text } from "../../tables/rows.ts";
import { buttonInk } from "../../theme/theme.ts";
import { button, label, panel, piece, prefab, row, sprite } from "../vocabulary/index.ts";

const CANCEL = text("下次吧", "下次吧", "Not now");
/**
 * Exported so that other offers of the card can use the same words. Here they have to fit a small
 * button 146 wide.
 */
export const CARD = text("办张特权卡", "辦張特權卡", "Get a card");

/** The face is as high as a window's other buttons; what is left today stands below it. */
prefab("uiprefab/AdBtn", AdBtn, (v) =>
  button({ w: 230, h: 100 }, [
    piece("buttonGold", { top: 0, w: 230, h: 70 }),
    row({ top: 0, w: 230, h: 66, gap: 10 }, [
      v.adIcon("icon/emoji/clapper-board", { w: 40, h: 40 }),
      v.adNameLabel.label("", { size: 26, outline: buttonInk.gold }),
      v.adTimeLab.number("", { size: 20, outline: buttonInk.gold }),
    ]),
    v.adNumLab.caption("", { bottom: 2, w: 230, h: 23 }),
    v.costIcon("icon/emoji/label", { left: -6, top: -20, w: 30, h: 30 }),
    v.costLab.number("", { left: 26, top: -19, size: 20 }),
  ]),
);

// The card's offer is a node of its own and can be hidden as a whole; the panel has no fixed
// height that would count on it.
prefab("uiprefab/AdView", AdView, (v) =>
  panel({ w: 610, live: true, gap: 20, padding: [24, 58, 24, 30], title: text("看一段", "看一段", "A short break") }, [
    v.adBanner("", { w: 534, h: 150 }),
    v.descLabel("", { w: 500, size: 23, align: "center" }),
    row({ gap: 40, h: 76 }, [
      v.cancelBtn.wood(CANCEL),
      v.sureBtn.gold(text("看广告", "看廣告", "Watch"), { icon: "icon/emoji/clapper-board" }),
    ]),
    v.privilegeCardNode({ w: 534, h: 84, ground: "inset" }, [
      sprite("icon/monthCard", { left: 16, w: 54, h: 54 }),
      label.text(text("特权卡：奖励照拿，广告免看", "特權卡：獎勵照拿，廣告免看", "All rewards, no ads"), {
        left: 84,
        w: 300,
        h: 28,
      }),
      v.otherBtn.green(CARD, { size: "small", right: 14, w: 146 }),
    ]),
  ]),
);
