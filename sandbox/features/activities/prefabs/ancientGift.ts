/*
 * Lays out the ancient gift's window and the page it shows. The view hands its fields to
 * pagerFrame, while the item builds its own stage and passes that to giftPage with a limit text.
 */
import { AncientGiftItem, AncientGiftView } from "../../../../src/features/activities/ancientGift/AncientGiftWindow.ts";
import { giftPage, pagerFrame } from "../../../prefabs/common/pager.ts";
import { box, piece, prefab, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";

prefab("uiprefab/activity/AncientGiftView", AncientGiftView, (v) =>
  screen({ behind: v.BtnMask({ ground: "dim" }) }, [
    v.fullReward({ w: 0, h: 0, y: 70, scale: 7 }),
    pagerFrame(v, text("远古馈赠", "遠古饋贈", "Ancient gift")),
  ]),
);

prefab("uiprefab/activity/AncientGiftItem", AncientGiftItem, (v) => {
  // Order matters: the glow precedes the amphora at the same spot, to lie behind it. The two text
  // boxes follow.
  const onStage = [
    piece("glow", { w: 340, h: 340, x: -120, y: -20 }),
    sprite("uiimage/wheels/amphora", { w: 220, h: 220, x: -120, y: -20 }),
    box({ w: 300, h: 56, left: 14, top: 14, ground: "boxNight" }, [
      v.levelName.place("", { w: 270, h: 40, color: "gold" }),
    ]),
    box({ w: 250, h: 150, right: 16, y: -20, ground: "bubble" }, [
      v.titleName.night("", { w: 210, wrap: true, size: 22 }),
    ]),
  ];
  return giftPage(v, "uiimage/offers/cave", onStage, { limit: text("今日限购1次", "今日限購1次", "Once today") });
});
