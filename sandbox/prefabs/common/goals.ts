import { GoalItem } from "../../../src/game/common/GoalItem.ts";
import { box, label, prefab, sprite } from "../vocabulary/index.ts";
import type { Part } from "../vocabulary/part.ts";
import { PropItemPrefab } from "./items.ts";

export const GoalItemPrefab = prefab("uiprefab/GoalItem", GoalItem, (v) => {
  const claim = v.rewardButton.gold(v.btnLabel.label("", { size: 23 }), { size: "small", right: 16, w: 136 });
  claim.children.push(v.redNode.badge());
  return box({ w: 596, h: 118, ground: "row" }, [
    v.propItem.nested(PropItemPrefab, { left: 12, scale: 0.88 }),
    v.descLabel.rowTitle("", { left: 120, top: 14, w: 310, h: 52, wrap: true, lines: "center" }),
    v.progressBar.experience({ left: 120, bottom: 18, w: 300, h: 26, text: v.progressLabel.number("", { size: 18 }) }),
    claim,
  ]);
});

/** Above a list of goals: a piece of a place, two things in it, and what the list is about. */
/** As the `y` of a banner, shows the scene's ground in place of its sky. */
export const ON_THE_GROUND = 200;

export const goalBanner = (scene: string, [large, small]: readonly [string, string], slogan: number, y = -230): Part =>
  box({ w: 624, h: 180 }, [
    box({ fill: 3, clip: 14 }, [sprite(scene, { w: 720, h: 1280, y })]),
    sprite("ui/card/stageRim", { fill: true }),
    sprite(large, { left: 26, w: 130, h: 130 }),
    sprite(small, { left: 136, bottom: 18, w: 70, h: 70, angle: -12 }),
    box({ right: 20, w: 380, h: 110, ground: "boxNight" }, [
      label.night(slogan, { w: 344, h: 90, wrap: true, lines: "center", size: 23 }),
    ]),
  ]);
