/*
 * Lays out the window for a player's looks, its five pages, and the list of bonuses from costumes.
 * The window gives the frame, the upper tabs and an empty page. The five pages are all built by
 * one function that stacks a stage, a list with its own tabs, and the buttons; each page hands in
 * its scenery, its tabs and whatever differs on the stage. The costume page alone adds a taller
 * foot with upgrades.
 */
import { AppearanceFigure } from "../../../src/features/looks/AppearanceFigure.ts";
import { AppearanceItem } from "../../../src/features/looks/AppearanceItem.ts";
import { AppearanceView } from "../../../src/features/looks/AppearanceWindow.ts";
import { FashionPropertyItem, FashionPropertyView } from "../../../src/features/looks/FashionPropertyWindow.ts";
import type { tabFields } from "../../../src/features/looks/LooksTab.ts";
import {
  AppearanceBase,
  AppearanceJewelry,
  AppearancePersonality,
  AppearanceWeapon,
} from "../../../src/features/looks/tabs.ts";
import type { PlaceName } from "../../pictures/scenes.ts";
import { SQUARE } from "../../prefabs/common/cells.ts";
import {
  CELL,
  chosen,
  frame,
  namePlate,
  PAGE,
  page,
  rises,
  stage,
  WIDTH,
  wornTick,
} from "../../prefabs/common/showroom.ts";
import { socketed } from "../../prefabs/common/sparse.ts";
import { box, label, panel, piece, prefab, row, screen, scroll, sprite, tabs } from "../../prefabs/vocabulary/index.ts";
import { holding, type Part, square } from "../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../prefabs/vocabulary/prefab.ts";
import { text } from "../../tables/rows.ts";

/**
 * The height of the stage on each page. The window uses it too, to put the bonuses button on the
 * stage, so both follow one number.
 */
const STAGE = 440;
/** A rider with a tall hat stays below the name. */
const FEET = { w: 0, h: 0, bottom: 24, scale: 0.86 } as const;
/**
 * The height of the button row, both below an ordinary list and at the bottom of the costume's
 * foot.
 */
const BUTTONS = 72;
const ACTION = { w: 240 } as const;
/**
 * Five of these take 590 across, without the gaps between them.
 */
const TAB = { w: 118 } as const;
const LIST_TAB = { w: 150 } as const;
/**
 * The first tab over a list starts checked; the others use the plain measures.
 */
const FIRST = { ...LIST_TAB, checked: true } as const;

/**
 * Shared by the ordinary buttons and the costume's own, so that both pairs read alike.
 */
const [wear, inUse] = [text("穿戴", "穿戴", "Wear"), text("使用中", "使用中", "In use")];

// The page's frame is listed before the bonuses button, so whatever is put into it stays beneath
// the button. With the stage at 440, the button's top is at 376, in the stage's lower left corner.
prefab("uiprefab/AppearanceView", AppearanceView, (v) =>
  screen({ behind: sprite("scene/forest") }, [
    piece("dim", { w: 990, h: 1760, opacity: 140 }),
    holding(
      frame(
        text("形象", "形象", "Looks"),
        [
          holding(
            v.appearanceToggle.tab(text("形象", "形象", "Hero"), { ...TAB, checked: true }),
            v.appearanceBtn_redDot.badge(),
          ),
          v.weaponToggle.tab(text("武器", "武器", "Arms"), TAB),
          v.jewelryToggle.tab(text("饰品", "飾品", "Finery"), TAB),
          v.baseToggle.tab(text("底座", "底座", "Gear"), TAB),
          holding(v.personalityToggle.tab(text("个性", "個性", "Chat"), TAB), v.personalityBtn_redDot.badge()),
        ],
        box(PAGE, [
          v.frame(PAGE),
          v.propertiesBtn.wood(text("属性", "屬性", "Bonuses"), { size: "small", w: 130, left: 12, top: STAGE - 64 }),
        ]),
      ),
      v.closeBtn.close(),
    ),
  ]),
);

/**
 * One cell for every list, kept in a constant because the page builder passes it to each of them.
 * The marks follow the content and so lie over the icon.
 */
const Cell = prefab("uiprefab/AppearanceItem", AppearanceItem, (v) =>
  box(CELL, [
    box(square(96), [
      v.content(square(96), [v.qualityBorderSprite(SQUARE, square(96)), v.iconSprite("", square(72, { y: 2 }))]),
      v.select(...chosen()),
      v.lock(square(34, { right: 2, bottom: 4 }), [sprite("icon/emoji/locked", square(34))]),
      v.equipped.piece("tick", wornTick),
      v.redDot.badge(),
    ]),
  ]),
);

/**
 * What a page brings of its own. The toggles and stage parts arrive already built, because the
 * shared builder knows only the fields that all pages have in common.
 */
interface Tab {
  readonly place: PlaceName;
  readonly toggles: Part[];
  /** Without it the stage holds the hero. */
  readonly onStage?: Part[];
  /** The height below the list, and what stands there besides the buttons. */
  readonly foot?: readonly [h: number, part: Part];
}

