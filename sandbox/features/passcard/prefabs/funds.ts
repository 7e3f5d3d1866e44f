/*
 * Lays out the two fund windows and the rows of their lists. Both rows are built by `step` and
 * both windows by `fund`, so a change in either shows in both places. What differs is passed in:
 * the row's own reward parts, the row prefab for the list, and the title, help button and tabs.
 */
import {
  PassCardFundRewardItem,
  type stepFields,
} from "../../../../src/features/passcard/funds/PassCardFundRewardItem.ts";
import { type fundFields, PassCardFundView } from "../../../../src/features/passcard/funds/PassCardFundWindow.ts";
import { PassCardTollgateFundItem } from "../../../../src/features/passcard/funds/PassCardTollgateFundItem.ts";
import { PassCardTollgateFundView } from "../../../../src/features/passcard/funds/PassCardTollgateFundWindow.ts";
import { onGold, priceButton } from "../../../prefabs/common/goods.ts";
import {
  BANNER,
  buyersCells,
  freeCell,
  freeCells,
  grounds,
  heads,
  INNER,
  LIT,
  MEDAL,
  milestone,
  onHead,
  onMilestone,
  Reward,
  ROW,
  slogan,
  veil,
  veiled,
  way,
} from "../../../prefabs/common/track.ts";
import { box, label, type PrefabReference, panel, prefab, screen, tabs } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";

/**
 * Holds what the two rows share: the progress way, the milestone with its number, the buyers'
 * cells and the lock. It takes the builders of the shared fields, so each prefab can pass its own
 * `v`.
 */
const step = (v: Builders<typeof stepFields>, own: Part[]): Part =>
  box(ROW, [
    ...grounds(),
    v.levelProgress.time(way()),
    milestone(v.levelLightNode.piece("capsuleBrass", LIT), v.levelLabel.number("", onMilestone)),
    v.extraList(buyersCells),
    v.lockNode(veil, veiled()),
    ...own,
  ]);

/**
 * One free cell is enough, as the steps of the level and box funds have a single base reward.
 */
const LevelStep = prefab("uiprefab/PassCardFundRewardItem", PassCardFundRewardItem, (v) =>
  step(v, [v.baseItem.nested(Reward, freeCell)]),
);

/**
 * Tollgate steps have two base rewards, diamonds and coins, so they need a list here, and a plate
 * for the step's name.
 */
const TollgateStep = prefab("uiprefab/PassCardTollgateFundItem", PassCardTollgateFundItem, (v) =>
  step(v, [
    v.baseList(freeCells),
    box({ left: 0, top: -2, w: 200, h: 22, ground: "capsuleWood" }, [
      v.nameLabel.night("", { size: 15, w: 184, h: 20 }),
    ]),
  ]),
);

/**
 * All are optional. Without a title the label starts empty, and without tiers no row is added for
 * them.
 */
interface Extras {
  readonly title?: number;
  readonly help?: Part;
  readonly tiers?: Part;
}

/**
 * The list starts at height 0 and grows into what the panel has left, so a row of tabs takes its
 * room from the list and the panel keeps its size.
 */
const fund = (v: Builders<typeof fundFields>, rows: PrefabReference, { title, help, tiers }: Extras = {}): Part =>
  panel({ w: 680, h: 1140, gap: 8, help, title: v.titleLabel.title(title ?? "", { w: 300, h: 46 }) }, [
    v.bannerSprite("", BANNER, [
      v.descSprite("", MEDAL),
      slogan(text("一次购买，每一步都多拿一份", "一次購買，每一步都多拿一份", "Buy once, take more at every step")),
    ]),
    ...(tiers ? [tiers] : []),
    heads(label.label(text("免费", "免費", "Free"), onHead), label.label(text("基金", "基金", "Fund"), onHead)),
    v.listView({ rows, w: INNER, h: 0, grow: true, gap: 0 }),
    box({ w: INNER, h: 76 }, [
      v.getAllBtn.green(text("一键领取", "一鍵領取", "Claim all"), { x: -140 }),
      priceButton(v.buyBtn, { x: 140, w: 230 }, [v.priceLabel.number("", onGold)]),
    ]),
  ]);

prefab("uiprefab/PassCardFundView", PassCardFundView, (v) =>
  screen({ behind: v.BtnMask.picture("scene/forest") }, [fund(v, LevelStep)]),
);

prefab("uiprefab/PassCardTollgateFundView", PassCardTollgateFundView, (v) => {
  // The numbers 4 to 6 in the toggle names are the values of the three tollgate tracks in Track,
  // in the same order as the tabs.
  const tiers = [
    v.toggle4.tab(text("小径", "小徑", "Trail")),
    v.toggle5.tab(text("山路", "山路", "Climb")),
    v.toggle6.tab(text("巅峰", "巔峰", "Summit")),
  ];
  return fund(v, TollgateStep, {
    title: text("闯关基金", "闖關基金", "Stage fund"),
    help: v.tipsBtn.help(),
    tiers: tabs(tiers, { w: INNER }),
  });
});
