/*
 * Lays out the family's grounds and the windows opened for its hall, donations, mutual help and
 * shop. The grounds take positions from the shared grounds table, so the picture agrees with other
 * users of that table, and one list of buildings yields the nodes, the frames and the signs. Rows
 * such as HelpRow and Goods are constants declared before the windows that list them. The prefab
 * calls run when the module loads, and nothing is exported.
 */
import { FamilyContributeView } from "../../../../src/features/family/FamilyContributeWindow.ts";
import { FamilyDetailView } from "../../../../src/features/family/FamilyDetailWindow.ts";
import { FamilyHelpItem, FamilyHelpView } from "../../../../src/features/family/FamilyHelpWindow.ts";
import { FamilyShopItem, FamilyShopView } from "../../../../src/features/family/FamilyShopWindow.ts";
import { FamilyView } from "../../../../src/features/family/FamilyWindow.ts";
import { FamilyDetailManagerItem } from "../../../../src/features/family/manage/FamilyDetailManagerItem.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { SOLD_OUT, stamp } from "../../../prefabs/common/goods.ts";
import { PropItem2Prefab } from "../../../prefabs/common/items.ts";
import { NOTHING_HERE, overgrown, pictured } from "../../../prefabs/common/sparse.ts";
import { amount, box, label, panel, piece, prefab, row, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { GATE, grounds } from "../grounds.ts";
import {
  doorstep,
  heroMarker,
  INNER,
  notice,
  ON_THE_HOOK,
  ROW,
  room,
  small,
  standing,
  Words,
  withJoystick,
} from "./pieces.ts";

/**
 * These four texts are named because each is used twice, for instance SHOP on the building's sign
 * and as the shop's title.
 */
const SHOP = text("家族商店", "家族商店", "Family shop");
const HALL = text("家族大厅", "家族大廳", "Family hall");
const DONATE = text("捐献", "捐獻", "Donate");
const HELP = text("帮忙", "幫忙", "Help");

/**
 * Each entry has the building's number, its place, its width and its name. The number picks the
 * view's fields, such as Funtion1 and Frame1, so it can't be changed freely. The order of the
 * entries is the order of drawing.
 */
const buildings = [
  [2, grounds.library, 180, text("家族学堂", "家族學堂", "School")],
  [1, grounds.hall, 310, HALL],
  [5, grounds.multiBoss, 216, text("集体首领", "集體首領", "Family raid")],
  [6, grounds.singleBoss, 216, text("单人首领", "單人首領", "Lone hunt")],
  [3, grounds.melee, 184, text("家族乱斗", "家族亂鬥", "Brawl")],
  [4, grounds.store, 196, SHOP],
] as const;
/**
 * A union of the six exact tuples. It keeps the numbers literal, so that a field name put together
 * from one of them still type-checks.
 */
type Building = (typeof buildings)[number];

// Builds the scene in layers from one list, with the place and size of each building worked out
// once in boxOf.
prefab("uiprefab/Family/FamilyView", FamilyView, (v) => {
  // Drops the radius, which belongs to the places but is no layout option.
  const centre = ({ x, y }: { x: number; y: number }) => ({ x, y });
  // The height follows from the width at 280 to 300. The hall's 310 gives 289.33, rounded to 289;
  // the school's 180 gives exactly 168.
  const boxOf = ([, place, w]: Building) => ({ ...centre(place), w, h: Math.round((w * 280) / 300) });
  const building = (one: Building): Part => {
    // Only the size is taken. The frame sits in the middle of its own parent, and passing x and y
    // again would shift it twice.
    const { w, h } = boxOf(one);
    return v[`Funtion${one[0]}`](boxOf(one), [v[`Frame${one[0]}`]("", { w, h })]);
  };
  // Hangs the name on the building's lower edge. For the hall that is 400 - 145 + 6 = 261, while
  // the edge lies at about 255, so the capsule of 34 straddles it.
  const sign = (one: Building): Part => {
    const [number, , , name] = one;
    const { x, y, h } = boxOf(one);
    // Only buildings 1, 5 and 6 get a dot. The comparisons also narrow the number's type, so the
    // name of the dot's field is checked against the view.
    const dot = number === 1 || number === 5 || number === 6 ? [v[`Funtion${number}_redDot`].badge()] : [];
    return box({ x, y: y - Math.round(h / 2) + 6, w: 140, h: 34, ground: "capsule" }, [
      label.label(name, { w: 124, h: 28, size: 20 }),
      ...dot,
    ]);
  };
  // The order of the children is the depth of the scene. The joystick's area comes before the
  // buildings and lies under them, and the signs come after otherNode. The school gets no node in
  // the flatMap. The hero starts at GATE, and the plate with flag and name comes last, above
  // everything.
  return screen({}, [
    v.BgNode("", { w: 720, h: 1680 }),
    withJoystick(v.rockerParent({ w: 720, h: 1680, solid: true })),
    v.FuntionNode(centre(grounds.pond)),
    ...buildings.flatMap(([number, place]) => (number === 2 ? [] : [v[`Funtion${number}Node`](centre(place))])),
    ...buildings.map(building),
    v.otherNode({}),
    // Whoever stands about hides no sign and no dot.
    ...buildings.map(sign),
    v.hero({ ...GATE, w: 0, h: 0 }, [v.jiantouNode({ w: 64, h: 56 }, [heroMarker()])]),
    box({ left: 8, top: 8, w: 290, h: 100 }, [
      box({ left: 40, w: 250, h: 72, ground: "dropDown" }),
      v.flagItemNode({ left: 0, w: 100, h: 100 }),
      v.FamilyName.label("", { left: 102, top: 20, w: 176, h: 32, size: 25, align: "left" }),
      v.FamilyLevel.number("", { left: 102, top: 53, w: 176, h: 26, size: 20, align: "left", color: "#FFE08A" }),
    ]),
  ]);
});

/**
 * The dot is a child of applicantsNode, so hiding that node hides the dot whatever its own state.
 */
const MenuEntry = prefab("uiprefab/Family/FamilyDetailManagerItem", FamilyDetailManagerItem, (v) =>
  box({ w: 188, h: 58 }, [
    piece("capsule", { w: 180, h: 48 }),
    v.privielgeLabel.label("", { w: 140, h: 32, size: 23 }),
    v.applicantsNode({ right: 8, w: 20, h: 20 }, [v.redDot.badge({ right: 0, top: 0 })]),
  ]),
);

/**
 * A function and not a constant, because three buttons use it and each needs parts of its own. A
 * shared array would hang the same objects under three parents.
 */
const edit = (): Part[] => [piece("functionRing", { w: 46, h: 46 }), sprite("icon/emoji/pencil", { w: 26, h: 26 })];

// The menu opens upwards from the row of buttons: its foot is 84 above the bottom of a box 80
// high. That box is the last in the column, so the menu covers the notice above it. Its inner
// height of 234 holds four entries of 58 without a gap.
prefab("uiprefab/Family/FamilyDetailView", FamilyDetailView, (v) => {
  // Four buttons of 148 take 592, and the row spreads what is left into three gaps.
  const way = { w: 148 } as const;
  return panel({ w: 672, title: HALL, help: v.tipsBtn.help() }, [
    v.frame.column({ w: INNER, gap: 12 }, [
      room([v.flagItemNode(ON_THE_HOOK), v.changeFlagBtn({ x: 72, y: -46, w: 56, h: 56 }, edit())]),
      box({ w: INNER, h: 150, ground: "row" }, [
        ...standing(v, 24),
        v.changeNameBtn({ right: 16, top: 4, w: 56, h: 56 }, edit()),
      ]),
      box({ w: INNER, h: 56 }, [
        sprite("icon/emoji/pushpin", { left: 8, w: 38, h: 38 }),
        label.heading(text("家族公告", "家族公告", "Notice"), { left: 54, w: 112, h: 34, align: "left" }),
        v.changeNotifyBtn({ left: 168, w: 56, h: 56 }, edit()),
      ]),
      notice(v, 124),
      box({ w: INNER, h: 80 }, [
        row({ w: INNER, h: 70, justify: "between" }, [
          v.memberBtn.wood(Words.members, way),
          v.helpBtn.green(HELP, way),
          v.donatedBtn.gold(DONATE, way),
          v.manageBtn.wood(text("管理", "管理", "More"), way),
        ]),
        v.ListNode({ right: 0, bottom: 84, w: 200, h: 246, ground: "dropDown", solid: true, hidden: true }, [
          v.privilegeView({ rows: MenuEntry, fill: 6, ground: "", gap: 0 }),
        ]),
      ]),
    ]),
  ]);
});

// The price and the free label share one box. The icon and the number cover its middle, just where
// the free label is centred, so showing both at once makes them unreadable.
prefab("uiprefab/Family/FamilyContributeView", FamilyContributeView, (v) =>
  panel({ w: 672, title: text("家族捐献", "家族捐獻", "Donation") }, [
    doorstep(
      "hall",
      "seedling",
      text(
        "每捐一次，家族就长大一点。\n这是给你的谢礼：",
        "每捐一次，家族就長大一點。\n這是給你的謝禮：",
        "Every gift makes the family grow. Here is your thank-you:",
      ),
    ),
    v.listView({ rows: PropItem2Prefab, horizontal: true, w: 256, h: 124, gap: 24, padding: [16, 10, 16, 10] }),
    v.countLabel.caption("", { w: 400, h: 28, size: 19, align: "center" }),
    box({ w: 200, h: 40 }, [
      v.icon("", { x: -28, w: 38, h: 38 }),
      v.numLabel.strong("", { x: 42, w: 90, h: 34, size: 25, align: "left" }),
      v.freeLabel.strong(text("本次免费", "本次免費", "Free this time"), {
        w: 200,
        h: 34,
        color: "good",
        align: "center",
      }),
    ]),
    v.sureButton.gold(DONATE, { w: 260 }),
  ]),
);

/**
 * Despite its name, the name field is laid out as a square of 64 near the button; the line of text
 * is nameLabel. itemBg has the row's full size and comes first, to stay behind the rest.
 */
const HelpRow = prefab("uiprefab/Family/FamilyHelpItem", FamilyHelpItem, (v) =>
  box({ w: ROW, h: 112 }, [
    v.itemBg("", { w: ROW, h: 112 }),
    v.avatarFrame.nested(AvatarFramePrefab, { left: 14 }),
    v.nameLabel.rowTitle("", { left: 112, top: 22, w: 260, h: 30 }),
    label.caption(900002039, { left: 112, top: 60, w: 260, h: 28 }),
    v.name("", { right: 150, w: 64, h: 64 }),
    v.helpButton.green(HELP, { ...small, right: 14 }),
  ]),
);

// The list and the picture for an empty list fill the same box, so noNode has to be hidden while
// there are rows.
prefab("uiprefab/Family/FamilyHelpView", FamilyHelpView, (v) =>
  panel({ w: 672, h: 900, title: text("家族互助", "家族互助", "Helping hands") }, [
    box({ w: INNER, h: 44 }, [
      v.rewardIcon("", { left: 8, w: 40, h: 40 }),
      v.countLabel.text("", { left: 56, w: 560, h: 30 }),
    ]),
    box({ grow: true, w: INNER }, [
      overgrown(v.contentParent({ rows: HelpRow, fill: true })),
      v.noNode({ fill: true }, [pictured("handshake", label.strong(900002033, NOTHING_HERE))]),
    ]),
    v.helpAllBtn.gold(text("全部帮忙", "全部幫忙", "Help all"), { w: 280 }),
  ]),
);

/**
 * The mask comes last and reaches from 8 to 70 above the foot, so it covers the button, the price
 * and the coin together. The coin is a sibling of the button and not its child: at x -48 it ends
 * at -32, and the price begins at -26. Moving the button means moving the coin as well.
 */
const Goods = prefab("uiprefab/Family/FamilyShopItem", FamilyShopItem, (v) =>
  box({ w: 194, h: 252, ground: "row" }, [
    v.goodsName.rowTitle("", { top: 12, w: 174, h: 30, size: 20, align: "center" }),
    v.propItem.nested(PropItem2Prefab, { top: 50 }),
    v.limitLabel.caption("", { top: 152, w: 174, h: 26, align: "center" }),
    v.buyBtn.gold(v.countLabel.label("", { size: 23, w: 84, x: 16 }), { ...small, bottom: 12, w: 160 }),
    v.item_icon("", { bottom: 26, x: -48, w: 32, h: 32 }),
    v.mask({ bottom: 8, w: 178, h: 62, ground: "plateRead", solid: true }, [
      v.openLabel.strong("", { w: 160, h: 30, color: "bad", align: "center" }),
      v.salesNode({ w: 124, h: 48 }, stamp(SOLD_OUT)),
    ]),
  ]),
);

// The view's mask goes behind the panel as the dimmed backdrop. It is another field than the mask
// in each of the goods. Three columns of 194 take 582 of the width before gaps.
prefab("uiprefab/Family/FamilyShopView", FamilyShopView, (v) =>
  screen({ behind: v.mask.piece("dim") }, [
    panel({ w: 672, h: 1080, title: SHOP }, [
      doorstep(
        "store",
        "basket",
        text(
          "只收家族币。\n家族越大，货架越满。",
          "只收家族幣。\n家族越大，貨架越滿。",
          "Family coins only. The shelves fill as the family grows.",
        ),
      ),
      box({ w: INNER, h: 36 }, [
        amount("uiimage/item/familyCoin", v.countLabel.number("", { w: 84, h: 26 }), { right: 4, w: 136 }),
      ]),
      v.contentParent({ rows: Goods, columns: 3, grow: true, w: INNER }),
    ]),
  ]),
);
