/*
 * Builds the mount windows: the frame with four tabs, a page for forging, empowering, rare mounts
 * and refitting, the reward after empowering, and the preview. Pages are columns that begin with a
 * stage on which the mount stands, followed by rows of figures and buttons. Forging and rare
 * mounts lean on the layouts shared with other gear, while empowering and refitting are laid out
 * here. Cells are built before the pages whose lists use them.
 */
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { MountEmpowerRewardView, MountEmpowerView } from "../../../../src/features/gear/mount/MountEmpowerWindow.ts";
import { MountPreview } from "../../../../src/features/gear/mount/MountPreviewWindow.ts";
import { MountRefitItem, MountRefitView, refitLines } from "../../../../src/features/gear/mount/MountRefitWindow.ts";
import { MountSeniorItem, MountSeniorView } from "../../../../src/features/gear/mount/MountSeniorWindow.ts";
import { MountSmithView } from "../../../../src/features/gear/mount/MountSmithWindow.ts";
import { MountView } from "../../../../src/features/gear/mount/MountWindow.ts";
import { SQUARE } from "../../../prefabs/common/cells.ts";
import { PropItemPrefab } from "../../../prefabs/common/items.ts";
import {
  browseArrow,
  CELL,
  chosen,
  FEET,
  frame,
  namePlate,
  ON_STAGE,
  PAGE,
  pageWindow,
  rises,
  stage,
  starRow,
  WIDTH,
  wornTick,
} from "../../../prefabs/common/showroom.ts";
import { box, label, panel, piece, prefab, row, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import { holding, square } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { ENERGY_BERRY, HORSESHOE } from "../rows/mount.ts";
import { BOTTOM, COST, costAbove, levelBlock, pictureOf, SPEND, TAB } from "./pieces.ts";
import { CELL_LIST, FRAGMENT_COUNT, FRAGMENT_ICON, preview, seniorCell, seniorParts } from "./senior.ts";
import { SMITH_STAGE, smithy, stock } from "./smith.ts";

/**
 * Shared by several places, so that they cannot drift apart: EMPOWER and REFIT name both a tab and
 * the button on its page, RIDE and DISMOUNT serve the forge and the rare mounts.
 */
const RIDE = text("骑乘", "騎乘", "Ride");
const DISMOUNT = text("下来", "下來", "Get off");
const EMPOWER = text("赋能", "賦能", "Empower");
const REFIT = text("改装", "改裝", "Refit");

// Four tabs of 148 take 592 of the width. The first three carry a red dot, the refit tab has none.
prefab("uiprefab/MountView", MountView, (v) =>
  frame(
    text("坐骑", "坐騎", "Mounts"),
    [
      holding(v.smithToggle.tab(text("锻造", "鍛造", "Forge"), { ...TAB, checked: true }), v.RedNode_tab1.badge()),
      holding(v.empowerToggle.tab(EMPOWER, TAB), v.RedNode_tab2.badge()),
      holding(v.seniorToggle.tab(text("高级", "高級", "Rare"), TAB), v.RedNode_tab3.badge()),
      v.modifiedToggle.tab(REFIT, TAB),
    ],
    v.content(PAGE),
  ),
);

// The buttons to ride and to get off stand on the same spot, so only one of them may show at a
// time.
prefab("uiprefab/MountSmithView", MountSmithView, (v) =>
  pageWindow([
    stage("meadow", SMITH_STAGE, [
      v.spineContent(FEET),
      namePlate(v.nameLabel),
      v.starLayout.row(...starRow(10)),
      v.leftBtn(...browseArrow("left")),
      v.rightBtn(...browseArrow("right")),
      v.rideBtn.gold(RIDE, ON_STAGE),
      v.cancelRideBtn.wood(DISMOUNT, ON_STAGE),
    ]),
    ...smithy(v, HORSESHOE),
  ]),
);

prefab("uiprefab/MountEmpowerView", MountEmpowerView, (v) => {
  // The field names are put together from n: 1 gives attr1DesLabel and attr1LvLabel. The narrow
  // type of n lets the compiler check that the view has them; a plain number would lose that.
  const field = (n: 1 | 2 | 3, emoji: string) =>
    box({ w: WIDTH, h: 84, ground: "row" }, [
      piece("functionRing", { left: 16 }, [sprite(`icon/emoji/${emoji}`, square(36))]),
      v[`attr${n}DesLabel`].rowTitle("", { left: 92, w: 350, h: 32 }),
      box({ right: 16, w: 140, h: 40, ground: "boxMoss" }, [v[`attr${n}LvLabel`].label("", { w: 120, h: 28 })]),
    ]);
  // The glow is listed before the mount, to shine from behind it. Both buttons below spend the
  // same berry, and the "1" above them is a first value in a label that the view owns.
  return pageWindow([
    stage("dusk", SMITH_STAGE, [piece("glow", square(420, { y: -30 })), v.spineContent(FEET), namePlate(v.levelLabel)]),
    field(1, "sparkles"),
    field(2, "owl"),
    field(3, "crown"),
    box({ w: WIDTH, h: 64, ground: "inset" }, [
      label.rowTitle(text("成功率", "成功率", "Chance"), { left: 20 }),
      v.probabilityLabel.heading("", { left: 112, w: 110, h: 34, color: "good" }),
      label.caption(text("每次失败都会提高成功率", "每次失敗都會提高成功率", "Every failure raises it"), { right: 20 }),
    ]),
    row(BOTTOM, [
      stock(v.CurrencyItem),
      costAbove(ENERGY_BERRY, v.empowerNeedLabel.strong("1", COST), v.empowerBtn.green(EMPOWER, SPEND)),
      costAbove(
        ENERGY_BERRY,
        v.empowerOneKeyNeedLabel.strong("1", COST),
        holding(v.empowerOneKeyBtn.gold(text("一键赋能", "一鍵賦能", "Keep trying"), SPEND), v.RedNode.badge()),
      ),
    ]),
  ]);
});

prefab("uiprefab/MountEmpowerRewardView", MountEmpowerRewardView, (v) => {
  // Kept in a variable, because its components are changed below before it goes on the screen.
  const board = panel({ w: 600, title: text("赋能成功", "賦能成功", "Empowered") }, [
    box({ w: 540, h: 130 }, [piece("glow", square(190)), sprite(pictureOf(ENERGY_BERRY), square(104))]),
    box({ w: 540, h: 72, ground: "inset" }, [
      v.titleLabel.rowTitle("", { left: 20, w: 230, h: 32 }),
      v.beforeLabel.heading("", { right: 180, w: 100, h: 34 }),
      rises({ right: 134 }),
      v.afterLabel.heading("", { right: 16, w: 100, h: 34, color: "good", align: "left" }),
    ]),
  ]);
  // A tap anywhere closes it, also on the board.
  board.components = board.components.filter(({ type }) => type !== "BlockInputEvents");
  // The backdrop lies behind, then the rays, then the board. With its input block gone, the board
  // lets a tap through to blockBg.
  return screen({ dim: "dimReward", behind: v.blockBg({ ground: "dimReward" }) }, [
    sprite("ui/rays", square(1100, { opacity: 110 })),
    board,
  ]);
});

/**
 * The marks that differ from other gear are passed in: the tick for the mount in use sits on the
 * field fitted, where the magic net has fitting.
 */
const SeniorCell = prefab("uiprefab/MountSeniorItem", MountSeniorItem, (v) =>
  seniorCell(v, [v.fitted.piece("tick", wornTick), v.RedNode_unlock.badge(), v.RedNode_upgrade.badge()]),
);

// The shared layout places the parts, and this page supplies the mount, its two buttons and the
// fragment fields. The dots for unlocking and for stars are separate fields, so that they can
// light up independently.
prefab("uiprefab/MountSeniorView", MountSeniorView, (v) =>
  pageWindow(
    seniorParts(v, {
      place: "forest",
      onStage: [v.spineContent(FEET), v.rideBtn.gold(RIDE, ON_STAGE), v.cancelRideBtn.wood(DISMOUNT, ON_STAGE)],
      cell: SeniorCell,
      fragmentIcon: v.iconSprite("", FRAGMENT_ICON),
      fragmentCount: v.countLabel("", FRAGMENT_COUNT),
      unlockDot: v.RedNode_unlock.badge(),
      starDot: v.RedNode_upgrade.badge(),
      labelled: "unlock",
    }),
  ),
);

// The bottom comes after the spread, so that it replaces the one in FEET. The preview button is
// built but hidden: the view's field has its node, and the player sees no button.
prefab("uiprefab/MountPreview", MountPreview, (v) =>
  preview(v, "meadow", [v.spineContent({ ...FEET, bottom: 60 }), v.previewBtn(square(56, { hidden: true }))]),
);

/**
 * The whole cell is the button. An icon of 72 in a border of 96 leaves 12 around it, and the mark
 * of the chosen cell comes last, so that it lies on top.
 */
const RefitCell = prefab("uiprefab/MountRefitItem", MountRefitItem, (v) =>
  box(CELL, [
    v.clickBtn(square(96), [
      v.qualityBorderSprite(SQUARE, square(96)),
      v.iconSprite("", square(72, { y: 2 })),
      v.select(...chosen()),
    ]),
  ]),
);

prefab("uiprefab/MountRefitView", MountRefitView, (v) =>
  pageWindow([
    stage("workshop", 388, [
      v.spineContent({ ...FEET, bottom: 62 }),
      namePlate(v.nameLabel),
      v.leftBtn(...browseArrow("left")),
      v.rightBtn(...browseArrow("right")),
    ]),
    v.mountListView({ ...CELL_LIST, rows: RefitCell }),
    box({ w: WIDTH, h: 122, ground: "row" }, [
      label.caption(text("停车收益", "停車收益", "In the car park"), { left: 18, top: 12 }),
      sprite(pictureOf(Id.BIRD_COIN), square(34, { left: 18, top: 42 })),
      v.coinSpeedLabel.heading("", { left: 60, top: 42, w: 180, h: 34 }),
      v.parkTime.text("", { left: 18, top: 82, w: 250, h: 28 }),
      v.rewardListView({ right: 14, w: 312, h: 104, rows: PropItemPrefab, horizontal: true, ground: "", padding: 4 }),
    ]),
    levelBlock(v, refitLines(v), 176),
    box({ w: WIDTH, h: 76 }, [
      v.progressBar.experience({ left: 0, w: 390, h: 26, text: v.progressLabel.number("", { size: 19 }) }),
      v.addBtn.green(REFIT, { right: 0, w: 210, icon: "uiimage/item/blue-book" }),
    ]),
  ]),
);
