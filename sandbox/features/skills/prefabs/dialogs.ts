/*
 * Builds the smaller windows around the two collections: the result of a strengthening, the delays
 * of the skills with their drop-down list, and the choice of a guard partner. Option and Guard are
 * kept and handed to their lists as rows. The other two items are known by their paths, and the
 * containers in their views start empty. The drop-down list gets its size while the game runs, so
 * its parts are tied to their edges instead of keeping the measures given here.
 */
import {
  SkillSettingListItem,
  SkillSettingListView,
} from "../../../../src/features/skills/delays/SkillSettingListWindow.ts";
import { SkillSettingItem, SkillSettingView } from "../../../../src/features/skills/delays/SkillSettingWindow.ts";
import { SelectPartnerView, SimplePartnerItem } from "../../../../src/features/skills/guard/SelectPartnerWindow.ts";
import {
  StrengthenRewardsItem,
  StrengthenRewardsView,
} from "../../../../src/features/skills/screen/StrengthenRewardsWindow.ts";
import { SQUARE } from "../../../prefabs/common/cells.ts";
import { box, label, panel, piece, prefab, row, screen, scroll, sprite } from "../../../prefabs/vocabulary/index.ts";
import { holdPlace } from "../../../prefabs/vocabulary/liveLayout.ts";
import { type Part, square } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";

// What a one-key strengthening has raised

const ROW = 160;
/**
 * A height, not a count: two rows of 160 fit, and 30 more show the top of a third.
 */
const ROWS_IN_SIGHT = 350;

// The frame ends at 110 and the capsule starts at 116, both from the upper edge. The two levels
// stand 30 to either side of the arrow and reach 46 from the middle, within the capsule's 54.
prefab("uiprefab/StrengthenRewardsItem", StrengthenRewardsItem, (v) =>
  box({ w: 112, h: ROW }, [
    box(square(100, { top: 10 }), [v.borderSprite(SQUARE, square(100)), v.iconSprite("", square(62, { y: 2 }))]),
    box({ w: 108, h: 32, bottom: 12, ground: "capsule" }, [
      v.beforeLabel.number("", { x: -30, w: 32, h: 26 }),
      piece("arrowNext", { scale: 0.6 }),
      v.afterLabel.number("", { x: 30, w: 32, h: 26, color: "goodBright" }),
    ]),
  ]),
);

prefab("uiprefab/StrengthenRewardsView", StrengthenRewardsView, (v) => {
  // The game puts a lone row on the lower edge of the column: that lowers it by the padding, to the middle of the box.
  const padding = [0, 0, 0, (ROWS_IN_SIGHT - ROW) / 2] as const;
  // (350 - 160) / 2 gives 95, so a lone row has 95 free above and below it. Both constants feed
  // this, and a change to either keeps the row in the middle.
  const rows = v.rewardsContentV.column({ w: 600, gap: 0, padding, live: true }, []);
  return screen({ dim: "dimReward", behind: v.blockBtn.piece("dimReward") }, [
    sprite("ui/rays", { w: 1100, h: 1100, y: 130, opacity: 110 }),
    panel({ w: 672, y: -90, title: text("强化成功", "強化成功", "Upgraded") }, [
      scroll({ w: 624, h: ROWS_IN_SIGHT, ground: "list" }, [{ ...rows, anchor: [0.5, 0] }]),
    ]),
    v.rewardsContentH.row({ w: 600, h: ROW, gap: 8, live: true, hidden: true }, []),
  ]);
});

// The delays

prefab("uiprefab/SkillSettingItem", SkillSettingItem, (v) =>
  box({ w: 516, h: 72, ground: "row" }, [
    sprite("icon/emoji/stopwatch", square(40, { left: 18 })),
    v.nameLabel.rowTitle("", { left: 70, w: 200, h: 30 }),
    v.delayBtn.dropDown(v.delayLabel.night(""), { w: 210, right: 14 }),
  ]),
);

