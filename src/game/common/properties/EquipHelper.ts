import { DataCache } from "../../../config/DataCache.ts";
import { BattlePropertyType as Property, UseLogicType } from "../../../config/enums.ts";
import { EquipPartEnum, WeaponType } from "../../../config/openEnums.ts";
import type { EquipHandbook } from "../../../config/records/equipment.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { modelsAs } from "../../../framework/models/modelsAs.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { slot, slots } from "../../../framework/slots/slots.ts";
import { EvalMathHelper } from "../../../framework/text/EvalMathHelper.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { vemo } from "../../../framework/vemo.ts";
import type { EquipElementResult } from "../../../net/messages/equipment.ts";
import { lookModels } from "../looks/lookModels.ts";
import { PropTipsController } from "./PropTips.ts";
import { getProperty, getPropertyFormat, getPropFontName } from "./propertyTexts.ts";

const TIP_PREFAB = "uiprefab/PropTips";
/** One for each property that has a short name. */
const MOST_TIPS = 11;

const SECONDS_BETWEEN_TIPS = 0.16;

export const equipmentWindows = slots("equipmentWindows", {
  info: slot<(piece: EquipElementResult, factionId?: number) => void>(),
});

interface Gains {
  getPropertyMap(): ReadonlyMap<number, number>;
  clearPropertyMap(): void;
}

const gains = modelsAs<{ EquipmentModel: Gains }>();

let tipsSoFar = 0;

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

  /** Lets the collected gains float up, one after the other, and forgets them. */
  collectProperty(): void {
    const risen = [...gains.EquipmentModel.getPropertyMap()].filter(([, value]) => value > 0);
    for (const [index, [type, value]] of risen.entries()) {
      const show = (): void => EquipHelper.addPropertyTips(type, value);
      VTimer.instance.SetCd(`propertyTip${++tipsSoFar}`, index * SECONDS_BETWEEN_TIPS, null, show);
    }
    if (risen.length > 0) {
      vemo.message.dispatchEvent(GameEvent.BattleBallCollect);
      vemo.audio.playOneShoot("audio/sound/sound_propertyChange");
    }
    gains.EquipmentModel.clearPropertyMap();
  },

  /** With a class, a weapon shows as that class carries it. */
  showEquipInfo(piece: EquipElementResult, factionId?: number): void {
    equipmentWindows.info?.(piece, factionId);
  },

  /** Shows the piece that this item gives, if it gives one. */
  showStaticEquipInfoByItemId(itemId: number): void {
    const { TbGeneralItem, TbEquipStatic, TbEquipHandbook } = DataCache.tables;
    const item = TbGeneralItem.get(itemId);
    const fixed = item?.useLogic?.logic === UseLogicType.EQUIP_STATIC && TbEquipStatic.get(Number(item.useLogic.param));
    if (!fixed) return;
    EquipHelper.showEquipInfo({
      equipPropertyId: 0,
      quality: item.quality,
      level: fixed.level,
      equipPart: (TbEquipHandbook.get(fixed.id) ?? TbEquipHandbook.get(fixed.handbookId))?.equipPartEnum,
      propertyMap: new Map(
        [...fixed.baseProperty, ...fixed.highProperty].map(({ type, high }) => [type, Number(high)]),
      ),
      equipHandbookId: fixed.handbookId,
    });
  },
};
