import { director } from "../core/Director.ts";
import { cameras } from "./Camera.ts";

/** The active nodes, and the commands of the last frame with those of the cameras. Counts anew: not for every frame. */
export function drawCounts(): { nodes: number; commands: number } {
  let nodes = 0;
  director.scene.walk((node) => {
    if (node.active) nodes++;
    return node.active;
  });
  let commands = director.commands.length;
  for (const camera of cameras) commands += camera.commands.length;
  return { nodes, commands };
}
