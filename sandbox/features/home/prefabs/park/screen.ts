/*
 * Lays out the two bird parks, the public one and a player's own, with the items that stand in
 * their spaces and in the list of mounts. Both scenes are drawn at full size inside a scroller,
 * and the spaces are empty bound places of the same size as the space item, spread to the left and
 * right by sideOf. In the own park the scene is put together first, then the board gets its
 * contents, and at last the screen lays the fixed controls over the scroller. Those controls are
 * outside the scene, so they stay put while it scrolls.
 */
import {
  HomeParkCommonParkView,
  PUBLIC_SPACES,
} from "../../../../../src/features/home/park/HomeParkCommonParkWindow.ts";
import { HomeParkView } from "../../../../../src/features/home/park/HomeParkWindow.ts";
import { OWN_SPACES } from "../../../../../src/features/home/park/Parks.ts";
import {
  HomeParkPlayerParkItem,
  MIRRORED_SPACES,
} from "../../../../../src/features/home/park/spaces/HomeParkPlayerParkItem.ts";
import { HomeParkSelfParkItem } from "../../../../../src/features/home/park/spaces/HomeParkSelfParkItem.ts";
import { stretching } from "../../../../prefabs/common/goods.ts";
import { box, label, piece, prefab, screen, scroll, sprite, titlePlate } from "../../../../prefabs/vocabulary/index.ts";
import { POINT } from "../../../../prefabs/vocabulary/part.ts";
import { text } from "../../../../tables/rows.ts";
import { BAR_TAB, barTab, placeBar } from "../pieces.ts";
import { drawn, mark, tip, WHOLE } from "./words.ts";

/** The ground goes on a little beyond what its things are placed in. */
const [SCENE, THINGS] = [
  { w: 720, h: 1680 },
  { w: 720, h: 1640 },
];
/**
 * Used for the item and for the places that take it, so the two stay the same size.
 */
const SPACE = { w: 290, h: 250 };
/**
 * Turns the list of mirrored spaces into a sign: 1 for the right half and -1 for the left.
 * Multiplied by 212, it places a space at x 212 or x -212.
 */
const sideOf = (spaceId: number): number => (MIRRORED_SPACES.includes(spaceId) ? 1 : -1);

// mountBg and playerBg are mere points, so their scale is what sizes the figures put into them.
// The arrow is the upward piece turned by 180 degrees, and so points down at the space.
prefab("uiprefab/HomeParkPlayerParkItem", HomeParkPlayerParkItem, (v) =>
  box(SPACE, [
    v.bgBtn(SPACE, [
      v.bgSprite("", { w: 290, h: 170, bottom: 8 }),
      // The defender stands at the tail, where his wings hide nobody's face.
      v.mountBg({ ...POINT, x: 40, bottom: 62, scale: 0.56 }),
      v.playerBg({ ...POINT, x: -76, bottom: 44, scale: 0.44 }),
      v.timeBg({ w: 140, h: 34, bottom: 0, ground: "capsule" }, [
        sprite("icon/emoji/alarm-clock", { left: -6, w: 34, h: 34 }),
        v.timeLabel.number("", { x: 12, w: 100, h: 26 }),
      ]),
      v.arrowNode.piece("arrowUp", { x: 40, top: 44, angle: 180, scale: 1.5 }),
    ]),
  ]),
);

/**
 * The height of 124 is what the list of mounts leaves: 128 less a padding of 2 above and below.
 */
const OwnMount = prefab("uiprefab/HomeParkSelfParkItem", HomeParkSelfParkItem, (v) =>
  box({ w: 118, h: 124 }, [
    v.bgBtn({ w: 118, h: 124, ground: "row" }, [
      v.mountSprite("", { w: 66, h: 66, top: 6 }),
      v.timeLabel.strong("", { w: 100, h: 22, size: 17, top: 70 }),
      v.progressBar.hp({ w: 98, bottom: 11, text: v.progressLabel.small("") }),
      v.redDotNode.badge({ right: 0, top: 0 }),
    ]),
  ]),
);

// The spaces are built from PUBLIC_SPACES, so each id in it needs a parkingSpotBg field of that
// number on the view class.
prefab("uiprefab/HomeParkCommonParkView", HomeParkCommonParkView, (v) => {
  // Counts the spaces on the same side with a lower id, so each side fills from the top whatever
  // order the list is in. The lowest id on a side gets 0 and stands at 270, the next 470, the
  // third 670.
  const lineOf = (id: number): number =>
    PUBLIC_SPACES.filter((other) => sideOf(other) === sideOf(id) && other < id).length;
  return screen({}, [
    stretching(
      scroll(WHOLE, [
        sprite("uiimage/homePark/public", SCENE, [
          box(THINGS, [
            titlePlate(v.nameLabel.title("", { w: 260, h: 46 }), { top: 226 }),
            ...PUBLIC_SPACES.map((id) =>
              v[`parkingSpotBg${id}`]({ ...SPACE, x: 212 * sideOf(id), top: 270 + 200 * lineOf(id), scale: 0.9 }),
            ),
          ]),
        ]),
      ]),
    ),
  ]);
});

