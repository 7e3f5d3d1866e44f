/*
 * Builds the farm screen from smaller prefabs: a building used three times and a plot of land used
 * six times, each nested under its own field of the farm's view. It also registers the farm's
 * effects, whose names partly follow from the crop table. The bar, its tabs, the buff badge and
 * the tips come from the shared pieces. Parts for one's own farm and for a visit lie in the same
 * tree, with several of them hidden at first.
 */
import { HomeFarmBuilding } from "../../../../src/features/home/farm/HomeFarmBuilding.ts";
import { HomeFarmCurrencyItem } from "../../../../src/features/home/farm/HomeFarmCurrencyItem.ts";
import { HomeFarmLandItem } from "../../../../src/features/home/farm/HomeFarmLandItem.ts";
import { HomeFarmView } from "../../../../src/features/home/farm/HomeFarmWindow.ts";
import { viewOf } from "../../../../src/framework/mvc/viewOf.ts";
import { box, label, piece, prefab, screen, skeleton, sprite } from "../../../prefabs/vocabulary/index.ts";
import { POINT } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { CROPS } from "../rows/farm.ts";
import { BAR, barTab, buffBadge, buffTip, currencySlot, placeBar, tipAt } from "./pieces.ts";

/**
 * The plot, its button and the fallow cover share this size, so the cover hides the soil exactly.
 */
const SOIL = { w: 280, h: 150 };
/**
 * Stretches from top to bottom, so what lies inside is placed as on the screen itself.
 */
const OVER_ALL = { top: 0, bottom: 0, w: 720 };

/**
 * Crops count from 1 in these names: the first gives 02_1, 03_1 and 06_1. A new row in CROPS
 * therefore calls for three more skeletons.
 */
const byCrop = ["02", "03", "06"].flatMap((kind) => CROPS.map((_, index) => `${kind}_${index + 1}`));
// Every name is used for the prefab, its view and its skeleton, so the three must stay alike. The
// views bind no fields.
for (const name of ["01", "04", "05", "07", "08", "09", "10", "11", ...byCrop]) {
  prefab(`effect/ui_eff_HomeFarm_${name}`, viewOf(`ui_eff_HomeFarm_${name}`, {}), () =>
    skeleton(`effect/farm/${name}`),
  );
}

prefab("uiprefab/HomeFarmCurrencyItem", HomeFarmCurrencyItem, (v) => currencySlot(v));

/**
 * The level's capsule ends at 46 from the middle and the arrow sits at 62, so the arrow stands
 * beside it when shown. Both effect nodes lie outside the button and above it.
 */
const Building = prefab("uiprefab/HomeFarmBuilding", HomeFarmBuilding, (v) =>
  box({ w: 200, h: 216 }, [
    v.buildBtn({ fill: true }, [
      v.buildSprite("", { top: 0, w: 200, h: 200 }),
      box({ bottom: 0, w: 92, h: 32, ground: "capsule" }, [v.buildLevelLabel.number("", { w: 76, h: 26 })]),
      v.buildArrow.piece("arrowUp", { x: 62, bottom: 0, hidden: true }),
    ]),
    v.buildingEffBg({ ...POINT, x: -56, y: 56 }),
    v.buildCompleteEffBg(POINT),
  ]),
);

/**
 * The bar is made before the tree because one of its children must be renamed first. The crop,
 * lock, bubble, harvest and progress parts overlap on the same soil, in the order in which they
 * cover one another.
 */
const Land = prefab("uiprefab/HomeFarmLandItem", HomeFarmLandItem, (v) => {
  const bar = v.progressBar.experience({
    y: -14,
    w: 170,
    text: v.progressLabel.number("", { size: 16, w: 100, h: 20 }),
  });
  // The bar's own fill is the sprite that the land recolours.
  const bound = v.barSprite("");
  // The bound part is made just for its name and is not placed in the tree. This relies on the
  // fill being the bar's first child: with another order the wrong sprite would be recoloured, and
  // with no children this line throws.
  bar.children[0]!.name = bound.name;
  return box(SOIL, [
    v.bgBtn(SOIL, [
      sprite("uiimage/homeFarm/land", SOIL),
      v.cropsSprite("", { y: 22, w: 260, h: 140 }),
      v.lockNode(SOIL, [sprite("uiimage/homeFarm/fallow", SOIL), sprite("uiimage/item/lock", { y: 8, w: 60, h: 60 })]),
      v.qipaoBg.sprite("uiimage/homeFarm/bubble", { y: 52, w: 92, h: 100 }, [
        v.operateSprite("", { y: 6, w: 58, h: 58 }),
      ]),
      v.qipaoReceiveBg({ y: 26, w: 150, h: 120 }, [
        piece("glow", { w: 190, h: 150 }),
        sprite("icon/emoji/leafy-green", { y: 26, w: 64, h: 64 }),
        sprite("icon/emoji/basket", { y: 4, w: 92, h: 92 }),
        v.receiveCountLabel.number("", { bottom: -6, w: 130, h: 34, size: 28 }),
      ]),
      v.progressBg({ y: -46, w: 220, h: 56 }, [
        bar,
        v.clockEffBg({ ...POINT, x: -100, y: -10 }),
        v.descLabel.label("", { x: -12, y: 12, w: 70, h: 26, size: 20 }),
        ...([1, 2, 3] as const).map((dot) =>
          v[`point${dot}`]("uiimage/homeFarm/dot", { x: 18 + dot * 13, y: 7, w: 11, h: 11 }),
        ),
      ]),
    ]),
    v.sproutEffNode({ ...POINT, y: 20 }),
    v.matureEffNode({ ...POINT, y: 20 }),
    v.reapEffBg({ ...POINT, x: 70, y: 50 }),
    v.vegetealNode({ x: 74, y: 10, w: 136, h: 150, hidden: true }, [
      v.vegetealEffBg({ ...POINT, y: 34 }),
      v.vegetealProgressBar.hp({ y: -30, w: 124, text: v.vegetealTimeLabel.number("", { size: 16, w: 100, h: 20 }) }),
    ]),
  ]);
});

