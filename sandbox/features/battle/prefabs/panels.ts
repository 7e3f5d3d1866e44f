/*
 * Builds and registers the panels that lie over a battle: the idle battle's canvases, the defeat
 * window, the versus band, the power tip and the passive skill's button. A prefab call ties a path
 * and a view class to a builder, which takes the view's fields from `v` and sets them among plain
 * decoration. Parts are objects that can still be changed after they are made, and `feet` and
 * `duel` depend on that. The row of the defeat list is made first, because the defeat window takes
 * it as a value. Order within a list of children matters too, since later siblings are drawn over
 * earlier ones.
 */
import { BattleCanvesView } from "../../../../src/battle/view/panels/BattleCanvesWindow.ts";
import { BattleFailedItem, BattleFailedView } from "../../../../src/battle/view/panels/BattleFailedWindow.ts";
import { BattleVsView } from "../../../../src/battle/view/panels/BattleVsWindow.ts";
import { FightTips } from "../../../../src/battle/view/panels/FightTips.ts";
import { PassiveSkillItem } from "../../../../src/battle/view/panels/PassiveSkillItem.ts";
import { overgrown } from "../../../prefabs/common/sparse.ts";
import {
  box,
  button,
  closeHint,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  sprite,
} from "../../../prefabs/vocabulary/index.ts";
import { asset, component, type Part, POINT } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";

/** How high on the screen the middle of the idle battle's world lies while the treasure-box panel is hidden. */
const WORLD_MIDDLE = 787;

// The box has no height, so both canvases are centred on the line at 787. Being 560 high, they
// reach from 507 to 1067 above the bottom of the screen.
prefab("uiprefab/battle/BattleCanvesView", BattleCanvesView, (v) =>
  screen({}, [
    box({ w: 720, h: 0, bottom: WORLD_MIDDLE }, [
      v.mapCanvas("", { w: 720, h: 560 }),
      v.soliderCanvas("", { w: 720, h: 560 }),
    ]),
  ]),
);

// Defeat

const WayRow = prefab("uiprefab/BattleFailedItem", BattleFailedItem, (v) =>
  box({ w: 580, h: 118, ground: "row" }, [
    piece("plate", { w: 84, h: 84, left: 14 }),
    v.functionSprite("", { w: 62, h: 62, left: 25 }),
    v.nameLabel.rowTitle("", { left: 114, top: 18, w: 300, size: 24 }),
    v.descLabel.text("", { left: 114, top: 54, w: 310, h: 50, wrap: true, size: 18 }),
    v.gotoButton.gold(text("前往", "前往", "Go"), { size: "small", right: 16 }),
    v.recommendFlag({ left: -2, top: 4, w: 68, h: 28, ground: "tag", angle: 10 }, [
      label.small(text("推荐", "推薦", "Best"), { size: 17, outline: "#641A14" }),
    ]),
  ]),
);

// The panel is 516 high about the middle, so it ends at 258 and -258. The hero, 220 high about y
// 372, has its lower edge at 262, just above the panel, and the hint at -296 lies below it.
prefab("uiprefab/BattleFailedView", BattleFailedView, (v) =>
  screen({ behind: v.Bg_Mask.sign("dim") }, [
    sprite("battle/failed/hero", { w: 240, h: 220, y: 372 }),
    sprite("icon/gear/broadsword", { w: 110, h: 110, x: -150, y: 310, angle: 90 }),
    sprite("icon/emoji/white-flag", { w: 110, h: 110, x: 150, y: 318, angle: -14 }),
    panel({ w: 656, h: 516, title: text("挑战失败", "挑戰失敗", "Defeated") }, [
      label.strong(
        text(
          "只是躺下歇一会儿。变强了再来！",
          "只是躺下歇一會兒。變強了再來！",
          "Just a lie-down. Come back stronger!",
        ),
        {
          w: 590,
          size: 22,
        },
      ),
      overgrown(v.failedListView({ rows: WayRow, w: 608, grow: true })),
    ]),
    closeHint({ w: 250, y: -296 }),
  ]),
);

// Versus

