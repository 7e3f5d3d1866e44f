export function findBrowser(): string | undefined;
export function launchOptions(options?: { webGl?: boolean }): { executablePath: string | undefined; args: string[] };
