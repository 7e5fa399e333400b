/** What an error says. Anything may be thrown, and some errors say nothing. */
export const errorMessage = (error: unknown): string => (error instanceof Error && error.message) || String(error);
