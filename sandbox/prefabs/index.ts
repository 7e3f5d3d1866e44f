// Every file here enters its prefabs by being loaded.
import.meta.glob(["./*.ts", "!./*.test.ts"], { eager: true });

export { prefabs } from "./vocabulary/index.ts";
