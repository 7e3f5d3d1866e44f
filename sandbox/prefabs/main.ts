/*
 * Lays out the main screen's ground, the player's card at the upper left and the menu button at
 * the right.
 */
import { MainView } from "../../src/game/main/MainWindow.ts";
import { box, piece, prefab, screen, sprite } from "./vocabulary/index.ts";

// The level is centred under the avatar: in a box of 250, x -81 is 125 - 81 = 44 from the left,
// half of 88.
prefab("uiprefab/MainView", MainView, (v) =>
  screen({}, [
    sprite("scene/forest", { fill: true }),
    box({ left: 8, top: 8, w: 250, h: 92 }, [
      sprite("icon/avatar/1", { left: 0, w: 88, h: 88 }, [v.redDot.badge({ right: -2, top: 2 })]),
      v.userLvLabel.number("", { x: -81, bottom: -4, size: 16 }),
      v.userNameLabel.label("", { left: 96, top: 0, size: 20 }),
      box({ left: 94, bottom: 8, w: 150, h: 34, ground: "capsule" }, [
        sprite("uiimage/item/gear_crossed-swords_steel", { left: 4, w: 28, h: 28 }),
        v.fightingLabel.number("", { x: 14, size: 22, color: "gold" }),
      ]),
    ]),
    v.featureBtn({ right: 10, top: 10, w: 56, h: 56 }, [piece("menu")]),
  ]),
);