// The board and the star are kept in variables because each is used a second time after it is
// made.
prefab("uiprefab/HomeParkView", HomeParkView, (v) => {
  // Unlike the public park, this goes by odd and even: ids 1 and 3 stand at 850, ids 2 and 4 at
  // 1112. Two ids on one line are kept apart by sideOf alone.
  const lineOf = (id: number): number => 850 + 262 * ((id - 1) % 2);
  const board = v.managementBtn.picture("", { w: 190, h: 150, left: 44, top: 712 });
  // Order matters: the refit button comes after its picture and lies on it, centred at 83 + 56 =
  // 139 from the right, as the picture is at 44 + 95. The lamps come before the spaces, so a
  // parked mount is drawn in front of them. Each lamp starts 70 above its space.
  const things = box(THINGS, [
    v.fenceSprite1("", { w: 190, h: 110, left: -4, top: 590 }),
    v.fenceSprite2("", { w: 190, h: 110, right: -4, top: 590, mirrored: true }),
    v.gateSprite("", { w: 380, h: 240, top: 466 }, [v.parkNameLabel.label("", { size: 28, w: 210, h: 40, top: 47 })]),
    board,
    v.mountRefitBgBtn.picture("", { w: 190, h: 150, right: 44, top: 700 }),
    v.mountRefitBtn.green(text("改装", "改裝", "Refit"), { size: "small", w: 112, right: 83, top: 796 }),
    ...OWN_SPACES.map((id) => v[`lampSprite${id}`]("", { w: 90, h: 180, x: 56 * sideOf(id), top: lineOf(id) - 70 })),
    ...OWN_SPACES.map((id) => v[`parkingSpotBg${id}`]({ ...SPACE, x: 212 * sideOf(id), top: lineOf(id) })),
  ]);
  const scene = v.contentSprite("uiimage/homePark/scene_HomeParking1", SCENE, [things]);
  // The board is already in the scene by now, so this works on the very object placed there; a
  // copy would stay empty. The label for setting the fee shows first, and the two forms that show
  // an amount start hidden.
  board.children.push(
    box.column({ top: 20, w: 152, h: 72, gap: 2, live: true }, [
      v.manageFeeSetLabel.rowTitle("", { w: 150, h: 30 }),
      v.selfManageFeeLabel.heading("", { w: 120, h: 34, color: "good", hidden: true }),
      v.manageFeeBg.row({ w: 140, h: 60, hidden: true }, [
        drawn("birdCoin", 44),
        v.manageFeeLabel.heading("", { size: 32, w: 80, h: 42, color: "bad" }),
      ]),
    ]),
  );
  // This one part goes to the toggle twice, among its children and as its mark. Two separate stars
  // would leave the toggle switching one that isn't on screen. The grey star beneath it stays, and
  // is covered when this one shows.
  const marked = drawn("star", 52, { top: 8, hidden: true });
  // A new piece for each call, as one part can't stand in two places. Mirrored, it points left for
  // folding the list away; plain, it points right for opening it.
  const arrow = (mirrored: boolean) => piece("arrowNext", { mirrored });
  // The mount list and the button that opens it start from nearly the same corner, and the list
  // begins hidden, so opening one should hide the other. midContent comes before the bar, which
  // keeps the tabs in front of whatever is put into it. The lock over the decor tab is placed two
  // tab widths from the right, since search and shop stand to its right: reorder the tabs and it
  // covers the wrong one.
  return screen({}, [
    box({ fill: true, solid: true, ground: "wood" }),
    stretching(v.mainScrollView(WHOLE, [scene])),
    v.commonParkBg({ ...WHOLE, hidden: true }),
    v.currencyLayout.row({ top: 16, right: 16, w: 300, h: 44, gap: 12, justify: "end", live: true }, []),
    v.tipsBtn.help({ left: 12, top: 10 }),
    v.myCarListBg({ left: 6, top: 72, w: 708, h: 144, ground: "boxNight", solid: true, hidden: true }, [
      v.listView({ left: 10, w: 632, h: 128, rows: OwnMount, horizontal: true, ground: "", padding: 2 }),
      v.hideCardListBtn({ right: 0, w: 62, h: 144 }, [arrow(true)]),
    ]),
    v.showCardListBtn({ left: 6, top: 76, w: 116, h: 68, ground: "boxNight" }, [
      drawn("snail", 48, { left: 12 }),
      box({ right: 4, w: 48, h: 48 }, [arrow(false)]),
    ]),
    v.buffBtn({ ...mark.place, left: 10, top: 226, hidden: true }, mark.parts("sweat-droplets", v.buffTimeLabel)),
    v.markToggle.marked(
      { w: 96, h: 96, right: 10, top: 226, hidden: true },
      [
        piece("functionRing", { top: 0, w: 72, h: 72 }),
        drawn("star", 52, { top: 8, gray: true }),
        marked,
        label.label(text("收藏", "收藏", "Favourite"), { w: 90, h: 28, bottom: 2 }),
      ],
      marked,
    ),
    v.midContent(WHOLE),
    placeBar(
      v,
      [
        v.logToggle.marked(...barTab("scroll", ["日志", "日誌", "Log"], [v.logRedDot.badge({ right: 30, top: 8 })])),
        v.adornToggle.marked(
          ...barTab("artist-palette", ["装扮", "裝扮", "Decor"], [v.adornRedDot.badge({ right: 30, top: 8 })]),
        ),
        v.searchToggle.marked(...barTab("magnifying-glass-tilted-left", ["找车位", "找車位", "Search"])),
        v.shopToggle.marked(...barTab("basket", ["商店", "商店", "Shop"])),
      ],
      [
        v.adornToggleBlockInput({ ...BAR_TAB, right: 2 * BAR_TAB.w, hidden: true }, [
          sprite("uiimage/item/lock", { w: 36, h: 36, x: 28, top: 38 }),
        ]),
      ],
    ),
    v.expTipsBg(
      ...tip(
        { x: -60, y: 330 },
        text(
          "掠夺很累人：每掠夺一次，生命、攻击和防御都会暂时下降。",
          "掠奪很累人：每掠奪一次，生命、攻擊和防禦都會暫時下降。",
          "Robbing is tiring: each rob lowers health, attack and defence for a while.",
        ),
      ),
    ),
  ]);
});