// The list's box leaves 10 around the column on every side, and a SkillSettingItem is exactly as
// wide as the column. Six items of 72 come to 432 of the 472 without any gaps.
prefab("uiprefab/SkillSettingView", SkillSettingView, (v) =>
  panel({ w: 584, y: 60, gap: 16, title: text("释放延迟", "施放延遲", "Delays"), help: v.rulesBtn.help() }, [
    label.caption(
      text(
        "开战后，每个技能等多久再出手",
        "開戰後，每個技能等多久再出手",
        "How long each skill waits when a fight begins",
      ),
    ),
    box({ w: 536, h: 492, ground: "list" }, [v.content.column({ w: 516, h: 472, live: true }, [])]),
    row({ gap: 44 }, [v.cancelBtn.wood(text("取消", "取消", "Cancel")), v.sureBtn.gold(text("确定", "確定", "OK"))]),
  ]),
);

/** The game gives the list its width and height; whatever names an edge follows. */
function following(part: Part): Part {
  for (const child of part.children) {
    // A child takes part when it names its left edge. The walk goes deeper through such children
    // alone, so nothing under a child without a left edge, or inside a nested prefab, is reached.
    // alignMode stands after the spread to win over what holdPlace gives; the edges must be held
    // again whenever the list's size changes.
    if (child.place.left !== undefined && !child.prefab)
      child.components.push({ ...holdPlace(following(child)), alignMode: "always" });
  }
  // The same part, changed in place. It gets no component itself, as its own size is the game's to
  // set.
  return part;
}

/**
 * 198 is the list's 210 less its padding of 6 on both sides. The label names both edges, 10 from
 * each, so its 178 follows the width of the option.
 */
const Option = prefab("uiprefab/SkillSettingListItem", SkillSettingListItem, (v) =>
  following(
    box({ w: 198, h: 48 }, [
      v.optionBtn({ fill: true }, [
        v.selectMark.piece("optionChosen", { fill: 1 }),
        v.optionLabel.night("", { left: 10, right: 10, w: 178, h: 30 }),
      ]),
    ]),
  ),
);

prefab("uiprefab/SkillSettingListView", SkillSettingListView, (v) => {
  const list = v.listContent({ w: 210, h: 280, solid: true }, [
    v.frameSprite.piece("dropDown", { fill: true }),
    v.optionList({ rows: Option, fill: true, gap: 0, padding: 6, ground: "" }),
  ]);
  // With the anchor in the middle of its upper edge, the list keeps its top where it is and grows
  // downwards when its height is set.
  return screen({ behind: v.listBg({}) }, [{ ...following(list), anchor: [0.5, 1] }]);
});

// The guard partner

const Guard = prefab("uiprefab/SimplePartnerItem", SimplePartnerItem, (v) =>
  box(square(124), [
    v.clickBtn(square(112), [
      v.qualityBorderSprite(SQUARE, square(112)),
      v.iconSprite("", square(70, { y: 3 })),
      v.levelLabel.number("", { bottom: 5 }),
      v.select(square(112), [sprite("ui/slotChosen", { fill: -6 }), piece("tick", { right: -4, top: -2 })]),
    ]),
  ]),
);

// Four cells of 124 and three gaps of 10 take 526 of the 552. Three rows are seen in full, and 76
// of a fourth hint that there is more.
prefab("uiprefab/SelectPartnerView", SelectPartnerView, (v) =>
  panel({ w: 600, gap: 16, title: text("护卫同伴", "護衛同伴", "Guard") }, [
    label.caption(
      text("带一位伙伴去护送公主", "帶一位夥伴去護送公主", "One partner comes along to guard the princess"),
    ),
    v.listView({ rows: Guard, columns: 4, w: 552, h: 460, gap: 10, gapY: 4 }),
    v.sureButton.gold(text("选最强的", "選最強的", "Pick the best"), { w: 280 }),
  ]),
);
