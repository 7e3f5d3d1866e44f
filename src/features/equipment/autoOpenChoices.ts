// What the player can choose for the automatic opening, and where each choice is kept.
import { PrivilegeEnum } from "../../config/enums.ts";
import { ConditionEnum, GeneralQuality as Quality } from "../../config/openEnums.ts";
import { privilege } from "../../game/common/privileges.ts";
import { propertyName } from "../../game/common/properties/wording.ts";
import { DataCache, globalParam, models, ResHelper, texts, vemo } from "../../game/kit.ts";
import type { AutoOpenCondition } from "./pieces.ts";

const ANY = 900000508;
const OR_BETTER = 900000509;

export interface ConditionOption {
  readonly id: number;
  readonly name: string;
  readonly color?: string;
  /** The level that it takes, while the player lacks it. */
  readonly lockedUntil?: number;
}

export enum ConditionTypeEnum {
  QUALITY = 1,
  PROP_1,
  PROP_2,
  PROP_3,
  PROP_4,
  OPEN_COUNT,
}
const { QUALITY, PROP_1, PROP_2, PROP_3, PROP_4, OPEN_COUNT } = ConditionTypeEnum;

/** The six drop-downs, each with its field of the view and its key in the storage. */
export const dropDowns = {
  [QUALITY]: { combo: "qualityCondition", key: "lamp_condition_quality", options: qualities },
  [PROP_1]: { combo: "propCondition1", key: "lamp_condition_prop_1", options: () => propertiesBeside(PROP_2) },
  [PROP_2]: { combo: "propCondition2", key: "lamp_condition_prop_2", options: () => propertiesBeside(PROP_1) },
  [PROP_3]: { combo: "propCondition3", key: "lamp_condition_prop_3", options: () => propertiesBeside(PROP_4) },
  [PROP_4]: { combo: "propCondition4", key: "lamp_condition_prop_4", options: () => propertiesBeside(PROP_3) },
  [OPEN_COUNT]: { combo: "openCountCondition", key: "lamp_condition_open_count", options: counts },
} as const;
export const CONDITION_TYPES = [QUALITY, PROP_1, PROP_2, PROP_3, PROP_4, OPEN_COUNT] as const;

/** The keys of the switches by their fields. The speed-up's is the model's own. */
export const switches = {
  conditionToggle1: "lamp_condition_filter_prop_1",
  conditionToggle2: "lamp_condition_filter_prop_2",
  fightUpToggle: "lamp_fight",
  stopToggle: "lamp_coupon_count",
} as const;

/** 0 while nothing is chosen. */
export const chosen = (type: ConditionTypeEnum): number => vemo.storage.getNumber(dropDowns[type].key);
export const choose = (type: ConditionTypeEnum, id: number): void => vemo.storage.set(dropDowns[type].key, `${id}`);

export function chooseDefaults(): void {
  if (!chosen(QUALITY) && qualities().some(({ id }) => id === Quality.BLUE)) choose(QUALITY, Quality.BLUE);
  const [fewest] = counts();
  if (!chosen(OPEN_COUNT) && fewest) choose(OPEN_COUNT, fewest.id);
}

export const chosenCondition = (): AutoOpenCondition => ({
  quality: chosen(QUALITY),
  openCount: chosen(OPEN_COUNT),
  filter_prop_1: vemo.storage.getBool(switches.conditionToggle1),
  prop1: chosen(PROP_1),
  prop2: chosen(PROP_2),
  filter_prop_2: vemo.storage.getBool(switches.conditionToggle2),
  prop3: chosen(PROP_3),
  prop4: chosen(PROP_4),
  fightUp: vemo.storage.getBool(switches.fightUpToggle),
  challengeCoupon: vemo.storage.getBool(switches.stopToggle),
});

/** What a closed drop-down says. A quality that the box has outgrown is no option any more, but still the rule. */
export function chosenOption(type: ConditionTypeEnum): ConditionOption | undefined {
  const id = type === OPEN_COUNT ? countStillOpen(chosen(type)) : chosen(type);
  if (type === QUALITY) return qualityOption(id || Quality.WHITE);
  return dropDowns[type].options().find((option) => option.id === id);
}

function qualityOption(id: number): ConditionOption {
  const { name, color } = ResHelper.getQualityData(id);
  return { id, name: texts.fill(OR_BETTER, name), color };
}

/** Above blue, only what the box can give at its level. */
function qualities(): ConditionOption[] {
  const offered = (models.EquipmentModel.levelRow?.qualityRate ?? []).filter(
    ({ quality, rate }) => quality >= Quality.GREEN && (quality <= Quality.BLUE || rate > 0),
  );
  return [Quality.WHITE, ...offered.map(({ quality }) => quality)].map(qualityOption);
}

/** The two properties of a pair differ. */
function propertiesBeside(other: ConditionTypeEnum): ConditionOption[] {
  const properties = globalParam()
    .boxAutoFilterCondition.filter((id) => id !== chosen(other))
    .map((id) => ({ id, name: propertyName(id) }));
  return [{ id: 0, name: texts.get(ANY) }, ...properties];
}

/** How many boxes open at once: so many, or what is left of that when a card has ended. */
export function countStillOpen(wanted: number): number {
  const open = counts().filter(({ id, lockedUntil }) => id <= wanted && lockedUntil === undefined);
  return Math.max(...open.map(({ id }) => id), 1);
}

function counts(): ConditionOption[] {
  return DataCache.tables.TbTreasureBox.getDataList().map(({ id, descId, conditionEnum, value }) => {
    const isOpen =
      conditionEnum === ConditionEnum.PLAYER_LEVEL
        ? privilege(PrivilegeEnum.AUTO_OPEN_BOX) > 0 || models.LoginModel.playerLevel >= value
        : models.EquipmentModel.getBoxLv() >= value;
    return { id, name: texts.get(descId), ...(!isOpen && { lockedUntil: value }) };
  });
}
