/**
 * Gives TypeScript callers the page build without its `plugins` option; left out, `minify` is
 * false.
 */
export function buildPage(outDir: string, options?: { entry?: string; minify?: boolean }): Promise<unknown>;
