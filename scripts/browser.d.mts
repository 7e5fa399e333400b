/**
 * Gives the TypeScript tests a type for the JavaScript module.
 */
export function findBrowser(): string;
