import { DataCache } from "../../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../../config/enums.ts";
import { EquipPartEnum, WeaponType } from "../../../config/openEnums.ts";
import type { EquipHandbook } from "../../../config/records/equipment.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { EvalMathHelper } from "../../../framework/text/EvalMathHelper.ts";
import { vemo } from "../../../framework/vemo.ts";
import { lookModels } from "../looks/lookModels.ts";
import { PropTipsController } from "./PropTips.ts";
import { getProperty, getPropertyFormat, getPropFontName } from "./propertyTexts.ts";

const TIP_PREFAB = "uiprefab/PropTips";
/** One for each property that has a short name. */
const MOST_TIPS = 11;

const balls: Readonly<Record<number, string>> = {
  [Property.ATK]: "atk",
  [Property.DEF]: "def",
  [Property.HP]: "hp",
  [Property.SPEED]: "speed",
};

/** How properties and the looks of equipment are shown, on whichever screen. */
export const EquipHelper = {
  getProperty,
  getPropertyFormat,
  getPropFontName,

  getPropBallPath: (type: number): string => `uiprefab/propball/UI_PropBall_${balls[type] ?? "other"}`,

  /** The looks of a part that suit a type of weapon, with those that suit all. */
  getEquipHandbookListByType(part: EquipPartEnum, weaponType = WeaponType.NONE): EquipHandbook[] {
    return DataCache.tables.TbEquipHandbook.getDataList().filter(
      (look) => look.equipPartEnum === part && (look.weaponType === weaponType || look.weaponType === WeaponType.NONE),
    );
  },

  /** A look as a class sees it, the player's unless another is named: a weapon turns into that class's counterpart. */
  getEquipConfig(handbookId: number, factionId?: number): EquipHandbook | null {
    const { TbEquipHandbook, TbFaction } = DataCache.tables;
    const look = TbEquipHandbook.get(handbookId);
    if (!look) return null;
    if (look.equipPartEnum !== EquipPartEnum.WEAPON || look.weaponType === WeaponType.NONE) return look;
    const faction = TbFaction.get(factionId ?? lookModels.FactionModel.getFactionId());
    if (!faction || faction.weaponType === look.weaponType) return look;
    const counterpart = look.unLockId.find(({ weaponType }) => weaponType === faction.weaponType);
    return (counterpart && TbEquipHandbook.get(counterpart.handbookId)) ?? null;
  },

  /** What the first of the formulas gives at that level; the others never count. */
  getBasePropertyAddition([first]: readonly { type: number; formula: string }[], level: number): number {
    if (!first || !DataCache.tables.TbBattlePower.get(first.type)) return 0;
    return EvalMathHelper.expressionCalc(first.formula, { LV: level });
  },

  addPropTipPool(): void {
    VPoolManager.instance.setPool(TIP_PREFAB, false, 1, MOST_TIPS, 1);
  },

  /** Lets the change float over all windows. */
  addPropertyTips(type: number, value: number): void {
    VPoolManager.instance.get(TIP_PREFAB, vemo.gui.notify, (node) => {
      const tip = node?.addComponent(PropTipsController);
      tip?.Setup();
      tip?.onInitView(type, value);
    });
  },
};
