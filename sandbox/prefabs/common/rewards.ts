/*
 * Registers the full window that celebrates rewards, a smaller panel that lists them, and the
 * heading for panels of winnings. Lists that change their height at run time go through `fitted`,
 * which ties their children to the list's edges. For the full window `board` adds a shadow, a
 * panel and a closing hint to the list itself, so that they follow its size and vanish when the
 * list is hidden.
 */
import { CommonRewardView } from "../../../src/game/common/CommonReward.ts";
import { FrameCompTitleItem } from "../../../src/game/common/FrameCompTitleItem.ts";
import { RewardsView } from "../../../src/game/common/Rewards.ts";
import { text } from "../../tables/rows.ts";
import { buttonInk } from "../../theme/theme.ts";
import {
  box,
  closeHint,
  label,
  panel,
  piece,
  prefab,
  screen,
  skeleton,
  sprite,
  titlePlate,
} from "../vocabulary/index.ts";
import { asset, component, type Part, type Place } from "../vocabulary/part.ts";
import { PropItemPrefab } from "./items.ts";

const REWARDS = text("恭喜获得", "恭喜獲得", "Rewards");

const items = { rows: PropItemPrefab, gap: 24, ground: "" } as const;

/** Keeps its place at edges that move at run time. */
function held(part: Part): Part {
  // Only the edges named in the part's place get a distance; the others are passed on as
  // undefined.
  const { left, right, top, bottom } = part.place;
  part.components.push(component("Widget", { left, right, top, bottom }));
  return part;
}

/** A list that the game makes as high as its rows. */
export function fitted(list: Part): Part {
  // Changes the list in place and ties its direct children only. Call it once for a list, as a
  // second call would add another Widget to each child.
  for (const child of list.children) held(child);
  return list;
}

/** A list on a board of its own. */
function board(list: Part): Part {
  const edge = { left: -34, right: -34, top: -30, bottom: -30 };
  // This runs before the board's own pieces are added, since each of those is held separately and
  // would otherwise get two Widgets. With the anchor at the top edge, the list grows downwards.
  fitted(list).anchor = [0.5, 1];
  list.children.unshift(
    held(piece("panelShadow", { left: -60, right: -60, top: -56, bottom: -65 })),
    held(piece("panel", edge)),
  );
  // Clearing the width lets the two side distances decide it: a list 600 wide gives a hint of 240.
  // At -110 it lies below the panel, which ends at -30.
  list.children.push(held(closeHint({ w: undefined, left: 180, right: 180, bottom: -110 })));
  return list;
}

const turning = (part: Part): Part => {
  part.components.push(component("Animation", { defaultClip: asset("common/anim/rays_turn"), playOnLoad: true }));
  return part;
};

const colours = ["#B57BF0", "#7CC4F5", "#B4D964", "#FFD75A", "#FF8A6C"];

/** Petals all around the box, thicker at its sides than above it. */
const petals = Array.from({ length: 30 }, (_, index) => {
  // A turn of 2.4 radians, about 137.5 degrees, keeps petals that follow each other well apart.
  // The remainders scatter distance and tilt without random numbers, so each build gives the same
  // picture. Distances run from 190 to below 340 and are flattened to 0.72 in height. Petal 1, for
  // example, has a distance of 257 and lands at -190, 125.
  const angle = index * 2.4;
  const way = 190 + ((index * 67) % 150);
  const place: Place = { x: Math.round(way * Math.cos(angle)), y: Math.round(0.72 * way * Math.sin(angle)) };
  return sprite("ui/petal", {
    ...place,
    w: 28,
    h: 15,
    angle: (index * 73) % 180,
    tint: colours[index % colours.length]!,
  });
});
/**
 * Each entry is x, y and size.
 */
const sparkles = [
  [-165, 40, 58],
  [182, 70, 66],
  [-208, -72, 36],
  [212, -62, 38],
].map(([x, y, size]) => sprite("icon/emoji/sparkles", { x: x!, y: y!, w: size!, h: size! }));

// The children go from back to front: rays, glow, then the node with confetti, chest, title and
// lists. The two lists start at the same height, 700 from the top, each on its own board, so the
// view should show just one of them.
prefab("uiprefab/rewards/RewardsView", RewardsView, (v) => {
  const window = screen({ dim: "dimReward", behind: v.blockBg.piece("dimReward") }, [
    turning(sprite("ui/rays", { w: 1240, h: 1240, y: 250, opacity: 150, name: "Rays" })),
    sprite("ui/glow", { w: 760, h: 760, y: 230, opacity: 130, tint: "#FFC44A" }),
    v.rewardsNode({ w: 720, h: 1280 }, [
      box({ name: "Confetti", y: 270, w: 0, h: 0 }, [...petals, ...sparkles]),
      box({ name: "Chest", y: 146, w: 0, h: 0 }, [skeleton("actor/box/reward", { animation: "laugh", scale: 1.36 })]),
      box({ name: "Title", y: 62, w: 600, h: 100 }, [
        titlePlate(label.title(REWARDS, { size: 40 }), { top: 10, w: 440, scale: 1.36 }),
      ]),
      v.desLabel.label("", { y: -14, size: 21 }),
      board(v.rewardsScrollView({ ...items, columns: 5, top: 700, w: 600, h: 96 })),
      board(v.rewardsGridView({ ...items, columns: 5, top: 700, w: 600, h: 376 })),
    ]),
  ]);
  // These sit on the window's root, so the opacity covers everything inside it.
  window.components.push(
    component("UIOpacity", { opacity: 255 }),
    component("Animation", { defaultClip: asset("common/anim/reward_open") }),
  );
  return window;
});

prefab("uiprefab/CommonRewardView", CommonRewardView, (v) => {
  const title = v.titleLabel.title("", { w: 240, h: 47 });
  return panel({ w: 600, live: true, gap: 26, padding: [24, 66, 24, 34], title }, [
    fitted(v.rewardsListView({ ...items, columns: 4, w: 500, h: 130, padding: [0, 17, 0, 17] })),
    fitted(v.rewardsGridView({ ...items, columns: 4, w: 500, h: 390 })),
    v.sureButton.gold(v.sureButtonLabel.label("", { size: 29, outline: buttonInk.gold, w: 196, h: 38 }), { w: 226 }),
  ]);
});

/** The heading of panels that show what was won. */
export const RewardTitlePrefab = prefab("uiprefab/FrameCompTitleItem", FrameCompTitleItem, (v) => {
  // The rays are 460 wide but start at a scale of 0.2, which is 92, so they stay small until
  // something enlarges them at run time.
  const heading = box({ w: 420, h: 150 }, [
    v.frame_reward_light.sprite("ui/rays", { w: 460, h: 460, y: 20, scale: 0.2 }),
    v.frame_reward_redBg.piece("glow", { w: 360, h: 200, y: 20, opacity: 140 }),
    v.frame_reward_titleBg.piece("titlePlate", { w: 400, bottom: 10 }, [label.title(REWARDS, { y: 7 })]),
    v.titleSprite("icon/gift", { w: 72, h: 72, top: 0 }),
  ]);
  heading.components.push(component("FrameCompTitleItemController"));
  return heading;
});
