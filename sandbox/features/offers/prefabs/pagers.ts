import {
  LimitGiftItem_box,
  LimitGiftItem_giftPartner,
  LimitGiftItem_giftSkill,
  LimitGiftItem_giftTollgate,
  type limitGiftFields,
} from "../../../../src/features/offers/limitGift/LimitGiftItems.ts";
import { LimitGiftView } from "../../../../src/features/offers/limitGift/LimitGiftWindow.ts";
import { SoaringGiftItem, SoaringGiftView } from "../../../../src/features/offers/soaringGift/SoaringGiftWindow.ts";
import { viewOf } from "../../../../src/framework/mvc/viewOf.ts";
import { giftPage, pagerFrame, showpieceName } from "../../../prefabs/common/pager.ts";
import { box, label, piece, prefab, skeleton, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";

const FEET = { x: -120, y: -146, w: 0, h: 0 } as const;
const IN_THE_AIR = { x: -120, y: -10, w: 0, h: 0 } as const;
const SPEECH = { w: 250, h: 150, right: 16, y: -40 } as const;
const spoken = { w: 218, wrap: true, size: 21 } as const;

const light = (): Part => piece("glow", { w: 320, h: 320, x: -120, y: -20 });
const exhibit = (picture: string): Part[] => [light(), sprite(picture, { w: 200, h: 200, x: -120, y: -46 })];

const valueTag = (v: Builders<typeof limitGiftFields>): Part =>
  box({ w: 150, h: 88, right: 16, top: 14, ground: "boxMoss" }, [
    label.label(text("超值", "超值", "Value"), { top: 8, size: 20 }),
    v.valueLabel.number("", { bottom: 8, w: 134, h: 44, size: 36, color: "gold" }),
  ]);

for (const name of ["ui_eff_cargift", "ui_eff_giftskill"]) {
  prefab(`effect/${name}`, viewOf(name, {}), () => skeleton(`effect/offers/${name}`));
}

prefab("uiprefab/activity/LimitGiftView", LimitGiftView, (v) =>
  pagerFrame(v, text("限时礼包", "限時禮包", "Limited gift")),
);

prefab("uiprefab/activity/LimitGiftItem_box", LimitGiftItem_box, (v) => {
  const words = text("宝箱长大了，饭量也是。", "寶箱長大了，飯量也是。", "The box has grown. So has its appetite.");
  const speech = box({ ...SPEECH, ground: "bubble" }, [label.night(words, spoken)]);
  const payIcon = [v.payIcon({ w: 38, h: 38 }, [sprite("uiimage/item/diamond", { w: 38, h: 38 })])];
  return giftPage(v, "uiimage/offers/cave", [...exhibit("figure/treasureBox"), valueTag(v), speech], { payIcon });
});

prefab("uiprefab/activity/LimitGiftItem_giftTollgate", LimitGiftItem_giftTollgate, (v) => {
  const speech = box({ ...SPEECH, ground: "bubble" }, [v.tipLabel.night("", spoken)]);
  return giftPage(v, "uiimage/offers/meadow", [...exhibit("uiimage/offers/trophy"), valueTag(v), speech]);
});

prefab("uiprefab/activity/LimitGiftItem_giftSkill", LimitGiftItem_giftSkill, (v) => {
  const speech = box({ ...SPEECH, ground: "bubble" }, [
    v.scrollView({ w: 226, h: 96 }, [v.tipLabel.night("", spoken)]),
  ]);
  return giftPage(v, "uiimage/offers/dusk", [v.spineContent(IN_THE_AIR), showpieceName(v), valueTag(v), speech]);
});

prefab("uiprefab/activity/LimitGiftItem_giftPartner", LimitGiftItem_giftPartner, (v) => {
  const speech = v.talkNode({ ...SPEECH, ground: "bubble" }, [v.tipLabel.night("", spoken)]);
  return giftPage(v, "uiimage/offers/forest", [light(), v.spineContent(FEET), showpieceName(v), valueTag(v), speech]);
});

prefab("uiprefab/activity/SoaringGiftView", SoaringGiftView, (v) =>
  pagerFrame(v, text("飞升礼包", "飛升禮包", "Soaring gift")),
);

prefab("uiprefab/activity/SoaringGiftItem", SoaringGiftItem, (v) => {
  const onStage = [
    light(),
    v.spineContent(FEET),
    v.spineWarCarContent({ ...FEET, y: -85 }),
    v.spineSkillContent(IN_THE_AIR),
    showpieceName(v),
    v.giftNameLabel.label("", { w: 250, h: 40, right: 16, y: 70, size: 28, color: "gold" }),
    v.talkNode({ ...SPEECH, ground: "bubble" }, [v.tipLabel.night("", spoken)]),
  ];
  const [limit, time] = [
    text("限购：1/1", "限購：1/1", "Left: 1/1"),
    text("一直等到你来", "一直等到你來", "It will wait for you"),
  ];
  return giftPage(v, "uiimage/offers/snow", onStage, { limit, time });
});
