/*
 * Fills the debug menu with groups and rows from the table of entries, once, when the component
 * starts. Each entry is a function that adds its own row to a group under its label. The two
 * overdraw views are held here, where the entries can flip them and the end of the component can
 * switch them off.
 */
import { Component } from "../../../engine/core/Component.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import { view } from "../../../engine/core/view.ts";
import { showStats } from "../../../engine/widgets/Stats.ts";
import { vemo } from "../../../game/kit.ts";
import { menuGroups } from "./entries.ts";
import { Overdraw } from "./Overdraw.ts";
import type { eMenu } from "./widgets/eMenu.ts";

const ITEM = { width: 200, height: 30 };
const CLOSED_WIDTH = 120;
const BELOW_TOP = 150;

/** On the root of the debug menu. It fills the menu when that first shows. */
export class CommonDebug extends Component {
  /**
   * Must be set from outside before start, which reads it.
   */
  menu!: eMenu;
  readonly battleOverdraw = new Overdraw(() => vemo.game.root);
  /** These two would hide the battle that is being looked at. */
  readonly guiOverdraw = new Overdraw(() => vemo.gui.root, ["UIOpacity@BattleBlackScreen", "Sprite@LongBattleCanvas"]);

  override start(): void {
    const { menu } = this;
    menu.node.setPosition(view.designSize.width / 2, view.designSize.height - BELOW_TOP);
    menu.MenuItemSize = ITEM;
    showStats();
    for (const [name, entries] of Object.entries(menuGroups(this))) {
      // An open group has rows of 200 by 30, a closed one of 120 by 30.
      const resize = (isOpen: boolean): void =>
        menu.resetGroupChildSize(name, isOpen ? ITEM.width : CLOSED_WIDTH, ITEM.height);
      const group = menu.addGroup(name, resize);
      for (const [label, addTo] of Object.entries(entries)) addTo(group, label);
      group.changeVisible();
    }
  }

  override onDestroy(): void {
    this.battleOverdraw.end();
    this.guiOverdraw.end();
  }
}

registerComponents(CommonDebug);
