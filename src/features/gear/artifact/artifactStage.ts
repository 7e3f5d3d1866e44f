/*
 * Lets a node rise by 20 and sink back, a second each way, until the page is disposed; then its
 * first height is restored.
 */
import type { Node, UIController } from "../../../game/kit.ts";

const BOB = { height: 20, seconds: 1 };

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
