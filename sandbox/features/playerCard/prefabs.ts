/*
 * Lays out the window that shows another player's card. Three builders, for the facts, the
 * strength and the gear, each return one block of the same width, and the last prefab stacks them
 * in a panel above a row of buttons. The builder `v` ties the parts to the fields of the view
 * class, so the names used on it must match that class.
 */
import { VisitAttributeItem, VisitPlayerDetailView } from "../../../src/features/playerCard/VisitPlayerDetailWindow.ts";
import { AvatarFramePrefab } from "../../prefabs/common/avatarFrame.ts";
import { SpecialCellPrefab, TallCellPrefab } from "../../prefabs/common/cells.ts";
import { EquipmentItemPrefab } from "../../prefabs/common/equipmentCell.ts";
import { box, grid, nested, panel, piece, prefab, row, screen, sprite } from "../../prefabs/vocabulary/index.ts";
import type { Part } from "../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../prefabs/vocabulary/prefab.ts";
import { text } from "../../tables/rows.ts";

type Words = Builders<typeof VisitPlayerDetailView.fields>;
const WIDTH = 616;

/**
 * One row of the attribute list, handed to `listView` below as its template.
 */
const Attribute = prefab("uiprefab/VisitAttributeItem", VisitAttributeItem, (v) =>
  box({ w: 272, h: 40, ground: "inset" }, [
    v.nameLabel.strong("", { left: 12, w: 150, h: 26, size: 19 }),
    v.numLabel.rowTitle("", { right: 12, w: 92, h: 26, size: 20 }),
  ]),
);

const fact = (left: number, line: number, w: number) => ({ left, top: 14 + 38 * line, w, h: 30, size: 20 });

const facts = (v: Words): Part =>
  box({ w: WIDTH, h: 134, ground: "row" }, [
    v.avatarFrame.nested(AvatarFramePrefab, { left: 28, scale: 1.25 }),
    v.nameTxtLabel.rowTitle("", { ...fact(140, 0, 270), size: 22 }),
    v.factionLabel.text("", fact(140, 1, 270)),
    v.familyLabel.text("", fact(140, 2, 270)),
    v.levelLabel.text("", fact(420, 0, 180)),
    row({ left: 420, top: 52, h: 30, w: 180, gap: 4, justify: "start", live: true }, [
      v.genderLabel.text("", { size: 20 }),
      v.genderSprite("", { w: 28, h: 28 }),
    ]),
    v.uidLabel.caption("", { ...fact(420, 2, 180), size: 17 }),
  ]);

/**
 * The columns take 314 + 292 = 606 of the 616, and "between" leaves the other 10 as the gap. The
 * forest is larger than its frame and is clipped to it. The figure's node has no size and stands
 * at 76, above the power capsule, which ends at 14 + 44 = 58.
 */
const strength = (v: Words): Part =>
  row({ w: WIDTH, h: 380, justify: "between" }, [
    box({ w: 314, h: 380 }, [
      box({ fill: 3, clip: 14 }, [sprite("scene/forest", { w: 432, h: 768, y: -20 })]),
      sprite("ui/card/stageRim", { fill: true }),
      v.spineNode({ w: 0, h: 0, bottom: 76, scale: 0.76 }),
      box({ bottom: 14, w: 220, h: 44, ground: "capsuleBrass" }, [
        sprite("uiimage/item/power", { left: 12, w: 36, h: 36 }),
        v.powerLabel.number("", { x: 16, w: 150, h: 34, size: 28, color: "gold" }),
      ]),
    ]),
    box({ w: 292, h: 380 }, [
      v.listView({ rows: Attribute, top: 0, w: 292, h: 316, gap: 5, ground: "" }),
      v.attrBtn.wood(text("属性对比", "屬性對比", "Compare"), { size: "small", bottom: 0, w: 272 }),
    ]),
  ]);

/**
 * Calls `make` for each place, so the ten parts are separate objects.
 */
const ten = (make: () => Part): Part[] => Array.from({ length: 10 }, make);
/**
 * Shared by the plates and the equipment cells, so that each cell falls on its plate. Changing one
 * grid alone would shift them apart. Five plates of 82 with four gaps of 10 make a row of 450.
 */
const pieces = { columns: 5, gap: 10, left: 16, top: 16 } as const;

const gear = (v: Words): Part =>
  box({ w: WIDTH, h: 296, ground: "list" }, [
    grid(
      pieces,
      ten(() => piece("plateRead", { w: 82, h: 82 })),
    ),
    v.equipmentLayout.grid(
      pieces,
      ten(() => nested(EquipmentItemPrefab)),
    ),
    v.mountNode.nested(TallCellPrefab, { right: 22, top: 16 }),
    row(
      { left: 19, bottom: 16, gap: 16 },
      [v.artifact, v.halidom, v.soul, v.magicNet, v.future].map((cell) => cell.nested(SpecialCellPrefab)),
    ),
  ]);

const action = { size: 25 } as const;

// The three buttons take 3 × 196 + 2 × 12 = 612, which fits the panel's 664. The first two have a
// label field for their words, while the third has a fixed text.
prefab("uiprefab/VisitPlayerDetailView", VisitPlayerDetailView, (v) =>
  screen({ behind: v.maskBg.sign("dim") }, [
    panel({ w: 664, live: true, title: text("玩家名片", "玩家名片", "Player card") }, [
      facts(v),
      strength(v),
      gear(v),
      v.btnNode.row({ h: 70, gap: 12, live: true }, [
        v.blackBtn.red(v.blackLabel.label("", action), { w: 196 }),
        v.addFriendBtn.green(v.friendLabel.label("", action), { w: 196 }),
        v.talkBtn.gold(text("私聊", "私聊", "Talk"), { w: 196 }),
      ]),
    ]),
  ]),
);