/**
 * The first word, with Toggle added, must be a field of the farm's view. The const keeps the words
 * literal, so that the type checker can match them.
 */
const tabs = [
  ["log", "scroll", ["日志", "日誌", "Log"]],
  ["friend", "teacup-without-handle", ["好友", "好友", "Friends"]],
  ["steal", "raccoon", ["偷菜", "偷菜", "Steal"]],
  ["shop", "basket", ["商店", "商店", "Shop"]],
] as const;

prefab("uiprefab/HomeFarmView", HomeFarmView, (v) => {
  // The toggles keep the order of the table. barTab returns the arguments for marked, hence the
  // spread.
  const toggles = tabs.map(([name, picture, words]) => v[`${name}Toggle`].marked(...barTab(picture, words)));
  // One shape for both text tips, so that they look alike.
  const tip = { w: 350, h: 60, wrap: true, lines: "center" } as const;
  // Odd plots go left and even ones right, a row lower after every two: plot 1 is at -186, 20 and
  // plot 6 at 186, -352. Steps of 186 leave 36 between plots 150 high. The title of another's farm
  // overlaps the level bar and starts hidden. The strip for stealing is lifted by BAR to clear the
  // bottom bar. The tips come last, so they cover everything, the bar included.
  return screen({}, [
    box({ fill: true, solid: true }),
    v.farmBg("", { w: 720, h: 1680 }),
    v.scarecrowBtn.nested(Building, { x: -232, y: 290 }),
    v.harvesterBtn.nested(Building, { y: 290 }),
    v.greenhouseBtn.nested(Building, { x: 232, y: 290 }),
    ...([1, 2, 3, 4, 5, 6] as const).map((id) =>
      v[`farmland${id}`].nested(Land, { x: id % 2 ? -186 : 186, y: 20 - 186 * Math.floor((id - 1) / 2) }),
    ),
    v.currencyLayout.row({ top: 14, w: 712, h: 44, gap: 6, justify: "end", live: true }, []),
    v.iconClockNode({ top: 60, x: 66, w: 100, h: 28, ground: "capsule" }, [
      sprite("icon/emoji/alarm-clock", { left: -2, w: 28, h: 28 }),
      v.timeLabel.number("", { x: 12, w: 64, h: 22, size: 17 }),
    ]),
    v.levelBg({ top: 96, left: 8, w: 360, h: 56, ground: "capsuleWood" }, [
      v.levelLabel.number("", { left: 16, w: 72, h: 32, size: 26, color: "gold" }),
      v.levelProgress.experience({
        left: 94,
        w: 204,
        h: 26,
        text: v.progressLabel.number("", { w: 180, h: 24, size: 18 }),
      }),
      v.progressEffBg({ ...POINT, x: 16 }),
      v.tipsBtn.help({ right: 2 }),
    ]),
    v.otherFarmTitle({ top: 92, w: 440, h: 60, ground: "capsuleWood", hidden: true }, [
      v.nameLabel.label("", { w: 390, h: 38, size: 28 }),
    ]),
    v.buildCountBtn({ top: 98, left: 384, w: 130, h: 52, ground: "capsuleWood" }, [
      sprite("uiimage/item/wood", { left: 6, w: 42, h: 42 }),
      v.buildCountLabel.number("", { x: 18, w: 70, h: 28, size: 22 }),
    ]),
    buffBadge(v, "uiimage/item/four-leaf-clover", { top: 72, right: 10 }),
    v.vegetealTimeBg({ bottom: BAR + 14, w: 400, h: 48, ground: "capsule", hidden: true }, [
      sprite("icon/emoji/raccoon", { left: 2, w: 48, h: 48 }),
      label.label(text("偷取中", "偷取中", "Stealing"), { left: 56, w: 90, h: 28, size: 20 }),
      v.vegetealProgressBar.time({
        right: 14,
        w: 232,
        h: 26,
        text: v.vegetealTimeLabel.number("", { w: 120, h: 24, size: 18 }),
      }),
    ]),
    v.effectNode({ ...POINT, y: 100 }, [v.cropNode.sprite("uiimage/item/leafy-green", { w: 64, h: 64, hidden: true })]),
    v.midContent(OVER_ALL),
    placeBar(v, toggles),
    v.expTipsBg({ ...OVER_ALL, hidden: true }, tipAt({ x: -140, y: 420 }, [v.expTipsLabel.night("", tip)])),
    v.buildTipsBg(
      { ...OVER_ALL, hidden: true },
      tipAt({ x: 90, y: 420 }, [
        label.night(
          text(
            "建筑点用来升级建筑，农场升级时获得。",
            "建築點用來升級建築，農場升級時獲得。",
            "Building points upgrade buildings. Each farm level brings some.",
          ),
          tip,
        ),
      ]),
    ),
    buffTip(v, { x: 140, y: 370 }),
  ]);
});
