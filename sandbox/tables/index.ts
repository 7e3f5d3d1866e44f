import { output } from "../../src/engine/base/console.ts";
import { exportTables, type TableFiles } from "./exportTables.ts";
import { world } from "./rows.ts";

// Every file there adds its rows by being loaded, in the order of the names.
import.meta.glob("./world/**/*.ts", { eager: true });

/** The table files of the world that the sandbox serves. */
export const exportWorld = (): TableFiles => exportTables(world.completed());

/** The same for playing: a wrong row of one feature is named, and keeps nobody from working on another. */
export const exportSoundRows = (): TableFiles =>
  exportTables(world.completed(), (problems) => output.info(`Wrong rows:\n${problems.join("\n")}`));

/** The characters that the game's texts have in one kind of Chinese and not in the other. */
export function signsOnlyIn(column: "cn" | "tc"): ReadonlySet<string> {
  const rows = [...world.completed().of("Language"), ...world.of("ErrorCode")] as { cn: string; tc: string }[];
  const others = new Set(rows.flatMap((row) => [...row[column === "cn" ? "tc" : "cn"]]));
  return new Set(rows.flatMap((row) => [...row[column]]).filter((sign) => !others.has(sign)));
}

export { world };
