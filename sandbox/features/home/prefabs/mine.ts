/*
 * Lays out the mine: its cells, tool buttons, main screen, the chooser for automatic digging and
 * the window for its rewards. The main screen is mostly a frame: itemContent, currItemContent and
 * optionContent start empty, and the item prefabs here are sized to fit them. ToolAd is the one
 * prefab nested in another of this set, inside the tool button, and so is declared before it.
 * Effects and warnings are built hidden at their places, for the view's code to show.
 */
import { HomeMiningCurrencyItem } from "../../../../src/features/home/mining/HomeMiningCurrencyItem.ts";
import { MiningAutoRewardsView } from "../../../../src/features/home/mining/MiningAutoRewardsWindow.ts";
import { MiningAutoView } from "../../../../src/features/home/mining/MiningAutoWindow.ts";
import { MiningItem } from "../../../../src/features/home/mining/MiningItem.ts";
import { MiningOptionItem } from "../../../../src/features/home/mining/MiningOptionItem.ts";
import { MiningView } from "../../../../src/features/home/mining/MiningWindow.ts";
import { viewOf } from "../../../../src/framework/mvc/viewOf.ts";
import { AdBtn } from "../../../../src/game/common/ads/AdButton.ts";
import { PropItemPrefab } from "../../../prefabs/common/items.ts";
import {
  box,
  button,
  closeHint,
  column,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  skeleton,
  sprite,
} from "../../../prefabs/vocabulary/index.ts";
import { component, POINT } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { buttonInk } from "../../../theme/theme.ts";
import { buffBadge, buffTip, currencySlot } from "./pieces.ts";

const ATLAS = "uiatlas/atlas_home_mining/";
/**
 * The mine's window in MiningView, 696 by 928, is exactly 6 cells wide and 8 high, so this size
 * and that one must change together.
 */
const CELL = { w: 116, h: 116 };
/**
 * Shared by the tool, the ad button that takes its place, and the height of the row that holds
 * them.
 */
const TOOL = { w: 150, h: 136 };
const AUTO = text("自动挖矿", "自動挖礦", "Auto-dig");

// Each effect is a bare skeleton with no parts to bind, so viewOf gets an empty set of fields.
// "01" makes effect/ui_eff_mining_01 from the skeleton effect/mine/01.
for (const name of ["01", "02", "03", "04"])
  prefab(`effect/ui_eff_mining_${name}`, viewOf(`ui_eff_mining_${name}`, {}), () => skeleton(`effect/mine/${name}`));

// Four slots of 168 with three gaps of 8 take 696 of the 704 in the main screen's currency row.
prefab("uiprefab/HomeMiningCurrencyItem", HomeMiningCurrencyItem, (v) => currencySlot(v, 168));

// The shade covers border, icon and health bar from the start, and the green and red marks start
// hidden over it. `click` comes last and fills the cell, so a press reaches it whatever is shown
// beneath.
prefab("uiprefab/MiningItem", MiningItem, (v) =>
  box(CELL, [
    v.borderSprite("", CELL),
    v.iconSprite("", { w: 70, h: 70, y: 2 }),
    v.bloodProgressBar.hp({ w: 84, h: 10, bottom: 14, hidden: true }),
    v.mask.sprite(`${ATLAS}shade`, CELL),
    v.greenNode.sprite(`${ATLAS}usable`, { ...CELL, hidden: true }),
    v.redNode.sprite(`${ATLAS}unusable`, { ...CELL, hidden: true }),
    v.click(CELL, []),
  ]),
);

/**
 * The whole 150 by 136 is the button and the gold plate is only a picture in it, so a press on the
 * icon or the count beside the plate works too.
 */
