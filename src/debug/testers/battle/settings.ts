// What the battle test panel keeps for each role: every setting by its control, with the end of its key in the store.
import { vemo } from "../../../game/kit.ts";

/**
 * From a switch's control to the end of its store key. The control name is also the setting's
 * name; the ends are what stored values are found by, so changing one drops what was kept under
 * it.
 */
const switchKeys = {
  A_ActiveSkillOpenToggle: "_A_ASkill_open",
  A_PassiveSkillOpenToggle: "_A_PSkill_open",
  A_PropOpenToggle: "_A_Prop_open",
  A_PropExtendsToggle: "_A_PropExtends_open",
  B_ActiveSkillOpenToggle: "_B_ASkill_open",
  B_PassiveSkillOpenToggle: "_B_PSkill_open",
  B_PropOpenToggle: "_B_Prop_open",
  B_PropExtendsToggle: "_B_PropExtends_open",
  SwitchLongBattlePanel_ByCustom_Open: "_Panel_Long_Custom_open",
  PvpUid16Open: "_Panel_PVP_PlayerUid_16x",
} as const;

const textKeys = {
  A_ActiveSkillInput: "_A_ASkill_input",
  A_PassiveSkillInput: "_A_PSkill_input",
  A_PropInput: "_A_Prop_input",
  B_ActiveSkillInput: "_B_ASkill_input",
  B_PassiveSkillInput: "_B_PSkill_input",
  B_PropInput: "_B_Prop_input",
  SwitchLongBattlePanel_ByTollgateId_IdInput: "_Panel_Long_TollgateId_input",
  SwitchLongBattlePanel_ByCustom_SceneMapIdInput: "_Panel_Long_SceneMapId_input",
  SwitchLongBattlePanel_ByCustom_WaveDatasInput: "_Panel_Long_WaveData_input",
  SwitchLongBattlePanel_ByCustom_BossWaveInput: "_Panel_Long_BossWaveData_input",
  SwitchPVPBattlePanel_ByUserUid_IdInput: "_Panel_PVP_PlayerUid_input",
} as const;

export type SwitchName = keyof typeof switchKeys;
export type TextName = keyof typeof textKeys;
export type Settings = Record<SwitchName, boolean> & Record<TextName, string>;

export const switchNames = Object.keys(switchKeys) as SwitchName[];
export const textNames = Object.keys(textKeys) as TextName[];

/**
 * For example, A_PropInput gives TESTBATTLE_A_Prop_input.
 */
const keyOf = (name: keyof Settings): string => `TESTBATTLE${{ ...switchKeys, ...textKeys }[name]}`;

/**
 * A new object from the store at each call; changes made to it reach the store only through
 * changeSetting.
 */
export const loadSettings = (): Settings =>
  Object.fromEntries([
    ...switchNames.map((name) => [name, vemo.storage.getBool(keyOf(name))]),
    ...textNames.map((name) => [name, vemo.storage.get(keyOf(name))]),
  ]);

/**
 * Name ties the value to its setting: a switch takes a boolean, a text a string. The object handed
 * in is changed in place, so its holder sees the new value at once.
 */
export function changeSetting<Name extends keyof Settings>(
  settings: Settings,
  name: Name,
  value: Settings[Name],
): void {
  // An unchanged value costs no write to the store.
  if (settings[name] === value) return;
  settings[name] = value;
  // A switch is stored as 1 or 0 and read back with getBool.
  vemo.storage.set(keyOf(name), typeof value === "boolean" ? Number(value) : value);
}
