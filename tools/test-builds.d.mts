export function buildPage(outDir: string, options?: { minify?: boolean }): Promise<unknown>;
