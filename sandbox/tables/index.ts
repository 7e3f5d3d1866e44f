import { exportTables, type TableFiles } from "./exportTables.ts";
import { world } from "./rows.ts";

// Every file there adds its rows by being loaded, in the order of the names.
import.meta.glob("./world/**/*.ts", { eager: true });

/** The table files of the world that the sandbox serves. */
export const exportWorld = (): TableFiles => exportTables(world);

export { world };
