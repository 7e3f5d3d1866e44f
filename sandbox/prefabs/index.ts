// Every file here and in the folders enters its prefabs by being loaded.
import.meta.glob(["./**/*.ts", "!./vocabulary/**", "!./**/*.test.ts"], { eager: true });

export { prefabs } from "./vocabulary/index.ts";
