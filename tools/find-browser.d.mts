/**
 * Types for finding a Chromium; the path is undefined where there is none.
 */
export function findBrowser(): string | undefined;
export function launchOptions(options?: { webGl?: boolean; composes?: boolean }): {
  executablePath: string | undefined;
  args: string[];
};
