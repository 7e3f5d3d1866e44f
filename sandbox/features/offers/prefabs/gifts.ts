import { CreateRoleGiftView } from "../../../../src/features/offers/createRoleGift/CreateRoleGiftWindow.ts";
import { DiscountBenefitsView } from "../../../../src/features/offers/discountBenefits/DiscountBenefitsWindow.ts";
import { LimitTimeActivityView } from "../../../../src/features/offers/limitTimeActivity/LimitTimeActivityWindow.ts";
import { NoviceGiftView } from "../../../../src/features/offers/noviceGift/NoviceGiftWindow.ts";
import {
  OneRMBChargeSupplyItem,
  OneRMBChargeView,
} from "../../../../src/features/offers/oneYuan/OneRMBChargeWindow.ts";
import { WarCarGiftItem, WarCarGiftView } from "../../../../src/features/offers/warCarGift/WarCarGiftWindow.ts";
import { barMark } from "../../../prefabs/common/bottomBar.ts";
import { onGold, priceButton, stretching, TAB_BAR } from "../../../prefabs/common/goods.ts";
import { PropItem2Prefab, PropItemPrefab } from "../../../prefabs/common/items.ts";
import { headline } from "../../../prefabs/common/loginDays.ts";
import { STAGE } from "../../../prefabs/common/pager.ts";
import { box, label, panel, piece, prefab, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import { component } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";

const BANNER = { w: 564, h: 190 } as const;
const contents = {
  rows: PropItemPrefab,
  horizontal: true,
  w: 496,
  h: 126,
  gap: 24,
  padding: [17, 12, 17, 12],
} as const;
const rowContents = {
  rows: PropItemPrefab,
  horizontal: true,
  w: 320,
  h: 104,
  gap: 10,
  padding: 4,
  ground: "",
} as const;
const heading = { left: 26, y: 30, w: 350, h: 50 } as const;
const subheading = { left: 26, y: -26, w: 350, h: 32, size: 22 } as const;

prefab("uiprefab/CreateRoleGiftView", CreateRoleGiftView, (v) =>
  panel({ w: 620, gap: 18, title: text("见面礼", "見面禮", "Welcome gift") }, [
    sprite("uiimage/offers/welcome", BANNER, [
      label.title(text("新来的？", "新來的？", "New here?"), heading),
      label.label(text("全村凑了点东西给你", "全村湊了點東西給你", "The village has chipped in"), subheading),
    ]),
    v.listView({ ...contents, w: 376 }),
    v.sureButton.gold(text("收下", "收下", "Take it"), { w: 260 }),
  ]),
);

prefab("uiprefab/DiscountBenefitsView", DiscountBenefitsView, (v) =>
  panel({ w: 620, gap: 14, title: text("特惠福利", "特惠福利", "Discount") }, [
    sprite("uiimage/offers/discount", BANNER, [v.titleLabel.title("", heading), v.nameLabel.label("", subheading)]),
    v.listView(contents),
    v.originalPriceNode({ w: 240, h: 30 }, [
      v.originalPriceLabel.caption("", { w: 240, h: 28 }),
      piece("divider", { w: 150 }),
    ]),
    priceButton(v.sureButton, { w: 260 }, [v.priceLabel.number("", onGold)]),
  ]),
);

prefab("uiprefab/NoviceGiftView", NoviceGiftView, (v) => {
  const plate = { w: 220, h: 36, bottom: 12, ground: "capsule" } as const;
  const name = { w: 196, h: 30 } as const;
  const stage = sprite("uiimage/offers/meadow", STAGE, [
    v.playerNode({ w: 260, h: 400, x: -120 }, [
      v.playerSpineNode({ y: -140, w: 0, h: 0 }),
      v.boxNode({ w: 260, h: 260, y: -30 }, [
        v.boxBg({ fill: true }, [piece("glow", { fill: true })]),
        v.boxSpineNode({ y: -110, w: 0, h: 0, scale: 1.4 }),
      ]),
      box(plate, [v.playerNameLabel.night("", name)]),
    ]),
    v.partnerNode({ w: 260, h: 400, x: 130 }, [
      v.partnerSpineNode({ y: -140, w: 0, h: 0 }),
      box(plate, [v.partnerNameLabel.night("", name)]),
    ]),
    box({ w: 150, h: 88, right: 16, top: 14, ground: "boxMoss" }, [
      label.label(text("价值（元）", "價值（元）", "Worth (¥)"), { top: 8, size: 20 }),
      v.moneyLabel.number("", { bottom: 8, w: 134, h: 44, size: 36, color: "gold" }),
    ]),
  ]);
  return panel({ w: 620, title: text("新手礼包", "新手禮包", "Starter gift") }, [
    stage,
    v.descLabel.strong("", { w: 540, h: 32, size: 24 }),
    v.listView({ ...contents, rows: PropItem2Prefab }),
    v.timeLabel.caption("", { w: 500, h: 28 }),
    priceButton(v.sureButton, { w: 260 }, [v.sureButtonLabel.number("", onGold)]),
  ]);
});

const OneYuanRow = prefab("uiprefab/activity/OneRMBChargeSupplyItem", OneRMBChargeSupplyItem, (v) => {
  const action = { w: 170, h: 70, right: 20, bottom: 28 } as const;
  const buy = priceButton(v.rewardButton, action, [v.priceLabel.number("", onGold)]);
  buy.children.push(v.redNode.badge({ right: -4, top: -6 }));
  return box({ w: 598, h: 166, ground: "row" }, [
    v.descLabel.rowTitle("", { left: 20, top: 12, w: 360, h: 32, align: "left" }),
    v.rewardList({ ...rowContents, left: 16, bottom: 14 }),
    v.originalPrice.caption("", { w: 170, h: 28, right: 20, top: 34 }),
    buy,
    v.mask({ fill: true }, [piece("rowRead", { fill: true, opacity: 130 })]),
    v.noButton({ ...action, ground: "inset" }, [sprite("icon/emoji/locked", { w: 44, h: 44 })]),
  ]);
});

prefab("uiprefab/activity/OneRMBChargeView", OneRMBChargeView, (v) =>
  panel({ w: 680, title: text("一元购", "一元購", "¥1 packs") }, [
    headline(
      "uiimage/offers/oneYuan",
      150,
      text("样样一元", "樣樣一元", "¥1 each"),
      text("闯过关卡，依次购买", "闖過關卡，依次購買", "Clear stages, then buy the packs in order"),
    ),
    v.listView({ rows: OneYuanRow, w: 624, h: 720 }),
  ]),
);

const WarCarDay = prefab("uiprefab/warcargift/WarCarGiftItem", WarCarGiftItem, (v) =>
  box({ w: 538, h: 120 }, [
    piece("row", { fill: true }),
    v.timeLabel.rowTitle("", { left: 16, w: 160, h: 34 }),
    v.listView({ ...rowContents, right: 16 }),
    v.hookSprite({ fill: true, hidden: true }, [
      piece("rowRead", { fill: true, opacity: 110 }),
      piece("tick", { scale: 2, x: 90 }),
    ]),
    v.redNode.badge({ right: 0, top: 0 }),
  ]),
);

prefab("uiprefab/warcargift/WarCarGiftView", WarCarGiftView, (v) => {
  const stage = sprite("uiimage/offers/dusk", STAGE, [
    v.effNode({ w: 0, h: 0 }),
    v.warCarNode({ y: -110, w: 0, h: 0, scale: 1.35 }),
    label.title(text("买一次，领三天", "買一次，領三天", "One purchase, three days"), { top: 16, w: 500, h: 48 }),
    v.textSprite("", { w: 160, h: 52, top: 66 }),
  ]);
  return panel({ w: 620, live: true, title: text("战车豪礼", "戰車豪禮", "Cart gift") }, [
    stage,
    v.listView({ rows: WarCarDay, w: 564, h: 404, gap: 8 }),
    v.VPriceLabel.caption("", { w: 300, h: 28 }),
    priceButton(v.sureButton, { w: 260 }, [v.sureButtonLabel.number("", onGold)]),
  ]);
});

prefab("uiprefab/limitTimeActivity/LimitTimeActivityView", LimitTimeActivityView, (v) => {
  const mark = barMark();
  const face = [
    piece("navigationGroove", { right: -2 }),
    mark,
    sprite("", { name: "Sprite@icon", w: 76, h: 76 }),
    piece("badge", { name: "Node@redNode", right: 20, top: 12, hidden: true }),
  ];
  const bar = v.toggleGroupNode.row({ left: 96, h: TAB_BAR, gap: 0, live: true }, []);
  // Otherwise it would choose a tab itself, and load a page that nobody has asked for.
  bar.components.push(component("ToggleGroup", { allowSwitchOff: true }));
  return screen({}, [
    box({ fill: true, ground: "wood", solid: true }),
    stretching(v.contentNode({ fill: true }, [v.pageHost({ fill: true, hidden: true })])),
    box({ w: 720, h: TAB_BAR, bottom: 0, ground: "navigationBar", solid: true }, [
      v.exitBtn({ w: 96, h: TAB_BAR, left: 0 }, [piece("exit")]),
      v.toggle.marked({ w: 140, h: TAB_BAR, hidden: true }, face, mark),
      bar,
    ]),
  ]);
});
