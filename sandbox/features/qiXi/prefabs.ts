/*
 * Lays out the window of the lantern feast: one tab for the seven days of gifts, one for the
 * costume on sale. Both pages are built at once in the same box, and only the first starts
 * visible. The two day cards share their frame and caption through dayCard and differ in width and
 * in how they show the reward.
 */
import { QiXiItem1, QiXiItem2 } from "../../../src/features/qiXi/QiXiItems.ts";
import { QiXiView } from "../../../src/features/qiXi/QiXiWindow.ts";
import { onGold, priceButton, SOLD_OUT, stamp } from "../../prefabs/common/goods.ts";
import { PropItem2Prefab } from "../../prefabs/common/items.ts";
import {
  dayCard,
  headline,
  NARROW_DAY,
  narrowName,
  onRibbon,
  showcase,
  WIDE_DAY,
  week,
} from "../../prefabs/common/loginDays.ts";
import { box, label, panel, prefab, sprite, tabs } from "../../prefabs/vocabulary/index.ts";
import { text } from "../../tables/rows.ts";

/**
 * Shared by both pages, so that switching tabs leaves the window's size as it is.
 */
const PAGE = { w: 624, h: 786 } as const;
/**
 * A function, so that each caption gets a sprite of its own.
 */
const lantern = () => sprite("icon/emoji/red-paper-lantern", { w: 26, h: 26 });

prefab("uiprefab/QiXiItem1", QiXiItem1, (v) => {
  const caption = [lantern(), v.dayLabel.number("", onRibbon)];
  const reward = [v.itemContent({ w: 96, h: 96, y: -4 }), narrowName(v)];
  return box(NARROW_DAY, [v.clickButton(NARROW_DAY, dayCard(v, caption, reward))]);
});

// The wide card has room for a scene with name and number, so the icon moves to the left and grows
// by 1.3, from 96 to about 125.
prefab("uiprefab/QiXiItem2", QiXiItem2, (v) => {
  const caption = [lantern(), v.dayLabel.number("", onRibbon)];
  const reward = [
    ...showcase("scene/dusk", v.nameLabel, v.numLabel),
    v.itemContent({ w: 96, h: 96, x: -180, scale: 1.3 }),
  ];
  return box(WIDE_DAY, [v.clickButton(WIDE_DAY, dayCard(v, caption, reward))]);
});

prefab("uiprefab/QiXiView", QiXiView, (v) => {
  // Checked from the start, which must match the fashion page being hidden below.
  const signTab = v.signToggle.tab(text("七日签到", "七日簽到", "Seven days"), { w: 300, checked: true });
  const fashionTab = v.fashionToggle.tab(text("限定时装", "限定時裝", "Costume"), { w: 300 });
  // The badges are pushed on after the tabs are made, and stick out 8 above them.
  signTab.children.push(v.signToggle_RedDot.badge({ right: 2, top: -8 }));
  fashionTab.children.push(v.fashionToggle_RedDot.badge({ right: 2, top: -8 }));
  const sign = v.signNode.column({ ...PAGE, gap: 12 }, [
    headline(
      "uiimage/qiXi/banner",
      150,
      text("灯笼亮了", "燈籠亮了", "The lanterns are lit"),
      text("每来一天，就点亮一盏", "每來一天，就點亮一盞", "One more for every day you come"),
    ),
    ...week(v),
  ]);
  // The stage takes the top 540, the goods lie from 556 to 682, and the last 104 are left for the
  // button. The figures stand at 120 to either side, over the spots of light in the stage picture,
  // the second one mirrored. The sold-out stamp lies on the button's place and starts hidden.
  const fashion = v.fashionNode({ ...PAGE, hidden: true }, [
    sprite("uiimage/qiXi/stage", { w: 624, h: 540, top: 0 }, [
      label.title(text("成双成对小蜜蜂", "成雙成對小蜜蜂", "Two busy bees"), { top: 138, w: 480, h: 50 }),
      v.fashionSpine({ x: -120, y: -200, w: 0, h: 0 }),
      v.fashionSpine2({ x: 120, y: -200, w: 0, h: 0, mirrored: true }),
      box({ w: 420, h: 36, bottom: 10, ground: "capsule" }, [v.timeLabel.night("", { w: 390, h: 30 })]),
    ]),
    v.goodsListView({
      rows: PropItem2Prefab,
      horizontal: true,
      w: 496,
      h: 126,
      top: 556,
      gap: 24,
      padding: [17, 12, 17, 12],
    }),
    priceButton(v.buyButton, { w: 280, bottom: 12 }, [v.priceLabel.number("", onGold)]),
    v.salesTag({ w: 170, h: 64, bottom: 14, hidden: true }, stamp(SOLD_OUT)),
  ]);
  return panel({ w: 680, title: text("灯笼节", "燈籠節", "Lantern feast") }, [
    tabs([signTab, fashionTab], { w: 624 }),
    box(PAGE, [sign, fashion]),
  ]);
});
