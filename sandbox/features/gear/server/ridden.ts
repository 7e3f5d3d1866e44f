import { magicNetCommands, mountCommands } from "../../../../src/net/commands/mounts.ts";
import { serve } from "../../../server/index.ts";
import { DONE } from "./Gear.ts";

// Mounts and balls are ridden, unlocked and starred by the same messages.
for (const [part, commands, useSkill, dropSkill] of [
  ["mounts", mountCommands, mountCommands[11], mountCommands[12]],
  ["magicNet", magicNetCommands, magicNetCommands[8], magicNetCommands[9]],
] as const) {
  serve(commands[2], (player, { value: id }) => {
    player[part].wear(id);
    return DONE;
  });
  serve(commands[3], (player) => {
    player[part].wornId = 0;
    return DONE;
  });
  serve(commands[6], (player, { value: id }) => {
    player[part].unlock(id);
    return player[part].describe(id);
  });
  serve(commands[7], (player, { value: id }) => {
    player[part].addStar(id);
    return player[part].describe(id);
  });
  serve(useSkill, (player, { value: id }) => {
    player[part].useSkill(id);
    return DONE;
  });
  serve(dropSkill, (player) => {
    player[part].skillId = 0;
    return DONE;
  });
}
