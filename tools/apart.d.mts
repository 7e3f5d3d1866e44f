/*
 * Gives TypeScript importers the type of the plugin's plain JavaScript module.
 */
import type { Plugin } from "vite";

export const apart: Plugin;