/** The place of a figure's feet. A sequence-frame boss is drawn by the sprite itself. */
function feet(place: Part): Part {
  // Changes the part that was passed in. Its first component has to exist, because Object.assign
  // throws on undefined, and it has to be the sprite that takes the size mode.
  Object.assign(place.components[0]!, { sizeMode: "original" });
  // With the origin at the bottom centre, a picture of any height grows upward from the feet and
  // stays on the same ground.
  place.anchor = [0.5, 0];
  return place;
}

/**
 * Shared by the band's picture, the stage and both backgrounds, so a change of size reaches them
 * together.
 */
export const BAND = { w: 720, h: 340 };
/** A rider's mount still ends before the emblem. */
const HERO_SCALE = 0.76;

/**
 * Takes the flag and the two figures from the caller, because the small and the full variant have
 * their own fields for them. The flag is drawn over the figures and under the emblem.
 */
export function duel(flag: Part, own: Part, other: Part): Part {
  // The scale sits on a wrapper, which leaves the figure's own scale free. Half the band is 170
  // high, so feet at y -113 stand 57 above its lower edge.
  const side = (name: string, x: number, figure: Part): Part =>
    box({ ...POINT, name, x, y: -113, scale: HERO_SCALE }, [feet(figure)]);
  const stage = box(BAND, [
    sprite("battle/vs/band", { ...BAND, name: "Band" }),
    side("Own", -218, own),
    side("Other", 218, other),
    flag,
    sprite("battle/vs/emblem", { w: 164, h: 164, name: "Emblem" }),
  ]);
  // Added after the box is built, since the animation belongs to the stage as a whole. With a
  // default clip and `playOnLoad`, the view need not start it.
  stage.components.push(component("Animation", { defaultClip: asset("battle/anim/vs_enter"), playOnLoad: true }));
  return stage;
}

prefab("uiprefab/battle/BattleVsView", BattleVsView, (v) =>
  screen({}, [
    // Over the window of a fight between players, which has nothing to show yet.
    v.VSBackground({ ...BAND, hidden: true }, [
      piece("dim", { w: 720, h: 2400 }),
      duel(v.VsFlag(POINT), v.VS_A_Solider("", POINT), v.VS_B_Solider("", POINT)),
    ]),
    // Across the fight, which goes on showing around it.
    v.VSBackgroun_Full({ ...BAND, bottom: 690, hidden: true }, [
      duel(v.VsFlag_Full(POINT), v.VS_A_Solider_Full("", POINT), v.VS_B_Solider_Full("", POINT)),
    ]),
  ]),
);

// Small things

prefab("uiprefab/FightTips", FightTips, (v) => {
  const swords = "uiimage/item/gear_crossed-swords_steel_gold";
  // Shared by the rising and the falling emblem. The arrow is a child of the emblem, so its x of
  // 300 counts from -150 and puts it at 150, on the other side of the words.
  const emblem = { w: 64, h: 64, x: -150 };
  return box({ w: 520, h: 68, opacity: 255 }, [
    box({ w: 520, h: 68, y: 250, name: "content" }, [
      sprite("battle/tip/ribbon", { fill: true }),
      v.fightUp(emblem, [sprite(swords), sprite("icon/icon_up", { w: 48, h: 48, x: 300 })]),
      v.fightDown(emblem, [sprite(swords, { gray: true }), sprite("icon/icon_down", { w: 48, h: 48, x: 300 })]),
      row({ x: 12, y: 0, gap: 6, name: "Node@fightLayout" }, [
        label.label(text("战力", "戰力", "Power"), { size: 28, color: "gold" }),
        v.upLabel.number("", { size: 38, color: "goodBright" }),
        v.downLabel.number("", { size: 38, color: "badBright" }),
      ]),
    ]),
  ]);
});

/**
 * The count stands last so that it is drawn over the icon and the border.
 */
export const PassiveSkillItemPrefab = prefab("uiprefab/PassiveSkillItem", PassiveSkillItem, (v) =>
  button({ w: 76, h: 76 }, [
    v.borderSprite("", { fill: true }),
    v.iconSprite("", { w: 50, h: 50, y: 2 }),
    v.countLabel.number("", { size: 18, right: 6, bottom: 3 }),
  ]),
);
