import type { Artifact } from "../../../config/records/artifacts.ts";
import type { Node } from "../../../engine/core/Node.ts";
import type { UIController } from "../../../framework/mvc/UIController.ts";

/** Artifacts are made to lie aslant in a hand, and are turned to stand. This one stands as it is. */
const UPRIGHT_ARTIFACT = 105;

export function putArtifact(page: Pick<UIController, "putEffect">, host: Node, { id, dress }: Artifact): void {
  host.angle = id === UPRIGHT_ARTIFACT ? 0 : 45;
  page.putEffect(host, `effect/${dress.assetPath}`, { clip: "animation", loop: true });
}
