/*
 * Lays out the research window, the medal that stands for one node of the tree, and the connector
 * between two nodes. The node and the window's lower panel share one medal recipe, so a node looks
 * the same in both places. Pictures are asked for by the names that the neighbouring assets enter,
 * while sizes and positions are fixed here.
 */
import { InstituteItem, InstituteLineItem } from "../../../src/features/institute/InstituteItem.ts";
import { InstituteView } from "../../../src/features/institute/InstituteWindow.ts";
import { stretching } from "../../prefabs/common/goods.ts";
import { box, label, piece, prefab, row, screen, sprite, titlePlate } from "../../prefabs/vocabulary/index.ts";
import type { Part } from "../../prefabs/vocabulary/part.ts";
import { fromLeft } from "../../prefabs/vocabulary/part.ts";
import { text } from "../../tables/rows.ts";

const picture = (name: string): string => `uiatlas/atlas_home_institute/${name}`;
const MEDAL = { w: 116, h: 116 };
const Text = { speedUp: 900003502, research: 900003503, top: 900003504 };

/**
 * Returns the layers from back to front: the plate, the progress ring, the icon, and the level on
 * its capsule. The caller builds the three parts itself, because they are fields of its own
 * prefab.
 */
function medal(progress: Part, icon: Part, level: Part): Part[] {
  // Changes the given part in place, so that the ring can be filled by degrees instead of showing
  // whole. It writes to the first component, so the part passed in must have its sprite there.
  Object.assign(progress.components[0]!, { _type: "filled", fillType: "radial", fillStart: 0.25 });
  return [sprite(picture("medal"), MEDAL), progress, icon, piece("capsuleBrass", { w: 70, h: 30, y: -54 }, [level])];
}

// The chosen glow is 148 wide against the medal's 116 and is listed before the content, so it
// shows as a halo behind the medal.
prefab("uiprefab/InstituteItem", InstituteItem, (v) =>
  box(MEDAL, [
    v.select.sprite(picture("chosen"), { w: 148, h: 148 }),
    v.content(MEDAL, [
      ...medal(
        v.progressSprite(picture("progress"), MEDAL),
        v.iconSprite("", { w: 54, h: 54 }),
        v.levelLabel.number(""),
      ),
      v.max.sprite("uiatlas/atlas_gear/star2", { w: 38, h: 38, x: -42, y: 42 }),
      v.clickBtn(MEDAL),
    ]),
    v.RedNode.badge({ right: 6, top: 6 }),
  ]),
);

/**
 * The size is that of the drawn elbow. Half of its height is 75, so y places one end at the node's
 * own level; x is half the width and 10 more.
 */
const ELBOW = { w: 80, h: 150, x: 50, y: 75 };
/**
 * The straight line is drawn lying down and turned by 90 degrees here. Its x of 67 is half of its
 * length of 134.
 */
const UPRIGHT = { w: 134, h: 16, x: 67, angle: 90 };

// Both groups hold the same two shapes with the same measures, so going from dark to light changes
// the colour and moves nothing. The boxes have no size, which makes their origin the point from
// which a line is placed.
prefab("uiprefab/InstituteLineItem", InstituteLineItem, (v) =>
  box({ w: 0, h: 0 }, [
    v.dark({ w: 0, h: 0 }, [
      fromLeft(v.darkH.sprite(picture("elbow_dark"), ELBOW)),
      fromLeft(v.darkV.sprite(picture("line_dark"), UPRIGHT)),
    ]),
    v.light({ w: 0, h: 0 }, [
      fromLeft(v.lightH.sprite(picture("elbow_light"), ELBOW)),
      fromLeft(v.lightV.sprite(picture("line_light"), UPRIGHT)),
    ]),
  ]),
);

/**
 * Shared by the inset and by the locked, open and running states, which therefore lie exactly over
 * each other. Only the open one starts visible.
 */
const LOWER = { w: 656, h: 196, bottom: 30 };
/**
 * The constant assertion keeps the alignment as the literal "left"; without it the type would
 * widen to any string.
 */
const EFFECT = { w: 470, h: 28, align: "left" } as const;

