/*
 * Lays out the tribe's window, the window that lists the perks already held, and the row both of
 * them use for one perk. The main window stacks a banner with two signs, the perks of a level, its
 * rewards, and a strip at the bottom for price and activation. Texts and amounts that depend on
 * the player sit in parts bound through v, while fixed words are made on the spot with text().
 */
import { ChickPrivilegeCheckView } from "../../../../src/features/privilege/tribe/ChickPrivilegeCheckWindow.ts";
import { ChickPrivilegePlanItem } from "../../../../src/features/privilege/tribe/ChickPrivilegePlanItem.ts";
import { ChickPrivilegeView } from "../../../../src/features/privilege/tribe/ChickPrivilegeWindow.ts";
import { PropItemPrefab } from "../../../prefabs/common/items.ts";
import { box, label, panel, piece, prefab, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";

/**
 * The common width of the banner, the lists and the bottom strip, inside panels of 640.
 */
const WIDTH = 592;
/**
 * Handed to the heading as a ready text id, where the other fixed labels get theirs from text().
 */
const ALL_UNLOCKED = 900025404;
/**
 * The height decides how many perks show without scrolling: the main window's list of 212 holds
 * three full rows (168), not four (224).
 */
const PERK = { w: 568, h: 56 };

/**
 * Serves as the row of both newPrivilege and allPrivilege, so a change of its size shows in both
 * windows.
 */
const Perk = prefab("uiprefab/ChickPrivilegePlanItem", ChickPrivilegePlanItem, (v) =>
  box(PERK, [
    v.detailNode({ ...PERK, ground: "boxNight" }, [
      sprite("icon/emoji/feather", { left: 16, w: 34, h: 34 }),
      v.detailLabel("", { left: 62, w: 490, size: 23 }),
    ]),
  ]),
);

/** A picture to tap, with its name below. */
const sign = (picture: Part, name: number, left: number, more: Part[] = []): Part =>
  box({ left, bottom: 12, w: 124, h: 112 }, [
    picture,
    piece("capsule", { w: 124, h: 28, bottom: 0 }, [label.night(name, { size: 18, w: 108, h: 24 })]),
    ...more,
  ]);
/**
 * With the capsule of 28 at the bottom, a picture of 80 leaves 4 free in the sign's height of 112.
 */
const SIGN = { w: 80, h: 80, top: 0 };

// The button is made first because its badge has to be pushed onto its children afterwards.
prefab("uiprefab/ChickPrivilegeView", ChickPrivilegeView, (v) => {
  const activate = v.rewardButton.gold(v.priceLabel.label("", { size: 30 }), { w: 280, bottom: 0 });
  activate.children.push(v.rewardBtn_red.badge());
  // Shared by chargeTips and originalPriceTips, which therefore lie on the same spot at the top of
  // the strip and would overlap if both were visible.
  const terms = { top: 0, h: 34, gap: 4, live: true };
  return screen({ behind: v.maskBtn.sign("dim") }, [
    panel({ w: 640, title: text("部落特权", "部落特權", "Tribal perks") }, [
      sprite("uiimage/chickPrivilege/banner", { w: WIDTH, h: 220 }, [
        v.levelName.title("", { left: 24, top: 22, w: 370, h: 50 }),
        sign(v.dailyGiftBtn.picture("", SIGN), text("每日礼包", "每日禮包", "Daily gift"), 20, [
          v.dailyGift_red.badge({ right: 16, top: 0 }),
        ]),
        sign(v.privilegeViewBtn.picture("icon/emoji/scroll", SIGN), text("我的特权", "我的特權", "My perks"), 160),
      ]),
      v.tips({ w: WIDTH, h: 36 }, [v.tipsLabel.rowTitle("", { w: 520, h: 34, size: 24 })]),
      v.newPrivilege({ rows: Perk, w: WIDTH, h: 212 }),
      label.rowTitle(text("等级奖励", "等級獎勵", "Rewards of this level"), { size: 24 }),
      v.reward({ rows: PropItemPrefab, horizontal: true, w: WIDTH, h: 132, gap: 24, padding: [20, 15, 20, 15] }),
      box({ w: WIDTH, h: 112 }, [
        v.chargeTips.row(terms, [
          label.text(text("累计充值 ", "累計儲值 ", "Paid so far "), { size: 21 }),
          v.payMoneySum.strong("", { size: 23 }),
          v.targetPaySum.strong("", { size: 23 }),
        ]),
        v.originalPriceTips.row(terms, [v.originalPrice.caption("", { size: 21 })]),
        activate,
        v.unlockedAllLevelLabel.heading(ALL_UNLOCKED, { w: 480, h: 44, color: "good" }),
      ]),
    ]),
  ]);
});

// The list of 404 has room for seven rows of 56 at most, and scrolls beyond that.
prefab("uiprefab/ChickPrivilegeCheckView", ChickPrivilegeCheckView, (v) =>
  panel({ w: 640, title: text("我的特权", "我的特權", "My perks") }, [
    sprite("uiimage/privilegecard/tribe", { w: 96, h: 96 }),
    v.allPrivilege({ rows: Perk, w: WIDTH, h: 404 }),
  ]),
);
