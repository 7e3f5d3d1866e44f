/*
 * Fills the name and number labels of four hero values from the rows of TbBattlePower. The whole
 * table is walked on opening, at each property update and on a change of language, and lines
 * decides which labels a row reaches.
 */
import { DataCache } from "../../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../../config/enums.ts";
import type { Label } from "../../../engine/text/Label.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { EquipHelper } from "../../common/properties/EquipHelper.ts";
import type { MainField } from "../MainView.ts";
import { ScreenPart } from "./ScreenPart.ts";

/** Which labels a property's row fills. Of two rows for one number, the later in the table counts. */
const lines: Readonly<Record<number, { readonly name?: MainField<Label>; readonly value?: MainField<Label> }>> = {
  [Property.HP]: { name: "hpNameLabel" },
  [Property.ATK]: { name: "atkNameLabel", value: "atkNumLabel" },
  [Property.DEF]: { name: "defNameLabel", value: "defNumLabel" },
  [Property.SPEED]: { name: "speedNameLabel", value: "speedNumLabel" },
  [Property.LAST_HP]: { value: "hpNumLabel" },
  [Property.LAST_ATK]: { value: "atkNumLabel" },
  [Property.LAST_DEF]: { value: "defNumLabel" },
  [Property.LAST_SPEED]: { value: "speedNumLabel" },
};

/** The hero's four chief values, above the equipment. */
export class PropertyLines extends ScreenPart {
  setUp(): void {
    this.follow(this.onUserProperty, GameEvent.UserPropertyUpdate);
  }

  private onUserProperty(): void {
    for (const row of DataCache.tables.TbBattlePower.getDataList()) {
      // A row without an entry yields an empty object and touches no label. The HP row sets only a
      // name; its number comes from LAST_HP.
      const { name, value } = lines[row.id] ?? {};
      if (name) this.view[name].string = `${texts.get(row.nameId)}:`;
      if (!value) continue;
      // A property missing from the hero's map is formatted as 0, so an older number does not stay
      // on the label.
      const amount = Number(models.LoginModel.basicPropertyMap.get(row.id) ?? 0);
      this.view[value].string = EquipHelper.getProperty(row, amount);
    }
  }
}
