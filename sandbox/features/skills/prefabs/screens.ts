/*
 * Lays out the collection screens of the skills and of the partners with one function, page, which
 * is told the differences in a Page. The panel stacks the plan's header, an empty space, the
 * plan's attributes, the list of cells and the one-key buttons. The strip of slots is laid over
 * that empty space instead of standing in it, because the mask has to cover all the rest and still
 * lie beneath the strip. The menu of plans comes last and so opens above both.
 */
import { PartnerView } from "../../../../src/features/skills/screen/PartnerWindow.ts";
import { SkillView } from "../../../../src/features/skills/screen/SkillWindow.ts";
import {
  box,
  label,
  nested,
  panel,
  piece,
  prefab,
  row,
  screen,
  spacer,
  sprite,
} from "../../../prefabs/vocabulary/index.ts";
import { holding, type Part, square } from "../../../prefabs/vocabulary/part.ts";
import type { Builders, PrefabReference } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { noShare, PartnerCell, planNumber, SkillCell, tool } from "./cells.ts";

/** From the screen's lower edge. */
const TOP = 1090;
const INNER = 656;
/** So many cells fit side by side at their own size. */
const CELLS = 5;
/** From the panel's upper edge. */
const STRIP = 112;
/**
 * Used for the space left free, for the strip itself and for the place of the hint, which must
 * agree. STRIP isn't worked out from the rows above, so it has to be adjusted by hand when their
 * heights change.
 */
const STRIP_HEIGHT = 132;

interface Page {
  readonly title: number;
  readonly cell: PrefabReference;
  /**
   * Cells are scaled by 5 / columns. With 5 they stay 120 wide and take 632 with their gaps; with
   * 4 they grow to 150 and take 624. Both fit in the 656 of INNER.
   */
  readonly columns: number;
  /** What is left free below, for the bars of tabs. */
  readonly bottom: number;
  readonly tools: Part[];
}

/** Darkens all but the plan's slots, which come after it. */
function mask(v: Builders<typeof PartnerView.fields>): Part {
  const hint = text("点击一个栏位来替换", "點擊一個欄位來替換", "Tap the slot that should make room");
  // The mask starts 700 above the panel, so 700 is added again for the hint. That puts it at 960
  // in the mask, or 260 below the panel's upper edge, 16 under the strip.
  const dark = v.maskBtn({ x: 0, top: -700, w: 1000, h: 2200, hidden: true }, [
    piece("dim", { fill: true }),
    box({ top: 700 + STRIP + STRIP_HEIGHT + 16, w: 460, h: 58, ground: "toast" }, [label.night(hint, { size: 22 })]),
  ]);
  // The button is as large as the whole dark area, which should not react visibly to a press.
  for (const own of dark.components) if (own.type === "Button") own.transition = "none";
  return dark;
}

function page(v: Builders<typeof PartnerView.fields>, { title, cell, columns, bottom, tools }: Page): Part {
  // Three buttons of 208 and two gaps of 14 take 652 of the 656.
  const oneKey = { w: 208 };
  // `as const` keeps the numbers literal, so the names put together here are checked against the
  // view's fields. A further plan needs three more fields, and a higher PLANS on the server.
  const plans = ([1, 2, 3] as const).map((id) =>
    v[`PlantDropdownItem_${id}`].option(v[`dd_nameLabel_${id}`].night(""), {
      w: 248,
      h: 56,
      mark: v[`dd_selectSprite_${id}`].piece("optionChosen"),
    }),
  );
  // The upper edge stays at 1090 whatever is left free below: the panel is 894 high for the skills
  // and 970 for the partners. The list grows into what the fixed rows leave.
  return panel({ w: 704, h: TOP - bottom, bottom, gap: 8, title, help: v.tipsBtn.help() }, [
    row({ w: INNER, h: 52, gap: 6 }, [
      planNumber(v.idLabel.number("", { size: 24 })),
      v.PlantDropdownBtn_VButton.dropDown(v.CurPlantName.night(""), { w: 260 }),
      v.changeNameBtn(...tool("pencil")),
      spacer(),
      ...tools,
      v.shareBtn(noShare),
    ]),
    box({ w: INNER, h: STRIP_HEIGHT }),
    row({ w: INNER, h: 54 }, [
      sprite("icon/emoji/sparkles", square(32)),
      v.planAttrLabel.rowTitle("", { w: 420, h: 30, align: "left" }),
      spacer(),
      v.JumpToSummon.wood(text("去召唤", "去召喚", "Summon"), { size: "small", w: 160 }),
    ]),
    v.listView({ rows: nested(cell, { scale: CELLS / columns }), columns, gap: 8, gapY: 2, w: INNER, grow: true }),
    row({ name: "OneKey", gap: 14, h: 72, live: true }, [
      holding(v.composeOneKeyBtn.wood(text("一键合成", "一鍵合成", "Combine all"), oneKey), v.red_compose.badge()),
      holding(v.strengthenOneKeyBtn.green(text("一键强化", "一鍵強化", "Upgrade all"), oneKey), v.red_strength.badge()),
      holding(v.putOnOneKeyBtn.gold(text("一键装配", "一鍵裝配", "Equip best"), oneKey), v.red_put.badge()),
    ]),
    mask(v),
    box({ top: STRIP, w: INNER, h: STRIP_HEIGHT, ground: "boxNight", solid: true }, [
      v.planTitleContent.row({ w: 620, h: 112, gap: 10, live: true }, []),
    ]),
    v.dropDownContent.options(
      { left: 74, top: 104, w: 260, hidden: true, behind: v.DropDownContentblockNode({}) },
      plans,
    ),
  ]);
}

prefab("uiprefab/SkillView", SkillView, (v) => {
  const tools = [v.settingBtn(...tool("stopwatch"))];
  return screen({}, [
    page(v, { title: text("技能", "技能", "Skills"), cell: SkillCell, columns: 5, bottom: 196, tools }),
  ]);
});

prefab("uiprefab/partner/PartnerView", PartnerView, (v) =>
  screen({ opens: true }, [
    page(v, { title: text("伙伴", "夥伴", "Partners"), cell: PartnerCell, columns: 4, bottom: 120, tools: [] }),
  ]),
);
