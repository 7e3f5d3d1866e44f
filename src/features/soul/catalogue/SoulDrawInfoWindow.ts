/*
 * Lists the qualities of one draw pool with their chances, and under each the souls that a draw
 * can bring. The pool's rows become foldable groups, and each group picks its own souls from the
 * soul table through the filter handed to it. A tap on a soul opens its explanation, built from a
 * sample because the player need not own it.
 */
import { SoulEnum } from "../../../config/openEnums.ts";
import type { Soul } from "../../../config/records/souls.ts";
import { ScrollView } from "../../../engine/widgets/ScrollView.ts";
import { StringUtil } from "../../../framework/text/StringUtil.ts";
import { Button, DataCache, Node, proxyOf, UIController, viewOf } from "../../../game/kit.ts";
import { SoulItemController } from "../cells/SoulItem.ts";
import { explainSoul } from "../SoulInfoTipsWindow.ts";
import { sampleSoul } from "../souls.ts";
import { SoulInfoItemController } from "./SoulInfoItem.ts";

const POOL = 1;
/**
 * Souls of these types are left out of the lists, though the soul table holds them.
 */
const ONLY_FUSED: ReadonlySet<SoulEnum> = new Set([
  SoulEnum.PARTNER_CRIT_DAMAGE,
  SoulEnum.SKILL_DAMAGE,
  SoulEnum.PARTNER_DAMAGE,
  SoulEnum.RESTORE_HP,
  SoulEnum.BOSS_DAMAGE,
  SoulEnum.RESTORE_HP2,
  SoulEnum.SKILL_CRIT_DAMAGE,
  SoulEnum.IGNORE_BOSS_DAMAGE,
]);
const isDrawn = ({ soulType }: Soul): boolean => !ONLY_FUSED.has(soulType);

export class SoulDrawInfo extends viewOf("SoulDrawInfo", {
  blockBg: Node,
  closeBtn: Button,
  soulScrollView: ScrollView,
}) {}

/** The chance of each quality in a draw, and the souls that it can bring. */
export class SoulDrawInfoController extends UIController<SoulDrawInfo> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("closeBtn", "Close");
    // A pool that is not in the table gives an empty window instead of an error.
    const pool = DataCache.tables.TbSoulDraw.get(POOL)?.generalPool ?? [];
    this.fillChildren(
      this.view.soulScrollView.content!,
      pool,
      SoulInfoItemController,
      (group, { quality, weight }, index) => {
        // A weight of 250 becomes 2.5 percent, which is a true share only while the pool's weights
        // add up to 10000.
        const chance = `${StringUtil.resultToThousand(weight / 100, 2)}%`;
        group.onInitView({ quality, chance, isOpen: index === 0, lists: isDrawn }, SoulItemController, (cell, { id }) =>
          cell.onInitView({ soulElement: sampleSoul(id) }, { onTap: explainSoul }),
        );
      },
    );
  }
}

export class ProxySoulDrawInfo extends proxyOf({
  view: SoulDrawInfo,
  controller: SoulDrawInfoController,
  prefab: "uiprefab/SoulDrawInfo",
}) {}
