/*
 * Lays out the home screen: a background with six pressable houses, each with a name plate.
 */
import { HomeView } from "../../../../src/features/home/HomeWindow.ts";
import { box, prefab, screen, sprite } from "../../../prefabs/vocabulary/index.ts";

const SCENE = "uiimage/home/scene_HomeScene_";
/**
 * Number, badge name, picture, x and y. Without a badge name the plate gets no red dot (3);
 * without a picture the house uses the bound farm sprites (4).
 */
const houses = [
  [1, "Mining", "mine", -186, 316],
  [2, "Institute", "ins", 186, 290],
  [3, undefined, "altar", -186, 28],
  [4, "Farm", undefined, 186, 0],
  [5, "Park", "park", -186, -262],
  [6, "Slave", "retainers", 186, -290],
] as const;

prefab("uiprefab/HomeView", HomeView, (v) =>
  screen({}, [
    box({ fill: true, solid: true }),
    v.Bg("", { w: 720, h: 1680 }),
    ...houses.map(([number, place, picture, x, y]) => {
      // The picture hangs from the top and the plate stands at the bottom: 250 + 48 in 272, so
      // they overlap by 26.
      const size = { top: 0, w: 300, h: 250 };
      const plate = box({ bottom: 0, w: 190, h: 48, ground: "capsuleWood" }, [
        v[`funtion${number}Label`].label("", { w: 160, h: 34, size: 25 }),
        ...(place ? [v[`RedNode_${place}`].badge()] : []),
      ]);
      const house = picture
        ? [sprite(SCENE + picture, size)]
        : [v.farmSprite("", size), v.farmEffSprite("", { x: 78, y: 50, w: 96, h: 104 })];
      return v[`Funtion${number}`]({ x, y, w: 300, h: 272 }, [...house, plate]);
    }),
  ]),
);
