/** Log of the engine. The game replaces both functions with its own log. */
export const log = {
  warn: (message: string, ...details: unknown[]): void => console.warn(message, ...details),
  error: (message: string, ...details: unknown[]): void => console.error(message, ...details),
};
