/*
 * Registers the world map: a scroll view over a picture of the world, with a marker for each of
 * ten rounds. The places come from the model, so that picture and logic agree on them.
 */
import { ROUND_PLACES } from "../../../../src/battle/directors/long/WorldMapModel.ts";
import { WorldMapView } from "../../../../src/battle/directors/long/WorldMapWindow.ts";
import { box, label, prefab, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import { component } from "../../../prefabs/vocabulary/part.ts";
import { WORLD } from "../assets/worldMap.ts";

/**
 * `as const` keeps the literal numbers, which lets `Round${round}` be checked as a field's name.
 */
const ROUNDS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10] as const;
const MARKER = { w: 112, h: 68 };

prefab("uiprefab/WorldMapView", WorldMapView, (v) => {
  const markers = ROUNDS.map((round) =>
    v[`Round${round}`]({ ...MARKER, ...ROUND_PLACES[round] }, [
      sprite("uiimage/worldMap/round", MARKER),
      label.number(String(round), { y: -22, size: 30 }),
    ]),
  );
  const viewport = v.ScrollView({ fill: true }, [
    v.content(WORLD, [sprite("uiimage/worldMap/world", WORLD), ...markers, v.SpineNode({ w: 0, h: 0 })]),
  ]);
  // Cuts off whatever part of the world reaches beyond the viewport.
  viewport.components.push(component("Mask"));
  return screen({}, [box({ fill: true, ground: "wood", solid: true }), viewport]);
});
