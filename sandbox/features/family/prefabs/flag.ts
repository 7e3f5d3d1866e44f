/*
 * Lays out the flag, its choices and the window for changing it. The window nests one group prefab
 * under four fields, and each group lists the choices for its part of the flag. The module exports
 * nothing and works through its prefab calls.
 */
import { FamilyFlagChoice, FamilyFlagDyeItem } from "../../../../src/features/family/flag/FamilyFlagDyeItem.ts";
import { FamilyFlagItem } from "../../../../src/features/family/flag/FamilyFlagItem.ts";
import { FamilyFlagView } from "../../../../src/features/family/flag/FamilyFlagWindow.ts";
import { box, column, panel, piece, prefab, scroll } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";
import { INNER, ON_THE_HOOK, ROW, room, small } from "./pieces.ts";

/**
 * One size for the root and all three sprites, so that they coincide exactly.
 */
const layer = { w: 100, h: 100 } as const;

// The order is the stacking: flag, then its second sprite, then the badge on top.
prefab("uiprefab/Family/FamilyFlagItem", FamilyFlagItem, (v) =>
  box(layer, [v.flagSprite("", layer), v.flagSubSprite("", layer), v.badgeSprite("", layer)]),
);

const Choice = prefab("uiprefab/Family/FamilyFlagChoice", FamilyFlagChoice, (v) =>
  box({ w: 92, h: 88, ground: "row" }, [
    v.flagSprite("", { w: 72, h: 72 }),
    v.badgeSprite("", { w: 124, h: 124 }),
    v.colorSprite("uiatlas/atlas_family/dye", { w: 58, h: 58 }),
    v.chosenMark.piece("tick", { right: 0, bottom: 2 }),
  ]),
);

/**
 * A header that can be marked as open, above a sideways list of choices.
 */
const Group = prefab("uiprefab/Family/FamilyFlagDyeItem", FamilyFlagDyeItem, (v) => {
  // This same object goes into the children and to marked as the mark. A second piece would leave
  // the mark pointing at a part outside the tree.
  const opened = piece("row", { fill: true, hidden: true });
  return column({ w: ROW, gap: 6, live: true, justify: "start" }, [
    v.typeNode.marked(
      { w: ROW, h: 56 },
      [
        piece("rowRead", { fill: true }),
        opened,
        v.titleLabel.rowTitle("", { left: 20, w: 400, h: 30 }),
        v.arrowBtn.piece("arrowOpen", { right: 20 }),
      ],
      opened,
    ),
    v.contentParent({ rows: Choice, horizontal: true, w: ROW, h: 90, ground: "" }),
  ]);
});

// All four groups share one scroll area, so opened groups lengthen its content and not the window.
prefab("uiprefab/Family/FamilyFlagView", FamilyFlagView, (v) =>
  panel({ w: 672, h: 1060, title: text("家族旗帜", "家族旗幟", "Family flag"), help: v.tipsBtn.help() }, [
    room([
      v.flagItemNode(ON_THE_HOOK),
      v.resetBtn.wood(text("重置", "重置", "Reset"), { ...small, left: 16, bottom: 8, w: 150 }),
      v.randomBtn.wood(text("随机", "隨機", "Random"), { ...small, right: 16, bottom: 8, w: 150 }),
    ]),
    scroll(
      { w: INNER, h: 604, ground: "list", padding: 10, gap: 6 },
      [v.flagGroup, v.flagDyeGroup, v.badgeGroup, v.badgeDyeGroup].map((host) => host.nested(Group)),
    ),
    v.applyBtn.gold(text("应用", "套用", "Apply"), { w: 260 }),
  ]),
);
