/**
 * Type of the function that makes this process's build folder and answers its path.
 */
export function runFolder(): string;