/** Lies under a costume's bonus, and shows where there is none. */
const forLooksAlone = (): Part =>
  box({ w: WIDTH - 8, h: 74, top: 4, ground: "inset" }, [
    sprite("icon/emoji/mirror", square(52, { left: 16 })),
    label.text(
      text(
        "穿什么只管好看，战力不受影响。",
        "穿什麼只管好看，戰力不受影響。",
        "Wear what you like: your power stays the same.",
      ),
      { left: 80, w: 510, h: 30 },
    ),
  ]);

/**
 * Builds a page from top to bottom. The default stage is made only if a page brings none, so
 * v.frame is called once for each page.
 */
function tab(v: Builders<typeof tabFields>, { place, toggles, onStage = [v.frame(FEET)], foot }: Tab): Part {
  // A page without a foot of its own needs room for the buttons alone.
  const h = foot?.[0] ?? BUTTONS;
  // The list takes what the others leave. Of the 80, 60 go to the tabs above it and 20 stay free,
  // since the three boxes add up to the page's height less 20. A foot of 170 instead of 72 makes
  // the list 98 shorter, nearly one row of 112, which is why two rows of sockets are asked for and
  // not three.
  const listHeight = PAGE.h - STAGE - h - 80;
  // The wear button is the only one in the foot that starts visible; the rest are hidden in the
  // same row. A page's own foot is added last, so it covers both the note and these buttons.
  return page([
    stage(place, STAGE, [...onStage, namePlate(v.nameLabel)]),
    box({ w: WIDTH, h: listHeight + 60 }, [
      socketed(
        v.listView({
          w: WIDTH,
          h: listHeight,
          bottom: 0,
          rows: Cell,
          columns: 5,
          gap: 6,
          gapY: 0,
          padding: [16, 8, 16, 8],
        }),
        { first: [72, 67], step: [118, 112], columns: 5, rows: foot ? 2 : 3 },
      ),
      tabs(toggles, { w: WIDTH, top: 0 }),
    ]),
    box({ w: WIDTH, h }, [
      box({ w: WIDTH, h: BUTTONS, bottom: 0 }, [
        v.wearButton.gold(wear, ACTION),
        v.unWearButton.wood(text("卸下", "卸下", "Take off"), { ...ACTION, hidden: true }),
        v.wearedButton.grey(inUse, { ...ACTION, hidden: true }),
        holding(
          v.unLockTipLabel.heading("", { x: 90, w: 240, h: 36, align: "left", hidden: true }),
          sprite("uiimage/item/lock", square(44, { left: -54 })),
        ),
      ]),
      ...(foot ? [forLooksAlone()] : []),
      ...(foot ? [foot[1]] : []),
    ]),
  ]);
}

/**
 * The bonus takes 84 and the buttons 72, which leaves 14 between them.
 */
const FASHION_INFO = 170;

/**
 * The bonus plate runs from 0 to 84 and hides the note, which lies from 4 to 78. Its buttons stand
 * at the bottom, at the height of the ordinary ones, so this part has to be hidden as a whole for
 * those to be seen. The maximum stamp takes the place of the price, and the unlock group that of
 * the whole button row; both start hidden.
 */
const fashionInfo = (v: Builders<typeof AppearanceFigure.fields>): Part =>
  v.fashionInfoContent({ w: WIDTH, h: FASHION_INFO }, [
    v.propertyBg({ w: WIDTH, h: 84, top: 0, ground: "row" }, [
      v.attrNameLabel.strong("", { left: 18, w: 190, h: 30 }),
      v.curValue.rowTitle("", { left: 212, w: 80, h: 30 }),
      holding(v.nextValue.rowTitle("", { left: 338, w: 80, h: 30, color: "good" }), rises({ left: -42 })),
      v.fashionItemNode({ right: 12, w: 176, h: 68 }, [
        box({ right: 0, w: 130, h: 38, ground: "capsuleWood" }, [
          v.countLabel.number("", { x: 10, size: 22, w: 92, h: 30, align: "center" }),
        ]),
        box(square(66, { left: 0 }), [v.frameSprite(SQUARE, square(66)), v.iconSprite("", square(50))]),
      ]),
      v.maxGrade({ right: 12, w: 176, h: 52, hidden: true }, [
        piece("stamp", { w: 176, h: 52, angle: 4 }),
        label.rowTitle(text("已满级", "已滿級", "Max level"), {
          angle: 4,
          color: "good",
          w: 150,
          h: 30,
          align: "center",
        }),
      ]),
    ]),
    row({ w: WIDTH, h: BUTTONS, bottom: 0, gap: 24, live: true }, [
      v.upgradeBtn.green(text("升级", "升級", "Upgrade"), ACTION),
      v.fasionWearBtn.gold(wear, ACTION),
      v.fashionWearedBtn.grey(inUse, { ...ACTION, hidden: true }),
      v.unlockBtnBg({ w: WIDTH, h: BUTTONS, hidden: true }, [
        v.getawayLabel.text("", { left: 12, w: 164, h: 30 }),
        holding(v.unlockBtn.gold(text("解锁", "解鎖", "Unlock"), ACTION), v.unlockBtn_redDot.badge()),
      ]),
    ]),
  ]);