const ToolAd = prefab("uiprefab/MiningAdBtn", AdBtn, (v) =>
  button(TOOL, [
    piece("buttonGoldSmall", { bottom: 24, w: 146, h: 54 }),
    row({ bottom: 28, w: 140, h: 50, gap: 4, live: true }, [
      v.adIcon("icon/emoji/clapper-board", { w: 22, h: 22 }),
      v.adNameLabel.label("", { size: 17, outline: buttonInk.gold }),
      v.adTimeLab.number("", { size: 15, outline: buttonInk.gold }),
    ]),
    v.adNumLab.label("", { bottom: 0, w: 150, h: 22, size: 15 }),
    v.costIcon("", { left: 0, top: 0, w: 26, h: 26 }),
    v.costLab.number("", { left: 26, top: 0, size: 17 }),
  ]),
);

// The ad button has the same size as optionItem and starts hidden, so it can take the tool's place
// without moving its neighbours. The count and the prohibited sign are children of the icon and go
// where it goes.
prefab("uiprefab/MiningOptionItem", MiningOptionItem, (v) =>
  box(TOOL, [
    v.lackingSprite("", { top: 0, w: 64, h: 64, hidden: true }),
    v.adBtn.nested(ToolAd, { hidden: true }),
    v.optionItem(TOOL, [
      v.clickBtn({ w: 124, h: 124 }, [
        v.select.piece("glow", { w: 210, h: 190 }),
        piece("functionRing", { w: 116, h: 116 }),
        v.iconSprite("", { w: 78, h: 78 }, [
          v.countLabel.number("", { x: 26, y: -42, w: 64, h: 32, size: 27 }),
          v.forbidNode.sprite("icon/emoji/prohibited", { w: 60, h: 60, hidden: true }),
        ]),
      ]),
    ]),
  ]),
);

// The clipping box is moved by (-3, 4) and the box inside it by (3, -4), which cancel out:
// itemContent has its origin at the centre of the screen, like effectLayerNode and
// fossilEffLayerBg, so the cells and the effects share coordinates. Move the clip and the inner
// box must move back as far. The tool row holds three tools, 3 × 150 + 2 × 6 = 462 of its 470.
// blockInputNode is last so that, once shown, it covers every control before it.
prefab("uiprefab/MiningView", MiningView, (v) =>
  screen({}, [
    box({ fill: true, solid: true }),
    sprite("uiimage/homeMining/gallery", { w: 720, h: 1680 }),
    box({ x: -3, y: 4, w: 696, h: 928, clip: 0 }, [box({ ...POINT, x: 3, y: -4 }, [v.itemContent(POINT)])]),
    v.lineNode({ x: -3, y: -344, w: 696, h: 34, hidden: true }, [
      sprite(`${ATLAS}depthLine`, { w: 696, h: 8 }),
      box({ right: 4, w: 112, h: 34, ground: "capsuleWood" }, [v.deepLabel.number("", { w: 92, h: 28, size: 22 })]),
    ]),
    v.currItemContent.row({ top: 12, w: 704, h: 44, gap: 8, live: true }, []),
    v.iconClockNode({ top: 54, x: 92, w: 104, h: 28, ground: "capsule", hidden: true }, [
      sprite("icon/emoji/alarm-clock", { left: -2, w: 28, h: 28 }),
      v.timeLabel.number("", { x: 12, w: 68, h: 22, size: 17 }),
    ]),
    v.accumBg({ y: 524, x: -10, w: 480, h: 58, ground: "capsuleWood" }, [
      sprite("uiimage/item/compass", { left: 6, w: 48, h: 48 }),
      v.accumProgressBar.time({ w: 350, h: 26 }),
      row({ x: 0, y: 0, h: 26, gap: 0, live: true }, [v.accumLabel.number(""), v.accumMaxLabel.number("")]),
      v.accumEffBg({ ...POINT, x: 212 }),
      sprite("icon/emoji/wrapped-gift", { x: 212, y: 4, w: 58, h: 58 }),
      v.addLabel.number("", { w: 100, h: 32, size: 26, color: "gold", hidden: true }),
    ]),
    buffBadge(v, "uiimage/item/diya-lamp", { y: 526, right: 10 }),
    v.closeBtn({ y: -562, left: 16, w: 88, h: 88 }, [piece("exit")]),
    v.autoBtn.round("icon/emoji/gear", text("自动", "自動", "Auto"), { y: -556, right: 26 }),
    v.effectLayerNode(POINT, [
      v.rockNode.sprite("", { w: 52, h: 52, hidden: true }, [
        label.number("", { left: 50, w: 90, h: 32, size: 26, align: "left" }),
      ]),
      v.bombNode.sprite(`${ATLAS}icon_2`, { w: 260, h: 260, hidden: true }),
    ]),
    v.optionContent.row({ y: -562, w: 470, h: TOOL.h, gap: 6, live: true }, []),
    v.fossilEffLayerBg(POINT, [v.fossilNode.sprite("uiimage/item/fossil", { w: 56, h: 56, hidden: true })]),
    buffTip(v, { x: 140, y: 370 }),
    v.blockInputNode({ top: 0, bottom: 0, w: 720, solid: true, hidden: true }),
  ]),
);

