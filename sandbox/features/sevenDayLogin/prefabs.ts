/*
 * Lays out the seven-day sign-in window and the two kinds of day card. Both cards are built alike:
 * a button of the card's full size holds the caption and the reward, so a press anywhere on the
 * card counts. The narrow one shows an item, the wide one a partner in a forest.
 */
import {
  type captionedFields,
  SevenDayLoginItem1,
  SevenDayLoginItem2,
} from "../../../src/features/sevenDayLogin/SevenDayLoginItems.ts";
import { SevenDayLoginView } from "../../../src/features/sevenDayLogin/SevenDayLoginWindow.ts";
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
import { box, panel, prefab } from "../../prefabs/vocabulary/index.ts";
import type { Builders } from "../../prefabs/vocabulary/prefab.ts";
import { text } from "../../tables/rows.ts";

/**
 * dayLabel stands between dayLabel1 and dayLabel2; sorting these by name would scramble the
 * caption.
 */
const caption = (v: Builders<typeof captionedFields>) =>
  [v.dayLabel1, v.dayLabel, v.dayLabel2].map((word) => word.label("", onRibbon));

prefab("uiprefab/SevenDayLoginItem1", SevenDayLoginItem1, (v) =>
  box(NARROW_DAY, [
    v.clickButton(NARROW_DAY, dayCard(v, caption(v), [v.itemContent({ w: 96, h: 96, y: -4 }), narrowName(v)])),
  ]),
);

prefab("uiprefab/SevenDayLoginItem2", SevenDayLoginItem2, (v) => {
  // spineContent has no size: it is a point 180 left of the centre and 76 below it, and its
  // content is scaled by 1.5.
  const partner = [
    ...showcase("scene/forest", v.nameLabel, v.numLabel),
    v.spineContent({ x: -180, y: -76, w: 0, h: 0, scale: 1.5 }),
  ];
  return box(WIDE_DAY, [v.receiveBtn(WIDE_DAY, dayCard(v, caption(v), partner))]);
});

prefab("uiprefab/SevenDayLoginView", SevenDayLoginView, (v) =>
  panel({ w: 680, title: text("七日登录", "七日登入", "Seven days") }, [
    headline(
      "uiimage/sevenDayLogin/banner",
      170,
      text("天天来，天天有", "天天來，天天有", "A gift a day"),
      text("第七天送伙伴，它已经在等了", "第七天送夥伴，牠已經在等了", "On the seventh, a partner is waiting"),
    ),
    ...week(v),
  ]),
);
