import { Component } from "../../engine/core/Component.ts";
import { Node } from "../../engine/core/Node.ts";
import { LayerUtil } from "../../framework/layers/LayerUtil.ts";

/** The nodes into which a battle is drawn, each above those before it. */
export class BattleLayers extends Component {
  layer_map!: Node;
  layer_underSkill!: Node;
  layer_underWalls!: Node;
  layer_mask!: Node;
  layer_under!: Node;
  layer_underMagicNet!: Node;
  layer_solider!: Node;
  layer_bullet!: Node;
  layer_skill!: Node;
  layer_magicnet!: Node;
  layer_topShow!: Node;
  layer_hud!: Node;
  layer_hud_effect!: Node;
  layer_hud_font!: Node;
  layer_hud_hp!: Node;

  override onPlaced(): void {
    for (const name of LAYERS) {
      const layer = new Node(name);
      // The map camera draws the background and what dims it; the unit camera draws the rest.
      layer.layer = (name === "layer_map" || name === "layer_mask" ? LayerUtil.MAP : LayerUtil.AVATAR).mask;
      (name.startsWith("layer_hud_") ? this.layer_hud : this.node).addChild(layer);
      this[name] = layer;
    }
  }
}

const LAYERS = [
  "layer_map",
  "layer_underSkill",
  "layer_underWalls",
  "layer_mask",
  "layer_under",
  "layer_underMagicNet",
  "layer_solider",
  "layer_bullet",
  "layer_skill",
  "layer_magicnet",
  "layer_topShow",
  "layer_hud",
  "layer_hud_effect",
  "layer_hud_font",
  "layer_hud_hp",
] as const;
