/*
 * Builds the senior tab from the shared page and cell for worn pieces. The subclasses here supply
 * what differs: the view classes, the kind of piece, the cell controller and the way a piece is
 * drawn. The weapon node is both the host of the drawn artifact and the node that bobs.
 */
import type { Artifact } from "../../../config/records/artifacts.ts";
import { putArtifact } from "../../../game/common/gear/putArtifact.ts";
import { Node, texts, viewOf } from "../../../game/kit.ts";
import { WornSeniorCell, WornSeniorPage, wornCellFields, wornSeniorFields } from "../shared/WornSeniorPage.ts";
import { bob } from "./artifactStage.ts";
import { seniorArtifacts } from "./seniorArtifacts.ts";

const LIGHT_UP = 900001214;

export class ArtifactSeniorSeniorItem extends viewOf("ArtifactSeniorSeniorItem", wornCellFields) {}

export class ArtifactSeniorSeniorItemController extends WornSeniorCell<ArtifactSeniorSeniorItem> {
  static override readonly View = ArtifactSeniorSeniorItem;
}

export class ArtifactSenior extends viewOf("ArtifactSenior", { ...wornSeniorFields, weapon: Node }) {}

export class ArtifactSeniorController extends WornSeniorPage<ArtifactSenior, Artifact> {
  static override readonly View = ArtifactSenior;

  protected readonly kind = seniorArtifacts;
  protected readonly Cell = ArtifactSeniorSeniorItemController;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Set after the base class has registered, so this wording stands over one that the base may
    // have put there.
    this.view.sureButtonLabel.string = texts.get(LIGHT_UP);
    bob(this, this.view.weapon);
  }

  protected showPiece(artifact: Artifact): void {
    putArtifact(this, this.view.weapon, artifact);
  }
}
