/*
 * Lays out the window that offers the bomb's reward and the effect that flies across the screen.
 * Parts made through v are bound to the view class, which can then reach them by name, while the
 * others are mere decoration.
 */
import { AdFlyBombView } from "../../../src/features/ads/FlyBombWindow.ts";
import { viewOf } from "../../../src/framework/mvc/viewOf.ts";
import { CARD } from "../../prefabs/common/ads.ts";
import { PropItem2Prefab } from "../../prefabs/common/items.ts";
import { box, label, panel, piece, prefab, row, skeleton, sprite } from "../../prefabs/vocabulary/index.ts";
import { text } from "../../tables/rows.ts";

// The label on the golden button starts empty and without a fixed text, as it is bound to the
// view.
prefab("uiprefab/AdFlyBombView", AdFlyBombView, (v) =>
  panel({ w: 540, gap: 22, padding: [24, 62, 24, 34], title: text("空投炸弹", "空投炸彈", "Air mail") }, [
    box({ w: 464, h: 176, ground: "inset" }, [
      sprite("icon/monster/bomb", { x: -96, w: 128, h: 128 }),
      label.heading("=", { x: -4, size: 40 }),
      v.propItem.nested(PropItem2Prefab, { x: 92, scale: 1.2 }),
    ]),
    label.text(text("只会爆出惊喜，请放心拆。", "只會爆出驚喜，請放心拆。", "It only goes off in good ways."), {
      size: 21,
    }),
    row({ gap: 28, h: 76, live: true }, [
      v.buyBtn.wood(CARD, { w: 180 }),
      v.sureBtn({ w: 262, h: 76 }, [
        piece("buttonGold", { fill: true }),
        piece("capsule", { y: 3, w: 226, h: 42 }),
        v.receiveLabel("", { y: 3, size: 22, align: "center", color: "cream" }),
      ]),
    ]),
  ]),
);

// This effect has no view class of its own, so viewOf makes an empty one. The clip's name must
// match the one in the skeleton's data.
prefab("effect/ui_eff_Bomb", viewOf("ui_eff_Bomb", {}), () => skeleton("effect/bomb", { animation: "animation" }));
