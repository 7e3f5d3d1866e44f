/*
 * Adds up the properties of the worn souls and lists the sums in a window. totalsOf evaluates the
 * formulas at the level of their soul and sums them by property type; the controller pairs the
 * sums with their TbBattlePower rows and fills the layout.
 */
import { EvalMathHelper } from "../../framework/text/EvalMathHelper.ts";
import { UserPropertyItemController } from "../../game/common/properties/UserPropertyItem.ts";
import { DataCache, models, Node, proxyOf, UIController, viewOf } from "../../game/kit.ts";
import { type SoulElement, soulRow } from "./souls.ts";

/** By property, in the order in which they first occur. A roll that still waits for the player's word doesn't count. */
function totalsOf(souls: readonly SoulElement[]): Map<number, number> {
  const totals = new Map<number, number>();
  for (const { cfgId, level, extProperty } of souls) {
    const row = soulRow(cfgId);
    if (!row) continue;
    const extras = extProperty.flatMap((id) => DataCache.tables.TbSoulPropertyExt.get(id)?.propertyFormula ?? []);
    for (const { type, formula } of [...row.propertyFormula, ...extras]) {
      // Souls and extras share one sum per type: 20 from one formula and 7 from another make 27.
      totals.set(type, (totals.get(type) ?? 0) + EvalMathHelper.expressionCalc(formula, { LV: level }));
    }
  }
  return totals;
}

export class SoulProperty extends viewOf("SoulProperty", { blockBg: Node, noProperty: Node, basePropLayout: Node }) {}

/** What the worn souls give together, as it is when the window opens. */
export class SoulPropertyController extends UIController<SoulProperty> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    const worn = models.SoulModel.wornSouls;
    // A type without a row has nothing to be drawn with and is dropped.
    const lines = [...totalsOf(worn)].flatMap(([type, total]) => {
      const row = DataCache.tables.TbBattlePower.get(type);
      return row ? { row, total } : [];
    });
    this.view.noProperty.active = worn.length === 0;
    // Fractions are cut after summing: 1.6 and 1.6 give 3, where cutting them first would give 2.
    this.fillChildren("basePropLayout", lines, UserPropertyItemController, (cell, { row, total }) =>
      cell.setSoulData(row, Math.trunc(total)),
    );
  }
}

export class ProxySoulProperty extends proxyOf({
  view: SoulProperty,
  controller: SoulPropertyController,
  prefab: "uiprefab/SoulProperty",
}) {}