// Alone in bringing a foot, and so in having the shorter list. The foundation is listed after the
// hero and is drawn at full scale, 46 higher than the hero's feet.
prefab("uiprefab/AppearanceFigure", AppearanceFigure, (v) =>
  tab(v, {
    place: "meadow",
    onStage: [v.frame(FEET), v.foundationSpine({ ...FEET, bottom: 70, scale: 1 })],
    toggles: [
      holding(v.fashionToggle.tab(text("时装", "時裝", "Costume"), FIRST), v.fashionBtn_redDot.badge()),
      v.factionToggle.tab(text("职业", "職業", "Class"), LIST_TAB),
      v.mountToggle.tab(text("坐骑", "坐騎", "Mount"), LIST_TAB),
    ],
    foot: [FASHION_INFO, fashionInfo(v)],
  }),
);

// Brings no stage of its own, so the hero stands here by default.
prefab("uiprefab/AppearanceWeapon", AppearanceWeapon, (v) =>
  tab(v, {
    place: "pass",
    toggles: [
      v.weaponToggle.tab(text("武器", "武器", "Weapon"), FIRST),
      v.artifactToggle.tab(text("神器", "神器", "Artifact"), LIST_TAB),
    ],
  }),
);

prefab("uiprefab/AppearanceJewelry", AppearanceJewelry, (v) =>
  tab(v, {
    place: "dusk",
    toggles: [
      v.headToggle.tab(text("头饰", "頭飾", "Head"), FIRST),
      v.faceToggle.tab(text("面饰", "面飾", "Face"), LIST_TAB),
    ],
  }),
);

prefab("uiprefab/AppearanceBase", AppearanceBase, (v) => {
  // A single point for the net and the ball, so that the two stay centred on each other.
  const middle = { w: 0, h: 0, y: -26 };
  // Back to front: a darkened ground, the net, and the ball upon it.
  const net = [piece("boxNight", { fill: true, opacity: 130 }), v.spineNet(middle), v.spineBall(middle)];
  // The net's group is as large as the stage and comes after the hero, so it covers him when
  // shown. It starts hidden, in keeping with the first tab.
  return tab(v, {
    place: "forest",
    onStage: [v.frame(FEET), v.magicNetContent({ w: WIDTH, h: STAGE, hidden: true }, net)],
    toggles: [
      v.baseToggle.tab(text("坐骑", "坐騎", "Mount"), FIRST),
      v.magicNetToggle.tab(text("魔网", "魔網", "Net"), LIST_TAB),
      v.backToggle.tab(text("羽翼", "羽翼", "Wings"), LIST_TAB),
    ],
  });
});

// A picture of 220 over a glow of 380 takes the hero's place, since ribbons, frames and bubbles
// are not worn on the body.
prefab("uiprefab/AppearancePersonality", AppearancePersonality, (v) =>
  tab(v, {
    place: "cave",
    onStage: [v.frame(square(220, { y: -16 }), [piece("glow", square(380)), v.iconSprite("", square(220))])],
    toggles: [
      v.titleToggle.tab(text("称号", "稱號", "Ribbon"), FIRST),
      holding(v.avatarToggle.tab(text("头像框", "頭像框", "Frame"), LIST_TAB), v.avatarBtn_redDot.badge()),
      v.bubbleToggle.tab(text("气泡", "氣泡", "Bubble"), LIST_TAB),
    ],
  }),
);

// The name ends at 302 and the number begins at 318, so long texts in the two do not meet.
prefab("uiprefab/FashionPropertyItem", FashionPropertyItem, (v) =>
  box({ w: 460, h: 64, ground: "row" }, [
    v.nameLabel.strong("", { left: 22, w: 280, h: 30 }),
    v.numLabel.rowTitle("", { right: 22, w: 120, h: 30, color: "good", align: "right" }),
  ]),
);

// The list is 484 wide with a padding of 12, which leaves exactly the 460 of a row. Its inner
// height of 214 holds three rows of 64 with gaps of 8, 208 in all; more have to be scrolled to.
prefab("uiprefab/fashionproperty/FashionPropertyView", FashionPropertyView, (v) =>
  panel({ w: 540, title: text("时装属性", "時裝屬性", "Costumes") }, [
    label.caption(
      text("已解锁的时装，不穿也生效。", "已解鎖的時裝，不穿也生效。", "Every unlocked costume counts, worn or not."),
      { w: 480, h: 28, align: "center" },
    ),
    scroll({ w: 484, h: 238, ground: "list", padding: 12 }, [
      v.basePropLayout.column({ w: 460, gap: 8, live: true, justify: "start" }, []),
    ]),
  ]),
);
