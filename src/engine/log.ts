/** Where the engine tells what went wrong. The game puts its own log here. */
export const log = {
  warn: (message: string, ...details: unknown[]): void => console.warn(message, ...details),
  error: (message: string, ...details: unknown[]): void => console.error(message, ...details),
};
