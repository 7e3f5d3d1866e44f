/*
 * Builds the ring's detail window and the two result windows, for fusing and for obtaining. One
 * card function draws the ring's head in all of them, and the property list has the same settings
 * wherever it appears. Result cards are prefabs of their own, registered before the windows that
 * nest them twice, once for the present ring and once for the new one. The obtain card alone is
 * drawn with sample words.
 */
import type { cardFields } from "../../../../src/features/soul/cells/soulCard.ts";
import {
  SoulComposeResult,
  SoulComposeResultItem,
} from "../../../../src/features/soul/compose/SoulComposeResultWindow.ts";
import {
  SoulObtainResult,
  SoulObtainResultItem,
} from "../../../../src/features/soul/compose/SoulObtainResultWindow.ts";
import { SoulInfoTips } from "../../../../src/features/soul/SoulInfoTipsWindow.ts";
import { box, column, label, panel, piece, prefab, row, type sprite } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";
import { sets } from "../rings.ts";
import { AttrPrefab, LINE, ringGround, SoulItemPrefab, VALUES } from "./cells.ts";

/**
 * Ties the card to the client's cardFields, so a view lacking one of them does not type-check. A
 * field added there must still be placed by hand in card below.
 */
type CardWords = Record<Exclude<keyof typeof cardFields, "soulSprite">, typeof label> & { soulSprite: typeof sprite };

const CARD = { w: 520, h: 156 } as const;
/**
 * The height holds exactly three property lines: 3 × 36 plus two gaps of 4 makes 116. It must
 * change along with LINE or the gap.
 */
const properties = { rows: AttrPrefab, w: 520, h: 116, gap: 4, ground: "" } as const;

type Sample = { picture?: string } & Partial<Record<"level" | "name" | "quality" | "type" | "gain", string | number>>;

/**
 * Returns children only, and the caller supplies a box of CARD size. The ring takes 16 to 140
 * across, so the words begin at 156. Quality ends at 280 and type starts at 284. Left without a
 * sample, each field is empty.
 */
const card = (
  v: CardWords,
  { picture = "", level = "", name = "", quality = "", type = "", gain = "" }: Sample = {},
) => [
  piece("boxNight", { fill: true }),
  box({ w: 124, h: 124, left: 16 }, [
    ringGround(124),
    v.soulSprite(picture, { w: 92, h: 92 }),
    v.lvLabel.number(level, { bottom: 0, size: 20 }),
  ]),
  v.nameLabel.label(name, { left: 156, top: 14, w: 344, h: 34, size: 26 }),
  label.night(900001421, { left: 156, top: 52, size: 16 }),
  v.qualityLabel.label(quality, { left: 156, top: 78, w: 124, h: 28, size: 20 }),
  v.propTypeLabel.label(type, { left: 284, top: 78, w: 220, h: 28, size: 20 }),
  v.descLabel.night(gain, { left: 156, top: 112, w: 344, h: 28, color: "#9FE35E" }),
];

prefab("uiprefab/SoulInfoTips", SoulInfoTips, (v) => {
  // Built ahead of the panel so that the badge can be pushed among the button's own children and
  // move with it.
  const upgrade = v.upgradeButton.green(900001462);
  upgrade.children.push(v.upgradeRedNode({ w: 20, h: 20, right: -4, top: -4 }, [piece("badge")]));
  // normalSoul and heightSoul have the same size, and so have levelNode and maxLvNode. Showing one
  // of a pair in place of the other therefore shifts nothing else. The heading over the list
  // reuses LINE, VALUES and the offsets of AttrPrefab, which keeps its two values above the
  // columns they head.
  return panel({ w: 568, live: true, gap: 8, title: 900001460 }, [
    v.normalSoul(CARD, [v.soulItem.nested(SoulItemPrefab)]),
    v.heightSoul(CARD, card(v)),
    box(LINE, [
      label.heading(900001463, { left: 14 }),
      box(VALUES, [
        v.currLvLabel.rowTitle("", { x: -50, w: 92, h: 30 }),
        v.arrow0({ w: 24, h: 24, x: 14 }, [piece("arrowNext", { scale: 0.6 })]),
        v.nextLvLabel.rowTitle("", { x: 86, w: 108, h: 30, color: "good" }),
      ]),
    ]),
    v.attListView(properties),
    v.levelNode({ w: 520, h: 44 }, [
      row({ gap: 6, live: true }, [
        label.text(900001464),
        v.costIcon("", { w: 36, h: 36 }),
        v.haveLabel.rowTitle(""),
        v.needLabel.rowTitle(""),
      ]),
    ]),
    v.maxLvNode({ w: 520, h: 44 }, [label.heading(900010016)]),
    v.buttonLayout.row({ w: 520, h: 70, gap: 36, live: true }, [
      v.unWearButton.wood(900001465),
      v.wearButton.gold(900001461),
      v.putInButton.gold(900001466),
      v.putOutButton.wood(900001467),
      upgrade,
    ]),
  ]);
});

const ResultCard = prefab("uiprefab/SoulComposeResultItem", SoulComposeResultItem, (v) =>
  column({ w: 520, gap: 8, live: true }, [box(CARD, card(v)), v.attListView(properties)]),
);

/**
 * A function, so that each window gets an arrow of its own.
 */
const downwards = () => piece("arrowNext", { angle: -90 });

// The arrow here is a named node of the view, whereas the obtain window has a plain box for it.
prefab("uiprefab/SoulComposeResult", SoulComposeResult, (v) =>
  panel({ w: 568, live: true, title: text("融合成功", "融合成功", "Fused!") }, [
    v.currSoulItem.nested(ResultCard),
    v.arrow({ w: 520, h: 40 }, [downwards()]),
    v.newSoulItem.nested(ResultCard),
    row({ w: 520, h: 70, gap: 36, live: true }, [
      v.cancelBtn.wood(text("保留原属性", "保留原屬性", "Keep old")),
      v.replaceBtn.green(text("换成新属性", "換成新屬性", "Take new")),
      v.sureBtn.gold(text("确定", "確定", "OK")),
    ]),
  ]),
);

/** No rule fills this card, so it carries a sample. */
const ObtainCard = prefab("uiprefab/SoulObtainResultItem", SoulObtainResultItem, (v) => {
  // The first ring of the first set, skipping its colour: the figure firefly gives the picture
  // uiimage/item/ring_firefly. Reordering the sets changes this sample's picture and name, but not
  // its quality, type or gain.
  const [figure, , name] = sets[0]!.rings[0];
  return box(
    CARD,
    card(v, {
      picture: `uiimage/item/ring_${figure}`,
      level: "Lv.1",
      name: text(...name),
      quality: text("[稀有]", "[稀有]", "[Rare]"),
      type: text("攻击", "攻擊", "Attack"),
      gain: text("攻击 +1%", "攻擊 +1%", "Attack +1%"),
    }),
  );
});

prefab("uiprefab/SoulObtainResult", SoulObtainResult, (v) =>
  panel({ w: 568, insists: true, title: text("获得魂环", "獲得魂環", "A new ring") }, [
    v.currSoulItem.nested(ObtainCard),
    box({ w: 520, h: 40 }, [downwards()]),
    v.newSoulItem.nested(ObtainCard),
    row({ gap: 36 }, [v.sellBtn.red(text("出售", "出售", "Sell")), v.equipBtn.gold(900001461)]),
  ]),
);
