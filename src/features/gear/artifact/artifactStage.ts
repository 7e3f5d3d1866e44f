import type { Artifact } from "../../../config/records/artifacts.ts";
import type { Node, UIController } from "../../../game/kit.ts";

const BOB = { height: 20, seconds: 1 };
/** Artifacts are made to lie aslant in a hand, and are turned to stand. This one stands as it is. */
const UPRIGHT_ARTIFACT = 105;

export function putArtifact(page: Pick<UIController, "putEffect">, host: Node, { id, dress }: Artifact): void {
  host.angle = id === UPRIGHT_ARTIFACT ? 0 : 45;
  page.putEffect(host, `effect/${dress.assetPath}`, { clip: "animation", loop: true });
}

export function bob(page: Pick<UIController, "animate" | "onDispose">, host: Node): void {
  const { y } = host;
  page
    .animate(host)
    .to(BOB.seconds, { y: y + BOB.height })
    .to(BOB.seconds, { y })
    .union()
    .repeatForever()
    .start();
  page.onDispose(() => {
    host.y = y;
  });
}
