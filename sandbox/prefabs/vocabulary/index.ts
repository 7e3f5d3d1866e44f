export { badge, box, column, grid, piece, row, spacer, sprite } from "./boxes.ts";
export { adButton, button, check, tabs } from "./buttons.ts";
export { amount, bar, input, skeleton, slider, slideSwitch, slot } from "./controls.ts";
export { dropDown, option, options } from "./dropDowns.ts";
export { list, nested, scroll } from "./lists.ts";
export { bubble, closeHint, panel, screen, titlePlate } from "./panels.ts";
export { type PrefabReference, plainPrefab, prefab, prefabs } from "./prefab.ts";
export { label, rich } from "./texts.ts";