// Offers two ways of digging, with the direct one checked at first. The column is made ahead of
// the screen because it still needs a component added.
prefab("uiprefab/MiningAutoView", MiningAutoView, (v) => {
  // At 500 wide these lines are 20 narrower than the toggles they explain, and they wrap within a
  // height of 50.
  const about = { w: 500, h: 50, size: 19, wrap: true } as const;
  const modes = column({ gap: 6 }, [
    v.directToggle.choice(900020140, { w: 520, checked: true }),
    label.text(
      text(
        "只管往下挖，最快到达深处。",
        "只管往下挖，最快到達深處。",
        "Digs for depth, and looks neither left nor right.",
      ),
      about,
    ),
    v.optimalToggle.choice(900020142, { w: 520 }),
    label.text(
      text(
        "先挖够得着的宝贝，再往下。",
        "先挖搆得著的寶貝，再往下。",
        "Takes every treasure within reach, then goes on.",
      ),
      about,
    ),
  ]);
  // Makes the two toggles exclude each other; without a group both could be checked at once. It
  // has to sit on the part that directly holds them.
  modes.components.push(component("ToggleGroup"));
  // Here the dimmed background is itself a button, maskBtn, so a press beside the panel reaches
  // the view. The rewards window below has a plain picture there.
  return screen({ dim: "dim", behind: v.maskBtn({}, [piece("dim", { fill: true })]) }, [
    panel({ w: 600, title: AUTO }, [
      box({ w: 540, h: 150, ground: "boxNight" }, [
        piece("glow", { w: 260, h: 150 }),
        sprite(`${ATLAS}icon_3`, { w: 112, h: 112 }),
        sprite(`${ATLAS}find_fossil`, { x: -150, y: -14, w: 72, h: 72 }),
        sprite(`${ATLAS}find_diamond`, { x: 150, y: -14, w: 72, h: 72 }),
      ]),
      modes,
      box({ w: 540, h: 100 }, [v.adBtn.adButton(), v.sureButton.gold(900010001)]),
      closeHint(),
    ]),
  ]);
});

// The list is 560 wide; less 16 at each side and four gaps of 12, that leaves 480, or 96 for each
// of the five columns.
prefab("uiprefab/miningautorewards/MiningAutoRewardsView", MiningAutoRewardsView, (v) => {
  // Both depths have the same size so that the pickaxe row stays even; the current one adds the
  // gold colour by spreading this first.
  const depth = { w: 170, h: 44, size: 34 };
  return screen({ dim: "dim", behind: v.blockBg.piece("dim"), opens: true }, [
    panel({ w: 620, title: AUTO }, [
      row({ w: 560, h: 110, ground: "boxNight", gap: 16 }, [
        v.lastDepth.number("", depth),
        sprite(`${ATLAS}icon_1`, { w: 64, h: 64 }),
        v.curDepth.number("", { ...depth, color: "gold" }),
      ]),
      v.rewardsScrollView({ w: 560, h: 136, rows: PropItemPrefab, columns: 5, gap: 12, padding: [16, 20, 16, 20] }),
    ]),
  ]);
});
