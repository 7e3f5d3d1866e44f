/*
 * Builds the lower part of a smith page: profile, level block, experience bar and the row that
 * pays for forging. `smithy` returns these as a list for the caller to set below its own stage.
 * Both forging buttons show a cost in the same `itemId`, beside the stock of the currency. A part
 * given as `beforeBar` takes 90 from the width of the bar. The stamp for the top level starts
 * hidden in the same box as the buttons, so showing it goes together with hiding `bottom`.
 */
import { levelLines } from "../../../../src/features/gear/shared/levelBlock.ts";
import type { smithFields } from "../../../../src/features/gear/shared/SmithPage.ts";
import { CurrencyPrefab } from "../../../prefabs/common/items.ts";
import { WIDTH } from "../../../prefabs/common/showroom.ts";
import { box } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { holding } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { BOTTOM, COST, costAbove, levelBlock, profile, SPEND, topStamp } from "./pieces.ts";

/**
 * `smithy` draws no stage, so the page that uses it adds one at this height, 10 more than on the
 * senior page.
 */
export const SMITH_STAGE = 456;

/** The cell of what a page spends, level with the buttons beside it. */
export const stock = (cell: Builders<typeof smithFields>["CurrencyItem"]): Part =>
  box({ w: 136, h: 70 }, [cell.nested(CurrencyPrefab)]);

/** All that a smith page has below its stage. */
export const smithy = (v: Builders<typeof smithFields>, itemId: number, beforeBar?: Part): Part[] => [
  profile(v),
  levelBlock(v, levelLines(v)),
  box({ w: WIDTH, h: 34 }, [
    ...(beforeBar ? [beforeBar] : []),
    v.progressBar.experience({
      right: 0,
      w: beforeBar ? WIDTH - 90 : WIDTH,
      h: 26,
      text: v.progressLabel.number("", { size: 19 }),
    }),
  ]),
  box({ w: WIDTH, h: BOTTOM.h }, [
    v.bottom.row(BOTTOM, [
      stock(v.CurrencyItem),
      costAbove(itemId, v.smithNeedLabel.strong("1", COST), v.smithBtn.green(text("锻造", "鍛造", "Forge"), SPEND)),
      costAbove(
        itemId,
        v.smithOneKeyNeedLabel.strong("1", COST),
        holding(v.smithOneKeyBtn.gold(text("一键锻造", "一鍵鍛造", "Forge all"), SPEND), v.RedNode.badge()),
      ),
    ]),
    v.maxLevel({ w: 300, h: 80, hidden: true }, topStamp()),
  ]),
];
