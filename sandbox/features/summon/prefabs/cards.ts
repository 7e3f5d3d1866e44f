import type { cardFields } from "../../../../src/features/summon/cards/cardParts.ts";
import { ShopSummonItem } from "../../../../src/features/summon/cards/ShopSummonItem.ts";
import { ShopSummonSoulItem, soulButtons } from "../../../../src/features/summon/cards/ShopSummonSoulItem.ts";
import { SummonView } from "../../../../src/features/summon/SummonWindow.ts";
import { box, column, label, panel, piece, prefab, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { ART } from "../assets.ts";
import { BUTTON, COIN, floating, priced, threeButtons, turning, upperLine } from "./parts.ts";

const CARD = { w: 216, h: 900 } as const;
const art = { w: ART[0], h: ART[1] };
const TITLE = { y: 164, w: 184, h: 40, size: 30 } as const;

const thing = (name: string, size: number, x: number, y: number, angle = 0): Part =>
  sprite(`icon/${name}`, { w: size, h: size, x, y, angle });

const inRing = (name: string, quality: number, x: number, y: number): Part =>
  sprite(`uiatlas/atlas_common/icon_border_skill_${quality}`, { w: 62, h: 62, x, y }, [thing(name, 40, 0, 0)]);

interface Face {
  readonly backdrops: Part[];
  readonly figures: Part[];
  readonly title: Part;
  /** What the bar measures. */
  readonly rank: Part;
  readonly offers: Part[];
}

function card(v: Builders<typeof cardFields>, { backdrops, figures, title, rank, offers }: Face): Part {
  const ad = priced(v.advertBtn.wood(label.label(text("免费召唤", "免費召喚", "Free"), upperLine("wood")), BUTTON), [
    sprite("icon/advertisement", COIN),
    v.adCountLabel.number("", { size: 19 }),
  ]);
  const picture = box({ ...art, top: 6 }, [
    ...backdrops,
    v.ui_eff_callskill({ fill: 3, clip: 12 }, [
      turning(sprite("uiimage/summon/beams", { w: 400, h: 400, y: -20, tint: "#FFE79A", opacity: 130 })),
      turning(sprite("uiimage/summon/fairyRing", { w: 190, h: 190, y: -20, tint: "#FFF3B8", opacity: 220 })),
    ]),
    ...figures,
    piece("capsule", { w: 192, h: 46, y: TITLE.y }),
    title,
  ]);
  return box(CARD, [
    v.Bg({ ...CARD, ground: "boxNight" }, [
      picture,
      box({ w: 196, h: 40, top: 412 }, [rank]),
      v.TipsBtn.help({ right: 2, top: 400 }),
      v.levelProgressBar.blue({ w: 194, h: 26, top: 456, text: v.progressLabel.number("", { size: 18 }) }),
      column({ name: "Offers", bottom: 12, gap: 6 }, [ad, ...offers]),
      v.lockNode({ ...CARD, solid: true, clip: 14, hidden: true }, [
        piece("dim", { fill: true }),
        sprite("icon/lock", { w: 92, h: 92, y: 240 }),
        v.lockLabel.label("", { y: 130, w: 188, h: 100, wrap: true, size: 22 }),
      ]),
    ]),
  ]);
}

prefab("uiprefab/ShopSummonItem", ShopSummonItem, (v) =>
  card(v, {
    backdrops: [
      v.frameSkill.sprite("uiimage/summon/skills", art),
      v.framePartner.sprite("uiimage/summon/partners", art),
    ],
    figures: [
      v.frameSkillicon(art, [
        floating([
          thing("skillScroll", 124, 0, -22, -8),
          inRing("skill/fireball", 4, -62, 62),
          inRing("skill/lightning-storm", 5, 0, 96),
          inRing("skill/bee", 3, 62, 62),
        ]),
      ]),
      v.framePartnericon(art, [
        floating([thing("emoji/owl", 128, 0, -14), thing("emoji/bell", 60, 52, 92, 18)]),
        thing("emoji/chipmunk", 82, 54, -140),
        thing("emoji/front-facing-baby-chick", 70, -56, -144),
      ]),
    ],
    title: v.titleLabel.place("", TITLE),
    rank: v.LevelLabel.number("", { left: 4, size: 26, color: "#FFE08A" }),
    offers: threeButtons(v),
  }),
);

const soulTexts = {
  1: text("召唤1次", "召喚1次", "Summon 1"),
  10: text("召唤10次", "召喚10次", "Summon 10"),
};

prefab("uiprefab/ShopSummonSoulItem", ShopSummonSoulItem, (v) => {
  const draws = soulButtons.map(({ button, count }) => {
    const colour = count === 1 ? "green" : "gold";
    return priced(v[`${button}Btn`][colour](label.label(soulTexts[count], upperLine(colour)), BUTTON), [
      v[`${button}DefaultPropNode`].row({ gap: 2 }, [
        v[`${button}DefaultPropSprite`]("uiimage/item/candle", COIN),
        v[`${button}DefaultPropLabel`].number(String(count)),
      ]),
    ]);
  });
  const promise = text(
    "心愿攒满时，\n必有好魂环。",
    "心願攢滿時，\n必有好魂環。",
    "A full wish bar brings a rare ring.",
  );
  return card(v, {
    backdrops: [v.frameSoul.sprite("uiimage/summon/souls", art)],
    figures: [
      v.frameSoulicon(art, [
        floating([thing("soul", 124, 0, -16), thing("emoji/sparkles", 48, -56, 84)]),
        thing("emoji/candle", 76, -60, -142),
        thing("emoji/candle", 60, 62, -150),
      ]),
    ],
    title: label.place(text("魂环召唤", "魂環召喚", "Soul rings"), TITLE),
    rank: label.label(text("心愿", "心願", "Wish"), { left: 4, size: 24, color: "#FFE08A" }),
    offers: [...draws, box(BUTTON, [label.night(promise, { w: 176, h: 80, wrap: true, lines: "center", size: 18 })])],
  });
});

prefab("uiprefab/SummonView", SummonView, (v) =>
  screen({ behind: v.blockBg({ ground: "dimReward", solid: true }) }, [
    box({ w: 680, h: 76, y: 548, ground: "boxNight" }, [v.currencyLayout.row({ h: 44, gap: 28, live: true }, [])]),
    v.contents({ w: 712, h: 982, y: -30 }, [
      panel({ w: 712, h: 982, title: text("召唤", "召喚", "Summon") }, [v.closeBtn.close({ right: 0 })]),
      v.summonLayout.row({ w: 3 * CARD.w + 16, h: CARD.h, bottom: 30, gap: 8, justify: "start", live: true }, []),
    ]),
  ]),
);