// The tree scrolls between the header and the panel and reaches 4 under the one and 16 under the
// other, so no gap shows. It must come before them in the list to be covered by them. Within it
// the lines precede the items, so connectors run behind the medals. The plain effect label and the
// layout with the next level's effect take the same place beside the name.
prefab("uiprefab/InstituteView", InstituteView, (v) =>
  screen({ dim: "dim" }, [
    sprite(picture("blueprint"), { fill: true }),
    stretching(
      v.mainScrollView({ left: 0, right: 0, top: 100, bottom: 400 }, [
        box({ w: 720, h: 3600 }, [v.lineContent({ top: 0, w: 0, h: 0 }), v.itemContent({ top: 0, w: 0, h: 0 })]),
      ]),
    ),
    box({ left: 0, right: 0, top: 0, h: 104, ground: "wood", solid: true }, [
      titlePlate(text("研究所", "研究所", "Institute"), { top: 14, left: 0, scale: 0.86 }),
      v.top.row({ right: 92, w: 260, h: 36, gap: 16, justify: "end", live: true }, []),
      v.closeBtn.close({ right: 14, top: 22 }),
    ]),
    box({ w: 720, h: 416, bottom: 0, ground: "panel", solid: true }, [
      v.item(
        { ...MEDAL, left: 40, top: 36 },
        medal(
          v.progressSprite(picture("progress"), MEDAL),
          v.iconSprite("", { w: 54, h: 54 }),
          v.levelLabel.number(""),
        ),
      ),
      v.nameLabel.heading("", { left: 180, top: 40, w: 340, h: 36 }),
      v.clock({ right: 36, top: 40, w: 150, h: 36, ground: "capsule" }, [
        sprite("icon/emoji/hourglass-not-done", { left: 6, w: 28, h: 28 }),
        v.desTimeLabel.number("", { x: 14, w: 104, h: 26 }),
      ]),
      v.desLabel.strong("", { ...EFFECT, left: 180, top: 96, size: 22 }),
      v.desLayout({ left: 180, top: 90, w: 504, h: 70 }, [
        v.afterDesLabel.strong("", { ...EFFECT, left: 0, top: 0, size: 22 }),
        piece("arrowUp", { left: 0, bottom: 4, w: 24, h: 26 }),
        v.nextDesLabel.strong("", { ...EFFECT, left: 32, bottom: 4, size: 22, color: "good" }),
      ]),
      piece("inset", LOWER),
      v.lockNode({ ...LOWER, hidden: true }, [
        sprite("uiimage/item/lock", { left: 80, w: 72, h: 72 }),
        v.lockLabel.strong("", { left: 180, w: 440, h: 150, size: 22, color: "bad", wrap: true, lines: "center" }),
      ]),
      v.unlockNode(LOWER, [
        v.sureButton({ w: 340, h: 70, ground: "buttonGold" }, [
          row({ y: 3, gap: 8, live: true }, [
            label.label(Text.research, { size: 27, outline: "#7A3C0C" }),
            sprite("uiimage/item/fossil", { w: 38, h: 38 }),
            v.sureBtnLabel.number("", { size: 27, outline: "#7A3C0C" }),
          ]),
          v.RedNode_upgrade.badge(),
        ]),
        v.maxLevel({ w: 260, h: 80 }, [
          piece("stamp", { fill: true, angle: 7 }),
          label.heading(Text.top, { angle: 7, color: "good" }),
        ]),
      ]),
      v.upgradeContent({ ...LOWER, ground: "boxNight", hidden: true }, [
        v.upgradeNameRT.night("", { left: 20, top: 12, w: 380, h: 30, size: 22 }),
        v.upgradeLvLabel.number("", { left: 20, top: 46, w: 56, h: 28, color: "gold" }),
        v.upgradePropertyLabel.night("", { left: 80, top: 46, w: 320, h: 28, color: "goodBright" }),
        v.downTimeLabel.number("", { right: 20, top: 16, w: 220, h: 54, size: 42, color: "gold" }),
        row({ top: 88, h: 100, gap: 10, align: "start" }, [
          v.familyHelpBtn.green(text("家族求助", "家族求助", "Ask family"), { w: 190 }),
          v.adBtn.adButton(),
          v.speedBtn.gold(Text.speedUp, { w: 190 }),
        ]),
      ]),
    ]),
  ]),
);
