/*
 * Lays out the handbook's page: two tabs, each with a scrolling list of collections, and each
 * collection with a sideways list of its members. The layouts nest through the rows option, the
 * view taking Row and Row taking Member. The controls come from the component classes through v,
 * so this code settles place, size and wording while the classes fill in the values.
 */
import { HandbookItem, HandbookSkillItem } from "../../../src/features/handbook/HandbookItem.ts";
import { HandbookView } from "../../../src/features/handbook/HandbookWindow.ts";
import { box, label, piece, prefab, row, sprite, tabs } from "../../prefabs/vocabulary/index.ts";
import { text } from "../../tables/rows.ts";

const TOP_LEVEL = 900010016;
const PAGE = { w: 624, h: 850 };

const Member = prefab("uiprefab/HandbookSkillItem", HandbookSkillItem, (v) =>
  box({ w: 92, h: 104 }, [
    v.broderSprite("", { w: 84, h: 84, top: 0 }),
    v.iconSprite("", { w: 56, h: 56, top: 12 }),
    box({ w: 92, h: 26, bottom: 2, ground: "capsule" }, [v.lvLabel.number("", { size: 17, w: 84, h: 24 })]),
  ]),
);

const Row = prefab("uiprefab/HandbookItem", HandbookItem, (v) => {
  const enhance = v.enhanceButton.green(text("强化", "強化", "Upgrade"), {
    size: "small",
    w: 150,
    right: 18,
    bottom: 38,
  });
  // The badge is pushed into the button before the button is placed in the box, so it belongs to
  // the button and not to the row.
  enhance.children.push(v.redNode.badge());
  // The button and the maxLv stamp share the lower right corner and are both 150 wide, so they are
  // legible only one at a time.
  return box({ w: 596, h: 204, ground: "row" }, [
    v.nameLabel.rowTitle("", { left: 20, top: 14, w: 540, h: 30, size: 24 }),
    row({ left: 20, top: 48, w: 540, h: 28, justify: "start", live: true }, [
      v.descLabel.strong("", { align: "left" }),
      v.numLabel.strong("", { align: "left", color: "good" }),
      v.arrowUp.piece("arrowUp", { w: 22, h: 24 }),
    ]),
    v.itemScrollView({ rows: Member, horizontal: true, ground: "", left: 16, bottom: 12, w: 400, h: 106 }),
    enhance,
    v.maxLv({ w: 150, h: 60, right: 18, bottom: 34 }, [
      piece("stamp", { fill: true, angle: 7 }),
      label.strong(TOP_LEVEL, { angle: 7, color: "good" }),
    ]),
    v.maskNode({ fill: 2, clip: 14 }, [
      piece("dim", { fill: true, opacity: 70 }),
      sprite("uiimage/item/lock", { right: 16, top: 14, w: 38, h: 38 }),
    ]),
  ]);
});

prefab("uiprefab/HandbookView", HandbookView, (v) => {
  const skills = v.skillToggle.tab(text("技能", "技能", "Skills"));
  const partners = v.partnerToggle.tab(text("伙伴", "夥伴", "Partners"));
  skills.children.push(v.skillRedNode.badge());
  partners.children.push(v.partnerRedNode.badge());
  // One set of options serves both lists, so they cover the same area. Its height is 850 - 68 =
  // 782, measured from the bottom, which leaves the top 68 to the tabs.
  const list = { rows: Row, w: PAGE.w, h: PAGE.h - 68, bottom: 0 };
  return box({ ...PAGE, solid: true }, [
    tabs([skills, partners], { w: PAGE.w, top: 2 }),
    v.skillScrollView(list),
    v.partnerScrollView(list),
  ]);
});
