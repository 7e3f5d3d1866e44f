/*
 * Previews one senior artifact in a pop-up. PiecePreview does the shared work, while this
 * controller supplies the kind and draws the piece into the weapon node. The opener hands over the
 * id through onSetData.
 */
import type { Artifact } from "../../../config/records/artifacts.ts";
import { putArtifact } from "../../../game/common/gear/putArtifact.ts";
import { LayerType, Node, proxyOf, viewOf } from "../../../game/kit.ts";
import { PiecePreview, previewFields } from "../shared/PiecePreview.ts";
import { bob } from "./artifactStage.ts";
import { seniorArtifacts } from "./seniorArtifacts.ts";

export class ArtifactPreView extends viewOf("ArtifactPreView", { ...previewFields, blockBg: Node, weapon: Node }) {}

export class ArtifactPreController extends PiecePreview<ArtifactPreView, Artifact> {
  protected readonly kind = seniorArtifacts;
  protected readonly ownStar = { skill: false, possession: true };

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Called once per window, because bob takes the node's present height as its resting place.
    bob(this, this.view.weapon);
  }

  protected showPiece(artifact: Artifact): void {
    putArtifact(this, this.view.weapon, artifact);
  }
}

export class ProxyArtifactPre extends proxyOf({
  view: ArtifactPreView,
  controller: ArtifactPreController,
  prefab: "uiprefab/ArtifactPreView",
  layer: LayerType.PopUp,
}) {}
